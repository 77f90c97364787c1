// Preferences are one JSON object, written whole.
#include "engine/device/preferences.h"

#include <nlohmann/json.hpp>

#include "engine/device/files.h"
#include "engine/lang/json.h"
#include "engine/lang/log.h"

using nlohmann::json;

void Preferences::Open(std::string file) {
  mFile = std::move(file), mValues.clear(), mChanged = false;
  const json values = ParseJson(ReadFile(mFile).value_or("{}"));
  if (!values.is_object()) return LogError(App, "{0} is damaged; the settings start anew", mFile);
  for (const auto& [name, value] : values.items()) {
    if (value.is_number_integer()) mValues[name] = value.get<std::int64_t>();
    else if (value.is_number()) mValues[name] = value.get<double>();
    else if (value.is_string()) mValues[name] = value.get<std::string>();
  }
}

void Preferences::Set(const std::string& name, Value value) {
  const auto [place, isNew] = mValues.try_emplace(name, value);
  if (!isNew && place->second == value) return;
  place->second = std::move(value);
  mChanged = true;
}
void Preferences::Remove(const std::string& name) { mChanged |= mValues.erase(name) > 0; }
void Preferences::Clear() { mChanged |= !mValues.empty(), mValues.clear(); }

bool Preferences::Save() {
  if (!mChanged || mFile.empty()) return true;
  json values = json::object();
  for (const auto& [name, value] : mValues) std::visit([&](const auto& content) { values[name] = content; }, value);
  mChanged = !WriteFileAtomically(mFile, values.dump(1, ' ', false, json::error_handler_t::replace));
  return !mChanged;
}
