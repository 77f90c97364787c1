/*
 * Fills the list of what happened in the port and lets the player call on those who liked it.
 * ReloadDatas takes the sorted messages according to the check box and a number from the global
 * variables, and clears HasNews as they are now shown. Each cell keeps just the role; who that is
 * gets looked up at the touch.
 */
#include "port/people/NavalPortBuildingMessageUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/text/dates.h"
#include "data/global/port/port_messages.h"
#include "data/global/social/friends.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "port/people/port_visits.h"

const TemplateOf<NavalPortBuildingMessageUILogic> kTemplate{"NavalPortBuildingMessageFrame"};

void NavalPortBuildingMessageUILogic::ReloadDatas() {
  const auto messages = Datas<PortMessages>().GetSortedNavalPortMessageList(
      mCheckBox->Value(), GameUtil::GetStdGlobalVariablesInt(Variable::MostPortMessages));
  Datas<PortMessages>().HasNews = false;
  mGrid.Fill(messages.size(), [&](NavalPortMessageCell& cell, int i) { cell.ReloadData(messages[i]); });
}
void NavalPortBuildingMessageUILogic::NavalPortMessageCell::ReloadData(const Ref<Message>& message) {
  roleId = ToText(message->roleid);
  mText->text = GetNavalPortMessageText(message);
  mTime->text = ToText(LocalTime(message->messagetime), "yyyy-MM-dd HH:mm");
  // Other kinds of message offer no visit.
  mVisit.SetActive(message->messageid == kPortLiked);
}
void NavalPortBuildingMessageUILogic::NavalPortMessageCell::OnClickVisit() {
  // Friendship may have ended since the message was written, so it is checked now and not when the
  // cell is filled. VisitPort reads the Data, hence the second test; failing either ends in the
  // toast.
  if (const auto visitor = Datas<Friends>().GetIsPlayerFriend(roleId); visitor && visitor->Data)
    return VisitPort(visitor->Data);
  ShowToast(Localise("ID_NavalPortMessage_NotFriendAnyMore"), Refusal);
}
