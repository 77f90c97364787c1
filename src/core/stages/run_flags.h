// What stages, sessions and battles tell each other about the run of the client.
#pragma once
#include <optional>
#include <string>

#include "engine/lang/list.h"

struct Gateway {
  std::string ip;
  int port = 0;
  std::uint32_t socketType = 2;
};

struct RunFlags {
  bool AutoConnect = true;        // lost sessions are made again; off once a server has sent the player away
  std::string DepotLoginError;    // why the lobby server sent the player away; empty: it didn't
  bool IsLockRole = false;        // the role is locked: no session is made again
  bool ShowAutoUI = true;         // the lobby opens its screens by itself; off while a battle is being joined
  bool ShowAnnouncement = true;   // until the player has closed it once
  bool DirecLogin = false;        // the player has confirmed a server
  std::optional<List<Gateway>> DepotServerInfo;   // where the chosen server is reached; none: none is chosen yet
  bool NotShowNotice = false;
  std::string ArenaCheckCode;   // the ticket to the battle
};
inline RunFlags gRunFlags;
