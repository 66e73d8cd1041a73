#pragma once

#include <string>

#include "Classes/records/MessageInfo.h"

namespace ZR {

// The sentence that runs through the marquee; "" for kinds of news that have none.
std::string MarQueeText(const MarQueeInfo& news);

}  // namespace ZR
