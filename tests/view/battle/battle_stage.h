#pragma once

#include <gtest/gtest.h>

#include <string>

#include "Classes/kernel/KGlobalObject.h"
#include "Classes/records/ConstantInfo.h"
#include "Classes/view/battle/CCBattleLayer.h"
#include "tests/player/player.h"

// A player in a battle whose replies the test writes itself.
struct BattleStage {
    explicit BattleStage(ink::Size window = {1136, 640}) : player(Player::as("new", window)) {
        player.logIn().m_AvatarId = 1;
        ZR::Game().m_pConstantInfo.Make().m_FightSoulDragonBoneSpMax = 20;
        ZR::Game().m_StageDefId = 4;
        player.holdReplies();
    }

    void open(int kind, int tutorial = -1) {
        ZR::Post(ZR::EVENT_SHOW_BATTLE_SCENCE, kind, tutorial);
        player.wait(0.1);
    }
    void aim(const std::string& lineUps = "{}") {
        player.reply(ZR::PACK_BATTLE_INFO, R"({"code": 1, "data": )" + lineUps + "}");
        player.wait(0.7);
    }
    void shoot() {
        const std::size_t before = count(ZR::EVENT_READY_BATTLE_DATA);
        player.tap(ink::Point{500, 300});
        ASSERT_TRUE(player.waitFor([&] { return count(ZR::EVENT_READY_BATTLE_DATA) > before; }));
    }
    // All the way to the start of a fight with these members; `beside` is the rest of the data.
    void fight(int kind, const std::string& members, const std::string& beside = "") {
        open(kind);
        aim();
        if (ZR::Screen* dialogue = player.screen("GCPromptTalk")) dialogue->removeFromParent();
        shoot();
        player.reply(ZR::PACK_BATTLE_INFO,
                     R"({"code": 1, "data": {)" + beside + R"("fight": {)" + members + "}}}");
    }

    std::size_t count(ZR::EventId event) const { return player.posted(event).size(); }
    ZR::CCBattleLayer& screen() const { return *ZR::KGlobalObject::Live<ZR::CCBattleLayer>(); }
    ZR::BattleField& field() const { return screen().GetField(); }
    bool shows(const char* member) const {
        return player.node("CCBattleLayer", member)->isVisible();
    }

    Player player;
};
