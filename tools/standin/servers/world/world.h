// The captains whom the servers know, what each of them has, and what time it is. A file keeps it while the servers
// rest.
#pragma once
#include "tools/standin/servers/world/scenario.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
struct Captain {
  std::string role, user;   // user: empty for what many share, and for the computer's
  std::string account;      // a digest of what his client logs in with
  std::string name;         // his first one
  std::map<std::pair<Command, std::int64_t>, std::shared_ptr<void>> kept;   // by command and key
  std::map<std::string, std::int64_t> numbers;
  List<std::pair<Command, std::string>> posted;            // while he was away
  std::function<void(Command, const std::string&)> send;   // while he is in the lobby
  const void* client = nullptr;                            // to whom
};

class World {
 public:
  explicit World(const Scenario& scenario, const std::string& file = "");   // no file: it ends with the servers
  ~World() { Save(); }
  void Save() const;

  Captain& OfAccount(std::string_view login);   // a new one when nobody has logged in like that
  Captain& OfUser(const std::string& user);
  Captain& Of(const std::string& role);
  Room RoomOf(Captain& captain);
  void Meet(Captain& captain);    // he logs in
  void Enter(Captain& captain);   // he has heard his state and can be told more

  std::int64_t Time() const;
  void Begin();                               // before anybody comes: the mornings since the servers ended
  void Pass();                                // each second: what is due happens
  void MoveClock(const std::string& words);   // see clock.h

  std::string Filled(std::string text,
                     const Captain* captain = nullptr) const;   // $now, $role…, as player.txt lists them
  std::string BodyOf(const Line& line, const Captain* captain) const;
  Room common;   // what is the same for all of them

 private:
  Captain& NewCaptain(const std::string& user);
  std::shared_ptr<void> Kept(Captain& captain, Command command, const Schema& schema, std::int64_t key) const;
  List<Captain*> Played();
  void Load();
  void LoadLine(std::string_view line, Captain*& captain);

  const Scenario& mScenario;
  const std::string mFile;
  std::map<std::string, Captain> mCaptains;   // by role
  std::map<std::string, std::shared_ptr<void>> mStates;
  std::int64_t mAhead = 0, mPassed = 0;   // seconds; what happened until then
  std::int64_t mShared = 0;               // the last second that came for all together
};
}
