/*
 * Lays three cards over a dark mask, asks the player to confirm a tapped one, then fades the cards
 * and reports the choice. A card's number, 1 to 3, is its menu tag and also travels in the
 * handlers, from ShowConfirmView through OKCallback to stepGoAddSoulBall. Cancelling runs no
 * handler, so the cards stay and another can be tapped.
 */
#include "Classes/guide/SoulChoice.h"

#include <array>
#include <cmath>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/guide/NewHandGuideController.h"
#include "Classes/guide/StepEffects.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/widgets/MessageWindow.h"

namespace ZR {

namespace {

constexpr int kShade = 191;
constexpr float kFadeSeconds = 0.6f;

struct Card {
    const char* picture;
    const char* name;
};
constexpr std::array<Card, 3> kCards{{{"xsyd-rwxz-xiahoudun.png", "夏侯惇"},
                                      {"xsyd-rwxz-zhaoyun.png", "赵云"},
                                      {"xsyd-rwxz-zhouyu.png", "周瑜"}}};

void AddBurst(ink::Node& card) {
    const auto burst = Tools::AddAt(card, ink::Sprite::create(), {0.5f, 0.5f}, 1);
    burst->runAction(ink::sequence({ActionUtil::PlaySheet("tx_jianzhu", 10), ink::removeSelf()}));
}

}  // namespace

SoulChoice::SoulChoice()
    : GCPromptStep(STEP_SOUL_CHOICE, AT_NOTHING),
      m_pListener(static_cast<NewHandGuideController*>(Game().m_pNewHandGuideController)),
      m_pMaskLayer(ink::ColorLayer::create(ink::kBlack, kShade)),
      m_pSoulCardMenu(ink::Menu::create()) {
    addChild(m_pMaskLayer);
    Tools::AddAt(*this, ink::Sprite::create("xsyd-rwxz.png"), {0.5f, 0.9f});

    const float spacing = std::trunc(contentSize().width / 3);
    for (int card = 1; card <= std::ssize(kCards); ++card) {
        const char* picture = kCards[card - 1].picture;
        const auto item = ink::MenuItemImage::create(
            picture, picture, {this, [this, card] { ShowConfirmView(card); }});
        // card - 2 gives -1, 0 and 1, so the cards stand around the menu's origin: with a width of
        // 960 at -320, 0 and 320.
        item->setPosition(float(card - 2) * spacing, 0);
        m_pSoulCardMenu->addChild(item, 0, card);
    }
    addChild(m_pSoulCardMenu, 1);
    m_Touches.Add(m_pSoulCardMenu);
}

void SoulChoice::splashScreen() {
    constexpr float beat = 0.16f;
    Flash(*m_pMaskLayer, beat);
    // Flash takes three beats, so the layer goes after 0.48 s, just as the mask turns black.
    delayCleanupSelf(3 * beat);
}

void SoulChoice::ShowConfirmView(int card) {
    MessageWindow::Show(
        *this, {.text = std::string("确定选择") + kCards[card - 1].name + "作为您的初始武魂吗？",
                .buttons = {{kCaptionOK, {this, [this, card] { OKCallback(card); }}},
                            {kCaptionCancel, {}, PlayClose}},
                .shade = 0,
                .textPlace = MessageWindow::TextPlace::Middle,
                .isAnimated = false});
}

void SoulChoice::OKCallback(int card) {
    // From here on no other card may be tapped while these fade, or a second choice could be
    // reported.
    m_pSoulCardMenu->setEnabled(false);
    for (const ink::Ref<ink::Node>& item : m_pSoulCardMenu->children()) {
        std::vector<ink::ActionRef> leaving{ink::fadeTo(kFadeSeconds, 0), ink::removeSelf()};
        if (item->tag() == card) {
            AddBurst(*item);
            // The chosen card waits until the others have faded and then fades itself, so its
            // number is reported after about 1.2 s.
            leaving.insert(leaving.begin(), ink::delay(kFadeSeconds));
            leaving.push_back(ink::call({this, [this, card] { stepGoAddSoulBall(card); }}));
        }
        item->runAction(ink::sequence(leaving));
    }
}

void SoulChoice::stepGoAddSoulBall(int card) {
    // The listener is held weakly: if the controller is gone, the report is skipped and the layer
    // still leaves. Removal comes last, as it may destroy this object.
    if (m_pListener) m_pListener->SetpCallBack(STEP_SOUL_CHOICE, card);
    removeFromParent();
}

}  // namespace ZR
