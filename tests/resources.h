#pragma once

#include <filesystem>

// The folder of the shipped resources, and that of the painted ones.
std::filesystem::path resourceFolder();
std::filesystem::path paintedFolder();
// Where tests leave pictures for people to look at.
std::filesystem::path pictureFolder();
