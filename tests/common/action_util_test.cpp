#include <fstream>

#include "Classes/Common/ActionUtil.h"
#include "engine/sprite.h"
#include "tests/engine/picture.h"

namespace {

class ActionUtilTest : public PictureStage {};

// Frames can come from a sheet of another name, and "once" ends on the last of them.
TEST_F(ActionUtilTest, PlaysTheNumberedFramesOfASheet) {
    save("qmzj.png", checkered({{ink::kRed, ink::kYellow}}));
    std::ofstream(folder.path() / "qmzj.plist") << R"(<plist version="1.0"><dict>
        <key>frames</key><dict>
          <key>qingmei-1.png</key><dict><key>frame</key><string>{{0,0},{10,10}}</string></dict>
          <key>qingmei-2.png</key><dict><key>frame</key><string>{{10,0},{10,10}}</string></dict>
        </dict></dict></plist>)";
    const auto sprite = ink::Sprite::create();
    scene->addChild(sprite);
    sprite->runAction(ZR::ActionUtil::CreatFramesAnimation("qmzj", "qingmei", 2, 2, 0.1f));
    const auto shown = [&] { return sprite->textureRect().left() / 10 + 1; };
    step(0.06);
    EXPECT_EQ(shown(), 1);
    step(0.1);
    EXPECT_EQ(shown(), 2);
    step(0.1);
    EXPECT_EQ(shown(), 1);
    step(0.2);
    EXPECT_EQ(shown(), 2);
    EXPECT_FALSE(sprite->hasActions());
}

}  // namespace
