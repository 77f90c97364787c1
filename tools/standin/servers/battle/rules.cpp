// Who is struck, and what becomes of it.
#include "battle/control/angles.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr double kSunk = 15, kMayCall = 5, kAssist = 30, kStreak = 20;
constexpr float kFanTakes = 0.6f;   // of a fresh ship's strength at most
constexpr double kFan = 5;          // seconds between the first and the last torpedo of a fan
constexpr std::uint32_t kFirstBlood = 999991;
constexpr int kPointsForSinking = 25;
constexpr int kBounty = 100;   // on each head, and what it rises by with each ship that he sinks

// Fire

void SeaBattle::FireAll() {
  for (Ship& ship : mSea.ships) {
    if (!ship.IsAfloat()) continue;
    if (ship.isSailed) {
      OrderSecondaryGuns(ship);
      continue;
    }
    LaunchAtWill(ship);
    const Salvo salvo = Fire(mSea, ship);
    if (!salvo.weapon) continue;
    ship.deeds[LinesOf(salvo.weapon->kind).shots] += int(salvo.shells.size());
    TSM_ATTACK attack{.UnitIndex = ship.index,
                      .EquipSlot = std::uint32_t(salvo.weapon->slot),
                      .Speed = salvo.weapon->speed,
                      .time = float(mSea.now)};
    for (const std::uint32_t id : salvo.shells) {
      const glm::vec2 aim = salvo.weapon->kind == kTorpedo ? salvo.aim : mSea.shells[id].aim;
      attack.Shells.push_back(
          ShellInfo{.UID = id,
                    .StartPosition = Coordinate3D{.px = ship.place.x, .py = 0.5f, .pz = ship.place.y},
                    .AttackPosition = Coordinate3D{.px = aim.x, .pz = aim.y}});
    }
    Tell(SM_ATTACK, attack);
  }
}

// A captain's client fires them when it is told to.
void SeaBattle::OrderSecondaryGuns(Ship& ship) {
  for (const Weapon& weapon : ship.figures.weapons) {
    if (weapon.kind != kSecondaryGun || mSea.now < ship.loaded[weapon.slot]) continue;
    const Ship* nearest = nullptr;
    float least = ship.figures.secondaryRange;
    for (const Ship& other : mSea.ships)
      if (const float far = glm::distance(other.place, ship.place);
          other.camp != ship.camp && other.IsAfloat() && far < least)
        nearest = &other, least = far;
    if (!nearest) return;
    ship.loaded[weapon.slot] = mSea.now + weapon.reload;
    Tell(SM_AUTO_FIRE,
         {.UnitIndex = ship.index, .EquipSlot = std::uint32_t(weapon.slot), .TargetIndex = nearest->index});
  }
}

// Captains' clients tell what strikes their ships.
void SeaBattle::JudgeShells(float seconds) {
  constexpr double kLateNews = 3;
  List<std::pair<std::uint32_t, Ship*>> struck;
  for (auto& [id, shell] : mSea.shells) {
    const bool isTested = shell.isJudged && (shell.kind == kTorpedo || mSea.now >= shell.ends);
    if (!isTested) continue;
    if (mSea.now >= shell.ends) shell.isJudged = false;   // for the last time
    for (Ship& ship : mSea.ships) {
      const bool isTarget = ship.camp != mSea.Find(shell.shooter)->camp && !ship.isSailed && ship.IsAfloat();
      if (!isTarget || !Strikes(mSea, shell, ship, seconds)) continue;
      struck.push_back({id, &ship});
      break;
    }
  }
  for (const auto& [id, ship] : struck) Strike(*ship, id);
  std::erase_if(mSea.shells, [&](const auto& entry) { return mSea.now > entry.second.ends + kLateNews; });
}

// Hits

static float OfFan(Ship& victim, double now, float damage) {   // a healthy ship outlives one
  if (now > victim.fanBegan + kFan) victim.fanBegan = now, victim.fanTook = 0;
  const float left = kFanTakes * victim.figures.hitPoints - victim.fanTook;
  damage = std::min(damage, std::max(left, 1.f));
  return victim.fanTook += damage, damage;
}

void SeaBattle::Strike(Ship& victim, std::uint32_t id) {
  const Shell shell = mSea.shells[id];
  mSea.shells.erase(id);
  Ship& by = *mSea.Find(shell.shooter);
  if (victim.camp == by.camp || !victim.IsAfloat() || victim.Gain(kIsProtected) >= 1) return;
  int effects = 0;
  float damage =
      shell.damage * (1 + by.Gain(kHitsHarder)) * (1 - victim.Gain(kIsProtected)) * mSea.Random(0.85f, 1.15f);
  const bool pierces = shell.kind == kTorpedo || shell.pierces > victim.figures.armour * mSea.Random(0.5f, 1.2f);
  if (!pierces) damage /= 4;
  if (pierces && mSea.Random(0, 1) < 0.08f) damage *= 1.6f, effects = emDamageEffect_CRITICALSTRIKE;
  const int weapon = shell.isDropped ? int(kTorpedoPlane) : shell.kind;
  ++by.deeds[LinesOf(weapon).hits], by.deeds[EReportField_Scabbing] += pierces,
      by.deeds[EReportField_Crit] += effects != 0;
  if (SeaCaptain* captain = CaptainOf(by.index); captain && pierces)
    TellOne(*captain, SM_BEATTACK, {.BulletType = std::uint32_t(shell.kind)});
  else if (captain)
    TellOne(*captain, SM_ATTACK_MISS, {.UnitIndex = victim.index, .miss_index = by.index});
  if (shell.kind == kTorpedo) damage = OfFan(victim, mSea.now, damage);
  Harm(victim, &by, damage, effects, id, weapon);
  if (!victim.IsAfloat()) return;
  if (shell.kind == kTorpedo && mSea.Random(0, 1) < 0.5f)
    Give(victim, kLeak, by.index), ++by.deeds[EReportField_BuffWater];
  if (shell.kind != kTorpedo && mSea.Random(0, 1) < 0.04f)
    Give(victim, kFire, by.index), ++by.deeds[EReportField_BuffFire];
  if (by.curse) Give(victim, std::exchange(by.curse, 0), by.index);
}

void SeaBattle::Harm(Ship& victim, Ship* by, float damage, int effects, std::uint32_t shell, int kind) {
  const float done = std::min(std::max(std::round(damage), 1.f), victim.hitPoints);
  victim.hitPoints -= done;
  victim.struck = mSea.now;
  victim.deeds[LinesOf(kind).taken] += int(done), victim.deeds[EReportField_DecHP] += int(done);
  if (by) {
    by->deeds[LinesOf(kind).done] += int(done), by->deeds[EReportField_AtkOut] += int(done);
    by->hasNews = true, victim.hitters[by->index] = mSea.now;
  }
  Tell(SM_DAMAGE, {.Index = victim.index,
                   .hp = std::uint32_t(victim.hitPoints),
                   .Damage = std::uint32_t(done),
                   .DamageEffect = std::uint32_t(effects),
                   .Sourceindex = by ? by->index : 0,
                   .ShellUID = shell});
  if (!victim.IsAfloat()) Sink(victim, by, kind);
}

// Sinking and coming back

void SeaBattle::Sink(Ship& victim, Ship* by, int kind) {
  victim.back = mSea.now + kSunk, victim.called = mSea.now + kMayCall;
  victim.speed = 0, victim.streak = 0, victim.unbroken = 0, victim.curse = 0, ++victim.deeds[EReportField_Die];
  Tell(SM_DIE, {.Index = victim.index, .BeKilledIndex = by ? by->index : 0, .BulletType = std::uint32_t(kind)});
  EndBuffs(victim);
  if (SeaCaptain* captain = CaptainOf(victim.index); captain && !IsToTheEnd())
    TellOne(*captain, SM_RELIVE_CD, {.time = std::uint32_t(kMayCall), .ForceTime = std::uint32_t(kSunk)});
  for (const auto& [index, when] : std::exchange(victim.hitters, {}))
    if (Ship* helper = mSea.Find(index); helper && helper != by && mSea.now - when < kAssist)
      ++helper->deeds[EReportField_Assist], helper->hasNews = true;
  if (!by) return;
  ++by->deeds[EReportField_AtkKill], by->hasNews = true;
  mPoints[by->camp] += kPointsForSinking;
  if (wishes.mode == WARSHIP::emBattleType_Bounty) PayBounty(victim, *by);
  by->streak = mSea.now - std::exchange(by->lastKill, mSea.now) < kStreak ? by->streak + 1 : 1;
  const bool isFirst = !std::exchange(mHasBlood, true);
  by->deeds[EReportField_KillFirst] += isFirst;
  if (++by->unbroken >= 3 && by->unbroken <= 7) ++by->deeds[EReportField_KillUntilDie3 + by->unbroken - 3];
  by->deeds[EReportField_KillDouble] += by->streak == 2, by->deeds[EReportField_KillThird] += by->streak == 3;
  if (isFirst || by->streak > 1)
    Tell(SM_NOTICE, {.TemplateId = kFirstBlood + (isFirst ? 0 : std::min(by->streak, 3) - 1), .UnitIndex = by->index});
}

void SeaBattle::PayBounty(Ship& victim, Ship& by) {
  mBounties[by.camp] += kBounty + std::exchange(victim.bounty, 0), by.bounty += kBounty;
  for (const Ship* ship : {&victim, &by}) Tell(SM_BOUNTY, BountyOn(*ship));
}
TSM_BOUNTY SeaBattle::BountyOn(const Ship& ship) const {
  return {.Index = ship.index,
          .ContinuousKill = std::uint32_t(ship.unbroken),
          .BountyValue = std::uint32_t(kBounty + ship.bounty)};
}

void SeaBattle::Raise(Ship& ship) {
  ship.place = ship.start, ship.heading = ship.startHeading;
  ship.hitPoints = ship.figures.hitPoints, ship.mind = {};
  Tell(SM_RESET_POSITION, {.Index = ship.index,
                           .position_x = ship.place.x,
                           .position_z = ship.place.y,
                           .Orientation = std::uint32_t(ship.heading)});
  Tell(SM_RELIVE, {.Index = ship.index});
  const auto whole = std::uint32_t(ship.hitPoints);
  Tell(SM_INC_HP, {.Index = ship.index, .hp = whole, .incValue = whole});
  Give(ship, kSafe, ship.index);
  for (auto& [key, flight] : mFlights)   // she has new aircraft, too
    for (auto& [slot, plane] : flight.planes)
      if (key.first == ship.index) plane.back = mSea.now;
}

// Flags and points

// One takes it, the others help; later they defend it.
void SeaBattle::CountFlag(const FlagZone& flag, bool isTaken) {
  int line = isTaken ? EReportField_GetFlag : EReportField_DefenseFlag;
  for (Ship& ship : mSea.ships) {
    if (ship.camp != flag.owner || !ship.IsAfloat() || glm::distance(ship.place, flag.centre) >= FlagZone::kRange)
      continue;
    ++ship.deeds[line];
    if (isTaken) line = EReportField_HelpGetFlag;
  }
}

void SeaBattle::WatchFlags(float seconds) {
  for (std::size_t i = 0; i < mSea.flags.size(); ++i) {
    FlagZone& flag = mSea.flags[i];
    const auto unit = kFirstFlag + std::uint32_t(i);
    std::set<int> camps;
    for (const Ship& ship : mSea.ships)
      if (ship.IsAfloat() && glm::distance(ship.place, flag.centre) < FlagZone::kRange) camps.insert(ship.camp);
    const auto before = std::tuple(flag.taker, flag.isContested, flag.stage);
    const bool isTaken = flag.Pass(camps, seconds);
    if (isTaken || (flag.isContested && !std::get<1>(before))) CountFlag(flag, isTaken);
    if (isTaken)
      Tell(SM_FLAG_BELONG, {.UnitIndex = unit, .CampID = std::uint32_t(flag.owner)});
    else if (before == std::tuple(flag.taker, flag.isContested, flag.stage))
      continue;
    else if (flag.stages)
      Tell(SM_FLAG_UPDATE_MULTISTAGE, {.UnitIndex = unit,
                                       .suspended = flag.isContested || !flag.taker,
                                       .progress = std::uint32_t(flag.taken * 1000),
                                       .stage = std::uint32_t(flag.stage),
                                       .CampID = std::uint32_t(flag.taker)});
    else
      Tell(SM_FLAG_UPDATE, {.UnitIndex = unit,
                            .suspended = flag.isContested || !flag.taker,
                            .CampID = std::uint32_t(flag.taker),
                            .progress = std::uint32_t(flag.taken * 1000)});
  }
}

// Who is nearest has found her.
void SeaBattle::CountSightings() {   // each second
  for (Ship& ship : mSea.ships) {
    const bool wasKnown = std::exchange(ship.isKnown, ship.IsAfloat() && mSea.IsSeen(ship));
    if (wasKnown || !ship.isKnown) continue;
    Ship* finder = nullptr;
    for (Ship& other : mSea.ships)
      if (other.camp != ship.camp && other.IsAfloat() &&
          (!finder || glm::distance(other.place, ship.place) < glm::distance(finder->place, ship.place)))
        finder = &other;
    if (finder) ++finder->deeds[EReportField_Lighting];
  }
}

void SeaBattle::CountPoints() {
  for (const FlagZone& flag : mSea.flags)
    if (flag.owner) ++mPoints[flag.owner];
  for (const int camp : {1, 2})
    Tell(SM_CAMP_REPORT_UPDATE,
         {.CampID = std::uint32_t(camp),
          .Report = {PROTO_ARENA_LOGIC::TReportField{.ID = EReportField_DeathModeValue,
                                                     .Value = std::min(mPoints[camp], kPointsToWin)},
                     PROTO_ARENA_LOGIC::TReportField{.ID = EReportField_Bounty, .Value = mBounties[camp]}}});
}

static Ref<PROTO_ARENA_LOGIC::TReportField> Line(Ship& ship, int field) {
  return PROTO_ARENA_LOGIC::TReportField{.ID = std::uint32_t(field), .Value = ship.deeds[field]};
}
void SeaBattle::ReportDeeds() {
  for (Ship& ship : mSea.ships)
    if (std::exchange(ship.hasNews, false))
      Tell(SM_REPORT_UPDATE, {.RoleIndex = ship.index,
                              .Report = {Line(ship, EReportField_AtkKill), Line(ship, EReportField_AtkOut),
                                         Line(ship, EReportField_Assist)}});
}

int SeaBattle::WinnerOnTime() const {
  if (IsToTheEnd() || wishes.mode == WARSHIP::emBattleType_FlagDefine) return 2;   // who attacks has taken too long
  const int* worth = wishes.mode == WARSHIP::emBattleType_Bounty ? mBounties : mPoints;
  return worth[1] >= worth[2] ? 1 : 2;
}

int SeaBattle::LastAfloat() const {   // the only side that has ships left; 0: there are several
  int last = 0;
  for (const Ship& ship : mSea.ships)
    if (ship.IsAfloat() && ship.camp != last && std::exchange(last, ship.camp)) return 0;
  return last ? last : 1;
}

int SeaBattle::Winner() const {
  for (const FlagZone& flag : mSea.flags)
    if (flag.stages && flag.stage == flag.stages) return flag.owner;
  for (const Ship& ship : mSea.ships)
    if (ship.IsMainTower() && !ship.IsAfloat()) return 3 - ship.camp;
  if (const int last = LastAfloat()) return last;
  if (mIsOfRivals && !mSea.ships[0].IsAfloat()) return 2;   // their captain is out: he reads how far he came
  for (const int camp : {1, 2}) {
    const bool hasPoints = mPoints[camp] >= kPointsToWin && mPoints[camp] >= mPoints[3 - camp];
    if (mBounties[camp] >= kBountyToWin || (!IsToTheEnd() && hasPoints)) return camp;
  }
  return 0;
}
}
