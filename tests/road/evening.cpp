// An evening of play: evening [SEED [MINUTES [FOLDER]]], three hours of the game's clock unless given.
// The client wanders through the game (script command `wander`). Now and then its line is cut or slow, or the servers'
// clock jumps by days and back, and twice it is killed while it buys something. Every five minutes its purse must be
// what the servers hold. Prints that, its memory, the time of a frame in the lobby and, in the end, the faults that it
// logged, each with the touch before. FOLDER keeps the logs.
#include <unistd.h>

#include <cstdio>
#include <fstream>
#include <map>
#include <random>
#include <thread>

#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_COMMON.h"
#include "tests/road/player.h"
#include "tools/standin/servers/world/purse.h"

using standin::Room;

namespace {
constexpr const char* kCaptain = "1000042";   // the first one who logs in
constexpr int kPart = 5;                      // minutes between two looks at the purse
constexpr int kKills = 2;

// Told to the client, and to be found neither in its log nor on the disk.
constexpr const char *kToken = "token-of-this-evening", *kSign = "sign-of-this-evening",
                     *kLetter = "晚八点一起打舰队首领";   // scenarios/player/mail.txt

struct Fault {
  int times = 0;
  std::string touch;   // before the first one
};

class Evening {
 public:
  Evening(std::uint32_t seed, int minutes, std::string logs)
      : mSeed(seed), mParts(std::max(1, minutes / kPart)), mLogs(std::move(logs)), mRandom(seed) {}
  int Spend();

 private:
  std::string Script() const;
  void Play();
  void EndPart(const PlayerProgram& player, const std::string& purse);
  void Compare(const std::string& purse);
  bool HasPaid();
  void Disturb();
  void ReadLog(const PlayerProgram& player);
  void FindSecrets(const std::string& where, const std::string& text);

  const std::uint32_t mSeed;
  const int mParts;
  const std::string mLogs;
  std::mt19937 mRandom;
  standin::Standin mServers{Changed(Format(R"(
match
  seconds 30
server login
on PROTO_SVRLIST.CM_LOGIN2
  PROTO_SVRLIST.SM_LOGIN2 Error: 1 UserID: "$user" NickName: "$captain" UserInfo: "" channel: "local" sign_userid: "x"
    inside_token: "{0}" sign_all: "{1}"
)",
                                           kToken, kSign))};
  const std::string mData = std::filesystem::temp_directory_path() / Format("evening{0}", getpid());
  int mDone = 0, mKills = 0, mRuns = 0, mFailures = 0;
  std::int64_t mMoney = 0;
  std::size_t mAsked = 0;   // requests so far
  std::map<std::string, Fault> mFaults;
};
}

std::string Evening::Script() const {
  std::string script = "wait-for QuickLoginButton 60\nwait 3\nclick QuickLoginButton\nwait-for MainFrame 90\nwait 5\n";
  for (int part = mDone; part < mParts; ++part)
    script += Format("wander {0} {1}\nwait 2\nframes 1\npurse\nwait 1\n", kPart * 60, mSeed + part);
  return script;
}

bool Evening::HasPaid() {   // since it was last asked
  std::int64_t money = 0;
  mServers.Act(kCaptain, [&](Room& room) {
    for (std::uint32_t type = 1; type <= 33; ++type) money += standin::AmountOf(room, type);
  });
  return money < std::exchange(mMoney, money);
}

// The line is lost, its answers come late until the next time, or the clock is wrong for a moment.
void Evening::Disturb() {
  constexpr unsigned kLatest = 120;   // milliseconds, in which the client's clock moves by some seconds
  mServers.Do(Format("weather delay={0}", mRandom() % 3 ? 0 : mRandom() % kLatest));
  if (mRandom() % 2) return mServers.Fault("lobby", mRandom() % 2 ? "cut" : "lose", 0);
  constexpr std::int64_t kDay = 86400;
  std::int64_t now = 0;
  mServers.Act(kCaptain, [&](Room& room) { now = room.time(); });
  for (const std::int64_t days : {std::int64_t(mRandom() % 60) - 30, std::int64_t(0)}) {
    mServers.Send("lobby", PROTO_COMMON::SM_SERVER_TIME, {.ServerTime = std::uint64_t(now + days * kDay)});
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
  }
}

// "purse, item 1001: 3, money 2: 1285600"; fuel (0) comes back by itself.
void Evening::Compare(const std::string& purse) {
  mServers.Act(kCaptain, [&](Room& room) {
    for (const std::string& entry : Split(purse, ", ")) {
      const auto words = Split(Replace(entry, ":", ""), " ");
      if (words.size() != 3 || words[1] == "0") continue;
      const auto kind = ParseOrZero<std::uint32_t>(words[1]), held = ParseOrZero<std::uint32_t>(words[2]);
      const std::uint32_t known = words[0] == "item" ? standin::HeldOf(room, kind) : standin::AmountOf(room, kind);
      if (held != known) {
        std::printf("  %s, but the servers know of %u\n", entry.c_str(), known);
        ++mFailures;
      }
    }
  });
}

static bool TellsFault(const std::string& line) {
  for (const char* cut : {"no connection to the lobby server", "CheckReconnectDepot"})   // so a lost line is told
    if (line.find(cut) != line.npos) return false;
  return line.find("ERROR: ") != line.npos || line.find("FAULT: ") != line.npos || line.starts_with("script, line");
}

void Evening::FindSecrets(const std::string& where, const std::string& text) {
  for (const char* secret : {kToken, kSign, kLetter})
    if (text.find(secret) != text.npos) {
      std::printf("  %s tells %s\n", where.c_str(), secret);
      ++mFailures;
    }
}

static bool TellsTouch(const std::string& line) {   // and what stood there
  return line.find(" touches ") != line.npos;
}

// Each fault once, with what was touched before it.
void Evening::ReadLog(const PlayerProgram& player) {
  const std::string log = player.Log();
  std::string touch;
  for (const std::string& line : Split(log, "\n")) {
    if (TellsTouch(line))
      touch = line;
    else
      FindSecrets("the log", line);
    if (!TellsFault(line)) continue;
    const std::size_t text = line.find('[');   // the time stands before it
    Fault& fault = mFaults[text == line.npos ? line : line.substr(text)];
    if (fault.times++ == 0) fault.touch = touch;
  }
  for (const auto& file : std::filesystem::recursive_directory_iterator(mData))
    if (file.is_regular_file())
      for (const std::string& line : Split(ReadFile(file.path()).value_or(""), "\n"))
        if (!TellsTouch(line)) FindSecrets(file.path(), line);
  if (!mLogs.empty()) std::ofstream(Format("{0}/client{1}.txt", mLogs, mRuns)) << log;
}

void Evening::EndPart(const PlayerProgram& player, const std::string& purse) {
  const auto lines = Split(std::string(Trim(player.Output())), "\n");
  const std::size_t asked = mServers.Received("lobby").size();
  std::printf("%3d min  %5.0f MB  %s in the lobby  %5zu requests  %s\n", ++mDone * kPart, player.Megabytes(),
              lines.at(lines.size() - 2).c_str(), asked - mAsked, lines.at(lines.size() - 3).c_str());
  mAsked = asked;
  Compare(purse);
  std::fflush(stdout);
  mServers.Do(Format("clock {0} minutes", kPart));   // it has gone faster for the client
}

// Until the evening is over, the client is killed, or it ends.
void Evening::Play() {
  ++mRuns;
  PlayerProgram player(mServers, Script(), mData);
  std::size_t seen = 0;
  while (player.IsRunning()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
    const bool isDue = mKills < kKills && mDone >= mParts * (mKills + 1) / (kKills + 1);
    if (isDue && seen > 0 && HasPaid()) {
      player.Kill();
      ++mKills;
      std::printf("killed while it bought something\n");
      return ReadLog(player);
    }
    if (mRandom() % 3000 == 0) Disturb();   // every half a minute or so
    const std::string output = player.Output();
    const std::size_t purse = output.find("purse", seen);
    if (purse == output.npos || output.back() != '\n') continue;
    seen = output.size();
    EndPart(player, output.substr(purse));
  }
  ReadLog(player);
  if (const int status = player.Wait()) {
    std::printf("it ended with status %d\n", status);
    ++mFailures;
  }
}

int Evening::Spend() {
  while (mDone < mParts && mFailures < 100) Play();
  for (const auto& [line, fault] : mFaults)
    std::printf("%s (%d times), first after\n  %s\n", line.c_str(), fault.times, fault.touch.c_str());
  std::filesystem::remove_all(mData);
  std::printf("seed %u: %d runs, %zu kinds of faults, %d other failures\n", mSeed, mRuns, mFaults.size(), mFailures);
  return mFaults.empty() && mFailures == 0 ? 0 : 1;
}

int main(int count, char** words) {
  gOnLog = [](const LogLine&) {};   // the servers'
  standin::gRemembersAsked = true;
  const auto seed = count > 1 ? ParseStrict<std::uint32_t>(words[1]) : 1u;
  return Evening(seed, count > 2 ? ParseStrict<int>(words[2]) : 180, count > 3 ? words[3] : "").Spend();
}
