// Lists one type of ship.
#include "crew/NewMemberNotServedUI.h"

#include "crew/NewMemberMainUILogic.h"
#include "data/global/crew/members.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
using PROTO_MEMBER::TMemberProp;

// Supplies the base with the people of the ship type chosen in the frame, and opens the training
// of one who is touched. The frame counts types from 1 and Members from 0, hence the subtraction.
int NewMemberNotServedUI::GetWarshipType() const { return Owner<NewMemberMainUILogic>().GetWarShipType(); }
List<Ref<TMemberProp>> NewMemberNotServedUI::GetMemberData(int memberType) const {
  return Datas<Members>().GetMemberPropList(std::uint32_t(GetWarshipType() - 1), false, memberType);
}
void NewMemberNotServedUI::OnSelectedMemberItem(const Ref<TMemberProp>& member) {
  const auto row = GetMetaData<StdMemberProp>(int(member->std_id));
  // For somebody with an expmember of 1 or more the touch does nothing.
  if (row && row->expmember < 1) Owner<NewMemberMainUILogic>().OpenUpLv(member->obj_id);
}
