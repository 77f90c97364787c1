// Stand-in servers: launcher, login and lobby on free ports of this machine, driven by a scenario.
//
//   standin::Standin servers(standin::ReadScenario("…/player.txt"));
//   client with --launcher servers.LauncherUrl()
#pragma once
#include "tools/standin/servers/world/room.h"
#include "tools/standin/servers/world/scenario.h"

namespace standin {
inline bool gShowBodies = false;       // in the log
inline bool gRemembersAsked = false;   // for Received: tests set it before the servers start

class Standin {
 public:
  // Listens from now on; see world.h for the file. Device: as which the client that was started with them logs in.
  explicit Standin(Scenario scenario, const std::string& file = "", const std::string& device = "");
  ~Standin();
  std::string LauncherUrl() const;
  bool Save();                        // what captains have; false: it can't be
  std::string ServicesFile() const;   // SERVICES= among the client's words; empty: the scenario names none

  // For tests: any thread.
  template <class Body>
  void Send(const std::string& server, FromServer<Body> command, const std::type_identity_t<Body>& body) {
    SendBytes(server, command, Encode(SchemaOf<Body>(), &body));
  }
  void SendBytes(const std::string& server, Command command, const std::string& body);   // to every client there
  void Fault(const std::string& server, const std::string& fault, float seconds);   // "cut", "lose", "close", "silence"
  List<std::pair<Command, std::string>> Received(const std::string& server) const;   // what clients have sent so far
  int Clients(const std::string& server) const;
  void Act(const std::string& roleId, const std::function<void(Room&)>& step);   // as answers to him do; waits
  void Do(const std::string& line);   // as in a scenario: "clock tomorrow"; a message goes to the lobby

 private:
  struct Parts;
  std::unique_ptr<Parts> mParts;
};

}
