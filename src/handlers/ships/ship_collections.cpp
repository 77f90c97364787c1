// Keeps the album of ships.
#include "handlers/ships/ship_collections.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/ship_collections.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/handlers.h"
using namespace PROTO_WARSHIP;

// Keeps the album and the player's marked ships in Datas<ShipCollections>(). A full message
// replaces what is held, and the smaller ones change it in place. Changes to the album that come
// before the album itself are dropped, though listeners are still told. The counts of
// SM_WARSHIP_UPDATECOLLECT go into the player's own data instead, without a notification.
inline namespace NetDataReceiver_Depot {
static void OnReciveCOLLECTION_INFO(const TSM_COLLECTION_INFO& msg) {
  Datas<ShipCollections>().CollectionInfo = msg;
  OnDelegateCollectionInfo();
}
static void OnReciveCOLLECTION_GET_REWARD(const TSM_COLLECTION_GET_REWARD& msg) {
  // This copies the handle, not the album, so what is added through it lands in the stored one. An
  // answer that comes twice adds its reward only once.
  const auto album = Datas<ShipCollections>().CollectionInfo;
  if (msg.GetSuccess && album && !album->CollectionRewardStdID.Contains(msg.CollectionRewardStdID))
    album->CollectionRewardStdID.push_back(msg.CollectionRewardStdID);
  // Failures are passed on too, so listeners have to look at GetSuccess themselves.
  OnDelegateCollectionGetReward(msg);
}

static void OnReciveCOLLECTION_UPDATE_INFO(const TSM_COLLECTION_UPDATE_INFO& msg) {
  auto& collections = Datas<ShipCollections>();
  if (const auto album = collections.CollectionInfo) {
    PutBy(album->CollectionWarship, msg.CollectionWarship, &TCollectionWarship::WarshpType);
    // Must run before the new value is written, since it saves the one from before. With an old
    // value of 0 and 100 in the album, an update to 130 saves 100; a further update to 150 leaves
    // the 100 alone. It stays until something sets it back to 0.
    if (collections.CollectionOldExp == 0) collections.CollectionOldExp = album->CollectionExp;
    album->CollectionExp = msg.CollectionExp;
  }
  OnDelegateCollectionInfo();
}

static void OnReciveCOLLECTION_UPDATE_WARSHIP_REPORT(const TSM_COLLECTION_UPDATE_WARSHIP_REPORT& msg) {
  if (const auto album = Datas<ShipCollections>().CollectionInfo) {
    auto& log = album->WarshipReportLog;
    if (msg.AddWarshipReport) log.push_back(msg.AddWarshipReport);
    const auto gone = msg.DelWarshipReport;
    // One message can both add a report and remove one. Reports are matched by ReportTime, and a
    // time of 0 means that there is none to remove.
    if (gone && gone->ReportTime != 0) RemoveBy(log, &TWarshipReportLog::ReportTime, gone->ReportTime);
  }
  OnDelegateCollectionInfo();
}

static void OnReceiveShipCollectInit(const TSM_WARSHIP_INIT_SHIPCOLLECT& msg) {
  Datas<ShipCollections>().ShipCollect = msg;
  OnDelegateCollectionInfo();
}
static void OnReceiveShipCollectAdd(const TSM_WARSHIP_ADD_SHIPCOLLECT& msg) {
  auto& marked = Datas<ShipCollections>().ShipCollect;
  // A mark may arrive before the initial list, so an empty list is made for it. `marked` has to be
  // a reference here, or the new list would not get into the store.
  if (!marked) marked = TSM_WARSHIP_INIT_SHIPCOLLECT{};
  if (!marked->ship_collect.Contains(msg.collect_id)) marked->ship_collect.push_back(msg.collect_id);
  OnDelegateCollectionInfo();
}
static void OnReceiveShipCollectDelete(const TSM_WARSHIP_DEL_SHIPCOLLECT& msg) {
  if (const auto marked = Datas<ShipCollections>().ShipCollect) std::erase(marked->ship_collect, msg.collect_id);
  OnDelegateCollectionInfo();
}
static void OnReceiveWarShipUpdateCollect(const TSM_WARSHIP_UPDATECOLLECT& msg) {
  const auto role = Datas<Player>().PlayerInfo;
  if (role && role->warcollect) {
    role->warcollect->total = msg.total;
    role->warcollect->count = msg.count;
  }
}

void OnSendCOLLECTION_GET_REWARD(std::uint32_t level) {
  SendAndWait(CM_COLLECTION_GET_REWARD, {.CollectionLevelStdID = level});
}

// HideWaiting on the reward's answer ends the waiting that SendAndWait began in
// OnSendCOLLECTION_GET_REWARD.
const Handlers kShipCollections{
    {SM_COLLECTION_INFO, OnReciveCOLLECTION_INFO},
    {SM_COLLECTION_GET_REWARD, OnReciveCOLLECTION_GET_REWARD, HideWaiting},
    {SM_COLLECTION_UPDATE_INFO, OnReciveCOLLECTION_UPDATE_INFO, HideWaiting},
    {SM_COLLECTION_UPDATE_WARSHIP_REPORT, OnReciveCOLLECTION_UPDATE_WARSHIP_REPORT, HideWaiting},
    {SM_WARSHIP_INIT_SHIPCOLLECT, OnReceiveShipCollectInit},
    {SM_WARSHIP_ADD_SHIPCOLLECT, OnReceiveShipCollectAdd},
    {SM_WARSHIP_DEL_SHIPCOLLECT, OnReceiveShipCollectDelete},
    {SM_WARSHIP_UPDATECOLLECT, OnReceiveWarShipUpdateCollect},
};
}
