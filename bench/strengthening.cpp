/*
 * Times a plain frame of soul feeding, then the first frame after a page of souls has arrived.
 */
#include "bench/features.h"
#include "bench/measure.h"
#include "tests/player/player.h"
#include "tests/server/visitor.h"

using namespace ZR;

void measureStrengthening() {
    constexpr const char* kSouls = "CCStrongWeaponLayer";
    Player player(Player::as("old"));
    const PlayerData& me = player.enterCity();
    Post(EVENT_SHOW_STRONG_LAYER);
    player.wait(0.4);
    player.tap("CCStrongBgLayer", "m_pWeaponStrong_menu");
    player.wait(0.4);
    report("a frame of soul feeding", timeOfFrame(), 8);

    Visitor visitor(player.server);
    // With the player's own user and session, the visitor asks for the page as that player.
    visitor.userId = me.m_UserId;
    visitor.sessionId = me.m_SessionId;
    const std::string page =
        visitor.text("getSoulForStrengthenByPage", {"pageSize=20", "pageId=2"});
    // The page is already fetched and the player's replies are held, so the server's time stays
    // out of the measurement.
    player.holdReplies();
    player.tap(*player.node(kSouls, "m_pTurnPageMenu")->children().back());
    finishDrawing();
    const Stopwatch watch;
    player.reply(PACK_STRONG_WEAPON_INFO, page);
    finishDrawing();
    report("from a page of souls to its first frame", watch.read(), 40);
}
