// Factories that make ships of salvaged wrecks. index: the factory in StdFactory.
#pragma once
#include "engine/lang.h"

namespace PROTO_WARSHIPFACTORY {
struct TSM_WARSHIPFACTORY_CLEAR;
struct TSM_WARSHIPFACTORY_SALVAGEPOSLIST;
struct TSM_WARSHIPFACTORY_SPLITJOINT;
struct TSM_WARSHIPFACTORY_SPLITJOINTLIST;
struct TSM_WARSHIPFACTORY_STATUS;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<ShipFactory>(); these say what has changed.
inline Notification<const PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_SALVAGEPOSLIST&>
    OnDelegateReceiveWarShipFactorySalvageItem;
inline Notification<const PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_SPLITJOINTLIST&>
    OnDelegateReceiveWarShipFactorySplitJointList;
inline Notification<const PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_SPLITJOINT&>
    OnDelegateReceiveWarShipFactorySplitJoint;
inline Notification<const PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_CLEAR&>
    OnDelegateReceiveWarShipFactoryClear;   // the state is still there
inline Notification<const PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_STATUS&> OnDelegateReceiveWarShipFactoryStates;
inline Notification<> OnDelegateReceiveWarShipFactoryGetWarshipOk;

void SendToServerWarShipFactoryStartGame(int index);
void SendToServerWarShipFactoryFinishGame(int index);
void SendToServerWarShipFactorySalvageItem(int index);
void SendToServerWarShipFactorySplitJoint(int index, int part);   // puts it into its place
void SendToServerWarShipFactoryGetWarship(int index);
}
