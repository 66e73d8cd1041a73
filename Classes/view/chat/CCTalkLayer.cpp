/*
 * Runs the chat window on two kinds of request: those the player causes, which m_Request keeps
 * track of, and a quiet poll every six seconds. Both kinds of reply pass through Accept, which
 * decides whether the data is used, more lines are offered or the chat closes. The lines live in
 * the game's talk record beside the time of the last reply, which goes back to the server as
 * lastTime with the next poll or send. The first list shows the panel and starts the poll, so the
 * panel's visibility also tells whether the chat has begun.
 */
#include "Classes/view/chat/CCTalkLayer.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/records/Find.h"
#include "Classes/records/MessageInfo.h"
#include "Classes/widgets/EditBoxes.h"
#include "engine/action.h"
#include "engine/utf8.h"

namespace ZR {

namespace {

constexpr int REPLY_CODE_CHAT_TIMES_USED = 1141001;
constexpr int kLongestLine = 25;  // characters
constexpr float kPollSeconds = 6;
constexpr int kRestSeconds = 3;  // between two lines of the player's
constexpr float kPopUpSeconds = 0.25f;

// By TalkRequest.
constexpr Act kCommands[] = {LookUp("getChatMessageInfo"), "addChatMessageInfo",
                             "clearSendTimesToWorld"};

const bool registered = RegisterScreen<CCTalkLayer>({
    .name = "CCTalkLayer",
    .replies = {{PACK_TALK_LAYER, &CCTalkLayer::UpdateTalkLayerInfo},
                {PACK_REFRESH_TALK, &CCTalkLayer::UpdateRefreshTalkLayerInfo}},
    .replacesOlder = true,
});

TalkLayerInfo& Talk() {
    return Game().m_pTalkLayerInfo.Make();
}

bool IsOwn(const ChatInfo& line) {
    return line.m_SenderId == GetPlayerData().m_UserId;
}

// The lines of a reply; its time and the lines left go into the record.
std::vector<ChatInfo> ReadTalk(const ink::Json& data) {
    // The time comes from the reply, not from the device, and marks how far the talk has been
    // read.
    Talk().m_NowTime = data.integer("nowTime");
    Talk().m_RemainTimesToWorld = data.integer("remainTimesToWorld");
    std::vector<ChatInfo> lines;
    for (const ink::Json& line : data["chatMessageInfo"]) {
        // Messages and names travel encoded. They are decoded once, here, so the record holds
        // plain text.
        lines.push_back({.m_SenderId = line.text("senderId"),
                         .m_ReceiverId = line.text("receiverId"),
                         .m_Message = ZBase64::Decode(line.text("message")),
                         .m_SendTime = line.integer("sendTime"),
                         .m_Name = ZBase64::Decode(line.text("name"))});
    }
    return lines;
}

// The player's own lines are there already. So may others be: a poll and a send that are under way
// together both ask from the same second on.
void AppendNews(const ink::Json& data) {
    std::vector<ChatInfo>& known = Talk().m_ChatMessageInfo;
    std::vector<ChatInfo> news = ReadTalk(data);
    // Each line is compared with the list as it was before this reply. With A and B known, a reply
    // of B, one of the player's own and C adds only C.
    std::erase_if(news, [&](const ChatInfo& line) {
        return IsOwn(line) || std::ranges::find(known, line) != known.end();
    });
    known.insert(known.end(), news.begin(), news.end());
}

void ParseAddChatTimes(const ink::Json& data) {
    ReadGoldLeft(data);
    Talk().m_RemainTimesToWorld = data.integer("remainTimesToWorld");
    Post(EVENT_UPDATE_BASE_INFO);
}

// Builds one row for the list view, or none for an index that has no line. The player's own name
// comes from his record, because ParseAfterSendInfos stores his lines without one.
ink::Ref<ink::Node> MakeChatSprite(int index) {
    const ChatInfo* line = ElementAt(Talk().m_ChatMessageInfo, index);
    if (!line) return nullptr;
    const std::string& name = IsOwn(*line) ? GetPlayerData().m_Name : line->m_Name;
    const auto label = Tools::CreateLabel(name + ":" + line->m_Message, 11);
    label->setColor(IsOwn(*line) ? ink::kWhite : ink::kYellow);
    label->setAnchor({0, 0});
    return label;
}

}  // namespace

CCTalkLayer::CCTalkLayer() {
    const auto requests = [this](TalkRequest kind) {
        return WithClick([this, kind] { RequestTalkInfo(kind); });
    };
    Bind().menuItem("OnMenuItemOrdinarySelected", {this, requests(TalkRequest::Send)});
    Bind().menuItem("OnMenuItemCangSelected", {this, requests(TalkRequest::Buy)});
    Bind().menuItem("OnMenuItemSend", {this, &CCTalkLayer::OnMenuItemSend});
    Bind().menuItem("OnMenuItemClose", {this, WithClick([this] { Close(); })});
}

void CCTalkLayer::Initialization() {
    ShowCCEditBox();
    const float height = Tools::GetPictureSize("bg-liaotian2.png").height;
    m_pTableView = ListView::Add(
        *m_pDownBox, m_Touches,
        {.row = {m_pDownBox->contentSize().width, height * 2 / 3}, .item = MakeChatSprite});
    RequestTalkInfo(TalkRequest::List);
}

// The box is no part of the panel, so it is only seen while that stands still.
void CCTalkLayer::ShowCCEditBox() {
    m_pEditBox = CreateEditBox(3);
    // The picture's position counts from the corner of the panel, that of the box from this layer,
    // so the corner is added: a panel at (20, 30) and a picture at (100, 40) put the box at (120,
    // 70).
    m_pEditBox->setPosition(m_pBgSprite->boundingBox().origin + m_pChatInputBgSprite->position());
    m_pEditBox->setFontColor(ink::kWhite);
    m_pEditBox->setPlaceholder("请点击输入");
    m_pEditBox->setMaxLength(kLongestLine);
    m_pEditBox->setVisible(false);
    addChild(m_pEditBox);
}

// --- Requests and replies -----------------------------------------------------------------------

void CCTalkLayer::RequestTalkInfo(TalkRequest kind) {
    // The kind is the index into kCommands, so a new TalkRequest needs its command at the same
    // place there.
    ServerRequest request(PACK_TALK_LAYER, kCommands[int(kind)]);
    request.User().WithGuideStep();
    // A send carries the time as well, since its reply also brings what others have said in the
    // meantime.
    if (kind == TalkRequest::Send)
        request.WithOwnWayOut().Add("msg", m_SendMessage).Add("lastTime", Talk().m_NowTime);
    m_Request.Send(kind, request);
}

// The poll goes round m_Request and has a pack and a handler of its own, so it can overlap with a
// send or a purchase without being taken for the reply to it.
void CCTalkLayer::SendTimeAsk(float) {
    ServerRequest(PACK_REFRESH_TALK, LookUp("getChatMessageInfo"))
        .User()
        .Add("lastTime", Talk().m_NowTime)
        .WithGuideStep()
        .Quiet()
        .Send();
}

// Replies to all three kinds arrive here under one pack, and only m_Request knows which was asked.
// A line refused because the day's are used up goes in front of what was typed since: "hello" sent
// and "you" typed give "helloyou".
void CCTalkLayer::UpdateTalkLayerInfo(const std::string& text) {
    const TalkRequest asked = m_Request.Finish();
    const ServerReply reply(text);
    // The line comes back, for when more have been paid for.
    if (asked == TalkRequest::Send && reply.Code() == REPLY_CODE_CHAT_TIMES_USED)
        m_pEditBox->setText(ZBase64::Decode(m_SendMessage) + m_pEditBox->text());
    if (!Accept(reply)) return;
    switch (asked) {
        case TalkRequest::List:
            return ParseTalkInfos(reply.Data());
        case TalkRequest::Send:
            return ParseAfterSendInfos(reply.Data());
        case TalkRequest::Buy:
            return ParseAddChatTimes(reply.Data());
    }
}

void CCTalkLayer::UpdateRefreshTalkLayerInfo(const std::string& text) {
    // Before the first list it can only be the answer to a chat that has been closed.
    if (!m_pBgSprite->isVisible()) return;
    const ServerReply reply(text);
    // The next poll may do better; closing the chat would cost the line that is being written.
    if (!reply.Succeeded() && reply.Code() != REPLY_CODE_CHAT_TIMES_USED &&
        !ServerReply::EndsSession(reply.Code()))
        return;
    if (!Accept(reply)) return;
    // This runs for a reply without lines too, because it also stores the new time and the lines
    // left. The list is redrawn, and thereby scrolled to its end, only when the reply carries
    // chatMessageInfo.
    AppendNews(reply.Data());
    if (reply.Data().has("chatMessageInfo")) UpdateLayer();
}

// Every failure closes the chat. Once it is shown, a reply that merely lacks something is none.
bool CCTalkLayer::Accept(const ServerReply& reply) {
    const bool isShown = m_pBgSprite->isVisible();
    if (reply.Code() == REPLY_CODE_CHAT_TIMES_USED) {
        // If the very first reply says that the lines are used up, there is no list to show. An
        // empty one still opens the panel and starts the poll, so the player can read on behind
        // the offer.
        if (!isShown) ParseTalkInfos({});
        ShowBuyOneCardView();
        return false;
    }
    // A success is incomplete without data, a failure without a code. An open chat passes over
    // such a reply; before the first list it goes on to AcceptData, and the chat closes if that
    // refuses it.
    const bool isIncomplete = reply.Succeeded() ? !reply.Data() : !reply.HasCode();
    if (isShown && reply.IsReadable() && isIncomplete) return false;
    if (reply.AcceptData()) return true;
    Close();
    return false;
}

void CCTalkLayer::ParseTalkInfos(const ink::Json& data) {
    Talk().m_ChatMessageInfo = ReadTalk(data);
    // Polling starts only here, so no poll goes out before the first reply has been dealt with.
    schedule(&CCTalkLayer::SendTimeAsk, kPollSeconds);
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    // The box stands outside the panel and doesn't move with its opening, so it appears a quarter
    // of a second later.
    m_pEditBox->runAction(ink::sequence({ink::delay(kPopUpSeconds), ink::show()}));
    UpdateLayer();
}

void CCTalkLayer::ParseAfterSendInfos(const ink::Json& data) {
    // The news of the others goes in first, so that the player's line ends up last. That line is
    // rebuilt from m_SendMessage, which therefore must not change between the request and its
    // reply; OnMenuItemSend refuses to start while one is under way.
    AppendNews(data);
    Talk().m_ChatMessageInfo.push_back(
        {.m_SenderId = GetPlayerData().m_UserId, .m_Message = ZBase64::Decode(m_SendMessage)});
    // The rest counts from the reply, not from the tap, so a slow answer makes the whole wait
    // longer.
    m_Rest = Countdown(kRestSeconds);
    UpdateLayer();
}

void CCTalkLayer::UpdateLayer() {
    m_pTableView->Show(int(Talk().m_ChatMessageInfo.size()));
    m_pTableView->ScrollToEnd();
}

// --- Buttons ------------------------------------------------------------------------------------

void CCTalkLayer::OnMenuItemSend() {
    PlayClick();
    if (m_Request.IsWaiting()) return;  // its reply still needs the line that was sent
    std::string text = m_pEditBox->text();
    Tools::ReplaceInputNotLawful(text);
    m_SendMessage = ZBase64::Encode(text);
    if (!ink::isReadable(text)) return;
    // A line sent too early stays in the box, so it needn't be typed again; the box is emptied
    // only after the request.
    if (!m_Rest.IsOver()) return WarnOfHaste();
    RequestTalkInfo(TalkRequest::Send);
    m_pEditBox->setText("");
}

// Every run leaves the label faded out, and a tap may come in the middle of one. Stopping it and
// setting scale and opacity anew lets the full 1.6 seconds (0.3 + 1 + 0.3) start over.
void CCTalkLayer::WarnOfHaste() {
    m_pSendFightTTF->stopAllActions();
    m_pSendFightTTF->setScale(0);
    m_pSendFightTTF->setOpacity(255);
    m_pSendFightTTF->runAction(
        ink::sequence({ink::scaleTo(0.3f, 1), ink::delay(1), ink::fadeTo(0.3f, 0)}));
}

void CCTalkLayer::ShowBuyOneCardView() {
    // Sends and polls alike can report that the lines are used up, the polls every six seconds, so
    // a new offer is raised only when the last one is gone or closing.
    if (IsClosing() || (m_pOffer && !m_pOffer->IsClosing())) return;
    m_pEditBox->stopEditing();
    m_pOffer = ShowConfirmView(*this, "您今天的免费聊天已用完，是否花费10元宝购买10次聊天权限",
                               {this, [this] { RequestTalkInfo(TalkRequest::Buy); }});
}

void CCTalkLayer::Close() {
    unscheduleAll();
    // The box is a child of this layer, not of the panel, so the panel's closing action wouldn't
    // take it along.
    m_pEditBox->removeFromParent();
    Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
}

}  // namespace ZR
