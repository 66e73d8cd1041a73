#include <gtest/gtest.h>

#include "Classes/services/CCResDownload.h"
#include "engine/sprite.h"
#include "tests/player/player.h"

using namespace ZR;

namespace {

// The local server hands out the folder "served" of the test's writable one.
struct DownloadTest : testing::Test {
    DownloadTest() {
        const std::string picture = *ink::Files::instance().read("duihao.png");
        std::filesystem::create_directories(saved("served"));
        ink::writeFileSafely(saved("served/head.png"), picture);
        ink::writeFileSafely(saved("served/large.bin"), large);
        server::Options options;
        options.files = saved("served");
        files.emplace(options);
        node->setContentSize({80, 80});
    }
    ~DownloadTest() override {
        CCResDownload::Destory();
        CCImageNotificationCenter::Destory();
    }

    static std::string saved(const char* name) {
        return ink::Files::instance().writablePath() + name;
    }
    static auto read(const char* name) { return ink::Files::instance().read(saved(name)); }
    bool fetch(ink::Node* into, const std::string& name, const char* path = "/files/") const {
        return CCResDownload::GetInstance()->OnRequestImgAndShow(into, files->host(), path, name);
    }

    Player player;
    const std::string large = std::string(HttpWorker::kMaxReply + 10, '\0');
    std::optional<server::GameServer> files;
    ink::Ref<ink::Node> node = ink::Node::create();
};

}  // namespace

TEST_F(DownloadTest, SavesFilesAndShowsPicturesInNodesThatStillLive) {
    CCResDownload::GetInstance()->OnRequestResAndSave(files->host(), "/files/", "large.bin");
    fetch(ink::Node::create().get(), "head.png");
    fetch(node.get(), "head.png");
    player.wait(0.2);
    EXPECT_TRUE(read("large.bin") == large);
    ASSERT_EQ(node->children().size(), 1u);
    EXPECT_EQ(node->children()[0]->boundingBox(), ink::Rect(0, 0, 80, 80));

    auto& center = *CCImageNotificationCenter::GetInstance();
    EXPECT_EQ(center.AddObserver("head.png", node.get(), 1), "2");
    center.PostNotification("2");
    center.PostNotification("2");
    ASSERT_EQ(node->children().size(), 2u);
    EXPECT_EQ(node->children()[1]->scale(), 1);
}

TEST_F(DownloadTest, AFailureLeavesTheOlderFileAndNoObserver) {
    ink::writeFileSafely(saved("head.png"), "older");
    fetch(node.get(), "head.png", "/nowhere/");
    player.wait(0.2);
    EXPECT_EQ(read("head.png"), "older");
    CCImageNotificationCenter::GetInstance()->PostNotification("0");
    EXPECT_TRUE(node->children().empty());

    for (const char* name :
         {"../head.png", "a/../../head.png", "/tmp/head.png", "", "settings.json"})
        EXPECT_FALSE(fetch(node.get(), name)) << name;
}
