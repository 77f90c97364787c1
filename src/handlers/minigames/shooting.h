// The target range. Its state is in Datas<SmallGames>().StInfo.
#pragma once
#include "engine/lang.h"

namespace PROTO_SHOOTING {
struct HitItem;
struct TSM_HITITEMLIST;
struct TSM_SHOOTINGITEMLIST;
struct TSM_SHOOTINGLOG;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_SHOOTING::TSM_SHOOTINGITEMLIST&>
    OnReceiveShootItemListDelegate;   // the next ten prizes
inline Notification<const PROTO_SHOOTING::TSM_HITITEMLIST&> OnReceiveHitItemListDelegate;
inline Notification<const PROTO_SHOOTING::TSM_SHOOTINGLOG&> OnReceiveShootLogDelegate;   // who else has won what
inline Notification<> OnReceiveShootInfoDelegate, OnReceiveShootErrorDelegate;

void SendToServerShootOpen();
void SendToServerShootClose();
void SendToServerShoot();
void SendToServerShootEffectEnd();   // all hits were shown: the goods and the next prizes come
void SendToServerShootInfo();
void TellHit(const PROTO_SHOOTING::HitItem& hit);   // the servers give it without a word
}
