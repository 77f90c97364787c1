/*
 * Gives the captain to the main screen before asking the server, so that the answer finds whose
 * port is meant.
 */
#include "port/people/port_visits.h"

#include "handlers/port/port_buildings.h"
#include "messages/PROTO_FRIEND.h"
#include "port/main/NavalPortMainUILogic.h"

void VisitPort(const Ref<PROTO_FRIEND::TFriendData>& captain) {
  GetUI<NavalPortMainUILogic>().SetFriendData(captain);
  SendToServerNavalPortRoleCheckInfo(ToText(captain->role_id), true);
}
