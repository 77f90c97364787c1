// The PVE career: how far the player is on the sea map, its rewards and its packs.
#pragma once
#include "engine/lang.h"

namespace PROTO_MYCAREER {
struct TWarshipInfo;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<Career>(); these say what has changed.
inline Notification<> OnDelegateRecivePVECarrerInfo, OnDelegateRecivePVECarrerUpdateInfo;
inline Notification<> OnDelegateRecivePVECarrerBossTimes, OnDelegateRecivePVECarrerSeaUnLock;
inline Notification<> OnDelegateRecivePVECarrerEndBattleId, OnDelegateReciveMycareerGetAward;
inline Notification<> OnDelegateReciveWelfareInfo, OnDelegateReciveWelfareGetAward;
inline Notification<> OnDelegateRecivePVECarrerPackUpdate;

// A stage is its id in StdCampaignCheckPoint, a difficulty is an EDiffType.
void SendServerPVECareerAreanInfo(std::uint32_t area, int difficulty);
void SendServerPVECareerAreanUnLock();   // which stages are open
// useItem: 1 wins at once with an item, where the stage was won before; 0 fights.
void SendServerPVECareerBattleStart(std::uint32_t stage, std::uint32_t ship, std::uint32_t useItem,
                                    const List<Ref<PROTO_MYCAREER::TWarshipInfo>>& escorts = {});
void SendCSM_MYCAREER_GETAWARD(std::uint32_t stage);   // the chapter's
void SendCSM_MYCAREER_WELFARE_INFO();
void SendCSM_MYCAREER_WELFARE_GETAWARD(std::uint32_t stage, int type);   // EGetAwardType
void SendCSM_MYCAREER_WELFARE_GET_END(std::uint32_t stage);
}
