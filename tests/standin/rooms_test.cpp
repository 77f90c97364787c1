// Rooms in which captains fight each other for a stake.
#include "tools/standin/servers/topics/rooms/rooms.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_WATCH.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalRoom.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/battle/muster.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
using namespace standin;
using namespace PROTO_CLIENT_GLOBAL_ROOM;

namespace {
// The stake is even, so that two winners can halve it exactly: kStake / 2 is 500, with nothing
// lost to rounding.
constexpr std::uint32_t kStake = 1000, kShip = 12013;

// Every test starts with ann owning a room with a password and one seat a side, ben sitting
// opposite her, and cid still outside. Replies land in the fields below through Hear, so a test
// asks, lets time pass, and then reads them.
struct RoomsOfCaptains : CaptainsAtSea {
  RoomsOfCaptains() : CaptainsAtSea({"ann", "ben", "cid"}) {
    ann = RoomOf("ann");
    ben = RoomOf("ben");
    cid = RoomOf("cid");
    const auto kind = FirstRow<StdGlobalRoom>(&StdGlobalRoom::PlayMode, 2);
    Ask(ann, CM_CREATE_ROOM,
        {.StdIndex = std::uint32_t(kind->ID), .IsCrypt = true, .RoomPassword = "1", .NumPlayer = 1});
    // The room's number is known only from the answer to CM_CREATE_ROOM, which Hear has stored in
    // hers by now. Asking for this before the room is made would dereference an empty hers.
    Ask(ben, CM_ENTER_ROOM, {.RoomID = hers->RoomId, .Passwd = "1"});
  }
  // Collects what the captains are told. Strings and lists grow with each message, so they show
  // repeats and order as well, while hers, stake, error and latest hold only the last value,
  // whichever captain heard it.
  void Hear(const std::string& role, Command command, const std::string& body) override {
    // Drops the message before the base class sees it, so the captain doesn't react to it either.
    // Only his hearing is cut: what a test asks in his name still goes out.
    if (role == isLost) return;
    CaptainsAtSea::Hear(role, command, body);
    if (command == SM_CREATE_ROOM) hers = Decode<TSM_CREATE_ROOM>(body).RoomInfo;
    // PayFor offers this amount, so it follows the stake last announced, not the one that a test
    // asked for.
    if (command == SM_SET_BET_COUNT) stake = Decode<TSM_SET_BET_COUNT>(body).BetCount;
    // Nothing here sets it back to 0, so a test that expects the same refusal twice has to clear
    // it in between.
    if (command == SM_ERROR) error = Decode<TSM_ERROR>(body).ErrorCode;
    if (command == PROTO_SOCIAL_IM::SCM_IM_CHATROOM_GLOBAL_ROOM)
      talks[role] = Decode<PROTO_SOCIAL_IM::TSCM_IM_CHATROOM_GLOBAL_ROOM>(body).im_room_id;
    if (command == PROTO_SOCIAL_IM::SCM_IM_CHATROOM_ARENA)
      talksAtSea[role] = Decode<PROTO_SOCIAL_IM::TSCM_IM_CHATROOM_ARENA>(body).im_room_id;
    if (command == PROTO_ARENA_LOADING::SM_LOADING_INFO)
      for (const auto& player : Decode<PROTO_ARENA_LOADING::TSM_LOADING_INFO>(body).players)
        atSea[role].push_back(player->roleid);
    if (command == CHAT_SERVICE::SM_MESSAGE)
      heard[role] += Decode<CHAT_SERVICE::TSM_MESSAGE>(body).Message->Attach.Get();
    if (command == CHAT_SERVICE::SM_ANSWER)
      for (const auto& line : Decode<CHAT_SERVICE::TSM_ANSWER>(body).Messages) told[role] += line->Attach.Get();
    if (command == SM_ASK_FIGHT_RESULT) latest = *Decode<TSM_ASK_FIGHT_RESULT>(body).FightResult[0];
    // Whatever is added below this line runs only for a captain who is called to watch. He goes
    // there at once, with the check code that he has just been given, and over his line to the
    // battle, not the one to the room.
    if (command != PROTO_ROOM_WATCH::SM_ENTER_WATCH) return;
    onlookers.push_back(role);
    Room sea = AtSea(role);
    Ask(sea, PROTO_ARENA_WATCH::CM_WATCH_BATTLE,
        {.role_id = role, .check_code = Decode<PROTO_ROOM_WATCH::TSM_ENTER_WATCH>(body).own_check_code});
  }
  static std::uint32_t Gold(Room& room) { return AmountOf(room, WARSHIP::ECurrencyType_Gold); }
  // With isPaid false he takes his stake back.
  void PayFor(Room& room, bool isPaid = true) { Ask(room, CM_SET_BET, {.BetCount = stake, .IsTrue = isPaid}); }

  Room ann, ben, cid;
  List<std::string> onlookers;
  std::map<std::string, std::string> talks, talksAtSea, heard, told;   // by role; told: when he asks for old lines
  std::map<std::string, List<std::string>> atSea;                      // who is there, by reader
  Ref<TRoomInfo> hers;
  TFightResult latest;
  // Holds the role of the one who is cut off, so at most one captain can be deaf at a time.
  std::string isLost;   // he hears nothing
  std::uint32_t stake = 0, error = 0;
};
}

// Follows one stake through each way back: she withdraws it, the owner sets another amount, the
// payer quits, the room is disbanded. The balances are read before the first payment and stay the
// measure to the end.
TEST_F(RoomsOfCaptains, AStakeComesBackToWhoDoesntFightForIt) {
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  const std::uint32_t hadAnn = Gold(ann), hadBen = Gold(ben);
  PayFor(ann);
  PayFor(ben);
  PayFor(ben);
  EXPECT_EQ(hadAnn - Gold(ann), kStake);
  EXPECT_EQ(hadBen - Gold(ben), kStake) << "once";
  PayFor(ann, false);
  EXPECT_EQ(Gold(ann), hadAnn);
  // Setting 2000 gives back the 1000 that ben paid, as he agreed only to the old amount.
  Ask(ann, CM_SET_BET_COUT, {.BetCount = 2 * kStake});
  EXPECT_EQ(Gold(ben), hadBen) << "it was for another one";
  // Offers 1000 by hand, because PayFor would already offer the new 2000. An offer that doesn't
  // match the present stake takes no gold.
  Ask(ben, CM_SET_BET, {.BetCount = kStake, .IsTrue = true});
  EXPECT_EQ(Gold(ben), hadBen) << "he was shown the first one";
  PayFor(ben);
  Ask(ben, CM_QUIT_ROOM, {});
  EXPECT_EQ(Gold(ben), hadBen);
  PayFor(ann);
  Ask(ann, CM_DISBAND_ROOM, {});
  EXPECT_EQ(Gold(ann), hadAnn);
}

TEST_F(RoomsOfCaptains, TheWinnersShareTheStakes) {
  gWishes.seconds = 5;
  gWishes.ends = "won";
  const std::uint32_t had = Gold(ann) + Gold(ben);
  Ask(ann, CM_CHANGE_VIEW_STATE, {.ViewState = true});
  // With one seat a side, ann and ben fill the room. The second seat lets cid in, before he moves
  // to TeamC to look on.
  Ask(ann, CM_CHANGE_NUM_PLAYER, {.NumPlayer = 2});
  Ask(cid, CM_ENTER_ROOM, {.RoomID = hers->RoomId, .Passwd = "1"});
  Ask(cid, CM_JOIN_TEAM, {.TeamType = TeamC});
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  for (Room* room : {&ann, &ben}) Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
  Ask(ben, CM_MEM_READY, {});
  PayFor(ann);
  Ask(ann, CM_ROOM_READY, {});
  // The refusal leaves the room as it was: once ben has paid, the same request starts the battle,
  // without his getting ready again.
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_GlobalRoom_not_set_bet)) << "ben hasn't paid";
  PayFor(ben);
  Ask(ann, CM_ROOM_READY, {});
  EXPECT_EQ(onlookers, List<std::string>{cid.role});
  Pass(300);
  // Only ann and ben have a report; cid, who looked on, has none.
  ASSERT_EQ(reports.size(), 2u);
  // Two stakes of 1000 are paid in and the same 2000 is paid out, so the sums over all players
  // must agree. One player's line alone wouldn't show gold that got lost or was made up.
  std::uint32_t paid = 0, won = 0;
  for (const auto& player : reports[ann.role].Players) {
    paid += player->stake_price;
    won += player->stake_get_price;
  }
  EXPECT_EQ(paid, 2 * kStake);
  EXPECT_EQ(won, 2 * kStake);
  EXPECT_EQ(Gold(ann) + Gold(ben), had) << "their reports tell of no other pay";
  // An onlooker can ask for the result, too, and it names the whole pot of 2000, not the winner's
  // gain of 1000.
  Ask(cid, CM_ASK_FIGHT_RESULT);
  EXPECT_EQ(latest.ItemCount, 2 * kStake);
}

// Ann gets her own 1000 back first, and only ben's 1000 is shared, between the captains ann and
// cid: she ends 500 up, and so does cid, who paid nothing. Splitting the whole 2000 evenly would
// give her 1000 between two, no gain at all, or 666 among three, a loss.
TEST_F(RoomsOfCaptains, WhoHasPaidAndWinsHasMoreThanBefore) {   // whoever else sails on his side
  gWishes.seconds = 5;
  gWishes.ends = "won";
  const std::uint32_t hadAnn = Gold(ann), hadBen = Gold(ben), hadCid = Gold(cid);
  Ask(ann, CM_CHANGE_NUM_PLAYER, {.NumPlayer = 3});
  Ask(cid, CM_ENTER_ROOM, {.RoomID = hers->RoomId, .Passwd = "1"});
  const auto one = rooms::RoomOf(ann, ann.role);
  // The sums at the end hold only if cid sails with ann, so the test stops here if he was seated
  // elsewhere.
  ASSERT_EQ(rooms::SideOf(*one, cid.role), int(TeamA));
  // Three strangers fill the six seats. They are seated directly, without messages, and neither
  // pay nor send that they are ready; they get no share and no report.
  for (std::uint32_t number = 1; number <= 3; ++number)
    rooms::Seat(ann, one, rooms::MemberFrom(Stranger(number), true));
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  for (Room* room : {&ann, &ben, &cid}) Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
  for (Room* room : {&ben, &cid}) Ask(*room, CM_MEM_READY, {});
  // Cid doesn't pay, and the battle starts all the same.
  for (Room* room : {&ann, &ben}) PayFor(*room);
  Ask(ann, CM_ROOM_READY, {});
  Pass(300);
  ASSERT_EQ(reports.size(), 3u);
  EXPECT_EQ(Gold(ben), hadBen - kStake);
  EXPECT_EQ(Gold(ann), hadAnn + kStake / 2);
  EXPECT_EQ(Gold(cid), hadCid + kStake / 2);
}

TEST_F(RoomsOfCaptains, FightForTheirStakesThoughTheRoomHasBecomeAFriendlyOne) {
  gWishes.seconds = 5;
  gWishes.ends = "won";
  const std::uint32_t hadAnn = Gold(ann);
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  for (Room* room : {&ann, &ben}) {
    Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
    PayFor(*room);
  }
  const auto friendly = FirstRow<StdGlobalRoom>(&StdGlobalRoom::PlayMode, 1);
  Ask(ann, CM_CHANGE_BATTLE_MODE, {.StdIndex = std::uint32_t(friendly->ID)});
  // Ben gets ready only after the change, since another kind of battle takes his readiness away.
  // The stakes, paid before it, stay valid.
  Ask(ben, CM_MEM_READY, {});
  Ask(ann, CM_ROOM_READY, {});
  Pass(300);
  ASSERT_EQ(reports.size(), 2u);
  EXPECT_EQ(Gold(ann), hadAnn + kStake);
}

// No end is wished for here, which makes it a draw. Each report must then show the player's own
// stake as what he got, and no fight may be added to the list of those fought for stakes.
TEST_F(RoomsOfCaptains, AfterADrawEachHasHisOwnStakeBack) {
  gWishes.seconds = 5;
  const std::uint32_t hadAnn = Gold(ann), hadBen = Gold(ben);
  // Bound by reference, so that the list can be looked at again after the battle; only the count
  // from before is copied.
  const auto& fights = ann.To("fights for stakes").Kept(SM_ASK_FIGHT_RESULT).FightResult;
  const std::size_t before = fights.size();
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  for (Room* room : {&ann, &ben}) {
    Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
    PayFor(*room);
  }
  Ask(ben, CM_MEM_READY, {});
  Ask(ann, CM_ROOM_READY, {});
  Pass(300);
  ASSERT_EQ(reports.size(), 2u);
  EXPECT_EQ(Gold(ann), hadAnn);
  EXPECT_EQ(Gold(ben), hadBen);
  for (const auto& player : reports[ben.role].Players) EXPECT_EQ(player->stake_get_price, player->stake_price);
  EXPECT_EQ(fights.size(), before) << "nobody has won them";
}

TEST_F(RoomsOfCaptains, AreNotPlayedForAStakeWhosePayerNeverGotThere) {
  gWishes.seconds = 5;
  const std::uint32_t hadAnn = Gold(ann), hadBen = Gold(ben);
  for (const char* herFight : {"won", "lost"}) {
    gWishes.ends = herFight;
    // Set before the start, so ben never hears the call to battle. His ship, stake and readiness
    // still reach the room, as only his hearing is cut.
    isLost = ben.role;
    Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
    for (Room* room : {&ann, &ben}) {
      Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
      PayFor(*room);
    }
    Ask(ben, CM_MEM_READY, {});
    Ask(ann, CM_ROOM_READY, {});
    Pass(300);
    ASSERT_EQ(reports.size(), 1u);
    // The first pass looks at the gold after the battle, the second after a start of the server. A
    // start gives back stakes that are still held, so one that wasn't struck off when it was
    // returned would be paid twice.
    for (int starts = 0; starts < 2; ++starts) {
      EXPECT_EQ(Gold(ann), hadAnn) << herFight;
      EXPECT_EQ(Gold(ben), hadBen) << herFight;
      for (Room* room : {&ann, &ben}) Happen(EachStart, *room);
    }
  }
}

// Ben pays but never arrives, so there is no fight for stakes for ann to run away from. Her
// leaving early costs her nothing, although cid's battle goes on and ends with a report.
TEST_F(RoomsOfCaptains, WhoDoesntWaitForTheOtherPayerHasHisStakeBack) {   // though his mate fights on
  gWishes.seconds = 100;
  const std::uint32_t had = Gold(ann);
  Ask(ann, CM_CHANGE_NUM_PLAYER, {.NumPlayer = 2});
  Ask(cid, CM_ENTER_ROOM, {.RoomID = hers->RoomId, .Passwd = "1"});
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  for (Room* room : {&ann, &ben, &cid}) Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
  for (Room* room : {&ben, &cid}) Ask(*room, CM_MEM_READY, {});
  for (Room* room : {&ann, &ben}) PayFor(*room);
  isLost = ben.role;
  Ask(ann, CM_ROOM_READY, {});
  Pass(80);   // the computer sails for him
  Room sea = AtSea(ann.role);
  Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
  Pass(300);
  ASSERT_TRUE(reports.contains(cid.role));
  for (int starts = 0; starts < 2; ++starts) {
    EXPECT_EQ(Gold(ann), had);
    Happen(EachStart, ann);
  }
}

// Ann has quit and cid never came, so their side wins without a captain aboard. Comparing the sum
// for ann and ben catches both gold that vanishes and gold that goes to cid.
TEST_F(RoomsOfCaptains, StakesThatNobodyIsThereToWinGoBack) {
  gWishes.seconds = 100;
  gWishes.ends = "won";   // by the ships that the computer sails for ann and cid
  const std::uint32_t had = Gold(ann) + Gold(ben);
  Ask(ann, CM_CHANGE_NUM_PLAYER, {.NumPlayer = 2});
  Ask(cid, CM_ENTER_ROOM, {.RoomID = hers->RoomId, .Passwd = "1"});
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  for (Room* room : {&ann, &ben, &cid}) Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
  for (Room* room : {&ben, &cid}) Ask(*room, CM_MEM_READY, {});
  for (Room* room : {&ann, &ben}) PayFor(*room);
  isLost = cid.role;
  Ask(ann, CM_ROOM_READY, {});
  Pass(80);
  Room sea = AtSea(ann.role);
  Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
  Pass(300);
  ASSERT_TRUE(reports.contains(ben.role));
  EXPECT_EQ(Gold(ann) + Gold(ben), had);
}

TEST_F(RoomsOfCaptains, WhoIsSunkAndGoesHomeHasHisShareOfTheStakes) {
  gWishes.seconds = 100;
  gWishes.ends = "won";   // by ann and cid
  Ask(ann, CM_CHANGE_NUM_PLAYER, {.NumPlayer = 2});
  Ask(cid, CM_ENTER_ROOM, {.RoomID = hers->RoomId, .Passwd = "1"});
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  // Gains against the balance before paying. Sunk first, ann keeps her claim: 1000 back and half
  // of ben's 1000. Leaving while still afloat, she forfeits it, and cid takes all 2000. Each row
  // adds up to 0.
  const struct {
    bool isSunk;
    int ann, ben, cid;
  } all[] = {{true, kStake / 2, -int(kStake), kStake / 2}, {false, -int(kStake), -int(kStake), 2 * kStake}};
  for (const auto& [isSunk, annGets, benGets, cidGets] : all) {
    const auto hadAnn = int(Gold(ann)), hadBen = int(Gold(ben)), hadCid = int(Gold(cid));
    for (Room* room : {&ann, &ben, &cid}) Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
    for (Room* room : {&ben, &cid}) Ask(*room, CM_MEM_READY, {});
    // The amount was set once and holds for both rounds, but each battle uses up the payments, so
    // they are made anew.
    for (Room* room : {&ann, &ben}) PayFor(*room);
    Ask(ann, CM_ROOM_READY, {});
    Pass(30);
    // Has to come before she quits, as the order alone decides between a share and a forfeit. The
    // damage is huge so that one hit is enough.
    if (isSunk) Battle().Harm({.victim = *Battle().AfloatShip(Battle().IndexOf(0)), .damage = 1e9f});
    Room sea = AtSea(ann.role);
    Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
    Pass(300);
    EXPECT_EQ(int(Gold(ann)) - hadAnn, annGets) << isSunk;
    EXPECT_EQ(int(Gold(ben)) - hadBen, benGets) << isSunk;
    EXPECT_EQ(int(Gold(cid)) - hadCid, cidGets) << isSunk;
  }
}

// Ben is sunk and goes home, and the computer fights on for him and his mate.
TEST_F(RoomsOfCaptains, WhoLeavesWhenTheOthersHaveGoneHomeDoesntLoseHisStake) {
  gWishes.seconds = 100;
  Ask(ann, CM_CHANGE_NUM_PLAYER, {.NumPlayer = 2});
  for (const std::uint32_t number : {1, 2})
    rooms::Seat(ann, rooms::RoomOf(ann, ann.role), rooms::MemberFrom(Stranger(number), true));
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  enum Way { Leaves, IsLost, Stays };
  const struct {
    Way way;
    const char* ends;
    int ann;
  } all[] = {{Leaves, "won", kStake}, {Leaves, "lost", 0}, {IsLost, "lost", 0}, {Stays, "lost", -int(kStake)}};
  for (const auto& [way, ends, annGets] : all) {
    gWishes.ends = ends;
    const auto hadAnn = int(Gold(ann)), hadBen = int(Gold(ben));
    for (Room* room : {&ann, &ben}) {
      Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
      PayFor(*room);
    }
    Ask(ben, CM_MEM_READY, {});
    Ask(ann, CM_ROOM_READY, {});
    Pass(30);
    // Finds the captain's number in the battle by his role, as strangers sail here, too. They may
    // have no home, hence the check before the role is read. The role must belong to somebody in
    // the battle, since the result is used unchecked.
    const auto own = [&](const Room& room) {
      return std::ranges::find_if(Battle().Captains(), [&](auto& he) { return he.home && he.home->role == room.role; })
          ->index;
    };
    // Ben is sunk before he quits, so that he goes home as one who has fought to the end, not as
    // one who ran away.
    Battle().Harm({.victim = *Battle().AfloatShip(own(ben)), .damage = 1e9f});
    Battle().OnQuit(own(ben));
    Pass(1);
    if (way == Leaves) Battle().OnQuit(own(ann));
    // Her line is lost without a word: no CM_QUIT arrives, and the battle has to notice by asking
    // isThere.
    if (way == IsLost) Battle().CaptainOf(own(ann))->isThere = [] { return false; };
    Pass(300);
    // No seats are left, so the battle is over, its stakes are settled, and the next round can
    // begin afresh.
    ASSERT_TRUE(ann.State<Seats>().byCode.empty());
    EXPECT_EQ(int(Gold(ann)) - hadAnn, annGets) << way << ends;
    EXPECT_EQ(int(Gold(ben)) - hadBen, -annGets) << way << ends;
  }
}

// Both leave with their ships afloat, which would cost either of them the stake if the other
// stayed. With nobody left to win it, both get it back, and soon: three seconds are enough,
// without waiting for the battle's full time.
TEST_F(RoomsOfCaptains, WhenAllHaveLeftTheirBattleNobodyHasLostHisStake) {
  const std::uint32_t hadAnn = Gold(ann), hadBen = Gold(ben);
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  for (Room* room : {&ann, &ben}) {
    Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
    PayFor(*room);
  }
  Ask(ben, CM_MEM_READY, {});
  Ask(ann, CM_ROOM_READY, {});
  Pass(30);
  for (const Room* room : {&ann, &ben}) {
    Room sea = AtSea(room->role);
    Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
  }
  Pass(3);
  EXPECT_EQ(Gold(ann), hadAnn);
  EXPECT_EQ(Gold(ben), hadBen);
}

// The owner changes something, and starts before anybody has seen it.
TEST_F(RoomsOfCaptains, NobodyFightsForAStakeAsHeHasntAgreedTo) {
  Ask(ann, CM_CHANGE_NUM_PLAYER, {.NumPlayer = 2});
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  for (Room* room : {&ann, &ben}) PayFor(*room);
  Ask(ben, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
  const auto other = FirstRow<StdGlobalRoom>([&](const auto& kind) { return kind.ID != int(hers->stdIndex); });
  // The order matters, as each change builds on the one before: cid joins ann's side, is moved
  // over to ben's, and is then thrown out.
  const std::pair<const char*, std::function<void()>> all[] = {
      {"another battle", [&] { Ask(ann, CM_CHANGE_BATTLE_MODE, {.StdIndex = std::uint32_t(other->ID)}); }},
      {"a mate of hers", [&] { Ask(cid, CM_ENTER_ROOM, {.RoomID = hers->RoomId, .Passwd = "1"}); }},
      {"his mate is hers", [&] { Ask(ann, CM_CHANGE_TEAM, {.SecondRoleID = cid.role, .TtypeSecondRole = TeamB}); }},
      {"his mate is gone", [&] { Ask(ann, CM_KICK, {.KickRoleID = cid.role}); }}};
  for (const auto& [what, change] : all) {
    // Ben gets ready anew each time, because the change before has just undone it; otherwise the
    // check would pass without testing anything.
    Ask(ben, CM_MEM_READY, {});
    change();
    const auto one = rooms::RoomOf(ann, ann.role);
    // SideOf counts from 1 and the list of sides from 0, so side 2 is found at index 1.
    EXPECT_FALSE(rooms::Find(*rooms::SidesOf(*one)[rooms::SideOf(*one, ben.role) - 1], ben.role)->Ready) << what;
  }
  Ask(ben, CM_MEM_READY, {});
  // The one change that leaves ben ready, which is why the start succeeds without his agreeing
  // again.
  Ask(ann, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
  Ask(ann, CM_ROOM_READY, {});
  EXPECT_TRUE(SeatAtSea(ben)) << "each side hides its ships";
}

// Ann has two stakes out at once, one in the battle she left and one for the next. From had, the
// gold goes to had - 2000, back to had - 1000 when the first battle ends undecided, and to had
// when a start returns the second stake, once only.
TEST_F(RoomsOfCaptains, ANewStakeIsntMixedUpWithThatOfABattleWhichGoesOn) {
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  const std::uint32_t had = Gold(ann);
  for (Room* room : {&ann, &ben}) {
    Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
    PayFor(*room);
  }
  Ask(ben, CM_MEM_READY, {});
  Ask(ann, CM_ROOM_READY, {});
  Pass(30);
  // CaptainOf counts from 1, so 2 is ben, while Captains() is a list counted from 0.
  Battle().CaptainOf(2)->isThere = [] { return false; };   // his line is lost, and she has enough
  Room sea = AtSea(ann.role);
  Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
  PayFor(ann);
  ASSERT_EQ(Gold(ann), had - 2 * kStake);
  Pass(90);
  ASSERT_TRUE(ann.State<Seats>().byCode.empty());
  EXPECT_EQ(Gold(ann), had - kStake) << "nobody has won the first one";
  for (int starts = 0; starts < 2; ++starts) {
    Happen(EachStart, ann);
    EXPECT_EQ(Gold(ann), had);
  }
}

// Against strangers, quitting costs the stake, but a lost line doesn't.
TEST_F(RoomsOfCaptains, WhoLeavesABattleAgainstStrangersHasLostHisStake) {   // his line may be lost
  const std::uint32_t had = Gold(ann);
  Ask(ben, CM_QUIT_ROOM, {});
  const auto one = rooms::RoomOf(ann, ann.role);
  rooms::Seat(ann, one, rooms::MemberFrom(Stranger(1), true));
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  Ask(ann, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
  // The lost line comes first because it brings the gold back to had, from which the second round
  // counts as well. This isLost is a flag and hides the fixture's member of the same name.
  for (const bool isLost : {true, false}) {
    PayFor(ann);
    Ask(ann, CM_ROOM_READY, {});
    Pass(30);
    ASSERT_EQ(Gold(ann), had - kStake);
    Room sea = AtSea(ann.role);
    if (isLost)
      Battle().CaptainOf(1)->isThere = [] { return false; };
    else
      Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
    // A quit ends the battle almost at once, but a lost line is waited for, so that round needs
    // more time.
    Pass(isLost ? 90 : 3);
    ASSERT_TRUE(ann.State<Seats>().byCode.empty());
    EXPECT_EQ(Gold(ann), isLost ? had : had - kStake);
  }
  // A forfeited stake is no longer held, so a start must not give it back.
  Happen(EachStart, ann);
  EXPECT_EQ(Gold(ann), had - kStake);
}

TEST_F(RoomsOfCaptains, SailOnlyOnceAllAreThere) {
  Ask(ann, CM_SET_BET_COUT, {.BetCount = kStake});
  for (Room* room : {&ann, &ben}) {
    Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
    PayFor(*room);
  }
  Ask(ben, CM_MEM_READY, {});
  // Clears the error first, or a refusal from an earlier call would count for this one.
  const auto isRefused = [&] {
    error = 0;
    Ask(ann, CM_ROOM_READY, {});
    return error == std::uint32_t(PROTO_ERROR::eError_GlobalRoom_someone_not_ready);
  };
  Captain& captain = world.OfAccount("ben");
  // Keeps the old way of sending, so that ben's line can be restored below. Without it he would
  // still be cut off in the next check, and being at sea wouldn't be what is tested.
  const auto send = std::exchange(captain.send, nullptr);
  EXPECT_TRUE(isRefused()) << "his line is lost";
  captain.send = send;
  world.common.clients = [](const std::string&) { return 1; };
  Ask(ben, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = kShip, .Mode = 1});
  Pass(20);
  ASSERT_TRUE(SeatAtSea(ben));
  EXPECT_TRUE(isRefused()) << "he is at sea";
  // Takes ben's seat away, so that the next refusal is due to ann's own mission and not to his
  // battle.
  ann.State<Seats>().byCode.clear();
  BeginMission(ann, {.ship = int(kShip)});
  EXPECT_TRUE(isRefused()) << "her own battle has begun, too";
}

TEST_F(RoomsOfCaptains, SitThereWithTheirOwnFaces) {
  Ask(cid, PROTO_HEAD_ICON::CM_HEAD_ICON_CHANGE, {.head_icon_stdid = 7});
  // Frees the only seat opposite ann, so that cid can come in.
  Ask(ben, CM_QUIT_ROOM, {});
  std::uint32_t seen = 0;
  // Listens to what ann herself is told of the newcomer. The number stays 0 if no such message
  // comes, so the test can't pass by silence.
  world.OfAccount("ann").send = [&](Command command, const std::string& body) {
    if (command == SM_ENTER_ROOM) seen = Decode<TSM_ENTER_ROOM>(body).MemInfo->HeadId;
  };
  Ask(cid, CM_ENTER_ROOM, {.RoomID = hers->RoomId, .Passwd = "1"});
  EXPECT_EQ(seen, 7u);
}

TEST_F(RoomsOfCaptains, FriendsWhomNobodyPlaysHaveShipsAsGoodAsTheOwners) {
  gWishes.seconds = 30;
  Ask(ben, CM_QUIT_ROOM, {});
  const auto best = std::ranges::max(ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships, {},
                                     [](const auto& ship) { return ship->Rank; });
  const auto& friends = ann.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends;
  Ask(ann, CM_INVITE_MEMBER, {.RoleID = {friends[0]->role_id}});
  Pass(3);
  Ask(ann, CM_CHANGE_WARSHIP, {.WarshipStdID = best->StdWarshipID});
  // With a stake of 0 nobody has to pay before the start.
  Ask(ann, CM_SET_BET_COUT, {.BetCount = 0});
  Ask(ann, CM_ROOM_READY, {});
  // Less than the 30 seconds wished for, so a report by now would mean that the battle was decided
  // without a fight.
  Pass(20);
  EXPECT_TRUE(reports.empty()) << "they fight";
  Pass(300);
  const auto& players = reports[ann.role].Players;
  ASSERT_EQ(players.size(), 2u);
  for (const auto& player : players) {
    EXPECT_EQ(StarsOf(int(player->Warship->StdWarShipID)), StarsOf(int(best->StdWarshipID)));
    EXPECT_EQ(player->Warship->Rank, best->Rank);
  }
}

TEST_F(RoomsOfCaptains, TalkToAllAndToTheirSide) {
  using namespace CHAT_SERVICE;
  EXPECT_FALSE(talks[ann.role].empty());
  EXPECT_EQ(talks[ann.role], talks[ben.role]);
  // A copy, since the next room's message overwrites the entry in talks.
  const std::string talk = talks[ann.role];
  // Tag 0 reaches everybody, 1 and 2 one side each. Ben carries 0 and 2, so of ann's two lines he
  // may get only the first, both live and from the history.
  for (const auto& [room, side] : {std::pair{&ann, "1"}, {&ben, "2"}}) {
    Ask(*room, CM_LOGIN, {.Account = ChatAccountOf(room->role), .Token = ToText(ChatTokenOf(*room))});
    Ask(*room, CM_ENTER, {.Room = talk, .Tags = {"0", side}});
  }
  for (const char* tag : {"0", "1"})
    Ask(ann, CM_SEND,
        {.Message = ChatMessage{.Talk = ETalk_Room,
                                .TalkId = talk,
                                .Attach = Format("to {0} ", tag),
                                .NotifyTag = std::string("{\"tag\":\"") + tag + "\"}",
                                .IsKept = true}});
  told.clear();
  // The largest number for Before asks for the newest lines, whatever their own numbers are.
  Ask(ben, CM_HISTORY, {.Talk = ETalk_Room, .TalkId = talk, .Before = ~0ull, .Most = 20});
  EXPECT_EQ(heard[ben.role], "to 0 ");
  EXPECT_EQ(told[ben.role], "to 0 ");
  Ask(ann, CM_DISBAND_ROOM, {});
  Ask(ann, CM_CREATE_ROOM, {.StdIndex = hers->stdIndex, .NumPlayer = 1});
  EXPECT_NE(talks[ann.role], talk) << "the next room's talk is another one";
}

TEST_F(RoomsOfCaptains, FindEachOtherInTheTalkOfTheirBattle) {
  for (Room* room : {&ann, &ben}) Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
  Ask(ann, CM_SET_BET_COUT, {.BetCount = 0});
  Ask(ben, CM_MEM_READY, {});
  Ask(ann, CM_ROOM_READY, {});
  EXPECT_EQ(talksAtSea[ann.role], talksAtSea[ben.role]);
  EXPECT_NE(talksAtSea[ann.role], "");
  EXPECT_NE(talksAtSea[ann.role], talks[ann.role]) << "the room's own";
  // The lists only grow, so this also demands that each captain is told once, and in this order.
  for (const Room* reader : {&ann, &ben})
    EXPECT_EQ(atSea[reader->role], (List<std::string>{ann.role, ben.role})) << "as the talk names them";
}

TEST_F(RoomsOfCaptains, SailForTheirOwnFleets) {
  const std::string fleet = ann.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).name;
  // An empty name would make the comparisons below pass without proving anything.
  ASSERT_FALSE(fleet.empty());
  EXPECT_EQ(hers->TeamA->FleetName.Get(), fleet);
  for (Room* room : {&ann, &ben}) Ask(*room, CM_CHANGE_WARSHIP, {.WarshipStdID = kShip});
  Ask(ben, CM_MEM_READY, {});
  Ask(ann, CM_ROOM_READY, {});
  EXPECT_EQ(Battle().Captains()[0].fleet, fleet);
  EXPECT_EQ(Battle().Captains()[1].fleet, ben.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).name.Get());
}
