/*
 * Carries the request cycle that its subclasses share: ask for the status on opening, then hand
 * each good reply to TakeReply and show the panel. A reply that failed or has no data goes to
 * TakeFailure instead. Closing is refused while a reply is awaited.
 */
#include "Classes/view/activity/ActivityScreen.h"

#include "Classes/Common/PopupActions.h"

namespace ZR {

ActivityScreen::ActivityScreen(const Activity& activity) : m_Activity(activity) {
    Bind().menuItem(activity.closeHandler, {this, &ActivityScreen::Close});
}

void ActivityScreen::Initialization() {
    Request(Asked::Status, m_Activity.statusCommand);
}

bool ActivityScreen::Request(Asked asked, Act command) {
    return m_Request.Send(asked, ServerRequest(m_Activity.pack, command).User().WithGuideStep());
}

void ActivityScreen::UpdateActivity(const std::string& text) {
    // Ends the wait and tells what had been asked, which the subclass needs to tell a status from
    // an action's result.
    const Asked asked = m_Request.Finish();
    const ServerReply reply(text, m_Activity.codeRule);
    if (!reply.Succeeded() || !reply.Data()) {
        TakeFailure(reply);
        return CloseUnlessShown(m_pBgSprite.get());
    }
    TakeReply(reply.Data(), asked);
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

void ActivityScreen::TakeFailure(const ServerReply& reply) {
    const ServerReply::Failure failure{.offersGold = m_Activity.offersGold};
    m_pBgSprite->isVisible() ? reply.Accept(failure) : reply.AcceptData(failure);
}

void ActivityScreen::Close() {
    if (m_Request.IsWaiting()) return;  // what the reply brings would be lost
    ClosePanel(m_pBgSprite.get(), m_Activity.closeSound);
    // Asked only at closing, so the mark stays while the screen is open.
    if (IsSpent()) ClearActivityMark(m_Activity.type);
    OnClosed();
}

}  // namespace ZR
