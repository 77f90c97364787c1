// Fights for places on the world map. The stronger side wins; the other one's captains go home damaged, and their ships
// recover with time.
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "tables/StdSLGWarEffect.h"
#include "tables/StdSLGWarMap.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/topics/worldmap/map_fights.h"
#include "tools/standin/servers/topics/worldmap/war.h"
using namespace PROTO_SOCIAL_SLG_WAR;

namespace standin::war_fights {
// Settles what happens when a march reaches its grid. ArriveForCaptains takes marches that carry
// captains' teams, HoldsOut those of the computer against a captain's place. Both gather the
// attackers with SideOf and let Storm compare strengths, report, damage the captains' ships and
// send the losers home. A captains' march that may stay then goes through Settle, which rewrites
// the grid; after a lost defence HoldsOut leaves that to its caller. The teams in a Side are the
// captains' own, so damage and status set here stay with them.
struct Side {
  List<OwnTeam> own;   // of captains whom clients play
  // Computer's captains in the same map team; they add strength but take no damage and get no
  // report.
  List<Ref<TSLGWarTeam>> others{};
  bool isJoint = false, holds = false;
};
static Side SideOf(Room& war, const std::string& mapTeam, bool holds) {
  Side side{.own = OwnTeamsIn(war, mapTeam), .isJoint = mapTeam.starts_with("rally-"), .holds = holds};
  // Free waters have an empty id. The side then stays without teams, which Storm and ShownOf read
  // as pirates.
  if (mapTeam.empty()) return side;
  // Teams of captains known to the war are in own already; without this test they would count
  // twice.
  for (const auto& team : MapTeamOf(war, mapTeam).SLGWarTeams)
    if (!war.roles().Contains(ToText(team->RoleInfo->RoleID))) side.others.push_back(team);
  return side;
}

// How strong

static float StrengthNow(const TSLGWarWarship& ship, std::int64_t now) {   // of her most, from 0 to 1
  // A ship without MaxHp counts as whole, which also avoids a division by zero.
  const float whole = ship.MaxHp ? float(ship.CurHp) / float(ship.MaxHp) : 1;
  if (ship.RecoverEndTime <= ship.RecoverStartTime) return whole;
  // CurHp is what she had at RecoverStartTime, not what she has now; the rest grows back evenly.
  // With 400 of 1000 and half of the time gone she is at 0.4 + 0.6 * 0.5 = 0.7. The clamp keeps
  // her there before the start and after the end.
  const float part = float(now - ship.RecoverStartTime) / float(ship.RecoverEndTime - ship.RecoverStartTime);
  return whole + (1 - whole) * std::clamp(part, 0.f, 1.f);
}
static TFightRole FighterOf(const TSLGWarTeam& team) {
  TFightRole fighter{.RoleName = team.RoleInfo->Name,
                     .CommanderStdID = team.CommandID,
                     .CommanderRank = team.CommandRank,
                     .CountryID = team.RoleInfo->CountryID};
  for (const auto& ship : team.WarshipList)
    fighter.FightUnits.push_back(PROTO_SOCIAL_SLG_FIGHT::TFightUnit{
        .Index = ship->Index, .Type = PROTO_SOCIAL_SLG_FIGHT::EFightUnitWarship, .ID = ship->WarshipStdId, .Rank = 1});
  return fighter;
}
static TFightRole FighterOf(Room& captain, const TSLGWarTeam& team) {
  List<std::uint32_t> ships;
  for (const auto& ship : team.WarshipList) {
    // The list is ordered by the ship's Index, not by her place in WarshipList, so it grows as far
    // as the Index needs; gaps stay 0.
    ships.resize(std::max<std::size_t>(ships.size(), ship->Index + 1));
    ships[ship->Index] = ship->WarshipStdId;
  }
  return standin::FighterOf(captain, team.CommandID, ships);
}
static int StrengthOfOwn(Room& captain, const TSLGWarTeam& team, const Side& side) {
  constexpr int kStrengthens = 4;
  // Only effects of this type that still run count; one that ends in this very second is over.
  List<int> drums;
  for (const auto& effect : team.Effects)
    if (const auto row = FindMetaData<StdSLGWarEffect>(int(effect->EffectID));
        row && row->Type == kStrengthens && effect->EndTime > captain.time())
      drums.push_back(row->Param1);
  float whole = 0;
  for (const auto& ship : team.WarshipList) whole += StrengthNow(*ship, captain.time());
  // The mean over all ships scales the team: with one ship whole and one at half, 1000 becomes
  // 750. The 1 avoids a division by zero, and a team without ships has strength 0.
  whole /= std::max<float>(float(team.WarshipList.size()), 1);
  auto strength = std::uint32_t(float(StrengthOf(FighterOf(captain, team), drums)) * whole);
  // Each boost raises what the one before has left, after the damage has been taken off.
  for (const Boost kind : {Boost::WarAttack, Boost::WarStrength}) strength = Raised(captain, kind, strength);
  if (side.isJoint) strength = Raised(captain, Boost::JointAttack, strength);
  return int(side.holds ? Raised(captain, Boost::Stations, strength) : strength);
}
static int StrengthOfSide(Side& side) {
  int strength = 0;
  for (auto& [captain, team] : side.own) strength += StrengthOfOwn(captain, *team, side);
  for (const auto& team : side.others) strength += StrengthOf(FighterOf(*team));
  return strength;
}
static TFightRole Pirates(std::uint32_t grid) {   // they lie wherever nobody is stationed
  constexpr std::size_t kShips = 2;
  const auto place = FindMetaData<StdSLGWarMap>(int(grid));
  // The grid's number picks them, not chance, so the report shows the same pirates that Storm has
  // reckoned with. Grid 87 takes stranger 7 and NPCID 8. A place without a row, or of level 0,
  // counts as level 1.
  TFightRole pirates = StrangeFighter(grid % 40, 0, std::max(place ? place->Level : 1, 1));
  pirates.NPCID = 1 + grid % 10;
  if (pirates.FightUnits.size() > kShips) pirates.FightUnits.resize(kShips);
  return pirates;
}

// What a fight leaves

static void Damage(Room& captain, TSLGWarTeam& team, float part) {
  constexpr float kSeconds = 3600;   // until a ship is whole that was nearly lost
  for (const auto& ship : team.WarshipList) {
    // What has recovered up to now must be reckoned before the three fields below are overwritten.
    // A ship at 0.5 that loses 0.8 of it is left at about 0.1: 100 of 1000, and some 3240 seconds
    // to recover before the boost shortens them.
    const float whole = StrengthNow(*ship, captain.time()) * (1 - part);
    ship->CurHp = std::uint32_t(float(ship->MaxHp) * whole);
    ship->RecoverStartTime = std::uint32_t(captain.time());
    ship->RecoverEndTime =
        ship->RecoverStartTime + Lowered(captain, Boost::Recovery, std::uint32_t(kSeconds * (1 - whole)));
  }
}
static TFightRole ShownOf(Side& side, std::uint32_t grid, const std::string& reader) {
  // One team stands for the whole side: the first captain's, else the first of the computer's,
  // else the pirates. IsMe is thus set only for the captain whose team is shown, not for the
  // others in his rally.
  if (side.own.empty()) return side.others.empty() ? Pirates(grid) : FighterOf(*side.others[0]);
  TFightRole fighter = FighterOf(side.own[0].captain, *side.own[0].team);
  fighter.IsMe = side.own[0].captain.role == reader;
  return fighter;
}
static PROTO_SOCIAL_SLG_WAR::TFightRole NameOf(Side& side, const TSLGWarRole& owner) {
  // The grid's owner gives the name only if the side has no teams at all.
  const TSLGWarRole he = !side.own.empty()      ? WarRoleOf(side.own[0].captain)
                         : !side.others.empty() ? *side.others[0]->RoleInfo
                                                : owner;
  return {.RoleName = he.Name, .RoleID = he.RoleID, .SLGCountryID = he.CountryID};
}
static void Report(Side& attackers, Side& defenders, const TGridInfo& grid, bool isTaken) {
  constexpr std::uint32_t kAttack = 1, kConquest = 4;
  // By role, so that a captain with several teams in the fight gets one record.
  std::map<std::string, Room> readers;
  for (const Side* side : {&attackers, &defenders})
    for (const auto& [captain, team] : side->own) readers.emplace(captain.role, captain);
  for (auto& [role, reader] : readers) {
    // Made anew for each reader, since the fight is remembered under a FightID in his own room and
    // IsMe depends on him.
    const TFightRecord record{.Attacker = NameOf(attackers, *grid.Owner),
                              .Defender = NameOf(defenders, *grid.Owner),
                              .FightID = RememberFight(reader, ShownOf(attackers, grid.GridID, role),
                                                       ShownOf(defenders, grid.GridID, role), isTaken),
                              .time = std::uint32_t(reader.time()),
                              .GridID = grid.GridID,
                              .Winner = isTaken ? 1u : 2u,
                              .FightType = isTaken ? kConquest : kAttack};
    // Kept before anything is sent, as defenders are told the whole list and must find this fight
    // in it.
    reader.Kept(SCM_SLGWAR_FIGHT_RECORD_LIST).FightRecords.push_back(record);
    const bool hasAttacked = AnyOf(attackers.own, [&](const auto& one) { return one.captain.role == role; });
    if (hasAttacked)
      reader.Send(SCM_SLGWAR_FIGHT_RECORD_APPEND, {.FightRecord = record});   // he is told how it ended
    else
      reader.Tell(SCM_SLGWAR_FIGHT_RECORD_LIST);
  }
}
static void TellWarReports(Room& captain) { captain.Tell(SCM_SLGWAR_FIGHT_RECORD_LIST); }

// True: the place is taken, and nobody is left there.
static bool Storm(Room& war, Side& attackers, const TGridInfo& grid) {
  constexpr float kLoser = 0.8f, kWinner = 0.4f;   // what they lose at most
  constexpr std::uint32_t kMerit = 10;             // for each level of the place
  constexpr std::uint32_t kWatersLost = 54;        // a letter
  Side defenders = SideOf(war, grid.MapTeamID, true);
  const bool isFree = defenders.own.empty() && defenders.others.empty();
  const int attack = StrengthOfSide(attackers);
  int defence = isFree ? StrengthOf(Pirates(grid.GridID)) : StrengthOfSide(defenders);
  // Halved in whole numbers: 501 becomes 250, and an attack of 250 then takes the place, as a draw
  // goes to the attackers.
  if (war.Number(kWallGone, grid.GridID) > war.time()) defence /= 2;
  const bool isTaken = attack >= defence;
  Report(attackers, defenders, grid, isTaken);
  // How close it was, from 0 to 1. With 300 against 400 it is 0.75, so the winners lose 0.4 * 0.75
  // = 0.3 of their strength, while losers lose 0.8 however it went. The 1 guards against two sides
  // of strength 0.
  const float even = float(std::min(attack, defence)) / float(std::max({attack, defence, 1}));
  const auto place = FindMetaData<StdSLGWarMap>(int(grid.GridID));
  for (Side* side : {&attackers, &defenders}) {
    // Attackers win if the place is taken, defenders if it isn't.
    const bool hasWon = (side == &attackers) == isTaken;
    for (auto& [captain, team] : side->own) {
      Damage(captain, *team, hasWon ? kWinner * even : kLoser);
      if (!hasWon) GoHome(captain, team);
      if (!hasWon && side == &defenders) WriteLetter(captain, kWatersLost, {ToText(grid.GridID)});
      if (hasWon) {
        TellTeam(captain, team);
        // For each team that has won, defenders too: a captain with two teams at a place of level
        // 3 earns 30 twice.
        EarnMerit(captain, kMerit * std::uint32_t(place ? place->Level : 1));
      }
    }
  }
  return isTaken;
}

static void Settle(Room& war, TGridInfo grid, const TMovingTeamDetail& march, List<OwnTeam>& teams, bool isConquest) {
  // Needs at least one team. The first to arrive at a place of his own country where nobody is
  // stationed becomes its owner as well, but its OccupyTime stays, so no new protection begins.
  if (isConquest || ToText(grid.MapTeamID).empty()) {
    // The owner's income is counted from here; an older time would pay him for a time when he
    // didn't hold the place.
    teams[0].captain.Number(kHeldSince, grid.GridID) = war.time();
    grid.Owner = WarRoleOf(teams[0].captain);
    grid.MapTeamID = march.MapTeamID;
    if (isConquest) {
      // The beaten garrison is gone, so counting starts again. Reinforcements add to it: 2 teams
      // and 3 more make 5.
      grid.TeamNum = 0;
      grid.CountryID = march.CountryID;
      grid.OccupyTime = std::uint32_t(war.time());
    }
  }
  grid.TeamNum += std::uint32_t(teams.size());
  ChangeGrid(war, grid, isConquest);
  TellLookers(war, SCM_SLGWAR_STATIONED_TEAM_APPEND, {.GridID = grid.GridID, .MapTeamID = grid.MapTeamID});
  for (auto& [captain, team] : teams) {
    team->Status = kStationed;
    team->GridID = grid.GridID;
    // The grid's id, not the march's: whoever joins a garrison takes over its id, and by that id
    // SideOf finds all defenders later.
    team->MapTeamID = grid.MapTeamID;
    team->RewardTime = std::uint32_t(war.time());
    TellTeam(captain, team);
  }
}

const Answer kWarReports{CSM_SLGWAR_FIGHT_RECORD_LIST, TellWarReports};
}

void standin::ArriveForCaptains(Room& war, const TMovingTeamDetail& march) {
  using namespace war_fights;
  Side side = SideOf(war, march.MapTeamID, false);
  CallBack(war, march.MapTeamID);
  ForgetRally(war, march.MapTeamID);
  // The grid as it is on arrival; it may have changed hands since the march set out.
  const TGridInfo grid = GridOf(war, march.TargetGridID);
  const bool isConquest = grid.CountryID != march.CountryID;
  const bool isTooLate = isConquest && (march.Action != kAttack || IsProtected(war, grid));   // somebody came first
  // The fee comes back unless a fight follows, whatever the end of that fight.
  EndRallyFee(war, march.MapTeamID, isTooLate || !isConquest);
  // After a lost Storm nothing is left to do, as it has sent the attackers home. Settle gets the
  // grid read afresh, since defenders may have left it meanwhile.
  if (isTooLate)
    for (auto& [captain, team] : side.own) GoHome(captain, team);
  else if (!isConquest || Storm(war, side, grid))
    Settle(war, GridOf(war, grid.GridID), march, side.own, isConquest);
}
bool standin::HoldsOut(Room& war, const TMovingTeamDetail& march) {
  using namespace war_fights;
  Side attackers = SideOf(war, march.MapTeamID, false);
  TGridInfo grid = GridOf(war, march.TargetGridID);
  if (Storm(war, attackers, grid)) return false;
  // The defenders have won and stay, so the copy from before the fight still holds; only its count
  // of defences rises.
  ++grid.DefendNum;
  ChangeGrid(war, grid, false);
  return true;
}
