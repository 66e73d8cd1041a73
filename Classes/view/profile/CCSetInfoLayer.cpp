/*
 * Shows two stored sound settings as pairs of buttons and changes them on a tap. InitSetInfo
 * brings the buttons in line with the stored values; each handler then updates its pair, the audio
 * engine and the stored value together, so the three don't drift apart. A table ties the service
 * menus to the events they post, and SpreadServices places those that are visible.
 */
#include "Classes/view/profile/CCSetInfoLayer.h"

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/dispatch/ScreenRegistry.h"

namespace ZR {

namespace {

constexpr const char* kMusicKey = "musicProgress";
constexpr const char* kEffectsKey = "soundProgress";
constexpr const char* kHomeMusic = "sound/bgm_home.mp3";

// What the publisher's platform may offer beside the game. This release hides all of it.
constexpr struct {
    const char* menu;
    const char* handler;
    EventId event;
} kServices[] = {
    {"m_pMenuBBS", "OnMenuItemBBSClicked", EVENT_SDK_ENTER_BBS},
    {"m_pMenuUserFeedback", "OnMenuItemUserFeedbackClicked", EVENT_SDK_ENTER_USER_FEEDBACK},
    {"m_pMenuSocial", "OnMenuItemSocialClicked", EVENT_SDK_ENTER_PLATFORM},
    {"m_pMenuContactGM", "OnMenuItemContactGM", EVENT_SHOW_CONTACT_GM_LAYER},
};

const bool registered =
    RegisterScreen<CCSetInfoLayer>({.name = "CCSetInfoLayer", .touch = {.priority = TOUCH_DIALOG}});

// Written as 1 or 0, though ShowStored takes other values as well.
void Store(std::string_view key, bool isOn) {
    KGameRoot::s_pUserDefault->SetFloatForKey(key, isOn ? 1 : 0);
}

}  // namespace

CCSetInfoLayer::CCSetInfoLayer() {
    Bind().member("m_pMenuItemMusicOff", m_Music.off);
    Bind().member("m_pMenuItemMusicOn", m_Music.on);
    Bind().member("m_pMenuItemEffectOff", m_Effects.off);
    Bind().member("m_pMenuItemEffectOn", m_Effects.on);

    using Panel = CCSetInfoLayer;
    BindClose("OnMenuItemCloseClicked", m_pBgSprite);
    // These handlers are named for the state they bring about, the buttons for the state they
    // show. So the layout has to give the "on" button, seen while music is on, the Off handler.
    Bind().menuItem("OnMenuItemMusicOffClicked", {this, &Panel::OnMenuItemMusicOffClicked});
    Bind().menuItem("OnMenuItemMusicOnClicked", {this, &Panel::OnMenuItemMusicOnClicked});
    Bind().menuItem("OnMenuItemEffectOffClicked", {this, &Panel::OnMenuItemEffectOffClicked});
    Bind().menuItem("OnMenuItemEffectOnClicked", {this, &Panel::OnMenuItemEffectOnClicked});
    // Row i of the table belongs to m_Services[i]. A further row needs a larger array in the
    // header and a further list of places in SpreadServices.
    for (std::size_t i = 0; i < std::size(kServices); ++i) {
        Bind().member(kServices[i].menu, m_Services[i]);
        // The event is copied into the callback, which runs long after the loop and its index have
        // ended.
        Bind().menuItem(kServices[i].handler, {this, [this, event = kServices[i].event] {
                                                   ClosePanel(m_pBgSprite.get(), PlayClick);
                                                   Post(event);
                                               }});
    }
}

void CCSetInfoLayer::Initialization() {
    // The buttons are set before the panel starts to appear, so it doesn't open with the wrong
    // ones.
    InitSetInfo();
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void CCSetInfoLayer::OnOpened(const EVENT& event) {
    if (event.Int(0) == 1) SwitchToSoundSet();
}

void CCSetInfoLayer::InitSetInfo() {
    ShowStored(m_Music, kMusicKey);
    ShowStored(m_Effects, kEffectsKey);
    for (const auto& menu : m_Services)
        menu->setVisible(false);
    // With all of them hidden this moves nothing; it matters once a menu is made visible.
    SpreadServices();
}

// Whatever services have been shown, they go.
void CCSetInfoLayer::SwitchToSoundSet() {
    InitSetInfo();
}

// Takes the row of places that has as many entries as there are visible menus. On a panel 400
// wide, two menus go to 132 and 264. Only x changes. The table ends at four menus.
void CCSetInfoLayer::SpreadServices() {
    // In parts of the panel's width, for each number of them.
    static const std::vector<float> places[] = {
        {}, {0.5f}, {0.33f, 0.66f}, {0.22f, 0.5f, 0.78f}, {0.181f, 0.394f, 0.607f, 0.821f}};
    std::vector<ink::Menu*> seen;
    // Keeps the order of kServices, which becomes the order from left to right.
    for (const auto& menu : m_Services)
        if (menu->isVisible()) seen.push_back(menu.get());
    const float width = m_pBgSprite->contentSize().width;
    for (std::size_t i = 0; i < seen.size(); ++i)
        seen[i]->setPosition(places[seen.size()][i] * width, seen[i]->position().y);
}

// The two buttons get opposite states, so one of them can be tapped at a time.
void CCSetInfoLayer::Switch::Show(bool isOn) const {
    Tools::ShowTappable(*on, isOn);
    Tools::ShowTappable(*off, !isOn);
}

void CCSetInfoLayer::ShowStored(const Switch& shown, std::string_view key) {
    // Whatever isn't zero counts as on, so a stored 0.4 shows the "on" button.
    shown.Show(KGameRoot::s_pUserDefault->GetFloatForKey(key) != 0);
}

// --- Buttons ------------------------------------------------------------------------------------

// The audio engine does nothing for what is switched off: it stops before, and starts after the
// switch.

void CCSetInfoLayer::OnMenuItemMusicOffClicked() {
    PlayClick();
    m_Music.Show(false);
    Audio().pauseBackgroundMusic();
    Store(kMusicKey, false);
}

void CCSetInfoLayer::OnMenuItemMusicOnClicked() {
    PlayClick();
    m_Music.Show(true);
    Store(kMusicKey, true);
    // Music starts from the home tune, looped, whatever was paused before; effects are resumed
    // instead.
    Audio().playBackgroundMusic(kHomeMusic, true);
}

void CCSetInfoLayer::OnMenuItemEffectOffClicked() {
    PlayClick();
    m_Effects.Show(false);
    Audio().pauseAllEffects();
    Store(kEffectsKey, false);
}

void CCSetInfoLayer::OnMenuItemEffectOnClicked() {
    PlayClick();
    m_Effects.Show(true);
    Store(kEffectsKey, true);
    Audio().resumeAllEffects();
}

}  // namespace ZR
