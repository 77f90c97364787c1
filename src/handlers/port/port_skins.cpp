/*
 * Keeps the list of owned skins in PortBuildings in line with the server and tells listeners after
 * each change. Buying and equipping only send a request; the list changes when the answer arrives.
 */
#include "handlers/port/port_skins.h"

#include "core/doors/toasts.h"
#include "data/global/port/port_buildings.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
using namespace PROTO_NAVALPORTSKIN;

inline namespace NetDataReceiver_Depot {
static void OnReceiveNavalPortSkinList(const TSM_NP_SKINLIST& msg) {
  Datas<PortBuildings>().SetNavalportSkinList(msg.skins);
  OnReceiveNavalPortSkinListCallback();
}
static void OnReceiveNavalPortSkinAdd(const TSM_NP_SKINADD& msg) {
  // A message without a skin changes nothing, yet listeners are still told.
  if (msg.skin) Datas<PortBuildings>().AddNavalportSkin(msg.skin);
  OnReceiveNavalPortSkinAddCallback();
}
static void OnReceiveNavalPortSkinUpdate(const TSM_NP_SKINUPDATE& msg) {
  if (msg.skin) Datas<PortBuildings>().UpdateNavalportSkin(*msg.skin);
  OnReceiveNavalPortSkinUpdateCallback();
}
static void OnReceiveNavalPortSkinDelete(const TSM_NP_SKINDELETE& msg) {
  Datas<PortBuildings>().RemoveNavalportSkin(msg.skinid);
  OnReceiveNavalPortSkinDeleteCallback();
}
static void OnReceiveNavalPortSkinError(const TSM_NP_SKIN_ERROR& msg) { ForceErrorMsg(msg.error); }

void SendToServerNavalPortSkinList() { Send(CM_NP_SKINLIST); }
// Shows the waiting state until an answer comes. Equipping and taking off use a plain Send and do
// not wait.
void SendToServerNavalPortSkinBuy(std::uint32_t skin, std::uint32_t num) {
  SendAndWait(CM_NP_BUYSKIN, {.skinid = skin, .num = num});
}
void SendToServerNavalPortSkinEquip(std::uint32_t skin) { Send(CM_NP_SKIN_EQUIP, {.skinid = skin}); }
void SendToServerNavalPortSkinUnEquip(std::uint32_t skin) { Send(CM_NP_SKIN_UNWIELD, {.skinid = skin}); }

// Add, update and error lift the waiting that a purchase began. The list and the deletion do not,
// so they cannot end it too early.
const Handlers kPortSkins{{SM_NP_SKINLIST, OnReceiveNavalPortSkinList},
                          {SM_NP_SKINADD, OnReceiveNavalPortSkinAdd, HideWaiting},
                          {SM_NP_SKINUPDATE, OnReceiveNavalPortSkinUpdate, HideWaiting},
                          {SM_NP_SKINDELETE, OnReceiveNavalPortSkinDelete},
                          {SM_NP_SKIN_ERROR, OnReceiveNavalPortSkinError, HideWaiting}};
}
