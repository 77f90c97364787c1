// Of those whom clients play it tells what they have done, of others something that fits their place on the ladder.
#include "tools/standin/servers/topics/player/profiles.h"

#include "engine/lang/controls.h"
#include "engine/lang/letters.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_VIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/strangers.h"

using namespace PROTO_COMMON;
using namespace WARSHIP;

namespace standin {
// The first entry that fits both type and kind counts. One that is missing reads as 0, the same as
// a total that really is 0.
std::uint32_t TotalOf(const Profile& profile, EWarshipFightTotal total, int type) {
  for (const auto& one : profile.totals)
    if (one->total_type == std::uint32_t(type) && one->total_id == std::uint32_t(total)) return one->total_value;
  return 0;
}

std::uint32_t SkinShownBy(Room& room, const std::string& role) {
  constexpr std::uint32_t kMasters = 2500, kLegends = 11;   // points on the ladder; the first of two skins
  // Played captains show the skin kept for them. A stranger needs more than 2500 points, and his
  // VIP level picks between two: with 2600 points and level 3 it is 11 + 1 = 12, with exactly 2500
  // points it is 0.
  if (room.roles().Contains(role)) return room.To(role).Kept(PROTO_HEAD_ICON::SM_HEAD_SKIN_USED).head_skin_show_stdid;
  const auto stranger = FindStranger(role);
  return stranger && stranger->sports > kMasters ? kLegends + stranger->vip_level % 2 : 0;
}

List<std::uint32_t> ShipGroupsOf(Room& room, const std::string& role) {
  // Nothing is made up here for strangers: their list is empty.
  if (!room.roles().Contains(role)) return {};
  return room.To(role).Kept(PROTO_WARSHIP::SM_WARSHIP_INIT_SHIPCOLLECT).ship_collect;
}

Profile ProfileOf(Room him) {
  const auto role = him.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // Before the role is made there is nothing to tell but the ID, so a caller who needs a real
  // captain tests RoleInfo first, as FindProfile does.
  if (!role) return {.ID = him.role, .FleetJob = -1};
  const auto& ship = him.Kept(PROTO_WARSHIP::SM_QUERY_ADEPT);
  Profile page{.ID = him.role,
               .Name = role->Name,
               .FleetName = him.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).name,
               .HeadIcon = him.Kept(PROTO_HEAD_ICON::SM_HEAD_ICON_USED).head_icon_stdid,
               .Level = role->Level,
               .VipLevel = std::uint32_t(him.Kept(PROTO_VIP::SM_VIP_LEVEL).level),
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
               .peeragestdid = TitleOf(him),
               .IM_Accid = ChatAccountOf(him.role)};
  // The role and the page have different types for this, so the two numbers are copied one by one.
  // Without it in the role the page has none either.
  if (role->warcollect) page.warcollect = WarCollect{role->warcollect->count, role->warcollect->total};
  // Totals are kept in a message for each type, while the page has one flat list. Each entry
  // therefore carries its type, by which TotalOf tells them apart again.
  for (int type = E_TOTAL_TYPE_Global; type < _TOTAL_TYPE_COUNT_; ++type)
    for (const auto& total : him.Kept(PROTO_WARSHIP::SM_TOTAL, type).Totals)
      page.totals.push_back(TTotalData{std::uint32_t(type), total->total_id, std::uint32_t(total->total_value)});
  return page;
}

// Nothing here is drawn by chance: all of the page follows from the ladder points, the rank and
// the ID, so the same stranger with the same points shows the same page each time he is looked at.
Profile ProfileOf(const PROTO_FRIEND::TFriendData& him) {
  // kParts is 1 + 2 + 3 + 4 + 5 = 15, the sum of the weights by which battles are shared out among
  // the five types of ships below.
  constexpr std::uint32_t kShips[] = {11018, 12018, 13013}, kTypes = 5, kParts = kTypes * (kTypes + 1) / 2;
  const std::uint32_t ladder = him.sports, rank = RankOf(him);
  // This is between 0 and 39. ID 10 gives 370 % 40 = 10; an ID that is no number counts as 0.
  const std::uint32_t taste = ParseOrZero<std::uint32_t>(him.role_id.Get()) * 37 % 40;   // what tells equals apart
  // With 2500 points and a taste of 10 he has 2500 * 40 / 125 = 800 battles and wins 45 + 10 = 55
  // percent of them, 440. The share of wins stays between 45 and 57 percent, so there are never
  // more wins than battles.
  const std::uint32_t battles = ladder * (30 + taste) / 125, wins = battles * (45 + taste % 13) / 100;
  // It multiplies before it divides, as whole numbers would otherwise lose the percentage: 800 *
  // 25 / 100 is 200, but 25 / 100 alone is 0.
  const auto part = [=](std::uint32_t count, std::uint32_t percent) { return count * percent / 100; };
  // Battles and wins are cut by the same percentage, which keeps each pair in proportion: 400
  // battles on the ladder go with 220 wins. The single, team and plain ladder take 33, 17 and 50
  // percent, together all battles but for rounding. The team's score is raised to 140 before 140
  // is taken off, because an unsigned number below zero would become huge. Collected ships stop at
  // 104, the whole collection; 2500 points and a taste of 10 give 8 + 62 + 2 = 72.
  Profile page{.ID = him.role_id,
               .Name = him.name,
               .FleetName = him.team_name,
               .HeadIcon = him.head_icon,
               .Level = him.role_level,
               .VipLevel = him.vip_level,
               .CreateTime = 1700000000 - rank * 86400,
               .Score = ladder * 28,
               .ScoreSeason = ladder * 23 / 20,
               .LadderScore = ladder,
               .LadderFightCount = part(battles, 50),
               .LadderWinCount = part(wins, 50),
               .MilitaryRank = rank,
               .FleetJob = him.team_name.Get().empty() ? -1 : 2,
               .RoleTitleStdID = 1 + rank % 5,
               .AdeptWarshipID = kShips[taste % 3],
               .AdeptWarshipFightCount = part(battles, 25),
               .AdeptWarshipWinCount = part(wins, 25),
               .AdeptWarshipStage = rank / 10,
               .FrameStdID = 1 + rank % 4,
               .warcollect = WarCollect{std::min(8 + ladder / 40 + taste / 4, 104u), 104},
               .LadderScore_single = ladder,
               .LadderFightCount_single = part(battles, 33),
               .LadderWinCount_single = part(wins, 33),
               .LadderScore_team = std::max(ladder, 140u) - 140,
               .LadderFightCount_team = part(battles, 17),
               .LadderWinCount_team = part(wins, 17),
               .chicken_count_all = rank / 9,
               .flowerCnt = rank * 3 + taste,
               .eggCnt = rank / 5,
               .peeragestdid = 1 + rank / 12,
               .IM_Accid = ChatAccountOf(him.role_id)};
  // The first three must stay battles, wins and MVP, since the loop over types takes them by
  // index. The percentages keep the numbers plausible together: MVP is 8 to 21 percent of battles
  // and so below the wins, while kills may pass 100 percent, as one battle can bring several. With
  // 800 battles and a taste of 10 there are 144 MVPs and 1200 kills.
  const std::pair<EWarshipFightTotal, std::uint32_t> totals[]{{E_WARSHIP_TOTAL_FightCount, battles},
                                                              {E_WARSHIP_TOTAL_Win, wins},
                                                              {E_WARSHIP_TOTAL_MVP, part(battles, 8 + taste % 14)},
                                                              {E_WARSHIP_TOTAL_Die, part(battles, 75)},
                                                              {E_WARSHIP_TOTAL_AtkCount, battles * 75},
                                                              {E_WARSHIP_TOTAL_AtkHit, battles * 23},
                                                              {E_WARSHIP_TOTAL_AtkKill, part(battles, 120 + taste * 3)},
                                                              {E_WARSHIP_TOTAL_AtkOut, battles * (30000 + taste * 500)},
                                                              {E_WARSHIP_TOTAL_AtkKillMax, 3 + rank / 10},
                                                              {E_WARSHIP_TOTAL_AtkOutMax, rank * 9400}};
  for (const auto& [total, count] : totals)
    page.totals.push_back(TTotalData{E_TOTAL_TYPE_Global, std::uint32_t(total), count});
  // As type runs from 1 to 5 the weight takes each value from 1 to 5 once, and taste only shifts
  // where it begins. A taste of 10 gives 2, 3, 4, 5, 1, so 800 battles become 106, 160, 213, 266
  // and 53. Rounding down leaves their sum, 798, slightly under the global total but never over
  // it.
  for (std::uint32_t type = 1; type <= kTypes; ++type)   // he likes some types of ships more than others
    for (const auto& [total, count] : {totals[0], totals[1], totals[2]})
      page.totals.push_back(TTotalData{type, std::uint32_t(total), count * (1 + (taste + type) % kTypes) / kParts});
  return page;
}

// Names are compared in this form and not shown in it: "NORA" and "Nora" both become "nora". It
// works on whole letters instead of bytes, so a Chinese name isn't cut apart.
std::u32string AsItReads(const Text& name) {
  std::u32string letters = ToLetters(name.Get());
  std::erase_if(letters, IsBlank);
  // Only A to Z are made small; capitals of other alphabets stay as they are.
  for (char32_t& letter : letters)
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  return letters;
}
// The first source that knows him wins, and they go from the best knowledge to the least: played
// captains with their real deeds, then the lists of friends, blocked and recommended people, the
// fleet, and last the strangers. A played captain who is also on a friend list is thus told from
// his own role.
Ref<Profile> FindProfile(Room& room, const std::string& idOrName) {
  if (IsPlayed(room, idOrName) && room.To(idOrName).Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo)
    return ProfileOf(room.To(idOrName));   // though another one may be called like his number
  // Both must match exactly, capitals and blanks included; AsItReads isn't used for the search.
  const auto isHe = [&](const Text& id, const Text& name) { return id == idOrName || name == idOrName; };
  // Roles that have no RoleInfo yet are passed over, even if the ID fits.
  for (const std::string& id : room.roles())
    if (const auto role = room.To(id).Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo; role && isHe(id, role->Name))
      return ProfileOf(room.To(id));
  for (const auto* people :
       {&room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends, &room.Kept(PROTO_FRIEND::SM_FRIEND_BLACKLIST).blacklist})
    for (const auto& one : *people)
      if (isHe(one->role_id, one->name)) return ProfileOf(*one);
  for (const auto& one : room.Kept(PROTO_FRIEND::SM_FRIEND_RECOMMEND).friend_)
    if (isHe(one->role_id, one->name)) return ProfileOf(*one);
  if (IsInFleet(room)) {
    Room fleet = FleetOf(room);
    // What the fleet knows of a mate is put into the form of a friend's entry, so that the same
    // ProfileOf makes up the rest. The icon comes from his ID and stays between 1 and 8: ID 10
    // gives 1 + 10 % 8 = 3.
    if (const auto mate = MemberOf(fleet, idOrName))
      return ProfileOf(PROTO_FRIEND::TFriendData{.role_id = mate->role_id,
                                                 .name = mate->name,
                                                 .team_name = InfoOf(fleet).name,
                                                 .head_icon = 1 + ParseOrZero<std::uint32_t>(mate->role_id.Get()) % 8,
                                                 .role_level = mate->role_level,
                                                 .vip_level = mate->vip_level,
                                                 .sports = std::uint32_t(mate->ladder_Score)});
  }
  const auto stranger = FindStranger(idOrName);
  return stranger ? Ref<Profile>(ProfileOf(*stranger)) : nullptr;
}
}

namespace standin::profiles {
static void Tell(Room& room, const std::string& id) {   // nothing of somebody unknown
  // FindProfile looks from the asker's side, at his friends and his fleet, so two captains may get
  // different answers for one ID.
  if (const auto profile = FindProfile(room, id)) room.Send(SM_OTHER_ROLE_INFO, *profile);
}
static void TellProfile(Room& room, const TCM_QUERY_ROLE_INFO& ask) { Tell(room, ask.RoleID); }
static void ProfileAbroad(Room& room, const TCM_QUERY_ROLE_INFO_WORLD& ask) { Tell(room, ask.RoleID); }

static void Country(Room& room, const PROTO_SOCIAL_SLG_COUNTRY::TCSM_COUNTRY_ROLE_INFO& ask) {
  constexpr std::uint32_t kStrangers = 1;   // theirs
  Room his = room.To(ask.RoleID);
  // Only a role that is played is asked for its country; all others count as country 1. An answer
  // goes out in either case, unlike for a profile.
  const std::uint32_t country = room.roles().Contains(std::string(ask.RoleID)) ? CountryOf(his) : kStrangers;
  room.Send(PROTO_SOCIAL_SLG_COUNTRY::SCM_COUNTRY_ROLE_INFO,
            {.Role_Info = PROTO_SOCIAL_SLG_COUNTRY::TRoleInfo{.RoleID = ask.RoleID, .CountryID = country}});
}

const Answers kProfiles{{CM_QUERY_ROLE_INFO, TellProfile},
                        {CM_QUERY_ROLE_INFO_WORLD, ProfileAbroad},
                        {PROTO_SOCIAL_SLG_COUNTRY::CSM_COUNTRY_ROLE_INFO, Country}};
}
