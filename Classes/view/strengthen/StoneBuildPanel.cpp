#include "Classes/view/strengthen/StoneBuildPanel.h"

#include <algorithm>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/widgets/StoneSprites.h"

namespace ZR {

namespace {

constexpr int kSnatchLevel = 10;
constexpr float kStripGap = 5;
constexpr float kStatueScale = 0.45f;

Owned<StoneCreateInfo>& Record() {
    return Game().m_pStoneCreateInfo;
}

bool ReadPieces(const ink::Json& list) {
    return ReadStored(list, Record().Make().m_StoneFighterPieceInfo,
                      {{"stoneFighterPieceDefId", &StrongCreatPieceInfo::m_StoneFighterPieceDefId},
                       {"amount", &StrongCreatPieceInfo::m_Amount}});
}

ink::Ref<ink::Node> MakeStatue(const StrongCreatStoneInfo& statue, int number) {
    return StoneStateSprite::SpriteModelWithNameAndLevel(statue.m_StoneFighterDefId, statue.m_Level,
                                                         number);
}

}  // namespace

StoneBuildPanel::StoneBuildPanel(PanelHost& host, PagedGrid& grid, const Rules& rules)
    : StorePanel(host, "m_pStoneBuildBg", grid), m_Rules(rules) {
    for (int i = 0; i < kPiecesPerStatue; ++i)
        host.Bind().member("m_pStoneCreateSprite" + std::to_string(i + 1), m_PiecePlaces[i]);
    BindButton("OnMenuItemStoneBuild", [this] { OnMenuItemStoneBuild(); });
}

void StoneBuildPanel::Open(int) {
    m_StoneFighterDefId = 1;
    if (m_pLeftStone) m_pLeftStone->removeFromParent();
    m_pLeftStone = nullptr;
    RemovePieces();
    if (!m_pStrip) AddStrip();
    m_pStrip->Show(kStatueKinds);
    OpenStore(LookUp("getUserSynthesisStoneInit"), LookUp("getStoneFighterOfNextPage"));
}

void StoneBuildPanel::AddStrip() {
    const ink::Size cell = Tools::GetPictureSize(StrongSprite::kGround);
    const auto makeCell = [this](int index) {
        return StrongSprite::SpriteModelWithFile(index, index + 1 == m_StoneFighterDefId);
    };
    m_pStrip = ListView::Add(*m_pDownBox, m_Host.GetTouches(),
                             {.row = {cell.width + kStripGap, cell.height},
                              .item = makeCell,
                              .place = cell.at({0.5f, 0.5f}),
                              .tapped = {&m_Host, [this](int index) { OnKindTapped(index); }},
                              .direction = ListView::Direction::Horizontal});
}

void StoneBuildPanel::RemovePieces() {
    for (const ink::Ref<StonePieceSprite>& piece : m_Pieces)
        piece->removeFromParent();
    m_Pieces.clear();
}

// --- Replies ------------------------------------------------------------------------------------

bool StoneBuildPanel::ReadFirstPage(const ink::Json& data) {
    Record().Clear();  // of the last visit
    if (!ReadPieces(data["stoneFighterPieceInfo"])) return false;
    const std::optional<Page> page = ReadPage(data);
    if (!page) return false;
    Record()->m_StoneFighterCount = data["pageInfo"].integer("stoneFighterCount");
    ShowPieces();
    m_Grid.ShowFirstPage(page->items, page->totalPages);

    if (!m_pLeftStone) {
        m_pLeftStone = ink::Sprite::create(Tools::GetBigStoneImageName(m_StoneFighterDefId, 1));
        m_pLeftStone->setPosition(m_Rules.statuePlace(m_pBg->contentSize()));
        m_pLeftStone->setScale(kStatueScale);
        m_pBg->addChild(m_pLeftStone);
    }
    if (m_Grid.GetTotalPages() > 1) m_Grid.TurnTo(m_Grid.GetTotalPages());
    return true;
}

std::optional<StorePanel::Page> StoneBuildPanel::ReadPage(const ink::Json& data) {
    StoneCreateInfo& store = Record().Make();
    auto& statues = store.m_PageStoneFighterInfo;
    if (!ReadStored(data["pageStoneFighterInfo"], statues,
                    {{"stoneFighterDefId", &StrongCreatStoneInfo::m_StoneFighterDefId},
                     {"level", &StrongCreatStoneInfo::m_Level}}))
        return std::nullopt;
    ReadPageInfo(data, store);

    Page page{{}, store.m_TotalPages};
    for (int i = 0; i < std::ssize(statues) && i < PagedGrid::kCells; ++i)
        page.items.push_back(MakeStatue(statues[i], i));
    return page;
}

bool StoneBuildPanel::ReadChosenKind(const ink::Json& data) {
    if (!ReadPieces(data)) return false;
    ShowPieces();
    return true;
}

void StoneBuildPanel::ShowPieces() {
    RemovePieces();
    for (int i = 0; i < kPiecesPerStatue; ++i) {
        m_Pieces.push_back(StonePieceSprite::SpriteModelWithFile(i));
        m_Pieces[i]->setPosition(m_PiecePlaces[i]->position());
        m_PiecePlaces[i]->parent()->addChild(m_Pieces[i]);
    }
}

// The server tells nothing but that it is done.
void StoneBuildPanel::ShowBuilt() {
    for (StrongCreatPieceInfo& piece : Record()->m_StoneFighterPieceInfo)
        --piece.m_Amount;
    for (const ink::Ref<StonePieceSprite>& piece : m_Pieces)
        piece->UpdateAmount(m_Rules.showsZero);

    // A server needn't tell how many there are. The new one is on the last page, or the next.
    auto& statues = Record()->m_PageStoneFighterInfo;
    const int page =
        std::max({Record()->m_StoneFighterCount++ / PagedGrid::kCells + 1, m_Grid.GetTotalPages(),
                  m_Grid.GetPage() + int(statues.size()) / PagedGrid::kCells});
    if (m_Grid.GetPage() < page) return m_Grid.TurnTo(page);
    statues.push_back({.m_StoneFighterDefId = m_StoneFighterDefId, .m_Level = 1});
    m_Grid.Add(MakeStatue(statues.back(), int(statues.size()) - 1));
}

// --- Taps ---------------------------------------------------------------------------------------

void StoneBuildPanel::OnKindTapped(int index) {
    PlayClick();
    if (!m_pLeftStone) return;
    m_StoneFighterDefId = index + 1;
    for (int i = 0; i < kStatueKinds; ++i) {
        if (auto* cell = dynamic_cast<StrongSprite*>(m_pStrip->GetItem(i)))
            cell->SetChosen(i == index);
    }
    m_pLeftStone->setPicture(Tools::GetBigStoneImageName(m_StoneFighterDefId, 1));
    m_Host.Send(m_Host.MakeRequest(LookUp("getStoneFighterPieceOfstoneFighterDefId"))
                    .Add("stoneFighterDefId", m_StoneFighterDefId),
                {std::bind_front(&StoneBuildPanel::ReadChosenKind, this), [this] {
                     Record()->m_StoneFighterPieceInfo.clear();  // another kind's
                     RemovePieces();
                 }});
}

bool StoneBuildPanel::ccTouchBegan(ink::Touch* touch) {
    const auto hit = std::ranges::find_if(m_PiecePlaces, [&](const ink::Ref<ink::Sprite>& place) {
        return ink::isTouchable(*place, touch->location());
    });
    if (hit != m_PiecePlaces.end()) OnPieceTapped(int(hit - m_PiecePlaces.begin()));
    return false;
}

void StoneBuildPanel::OnPieceTapped(int index) {
    if (GetPlayerData().m_Level < kSnatchLevel) {
        PlayClick();
        return Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_SNATCH_NEEDS_LEVEL, 0);
    }
    const auto* piece = Record() ? ElementAt(Record()->m_StoneFighterPieceInfo, index) : nullptr;
    if (!piece) return;
    PlayClick();
    Post(EVENT_SHOW_CHIP_SNAT_LAYER, piece->m_StoneFighterPieceDefId);
}

void StoneBuildPanel::OnMenuItemStoneBuild() {
    const StoneCreateInfo* info = Record();
    if (info && std::ssize(info->m_StoneFighterPieceInfo) == kPiecesPerStatue) {
        const auto isMissing = [](const StrongCreatPieceInfo& piece) { return piece.m_Amount < 1; };
        if (std::ranges::any_of(info->m_StoneFighterPieceInfo, isMissing)) {
            if (m_Rules.tellsShortage) Post(EVENT_SHOW_TIP_MSG, "石像碎片不足");
            return;
        }
        const auto built = [this](const ink::Json&) {
            ShowBuilt();
            return true;
        };
        m_Host.Send(m_Host.MakeRequest("addNewStoneFighter")
                        .Add("stoneFighterDefId", m_StoneFighterDefId)
                        .WithGuideStep(),
                    {.read = built, .needsData = false});
    }
    m_Rules.analytics.Report();
}

}  // namespace ZR
