#include <gmock/gmock.h>

#include "Classes/UpdateAppRes/ResReleaseManager.h"
#include "tests/update/package.h"
#include "tests/update/update_stage.h"

using namespace ZR;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct Unpack : testing::Test, UpdateStage, ResReleaseManagerDelegate {
    int unpack(const std::string& path, bool fromApk = false) {
        result.reset();
        manager.setDelegate(this);
        manager.releaseAppResource2Local(path, fromApk);
        EXPECT_TRUE(waitFor([&] { return result.has_value(); }));
        return result.value_or(-1);
    }
    int unpackBytes(const std::string& package) {
        put("p.zip", package);
        return unpack(folder() + "p.zip");
    }

    void releaseFinished() override { result = ResReleaseManager::RELEASED; }
    void releaseFailed(int code) override { result = code; }
    void releaseProgress(const char* text) override { percent = text; }
    void releaseProgress(float part) override { fraction = part; }

    ResReleaseManager manager;
    std::optional<int> result;
    std::string percent;
    float fraction = -1;
};

std::string replaced(std::string bytes, const std::string& old, const std::string& fresh) {
    return bytes.replace(bytes.rfind(old), old.size(), fresh);
}

}  // namespace

TEST_F(Unpack, TakesTheTopFolderAndDeletesThePackage) {
    put("img/a.png", "old");
    EXPECT_EQ(unpackBytes(packageOf({{"Resources/", ""},
                                     {"Resources/empty/", ""},
                                     {"Resources/img/a.png", "new"},
                                     {"Resources/x/y/z.txt", ""},
                                     {"../readme.txt", "not ours"}})),
              ResReleaseManager::RELEASED);
    EXPECT_THAT(files(), ElementsAre("img/a.png", "x/y/z.txt"));
    EXPECT_EQ(stored("img/a.png"), "new");
    EXPECT_TRUE(CBFileUtils::is_dir(folder() + "empty"));
    EXPECT_EQ(fraction, 1);

    unpackBytes(packageOf({{"Resources/a.png", "a"}}));
    EXPECT_EQ(fraction, 2);
    EXPECT_EQ(percent, "100%");
}

TEST_F(Unpack, KeepsThePackageAndTheOldFileAfterAnyFailure) {
    const auto with = [](const std::string& name) {
        return packageOf({{"Resources/first", "1"}, {"Resources/" + name, "fresh"}});
    };
    struct Case {
        const char* what;
        std::string package;
        int result;
        bool writesFirst;
    };
    const Case cases[] = {
        {"checksum", replaced(with("a"), "fresh", "frail"), ResReleaseManager::DAMAGED, true},
        {"short", claimingSize(with("a"), 6), ResReleaseManager::DAMAGED, true},
        {"huge", claimingSize(with("a"), 0xf000'0000), ResReleaseManager::DAMAGED, true},
        {"early end", replaced(with("a"), "PK\1\2", "PK??"), ResReleaseManager::DAMAGED, false},
        {"no place", with("a/b"), ResReleaseManager::NOT_WRITTEN, true},
        {"way out", with("../a"), ResReleaseManager::BAD_NAME, false},
        {"record", with("res.db"), ResReleaseManager::BAD_NAME, false},
        {"scratch file", packageOf({{"Resources/b.unfinished", "1"}, {"Resources/b", "2"}}),
         ResReleaseManager::BAD_NAME, false},
        {"no package", "<html>", ResReleaseManager::RELEASED, false},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        CBFileUtils::delete_file(folder());
        put("a", "old");
        EXPECT_EQ(unpackBytes(one.package), one.result);
        EXPECT_EQ(stored("a"), "old");
        EXPECT_TRUE(stored("p.zip"));
        EXPECT_EQ(stored("first").has_value(), one.writesFirst);
    }
}

TEST_F(Unpack, TheApplicationsPackageReplacesTheWholeFolder) {
    put("old/a", "");
    serve("app", packageOf({{"assets/b", "b"}, {"Resources/c", "c"}}));
    EXPECT_EQ(unpack(served() / "app", true), ResReleaseManager::RELEASED);
    EXPECT_THAT(files(), ElementsAre("b"));
}

TEST_F(Unpack, IntoMemory) {
    const std::string good = packageOf({{"a", "1"}, {"b", "2"}, {"a", "3"}});
    put("good.zip", good);
    put("huge.zip", claimingSize(good, 0xf000'0000));
    put("none.zip", "text");
    EXPECT_EQ(CBFileUtils::getFileNumInZip(folder() + "good.zip"), 3);
    EXPECT_EQ(CBFileUtils::getFileNumInZip(folder() + "none.zip"), 0);

    CBFileUtils::ZipFiles data;
    EXPECT_FALSE(CBFileUtils::readRov2ZipFileDataIntoMap(folder() + "huge.zip", data));
    EXPECT_TRUE(CBFileUtils::readRov2ZipFileDataIntoMap(folder() + "none.zip", data));
    EXPECT_TRUE(data.empty());
    CBFileUtils::readRov2ZipFileDataIntoMapForWin32(folder() + "good.zip", {{"x", "b"}, {"y", "c"}},
                                                    data);
    EXPECT_THAT(data, ElementsAre(Pair("b", "2"), Pair("c", "")));

    std::vector<CBFileUtils::ZipFiles> results;
    for (const char* name : {"good.zip", "missing.zip"}) {
        const auto target = ink::make<ink::Object>();  // nobody else keeps it
        CBFileUtils::GetInstance()->readZipFileAsync(
            folder() + name, {target.get(), [&](auto& read) { results.push_back(read); }});
    }
    ASSERT_TRUE(waitFor([&] { return results.size() == 2; }));
    EXPECT_THAT(results[0], ElementsAre(Pair("a", "1"), Pair("b", "2")));
    EXPECT_TRUE(results[1].empty());
}
