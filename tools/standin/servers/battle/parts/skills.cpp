/*
 * Brings a press from a client's message to the part that answers it. Rows made at namespace scope
 * fill one table by skill type; a press looks up the ship's skill, then its row, must pass Use,
 * and only then runs the row's call. Use is the gate: it checks uses and clock, asks every part,
 * spends, and then lets every part hear of it. Formations take a path of their own in OnFire,
 * since another skill pays for them. Prepare has to fill the lists of skills first, as presses,
 * clocks and news all work on them.
 */
#include "tools/standin/servers/battle/parts/skills.h"

#include "battle/skills/skill_types.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/PROTO_ARENA_WATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdBuffer.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/parts/flights.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Whose buff is all there is to them
const SkillRows kPlainSkills{{ST_CommonSkill, OnPress(&Skills::Apply)},
                             {ST_QianTingRefracteSkill, OnPress(&Skills::Apply)},
                             {ST_QianTingDisappearSkill, OnPress(&Skills::Apply)},
                             {ST_DivingCanUseSkill, OnPress(&Skills::Apply)},
                             {ST_PottwalPetSkill, OnPress()},
                             {ST_HangMuChangeQueueSkill, OnPress()}};
const Words kSkills{{CM_SKILL_FIRE, &Skills::OnFire}, {PROTO_ARENA_WATCH::CM_WATCH_PALYER_SKILL, &Skills::OnOnlooker}};

// The rows

static std::map<int, std::pair<OnPress, AtStart>>& AllRows() {
  // Rows are registered from several source files while static objects are built, in no fixed
  // order between files. A static inside the function exists from the first call on, whichever
  // file comes first.
  static std::map<int, std::pair<OnPress, AtStart>> rows;
  return rows;
}
SkillRow::SkillRow(int type, OnPress press, AtStart start) {
  // emplace leaves an existing row alone and reports false, so a doubled type shows at the
  // program's start and doesn't silently replace an answer.
  if (!AllRows().emplace(type, std::pair(std::move(press), std::move(start))).second)
    throw GameError(Format("two rows for skills of type {0}", type));
}
bool IsServed(int type) { return AllRows().contains(type); }

// The ship's skill is used, and its row says what that does.
static void Press(SeaBattle& battle, Ship& ship, std::uint32_t id, Command command, std::string_view body) {
  Skills& skills = battle.The<Skills>();
  SeaSkill* skill = skills.Find(ship, id);
  // A skill that she hasn't got is looked up as type -1, so no row may be made for that type.
  const auto row = AllRows().find(skill ? skill->Type() : -1);
  // A skill with a request of its own doesn't react to CM_SKILL_FIRE, nor the other way round.
  // Leaving here spends nothing and sends nothing.
  if (row == AllRows().end() || row->second.first.command != command) return;
  // Use has spent the press before the row's call runs. An answer that finds nothing to do has to
  // give the clock back itself, with SetReady.
  if (!skills.Use(ship, *skill)) return skills.Refuse(ship, *skill);
  if (command == CM_SKILL_FIRE) battle.Tell(SM_SKILL_FIRE, {.skill_stdid = id, .UnitIndex = ship.index});
  row->second.first.call(battle, ship, *skill, body);
}
Command OnPress::Fire() { return CM_SKILL_FIRE; }
void OnPress::AddPress(Command command, std::uint32_t (*idIn)(std::string_view body)) {
  static std::set<Command> known;
  // Rows of several types may share a command, but its handler is added once. Press then tells the
  // types apart by the skill that the body names.
  if (!known.insert(command).second) return;
  AddWord(command, [command, idIn](SeaBattle& battle, std::uint32_t index, std::string_view body) {
    if (Ship* ship = battle.AfloatShip(index)) Press(battle, *ship, idIn(body), command, body);
  });
}

// Formations are flown by another skill, which their rule names: it may be there in its master form.
static std::uint32_t FlownBy(std::uint32_t formation) {
  const auto rules = SeaSkill{.id = formation}.Rules();
  // The range holds only while the formation types stand next to each other in their enum. For
  // everything else the result is 0, and OnFire treats it as an ordinary press.
  const bool isFormation = rules && rules->type >= ST_HangMuBomberAirSwitchFormationSkill_1 &&
                           rules->type <= ST_HangMuTorpedoAirSwitchFormationSkill_2;
  return isFormation ? std::uint32_t(rules->propid1_par5) : 0;
}
void Skills::OnFire(Ship& ship, const TCM_SKILL_FIRE& press) {
  constexpr std::uint32_t kMaster = 100000;
  const std::uint32_t id = press.skill_stdid, flownBy = FlownBy(id);
  if (!flownBy) return Press(mBattle, ship, id, CM_SKILL_FIRE, "");
  SeaSkill* skill = Find(ship, flownBy);
  // If the rule names 5000, she may have 5000 or 105000; the plain form is looked for first.
  if (!skill) skill = Find(ship, flownBy + kMaster);
  const int formation = SeaSkill{.id = id}.Type();
  Flights& flights = mBattle.The<Flights>();
  const bool isFree = !flights.HasFormed(ship, formation);   // clients ask for the usual one at each take-off
  // While isFree holds, Use isn't called at all: no use is spent, no clock starts, and one that
  // still runs doesn't matter. The skill itself must be there in either case.
  if (!skill || (!isFree && !Use(ship, *skill))) return;
  Tell(SM_SKILL_FIRE, {.skill_stdid = id, .UnitIndex = ship.index});
  flights.Form(ship, formation);
}

// The skills of each ship

static float SoonerOn(const Ship& ship) { return std::clamp(ship.Gain(AtSea::SkillRecharge), 0.f, 0.5f); }

void Skills::Prepare() {
  for (const SeaCaptain& captain : mBattle.Captains()) {
    Ship* ship = mSea.Find(captain.index);
    if (!ship) continue;
    // A beginner's empty list stays empty; other captains without skills get the usual ones of
    // their ship.
    List<SeaSkill> skills = captain.skills.empty() && !captain.isBeginner ? UsualSkills(captain.ship) : captain.skills;
    // Wished skills replace the captain's list and skip both filters below, so they may include
    // types without a row.
    if (const auto& wished = mBattle.wishes.skills; !wished.empty()) {   // the scenario may answer to them itself
      skills.clear();
      for (const int id : wished) skills.push_back(WithUses({.id = std::uint32_t(id), .level = 10}));
    } else {
      // A skill that clients show but no row answers would be a dead button, so it goes before the
      // battle starts. Skills that aren't shown stay, row or not.
      std::erase_if(skills, [](const SeaSkill& skill) { return skill.IsShown() && !IsServed(skill.Type()); });
      if (mBattle.wishes.mode == WARSHIP::emBattleType_DiamondBattle)   // there one has to find them
        std::erase_if(skills, [](const SeaSkill& skill) {
          return skill.IsFired() && skill.Rules() && skill.Rules()->Skill_Source == ESkillSource_Skill;
        });
    }
    for (const SeaSkill& skill : skills)
      if (!skill.IsFired()) mBattle.Change(*ship, skill);   // it works all the time
    // Skills that work all the time may raise the recharge gain, so this comes after they have
    // been applied. It also has to come before the list is copied into mSkills.
    for (SeaSkill& skill : skills) skill.sooner = SoonerOn(*ship);
    mSkills[ship->index].assign(skills.begin(), skills.end());
  }
}

SeaSkill* Skills::Find(const Ship& ship, std::uint32_t id) {
  // The pointer leads into a std::list, so it stays good while other skills are added or removed,
  // until this one is removed. A ship that isn't known yet gets an empty list here.
  for (SeaSkill& skill : mSkills[ship.index])
    if (skill.id == id) return &skill;
  return nullptr;
}
SeaSkill* Skills::OfType(const Ship& ship, int type) {
  for (SeaSkill& skill : mSkills[ship.index])
    if (skill.Type() == type) return &skill;
  return nullptr;
}
// The ship is looked up anew for each skill, so a step that sinks her ends the calls for her. A
// step mustn't remove the skill it is given, because the loop goes on from it.
void Skills::ForEach(int type, const std::function<void(Ship&, SeaSkill&)>& step) {
  for (auto& [index, skills] : mSkills)
    for (SeaSkill& skill : skills)
      if (Ship* ship = mBattle.AfloatShip(index); ship && skill.Type() == type) step(*ship, skill);
}
void Skills::Add(Ship& ship, SeaSkill skill) {
  // If the new skill itself changes the recharge gain, EachSecond brings all her clocks into line
  // afterwards.
  skill.sooner = SoonerOn(ship);
  mSkills[ship.index].push_back(skill);
  if (!skill.IsFired()) mBattle.Change(ship, skill);
  Tell(SM_CREATE_SKILL, {.UnitIndex = ship.index, .skill_info = InfoOf(skill, mSea.now)});
}
void Skills::Remove(Ship& ship, std::uint32_t id) {
  // Pointers and references to the removed skill are void from here on.
  std::erase_if(mSkills[ship.index], [&](const SeaSkill& skill) { return skill.id == id; });
  // Kept so that TellState can repeat the removal to a captain who missed the message.
  mRemoved[ship.index].insert(id);
  if (ship.gifts.contains(id)) mBattle.Change(ship, {.id = id}, 0);
  Tell(SM_DELETE_SKILL, {.UnitIndex = ship.index, .skill_id = id});
}

bool Skills::Use(Ship& ship, SeaSkill& skill) {
  constexpr double kGrace = 0.5;   // the client's clock began before the press was heard
  // A skill ready at 100.0 may be pressed from 99.5 on.
  if (!skill.left || mSea.now + kGrace < skill.ready) return false;
  // All parts are asked before anything changes, so one refusal leaves clock and uses as they
  // were.
  for (Part* part : mBattle.Parts())
    if (!part->Allows(ship, skill)) return false;
  skill.ready = mSea.now + skill.Takes();
  if (skill.left != kWithoutEnd)
    Tell(SM_SKILL_COUNTLEFT, {.UnitIndex = ship.index, .skill_id = skill.id, .count_left = --skill.left});
  // Parts hear this after the use is spent and before the row's own call. Effects tied to a
  // skill's number, such as the shield, start here and need no row.
  for (Part* part : mBattle.Parts()) part->OnUsed(ship, skill);
  return true;
}
void Skills::Refuse(Ship& ship, const SeaSkill& skill) {   // his client has begun its clock anew, and counted a use
  const SeaCaptain* captain = mBattle.CaptainOf(ship.index);
  if (!captain) return;
  // The client is told how much of its new clock to strike off. With a clock of 60 seconds and 20
  // still to wait, that is 40 seconds, sent as 40000; once the skill is ready it is the whole
  // clock.
  const double passed = skill.Takes() - std::max(skill.ready - mSea.now, 0.);
  mBattle.TellOne(*captain, SM_SKILL_COOLDOWN, {.UnitIndex = ship.index, .id = skill.id, .Second = int(passed * 1000)});
  mBattle.TellOne(*captain, SM_SKILL_COUNTLEFT,
                  {.UnitIndex = ship.index, .skill_id = skill.id, .count_left = skill.left});
}
void Skills::SetReady(Ship& ship, SeaSkill& skill, double seconds) {
  // Taken before ready is overwritten, as the message carries the difference: 20 seconds to wait,
  // set to 0, are sent as 20000.
  const double sooner = skill.ready - (mSea.now + seconds);
  skill.ready = mSea.now + seconds;
  Tell(SM_SKILL_COOLDOWN, {.UnitIndex = ship.index, .id = skill.id, .Second = int(sooner * 1000)});
}

void Skills::EachSecond() {   // what she carries for a while may ready them sooner, too
  for (Ship& ship : mSea.ships)
    for (SeaSkill& skill : mSkills[ship.index]) {
      // Comparing floats for equality is enough, because the stored value came from the same
      // function and differs only when her gain does.
      if (skill.sooner == SoonerOn(ship)) continue;
      const float before = skill.Takes();
      skill.sooner = SoonerOn(ship);
      const float change = skill.Takes() - before;
      // If the clock goes from 60 to 54 seconds, a running one ends 6 sooner and clients get
      // -6000. On the way back they get 6000, but ready stays, and the longer clock counts from
      // the next use.
      skill.ready += std::min(change, 0.f);   // a clock that runs is never prolonged
      const auto milliseconds = std::int32_t(std::lround(change * 1000));
      Tell(SM_SKILL_CHANGE_STD_CD, {.UnitIndex = ship.index, .skill_stdid = skill.id, .change_value = milliseconds});
    }
}

void Skills::Apply(Ship& ship, SeaSkill& skill) {
  const auto buff = FindMetaData<StdBuffer>(int(skill.id));
  // A bad buff waits in mCurses for her next hit. Each ship has one place there, so a later curse
  // replaces one still waiting. A skill without a buff row does nothing here.
  if (buff && buff->bad)
    mCurses[ship.index] = skill;
  else if (buff)
    Give(ship, skill, ship);
}
void Skills::OnStruck(Ship& victim, Ship& by, int) {
  // extract takes the curse out as it is handed over, so only the first ship struck gets it.
  if (const auto curse = mCurses.extract(by.index)) Give(victim, curse.mapped(), by);
}

// What the server alone knows

void Skills::TellState(Ship& ship, SeaSkill& skill) {
  // A row without an AtStart holds an empty function, and calling that would throw.
  if (const auto row = AllRows().find(skill.Type()); row != AllRows().end() && row->second.second.call)
    row->second.second.call(mBattle, ship, skill);
}
void Skills::TellState(const SeaCaptain& captain) {
  Ship* ship = mSea.Find(captain.index);
  if (!ship) return;
  for (SeaSkill& skill : mSkills[ship->index]) TellState(*ship, skill);
  // A skill that was removed and given again is in her list, so its old removal isn't repeated.
  for (const std::uint32_t id : mRemoved[ship->index])   // perhaps while his line was lost
    if (!Find(*ship, id)) mBattle.TellOne(captain, SM_DELETE_SKILL, {.UnitIndex = ship->index, .skill_id = id});
}
void Skills::OnOnlooker(std::uint32_t, const PROTO_ARENA_WATCH::TCM_WATCH_PALYER_SKILL&) {
  for (const SeaCaptain& captain : mBattle.Captains())
    if (mBattle.IsRunning()) TellState(captain);   // else all hear it at the start
}

namespace {
struct Question {   // clients ask when the battle begins
  template <class Body>
  Question(ToServer<Body> command) {
    // Body follows from the command's type and serves only to read the skill's number. The answer
    // is the row's TellState, so asking spends nothing.
    AddWord(command, [](SeaBattle& battle, std::uint32_t index, std::string_view body) {
      Ship* ship = battle.AfloatShip(index);
      Skills& skills = battle.The<Skills>();
      SeaSkill* skill = ship ? skills.Find(*ship, OnPress::IdIn<Body>(body)) : nullptr;
      if (skill) skills.TellState(*ship, *skill);
    });
  }
};
const Question kQuestions[] = {CM_SKILL_SKY_BOMB_INFO,           CM_SKILL_SWAP_SKILL_INFO, CM_SKILL_USE_AB_INFO,
                               CM_SKILL_BUOY_MINE_INFO,          CM_SKILL_RALLY_FIRE_INFO, CM_SKILL_DEFEND_INFO,
                               CM_SKILL_GHOST_HUNTER_INFO,       CM_SKILL_PROMOTE_INFO,    CM_SKILL_COW_BEANS_INFO,
                               CM_SKILL_DETECTWARPLANE_INFO,     CM_SKILL_SPARE_HANGAR,    CM_SKILL_DELAY_FUSE_INFO,
                               CM_SKILL_SEACORDONOFF_INFO,       CM_SKILL_COW_STATE,       CM_SKILL_STEAL_SKILLSTATE,
                               CM_SKILL_SUBMARINE_WARPLANE_INFO, CM_SKILL_SUMMON_INFO};
}
}
