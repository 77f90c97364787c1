// Battles of a team against the computer: what they pay, what they lead to, and who may sail.
#include "tools/standin/servers/topics/matches/coop.h"
#include "core/lookups/report_fields.h"
#include "data/global/records.h"
#include "data/tables/commander_skills.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalPVEAward.h"
#include "tables/StdGlobalPVERoundAward.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_GLOBAL_PVE;
using namespace PROTO_SOCIAL_TEAM;
using namespace PROTO_SOCIAL_TEAM_PVE;
using PROTO_MATCH::TReportPlayer;

namespace {
// The item under which reports list gold; the purse counts it as a currency.
constexpr std::uint32_t kGoldItem = 2101;

// Two captains who sail together: Ann leads the team and Ben joins her. A test gathers them for a
// battle, lets it end as it wishes, and compares reports with purses and attempts. Errors and news
// of the commander are picked out of the messages on their way.
struct CoopBattles : CaptainsAtSea {
  CoopBattles() {
    // Brings the list of battles into both rooms, which the tests read and change.
    for (Room* room : {&ann, &ben}) Ask(*room, CM_ASK_PVE_INFO);
  }
  // The fixture below must hear everything too, as it collects the reports. The last error stays
  // until Sail clears it.
  void Hear(const std::string& role, Command command, const std::string& body) override {
    CaptainsAtSea::Hear(role, command, body);
    if (command == SCM_TEAMPVE_ERROR) error = Decode<TSCM_TEAMPVE_ERROR>(body).Error;
    if (command == SCM_TEAM_CHANGE_COMMANDER)
      told[role] = Decode<TSCM_TEAM_CHANGE_COMMANDER>(body).Commander->Commander_StdID;
  }
  // Ann's team has to exist before Ben can join, since he names her as the one who invited him.
  void Gather(std::uint32_t battle) {   // the same two, each with a ship
    Ask(ann, CSM_TEAMPVE_CREATE, {.InstanceStdID = battle});
    Ask(ben, CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
    for (Room* room : {&ann, &ben}) Ask(*room, CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = ShipOf(*room)});
  }
  static std::uint32_t ShipOf(Room& room, std::size_t place = 0) {
    return room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[place]->StdWarshipID;
  }
  // The order is that of the clients: Ben is ready, Ann asks to sail, and Ben agrees when he is
  // asked. The error is cleared first, so what stands there afterwards belongs to this try.
  void Sail() {
    error = 0;
    Ask(ben, CSM_TEAM_READY);
    Ask(ann, CSM_TEAMPVE_BATTLEENTER, {});
    Pass(3);
    Ask(ben, CSM_TEAMPVE_BATTLECONFIRM, {.isready = true});
  }
  void Fight(const char* end) {
    gWishes.ends = end;
    gWishes.seconds = 5;
    // A refused battle leaves this empty, and a test can tell it from one that was fought.
    reports.clear();
    Sail();
    Pass(300);
  }
  void Disband() { Ask(ann, CSM_TEAM_DELETE, {}); }

  // Throws if the captain has no report, so it may be used only after a battle that has ended.
  const TReportPlayer& EntryOf(Room& room) {
    return *FindBy(reports.at(room.role).Players, &TReportPlayer::RoleID, room.role);
  }
  // Adds up the eight lists by item: 500 gold for the victory and 200 by chance become 700. That
  // sum, not one list, is what the purse must have gained.
  static std::map<std::uint32_t, std::uint32_t> All(const TReportPlayer& entry) {   // that it lists
    std::map<std::uint32_t, std::uint32_t> sums;
    for (const auto* items :
         {&entry.PVEAwardItems, &entry.PVE_HotItems, &entry.PVE_RandItems, &entry.PVE_HelpItems,
          &entry.PVE_HotHelpItems, &entry.PVE_GuardPassItems, &entry.PVE_GuardHotItems, &entry.DropItems})
      for (const auto& item : *items) sums[item->stdId] += item->num;
    return sums;
  }
  static std::uint32_t Gold(Room& room) { return AmountOf(room, WARSHIP::ECurrencyType_Gold); }
  // Keeps the order of the items, so two texts are equal only if the same goods stand in the same
  // order.
  static std::string Text(const PrizeItems& items) {
    std::string text;
    for (const auto& item : items) text += Format("{0}x{1} ", item->stdId, item->num);
    return text;
  }
  static PrizeItems Promised(int award) {
    return ItemsIn(GetMetaData<StdGlobalPVEAward>(award), "MustAwardId_{0}", "MustAwardCount_{0}");
  }
  // Gives the record itself, so a test can also write a captain's progress through it.
  static TINSTANCE& Standing(Room& room, int battle) { return StandingIn(room, *GetMetaData<StdGlobalPVE>(battle)); }

  Room ann = RoomOf("ann"), ben = RoomOf("ben");
  std::uint32_t error = 0;
  std::map<std::string, std::uint32_t> told;   // the last commander that each client heard of
};
}

TEST_F(CoopBattles, NobodySailsWhoHasNotAgreed) {
  constexpr int kCove = 1011;
  Gather(kCove);
  world.Meet(world.OfAccount("cid"));
  // Cid needs a client to count as present. This one accepts messages and ignores them.
  world.OfAccount("cid").send = [](Command, const std::string&) {};
  Room cid = RoomOf("cid");
  Ask(cid, CSM_TEAM_JOIN, {.Inviter_RoleID = ann.role});
  Ask(cid, CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = ShipOf(cid)});
  for (Room* room : {&ben, &cid}) Ask(*room, CSM_TEAM_READY);
  Ask(ann, CSM_TEAMPVE_BATTLEENTER, {});
  Ask(ben, CSM_TEAMPVE_BATTLECONFIRM, {.isready = true});
  // Ben has agreed and then leaves. His answer must not stand in for Cid's, and his leaving must
  // not start the battle either.
  Ask(ben, CSM_TEAM_QUIT);
  Pass(3);
  EXPECT_TRUE(ann.State<Seats>().byCode.empty()) << "Cid is still thinking";
  Ask(cid, CSM_TEAMPVE_BATTLECONFIRM, {.isready = true});
  EXPECT_FALSE(ann.State<Seats>().byCode.empty());
}

TEST_F(CoopBattles, WhoHasAgreedToOneIsntTakenToAnother) {
  const auto kind = [](std::uint32_t battle) { return GetMetaData<StdGlobalPVE>(int(battle))->PVEType; };
  const auto& all = ann.Kept(SM_PVE_INFO).instance_list;
  std::uint32_t first = 0, other = 0;
  // Takes the first two different battles that are open and of the same kind; once other is set
  // the rest are passed over. Battles of one kind are needed because the team is kept while its
  // goal changes.
  for (const auto& one : all)
    for (const auto& two : all)
      if (!other && one != two && one->status == PVE_STATUS_OPEN && two->status == PVE_STATUS_OPEN &&
          kind(one->InstanceStdID) == kind(two->InstanceStdID)) {
        first = one->InstanceStdID;
        other = two->InstanceStdID;
      }
  ASSERT_TRUE(other);
  Gather(first);
  Ask(ben, CSM_TEAM_READY);
  Ask(ann, CSM_TEAMPVE_BATTLEENTER, {});
  Pass(3);
  // The change comes between question and answer, so Ben's yes was meant for the first battle and
  // must not start the second. Sail then asks again from the beginning.
  Ask(ann, CSM_TEAM_CHANGE_INSTANCE, {.InstanceID = other});
  Ask(ben, CSM_TEAMPVE_BATTLECONFIRM, {.isready = true});
  EXPECT_TRUE(ann.State<Seats>().byCode.empty());
  Sail();
  EXPECT_FALSE(ann.State<Seats>().byCode.empty());
}

TEST_F(CoopBattles, AFirstVictoryPaysOnceAndOpensTheNextBattle) {
  constexpr int kCove = 1011, kNext = 1021;
  Gather(kCove);
  // Read before any battle. It serves for the defeat and for the first victory, as the defeat must
  // leave it as it is.
  std::map<std::string, std::uint32_t> gold{{ann.role, Gold(ann)}, {ben.role, Gold(ben)}};
  Fight("lost");
  EXPECT_EQ(AttemptsAt(ann, 1).count, 3u) << "it didn't pay";
  EXPECT_EQ(Gold(ann), gold[ann.role]);
  Fight("won");
  const auto& row = *GetMetaData<StdGlobalPVE>(kCove);
  for (Room* room : {&ann, &ben}) {
    const TReportPlayer& entry = EntryOf(*room);
    EXPECT_EQ(Text(entry.PVEAwardItems), Text(Promised(row.FirstWinAwardPropId)));
    EXPECT_TRUE(entry.isFirstPass);
    EXPECT_EQ(Gold(*room), gold[room->role] + All(entry)[kGoldItem]) << "the purse has what the report says";
    EXPECT_EQ(Standing(*room, kCove).status, PVE_STATUS_PASS);
    EXPECT_EQ(Standing(*room, kNext).status, PVE_STATUS_OPEN);
    // The defeat took nothing, so the first victory leaves 2 of 3.
    EXPECT_EQ(AttemptsAt(*room, 1).count, 2u);
  }
  const auto& report = reports.at(ann.role);
  EXPECT_EQ(report.MapId, std::uint32_t(kCove));
  EXPECT_EQ(report.BattleManagerBattleType, 15u);
  // From the second victory on, the ordinary award is paid in place of the first one. This one and
  // the next use up the two attempts that are left.
  Fight("won");
  EXPECT_EQ(Text(EntryOf(ann).PVEAwardItems), Text(Promised(row.AwardWinPropId)));
  Fight("won");
  gold[ann.role] = Gold(ann);
  Fight("won");
  EXPECT_TRUE(All(EntryOf(ann)).empty()) << "no attempt is left: she comes along";
  EXPECT_FALSE(EntryOf(ann).isUseChallageTimes);
  EXPECT_EQ(Gold(ann), gold[ann.role]);
}

TEST_F(CoopBattles, ABattleTakesAnAttemptOfTheDayOnWhichItBegan) {
  constexpr std::uint32_t kCove = 1011, kFree = 3;
  const int kind = GetMetaData<StdGlobalPVE>(kCove)->PVEType;
  gWishes = {.seconds = 60, .ends = "won"};
  Gather(kCove);
  // With 0 free ones the count is 1 and the battle uses the bought attempt; the new day then gives
  // 3. With 2 the count is 3 and a free one is used; the bought one lives on, and the new day
  // gives 3 + 1 = 4.
  for (const std::uint32_t free : {0, 2}) {   // and one that she has bought
    auto& attempts = AttemptsAt(ann, kind);
    attempts.count = free + 1;
    ann.Number(kPaidAttempts, kind) = 1;
    reports.clear();
    Sail();
    Pass(20);
    // The day changes 20 seconds into a battle of 60. An attempt taken at the end would come out
    // of the new day's.
    world.MoveClock("tomorrow");
    Pass(300);
    ASSERT_TRUE(EntryOf(ann).isUseChallageTimes);
    EXPECT_EQ(AttemptsAt(ann, kind).count, free ? kFree + 1 : kFree);
    EXPECT_EQ(ann.Number(kPaidAttempts, kind), free ? 1 : 0);
  }
}

TEST_F(CoopBattles, WhoHelpsSomebodyToHisFirstVictoryIsPaidForIt) {
  // Ann has won here before and has no attempt left, so neither a first victory nor an ordinary
  // award can pay her. What remains is the reward for helping Ben.
  Standing(ann, 1011).status = PVE_STATUS_PASS;
  AttemptsAt(ann, 1).count = 0;
  Gather(1011);
  Fight("won");
  EXPECT_FALSE(EntryOf(ann).PVE_HelpItems.empty());
  EXPECT_TRUE(EntryOf(ann).PVEAwardItems.empty());
  EXPECT_TRUE(EntryOf(ben).PVE_HelpItems.empty());
  EXPECT_EQ(Standing(ann, 1011).HelpAwardTimes, 0u);
}

TEST_F(CoopBattles, WavesPayForTheHighestStepThatWasReached) {
  constexpr int kRoute = 2011, kNext = 2021;
  Gather(kRoute);
  Sail();
  Pass(20);
  // Eleven waves are sunk, which brings the twelfth. The seconds after each give the next one time
  // to appear.
  for (int wave = 1; wave < 12; ++wave) {
    SinkEnemies();
    Pass(8);
  }
  const std::uint32_t gold = Gold(ann);
  // Goes through a copy, because harm changes the ships of the battle. Each is then looked up
  // again by its index, which gives null for one that has sunk.
  for (const Ship& ship : List<Ship>(Battle().State().ships))   // then they sink
    if (Ship* own = Battle().AfloatShip(ship.index); own && own->camp == 1)
      Battle().Harm({.victim = *own, .damage = 1e9f});
  Pass(3);
  const auto& entry = EntryOf(ann);
  const auto env = FindBy(reports.at(ann.role).arena_env, &PROTO_MATCH::TArenaEnv::key, WARSHIP::EnemyRound);
  ASSERT_TRUE(env);
  EXPECT_EQ(env->value, 12u);
  // Twelve waves lie past the step of 10, so the row for 10 pays.
  const auto step = FirstRow<StdGlobalPVERoundAward>(
      [](const StdGlobalPVERoundAward& row) { return row.group == kRoute && row.PVERoundAward == 10; });
  EXPECT_EQ(Text(entry.PVEAwardItems), Text(ItemsIn(step, "Personal{0}Reward", "Personal{0}RewardNum")));
  EXPECT_EQ(Gold(ann), gold + All(entry)[kGoldItem]);
  EXPECT_EQ(Standing(ann, kNext).status, PVE_STATUS_OPEN) << "after ten waves";
}

TEST_F(CoopBattles, WhoSailsBurnsFuel) {
  constexpr int kCove = 1011;
  Gather(kCove);
  auto& fuel = ben.Kept(PROTO_STAMINA::SM_STAMINA).Value;
  // Exactly enough for one battle. The first brings it to 0, and the second is refused on account
  // of Ben though Ann is the one who asks.
  fuel = std::uint32_t(GetMetaData<StdGlobalPVE>(kCove)->CostStamina);
  Fight("lost");
  EXPECT_EQ(fuel, 0u);
  Fight("lost");
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_Team_MemberStaminaLack));
  EXPECT_TRUE(reports.empty());
}

TEST_F(CoopBattles, ASealedChartIsOpenUntilSomebodyHasWonThere) {
  constexpr std::uint32_t kIsland = 8011;
  const auto chart = std::uint32_t(GetMetaData<StdGlobalPVE>(int(kIsland))->OpenItemId);
  // Charts that she has from the start would let the first request through.
  if (const auto charts = ItemOfKind(ann, chart)) Take(ann, charts, charts->Count);
  Ask(ann, CSM_TEAMPVE_CREATE, {.InstanceStdID = kIsland});
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_ItemStuffLack));
  EXPECT_EQ(AttemptsAt(ann, kCharts).open_count, 3u);
  Give(ann, chart, 2);
  Gather(kIsland);
  Disband();
  // The team is dissolved and gathered again without a second chart being used: of two one is
  // left, and one of the three openings is gone.
  Gather(kIsland);
  EXPECT_EQ(HeldOf(ann, chart), 1u);
  EXPECT_EQ(AttemptsAt(ann, kCharts).open_count, 2u);
  const auto& row = *GetMetaData<StdGlobalPVE>(int(kIsland));
  // A defeat pays the captain who opened the chart, and only for the opening; the chart stays
  // open. The victory after it pays both and closes it.
  Fight("lost");
  EXPECT_EQ(Text(EntryOf(ann).PVE_GuardPassItems), Text(Promised(row.OpenAwardGroupId)));
  EXPECT_TRUE(All(EntryOf(ben)).empty());
  Fight("won");
  for (Room* room : {&ann, &ben})
    EXPECT_EQ(Text(EntryOf(*room).PVE_GuardPassItems), Text(Promised(row.AwardWinPropId)));
  EXPECT_EQ(AttemptsAt(ben, kCharts).help_count, 2u);
  EXPECT_EQ(HeldOf(ann, chart), 1u);
  Fight("won");
  EXPECT_EQ(HeldOf(ann, chart), 0u) << "the next battle takes the next chart";
}

TEST_F(CoopBattles, WhoFoughtOneLeaderOfTheWeekCantFightTheOther) {
  constexpr std::uint32_t kEcho = 7011, kAdmiral = 7021;
  const auto commander =
      FindBy(ann.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members, &PROTO_MEMBER::TMemberProp::member_type, 10)->std_id;
  Gather(kEcho);
  // Ship and commander are noted for the week when the battle is fought, so both are set before
  // it.
  Ask(ann, CSM_TEAM_CHANGE_COMMANDER, {.CommanderStdID = commander});
  EXPECT_EQ(told[ben.role], commander);
  // Fighting the same leader again with the same ship and commander is allowed, and the victory
  // still pays.
  Fight("lost");
  Fight("won");
  EXPECT_FALSE(All(EntryOf(ann)).empty());
  EXPECT_EQ(reports.at(ann.role).BattleManagerBattleType, 29u);
  Disband();
  Gather(kAdmiral);
  Sail();
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_FestivalPVE_WarshipRepeat));
  // Other ships remove the first obstacle, which lets the same commander show up as the second.
  for (Room* room : {&ann, &ben}) Ask(*room, CSM_TEAM_CHANGE_WARSHIP, {.WarshipStdID = ShipOf(*room, 1)});
  Ask(ann, CSM_TEAM_CHANGE_COMMANDER, {.CommanderStdID = commander});
  Sail();
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_FestivalPVE_CommanderRepeat));
  // Both captains keep their own record of the week, so the new week has to begin for each.
  Happen(EachMonday, ann);
  Happen(EachMonday, ben);
  Sail();
  EXPECT_EQ(error, 0u);
}

TEST_F(CoopBattles, ALeaderWhoseBattleEndedWithTheServersLeavesTheCrewFree) {
  // The number of this week's entries for a leader. It rises when the battle begins, not when it
  // ends.
  const auto spent = [&] { return ann.Kept(PROTO_FESTIVAL_PVE::SCM_WEEK_PVE_INFO).WeekPveInfo.size(); };
  gWishes.ends = "lost";
  gWishes.seconds = 60;
  Gather(7011);
  Sail();
  Pass(5);
  EXPECT_EQ(spent(), 1u);
  Happen(EachStart, ann);
  EXPECT_EQ(spent(), 0u);
  // Clears away the battle that the restart ended, so the next one starts with nothing pending.
  ann.State<Seats>().byCode.clear();
  later.clear();
  Disband();
  Gather(7011);
  Fight("lost");
  Happen(EachStart, ann);
  EXPECT_EQ(spent(), 1u) << "it was fought";
  // The entry is already there from the battle that was fought. A restart in the second try may
  // take back what that try added, but not this.
  Sail();
  Pass(5);
  Happen(EachStart, ann);
  EXPECT_EQ(spent(), 1u) << "and counts, whatever becomes of a second try";
}

TEST_F(CoopBattles, ANightWatchTakesAnEntryAndABoughtOnePays) {
  using namespace PROTO_FESTIVAL_PVE;
  constexpr std::uint32_t kWatch = 6201, kSurvival = 2;
  Ask(ann, CSM_FESTIVAL_PVE_INFO);
  auto& watch = *ann.Kept(SCM_FESTIVAL_PVE_INFO).FestivalPveInfo[1]->TeamSurvival;
  // The free entries are used up and so are the paid victories. The bought entry must therefore
  // bring both: leave to sail, and a reward.
  watch.TodayJoinNum = 3;
  watch.TodayCanGetRewardNum = 0;
  Gather(kWatch);
  Sail();
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_FestivalPVE_ChallengeNumIsZero));
  Ask(ann, CSM_FESTIVAL_PVE_BUY_JOIN_NUM, {.FestivalPVEID = kSurvival});
  Fight("won");
  EXPECT_EQ(error, 0u);
  EXPECT_FALSE(EntryOf(ann).PVEAwardItems.empty());
  EXPECT_EQ(watch.TodayJoinNum, 4u);
  EXPECT_EQ(watch.TodayCanGetRewardNum, 0u);
  // Sets the whole record anew: no entries used, three rewards left. The battle then runs across
  // midnight, and its reward must not come out of the new day's three.
  watch = {.TodayCanGetRewardNum = 3};
  gWishes.seconds = 60;
  reports.clear();
  Sail();
  Pass(20);
  world.MoveClock("tomorrow");
  Pass(300);
  EXPECT_FALSE(EntryOf(ann).PVEAwardItems.empty());
  EXPECT_EQ(watch.TodayCanGetRewardNum, 3u) << "it began on the day before";
}

TEST_F(CoopBattles, WhoIsChosenForAFloorOfTheTowerSailsThere) {
  const std::uint32_t ship = ShipOf(ann);
  const auto usual = CommanderOf(ann, std::uint32_t(GetMetaData<StdWarship>(int(ship))->type));
  // Leaves out the commander whom the ship would get by itself, if there is one. Otherwise the
  // test would pass even if the choice were ignored.
  const auto others = Where(ann.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members, [&](auto& member) {
    return member->member_type == kCommander && (!usual || member->std_id != usual->std_id);
  });
  ASSERT_FALSE(others.empty());
  const auto& chosen = *others[0];
  const auto art = CommanderHelper::GetCommanderPoitiveSkill(chosen.std_id, int(chosen.stage), int(chosen.level));
  Ask(ann, PROTO_FESTIVAL_PVE::CSM_FESTIVAL_PVE_BATTER,
      {.FestivalPveID = 1, .MainShipStdID = ship, .CommanderStdID = chosen.std_id, .Layer = 1});
  // Exactly once: the chosen commander's skill at his own stage and level has to be there, and not
  // twice.
  EXPECT_EQ(std::ranges::count(Battle().Captains()[0].skills, std::uint32_t(art->mSkillId), &SeaSkill::id), 1);
}

TEST_F(CoopBattles, ABattleThatIsntOpenIsRefused) {
  // This battle opens with a victory in 1011, which a new captain doesn't have.
  Ask(ann, CSM_TEAMPVE_CREATE, {.InstanceStdID = 1021});
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_Team_NotOpenPVE));
}

TEST_F(CoopBattles, WhoseClientIsLostComesBackAndIsPaidOnce) {
  Gather(1011);
  gWishes.ends = "won";
  gWishes.seconds = 60;
  Sail();
  Pass(20);
  const std::uint32_t gold = Gold(ann);
  auto& hers = world.OfAccount("ann");
  // Without anywhere to send to, she counts as gone. The client is kept aside to be put back, and
  // it must be back before she reports ready.
  const auto client = std::exchange(hers.send, nullptr);
  Pass(5);
  EXPECT_TRUE(Battle().HasLost(Battle().IndexOf(0)));
  hers.send = client;
  Ask(ann, PROTO_ROOM_MAIN::CM_READY);
  EXPECT_FALSE(Battle().HasLost(Battle().IndexOf(0)));
  Pass(300);
  // The purse grows by exactly what the report lists, though she left and came back in between,
  // and one attempt of three is used.
  EXPECT_EQ(Gold(ann), gold + All(EntryOf(ann))[kGoldItem]);
  EXPECT_EQ(AttemptsAt(ann, 1).count, 2u);
}
