#include <gtest/gtest.h>

#include "Classes/kernel/IObjectSystem.h"
#include "Classes/kernel/KGameRoot.h"
#include "tests/kernel/running_core.h"

using namespace ZR;

namespace {

class GameRootTest : public testing::Test {
  protected:
    RunningCore core_;
    std::vector<std::string> seen_;

    // Notes every delivery as "mark:arguments".
    EventHandler Note(const std::string& mark) {
        return [this, mark](const EVENT* event, unsigned) {
            std::string line = mark + ":";
            for (const std::string& param : event->params)
                line += param + ";";
            seen_.push_back(line);
        };
    }
};

struct Procedure : KGameProcedure {
    explicit Procedure(std::vector<std::string>& log) : calls(log) {}
    void Initial() override { calls.push_back("initial"); }
    void Release() override { calls.push_back("release"); }
    void Tick() override { calls.push_back("tick"); }
    std::vector<std::string>& calls;
};

}  // namespace

TEST_F(GameRootTest, BuildsTheTreeOfSystemsByClassName) {
    const KKernel& kernel = *KGameRoot::s_pKernel;
    EXPECT_EQ(kernel.GetObject("event"), KGameRoot::s_pEventSystem);
    EXPECT_TRUE(kernel.GetObject("objroot"));
    EXPECT_TRUE(kernel.GetObject("time")->IsKindOf(ITimeSystem::classITimeSystem));
    EXPECT_FALSE(kernel.GetObject("time")->IsKindOf(IEventSystem::classIEventSystem));
    EXPECT_TRUE(kernel.FromName("KUserDefault"));
    EXPECT_FALSE(kernel.FromName("IUserDefault"));
}

TEST_F(GameRootTest, SwitchesProceduresInTheNextFrame) {
    Procedure first(seen_), second(seen_);
    KGameRoot::SetActiveProc(&first);
    KGameRoot::SetActiveProc(nullptr);
    KGameRoot::MainLoop();
    KGameRoot::MainLoop();
    KGameRoot::SetActiveProc(&second);
    KGameRoot::MainLoop();
    EXPECT_EQ(seen_,
              (std::vector<std::string>{"initial", "tick", "tick", "release", "initial", "tick"}));
}

TEST_F(GameRootTest, DeliversEventsInOrderOncePerFrame) {
    IEventSystem& events = *KGameRoot::s_pEventSystem;
    events.RegisterEvent(1, Note("a"));
    events.RegisterEvent(
        1,
        [&](const EVENT*, unsigned userValue) {
            events.PushEvent(200, userValue);  // comes last, in the same frame
            if (seen_.size() == 1) events.RegisterEvent(1, Note("late"));
        },
        7);
    events.RegisterEvent(200, Note("b"));
    events.RegisterEvent(kEventCount, Note("unknown"));

    events.PushEvent(1, 3, "x", 0.5f);
    events.PushEvent(kEventCount);
    events.PushEvent(200);
    EXPECT_TRUE(seen_.empty());
    KGameRoot::MainLoop();
    EXPECT_EQ(seen_,
              (std::vector<std::string>{"a:3;x;0.500000;", "late:3;x;0.500000;", "b:", "b:7;"}));
    KGameRoot::MainLoop();
    EXPECT_EQ(seen_.size(), 4u);
}

TEST_F(GameRootTest, ReadsNamedValuesInAnyType) {
    IGlobalVariableSystem& values = *KGameRoot::s_pGlobalVariableSystem;
    values.SetGlobalVariable("scale", 2.0f);
    values.SetGlobalVariable("text", "x");
    values.SetGlobalVariable("", 1);
    values.SetGlobalVariable("never set", static_cast<const char*>(nullptr));
    std::string text;
    int whole = 0;
    unsigned large = 9;
    EXPECT_TRUE(values.GetGlobalVariable("scale", text));
    EXPECT_EQ(text, "2.000000");
    EXPECT_TRUE(values.GetGlobalVariable("scale", whole));
    EXPECT_EQ(whole, 2);
    EXPECT_TRUE(values.GetGlobalVariable("text", large));
    EXPECT_EQ(large, 9u);
    EXPECT_FALSE(values.GetGlobalVariable("never set", whole));
    EXPECT_FALSE(values.GetGlobalVariable("", whole));
    EXPECT_EQ(whole, 2);
}

TEST_F(GameRootTest, CountsSecondsOverAWrap) {
    const ITimeSystem& time = *KGameRoot::s_pTimeSystem;
    EXPECT_EQ(time.CalSubTime(10, 25), 15u);
    EXPECT_EQ(time.CalSubTime(4294967280u, 5), 20u);
}

TEST_F(GameRootTest, FindsObjectsByBothIds) {
    IObjectSystem& objects = *KGameRoot::s_pObjectSystem;
    IObject* object = objects.CreateObject("KObject", 5);
    ASSERT_TRUE(object);
    EXPECT_EQ(object->GetName(), "obj_101");
    EXPECT_EQ(objects.FindServerObject(5), object);
    objects.SetObjectServerID(101, 6);
    EXPECT_FALSE(objects.FindServerObject(5));
    objects.DestroyObject(objects.FindServerObject(6));
    EXPECT_FALSE(objects.FindObject(101));
    EXPECT_FALSE(objects.CreateObject("KTimeSystem", 5));
}
