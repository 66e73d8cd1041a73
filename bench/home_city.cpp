#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/view/home/CCBaseBackLayer.h"
#include "bench/features.h"
#include "bench/measure.h"
#include "engine/director.h"
#include "engine/window.h"
#include "tests/player/player.h"
#include "tests/server/visitor.h"

using namespace ZR;

namespace {

bool isCovered() {
    return GameEventProcessCenter::FindScreen("CCLoadingLayer") ||
           GameEventProcessCenter::FindScreen("NetIndicator");
}

}  // namespace

void measureHomeCity() {
    Player player(Player::as("old"));
    const PlayerData& me = player.logIn();
    Game().m_GuideStep = 40;
    Visitor visitor(player.server);
    visitor.userId = me.m_UserId;
    visitor.sessionId = me.m_SessionId;
    const std::string reply = visitor.text("getUserInfoForHome");

    // Without the time that the reply is on its way.
    const Stopwatch watch;
    GameEventProcessCenter::SwitchScene("CCBaseBackLayer", TAG_BASE_BACK_LAYER);
    KGlobalObject::Live<CCBaseBackLayer>()->UpdateBaseHome(reply);
    do {
        drawFrame();
    } while (isCovered());
    report("from the login to the finished home city", watch.read(), 500);

    // The reply that the city itself has asked for builds it anew. Then it gets time until the
    // marquee runs, with birds and sun in the air.
    player.waitFor([&] { return player.posted(EVENT_REMOVE_NET_INDICATOR).size() > 1; });
    player.tap(ink::Point{500, 300});  // the greeting
    player.wait(9);
    player.savePicture("bench-home-city");
    report("a frame of the home city", timeOfFrame(), 6);
}
