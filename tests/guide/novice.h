#pragma once

#include <algorithm>
#include <functional>
#include <optional>

#include "Classes/Common/GuideTools.h"
#include "Classes/guide/GCPromptStep.h"
#include "Classes/kernel/KGlobalObject.h"
#include "engine/director.h"
#include "server/rules/guide.h"
#include "tests/player/player.h"

// Novice is a new player who does what the guide shows and nothing else: he finds the arrow by its
// picture and taps just beyond its tip.
class Novice : public Player {
  public:
    // One whom the server knows to have come so far, and who has a role unless that is the start.
    static Options at(int reportedStep, ink::Size window = {1136, 640}) {
        Options options = as("novice", window);
        options.server.prepare = [reportedStep](server::PlayerState& state) {
            state.name = "云中客";
            state.avatar = 1;
            state.guideStep = reportedStep;
            server::supplyForGuideStep(state);
        };
        return options;
    }
    using Player::Player;

    // The step that is shown.
    static int step() { return ZR::Game().m_GuideStep - 1; }
    static bool isGuided() { return ZR::Game().m_GuideMode; }
    ZR::GCPromptStep* layer() const {
        return dynamic_cast<ZR::GCPromptStep*>(screen("GCPromptStep"));
    }
    bool seesTip() const { return screen("CCTipLayer") || screen("CCReTryLayer"); }

    // From the title screen, which is launched unless it is there.
    bool comeIn() {
        if (!screen("CCLoginLayer")) launch();
        if (!waitForScreen("CCWebViewLayer")) return false;
        wait(0.3);
        tap("CCWebViewLayer", "m_pMenuClose");
        wait(3.1);
        press("CCLoginLayer", "m_pSpriteEnterGame");
        tapText("虎牢雪刃");
        wait(0.5);
        return !screen("CCLoginLayer");
    }

    // With the name that the screen suggests.
    bool createRole() {
        const ink::Node* panel = node("CCSelectRoleLayer", "m_pBgSprite");
        if (!panel) return false;
        tap(panel->toWindow({820, 144}));
        tap("MessageWindow", "m_pOKMenu");
        return true;
    }

    // Plays until something holds. False when a tip comes first, or nothing leads there.
    bool playUntil(const std::function<bool()>& condition) {
        for (int turn = 0; turn < 2000 && !condition() && !seesTip(); ++turn)
            takeTurn();
        return condition();
    }
    bool playTo(int wanted) {
        return playUntil([wanted] { return step() >= wanted; }) && step() == wanted;
    }

    void takeTurn() {
        const ink::Size window = ink::Director::instance().winSize();
        const int type = layer() ? layer()->GetType() : 0;
        if (type == ZR::STEP_SOUL_CHOICE && screen("MessageWindow")) {
            tap("MessageWindow", "m_pOKMenu");
            wait(1.1);
        } else if (type == ZR::STEP_SOUL_CHOICE) {
            tap(window.at({(float(card) - 0.5f) / 3, 0.5f}));
        } else if (type == ZR::STEP_DRAG_MAP) {
            drag(window.at({0.5f, 0.5f}), window.at({0.5f, 0.5f}) - ink::Point{110, 0}, 50);
        } else if (const std::optional<ink::Point> place = followArrow()) {
            tap(*place);
        } else if (screen("CCBattleWinLayer")) {
            tap("CCBattleWinLayer", "m_pCard3");
            wait(1.2);
            tap("CCBattleWinLayer", "m_pControlButtonGoHome");
        } else if (screen("GCWelcomDialog") || screen("CCBattleLayer")) {
            tap(window.at({0.5f, 0.5f}));
        }
        wait(0.1);
    }

    struct Arrow {
        ink::Rect box;
        bool pointsRight;
    };
    static std::optional<Arrow> arrow() {
        return arrowBelow(*ink::Director::instance().runningScene());
    }
    // Lets a panel come to rest and watches the arrow through one bounce.
    std::optional<ink::Point> followArrow() {
        if (!arrow()) return std::nullopt;
        wait(0.6);
        std::optional<ink::Point> place;
        for (int frame = 0; frame < 30; ++frame, wait(0.02)) {
            const std::optional<Arrow> now = arrow();
            if (!now) return std::nullopt;
            const float x = now->pointsRight ? now->box.right() + 12 : now->box.left() - 12;
            if (!place || now->pointsRight == (x > place->x)) place = {x, now->box.centre().y};
        }
        return place;
    }

    int card = 2;  // the hero he likes

  private:
    static std::optional<Arrow> arrowBelow(const ink::Node& node) {
        if (!node.isVisible()) return std::nullopt;
        const auto* sprite = dynamic_cast<const ink::Sprite*>(&node);
        for (const bool right : {true, false}) {
            const char* picture = right ? "yd-jiartow.png" : "yd-jiartow1.png";
            if (sprite && ink::TextureCache::instance().load(picture) == sprite->texture())
                return Arrow{node.toWindow().apply(ink::Rect({}, node.contentSize())), right};
        }
        for (const auto& child : node.children()) {
            if (const std::optional<Arrow> found = arrowBelow(*child)) return found;
        }
        return std::nullopt;
    }
};
