// What one captain does, his friend sees: fuel, a parting, a question and its answer.
#include <gtest/gtest.h>

#include <filesystem>

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_COMPANION;
using namespace PROTO_FRIEND;

namespace {
// Brings three captains together in one world and lets them act on each other: gifts of fuel,
// friendship, comradeship and partnership, presents and profiles. Ask finds the handler of a
// message and runs it on one captain's room, after which the tests read the other's kept messages
// to see whether both sides agree. No base fixture helps here, so where an answer isn't kept, a
// test puts its own function in place of the account's send. Time moves only through MoveClock and
// world.Pass.
struct FriendsOfCaptains : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  FriendsOfCaptains() {
    for (const char* login : {"ann", "ben", "cid"}) world.Meet(world.OfAccount(login));
  }
  // Body is deduced from the command alone, since type_identity_t takes the second parameter out
  // of deduction. This lets the tests write the body as a braced list. The handler is used
  // unchecked, so the command must have one.
  template <class Body>
  static void Ask(Room& room, ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(room, Encode(body));
  }
  // Returns a copy, or an empty record if he isn't on the list. Call it again after each request,
  // as a former result doesn't follow the changes.
  static TFriendData Other(Room& room, const Room& other) {   // as he stands on that list
    for (const auto& one : room.Kept(SM_FRIEND_LIST).friends)
      if (one->role_id.Get() == other.role) return *one;
    return {};
  }
  static void Ask(Room& room, ToServer<> command) { (*FindAnswer(command))(room, ""); }
  static std::uint32_t Fuel(Room& room) { return room.Kept(PROTO_STAMINA::SM_STAMINA).Value; }

  // The world is built from the scenario and the rooms from the world, so these members have to
  // stay in this order.
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  Room ann = world.RoomOf(world.OfAccount("ann")), ben = world.RoomOf(world.OfAccount("ben")),
       cid = world.RoomOf(world.OfAccount("cid"));
};
}

TEST_F(FriendsOfCaptains, FuelIsGivenAndTakenOnceADay) {
  // Each side numbers its friends for itself, so Ann's number for Ben can't be used in his
  // requests.
  const int toBen = int(Other(ann, ben).relation_id), fromAnn = int(Other(ben, ann).relation_id);
  const std::uint32_t before = Fuel(ben);
  Ask(ben, CM_FRIEND_VIT_RECV, {.relation_id = fromAnn});
  EXPECT_EQ(Fuel(ben), before);   // she has sent nothing yet
  // Sent twice and taken twice, the gift is still one: 2 units of fuel, and 1 in each count.
  for (int i = 0; i < 2; ++i) Ask(ann, CM_FRIEND_VIT_SEND, {.relation_id = toBen});
  for (int i = 0; i < 2; ++i) Ask(ben, CM_FRIEND_VIT_RECV, {.relation_id = fromAnn});
  EXPECT_EQ(Fuel(ben), before + 2);
  EXPECT_EQ(ann.Kept(SM_FRIEND_VIT_INFO).send_count, 1u);
  EXPECT_EQ(ben.Kept(SM_FRIEND_VIT_INFO).recv_count, 1u);
  world.MoveClock("tomorrow");
  EXPECT_EQ(Other(ann, ben).vit_status_send, E_VIT_STATUS_SEND_NO);
}

TEST_F(FriendsOfCaptains, AFriendshipEndsAndBeginsForBoth) {
  Ask(ann, CM_FRIEND_OPT, {.relation_id = int(Other(ann, ben).relation_id), .operate_type = E_FRIEND_OPT_DELETE});
  // Joins what both lists hold, so an entry left on either side makes the test fail.
  EXPECT_EQ(Other(ann, ben).role_id.Get() + Other(ben, ann).role_id.Get(), "");
  // This other way of asking must also end in a question to him and not in a finished friendship.
  Ask(ann, PROTO_SOCIAL_FRIEND::CSM_FRIEND_APPEND, {.RoleID = ben.role});   // as the chat does
  EXPECT_EQ(Other(ben, ann).relation_type, E_RELATION_TYPE_WAIT_OPT) << "he decides himself";
  Ask(ben, CM_FRIEND_OPT, {.relation_id = int(Other(ben, ann).relation_id), .operate_type = E_FRIEND_OPT_REFUSE});
  // A refusal isn't final: she can ask again, and it becomes a new question with a number to look
  // up afresh.
  Ask(ann, CM_FRIEND_ADD, {.role_id = ben.role});
  EXPECT_EQ(Other(ben, ann).relation_type, E_RELATION_TYPE_WAIT_OPT);
  Ask(ben, CM_FRIEND_OPT, {.relation_id = int(Other(ben, ann).relation_id), .operate_type = E_FRIEND_OPT_ACCEPT});
  EXPECT_EQ(Other(ben, ann).relation_type, E_RELATION_TYPE_FRIEND);
  EXPECT_EQ(Other(ann, ben).relation_type, E_RELATION_TYPE_FRIEND);
  // Blacklisting ends the friendship on both lists as well, and his later request leaves no trace
  // with her.
  Ask(ann, CM_FRIEND_ADD_BLACKLIST, {.role_id = ben.role});
  EXPECT_EQ(Other(ann, ben).role_id.Get() + Other(ben, ann).role_id.Get(), "");
  EXPECT_EQ(ann.Kept(SM_FRIEND_BLACKLIST).blacklist.back()->role_id.Get(), ben.role);
  Ask(ben, CM_FRIEND_ADD, {.role_id = ann.role});
  EXPECT_EQ(Other(ann, ben).role_id.Get(), "") << "she doesn't want to hear of him";
}

TEST_F(FriendsOfCaptains, FuelThatWaitsIsNotLostToTheNext) {
  const int toBen = int(Other(ann, ben).relation_id), fromAnn = int(Other(ben, ann).relation_id);
  Ask(ann, CM_FRIEND_VIT_SEND, {.relation_id = toBen});
  world.MoveClock("tomorrow");
  // Read once the new day has begun, so that only the gifts make a difference.
  const std::uint32_t before = Fuel(ben);
  Ask(ann, CM_FRIEND_VIT_SEND, {.relation_id = toBen});
  Ask(ben, CM_FRIEND_VIT_RECV, {.relation_id = fromAnn});
  // Yesterday's 2 and today's 2 are taken with a single request.
  EXPECT_EQ(Fuel(ben), before + 4);
}

TEST_F(FriendsOfCaptains, FuelThatWaitsIsNotLostWithTheFriend) {
  const std::uint32_t before = Fuel(ben);
  Ask(ann, CM_FRIEND_VIT_SEND, {.relation_id = int(Other(ann, ben).relation_id)});
  Ask(ann, CM_FRIEND_OPT, {.relation_id = int(Other(ann, ben).relation_id), .operate_type = E_FRIEND_OPT_DELETE});
  // Ben never asked for the gift. Ending the friendship credits it to him, because afterwards
  // there is no entry from which he could take it.
  EXPECT_EQ(Fuel(ben), before + 2);
}

// "Delete him?" may be open while he goes by himself and the next one comes.
TEST_F(FriendsOfCaptains, NobodyTakesTheNumberOfAFormerFriend) {
  const int number = int(Other(ann, cid).relation_id);
  Ask(cid, CM_FRIEND_OPT, {.relation_id = int(Other(cid, ann).relation_id), .operate_type = E_FRIEND_OPT_DELETE});
  Ask(cid, CM_FRIEND_ADD, {.role_id = ann.role});
  // He is back on her list, but under a new number, so a request that still carries the old one
  // can't hit the new entry.
  EXPECT_NE(int(Other(ann, cid).relation_id), number);
}

TEST_F(FriendsOfCaptains, ComradesPartAtOnceAndPartnersAfterAMinute) {
  const char *comrade = "1000077", *partner = "1000205", *hopeful = "1000307";
  // The kind of bond as a number, or 0 if there is none.
  const auto bond = [&](const Text& role) {
    const auto found = FindBy(ann.Kept(SM_COMPANION_LIST).companion_list, &CompanionUnit::friendid, role);
    return found ? int(found->unRelationType) : 0;
  };
  Ask(ann, CM_COMPANION_RELIEVE, {.roleid = comrade, .type = ERelationShip_Friend});
  EXPECT_EQ(bond(comrade), ERelationShip_Friend);
  // Accepting is refused while she has a partner, and the same request succeeds at the end, when
  // she is free.
  Ask(ann, CM_COMPANION_ACCEPT, {.roleid = hopeful, .type = ERelationShip_Companion2});
  EXPECT_EQ(bond(hopeful), 0);   // one partner is enough
  // Only gives notice of the parting. The request in end completes it once the time is up, and
  // before that changes nothing.
  Ask(ann, CM_COMPANION_RELIEVE_COMP, {.roleid = partner});
  const auto end = [&] { Ask(ann, CM_COMPANION_RELIEVE, {.roleid = partner, .type = ERelationShip_Battle}); };
  end();
  EXPECT_EQ(bond(partner), ERelationShip_Companion);   // too early
  world.MoveClock("tomorrow");
  end();
  // Partners fall back to friends and not to comrades, although the request names
  // ERelationShip_Battle.
  EXPECT_EQ(bond(partner), ERelationShip_Friend);
  Ask(ann, CM_COMPANION_ACCEPT, {.roleid = hopeful, .type = ERelationShip_Companion2});
  EXPECT_EQ(bond(hopeful), ERelationShip_Companion2);
}

TEST_F(FriendsOfCaptains, BothHearWhoAsksWhomAndThatTheyAreComrades) {
  // A reference to Ben's live list, so the checks see each request and its withdrawal without
  // reading it again.
  const auto& asked = ben.Kept(SM_COMPANION_LIST).apply_list;
  Ask(ann, CM_COMPANION_APPLY, {.roleid = ben.role, .type = ERelationShip_Battle});
  EXPECT_EQ(asked.back()->friendid.Get(), ann.role);
  Ask(ann, CM_COMPANION_CANCEL, {.roleid = ben.role});
  EXPECT_FALSE(FindBy(asked, &ApplyUnit::friendid, ann.role));
  Ask(ann, CM_COMPANION_APPLY, {.roleid = ben.role, .type = ERelationShip_Battle});
  Ask(ben, CM_COMPANION_ACCEPT, {.roleid = ann.role, .type = ERelationShip_Battle});
  EXPECT_TRUE(BondWith(ann, ben.role) && BondWith(ben, ann.role));
}

TEST_F(FriendsOfCaptains, WhoIsForgottenBeforeHisAnswerCostsNothing) {
  constexpr std::uint32_t kAnchors = 1600005;
  const char* partner = "1000205";
  // Her partner from the scenario has to go first, since one who has a partner can't win another.
  std::erase_if(ann.Kept(SM_COMPANION_LIST).companion_list,
                [&](auto& bond) { return bond->friendid.Get() == partner; });
  // The row for the first level of partnership, which says how many items a proposal costs.
  const auto level = LevelOf(ERelationShip_Companion, 1);
  // Closeness and the comrades' level are set far up, so that neither stands in the way of the
  // proposal.
  FindBy(ann.Kept(SM_FRIEND_LIST).friends, &TFriendData::role_id, ben.role)->unValue = 1'000'000;
  ann.Kept(SM_COMPANION_LIST)
      .companion_list.push_back(
          CompanionUnit{.friendid = ben.role, .unRelationType = ERelationShip_Battle, .unLevel = 99});
  Give(ann, kAnchors, std::uint32_t(level->NeedItemNum));
  const std::uint32_t before = HeldOf(ann, kAnchors);
  Ask(ann, CM_COMPANION_APPLY, {.roleid = ben.role, .type = ERelationShip_Companion});
  // Makes sure that the proposal was accepted and paid for, or the refund below would prove
  // nothing.
  ASSERT_LT(HeldOf(ann, kAnchors), before);
  Ask(ben, CM_FRIEND_OPT, {.relation_id = int(Other(ben, ann).relation_id), .operate_type = E_FRIEND_OPT_DELETE});
  // The refund is complete, and the question is gone from her list of those sent and from his of
  // those received.
  EXPECT_EQ(HeldOf(ann, kAnchors), before);
  EXPECT_TRUE(ann.Kept(SM_COMPANION_LIST).apply_list2.empty());
  EXPECT_FALSE(FindBy(ben.Kept(SM_COMPANION_LIST).apply_list, &ApplyUnit::friendid, ann.role));
}

namespace {
// Starts from captains who are all free, close enough and rich enough to propose. Every friend
// among the three becomes a comrade at level 99, and old bonds are cleared, so that PartnersOf
// shows just what a test brings about. A captain isn't on his own list of friends, so the inner
// loop passes over him.
struct PartnersToBe : FriendsOfCaptains {
  PartnersToBe() {
    for (Room* room : {&ann, &ben, &cid}) {
      auto& bonds = room->Kept(SM_COMPANION_LIST).companion_list;
      bonds.clear();
      for (const Room* other : {&ann, &ben, &cid})
        if (const auto known = FindBy(room->Kept(SM_FRIEND_LIST).friends, &TFriendData::role_id, other->role)) {
          known->unValue = 1'000'000;
          bonds.push_back(
              CompanionUnit{.friendid = other->role, .unRelationType = ERelationShip_Battle, .unLevel = 99});
        }
      Give(*room, kAnchors, 100);
    }
  }
  // The price is taken when she asks, not when he agrees. That is why the tests measure the hold
  // between the two.
  static void Propose(Room& room, const Room& other) {
    Ask(room, CM_COMPANION_APPLY, {.roleid = other.role, .type = ERelationShip_Companion});
  }
  static void Accept(Room& room, const Room& other) {
    Ask(room, CM_COMPANION_ACCEPT, {.roleid = other.role, .type = ERelationShip_Companion});
  }
  // Kinds above ERelationShip_Battle count as partners, which takes in both sorts of companion.
  // Each number is followed by a blank, so one partner gives "1000205 " and none an empty text.
  static std::string PartnersOf(Room& room) {
    std::string partners;
    for (const auto& bond : room.Kept(SM_COMPANION_LIST).companion_list)
      if (bond->unRelationType > ERelationShip_Battle) partners += ToText(bond->friendid) + " ";
    return partners;
  }
  static constexpr std::uint32_t kAnchors = 1600005;
};
}

TEST_F(PartnersToBe, WhoFindsOneGetsBackWhatHePaidForAnother) {
  const std::uint32_t had = HeldOf(ann, kAnchors);
  Propose(ann, ben);
  ASSERT_LT(HeldOf(ann, kAnchors), had);
  Propose(cid, ann);
  // By accepting Cid she gives up her open question to Ben, and its price comes back at once.
  Accept(ann, cid);
  EXPECT_EQ(HeldOf(ann, kAnchors), had);
  // Ben's answer comes too late: the question no longer exists, so neither of them gets a second
  // partner.
  Accept(ben, ann);
  EXPECT_EQ(PartnersOf(ann), cid.role + " ");
  EXPECT_EQ(PartnersOf(ben), "");
}

TEST_F(PartnersToBe, WhoIsTakenByAnotherCostsNothing) {
  const std::uint32_t had = HeldOf(cid, kAnchors);
  Propose(cid, ben);
  ASSERT_LT(HeldOf(cid, kAnchors), had);
  // Two proposals wait with Ben. Accepting one settles the other, which is refunded and taken off
  // his list.
  Propose(ann, ben);
  Accept(ben, ann);
  EXPECT_EQ(HeldOf(cid, kAnchors), had);
  EXPECT_FALSE(FindBy(ben.Kept(SM_COMPANION_LIST).apply_list, &ApplyUnit::friendid, cid.role));
}

TEST_F(PartnersToBe, AreAnsweredThoughTheServersEndedBefore) {
  const Text stranger = "1000205";   // whom nobody plays
  FindBy(ann.Kept(SM_FRIEND_LIST).friends, &TFriendData::role_id, stranger)->unValue = 1'000'000;
  ann.Kept(SM_COMPANION_LIST)
      .companion_list.push_back(
          CompanionUnit{.friendid = stranger, .unRelationType = ERelationShip_Battle, .unLevel = 99});
  // The stranger's answer would come by a delayed call, and here that call is dropped, so the
  // proposal stays open.
  world.common.after = [](float, const std::function<void()>&) {};
  Room before = world.RoomOf(world.Of(ann.role));
  Ask(before, CM_COMPANION_APPLY, {.roleid = stranger, .type = ERelationShip_Companion});
  // Delayed calls now run at once. The login finds the old question still open and has it
  // answered, without another request from her.
  world.common.after = [](float, const std::function<void()>& call) { call(); };
  Room now = world.RoomOf(world.Of(ann.role));
  Happen(EachLogin, now);
  EXPECT_EQ(PartnersOf(now), stranger.Get() + " ");
}

TEST_F(PartnersToBe, AreWhatBothHaveAgreedTo) {
  Propose(ann, ben);
  Ask(ann, CM_COMPANION_CANCEL, {.roleid = ben.role});
  Ask(ann, CM_COMPANION_APPLY, {.roleid = ben.role, .type = ERelationShip_Companion2});
  // The question now open is of another kind than his answer, so it must not be taken as consent.
  Accept(ben, ann);   // he had read the first question
  EXPECT_EQ(PartnersOf(ben), "");
  // The same answer with the right kind is valid.
  Ask(ben, CM_COMPANION_ACCEPT, {.roleid = ann.role, .type = ERelationShip_Companion2});
  EXPECT_EQ(PartnersOf(ben), ann.role + " ");
}

TEST_F(PartnersToBe, PayOnceThoughBothAsk) {
  const std::uint32_t had = HeldOf(ann, kAnchors);
  Propose(ann, ben);
  // What Ann has after paying. It must stay the same to the end, since her proposal is the one
  // that is paid.
  const std::uint32_t left = HeldOf(ann, kAnchors);
  Propose(ben, ann);
  Accept(ben, ann);
  EXPECT_EQ(PartnersOf(ben), ann.role + " ");
  EXPECT_EQ(HeldOf(ann, kAnchors), left);
  // Held against Ann's amount at the start, which works because all start with the same. Ben's own
  // question costs him nothing in the end.
  EXPECT_EQ(HeldOf(ben, kAnchors), had);
}

TEST_F(PartnersToBe, GetBackWhatTheyPaidWhenTheyAskForLess) {
  const std::uint32_t had = HeldOf(ann, kAnchors);
  Propose(ann, ben);
  // Ends the comradeship set up by the fixture, so that she has a reason to ask for it again.
  Ask(ben, CM_COMPANION_RELIEVE, {.roleid = ann.role});
  // The new question takes the place of the proposal, whose price is returned in full.
  Ask(ann, CM_COMPANION_APPLY, {.roleid = ben.role, .type = ERelationShip_Battle});
  EXPECT_EQ(HeldOf(ann, kAnchors), had);
}

TEST_F(PartnersToBe, WhoseFriendshipEndsAreFreeForOthers) {
  Propose(ann, ben);
  Accept(ben, ann);
  // Written into the record by hand as something not yet collected.
  BondWith(ann, ben.role)->unTempIntimacy = 77;   // his present, which she hasn't taken yet
  const std::uint32_t had = AmountOf(ann, WARSHIP::ECurrencyType_Intimacy);
  Ask(ben, CM_FRIEND_OPT, {.relation_id = int(Other(ben, ann).relation_id), .operate_type = E_FRIEND_OPT_DELETE});
  // The 77 are credited when the bond goes, as they would otherwise vanish with the record that
  // holds them.
  EXPECT_EQ(AmountOf(ann, WARSHIP::ECurrencyType_Intimacy), had + 77);
  // With the bond gone on her side too, she counts as free and can find another partner at once.
  Propose(ann, cid);
  Accept(cid, ann);
  EXPECT_EQ(PartnersOf(ann), cid.role + " ");
}

TEST_F(PartnersToBe, KnowEachOtherByNameAndNumber) {
  using namespace PROTO_ROLE;
  Propose(ann, ben);
  Accept(ben, ann);
  Ask(ben, CM_CHANGE_ROLENAME, {.RoleName = "Benno"});
  // Lets the world run a step before she asks, so that the new name can reach her list.
  world.Pass();
  Ask(ann, CM_COMPANION_LIST);
  EXPECT_EQ(BondWith(ann, ben.role)->rolename, "Benno");
  // Her name now reads exactly like Cid's number. A search by this text has to prefer the number
  // to the name.
  Ask(ann, CM_CHANGE_ROLENAME, {.RoleName = cid.role});
  EXPECT_EQ(FindProfile(ben, cid.role)->ID, cid.role) << "she is only called like his number";
}

TEST_F(FriendsOfCaptains, APresentCostsWhatItIsAndOneADayIsEnough) {
  using namespace PROTO_SOCIAL_PRESENT;
  constexpr std::uint32_t kPostcard = 1600101;
  const auto held = [&] { return ItemOfKind(ann, kPostcard)->Count; };
  const std::uint32_t before = held();
  const std::size_t waiting = ben.Kept(SCM_PRESENT_LIST_GIVE_RECV).PresentGives.size();
  // The second present of the day is refused before anything is taken: one postcard less for her
  // and one gift more for him, not two.
  for (int i = 0; i < 2; ++i) Ask(ann, CSM_PRESENT_GIVE_SEND, {.To_RoleID = ben.role, .PresentStdID = 1});
  EXPECT_EQ(held(), before - 1);
  EXPECT_EQ(ben.Kept(SCM_PRESENT_LIST_GIVE_RECV).PresentGives.size(), waiting + 1);
}

TEST_F(FriendsOfCaptains, SeeWhatACaptainWears) {
  Ask(ann, PROTO_HEAD_ICON::CM_HEAD_ICON_CHANGE, {.head_icon_stdid = 7});
  Ask(ann, PROTO_FRAME::CM_FRAME_ADORN, {.frameid = "frame-2"});
  Ask(ann, PROTO_ROLETITLE::CM_ROLETITLE_EQUIP, {.titleid = "title-2"});
  PROTO_COMMON::TSM_OTHER_ROLE_INFO seen;
  // What others see of her isn't kept in his room, so it is caught on the way to him.
  world.OfAccount("ben").send = [&](Command command, const std::string& body) {
    if (command == PROTO_COMMON::SM_OTHER_ROLE_INFO) seen = Decode<PROTO_COMMON::TSM_OTHER_ROLE_INFO>(body);
  };
  Ask(ben, PROTO_COMMON::CM_QUERY_ROLE_INFO, {.RoleID = ann.role});
  EXPECT_EQ(seen.HeadIcon, 7u);
  EXPECT_EQ(seen.FrameStdID, 2u);
  // The title is worn by the number of her own copy but shown by the number of its kind. Here they
  // differ, so 2 would mean that the copy's number was passed on.
  EXPECT_EQ(seen.RoleTitleStdID, ann.Kept(PROTO_ROLETITLE::SM_ROLETITLE_LIST).equipedtitlestdid);
  EXPECT_NE(seen.RoleTitleStdID, 2u) << "another one than at first";
}

TEST_F(FriendsOfCaptains, ReadOfHimWhatHeReadsHimself) {
  // His own records are changed by hand, and both queries must read them afresh instead of giving
  // fixed values.
  const auto role = ben.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  role->LadderFightCount_team = 19;
  role->LadderWinCount_team = 10;
  ben.Kept(PROTO_SOCIAL_SLG_PEERAGE::SCM_PEERAGE_INFO).PersionInfo =
      PROTO_SOCIAL_SLG_PEERAGE::TPeerageInfo{.PeerageID = 7};
  PROTO_COMMON::TRoleInfo seen;
  std::uint32_t title = 0;
  // The two queries answer with different messages, and each carries the rank in a field of its
  // own. Both have to show 7.
  world.OfAccount("ann").send = [&](Command command, const std::string& body) {
    if (command == PROTO_COMMON::SM_QUERY_ROLE_INFO_BAT)
      seen = *Decode<PROTO_COMMON::TSM_QUERY_ROLE_INFO_BAT>(body).roles[0];
    if (command == PROTO_COMMON::SM_OTHER_ROLE_INFO)
      title = Decode<PROTO_COMMON::TSM_OTHER_ROLE_INFO>(body).peeragestdid;
  };
  Ask(ann, PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT, {.RoleID = {ben.role}});
  Ask(ann, PROTO_COMMON::CM_QUERY_ROLE_INFO, {.RoleID = ben.role});
  EXPECT_EQ(std::tuple(seen.LadderFightCount_team, seen.LadderWinCount_team), std::tuple(19u, 10u));
  EXPECT_EQ(std::tuple(seen.PeerageId, title), std::tuple(7u, 7u));
}

TEST_F(FriendsOfCaptains, HearWhichFleetHeHasJoined) {
  List<std::string> heard;
  world.OfAccount("ben").send = [&](Command command, const std::string& body) {
    if (command == SM_FRIEND_UPDATE) heard.push_back(Decode<TSM_FRIEND_UPDATE>(body).friend_->team_name);
  };
  // The first step sends whatever is still due from the start, and the list is then cleared, so
  // that only the new fleet counts.
  world.Pass();
  heard.clear();
  ann.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).name = "Petrels";
  world.Pass();
  // A second step without a change must stay silent: a notice at every step would put the name on
  // the list twice.
  world.Pass();
  EXPECT_EQ(heard, List<std::string>{"Petrels"});
}
