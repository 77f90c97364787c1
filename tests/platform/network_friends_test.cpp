// Friends of the social network abroad: how they come, and what they are good for.
#include "platform/network_friends.h"

#include "core/device/services.h"
#include "core/switches.h"
#include "data/global/activities/facebook_gifts.h"
#include "data/tables/switch_ids.h"
#include "engine/device/files.h"
#include "messages/PROTO_FRIEND.h"
#include "tables/StdFunctionSwitch.h"
#include "teams/TeamInviteUILogic.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/web_here.h"

// Checks how friends are fetched over HTTP and offered for invitation. The fixture names a local
// web address in a settings file, has Services read it and starts FetchNetworkFriends; the answers
// end up in Datas<FacebookData>().mFriends. They arrive some time later, so tests poll with
// web.Until before they look at the data or open a screen.
static const standin::WebAnswers kStrange{{"/strange", [](standin::Room&, standin::WebAsk&) -> std::string {
                                             // The second entry has no name and must not be kept.
                                             // The next page lies on port 1 and not on the port of
                                             // web, so it counts as another host.
                                             return R"({"data":[{"id":"7","name":"Ann"},{"id":8}],
                                                        "paging":{"next":"http://127.0.0.1:1/strange?t=1"}})";
                                           }}};

namespace {
struct NetworkFriends : CaptainHere {
  ~NetworkFriends() override { Services::Read(""); }
  void Login(const char* path) {
    const std::string file = testing::TempDir() + "network.txt";
    WriteFileAtomically(file, Format("social.friends=http://127.0.0.1:{0}{1}", web.Port(), path), true);
    Services::Read(file);
    FetchNetworkFriends("t1");
  }
  // Static, so that the lambdas without captures can call it.
  static std::size_t Known() { return Datas<FacebookData>().mFriends.Count(); }
  WebHere web{lobby};
};
}

TEST_F(NetworkFriends, ComePageByPageFromOneHost) {
  Login("/network/friends");
  web.Until([] { return Known() == 5; });
  EXPECT_EQ(Datas<FacebookData>().mFriends["network-5"], "Friend 5");
  // The new list replaces the old one: the count falls from 5 to 1 and doesn't grow to 6.
  Login("/strange");
  web.Until([] { return Known() == 1; });
  // A request to the other host gets time to fail and to leave its line in the log.
  web.For(0.1);
  EXPECT_EQ(Logged("friends didn't come"), 0) << "another host was asked";
}

TEST_F(NetworkFriends, AreOfferedByThemselvesAbroad) {
  room.Tell(PROTO_FRIEND::SM_FRIEND_LIST);
  const auto offered = [&] {
    auto& page = GetUI<SocialPveInvitePlayerFrame>();
    Open<SocialPveInvitePlayerFrame>();
    Pass(0.5f);
    const std::string names = TextsOf(page, "FriendName");
    return std::pair(IsShown(page, "FBFriend"), std::ranges::count(names, ','));
  };
  EXPECT_FALSE(offered().first) << "at home";
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Area, .AreaMark = 1});
  Login("/network/friends");
  web.Until([] { return Known() == 5; });
  GetUI<SocialPveInvitePlayerFrame>().Close();
  Pass(0.5f);
  const auto all = offered();
  EXPECT_TRUE(all.first);
  Tap(GetUI<SocialPveInvitePlayerFrame>(), "FBFriend");
  EXPECT_EQ(TextOf(GetUI<SocialPveInvitePlayerFrame>(), "InviteFriends/Number"), "0/5");
  // Six commas mean at least seven names, more than the five friends alone could give.
  EXPECT_GT(all.second, 5);
}

TEST_F(NetworkFriends, AreInvitedOnlyWhereTheServerAllowsIt) {
  const auto tabs = [&] {
    OpenByName("FacebookMainUILogic");
    Pass(0.5f);
    const std::string names = TextsOf(*UIByName("FacebookMainUILogic"), "Label");
    CloseByName("FacebookMainUILogic");
    Pass(0.5f);
    // One less than the number of labels, which is enough, as only the difference is compared.
    return std::ranges::count(names, ',');
  };
  const auto all = tabs();
  gSwitches.FBSDKInvite = false;
  EXPECT_EQ(tabs(), all - 1);
  gSwitches = {};
}
