// What a captain's page says of others: of those whom clients play what they have done, of friends whom nobody plays
// something that fits their rank.
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/world/room.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::profiles {
using namespace PROTO_COMMON;
using namespace WARSHIP;

static TSM_OTHER_ROLE_INFO Played(Room him) {
  const auto role = him.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const auto& ship = him.Kept(PROTO_WARSHIP::SM_QUERY_ADEPT);
  TSM_OTHER_ROLE_INFO page{.ID = him.role,
                           .Name = role->Name,
                           .FleetName = him.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).name,
                           .HeadIcon = him.Kept(PROTO_HEAD_ICON::SM_HEAD_ICON_USED).head_icon_stdid,
                           .Level = role->Level,
                           .CreateTime = role->CreateTime,
                           .Score = role->Score,
                           .ScoreSeason = role->ScoreSeason,
                           .LadderScore = role->LadderScore,
                           .LadderFightCount = role->LadderFightCount,
                           .LadderWinCount = role->ladderWinCount,
                           .MilitaryRank = role->MilitaryRank,
                           .FleetJob = -1,
                           .RoleTitleStdID = him.Kept(PROTO_ROLETITLE::SM_ROLETITLE_LIST).equipedtitlestdid,
                           .AdeptWarshipID = ship.AdeptWarshipID,
                           .AdeptWarshipFightCount = ship.AdeptWarshipFightCount,
                           .AdeptWarshipWinCount = ship.AdeptWarshipWinCount,
                           .AdeptWarshipElite = ship.AdeptWarshipElite,
                           .AdeptWarshipStage = ship.AdeptWarshipStage,
                           .FrameStdID = role->RoleFrameStdID,
                           .LadderScore_single = role->LadderScore_single,
                           .LadderFightCount_single = role->LadderFightCount_single,
                           .LadderWinCount_single = role->LadderWinCount_single,
                           .LadderScore_team = role->LadderScore_team,
                           .LadderFightCount_team = role->LadderFightCount_team,
                           .LadderWinCount_team = role->LadderWinCount_team,
                           .chicken_count_all = role->chicken_count_all,
                           .flowerCnt = role->flowerCnt,
                           .eggCnt = role->eggCnt,
                           .peeragestdid = role->PeerageId};
  if (role->warcollect) page.warcollect = WarCollect{role->warcollect->count, role->warcollect->total};
  for (int type = E_TOTAL_TYPE_Global; type < _TOTAL_TYPE_COUNT_; ++type)
    for (const auto& total : him.Kept(PROTO_WARSHIP::SM_TOTAL, type).Totals)
      page.totals.push_back(TTotalData{std::uint32_t(type), total->total_id, std::uint32_t(total->total_value)});
  return page;
}

static TSM_OTHER_ROLE_INFO Made(const PROTO_FRIEND::TFriendData& he) {
  constexpr std::uint32_t kShips[] = {11018, 12018, 13013};
  const std::uint32_t rank = RankOf(he), battles = rank * 31;
  const auto ladder = std::int64_t(800 + rank * 40);
  TSM_OTHER_ROLE_INFO page{.ID = he.role_id,
                           .Name = he.name,
                           .FleetName = rank % 2 ? "" : "远帆舰队",
                           .HeadIcon = he.head_icon,
                           .Level = 1 + rank / 8,
                           .VipLevel = he.vip_level,
                           .CreateTime = 1700000000 - rank * 86400,
                           .Score = rank * 2170,
                           .ScoreSeason = rank * 90,
                           .LadderScore = ladder,
                           .LadderFightCount = battles / 3,
                           .LadderWinCount = battles / 6,
                           .MilitaryRank = rank,
                           .FleetJob = rank % 2 ? -1 : 2,
                           .RoleTitleStdID = 1 + rank % 5,
                           .AdeptWarshipID = kShips[rank % 3],
                           .AdeptWarshipFightCount = battles / 4,
                           .AdeptWarshipWinCount = battles / 7,
                           .AdeptWarshipStage = rank / 10,
                           .FrameStdID = 1 + rank % 4,
                           .warcollect = WarCollect{rank * 2, 104},
                           .LadderScore_single = ladder,
                           .LadderFightCount_single = battles / 4,
                           .LadderWinCount_single = battles / 7,
                           .LadderScore_team = ladder - 130,
                           .LadderFightCount_team = battles / 5,
                           .LadderWinCount_team = battles / 9,
                           .chicken_count_all = rank / 9,
                           .flowerCnt = rank * 3,
                           .eggCnt = rank / 5,
                           .peeragestdid = 1 + rank / 12};
  const std::pair<EWarshipFightTotal, std::uint32_t> totals[]{
      {E_WARSHIP_TOTAL_FightCount, battles},      {E_WARSHIP_TOTAL_Win, battles * 5 / 9},
      {E_WARSHIP_TOTAL_MVP, battles / 8},         {E_WARSHIP_TOTAL_Die, battles * 3 / 4},
      {E_WARSHIP_TOTAL_AtkCount, battles * 75},   {E_WARSHIP_TOTAL_AtkHit, battles * 23},
      {E_WARSHIP_TOTAL_AtkKill, battles * 7 / 4}, {E_WARSHIP_TOTAL_AtkKillMax, 3 + rank / 10},
      {E_WARSHIP_TOTAL_AtkOutMax, rank * 9400}};
  for (const auto& [total, count] : totals)
    page.totals.push_back(TTotalData{E_TOTAL_TYPE_Global, std::uint32_t(total), count});
  return page;
}

static void Tell(Room& room, const std::string& id) {   // nothing of somebody unknown
  if (room.roles().Contains(id) && room.To(id).Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo)
    return room.Send(SM_OTHER_ROLE_INFO, Played(room.To(id)));
  for (const auto& one : room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends)
    if (one->role_id == id) return room.Send(SM_OTHER_ROLE_INFO, Made(*one));
  if (const auto he = FindStranger(id)) room.Send(SM_OTHER_ROLE_INFO, Made(*he));
}
static void Profile(Room& room, const TCM_QUERY_ROLE_INFO& ask) { Tell(room, ask.RoleID); }
static void ProfileAbroad(Room& room, const TCM_QUERY_ROLE_INFO_WORLD& ask) { Tell(room, ask.RoleID); }

static void Country(Room& room, const PROTO_SOCIAL_SLG_COUNTRY::TCSM_COUNTRY_ROLE_INFO& ask) {
  room.Send(PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_ROLE_INFO,
            {.Role_Info = PROTO_SOCIAL_SLG_COUNTRY::TRoleInfo{.RoleID = ask.RoleID, .CountryID = 1}});
}

const Answers kProfiles{{CM_QUERY_ROLE_INFO, Profile},
                        {CM_QUERY_ROLE_INFO_WORLD, ProfileAbroad},
                        {PROTO_SOCIAL_SLG_COUNTRY::CSM_COUNTRY_ROLE_INFO, Country}};
}
