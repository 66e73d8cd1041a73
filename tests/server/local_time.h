#pragma once

#include "server/rules/calendar.h"

// A moment of May 2014, in the tests' time zone.
inline server::Time localTime(int day, int hour, int minute = 0) {
    std::tm parts{};
    parts.tm_year = 114;
    parts.tm_mon = 4;
    parts.tm_mday = day;
    parts.tm_hour = hour;
    parts.tm_min = minute;
    parts.tm_isdst = -1;
    return std::mktime(&parts);
}
