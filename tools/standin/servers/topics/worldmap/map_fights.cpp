/*
 * Makes up fights whose winner is settled beforehand, and remembers them. A fighter comes from a
 * captain's team or from a stranger's number; FightOut then writes rounds of shots and sinkings
 * that lead to the given winner, without weighing strength. RememberFight numbers the result and
 * keeps it under the captain, and TellFight gives it out by that number until a newer fight has
 * taken its place. Ships are known by Index, their place in the team, and the rounds refer to them
 * by it.
 */
#include "tools/standin/servers/topics/worldmap/map_fights.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdSLGWarship.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_SOCIAL_SLG_FIGHT;

namespace standin {
static void AddWarship(TFightRole& fighter, std::uint32_t place, std::uint32_t ship) {
  fighter.FightUnits.push_back(TFightUnit{.Index = place, .Type = EFightUnitWarship, .ID = ship, .Rank = 1});
}
TFightRole FighterOf(Room& captain, std::uint32_t commander, const List<std::uint32_t>& ships) {
  const auto self = WarRoleOf(captain);
  const auto leader =
      FindBy(captain.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members, &PROTO_MEMBER::TMemberProp::std_id, commander);
  TFightRole fighter{.RoleName = self.Name,
                     .IsMe = true,
                     .CommanderStdID = commander,
                     .CommanderRank = leader ? leader->stage : 0,
                     .PeerageID = TitleOf(captain),
                     .CountryID = self.CountryID};
  // A 0 leaves its place open and the others keep theirs: ships 501, 0, 502 stand at 0 and 2.
  for (std::size_t place = 0; place < ships.size(); ++place)
    if (ships[place]) AddWarship(fighter, std::uint32_t(place), ships[place]);
  return fighter;
}
TFightRole StrangeFighter(std::uint32_t number, std::uint32_t country, int stars) {
  constexpr std::uint32_t kPlaces[] = {0, 2, 4, 6, 8};
  // Commander and rank follow from the number alone, so a stranger keeps them from fight to fight:
  // 7 gives commander 203 at rank 2.
  TFightRole fighter{.RoleName = Stranger(number).name,
                     .CommanderStdID = 100 * (1 + number % 6) + 1 + number % 5,
                     .CommanderRank = 1 + number % 3,
                     .CountryID = country};
  List<std::uint32_t> ships;
  for (const auto& [ship, row] : GetMetaDataMap<StdSLGWarship>())
    if (row->Star == stars) ships.push_back(std::uint32_t(ship));
  for (std::size_t i = 0; i < std::min(ships.size(), std::size(kPlaces)); ++i)
    AddWarship(fighter, kPlaces[i], InTurn(ships, number * 3 + i * 5));
  return fighter;
}

// Three ships of each side fire in a round. The winner sinks a third of the others in each, and loses one himself.
TSCM_FIGHT_DATA FightOut(const Text& id, TFightRole attacker, TFightRole defender, bool attackerWins) {
  constexpr std::size_t kShots = 3;
  attacker.RoleIndex = 0;
  attacker.IsAttack = true;
  defender.RoleIndex = 1;
  const std::uint32_t winner = attackerWins ? 0 : 1, loser = 1 - winner;
  TSCM_FIGHT_DATA fight{.FightID = id, .WinnerIndex = winner, .RoleList = {attacker, defender}};
  List<std::uint32_t> afloat[2];
  for (const std::uint32_t side : {0u, 1u})
    for (const auto& ship : fight.RoleList[side]->FightUnits) afloat[side].push_back(ship->Index);
  // The act below takes remainders by the number of ships, so a winner without any gets place 0 to
  // fight from.
  if (afloat[winner].empty()) afloat[winner].push_back(0);
  // A third of the loser's ships at the start, rounded up: of five, 2, 2 and 1 go down in three
  // rounds.
  const std::size_t sunkEachRound = (afloat[loser].size() + 2) / 3;
  const auto act = [&](EActionType type, std::uint32_t side, std::size_t ship, std::size_t target,
                       List<std::uint32_t> param) {
    return TActionData{.Source = TActionUnit{side, afloat[side][ship % afloat[side].size()]},
                       .Target = TActionUnit{1 - side, afloat[1 - side][target % afloat[1 - side].size()]},
                       .ActionType = std::uint32_t(type),
                       .Param = std::move(param)};
  };
  for (std::uint32_t round = 0; !afloat[loser].empty(); ++round) {
    TRoundData data{.RoundNum = round};
    // The sides fire in turn, the winner first, and a side with two ships left has two shots. The
    // second Param grows with the shot: 240, 275, 310 for the winner and 130, 165, 200 for the
    // loser.
    for (std::uint32_t shot = 0; shot < kShots; ++shot)
      for (const std::uint32_t side : {winner, loser})
        if (shot < afloat[side].size())
          data.Actions.push_back(act(EActionAttack, side, shot, shot + round,
                                     {(shot + round) % 4 == 3 ? 1u : 0u, (side == winner ? 240 : 130) + 35 * shot}));
    // The sinking is recorded before the ship is erased, as act looks up her place in the list.
    const auto sink = [&](std::uint32_t side) {
      data.Actions.push_back(act(EActionKillWarship, 1 - side, 0, 0, {}));
      afloat[side].erase(afloat[side].begin());
    };
    // In the second round only, and with more than two afloat, so the winner can't run out of
    // ships. A fight that ends in the first round costs him none.
    if (round == 1 && afloat[winner].size() > 2) sink(winner);
    for (std::size_t i = 0; i < sunkEachRound && !afloat[loser].empty(); ++i) sink(loser);
    if (afloat[loser].empty())
      data.Actions.push_back(TActionData{.Source = TActionUnit{winner, 0},
                                         .Target = TActionUnit{loser, 0},
                                         .ActionType = EActionOver,
                                         .Param = {winner}});
    fight.RoundData.push_back(std::move(data));
  }
  return fight;
}

static TSCM_FIGHT_DATA& PlaceOfFight(Room& captain, std::int64_t number) {   // his latest ones are remembered
  constexpr std::int64_t kRemembered = 30;
  // The places go round: fight 31 takes that of fight 1.
  return captain.To(Format("fight-{0}-{1}", captain.role, number % kRemembered)).Kept(SCM_FIGHT_DATA_144);
}
std::string RememberFight(Room& captain, const TFightRole& attacker, const TFightRole& defender, bool attackerWins) {
  const std::int64_t number = ++captain.Number(kFights);
  PlaceOfFight(captain, number) = FightOut(ToText(number), attacker, defender, attackerWins);
  return ToText(number);
}
static void TellFight(Room& captain, const TCSM_FIGHT_DATA& ask, FromServer<TSCM_FIGHT_DATA> as) {
  const auto& fight = PlaceOfFight(captain, ParseOrZero<std::int64_t>(ToText(ask.FightId)));
  // The place may hold a newer fight by now: asking for 1 after 31 was fought gets no answer,
  // rather than the wrong fight.
  if (fight.FightID == ask.FightId) captain.Send(as, fight);
}
static void TellRaid(Room& captain, const TCSM_FIGHT_DATA& ask) { TellFight(captain, ask, SCM_FIGHT_DATA_144); }
static void TellStorm(Room& captain, const TCSM_FIGHT_DATA& ask) { TellFight(captain, ask, SCM_FIGHT_DATA_148); }
const Answers kMapFights{{CSM_FIGHT_DATA_144, TellRaid}, {CSM_FIGHT_DATA_148, TellStorm}};
}
