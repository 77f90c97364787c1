/*
 * Gathers the skills of the followed ship into one row of buttons that can't be used. SkillsOf
 * sorts them into groups and joins these in a fixed order, and Update compares the result with the
 * list shown last, so that buttons are bound again only after a change.
 */
#include "battle/hud/watching/WatchedSkills.h"

#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "tables/StdSkill.h"

using Skills = List<Weak<SkillBase>>;

static void Append(Skills& skills, const Skills& more) { skills.insert(skills.end(), more.begin(), more.end()); }

static bool IsHidden(const SkillBase& skill, bool isCoop) {
  constexpr int kHidden = 1;   // StdSkill.WatchShow
  // In coop only skills from the boss are hidden, and the table's WatchShow isn't asked.
  return isCoop ? skill.Skill_Source() == ESkillSource_Boss : skill.SkillInfo()->WatchShow == kHidden;
}

static Skills SkillsOf(ShipController& ship, bool isCoop) {
  SkillManager& skills = ship.ASkillManager();
  Skills own, helpers, others, commanders;
  Weak<SkillBase> equipment;
  bool hasSecondCommander = false;
  for (int i = 0; i < skills.GetSkillCount(); ++i) {
    const Weak<SkillBase> skill = skills.GetSkillByIndex(i);
    if (!skill || IsHidden(*skill, isCoop)) continue;
    // Such a skill is listed only while it has uses left. With none it is dropped here and doesn't
    // reach the groups below.
    if (!skill->IsCommonSkill() && skill->IsAfterCreate) {
      if (skill->Times >= 1) others.push_back(skill);
    } else if (skill->IsPlayerSkill()) {
      own.push_back(skill);
    } else if (skill->IsShipEquipSkill()) {
      own.push_back(skill);
      // Remembered apart, because the swap below empties own and must put it back.
      equipment = skill;
    } else if (skill->IsSpecialDevicesSkill()) {
      helpers.push_back(skill);
    } else if (skill->IsCommonderSkill() && !skill->bIsNotShowSkill()) {
      commanders.push_back(skill);
    } else {
      hasSecondCommander |= skill->IsCommonderTwoSkill();
    }
  }
  for (const auto& item : skills.GetArenaItemSkillSkills()) others.push_back(&*item);
  // Of several pet skills only the last is shown.
  if (!skills.GetPetSkills().empty()) helpers.push_back(&*skills.GetPetSkills().back());
  const Weak<SkillBase> commander = commanders.empty() ? nullptr : commanders.back();
  // With a second commander all commander skills are shown; otherwise, and always in coop, just
  // the last one.
  if (hasSecondCommander && !isCoop)
    Append(helpers, commanders);
  else if (commander)
    helpers.push_back(commander);
  if (commander && commander->IsAllRoundGodSkill()) {   // he has lent her others
    // Helpers stay, so the commander's own skill is still listed after the lent ones.
    own.clear();
    others.clear();
    for (const SkillSwapInfo& swap : skills.GetSwapSkillList())
      if (const auto lent = skills.GetSkillByID(swap.Dest)) own.push_back(lent);
    if (equipment) own.push_back(equipment);
  }
  if (BattleMode() != WARSHIP::emBattleType_MyCareer) Append(own, helpers);
  Append(own, others);
  return own;
}

void WatchedSkills::Update(bool isCoop) {
  const auto ship = PlayerShipController::GetActivePlayerController();
  const Skills skills = ship ? SkillsOf(*ship, isCoop) : Skills();
  // The new list is stored and the old one compared with it in one step, so a ship with the same
  // skills in the same order costs no refill.
  if (std::exchange(mShown, skills) != skills)
    mSkills.Fill(skills.size(), [&](BattleSkillButton& cell, int i) {
      cell.isOnlyShown = true;
      cell.BindSkill(skills[i]);
    });
  // Runs in each frame, refilled or not, so the buttons keep up with their skills.
  for (int i = 0; i < mSkills.Size(); ++i) mSkills[i].Update();
}
