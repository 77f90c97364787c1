// What the lobby server says about the ship that all players build together. The state is in Datas<CastingEvent>().
#pragma once
#include "engine/lang.h"

namespace PROTO_CASTING_WARSHIPS {
struct TSM_STAGE_LEVEL_UP;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveTotalContribute, OnDelegateReceiveOwnContribute, OnDelegateReceiveAwardRecord;
inline Notification<const PROTO_CASTING_WARSHIPS::TSM_STAGE_LEVEL_UP&> OnDelegateReceiveStageLevelUp;

void SendToServerAskBaseData();
void SendToServerAskContributeItem(int itemId, std::uint32_t count);   // donates it
void SendToServerGetStageAward(int stage);
void SendToServerGetPlayerContributeAward(int award_id);
void SendToServerOpenUI();   // until the other one, the server tells each change
void SendToServerCloseUI();
}
