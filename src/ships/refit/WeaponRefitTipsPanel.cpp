// Asks about a weapon's new properties.
#include "ships/refit/WeaponRefitTipsPanel.h"

#include "core/device/path_manager.h"
#include "core/lookups/ship_grades.h"
#include "data/global/ships/AWeapon.h"
#include "engine/lang/localise.h"
#include "tables/StdWeapon.h"
#include "ui/common/reminders.h"

// Fills the dialog from one question and runs its callback when the player agrees. Ask keeps the
// sign and the callback in members, because the clicks come later, when the question itself may be
// gone. With a target weapon the dialog shows her card; without one the score of the properties
// takes its place.
void WeaponRefitTipsPanel::Ask(const Question& question) {
  ShowUI();
  mSign = question.sign;
  mOk = question.ok;
  mTitle->text = Localise(question.title);
  mText->text = question.text;
  mDaily.SetActive(mSign);
  // Every question starts unticked, whatever was ticked in the one before.
  mToggle->SetQuietly(false);
  mScore->text = Localise("ID_StdWeaponChange_Score", RefitPointsOf(question.properties) / kRefitScore);
  ShowRefit(mPropertys, question.properties);
  const auto row = question.target ? question.target->GetStdWeapon() : Row<StdWeapon>();
  mCard.SetActive(bool(row));
  mScore.SetActive(!row);
  if (!row) return;
  mName->text = row->name;
  mLevel->text = Localise("ID_StdWeaponChange_UP", question.target->Level());
  mRank->spriteName = GameUtil::GetWeaponRankSprite(int(question.target->Rank()), row->weapon_star);
  mIcon->path = PathManager::GetItemIconPath(row->icon_id);
}

// Kept at once, whatever the answer will be.
void WeaponRefitTipsPanel::OnToggle() {
  if (mSign) SetOffToday(mSign, mToggle->Value());
}
void WeaponRefitTipsPanel::OnOkButton() {
  // Closed first, so that a callback which asks something further doesn't have its own question
  // closed again.
  Close();
  mOk();
}
