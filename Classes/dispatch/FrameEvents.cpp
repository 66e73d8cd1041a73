// The events that open a frame with tabs, and those that change what it shows.

#include "Classes/dispatch/EventTables.h"
#include "Classes/dispatch/FrameContents.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/kernel/Post.h"
#include "Classes/kernel/Variables.h"
#include "Classes/records/Find.h"
#include "engine/sprite.h"

namespace ZR {

namespace {

// A frame shows one content at a time inside its background picture, at a fraction of its size.
struct Frame {
    // The class name does double duty: it loads the frame and later finds it again on the scene.
    const char* screen;
    EventId show;
    int tag;
    ink::Point contentPlace;
};

const Frame kStrengthening{"CCStrongBgLayer", EVENT_SHOW_STRONG_LAYER, 0, {0.015f, 0.08f}};
const Frame kRankings{"CCRankLayer", EVENT_SHOW_RANK_LAYER, TAG_RANK_FRAME, {0.02f, 0.08f}};
const Frame kSouls{"CCAstrologyLayer", EVENT_SHOW_ASTROLOGY_LAYER, 0, {0.02f, 0.025f}};

// A content is a child of its frame's background, so its tag has to be unique only within the
// frame: 1 is both CCStrongDragonLayer and CCSoulInnLayer.
struct Content {
    // A reference to one of the three frames above, because contents are matched to frames by
    // address; a copy would match none.
    const Frame& frame;
    const char* screen;
    int tag;
    EventId show;
    EventId remove;
};

const Content kContents[] = {
    {kStrengthening, "CCStrongDragonLayer", 1, EVENT_SHOW_STRONG_DRAGON_LAYER,
     EVENT_REMOVE_STRONG_DRAGON_LAYER},
    {kStrengthening, "CCStrongWeaponLayer", 2, EVENT_SHOW_STRONG_WEAPON_LAYER,
     EVENT_REMOVE_STRONG_WEAPON_LAYER},
    {kStrengthening, "CCStoneCreateLayer", 3, EVENT_SHOW_STONE_CREATE_LAYER,
     EVENT_REMOVE_STONE_CREATE_LAYER},
    {kStrengthening, "CCStoneStrongLayer", 4, EVENT_SHOW_STONE_STRONG_LAYER,
     EVENT_REMOVE_STONE_STRONG_LAYER},
    {kRankings, "CCAceRankLayer", 21, EVENT_SHOW_ACE_RANK_LAYER, EVENT_REMOVE_ACE_RANK_LAYER},
    {kRankings, "CCAttackRankLayer", 22, EVENT_SHOW_ATTACK_RANK_LAYER,
     EVENT_REMOVE_ATTACK_RANK_LAYER},
    {kRankings, "CCDeffenceRankLayer", 23, EVENT_SHOW_DEFFENCE_RANK_LAYER,
     EVENT_REMOVE_DEFFENCE_RANK_LAYER},
    {kRankings, "CCAthleticsRankLayer", 24, EVENT_SHOW_ATHLETICS_RANK_LAYER,
     EVENT_REMOVE_ATHLETICS_RANK_LAYER},
    {kSouls, "CCSoulInnLayer", 1, EVENT_SHOW_SOUL_INN_LAYER, EVENT_REMOVE_SOUL_INN_LAYER},
    {kSouls, "CCMySoulLayer", 2, EVENT_SHOW_MY_SOUL_LAYER, EVENT_REMOVE_MY_SOUL_LAYER},
    {kSouls, "CCSoulIllustrationsLayer", 3, EVENT_SHOW_SOUL_ILLUSTRATION_LAYER,
     EVENT_REMOVE_SOUL_ILLUSTRATION_LAYER},
    {kSouls, "CCAstrologyUpLayer", 4, EVENT_SHOW_ASTROLOGY_UP, EVENT_REMOVE_ASTROLOGY_UP_LAYER},
};

// Null when the frame isn't open, which callers take as nothing to do.
ink::Sprite* BackgroundOf(const Frame& frame) {
    // By its class: two frames share one tag on the scene.
    auto* screen = dynamic_cast<FrameScreen*>(GameEventProcessCenter::FindScreen(frame.screen));
    return screen ? screen->GetBgSprite() : nullptr;
}

void ShowContent(const Content& content) {
    // Without an open frame the content isn't even loaded.
    if (!BackgroundOf(content.frame)) return;
    const ink::Ref<Screen> screen = GameEventProcessCenter::LoadCCNode(content.screen);
    // Looked up again after loading, so no pointer from before the load is used. If the frame is
    // gone by now, the loaded screen is let go with its reference.
    ink::Sprite* background = BackgroundOf(content.frame);
    if (!screen || !background) return;
    // A background of 1000 by 600 puts a content of the strengthening frame at 15, 48.
    screen->setPosition(background->contentSize().at(content.frame.contentPlace));
    background->addChild(screen, 0, content.tag);
}

// True as soon as the event is in the table, even when the frame is closed and nothing changes.
bool ChangeContent(const EVENT& event) {
    for (const Content& content : kContents) {
        if (content.show == event.id) {
            ShowContent(content);
            return true;
        }
        if (content.remove == event.id) {
            if (ink::Sprite* background = BackgroundOf(content.frame)) {
                background->removeChildByTag(content.tag);
            }
            return true;
        }
    }
    return false;
}

// For EVENT_SHOW_STRONG_WEAPON_LAYER this posts the removals of tags 1, 3 and 4, and of 2 as well
// when the shown one isn't spared. They go out whether or not those contents are open. An event
// that shows no content posts nothing.
void PostRemovals(EventId show, bool sparesShown) {
    const Content* shown = FindBy(kContents, &Content::show, show);
    if (!shown) return;
    for (const Content& content : kContents) {
        const bool isSpared = sparesShown && &content == shown;
        if (&content.frame == &shown->frame && !isSpared) Post(content.remove);
    }
}

void ShowFrame(const Frame& frame, EventId firstContent) {
    if (!GameEventProcessCenter::OpenScreen(frame.screen, Z_DIALOG, frame.tag)) return;
    // Called directly, not posted: the frame stands now, and its first content is in place before
    // this returns.
    ChangeContent(EVENT{firstContent});
}

void ShowStrongLayer() {
    const float onStatues = GetVariable("StoneStrong", 0.f);
    if (onStatues == 1) {
        ShowFrame(kStrengthening, EVENT_SHOW_STONE_STRONG_LAYER);
        // Reset only after the content has loaded, so the variable is still 1 meanwhile. The next
        // opening then starts on the dragon tab again unless someone sets it anew.
        SetVariable("StoneStrong", 0);
    } else {
        ShowFrame(kStrengthening, EVENT_SHOW_STRONG_DRAGON_LAYER);
    }
}

void ShowRankLayer(const EVENT& event) {
    const int tab = event.Int(0);
    SetVariable("RankIndex", tab);
    // Tab 4 opens the athletics ranking; other numbers open the attack ranking. "RankIndex" keeps
    // the number as it came.
    ShowFrame(kRankings, tab == 4 ? EVENT_SHOW_ATHLETICS_RANK_LAYER : EVENT_SHOW_ATTACK_RANK_LAYER);
}

}  // namespace

// The frames' own events come first, as each also picks a first content; what is left may show or
// remove a single content.
bool ChangeFrame(const EVENT& event) {
    switch (event.id) {
        case EVENT_SHOW_STRONG_LAYER:
        case EVENT_SHOW_STRONG_LAYER_ALIAS:
            ShowStrongLayer();
            return true;
        case EVENT_SHOW_RANK_LAYER:
            ShowRankLayer(event);
            return true;
        case EVENT_SHOW_ASTROLOGY_LAYER:
            ShowFrame(kSouls, EVENT_SHOW_SOUL_INN_LAYER);
            return true;
        default:
            return ChangeContent(event);
    }
}

// The new content is asked for before the old ones go. Its own removal is left out, since it would
// come after the show and take away what was just added.
void ExchangeContent(EventId show) {
    Post(show);
    PostRemovals(show, /*sparesShown=*/true);
}

// Here the removals must come first, because the one for the content itself has the same tag as
// its new copy.
void RenewContent(EventId show) {
    PostRemovals(show, /*sparesShown=*/false);
    Post(show);
}

std::vector<ScreenEvent> ListFrameEvents() {
    std::vector<ScreenEvent> rows;
    for (const Frame* frame : {&kStrengthening, &kRankings, &kSouls})
        rows.push_back({frame->show, frame->screen});
    for (const Content& content : kContents)
        rows.push_back({content.frame.show, content.screen});
    return rows;
}

}  // namespace ZR
