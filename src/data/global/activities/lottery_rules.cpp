// What draws cost, and which rewards they lead to.
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCoreDiscount.h"
#include "tables/StdLotteryCorePool.h"
#include "tables/StdLotteryCoreShow.h"
#include "tables/StdLotteryCoreStage.h"
#include "tables/StdLotteryCoreStageGlobal.h"
#include "tables/StdLotteryShop.h"
using namespace PROTO_LOTTERY_CORE;

Row<StdLotteryCore> GlobalDatas::GetStdLotteryCoreGlobel(const PROTO_ACTIVITY::TActivity& activity) {
  return FirstRow(&StdLotteryCore::LotteryActivity, activity.id);
}
List<Row<StdLotteryCoreShow>> GlobalDatas::GetStdLotteryCoreShow(const Row<StdLotteryCore>& lottery) {
  return RowsWhere(&StdLotteryCoreShow::LibId, lottery->ShowLibID);
}
List<Row<StdLotteryCoreShow>> GlobalDatas::GetStdLotteryCoreShowMain(const Row<StdLotteryCore>& lottery) {
  return RowsWhere<StdLotteryCoreShow>([&](auto& row) { return row.LibId == lottery->ShowLibID && row.IsMain > 0; });
}
List<Row<StdLotteryCorePool>> GlobalDatas::GetStdLotteryCorePool(int id) {
  return RowsWhere(&StdLotteryCorePool::LotteryLib, id);
}
List<Row<StdLotteryCorePool>> GlobalDatas::GetStdLotteryCorePool(const Row<StdLotteryCore>& lottery) {
  return GetStdLotteryCorePool(lottery->Id);
}

// Prices change with the number of the draw: the highest tier that it reaches, and that has a price, counts.
int GlobalDatas::GetStdIndexConsume(const Row<StdLotteryCoreConsume>& consume, int drawn, const std::string& price) {
  const List<int> firstDraws = GetPropertyList<int>(consume, "LotteryConsume");
  for (int tier = int(firstDraws.size()); tier > 0; --tier) {
    const int first = firstDraws[tier - 1];
    if (first > 0 && drawn + 1 >= first && NumberedColumn(consume, price, tier) > 0) return tier;
  }
  return 1;
}

static LotteryPrice InItems(const Row<StdLotteryCoreConsume>& consume, int drawn) {
  const int tier = GetStdIndexConsume(consume, drawn, "ConsumeItemID");
  return {.consumeItemID = NumberedColumn(consume, "ConsumeItemID", tier),
          .consumeCount = NumberedColumn(consume, "ConsumeItemCnt", tier)};
}
// The first voucher that the player holds makes it cheaper: 8 asks for 80 %.
static void Discount(LotteryPrice& price, int discountId) {
  const auto discount = GetMetaData<StdLotteryCoreDiscount>(discountId);
  if (!discount) return;
  for (const int id : GetPropertyList<int>(discount, "discount_item")) {
    const auto voucher =
        id > 0 && GameUtil::GetCurrencyOrItemNum(id) > 0 ? GetMetaData<StdItem_Stuff>(id) : Row<StdItem_Stuff>();
    if (!voucher) continue;
    price.discountItem = id;
    price.consumeCount = voucher->item_to_xxx_param1 * price.consumeCount / 10;
    return;
  }
}
static LotteryPrice InMoney(const Row<StdLotteryCoreConsume>& consume, int drawn) {
  const int tier = GetStdIndexConsume(consume, drawn, "ConsumeMoneyType");
  LotteryPrice price{.consumeMoneyID = NumberedColumn(consume, "ConsumeMoneyType", tier),
                     .consumeCount = NumberedColumn(consume, "ConsumeMoneyCnt", tier)};
  price.consumeItemID = GameUtil::GetCurrencyItemID(price.consumeMoneyID);
  if (price.consumeMoneyID > 0 && consume->DiscountItem > 0) Discount(price, consume->DiscountItem);
  return price;
}

LotteryPrice GlobalDatas::GetLotteryCoreConsumeData(const Row<StdLotteryCore>& lottery,
                                                    const Row<StdLotteryCoreConsume>& consume, ELotteryWay way) {
  enum { Money = 1, Items, ItemsElseMoney };
  const int drawn = Datas<LotteryCore>().GetLotteryDrawWayCount(lottery->Id, way);
  if (consume->ConsumeType == Money) return InMoney(consume, drawn);
  const LotteryPrice items = InItems(consume, drawn);
  const bool canPay = GameUtil::GetCurrencyOrItemNum(items.consumeItemID) >= items.consumeCount;
  return consume->ConsumeType == ItemsElseMoney && !canPay ? InMoney(consume, drawn) : items;
}
LotteryPrice GlobalDatas::GetLotteryCoreConsumeData(const Row<StdLotteryCore>& lottery,
                                                    const Row<StdLotteryCoreConsume>& consume, bool isSingle) {
  return GetLotteryCoreConsumeData(lottery, consume, isSingle ? ELotteryWay_sigle : ELotteryWay_ten);
}

template <class T>
static int StageState(int stageId, int index, int drawn) {
  const auto stages = GetMetaData<T>(stageId);
  return stages && drawn >= NumberedColumn(stages, "StageCnt", index + 1) ? LotteryStage_CanTake : LotteryStage_NotMet;
}
int GlobalDatas::GetLottoryStageRewardState(const Row<StdLotteryCore>& lottery, const Ref<TLotteryInfo>& info,
                                            int index) {
  if (info && info->StageGotAward.Contains(index)) return LotteryStage_Taken;
  const auto counts = GetLotteryDrawCntInfo(info);
  return StageState<StdLotteryCoreStage>(lottery->StageAwardLib, index, counts ? counts->StageCnt : 0);
}
int GlobalDatas::GetLottoryStageGlobalRewardState(const Row<StdLotteryCore>& lottery, int index) {
  const auto& core = Datas<LotteryCore>();
  if (core.IsGlobalStageTaken(lottery->Id, index)) return LotteryStage_Taken;
  return StageState<StdLotteryCoreStageGlobal>(lottery->GlobalStageAwardLib, index,
                                               core.GetLotteryGlobalCount(lottery->Id));
}

template <class T>
static bool AnyStageWaits(const Row<T>& stages, auto stateOf) {
  const List<int> rewards = stages ? GetPropertyList<int>(stages, "StageLib") : List<int>();
  for (std::size_t i = 0; i < rewards.size(); ++i)
    if (rewards[i] > 0 && stateOf(int(i)) == LotteryStage_CanTake) return true;
  return false;
}
bool GlobalDatas::IsShowLotteryCoreStageRedPoint(const PROTO_ACTIVITY::TActivity& activity) {
  const auto lottery = GetStdLotteryCoreGlobel(activity);
  return lottery && AnyStageWaits(GetMetaData<StdLotteryCoreStage>(lottery->StageAwardLib), [&](int index) {
           return GetLottoryStageRewardState(lottery, Datas<LotteryCore>().GetLotteryInfo(lottery->Id), index);
         });
}
bool GlobalDatas::IsShowLotteryCoreStageGlobalRedPoint(const PROTO_ACTIVITY::TActivity& activity) {
  const auto lottery = GetStdLotteryCoreGlobel(activity);
  return lottery && AnyStageWaits(GetMetaData<StdLotteryCoreStageGlobal>(lottery->GlobalStageAwardLib),
                                  [&](int index) { return GetLottoryStageGlobalRewardState(lottery, index); });
}

static bool IsFree(const Row<StdLotteryCore>& lottery, int consumeId, bool isSingle) {
  const auto consume = consumeId > 0 ? GetMetaData<StdLotteryCoreConsume>(consumeId) : Row<StdLotteryCoreConsume>();
  return consume && GetLotteryCoreConsumeData(lottery, consume, isSingle).consumeCount == 0;
}
static bool HasFreeDraw(const Row<StdLotteryCore>& lottery) {
  return IsFree(lottery, lottery->LotteryStyleID1, true) || IsFree(lottery, lottery->LotteryStyleID2, false);
}
bool GlobalDatas::IsShowLotteryCoreRedPoint(const PROTO_ACTIVITY::TActivity& activity) {
  const auto lottery = GetStdLotteryCoreGlobel(activity);
  return lottery && (IsShowLotteryCoreStageRedPoint(activity) || IsShowLotteryCoreStageGlobalRedPoint(activity) ||
                     HasFreeDraw(lottery));
}
bool GlobalDatas::HasFreeMilitarySupplies() {
  for (auto [id, shop] : GetMetaDataMap<StdLotteryShop>())
    for (const int page : GetPropertyList<int>(shop, "LotteryShopPage")) {
      const auto lottery = page > 0 ? GetMetaData<StdLotteryCore>(page, false) : Row<StdLotteryCore>();
      const auto activity =
          lottery ? Datas<Activities>().GetActivityEntryByActivityId(lottery->LotteryActivity) : nullptr;
      if (activity && IsActivityOpen(*activity) && HasFreeDraw(lottery)) return true;
    }
  return false;
}
bool GlobalDatas::SmallGameFishingRedPoint(int activityId) {
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(activityId);
  return activity && IsShowLotteryCoreRedPoint(*activity);
}
