// Tells what a step has changed: each of the server's answers puts a new record into the store.
#include "ships/keepsakes/KeepsakeStep.h"

#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/cost.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "ui/framework/objects.h"

// Base for pages that improve a keepsake one step at a time. ShowUI stores the current record
// before the page is drawn, so that old changes aren't reported. ReloadDatas then swaps in the
// newest record, calls Changed if it is another one, and draws it.
void KeepsakeStep::ShowUI(const Any& param) {
  mKeepsake = Owner<KeepsakeStrongerSubUIUILogic>().Keepsake();
  TabPage::ShowUI(param);
}
void KeepsakeStep::HideUI() {
  // The page may be left with its success panel open, and toasts would stay held back.
  SetPauseToast(false);
  TabPage::HideUI();
}
void KeepsakeStep::ReloadDatas() {
  const auto now = Owner<KeepsakeStrongerSubUIUILogic>().Keepsake();
  if (!now) return;
  const auto before = std::exchange(mKeepsake, now);
  // Compares the references, not the contents, so a new record counts as a change even with equal
  // values.
  if (before && before != now) Changed(*before, *now);
  mCard->UpdateInfo(*now);
  Draw(*now);
}

void KeepsakeStep::ShowBill(const List<CostItem>& bill) {
  grdNeedItem.Fill(bill.size(), [&](CostCell& cell, int i) { cell.Show(bill[i]); });
}
void KeepsakeStep::Celebrate(const Node& effect) {
  constexpr int kRisen = 55;   // in StdUiSound
  UISoundPlayer::PlayUISound(kRisen);
  Replay(effect);
}
void KeepsakeStep::ShowSuccess(const Node& panel) {
  // Needs EndSuccess or HideUI afterwards to let toasts through again.
  SetPauseToast(true);
  Celebrate(panel);
}
void KeepsakeStep::EndSuccess(const Node& panel) {
  SetPauseToast(false);
  panel.SetActive(false);
}
