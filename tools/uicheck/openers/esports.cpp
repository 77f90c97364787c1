// An e-sports room: while its seats are taken, and in the middle of the picks.
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "match/esports/MatchBattleRoomUILogic.h"
#include "match/esports/MatchSelect.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESportsWarship.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Builds a whole e-sports room with eight members and stores it in the global data. The screens
// open without arguments, so every entry in the table calls Seat first. The status decides how
// much is filled in: from the picking stage on there are ships and bans, and in that stage itself
// also a running turn.
static void Seat(ESportsStatus status) {
  const std::string self = Datas<Player>().RoleId();
  // The picks use rows 0, 5, 10 and 15 and the bans rows 2, 9 and 12, so the table needs at least
  // 16 rows. No ship is both picked and banned.
  const auto ships = EveryRow<StdESportsWarship>();
  const char* names[] = {"晨曦舰长", "疾风", "老船长", "海燕", "Nora", "黑帆", "Otto", "海风"};
  stESports room{.ES_Base = stESportsBase{.ESportsID = 20418,
                                          .ES_Stdid = 11,
                                          .Master = stRole{.RoleID = self},
                                          .ES_Mode = ESportsMode_Contest,
                                          .ES_Status = status,
                                          .ES_MapStdid = 1104}};
  const bool isPicking = status >= ESportStatus_BP;
  // The camps are added in order of id, so camp n is at index n - 1, which the lines below rely
  // on.
  for (std::uint32_t camp : {1, 2, 3, 4, 5}) room.ESCamps.push_back(stESCamp{.ESCampID = camp, .CampBPTimeSec = 60});
  for (std::uint32_t i = 0; i < std::size(names); ++i) {
    // Even members go to camp 2 and odd ones to camp 1, while 6 and 7 go to camp 5. The player is
    // member 0 and so sits in camp 2. Only the first four have a ship, and only while picking;
    // otherwise it is 0.
    const std::uint32_t camp = i > 5 ? 5 : 2 - i % 2, ship = isPicking && i < 4 ? std::uint32_t(ships[i * 5]->id) : 0;
    // Members 0, 3 and 6 are not ready and member 3 is offline, so the seats show different
    // states. Places go up by pairs: members 0 and 1 are both first in their own camps.
    room.ESCamps[camp - 1]->Members.push_back(
        stESMember{.Role = stRole{.RoleID = i ? ToText(1000100 + i) : self, .RoleName = names[i], .IsOnline = i != 3},
                   .CampID = ESportsCamp(camp),
                   .CampPos = i / 2 + 1,
                   .identity = i == 0   ? 14u
                               : i == 1 ? 12u
                                        : 8u,
                   .IsReady = i % 3 != 0,
                   .ESWarshipStdid = ship,
                   .ESkillGroupStdid = ship * 10 + 1,
                   .ESCommanderStdid = i + 1,
                   .ESPokemonStdid = ship ? 3u : 0u});
  }
  if (isPicking) {
    room.ESCamps[0]->BanShipList = {std::uint32_t(ships[9]->id)};
    room.ESCamps[1]->BanShipList = {std::uint32_t(ships[12]->id), std::uint32_t(ships[2]->id)};
  }
  Datas<EsportsRooms>().SetEsprotRoomInfo(room);
  const std::uint32_t now = std::uint32_t(CurServerTime());
  // Camp 2, place 1 is the player's seat, so the turn is the player's own. It has 18 seconds left,
  // and the later stop at 78 is another 60 on, the same as CampBPTimeSec.
  if (status == ESportStatus_BP)
    Datas<EsportsBanPick>().AddEsportBPInfo(
        {.BP_Turn = 5,
         .BP_Type = EBPType_Pick,
         .CampBP = {stCampBP{.operaterCampID = 2, .operaterCampPos = 1, .operaterNeedCount = 1}},
         .BPTime_Start = now,
         .BPTime_Stop_Self = now + 18,
         .BPTime_Stop = now + 78});
}

const Opener kOpeners[] = {
    {"MatchBattleRoomUILogic",
     [] {
       Seat(ESportStatus_BP);
       Open<MatchBattleRoomUILogic>();
     }},
    {"MatchPetSelectUILogic",
     [] {
       Seat(ESportStatus_BP);
       Open<MatchPetSelectUILogic>();
     }},
    {"MatchCommanderSelectUILogic",
     [] {
       Seat(ESportStatus_BP);
       Open<MatchCommanderSelectUILogic>();
     }},
    {"MatchSpecialSelectUILogic",
     [] {
       Seat(ESportStatus_BP);
       Open<MatchSpecialSelectUILogic>();
     }},
    {"MatchShipSwitchUILogic",
     [] {
       Seat(ESportStatus_BP);
       // Role 1000102 is member 2 from Seat, who shares camp 2 with the player, so the offer comes
       // from a team mate. It is added after Seat has set up the room.
       Datas<EsportsBanPick>().AddEsportsSwapShip({.From_Member_Roleid = "1000102",
                                                   .From_Member_ESWarshipStdid = 12007,
                                                   .To_Member_Roleid = Datas<Player>().RoleId(),
                                                   .To_Member_ESWarshipStdid = 11007});
       Open<MatchShipSwitchUILogic>();
     }},
};
