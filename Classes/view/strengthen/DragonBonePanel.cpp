/*
 * Shows one dragon bone and takes it through an upgrade in two requests. Choosing a bone asks the
 * server for its price and values, which ReadValues keeps in m_pStrongInfo and writes to the
 * labels. The button only compares that price with the player's copper and raises a prompt. The
 * upgrade is sent when RequestStrongDragonInfo is called with a request other than Price, and its
 * answer refreshes purse, values and bar.
 */
#include "Classes/view/strengthen/DragonBonePanel.h"

#include <algorithm>

#include "Classes/Common/LabelTools.h"
#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/TextTools.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/Find.h"
#include "Classes/records/PromptKinds.h"
#include "Classes/records/StrongInfo.h"
#include "Classes/widgets/LabelLine.h"
#include "Classes/widgets/PriceLabel.h"

namespace ZR {

namespace {

constexpr int kHighestLevel = 50;
constexpr int kPriceUntilTold = 1000;
constexpr float kStockRoom = 88;  // beside the highest price

std::string CostLine(int price) {
    return "花费" + std::to_string(price) + "铜钱对龙骸进行等级提升";
}

}  // namespace

DragonBonePanel::DragonBonePanel(PanelHost& host, LevelBar& bar, const Rules& rules)
    : StrongPanel(host, "m_pDragonStrongBg"), m_Rules(rules), m_Bar(bar) {
    ink::Bindings& names = host.Bind();
    // The row is m_pDragon_UpTTF1 to m_pDragon_UpTTF5, at indexes 0 to 4; the name without a
    // number is the separate line with the cost.
    for (std::size_t i = 0; i < m_PriceRow.size(); ++i)
        names.member("m_pDragon_UpTTF" + std::to_string(i + 1), m_PriceRow[i]);
    BindButton("OnMenuItemDragonUp", [this] { OnMenuItemDragonUp(); });
}

// The server sorts the bones by their balls, so the ball is taken for a place in that list.
void DragonBonePanel::Open(int ball) {
    const auto& bones = Game().m_DragonBoneInfos;
    // With no bones no price will be asked for, so the frame panel is shown here; otherwise that
    // waits for ReadPrice.
    if (bones.empty()) return Tools::RunLayerShowUpAction(m_Host.GetFramePanel());
    // The id stays empty until ShowBone sets it, which keeps later openings from adding the sparks
    // again.
    if (!m_DragonBoneId) {  // for the first time
        AddSparks();
        m_pDragon_UpTTF->setText(CostLine(kPriceUntilTold));
    }
    // A ball past the end takes the last bone: with three bones, ball 4 shows the one at place 2.
    ShowBone(bones[std::min(std::size_t(ball), bones.size() - 1)]);
}

void DragonBonePanel::SelectBall(int ball) {
    const auto& bones = Game().m_DragonBoneInfos;
    // Here the bone is found by its number, so ball 2 needs m_OrderId 3; without such a bone the
    // one on show stays.
    if (const auto* bone = FindBy(bones, &DragonBoneInfo::m_OrderId, ball + 1)) ShowBone(*bone);
}

void DragonBonePanel::AddSparks() {
    ink::ParticleSystem& sparks =
        Tools::AddParticles(*m_pDragon->parent(), "ps_dragonBox.plist", m_pDragon->position());
    sparks.settings.count = m_Rules.sparkCount.value_or(sparks.settings.count);
    sparks.setScale(m_Rules.sparkScale.value_or(Tools::GetFontScalRate() / 2));
    if (m_Rules.sparksBehind) m_pDragon->setZ(1);
}

// The level comes from the bone's record at once, while the price and the other values wait for
// the server's answer.
void DragonBonePanel::ShowBone(const DragonBoneInfo& bone) {
    m_DragonBoneId = bone.m_DragonBoneId;
    m_DragonLevel = bone.m_Level;
    m_Bar.SetShare(0);
    m_Bar.ShowLevel(m_DragonLevel);
    RequestStrongDragonInfo(DragonBoneRequest::Price);
}

void DragonBonePanel::RequestStrongDragonInfo(DragonBoneRequest request) {
    // Both kinds of request need a chosen bone and a visible panel; otherwise nothing is sent.
    if (!m_DragonBoneId || !m_pBg->isVisible()) return;
    const auto about = [this](Act act) {
        return m_Host.MakeRequest(act).Add("dragonBoneId", *m_DragonBoneId);
    };
    if (request == DragonBoneRequest::Price) {
        m_Host.Send(
            about(LookUp("getUpgradeDragonBonePriceInfo")),
            {std::bind_front(&DragonBonePanel::ReadPrice, this), [this] { ForgetValues(); }});
    } else {
        m_Host.Send(about("upgradeDragonBone").WithGuideStep(),
                    {std::bind_front(&DragonBonePanel::ReadUpgrade, this)});
    }
}

bool DragonBonePanel::ReadPrice(const ink::Json& data) {
    if (!HasBlock(data)) return false;
    // This runs on every price that is read, so also after a change of ball, not just on opening.
    Tools::RunLayerShowUpAction(m_Host.GetFramePanel());
    ReadValues(data);
    m_Bar.ShowLevel(m_DragonLevel);
    return true;
}

bool DragonBonePanel::ReadUpgrade(const ink::Json& data) {
    // The purse must be read before ReadValues, whose ShowPrice takes its colour and the stock
    // from the player's copper.
    ReadPurse(data, {kUserMoney});
    Post(EVENT_UPDATE_BASE_INFO);
    ReadValues(data);
    // ReadValues has just stored the new level, so after an upgrade to 7 the bar climbs from 6 to
    // 7. The labels are already written, which leaves the callback nothing to do.
    m_Bar.Climb(m_DragonLevel - 1, m_DragonLevel, [](int) {});
    return true;
}

void DragonBonePanel::ReadValues(const ink::Json& data) {
    // The button later takes the price from this record, so it has to belong to the bone on show.
    StrongInfo& bone = Game().m_pStrongInfo.Make();
    ReadRecord(data, bone,
               {{"money", &StrongInfo::m_Money},
                {"level", &StrongInfo::m_Level},
                {"attack", &StrongInfo::m_Attack},
                {"defense", &StrongInfo::m_Defense},
                {"hpMax", &StrongInfo::m_HpMax},
                {"nextHpMax", &StrongInfo::m_NextHpMax}});
    m_DragonLevel = bone.m_Level;
    m_pDragonGradeNumber->setText(std::to_string(bone.m_Level));
    m_pDragonHpNumber->setText(std::to_string(bone.m_HpMax));
    m_pDragonAttackNumber->setText(std::to_string(bone.m_Attack));
    m_pDragonDeffenceNumber->setText(std::to_string(bone.m_Defense));
    ShowPrice(bone.m_Money);
}

// Those of the bone before are not this one's.
void DragonBonePanel::ForgetValues() {
    Game().m_pStrongInfo.Clear();
    // Entries 0, 2 and 4 of the row are fixed words and stay.
    for (const auto& label : std::initializer_list<ink::Ref<ink::Label>>{
             m_pDragon_UpTTF, m_PriceRow[1], m_PriceRow[3], m_pDragonGradeNumber, m_pDragonHpNumber,
             m_pDragonAttackNumber, m_pDragonDeffenceNumber})
        label->setText("");
}

void DragonBonePanel::ShowPrice(int price) {
    m_pDragon_UpTTF->setText(CostLine(price));
    // Price and stock share one colour, so both change together when the copper does not suffice.
    const ink::Color color = GetPriceColor(&PlayerData::m_Money, price);
    m_PriceRow[1]->setText(std::to_string(price));
    m_PriceRow[1]->setColor(color);
    Tools::WriteInRoom(*m_PriceRow[3], std::to_string(unsigned(GetPlayerData().m_Money)),
                       kStockRoom);
    m_PriceRow[3]->setColor(color);
    // The line is laid out after the texts are set, since their widths decide where the next label
    // goes. It starts from the price; entry 0 keeps its place.
    LabelLine line(*m_PriceRow[1]);
    for (std::size_t i = 2; i < m_PriceRow.size(); ++i)
        line.Append(*m_PriceRow[i]);
}

void DragonBonePanel::OnMenuItemDragonUp() {
    const StrongInfo* bone = Game().m_pStrongInfo;
    // Without a price this press only asks for one, and a later press raises the prompt.
    if (!bone) return RequestStrongDragonInfo(DragonBoneRequest::Price);
    if (!m_DragonBoneId) return;
    // With the cap, level 49 still goes on to the price, while 50 ends here with its own prompt.
    if (m_Rules.hasLevelCap && m_DragonLevel >= kHighestLevel)
        return Post(EVENT_SHOW_STRONG_PROMPT_LAYER, STRONG_PROMPT_DRAGON_BONE_MAX_LEVEL, 0);

    // With a price of 1200 and 1000 copper, the prompt about lacking copper comes up. Nothing is
    // spent here in either case.
    const bool canPay = IsEnough(&PlayerData::m_Money, bone->m_Money);
    Post(EVENT_SHOW_STRONG_PROMPT_LAYER,
         canPay ? STRONG_PROMPT_UPGRADE_DRAGON_BONE : STRONG_PROMPT_LACK_COPPER, 0);
    m_Rules.analytics.Report();
}

}  // namespace ZR
