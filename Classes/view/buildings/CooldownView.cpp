/*
 * Shows or hides a panel by a countdown that it holds by reference, and redraws it from a timer
 * while it is shown. Bind has to come first, as it gives the nodes and the timer's name; Update
 * then picks Show or Hide, and both report to the owner through one callback.
 */
#include "Classes/view/buildings/CooldownView.h"

#include "Classes/Common/GeometryTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/TextTools.h"

namespace ZR {

CooldownView::CooldownView(ink::Node& screen, const Countdown& remaining, const int& full,
                           std::function<void()> changed)
    : m_Screen(screen), m_Remaining(remaining), m_Full(full), m_Changed(std::move(changed)) {}

void CooldownView::Bind(ink::Bindings& names, const std::string& prefix) {
    names.member(prefix + "BgSprite", m_pBgSprite);
    names.member(prefix + "ProgressSprite", m_pProgressSprite);
    names.member(prefix + "TipLable", m_pTipLable);
    names.member(prefix + "TimeLable", m_pTimeLable);
    m_Timer = prefix;
}

void CooldownView::Update(bool readsFullAgain) {
    if (m_Remaining.IsOver()) {
        Hide();
    } else if (!m_IsShown || readsFullAgain) {
        Show();
    }
}

void CooldownView::Show() {
    m_IsShown = true;
    Tools::ShowTappable(*m_pBgSprite, true);
    // A copy, so that a later change to the record leaves the bar's scale alone until Show runs
    // again.
    m_FullSeconds = m_Full;
    Refresh();
    m_Screen.schedule(
        m_Timer, [this](float) { Refresh(); }, 0);
    m_Changed();
}

void CooldownView::Hide() {
    m_IsShown = false;
    Tools::ShowTappable(*m_pBgSprite, false);
    m_Screen.unschedule(m_Timer);
    m_Changed();
}

void CooldownView::Refresh() {
    // Time can run out between replies, so the tick itself closes the panel and stops its timer.
    if (m_Remaining.IsOver()) return Hide();
    const int seconds = m_Remaining.SecondsLeft();
    m_pTimeLable->setText(Tools::GetTimeWithSecond(seconds));
    m_pProgressSprite->setScaleX(Tools::GaugeShare(seconds, m_FullSeconds));
}

}  // namespace ZR
