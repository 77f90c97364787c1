// Commanders' skills that have to be earned: by hits, or by what enemies leave when they sink.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Three hits make a charge and five charges a storm, so 15 hits in all.
constexpr std::uint32_t kHitsForCharge = 3, kCharges = 5, kHitsForStorm = kHitsForCharge * kCharges;
constexpr std::uint32_t kMostLayers = 5, kSoulsForUse = 2, kMostSouls = 6;
constexpr std::uint32_t kMostImproved = 2, kLevelsBetter = 5;   // times, of each skill; each time

namespace {
// All three skills keep their counts in one Merit for each ship. Hits and sinkings add to it,
// Allows compares it with the price, the pressed skill pays, and a Tell method reports what is
// left.
class EarnedSkills : public Part {
 public:
  using Part::Part;
  void Release(Ship& ship, SeaSkill& skill);
  void Promote(Ship& ship, SeaSkill& skill, const TCM_SKILL_PROMOTE&);
  void Improve(Ship& ship, SeaSkill& promotion, const TCM_SKILL_EVOLUTION_SKILL_INFO& ask);
  void CallSpirit(Ship& ship, SeaSkill& skill);
  void TellStorm(Ship& ship, SeaSkill& skill);
  void TellMerit(Ship& ship, SeaSkill& skill);
  void TellImproved(Ship& ship, SeaSkill& promotion);
  void TellSouls(Ship& ship, SeaSkill& skill);
  bool Allows(Ship& ship, const SeaSkill& skill) override;
  void OnStruck(Ship& victim, Ship& by, int kind) override;
  void OnSunk(Ship& victim, Ship*) override;

 private:
  struct Merit {
    std::uint32_t hits = 0, layers = 0, souls = 0;
    // Promotions not yet spent on improving another skill. Promote adds to it and Improve takes
    // away.
    std::uint32_t mayImprove = 0;                      // skills
    std::map<std::uint32_t, std::uint32_t> improved;   // how often, by skill
  };
  std::map<std::uint32_t, Merit> mMerits;   // by ship
};
const SkillRows kEarnedSkills{
    {ST_MadoxSonSkill, OnPress(&EarnedSkills::Release), AtStart(&EarnedSkills::TellStorm)},
    {ST_PromoteSkill, OnPress(CM_SKILL_PROMOTE, &EarnedSkills::Promote), AtStart(&EarnedSkills::TellMerit)},
    {ST_RabbitArmysoulSkill, OnPress(&EarnedSkills::CallSpirit), AtStart(&EarnedSkills::TellSouls)}};
const SkillWords kImproved{{CM_SKILL_EVOLUTION_SKILL_INFO, &EarnedSkills::Improve}};
}

static std::uint32_t HitsForLayer(const SeaSkill& promotion) { return std::uint32_t(promotion.Value(1)); }

bool EarnedSkills::Allows(Ship& ship, const SeaSkill& skill) {
  // A ship not seen before gets an empty record here, so she starts with nothing earned.
  const Merit& merit = mMerits[ship.index];
  switch (skill.Type()) {
    case ST_MadoxSonSkill: return merit.hits >= kHitsForStorm;
    case ST_PromoteSkill: return merit.hits >= HitsForLayer(skill) && merit.layers < kMostLayers;
    case ST_RabbitArmysoulSkill: return merit.souls >= kSoulsForUse;
    default: return true;
  }
}

// Hits: guns that fire by themselves earn nothing.
void EarnedSkills::OnStruck(Ship&, Ship& by, int kind) {
  if (kind == kSecondaryGun) return;
  Skills& skills = mBattle.The<Skills>();
  SeaSkill *storm = skills.OfType(by, ST_MadoxSonSkill), *promotion = skills.OfType(by, ST_PromoteSkill);
  Merit& merit = mMerits[by.index];
  // Hits are stored up to a limit. A storm needs 15; a promotion can save for all layers still
  // open, so at 10 hits a layer with 2 layers reached, the limit is 30. The storm goes first if
  // she has both.
  const std::uint32_t most = storm       ? kHitsForStorm
                             : promotion ? HitsForLayer(*promotion) * (kMostLayers - merit.layers)
                                         : 0;
  // With neither skill the limit is 0 and this returns, so below promotion is not null whenever
  // storm is.
  if (merit.hits >= most) return;
  ++merit.hits;
  storm ? TellStorm(by, *storm) : TellMerit(by, *promotion);
}

void EarnedSkills::Release(Ship& ship, SeaSkill& skill) {
  // Cleared before the report, so that TellStorm shows no charges.
  mMerits[ship.index].hits = 0;
  mBattle.The<Skills>().Apply(ship, skill);
  TellStorm(ship, skill);
}
void EarnedSkills::TellStorm(Ship& ship, SeaSkill& skill) {
  // Whole charges only: 7 hits are shown as 7 / 3 = 2.
  Tell(SM_SKILL_COW_BEANS_INFO, {.time = Now(),
                                 .skill_stdid = skill.id,
                                 .CurBeans = mMerits[ship.index].hits / kHitsForCharge,
                                 .CostBeans = kCharges,
                                 .MaxBeans = kCharges,
                                 .UnitIndex = ship.index});
}

// Promotions last for the battle. A captain may take several at once.
void EarnedSkills::Promote(Ship& ship, SeaSkill& skill, const TCM_SKILL_PROMOTE&) {
  Merit& merit = mMerits[ship.index];
  // At 10 hits a layer, 27 hits raise her by 2 layers and leave 7 for the next. For a ship without
  // the storm skill, the limit in OnStruck keeps this within the layers still open.
  const std::uint32_t risen = merit.hits / HitsForLayer(skill);
  merit.layers += risen;
  merit.mayImprove += risen;
  merit.hits %= HitsForLayer(skill);
  Tell(SM_SKILL_FIRE, {.time = Now(), .skill_stdid = skill.id, .UnitIndex = ship.index});
  // Passes the total of layers, not just those gained now.
  mBattle.Change(ship, skill, int(merit.layers));
  TellMerit(ship, skill);
}
void EarnedSkills::TellMerit(Ship& ship, SeaSkill& skill) {
  const Merit& merit = mMerits[ship.index];
  Tell(SM_SKILL_PROMOTE_INFO, {.time = Now(),
                               .skill_stdid = skill.id,
                               .unCurLayers = merit.layers,
                               .unHitNum = merit.hits,
                               .unUseCD = std::uint32_t(std::max(skill.ready - mSea.now, 0.) * 1000),
                               .unUseMaxCD = std::uint32_t(skill.Takes() * 1000),
                               .UnitIndex = ship.index,
                               .unMaxLayers = kMostLayers});
  // Before the first promotion there is nothing to improve, so the list is left out.
  if (merit.layers) TellImproved(ship, skill);
}

// Each promotion improves the skill that he presses next.
void EarnedSkills::Improve(Ship& ship, SeaSkill& promotion, const TCM_SKILL_EVOLUTION_SKILL_INFO& ask) {
  Merit& merit = mMerits[ship.index];
  SeaSkill* skill = mBattle.The<Skills>().Find(ship, ask.Evo_Skill_Stdid);
  // The skill must be one she has and can fire, not the promotion itself, and a promotion must be
  // left to spend.
  if (!skill || skill == &promotion || !skill->IsFired() || !merit.mayImprove) return;
  std::uint32_t& times = merit.improved[skill->id];
  // A skill at its limit of 2 costs nothing: the promotion stays for another.
  if (times == kMostImproved) return;
  // Has to be read before the level rises, since the gain is the difference between Takes() at
  // both levels.
  const float before = skill->Takes();
  ++times;
  --merit.mayImprove;
  skill->level += kLevelsBetter;
  // Signed, because a shorter wait gives a negative change: from 30 to 27.5 seconds is -2500 ms.
  const auto sooner = std::int32_t(std::lround((skill->Takes() - before) * 1000));
  Tell(SM_SKILL_CHANGE_STD_CD, {.UnitIndex = ship.index, .skill_stdid = skill->id, .change_value = sooner});
  TellImproved(ship, promotion);
}
void EarnedSkills::TellImproved(Ship& ship, SeaSkill& promotion) {
  const Merit& merit = mMerits[ship.index];
  TSM_SKILL_EVOLUTION_SKILL_INFO news{.time = Now(), .skill_stdid = promotion.id, .unitindex = ship.index};
  for (const SeaSkill& skill : mBattle.The<Skills>().Of(ship)) {
    if (!skill.IsFired() || skill.id == promotion.id) continue;
    // Looks without adding, so skills never improved count 0 and get no entry.
    const auto found = merit.improved.find(skill.id);
    const std::uint32_t times = found == merit.improved.end() ? 0 : found->second;
    news.evoSkill.push_back(
        TMEvoSkill{.skill_stdid = skill.id, .evo_cnt = times, .is_can_evo = merit.mayImprove && times < kMostImproved});
  }
  Tell(SM_SKILL_EVOLUTION_SKILL_INFO, news);
}

// Souls: whoever sank them, all of the other side's commanders gain
void EarnedSkills::OnSunk(Ship& victim, Ship*) {
  mBattle.The<Skills>().ForEach(ST_RabbitArmysoulSkill, [&](Ship& ship, SeaSkill& skill) {
    std::uint32_t& souls = mMerits[ship.index].souls;
    // Only ships of another camp than the victim gain, and none beyond 6 souls. At the limit
    // nothing is sent either.
    if (ship.camp != victim.camp && souls < kMostSouls) {
      ++souls;
      TellSouls(ship, skill);
    }
  });
}
void EarnedSkills::CallSpirit(Ship& ship, SeaSkill& skill) {
  // Relies on Allows, which asks for at least 2 souls: the count is unsigned and would wrap round
  // below zero.
  mMerits[ship.index].souls -= kSoulsForUse;
  // Comes before TellSouls, which reads the buff for the time left.
  mBattle.The<Skills>().Apply(ship, skill);
  TellSouls(ship, skill);
}
void EarnedSkills::TellSouls(Ship& ship, SeaSkill& skill) {
  const auto buff = ship.buffs.find(skill.id);
  // No buff, or one that has run out, counts as 0 seconds left.
  const double left = buff == ship.buffs.end() ? 0 : std::max(buff->second.until - mSea.now, 0.);
  Tell(SM_SKILL_RABBIT_ARMYSOUL_INFO, {.time = Now(),
                                       .skill_stdid = skill.id,
                                       .CurSoul = mMerits[ship.index].souls,
                                       .CostSoul = kSoulsForUse,
                                       .MaxSoul = kMostSouls,
                                       .UnitIndex = ship.index,
                                       .active_time = std::uint32_t(left * 1000)});
}
}
