// Gathers it from the stores, or from the server's answer.
#include "profile/UserInfoData.h"

#include "core/switches.h"
#include "data/global/guild/guild.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/player/servers.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
using namespace PROTO_ROLE;
using PROTO_WARSHIP::TSM_QUERY_ADEPT;

// Builds the one record that a captain's page reads, from either of two sources. OwnProfile
// collects it from the local stores, and ProfileOf translates the server's answer about somebody
// else into the same shape. Both give PlayerInfo and Adept a value, so readers can use them
// without asking whose page it is. Battle totals lie by type and then by total id; GetTotal reads
// the entry for all types together and gives 0 if there is none.
std::int64_t UserInfoData::GetTotal(int total) const {
  const auto* totals = UserInfoTotals.TryGet(WARSHIP::E_TOTAL_TYPE_Global);
  return totals ? totals->at(total) : 0;
}

static int Face(int head) {
  constexpr int kReviewed = 1001;   // whoever it is
  return gSwitches.IsReView ? kReviewed : head;
}

// WarshipCountData stays at zero here, because ShowShipTypes counts the player's own ships itself
// when IsPlayerSelf is true.
UserInfoData OwnProfile() {
  const Player& player = Datas<Player>();
  const BattleTotals& battles = Datas<BattleTotals>();
  UserInfoData own;
  // An empty record stands in until the data has come; the lines below read through PlayerInfo at
  // once.
  own.PlayerInfo = player.PlayerInfo ? player.PlayerInfo : Ref<TcltRoleInfo>(TcltRoleInfo{});
  own.Adept = battles.AdeptWarship ? battles.AdeptWarship : Ref<TSM_QUERY_ADEPT>(TSM_QUERY_ADEPT{});
  own.UserInfoTotals = battles.UserInfoTotals;
  own.PlayerStdHeadIconID = Face(player.PlayerStdHeadIconID);
  own.Integral = own.PlayerInfo->Score;
  own.SeasonIntegral = own.PlayerInfo->ScoreSeason;
  own.RoleTitleStdID = Datas<RoleTitles>().LookOf(Datas<RoleTitles>().mQuipedTitleID);
  own.FrameStdID = own.PlayerInfo->RoleFrameStdID;
  // Without a guild the name stays empty and the job -1; a guild whose member list lacks the
  // player gives the name alone.
  if (const auto& guild = Datas<Guild>().GuildInfo) {
    own.FleetName = guild->name;
    if (const auto member = Datas<Guild>().GetFleetMemberInfo(player.RoleId())) own.FleetJob = int(member->job);
  }
  return own;
}

// Fields not named here keep their defaults. The initialisers must follow the order in which
// TcltRoleInfo declares its members, or this does not compile.
static TcltRoleInfo RoleIn(const PROTO_COMMON::TSM_OTHER_ROLE_INFO& answer) {
  WarCollect ships;
  // The answer may come without this part; the counts then keep their defaults.
  if (answer.warcollect) {
    ships.count = answer.warcollect->count;
    ships.total = answer.warcollect->total;
  }
  // The military rank is raised to at least 1: an answer of 0 becomes 1, while 5 stays 5.
  return {.Id = answer.ID,
          .Name = answer.Name,
          .Level = answer.Level,
          .CreateTime = answer.CreateTime,
          .MilitaryRank = std::max(answer.MilitaryRank, 1u),
          .LadderScore = answer.LadderScore,
          .LadderFightCount = answer.LadderFightCount,
          .ladderWinCount = answer.LadderWinCount,
          .warcollect = ships,
          .chicken_count_all = answer.chicken_count_all,
          .LadderScore_single = answer.LadderScore_single,
          .LadderFightCount_single = answer.LadderFightCount_single,
          .LadderWinCount_single = answer.LadderWinCount_single,
          .LadderScore_team = answer.LadderScore_team,
          .LadderFightCount_team = answer.LadderFightCount_team,
          .LadderWinCount_team = answer.LadderWinCount_team,
          .flowerCnt = answer.flowerCnt,
          .eggCnt = answer.eggCnt,
          .PeerageId = answer.peeragestdid};
}

UserInfoData ProfileOf(const PROTO_COMMON::TSM_OTHER_ROLE_INFO& answer) {
  UserInfoData other;
  other.PlayerInfo = RoleIn(answer);
  other.Adept = TSM_QUERY_ADEPT{.AdeptWarshipID = answer.AdeptWarshipID,
                                .AdeptWarshipFightCount = answer.AdeptWarshipFightCount,
                                .AdeptWarshipWinCount = answer.AdeptWarshipWinCount,
                                .AdeptWarshipElite = answer.AdeptWarshipElite,
                                .AdeptWarshipStage = answer.AdeptWarshipStage};
  // The inner array has 52 places and is written without a check of its own, so an id of 52 or
  // more is dropped here.
  for (const auto& total : answer.totals)
    if (total->total_id < 52) other.UserInfoTotals[int(total->total_type)][total->total_id] = total->total_value;
  // Types beyond the last place, 6, are left out for the same reason.
  for (const auto& ships : answer.WarshipCount)
    if (ships->warship_type < other.WarshipCountData.size())
      other.WarshipCountData[ships->warship_type] = int(ships->warship_count);
  // Makes ShowShipTypes use the counts above, and keeps UserInfoUILogic from replacing this
  // profile with the player's own on a reload.
  other.IsPlayerSelf = false;
  other.PlayerStdHeadIconID = Face(int(answer.HeadIcon));
  other.Integral = std::int64_t(answer.Score);
  other.SeasonIntegral = std::int64_t(answer.ScoreSeason);
  other.RoleTitleStdID = answer.RoleTitleStdID;
  other.FrameStdID = answer.FrameStdID;
  other.FleetName = answer.FleetName;
  // With an older server version the job stays at -1, which shows none.
  if (Datas<Servers>().GetCurClientVersion() >= YiDianSanDianEr) other.FleetJob = answer.FleetJob;
  return other;
}
