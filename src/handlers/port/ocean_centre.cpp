// Keeps the state of the ocean centre.
#include "handlers/port/ocean_centre.h"

#include "core/doors/toasts.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "net/codec/handlers.h"
#include "ui/common/rewards.h"
using namespace PROTO_NAVALPORT_OCEANCENTRE;

// Copies what the server reports about the ocean centre into the one shared OceanCentre, then
// fires a callback without arguments, so listeners must read the new state from there. Full lists
// replace what was kept, while smaller updates are merged by place, friend or area. The senders
// below change nothing locally: a result shows only once the server's message reaches a handler
// through the table at the end.
inline namespace NetDataReceiver_Depot {
static OceanCentre& Centre() { return Datas<OceanCentre>(); }

// Takes a pointer to member, so one helper can match own ships by place and friends' ships by
// role. Entries are dereferenced unchecked and must not be null. The value must not live inside
// the list, because it is still compared while entries are being erased.
static void RemoveAllBy(auto& ships, auto field, const auto& value) {
  std::erase_if(ships, [&](auto& ship) { return (*ship).*field == value; });
}

// Ships that the player lends: one in each place
static void OnReceiveOceanCentreSupprotInfo(const TSM_SUPPROT_INFO& msg) {
  Centre().mOceanCentreOwnSupportList = msg.support;
  OnReceiveOceanCentreSupprotInfoCallback();
}
// The old entry of the place goes first, so setting a place twice leaves one ship there. With ship
// 7 in place 2, a message for place 2 and ship 9 leaves only ship 9, now at the end: the list is
// not ordered by index.
static void OnReceiveOceanCentreSetSupport(const TSM_SET_SUPPORT& msg) {
  RemoveAllBy(Centre().mOceanCentreOwnSupportList, &TSUPPORT::index, msg.index);
  Centre().mOceanCentreOwnSupportList.push_back(
      TSUPPORT{.index = msg.index, .shipid = msg.shipid, .settime = msg.settime});
  OnReceiveOceanCentreSetSupportCallback();
}
// Fires the same callback as setting a ship, so a listener learns only that the own ships changed
// and must read the list again.
static void OnReceiveOceanCentreDeleteSupportShip(const TSM_DELET_SUPPORTSHIP& msg) {
  RemoveAllBy(Centre().mOceanCentreOwnSupportList, &TSUPPORT::index, msg.index);
  OnReceiveOceanCentreSetSupportCallback();
}

// Those of friends. An update tells all ships of one friend.
static void OnReceiveOceanCentreOtherSupportList(const TSM_OTHERSUPPROT_LIST& msg) {
  Centre().mOceanCentreFriendSupportList = msg.supportlist;
  OnReceiveOceanCentreOtherSupportListCallback();
}
static void OnReceiveOceanCentreOtherSupportUpdate(const TSM_OTHERSUPPROT_UPDATE& msg) {
  auto& ships = Centre().mOceanCentreFriendSupportList;
  if (!msg.supportlist.empty()) {
    ShowToast(Localise("ID_eError_NavalPortOC_SupportShipChanged"));
    // Only the first entry's roleid is used, which is why a message must not mix friends. If a
    // friend had three ships listed and the message brings two, all three go and the two are added
    // below.
    RemoveAllBy(ships, &TSUPPORTLIST::roleid, msg.supportlist.front()->roleid);
  }
  ships.insert(ships.end(), msg.supportlist.begin(), msg.supportlist.end());
  // This may still refer to an entry that was just replaced, so it is cleared before listeners
  // run.
  Centre().mOceanCentreSupportShip = nullptr;
  OnReceiveOceanCentreOtherSupportUpdateCallback();
}

// Areas
static void OnReceiveOceanCentreGetUnlockAreas(const TSM_GET_UNLOCKAREA& msg) {
  Centre().mOceanCentreUnlockAreaList = msg.unlockarea;
  OnReceiveOceanCentreGetUnlockAreasCallback();
}
// Areas already known are skipped, so a repeated message does no harm: areas 1 and 2 followed by a
// message with 2 and 3 give 1, 2, 3.
static void OnReceiveOceanCentreAddUnlockAreas(const TSM_ADD_UNLOCKAREA& msg) {
  for (const std::uint32_t area : msg.unlockarea)
    if (!Centre().mOceanCentreUnlockAreaList.Contains(area)) Centre().mOceanCentreUnlockAreaList.push_back(area);
  OnReceiveOceanCentreAddUnlockAreasCallback();
}
static void OnReceiveOceanCentreAreaLastCount(const TSM_AREA_LASTCOUNT& msg) {
  Centre().mOceanCentreAreaLastCount = msg.areacount;
  OnReceiveOceanCentreAreaLastCountCallback();
}
static void OnReceiveOceanCentreUpdateLastCount(const TSM_UPDATEAREA_LASTCOUNT& msg) {
  // The message holds one bare area, so it is wrapped as a list entry and put by areaid into the
  // list that the full count message filled.
  const Ref<TAREACOUNT> count = TAREACOUNT{.areaid = msg.areaid, .count = msg.areacount};
  PutBy(Centre().mOceanCentreAreaLastCount, count, &TAREACOUNT::areaid);
  OnReceiveOceanCentreUpdateLastCountCallback();
}
// No callback here: whoever needs the locked ships reads them from the state when he needs them.
static void OnReceiveOceanCentreLockShipList(const TSM_LOCK_SHIPLIST& msg) {
  Centre().mOeanCentreLockShipList = msg.shipid;
}

// Shared by both kinds of collecting. It only shows the items and adds them to no store.
static void ShowItems(const List<Ref<TItem>>& items) {
  List<ToastData> rewards;
  for (const auto& item : items)
    rewards.push_back(
        {.mItemToastData = ItemToastData{.itemId = int(item->item_stdid), .mNumber = int(item->item_num)}});
  ShowItemToast(rewards);
}
static void OnReceiveOceanCentreCollect(const TSM_COLLECT& msg) { ShowItems(msg.items); }
static void OnReceiveOceanCentreCollectSupportShip(const TSM_COLLECT_SUPPORTSHIP& msg) { ShowItems(msg.items); }
static void OnReceiveOceanCentreError(const TSM_NP_OCEANCENTRE_ERROR& msg) { ForceErrorMsg(msg.Error); }

void SendToServerOceanCentrePruduce(std::uint32_t exploreId, const List<std::uint32_t>& ships,
                                    const Ref<TSUPPORTLIST>& support) {
  TCM_PRODUCE body{.id = exploreId, .shipid = ships};
  // Without a lent ship the three support fields keep the values TCM_PRODUCE starts with. With
  // one, role, place and ship are sent together, since a place number alone does not tell whose
  // ship it is.
  if (support) {
    body.roleid = support->roleid;
    body.index = support->index;
    body.supportshipid = support->shipid;
  }
  Send(CM_PRODUCE, body);
}
void SendToServerOceanCentreCollect(const std::string& work, std::uint32_t exploreId) {
  Send(CM_COLLECT, {.workid = work, .id = exploreId});
}
void SendToServerOceanCentreSetSupport(std::uint32_t index, std::uint32_t ship) {
  Send(CM_SET_SUPPORT, {.index = index, .shipid = ship});
}
void SendToServerOceanCentreCollectSupportShip(std::uint32_t index) { Send(CM_COLLECT_SUPPORTSHIP, {.index = index}); }
void SendToServerOceanCentreGetSupportList(std::uint32_t exploreId) { Send(CM_GET_SUPPORTLIST, {.areaid = exploreId}); }
void SendToServerOceanCentreGetSupportShip() { Send(CM_GET_SUPPORTSHIP); }
void SendToServerOceanCentreGetUnlockArea() { Send(CM_GET_UNLOCKAREA); }
void SendToServerOceanCentreGetAreaLastCount() { Send(CM_GET_AREALASTCOUNT); }
void SendToServerOceanCentreGetLockShip() { Send(CM_GET_LOCKSHIP); }

const Handlers kOceanCentre{
    {SM_SUPPROT_INFO, OnReceiveOceanCentreSupprotInfo},
    {SM_COLLECT, OnReceiveOceanCentreCollect},
    {SM_SET_SUPPORT, OnReceiveOceanCentreSetSupport},
    {SM_OTHERSUPPROT_LIST, OnReceiveOceanCentreOtherSupportList},
    {SM_OTHERSUPPROT_UPDATE, OnReceiveOceanCentreOtherSupportUpdate},
    {SM_GET_UNLOCKAREA, OnReceiveOceanCentreGetUnlockAreas},
    {SM_ADD_UNLOCKAREA, OnReceiveOceanCentreAddUnlockAreas},
    {SM_LOCK_SHIPLIST, OnReceiveOceanCentreLockShipList},
    {SM_AREA_LASTCOUNT, OnReceiveOceanCentreAreaLastCount},
    {SM_COLLECT_SUPPORTSHIP, OnReceiveOceanCentreCollectSupportShip},
    {SM_UPDATEAREA_LASTCOUNT, OnReceiveOceanCentreUpdateLastCount},
    {SM_DELET_SUPPORTSHIP, OnReceiveOceanCentreDeleteSupportShip},
    {SM_NP_OCEANCENTRE_ERROR, OnReceiveOceanCentreError},
};
}
