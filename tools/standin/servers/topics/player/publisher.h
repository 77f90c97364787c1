// The publisher's services beside the game: they test the client's signature and answer in their own words.
#pragma once
#include <string>

namespace standin {
std::string Md5(const std::string& text);          // in small letters
std::string TakeReport(const std::string& form);   // "ok", or what is wrong
std::string CheckText(const std::string& json, const std::string& game, const std::string& time,
                      const std::string& sign);
}
