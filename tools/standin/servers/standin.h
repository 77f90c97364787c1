// Stand-in servers: launcher, login and lobby on free ports of this machine, driven by a scenario.
//
//   standin::Standin servers(standin::ReadScenario("…/player.txt"));
//   client with --launcher servers.LauncherUrl()
#pragma once
#include <any>
#include <memory>

#include "net/codec/codec.h"
#include "tools/standin/servers/scenario.h"

namespace standin {
inline bool gShowBodies = false;                        // in the log

class Standin {
 public:
  explicit Standin(Scenario scenario);                  // listens from now on
  ~Standin();
  std::string LauncherUrl() const;

  // For tests: any thread.
  template <class Body>
  void Send(const std::string& server, FromServer<Body> command, const std::type_identity_t<Body>& body) {
    SendBytes(server, command, Encode(SchemaOf<Body>(), &body));
  }
  void SendBytes(const std::string& server, Command command, const std::string& body);   // to every client there
  void Fault(const std::string& server, const std::string& fault, float seconds);        // "cut", "close", "silence"
  List<std::pair<Command, std::string>> Received(const std::string& server) const;       // what clients have sent so far
  int Clients(const std::string& server) const;

 private:
  struct Parts;
  std::unique_ptr<Parts> mParts;
};

// What a server does beyond fixed answers, a table in each file: `const Answers kShips{{CM_RANKUP_WARSHIP, RankUp}, …};`
class Room {                                            // one client, for the time of the answer
 public:
  template <class Body>
  void Send(FromServer<Body> command, const std::type_identity_t<Body>& body) {
    send(command, Encode(SchemaOf<Body>(), &body));
  }
  void Send(FromServer<> command) { send(command, ""); }
  // A message of the scenario, as this server says it from now on: the player's state. Only for commands that the scenario
  // has once; without any it starts empty, and only answers tell it.
  template <class Body>
  Body& Said(FromServer<Body> command) { return *static_cast<Body*>(said(command, SchemaOf<Body>()).get()); }
  template <class T>
  T& State() {                                          // kept as long as the servers run
    std::shared_ptr<void>& state = (*states)[typeid(T).name()];
    if (!state) state = std::make_shared<T>();
    return *static_cast<T*>(state.get());
  }

  // A copy may be kept, and used on the servers' thread: what is sent to a client who has left is lost.
  std::function<int(const std::string& server)> port, protocols, clients;   // of that server; how many are there
  std::function<void(Command, const std::string&)> send;
  std::function<bool()> isThere;                        // the client hasn't left
  std::function<void(float seconds, std::function<void()>)> after;
  std::function<double()> now;                          // seconds, by a steady clock
  std::any* own = nullptr;                              // whatever is kept about this client
  std::function<std::shared_ptr<void>(Command, const Schema&)> said;
  std::map<std::string, std::shared_ptr<void>>* states = nullptr;
};
using AnswerCall = std::function<void(Room&, std::string_view body)>;
void AddAnswer(Command command, AnswerCall call);       // throws GameError for a second one
const AnswerCall* FindAnswer(Command command);          // none: there is no answer

// The compiler checks that an answer takes its command's body; one that doesn't need it takes the room alone.
struct Answer {
  template <class Body>
  Answer(ToServer<Body> command, void (*answer)(Room&, const std::type_identity_t<Body>&)) {
    AddAnswer(command, [answer](Room& room, std::string_view bytes) { answer(room, Decode<Body>(bytes)); });
  }
  template <class Body>
  Answer(ToServer<Body> command, void (*answer)(Room&)) {
    AddAnswer(command, [answer](Room& room, std::string_view) { answer(room); });
  }
};
struct Answers {
  Answers(std::initializer_list<Answer>) {}             // each has added itself
};
}
