// Every command that servers and client know, and the names behind numbers.
#include "net/codec/registry.h"

#include <gtest/gtest.h>

#include "messages/EErrorCode.h"
#include "messages/MsgCommand.h"
#include "messages/PROTO_CANNONBALL.h"
#include "net/codec/schema.h"

TEST(Registry, FindsTheBodyOfACommandByDirection) {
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
  std::set<std::pair<Direction, Command>> keys;
  for (const CommandEntry* entry : AllCommands())
    EXPECT_TRUE(keys.emplace(entry->direction, entry->command).second) << entry->name;
  const auto fromServer = std::count_if(keys.begin(), keys.end(), [](auto& key) { return key.first == Direction::FromServer; });
  EXPECT_EQ(fromServer, 1738);
  EXPECT_EQ(std::ssize(keys) - fromServer, 1268);
}

TEST(Registry, AMessageKnowsItsType) {
  const AnyMessage message = DecodeBody(Direction::FromServer, {103, 3}, "\x08\x07");
  ASSERT_TRUE(message.As<PROTO_CANNONBALL::TSM_CANNONBALL_DELETE>());
  EXPECT_EQ(message.As<PROTO_CANNONBALL::TSM_CANNONBALL_DELETE>()->CannonBallid, 7u);
  EXPECT_FALSE(message.As<PROTO_CANNONBALL::TSM_CANNONBALL_LIST>());
  EXPECT_FALSE(DecodeBody(Direction::ToServer, {103, 1}, "anything"));
}

TEST(Enumerations, NameTheirMembers) {
  EXPECT_EQ(ToText(PROTO_ERROR::eError_NameInvalid), "eError_NameInvalid");
  EXPECT_EQ(ToText(PROTO_ERROR::EErrorCode(63)), "63");   // no member
  EXPECT_EQ(ToText(MsgCmd_Player_LockedByMissile), "MsgCmd_Player_LockedByMissile");
}
