#include <algorithm>
#include <functional>

#include "Classes/Common/PopupActions.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/records/ReadRecord.h"
#include "Classes/view/arena/ArenaRecord.h"
#include "Classes/view/arena/BattlefieldSprite.h"
#include "Classes/widgets/ListView.h"
#include "engine/menu.h"

namespace ZR {

namespace {

constexpr int kBeatenByAttacker = 1;

std::vector<BattlefieldInfo>& GetLog() {
    return Game().m_BattlefieldInfos;
}

void ParseBattlefieldInfos(const ink::Json& list) {
    GetLog().clear();
    for (const ink::Json& element : list) {
        BattlefieldInfo entry;
        ReadRecord(element, entry,
                   {{"type", &BattlefieldInfo::m_Type},
                    {"status", &BattlefieldInfo::m_Status},
                    {"createTime", &BattlefieldInfo::m_CreateTime},
                    {"fightPlayerLogId", &BattlefieldInfo::m_FightPlayerLogId}});
        if (!BattlefieldSprite::CanTell(entry.m_Type)) continue;
        const ink::Json fight = element["data"];
        entry.m_Name = ZBase64::Decode(fight.text("name"));
        entry.m_Point = fight.integer("point");
        if (entry.m_Type == kBeatenByAttacker) entry.m_UserId = fight.text("userId");
        GetLog().push_back(entry);
    }
    std::ranges::stable_sort(GetLog(), std::greater(), &BattlefieldInfo::m_CreateTime);
}

// CCBattlefieldLayer is the log of arena fights, newest first. A revenge leads from it to the
// versus screen.
class CCBattlefieldLayer : public Screen {
  public:
    CCBattlefieldLayer();

    void UpdateBattlefieldInfo(const std::string& text);

  private:
    void Initialization() override;
    ink::Ref<ink::Node> MakeRow(int index);
    void TakeRevenge(const BattlefieldInfo& entry);

    ink::Bound<ink::Sprite> m_pBgSprite{Bind(), "m_pBgSprite"};
    ink::Bound<ink::Sprite> m_pDownBox{Bind(), "m_pDownBox"};
    ink::Bound<ink::Menu> m_pMenuClose{Bind(), "m_pMenuClose"};
    ink::Ref<ListView> m_pTableView;
    long long m_CurrentTime = 0;  // the server's, when it answered
};

const bool registered = RegisterScreen<CCBattlefieldLayer>({
    .name = "CCBattlefieldLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_BATTLEFIELD_INFO, &CCBattlefieldLayer::UpdateBattlefieldInfo}},
    .replacesOlder = true,
});

CCBattlefieldLayer::CCBattlefieldLayer() {
    BindClose("OnMenuItemClose", m_pBgSprite);
}

void CCBattlefieldLayer::Initialization() {
    const ink::Size row{m_pDownBox->contentSize().width,
                        1.03f * Tools::GetPictureSize(BattlefieldSprite::kPicture).height};
    m_pTableView = ListView::Add(*m_pDownBox, m_Touches,
                                 {.row = row,
                                  .item = [this](int index) { return MakeRow(index); },
                                  .place = row.at({0.5f, 0.5f})});
    ServerRequest(PACK_BATTLEFIELD_INFO, LookUp("getFightPlayerLog")).User().WithGuideStep().Send();
}

void CCBattlefieldLayer::UpdateBattlefieldInfo(const std::string& text) {
    const ServerReply reply(text);
    if (!reply.AcceptData()) return CloseUnlessShown(m_pBgSprite.get());
    m_CurrentTime = reply.Data()["currentTime"].wide();
    ParseBattlefieldInfos(reply.Data()["fightPlayerLog"]);
    m_pTableView->Show(int(GetLog().size()));
    Tools::RunLayerShowUpAction(m_pBgSprite.get());
}

ink::Ref<ink::Node> CCBattlefieldLayer::MakeRow(int index) {
    if (index >= std::ssize(GetLog())) return nullptr;
    const BattlefieldInfo& entry = GetLog()[index];
    return ink::make<BattlefieldSprite>(
        entry, m_CurrentTime, ink::MenuItem::Handler{this, [this, entry] { TakeRevenge(entry); }});
}

void CCBattlefieldLayer::TakeRevenge(const BattlefieldInfo& entry) {
    PlayClick();
    JJCSelectRoleInfos& arena = GetArena();
    arena.m_DeleteFightPlayerLogId = entry.m_FightPlayerLogId;
    arena.m_VsUserId = entry.m_UserId;
    arena.m_RevengeType = true;
    arena.m_PersonType = ENEMY_KNOWN;
    Post(EVENT_SHOW_JJC_CONFIRM_LAYER);
    removeFromParent();
}

}  // namespace

}  // namespace ZR
