// Puts pieces on.
#include "crew/equipment/EquipPicker.h"

#include "data/global/crew/commander_equips.h"
#include "handlers/crew/commander_equips.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipItem.h"

// Offers the pieces that fit a place and asks for the chosen one to be put on. A derived screen
// gives the caption and the path of the details, and calls Begin before the first reload. The
// request goes out with a click; the screen closes when the answer comes.
EquipPicker::EquipPicker(const char* caption, const char* details)
    : mDetails(this, details), mEquip(this, "btnEquip", &EquipPicker::OnClickEquip, caption, "commander_equip_equip") {}

void EquipPicker::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mList->onSelect += {this, &EquipPicker::ShowSelected};
}
void EquipPicker::Begin(const Ref<PROTO_MEMBER::TMemberProp>& member, int slotId, const List<int>& types) {
  mMember = member;
  mSlotId = slotId;
  mTypes = types;
  mList->Select("");
}

bool EquipPicker::Fits(const EquipEntry& entry) const {
  // Needs an entry with a piece, which those from OwnEquips have.
  return mTypes.Contains(entry.kind->EquipType) && CommanderEquipCanEquip(*mMember, *entry.piece);
}
void EquipPicker::ReloadDatas() {
  if (!mMember) return;
  // True keeps a chosen piece that has dropped out of the list, which is why ShowSelected asks for
  // SelectedPiece.
  mList->Show(OwnEquips([this](const EquipEntry& entry) { return Fits(entry); }), true);
  ShowSelected();
}
void EquipPicker::ShowSelected() {
  const auto piece = mList->SelectedPiece();
  mDetails->Reflesh(piece);
  mEquip->isEnabled = bool(piece);
}
void EquipPicker::OnClickEquip() {
  if (const auto piece = mList->SelectedPiece())
    SendMEMBER_EQUIP(mMember->obj_id, piece->EquipSID, std::uint32_t(mSlotId));
}
