// A piece for a place that is bare.
#pragma once
#include "crew/equipment/EquipPicker.h"

// Picks a piece for a bare place by adding the player's filters to the picker's own rule; a change
// of filters reloads the list.
class CommanderEquipBagUILogic : public EquipPicker {
 public:
  static void OpenChangeEquipUI(const Ref<PROTO_MEMBER::TMemberProp>& member, int slotId, const List<int>& types);
  CommanderEquipBagUILogic() : EquipPicker("ID_CommanderEquip_3", "goprefabCommanderEquip") {}
  void LoadResource() override;

 private:
  bool Fits(const EquipEntry& entry) const override;

  Child<Label> mBackgroundTitle{this, "lblBgTitle", "ID_CommanderEquip_31"};
  Slot<EquipFilters> mFilters{this, "Filters"};
};
