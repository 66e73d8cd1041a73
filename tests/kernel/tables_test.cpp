#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "Classes/Common/LookUpTools.h"
#include "Classes/Common/TextTools.h"
#include "engine/language.h"
#include "tests/kernel/running_core.h"

using namespace ZR;

TEST(KTableFile, ReadsTypedRows) {
    KTableFile table(0);
    ASSERT_TRUE(table.Parse("INT\tSTRING\tFLOAT\r\n\r\n# comment\n7\t\ta\n8x\ta\t1.5\t9\n\t\n"));
    ASSERT_EQ(table.GetRecordsNum(), 2);
    EXPECT_EQ(table.FindFieldByIndex(7).Float(2), 0);
    EXPECT_EQ(table.FindFieldByLine(1).Int(0), 8);
    EXPECT_EQ(table.FindFieldByLine(1).Float(2), 1.5f);
    EXPECT_EQ(table.FindFieldByLine(0).Text(1), table.FindFieldByLine(1).Text(1));  // one copy
    EXPECT_STREQ(table.FindFieldByLine(1).Text(2), "");  // a number, and no text
    EXPECT_FALSE(table.FindFieldByLine(2));
    EXPECT_FALSE(table.FindFieldByLine(-1));
    EXPECT_FALSE(table.FindFieldByIndex(9));
}

TEST(KTableFile, RefusesABrokenHeader) {
    for (const char* text : {"", "\nINT\n1", "\xEF\xBB\xBFINT\n1", "INT\tint\n1\t1", "\t\n1"}) {
        EXPECT_FALSE(KTableFile(0).Parse(text)) << text;
    }
}

TEST(KTableFile, StopsIndexingAtARepeatedKey) {
    KTableFile table(0);
    ASSERT_TRUE(table.Parse("INT\tINT\n1\t0\n2\t1\n2\t2\n3\t3"));
    EXPECT_EQ(table.FindFieldByIndex(2).Int(1), 1);
    EXPECT_FALSE(table.FindFieldByIndex(3));
    EXPECT_EQ(table.FindFirst(3).Int(1), 3);
}

// What the reader forgives, but no shipped table should have: cells too few, too many or empty
// (those behind them would move), words where a number belongs, and a key that is there twice.
TEST(KConfigSystem, LoadsAllShippedTables) {
    const RunningCore core;
    for (int id = TABLE_NICK_NAME_MAN; id <= TABLE_CODE_MESSAGE_TEXT; ++id) {
        const KTableFile* table = KGameRoot::s_pConfigSystem->GetTableFile(id);
        ASSERT_TRUE(table && table->GetRecordsNum() > 0) << "table " << id;
    }
    for (const auto& file : std::filesystem::directory_iterator(resourceFolder() / "config")) {
        if (file.path().extension() != ".txt") continue;
        std::ifstream lines(file.path());
        std::string line, cell;
        std::getline(lines, line);
        const std::vector<std::string> types = StringUtil::Split(line, "\t");
        std::set<std::string> keys;
        while (std::getline(lines, line)) {
            if (line.empty() || line[0] == '#') continue;
            std::istringstream cells(line + "\t");
            std::size_t column = 0;
            for (; std::getline(cells, cell, '\t'); ++column) {
                ASSERT_LT(column, types.size()) << file << ": " << line;
                EXPECT_FALSE(cell.empty()) << file << ": " << line;
                const bool isNew = column > 0 || keys.insert(cell).second;
                if (types[column] != "INT") continue;
                EXPECT_TRUE(isNew) << file << ": " << line;
                EXPECT_EQ(StringUtil::valueOf(StringUtil::IntValue(cell)), cell) << file << line;
            }
            EXPECT_EQ(column, types.size()) << file << ": " << line;
        }
    }
}

TEST(KConfigSystem, FallsBackToChineseAndReopensClosedTables) {
    RunningCore core;
    IConfigSystem& config = *KGameRoot::s_pConfigSystem;
    ink::setCurrentLanguage(ink::Language::Other);
    config.CloseTableFile(TABLE_TIP_TEXT);
    EXPECT_TRUE(config.GetTableFile(TABLE_TIP_TEXT));
    core.folder.put("TipText-en.txt", "INT\n1\n2\n");
    ink::Files::instance().setRoots({core.folder.path()});
    config.CloseTableFile(TABLE_TIP_TEXT);
    EXPECT_EQ(config.GetTableFile(TABLE_TIP_TEXT)->GetRecordsNum(), 2);
    ink::setCurrentLanguage(ink::Language::Chinese);

    EXPECT_FALSE(config.GetTableFile(TABLE_RES_CONFIG_INFO));
    EXPECT_TRUE(
        config.OpenExtendTableFile(TABLE_RES_CONFIG_INFO, core.folder.path() / "TipText-en.txt"));
    EXPECT_TRUE(config.GetTableFile(TABLE_RES_CONFIG_INFO));
}

TEST(LookUpTools, NamesWhatTheServerNumbers) {
    const RunningCore core;
    EXPECT_EQ(Tools::GetWuhunNameByDefID(3), "曹操");
    EXPECT_EQ(Tools::GetWuhunNameByDefID(-1), "WH1.png");
    EXPECT_EQ(Tools::GetWuhunNameByDefID(-1, "???"), "???");
    EXPECT_EQ(Tools::GetStonePieceNameByDefID(1), "刀兵石首");
    EXPECT_EQ(Tools::GetStonePieceNameByDefID(999, "as it was"), "as it was");
    EXPECT_EQ(Tools::GetAchieveContentByDefID(101, 0), "初出茅庐");
    EXPECT_EQ(Tools::GetAchieveContentByDefID(101, 3), "???");
    EXPECT_EQ(Tools::GetErrorMessageTextByKey(-12345), "系统错误");
}

TEST(LookUpTools, NamesPicturesByRule) {
    const std::pair<int, const char*> pieces[] = {{0, "spdao1.png"},
                                                  {5, "spdao5.png"},
                                                  {6, "spqiang1.png"},
                                                  {45, "spxiong5.png"},
                                                  {51, "spxiang5.png"}};
    for (const auto& [piece, picture] : pieces) {
        EXPECT_EQ(Tools::GetStonePieceImgNameByDefID(piece), picture);
    }
    EXPECT_EQ(Tools::GetStoneImageName(1, 10), "sxx-dao1.png");
    EXPECT_EQ(Tools::GetStoneImageName(1, 11), "sxx-dao2.png");
    EXPECT_EQ(Tools::GetStoneImageName(11, 35), "sxx-xiong1.png");
    EXPECT_EQ(Tools::GetEquipmentCardBgImageNameByDefID(6), "");
    EXPECT_EQ(Tools::GetHeadImageName(4), "Tgirl1.png");
    EXPECT_EQ(Tools::GetHeadImageName(7), "Tboy1.png");
}

TEST(TextTools, FindsForbiddenWords) {
    RunningCore core;
    core.folder.put("DirtyText-zh.txt", "STRING\nabc\nab\n");
    ink::Files::instance().setRoots({core.folder.path()});
    KGameRoot::s_pConfigSystem->CloseTableFile(TABLE_DIRTY_TEXT);
    std::string text = "xabc";
    EXPECT_FALSE(Tools::CheckInputIsLawful(text));
    Tools::ReplaceInputNotLawful(text);
    EXPECT_EQ(text, "x***c");
    EXPECT_TRUE(Tools::CheckInputIsLawful(text));
}
