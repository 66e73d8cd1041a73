#include "engine/object.h"

#include <gtest/gtest.h>

#include <vector>

using namespace ink;

namespace {

struct Listener {
    virtual ~Listener() = default;
};

// Makes references to itself while it is built and while it dies, as screens do.
struct Screen : Object, Listener {
    explicit Screen(int& deaths) : deaths_(deaths) {
        Ref<Screen> self(this);
        word = this;
    }
    ~Screen() override {
        Ref<Screen> self(this);
        Weak<Screen> late(this);
        EXPECT_FALSE(late);
        EXPECT_FALSE(word);
        ++deaths_;
    }
    Weak<Screen> word;
    int& deaths_;
};

}  // namespace

TEST(Object, DiesOnceWithItsLastReference) {
    int deaths = 0;
    Weak<Listener> seen;
    {
        auto screen = make<Screen>(deaths);
        seen = screen;
        Ref<Object> second = screen;
        screen = nullptr;
        EXPECT_EQ(deaths, 0);
        EXPECT_TRUE(seen);
        EXPECT_TRUE(seen.lock());
    }
    EXPECT_EQ(deaths, 1);
    EXPECT_FALSE(seen);
    EXPECT_TRUE(seen.wasSet());
}

TEST(Object, ServesAsAPlainValue) {
    struct Record : Object {
        int number = 0;
    };
    std::vector<Record> records(3);
    records[1].number = 7;
    Weak<Record> seen = &records[1];
    { Ref<Record> share(&records[1]); }
    Record copy = records[1];
    records.clear();
    EXPECT_FALSE(seen);
    EXPECT_EQ(copy.number, 7);
}
