// JSON for all who only read or write it: each file that calls the library's own parser or writer compiles it anew.
#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

// Damaged, or over 100 levels deep: a value that is_discarded, and no object or list.
nlohmann::json ParseJson(std::string_view text);
nlohmann::ordered_json ParseOrderedJson(std::string_view text);

std::string JsonText(const nlohmann::json& value);   // in one line; damaged bytes of a text give U+FFFD
std::string JsonText(const nlohmann::ordered_json& value);

std::string PlainText(const nlohmann::json& value);   // a text as it is, anything else as JSON
std::string PlainText(const nlohmann::ordered_json& value);
