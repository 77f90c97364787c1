// Lists keepsakes, and does with the chosen ones what the player wants.
#include "ships/keepsakes/ExclusiveRepositorySubUILogic.h"

#include "core/doors/toasts.h"
#include "core/text/colours.h"
#include "data/global/ships/keepsakes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"

// Page with the keepsakes for one ship, the details of the chosen one, and a mode in which several
// are ticked to be broken up. Clicks and server events change mChosen, mTicked or mIsDecomposing
// and then call ReloadDatas, which fetches the list afresh, drops ids that are gone and redraws
// cells and buttons. Outside the mode mTicked is empty, since whatever ends the mode clears it
// too. Equipping is just asked of the server here, and the page changes when the answer comes.
const TemplateOf<ExclusiveRepositorySubUILogic> kTemplate{"Exclusive/ExclusiveRepositorySubFrame"};
// Both the limit in SetDecompose and the second number of the counter: three ticks read "3/5".
constexpr std::size_t kMostAtOnce = 5;

void ExclusiveRepositorySubUILogic::OnOpen(const Any& param) {
  // Without an id the ship of the last time stays. mChosen isn't touched here: ReloadDatas keeps
  // it if it is still in the list.
  if (const int* ship = param.TryGet<int>()) mShipId = std::uint32_t(*ship);
  mIsDecomposing = false;
  mTicked.clear();
}

void ExclusiveRepositorySubUILogic::ReloadDatas() {
  // The list has to come first: the checks of mChosen and mTicked below use it, and ShowItem reads
  // it by row.
  mKeepsakes = KeepsakesFor(mShipId);
  const auto isListed = [&](const std::string& id) {
    return std::ranges::any_of(mKeepsakes, [&](auto& one) { return one->KeepsakeID == id; });
  };
  // A choice that has gone falls back to the first keepsake, or to an empty id if there are none.
  // Then no details are shown.
  if (!isListed(mChosen)) mChosen = mKeepsakes.empty() ? "" : ToText(mKeepsakes[0]->KeepsakeID);
  std::erase_if(mTicked, [&](auto& id) { return !isListed(id); });
  const auto chosen = Datas<Keepsakes>().GetKeepsakeByID(mChosen);
  grdItems.Fill(mKeepsakes.size());
  goDetails.SetActive(bool(chosen));
  if (chosen) mDetails->Show(*chosen, Ids::Up);
  ShowButtons(chosen);
}
void ExclusiveRepositorySubUILogic::ShowItem(PrefabItem& cell, int row) {
  const TKeepsake& keepsake = *mKeepsakes[row];
  cell.mId = keepsake.KeepsakeID;
  cell.Show(keepsake, cell.mId == mChosen);
  cell.goEquiped.SetActive(keepsake.WarshipStdID == mShipId);
  cell.sprLocked.SetActive(keepsake.IsLock);
  // A WarshipStdID of 0 means that no ship carries it. The tick box is left out for the others, as
  // SetDecompose wouldn't take them.
  cell.sprDecomposeFlag.SetActive(mIsDecomposing && keepsake.WarshipStdID == 0);
  cell.sprDecomposeFlag->spriteName = mTicked.Contains(cell.mId) ? "选择对" : "选择空";
}
void ExclusiveRepositorySubUILogic::ShowButtons(const Ref<TKeepsake>& chosen) {
  // With an empty list chosen is null, and equip, take off and break up are all hidden. The three
  // controls of the mode depend on the mode alone.
  const bool isBrowsing = chosen && !mIsDecomposing, isHers = chosen && chosen->WarshipStdID == mShipId;
  btnEquip.SetActive(isBrowsing && !isHers);
  btnDeEquip.SetActive(isBrowsing && isHers);
  btnDecompose.SetActive(isBrowsing);
  btnCannelDecompose.SetActive(mIsDecomposing);
  btnConfirmDecompose.SetActive(mIsDecomposing);
  lblDecomposeCount.SetActive(mIsDecomposing);
  lblDecomposeCount->text = Format("{0}/{1}", mTicked.size(), kMostAtOnce);
}

void ExclusiveRepositorySubUILogic::ClickItem(const std::string& id) {
  mChosen = id;
  // In the mode a click does both: it shows the details and sets or removes the tick.
  if (mIsDecomposing) SetDecompose(id);
  ReloadDatas();
}

// On ships

void ExclusiveRepositorySubUILogic::ClickEquip() {
  if (!mChosen.empty()) SendServerKeepsakeEquip(mChosen, mShipId);
}
void ExclusiveRepositorySubUILogic::ClickDeEquip() {
  if (!mChosen.empty()) SendServerKeepsakeDeEquip(mShipId);
}
void ExclusiveRepositorySubUILogic::ReceiveEquip() {
  mIsDecomposing = false;
  mTicked.clear();
  ReloadDatas();
}

// Broken up. What a ship carries is safe.

void ExclusiveRepositorySubUILogic::SetDecompose(const std::string& id) {
  const auto keepsake = Datas<Keepsakes>().GetKeepsakeByID(id);
  // Removing comes before the limit, so a tick can be taken back when five are set: a click on one
  // of the five leaves four, a click on a sixth gets the toast.
  if (std::erase(mTicked, id) || !keepsake) return;
  if (mTicked.size() >= kMostAtOnce)
    return ForceToast(ToastData{.mDesc = Marked(false, Localise("ID_ExclusiveRepository_DecomposeLimit"))});
  // A keepsake on a ship is passed over without a word. Its details are shown all the same,
  // because ClickItem has already chosen it.
  if (keepsake->WarshipStdID == 0) mTicked.push_back(id);
}
void ExclusiveRepositorySubUILogic::ClickDecompose() {
  const auto chosen = Datas<Keepsakes>().GetKeepsakeByID(mChosen);
  if (!chosen) return;
  // The lock of the chosen one bars the way into the mode. Entering ticks nothing, not even the
  // chosen one.
  if (chosen->IsLock) return ShowToast(Localise("eError_KeepsakeLockCantDecompose"));
  mIsDecomposing = true;
  ReloadDatas();
}
void ExclusiveRepositorySubUILogic::ClickCannelDecompose() {
  mIsDecomposing = false;
  mTicked.clear();
  ReloadDatas();
}
void ExclusiveRepositorySubUILogic::OnClose() {
  // Closing in the mode just ends the mode. It takes a second close to leave the page.
  if (mIsDecomposing) return ClickCannelDecompose();
  mChosen.clear();   // another tab leaves it
  TabPage::OnClose();
}
void ExclusiveRepositorySubUILogic::ClickConfirmDecompose() {
  List<Ref<TKeepsake>> going;   // as they are now: a lock may have come since
  // The ids are looked up again, and one that is no longer in the store is skipped. If that leaves
  // nothing, the player is told that nothing is chosen.
  for (const std::string& id : mTicked)
    if (const auto keepsake = Datas<Keepsakes>().GetKeepsakeByID(id)) going.push_back(keepsake);
  if (going.empty()) return ShowToast(Localise("eError_KeepsakeNotChooseDecompose"));
  // One locked or carried keepsake stops the whole lot, it isn't merely left out. Nothing is sent
  // from here: the dialog gets the records.
  if (std::ranges::any_of(going, [](auto& one) { return one->IsLock; }))
    return ShowToast(Localise("eError_KeepsakeLockCantDecompose"));
  if (std::ranges::any_of(going, [](auto& one) { return one->WarshipStdID != 0; }))
    return ShowToast(Localise("eError_KeepsakeEquipCantDecompose"));
  PushUIBase(&*mDecomposeDialog, going);
}
// Others may follow: the player goes on breaking up, unless the next one is locked.
void ExclusiveRepositorySubUILogic::ReceiveRemove() {
  mTicked.clear();
  mIsDecomposing = false;
  mChosen.clear();
  // Loaded twice on purpose. This first pass fetches what is left and, as mChosen is empty,
  // chooses the first of it, whose lock then decides about the mode. The second pass draws tick
  // boxes and buttons for that decision.
  ReloadDatas();
  mIsDecomposing = !mKeepsakes.empty() && !mKeepsakes[0]->IsLock;
  ReloadDatas();
}
