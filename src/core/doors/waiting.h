// The signs that the player waits for a server.
#pragma once
#include "core/callback.h"

// A spinner from the request to its answer; it goes by itself after 5 s. One hide undoes any number of shows.
void ShowWaitingUI();
void HideWaitingUI();
void KeepWaitingUI();   // in each frame of what may take longer
bool IsWaitingUIVisible();
bool IsAnswerAwaited();                // a touch has asked for something, and the server hasn't spoken since
void IsCanHideWaitingUI(bool isCan);   // false: HideWaitingUI does nothing until the role is chosen
bool IsPaying();                       // he is asked whether to pay, or has no answer yet; after 5 s he needn't wait
bool HasOpenPayment();                 // he has paid and has no answer, however long ago

void OnceHeAgrees(Callback next);   // to pay for what he has just touched; at once if he isn't asked

enum NetWorkOutage { Reconnecting = 1, Reconnected = 2, Disconnected = 3 };
void ShowNetWorkOutageUI(int type);
void HideNetWorkOutageUI();
inline float gConnectTime = 0;   // the number of the attempt to reconnect; 0: not shown
