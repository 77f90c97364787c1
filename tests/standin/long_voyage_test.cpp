// The long voyage keeps what its events promise, whichever ship was chosen, and ends in time.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "tables/StdPeriodAward.h"
#include "tables/StdPeriodEvent.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_PERIODACTIVITY;

namespace {
// Takes a new captain through the voyage's steps and events, once for each of three ships, then
// through a login right after his choice, a choice he already owns, and the end of the voyage's
// time. Ask calls a command's handler directly. Its effects show in two places: the send function,
// which notes the last event started and counts refusals, and the messages kept in the room, which
// Voyage() returns by reference so that a test can alter them. The role is created before Enter,
// and send is replaced after it, so what a first login sends isn't counted.
struct OnTheLongVoyage : testing::TestWithParam<int> {
  static void SetUpTestSuite() { OpenMetaData(); }
  OnTheLongVoyage() {
    world.Meet(world.OfAccount("ann"));
    Ask(PROTO_ROLE::CM_CREATE_ROLE, {.RoleName = "Ann"});
    world.Enter(world.OfAccount("ann"));
    world.OfAccount("ann").send = [this](Command command, const std::string& body) {
      if (command == SM_STARTEVENT) event = int(Decode<TSM_STARTEVENT>(body).eventid);
      if (command == SM_PERIODACTIVITY_ERROR) ++refusals;
    };
  }
  // type_identity_t leaves the body out of template deduction, so Body comes from the command
  // alone and callers can pass a braced list.
  template <class Body>
  void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    (*FindAnswer(command))(ann, Encode(body));
  }
  TPeriodInfo& Voyage() { return *ann.Kept(SM_SENDACTIVITYINFO).periodinfo[0]; }
  // A finished step adds the next one at the back, so the last entry is the step he is at.
  std::uint32_t Step() { return Voyage().mileageinfo.back()->mileageid; }

  const Scenario scenario = ReadScenario(SCENARIOS "/newcomer.txt");
  World world{scenario};
  Room ann = world.RoomOf(world.OfAccount("ann"));
  int event = 0, refusals = 0;
};
}

TEST_P(OnTheLongVoyage, EachEventBringsWhatItSays) {
  for (int i = 0; i < 100; ++i) Did(ann, Goal::BATTLES);
  constexpr int kTeam = 2;   // of skills
  List<int> actions;
  for (std::uint32_t step = 1; step <= 5; ++step) {
    ASSERT_EQ(Step(), step);
    Ask(CM_GETAWARDS, {.stdid = 1, .mileageid = step});
    while (event) {
      // Cleared before the answer is asked for, since that request may itself start the next event
      // and set it again.
      const auto row = GetMetaData<StdPeriodEvent>(std::exchange(event, 0));
      actions.push_back(row->eventAction1);
      const int choice = row->eventAction1 == EVENT_SelWarShip ? GetParam() : kTeam;
      Ask(CM_EVENT, {.stdid = 1, .eventid = std::uint32_t(row->eventID), .sel = std::uint32_t(choice)});
      // Events that already led on to the next step need no further word; for the others this
      // request goes on, and it may start another event for the loop.
      if (Step() == step) Ask(CM_NOTHAVEAWARDEVENT, {.stdid = 1, .mileageid = step});
    }
  }
  EXPECT_EQ(actions, (List<int>{101, 109, 104, 102, 103, 105, 106, 108, 110}));
  EXPECT_EQ(refusals, 0);
  const auto ship = WarshipOf(ann, std::uint32_t(GetParam()));
  ASSERT_TRUE(ship && WarshipOf(ann, 11022));
  for (const auto& weapon : ship->InstalledWeapons) EXPECT_GE(WeaponOf(ann, weapon->WeaponID)->Rank, 2u);
  EXPECT_TRUE(AnyOf(ann.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons,
                    [](auto& one) { return one->StdWeaponID == 22002 && one->Rank == 3 && one->Level == 10; }));
  // Turns a ship's number into the type used by skills and sailors: 12003 / 1000 - 10 = 2, whose
  // sailor below is 2 * 10000 + 2 = 20002.
  const int type = GetParam() / 1000 - 10;
  int drilled = 0;
  for (const auto& skill : ann.Kept(PROTO_SKILL::SM_SKILL_LIST).skills) {
    const auto row = GetMetaData<StdSkill>(int(skill->skill_std_id));
    if (row->apply_warshiptype != type || row->skill_team != kTeam) continue;
    ++drilled;
    EXPECT_EQ(skill->skill_level, 2u);
  }
  // Without a matching skill the loop above would have checked nothing.
  EXPECT_GT(drilled, 0);
  const auto& members = ann.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members;
  const auto sailor = FindBy(members, &PROTO_MEMBER::TMemberProp::std_id, type * 10000 + 2);
  ASSERT_TRUE(sailor);
  EXPECT_EQ(std::pair(sailor->stage, sailor->level), std::pair(2u, 10u));
  for (const int commander : {103, 206})
    EXPECT_TRUE(FindBy(members, &PROTO_MEMBER::TMemberProp::std_id, commander)) << commander;
  const auto extra = GetMetaData<StdPeriodAward>(16);   // only the last lighthouse has these
  EXPECT_EQ(HeldOf(ann, std::uint32_t(extra->itemid2)), std::uint32_t(extra->num2));
}
INSTANTIATE_TEST_SUITE_P(Ships, OnTheLongVoyage, testing::Values(11003, 12003, 13003));

TEST_F(OnTheLongVoyage, WhoLeavesRightAfterHisChoiceIsToldOfHisShip) {
  // GetParam() can't be used in a TEST_F, so these tests name their ships themselves.
  constexpr std::uint32_t kShip = 12003;
  Ask(CM_GETAWARDS, {.stdid = 1, .mileageid = 1});
  Ask(CM_EVENT, {.stdid = 1, .eventid = std::uint32_t(event), .sel = kShip});
  List<std::uint32_t> told;
  world.OfAccount("ann").send = [&](Command command, const std::string& body) {
    if (command != PROTO_SHOP::SM_SHOP_SHOW_ITEM) return;
    for (const auto& goods : Decode<PROTO_SHOP::TSM_SHOP_SHOW_ITEM>(body).lottery) told.push_back(goods->item_id);
  };
  world.Enter(world.OfAccount("ann"));
  EXPECT_TRUE(told.Contains(std::uint32_t(GetMetaData<StdWarship>(int(kShip))->item_id)));
}

TEST_F(OnTheLongVoyage, AnotherShipCostsNothingIfHeHasHer) {
  constexpr std::uint32_t kShip = 12005;
  const auto money = [&] { return AmountOf(ann, WARSHIP::ECurrencyType_SuperDiamond); };
  GiveShip(ann, kShip);
  // He could pay, so an unchanged amount shows that nothing was asked of him.
  Earn(ann, WARSHIP::ECurrencyType_SuperDiamond, 1000);
  const std::uint32_t before = money();
  Voyage().specialgroupidstatus = false;
  Ask(CM_EVENT, {.stdid = 1, .eventid = EVENT_WarshipChange, .sel = kShip});
  // A refused request would leave the money alone too, so the choice itself has to be checked.
  EXPECT_EQ(Voyage().selwarshipid, kShip);
  EXPECT_EQ(money(), before);
}

TEST_F(OnTheLongVoyage, ReachedChestsFollowHimAfterItsEnd) {
  for (int i = 0; i < 100; ++i) Did(ann, Goal::BATTLES);
  Voyage().timeout = std::uint32_t(ann.time() - 1);
  // The second tick must not send the chests again: one letter has the last one's item.
  for (int i = 0; i < 2; ++i) Happen(EachSecond, ann);
  const auto last = std::uint32_t(GetMetaData<StdPeriodAward>(16)->itemid2);
  const auto holdsIt = [&](auto& letter) { return AnyOf(letter->items, [=](auto& item) { return item->id == last; }); };
  EXPECT_EQ(Where(ann.Kept(PROTO_EMAIL::SM_LIST).Emails, holdsIt).size(), 1u);
}

TEST_F(OnTheLongVoyage, NothingIsTakenAfterItsEnd) {
  Voyage().timeout = std::uint32_t(ann.time() - 1);
  Happen(EachSecond, ann);
  EXPECT_TRUE(Voyage().isend);
  Ask(CM_GETAWARDS, {.stdid = 1, .mileageid = 1});
  EXPECT_EQ(refusals, 1);
  EXPECT_FALSE(Voyage().mileageinfo[0]->isgetawards);
}
