// The captains whom the servers know, what each of them has, and what time it is. A file keeps it while the servers
// rest.
#pragma once
#include <ctime>

#include "messages/PROTO_SVRLIST.h"
#include "tools/standin/servers/world/kept_file.h"
#include "tools/standin/servers/world/room.h"
#include "tools/standin/servers/world/scenario.h"

namespace standin {
struct NamedLogin {
  std::string salt, digest, name;   // digest: of his password
};
struct WrongPassword : GameError {
  using GameError::GameError;
};

struct Captain {
  std::string role, user;    // user: empty for what many share, and for the computer's
  std::string account;       // digests of what his clients log in with by themselves, as guests or from stores: "…,…"
  List<NamedLogin> logins;   // all lead to him
  std::string name;          // his first one
  Lines given;               // by the scenario when he first came, as it said it then
  std::string token;         // of this run: by it the lobby knows whom the login server has let in
  std::map<std::pair<Command, std::int64_t>, std::shared_ptr<void>> kept;   // by command and key
  std::map<std::string, std::int64_t> numbers;
  List<std::pair<Command, std::string>> posted;            // while he was away
  List<std::string> foreign;                               // lines of the file that only another version knows
  std::function<void(Command, const std::string&)> send;   // while he is in the lobby
  const void* client = nullptr;                            // to whom
  bool readsEnglish = false;                               // as his client said when it came
};

bool IsKeptByTimeServer();   // the machine's clock
std::int64_t SecondsSinceBoot();

class World {
 public:
  explicit World(const Scenario& scenario, const std::string& file = "");   // no file: it ends with the servers
  ~World() { Save(); }
  void Save();                                     // Pass does it every few seconds, too
  bool FinishSaving() { return mFile.Finish(); }   // false: it can't be saved
  void NameLauncher(const std::string& url) { mFile.NameLauncher(url); }

  Captain& OfAccount(std::string_view login);   // a new one when nobody has logged in like that. Throws WrongPassword
  Captain& OfOwner(std::string_view login);     // whose file it is: a guest without his secret is still known
  Captain& OfVisitor(std::string_view login);   // from another device: a new one is never taken for the owner's
  bool HasOwner() { return Owner(); }           // his captain waits for a guest from his device
  bool MayGiveOrders(const Captain& captain);   // else a guest could move everybody's clock, which never goes back
  bool IsNewName(std::string_view login);       // nobody has it yet: he may have mistyped it
  PROTO_SVRLIST::EBindError Bind(const std::string& user, std::string_view login);   // from now on it leads to him, too
  bool HasLoggedIn(const std::string& user, const std::string& token);   // or the scenario has tokens of its own
  Captain& OfUser(const std::string& user);
  Captain& Of(const std::string& role);
  Room RoomOf(Captain& captain);
  void Meet(Captain& captain);    // he logs in
  void Enter(Captain& captain);   // he has heard his state and can be told more

  std::int64_t Time() const;   // never goes back by a day or more, whatever the machine's clock does
  std::function<std::int64_t()> machineTime = [] { return std::int64_t(std::time(nullptr)); };
  std::function<bool()> isMachineTimeSure = IsKeptByTimeServer;
  std::function<std::int64_t()> secondsAwake = SecondsSinceBoot;   // nobody can set these
  void Begin();                               // before anybody comes: the mornings since the servers ended
  void Pass();                                // each second: what is due happens
  void MoveClock(const std::string& words);   // see clock.h

  std::string Filled(std::string text,
                     const Captain* captain = nullptr) const;   // $now, $role…, as scenarios may name them
  std::string BodyOf(const Line& line, const Captain* captain) const;
  Lines AtLogin(const Captain& captain, const Lines& today) const;   // what he was given, in place of what today's say
  std::string ToldTo(const Captain& captain, Command command, std::string_view body);   // made names in his language
  Room common;   // what is the same for all of them

 private:
  Captain& NewCaptain(const std::string& user);
  std::shared_ptr<void> Kept(Captain& captain, Command command, const Schema& schema, std::int64_t key) const;
  void KeepFirstThings(Captain& captain) const;
  Lines FirstOf(const Captain& captain, Command command) const;
  std::string Encoded(const Line& line, const Captain* captain) const;
  std::string WithHisServer(const std::string& text, const Captain* captain) const;
  List<Captain*> Played();
  Captain* FindAccount(std::string_view login);
  void LetIn(Captain& captain, std::string_view login);
  static bool HasPlayed(const Captain& captain);
  Captain* Owner();   // null: nobody has played yet
  std::int64_t OwnTime() const { return machineTime() + mAhead; }
  std::int64_t LeadOver(std::int64_t own) const;
  std::int64_t DoubtedSince(std::int64_t own) const;
  bool IsMovedByHand(std::int64_t machine) const;
  void FollowMachine();
  void PassTime();
  void MoveWorksBack(std::int64_t seconds);
  void TellTime();
  static void TellOfFailure(Room& room);
  void TellOfFailure();
  std::string Written() const;
  void Load();   // false below: this version doesn't know the line
  bool LoadLine(const std::string& line, Captain*& captain);
  static bool LoadHis(Captain& captain, const std::string& line);

  const Scenario& mScenario;
  KeptFile mFile;
  double mNextSave = 0;                       // by common.now()
  bool mHasTold = false;                      // that nothing is saved
  List<std::string> mForeign;                 // as each captain has them
  std::map<std::string, Captain> mCaptains;   // by role
  std::map<std::string, std::shared_ptr<void>> mStates;
  std::int64_t mAhead = 0, mPassed = 0;    // seconds; the latest time so far: its mornings and Mondays are over
  std::int64_t mNow = 0;                   // the last second that came; before mPassed once a clock was set back
  std::int64_t mLead = 0;                  // beside mAhead, as long as the machine's clock is wrong
  std::int64_t mDoubted = 0;               // since when the machine's clock is doubted, by itself; 0: it isn't
  std::int64_t mMachine = 0, mAwake = 0;   // what it said at the last second that came, and since it has started
  std::int64_t mShared = 0;                // the last second that came for all together
};
}
