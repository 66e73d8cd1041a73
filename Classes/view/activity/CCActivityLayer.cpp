/*
 * Runs a drawer of activity icons that slides in from the left. A tap on the handle sends a
 * request, its reply fills the list in Game(), and the icons are rebuilt from that before the
 * drawer moves. Touches are locked from that tap until the slide has ended. An icon and its
 * blinking mark are separate nodes tagged with the same activity type, and that tag is how they
 * are found and removed.
 */
#include "Classes/view/activity/CCActivityLayer.h"

#include <algorithm>
#include <array>
#include <optional>

#include "Classes/Common/ActionUtil.h"
#include "Classes/Common/SpriteTools.h"
#include "Classes/dispatch/ContinueGuide.h"
#include "Classes/dispatch/GauntletReply.h"
#include "Classes/dispatch/ScreenRegistry.h"
#include "Classes/dispatch/ServerReply.h"
#include "Classes/dispatch/ServerRequest.h"
#include "Classes/records/ActivityInfo.h"
#include "Classes/records/HomeStatus.h"
#include "Classes/records/ReadRecord.h"
#include "engine/action.h"

namespace ZR {

namespace {

constexpr float kHandle = 0.15f;  // the part of the bar that shows when it is closed
constexpr float kSlideSeconds = 0.1f;
constexpr int kIconsPerColumn = 3;
constexpr std::size_t kMostIcons = 14;  // with more the drawer would come out beyond its end
constexpr int kStagesOfGauntlet = 100;

const bool registered = RegisterScreen<CCActivityLayer>({
    .name = "CCActivityLayer",
    .touch = {.priority = TOUCH_CITY},
    .replies = {{PACK_ACTIVITY_INFO, &CCActivityLayer::UpdateActivityInfo}},
    .events = {{EVENT_CLOSE_ACTIVITY_LAYER, &CCActivityLayer::Close}},
});

struct Activity {
    const char* picture;
    const char* pressedPicture;
    // Empty where a tap posts no event directly: the arena does nothing, and the gauntlet asks the
    // server first.
    std::optional<EventId> opens = {};
    // What says that something waits, and the moving picture that the icon shows then.
    int ActivityStatusInfo::*waits = nullptr;
    const char* sheet = "";
    const char* frame = "";
    int frames = 0;
};

// In the order of their types, from 1.
const std::array<Activity, ACTIVITY_LOGIN_PRIZES> kActivities = {{
    {"sibao.png", "sibao2.png", EVENT_SHOW_TEAR_PACK_LAYER, &ActivityStatusInfo::m_CardPackStatus,
     "sibao", "sibao", 4},
    {"choujiang.png", "choujiang2.png", EVENT_SHOW_AUTO_MAT_LAYER,
     &ActivityStatusInfo::m_FruitMachineStatus, "choujiang", "choujiang", 3},
    {"lingjiangma.png", "lingjiangma2.png", EVENT_SHOW_GIFT_LAYER},
    {"jingji1.png", "jingji2.png"},  // the arena has its own button in the bottom bar
    {"gonggao1.png", "gonggao2.png", EVENT_SHOW_LOGIN_ANNOUNCEMENT_LAYER},
    {"cbws.png", "cbws2.png", EVENT_SHOW_CAN_BAI_LAYER, &ActivityStatusInfo::m_WorshipHeroStatus,
     "baierge", "canbaiwusheng", 5},
    {"qmzj.png", "qmzj2.png", EVENT_SHOW_QMZJ_LAYER, &ActivityStatusInfo::m_DrinkStatus, "qmzj",
     "qingmei", 3},
    {"szqr.png", "szqr2.png", EVENT_SHOW_WORDS_WAR_LAYER, &ActivityStatusInfo::m_SheZhanQunRuStatus,
     "szqr", "szqr", 4},
    {"guoguanzhanjaing.png", "guoguanzhanjaing2.png", std::nullopt,
     &ActivityStatusInfo::m_GuoGuanZhanJiangStatus, "ggzj", "guoguanzhanjiang", 4},
    {"dljl.png", "dljl2.png", EVENT_SHOW_KEEP_LOGING_PRIZE_LAYER},
}};

// False without a status record and for activities that have no status member; only the value 1
// counts as waiting. AddIcon and the arrow both rely on this test.
bool IsWaiting(const Activity& activity) {
    const ActivityStatusInfo* status = Game().m_pActivityStatusInfo;
    return status && activity.waits && status->*activity.waits == 1;
}

int IconCount() {
    return int(Game().m_ActivityInfos.size());
}

}  // namespace

void CCActivityLayer::Initialization() {
    setVisible(false);
    // With the anchor at the right edge, the bar's x is where that edge stands. A bar 400 wide is
    // put at 60, so 340 of it lie off the screen and only the handle shows.
    m_pActivityBg->setAnchor({1, 0.5f});
    m_pActivityBg->setPosition(HandleWidth(), contentSize().height / 2);
    m_pFlickerBlock->runAction(ActionUtil::CreatePulse());
    Post(EVENT_GC_SHOW_HIDE_NODE);  // the home set-up goes on
    m_pArrowSprite->runAction(
        ink::repeatForever(ink::sequence({ink::moveBy(0.2f, {5, 0}), ink::moveBy(0.2f, {-5, 0})})));
    // This can only hide the arrow, so it stays as it is if anything waits.
    HideArrowWhenIdle();
}

// --- The server ---------------------------------------------------------------------------------

void CCActivityLayer::RequestActivityInfo(RequestType type) {
    // Both requests use the same pack, so the reply can't be told apart by it. The type is kept
    // here for UpdateActivityInfo and has to be set before sending.
    m_RequestType = type;
    Act act = LookUp(type == REQUEST_MENU ? "getEventMenuDef" : "getGuoGuanZhanJiangStageInfo");
    ServerRequest(PACK_ACTIVITY_INFO, act).User().WithGuideStep().Send();
}

void CCActivityLayer::UpdateActivityInfo(const std::string& text) {
    const ServerReply reply(text, ServerReply::CODE_OPTIONAL);
    if (!reply.Accept()) {
        // The tap on the handle had locked the drawer. No slide follows a refused reply, so
        // layerUnBlock won't run and the lock has to be lifted here.
        m_UnBlock = true;
        return;
    }
    if (m_RequestType == REQUEST_GAUNTLET) {
        if (reply.Data()) ParseGGZJ(reply.Data());
        ShowGGZJ();
    } else {
        // A good reply without data leaves the earlier list, and the drawer opens with that.
        if (reply.Data()) {
            std::vector<ActivityInfo>& infos = Game().m_ActivityInfos;
            ReadRecords(reply.Data(), infos,
                        {{"type", &ActivityInfo::m_Type}, {"paramId", &ActivityInfo::m_ParamId}});
            if (infos.size() > kMostIcons) infos.resize(kMostIcons);
        }
        UpdateLayer();
    }
    ContinueGuide();
}

void CCActivityLayer::ShowGGZJ() {
    const GGZJInfo* gauntlet = Game().m_pGGZJInfo;
    // Without gauntlet info the ordinary screen opens; from stage 100 on it is the winner's.
    const bool isWon = gauntlet && gauntlet->m_StageComplete >= kStagesOfGauntlet;
    Post(isWon ? EVENT_SHOW_GGZJ_WIN_LAYER : EVENT_SHOW_GGZJ_LAYER);
}

// --- The icons ----------------------------------------------------------------------------------

void CCActivityLayer::UpdateLayer() {
    if (m_pIcons) m_pIcons->removeFromParent();
    // The marks are children of the bar and not of the menu, so they don't go when the menu is
    // removed.
    RemoveMarks();
    m_pIcons = ink::Menu::create();
    m_pIcons->setPosition(0, 0);
    m_pActivityBg->addChild(m_pIcons);

    const ink::Point first = m_pSpritePosition1->position();
    // Three placeholder sprites set the grid, which fills downwards and then goes on to the next
    // column. Place 4 is column 1, row 1. If the first column is at x 300 and the next at 200, the
    // step is -100: later columns lie further left, in the part that comes out last.
    const float columnStep = m_pSpritePosition3->position().x - first.x;
    const float rowStep = m_pSpritePosition2->position().y - first.y;
    int place = 0;
    for (const ActivityInfo& info : Game().m_ActivityInfos) {
        const int column = place / kIconsPerColumn;
        const int row = place % kIconsPerColumn;
        AddIcon(info.m_Type, first + ink::Point{float(column) * columnStep, float(row) * rowStep});
        ++place;  // also for an unknown activity
    }
    Slide(true);
}

void CCActivityLayer::AddIcon(int type, ink::Point place) {
    // Types count from 1 and the array from 0. An icon exists only for a type that passes this
    // check, so OnIconTapped can index the array without repeating it.
    if (type < 1 || type > std::ssize(kActivities)) return;
    const Activity& activity = kActivities[type - 1];
    const auto icon =
        ink::MenuItemImage::create(activity.picture, activity.pressedPicture,
                                   {this, [this, type](ink::Node*) { OnIconTapped(type); }});
    icon->setPosition(place);
    m_pIcons->addChild(icon, 0, type);
    if (!IsWaiting(activity)) return;
    m_pActivityBg->addChild(
        ActionUtil::CreatBlinkSprite(*icon, activity.sheet, activity.frame, activity.frames), 1,
        type);
}

void CCActivityLayer::ClearMark(ActivityType type) {
    // AddIcon makes a mark only together with an icon and only where a status member exists.
    // Finding the mark therefore vouches for both the icon and the member used below.
    if (!m_pActivityBg->childByTag(type)) return;
    m_pActivityBg->removeChildByTag(type);
    m_pIcons->childByTag(type)->setOpacity(255);
    // Without this the icon would blink again at the next rebuild, and HideArrowWhenIdle would
    // still count the activity as waiting.
    Game().m_pActivityStatusInfo.Make().*kActivities[type - 1].waits = 0;
}

// The server may list an activity twice, and no mark may outlive its icon.
void CCActivityLayer::RemoveMarks() {
    for (int type = 1; type <= std::ssize(kActivities); ++type) {
        while (m_pActivityBg->childByTag(type))
            m_pActivityBg->removeChildByTag(type);
    }
}

bool CCActivityLayer::GC_TearPackMenuTouchBegin(ink::Touch* touch) {
    const ink::Node* icon = m_pIcons ? m_pIcons->childByTag(ACTIVITY_CARD_PACKS) : nullptr;
    // The test for the icon comes first because the menu by itself would take a touch on any of
    // its icons.
    return icon && Tools::IsOn(*icon, touch->location()) && m_pIcons->ccTouchBegan(touch);
}

void CCActivityLayer::GC_TearPackMenuTouchEnd(ink::Touch* touch) {
    if (m_pIcons) m_pIcons->ccTouchEnded(touch);
}

void CCActivityLayer::OnIconTapped(int type) {
    if (type == ACTIVITY_GAUNTLET) {
        RequestActivityInfo(REQUEST_GAUNTLET);  // which screen opens depends on the stages done
    } else if (const auto event = kActivities[type - 1].opens) {
        Post(*event);
    }
}

// --- The drawer ---------------------------------------------------------------------------------

bool CCActivityLayer::ccTouchBegan(ink::Touch* touch) {
    // While locked, every touch is swallowed, so nothing reaches the city behind and a second tap
    // can't send a second request.
    if (!m_UnBlock) return true;
    const ink::Point place = touch->location();
    if (!IsOnHandle(place)) return m_BoolOpen && IsOnOpenBar(place);
    PlayClick();
    if (m_BoolOpen) {
        Slide(false);
    } else {
        // Stays locked through the request and the slide that follows; either a refused reply or
        // layerUnBlock lifts it.
        m_UnBlock = false;
        RequestActivityInfo(REQUEST_MENU);
    }
    return true;
}

void CCActivityLayer::Close() {
    // The event may come when the drawer is already closed, and a slide would lock it for nothing.
    if (m_BoolOpen) Slide(false);
}

void CCActivityLayer::Slide(bool open) {
    ink::TouchDispatcher::instance().ignoreDoubleClick();  // icons come under the finger
    m_BoolOpen = open;
    m_UnBlock = false;
    // The target is worked out from the closed position and not from where the bar is now, so
    // repeated slides don't add up.
    const float x = HandleWidth() + (open ? SlideDistance() : 0);
    m_pActivityBg->runAction(
        ink::sequence({ink::moveTo(kSlideSeconds, {x, m_pActivityBg->position().y}),
                       ink::call({this, &CCActivityLayer::layerUnBlock})}));
}

void CCActivityLayer::layerUnBlock() {
    m_UnBlock = true;
    // Marks are taken off only once the drawer has closed, so they still blink while it glides in.
    // UpdateLayer makes them anew at the next opening.
    if (m_BoolOpen) return;
    RemoveMarks();
    HideArrowWhenIdle();
}

void CCActivityLayer::HideArrowWhenIdle() {
    if (std::ranges::any_of(kActivities, IsWaiting)) return;
    m_pArrowBgSprite->setVisible(false);
    m_pArrowSprite->setVisible(false);
}

float CCActivityLayer::HandleWidth() const {
    return kHandle * m_pActivityBg->contentSize().width;
}

// The drawer comes out as far as it has columns.
float CCActivityLayer::SlideDistance() const {
    const float first = m_pSpritePosition1->position().x;
    const float columnWidth = first - m_pSpritePosition3->position().x;
    const int columns = IconCount() / kIconsPerColumn;
    // The way from the first icon's left edge to the handle, and a column's width for each further
    // column. With a bar 400 wide, a handle of 60, the first icon at 300 and 80 wide, and columns
    // 100 apart, five icons give 400 - 60 - 300 + 40 + 100 = 180. The bar's right edge then stops
    // at 240, and the second column starts right at the screen's edge.
    return m_pActivityBg->contentSize().width - HandleWidth() - first +
           m_pSpritePosition1->contentSize().width / 2 + columnWidth * float(columns);
}

bool CCActivityLayer::IsOnHandle(ink::Point place) const {
    const ink::Rect bar = m_pActivityBg->boundingBox();
    // The handle is the right end of the bar wherever the bar stands, so the same test serves for
    // opening and closing.
    return bar.contains(place) && place.x >= bar.right() - HandleWidth();
}

// What lies between the icons belongs to the drawer, not to the city behind it. The area grows with
// every fourth icon, not with the columns, so it doesn't end exactly at the drawer's edge.
bool CCActivityLayer::IsOnOpenBar(ink::Point place) const {
    const ink::Rect bar = m_pActivityBg->boundingBox();
    const float first = m_pSpritePosition1->position().x;
    const float iconWidth = m_pSpritePosition1->contentSize().width;
    const float columnWidth = first - m_pSpritePosition3->position().x;
    const int count = IconCount();
    const int columns = count / 4;
    // With the measures from SlideDistance, five icons give 400 - 300 + 120 + 100 = 320. Eight
    // give 420 for two columns, less one icon's width: 340.
    float width = bar.size.width - first + 1.5f * iconWidth + columnWidth * float(columns);
    if (count >= 8 && count <= 11) width -= iconWidth;
    // Begins at 0 and not at the bar's left, which may lie off the screen.
    return ink::Rect(0, bar.bottom(), width, bar.size.height).contains(place);
}

}  // namespace ZR
