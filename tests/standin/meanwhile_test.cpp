// What a captain has put in somewhere isn't lost to what happens to him elsewhere meanwhile.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/PROTO_SOCIAL_TEAM_PVP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "messages/WARSHIP.h"
#include "tables/StdCastship.h"
#include "tables/StdCastsys.h"
#include "tables/StdDDZMatchQueue.h"
#include "tables/StdSLGWarParam.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"
#include "tables/StdWorldBoss.h"
#include "tables/StdWorldBossEncourage.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;

namespace {
// Takes two captains, ann and ben, into teams, queues, a melee, a rally and the like, and lets
// something else come between: a battle, a hand of cards, a new login, another choice by the
// leader. The tests then compare seats, ended searches, or what is left of money and goods. Hear
// lets the base fixture act first and then keeps what later steps need: the ended searches by
// role, the offer in the queue and the hunters' team id. Seats are shared, so ben's are counted in
// ann's state too, and clearing them frees him between rounds.
struct Meanwhile : CaptainsAtSea {   // both are of one fleet, which she leads
  Meanwhile() {
    Room fleet = FleetOf(ann);
    TakeIn(fleet, CardOf(ben));
    InfoOf(fleet).level = 4;
    ship = ben.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID;
  }
  void Hear(const std::string& role, Command command, const std::string& body) override {
    CaptainsAtSea::Hear(role, command, body);
    if (command == PROTO_MATCH::SM_ROOM_MATCH_LEAVE) ++ended[role];
    if (command == PROTO_MATCH::SM_ROOM_MATCH_ENTER)
      offer = Decode<PROTO_MATCH::TSM_ROOM_MATCH_ENTER>(body).Recomm_Main;
    if (command == PROTO_FLEET_BOSS::SM_BOSS_TEAM_INFO)
      hunters = Decode<PROTO_FLEET_BOSS::TSM_BOSS_TEAM_INFO>(body).teamid;
  }
  // Two seats for one role would mean that he was called to two battles at once.
  std::ptrdiff_t SeatsOf(const Room& captain) {
    return std::ranges::count_if(ann.State<Seats>().byCode,
                                 [&](const auto& seat) { return seat.second.role == captain.role; });
  }
  // Ben's battle, which he may have paid for, begins.
  void GoElsewhere() { BeginMission(ben, {.ship = int(ship)}); }

  Room ann = RoomOf("ann"), ben = RoomOf("ben");
  std::uint32_t ship = 0;
  std::map<std::string, int> ended;   // searches for a battle, by role
  Ref<PROTO_MATCH::TRecommendMain> offer;
  Text hunters;
};
}

TEST_F(Meanwhile, WhoIsAtSeaIsCalledToNoSecondBattle) {
  constexpr std::uint32_t kTideLine = 2010, kCove = 1011;
  const auto small = std::uint32_t(FirstRow<StdWarship>(&StdWarship::level, 1)->id);
  const auto both = [&](auto call) {
    for (Room* room : {&ann, &ben}) call(*room);
  };
  // In order of use: getReady brings the team to the point where ben has agreed, sail lets the
  // battle start, and end breaks the team up for the next round.
  const struct {
    const char* what;
    std::function<void()> getReady, sail, end;
  } all[] = {
      {"raid",
       [&] {
         using namespace PROTO_PVE_ROOM;
         both([&](Room& room) {
           Ask(room, CM_JOIN_PVE_TEAM, {.pve_id = kTideLine});
           // He tries all his ships, so the test needn't know which of them this raid admits.
           for (const auto& one : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
             Ask(room, CM_CHANGE_WARSHIP, {.pve_id = kTideLine, .WarshipStdID = one->StdWarshipID});
         });
         Ask(ben, CM_READY, {.pve_id = kTideLine});
       },
       [&] { Ask(ann, PROTO_PVE_ROOM::CM_MATCH_ENTER, {.pve_id = kTideLine}); },
       [&] { Ask(ann, PROTO_PVE_ROOM::CM_QUIT_PVE_TEAM, {.pve_id = kTideLine}); }},
      {"hunt",
       [&] {
         using namespace PROTO_FLEET_BOSS;
         both([&](Room& room) {
           Ask(room, CM_BOSS_INFO);
           Ask(room, CM_BOSS_GET_AWARD);
         });
         Ask(ann, CM_BOSS_CREAT_BOSS_TEAM);
         // The id came with the answer to the request above and was stored by Hear.
         Ask(ben, CM_BOSS_JOIN_BOSS_TEAM, {.teamid = hunters});
         both([&](Room& room) {
           const auto own = room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID;
           Ask(room, CM_BOSS_CHANGE_WARSHIP, {.teamid = hunters, .shipid = own});
         });
         Ask(ben, CM_BOSS_READY, {.teamid = hunters, .ready = true});
       },
       [&] { Ask(ann, PROTO_FLEET_BOSS::CM_BOSS_ENTER, {.teamid = hunters}); },
       [&] { both([&](Room& room) { Ask(room, PROTO_FLEET_BOSS::CM_BOSS_QUIT_TEAM, {.teamid = hunters}); }); }},
      {"operation, to which he has agreed",
       [&] {
         Ask(ann, PROTO_SOCIAL_TEAM_PVE::CSM_TEAMPVE_CREATE, {.InstanceStdID = kCove});
         Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
         both([&](Room& room) { Ask(room, PROTO_SOCIAL_TEAM::CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = ship}); });
         Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_READY);
         Ask(ann, PROTO_SOCIAL_TEAM_PVE::CSM_TEAMPVE_BATTLEENTER, {});
         // With his consent the battle starts by itself a moment later, which is why sail merely
         // waits for it.
         Ask(ben, PROTO_SOCIAL_TEAM_PVE::CSM_TEAMPVE_BATTLECONFIRM, {.isready = true});
       },
       [&] { Pass(3); }, [&] { Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_DELETE, {}); }},
      {"match",
       [&] {
         Ask(ann, PROTO_SOCIAL_TEAM_PVP::CSM_TEAMPVP_CREATE, {.Team_Mode = 1});
         Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
         both([&](Room& room) { Ask(room, PROTO_SOCIAL_TEAM::CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = small}); });
         Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_READY);
       },
       [&] {
         Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_MATCH_ENTER);
         Pass(20);
       },
       [&] { Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_DELETE, {}); }},
      {"match of an older team",
       [&] {
         using namespace PROTO_CLIENT_TEAM;
         Ask(ann, CM_CREATE_TEAM, {.WarshipStdID = small, .Team_Mode = 1, .Battle_Mode = 1});
         Ask(ben, CM_ACCEPT_INVITE, {.Inviter_RoleID = ann.role, .carryWarshipStdID = small});
         Ask(ben, CM_READY);
       },
       [&] {
         Ask(ann, PROTO_CLIENT_TEAM::CM_MATCH_ENTER);
         Pass(20);
       },
       [&] { Ask(ann, PROTO_CLIENT_TEAM::CM_DISBAND_TEAM); }}};
  for (const auto& [what, getReady, sail, end] : all) {
    getReady();
    // Comes between his consent and the start, which is the gap that the test is about.
    GoElsewhere();
    sail();
    // The one seat is that of his own battle; the team's start must not add a second.
    EXPECT_EQ(SeatsOf(ben), 1) << what << ": after a lost line he could be led there, and lose his own";
    // His own battle is over now, so the same request has to take him along.
    ann.State<Seats>().byCode.clear();
    sail();
    // The operation's start was counted down from his consent and is used up, so another wait
    // brings him no seat.
    if (what != std::string("operation, to which he has agreed")) EXPECT_EQ(SeatsOf(ben), 1) << what << ": he is back";
    ann.State<Seats>().byCode.clear();
    end();
  }
}

TEST_F(Meanwhile, NobodySailsTwoShipsInOneBattle) {
  const auto small = std::uint32_t(FirstRow<StdWarship>(&StdWarship::level, 1)->id);
  world.common.clients = [](const std::string&) { return 3; };
  // Both rooms are taken anew after world.common has changed, so that they are sure to have the
  // new value.
  ann = RoomOf("ann");
  ben = RoomOf("ben");
  Ask(ann, PROTO_SOCIAL_TEAM_PVP::CSM_TEAMPVP_CREATE, {.Team_Mode = 1});
  Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
  for (Room* room : {&ann, &ben}) Ask(*room, PROTO_SOCIAL_TEAM::CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = small});
  Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_READY);
  Ask(ben, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = small, .Mode = 1});   // he waits alone as well
  Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_MATCH_ENTER);
  // His own search takes him out of the team's, which can't go on without him, so ann has to be
  // told that hers has ended.
  Ask(ben, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = small, .Mode = 1});
  EXPECT_EQ(ended[ann.role], 1) << "she would wait for ever";
  for (int touch = 0; touch < 2; ++touch) Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_MATCH_ENTER);
  // Her two new requests start the search again and must not report another end.
  EXPECT_EQ(ended[ann.role], 1);
  // He is told of no end either, as his client goes from one search into the next.
  EXPECT_EQ(ended[ben.role], 0);
  Pass(2);
  // Five requests were made in all, three by the team and two by ben, and one seat each is what
  // may come of them.
  EXPECT_EQ(SeatsOf(ann), 1) << "each ship burns fuel";
  EXPECT_EQ(SeatsOf(ben), 1);
}

// Their leader chooses another battle, perhaps on the ladder, and starts before anybody has seen it.
TEST_F(Meanwhile, HisTeamSailsToWhatHeHasAgreedTo) {
  using namespace PROTO_SOCIAL_TEAM_PVP;
  const auto small = std::uint32_t(FirstRow<StdWarship>(&StdWarship::level, 1)->id);
  const auto modes = EveryRow<StdTeamMode>();
  // Needs another kind of battle than the first mode, and one that admits a ship of level 1:
  // otherwise her level could keep the team ashore, and the test would pass for the wrong reason.
  const auto other = std::ranges::find_if(
      modes, [&](const auto& mode) { return mode->battle_mode != modes[0]->battle_mode && mode->min_ship_level <= 1; });
  ASSERT_NE(other, modes.end());
  Ask(ann, CSM_TEAMPVP_CREATE, {.Team_Mode = std::uint32_t(modes[0]->mode_id)});
  Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
  for (Room* room : {&ann, &ben}) Ask(*room, PROTO_SOCIAL_TEAM::CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = small});
  Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_READY);
  Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_CHANGE_MODE, {.Team_Mode = std::uint32_t((*other)->mode_id)});
  Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_MATCH_ENTER);
  // He was ready for the earlier mode, and the change has undone that; the start goes nowhere
  // until he says so again.
  EXPECT_EQ(SeatsOf(ben), 0);
  Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_READY);
  Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_MATCH_ENTER);
  EXPECT_EQ(SeatsOf(ben), 1);

  ann.State<Seats>().byCode.clear();
  Ask(ann, PROTO_CLIENT_TEAM::CM_CREATE_TEAM, {.WarshipStdID = small, .Team_Mode = 1, .Battle_Mode = 1});
  Ask(ben, PROTO_CLIENT_TEAM::CM_ACCEPT_INVITE, {.Inviter_RoleID = ann.role, .carryWarshipStdID = small});
  Ask(ben, PROTO_CLIENT_TEAM::CM_READY);
  Ask(ann, PROTO_CLIENT_TEAM::CM_CHANGE_MODE,
      {.Battle_Mode = std::uint32_t((*other)->battle_mode), .Team_Mode = std::uint32_t((*other)->mode_id)});
  Ask(ann, PROTO_CLIENT_TEAM::CM_MATCH_ENTER);
  EXPECT_EQ(SeatsOf(ben), 0) << "the same with older teams";
}

// Whoever calls the search off, or sits down at cards, ends it for all of them.
TEST_F(Meanwhile, ATeamDoesntWaitForABattleWithoutHim) {
  const auto small = std::uint32_t(FirstRow<StdWarship>(&StdWarship::level, 1)->id);
  world.common.clients = [](const std::string&) { return 3; };
  ann = RoomOf("ann");
  ben = RoomOf("ben");
  Ask(ann, PROTO_SOCIAL_TEAM_PVP::CSM_TEAMPVP_CREATE, {.Team_Mode = 1});
  Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
  for (Room* room : {&ann, &ben}) Ask(*room, PROTO_SOCIAL_TEAM::CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = small});
  Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_READY);
  const std::function<void()> all[] = {[&] { Ask(ben, PROTO_MATCH::CM_ROOM_MATCH_CANCEL); },
                                       [&] {
                                         Ask(ben, PROTO_SOCIAL_DDZ::CSM_DDZ_MATCH_ENTER,
                                             {.StdMatchQueueID = std::uint32_t(EveryRow<StdDDZMatchQueue>()[0]->Id)});
                                       }};
  // Calls due in ten seconds or more are dropped, so the search never turns into a battle, while
  // the cards' shorter wait is kept in later and runs during Pass.
  world.common.after = [this](float seconds, std::function<void()> call) {   // the battle waits longer than a hand
    if (seconds < 10) later.push_back(std::move(call));
  };
  ann = RoomOf("ann");
  ben = RoomOf("ben");
  for (const auto& leave : all) {
    ended.clear();
    Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_MATCH_ENTER);
    ASSERT_TRUE(IsQueued(ben));
    leave();
    Pass(3);
    EXPECT_FALSE(IsQueued(ann));
    EXPECT_EQ(ended[ann.role], 1) << "she would wait for ever";
  }
}

TEST_F(Meanwhile, AnOfferInTheQueueIsPaidOnlyIfItIsTheOneThatHeRead) {   // a new login brings another one
  using namespace PROTO_MATCH;
  // Keeps him in the queue, as the offer is made to those who wait there.
  gWishes.wait = 30;
  Earn(ben, WARSHIP::ECurrencyType_Diamond, 1000);
  const auto held = [&] { return AmountOf(ben, WARSHIP::ECurrencyType_Diamond); };
  const std::uint32_t before = held();
  // What is offered varies from one request to the next, so he asks until it is a ship. Hear has
  // set offer by the time the condition reads it.
  do Ask(ben, CM_ROOM_MATCH_ENTER, {.ShipID = ship, .Mode = 1});
  while (offer->Recomm_Type != ERecommendType_ChangeWarship);
  // This names a purchase that isn't the one on offer, and must cost nothing even though he has
  // money.
  Ask(ben, CM_ROOM_MATCH_BUY, {.buy_type = EBuyType_Warship_FullRank, .buy_std_id = ship});
  EXPECT_EQ(held(), before);
  Ask(ben, CM_ROOM_MATCH_BUY, {.buy_type = EBuyType_Warship, .buy_std_id = offer->Warship_StdId});
  EXPECT_LT(held(), before);
}

TEST_F(Meanwhile, NobodyPaysForAHandOfCardsThatHeCantPlay) {
  const auto beans = [&] { return AmountOf(ben, WARSHIP::ECurrencyType_DDZ_Bean); };
  const std::uint32_t before = beans();
  const auto queue = [&] {
    Ask(ben, PROTO_SOCIAL_DDZ::CSM_DDZ_MATCH_ENTER,
        {.StdMatchQueueID = std::uint32_t(EveryRow<StdDDZMatchQueue>()[0]->Id)});
  };
  queue();
  GoElsewhere();
  Pass(3);
  EXPECT_EQ(beans(), before) << "he is at sea";
  // He is back from the sea, so what stops the next hand is the lost line and nothing else.
  ann.State<Seats>().byCode.clear();
  queue();
  const auto send = std::exchange(world.OfAccount("ben").send, nullptr);
  Pass(3);
  EXPECT_EQ(beans(), before) << "his line is lost";
  world.OfAccount("ben").send = send;
  // With neither in the way the same request does cost beans, which shows that the two checks
  // above weren't met by chance.
  queue();
  Pass(3);
  EXPECT_LT(beans(), before);
}

// He was ready, and plays a hand of cards while they wait for the others.
TEST_F(Meanwhile, HisTeamWaitsForTheHandThatHeHasPaidFor) {
  const auto small = std::uint32_t(FirstRow<StdWarship>(&StdWarship::level, 1)->id);
  Ask(ann, PROTO_SOCIAL_TEAM_PVP::CSM_TEAMPVP_CREATE, {.Team_Mode = 1});
  Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
  for (Room* room : {&ann, &ben}) Ask(*room, PROTO_SOCIAL_TEAM::CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = small});
  Ask(ben, PROTO_SOCIAL_TEAM::CSM_TEAM_READY);
  // He sits down after he was ready, so his consent alone would still let the team sail.
  Ask(ben, PROTO_SOCIAL_DDZ::CSM_DDZ_MATCH_ENTER,
      {.StdMatchQueueID = std::uint32_t(EveryRow<StdDDZMatchQueue>()[0]->Id)});
  // By now the hand has begun and is paid for; the search that follows lasts 20 seconds without
  // giving him a seat.
  Pass(3);
  Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_MATCH_ENTER);
  Pass(20);
  EXPECT_EQ(SeatsOf(ben), 0);
}

// His line breaks as he chooses, and his client asks anew.
TEST_F(Meanwhile, ShipsThatHeHasPaidForInAMeleeStayOnOffer) {
  using namespace PROTO_DIAMOND_BATTLE;
  constexpr std::uint32_t kLastShip = 801;
  Ask(ann, CM_DIAMOND_BATTLE_ENTER, {.DiamondBattleStdid = kLastShip});
  for (int i = 0; i < 3; ++i) Ask(ann, CM_DIAMOND_BATTLE_SHIP_REFRESH, {.DiamondBattleStdid = kLastShip});
  const auto offer = [&] {
    const auto battle = FindBy(ann.Kept(SM_DIAMOND_BATTLE_LIST).DB_list, &TDiamondBattle::DB_Stdid, kLastShip);
    // The same ship could come up first in a new draw by chance; the count of refreshes tells that
    // apart.
    return std::pair(battle->Select_Ship_list[0]->WarshipStdid, battle->RefreshCount);
  };
  const auto before = offer();
  world.MoveClock("1 minute");
  Ask(ann, CM_DIAMOND_BATTLE_ENTER, {.DiamondBattleStdid = kLastShip});
  EXPECT_EQ(offer(), before);
}

TEST_F(Meanwhile, SpiritsBoughtAgainstABeastThatOthersSinkHelpAgainstTheNext) {
  using namespace PROTO_WORLDBOSS;
  const auto hours = GetMetaData<StdWorldBoss>(1);
  const auto spirit = EveryRow<StdWorldBossEncourage>()[0];
  // A fresh day, moved on to the hour of its first beast; its second comes later on the same day.
  world.MoveClock("tomorrow");
  world.MoveClock(hours->BossStartTime1);
  Ask(ann, CM_WORLDBOSS_INFO);
  // A reference to the kept message, so it shows the next beast after the second request, while
  // first is a copy and keeps the old one.
  const auto& own = ann.Kept(SM_WORLDBOSS_INFO);
  const std::uint32_t first = own.stdbossType_id;
  // The price is in goods or in money, depending on the row, and he gets exactly what one purchase
  // takes.
  if (spirit->itemNumber > 0)
    Give(ann, std::uint32_t(spirit->itemId), std::uint32_t(spirit->itemNumber));
  else
    Earn(ann, std::uint32_t(spirit->currencytype), std::uint32_t(spirit->currencyNunber));
  Ask(ann, CM_WORLDBOSS_ENCOURAGE, {.encourage_id = std::uint32_t(spirit->id), .times = 1});
  ASSERT_EQ(own.encourage_info.size(), 1u);
  world.MoveClock(hours->BossStartTime2);
  Ask(ann, CM_WORLDBOSS_INFO);
  // If the beast were still the same, the kept spirits below would prove nothing.
  EXPECT_NE(own.stdbossType_id, first);
  EXPECT_EQ(own.encourage_info.size(), 1u);
}

TEST_F(Meanwhile, ARallyThatAllHaveLeftCostsNothing) {
  using namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP;
  using namespace PROTO_SOCIAL_SLG_COUNTRY;
  ann.Kept(SCM_COUNTRY_ROLE_INFO).Role_Info = TRoleInfo{.RoleID = ann.role, .FleetID = "", .CountryID = 1, .Lv = 1};
  // The free rallies count as used up, so the order has to pay for this one.
  ann.Number(kFreeRallies) = 100;
  const auto order = std::uint32_t(GetMetaData<StdSLGWarParam>(49)->Param);   // pays for one
  Give(ann, order, 1);
  const std::uint32_t before = HeldOf(ann, order);
  const Text team = TeamsOf(ann)[0]->TeamID;
  Ask(ann, CSM_SLGWAR_FIGHTGROUP_START, {.TargetGridID = CapitalOf(2), .TeamID = {team}});
  EXPECT_LT(HeldOf(ann, order), before);
  Room war = WarOf(ann);
  const auto& rallies = war.Kept(SCM_SLGWAR_FIGHTGROUP_LIST).FightGroups;
  const auto own = FindBy(rallies, &TFightGroup::Originator, ann.role);
  ASSERT_TRUE(own);
  // Puts him into country 2, whose capital is being attacked, so his request to join has to change
  // nothing.
  ben.Kept(SCM_COUNTRY_ROLE_INFO).Role_Info = TRoleInfo{.RoleID = ben.role, .FleetID = "", .CountryID = 2, .Lv = 1};
  Ask(ben, CSM_SLGWAR_FIGHTGROUP_JOIN, {.FightGroupID = own->FightGroupID, .TeamID = {TeamsOf(ben)[0]->TeamID}});
  EXPECT_EQ(own->PlayerNum, 1u) << "he is of another country";
  Ask(ann, CSM_SLGWAR_FIGHTGROUP_QUIT, {.FightGroupID = own->FightGroupID, .TeamID = {team}});
  // An end in the past makes the next shared second close the rally, which nobody is in any more.
  own->EndTime = 0;
  Happen(SharedSecond, war);
  EXPECT_EQ(HeldOf(ann, order), before);
}

TEST_F(Meanwhile, AShipThatIsCalledOffLeavesHimThePrizesThatSheHasEarned) {
  using namespace PROTO_SOCIAL_CASTSHIP;
  const auto row = EveryRow<StdCastship>()[0];
  const auto id = std::uint32_t(EveryRow<StdCastsys>()[0]->CastsysGroupId);
  // A ship under way with half the row's Castprogress reached, so that some prizes are due when
  // she is called off.
  ann.Kept(SCM_CASTSHIP_SELF_SHIP_LIST).Castships = {
      TCastship{.CastshipStdID = id,
                .Castship_Status = ECastshipStatus_Casting,
                .Castsys = {TCastsys{.CastshipStdID = id, .CastValue_Fans = std::uint32_t(row->Castprogress / 2)}}}};
  auto& letters = ann.Kept(PROTO_EMAIL::SM_LIST).Emails;
  // Emptied first, so that the single letter found below is the one from calling her off.
  letters.clear();
  Ask(ann, CSM_CASTSHIP_SELF_SHIP_CLOSE, {.CastshipStdID = id});
  ASSERT_EQ(letters.size(), 1u);
  EXPECT_FALSE(letters[0]->items.empty());
}
