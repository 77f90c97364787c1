// Small services of the lobby server: its clock, its bans for idling, and lines for the client's log.
#pragma once

inline namespace NetDataReceiver_Depot {
void SendToServerHeadServerTime();   // it also tells the time by itself
}
