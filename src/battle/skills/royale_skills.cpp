/*
 * Sorts the skills found in a battle into those to use and those that help by themselves, and
 * decides which offered ones a ship should take. Both decisions rest on rows of
 * StdDiamondBattleSkill and on a Held, which HeldBy fills from the ship's skill manager except for
 * onBar; the caller has to set that before asking. WorthTaking picks without the player, and
 * WhyNot gives the reason against a single skill. They share the tests for exclusion and for a
 * higher level, but nothing is stored between calls.
 */
#include "battle/skills/royale_skills.h"

#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "tables/StdDiamondBattleSkill.h"
#include "tables/StdSkill.h"

using Found = Row<StdDiamondBattleSkill>;
constexpr int kPassive = 1;   // InitiativePassive

static Found RowOf(int id) { return FindMetaData<StdDiamondBattleSkill>(id); }

bool RoyaleSkills::IsPassive(const SkillBase& skill) {
  // The row decides if there is one. Only skills without a row are judged by their type, and then
  // just those whose source is this kind of battle.
  if (const Found row = RowOf(skill.Id())) return row->InitiativePassive == kPassive;
  const int type = skill.SkillInfo()->skill_type;   // 2: the player fires it
  return skill.Skill_Source() == ESkillSource_Pubg && (type == 1 || type == 3 || type == 4);
}
RoyaleSkills::Held RoyaleSkills::HeldBy(ShipController& ship) {
  Held held;
  SkillManager& skills = ship.ASkillManager();
  for (int i = 0; i < skills.GetSkillCount(); ++i) {
    const auto skill = skills.GetSkillByIndex(i);
    if (skill && RowOf(skill->Id())) (IsPassive(*skill) ? held.passive : held.active).push_back(skill->Id());
  }
  return held;
}
// Two groups give slot 2, three give 2 as well, and four give 3.
int RoyaleSkills::FirstSlot(int groups) { return groups > 2 ? groups - 1 : groups; }   // the third stands elsewhere

static bool IsExcluded(const Found& row, const List<int>& held) {
  return held.Contains(row->AginstSkillId_1) || held.Contains(row->AginstSkillId_2);
}
// A group of 0 or less means no relation, so two such rows are never levels of one skill. An equal
// level isn't better.
static bool IsBetter(const Found& row, int held) {   // a higher level of the same
  const Found other = RowOf(held);
  return other && other->GroupId > 0 && other->GroupId == row->GroupId && row->Level > other->Level;
}

List<std::uint32_t> RoyaleSkills::WorthTaking(const List<std::uint32_t>& offered, const Held& held) {
  // The index is a bool: 0 holds those to use, 1 those that help.
  List<Found> kinds[2];   // to use, to help
  for (const std::uint32_t id : offered)
    if (const Found row = RowOf(int(id))) kinds[row->InitiativePassive == kPassive].push_back(row);
  List<std::uint32_t> taken;
  const auto take = [&](const Found& row) {
    if (!taken.Contains(std::uint32_t(row->Id))) taken.push_back(std::uint32_t(row->Id));
  };
  for (const bool isPassive : {true, false}) {   // as long as there is room for all
    const List<int>& own = isPassive ? held.passive : held.active;
    // It is all or nothing for each kind. With 3 places taken and 2 offered, 5 is more than 4 and
    // the whole kind is passed over, though one would fit.
    if (held.PlacesTaken(isPassive) + kinds[isPassive].size() > kOfEachKind) continue;
    // A skill that can be composed may be taken although it is held, unless a held one excludes
    // it. One that can't be composed only must not be held yet.
    for (const Found& row : kinds[isPassive])
      if (row->IfCompose ? !IsExcluded(row, own) : !own.Contains(row->Id)) take(row);
  }
  // The later rounds are for a ship without room: they run only if nothing was taken so far, so
  // joining and upgrading never mix with plain taking.
  if (!taken.empty()) return taken;
  for (const bool isPassive : {true, false})   // two alike become one
    for (const Found& row : kinds[isPassive])
      if (row->IfCompose && (isPassive ? held.passive : held.active).Contains(row->Id)) take(row);
  if (!taken.empty()) return taken;
  for (const bool isPassive : {true, false})
    for (const int own : isPassive ? held.passive : held.active) {
      // For each held skill the highest level on offer wins: held 1 with 2 and 3 offered takes 3.
      // Two held skills may choose the same row, which take adds once.
      Found best;
      for (const Found& row : kinds[isPassive])
        if (IsBetter(row, own) && (!best || row->Level > best->Level)) best = row;
      if (best) take(best);
    }
  return taken;
}

const char* RoyaleSkills::WhyNot(std::uint32_t skill, const Held& held) {
  const Found row = RowOf(int(skill));
  if (!row) return nullptr;
  const bool isPassive = row->InitiativePassive == kPassive;
  const List<int>& own = isPassive ? held.passive : held.active;
  // Exclusion comes first and holds even for skills that could be joined or upgraded.
  if (IsExcluded(row, own)) return "ID_DiamondBattle_HaveSameKindSkill";
  const bool isHeld = own.Contains(row->Id);
  if (isHeld && !row->IfCompose) return "ID_DiamondBattle_HaveSkill";
  const bool isUpgrade = std::ranges::any_of(own, [&](int other) { return IsBetter(row, other); });
  // Joining and upgrading need no free place, so a full kind refuses only what would be new.
  if (isHeld || isUpgrade || held.PlacesTaken(isPassive) < kOfEachKind) return nullptr;
  return isPassive ? "ID_DiamondBattle_PassiveFull" : "ID_DiamondBattle_InitiativeFull";
}
