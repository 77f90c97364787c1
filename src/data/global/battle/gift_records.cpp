// Writes "giver,player,count,2026 - 01 - 31 12:00:00,1769860800;" for each.
#include "data/global/battle/gift_records.h"

#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "engine/lang/format.h"
#include "engine/lang/parse.h"

constexpr std::size_t kMost = 100;

void KeepGift(PrefsType kind, const std::string& giver, const std::string& playerId, std::uint32_t count) {
  List<std::string> records = Split(GamePrefs::GetStringValue(kind), ";");
  std::erase(records, "");
  if (records.size() >= kMost) records.erase(records.begin(), records.end() - (kMost - 1));
  std::string name = giver;   // these would end the field
  std::erase_if(name, [](char letter) { return letter == ',' || letter == ';'; });
  const std::int64_t now = CurServerTime();
  records.push_back(
      Format("{0},{1},{2},{3},{4}", name, playerId, count, ToText(LocalTime(now), "yyyy - MM - dd HH:mm:ss"), now));
  std::string text;
  for (const std::string& record : records) text += record + ";";
  GamePrefs::SetStringValue(kind, text);
}
