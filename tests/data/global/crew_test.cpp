// Who serves on which ships, and in which order lists show crews and devices.
#include "data/gains/member_properties.h"
#include "data/global/crew/commander_promotion.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/members.h"
#include "data/global/guides/winning_rate.h"
#include "data/global/ships/special_devices.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "tables/StdFightProp.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberLevel.h"
#include "tables/StdMemberMarshalStage.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWinningRate.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/state.h"
using namespace PROTO_MEMBER;

using Crew = State;

// Members with the same row share one std_id and are told apart by obj_id. The casts are needed
// because braces do not accept an int variable for an unsigned field.
static Ref<TMemberProp> Member(const char* id, int row, int shipType, int stage = 0) {
  return TMemberProp{.std_id = std::uint32_t(kId + row),
                     .obj_id = id,
                     .ship_type = std::uint32_t(shipType),
                     .stage = std::uint32_t(stage)};
}
static std::string Ids(const List<Ref<TMemberProp>>& members) {
  std::string ids;
  for (const auto& member : members) ids += ToText(member->obj_id);
  return ids;
}

TEST_F(Crew, ThoseWhoCameBeforeTheLobbyAreSortedInWhenAListIsAskedFor) {
  SetMetaData(StdMemberProp{.memberid = kId + 1, .memberstar = 3});
  SetMetaData(StdMemberProp{.memberid = kId + 2, .memberstar = 5});
  SetMetaData(StdMemberProp{.memberid = kId + 3, .memberstar = 5, .expmember = 100});   // only gives experience
  // A group's position tells its ship type: the second entry stands for type 2. The empty first
  // one is there only to hold its place.
  Datas<MemberGroups>().AddMemberShipGroup(
      {TShipGroup{}, TShipGroup{.ship_unit = {TGroup{.unit = {TGroupUnit{.obj_id = "s"}}}}}});
  auto& crew = Datas<Members>();
  crew.ClearMemberData({Member("x", 3, 2), Member("a", 1, 2), Member("?", 4, 2), Member("s", 1, 2), Member("b", 2, 2),
                        Member("c", 1, 2, 7)});
  // Free members come first by stars, so b leads with 5, and then by stage, so c with 7 comes
  // before a. x follows although it has 5 stars, because it only gives experience, and the one
  // without a row is last. "s" is in a group and so appears only among those who serve.
  EXPECT_EQ(Ids(crew.GetMemberPropList(1, false)) + " " + Ids(crew.GetMemberPropList(1, true)), "bcax? s");

  crew.AddMemberProp(Member("a", 1, 2, 9));   // told again, after a reconnection
  // The known member is replaced at its place. Stage 9 would now put a before c, but the list is
  // not sorted again.
  EXPECT_EQ(Ids(crew.GetMemberPropList(1, false)), "bcax?");
  EXPECT_EQ(crew.GetMemberPropList(1, false)[2]->stage, 9u);
}

TEST_F(Crew, ACommanderWhoRestsLeavesHisGroup) {
  auto& groups = Datas<MemberGroups>();
  groups.AddMemberShipGroup({TShipGroup{}, TShipGroup{.ship_unit = {TGroup{.unit = {TGroupUnit{.obj_id = "c"}}}}}});
  auto& crew = Datas<Members>();
  crew.AddMemberProp(Member("c", 1, Members::kCommanderShipType));
  EXPECT_EQ(crew.GetServiceCommonder(1), crew.GetMemberProp("c"));
  // Groups are asked for by position, counted from 0, while the answer is a ship type, counted
  // from 1: position 1 is type 2.
  EXPECT_EQ(groups.GetCommanderServiceShipType("c", 0), 2u);
  // Sending the commander to rest has to clear the group's entry as well; otherwise he would still
  // count as serving and could not be sent to the battlefield.
  crew.SleepCommonderProp("c");
  EXPECT_FALSE(crew.GetServiceCommonder(1) || crew.GetMemberIsServiceing("c"));
  EXPECT_TRUE(crew.GetHasCommanderCanGoBattleField(2));
}

// The order is by use on this ship, then by whether the kind is among the ship's "5|6", then by
// stars. So 4 leads, 3 and 2 fit, and 1 comes after them in spite of its 9 stars. Device 5 is in
// use, but on another ship, which does not help it. The second device with uid 2 replaces the
// first instead of appearing twice.
TEST_F(Crew, DevicesInUseComeFirstThoseThatDontFitLast) {
  using PROTO_SPECIAL_DEVICE::TDevice_info;
  const auto device = [](std::uint32_t uid, std::uint32_t kind, std::uint32_t stars, std::uint32_t ship) {
    return New<SpecialDevicesData>(
        SpecialDevicesData{TDevice_info{.deviceUid = uid, .deviceId = kind, .deviceStart = stars, .warshipId = ship}});
  };
  auto& devices = Datas<SpecialDevices>();
  devices.AddSpecialDevice({device(1, 8, 9, 0), device(2, 5, 1, 0), device(3, 5, 4, 0), device(4, 6, 2, 70),
                            device(5, 8, 1, 71), device(2, 5, 2, 0)});
  std::string uids;
  for (const auto& one : devices.SpecialDevicesListSort(StdWarship{.id = 70, .Device = "5|6"}))
    uids += ToText(one->DeviceInfo->deviceUid);
  EXPECT_EQ(uids, "43215");
}

// The row for a level has the key 9 × 10000 + 5 = 90005, and its order decides the order of the
// text, so armour comes first. Speed is 1.23456 × 3 × 0.5, about 1.8518, cut after three decimals
// and not rounded. Armour is a percentage: 2.0004 × 150 / 100 is shown as 3. Level 6 has no row
// and gives nothing.
TEST_F(Crew, WhatAMemberGivesAtALevel) {
  SetMetaData(StdPropShow{.Id = kId + 1, .Name = {"Speed"}, .Conversion = 0.5f, .Display = {"kn"}});
  SetMetaData(StdPropShow{.Id = kId + 2, .Name = {"Armour"}, .AttrFormat = 1});
  SetMetaData(StdFightProp{
      .stdfightpropid = 90005, .propid1 = kId + 2, .param2 = 150, .propid2 = 3, .propid3 = kId + 1, .param31 = 3});
  SetMetaData(StdMemberProp{.memberid = kId,
                            .levelup_std_fight_prop_id = 9,
                            .prop_id1 = kId + 1,
                            .param1 = 1.23456f,
                            .prop_id2 = kId + 2,
                            .param2 = 2.0004f});
  std::string text;
  for (const auto& property : MemberHelp::GetMemberProperty(GetMetaData<StdMemberProp>(kId), 5))
    text += property.Description + property.UIValue() + property.Display + " ";
  EXPECT_EQ(text, "Armour+3% Speed+1.851kn ");
  EXPECT_TRUE(MemberHelp::GetMemberProperty(GetMetaData<StdMemberProp>(kId), 6).empty());
}

// At quality 2 and level 4 the first skill fails on its rank 3 and the second on its level 5, so
// the third is the one told. The fourth is listed among the properties instead, and the -1 in the
// fifth place adds no entry.
TEST_F(Crew, TheGuideTellsTheBestSkillThatACommanderHas) {
  for (int i : {1, 2, 3, 4}) SetMetaData(StdSkill{.id = kId + i, .name = {Format("skill {0}", i)}});
  StdMemberProp row{.memberid = kId, .SkillID4 = kId + 4, .SkillID5 = -1};
  row.SkillID1 = kId + 1;
  row.InitiativeSkills1 = 1;
  row.UnlockRank1 = 3;
  row.UnlockLv1 = 1;
  row.SkillID2 = kId + 2;
  row.InitiativeSkills2 = 1;
  row.UnlockRank2 = 2;
  row.UnlockLv2 = 5;
  row.SkillID3 = kId + 3;
  row.InitiativeSkills3 = 1;
  row.UnlockRank3 = 2;
  row.UnlockLv3 = 1;
  SetMetaData(row);
  const StdWinningRate guide{.CommanderID = kId, .Commander_Quality = 2, .Commander_LV = 4};
  const WinningRateCommander commander{Row(&guide)};
  EXPECT_EQ(commander.SkillName, "skill 3");
  ASSERT_EQ(commander.PropertyDatas.size(), 1u);
  EXPECT_EQ(commander.PropertyDatas[0].Name, "skill 4");
}

TEST_F(Crew, BooksLeadACommanderToTheLastLevelThoughItAsksForNothing) {
  for (const int level : {1001, 1002, 1003})
    SetMetaData(StdMemberLevel{.member_level = level, .commanderexp = level < 1003 ? 100 : 0});
  SetMetaData(StdItem_Stuff{.id = kId, .item_to_xxx_param1 = 50});
  // From 1001 with 10 gathered, 90 + 100 = 190 are missing up to 1003. At 50 a book that is 3.8,
  // rounded up to 4.
  EXPECT_EQ(Commander::GetMaxUsedExpItemCount(kId, {.level = 1001, .level_exp = 10}), 4);
  // The member's own limit lies far above the last level that has a row, so the table is what ends
  // the growth.
  SetMetaData(StdMemberProp{.memberid = kId, .max_level = 2000});
  EXPECT_FALSE(Commander::GrowthOf({.std_id = kId, .level = 1002}).IsFull());
  EXPECT_TRUE(Commander::GrowthOf({.std_id = kId, .level = 1003}).IsFull()) << "there is no further one";
}

// The empty second slot ends the items, so the one in the third is not asked for. Rates are in
// hundredths of a percent: 3000 + 3 × 500 = 4500 gives 45, and MaxRate stops it at 60. Ten million
// failures times 500 exceed 32 bits and must still end at that limit.
TEST_F(Crew, AMarshalsStepTakesItemsUpToTheFirstGapAndEachFailureHelps) {
  constexpr std::uint32_t kBefore = 10;   // stage
  SetMetaData(StdMemberProp{.memberid = kId, .max_stage = kBefore + 1});
  SetMetaData(StdMemberRank{.member_rank = kBefore + 2, .rank_formula = 1});
  SetMetaData(StdMemberMarshalStage{.id = kId,
                                    .GrandUpItem1 = 5,
                                    .GrandUpNum1 = 2,
                                    .GrandUpItem3 = 6,
                                    .GrandUpNum3 = 1,
                                    .BeginRate = 3000,
                                    .UpRate = 500,
                                    .MaxRate = 6000});
  for (const auto& [failures, rate] : {std::pair(0, 30.f), {3, 45.f}, {6, 60.f}, {10'000'000, 60.f}}) {
    const MarshalPromotion step({.std_id = kId, .stage = kBefore, .fail_cnt = std::uint32_t(failures)});
    ASSERT_EQ(step.Items().size(), 1u);
    EXPECT_EQ(step.Rate(), rate) << failures;
  }
}

TEST(Growth, LevelsAskForTheirExperienceOneByOne) {
  // Leaving level 3 takes 300, of which 50 are there, and leaving level 4 takes 400, so 650 lead
  // to the highest level. Experience gained beyond that is kept: 1000 leaves 350 at level 5.
  const Growth start{.level = 3, .exp = 50, .highest = 5, .need = [](int level) { return level * 100; }};
  const struct {
    int gained, level, exp;
  } cases[] = {{0, 3, 50}, {249, 3, 299}, {250, 4, 0}, {649, 4, 399}, {650, 5, 0}, {1000, 5, 350}};
  for (const auto& [gained, level, exp] : cases) {
    const Growth then = start.After(gained);
    EXPECT_EQ(std::pair(then.level, int(then.exp)), std::pair(level, exp)) << gained;
  }
  EXPECT_EQ(start.ToHighest(), 650);
  // Pieces of 100 are rounded up, since six would leave 50 missing. A piece worth 0 never helps,
  // and the answer 0 avoids a division by zero.
  EXPECT_EQ(start.MostUseful(100), 7);
  EXPECT_EQ(start.MostUseful(0), 0);
}
