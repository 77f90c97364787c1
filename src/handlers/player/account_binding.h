// Ties the account that plays to another one: a guest keeps his roles when the device is lost.
#pragma once
#include "core/callback.h"

inline namespace NetDataReceiver_Login {
inline Notification<> OnReceiveServerAccountBind;   // it worked
// `loginData` is of the other account; connects the login server anew. `onBound` runs wherever the player is by then.
// He reads the `name` once more that he has to type on other devices; none: he logs in otherwise.
void RegisteBindMsg(const std::string& loginData, Callback onBound = {}, const std::string& name = "");
bool SendWaitingAccountBind();   // the login server listens; false: none waits
}
