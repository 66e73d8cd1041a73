#include "Classes/view/home/CCBaseBackLayer.h"

#include <algorithm>
#include <optional>

#include "Classes/Common/CCSimpleAudioEngine.h"
#include "Classes/Common/GuideTools.h"
#include "Classes/dispatch/Purse.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/kernel/Post.h"
#include "Classes/kernel/ServerConstants.h"
#include "Classes/records/Buildings.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/JuhundingSoulInfo.h"
#include "Classes/records/PlayerData.h"
#include "Classes/view/home/HomeReply.h"
#include "engine/director.h"
#include "engine/text_field.h"

namespace ZR {

namespace {

constexpr const char* kMusic = "sound/bgm_home.mp3";
constexpr int kCauldronGuideStep = 16;

// Where a building stands on the map, and what it looks like.
struct Site {
    const char* pictures;  // a number and ".png" follow: 0 is a building site, then 1 to 5
    ink::Point anchor;
    ink::Point place;  // in parts of the map
    float shift;       // to the right, in parts of the building's own width
};

constexpr std::array<Site, CCBaseBackLayer::BUILDING_COUNT> kSites{{
    {"dabenying", {0.5f, 0.5f}, {0.696f, 0.58f}, 0},
    {"zizhongying", {0.5f, 0}, {0.24f, 0.53f}, 0.5f},
    {"wuqiku", {0, 0}, {0.24f, 0.27f}, 0},
    {"juxianzhuang", {0, 0}, {0.52f, 0.27f}, 0},
    {"baimufang", {0.5f, 0}, {0.38f, 0.53f}, 0.5f},
    {"wujinpu", {0.5f, 0}, {0.52f, 0.53f}, 0.5f},
    {"xianglu", {0, 0}, {0.38f, 0.27f}, 0},
    {"chengqiang", {0.5f, 0.5f}, {0.821f, 0.51f}, 0},
}};

const bool registered = RegisterScreen<CCBaseBackLayer>({
    .name = "CCBaseBackLayer",
    .touch = {.priority = TOUCH_CITY},
    .replies = {{PACK_BASE_HOME, &CCBaseBackLayer::UpdateBaseHome}},
    .events = {{EVENT_UPDATE_BASE_INFO, &CCBaseBackLayer::GC_UpdateBaseBuild},
               {EVENT_GC_SHOW_BASE_HOME_STONE, &CCBaseBackLayer::ShowBaseHomeStone},
               {EVENT_PAY_SUCESS_INFO, &CCBaseBackLayer::RequestUserGold}},
    .layout = "BaseBackLayer.ccbi",
});

std::string PictureOf(int building, int number) {
    return kSites[building].pictures + std::to_string(number) + ".png";
}

int PictureForCauldron(const Juhunding& cauldron) {
    return cauldron.m_HaveSoulPoint < cauldron.m_SearchSoulPoint ? 1 : cauldron.m_Status / 3 + 1;
}

// Nothing before the server has told about the building.
std::optional<int> PictureNumber(int building) {
    const KGlobalObject& game = Game();
    const auto byLevel = [](const auto& record) {
        return record ? std::optional(PictureForLevel(record->m_Level)) : std::nullopt;
    };
    switch (building) {
        case CCBaseBackLayer::HEADQUARTERS:
        case CCBaseBackLayer::TOWN_WALL:
            return byLevel(game.m_pZhongjunzhang);
        case CCBaseBackLayer::SUPPLY_CAMP:
            return byLevel(game.m_pZizhongying);
        case CCBaseBackLayer::WEAPON_LIBRARY:
            return byLevel(game.m_pShenbingku);
        case CCBaseBackLayer::SOUL_INN:
            return byLevel(game.m_pJuxianzhuang);
        case CCBaseBackLayer::LUMBER_MILL:
            return byLevel(game.m_pBaimufang);
        case CCBaseBackLayer::HARDWARE_SHOP:
            return byLevel(game.m_pWujinpu);
        case CCBaseBackLayer::SOUL_CAULDRON:
            if (game.m_pJuhunding) return PictureForCauldron(*game.m_pJuhunding);
            [[fallthrough]];
        default:
            return std::nullopt;
    }
}

bool IsGuideFinished() {
    return Game().m_GuideStep >= Tools::kGuideFinished;
}

// The day of the year, a little late: one that has begun here has surely begun on the server.
int Today() {
    constexpr int kSlack = 3;
    return GetServerCalendar(GetServerTime() - kSlack).tm_yday;
}

bool IsPlayerBusy() {
    return ink::TextInput::instance().focused() || ink::TouchDispatcher::instance().isTouched() ||
           std::ranges::any_of(GameEventProcessCenter::LiveScreens(),
                               [](const auto& screen) { return screen->IsInHand(); });
}

}  // namespace

CCBaseBackLayer::CCBaseBackLayer() {
    Audio().preloadBackgroundMusic(kMusic);
}

void CCBaseBackLayer::Initialization() {
    const ink::Size window = ink::Director::instance().winSize();
    m_pBgSprite = ink::Sprite::create("bg_base1.jpg");
    m_pBgSprite->setPosition(window.width / 2, window.height / 2);
    m_pBgSprite->setBlend(ink::Blend::Opaque);
    addChild(m_pBgSprite);
    RequestBaseHome();
    Audio().playBackgroundMusic(kMusic, true);
}

// --- The player's state -------------------------------------------------------------------------

void CCBaseBackLayer::RequestBaseHome() {
    m_Day = Today();
    ServerRequest(PACK_BASE_HOME, LookUp("getUserInfoForHome"))
        .User()
        .WithGuideStep()
        .Loading()
        .Send();
}

bool CCBaseBackLayer::Retry() {
    RequestBaseHome();
    return true;
}

// Free turns, prizes and prices are the day's. The dialogs that show yesterday's go with the scene.
void CCBaseBackLayer::WatchForNewDay(float) {
    if (!m_IsHalfBuilt && m_Day != Today() && !IsPlayerBusy()) Post(EVENT_SHOW_BASE_SCENCE);
}

// The guide's end leaves it to the check of the resources to bring the whole city. When that stops
// with a tip, the next check lets the player pass.
void CCBaseBackLayer::OnTipClosed() {
    if (m_IsHalfBuilt && !Game().m_GuideMode) Post(EVENT_CHECK_CLIENT_RES_VALID);
}

void CCBaseBackLayer::RequestUserGold() {
    ++m_GoldRequests;
    ServerRequest(PACK_BASE_HOME, LookUp("getUserGold")).User().Quiet().Send();
}

// Both requests share a pack, and the gold may have been asked for by the city that stood here
// before. So a reply is known by what it holds; one that has failed is passed over in silence,
// unless the town is still missing: then it may be the one that the loading layer waits for.
bool CCBaseBackLayer::TakeGoldReply(const std::string& text) {
    const ServerReply reply(text);
    const bool tellsGold = reply.Data().has(kUserGold.key);
    if (reply.Data().has("userInfo") || (!tellsGold && m_GoldRequests == 0)) return false;
    if (m_GoldRequests > 0) --m_GoldRequests;
    if (tellsGold && reply.Succeeded()) {
        ReadPurse(reply.Data(), {kUserGold});
        Post(EVENT_UPDATE_BASE_MENU);
    }
    return tellsGold || m_BuildSprites[HEADQUARTERS];
}

void CCBaseBackLayer::UpdateBaseHome(const std::string& reply) {
    if (TakeGoldReply(reply) || !ReadHomeReply(reply, m_JuHunDingSoulInfo)) return;
    UpdateBaseHomeInfo();
    if (const PlayerData* player = Game().m_pPlayerData) {
        Post(EVENT_TALKING_DATA_ACCOUNT,
             "userId_" + player->m_UserId + "_level_" + std::to_string(player->m_Level));
    }
}

void CCBaseBackLayer::UpdateBaseHomeInfo() {
    KGlobalObject& game = Game();
    InitBuildInfos();
    UpdateBuildInfo(TOWN_WALL);
    game.m_pJuhundingSoulInfo.Make().m_SoulDefId = m_JuHunDingSoulInfo;
    if (m_JuHunDingSoulInfo > 0) game.m_PushQueueInfos.push_back(POPUP_SOUL_IN_CAULDRON);
    ShowBaseHomeStone();
    Post(EVENT_SHOW_NET_INDICATOR);  // until the bars stand
    game.m_BaseSetupSteps = {SETUP_BUILDINGS, SETUP_TOP_BAR, SETUP_BOTTOM_BAR, SETUP_ACTIVITY_BAR};
    Post(EVENT_GC_SHOW_HIDE_NODE);
    StartAmbience();
    schedule(&CCBaseBackLayer::WatchForNewDay, 1);
}

// --- The town -----------------------------------------------------------------------------------

void CCBaseBackLayer::InitBuildInfos() {
    m_pBgSprite->removeAllChildren();  // of an earlier reply
    m_pPushStoneSprite = nullptr;
    m_GroundArray.clear();
    m_StoneArray.clear();
    // Later ones stand before earlier ones.
    for (const Building building : {TOWN_WALL, SUPPLY_CAMP, LUMBER_MILL, HARDWARE_SHOP,
                                    HEADQUARTERS, WEAPON_LIBRARY, SOUL_CAULDRON, SOUL_INN}) {
        AddBuilding(building);
    }
    AddSealBoard();
    const float window = ink::Director::instance().winSize().width;
    m_MapMaxOffsetX = (m_pBgSprite->boundingBox().size.width - window) / 2;
    InitializationSpriteTouchRect();
    m_IsHalfBuilt = !IsGuideFinished();
    if (m_IsHalfBuilt) {
        GC_SetAllBuildBuilding();
    } else {
        BuildStatusAction();
    }
}

void CCBaseBackLayer::AddBuilding(Building building) {
    const Site& site = kSites[building];
    const bool isPainted = ink::TextureCache::instance().exists(PictureOf(building, 1));
    const auto sprite = ink::Sprite::create(PictureOf(building, isPainted ? 1 : 0));
    const ink::Size map = m_pBgSprite->contentSize();
    const ink::Size size = sprite->contentSize();
    sprite->setAnchor(site.anchor);
    sprite->setPosition(site.place.x * map.width + site.shift * size.width,
                        site.place.y * map.height);
    m_pBgSprite->addChild(sprite);
    m_BuildSprites[building] = sprite;
    if (building == TOWN_WALL) return;
    const auto name = ink::Sprite::create(std::string(site.pictures) + "-zi.png");
    const ink::Rect box = sprite->boundingBox();
    name->setPosition(box.centre().x, box.bottom() + size.height * 0.1f);
    m_pBgSprite->addChild(name);
}

void CCBaseBackLayer::GC_UpdateBaseBuild() {
    if (!m_BuildSprites[HEADQUARTERS]) return;  // the town isn't there yet
    UpdateBuildInfo(HEADQUARTERS);
    UpdateBuildInfo(TOWN_WALL);
    if (IsGuideFinished()) {
        for (const int building :
             {SUPPLY_CAMP, LUMBER_MILL, HARDWARE_SHOP, SOUL_INN, WEAPON_LIBRARY}) {
            UpdateBuildInfo(building);
        }
    }
    if (Game().m_GuideStep >= kCauldronGuideStep) UpdateBuildInfo(SOUL_CAULDRON);
}

void CCBaseBackLayer::UpdateBuildInfo(int building) {
    const std::optional<int> number = PictureNumber(building);
    if (!number || !m_BuildSprites[building]) return;
    ShowPicture(building, *number);
    // The land grows with its wall.
    if (building == TOWN_WALL && *number > 1) {
        m_pBgSprite->setPicture("bg_base" + std::to_string(*number) + ".jpg");
    }
}

void CCBaseBackLayer::ShowPicture(int building, int number) {
    const std::string picture = PictureOf(building, number);
    if (ink::TextureCache::instance().exists(picture))
        m_BuildSprites[building]->setPicture(picture);
}

void CCBaseBackLayer::GC_SetAllBuildBuilding() {
    for (int building = SUPPLY_CAMP; building <= SOUL_CAULDRON; ++building) {
        ShowPicture(building, 0);
        m_BuildSprites[building]->setVisible(true);
    }
}

}  // namespace ZR
