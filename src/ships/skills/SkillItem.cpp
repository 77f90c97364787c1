// Draws a skill as the player has it.
#include "ships/skills/SkillItem.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/skill_growth.h"
#include "data/global/ships/skill_runes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "ships/skills/SkillUILogic.h"
#include "tables/StdRunes.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdSkill.h"
#include "ui/framework/touch.h"

// Draws one skill's card and answers touches on it. Show reads the player's state into a
// PlayerSkill, from which ShowGrowth and ShowSlot draw their parts. It also keeps the id, which
// ShowSlot and OnClick use, so a card must be shown before it can open its skill.
void SkillItem::Init() { AddPressCallback(mRoot, {this, &SkillItem::OnPress}); }

void SkillItem::Show(int skillId) {
  const PlayerSkill skill(mSkillId = skillId);
  const bool isLearnt = bool(skill.data), isLocked = skill.IsLocked();
  mIcon->path = PathManager::GetSkillIconPath(skill.used->icon);
  mIcon->color = isLearnt ? Colour4() : Colour4{0.35f, 0.35f, 0.35f, 1};
  mIconBG->spriteName = skill.rune ? "jn_wek" : skill.IsActive() ? "技能_种类1" : "技能_种类2";
  mName->text = Format("[{0}]{1}[-]", isLocked ? "a0b4c8" : "ffffff", skill.used->name);
  mLock.SetActive(isLocked);
  // A skill that isn't learnt but is still locked gets the learn button without this sign.
  mCanLearn.SetActive(!isLearnt && !isLocked);
  mLearnButton.SetActive(!isLearnt);
  mRedPoint.SetActive(CanRankUp(skill));
  ShowGrowth(skill);
  ShowSlot(skill);
}
void SkillItem::ShowGrowth(const PlayerSkill& skill) {
  // A rune in the slot hides rank and level, even of a learnt skill.
  mGrowth.SetActive(skill.data && !skill.rune);
  mRank->spriteName = GameUtil::GetWeaponRankSprite(skill.Rank(), 1);
  mLevel->text = Format("{0}{1}", Localise("ID_Level"), skill.Level());
}

void ShowSlotStars(GUIGrid<SlotStar>& grid, int stars) {
  constexpr int kPlaces = 5;
  grid.Fill(kPlaces, [stars](SlotStar& star, int i) {
    // Stars above five turn places into the first sprite from the left: 7 stars give two of it and
    // three of the second; 3 stars give three of the second and two of the last.
    star.mSprite->spriteName = i < stars - kPlaces ? "jn_hx" : i < stars ? "jn_hx-05" : "jn_ax";
  });
}

void SkillItem::ShowSlot(const PlayerSkill& skill) {
  const auto runes = GetRunesSkill(mSkillId);
  // Glows when a finished skill has no slot yet and its row says that runes are open.
  mSlotGlow.SetActive(!skill.slot && skill.IsComplete() && runes && runes->IfOpen == 1);
  mRuneGlow.SetActive(bool(skill.rune));
  mSubscript.SetActive(bool(skill.rune));
  if (skill.rune) mSubscript->spriteName = GameUtil::GetRunesUbscriptToString(skill.rune->RunesUbscript);
  mStars.SetActive(bool(skill.slot));
  if (skill.slot) ShowSlotStars(mStars, int(skill.slot->SlotStar));
}

void ExplainSkill(int skillId, SceneObject& pressed, bool isPressed) {
  constexpr int kLines = 9;
  const PlayerSkill skill(skillId);
  // Letting go comes here as well, and so does an id without a skill; both take the tip away.
  if (!isPressed || !skill) return HideBattleTip();
  const std::string cooldown = skill.Cooldown();
  ShowBattleTip({.Desc = Format("[b]{0}[/b]  [DE6D47]{1}[-]\n{2}{3}{4}", skill.used->name, skill.Kind(), skill.About(),
                                cooldown.empty() ? "" : "\n", cooldown),
                 .MaxLines = kLines},
                &pressed);
}
void SkillItem::OnClick() { Owner<SkillUILogic>().OpenSkill(mSkillId); }
