// Raises a slot by a star.
#include "ships/runes/RunesSkillStarUpUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/cost.h"
#include "data/global/ships/skill_growth.h"
#include "data/global/ships/skill_runes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "tables/StdRunesSkill.h"
#include "tables/StdSkill.h"

// Shows the stars of a skill's slot, the cost of the next one and the rune inside, and asks the
// server for the rise. Set() starts anew with mGoParStarUp off, while Reflesh() only redraws. A
// click goes to Send(), by way of a dialog if the slot is empty, and ReceiveStar() handles the
// answer.
void RunesSkillStarUpUILogic::Set(int skillId) {
  mSkillId = skillId;
  mGoParStarUp.SetActive(false);
  Reflesh();
}

void RunesSkillStarUpUILogic::Reflesh() {
  const auto runes = GetRunesSkill(mSkillId);
  const PlayerSkill skill(mSkillId);
  if (!runes || !skill) return;
  // A skill without a slot counts as one with no stars.
  const int star = skill.slot ? int(skill.slot->SlotStar) : 0;
  const bool isFull = star >= GetRuneSetting(RuneSetting::MostStars);
  // The bill is for the star to come: at 2 stars it is that of star 3. At the limit it stays
  // empty, since there is no next star to look up.
  const auto bill = isFull ? List<CostItem>() : CostOfSlotStar(*runes, star + 1);
  mIcon->path = PathManager::GetSkillIconPath(skill.used->icon);
  ShowSlotStars(mStars, star);
  mCosts.Fill(bill.size(), [&](CostCell& cell, int i) { cell.Show(bill[i]); });
  mMaxLv.SetActive(isFull);
  mDesc.SetActive(!isFull);
  mBtnUp.SetActive(!isFull);
  mDetails->Show(Datas<SkillRunes>().EquipRunes(mSkillId), mSkillId);
}

// An empty slot may rise too, but hardly by intention.
void RunesSkillStarUpUILogic::ClickUp() {
  const auto runes = GetRunesSkill(mSkillId);
  if (!runes) return;
  if (Datas<SkillRunes>().EquipRunes(mSkillId)) return Send();
  ShowDialog(DialogData(Localise("ID_RunesSkill_23"), Localise("ID_RunesSkill_24"),
                        {this, &RunesSkillStarUpUILogic::Send}, Localise("ID_Cancel")));
}
void RunesSkillStarUpUILogic::Send() {
  // The message carries the id of the StdRunesSkill row, not mSkillId itself.
  if (const auto runes = GetRunesSkill(mSkillId)) SendSKILL_RUNES_SOLT_STAR_UP(std::uint32_t(runes->id));
}
void RunesSkillStarUpUILogic::ReceiveStar() {
  // Set() turns mGoParStarUp off and draws the new star; only then is it turned on again, so that
  // it starts afresh for each star.
  Set(mSkillId);
  UISoundPlayer::PlayUISound("RunesSkill_shengxing");
  mGoParStarUp.SetActive(true);
}
