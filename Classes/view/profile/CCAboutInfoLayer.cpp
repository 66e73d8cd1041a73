/*
 * Puts one centred label on the layer, its text joined from the bundle's Info.plist and two
 * constants. The end of a touch and the layout's close item both lead to CloseAtOnce.
 */
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/label.h"
#include "engine/plist.h"

namespace ZR {

namespace {

// CCAboutInfoLayer is the about box of the title screen: the game, its version and who made it. Any
// tap closes it.
class CCAboutInfoLayer : public Screen {
  public:
    CCAboutInfoLayer();
    void ccTouchEnded(ink::Touch* touch) override;

  private:
    void Initialization() override;
};

constexpr const char* kStudio = "琉砂工作室";
constexpr const char* kCompany = "2026 琉砂夜曲项目组";

const bool registered = RegisterScreen<CCAboutInfoLayer>(
    {.name = "CCAboutInfoLayer", .touch = {.priority = TOUCH_DIALOG}});

std::string AboutText() {
    const auto info = ink::Plist::load("Info.plist");
    // If the plist can't be loaded, each entry is an empty text, and the box still shows the
    // captions, the studio and the company.
    const auto entry = [&](const char* key) { return info ? (*info)[key].text() : ""; };
    // Version 1.2 gives the second line " 版本号：1.2"; the leading spaces are part of the layout of
    // the text.
    return " " + entry("CFBundleDisplayName") + "\n 版本号：" + entry("CFBundleVersion") + "\n   " +
           kStudio + "\n" + kCompany + "\n";
}

CCAboutInfoLayer::CCAboutInfoLayer() {
    Bind().menuItem("OnMenuItemCloseClicked", {this, &CCAboutInfoLayer::CloseAtOnce});
}

void CCAboutInfoLayer::Initialization() {
    const auto text = ink::Label::create(AboutText(), "Thonburi", Tools::GetFontSize(24));
    Tools::AddAt(*this, text, {0.5f, 0.5f});
}

void CCAboutInfoLayer::ccTouchEnded(ink::Touch*) {
    CloseAtOnce();
}

}  // namespace

}  // namespace ZR
