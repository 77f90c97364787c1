// The one place that compiles the parser and the writer for most of the client.
#include "engine/lang/json.h"

#include <nlohmann/json.hpp>
using nlohmann::json, nlohmann::ordered_json;

// Whoever copies or writes a value goes down as deep as it does, and the stack ends somewhere.
static bool IsTooDeep(std::string_view text) {
  constexpr int kDeepest = 100;
  int depth = 0;
  bool isInText = false;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '"') isInText = !isInText;
    if (isInText && text[i] == '\\') ++i;
    if (isInText) continue;
    if (text[i] == ']' || text[i] == '}') --depth;
    if ((text[i] == '[' || text[i] == '{') && ++depth > kDeepest) return true;
  }
  return false;
}
template <class Json>
static Json Parsed(std::string_view text) {
  return IsTooDeep(text) ? Json(Json::value_t::discarded) : Json::parse(text, nullptr, false);
}
json ParseJson(std::string_view text) { return Parsed<json>(text); }
ordered_json ParseOrderedJson(std::string_view text) { return Parsed<ordered_json>(text); }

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
