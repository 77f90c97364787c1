// Filters what fits.
#include "crew/equipment/CommanderEquipBagUILogic.h"

#include "messages/PROTO_MEMBER.h"

// Offers pieces for a bare place, narrowed by the picker's rule and by the player's filters
// together.
const TemplateOf<CommanderEquipBagUILogic> kTemplate{"Commonder/CommanderEquipBagFrame"};

void CommanderEquipBagUILogic::OpenChangeEquipUI(const Ref<PROTO_MEMBER::TMemberProp>& member, int slotId,
                                                 const List<int>& types) {
  auto& screen = Open<CommanderEquipBagUILogic>();
  // Filters left from an earlier opening would hide pieces that fit this place, so they are
  // cleared before Begin.
  screen.mFilters->Reset();
  screen.Begin(member, slotId, types);
}
void CommanderEquipBagUILogic::LoadResource() {
  // Without this guard each further load would add the filter callback again.
  if (IsInitUI()) return;
  EquipPicker::LoadResource();
  mFilters->onChange += {this, &CommanderEquipBagUILogic::ReloadDatas};
}
bool CommanderEquipBagUILogic::Fits(const EquipEntry& entry) const {
  return EquipPicker::Fits(entry) && mFilters->Fits(entry);
}
