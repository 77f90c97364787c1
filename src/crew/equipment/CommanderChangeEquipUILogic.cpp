// Compares two pieces.
#include "crew/equipment/CommanderChangeEquipUILogic.h"

#include "messages/PROTO_MEMBER.h"

// Offers pieces for a taken place beside the one worn now, which is stored before the picker
// begins because the filter needs it.
const TemplateOf<CommanderChangeEquipUILogic> kTemplate{"Commonder/CommanderChangeEquipFrame"};

void CommanderChangeEquipUILogic::OpenEquipUI(const Ref<PROTO_MEMBER::TMemberProp>& member, int slotId,
                                              const Ref<PROTO_MEMBER::TMemberEquipInfo>& current,
                                              const List<int>& types) {
  auto& screen = Open<CommanderChangeEquipUILogic>();
  screen.mCurEquipInfo = current;
  screen.Begin(member, slotId, types);
}
void CommanderChangeEquipUILogic::ReloadDatas() {
  EquipPicker::ReloadDatas();
  mCurrent->Reflesh(mCurEquipInfo);
}
bool CommanderChangeEquipUILogic::Fits(const EquipEntry& entry) const {
  // The worn piece is left out by its SID, so another piece of the same kind still counts. Without
  // a current piece the picker's own rule decides alone.
  return EquipPicker::Fits(entry) && (!mCurEquipInfo || entry.piece->EquipSID != mCurEquipInfo->EquipSID);
}
