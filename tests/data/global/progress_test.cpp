// Goods of the trading market, growing ships, the port's tasks, and turns in e-sports.
#include <nlohmann/json.hpp>

#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/market/BourseGoodsInfo.h"
#include "data/global/market/bourse.h"
#include "data/global/port/building_tasks.h"
#include "data/global/ships/warship_increase.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdShipIncrease.h"
#include "tables/StdShipIncreaseReachable.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/state.h"

using Progress = State;

TEST_F(Progress, AListingBringsTheWeaponItself) {
  SetMetaData(StdItem_Stuff{.id = kId, .item_type = 3});
  // The fields come in mixed forms: the id as a number, the price as text and the end of the sale
  // as null. Reading a listing has to cope with all three.
  const auto listing = [](const char* data) {
    return BourseGoodsInfo(nlohmann::json{
        {"goods", {{{"goodsid_app", 12}, {"goods_price", "30"}, {"goods_num", 2}, {"sell_end_time", nullptr}}}},
        {"item", {{"item_data", data}, {"item_stdid", ToText(kId)}}}});
  };
  const BourseGoodsInfo goods = listing("CAUQBw==");
  // GoodsPrice is the price of the whole listing: 30 for one times 2 pieces gives 60, kept as
  // text.
  EXPECT_EQ(goods.GooodsId + " for " + goods.GoodsPrice, "12 for 60");
  // The result needs a name, because TryGet hands out a pointer into it that must stay valid for
  // the checks below.
  const Any thing = goods.DeSerializerItemData();
  const auto* weapon = thing.TryGet<Ref<PROTO_WEAPON::TWeaponData>>();
  ASSERT_TRUE(weapon);
  EXPECT_EQ((*weapon)->WeaponID, 5u);
  // Damaged data must give no weapon at all, not one that is half filled. The second text is the
  // good one from above without its closing padding.
  for (const char* damaged : {"", "CAUQBw", "CA==", "?"})
    EXPECT_FALSE(listing(damaged).DeSerializerItemData().TryGet<Ref<PROTO_WEAPON::TWeaponData>>()) << damaged;
}

TEST_F(Progress, EachTabOfTheMarketHasItsGoods) {
  auto& market = Datas<Bourse>();
  const auto goods = [](const char* number, int units) {
    BourseGoodsInfo info;
    info.GooodsId = number;
    info.GoodsNum = units;
    return New<BourseGoodsInfo>(info);
  };
  // Each tab is given the same number twice. The second listing takes the place of the first: one
  // entry remains with 2 units, neither two entries nor a sum of 3.
  for (const BourseSubUIType tab : {BourseSubUIType::Buy, BourseSubUIType::Interest, BourseSubUIType::Sell})
    for (int units : {1, 2}) market.BourseGoodsInfoAppend(goods("a", units), tab);
  ASSERT_EQ(market.BourseGoodsInfoList.size(), 1u);
  EXPECT_EQ(market.BourseGoodsInfoList.ByGoodsNo("a")->GoodsNum, 2u);
  market.BourseGoodsInfoClear(BourseSubUIType::Notice);   // shares the list of what is for sale
  // The goods of interest outlast this call: their list still has its one entry afterwards.
  market.BourseGoodsInfoClear(BourseSubUIType::Interest);
  EXPECT_TRUE(market.BourseGoodsInfoList.empty());
  EXPECT_EQ(market.BourseInterestGoodsInfoList.size(), 1u);
}

TEST_F(Progress, AShipGainsUpToALimitOnItsWayThroughTheLayers) {
  using namespace PROTO_WARSHIP_INCREASE;
  SetMetaData(StdWarship{.id = kId, .ShipIncreaseID = kId});
  // The ship leads to this row through ShipIncreaseID. MaxNum1 is the limit for the property in
  // PropID1, so property 4 can't go above 10.
  SetMetaData(StdShipIncrease{.Id = kId, .PropID1 = 4, .MaxNum1 = 10, .RandomID = 800'000});
  // The ids are built from RandomID, layer and index: 800'000 * 1000 + 1 * 100 + 1 is the first
  // node of layer 1, and the row leads from there to 800'000'202, node 2 of layer 2.
  SetMetaData(StdShipIncreaseReachable{.Id = 800'000'101, .X = 1, .Y = 1, .Reachable1 = 800'000'202});
  const auto node = [](std::uint32_t index) {
    return TIncreasePropIdx{.IncreaseProp = {TIncreaseProp{.PropID = 4, .PropValue = 7}}, .Index = index};
  };
  auto& increases = Datas<WarshipIncrease>();
  increases.WarshipIncreaseInfos[kId] =
      TSM_WARSHIP_INCREASE_INFO{.IncreaseLayer = {TIncreaseLayer{.LayerID = 1, .LayerProp = {node(1)}},
                                                  TIncreaseLayer{.LayerID = 2, .LayerProp = {node(1), node(2)}}}};
  // Property 4 starts without a value, so what is read at the end comes from the two successes
  // alone.
  increases.SetWarshipIncreaseProperty(kId, {.IncreaseProp = {TIncreaseProp{.PropID = 4}}});
  // This success adds 7 and makes the node the ship's present place, from which the next ones are
  // judged. Of layer 2 only node 2 can be reached, though node 1 is there as well.
  increases.SetWarshipIncrease(kId, {.LayerID = 1, .Index = 1, .IsSuccess = true});
  EXPECT_FALSE(increases.IsWarshipIncreseMapNodeCanReachable(kId, 2, 1));
  EXPECT_TRUE(increases.IsWarshipIncreseMapNodeCanReachable(kId, 2, 2));
  EXPECT_FALSE(increases.IsIncreaseFinish(kId));
  EXPECT_FALSE(increases.IncresaeItemStage(kId)) << "7 of 10 in the first of her four places";
  // The second node would bring the sum to 7 + 7 = 14, but it stops at the limit of 10. This was
  // also the last layer, so the ship is finished.
  increases.SetWarshipIncrease(kId, {.LayerID = 2, .Index = 2, .IsSuccess = true});
  EXPECT_EQ(increases.GetWarshipIncreasePropertyByPropId(kId, 4)->PropValue, 10);
  EXPECT_EQ(increases.GetCurIncreasePropByPropId(kId, 4)->PropValue, 10);
  EXPECT_TRUE(increases.IsIncreaseFinish(kId));
}

TEST_F(Progress, TheMainLineStandsAtItsFirstTaskThatIsntOver) {
  using namespace PROTO_TASKMANAGE;
  auto& tasks = Datas<BuildingTaskData>();
  // Tasks stay in the list from one call to the next, and the present task is chosen anew after
  // each. The text gives its number, with "!" when the red point is on.
  const auto add = [&](int id, int status) {
    const Ref<BuildingTaskDataJH> group = BuildingTaskDataJH{};
    group->MianTasks->SetTTaskData(
        PROTO_NAVALPORT_TASK::TTask{.taskstdid = std::uint32_t(kId + id), .status = std::uint32_t(status)});
    tasks.ZhuXianTaskList[kId + id] = group;
    tasks.AutoSetNowZhuXianTask();
    tasks.UpdateRedPointState();
    return Format("{0}{1}", tasks.NowZhuXianTask->MianTasks->TTaskData()->taskstdid - kId,
                  tasks.GetTaskRedPoint() ? "!" : "");
  };
  // Its award has been fetched, so this task is over, but with no other to go to the line stays on
  // it, without a red point.
  EXPECT_EQ(add(1, ETaskStatus_getaward), "1");
  // Task 2 is complete with its award still to be fetched, which lights the red point. It also
  // holds the line: the running task 3 doesn't take over.
  EXPECT_EQ(add(2, ETaskStatus_complete), "2!");
  EXPECT_EQ(add(3, ETaskStatus_runing), "2!");
}

TEST_F(Progress, ATurnInEsportsTellsWhoActsForWhom) {
  using namespace PROTO_SOCIAL_ESPORTS;
  auto& rooms = Datas<EsportsRooms>();
  rooms.SetEsprotRoomInfo(stESports{.ES_Base = stESportsBase{}, .ESCamps = {stESCamp{.ESCampID = 1}}});
  for (std::uint32_t pos : {1, 2, 3})
    rooms.AddEsportRoomMember(
        stESMember{.Role = stRole{.RoleID = pos == 1 ? "me" : ToText(pos)}, .CampID = ESportsCamp_Red, .CampPos = pos});
  auto& turns = Datas<EsportsBanPick>();
  // Each call adds one more turn, numbered from 1. The text marks who of the three acts in it,
  // followed by how many members GetLastEsportsBpMember counts for camp 1.
  const auto acted = [&](std::uint32_t actor, List<std::uint32_t> targets) {
    const std::uint32_t turn = turns.EsportTurnInfo.size() + 1;
    turns.AddEsportBPInfo(
        {.BP_Turn = turn,
         .CampBP = {stCampBP{.operaterCampID = 1, .operaterCampPos = actor, .TargetPos_list = targets}}});
    std::string text;
    for (const char* role : {"me", "2", "3"}) text += turns.IsEsportsMemberBping(turn, role) ? "x" : "-";
    return text + Format("{0}", turns.GetLastEsportsBpMember(1).size());
  };
  // Place 0 stands for the whole camp, so all three members act.
  EXPECT_EQ(acted(0, {0}), "xxx1");
  // Only the one at operaterCampPos acts. Member 3 is a target here and isn't marked.
  EXPECT_EQ(acted(2, {2, 3}), "-x-2");
  // An empty list of targets doesn't mean nobody: the count is 3, while the list {0} above gave 1.
  EXPECT_EQ(acted(3, {}), "--x3");
}

TEST_F(Progress, AnEsportsRoomThatWasFoundGoesOnChanging) {
  using namespace PROTO_SOCIAL_ESPORTS;
  auto& rooms = Datas<EsportsRooms>();
  rooms.found = stESportsBase{.ESportsID = 7};
  // Room 8 comes second on purpose of the check: if its changes were taken, they would overwrite
  // those of room 7 and leave 8 members and map 80.
  for (std::uint32_t room : {7, 8}) {   // the other one isn't his
    rooms.UpdateEsportsRoomStatus({.ESportsID = room, .ES_Status = room == 7 ? ESportStatus_BP : ESportsStatus_Idle});
    rooms.UpdateEsportsRoomMemberCount({.ESportsID = room, .Member_Count = room});
    rooms.UpdateEsportsRoomMap({.ESportsID = room, .MapID = 10 * room});
  }
  EXPECT_EQ(rooms.found->ES_Status, ESportStatus_BP);
  EXPECT_EQ(rooms.found->ReadyCount_now, 7u);
  EXPECT_EQ(rooms.found->ES_MapStdid, 70u);
}

TEST_F(Progress, WhoAsksAgainForAShipStandsThereOnce) {
  auto& turns = Datas<EsportsBanPick>();
  // All requests go to the same member, so it is the sender who tells them apart. The repeated one
  // from "2" adds nothing, and the one from "3" makes two.
  for (int i = 0; i < 2; ++i) turns.AddEsportsSwapShip({.From_Member_Roleid = "2", .To_Member_Roleid = "me"});
  turns.AddEsportsSwapShip({.From_Member_Roleid = "3", .To_Member_Roleid = "me"});
  EXPECT_EQ(turns.GetEsportsSwapShipList().size(), 2u);
}
