// Presents between friends of all servers: one gives, or asks for one, or thanks. A present goes by its PtCltID; the
// lists stand in Datas<Presents>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceivePresents;   // any list has changed
// What the player sent has reached that friend.
inline Notification<const std::string&> OnDelegateReceiveAskPresentSelf, OnDelegateReceiveGiftPresentSelf;

// Each of these empties its list until the answer comes.
void SendToServerGiftRewardList();             // given
void SendToServerGiftRewardRecvList();         // received
void SendToServerBlagRewardList();             // that the player asked for
void SendToServerBlagRewardRecvList();         // that others ask for
void SendToServerGiftRewardSelfActionList();   // how often today
void SendToServerGiftRewardRecvListLog();

// `kind`: StdPresent
void SendToServerGiftPresent(const std::string& role, std::uint32_t kind, bool isSameServerFriend);
void SendToServerAskPresent(const std::string& role, std::uint32_t kind, bool isSameServerFriend);
void SendToServerAgreeGiftPresent(std::uint32_t present);   // gives what was asked for
void SendToServerRemovePresent(std::uint32_t present);      // refuses it
void SendToServerGetPresent(std::uint32_t present);
void SenToServerGetQuik();   // all at once
}
