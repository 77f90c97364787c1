// Live voice between captains: only those who belong together hear each other, as long as they do.
#include <gtest/gtest.h>

#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace CHAT_SERVICE;

namespace {
// Brings three captains into one world, connects them to the voice channel of Ann's fleet and
// notes what each client is told. Commands go through Ask to the handlers; the answers come back
// through each captain's send, which fills heard with the speech and present with the numbers of
// those who are there. A captain has to Connect before he speaks, and world.Pass() lets the world
// notice who has gone.
template <class Body>
void Ask(Room& room, ToServer<Body> command, const std::type_identity_t<Body>& body) {
  (*FindAnswer(command))(room, Encode(body));
}
constexpr std::uint32_t kAnothers = 1000042;   // number, with which a client of one's own may come
struct Voices : testing::Test {                // Ann and Cid are of one fleet, Ben isn't
  Voices() { TakeIn(FleetOf(ann), CardOf(cid)); }
  // Work put off for later is dropped here, as after does nothing with the function it gets. What
  // the tests expect must therefore come from the commands themselves or from world.Pass().
  Room Come(const char* login) {
    world.common.after = [](float, std::function<void()>) {};
    Captain& captain = world.OfAccount(login);
    world.Meet(captain);
    captain.send = [&](Command command, const std::string& body) {
      if (command == SM_SPEECH) heard[captain.role] += Decode<TSM_SPEECH>(body).Packet.Get();
      if (command != SM_VOICE) return;
      const auto he = Decode<TSM_VOICE>(body);
      if (he.IsIn)
        present[captain.role].insert(he.Uid);
      else
        present[captain.role].erase(he.Uid);
    };
    return world.RoomOf(captain);
  }
  static std::uint32_t NumberOf(const Room& captain) { return ParseStrict<std::uint32_t>(captain.role); }
  // What the client knew is lost with the line, so its set is emptied first. It sends kAnothers as
  // its number, yet the tests look for NumberOf the captain: others must be told his own.
  void Connect(Room& captain) {   // as a client does after each lost line
    present[captain.role].clear();
    ChatTokenOf(captain) = 1;
    Ask(captain, CM_LOGIN, {.Account = ChatAccountOf(captain.role), .Token = "1"});
    Ask(captain, CM_VOICE, {.Channel = channel, .Uid = kAnothers, .IsIn = true, .IsMicOpen = true});
  }
  void Speak(Room& captain, const char* words) { Ask(captain, CM_SPEECH, {.Channel = channel, .Packet = words}); }

  const Scenario scenario = (OpenMetaData(), ReadScenario(SCENARIOS "/player.txt"));
  World world{scenario};
  std::map<std::string, std::string> heard;
  std::map<std::string, std::set<std::uint32_t>> present;   // whom he knows to be there
  // Come uses world, heard and present, so these have to stand above the captains, as members are
  // made in the order of their declaration.
  Room ann = Come("ann"), ben = Come("ben"), cid = Come("cid");
  const std::string channel = FleetOf(ann).role;
};
}

TEST_F(Voices, AreHeardByCompanyAlone) {
  Connect(ann);
  Connect(ben);
  Connect(cid);
  Speak(ann, "a");
  Speak(ben, "b");
  Speak(cid, "c");
  // Ann hears "c", Cid hears "a" and Ben nothing, which joins to "ca"; an echo of one's own words
  // would show here, too.
  EXPECT_EQ(heard[ann.role] + heard[cid.role] + heard[ben.role], "ca");

  Ask(ann, PROTO_CLIENT_FLEET::CM_KICK, {.roleid = cid.role});
  world.Pass();
  EXPECT_FALSE(present[ann.role].contains(NumberOf(cid))) << "he was sent away";
  Speak(ann, "!");
  Speak(cid, "!");
  EXPECT_EQ(heard[ann.role] + heard[cid.role], "ca");
}

TEST_F(Voices, ComeBackAfterALostLine) {
  Connect(ann);
  Connect(cid);
  // This empties Ann's set alone, so Cid can be in it again only if the server names those who
  // were there before her.
  Connect(ann);
  EXPECT_TRUE(present[ann.role].contains(NumberOf(cid))) << "else she would be deaf";
  EXPECT_TRUE(present[cid.role].contains(NumberOf(ann)));
  world.OfAccount("cid").send = nullptr;   // his client has died
  world.Pass();
  EXPECT_FALSE(present[ann.role].contains(NumberOf(cid)));
}
