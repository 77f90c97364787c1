// The stores that players come from: the makers' programs on a phone, the Flash centre, the 360 game hall.
#pragma once
#include <nlohmann/json_fwd.hpp>

#include "tools/standin/servers/world/web.h"

namespace standin {
struct Platform {   // of all clients on this machine
  std::string login =
      "now";   // or "refused", "silent", "another": he switches his account; can be typed: `login refused`
  List<std::pair<std::string, std::string>> reports;   // that wait for the client: receiver and text
  const void* listener = nullptr;                      // who asked for reports last
  List<int> listeners;                                 // callbacks of the publisher's wrapper, for later news
  void Report(const std::string& line);   // as it is typed: `report onLoginCancel`, the receiver and its text
  bool isLoggedIn = false;                // only then it names the account and its token
  bool isGuest = false;                   // of the store: he may tie his roles to an account
  List<std::string> calls;                // what it was told: "Class.Method(value, …)"
  bool isInNetwork = false;               // he has logged in to the social network
  bool isFromGameCentre = false;          // he starts the game from the store's own list
  int cameraKind = 0;                     // that covers a side of his screen; 0: none does
};
void AnswerScript(Platform& platform, const std::string& method, const nlohmann::json& values);   // "QunoGameSDK"
}
