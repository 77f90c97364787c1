/*
 * Keeps a battle's mines from their laying to their end. Rack requests and skills both lead to
 * Add, which numbers a mine, stores it in the map by unit and tells the clients. Step looks round
 * the mines that carry damage and passes those with an enemy in reach to GoOff, which also sets
 * off their cable mates. EachSecond serves the mines whose damage is 0: they mark enemies and are
 * taken away after a while. A sailing mine goes where its owner's client reports it, within what
 * OnMoved allows for the time since laying.
 */
#include "tools/standin/servers/battle/parts/mines.h"

#include "battle/skills/skill_types.h"
#include "battle/weapons/mine_types.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/craft_moves.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr float kBlast = 7.5f, kHears = 15;      // units round it
constexpr float kSails = 120, kMineSpeed = 12;   // units, and a second
constexpr std::uint32_t kFirstMine = 5000;
// Counts the mines lying at one time, not those laid so far. Add drops a mine beyond it without a
// word, and there is room again once one is gone.
constexpr std::size_t kMostMines = 200;

const Words kMines{{CM_MINE_ATTACK, &Mines::OnRack}, {CM_MINE_MOVE, &Mines::OnMoved}};
const SkillRows kMineSkills{
    {ST_QuZhuVarWaterBombSkill, OnPress(&Mines::LayAstern)},
    {ST_QuZhuSpyWaterBombSkill,
     OnPress(CM_SKILL_DETECTIVE_MINE_ATTACK, &Mines::OnSkill<TCM_SKILL_DETECTIVE_MINE_ATTACK>)},
    {ST_QuZhuChainWaterBombSkill,
     OnPress(CM_SKILL_DETONATE_MINE_ATTACK, &Mines::OnSkill<TCM_SKILL_DETONATE_MINE_ATTACK>)},
    {ST_CamouflageWaterBombSkill, OnPress(CM_SKILL_PRETEND_MINE, &Mines::OnSkill<TCM_SKILL_PRETEND_MINE>)},
    {ST_JNSDZSkill, OnPress(CM_SKILL_BUOY_MINE, &Mines::OnSkill<TCM_SKILL_BUOY_MINE>)},
    {ST_MoveWaterBombSkill, OnPress(CM_SKILL_DETECTIVE_MINE_ATTACK, &Mines::SendOff<TCM_SKILL_DETECTIVE_MINE_ATTACK>),
     AtStart(&Mines::TellRange)}};

namespace {
struct Habit {   // of the mines that a skill lays
  EBulletMineType type = eBulletMineDetective;
  int count = 1;
  bool listens = false;
};
}
// A mine from a rack holds a SeaSkill without a number, which comes here as type -1. A skill that
// isn't listed gets the defaults of Habit: one mine that does damage.
static Habit HabitOf(const SeaSkill& skill) {
  switch (skill.Type()) {
    case -1: return {.type = eBulletMineNormal};
    case ST_QuZhuVarWaterBombSkill:
    case ST_CatelinaWaterBombSkill: return {.count = 3};
    case ST_QuZhuSpyWaterBombSkill: return {.count = 3, .listens = true};
    case ST_QuZhuChainWaterBombSkill: return {.type = eDetectionDetective, .count = 5};
    case ST_JNSDZSkill: return {.type = eDetectionBuoy, .listens = true};
    case ST_CamouflageWaterBombSkill: return {.type = eBulletMinPretend};
    case ST_MoveWaterBombSkill: return {.type = eBulletMineMove};
    default: return {};
  }
}

// How they come there

void Mines::OnRack(Ship& ship, const TCM_MINE_ATTACK& ask) {
  // Slot and kind must both match, so a request that names the slot of some other weapon lays
  // nothing. Damage comes from the ship's own figures, not from the request.
  for (const Weapon& weapon : ship.figures.weapons)
    if (weapon.slot == int(ask.EquipSlot) && weapon.kind == kMine)
      for (auto& mine : ask.Shells)
        if (IsPlace(mine->StartPosition))
          Add({.owner = ship.index, .place = At(mine->StartPosition), .damage = weapon.damage});
}

void Mines::Lay(Ship& ship, glm::vec2 place, const SeaSkill& skill) {   // abreast
  constexpr float kApart = 6;
  const Habit habit = HabitOf(skill);
  const glm::vec2 bow = Ahead2(ship.heading), abeam{bow.y, -bow.x};
  const bool isCable = skill.Type() == ST_QuZhuChainWaterBombSkill;
  // The row is centred on the place: three mines lie at -6, 0 and 6 units abeam, five from -12 to
  // 12. Add raises mLaid for each mine laid, and taking i away again gives them all one cable:
  // with 10 laid before, 5010, then 5011 - 1, and so on. That is the unit of the first.
  for (int i = 0; i < habit.count; ++i)
    Add({.owner = ship.index,
         .place = place + abeam * (kApart * (float(i) - float(habit.count - 1) / 2)),
         .damage = habit.listens ? 0 : skill.Figure(),
         .skill = skill,
         .cable = isCable ? kFirstMine + mLaid - std::uint32_t(i) : 0});
}
void Mines::LayAstern(Ship& ship, SeaSkill& skill) {
  Lay(ship, ship.place - Ahead2(ship.heading) * (ship.figures.length / 2), skill);
}

void Mines::SendOff(Ship& ship, SeaSkill& skill, glm::vec2 aim) {
  // The touch of heading matters when the aim is the ship's own place: the vector would be zero,
  // and normalising it gives no number. The mine then sails straight ahead.
  const glm::vec2 way = glm::normalize(aim - ship.place + Ahead2(ship.heading) * 0.01f);
  // The aim gives just the direction. One 30 units off still sets an end 120 units away, and
  // OnMoved counts on that full distance.
  Add({.owner = ship.index,
       .place = ship.place,
       .end = ship.place + way * kSails,
       .damage = skill.Figure(),
       .skill = skill});
}
void Mines::TellRange(Ship& ship, SeaSkill& skill) {
  Tell(SM_SKILL_MOVE_MINE_INFO,
       {.time = Now(), .unitindex = ship.index, .skill_stdid = skill.id, .range = kSails * 100, .speed = kMineSpeed});
}

// What captains see of them

TSM_INIT_MINE Mines::NewsOf(std::uint32_t unit, const Mine& mine) const {
  constexpr float kScale = 20;   // of speeds in the message
  // The same split by damage as in Step and EachSecond, so clients are told the reach that the
  // server tests: 7.5 units for a blast, 15 for a listener.
  const float reach = mine.damage > 0 ? kBlast : kHears;
  return {
      .ShipIndex = mine.owner,
      .UnitIndex = unit,
      .props = {TFightProp{.id = AtSea::DepthChargeRange, .value = int(reach * AtSea::DepthChargeRange.divisor)}},
      .type = HabitOf(mine.skill).type,
      .skill_id = mine.skill.id,
      .Shell_info = PROTO_ARENA_LOGIC::ShellInfo{.StartPosition = Place{mine.place}, .AttackPosition = Place{mine.end}},
      .speed = kMineSpeed * kScale};
}
// The owner must be a ship that mSea can find, since the pointer is used unchecked. Units aren't
// used twice, because mLaid only grows, even when mines are gone.
void Mines::Add(const Mine& mine) {
  if (mMines.size() >= kMostMines) return;
  const std::uint32_t unit = kFirstMine + mLaid++;
  ++mSea.Find(mine.owner)->deeds[EReportField_MineAtk];
  mMines[unit] = mine;
  // Set on the stored copy, so callers needn't fill it in. OnMoved derives the distance sailed
  // from it, and EachSecond the age of a listener.
  mMines[unit].laid = mSea.now;
  Tell(SM_INIT_MINE, NewsOf(unit, mine));
  Tell(SM_APPEAR, {.Index = unit, .Position = Place{mine.place}});
}
void Mines::Show(const SeaCaptain& captain) {
  for (const auto& [unit, mine] : mMines) {
    mBattle.TellOne(captain, SM_INIT_MINE, NewsOf(unit, mine));
    mBattle.TellOne(captain, SM_APPEAR, {.Index = unit, .Position = Place{mine.place}});
  }
}

// Its owner's client sails it, no faster than it can.
void Mines::OnMoved(Ship& ship, const TCM_MINE_MOVE& move) {
  constexpr float kLeeway = 10;
  const auto mine = mMines.find(move.Index);
  const glm::vec2 place{move.current_x, move.current_z};
  // One test of the sum covers both coordinates: if either is infinite or not a number, so is the
  // sum.
  if (mine == mMines.end() || mine->second.owner != ship.index || !std::isfinite(place.x + place.y)) return;
  // Five seconds after laying a mine can have sailed 12 * 5 = 60 units, so its end must still be
  // at least 120 - 60 - 10 = 50 units away. A report nearer to the end than that is dropped and
  // the old place stays.
  const float sailed = std::min(kMineSpeed * float(mSea.now - mine->second.laid), kSails);
  if (glm::distance(place, mine->second.end) < kSails - sailed - kLeeway) return;
  mine->second.place = place;
  auto told = PassedOn<TSM_MINE_MOVE>(move, Now());
  told.WarshipIndex = ship.index;
  told.UnitIndex = move.Index;
  told.isstop = move.isstop;
  Tell(SM_MINE_MOVE, told, ship.index);
}

// Who comes near

List<Ship*> Mines::EnemiesAt(const Mine& mine, float reach) {
  const int camp = mSea.Find(mine.owner)->camp;
  // Dived ships are out of reach for other mines; listeners and this one skill's mines find them
  // too.
  const bool isDeep = mine.damage == 0 || mine.skill.Type() == ST_QuZhuVarWaterBombSkill;
  List<Ship*> enemies;
  for (Ship& ship : mSea.ships)
    if (ship.camp != camp && ship.IsAfloat() && (isDeep || !ship.isDived) &&
        glm::distance(ship.place, mine.place) < reach)
      enemies.push_back(&ship);
  return enemies;
}

// The mine leaves the map before anyone is harmed, so a second call for the same unit finds
// nothing and returns. The extracted node keeps it alive for the rest of the method.
void Mines::GoOff(std::uint32_t unit) {
  const auto found = mMines.extract(unit);
  if (!found) return;
  const Mine& mine = found.mapped();
  Ship& owner = *mSea.Find(mine.owner);
  Tell(SM_SETOFF_MINE, {.UnitIndex = unit});
  for (Ship* ship : EnemiesAt(mine, kBlast)) {
    ++owner.deeds[EReportField_MineHit];
    mBattle.Harm({*ship, &owner, mine.damage * (1 + owner.Gain(AtSea::MineDamage)), kMine});
  }
  if (!mine.cable) return;
  // Walks a copy, as the nested calls take mines out of mMines. With five on a cable the first
  // call reaches the other four; by the time the calls return, units still in older copies are
  // gone from the map, which ends the recursion.
  for (const auto& [other, next] : std::map(mMines))
    if (next.cable == mine.cable) GoOff(other);
}

void Mines::Clear(Ship& by, const std::function<bool(glm::vec2)>& isHit) {
  for (const auto& [unit, mine] : std::map(mMines))
    if (mSea.Find(mine.owner)->camp != by.camp && isHit(mine.place)) {
      GoOff(unit);
      Note(by, HitNews::MineCleared);
    }
}

void Mines::Step(float) {
  // Units are gathered first, because GoOff changes the map that the loop walks. A touched mine
  // that went off with its cable mate is skipped by GoOff itself.
  List<std::uint32_t> touched;
  for (const auto& [unit, mine] : mMines)
    if (mine.damage > 0 && !EnemiesAt(mine, kBlast).empty()) touched.push_back(unit);
  for (const std::uint32_t unit : touched) GoOff(unit);
}

// An enemy who stays within reach is marked anew every second. A listener of 90 seconds still
// marks once more, then goes without a blast; the copy lets it be erased inside the loop.
void Mines::EachSecond() {               // those that listen
  constexpr std::uint32_t kMarked = 9;   // StdBuffer
  constexpr double kListens = 90;
  for (const auto& [unit, mine] : std::map(mMines)) {
    if (mine.damage > 0) continue;
    for (Ship* ship : EnemiesAt(mine, kHears)) Give(*ship, kMarked, *mSea.Find(mine.owner));
    if (mSea.now < mine.laid + kListens) continue;
    mMines.erase(unit);
    Tell(SM_UNINIT_MINE, {.UnitIndex = unit});
  }
}
}
