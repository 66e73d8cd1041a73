#include "tests/player/player.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <thread>

#include "Classes/Common/GuideTools.h"
#include "Classes/Common/HttpWorker.h"
#include "Classes/Common/Settings.h"
#include "Classes/Common/ZBase64.h"
#include "Classes/UpdateAppRes/CBFileUtils.h"
#include "Classes/dispatch/GameEventProcessCenter.h"
#include "Classes/dispatch/GameNetPackProcessCenter.h"
#include "Classes/kernel/GameEntry.h"
#include "Classes/kernel/KGlobalObject.h"
#include "Classes/services/SdkHelper.h"
#include "Classes/view/entry/LoginReply.h"
#include "engine/clock.h"
#include "engine/director.h"
#include "engine/files.h"
#include "engine/label.h"
#include "engine/menu.h"
#include "engine/random.h"
#include "engine/text_field.h"
#include "engine/touch.h"
#include "engine/window.h"
#include "server/rules/shop.h"
#include "server/web/saved_shape.h"
#include "tests/player/request_watch.h"
#include "tests/resources.h"
#include "tests/server/local_time.h"
#include "tests/server/visitor.h"

using namespace ZR;

namespace {

constexpr double kFrameTime = 0.02;
constexpr int kPatientFrames = 9000;
constexpr double kImpatientGap = 0.1;

std::atomic<ink::Ticks> played = 0;  // by this player

void playAgainst(const server::GameServer& server) {
    Settings settings = Settings::Load();
    settings.serverUrl = server.url();
    settings.accountUrl = settings.billingUrl = server.host();
    settings.noticeUrl = server.host() + "/wuvo/";
    Settings::Use(settings);
}

// A member that isn't saved would be lost to the next command.
void expectAllIsSaved(const server::PlayerState& player) {
    EXPECT_TRUE(server::loadPlayer(server::savePlayer(player)) == player)
        << "a member is missing in saved_shape.cpp";
}

// One time for the server and both of the client's clocks: what the test says, or a morning far
// from the next day, and from there on the game's. Chance is the same in every run, too.
server::Options repeatable(server::Options options) {
    options.seed = options.seed.value_or(1);
    ink::seedRandom(*options.seed);
    played = 0;
    if (!options.clock) options.clock = [morning = localTime(1, 6)] { return morning; };
    const auto now = [begin = options.clock] { return begin() * ink::kSecond + played; };
    options.clock = [now] { return now() / ink::kSecond; };
    options.watch = expectAllIsSaved;
    ink::setWallClock([now] { return double(now()) / ink::kSecond; });
    ink::setSteadyClock([now] { return now() - 1'000'000 * ink::kSecond; });
    return options;
}

// They would pop up over the city, and change the purse that the tests count on.
void forgoTodaysGifts(server::PlayerState& player) {
    player.lastLoginPrize = {1, player.today.date};
    player.today.vipGiftTaken = true;
    creditDailyPacks(player);
}

// The label that shows this text, if any is seen.
const ink::Node* labelOf(const ink::Node& node, std::string_view text) {
    if (!node.isVisible()) return nullptr;
    const auto* label = dynamic_cast<const ink::Label*>(&node);
    if (label && label->text().find(text) != std::string::npos) return label;
    for (const auto& child : node.children()) {
        if (const ink::Node* found = labelOf(*child, text)) return found;
    }
    return nullptr;
}

const ink::Node* itemOf(const ink::Menu& menu, int tag) {
    if (tag != ink::kNoTag) return menu.childByTag(tag);
    for (const auto& item : menu.children()) {
        if (item->isVisible()) return item.get();
    }
    return nullptr;
}

}  // namespace

ink::Point middleOf(const ink::Node& node) {
    return node.toWindow(node.contentSize().at({0.5f, 0.5f}));
}

Player::Options Player::as(std::string kind, ink::Size window) {
    Options options;
    options.window = window;
    options.server.newPlayers = std::move(kind);
    return options;
}

Player::Player(const Options& options) : server(repeatable(options.server)) {
    ink::Files::instance().setRoots({resourceFolder(), paintedFolder()});
    playAgainst(server);
    HttpWorker::SetStepped(true);
    KGlobalObject::Destory();
    GameEntry::Destory();
    ink::Window::Options window;
    window.width = static_cast<int>(options.window.width);
    window.height = static_cast<int>(options.window.height);
    window.headless = true;
    if (!ink::Window::instance().isOpen()) ink::Window::instance().open(window);
    ink::Window::instance().resize(window.width, window.height);
    ink::Director::instance().reset();
    ink::Director::instance().setWindowPixels(options.window);
    CBFileUtils::GetInstance()->setSdCardPath(folder_.path() / "card");
    GameEntry::GetInstance()->InitAppContent();
    for (unsigned id = 0; id < kEventCount; ++id) {
        KGameRoot::s_pEventSystem->RegisterEvent(
            id, [this](const EVENT* event, unsigned) { events_.push_back(*event); });
    }
    KGameRoot::s_pEventSystem->RegisterEvent(EVENT_GC_SHOW_HIDE_NODE, [this](auto...) {
        if (skipsPopUps_) Game().m_PushQueueInfos.clear();
    });
    GameEventProcessCenter::SwitchToEmptyScene();
    watch_ = std::make_unique<RequestWatch>(server);
}

Player::~Player() {
    watch_.reset();
    ink::Director::instance().reset();
    SdkHelper::Destory();
    GameEntry::GetInstance()->ReleaseGameRoot();
    GameEntry::Destory();
    KGlobalObject::Destory();
    HttpWorker::SetStepped(false);
    ink::setWallClock({});
    ink::setSteadyClock({});
}

PlayerData& Player::logIn() {
    Visitor visitor(server);
    visitor.login();
    server.edit(forgoTodaysGifts);
    PlayerData& player = Game().m_pPlayerData.Make();
    player.m_UserId = visitor.userId;
    player.m_SessionId = visitor.sessionId;
    return player;
}

PlayerData& Player::enterCity() {
    Visitor visitor(server);
    Game().m_ServerUrl = server.url();
    ReadConstants(visitor.data("getConstants"));
    if (visitor.login().integer("avatarId") == 0) {
        visitor.data("createRole", {"name=" + ZBase64::Encode("云中客"), "avatarId=1"});
    }
    ReadLogin(visitor.login());
    server.edit(forgoTodaysGifts);
    Game().m_GuideStep = Tools::kGuideFinished;

    const std::size_t arrivals = posted(EVENT_SHOW_PUSH_QUEUE_INFOS_LAYER).size();
    skipsPopUps_ = true;
    Post(EVENT_SHOW_BASE_SCENCE);
    EXPECT_TRUE(waitFor([&] {
        return posted(EVENT_SHOW_PUSH_QUEUE_INFOS_LAYER).size() > arrivals &&
               !screen("CCLoadingLayer") && !screen("NetIndicator");
    })) << "the home city doesn't come up";
    skipsPopUps_ = false;
    if (Screen* greeting = screen("GCWelcomDialog")) greeting->removeFromParent();
    return *Game().m_pPlayerData;
}

void Player::launch() {
    GameEntry::GetInstance()->Launch();
    wait(kFrameTime);
}

Screen* Player::open(std::string_view name) {
    GameEventProcessCenter::SwitchToEmptyScene();
    GameEventProcessCenter::OpenScreen(name);
    wait(2 * kFrameTime);
    return screen(name);
}

void Player::wait(double seconds) {
    for (ink::Ticks left = ink::toTicks(seconds); left > 0; left -= ink::kFrame) {
        played += ink::kFrame;
        ink::Director::instance().frame(ink::kFrame);
        if (!holdsReplies_) watch_->exchange();
    }
}

bool Player::waitFor(const std::function<bool()>& condition) {
    using Clock = std::chrono::steady_clock;
    // What has a thread of its own, as a download, needs real time as well.
    const Clock::time_point end = Clock::now() + std::chrono::seconds(5);
    for (int frame = 0; !condition(); ++frame) {
        if (frame >= kPatientFrames) {
            if (Clock::now() > end) return false;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        wait(kFrameTime);
    }
    return true;
}

bool Player::waitForScreen(std::string_view name) {
    return waitFor([&] { return screen(name) != nullptr; });
}

bool Player::waitUntilGone(std::string_view name) {
    return waitFor([&] { return screen(name) == nullptr; });
}

void Player::minimise(std::chrono::seconds time) {
    GameEntry::GetInstance()->DoPause();
    played += time.count() * ink::kSecond;
    GameEntry::GetInstance()->DoResume();
}

void Player::reply(PackId pack, const std::string& text) {
    GameNetPackProcessCenter::Deliver({.id = pack, .params = {text}});
    wait(kFrameTime);
}

const std::set<std::string>& Player::commands() const {
    return watch_->commands();
}

Screen* Player::screen(std::string_view name) const {
    return GameEventProcessCenter::FindScreen(name);
}

ink::Node* Player::node(std::string_view name, std::string_view member) const {
    const Screen* owner = screen(name);
    return owner ? owner->Member(member) : nullptr;
}

std::string Player::text(std::string_view name, std::string_view member) const {
    const auto* label = dynamic_cast<const ink::Label*>(node(name, member));
    EXPECT_TRUE(label) << "there is no label " << member << " on " << name;
    return label ? label->text() : "";
}

bool Player::reads(std::string_view text) const {
    const ink::Scene* scene = ink::Director::instance().runningScene();
    return scene && labelOf(*scene, text);
}

std::vector<EVENT> Player::posted(EventId event) const {
    std::vector<EVENT> found;
    std::copy_if(events_.begin(), events_.end(), std::back_inserter(found),
                 [event](const EVENT& one) { return one.id == event; });
    return found;
}

void Player::tap(std::string_view name, std::string_view member, int itemTag) {
    const ink::Node* target = node(name, member);
    if (const auto* menu = dynamic_cast<const ink::Menu*>(target)) target = itemOf(*menu, itemTag);
    if (!target) {
        ADD_FAILURE() << "there is no " << member << " to tap on " << name;
        return;
    }
    tap(middleOf(*target));
}

void Player::tapText(std::string_view text) {
    const ink::Scene* scene = ink::Director::instance().runningScene();
    const ink::Node* label = scene ? labelOf(*scene, text) : nullptr;
    if (!label) {
        ADD_FAILURE() << "nothing to tap on reads " << text;
        return;
    }
    tap(middleOf(*label));
}

void Player::tap(const ink::Node& node) {
    tap(middleOf(node));
}

void Player::tap(ink::Point inWindow) {
    look(inWindow);
    click(inWindow);
    for (int more = isImpatient_ ? 3 : 0; more > 0; --more) {
        wait(kImpatientGap);
        click(inWindow);
    }
}

void Player::look(ink::Point inWindow) {
    while (ink::TouchDispatcher::instance().ignores(inWindow))
        wait(kFrameTime);
}

void Player::click(ink::Point inWindow) {
    ink::TouchDispatcher::instance().press(inWindow);
    wait(kFrameTime);
    ink::TouchDispatcher::instance().release(inWindow);
    wait(kFrameTime);
}

void Player::drag(ink::Point from, ink::Point to, int frames) {
    look(from);
    ink::TouchDispatcher::instance().press(from);
    for (int i = 1; i <= frames; ++i) {
        wait(kFrameTime);
        const float part = static_cast<float>(i) / static_cast<float>(frames);
        ink::TouchDispatcher::instance().move(from + (to - from) * part);
    }
    wait(kFrameTime);
    ink::TouchDispatcher::instance().release(to);
    wait(kFrameTime);
}

void Player::type(std::string_view text) {
    ink::TextInput::instance().type(text);
    wait(kFrameTime);
}

void Player::savePicture(std::string_view name) const {
    const std::filesystem::path folder = pictureFolder();
    std::filesystem::create_directories(folder);
    ink::Window::instance().savePicture(folder / (std::string(name) + ".png"));
}
