// Ties the account that plays to another one: a guest keeps his roles when the device is lost.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Login {
inline Notification<> OnReceiveServerAccountBind;    // it worked
void RegisteBindMsg(const std::string& loginData);      // of the other account; connects the login server anew
bool SendWaitingAccountBind();                       // the login server listens; false: none waits
}
