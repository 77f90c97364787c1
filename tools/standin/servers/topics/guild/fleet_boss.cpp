// The beast that a fleet hunts. Its members fire at it day and night; with each layer that falls, all who fought there
// have a box waiting, and the fleet's stores grow.
#include "core/lookups/report_fields.h"
#include "data/global/records.h"
#include "data/tables/hunts.h"
#include "data/tables/queries.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdFleetBossLayerAward.h"
#include "tables/StdFleetBossRandom.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/guild/hunters.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/works.h"
using namespace PROTO_FLEET_BOSS;

namespace standin {
// Runs a fleet's hunt as a chain of layers: damage from played battles and from members whom
// nobody plays comes together in Hit, which lowers the beast's points and calls Fall when they run
// out. The beast and the damage lists live in the fleet's room, while each captain's box lives in
// his own. BeastOf makes the beast when it is first needed, so other code should reach it that
// way. A waiting box bars its owner from fighting until he opens it. Each morning starts a new
// hunting day, and the damage tally is cleared when its contest ends.
constexpr std::uint32_t kHuntTime = 24 * 60 * 60;   // seconds: a day
enum Box { None, Waiting, Taken };                  // TSM_BOSS_AWARD_INFO.award

// The row is used without a test, so the beast must already have its randst_id; BeastOf sees to
// that.
static const StdFleetBossRandom& RulesOf(const TSM_BOSS_UPDATE_HP& beast) {
  return *GetMetaData<StdFleetBossRandom>(int(beast.randst_id));
}
// The layer counts those that have fallen, so the points belong to the next one: with layer 4 the
// beast has the points of layer 5.
static std::uint32_t FullPoints(const TSM_BOSS_UPDATE_HP& beast) {
  return BossPoints(RulesOf(beast), int(beast.layer) + 1);
}
// Sends the contents of an unopened box and marks it as taken. It does nothing when no box is
// waiting, so it can be called before any change that would lose one.
void SendBoxAfter(Room& captain) {
  auto& last = captain.Kept(SM_BOSS_AWARD_INFO);
  const auto box = FindMetaData<StdFleetBossLayerAward>(int(last.awardidpre));
  if (!box || last.award != Waiting) return;
  last.award = Taken;
  SendAfter(captain, Summed(ItemsIn(box, "DailyAward_{0}", "DailyAwardCount_{0}")));
  captain.Tell(SM_BOSS_AWARD_INFO);
}
static void GiveBox(Room& captain, const TSM_BOSS_UPDATE_HP& beast) {   // there is place for one: the last follows him
  // This must come before the new box is written, which would otherwise replace the unopened one.
  SendBoxAfter(captain);
  captain.Kept(SM_BOSS_AWARD_INFO) = {.awardidpre = std::uint32_t(BoxOfLayer(RulesOf(beast), int(beast.layer))),
                                      .awardlayer = beast.layer,
                                      .award = Waiting};
  captain.Tell(SM_BOSS_AWARD_INFO);
}

// Declared ahead because BeastOf and Hit call each other.
static void Hit(Room& fleet, const std::string& role, std::uint32_t damage, std::uint32_t ship = 0);   // 0: any
static TSM_BOSS_UPDATE_HP& BeastOf(Room& fleet) {
  auto& beast = fleet.Kept(SM_BOSS_UPDATE_HP);
  // A randst_id of 0 means that the beast hasn't been made yet. It is set below before any Hit, so
  // the call back from there returns here at once.
  if (beast.randst_id) return beast;
  constexpr std::uint32_t kReached = 4, kFighters = 12;
  // A fleet at least a day old is given a hunt already under way, at layer 4 with boxes waiting. A
  // younger one starts at layer 0 with nothing done.
  const bool hasHunted = fleet.time() >= std::int64_t(InfoOf(fleet).create_time) + kHuntTime;
  beast = {.layer = hasHunted ? kReached : 0, .randst_id = 1};
  beast.hp = FullPoints(beast);
  if (!hasHunted) return beast;
  for (const std::string& role : PlayedMembers(fleet)) {   // yesterday's hunt
    Room his = fleet.To(role);
    GiveBox(his, beast);
  }
  const auto members = InfoOf(fleet).member;
  // Starts at 1, so the first member in the list has no hit and at most eleven others do. The
  // damage is 30500 for the first of them and 16000 for the second.
  for (std::uint32_t i = 1; i < std::min<std::uint32_t>(kFighters, std::uint32_t(members.size())); ++i)
    Hit(fleet, members[i]->role_id, 30000 / i + 500 * i);
  return beast;
}

static void Fall(Room& fleet, TSM_BOSS_UPDATE_HP& beast) {   // to the next layer
  // At the highest level the layer stays where it is, but the points are filled again and the
  // prizes are still given.
  beast.layer = std::min(beast.layer + 1, std::uint32_t(RulesOf(beast).HighestLevel));
  beast.hp = FullPoints(beast);
  // Boxes go to those in the damage list who are played. Hit enters the striker there before it
  // calls this, so whoever brings the layer down is included.
  for (const auto& fighter : fleet.Kept(SM_BOSS_PERSONAL_INFO).info)
    if (fleet.roles().Contains(std::string(fighter->roleid))) {
      Room his = fleet.To(fighter->roleid);
      GiveBox(his, beast);
    }
  const auto box = FindMetaData<StdFleetBossLayerAward>(BoxOfLayer(RulesOf(beast), int(beast.layer)));
  if (!box) return;
  const auto goods = GetPropertyList<std::int32_t>(box, "SeasonAward_"),
             counts = GetPropertyList<std::int32_t>(box, "SeasonAwardCount_");
  // The goods stand in numbered columns, and the first empty one ends the list.
  for (std::size_t i = 0; i < goods.size() && goods[i] > 0; ++i) {
    InStore(fleet, std::uint32_t(goods[i])) += std::uint64_t(counts[i]);
    TellStore(fleet, std::uint32_t(goods[i]));
  }
}
static std::uint32_t AnyShip() {
  const auto ships = RowsWhere<StdWarship>([](const StdWarship& ship) { return ship.type <= 3 && ship.level == 4; });
  return std::uint32_t(Drawn(ships)->id);
}
// Counts one fight for the member and for the fleet, then takes the damage from the beast. A role
// that isn't in the fleet is ignored.
static void Hit(Room& fleet, const std::string& role, std::uint32_t damage, std::uint32_t ship) {
  const auto member = MemberOf(fleet, role);
  if (!member) return;
  auto& beast = BeastOf(fleet);
  auto& all = fleet.Kept(SM_BOSS_PERSONAL_INFO);
  auto& his = FindOrAdd(all.info, &TPERSONAINFO::roleid, {.roleid = role, .rolename = member->name});
  // A given ship replaces the one shown. Without one, the ship already listed stays, and one is
  // drawn just for a first entry.
  if (ship || !his.fleetbossshipid) his.fleetbossshipid = ship ? ship : AnyShip();
  his.fleetbossdamage += damage;
  ++his.fleetbossfightcount;
  all.fleetdamage += damage;
  // These totals stand in the member's own entry and outlast HuntAnew, which clears the tally
  // above.
  member->fleetbossdamagetotal += damage;
  ++member->fleetbossfightcounttotal;
  // Damage equal to the points left also brings the layer down. With 500 left, a hit of 800 counts
  // in full for the fighter, but the extra 300 isn't taken from the next layer.
  if (beast.hp > damage)
    beast.hp -= damage;
  else
    Fall(fleet, beast);
  TellFleet(fleet, SM_BOSS_UPDATE_HP, beast);
  TellFleet(fleet, SM_BOSS_PERSONAL_INFO, all);
}

static void TellPoints(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  room.Send(SM_BOSS_UPDATE_HP, BeastOf(fleet));
}
static void TellDamage(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  room.Send(SM_BOSS_PERSONAL_INFO, fleet.Kept(SM_BOSS_PERSONAL_INFO));
}
static std::uint32_t Today(Room& room) { return std::uint32_t(MorningOf(room.time())); }
static void BeginHunt(Room& room) {
  // A hunt lasts from morning to morning, and the next starts at the very second this one ends.
  const std::uint32_t today = Today(room), tomorrow = today + kHuntTime;
  if (IsInFleet(room))
    room.Send(SM_BOSS_UPDATE_STATE, {.state = eBOSSSTATE_OPEN,
                                     .starttime = today,
                                     .endtime = tomorrow,
                                     .awardtime = tomorrow,
                                     .starttimenext = tomorrow});
}
static void TellHunt(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  // Asked for first, as making the beast can also fill the damage list that is sent further down.
  const auto& beast = BeastOf(fleet);
  const std::uint32_t today = Today(room), tomorrow = today + kHuntTime;
  room.Send(SM_BOSS_PVE_INFO, {.instanceid = std::uint32_t(RulesOf(beast).InstanceId),
                               .bossid = beast.randst_id,
                               .hppercent = beast.hp,
                               .state = eBOSSSTATE_OPEN,
                               .starttime = today,
                               .endtime = tomorrow,
                               .awardtime = tomorrow,
                               .starttimenext = tomorrow,
                               .hpmax = FullPoints(beast)});
  room.Send(SM_BOSS_TEAM_INFO_SIMP, fleet.Kept(SM_BOSS_TEAM_INFO_SIMP));
  room.Tell(SM_BOSS_AWARD_INFO);
  TellDamage(room);
  room.Send(SM_BOSS_FIGHT_TEAM_INFO, fleet.Kept(SM_BOSS_FIGHT_TEAM_INFO));
}

static void OpenBox(Room& room) {
  auto& award = room.Kept(SM_BOSS_AWARD_INFO);
  const auto box = FindMetaData<StdFleetBossLayerAward>(int(award.awardidpre));
  if (!box || award.award != Waiting) return Refuse(room, PROTO_ERROR::eError_FleetBoss_awarded);
  // Marked before the goods are given, so a second request is refused. The begin and end messages
  // enclose what the box gives.
  award.award = Taken;
  room.Send(SM_BOSS_AWARD_BEGIN);
  GiveAll(room, box, "DailyAward_", "DailyAwardCount_");
  room.Send(SM_BOSS_AWARD_END);
  room.Tell(SM_BOSS_AWARD_INFO);
}

// Into battle

std::uint32_t WhyNoHunt(Room& room) {
  if (!IsInFleet(room)) return PROTO_ERROR::eError_Fleet_NotExistFleet;
  // A waiting box must be opened before the next fight; 0 means that nothing stands in the way.
  return room.Kept(SM_BOSS_AWARD_INFO).award == Waiting ? std::uint32_t(PROTO_ERROR::eError_FleetBoss_NoFightPre) : 0;
}
Mission HuntOf(Room& fleet) {
  const StdFleetBossRandom& rules = RulesOf(BeastOf(fleet));
  return {.fleets = {.enemies = {{.name = Localise(rules.Name), .ship = rules.WarShipID, .rank = 10}}, .isHunt = true},
          .mode = WARSHIP::emBattleType_FleetBoss,
          .kind = 17,   // EMatch_Type_FleetBoss
          .stage = std::uint32_t(rules.InstanceId),
          .prize = [](Room& home, PROTO_MATCH::TReportPlayer& entry, bool) {
            // This runs after the battle, when he may have left the fleet, so membership is asked
            // again and the fleet is looked up anew.
            if (!IsInFleet(home)) return;
            Room his = FleetOf(home);
            Hit(his, home.role, DeedIn(entry, EReportField_AtkOut), entry.Warship->StdWarShipID);
          }};
}

// Alone, with ships of his own

static void FightAlone(Room& room, const TCM_BOSS_ENTER_SINGLE& ask) {
  if (IsBoarding(room)) return;
  const auto& ships = room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  // The ship comes from the request, so it must be found among his own before it is used.
  if (!FindBy(ships, &PROTO_WARSHIP::TWarshipData::StdWarshipID, ask.shipid))
    return Refuse(room, PROTO_ERROR::eError_FleetBoss_NotHaveShip);
  // This also makes sure that he has a fleet, which the lines below need.
  if (const std::uint32_t error = WhyNoHunt(room)) return Refuse(room, error);
  Room fleet = FleetOf(room);
  Mission mission = HuntOf(fleet);
  mission.ship = int(ask.shipid);
  for (const auto& escort : ask.shipailist)
    mission.fleets.friends.push_back(OwnEscort(room, escort->shipid, escort->aiid));
  BeginMission(room, mission);
}

// Kept in the fleet's room, so the turns come at the same pace however many members are played.
const NumberName kNextFight{"next fight with the beast"};
// Members whom nobody plays take their turns.
static void FightWithFleet(Room& room) {
  if (!IsInFleet(room) || !room.isThere()) return;
  Room fleet = FleetOf(room);
  constexpr std::int64_t kFight = 15;   // seconds
  std::int64_t& next = fleet.Number(kNextFight);
  // The beast is read directly here, since BeastOf would make one; the turns wait until something
  // else has called for it.
  if (!fleet.Kept(SM_BOSS_UPDATE_HP).randst_id || room.time() < next) return;
  next = room.time() + kFight;
  auto& fighting = fleet.Kept(SM_BOSS_FIGHT_TEAM_INFO);
  // A fight is shown for one turn and strikes at the start of the next, for 2000 to 7999 points.
  if (!fighting.member.empty()) Hit(fleet, fighting.member[0]->roleid, 2000 + std::uint32_t(gChance() % 6000));
  fighting = {};
  const auto others = Where(InfoOf(fleet).member, [&](const auto& one) {
    return one->is_online && !fleet.roles().Contains(std::string(one->role_id));
  });
  // Two draws in three send a new fighter out; otherwise an empty team is told and the next turn
  // brings no hit.
  if (!others.empty() && gChance() % 3) {
    const auto& one = Drawn(others);
    fighting = {.teamid = one->role_id,
                .member = {PROTO_FLEET_BOSS::TMemberInfo{.roleid = one->role_id, .rolename = SpokenWithin(one->name)}}};
  }
  TellFleet(fleet, SM_BOSS_FIGHT_TEAM_INFO, fighting);
}

const Answers kFleetBoss{{CM_BOSS_INFO, TellHunt},
                         {CM_BOSS_UPDATE_HP, TellPoints},
                         {CM_BOSS_PERSONAL_INFO, TellDamage},
                         {CM_BOSS_GET_AWARD, OpenBox},
                         {CM_BOSS_ENTER_SINGLE, FightAlone}};
static std::uint64_t DamageOfFleet(Room& room, std::uint32_t) {
  if (!IsInFleet(room)) return 0;
  Room fleet = FleetOf(room);
  return fleet.Kept(SM_BOSS_PERSONAL_INFO).fleetdamage;
}
static std::int64_t EndOfHunt(Room& room) { return Today(room) + std::int64_t(kHuntTime); }
// Just the damage list and its sum are cleared. The beast keeps its layer and points, so the next
// hunt goes on where this one stopped.
static void HuntAnew(Room& room) {
  if (!IsInFleet(room)) return;
  Room fleet = FleetOf(room);
  fleet.Kept(SM_BOSS_PERSONAL_INFO) = {};
}
// The contest ranks by the fleet's damage, ends with the hunting day and then has the tally
// cleared for the next.
const Contests kHunters{{.type = PROTO_RANKING::eRankingType_FleetBoss_Damage,
                         .deed = DamageOfFleet,
                         .best = 12'000'000,
                         .end = EndOfHunt,
                         .letter = 16,
                         .whenOver = HuntAnew}};
// Reports when the next turn is due, from the number that FightWithFleet checks.
const Works kPause{[](Room& room, const Sooner& sooner) {
  if (IsInFleet(room)) sooner(FleetOf(room).Number(kNextFight));
}};
const Events kHunt{{EachSecond, FightWithFleet}, {EachMorning, BeginHunt}};
}
