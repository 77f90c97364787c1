// Shows an extra part, and breaks it up.
#include "ships/storage/StorageViceEquipDialog.h"

#include "core/lookups/feature_switches.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/extra_parts.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_EXTRAPART.h"
#include "ships/equipment/ShipUnitsAllProperSubUILogic.h"

// Two dialogs for one extra part: one shows its properties, the other breaks it up, and each opens
// the other with the same id. The break dialog first sends Preview and fills its grids from the
// answer; its button sends Break through the same call. OnGone then ends it with the sound,
// mBroken and a delayed close.
const TemplateOf<StorageViceEquipDialog> kTemplate{"StorageFrameSub/ViceEquipSellDialog"};
const TemplateOf<StorageViceEquipBreakDialog> kBreakTemplate{"StorageFrameSub/ViceEquipBreakDialog"};

Ref<PROTO_EXTRAPART::ExtraPartUnit> StoredPartDialog::Part() const { return Datas<ExtraParts>().GetExtraPart(mPartId); }
void StoredPartDialog::ReloadDatas() {
  // A part that has gone leaves the last summary standing.
  if (const auto part = Part()) mInfo->Show(*part);
}

void StorageViceEquipDialog::LoadResource() {
  if (IsInitUI()) return;
  StoredPartDialog::LoadResource();
  mBreakButton.SetActive(GameUtil::IsDomesticArea() || GameUtil::IsFunctionActive(FunctionSwitch::BreakingUp));
}
void StorageViceEquipDialog::ReloadDatas() {
  StoredPartDialog::ReloadDatas();
  mProperties->Show(Part());
}
void StorageViceEquipDialog::OnClickBreakItem() {
  Close();
  Open<StorageViceEquipBreakDialog>().ShowPart(mPartId);
}
void StorageViceEquipDialog::OnClickViewButton() { Open<ShipUnitsAllProperSubUILogic>(ShipUnitsAllPropParam{Part()}); }

// Breaking it up

enum { Preview, Break };
void StorageViceEquipBreakDialog::ShowUI(const Any& Param) {
  mSoundId = -1;
  StoredPartDialog::ShowUI(Param);
  mBroken.SetActive(false);
  // An empty list clears the gains of the part shown before, until the answer to Preview arrives.
  ShowGains({.partid = mPartId});
  SendToServerExtraPartDisassembly(Preview, mPartId);
}

// All that is sure, and the first of what is only possible
void StorageViceEquipBreakDialog::ShowGains(const PROTO_EXTRAPART::TSM_EXTRAPART_DISASSEMBLY_ITEM& gains) {
  // A late answer for another part must not fill these grids.
  if (gains.partid != mPartId) return;
  List<Ref<PROTO_EXTRAPART::DropItem>> sure, possible;
  for (const auto& item : gains.itemlist) (item->mast == 1 ? sure : possible).push_back(item);
  mMustItemGrid.Fill(sure.size(), [&](GainCell& cell, int i) { cell.ReloadData(sure[i]->itemid, sure[i]->count); });
  // Three possible things give one cell, and its amount is the fixed text, not the count.
  mMaybeItemGrid.Fill(std::min<std::size_t>(possible.size(), 1),
                      [&](GainCell& cell, int i) { cell.ReloadData(possible[i]->itemid, "0~5"); });
}

void StorageViceEquipBreakDialog::OnClickBreakButton() {
  if (!Part()) return;
  constexpr int kBreakSound = 5;
  // The sound waits for OnGone; a part that goes without this click leaves -1 and makes no sound.
  mSoundId = kBreakSound;
  SendToServerExtraPartDisassembly(Break, mPartId);
}
void StorageViceEquipBreakDialog::OnClickDetailButton() {
  Close();
  if (Part()) Open<StorageViceEquipDialog>().ShowPart(mPartId);
}
void StorageViceEquipBreakDialog::OnGone(const std::string& partId) {
  if (partId != mPartId) return;
  // The exchange puts back -1, so a second notice stays silent.
  if (mSoundId > 0) UISoundPlayer::PlayUISound(std::exchange(mSoundId, -1));
  mBroken.SetActive(true);
  RegisteAndStartTimer(0.5f, {this, &StorageViceEquipBreakDialog::Close});
}
