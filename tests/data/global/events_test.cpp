// Carnivals, draws, the career and the handbook: what counts as reached, and what it costs.
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/draw_price.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/activities/navigation.h"
#include "data/global/career/career.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/guides/handbook.h"
#include "data/global/items/storage.h"
#include "data/global/player/feature_unlocks.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_MANUAL.h"
#include "messages/PROTO_MYCAREER.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCoreDiscount.h"
#include "tables/StdManual.h"
#include "tables/StdTaskManage.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/state.h"

using Events = State;

TEST_F(Events, AClosedFeatureIsHidden) {
  EXPECT_TRUE(FunctionPreviewHelper::GetIsFunctionVisible(kId));
  // A feature is visible until an entry names it. kId stands between two other parts of the
  // Prompt, so comparing the whole text with the id would miss it.
  Datas<Activities>().AddActivityEntry(1, PROTO_ACTIVITY::TActivity{.type = 99999, .Prompt = Format("x;{0};7", kId)});
  EXPECT_FALSE(FunctionPreviewHelper::GetIsFunctionVisible(kId));
}

TEST_F(Events, ACarnivalShowsTheRewardsThatWereJustTaken) {
  using namespace PROTO_CARNIVAL_PARTY;
  SetMetaData(StdInvitation{.ID = kId, .awardGroup = kId});
  // Levels 1 and 3 give item kId + 1, level 2 gives kId, and the count equals the level, so a text
  // like "1x3" points to one level only.
  for (int level : {1, 2, 3})
    SetMetaData(StdInvitationAward{
        .ID = kId + level, .awardGroup = kId, .level = level, .item = kId + level % 2, .itemNum = level});
  const auto state = [](std::uint32_t level, std::initializer_list<ERewardStatus> statuses) {
    TInvitation invitation{.InvitationId = kId, .IsOpen = true};
    for (const ERewardStatus status : statuses)
      invitation.RewardList.push_back(
          Reward{.Level = std::uint32_t(invitation.RewardList.size()) + 1, .Status = status});
    return TSM_INVITATION{
        .InvitationGroups = {TInvitationGroup{.Level = level, .Invitations = {invitation}, .GroupID = 5}}};
  };
  auto& carnival = Datas<Carnival>();
  const auto itemsOf = [](const CarnivalNews& news) {
    std::string text;
    for (const auto& item : ItemsOf(news.taken)) text += Format("{0}x{1} ", item.itemid - kId, item.itemNum);
    return text;
  };
  // What was just taken is the difference to the state held before, so a state with nothing taken
  // has to come first.
  carnival.SetCarnivalInfo(state(2, {EComplete, EComplete}));
  // Levels 1 and 2 went from EComplete to EGetaward; level 3 is new but only EComplete, so it
  // stays out.
  EXPECT_EQ(itemsOf(carnival.SetCarnivalInfo(state(3, {EGetaward, EGetaward, EComplete}))), "1x1 0x2 ");
  // The level before the change, 2, and not the 3 just set; 5 is the GroupID.
  EXPECT_EQ(carnival.GetLastCarnivalLevel(5), 2);
  EXPECT_EQ(itemsOf(carnival.SetCarnivalInfo(state(3, {EGetaward, EGetaward, EGetaward}))), "1x3 ");
  // The direct calls raised the level from 2 to 3 without a toast; it is the message's handler
  // that announces the step to 4.
  Receive(SM_INVITATION, state(4, {}));
  EXPECT_EQ(Toasts().size(), 1u);   // the new level
}

TEST_F(Events, ADrawsPriceRisesByTiersAndFallsByVoucher) {
  using namespace PROTO_LOTTERY_CORE;
  SetMetaData(StdItem_Stuff{.id = kId, .item_to_xxx_param1 = 5});
  SetMetaData(StdLotteryCoreDiscount{.ID = kId, .discount_item1 = kId});
  StdLotteryCoreConsume tiers{.Id = kId, .ConsumeType = 1, .ShowDisCount = 100, .LotteryConsume1 = 1};
  tiers.ConsumeMoneyType1 = 2;
  tiers.ConsumeMoneyCnt1 = 100;
  tiers.LotteryConsume2 = 3;
  tiers.ConsumeMoneyType2 = 2;
  tiers.ConsumeMoneyCnt2 = 200;
  tiers.LotteryConsume3 = 5;   // without a price: the tier before goes on
  tiers.DiscountItem = kId;
  const StdLotteryCore lottery{.Id = kId};
  const auto price = [&](std::uint32_t drawn, DrawRule rule = DrawRule::Plain) {
    Datas<LotteryCore>().UpdataSingleLotteryCoreInfo(
        {.LotteryInfo = TLotteryInfo{
             .StdLotteryCorelID = kId,
             .AccumulativeCnt =
                 TAccumulativeCnt{.LotteryCnt = {TLotteryCnt{.LotteryWay = ELotteryWay_sigle, .LotteryCnt = drawn}}}}});
    return DrawPrice(lottery, Row(&tiers), ELotteryWay_sigle, rule).parts[0].count;
  };
  // The next draw is priced: with 1 drawn the second still costs 100, with 2 drawn the third
  // enters the tier from 3 on and costs 200. With 9 drawn the tier from 5 on is reached, but it
  // has no price and 200 stays.
  for (auto [drawn, cost] : {std::pair(0u, 100), {1u, 100}, {2u, 200}, {9u, 200}})
    EXPECT_EQ(price(drawn), cost) << drawn;
  // A gap now parts the priced tiers. The plain rule steps over it to the 300; the Office rule
  // stops there and keeps the 200.
  tiers.LotteryConsume3 = 0;
  tiers.LotteryConsume4 = 5;
  tiers.ConsumeMoneyType4 = 2;
  tiers.ConsumeMoneyCnt4 = 300;
  EXPECT_EQ(price(9), 300);
  EXPECT_EQ(price(9, DrawRule::Office), 200) << "there the tiers end at a gap";
  Datas<Storage>().AddStorageItem(PROTO_ITEM::TCltItemInfo{.ItemID = 1, .StdItemId = kId, .Count = 1});
  EXPECT_EQ(price(2), 100);
}

TEST_F(Events, AStageOfTheCareerIsPassedWhenALaterOneIsOpen) {
  using namespace PROTO_MYCAREER;
  SetLocalTexts({{"ID_PveCarrer_LevelUnLockTip", "{0} is open"}});
  for (int i : {1, 2, 3})
    SetMetaData(StdCampaignCheckPoint{.id = kId + i,
                                      .serialNumber = kId,
                                      .checkPoint = i,
                                      .name = {Format("Reef {0}", i)},
                                      .difficultyLevel = 2,
                                      .type = 1});
  auto& career = Datas<Career>();
  const auto states = [&] {
    std::string text;
    for (int i : {1, 2, 3})
      text += career.IsCarrerMapPassed(kId + i) ? "passed " : career.IsCarrerAreanUnLock(kId + i) ? "open " : "locked ";
    return text;
  };
  EXPECT_EQ(states(), "locked locked locked ");
  Receive(SCM_MYCAREER_CUSTOMS,
          {.customs_info = {TCustoms{.customs_id = kId + 1, .isfirstpass = 1}, TCustoms{.customs_id = kId + 2}}});
  EXPECT_EQ(states(), "passed open locked ");
  // Of the open stages of that area and difficulty it is the furthest one, not the first.
  EXPECT_EQ(career.GetNearUnLockPoint(kId, 2)->id, kId + 2);
  career.PopAllPveCarrerAction();
  EXPECT_EQ(Toasts(), (List<std::string>{"Reef 1 is open", "Reef 2 is open"}));

  // Difficulty 0 does not narrow the search: it finds the mark of stages whose difficultyLevel is
  // 2, and further down it finds none once 2 is cleared.
  EXPECT_TRUE(career.GetUnLockRedPointByArean(kId, 0));
  // The marks belong to the player: the other one sees none, and they are back after the first
  // player's login. Career is asked for anew after each Login instead of through the reference
  // taken before.
  Login("other");
  EXPECT_FALSE(Datas<Career>().GetUnLockRedPointByArean(kId, 0));
  Login();
  EXPECT_TRUE(Datas<Career>().GetUnLockRedPointByArean(kId, 2));
  Datas<Career>().ClearLockRedPoint(kId, 2);
  EXPECT_FALSE(Datas<Career>().GetUnLockRedPointByArean(kId, 0));
}

TEST_F(Events, TheHandbookKnowsEarlierSectionsAsFinished) {
  using namespace PROTO_MANUAL;
  for (int i : {1, 2, 3})
    SetMetaData(StdManual{.ManualID = kId + i, .catalog_id = kId, .chapter_id = 1, .section_id = i});
  SetMetaData(StdTaskManage{.protoID = kId, .ConditionP1 = 5});
  auto& book = Datas<Handbook>();
  const TTask task{.taskid = "t", .taskstdid = kId, .progress = 3};
  // The same full message twice must replace what is held, or the award would be counted twice.
  for (int twice = 0; twice < 2; ++twice)
    book.SetManualInfo({.manualstdid = kId + 2, .tasklist = {task}, .awardlist = {TAward{.stdmanualid = kId + 1}}});
  EXPECT_EQ(book.mManualAwardStatus.size(), 1u);
  const auto finished = [&] {
    std::string text;
    for (int section : {1, 2, 3}) text += book.IsManualCatalogChapterFinished(kId, 1, section) ? "+" : "-";
    return text;
  };
  // kId + 2 is the current section, so section 1 lies behind it. The task stands at 3 of 5, so
  // section 2 is still open.
  EXPECT_EQ(finished(), "+--");
  // With 5 of 5 and status 1 the task is done, which closes section 2 without another full
  // message.
  book.UpdateManualTask({.tasklist = {TTask{.taskid = "t", .taskstdid = kId, .progress = 5, .status = 1}}});
  EXPECT_EQ(finished(), "++-");
  EXPECT_TRUE(book.IsManualTaskFinishEffect(kId));
}

TEST_F(Events, AFestivalsScreenNeedsntNameEverything) {
  const auto screen = ReadActivityNavigation(
      R"({"ThemeID": 3, "ActivityJumpTo": null, "ButtonList": [{"ActivityID": 7, "ButtonPos": {"x": -2.5, "z": 4}, "FunctionResources": ["a"]}, {}]})");
  ASSERT_EQ(screen.ButtonList.size(), 2u);
  // The y that is missing between x and z becomes 0 and does not shift the others.
  EXPECT_EQ(screen.ButtonList[0].ButtonPos, glm::vec3(-2.5f, 0, 4));
  EXPECT_EQ(screen.ButtonList[0].FunctionResources, List<std::string>{"a"});
  EXPECT_EQ(screen.ThemeName, "");
  EXPECT_EQ(screen.ActivityJumpTo, "107_15");   // its shops are where they always are
}
