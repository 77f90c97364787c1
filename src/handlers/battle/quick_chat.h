// The player's own phrases for battles, in pages that the server keeps.
#pragma once
#include "engine/lang.h"

namespace PROTO_SETTING {
struct TQuickChat;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateBattleChatSettingChange,   // pages have come
    OnDelegateBattleChatSettingChangeSucess,               // the player's changes are kept
    OnDelegateBattleChatOpenSetting;                       // the player has bought one more page

void SendSeverBattleChatSetting();
void SendSeverBattleChatChangeSetting(const List<Ref<PROTO_SETTING::TQuickChat>>& changes);
void SendSeverBattleOpenSetting(int openpage);
}
