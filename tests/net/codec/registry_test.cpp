// Every command that servers and client know, and the names behind numbers.
#include "net/codec/registry.h"

#include <gtest/gtest.h>

#include <fstream>

#include "messages/EErrorCode.h"
#include "messages/PROTO_CANNONBALL.h"
#include "net/codec/schema.h"

// Commands are looked up by direction, module and number, and the entries found are compared with
// hand-picked cases and with the list in registry.txt. The same entries tell DecodeBody which type
// a body has. The other tests cover which message answers a paid command and how enumeration
// values turn into text.
TEST(Registry, FindsTheBodyOfACommandByDirection) {
  // The body can't be worked out from the command's name: {73, 5} carries a type named
  // differently, and {94, 1} comes from the server with a TCM type. An empty string stands for no
  // body.
  const std::tuple<Direction, Command, const char*, const char*> cases[] = {
      {Direction::FromServer, {103, 0}, "PROTO_CANNONBALL.SM_CANNONBALL_LIST", "PROTO_CANNONBALL.TSM_CANNONBALL_LIST"},
      {Direction::ToServer, {103, 1}, "PROTO_CANNONBALL.CM_CANNONBALL_QUICK_REMOULD", ""},
      {Direction::FromServer, {73, 5}, "PROTO_LADDER.SM_PROTECT_SCORE_DUE", "PROTO_LADDER.TSM_PROTECT_SCORE_NOTENOUGH"},
      {Direction::FromServer, {94, 1}, "PROTO_TIPOFF.SM_ROOM_TIP_OFF", "PROTO_TIPOFF.TCM_ROOM_TIP_OFF"},
  };
  for (const auto& [direction, command, name, body] : cases) {
    const CommandEntry* entry = FindCommand(direction, command);
    ASSERT_TRUE(entry) << name;
    EXPECT_STREQ(entry->name, name);
    EXPECT_STREQ(entry->body ? entry->body->name : "", body);
  }
  EXPECT_FALSE(FindCommand(Direction::ToServer, {255, 255}));
}

TEST(Registry, HoldsEachKeyOnce) {
  // The direction is part of the key, since both sides use the same numbers: {103, 0} is one
  // command from the server and another one to it.
  std::set<std::pair<Direction, Command>> keys;
  for (const CommandEntry* entry : AllCommands())
    EXPECT_TRUE(keys.emplace(entry->direction, entry->command).second) << entry->name;
}

TEST(Registry, KnowsAllThatServersAndClientsRegister) {
  std::ifstream file(SCHEMA_DIR "/registry.txt");
  std::string module, space, direction, name, number, body, head, mark;
  // The first two lines are skipped as a heading.
  for (int line = 0; line < 2; ++line) std::getline(file, head);
  std::map<std::string, int> counts;
  // The six columns are split at white space and getline takes the rest of the line, so the mark
  // keeps its leading space and is empty for most purposes when nothing follows.
  while (file >> module >> space >> direction >> name >> number >> body && std::getline(file, mark)) {
    // Read as text and converted, because reading into a std::uint8_t would take a single
    // character and not a number.
    const Command command{std::uint8_t(std::stoi(module)), std::uint8_t(std::stoi(number))};
    const CommandEntry* entry = FindCommand(direction == "s2c" ? Direction::FromServer : Direction::ToServer, command);
    ASSERT_TRUE(entry) << name;
    EXPECT_EQ(entry->name, space + "." + name);
    EXPECT_EQ(entry->body != nullptr, body != "-") << name;
    EXPECT_EQ(entry->isPaid, mark.starts_with(" paid")) << name;
    ++counts[direction];
  }
  // Exact counts, to be changed together with registry.txt. They also catch a file that can't be
  // opened: the loop then never runs and both are 0.
  EXPECT_EQ(counts["s2c"], 1744);
  EXPECT_EQ(counts["c2s"], 1277);
}

TEST(Registry, KnowsWhatAnswersAPayment) {
  // The module alone doesn't decide: {31, 6} answers {31, 2} but {31, 1} doesn't, while answers
  // may come from another module, such as {15, 6} or {133, 2}.
  constexpr Command kFoundTeam{135, 1}, kRaiseSkill{31, 2};
  const struct {
    Command paid, told;
    bool isAnswer;
    const char* what;
  } cases[] = {{kRaiseSkill, {31, 6}, true, "SM_SKILL_UPDATE_LEVEL"},
               {kRaiseSkill, {31, 1}, false, "a list that the page has asked for"},
               {kRaiseSkill, {15, 6}, true, "SM_ITEM_ERROR: he lacks something"},
               {kFoundTeam, {133, 2}, true, "PROTO_SOCIAL_TEAM.SCM_TEAM_INFO"}};
  for (const auto& [paid, told, isAnswer, what] : cases)
    EXPECT_EQ(IsAnswerTo(paid, told), isAnswer) << what << ", " << NameOf(Direction::FromServer, told);
}

TEST(Registry, AMessageKnowsItsType) {
  // The bytes are field 1 with the value 7.
  const AnyMessage message = DecodeBody(Direction::FromServer, {103, 3}, "\x08\x07");
  ASSERT_TRUE(message.As<PROTO_CANNONBALL::TSM_CANNONBALL_DELETE>());
  EXPECT_EQ(message.As<PROTO_CANNONBALL::TSM_CANNONBALL_DELETE>()->CannonBallid, 7u);
  // Asking for another type gives null, not a message read wrongly.
  EXPECT_FALSE(message.As<PROTO_CANNONBALL::TSM_CANNONBALL_LIST>());
  // This command has no body, so the result is empty whatever bytes come with it.
  EXPECT_FALSE(DecodeBody(Direction::ToServer, {103, 1}, "anything"));
}

TEST(Enumerations, NameTheirMembers) {
  EXPECT_EQ(ToText(PROTO_ERROR::eError_NameInvalid), "eError_NameInvalid");
  // A value without a name is shown as its number.
  EXPECT_EQ(ToText(PROTO_ERROR::EErrorCode(63)), "63");   // no member
}
