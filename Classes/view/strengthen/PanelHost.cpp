#include "Classes/view/strengthen/PanelHost.h"

#include <utility>

#include "Classes/Common/LookUpTools.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/Tracking.h"
#include "engine/menu.h"

namespace ZR {

// --- StrongPanel --------------------------------------------------------------------------------

StrongPanel::StrongPanel(PanelHost& host, const char* background) : m_Host(host) {
    host.Bind().member(background, m_pBg);
}

void StrongPanel::Analytics::Report() const {
    if (event) RecordEvent(event, std::string(label) + "_1");
}

void StrongPanel::BindButton(const char* handler, std::function<void()> pressed) {
    m_Host.Bind().menuItem(handler, {&m_Host, WithClick(std::move(pressed))});
}

// --- PanelHost ----------------------------------------------------------------------------------

void PanelHost::OpenPanel(StrongPanel& panel, int ball) {
    if (m_pPanel) m_pPanel->SetVisible(false);
    m_pPanel = &panel;
    panel.SetVisible(true);
    panel.Open(ball);
}

void PanelHost::SelectBall(int ball) {
    if (m_pPanel) m_pPanel->SelectBall(ball);
}

ServerRequest PanelHost::MakeRequest(Act act) const {
    return ServerRequest(m_Manners.pack, act).User();
}

void PanelHost::Send(const ServerRequest& request, const Answer& answer) {
    if (!m_Request.Send(answer, request) && answer.failed) answer.failed();
}

void PanelHost::UpdateStrongInfo(const std::string& text) {
    const Answer answer = m_Request.Finish();
    if (!answer.read) return;
    const ServerReply reply(text);
    const bool isGood = Accept(reply, answer.needsData);
    const bool isRead = isGood && answer.read(reply.Data());
    if (!isRead && answer.failed) answer.failed();
    m_HasAnswer |= isRead;
    if (isGood) ContinueGuide();
    CloseUnlessShown(GetFramePanel());
}

bool PanelHost::Accept(const ServerReply& reply, bool needsData) const {
    const bool isGood =
        reply.Accept({.tellsCode = m_Manners.tellsCode}) && (reply.Data() || !needsData);
    if (m_Manners.tellsMissingCode && reply.IsReadable() && !reply.HasCode())
        Post(EVENT_SHOW_TIP_MSG, Tools::GetErrorMessageTextByKey(0), 0);
    if (m_Manners.tellsSuccess && reply.Succeeded())
        Post(EVENT_SHOW_TIP_MSG, Tools::GetErrorMessageTextByKey(reply.Code()));
    return isGood;
}

bool PanelHost::ccTouchBegan(ink::Touch* touch) {
    const bool isFree = !m_Touches.Began(touch) && isReachableAt(touch->location());
    m_pTouched = isFree && m_pPanel && m_pPanel->ccTouchBegan(touch) ? m_pPanel : nullptr;
    return true;
}

void PanelHost::ccTouchMoved(ink::Touch* touch) {
    if (m_pTouched) m_pTouched->ccTouchMoved(touch);
    Screen::ccTouchMoved(touch);
}

void PanelHost::ccTouchEnded(ink::Touch* touch) {
    if (m_pTouched) std::exchange(m_pTouched, nullptr)->ccTouchEnded(touch);
    Screen::ccTouchEnded(touch);
}

void PanelHost::ccTouchCancelled(ink::Touch* touch) {
    if (m_pTouched) std::exchange(m_pTouched, nullptr)->ccTouchCancelled(touch);
    Screen::ccTouchCancelled(touch);
}

}  // namespace ZR
