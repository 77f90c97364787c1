// Settings that the lobby server keeps for the player, and where the player put the buttons of the battle screen.
#pragma once
#include "core/device/game_prefs.h"
#include "engine/lang.h"

namespace PROTO_SETTING {
struct TCltSetting;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveSaveSettingOptlist;   // a choice that other players' clients respect
inline Notification<> OnReceiveServerSettings2;              // the second list; the tutorial's progress is in it

void OnSendToServerSetting(const Ref<PROTO_SETTING::TCltSetting>& setting);   // by PrefsType
void SetServerIntValue(PrefsType key, int value);                             // and here at once
// The tutorial's progress grows: "3" adds that guide 3 is over, "2,9" that guide 2 has come to step 9.
void SetServerStringValue(PrefsType key, const std::string& value);
void OnSendToServerSetting();   // asks for the second list
void SendServerSettingOpt(int eSettingOpt, int nValue);

void SendServerSaveKeyboard(std::uint32_t arenaType, std::uint32_t warShip, const std::string& json);
}
