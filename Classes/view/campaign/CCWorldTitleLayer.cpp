/*
 * Draws the world map from a server reply: a card for each region in the list, names under all the
 * regions, and clouds that drift for as long as the screen lives. Initialization sends the
 * request, UpdateCountryID stores the answer in the global game object, and UpdateLayer builds the
 * cards from there. A touch selects a card when it begins, loses it when it becomes a drag, and
 * opens the region's stages when it ends with the card still selected.
 */
#include "Classes/view/campaign/CCWorldTitleLayer.h"

#include <cmath>

#include "Classes/Common/LabelTools.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/dispatch/WayHome.h"
#include "Classes/records/PlayerData.h"
#include "Classes/view/campaign/StageMarks.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr float kCloudWay = 0.02f;  // of the map's width
constexpr float kCloudSeconds = 10;
constexpr float kNameDrop = 0.026f;  // of the map's height, below the marker
constexpr float kWallHeight = 24;    // a town burns above its wall

const bool registered = RegisterScreen<CCWorldTitleLayer>({
    .name = "CCWorldTitleLayer",
    .touch = {.priority = TOUCH_SCREEN},
    .replies = {{PACK_WORLD_TITLE_ID, &CCWorldTitleLayer::UpdateCountryID}},
});

}  // namespace

CCWorldTitleLayer::CCWorldTitleLayer() {
    m_Countries.BindMarkers(Bind());
    // The layout counts its clouds from 1 and the array from 0, so m_Clouds[0] is m_pCloud1.
    for (std::size_t i = 0; i < m_Clouds.size(); ++i)
        Bind().member("m_pCloud" + std::to_string(i + 1), m_Clouds[i]);
    Bind().menuItem("OnMenuItemEnterCountry", {this, &CCWorldTitleLayer::OnMenuItemEnterCountry});
    Bind().control("onControlButtonReturnHome",
                   {this, &CCWorldTitleLayer::onControlButtonReturnHome});
}

void CCWorldTitleLayer::Initialization() {
    // The map is the backdrop, so it can be drawn without blending.
    m_pBgSprite->setBlend(ink::Blend::Opaque);
    Tools::FitButton(*m_pControlButtonReturnHome);
    cloudMove();
    RequestWorldTileInfo();
}

void CCWorldTitleLayer::cloudMove() {
    const float way = m_pBgSprite->contentSize().width * kCloudWay;
    for (const ink::Ref<ink::Sprite>& cloud : m_Clouds) {
        // The two moves cancel out, so a cloud is back at its start after 20 seconds and never
        // wanders off. On a map 1000 wide it goes 20 to the left and returns.
        cloud->runAction(ink::repeatForever(ink::sequence(
            {ink::moveBy(kCloudSeconds, {-way, 0}), ink::moveBy(kCloudSeconds, {way, 0})})));
    }
}

// --- The countries ------------------------------------------------------------------------------

void CCWorldTitleLayer::RequestWorldTileInfo() {
    const PlayerData* player = Game().m_pPlayerData;
    // The player's record may not be there yet; the level is then sent as 0.
    ServerRequest(PACK_WORLD_TITLE_ID, LookUp("getCastleDef"))
        .User()
        .Add("vipLevel", player ? player->m_VipLevel : 0)
        .Loading()
        .Send();
}

bool CCWorldTitleLayer::Retry() {
    RequestWorldTileInfo();
    return true;
}

void CCWorldTitleLayer::UpdateCountryID(const std::string& text) {
    const ServerReply reply(text);
    // An unreadable reply offers another try, and a refused one ends here with the map unchanged.
    // A reply without a code goes on, so that loading still finishes.
    if (!reply.IsReadable()) return Post(EVENT_SHOW_RETRY_LAYER);
    if (reply.HasCode() && !reply.Accept()) return;
    if (reply.Succeeded() && reply.Data()) {
        if (!ReadWorldTitleInfos(reply.Data())) return Post(EVENT_REMOVE_LOADING_LAYER);
        UpdateLayer();
    }
    Post(EVENT_UPDATE_LOADING_LAYER, kLoaded);
    // Comes after UpdateLayer, because the guide picks a card by its place in the list and needs
    // the cards to exist.
    ContinueGuide();
}

void CCWorldTitleLayer::UpdateLayer() {
    const std::vector<WorldTitleInfo>& countries = Game().m_WorldTitleInfos;
    // Every good reply builds the cards again, so those of the last one have to go first.
    m_Countries.RemoveCards();
    for (const WorldTitleInfo& country : countries) {
        const auto card = ink::make<WorldTitleCountry>(country, "map-house.png");
        // Comparing addresses finds the last element itself, whatever its values, and works only
        // while country is a reference. With an empty list the loop doesn't run, so back() isn't
        // reached.
        if (&country == &countries.back()) {
            const auto fire = CreateBattleFire();
            fire->setPosition(0, kWallHeight);
            card->addChild(fire, -1);
        }
        m_Countries.AddCard(*m_pBgSprite, card);
    }

    // The names don't depend on the reply, so they are made once and kept when the cards are
    // replaced.
    if (m_pRegionNames) return;
    m_pRegionNames = ink::Node::create();
    // Lowering the parent lowers all the names together, so each can take its marker's position as
    // it is. A map 1000 high lowers them by 26.
    m_pRegionNames->setPosition(0, -std::round(kNameDrop * m_pBgSprite->contentSize().height));
    m_pBgSprite->addChild(m_pRegionNames, 1);
    for (int i = 0; i < kRegionCount; ++i) {
        const auto name = ink::Sprite::create(RegionNamePicture(i));
        name->setPosition(m_Countries.MarkerPosition(i));
        m_pRegionNames->addChild(name);
    }
}

// --- Buttons and touches ------------------------------------------------------------------------

void CCWorldTitleLayer::OnMenuItemEnterCountry() {
    PlayClick();
    addChild(GameEventProcessCenter::LoadCCNode("CCLevelLayer"));
}

void CCWorldTitleLayer::onControlButtonReturnHome() {
    PlayClick();
    Post(GetWayHome());
}

bool CCWorldTitleLayer::GC_TouchWorldTitleCountry(int index, const ink::Touch* touch) {
    // Selects the card only if the touch lies on it; the opening itself is left to ccTouchEnded.
    return m_Countries.SelectIfAt(index, touch->location());
}

bool CCWorldTitleLayer::ccTouchBegan(ink::Touch* touch) {
    if (m_Countries.SelectAt(touch->location())) PlayClick();
    return Screen::ccTouchBegan(touch);
}

void CCWorldTitleLayer::ccTouchMoved(ink::Touch* touch) {
    // A finger that drags isn't tapping, so its end must find no card selected.
    if (IsDragStep(*touch)) m_Countries.Select(nullptr);
}

void CCWorldTitleLayer::ccTouchEnded(ink::Touch* touch) {
    const WorldTitleCountry* card = m_Countries.Selected();
    if (!card) return Screen::ccTouchEnded(touch);
    // The card's number is read before the cancelling below clears the selection.
    Post(EVENT_SHOW_DUPLICATE_LAYER, card->GetCastleDefId());
    ccTouchCancelled(touch);  // the card goes before a button under the same finger
}

void CCWorldTitleLayer::ccTouchCancelled(ink::Touch* touch) {
    m_Countries.Select(nullptr);
    Screen::ccTouchCancelled(touch);
}

}  // namespace ZR
