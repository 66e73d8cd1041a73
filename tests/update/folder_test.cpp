#include <gmock/gmock.h>

#include "Classes/Common/ResourceNames.h"
#include "Classes/UpdateAppRes/CCResRecordImplSqlLite.h"
#include "tests/update/update_stage.h"

using namespace ZR;
using testing::ElementsAre;
namespace fs = std::filesystem;

TEST(ResourceFolder, IsOnTheCardOrInTheWritableFolderOrThatItself) {
    const TempFolder writable;
    const std::string root = writable.path().string() + "/";
    CBFileUtils utils;
    utils.setSdCardPath(root + "card");
    const auto chosen = [&] {
        utils.checkAppResourcePath();
        EXPECT_TRUE(fs::is_directory(utils.getAppResourcePath()));
        return utils.getAppResourcePath();
    };
    EXPECT_FALSE(utils.isHasAppResourcePath());
    EXPECT_EQ(chosen(), root + ".quorvel_pemt_res/");
    EXPECT_TRUE(utils.isHasAppResourcePath());

    writable.put("card/liusha", "in the way");
    EXPECT_EQ(chosen(), root + ".quorvel_pemt_res/");
    fs::remove(root + ".quorvel_pemt_res");
    writable.put(".quorvel_pemt_res", "in the way");
    EXPECT_EQ(chosen(), root);
    fs::remove(root + "card/liusha");
    EXPECT_EQ(chosen(), root + "card/liusha/.quorvel_pemt_res/");

    EXPECT_TRUE(CBFileUtils::createDirs(root + "a\\b"));
    EXPECT_TRUE(fs::is_directory(root + "a/b"));
    EXPECT_FALSE(CBFileUtils::createDirs(""));
}

TEST(ResourceFolder, TakesOnlyNamesThatStayInsideAndAreFree) {
    const TempFolder writable;
    const std::string shared = writable.path().string() + "/";
    const std::string own = shared + "own/";
    writable.put("own/a", "");
    for (const char* name : {"a.png", "ui/", "ui/res.db", "a..b/.c", "a.template", "武魂.png"}) {
        EXPECT_TRUE(IsSafeResourceName(shared, name)) << name;
    }
    for (const char* name :
         {"", "/", "/etc/a", "a//b", "a//", "./a", "..", "a/../../b", "a/../", "a\\b", "a\nb",
          "a\x7f", "res.db", "res.db-journal", "res.db-wal/a", "ui/a.temp"}) {
        EXPECT_FALSE(IsSafeResourceName(own, name)) << name;
    }
    EXPECT_FALSE(IsSafeResourceName(own, std::string("res.db\0.png", 11)));
    for (const char* name : {"settings.json", "server.json", "server.json.lock", "protected.key"}) {
        EXPECT_TRUE(IsSafeResourceName(own, name)) << name;
        EXPECT_FALSE(IsSafeResourceName(shared, name)) << name;
    }
}

TEST(ResourceFolder, IsEmptiedButForThePlayersFilesAndWhatLinksLeadTo) {
    const TempFolder writable;
    const fs::path root = writable.path();
    for (const char* name : {"settings.json", "server.json", "a/UserDefault.xml", "a/b/c",
                             "d/settings.json", "e", "far/away"}) {
        writable.put(name, "");
    }
    fs::create_directory_symlink(root / "far", root / "d/link");
    CBFileUtils::delete_file(root / "d/link/");
    CBFileUtils::delete_file(root / "d");
    EXPECT_TRUE(fs::exists(root / "far/away"));
    fs::remove(root / "d/link");

    CBFileUtils::delete_file(root);
    std::set<std::string> left;
    for (const auto& entry : fs::recursive_directory_iterator(root))
        left.insert(entry.path().lexically_relative(root));
    EXPECT_THAT(left, ElementsAre("a", "a/UserDefault.xml", "server.json", "settings.json"));
}

TEST(ResourceRecord, BeginsAsTheSeedAndKeepsItsRows) {
    const UpdateStage stage;
    const std::string table = "table001";
    const std::string odd = "it's\"; drop table table001; --";
    CCResRecordImplSqlLite record;
    EXPECT_TRUE(record.DoInsertData(table, {"unheard", 1})) << "nothing is open";
    ASSERT_TRUE(record.OpenDB("res.db"));
    int columns = -1;
    EXPECT_TRUE(record.GetRecordDataCount(table, columns));
    EXPECT_EQ(columns, -1);
    for (const Client_ResConfigInfo& row :
         {Client_ResConfigInfo{odd, 1}, {"twice", 2}, {"twice", 3}, {"gone", 4}}) {
        EXPECT_TRUE(record.DoInsertData(table, row));
    }
    EXPECT_TRUE(record.DoUpdataData(table, odd, "res_version", "7"));
    EXPECT_TRUE(record.DoDeletData(table, "gone"));
    EXPECT_TRUE(record.CloseDB());

    ASSERT_TRUE(record.OpenDB("res.db"));
    CCResRecordImplSqlLite::Rows rows;
    EXPECT_TRUE(record.GetAllRecordData(table, rows));
    EXPECT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[odd].m_Version, 7);
    EXPECT_EQ(rows["twice"].m_Version, 2);
    Client_ResConfigInfo one;
    record.GetRecordData(table, "twice", one);
    EXPECT_TRUE(record.GetRecordData(table, "gone", one));
    EXPECT_EQ(one.m_Version, 3);
    record.GetRecordDataCount(table, columns);
    EXPECT_EQ(columns, 2);
    record.CloseDB();

    EXPECT_TRUE(record.OpenDB("unseeded.db"));
    EXPECT_FALSE(record.GetAllRecordData(table, rows));
}
