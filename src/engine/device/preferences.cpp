// Preferences are one JSON object, written whole.
#include "engine/device/preferences.h"

#include <cstdio>
#include <nlohmann/json.hpp>
#include <optional>

#include "engine/device/file_lock.h"
#include "engine/device/files.h"
#include "engine/lang/json.h"
#include "engine/lang/log.h"

using nlohmann::json;

// None when the text isn't a JSON object. Booleans, nulls, lists and nested objects are left out.
static std::optional<std::map<std::string, Preferences::Value>> ReadValues(const std::string& file) {
  const json read = ParseJson(ReadFile(file).value_or(""));
  if (!read.is_object()) return std::nullopt;
  std::map<std::string, Preferences::Value> values;
  for (const auto& [name, value] : read.items()) {
    // Integers are asked for first because is_number() holds for them too; kept as a double, a 5
    // would no longer be found by Get<std::int64_t>.
    if (value.is_number_integer())
      values[name] = value.get<std::int64_t>();
    else if (value.is_number())
      values[name] = value.get<double>();
    else if (value.is_string())
      values[name] = value.get<std::string>();
  }
  return values;
}

void Preferences::Open(std::string file) {
  mFile = std::move(file);
  mChanged.clear();
  mIsCleared = false;
  const auto values = ReadValues(mFile);
  // A missing file can't be renamed, so a first start reports no damage.
  if (!values && rename(mFile.c_str(), (mFile + ".damaged").c_str()) == 0)
    LogError(App, "{0} is damaged and put aside; the settings start anew", mFile);
  mValues = values.value_or(std::map<std::string, Value>());
}

void Preferences::Set(const std::string& name, Value value) {
  const auto [place, isNew] = mValues.try_emplace(name, value);
  // An equal value marks nothing as changed, but 1 and 1.0 differ, being of different kinds.
  if (!isNew && place->second == value) return;
  place->second = std::move(value);
  mChanged.insert(name);
}
void Preferences::Remove(const std::string& name) {
  if (mValues.erase(name) > 0) mChanged.insert(name);
}
void Preferences::Clear() {
  mIsCleared |= !mValues.empty();
  mValues.clear();
}

// With a=1 and b=2 in the file, b set to 3 here and a since set to 5 by another client, the result
// is a=5 and b=3. After Clear the file isn't read, so the names of other clients go too.
std::map<std::string, Preferences::Value> Preferences::Merged() const {
  auto all = mIsCleared ? mValues : ReadValues(mFile).value_or(mValues);
  for (const std::string& name : mChanged) {
    const auto own = mValues.find(name);
    if (own == mValues.end())
      all.erase(name);
    else
      all[name] = own->second;
  }
  return all;
}
void Preferences::ReadAgain() { mValues = Merged(); }
List<std::string> Preferences::NamesFrom(std::string_view start) const {
  List<std::string> names;
  for (const auto& [name, value] : mValues)
    if (name.starts_with(start)) names.push_back(name);
  return names;
}

bool Preferences::Save() {
  if ((mChanged.empty() && !mIsCleared) || mFile.empty()) return true;
  // Held over both Merged and the write, so that another client's Save can't fall in between.
  const FileLock lock(mFile + ".lock");
  if (lock.IsTaken()) return false;
  json values = json::object();
  for (const auto& [name, value] : Merged()) std::visit([&](const auto& content) { values[name] = content; }, value);
  if (!WriteFileAtomically(mFile, values.dump(1, ' ', false, json::error_handler_t::replace))) return false;
  // Forgotten after the write has succeeded, so a failed Save can be repeated with the same
  // changes.
  mChanged.clear();
  mIsCleared = false;
  return true;
}
