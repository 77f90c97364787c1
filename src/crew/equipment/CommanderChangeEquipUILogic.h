// Another piece for a place that is taken: what is worn now beside what could take its place.
#pragma once
#include "crew/equipment/EquipPicker.h"

class CommanderChangeEquipUILogic : public EquipPicker {
 public:
  static void OpenEquipUI(const Ref<PROTO_MEMBER::TMemberProp>& member, int slotId,
                          const Ref<PROTO_MEMBER::TMemberEquipInfo>& current, const List<int>& types);
  CommanderChangeEquipUILogic() : EquipPicker("ID_CommanderEquip_3", "goprefabCommanderEquip1") {}
  void ReloadDatas() override;

 private:
  bool Fits(const EquipEntry& entry) const override;

  Child<Label> mBackgroundTitle{this, "lblBgTitle", "ID_CommanderEquip_19"},
      mNow{this, "lblNow", "ID_CommanderEquip_28"};
  Slot<PrefabCommanderEquip> mCurrent{this, "goprefabCommanderEquip"};
  Ref<PROTO_MEMBER::TMemberEquipInfo> mCurEquipInfo;
};
