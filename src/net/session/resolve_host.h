// The addresses under which the launcher's service is reached: looked up at the start and handed out one at a time, so
// that whoever failed with one gets another. They are kept for a run in which the lookup fails: until then somebody
// else may have got them.
#pragma once
#include <functional>

#include "engine/lang.h"

struct ServiceSettings {
  std::string domainName;              // or a whole https address, which then is used as it is
  List<std::string> fallback;          // until a lookup has succeeded once
  int httpPort = 8000;                 // one edition has another
  std::function<std::string()> load;   // the preference "ServerIP"
  std::function<void(const std::string&)> save;
};

class ResolveHost {
 public:
  static void StartResolveDNS(ServiceSettings settings);
  static void Update();               // once a frame
  static std::string GetServerIP();   // empty: all were given up
  static void DisableCurUserIP();     // the one handed out last
  static std::string HttpURL();       // without a path; by name while the lookup goes on
};
