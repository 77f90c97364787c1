// Writes "giver,player,count,2026 - 01 - 31 12:00:00,1769860800;" for each.
#include "data/global/battle/gift_records.h"

#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "engine/lang/format.h"
#include "engine/lang/parse.h"

constexpr std::size_t kMost = 100;
constexpr std::pair<const char*, const char*> kMarks[] = {{"%", "%25"}, {",", "%2C"}, {";", "%3B"}};

static std::string Packed(std::string name) {   // as it stands between commas
  for (const auto& [letter, code] : kMarks) name = Replace(name, letter, code);
  return name;
}
static std::string Unpacked(std::string name) {
  for (const auto& [letter, code] : {kMarks[2], kMarks[1], kMarks[0]}) name = Replace(name, code, letter);
  return name;
}

void KeepGift(PrefsType kind, const std::string& giver, const std::string& playerId, std::uint32_t count) {
  List<std::string> records = Split(GamePrefs::GetStringValue(kind), ";");
  std::erase(records, "");
  if (records.size() >= kMost) records.erase(records.begin(), records.end() - (kMost - 1));
  const std::int64_t now = CurServerTime();
  records.push_back(Format("{0},{1},{2},{3},{4}", Packed(giver), playerId, count,
                           ToText(LocalTime(now), "yyyy - MM - dd HH:mm:ss"), now));
  std::string text;
  for (const std::string& record : records) text += record + ";";
  GamePrefs::SetStringValue(kind, text);
}

List<GiftRecord> GiftsTo(const std::string& playerId, PrefsType kind) {
  List<GiftRecord> gifts;
  for (const std::string& record : Split(GamePrefs::GetStringValue(kind), ";")) {
    const List<std::string> fields = Split(record, ",");
    std::int64_t at = 0;
    if (fields.size() < 4 || fields[1] != playerId) continue;   // another role's, or what can't be read
    if (fields.size() > 4) TryParse(fields[4], at);
    gifts.push_back({Unpacked(fields[0]), fields[1], fields[2], fields[3], at});
  }
  Sort(gifts, [](const GiftRecord& a, const GiftRecord& b) { return a.at > b.at; });
  return gifts;
}
