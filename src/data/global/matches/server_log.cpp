// Names the file after the day, the battle and the player.
#include "data/global/matches/server_log.h"

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/text/dates.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ROLE.h"

// Works out the path anew for every entry, so a new day or another battle moves the log to another
// file without any call to switch it. The name follows the clock, while the line shows the time
// handed in, so around midnight the two days can differ.
static std::string ServerLogFile() {
  const DateTime today = Now();
  const std::string name =
      Format("{0}ServegLog{1}_{2}_{3}", PathManager::GetPersistentPath(), today.year, today.month, today.day);
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const auto role = Datas<Player>().PlayerInfo;
  if (!battle || !role) return name + ".log";
  return Format("{0}BB{1}RR{2}.log", name, GameUtil::SafeFileName(ToText(battle->battle_id)),
                GameUtil::SafeFileName(ToText(role->Id)));
}
void GameUtil::SaveServerLogToFile(const std::string& text, std::int64_t time) {
  // The entry brings its own line break in front of the time; one at the start of the text would
  // part the time from its words.
  const std::string line = text.starts_with('\n') ? Replace(text, "\n", "") : text;
  SaveStringToFile(ServerLogFile(), "\n" + ToText(LocalTime(time), "yyyy/MM/dd HH:mm") + line, true);
}
