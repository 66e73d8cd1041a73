/*
 * Asks the server for one ranking when the screen is set up, and shows the answer as a list with
 * the player's own place below the same data. UpdateUserInfo judges the reply, ParseRanking fills
 * the shared record, and UpdateLayer shows it, making the table the first time. The Description
 * supplies what differs between rankings. Until the table exists, the button for the player's own
 * place only makes its sound.
 */
#include "Classes/view/rankings/RankListLayer.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/widgets/MessageWindow.h"

namespace ZR {

namespace {

// Parts of a row's picture.
constexpr float kRowGap = 0.066f;
constexpr ink::Point kTablePlace{0.025f, 0.3f};
constexpr ink::Point kRowPlace{0.515f, 0.5f};

constexpr int kRowsInView = 4;
constexpr float kViewShare = 0.93f;  // the last row is cut off, which shows that there are more
constexpr float kSecondsToTheEnd = 1;

// The rankings share this one record, so the reply for one list replaces the rows of the list
// before it.
AceRankInfo& Ranking() {
    return Game().m_pAceRankInfo.Make();
}

}  // namespace

RankListLayer::RankListLayer(const Description& description) : m_Description(description) {
    Bind().control("OnControlButtonMyPage", {this, &RankListLayer::OnControlButtonMyPage});
}

void RankListLayer::Initialization() {
    Tools::FitButton(*m_pMyPageButton);
    ServerRequest(m_Description.pack, LookUp("rankingList"))
        .User()
        .Add("rankType", m_Description.rankType)
        .WithGuideStep()
        .Send();
}

void RankListLayer::UpdateUserInfo(const std::string& text) {
    const ServerReply reply(text);
    // A readable reply that carries no code is passed over without a word. One that is not
    // accepted removes the whole frame, not just this list.
    if (reply.IsReadable() && !reply.HasCode()) return;
    if (!reply.Accept()) {
        GameEventProcessCenter::RemoveScreen("CCRankLayer");
        return;
    }
    if (reply.Data() && ParseRanking(reply.Data())) UpdateLayer();
}

bool RankListLayer::ParseRanking(const ink::Json& data) const {
    AceRankInfo& ranking = Ranking();
    ranking.m_Top.clear();
    for (const ink::Json& row : data["top"]) {
        // One malformed entry ends the parsing with false, and the caller then leaves the display
        // as it is.
        if (!HasBlock(row)) return false;
        ranking.m_Top.push_back(
            {ZBase64::Decode(row.text("name")), row.integer("score"), row.integer("ranking")});
    }
    const ink::Json owner = data["owner"];
    ranking.m_OrderId = owner.integer("orderId");
    ranking.m_Name = ZBase64::Decode(owner.text("name"));
    // m_Level holds whatever ownerKey names: the level by default, but the score in the arena
    // ranking. OnControlButtonMyPage relies on this when it compares it with 0.
    ranking.m_Level = owner.integer(m_Description.ownerKey);
    return true;
}

void RankListLayer::UpdateLayer() {
    if (!m_pTableView) AddTable();
    m_pTableView->Show(int(Ranking().m_Top.size()));
    m_pMyGrade->setText(std::to_string(Ranking().m_OrderId));
}

void RankListLayer::AddTable() {
    const ink::Size row = Tools::GetPictureSize(kRankRowPicture);
    // The step is the picture's height plus the gap: a picture 100 high gives 106.6. The view is 4
    // × 0.93 = 3.72 steps high, so the fourth row is partly hidden.
    m_RowStep = row.height * (1 + kRowGap);
    // The caption is copied, but the rows are looked up in the shared record at each call, so the
    // list follows a newer reply. An index without a player gives no row.
    const auto item = [caption = m_Description.caption](int index) -> ink::Ref<ink::Node> {
        const AceRankPlayerInfo* player = ElementAt(Ranking().m_Top, index);
        return player ? CreateAceRankSprite(*player, caption) : nullptr;
    };
    m_pTableView = ListView::Add(*m_pBgSprite, m_Touches,
                                 {.row = {row.width, m_RowStep},
                                  .item = item,
                                  .place = row.at(kRowPlace),
                                  .size = {m_pBgSprite->contentSize().width * kViewShare,
                                           kRowsInView * m_RowStep * kViewShare}});
    m_pTableView->setPosition(row.at(kTablePlace));
}

void RankListLayer::OnControlButtonMyPage() {
    PlayClick();
    if (!m_pTableView) return;
    const AceRankInfo& ranking = Ranking();
    // Only a ranking with a withoutScore text asks this, and there a 0 means that the player has
    // no score yet.
    if (m_Description.withoutScore && ranking.m_Level == 0) {
        // On the frame's panel, where it covers the tabs too.
        ink::Node* panel = GetFramePanel();
        ShowConfirmView(panel ? *panel : *this, m_Description.withoutScore, {}, {}, PlayClick);
        return;
    }
    const std::vector<AceRankPlayerInfo>& rows = ranking.m_Top;
    // A place outside the rows, such as 50 or -1 with 50 rows, has no row to show, so the list
    // glides to its end, at offset zero.
    if (ranking.m_OrderId < 0 || ranking.m_OrderId >= std::ssize(rows))
        return m_pTableView->setContentOffset({}, kSecondsToTheEnd);
    // The player's row goes to the lower edge.
    const auto own = std::ranges::find(rows.rbegin(), rows.rend(), ranking.m_OrderId,
                                       &AceRankPlayerInfo::m_Ranking);
    // Offsets are measured from the last row, which is why the search runs backwards. If the last
    // row is place 50 and the player is 47th, the distance is 3 and the offset is -3 steps.
    // Without a match the list stays where it is.
    if (own != rows.rend())
        m_pTableView->setContentOffset({0, -m_RowStep * float(own - rows.rbegin())});
}

}  // namespace ZR
