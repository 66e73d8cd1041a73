#include "engine/layout.h"

#include <string>

#include "engine/control_button.h"
#include "engine/label.h"
#include "engine/log.h"
#include "engine/menu.h"
#include "tests/engine/stage.h"
#include "tests/temp_folder.h"

using namespace ink;

namespace {

struct Screen : Layer, LayoutOwner {
    Screen() {
        bindings.member("m_pPanel", m_pPanel);
        bindings.member("m_pMenuClose", m_pMenuClose);
        bindings.member("m_pName", m_pName);
        bindings.menuItem("OnMenuItemClose", {this, [this] { ++closed; }});
        bindings.control("OnControlButtonOK", {this, [this] { ++accepted; }});
    }
    bool onAssignCCBMemberVariable(std::string_view name, Node* node) override {
        return bindings.assign(name, node) != Bindings::Outcome::Unknown;
    }
    Callback<Node*> onResolveCCBCCMenuItemSelector(std::string_view name) override {
        return bindings.menuItemHandler(name);
    }
    Callback<Node*, unsigned> onResolveCCBCCControlSelector(std::string_view name) override {
        return bindings.controlHandler(name);
    }
    void onNodeLoaded(Node* root) override {
        EXPECT_EQ(root, this);
        ++loaded;
    }
    std::vector<std::string> unboundMembers() const override { return bindings.unboundMembers(); }

    Bindings bindings;
    Ref<Node> m_pPanel;
    Ref<Menu> m_pMenuClose;
    Ref<Label> m_pName;
    int loaded = 0, closed = 0, accepted = 0;
};

class LayoutTest : public Stage {
  protected:
    LayoutTest() {
        forgetLayouts();
        Files::instance().setRoots({folder.path()});
    }
    ~LayoutTest() override { forgetLayouts(); }

    Ref<Screen> load(const std::string& nodes) {
        write(nodes);
        return dynamic_cast<Screen*>(loadLayout("test.ccbi", makeScreen, "CCTestLayer").get());
    }
    void write(const std::string& nodes) {
        forgetLayouts();
        folder.put("test.ccbi", "ccbi 5\n" + nodes);
    }

    TempFolder folder;
    const RootMaker makeScreen = [] { return make<Screen>(); };
};

}  // namespace

TEST_F(LayoutTest, BuildsPlacesAndBindsTheTree) {
    const auto screen = load(R"(
// A panel of 400x200 in the middle of the window.
CCTestLayer isTouchEnabled
    node m_pPanel size 400 200 hidden
        color #102030 size 100% 50%-20 at 0 0 tag 1
        button m_pMenuClose "" -> OnMenuItemClose at 75% 150 tag 7
        label m_pName "曹 \"孟德\"\n" font 20 #ff0000 right 10 top 5%   // grows to the left
        control text "确定" size 80 30 -> OnControlButtonOK left 10 bottom 20 tag 3
)");
    ASSERT_TRUE(screen);
    EXPECT_EQ(screen->loaded, 1);
    EXPECT_TRUE(screen->isTouchEnabled());
    Node& panel = *screen->m_pPanel;
    EXPECT_FALSE(panel.isVisible());
    EXPECT_EQ(panel.position(), (Point{280, 220}));
    EXPECT_EQ(panel.childByTag(1)->contentSize(), (Size{400, 80}));
    EXPECT_EQ(panel.childByTag(3)->position(), (Point{50, 35}));

    EXPECT_EQ(screen->m_pMenuClose->position(), (Point{300, 150}));
    auto* item = dynamic_cast<MenuItem*>(screen->m_pMenuClose->childByTag(7));
    ASSERT_TRUE(item);
    item->activate();
    EXPECT_EQ(screen->closed, 1);

    const Label& label = *screen->m_pName;
    EXPECT_EQ(label.text(), "曹 \"孟德\"\n");
    EXPECT_EQ(label.position(), (Point{390, 190}));
    EXPECT_EQ(label.anchor(), (Point{1, 1}));
    EXPECT_EQ(label.color(), kRed);
}

TEST_F(LayoutTest, SaysWhereAndWhyALayoutCannotBeRead) {
    std::string said;
    setLogListener([&](std::string_view line, bool) { said += line; });
    const std::pair<const char*, const char*> faults[] = {
        {"ccbi 4\nCCTestLayer", "test.ccbi:1: the layout has version 4, this program reads 5"},
        {"\x7f"
         "ELF",
         "test.ccbi:1: this is no layout"},
        {"ccbi 5\nOther", "test.ccbi: the root is called \"Other\""},
        {"ccbi 5\nCCTestLayer\n  spirit", "test.ccbi:3: no kind of node is called \"spirit\""},
        {"ccbi 5\nCCTestLayer\n  node a hiden", "test.ccbi:3: \"hiden\" is no property"},
        {"ccbi 5\nCCTestLayer\n  node font 3", "test.ccbi:3: \"node\" has no \"font\""},
        {"ccbi 5\nCCTestLayer\n  node at 3", "test.ccbi:3: a number is missing"},
        {"ccbi 5\nCCTestLayer\n  node left 3 right 3", "test.ccbi:3: the place is given twice"},
        {"ccbi 5\nCCTestLayer\n  label \"a", "test.ccbi:3: the closing quote is missing"},
        {"ccbi 5\nCCTestLayer\n  label align left align mid", "test.ccbi:3: align takes left"},
        {"ccbi 5\nCCTestLayer\nnode", "test.ccbi:3: a layout has one root"},
    };
    for (const auto& [text, reason] : faults) {
        forgetLayouts();
        folder.put("test.ccbi", text);
        said.clear();
        EXPECT_FALSE(loadLayout("test.ccbi", makeScreen, "CCTestLayer")) << text;
        EXPECT_NE(said.find(reason), said.npos) << said;
    }
    setLogListener({});
}

TEST_F(LayoutTest, ChecksFindWhatDoesNotFitTogether) {
    write(R"(CCTestLayer
  sprite m_pPanel "missing.png"
  label m_pMenuClose "x"
  button m_pOther "" -> OnNothing
)");
    EXPECT_EQ(checkLayout("test.ccbi", makeScreen, "CCTestLayer"),
              (std::vector<std::string>{
                  "test.ccbi:3: there is no \"missing.png\"",
                  "test.ccbi:5: the screen has no menu handler \"OnNothing\"",
                  "test.ccbi:5: the screen takes no button \"m_pOther\"",
                  "test.ccbi: no node of the right kind is called \"m_pMenuClose\"",
                  "test.ccbi: no node of the right kind is called \"m_pName\"",
              }));
}

TEST_F(LayoutTest, APartIsBuiltWhereItIsNamedAndHasNoParts) {
    folder.put("part.ccbi", "ccbi 5\nPart\n  label m_pName \"x\" at 50% 5\n  part \"part.ccbi\"");
    const auto screen = load("CCTestLayer\n  node m_pPanel size 40 20\n    part \"part.ccbi\"");
    ASSERT_TRUE(screen && screen->m_pName);
    EXPECT_EQ(screen->m_pName->parent(), screen->m_pPanel.get());
    EXPECT_EQ(screen->m_pName->position(), (Point{20, 5}));
    EXPECT_EQ(checkLayout("test.ccbi", makeScreen).front(), "part.ccbi:4: a part has no parts");
}
