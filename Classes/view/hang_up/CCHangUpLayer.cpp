#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// CCHangUpLayer tells what leaving the army idle at a place would yield. It has no data and knows
// no server, and no button of the game leads to it. Its first panel covers a second one, which asks
// before the screen goes.
class CCHangUpLayer : public Screen {
  public:
    CCHangUpLayer();

  private:
    void Initialization() override;
    void ShowFirstPanel(bool isShown);

    ink::Bound<ink::Sprite> m_pFirstBgSprite{Bind(), "m_pFirstBgSprite"};
    ink::Bound<ink::Label> m_pFirstHungUpTTF{Bind(), "m_pFirstHungUpTTF"};
    ink::Bound<ink::Menu> m_pFirstMenu{Bind(), "m_pFirstMenu"};
    ink::Bound<ink::Sprite> m_pSecondBgSprite{Bind(), "m_pSecondBgSprite"};
    ink::Bound<ink::Label> m_pSecondHungUpTTF{Bind(), "m_pSecondHungUpTTF"};
    ink::Bound<ink::Menu> m_pSecondMenu{Bind(), "m_pSecondMenu"};
};

const bool registered =
    RegisterScreen<CCHangUpLayer>({.name = "CCHangUpLayer", .touch = {.priority = TOUCH_SCREEN}});

// The texts of a panel follow its width.
void FitFonts(const ink::Sprite& panel, ink::Label& title) {
    const float width = panel.contentSize().width;
    for (const ink::Ref<ink::Node>& child : panel.children()) {
        if (auto* label = dynamic_cast<ink::Label*>(child.get())) label->setFontSize(width / 20);
    }
    title.setFontSize(width / 12);
}

CCHangUpLayer::CCHangUpLayer() {
    const auto button = [this](const char* name, auto action) {
        Bind().menuItem(name, {this, WithClick(action)});
    };
    button("OnMenuItemFirstCancel", [this] { ShowFirstPanel(false); });
    button("OnMenuItemFirstClose", [this] { ShowFirstPanel(false); });
    button("OnMenuItemFirstReturnHome", [] { Post(EVENT_SHOW_BASE_SCENCE); });
    button("OnMenuItemSecondCertain", [this] { removeFromParent(); });
    button("OnMenuItemSecondCancel", [this] { ShowFirstPanel(true); });
    button("OnMenuItemSecondClose", [this] { ShowFirstPanel(true); });
}

void CCHangUpLayer::Initialization() {
    FitFonts(*m_pFirstBgSprite, *m_pFirstHungUpTTF);
    FitFonts(*m_pSecondBgSprite, *m_pSecondHungUpTTF);

    const ink::Size panel = m_pFirstBgSprite->contentSize();
    const auto sentence =
        ink::Label::create("您在地点挂机1小时1分钟可获得：", Tools::kUsualFont, panel.width / 15);
    sentence->setColor(ink::kYellow);
    sentence->setDimensions({0.8f * panel.width, panel.height});
    sentence->setHorizontalAlignment(ink::HAlign::Left);
    sentence->setAnchor({0, 1});
    Tools::AddAt(*m_pFirstBgSprite, sentence, {0.1f, 2 / 3.0f});

    ShowFirstPanel(true);
}

void CCHangUpLayer::ShowFirstPanel(bool isShown) {
    Tools::ShowTappable(*m_pFirstBgSprite, isShown);
    m_pSecondMenu->setEnabled(!isShown);
}

}  // namespace

}  // namespace ZR
