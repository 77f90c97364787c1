// Keeps what was salvaged, and the ships that are made of it.
#include "handlers/minigames/ship_factory.h"

#include "core/doors/toasts.h"
#include "core/random.h"
#include "data/global/minigames/ship_factory.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "net/codec/handlers.h"
using namespace PROTO_WARSHIPFACTORY;

inline namespace NetDataReceiver_Depot {
// The info replaces what was kept before and no notification follows, so a screen must look at
// mShipFactoryInfo by itself.
static void OnReceiveWarShipFactoryInfo(const TSM_WARSHIPFACTORY_INFO& msg) {
  Datas<ShipFactory>().mShipFactoryInfo = msg;
}
static void OnReceiveWarShipFactorySalvageItem(const TSM_WARSHIPFACTORY_SALVAGEPOSLIST& msg) {
  // An empty list changes nothing: the places found before stay, and the listeners hear nothing.
  if (msg.poslist.empty()) return;
  // The assignment gives back the stored entry, so found is what Datas<ShipFactory>() keeps, and
  // the shuffle reorders that. It happens once per message and before the notification, so the
  // order holds while a screen reads it.
  auto& found = Datas<ShipFactory>().mShipFactorySalvageStates[int(msg.index)] = msg.poslist;
  GameUtil::Shuffle(found);
  OnDelegateReceiveWarShipFactorySalvageItem(msg);
}
static void OnReceiveWarShipFactorySplitJointList(const TSM_WARSHIPFACTORY_SPLITJOINTLIST& msg) {
  Datas<ShipFactory>().mShipFactorySplitStates[int(msg.index)] = msg;
  OnDelegateReceiveWarShipFactorySplitJointList(msg);
}
static void OnReceiveWarShipFactorySplitJoint(const TSM_WARSHIPFACTORY_SPLITJOINT& msg) {
  // A single part is worked into the kept state, while the list above replaces the factory's whole
  // entry. Either way the listeners hear of it afterwards.
  Datas<ShipFactory>().UpdateShipFactoryStates(msg);
  OnDelegateReceiveWarShipFactorySplitJoint(msg);
}
static void OnReceiveWarShipFactoryClear(const TSM_WARSHIPFACTORY_CLEAR& msg) {
  // Here the listeners come first, as they may still read the factory's state; removed before, it
  // would be missing for them. mShipFactoryGameStates keeps its entry, which changes with the
  // status message.
  OnDelegateReceiveWarShipFactoryClear(msg);
  Datas<ShipFactory>().mShipFactorySalvageStates.Remove(int(msg.index));
  Datas<ShipFactory>().mShipFactorySplitStates.Remove(int(msg.index));
}
static void OnReceiveWarShipFactoryStates(const TSM_WARSHIPFACTORY_STATUS& msg) {
  Datas<ShipFactory>().mShipFactoryGameStates[int(msg.index)] = int(msg.status);
  OnDelegateReceiveWarShipFactoryStates(msg);
}
static void OnReceiveWarShipFactoryGetWarshipOk() { OnDelegateReceiveWarShipFactoryGetWarshipOk(); }
static void OnReceiveWarShipFactoryError(const TSM_WARSHIPFACTORY_ERROR& msg) { ForceErrorMsg(msg.error); }

// index is signed here and unsigned in the message, so it must not be negative: -1 would go out as
// 4294967295. This holds for the senders below, too.
void SendToServerWarShipFactoryStartGame(int index) { Send(CM_WARSHIPFACTORY_START, {.index = std::uint32_t(index)}); }
void SendToServerWarShipFactoryFinishGame(int index) { Send(CM_WARSHIPFACTORY_OVER, {.index = std::uint32_t(index)}); }
void SendToServerWarShipFactorySalvageItem(int index) {
  Send(CM_WARSHIPFACTORY_SALVAGE, {.index = std::uint32_t(index)});
}
void SendToServerWarShipFactorySplitJoint(int index, int part) {
  Send(CM_WARSHIPFACTORY_SPLITJOINT, {.index = std::uint32_t(index), .pos = std::uint32_t(part)});
}
void SendToServerWarShipFactoryGetWarship(int index) {
  Send(CM_WARSHIPFACTORY_GETWARSHIP, {.index = std::uint32_t(index)});
}

const Handlers kShipFactory{
    {SM_WARSHIPFACTORY_ERROR, OnReceiveWarShipFactoryError},
    {SM_WARSHIPFACTORY_INFO, OnReceiveWarShipFactoryInfo},
    {SM_WARSHIPFACTORY_SALVAGEPOSLIST, OnReceiveWarShipFactorySalvageItem},
    {SM_WARSHIPFACTORY_SPLITJOINTLIST, OnReceiveWarShipFactorySplitJointList},
    {SM_WARSHIPFACTORY_SPLITJOINT, OnReceiveWarShipFactorySplitJoint},
    {SM_WARSHIPFACTORY_CLEAR, OnReceiveWarShipFactoryClear},
    {SM_WARSHIPFACTORY_GETWARSHIPOK, OnReceiveWarShipFactoryGetWarshipOk},
    {SM_WARSHIPFACTORY_STATUS, OnReceiveWarShipFactoryStates},
};
}
