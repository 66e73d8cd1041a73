#pragma once

#include <string>
#include <utility>
#include <vector>

using Entries = std::vector<std::pair<std::string, std::string>>;  // names and contents

// The bytes of a zip package. Nothing is compressed, so a test can find a content and damage it.
std::string packageOf(const Entries& entries);
// The same package, whose last entry claims this size.
std::string claimingSize(std::string package, unsigned size);
