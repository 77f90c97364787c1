// What all screens share where a piece is chosen for a place: the list of what fits, details beside it, and a button
// that puts it on. The answer closes them.
#pragma once
#include "core/type_events.h"
#include "crew/equipment/EquipList.h"
#include "crew/equipment/PrefabCommanderEquip.h"
#include "engine/widgets/controls.h"
#include "ui/framework/screen.h"

namespace PROTO_MEMBER {
struct TMemberProp;
struct TSM_MEMBER_EQUIP;
}

class EquipPicker : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void ReloadDatas() override;

 protected:
  EquipPicker(const char* caption, const char* details);
  void Begin(const Ref<PROTO_MEMBER::TMemberProp>& member, int slotId, const List<int>& types);
  virtual bool Fits(const EquipEntry& entry) const;
  Slot<EquipList> mList{this, "List"};

 private:
  void ShowSelected();
  void OnClickEquip();

  Child<Label> mTitle{this, "lblTitle", "ID_CommanderEquip_14"};
  Slot<PrefabCommanderEquip> mDetails;
  Click mEquip;
  Click mCloseButton{this, "btnClose", &EquipPicker::Close};
  WhileShown mEquiped{this, &EquipPicker::Close, TypeEvent<PROTO_MEMBER::TSM_MEMBER_EQUIP>()};

  Ref<PROTO_MEMBER::TMemberProp> mMember;
  int mSlotId = 0;
  List<int> mTypes;   // that the place takes
};
