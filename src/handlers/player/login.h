// The way into the game: what the login server and the lobby's door say, and what the client asks of them.
#pragma once
#include "engine/lang.h"

namespace PROTO_SVRLIST {
struct TSM_LOGIN2;
}

inline namespace NetDataReceiver_Login {
inline Notification<> OnReceiveServerListCallback;   // the list is in Datas<Servers>()
inline Notification<const PROTO_SVRLIST::TSM_LOGIN2&> OnReceiveServerLoginResult;
inline Notification<> OnLoggedOut;   // the platform has let go of the account

void SendToServerLogin(const std::string& loginData);          // of the account, as its channel gives it
bool IsLoginAwaited();                                         // its answer is still to come
bool IsNameUnknown(const PROTO_SVRLIST::TSM_LOGIN2& answer);   // asked once more, it would become a new account
void ForgetLogin();                                            // the player has left that account
void SendToServerGetSvrList();
void SendToServerLoginInside();   // into the lobby, with what the login server answered
}
