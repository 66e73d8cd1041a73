#include <gtest/gtest.h>

#include "Classes/services/ProtectedStorage.h"
#include "tests/temp_folder.h"

using namespace ZR;
namespace fs = std::filesystem;

TEST(ProtectedStorage, KeepsTextsUnreadableAndForTheOwnerAlone) {
    const TempFolder folder;
    EXPECT_EQ(ProtectedStorage::Read("userpwd"), "");
    ASSERT_TRUE(ProtectedStorage::Write("userpwd", "peach123"));
    ProtectedStorage::Write("other", "桃园\n\"");
    EXPECT_EQ(ProtectedStorage::Read("userpwd"), "peach123");
    for (const char* name : {"protected.dat", "protected.key"}) {
        const fs::path file = folder.path() / name;
        EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
        EXPECT_EQ(ink::Files::instance().read(file.string())->find("peach"), std::string::npos);
    }
    ProtectedStorage::Write("userpwd", "");
    EXPECT_EQ(ProtectedStorage::Read("userpwd"), "");
    EXPECT_EQ(ProtectedStorage::Read("other"), "桃园\n\"");
}

TEST(ProtectedStorage, WhatCantBeDecryptedReadsAsEmptyAndCanBeWrittenAnew) {
    const TempFolder folder;
    for (const char* name : {"protected.dat", "protected.key"}) {
        for (const bool isCut : {false, true}) {
            ProtectedStorage::Write("userpwd", "peach123");
            ASSERT_EQ(ProtectedStorage::Read("userpwd"), "peach123");
            std::string bytes = *ink::Files::instance().read((folder.path() / name).string());
            bytes.back() ^= 1;
            folder.put(name, isCut ? bytes.substr(0, 5) : bytes);
            EXPECT_EQ(ProtectedStorage::Read("userpwd"), "") << name;
        }
    }
}
