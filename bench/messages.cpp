#include "Classes/Common/ZBase64.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/MessageInfo.h"
#include "Classes/view/chat/CCTalkLayer.h"
#include "bench/features.h"
#include "bench/measure.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

void measureChat(Player& player) {
    Post(EVENT_SHOW_TALK_LAYER);
    player.wait(0.5);
    std::vector<ChatInfo>& lines = Game().m_pTalkLayerInfo->m_ChatMessageInfo;
    lines.resize(200, lines.back());
    const std::string reply =
        R"({"code": 1, "data": {"chatMessageInfo": [{"senderId": "1", "message": ")" +
        ZBase64::Encode("天下大势，合久必分，分久必合") + R"("}]}})";
    CCTalkLayer& chat = *KGlobalObject::Live<CCTalkLayer>();
    const auto hear = [&] {
        lines.resize(200);
        chat.UpdateRefreshTalkLayerInfo(reply);
    };
    report("a chat reply on top of 200 lines", timeOf(hear), 10);
    chat.removeFromParent();
}

void measureBook(Player& player) {
    Post(EVENT_SHOW_RAIDER_LAYER);
    player.wait(0.5);
    player.tap("CCRaiderLayer", "m_pMenuConstruction");  // the longest page
    ink::TouchDispatcher& touches = ink::TouchDispatcher::instance();
    touches.press({600, 200});
    int frame = 0;
    const auto drag = [&] {
        touches.move({600, 200 + 5 * float(std::abs(++frame % 60 - 30))});
        drawFrame();
    };
    report("a frame while the guide book is dragged", timeOfFrame(drag), 6);
    touches.release({600, 200});
}

}  // namespace

void measureMessages() {
    Player player(Player::as("old"));
    player.enterCity();
    measureChat(player);
    measureBook(player);
}
