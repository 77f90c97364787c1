// Shows one step or many, with one price.
#include "ships/keepsakes/ExclusiveLevelSubUILogic.h"

#include "data/global/ships/keepsake_growth.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeProp.h"

// Draws the present level beside the one aimed at, with the main property's value at both and the
// price of getting there. mTarget picks the mode: 0 stands for a single step, a level for a jump
// to it. Aim changes it and redraws, and Draw hands the buttons to ShowButtons.
const TemplateOf<ExclusiveLevelSubUILogic> kTemplate{"Exclusive/ExclusiveLevelSubFrame"};

void ExclusiveLevelSubUILogic::ShowUI(const Any& param) {
  // Cleared before the base runs, so that nothing is drawn there with an old target. A restored
  // page keeps its choice.
  if (!IsShowUIRestored()) mTarget = 0;
  KeepsakeStep::ShowUI(param);
  goRisen.SetActive(false);
}

static bool CanRise(const PROTO_KEEPSAKE::TKeepsake& keepsake) {
  const auto kind = KindOf(keepsake);
  // A keepsake of unknown kind can't rise, and one at MaxLevel can't either.
  return kind && int(keepsake.Level) < kind->MaxLevel;
}

void ExclusiveLevelSubUILogic::Draw(const TKeepsake& keepsake) {
  const bool canRise = CanRise(keepsake);
  // At level 12 without a target this is 13; with target 20 it is 20. At the top it is still
  // worked out, but its labels are hidden.
  const int level = int(keepsake.Level), next = mTarget ? mTarget : level + 1;
  const auto main = FindMetaData<StdKeepsakeProp>(int(keepsake.MainProp));
  lblCurLevel->text = Localise("ID_Keepsake_Level2", level);
  lblNextLevel->text = Localise("ID_Keepsake_Level2", next);
  lblNextLevel.SetActive(canRise);
  lblLevelInfoUpTitle1.SetActive(canRise);
  lblLevelInfoMaxLevelTips.SetActive(!canRise);
  SetMainPropValue(main, &*lblCurLevelPropName, &*lblCurLevelPropValue, level);
  SetMainPropValue(main, &*lblNextLevelPropName, &*lblNextLevelPropValue, next);
  goNextLevelProperty.SetActive(canRise);
  goCost.SetActive(canRise);
  List<CostItem> bill;
  AddMoneyLast(bill, CostOfLevel(keepsake));
  ShowBill(mTarget ? BillToLevel(keepsake, mTarget) : bill);
  ShowButtons(keepsake);
}
void ExclusiveLevelSubUILogic::ShowButtons(const TKeepsake& keepsake) {
  const bool canRise = CanRise(keepsake);
  // One pair of buttons is for the single step, the other for the jump; at the top level all four
  // are off.
  btnUp.SetActive(canRise && !mTarget);
  btnOneKeyUp.SetActive(canRise && !mTarget);
  btnConfirm.SetActive(canRise && mTarget);
  btnCannelOnKeyUp.SetActive(canRise && mTarget);
  const auto targets = canRise && mTarget ? TargetsFor(keepsake) : List<int>();
  grdOneKeyLevelOption.SetActive(!targets.empty());
  grdOneKeyLevelOption.Fill(targets.size(), [&](PrefabOneKeyLevelBase& cell, int i) {
    cell.mTarget = targets[i];
    cell.lblTitle->text = Localise("ID_ExclusiveLevel_UpLevelToNum", targets[i]);
    cell.sprSelectFlag.SetActive(targets[i] == mTarget);
  });
}

void ExclusiveLevelSubUILogic::Changed(const TKeepsake& before, const TKeepsake& now) {
  if (now.Level > before.Level) Celebrate(goRisen);
  // A target chosen for the old level may be reached by now, so the first one is taken anew.
  if (mTarget && now.Level != before.Level) mTarget = FirstTarget(now);
}

void ExclusiveLevelSubUILogic::Aim(int target) {
  mTarget = target;
  ReloadDatas();
}
void ExclusiveLevelSubUILogic::OnUp() {
  if (CanRise(Shown())) SendServerKeepSakeLevelUp(Shown().KeepsakeID);
}
void ExclusiveLevelSubUILogic::OnOneKeyUp() { Aim(FirstTarget(Shown())); }
void ExclusiveLevelSubUILogic::OnConfirm() {
  // Sent before Aim(0), which clears the target that the request carries.
  SendServerKeepSakeOneKeyOneKeyLevelUp(Shown().KeepsakeID, std::uint32_t(mTarget));
  Aim(0);
}
