// A night among ghosts: after a while some ships turn, and whoever is sunk joins them. They sink for a moment only. The
// others have won when one of them sees the dawn.
#include "battle/control/fight_flags.h"
#include "battle/skills/skill_types.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "tables/StdGhostMatchRules.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;
using namespace WARSHIP;

namespace standin {
constexpr int kLiving = 1, kUndead = 2;   // camps
constexpr std::uint32_t kSalvage = 70046;
constexpr float kSalvageReach = 30;                                                              // units
constexpr double kDawnIsNear = 30;                                                               // seconds
// Values run on from the last one given: kUntilDawn is 1252, kJoined 1253 and kDawn 1256, while
// 1254 is left out.
enum Tip : std::uint32_t { kWaking = 1251, kUntilDawn, kJoined, kFriendTurned = 1255, kDawn };   // StdPveDialog

namespace {
// Prepare finds the rules in this mode alone, and the battle's hooks here do nothing without them,
// so the part can sit in battles of other kinds. Camps carry the whole state of the game:
// everybody starts among the living, Turn moves a ship over, and nothing here moves her back.
class Ghosts : public Part {
 public:
  using Part::Part;
  void Prepare() override;
  void Show(const SeaCaptain& captain) override;
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;
  void OnHarm(Blow& blow) override;
  void OnSunk(Ship& victim, Ship*) override;
  void OnRaised(Ship& ship) override;
  // Before the first ones turn there is just one camp, so the living being alone is no reason to
  // end. With the undead as the last camp it says false.
  bool GoesOn(int last) override { return mRules && last == kLiving; }   // there will be others
  int Winner(bool isTimeUp) override;
  void Salvage(Ship& ship, SeaSkill& skill, const TCM_SKILL_GHOULS_USE& ask);
  void TellReach(Ship& ship, SeaSkill& skill);

 private:
  void Turn(Ship& ship);
  void ShowTip(Tip tip, int camp = 0) { Tell(SM_ADJUST_ENV_VALUE, {.type = Dialog, .id = tip}, 0, camp); }
  static TSM_UPDATE_ZOMBIE NewsOf(const Ship& ghost) {
    return {.RoleIndex = ghost.index, .ZombieType = 1, .CampID = std::uint32_t(ghost.camp)};
  }
  Row<StdGhostMatchRules> mRules;   // none: nobody turns
  bool mIsAwake = false, mIsNearDawn = false;
  // By ship index. A ship that sinks anew is taken out again in OnSunk, as she is then a new
  // wreck.
  std::set<std::uint32_t> mSalvaged;   // wrecks, that yield nothing more
};
const SkillRows kGhosts{
    {ST_EatCorpseSkill, OnPress(CM_SKILL_GHOULS_USE, &Ghosts::Salvage), AtStart(&Ghosts::TellReach)}};
}

void Ghosts::Prepare() {
  if (mBattle.wishes.mode != emBattleType_Zombie) return;
  constexpr int kNightLasts = 420;   // seconds
  mRules = EveryRow<StdGhostMatchRules>()[0];
  // Only the usual length is replaced; a battle that was asked for with another length keeps it.
  if (mBattle.wishes.seconds == kUsualSeconds) mBattle.wishes.seconds = kNightLasts;
  mSea.refuge.radius = mSea.waters.Size();
  for (Ship& ship : mSea.ships) ship.camp = kLiving;
}

void Ghosts::Show(const SeaCaptain& captain) {
  for (const Ship& ship : mSea.ships)
    if (mRules && ship.camp == kUndead) mBattle.TellOne(captain, SM_UPDATE_ZOMBIE, NewsOf(ship));
}
// Rules count in milliseconds, clients get seconds: a countdown of 60000 goes out as 60. Once the
// ghosts are awake there is nothing left to count down to.
void Ghosts::TellState(const SeaCaptain& captain) {
  if (mRules && !mIsAwake)
    mBattle.TellOne(captain, SM_ADJUST_ENV_VALUE, {.type = ZombieTimes, .id = std::uint32_t(mRules->Countdown / 1000)});
}

void Ghosts::Turn(Ship& ship) {
  if (SeaCaptain* captain = mBattle.CaptainOf(ship.index))
    mBattle.TellOne(*captain, SM_ADJUST_ENV_VALUE, {.type = Dialog, .id = kJoined});
  // The camp has to change before NewsOf, which copies it into the message.
  ship.camp = kUndead;
  ship.isHunter = true;
  ship.mind = {};
  Tell(SM_UPDATE_ZOMBIE, NewsOf(ship));
  ShowTip(kFriendTurned, kLiving);
  Skills& skills = mBattle.The<Skills>();
  skills.Add(ship, {.id = kSalvage});
  // Find is dereferenced unchecked: it relies on Add, just above, having put the skill there.
  skills.TellState(ship, *skills.Find(ship, kSalvage));
}

void Ghosts::EachSecond() {
  if (!mRules) return;
  const double left = mBattle.wishes.seconds - mBattle.Lasted();
  // The exchange comes last, so the flag is set only when the time has come, and the tip is shown
  // once. In a night of 420 seconds that is after 390. A negative rest is raised to 0, since it
  // could not be converted to an unsigned number.
  if (left < kDawnIsNear && !std::exchange(mIsNearDawn, true))
    Tell(SM_ADJUST_ENV_VALUE, {.type = TimeTips, .id = kUntilDawn, .param = std::uint32_t(std::max(left, 0.))});
  // Here too the order counts: were the exchange first, the first call would set the flag and
  // nobody would ever wake.
  if (mBattle.Lasted() < mRules->Countdown / 1000. || std::exchange(mIsAwake, true)) return;
  ShowTip(kWaking);
  // Pointers are shuffled, not the ships, which stay where they are in the sea's list. Taking the
  // first ones of the shuffled list gives random ships and none twice.
  List<Ship*> all;
  for (Ship& ship : mSea.ships) all.push_back(&ship);
  std::shuffle(all.begin(), all.end(), mSea.random);
  for (int i = 0; i < mRules->GhostAmount; ++i) Turn(*all[std::size_t(i)]);
}

void Ghosts::OnHarm(Blow& blow) {   // they are few, and fear nothing
  constexpr float kTougher = 0.8f, kStronger = 1;
  // Fire and leaks do their full damage to ghosts as well. Of other blows a ghost takes four
  // fifths: 1000 becomes 800. What ghosts deal stays as it is while kStronger is 1. A blow may
  // come from nobody, so by is tested first.
  if (!mRules || blow.kind == kBurns || blow.kind == kLeaks) return;
  if (blow.victim.camp == kUndead) blow.damage *= kTougher;
  if (blow.by && blow.by->camp == kUndead) blow.damage *= kStronger;
}
void Ghosts::OnSunk(Ship& victim, Ship*) {
  if (!mRules) return;
  mSalvaged.erase(victim.index);
  const auto rest = std::uint32_t(mRules->DamageCountdown / 1000);
  // Sunk 100 seconds into the battle with a rest of 10, she is given the present time plus 110;
  // less the 100 that clients take off, 10 seconds from now remain. The camp is left alone here,
  // as a sunk ship turns only in OnRaised.
  Tell(SM_ZOMBIE_DOWN_CD,   // clients take off how long the battle has lasted
       {.RoleIndex = victim.index, .CD = std::uint32_t(mBattle.unixTime() + std::int64_t(mBattle.Lasted())) + rest});
}
void Ghosts::OnRaised(Ship& ship) {
  // A ghost that comes up again is already in the other camp and isn't turned a second time.
  if (mRules && ship.camp == kLiving) Turn(ship);
}

int Ghosts::Winner(bool isTimeUp) {
  // 0 names no winner. Before the time is up this part never names one, however many have turned.
  if (!mRules || !isTimeUp) return 0;
  ShowTip(kDawn);
  return std::ranges::any_of(mSea.ships, [](const Ship& ship) { return ship.camp == kLiving && ship.IsAfloat(); })
             ? kLiving
             : kUndead;
}

// Wrecks mend them, each once

void Ghosts::TellReach(Ship& ship, SeaSkill& skill) {
  // Clients get the reach in hundredths of a unit: 30 becomes 3000.
  Tell(SM_SKILL_GHOULS_INFO,
       {.time = Now(), .skill_stdid = skill.id, .unitindex = ship.index, .radii = kSalvageReach * 100});
}
void Ghosts::Salvage(Ship& ship, SeaSkill& skill, const TCM_SKILL_GHOULS_USE& ask) {
  constexpr float kMended = 1000, kMore = 60;   // hit points, as its text says
  const Ship* wreck = mSea.Find(ask.target_index);
  if (!wreck || wreck->IsAfloat() || glm::distance(wreck->place, ship.place) > kSalvageReach) return;
  // The wreck is noted only after the checks above, so a press from too far away doesn't use it
  // up. A second try at the same wreck ends here.
  if (!mSalvaged.insert(wreck->index).second) return;
  // Mend takes a share of the whole, hence the division. At level 3 it is 1000 + 60 * 2 = 1120
  // points, which for a ship of 40000 is 0.028.
  mBattle.Mend(ship, (kMended + kMore * float(skill.level - 1)) / ship.figures.hitPoints);
  Tell(SM_PROP_CHANGE, {.UnitIndex = wreck->index, .flags = {TFightFlag{.id = kBeanEaten, .value = true}}});
}
}
