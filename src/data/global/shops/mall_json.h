// The mall's service writes numbers as texts too, and leaves out what is nothing. A value that is there and can't be
// read throws GameError.
#pragma once
#include <nlohmann/json.hpp>

#include "engine/lang/json.h"
#include "engine/lang/parse.h"

class MallRecord {
 public:
  explicit MallRecord(const nlohmann::ordered_json& record) : mRecord(record) {}
  bool Has(const char* key) const { return mRecord.is_object() && mRecord.contains(key) && !mRecord[key].is_null(); }
  std::string Words(const char* key, const std::string& otherwise = "") const {
    return Has(key) ? PlainText(mRecord[key]) : otherwise;
  }
  int Number(const char* key, int otherwise = 0) const { return Has(key) ? ParseStrict(Words(key)) : otherwise; }
  bool IsTrue(const char* key) const {
    const std::string words = Words(key, "false");
    return words == "true" || words == "True" || (words != "false" && words != "False" && ParseStrict(words) != 0);
  }
  std::int64_t Seconds(const char* key) const {   // of milliseconds
    const std::string words = Words(key);
    return words.empty() ? 0 : ParseStrict<std::int64_t>(words) / 1000;
  }
  MallRecord In(const char* key) const {
    return MallRecord(Has(key) && mRecord[key].is_object() ? mRecord[key] : None());
  }
  const nlohmann::ordered_json& All(const char* key) const {   // of a list; none: it is empty
    return Has(key) && mRecord[key].is_array() ? mRecord[key] : None();
  }

 private:
  static const nlohmann::ordered_json& None() {
    static const nlohmann::ordered_json none = nlohmann::ordered_json::array();
    return none;
  }
  const nlohmann::ordered_json& mRecord;
};
