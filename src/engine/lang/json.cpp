// The one place that compiles the parser and the writer for most of the client.
#include "engine/lang/json.h"

#include <nlohmann/json.hpp>
using nlohmann::json, nlohmann::ordered_json;

json ParseJson(std::string_view text) { return json::parse(text, nullptr, false); }
ordered_json ParseOrderedJson(std::string_view text) { return ordered_json::parse(text, nullptr, false); }

template <class Json>
static std::string Written(const Json& value) {
  return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}
std::string JsonText(const json& value) { return Written(value); }
std::string JsonText(const ordered_json& value) { return Written(value); }

template <class Json>
static std::string Plain(const Json& value) {
  return value.is_string() ? value.template get<std::string>() : Written(value);
}
std::string PlainText(const json& value) { return Plain(value); }
std::string PlainText(const ordered_json& value) { return Plain(value); }
