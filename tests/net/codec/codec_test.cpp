// The wire format byte by byte, and what damaged or unexpected bytes do.
#include "net/codec/codec.h"

#include <gtest/gtest.h>

#include "engine/lang/written.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SEASON.h"
using namespace PROTO_CANNONBALL;

// Small messages are encoded and compared with bytes spelled out by hand, and hand-made bytes are
// decoded, so the wire format itself is pinned down here. Bytes turns numbers into the string that
// Encode returns and Decode takes. A key is the field number times 8 plus the way of writing: 0x08
// is field 1 as a varint, 0x0A is field 1 with a length in front. Unknown fields, marks in texts
// and damaged input follow the plain cases.
static std::string Bytes(std::initializer_list<int> bytes) { return {bytes.begin(), bytes.end()}; }

TEST(Codec, WritesRequiredNumbersAlwaysAndUnsetRecordsNever) {
  // 300 is 2 * 128 + 44, so it is written as 44 with the top bit set, 0xAC, and then 2. Field 2
  // was not set and still appears, as 0.
  EXPECT_EQ(Encode(TCannonBallData{.CannonBallStdID = 300}), Bytes({0x08, 0xAC, 0x02, 0x10, 0}));
  EXPECT_EQ(Encode(TSM_CANNONBALL_CHANGENUM{}), Bytes({0x10, 0}));
  // The record takes 4 bytes, its two numbers as zeros; once it is set, it is written even though
  // it holds nothing but defaults.
  EXPECT_EQ(Encode(TSM_CANNONBALL_CHANGENUM{.CannonBalls = TCannonBallData{}, .IsEquipCannonball = true}),
            Bytes({0x0A, 4, 0x08, 0, 0x10, 0, 0x10, 1}));
  // Lists are written with a key before each entry, not packed.
  EXPECT_EQ(Encode(TSM_CANNONBALL_ERROR{.error = 1, .param = {1, 2}}), Bytes({0x08, 1, 0x10, 1, 0x10, 2}));
}

TEST(Codec, TellsAnUnsetTextFromAnEmptyOne) {
  const std::string unset = Encode(PROTO_ROLE::TSM_ROLE_NAME{});
  const std::string empty = Encode(PROTO_ROLE::TSM_ROLE_NAME{.Name = ""});
  // The two bytes are the key and a length of 0.
  EXPECT_EQ(empty.size(), unset.size() + 2);
  EXPECT_FALSE(Decode<PROTO_ROLE::TSM_ROLE_NAME>(unset).Name.IsSet());
  EXPECT_TRUE(Decode<PROTO_ROLE::TSM_ROLE_NAME>(empty).Name.IsSet());
}

TEST(Codec, WritesOptionalNumbersOnlyWhenTheyDifferFromTheirDefault) {
  PROTO_ROLE::TcltRoleInfo role;
  const std::size_t plain = Encode(role).size();
  role.LoginIdentity = PROTO_ROLE::ELoginIdentity_GMSuper;
  EXPECT_EQ(Encode(role).size(), plain + 4);
}

TEST(Codec, AcceptsMissingFieldsAndPackedLists) {
  EXPECT_EQ(Decode<TSM_CANNONBALL_ERROR>("").error, 0u);
  // 0x12 is field 2 with a length, here a packed 5 and 6; 0x10 is the same field as a single
  // number. Both forms add to one list, in the order they arrive.
  EXPECT_EQ(Decode<TSM_CANNONBALL_ERROR>(Bytes({0x12, 2, 5, 6, 0x10, 7})).param, (List<std::uint32_t>{5, 6, 7}));
}

TEST(Codec, KeepsWhatItDoesNotKnow) {
  // Field 9, a group, and field 1 written as four bytes.
  const std::string unknown = Bytes({0x48, 5, 0x53, 0x08, 1, 0x54, 0x0D, 1, 2, 3, 4});
  const auto ball = Decode<TCannonBallData>(Bytes({0x08, 7}) + unknown);
  // The later field 1 has the key 0x0D, the same number written another way, so it must not
  // replace the 7.
  EXPECT_EQ(ball.CannonBallStdID, 7u);
  // A copy is encoded, so the unknown bytes have to survive copying as well. They follow the known
  // fields, among them field 2, which was missing and is written as 0.
  EXPECT_EQ(Encode(TCannonBallData(ball)), Bytes({0x08, 7, 0x10, 0}) + unknown);
}

TEST(Codec, KeepsMarksOutOfNamesThatPlayersChose) {
  const auto role = Decode<PROTO_ROLE::TSM_ROLE_NAME>(Encode(PROTO_ROLE::TSM_ROLE_NAME{.Name = "[b]Zyx[-]"}));
  // Decoding changes the text so that its marks have no effect, and encoding has to undo this, as
  // the next check shows.
  EXPECT_EQ(role.Name, AsWritten("[b]Zyx[-]"));
  EXPECT_EQ(Encode(role), Encode(PROTO_ROLE::TSM_ROLE_NAME{.Name = "[b]Zyx[-]"})) << "servers know him as before";
  const PROTO_RANKING::TSM_UPDATE_CUSTOM_CONTENT word{.custom_value = "[b]I win"};
  EXPECT_EQ(Decode<PROTO_RANKING::TSM_UPDATE_CUSTOM_CONTENT>(Encode(word)).custom_value, AsWritten("[b]I win"));
  const PROTO_ACTIVITY::TJumpPhoto notice{.label_name = "[b]New[/b]"};
  EXPECT_EQ(Decode<PROTO_ACTIVITY::TJumpPhoto>(Encode(notice)).label_name, notice.label_name) << "servers may use them";
}

TEST(Codec, RefusesDamagedBytes) {
  // 0x0E asks for way 6, which the format doesn't define. 0x53 opens group 10 and 0x5C closes
  // group 11. The 4 GB length is 0xFFFFFFFF, which must not wrap round when it is compared with
  // the bytes that are left.
  const std::string damaged[] = {
      Bytes({0x08}),                                 // no number behind its key
      Bytes({0x08, 0x80}),                           // a number that goes on
      Bytes({0x0A, 5, 0}),                           // longer than the message
      Bytes({0x0A, 0xFF, 0xFF, 0xFF, 0xFF, 0x0F}),   // 4 GB
      Bytes({0x00, 0}),                              // field 0
      Bytes({0x0E}),                                 // no way of writing
      Bytes({0x53, 0x5C}),                           // a group that another one closes
      std::string(1000, 0x53),                       // groups in groups
  };
  for (const std::string& bytes : damaged) EXPECT_THROW(Decode<TSM_CANNONBALL_CHANGENUM>(bytes), GameError);
}
