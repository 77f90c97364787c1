// Reads what the player's role tells.
#include "data/global/player/player.h"

#include "core/device/game_prefs.h"
#include "core/text/dates.h"
#include "data/global/player/servers.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdRoleRank.h"

std::string Player::RoleId() const { return PlayerInfo ? ToText(PlayerInfo->Id) : ""; }
int Player::MilitaryRank() const { return PlayerInfo ? int(PlayerInfo->MilitaryRank) : 0; }

static std::string OwnKey(const std::string& name) { return Format("{0}_{1}", name, Datas<Player>().RoleId()); }
int GlobalDatas::OwnChoice(const std::string& name, int usual) {
  return GamePrefs::GetInt(OwnKey(name), GamePrefs::GetInt(name, usual));
}
void GlobalDatas::KeepOwnChoice(const std::string& name, int choice) { GamePrefs::SetInt(OwnKey(name), choice); }

static std::string SeenOf(const std::string& set) {   // "|1000|1200"
  const std::string own = GamePrefs::GetString(OwnKey(set));
  return own.empty() ? GamePrefs::GetString(set) : own;
}
bool GlobalDatas::HasSeen(const std::string& set, const std::string& what) {
  return Split(SeenOf(set), "|").Contains(what);
}
void GlobalDatas::NoteSeen(const std::string& set, const std::string& what) {
  if (!HasSeen(set, what)) GamePrefs::SetString(OwnKey(set), SeenOf(set) + "|" + what);
}

int GlobalDatas::ToldRank() { return GamePrefs::GetInt(OwnKey("ToldRank")); }
void GlobalDatas::RememberToldRank(int rank) { GamePrefs::SetInt(OwnKey("ToldRank"), rank); }

// The role counts experience from its level on, the rules count each rank's from the very start. The first servers know
// levels only.
RankProgress GlobalDatas::GetRankProgress() {
  const auto role = Datas<Player>().PlayerInfo;
  if (!role) return {};
  const auto level = GetMetaData<StdRoleInfo>(role->Level);
  const auto rank = GetMetaData<StdRoleRank>(role->MilitaryRank);
  const bool isHighest = !FindMetaData<StdRoleRank>(role->MilitaryRank + 1);
  if (!level || !rank || isHighest) return {};
  if (Datas<Servers>().GetCurClientVersion() < YiDianSanDianEr) return {int(role->Exp), level->lvup_exp};
  return {std::max(0, int(role->Exp) + level->lvexp - rank->lvexp), rank->exp};
}

std::uint32_t GlobalDatas::PlayerVoiceUid() { return GetPlayerVoiceId(Datas<Player>().RoleId()); }

// A role's id names the moment when it was made: "1-1-20240102-030405-0000001", to a ten-millionth of a second. Voice
// channels count them from 2014 on; whole seconds, if the moment has no fraction.
std::uint32_t GlobalDatas::GetPlayerVoiceId(const std::string& playerId) {
  const List<std::string> parts = Split(playerId, "-");
  if (parts.size() == 1) return std::uint32_t(ParseOrZero(playerId));   // servers of our own number them
  int date = 0, time = 0, fraction = 0;
  if (parts.size() < 5 || parts[2].size() != 8 || parts[3].size() != 6 || parts[4].size() != 7) return 0;
  if (!TryParse(parts[2], date) || !TryParse(parts[3], time) || !TryParse(parts[4], fraction)) return 0;
  const DateTime made{date / 10000, date / 100 % 100, date % 100, time / 10000 % 100, time / 100 % 100, time % 100};
  const std::int64_t days = made.DayNumber() - DateTime{2014}.DayNumber();
  const std::int64_t seconds = days * 86400 + made.SecondOfDay();
  return std::uint32_t(fraction ? seconds * 10'000'000 + fraction : seconds);
}
