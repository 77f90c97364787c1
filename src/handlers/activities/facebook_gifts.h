// Gifts for what the player does on Facebook. They stand in Datas<FacebookData>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveServerFBGiftList;   // also when only some have changed

void SendToServerAskFBGiftList();
void SendToServerAskGetReward(std::uint32_t gift_id);
void SendToServerLikeOK(std::uint32_t like_num);   // so many like the game
void SendToServerShareOK(std::uint32_t gift_id);
void SendToServerLoginFB(const std::string& fb_token, const std::string& fbUserId);
}
