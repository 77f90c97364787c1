// Nobody takes what is another captain's, or acts in his place, whatever his client asks for.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_BOURSE.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "messages/WARSHIP.h"
#include "tables/StdESports.h"
#include "tables/StdGlobalRoom.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/esports/duels.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/market/market.h"
#include "tools/standin/servers/topics/rooms/rooms.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;

namespace {
// Puts three captains into one world, lets one ask for something that concerns another, and mostly
// checks the servers' own state afterwards. Hear passes each message to the base fixture, then
// appends chat attachments to strings kept by role: heard for lines delivered live, read for old
// lines that were asked for. An empty string there therefore means that no text has reached that
// captain. Several tests repeat the refused request from the captain who may make it, so a request
// that fails for everybody wouldn't pass.
struct BetweenCaptains : CaptainsAtSea {
  BetweenCaptains() : CaptainsAtSea({"ann", "ben", "cid"}) {}
  void Hear(const std::string& role, Command command, const std::string& body) override {
    CaptainsAtSea::Hear(role, command, body);
    if (command == CHAT_SERVICE::SM_MESSAGE)
      heard[role] += Decode<CHAT_SERVICE::TSM_MESSAGE>(body).Message->Attach.Get();
    if (command == CHAT_SERVICE::SM_ANSWER)
      for (const auto& line : Decode<CHAT_SERVICE::TSM_ANSWER>(body).Messages) read[role] += line->Attach.Get();
  }
  Room ann = RoomOf("ann"), ben = RoomOf("ben"), cid = RoomOf("cid");
  std::map<std::string, std::string> heard, read;   // by role; read: when he asks for old lines
};
}

TEST_F(BetweenCaptains, WhatOneHasWonWithHisBidNobodyBuysBeforeItIsHis) {
  using namespace PROTO_BOURSE;
  const auto& all = MarketOf(ann).all;
  // Needs goods whose sells time is still ahead, so that Ben's bid comes while bidding is open.
  const auto shown = std::ranges::find_if(all, [&](auto& one) { return one->sells > ann.time(); });
  ASSERT_NE(shown, all.end());
  const auto listing = *shown;
  for (Room* one : {&ann, &ben}) Earn(*one, kBlackGold, 10'000'000);
  // Read after the earning, so that an equal amount later shows that Ann paid nothing.
  const std::uint32_t purse = AmountOf(ann, kBlackGold);
  const Text number = Format("g{0}", listing->number);
  Ask(ben, CSM_AUCTION_GOODS, {.GoodsNo = number, .Price = std::uint32_t(listing->price) + 1});
  // Ends the bidding by moving its limit to the present instead of moving the clock. Ann's request
  // thus falls into the gap in which Ben has won but hasn't been given the goods yet.
  listing->sells = ann.time();
  Ask(ann, CSM_BUY_GOODS, {.GoodsNo = number});
  EXPECT_EQ(AmountOf(ann, kBlackGold), purse);
  EXPECT_EQ(listing->buyer, ben.role);
}

TEST_F(BetweenCaptains, StrangersBuyAPlayersGoodsAfterHisFriendsHaveSeenThemTwice) {
  // Works in two steps: the call turns an open listing without bidders into Ann's, on sale since a
  // second ago, and returns a function which lets buyers come and tells whether it is still open.
  // The clock can be moved between the two. At least one such listing must exist, as the search
  // result is used unchecked.
  const auto isLeft = [&] {
    const auto& all = MarketOf(ann).all;
    const auto listing = *std::ranges::find_if(all, [](auto& one) { return one->isOpen && one->bidders.empty(); });
    listing->seller = ann.role;
    listing->price = 1;
    listing->sells = ann.time() - 1;
    listing->ends = ann.time() + 86'400;
    return [this, listing] {
      for (int second = 0; second < 500; ++second) Happen(SharedSecond, ann);   // they come by chance
      return listing->isOpen;
    };
  };
  const auto isFirstLeft = isLeft();
  EXPECT_TRUE(isFirstLeft());
  world.MoveClock("21 minutes");
  EXPECT_FALSE(isFirstLeft());
  // Without send the two friends are offline. The second listing, another one because the first is
  // closed by now, must then sell without any move of the clock.
  for (const char* friends : {"ben", "cid"}) world.OfAccount(friends).send = nullptr;
  EXPECT_FALSE(isLeft()()) << "nobody else is there";
}

TEST_F(BetweenCaptains, WhatTheySayToEachOtherNobodyElseReads) {
  using namespace CHAT_SERVICE;
  // The token is stored and sent in the same expression, so the login carries exactly the one that
  // is held for this captain.
  for (Room* one : {&ann, &ben, &cid})
    Ask(*one, CM_LOGIN, {.Account = ChatAccountOf(one->role), .Token = ToText(ChatTokenOf(*one) = 1)});
  const auto say = [](Room& from, ETalk talk, const std::string& to, const char* text) {
    Ask(from, CM_SEND, {.Message = ChatMessage{.Talk = talk, .TalkId = to, .Attach = text, .IsKept = true}});
  };
  const std::string fleet = FleetOf(ann).role, annsName = ChatAccountOf(ann.role), bensName = ChatAccountOf(ben.role);
  say(ann, ETalk_Person, bensName, "psst");
  say(ann, ETalk_Group, fleet, "crew");
  // Forgets old lines that came during the logins, so that only answers to the requests below
  // count.
  read.clear();
  // The smaller name comes first, so both sides get the same result: "b2" and "a7" give "a7+b2"
  // whoever speaks.
  const std::string both = std::min(annsName, bensName) + "+" + std::max(annsName, bensName);
  Ask(cid, CM_ENTER, {.Room = both});
  // Crosses both kinds of talk with both names, so the pair's talk is also asked for as a group
  // and the fleet's as a room. The largest Before leaves no line out for being too new.
  for (const ETalk talk : {ETalk_Room, ETalk_Group})
    for (const std::string& id : {both, fleet})
      Ask(cid, CM_HISTORY, {.Talk = talk, .TalkId = id, .Before = ~0ull, .Most = 9});
  EXPECT_EQ(read[cid.role], "");
  // Shows that the lines were kept at all; otherwise Cid's empty result would prove nothing.
  Ask(ben, CM_HISTORY, {.Talk = ETalk_Person, .TalkId = annsName, .Before = ~0ull, .Most = 9});
  Ask(ann, CM_HISTORY, {.Talk = ETalk_Group, .TalkId = fleet, .Before = ~0ull, .Most = 9});
  EXPECT_EQ(read[ben.role] + read[ann.role], "psstcrew");
  say(cid, ETalk_Group, fleet, "spy");
  // heard is never cleared, so this also covers Ann's own two lines: they don't come back to her
  // as messages.
  EXPECT_EQ(heard[ann.role], "") << "he isn't in her fleet";
}

TEST_F(BetweenCaptains, TeamsLeaveARallyWhenTheirOwnCaptainSaysSo) {
  using namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP;
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  // Both belong to country 1, so Ben isn't turned away merely as a foreigner when he names her
  // rally.
  for (Room* one : {&ann, &ben})
    one->Kept(SCM_COUNTRY_ROLE_INFO).Role_Info = TRoleInfo{.RoleID = one->role, .FleetID = "", .CountryID = 1, .Lv = 1};
  const auto team = TeamsOf(ann)[0];
  Ask(ann, CSM_SLGWAR_FIGHTGROUP_START, {.TargetGridID = CapitalOf(2), .TeamID = {team->TeamID}});
  // A copy, since quitting changes the field. It must not be empty, or the comparisons below would
  // say nothing about a rally.
  const Text rally = team->MapTeamID;
  ASSERT_FALSE(rally.Get().empty());
  Ask(ben, CSM_SLGWAR_FIGHTGROUP_QUIT, {.FightGroupID = rally, .TeamID = {team->TeamID}});
  EXPECT_EQ(team->MapTeamID, rally);
  Ask(ann, CSM_SLGWAR_FIGHTGROUP_QUIT, {.FightGroupID = rally, .TeamID = {team->TeamID}});
  EXPECT_NE(team->MapTeamID, rally);
}

TEST_F(BetweenCaptains, WhoIsOnlyAMemberOfARoomOrdersNobodyAbout) {
  using namespace PROTO_CLIENT_GLOBAL_ROOM;
  Ask(ann, CM_CREATE_ROOM,
      {.StdIndex = std::uint32_t(FirstRow<StdGlobalRoom>(&StdGlobalRoom::PlayMode, 2)->ID), .NumPlayer = 2});
  const auto own = rooms::RoomOf(ann, ann.role);
  for (Room* one : {&ben, &cid}) Ask(*one, CM_ENTER_ROOM, {.RoomID = own->RoomId});   // Ben leads the other side
  // Asks to move Ben to TeamC in the name of who, and returns the side he is on afterwards. Cid's
  // attempt leaves him in TeamB; the same request from Ann, who made the room, moves him.
  const auto move = [&](Room& who) {
    Ask(who, CM_CHANGE_TEAM, {.FirstRoleID = who.role, .SecondRoleID = ben.role, .TtypeSecondRole = TeamC});
    return rooms::SideOf(*own, ben.role);
  };
  EXPECT_EQ(move(cid), TeamB);
  Ask(cid, CM_CHANGE_CAPTAIN, {.NewCaptainRoleID = cid.role});
  EXPECT_EQ(own->TeamA->CaptainRoleId.Get(), ann.role);
  EXPECT_EQ(move(ann), TeamC);
}

TEST_F(BetweenCaptains, AShipIsSwappedWithWhomeverAskedForIt) {
  using namespace PROTO_SOCIAL_ESPORTS;
  Ask(ann, CSM_ESPORTS_CREATE, {.ESportsStdid = std::uint32_t(EveryRow<StdESports>()[0]->id)});
  const auto duel = duels::DuelOf(ann);
  ASSERT_TRUE(duel);
  Ask(ben, CSM_ESPORTS_ENTER, {.ESportsID = duels::Base(*duel).ESportsID});
  // Both go to the same camp, so the swap is between members of one side.
  for (Room* one : {&ann, &ben}) Ask(*one, CSM_ESPORTS_CAMP_POS_GOTO, {.CampID = ESportsCamp_Blue});
  const auto hers = duels::Find(*duel, ann.role), his = duels::Find(*duel, ben.role);
  ASSERT_TRUE(hers && his);
  // Different ships, set directly, make a swap visible in Ann's number alone.
  hers->ESWarshipStdid = 1;
  his->ESWarshipStdid = 2;
  // Ben agrees each time, and the result is Ann's ship. It stays 1 before she asks and becomes 2
  // afterwards. A second answer to the same request must leave 2, where another swap would bring
  // back 1.
  const auto answer = [&] {
    Ask(ben, CSM_ESPORTS_SWAP_WARSHIP_ANSWER,
        {.From_Member_Roleid = ann.role, .To_Member_Roleid = ben.role, .Is_OK = true});
    return hers->ESWarshipStdid;
  };
  EXPECT_EQ(answer(), 1u) << "she hasn't asked";
  Ask(ann, CSM_ESPORTS_SWAP_WARSHIP_ASK, {.To_Member_Roleid = ben.role});
  EXPECT_EQ(answer(), 2u);
  EXPECT_EQ(answer(), 2u) << "once";
  Ask(ann, CSM_ESPORTS_SWAP_WARSHIP_ASK, {.To_Member_Roleid = ben.role});
  // Ann changes her ship between asking and Ben's answer. The offer no longer fits, so she keeps
  // 3; a swap would have given her Ben's 1.
  hers->ESWarshipStdid = 3;
  EXPECT_EQ(answer(), 3u) << "that isn't the ship which she has offered";
}
