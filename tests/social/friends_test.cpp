// The friends' window.
#include "data/global/social/presents.h"
#include "engine/lang/written.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "messages/PROTO_SOCIAL_MAIN.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "social/friends/NewFriendUILogic.h"
#include "tests/fixtures/lobby.h"
using namespace PROTO_FRIEND;
using namespace PROTO_SOCIAL_FRIEND;

namespace {
// Opens the friends' window on three friends of this server, one of them online. The lists arrive
// before the opening, so the window finds them ready.
struct FriendsWindow : Lobby, testing::Test {
  // The name serves as the role's id too, so two friends in one test need different names.
  static Ref<TFriendData> Friend(int relation, const char* name, E_VIT_STATUS_RECV fuel = E_VIT_STATUS_RECV_NO) {
    return TFriendData{.relation_id = relation,
                       .role_id = name,
                       .relation_type = E_RELATION_TYPE_FRIEND,
                       .name = name,
                       .vit_status_recv = fuel};
  }
  // The relation's number ties the flag to its friend. A time of 0 means that he is online;
  // otherwise a higher number means that he left later.
  static Ref<TFriendFlag> Left(int relation, std::uint32_t time) {
    return TFriendFlag{.relation_id = relation, .offline_time = time};
  }
  FriendsWindow() {
    Receive(SM_FRIEND_VIT_INFO, {.send_count = 1, .send_count_max = 30, .recv_count_max = 10});
    Receive(SM_FRIEND_LIST, {.friends = {Friend(1, "Long gone"), Friend(2, "Just left"), Friend(3, "[b]Here")},
                             .flags = {Left(1, 100), Left(2, 200), Left(3, 0)},
                             .friend_max_count = 50});
    Open<NewFriendUILogic>();
    Frame();
    Frame();
  }
  // A member is bound before the constructor's body runs, so GetUI has to yield the window before
  // Open shows it.
  NewFriendUILogic& window = GetUI<NewFriendUILogic>();
};
}

TEST_F(FriendsWindow, WhoIsHereComesFirstAndNamesAreShownAsTyped) {
  // Time 0 comes first, then 200, then 100. The "[b]" must be seen as typed and not make the name
  // bold.
  EXPECT_EQ(TextsOf(window, "FriendName"), AsWritten("[b]Here") + ", Just left, Long gone");
  EXPECT_EQ(TextOf(window, "FriendNumber"), "3/50");
  Receive(SM_FRIEND_UPDATE_OFFLINE, {.relation_id = 1, .offline_time = 0});
  // Two are online now, and both stand before the one who has left.
  EXPECT_EQ(TextsOf(window, "FriendName"), "Long gone, " + AsWritten("[b]Here") + ", Just left");
}

TEST_F(FriendsWindow, WhoFightsIsntSimplyOnline) {
  Receive(SM_FRIEND_UPDATE_FIGHT_FLAG, {.relation_id = 3, .fight_flag = E_FIGHT_STATUS_Fighting});
  EXPECT_EQ(TextsOf(window, "IsFighting"), "") << "he lets nobody watch";
  window.OpenPage(Friend_Add);
  Pass(0.5f);
  // For a proposed stranger the fight is told, though his flag permits watching no more than the
  // friend's does.
  Receive(SM_FRIEND_RECOMMEND,
          {.friend_ = {Friend(9, "Stranger")}, .flag = {TFriendFlag{.fight_flag = E_FIGHT_STATUS_Fighting}}});
  EXPECT_EQ(TextsOf(window, "IsFighting"), Localise("ID_Friends_FightingStatus_Fighting"));
}

TEST_F(FriendsWindow, FuelGoesToAllWhoHaveNoneYet) {
  Receive(SM_FRIEND_VIT_SEND, {.relation_id = 3, .send_status = E_VIT_STATUS_SEND_YES, .send_count = 2});
  EXPECT_EQ(TextOf(window, "FuelGiven"), "2/30");
  Touch(window, "OnKeyHandselBtn");
  // The friend who has had his fuel is left out; the other two follow in the order of the list, 2
  // before 1.
  EXPECT_EQ(Sent(CM_FRIEND_VIT_SEND_QUICK).relation_ids, (List<std::uint32_t>{2, 1}));
  // The count rises by the two gifts at once, from 2 to 4. They are marked as given too, so the
  // next touch finds nobody left and sends nothing.
  EXPECT_EQ(TextOf(window, "FuelGiven"), "4/30") << "also when no answer comes";
  Touch(window, "OnKeyHandselBtn");
  EXPECT_EQ(CountSent(CM_FRIEND_VIT_SEND_QUICK), 1);
}

TEST_F(FriendsWindow, AFriendIsOnlyDeletedAfterAQuestion) {
  // The first cell is the friend who is online, with relation 3, and the request below must name
  // that number.
  Touch(Weak<SceneObject>(&CellOf(window, "FriendsGrid", 0)));
  EXPECT_FALSE(IsShown(window, "WatchButton"));   // he doesn't permit it
  Touch(window, "DeleteFriendButton");
  Frame();
  Frame();
  // Nothing may leave before the dialog's OK, as a deletion takes effect on the server.
  EXPECT_EQ(CountSent(CM_FRIEND_OPT), 0);
  Touch(*UIByName("DialogUILogic"), "OKButton");
  Pass(0.5f);
  EXPECT_EQ(Sent(CM_FRIEND_OPT).relation_id, 3);
}

TEST_F(FriendsWindow, OtherServersHaveAListOfTheirOwn) {
  Touch(window, "BtnAllServer");
  EXPECT_EQ(TextsOf(window, "FriendName"), "");
  EXPECT_GE(CountSent(CSM_FRIEND_LIST), 2);
  Touch(window, "BtnThisServer");
  EXPECT_EQ(TextOf(window, "FriendNumber"), "3/50");
}

TEST_F(FriendsWindow, FriendsOfOtherServersComeAndGo) {
  // These lists carry role ids only; the names follow in a second message, and the rows need both.
  const auto relation = [](const char* role) { return TRelation{role, ERELATION_TYPE_Friend}; };
  Receive(SCM_FRIEND_LIST, {.Friends = {relation("ann"), relation("ben")}});
  Receive(PROTO_COMMON::SM_QUERY_ROLE_INFO_BAT, {.roles = {PROTO_COMMON::TRoleInfo{.ID = "ann", .Name = "Ann"},
                                                           PROTO_COMMON::TRoleInfo{.ID = "ben", .Name = "Ben"}}});
  Touch(window, "BtnAllServer");
  EXPECT_EQ(TextsOf(window, "FriendName"), "Ann, Ben");
  Receive(PROTO_SOCIAL_MAIN::SM_SOCIAL_OFFLINE, {.roleid = {"ann"}});
  // Whoever goes offline moves behind those who are here, without a new list.
  EXPECT_EQ(TextsOf(window, "FriendName"), "Ben, Ann");
  Touch(window, "BtnThisServer");
}

TEST_F(FriendsWindow, AFriendAmongAllServersCanStillBecomeOneHere) {
  Receive(SCM_FRIEND_LIST, {.Friends = {TRelation{"ann", ERELATION_TYPE_Friend}}});
  Receive(PROTO_COMMON::SM_QUERY_ROLE_INFO_BAT, {.roles = {PROTO_COMMON::TRoleInfo{.ID = "ann", .Name = "Ann"}}});
  window.OpenPage(Friend_Add);
  Pass(0.5f);
  Receive(SM_FRIEND_FIND_ADD, {.friend_ = Friend(3, "[b]Here"), .flag = Left(3, 0)});
  // Looked up afresh at every use, because each search fills the grid again.
  const auto button = [&] { return GetUIGameObject(CellOf(window, "FriendFindGrid", 0), "ItemApplyButton"); };
  EXPECT_FALSE(button()->IsActive());
  // Ann is a friend among all servers, but her relation here is 0, so she can still be asked. The
  // one found before is already a friend here and has no button.
  Receive(SM_FRIEND_FIND_ADD, {.friend_ = TFriendData{.role_id = "ann", .name = "Ann"}, .flag = Left(0, 0)});
  Touch(button());
  EXPECT_EQ(Sent(CM_FRIEND_ADD).role_id, "ann");
}

TEST_F(FriendsWindow, ProposalsAreAskedForWhenThisServersPlayersComeIntoView) {
  Touch(window, "BtnAllServer");
  window.OpenPage(Friend_Add);
  Pass(0.5f);
  // The proposals are of this server's players, so none are asked for while the other tab is open,
  // even on the page that shows them.
  EXPECT_EQ(CountSent(CM_FRIEND_RECOMMEND), 0);
  Touch(window, "BtnThisServer");
  EXPECT_EQ(CountSent(CM_FRIEND_RECOMMEND), 1);
}

TEST_F(FriendsWindow, WhoeverIsAcceptedNoLongerWaits) {
  Receive(SCM_FRIEND_LIST_RECV_APPLY, {.RecvApplys = {TRelation{"ann", ERELATION_TYPE_RecvApply}}});
  Receive(PROTO_COMMON::SM_QUERY_ROLE_INFO_BAT, {.roles = {PROTO_COMMON::TRoleInfo{.ID = "ann", .Name = "Ann"}}});
  // The mark stands on the tab only while another one is open.
  EXPECT_TRUE(IsShown(window, "BtnAllServer/RedPoint"));
  Touch(window, "BtnAllServer");
  EXPECT_FALSE(IsShown(window, "BtnAllServer/RedPoint")) << "its tab says so";
  window.OpenPage(Friend_Apply);
  Pass(0.5f);
  EXPECT_EQ(TextsOf(window, "FriendName"), "Ann");
  Touch(GetUIGameObject(CellOf(window, "FriendApplicationGrid", 0), "AddButton"));
  EXPECT_EQ(Sent(CSM_FRIEND_ACCEPT).RelationID, "ann");
  // The change of relation alone takes ann off the waiting list; no new list is sent.
  Receive(SCM_FRIEND_UPDATE_RELATION, {.RelationID = "ann", .RelationType = ERELATION_TYPE_Friend});
  EXPECT_EQ(TextsOf(window, "FriendName"), "");
  Touch(window, "BtnThisServer");
}

TEST_F(FriendsWindow, ANewWishIsNewsAlsoAfterOthersWereFulfilled) {
  using namespace PROTO_SOCIAL_PRESENT;
  const auto wish = [](std::uint32_t id) { return Ref<TPresent>(TPresent{.PtCltID = id, .Action_RoleID = "bob"}); };
  Presents& presents = Datas<Presents>();
  Receive(SCM_PRESENT_LIST_BLAG_RECV, {.Presents = {wish(1), wish(2)}});
  EXPECT_TRUE(presents.AskPresentFriendPoint());
  window.OpenPage(Friend_AskItems);
  Pass(0.5f);
  // Opening the page counts as having seen both wishes.
  EXPECT_FALSE(presents.AskPresentFriendPoint());
  for (const std::uint32_t id : {1, 2}) Receive(SCM_PRESENT_REMOVE, {.PtCltID = id});
  // The page is left first, as a wish that arrives while it is open would be seen at once.
  window.OpenPage(Friend_Relation);
  Pass(0.5f);
  // One wish is fewer than the two already seen, so comparing numbers would miss it. It is news
  // because its id is new.
  Receive(SCM_PRESENT_LIST_BLAG_RECV, {.Presents = {wish(3)}});
  EXPECT_TRUE(presents.AskPresentFriendPoint());
}
