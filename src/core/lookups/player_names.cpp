// Tables of players' looks.
#include "core/lookups/player_names.h"

#include "core/device/path_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/pick.h"
#include "data/tables/queries.h"
#include "tables/StdRelationshipIcon.h"
#include "tables/StdRoleRank.h"
#include "tables/StdSundrel_Head.h"
#include "tables/StdVip.h"

// Searches by the vipLv column, not by the row's id as GetVIPQuality does.
static Row<StdVip> VipRow(int level) { return FirstRow(&StdVip::vipLv, level); }
// Limits only upwards: with 12 as the highest level, 15 becomes 12, while negative levels pass
// unchanged. The whole table is walked, so the order of its rows doesn't matter.
static int UpToHighestVip(int level) {
  int highest = 0;
  for (auto [id, row] : GetMetaDataMap<StdVip>()) highest = std::max(highest, int(row->vipLv));
  return std::min(level, highest);
}

std::string GameUtil::GetVIPQuality(int level) {
  if (level <= 0) return "VIPF0";
  // Here the row's id is one more than the level: level 3 reads row 4. A level without a row gets
  // frame 1.
  const auto row = FindMetaData<StdVip>(level + 1);
  return Format("VIPF{0}", row ? row->vip_quality : 1);
}
std::string GameUtil::GetVipName(int level) {
  const auto row = VipRow(level);
  const std::string name = row ? ToText(row->VIPName) : Localise("ID_Recharge_Privilege");
  // Only levels 0 to 10 have their number added; above that the name from the table stands alone.
  // Without a row the general title takes the name's place.
  return level >= 0 && level <= 10 ? name + ToText(level) : name;
}
std::string GameUtil::GetNewVipName(int level) { return Format("VIP{0}", UpToHighestVip(level)); }
std::string GameUtil::SetVip(int level) {
  const int shown = UpToHighestVip(level);
  // Level 0 and below show nothing, so callers can put the result into a text without asking
  // first.
  if (shown < 1) return "";
  return Format(IsDomesticArea() ? "#(vip{0})#" : "#overseas(vip{0})#", shown);
}

// Ids below 1 get the default head, but an id of 1 or more that the table doesn't know gives an
// empty path.
std::string GameUtil::GetHeadIcon(int id, bool isSmall) {
  if (id < 1) return PathManager::GetIconHeadPath("head_1");   // as in the lobby, until he has one
  const auto head = FindMetaData<StdSundrel_Head>(id);
  return head ? PathManager::GetIconHeadPath(isSmall ? head->Head_Resource : head->Big_Head) : "";
}
// Differs from GetHeadIcon for 0: the result is empty instead of the default head, so the caller
// can tell that none is chosen.
std::string GameUtil::GetOwnHeadIcon(std::uint32_t id) { return id ? SmallHeadIcon(int(id)) : ""; }
// Gives only the sprite's name; both rank icon methods share it and add their own folder. Unknown
// ranks get the lowest sign.
static std::string RankIcon(int rank) {
  const auto row = FindMetaData<StdRoleRank>(rank);
  return row ? row->iconname : "0列兵";
}
std::string GameUtil::GetMilitaryRankIcon(int rank) { return PathManager::GetMilitaryRankIconPath(RankIcon(rank)); }
std::string GameUtil::GetNewMilitaryRankIcon(int rank) {
  return PathManager::GetNewMilitaryRankIconPath(RankIcon(rank));
}
std::string GameUtil::GetMilitaryRankName(int rank) {
  const auto row = FindMetaData<StdRoleRank>(rank);
  return row ? ToText(row->rankname) : "-";
}
// Levels outside 1 to 6 show one star, so 7 looks like 1 and not like 6.
std::string GameUtil::GetLevelStarSprint(int level, bool isNight) {
  return Format(isNight ? "星空小{0}" : "星小{0}", level >= 1 && level <= 6 ? level : 1);
}
std::string GameUtil::GetRoleLevelStar(int level) { return Format("星星x{0}", level >= 2 && level <= 6 ? level : 1); }

std::string GameUtil::GetGuildPositionName(int position) {
  // An unknown position makes Pick return an empty key, which LocaliseAny passes on as empty text
  // instead of looking it up.
  return LocaliseAny(Pick(position, 0,
                          {"ID_Guild_Captain", "ID_Guild_ViceCaptain", "ID_Guild_GuildMember", "ID_Guild_Job_zhanlie",
                           "ID_Guild_Job_xunyang", "ID_Guild_Job_quzhu", "ID_Guild_Job_qianting", "ID_Guild_Job_hangmu",
                           "ID_Guild_Job_Ready"}));
}
std::string GameUtil::GetFleetNameColor(int level) {
  // The first limit above the level decides, so the order counts: 7 is not below 6 but below 8 and
  // gives "[41a5ff]".
  return level < 4    ? "[c8dcf0]"
         : level < 6  ? "[2db93c]"
         : level < 8  ? "[41a5ff]"
         : level < 10 ? "[dc82eb]"
                      : "[ffb437]";
}
std::string GameUtil::GetFrindRelationshipName(int relation) {
  return LocaliseAny(
      Pick(relation, 1, {"ID_Friends_Friend", "ID_Friend_Comrade", "ID_Friend_Fere", "ID_Friend_BestFriend"}));
}
std::string GameUtil::GetFriendCohesionIcon(int cohesion) {
  // Both ends of a range belong to it, and where ranges overlap the lower id wins. A missing row
  // is skipped. Cohesion outside all three ranges gets the picture of row 1.
  for (int id = 1; id <= 3; ++id)
    if (const auto row = FindMetaData<StdRelationshipIcon>(id);
        row && cohesion >= row->nummin && cohesion <= row->nummax)
      return row->filename;
  const auto first = FindMetaData<StdRelationshipIcon>(1);
  return first ? first->filename : "";
}

// The closing "[-]" ends the colour, so text put after the name keeps its own. Type 2 turns "X"
// into "[2db93c]X[-]"; unknown types are red.
std::string GameUtil::GetRoltTitleColor(int type, const std::string& name) {
  return Format("[{0}]{1}[-]", Pick(type, 1, {"ffffff", "2db93c", "307ae9", "dc82eb", "f8b33a", "e17715"}, "d51b1e"),
                name);
}
