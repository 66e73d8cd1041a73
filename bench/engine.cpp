#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>

#include "bench/features.h"
#include "bench/measure.h"
#include "engine/action.h"
#include "engine/director.h"
#include "engine/files.h"
#include "engine/label.h"
#include "engine/layer.h"
#include "engine/layout.h"
#include "engine/particles.h"
#include "engine/sprite.h"
#include "engine/window.h"
#include "tests/resources.h"

using namespace ink;

namespace {

// As much as the home city shows: a full-screen map, 150 sprites, 60 labels, 10 running actions and
// 2 particle systems.
Ref<Scene> city() {
    auto scene = Scene::create();
    const auto put = [&](const Ref<Node>& node, int place, int columns) {
        const Size size = scene->contentSize();
        const int row = place / columns;
        const float column = static_cast<float>(place % columns) + 0.5f;
        node->setPosition(column * size.width / static_cast<float>(columns),
                          30 + static_cast<float>(row) * 62);
        scene->addChild(node);
        return node;
    };
    put(Sprite::create("bg_base1.jpg"), 0, 1)->setPosition(568, 320);
    for (int i = 0; i < 150; ++i) {
        const int portrait = i % 60 < 30 ? 60 + i % 60 : 87 + i % 60;  // 60 to 89 and 117 to 146
        const auto sprite = put(Sprite::create("TWH" + std::to_string(portrait) + ".png"), i, 15);
        if (i % 15 == 0) {
            sprite->runAction(repeatForever(
                sequence({moveBy(0.5f, {0, 20}), moveBy(0.5f, {0, -20}), rotateBy(1, 360)})));
        }
    }
    for (int i = 0; i < 60; ++i) {
        put(Label::create("主公等级 " + std::to_string(i), "", 18), i, 6);
    }
    put(ParticleSystem::create("WolfFireFX.plist"), 0, 4);
    put(ParticleSystem::create("WolfSmokeFX.plist"), 1, 4);
    return scene;
}

// A list of ten rows, six nodes each.
void writeLayout(const std::filesystem::path& file) {
    std::ofstream out(file);
    out << "ccbi 5\nBenchLayer\n";
    for (int row = 0; row < 10; ++row) {
        out << "    sprite \"ui-panel-medium.png\" y " << row * 10 << "%\n"
            << "        sprite \"TWH1.png\" left 10\n"
            << "        label \"诸葛亮\" font 22 #5a2a12 align left left 90 y 70%\n"
            << "        label \"三顾频烦天下计，两朝开济老臣心。\" font 18 left 90 y 30%\n"
            << "        button \"btn_9_normal.png\" right 10\n";
    }
}

}  // namespace

void measureEngine() {
    const Stopwatch watch;
    const auto scratch = std::filesystem::temp_directory_path() / "liusha-bench";
    std::filesystem::create_directories(scratch);
    Files::instance().setRoots({scratch, paintedFolder()});
    Files::instance().setSearchFolders({"iphonehd", "plist"});

    Director& director = Director::instance();
    Window& window = Window::instance();
    if (!window.open({"", 1136, 640, true})) std::exit(EXIT_FAILURE);
    director.runScene(city());
    director.frame(kFrame);
    finishDrawing();
    report("from the start to the city's first frame", watch.read(), 500);

    director.step(2);  // until the particles fly
    report("a frame of the city", timeOfFrame(), 5);

    auto idle = Scene::create();
    for (int i = 0; i < 1000; ++i)
        idle->addChild(Node::create());
    director.runScene(idle);
    director.frame(kFrame);
    report("a step of 1000 idle nodes", timeOf([&] { director.frame(kFrame); }), 0.1);

    writeLayout(scratch / "bench.ccbi");
    const auto load = [] { loadLayout("bench.ccbi", [] { return Layer::create(); }); };
    load();
    report("a layout of 60 nodes", timeOf(load), 3);
    std::filesystem::remove_all(scratch);
    director.reset();
}
