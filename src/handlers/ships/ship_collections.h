// The album of ships, and the ships that the player has marked.
#pragma once
#include "engine/lang.h"

namespace PROTO_WARSHIP {
struct TSM_COLLECTION_GET_REWARD;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateCollectionInfo;
inline Notification<const PROTO_WARSHIP::TSM_COLLECTION_GET_REWARD&> OnDelegateCollectionGetReward;

void OnSendCOLLECTION_GET_REWARD(std::uint32_t collectionLevelStdID);
}
