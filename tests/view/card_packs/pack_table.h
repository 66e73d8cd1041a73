#pragma once

#include <string>
#include <vector>

#include "tests/player/player.h"

inline constexpr const char* kPacks = "CCTearPackLayer";

// Cards as a reply tells them.
inline std::string newCard(int weapon, int stars) {
    return R"({"status":true,"attack":150,"defense":75,"soulEquipmentDefId":)" +
           std::to_string(weapon) + R"(,"soulDefId":)" + std::to_string(weapon) + R"(,"stars":)" +
           std::to_string(stars) + "}";
}
inline std::string ownedCard(int weapon) {
    return R"({"status":false,"stars":2,"money":800,"wood":150,"mineral":140,)"
           R"("soulEquipmentDefId":)" +
           std::to_string(weapon) + "}";
}

// An old hand in the city, who handles the card packs with the mouse. The day has brought two
// silver packs and a gold one.
class PackTable : public Player {
  public:
    explicit PackTable(ink::Size window = {1136, 640}) : Player(as("old", window)) {}

    ZR::PlayerData& me = enterCity();

    void show() { Player::show(ZR::EVENT_SHOW_TEAR_PACK_LAYER); }
    ink::Node& at(std::string_view member) const { return *node(kPacks, member); }
    ink::Point middleOf(std::string_view member) const { return ::middleOf(at(member)); }
    ink::Point front() const { return middleOf("m_pTear"); }

    // To the left brings the next better pack.
    void swipe(float way) {
        drag(front(), front() + ink::Point{way, 0}, 5);
        wait(0.3);
    }
    void tearDown(float way = 250) {
        drag(front() + ink::Point{0, 125}, front() + ink::Point{0, 125 - way});
    }
    // Takes the front pack and tears it; these cards are in it.
    void tearInto(const std::vector<std::string>& cards) {
        std::string list;
        for (const std::string& card : cards)
            list += (list.empty() ? "" : ",") + card;
        server.trouble("cardPackReward", {.reply = R"({"code":1,"data":[)" + list + "]}"});
        tap(front());
        tearDown();
    }
    void pull(std::string_view card, float way = 240) {
        drag(middleOf(card), middleOf(card) + ink::Point{way, 0});
    }
    void spread() {
        for (const char* card : {"m_pCard1", "m_pCard2"}) {
            wait(0.8);
            pull(card);
        }
        wait(0.8);
    }
    void confirm() {
        tap(kPacks, "m_pControlButtonOK");
        wait(0.6);
    }
};
