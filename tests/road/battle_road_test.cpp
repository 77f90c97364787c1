// Two players fight each other, each with the program itself, over a network that loses and delays.
#include <gtest/gtest.h>

#include "engine/lang/parse.h"
#include "messages/PROTO_ACTION.h"
#include "tests/road/player.h"
#include "tools/standin/servers/topics/matches/queue.h"

// Runs the client program against servers in this process and checks that a killed client gets
// back into its battle, and that two clients on a bad line are told of the same hits. Scripts
// drive the programs; the tests then wait for them to end and read their logs and outputs through
// Hits() and LongestStep(). Each test silences the global log hook first and resets it at its end.
static standin::Scenario OverBadWater() {
  // UDP sends nothing again by itself, so the programs have to cope with the 3 in 100 packets that
  // this weather loses.
  return Changed(R"(
launcher
  {"ListSvr": {"Address": "127.0.0.1", "Port": "$login_port", "ServerProtoType": "2"},
   "resdata": [{"Type": "ClientProtoType", "Version": "10"}]}
server battle
protocol udp
weather loss=0.03 delay=100 jitter=30
)");
}

static bool HasSaid(const standin::Standin& servers, const std::string& server, Command command) {
  const auto said = servers.Received(server);
  return std::any_of(said.begin(), said.end(), [&](auto& one) { return one.first == command; });
}
static List<std::string> Hits(const PlayerProgram& player) {   // "1 hits 7: 1804", in the order in which they were told
  List<std::string> hits;
  for (const std::string& line : Split(player.Log(), "\n"))
    if (line.find(" hits ") != line.npos) hits.push_back(line.substr(line.find("] ") + 2));   // without its time
  return hits;
}
// Takes the number that follows "longest step " up to the end of its line. A program that printed
// none counts as 1000, so that it fails the limit of 3 instead of passing it.
static float LongestStep(const PlayerProgram& player) {
  const auto parts = Split(player.Output(), "longest step ");
  return parts.size() > 1 ? ParseOrZero<float>(Split(parts[1], "\n")[0]) : 1000;
}

TEST(BattleRoad, WhoseClientIsLostFindsHisBattleAgain) {
  gOnLog = [](const LogLine&) {};
  const standin::Standin servers(Changed("match\n  sea Whalesong\n"));   // as one of his friends is called
  const std::string lobby = "click QuickLoginButton\n",
                    folder = testing::TempDir() + "lost_captain";   // by which the servers know him
  {
    // The long wait at the end of the script keeps the program in its battle until the end of this
    // block.
    PlayerProgram lost(servers,
                       lobby +
                           "wait-for MainFrame 100\nclick PlayButton\n"
                           "click ModeGridNew/ModeItemNew\nclick btn_Ok\nwait-for CommonFire 120\nwait 600",
                       folder);
    ASSERT_TRUE(Until([&] { return servers.Clients("battle") == 1; }));
    ASSERT_TRUE(Until([&] { return HasSaid(servers, "battle", PROTO_ACTION::CM_PING); })) << lost.Log();
  }   // it is killed
  // This script logs in but never clicks PlayButton, so CommonFire can appear only if the program
  // returns to the running battle. The same folder makes it the same captain.
  PlayerProgram back(servers, lobby + "wait-for CommonFire 120\nwait 6\nquit", folder);
  EXPECT_EQ(back.Wait(), 0) << back.Log();
  std::filesystem::remove_all(folder);
  gOnLog = nullptr;
}

TEST(BattleRoad, TwoPlayersSeeTheSameHitsAndNoShipLeaps) {
  gOnLog = [](const LogLine&) {};
  standin::gLeastCaptains = 2;
  const standin::Standin servers(OverBadWater());
  const std::string script =
      "click QuickLoginButton\nwait-for MainFrame 100\nclick PlayButton\nclick ModeGridNew/ModeItemNew\n"
      "click btn_Ok\nwait-for CommonFire 120\nwait 6\npilot 50";
  PlayerProgram one(servers, script), other(servers, script);
  EXPECT_EQ(one.Wait(), 0) << one.Log();
  EXPECT_EQ(other.Wait(), 0) << other.Log();
  List<std::string> first = Hits(one), second = Hits(other);
  const std::size_t both = std::min(first.size(), second.size());   // one has left earlier
  // Without this, two empty lists would be equal and the test would pass on nothing.
  EXPECT_GT(both, 4u);
  first.resize(both);
  second.resize(both);
  EXPECT_EQ(first, second);
  std::printf("%zu hits; %s%s", both, one.Output().c_str(), other.Output().c_str());
  for (const PlayerProgram* player : {&one, &other}) EXPECT_LT(LongestStep(*player), 3);
  gOnLog = nullptr;
}
