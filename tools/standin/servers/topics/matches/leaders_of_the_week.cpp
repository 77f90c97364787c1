// The leaders of the week: each ship, commander and pet fights only one of them, from the moment it sails until Monday.
// Beating one pays once a week.
#include "core/lookups/match_modes.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "tools/standin/servers/topics/activities/festival.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/matches/coop.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/matches/teams.h"
using namespace PROTO_FESTIVAL_PVE;
using namespace PROTO_SOCIAL_TEAM;

namespace standin {
// Keeps for each captain which crews of ship, commander and pet have met which leader this week,
// and whether the prize is taken; both live in his kept SCM_WEEK_PVE_INFO. The companions he picks
// are written into his seat in the team, and that seat is checked against the records. A fight
// adds a record, a win marks all records of that leader, and a battle that breaks off takes back
// what it had added.
static Ref<stTeamMember> SeatIn(const stTeam& team, const std::string& role) {
  for (const auto& member : team.Members)
    if (member->Role->RoleID.Get() == role) return member;
  return nullptr;
}

// Who comes along

static void ChooseCommander(Room& room, const TCSM_TEAM_CHANGE_COMMANDER& ask) {
  const auto team = TeamOf(room, room.role);
  if (!team) return;
  const auto& crew = room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members;
  const auto chosen = FindBy(crew, &PROTO_MEMBER::TMemberProp::std_id, ask.CommanderStdID);
  // An ID that he does not own leaves an empty commander here, so this also takes one off the
  // seat.
  const Ref<stCommander> commander = chosen ? stCommander{chosen->std_id, chosen->level, chosen->stage} : stCommander{};
  SeatIn(*team, room.role)->Commander = commander;
  TellAll(room, *team, SCM_TEAM_CHANGE_COMMANDER,
          TSCM_TEAM_CHANGE_COMMANDER{.Member_RoleID = room.role, .Commander = commander});
}
static void ChoosePet(Room& room, const TCSM_TEAM_CHANGE_POKEMONUID& ask) {
  const auto team = TeamOf(room, room.role);
  if (!team) return;
  const auto& pets = room.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list;
  const auto chosen = FindBy(pets, &PROTO_POKEMON::TPokemonData::pokemon_uid, ask.PokemonUID);
  const Ref<stPokemon> pet = chosen ? stPokemon{.Pokemon_StdID = chosen->pokemon_stdid,
                                                .Pokemon_UID = chosen->pokemon_uid,
                                                .Pokemon_Sex = std::uint32_t(chosen->pokemon_sex),
                                                .Pokemon_IsRare = chosen->pokemon_israre,
                                                .Pokemon_star = chosen->pokemon_starlv}
                                    : stPokemon{};
  SeatIn(*team, room.role)->Pokemon = pet;
  TellAll(room, *team, SCM_TEAM_CHANGE_POKEMONUID,
          TSCM_TEAM_CHANGE_POKEMONUID{.Member_RoleID = room.role, .Pokemon = pet});
}

std::optional<Companions> ChosenFor(Room& captain, int match) {
  if (match == emMatchMode_FestivalPVE) return ClimbsWith(captain);
  const auto team = match == emMatchMode_FestivalWeekPVE ? TeamOf(captain, captain.role) : nullptr;
  if (!team) return std::nullopt;
  // The team was found by his role, so his seat is expected in it; SeatIn gives null for a
  // stranger.
  const auto seat = SeatIn(*team, captain.role);
  return Companions{seat->Commander->Commander_StdID, seat->Pokemon->Pokemon_UID};
}

// Who has fought

static std::uint32_t WhySpent(Room& captain, std::uint32_t battle, const stTeamMember& seat) {
  for (const auto& other : captain.Kept(SCM_WEEK_PVE_INFO).WeekPveInfo) {
    // The same crew may try the same leader again. With ship 7 on record for leader 1, asking for
    // 1 gives 0, and asking for 2 gives the error for a repeated ship.
    if (other->WeekPveID == battle) continue;
    if (other->UseWarshipStdID == seat.WarshipStdID) return PROTO_ERROR::eError_FestivalPVE_WarshipRepeat;
    const std::uint32_t commander = seat.Commander->Commander_StdID, pet = seat.Pokemon->Pokemon_UID;
    // 0 is no commander: without this test two crews that both sail without one would clash. The
    // same goes for the pet.
    if (commander && other->UseCommanderID == commander) return PROTO_ERROR::eError_FestivalPVE_CommanderRepeat;
    if (pet && other->UsePokemonUID == pet) return PROTO_ERROR::eError_FestivalPVE_PokemonRepeat;
  }
  return 0;
}
// The first error among the played members stands for the whole team; 0 means that all may sail.
std::uint32_t WhoIsSpent(Room& room, const stTeam& team) {
  for (const auto& member : team.Members) {
    if (!IsPlayed(room, member->Role->RoleID)) continue;
    Room his = room.To(member->Role->RoleID);
    if (const std::uint32_t error = WhySpent(his, team.Team_Mode, *member)) return error;
  }
  return 0;
}
static List<Ref<TWeekPveInfo>> RecordsOf(Room& captain, std::uint32_t battle) {   // one for each crew
  return AllBy(captain.Kept(SCM_WEEK_PVE_INFO).WeekPveInfo, &TWeekPveInfo::WeekPveID, battle);
}
// Also true for a captain with no record of this leader, since none_of holds for an empty list.
bool HasWeeklyPrize(Room& captain, std::uint32_t battle) {
  return std::ranges::none_of(RecordsOf(captain, battle), [](auto& record) { return bool(record->IsGetReward); });
}
const NumberName kFirstFight{"first fight with a leader that goes on, of ship {0}, commander {1} and pet {2}"};
// The leader is not part of the key, because WhySpent keeps a crew to one leader a week.
static std::int64_t& FirstFightOf(Room& captain, const TWeekPveInfo& crew) {
  return captain.Number(kFirstFight, crew.UseWarshipStdID, crew.UseCommanderID, crew.UsePokemonUID);
}
static void FreeCrews(Room& captain) {   // their battle ended without him, or with the servers
  // The exchange comes first, so that the number goes back to 0 for a rewarded crew too, although
  // its record stays.
  std::erase_if(captain.Kept(SCM_WEEK_PVE_INFO).WeekPveInfo,
                [&](const auto& crew) { return std::exchange(FirstFightOf(captain, *crew), 0) && !crew->IsGetReward; });
}
void NoteLeaderFought(Room& room, const stTeam& team, SeaBattle& battle) {
  for (const auto& member : team.Members) {
    if (!IsPlayed(room, member->Role->RoleID)) continue;
    Room his = room.To(member->Role->RoleID);
    // The mark is carried over from his earlier records: the new one may replace that of the crew
    // that won, and with a plain false the prize would be open again.
    const bool isBeaten = !HasWeeklyPrize(his, team.Team_Mode);
    const Ref<TWeekPveInfo> record = TWeekPveInfo{.WeekPveID = team.Team_Mode,
                                                  .IsPass = isBeaten,
                                                  .IsGetReward = isBeaten,
                                                  .UseCommanderID = member->Commander->Commander_StdID,
                                                  .UseWarshipStdID = member->WarshipStdID,
                                                  .UsePokemonUID = member->Pokemon->Pokemon_UID};
    auto& crews = his.Kept(SCM_WEEK_PVE_INFO).WeekPveInfo;
    // All four keys must agree for a record to be replaced. Only a crew new to the list is
    // counted, so FreeCrews leaves alone one that an earlier fight has bound.
    if (!ReplaceBy(crews, record, &TWeekPveInfo::WeekPveID, &TWeekPveInfo::UseCommanderID,
                   &TWeekPveInfo::UseWarshipStdID, &TWeekPveInfo::UsePokemonUID)) {
      crews.push_back(record);
      CountAtSea(battle, his, FirstFightOf(his, *record), FreeCrews);
    }
    his.Tell(SCM_WEEK_PVE_INFO);
  }
}
void NoteLeaderBeaten(Room& captain, std::uint32_t battle) {
  // The records of all his crews are marked, not just the winner's, and FreeCrews then keeps them.
  for (const auto& record : RecordsOf(captain, battle)) record->IsPass = record->IsGetReward = true;
  captain.Tell(SCM_WEEK_PVE_INFO);
}
static void BeginWeek(Room& captain) {
  captain.Kept(SCM_WEEK_PVE_INFO) = {};
  captain.Tell(SCM_WEEK_PVE_INFO);
}

const Answers kCompanions{{CSM_TEAM_CHANGE_COMMANDER, ChooseCommander}, {CSM_TEAM_CHANGE_POKEMONUID, ChoosePet}};
const Events kMondays{{EachMonday, BeginWeek}, {EachStart, FreeCrews}};
}
