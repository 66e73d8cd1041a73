#pragma once

#include <filesystem>

// The folder of the shipped resources.
std::filesystem::path resourceFolder();
