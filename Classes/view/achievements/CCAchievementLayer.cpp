/*
 * Shows a server-fed list with tabs above it and buttons that page through it. Opening the screen
 * asks for type 1; each good reply is read into the achievement record in Game(), from which the
 * tabs and rows are then made. A tapped tab sends a new request, and the type last asked for
 * decides which tab is lit. Paging only moves the list's offset, and the page number is worked out
 * from that offset whenever the list scrolls.
 */
#include <algorithm>
#include <cmath>

#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/OneRequest.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/Find.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/view/achievements/AchieveSprites.h"
#include "Classes/widgets/ListView.h"
#include "engine/label.h"
#include "engine/menu.h"

namespace ZR {

namespace {

// Turn and tableScrolled both count in this unit, so the buttons and the page number agree.
constexpr int kRowsPerPage = 4;
constexpr float kPageSeconds = 0.1f;
constexpr int kTabsThatStandStill = 4;
constexpr float kTabGap = 4;

// CCAchievementLayer lists the achievements of one type at a time, under a strip of tabs. It only
// shows: the rewards come at the end of a battle, in the gift popup.
class CCAchievementLayer : public Screen, public ink::TableDelegate {
  public:
    CCAchievementLayer();
    void UpdateAchiveInfo(const std::string& text);
    void cellTouched(ink::TableView&, ink::TableCell&) override {}
    void tableScrolled(ink::TableView&) override;

  private:
    void Initialization() override;
    void RequestAchivementInfo(int type, bool isFirst);
    // Counted from 1, while the positions in the strip count from 0.
    int GetTypeIndex() const { return m_Request.Last(); }

    void AddStrip();
    void AddList();
    void OnTabTapped(int position);
    void OnMenuItemLastPage();
    void OnMenuItemNextPage();
    void OnMenuItemClose();
    void Turn(int pages);
    float GetScrolled() const;

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pUpBar{Bind(), "m_pUpBar"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Bound<ink::Menu> m_pMenuPage{Bind(), "m_pMenuPage"};
    ink::Bound<ink::Label> m_pLastPageTTF{Bind(), "m_pLastPageTTF"};
    ink::Bound<ink::Label> m_pNextPageTTF{Bind(), "m_pNextPageTTF"};
    ink::Bound<ink::Label> m_pPageNumberTTF{Bind(), "m_pPageNumberTTF"};
    // Null until the first good reply, which brings the types; the list below exists from
    // Initialization on.
    ink::Ref<ListView> m_pStrip;
    ink::Ref<ListView> m_pList;

    OneRequest<int> m_Request{*this};  // by the type asked for
    float m_RowHeight = 0;
};

// The class has no name outside this file, so this registration is what connects it to its screen
// name and to the replies of its pack.
const bool registered = RegisterScreen<CCAchievementLayer>({
    .name = "CCAchievementLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_ACHIVE_INFO, &CCAchievementLayer::UpdateAchiveInfo}},
    .replacesOlder = true,
});

AchievementLayerInfo& Achievements() {
    return Game().m_pAchievementLayerInfo.Make();
}

// Without a block the earlier types stay. Otherwise reading ends at the first entry that HasBlock
// refuses and keeps what came before: if the third of four is refused, two types remain.
void ReadTypes(const ink::Json& block, std::vector<int>& types) {
    if (!HasBlock(block)) return;
    types.clear();
    for (const ink::Json& type : block) {
        if (!HasBlock(type)) return;
        types.push_back(type.integer());
    }
}

void ReadAchievements(const ink::Json& data, AchievementLayerInfo& info) {
    ReadTypes(data["achievementTypeInfo"], info.m_AchievementTypeInfo);
    ReadRecords(data["achievementDefInfo"], info.m_AchievementDefInfo,
                {{"achievementDefId", &AchieveContentInfo::m_AchievementDefId},
                 {"status", &AchieveContentInfo::m_Status},
                 {"conditionValue", &AchieveContentInfo::m_ConditionValue},
                 {"conditionType", &AchieveContentInfo::m_ConditionType}});
    ReadRecords(data["userStatisticInfo"], info.m_UserStatisticInfo,
                {{"type", &AchieveContentMolecularInfo::m_Type},
                 {"Value", &AchieveContentMolecularInfo::m_Value}});
}

CCAchievementLayer::CCAchievementLayer() {
    Bind().menuItem("OnMenuItemClose", {this, &CCAchievementLayer::OnMenuItemClose});
    Bind().menuItem("OnMenuItemLastPage", {this, &CCAchievementLayer::OnMenuItemLastPage});
    Bind().menuItem("OnMenuItemNextPage", {this, &CCAchievementLayer::OnMenuItemNextPage});
}

void CCAchievementLayer::Initialization() {
    for (const auto& label : {m_pLastPageTTF, m_pNextPageTTF, m_pPageNumberTTF})
        label->setFontSize(12 * Tools::GetFontScalRate());
    // The list has to exist before a reply comes, because UpdateAchiveInfo calls Show on it
    // unchecked.
    AddList();
    RequestAchivementInfo(1, true);
}

// The type serves twice: m_Request remembers it for GetTypeIndex, and the server gets it as
// "achievementType". The field "type" is "1" for the opening request only. A later reply may leave
// out the list of types, since ReadTypes then keeps the old one.
void CCAchievementLayer::RequestAchivementInfo(int type, bool isFirst) {
    m_Request.Send(type, ServerRequest(PACK_ACHIVE_INFO, LookUp("getAchievementDef"))
                             .User()
                             .Add("achievementType", type)
                             .Add("type", isFirst ? "1" : "")
                             .WithGuideStep());
}

void CCAchievementLayer::UpdateAchiveInfo(const std::string& text) {
    // Comes before the checks, so that a refused reply ends the wait as well.
    m_Request.Finish();
    const ServerReply reply(text);
    const bool isShown = m_pBgSprite->isVisible();
    // A visible panel needs an accepted reply and then data in it; a hidden one leaves both
    // questions to AcceptData. After a refusal the record isn't touched, so a list already on show
    // keeps its rows.
    if (!(isShown ? reply.Accept() && reply.Data() : reply.AcceptData())) {
        if (!reply.IsReadable()) Tools::RunLayerCloseAction(m_pBgSprite.get(), this);
        return CloseUnlessShown(m_pBgSprite.get());
    }
    ReadAchievements(reply.Data(), Achievements());
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
    // Must follow ReadAchievements, as AddStrip takes the number of tabs, and whether they can be
    // dragged, from the types just read. It runs once; later replies refresh only the list.
    if (!m_pStrip) AddStrip();
    m_pList->Show(int(Achievements().m_AchievementDefInfo.size()));
}

void CCAchievementLayer::OnMenuItemClose() {
    // The record belongs to Game() and not to this screen, so the types would otherwise still be
    // there after closing. From here on makeTab may be asked for a type that is gone, hence its
    // null check.
    Achievements().m_AchievementTypeInfo.clear();
    ClosePanel(m_pBgSprite.get());
}

// --- The tabs -----------------------------------------------------------------------------------

void CCAchievementLayer::AddStrip() {
    const auto makeTab = [this](int position) -> ink::Ref<ink::Node> {
        const int* type = ElementAt(Achievements().m_AchievementTypeInfo, position);
        if (!type) return nullptr;  // it glides on while the screen closes
        // Position 0 is lit when type 1 was asked for last.
        return ink::make<AchieveTpyeSprite>(*type, position + 1 == GetTypeIndex());
    };
    const ink::Size tab = Tools::GetPictureSize(AchieveTpyeSprite::kPicture);
    const int count = int(Achievements().m_AchievementTypeInfo.size());
    using Moves = TouchForwarder::Moves;
    // Four tabs stay fixed; a fifth makes the strip draggable.
    m_pStrip = ListView::Add(*m_pUpBar, m_Touches,
                             {.row = {tab.width + kTabGap, tab.height},
                              .item = makeTab,
                              .place = tab.at({0.5f, 0.5f}),
                              .tapped = {this, &CCAchievementLayer::OnTabTapped},
                              .direction = ListView::Direction::Horizontal,
                              .moves = count > kTabsThatStandStill ? Moves::Drags : Moves::None});
    m_pStrip->Show(count);
}

// The server is asked for the tab's place, whatever type's name it shows.
void CCAchievementLayer::OnTabTapped(int position) {
    PlayClick();
    // The request goes first, so that the reload finds the new type in GetTypeIndex. The tab can
    // thus light up at once, while the rows below stay those of the old type until the reply is
    // in.
    RequestAchivementInfo(position + 1, false);
    m_pStrip->reloadData();
}

// --- The list -----------------------------------------------------------------------------------

void CCAchievementLayer::AddList() {
    const auto makeRow = [](int index) -> ink::Ref<ink::Node> {
        const AchievementLayerInfo& info = Achievements();
        const AchieveContentInfo* achievement = ElementAt(info.m_AchievementDefInfo, index);
        if (!achievement) return nullptr;
        return ink::make<AchieveSprite>(*achievement, info.m_UserStatisticInfo);
    };
    const ink::Size row = Tools::GetPictureSize(AchieveSprite::kReachedPicture);
    const ink::Size box = m_pDownBox->contentSize();
    // The row's picture and a gap of 3 percent: a picture 100 high gives 103. It is set before the
    // list is made, because tableScrolled divides by it and Turn multiplies by it; it has to equal
    // the cell height passed below.
    m_RowHeight = 1.03f * row.height;
    m_pList = ListView::Add(*m_pDownBox, m_Touches,
                            {.row = {box.width, m_RowHeight},
                             .item = makeRow,
                             .place = row.at({0.5f, 0.5f}),
                             .size = {box.width, 0.95f * box.height}});
    // Set last, since tableScrolled reads m_pList and m_RowHeight.
    m_pList->setDelegate(this);
}

// The offset rises to 0, the list's end.
float CCAchievementLayer::GetScrolled() const {
    // The smallest offset is the list's beginning. If it is -600, an offset of -600 gives 0, -200
    // gives 400 and 0 gives 600. The clamp keeps a list pulled past either end from counting as
    // further scrolled.
    const float end = -m_pList->minOffset().y;
    return std::clamp(end + m_pList->contentOffset().y, 0.0f, end);
}

// Less than a point from the list's beginning or end is rounding.
void CCAchievementLayer::OnMenuItemLastPage() {
    PlayClick();
    if (GetScrolled() >= 1) Turn(-1);
}

void CCAchievementLayer::OnMenuItemNextPage() {
    PlayClick();
    if (m_pList->contentOffset().y <= -1) Turn(1);
}

void CCAchievementLayer::Turn(int pages) {
    // A greater offset lies further down the list, so positive pages lead forward. With rows 103
    // high, one page is 412 points.
    const float way = float(pages * kRowsPerPage) * m_RowHeight;
    m_pList->setContentOffset(m_pList->contentOffset() + ink::Point{0, way}, kPageSeconds);
}

// The page's number is one more than the turns that lead back to the beginning.
void CCAchievementLayer::tableScrolled(ink::TableView&) {
    // Rounded to whole rows, then divided by four rounding up. No rows before give page 1, four
    // give (4 + 3) / 4 = 1 turn and page 2, and five give 2 turns and page 3.
    const int rowsBefore = int(std::lround(GetScrolled() / m_RowHeight));
    const int turnsBack = (rowsBefore + kRowsPerPage - 1) / kRowsPerPage;
    m_pPageNumberTTF->setText(std::to_string(1 + turnsBack));
}

}  // namespace

}  // namespace ZR
