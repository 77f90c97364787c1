// One extra part of the storage: what it gives to a ship; and what breaking it up brings.
#pragma once
#include "handlers/items/extra_parts.h"
#include "ships/equipment/ShipUnitsPropertyItem.h"
#include "ships/storage/GainCell.h"
#include "ships/storage/StorgaeViceEquipUILogic.h"

// The base keeps the id of one extra part and its summary; two dialogs build on it. Both look the
// part up anew by its id, so they notice when it has gone. One dialog shows the properties and
// closes when the part is no longer there; the other asks what breaking it up brings, breaks it,
// and returns to the first as long as the part still exists.
class StoredPartDialog : public Screen {   // what both have in common
 public:
  bool IsHidePreUI() const override { return false; }
  // Stores the id without redrawing a dialog that is already shown.
  void ShowPart(const std::string& partId) { mPartId = partId; }
  void ReloadDatas() override;

 protected:
  Ref<PROTO_EXTRAPART::ExtraPartUnit> Part() const;   // none: it has gone
  std::string mPartId;

 private:
  Slot<PartSummary> mInfo{this, "Thing"};
};

class StorageViceEquipDialog : public StoredPartDialog {
 public:
  void LoadResource() override;
  void ReloadDatas() override;

 private:
  void OnClickBreakItem();
  void OnClickViewButton();
  // An update can mean that the part has gone, so it is looked for before redrawing.
  void OnChange() { Part() ? ReloadDatas() : Close(); }

  Slot<PartProperties> mProperties{this, "Figures"};
  Click mBreakButton{this, "SellButton", &StorageViceEquipDialog::OnClickBreakItem, "ID_ViceEquip_Decomposition"};
  Click mViewButton{this, "ViewButton", &StorageViceEquipDialog::OnClickViewButton};
  Click mCloseButton{this, "CloseSellButton", &StorageViceEquipDialog::Close};
  WhileShown mChanges{this, &StorageViceEquipDialog::OnChange, OnDelegateReceiveViceEquipUpdate,
                      OnDelegateReceiveExtraUpUpdate};
};

class StorageViceEquipBreakDialog : public StoredPartDialog {
 public:
  void ShowUI(const Any& param) override;
  void OnClose() override { OnClickDetailButton(); }   // back to what the part is

 private:
  void ShowGains(const PROTO_EXTRAPART::TSM_EXTRAPART_DISASSEMBLY_ITEM& gains);
  void OnClickBreakButton();
  void OnClickDetailButton();
  void OnGone(const std::string& partId);

  Child<Label> mMustTitle{this, "MustInfoTitle", "ID_ViceEquip_MustGet"},
      mMaybeTitle{this, "MaybeInfoTitle", "ID_ViceEquip_CanGet"};
  GUIGrid<GainCell> mMustItemGrid{this, "MustItemGrid"}, mMaybeItemGrid{this, "MaybeItemGrid"};
  Node mBroken{this, "YRLA_ui_shengjiliuugang"};
  Click mDetailButton{this, "DetailButton", &StorageViceEquipBreakDialog::OnClickDetailButton, "ID_ViceEquip_Details"};
  Click mBreakButton{this, "BreakButton", &StorageViceEquipBreakDialog::OnClickBreakButton, "ID_Storage_Break"};
  // Goes the same way as the details button, back to the part.
  Click mCloseButton{this, "CloseBreakButton", &StorageViceEquipBreakDialog::OnClickDetailButton};
  WhileShown mAnswers{this, &StorageViceEquipBreakDialog::ShowGains, OnDelegateReceiveExtraPartDisassemblyItem};
  WhileShown mLosses{this, &StorageViceEquipBreakDialog::OnGone, OnDelegateReceiveViceEquipUpdate};
  // Above 0 while a break has been asked for and its sound is still to come.
  int mSoundId = -1;
};
