// One scene with everything the engine can show, played with mouse and keyboard as a player would.
// Its pictures are left in the build's "pictures" folder, to be looked at.
#include <SDL.h>

#include <string>

#include "engine/action.h"
#include "engine/control_button.h"
#include "engine/edit_box.h"
#include "engine/layout.h"
#include "engine/menu.h"
#include "engine/table_view.h"
#include "engine/window.h"
#include "tests/engine/mouse.h"
#include "tests/engine/stage.h"
#include "tests/resources.h"
#include "tests/temp_folder.h"

using namespace ink;

namespace {

class DemoScreen : public Layer, public LayoutOwner, public TableSource, public TableDelegate {
  public:
    DemoScreen() {
        bindings.member("m_pPanel", m_pPanel);
        bindings.member("m_pMenuClose", m_pMenuClose);
        bindings.member("m_pMenuRank", m_pMenuRank);
        bindings.member("m_pList", m_pList);
        bindings.member("m_pInputBg", m_pInputBg);
        bindings.member("m_pRank", m_pRank);
        bindings.member("m_pButtonOK", m_pButtonOK);
        bindings.menuItem("OnMenuItemClose", {this, [this] { removeFromParent(); }});
        bindings.menuItem("OnMenuItemPrevious", {this, [this] { showRank(rank - 1); }});
        bindings.menuItem("OnMenuItemNext", {this, [this] { showRank(rank + 1); }});
        bindings.control("OnControlButtonOK", {this, [this] { sent = name->text(); }});
    }

    bool onAssignCCBMemberVariable(std::string_view what, Node* node) override {
        return bindings.assign(what, node) == Bindings::Outcome::Bound;
    }
    Callback<Node*> onResolveCCBCCMenuItemSelector(std::string_view what) override {
        return bindings.menuItemHandler(what);
    }
    Callback<Node*, unsigned> onResolveCCBCCControlSelector(std::string_view what) override {
        return bindings.controlHandler(what);
    }
    std::vector<std::string> unboundMembers() const override { return bindings.unboundMembers(); }

    void onNodeLoaded(Node*) override {
        name = EditBox::create(m_pInputBg->contentSize(), nullptr);
        name->setPosition(m_pInputBg->contentSize().width / 2,
                          m_pInputBg->contentSize().height / 2);
        name->setFontColor(kYellow);
        name->setPlaceholder("点击输入");
        name->setMaxLength(8);
        m_pInputBg->addChild(name);

        list = TableView::create(this, m_pList->contentSize());
        list->setDelegate(this);
        m_pList->addChild(list);

        m_pPanel->setVisible(true);
        m_pPanel->setScale(0.6f);
        m_pPanel->runAction(easeElasticOut(scaleTo(0.4f, 1), 0.5f));
        setTouchEnabled(true);
    }

    // Modal: asked before its widgets, it feeds the list by hand and leaves the rest to themselves.
    void registerWithTouchDispatcher() override {
        TouchDispatcher::instance().add(this, -129, false);
    }
    bool ccTouchBegan(Touch* touch) override { return list->ccTouchBegan(touch); }
    void ccTouchMoved(Touch* touch) override {
        if (list->isDragging() || (touch->location() - touch->startLocation()).length() > 10) {
            list->ccTouchMoved(touch);
        }
    }
    void ccTouchEnded(Touch* touch) override { list->ccTouchEnded(touch); }

    int numberOfCells(TableView&) override { return 30; }
    Size cellSize(TableView&, int) override { return {340, 84}; }
    Ref<TableCell> cellAt(TableView& table, int index) override {
        Ref<TableCell> cell = table.dequeueCell();
        if (!cell) {
            cell = TableCell::create();
            cell->addChild(Sprite::create(), 0, 1);
            cell->addChild(Label::create("", "Helvetica", 24), 0, 2);
            cell->childByTag(1)->setPosition(50, 42);
            cell->childByTag(2)->setPosition(100, 42);
            cell->childByTag(2)->setAnchor({0, 0.5f});
            cell->childByTag(2)->setColor({90, 42, 18});
        }
        const std::string number = std::to_string(index + 1);
        dynamic_cast<Sprite&>(*cell->childByTag(1)).setPicture("TWH" + number + ".png");
        dynamic_cast<Label&>(*cell->childByTag(2)).setText("第 " + number + " 位武将");
        return cell;
    }
    void cellTouched(TableView&, TableCell& cell) override { chosen = cell.index(); }

    void showRank(int to) {
        rank = to;
        m_pRank->setText(std::to_string(rank));
    }

    Bindings bindings;
    Ref<Sprite> m_pPanel, m_pInputBg;
    Ref<Menu> m_pMenuClose, m_pMenuRank;
    Ref<Node> m_pList;
    Ref<Label> m_pRank;
    Ref<ControlButton> m_pButtonOK;
    Ref<EditBox> name;
    Ref<TableView> list;
    int rank = 1;
    int chosen = -1;
    std::string sent;
};

class DemoTest : public Stage, public testing::WithParamInterface<std::pair<int, int>> {
  protected:
    DemoTest() {
        const auto tests = resourceFolder().parent_path() / "tests" / "engine";
        Files::instance().setRoots({resourceFolder(), paintedFolder(), tests});
        Files::instance().setSearchFolders({"iphonehd", "plist"});
        forgetLayouts();
        const auto [width, height] = GetParam();
        EXPECT_TRUE(window.open({"demo", width, height, true}));
        scene = Scene::create();
        Director::instance().runScene(scene);
        screen = dynamic_cast<DemoScreen*>(
            loadLayout("demo.ccbi", [] { return make<DemoScreen>(); }).get());
        scene->addChild(screen);
        frames(60);
    }
    ~DemoTest() override {
        screen = nullptr;
        scene = nullptr;
        Director::instance().reset();
        window.close();
    }

    void frames(int count) {
        for (; count > 0; --count) {
            window.pumpEvents();
            step(0.02);
        }
    }
    void mouse(Uint32 type, Point at) {
        pushMouse(type, static_cast<int>(at.x), GetParam().second - 1 - static_cast<int>(at.y));
        frames(1);
    }
    void tap(const Node& node) {
        const Size size = node.contentSize();
        const Point middle = node.toWindow({size.width / 2, size.height / 2});
        mouse(SDL_MOUSEBUTTONDOWN, middle);
        mouse(SDL_MOUSEBUTTONUP, middle);
    }
    void type(std::string_view text) {
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        text.copy(event.text.text, sizeof(event.text.text) - 1);
        window.handle(event);  // newer versions of SDL take no texts into their queue
    }
    // More than fits into a plain event, as SDL sends it when it has been asked to.
    void composeLong(const char* text) {
        EXPECT_TRUE(SDL_GetHintBoolean(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, SDL_FALSE));
        SDL_Event event{};
        event.type = SDL_TEXTEDITING_EXT;
        event.editExt.text = SDL_strdup(text);
        window.handle(event);
    }
    void key(SDL_Keycode code) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = code;
        SDL_PushEvent(&event);
        frames(1);
    }
    void save(const std::string& name) {
        std::filesystem::create_directories(pictureFolder());
        EXPECT_TRUE(window.savePicture(
            pictureFolder() / ("demo-" + name + "-" + std::to_string(GetParam().first) + ".png")));
    }

    TempFolder temp;
    Window& window = Window::instance();
    Ref<DemoScreen> screen;
};

}  // namespace

TEST_P(DemoTest, IsPlayedWithMouseAndKeyboard) {
    EXPECT_EQ(checkLayout("demo.ccbi", [] { return make<DemoScreen>(); }),
              std::vector<std::string>{});
    save("opened");

    tap(*screen->m_pMenuRank->childByTag(2));
    tap(*screen->m_pMenuRank->childByTag(2));
    tap(*screen->m_pMenuRank->childByTag(1));
    EXPECT_EQ(screen->m_pRank->text(), "2");

    tap(*screen->list->cellAtIndex(1));
    EXPECT_EQ(screen->chosen, 1);
    Point finger = screen->list->toWindow({100, 60});
    mouse(SDL_MOUSEBUTTONDOWN, finger);
    for (int i = 0; i < 8; ++i)
        mouse(SDL_MOUSEMOTION, finger += {0, 25});
    mouse(SDL_MOUSEBUTTONUP, finger);
    EXPECT_EQ(screen->chosen, 1);
    EXPECT_FALSE(screen->list->cellAtIndex(0));

    tap(*screen->name);
    composeLong("guan yun chang qian li zou dan qi");
    const auto& field = *screen->name->children().back();
    EXPECT_EQ(dynamic_cast<Label&>(*field.children().front()).text(),
              "guan yun chang qian li zou dan qi");
    type("关云长");
    type("x");
    key(SDLK_BACKSPACE);
    save("played");
    tap(*screen->m_pButtonOK);
    EXPECT_EQ(screen->sent, "关云长");

    const Weak<DemoScreen> watched = std::exchange(screen, nullptr);
    tap(*watched->m_pMenuClose->children()[0]);
    EXPECT_FALSE(watched);
}

INSTANTIATE_TEST_SUITE_P(Windows, DemoTest,
                         testing::Values(std::pair(960, 640), std::pair(1136, 640),
                                         std::pair(1024, 768)),
                         [](const auto& window) {
                             return std::to_string(window.param.first) + "x" +
                                    std::to_string(window.param.second);
                         });
