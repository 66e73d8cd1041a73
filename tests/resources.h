#pragma once

#include <filesystem>

// The folder of the shipped resources, and that of the painted ones.
std::filesystem::path resourceFolder();
std::filesystem::path paintedFolder();
// Where tests leave pictures for people to look at.
std::filesystem::path pictureFolder();

// What the developer has set for his own games, as LIUSHA_LOGIN, is none of a test's business.
void forgetOuterSettings();
