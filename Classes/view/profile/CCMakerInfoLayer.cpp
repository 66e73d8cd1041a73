/*
 * Shows a menu whose button tags choose a row of one table, with one more tag for closing. A tap
 * dims the button chosen before, lights the tapped one, and takes portrait, caption and tune from
 * its row. The tunes are loaded when the layer is made and unloaded when it is destroyed, so a tap
 * needn't wait for a file.
 */
#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "engine/action.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// CCMakerInfoLayer is the credits: eleven heads, of which the chosen one shines, shows its portrait
// and plays its tune. Nothing opens it.
class CCMakerInfoLayer : public Screen {
  public:
    CCMakerInfoLayer();
    ~CCMakerInfoLayer() override;

  private:
    void Initialization() override;
    void menuItemsClicked(ink::Node* sender);
    void ShowPortrait(const char* picture);

    ink::Bound<ink::Menu> m_pMenuMaker{Bind(), "m_pMenuMaker"};
    // At first the one that the layout names last.
    ink::Bound<ink::MenuItemImage> m_pChosen{Bind(), "menuItems"};
    ink::Bound<ink::Sprite> m_pPassiveSprite{Bind(), "m_pPassiveSprite"};
    ink::Bound<ink::Label> m_PresumeLabel{Bind(), "m_PresumeLabel"};
};

struct Maker {
    const char* resume;
    const char* portrait;
    const char* tune;
};

// By the tags of their buttons, from 1.
constexpr Maker kMakers[] = {
    {"出品人:刘备", "WH326.png", "sound/maker_liubei.mp3"},
    {"制作人:孙权", "WH317.png", "sound/maker_sunquan.mp3"},
    {"技术总监:诸葛亮", "WH320.png", "sound/maker_zhugeliang.mp3"},
    {"策划:周瑜", "WH318.png", "sound/maker_zhouyu.mp3"},
    {"策划:郭嘉", "WH319.png", "sound/maker_guojia.mp3"},
    {"美术:大乔", "WH321.png", "sound/maker_daqiao.mp3"},
    {"角色设计:貂蝉", "WH325.png", "sound/maker_diaochan.mp3"},
    {"美术:小乔", "WH322.png", "sound/maker_xiaoqiao.mp3"},
    {"技术:黄月英", "WH323.png", "sound/maker_huangyueying.mp3"},
    {"技术:庞统", "WH324.png", "sound/maker_pangtong.mp3"},
    {"技术:陆逊", "WH327.png", "sound/maker_luxun.mp3"},
};
constexpr int kCloseTag = -1;

// How a button's face looks at rest. Initialization sets it at once, TurnTo moves towards it.
struct Look {
    std::uint8_t opacity;
    ink::Color color;
};
constexpr Look kDimmed{127, {100, 100, 100}};
constexpr Look kBright{255, ink::kWhite};

const bool registered = RegisterScreen<CCMakerInfoLayer>({.name = "CCMakerInfoLayer",
                                                          .touch = {.priority = TOUCH_SCREEN},
                                                          .layout = "CCMakerInfo.ccbi"});

// Fades and tints side by side for one second. Actions still running are stopped first, or an
// earlier fade would go on pulling the face towards the other look.
void TurnTo(const ink::MenuItemImage& button, Look look) {
    ink::Node& face = *button.normalImage();
    face.stopAllActions();
    face.runAction(ink::together({ink::fadeTo(1, look.opacity), ink::tintTo(1, look.color)}));
}

CCMakerInfoLayer::CCMakerInfoLayer() {
    // One handler serves the heads and the closing button; the sender's tag tells them apart.
    Bind().menuItem("menuItems", {this, &CCMakerInfoLayer::menuItemsClicked});
    for (const Maker& maker : kMakers)
        Audio().preloadEffect(maker.tune);
}

CCMakerInfoLayer::~CCMakerInfoLayer() {
    for (const Maker& maker : kMakers)
        Audio().unloadEffect(maker.tune);
    Post(EVENT_DO_REMOVE_UNUSED_TEXTURE);
}

void CCMakerInfoLayer::Initialization() {
    for (const ink::Ref<ink::Node>& button : m_pMenuMaker->children()) {
        // The closing button isn't one of the heads and keeps its own look.
        if (button->tag() == kCloseTag) continue;
        ink::Node& face = *dynamic_cast<ink::MenuItemImage&>(*button).normalImage();
        face.setOpacity(kDimmed.opacity);
        face.setColor(kDimmed.color);
    }
    TurnTo(*m_pChosen, kBright);
    m_PresumeLabel->setText(kMakers[0].resume);
}

void CCMakerInfoLayer::menuItemsClicked(ink::Node* sender) {
    PlayClick();
    // This must come before the table is read: tag -1 would index row -2.
    if (sender->tag() == kCloseTag) return removeFromParent();
    // Dimmed before m_pChosen changes, while the old button can still be reached. If the same head
    // is tapped again, the second TurnTo stops this fade and the head ends bright.
    TurnTo(*m_pChosen, kDimmed);
    m_pChosen = dynamic_cast<ink::MenuItemImage*>(sender);
    TurnTo(*m_pChosen, kBright);

    // Tag 1 is row 0 and tag 11 is row 10. Nothing checks the range, so the layout's tags must
    // match the table.
    const Maker& maker = kMakers[sender->tag() - 1];
    ShowPortrait(maker.portrait);
    m_PresumeLabel->setText(maker.resume);
    // Silences the tune of the head chosen before, so that two don't sound together.
    Audio().stopAllEffects();
    Audio().playEffect(maker.tune);
}

// Fades to opacity 50, swaps the picture there, and fades back, half a second each way. Stopping
// the running sequence also drops its pending swap, so after quick taps the last picture wins. The
// pointer is kept until the swap, so it must outlive it, as the table's literals do.
void CCMakerInfoLayer::ShowPortrait(const char* picture) {
    const auto change = [this, picture] { m_pPassiveSprite->setPicture(picture); };
    m_pPassiveSprite->stopAllActions();
    m_pPassiveSprite->runAction(
        ink::sequence({ink::fadeTo(0.5f, 50), ink::call({this, change}), ink::fadeTo(0.5f, 255)}));
}

}  // namespace

}  // namespace ZR
