// Makes a lost session with the lobby server again, every 3 seconds.
#pragma once

struct Reconnect {
  bool hasDepotFailed = false;
  int depotTimes = 0;   // attempts since the lobby was entered, or since the server was ready
  float depotTimeOffset = 0;
};
inline Reconnect gReconnect;

bool CheckReconnectDepot();   // in each frame of a stage that needs the lobby server; true while there is a session
