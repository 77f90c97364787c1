// How the platform's side answers: {"code": 0, "msg": "…", "data": …}. A code other than 0 is a refusal; one that can't
// be read is no answer.
#pragma once
#include <nlohmann/json.hpp>
#include <optional>

#include "platform/quno/records.h"

namespace qunousdk {
struct ScriptReply {
  QunoUSDKResult result;
  nlohmann::ordered_json fields;
  std::string Text(const char* name) const;   // empty: it has none
};
std::optional<ScriptReply> ReadReply(const std::string& data);
std::optional<int> NumberIn(const nlohmann::ordered_json& fields, const char* name);   // a text of digits will do
}
