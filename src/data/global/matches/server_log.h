// What battle servers want to have written down: one file a day, and in battles one for each.
#pragma once
#include <cstdint>
#include <string>

namespace GameUtil {
void SaveServerLogToFile(const std::string& text, std::int64_t time);   // in Unix seconds
}
