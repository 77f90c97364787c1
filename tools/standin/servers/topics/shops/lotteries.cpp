// Draws of all kinds: a price, prizes by their weights, a guarantee, and rewards for many draws.
#include "core/lookups/items.h"
#include "data/global/records.h"
#include "data/prices/draws.h"
#include "data/tables/queries.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_RECHARGE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCorePool.h"
#include "tables/StdLotteryCoreRecharge.h"
#include "tables/StdLotteryCoreStage.h"
#include "tables/StdLotteryCoreStageAward.h"
#include "tables/StdLotteryCoreStyle3.h"
#include "tables/StdLotteryCoreStyle5.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/shops/cards.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/topics/shops/shared_draws.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::lotteries {
using namespace PROTO_LOTTERY_CORE;
using namespace PROTO_ERROR;
using PROTO_LOTTERY_CORE::ELotteryWay;
using PROTO_LOTTERY_CORE::ELotteryWay_ten;
using PROTO_LOTTERY_CORE::TItemLimit;

// Answers the lottery messages from records kept in the room. A request goes through DrawPrizes,
// which checks the way, the limit and the voucher, works out the price and has it paid; GiveDraws
// then picks prizes through DrawPrize, hands them over and sends the result. Draws bought for
// money come to GiveDraws through OpenPaidChests, past those checks. Prices, guarantees, stage
// rewards and the limit all read the same counts, which GiveDraws and what it calls raise once a
// draw is paid. BeginAnew sends the stage rewards left over, then clears most of these records for
// a new round.
static TLotteryInfo& Info(Room& room, std::uint32_t lottery) {
  return FindOrAdd(room.Kept(SCM_LOTTERY_CORE_INFO).LotteryInfo, &TLotteryInfo::StdLotteryCorelID,
                   {.StdLotteryCorelID = lottery, .AccumulativeCnt = TAccumulativeCnt{}});
}
static void TellAll(Room& room) { room.Tell(SCM_LOTTERY_CORE_INFO); }
static void TellOne(Room& room, const TCSM_LOTTERY_CORE_SINGLE_INFO& ask) {
  room.Send(SCM_LOTTERY_CORE_SINGLE_INFO, {.LotteryInfo = Info(room, ask.StdLotteryCorelID)});
}
static void RefuseDraw(Room& room, std::uint32_t error) { room.Send(SCM_LOTTERY_CORE_ERROR, {.error = error}); }

// Returns a reference, so that GiveDraws can raise the count in place. DrawPrizes only reads it,
// but its reading, too, adds an entry for a way not met before.
static std::uint32_t& CountOf(TAccumulativeCnt& counts, ELotteryWay way) {
  for (const auto& one : counts.LotteryCnt)
    if (one->LotteryWay == way) return one->LotteryCnt;
  counts.LotteryCnt.push_back(TLotteryCnt{.LotteryWay = way});
  return counts.LotteryCnt.back()->LotteryCnt;
}

// The drawn count is of what came before this request. The lambda lets the rules ask how much of
// an item he holds. The voucher comes last, since it changes a price already worked out; 0 stands
// for no voucher.
static PricedDraw PriceOf(Room& room, const StdLotteryCore& lottery, const StdLotteryCoreConsume& row, int drawn,
                          std::uint32_t voucher) {
  const DrawRule rule = DrawRuleOf(lottery);
  const auto held = [&](int item) { return int(HeldOf(room, std::uint32_t(item))); };
  PricedDraw price = PriceOfLottery(row, rule, drawn, bool(CardOfType(room, std::uint32_t(row.CardID))), held);
  UseVoucher(price, int(voucher), rule);
  return price;
}
static Bill BillFor(const PricedDraw& price) {
  Bill bill;
  // A part without a currency is an item. Adding up, not setting, matters when two parts name the
  // same one: 100 and 50 of one currency make a bill of 150.
  for (const auto& part : price.parts)
    (part.currency ? bill.money[std::uint32_t(part.currency)] : bill.items[std::uint32_t(part.itemId)]) +=
        std::uint32_t(part.count);
  // One voucher goes for the whole request, however many draws it has. It is added on top, so that
  // a part asking for the same item still counts.
  if (price.voucher) ++bill.items[price.voucher];
  return bill;
}

// Only with StyleTableType1 of 3 is LotteryWay1 an id of a Style3 row; with other types it isn't
// looked up there, and the result is 0.
static int Guarantee(const StdLotteryCore& lottery) {   // 0: none
  const auto rule = lottery.StyleTableType1 == 3 ? GetMetaData<StdLotteryCoreStyle3>(lottery.LotteryWay1)
                                                 : Row<StdLotteryCoreStyle3>();
  return rule ? rule->LoopCnt : 0;
}
// Of a season: a legend after so many draws, and its first ship after many more.
struct Pools {
  Row<StdLotteryCoreStyle5> rule;   // none: it has no such pools
  int first;
  // Both demands must hold at once. Begin has already counted the draw at hand: with num1 of 60,
  // the 60th draw since the last IsShow prize sees 60, which is no longer below 60, so only rows
  // with IsShow 1 fit. When the second pool is due as well, the row must also be the first ship.
  bool Fits(const StdLotteryCorePool& prize, TAccumulativeCnt& counts) const {
    return !rule || ((int(Count(counts, rule->poolid1)) < rule->num1 || prize.IsShow == 1) &&
                     (int(Count(counts, rule->poolid2)) < rule->num2 || prize.id == first));
  }
  // Must come before the pick, as Fits reads these counts. When no prize is found they stay
  // raised, and a prize that is due stays due.
  void Begin(TAccumulativeCnt& counts) const {
    if (rule) {
      ++Count(counts, rule->poolid1);
      ++Count(counts, rule->poolid2);
    }
  }
  // Each pool starts over by its own condition: the first ship with IsShow 1 clears both, another
  // prize with IsShow 1 only poolid1. A lucky prize clears a count just as a guaranteed one does.
  void End(const StdLotteryCorePool& prize, TAccumulativeCnt& counts) const {
    if (rule && prize.IsShow == 1) Count(counts, rule->poolid1) = 0;
    if (rule && prize.id == first) Count(counts, rule->poolid2) = 0;
  }
  static std::uint32_t& Count(TAccumulativeCnt& counts, int pool) {
    return FindOrAdd(counts.Style5Cnt, &TStyle5Cnt::PoolID, {.PoolID = std::uint32_t(pool)}).LotteryCnt;
  }
};
// The first ship is found by its id alone: lottery 12 has 12 * 100 + 1 = 1201. It relies on the
// pool table numbering its rows in this way.
static Pools PoolsOf(const StdLotteryCore& lottery) {
  constexpr int kPools = 5, kPrizes = 100;   // StyleTableType; so many ids a lottery
  return {lottery.StyleTableType1 == kPools ? GetMetaData<StdLotteryCoreStyle5>(lottery.LotteryWay1)
                                            : Row<StdLotteryCoreStyle5>(),
          lottery.Id * kPrizes + 1};
}
static bool IsGoodShip(const Row<StdLotteryCorePool>& prize) {
  constexpr int kFourStars = 4;
  // A prize whose item has no row in StdItem_Stuff counts as not good, rather than as an error.
  const auto item = FindMetaData<StdItem_Stuff>(prize->ItemID);
  return item && item->item_type == EItemType_Warship && item->item_quality >= kFourStars;
}
// Ten at once bring at least one good ship, where ships are drawn: the last draw sees to it.
static bool NeedsGoodShip(const StdLotteryCore& lottery, int draws, const List<Row<StdLotteryCorePool>>& prizes) {
  // Of ten draws, this holds before the last one, when nine prizes are there and none is a good
  // ship. If an earlier draw found nothing, the list is shorter and the last draw isn't narrowed.
  return draws >= 10 && int(prizes.size()) == draws - 1 && PoolsOf(lottery).rule && !AnyOf(prizes, IsGoodShip);
}
// Draws by weight among the rows that pass every condition, so the chances shift to those left
// when some are shut out. Returns an empty row if none passes; the caller must check for that.
static Row<StdLotteryCorePool> DrawPrize(const StdLotteryCore& lottery, TAccumulativeCnt& counts,
                                         const List<std::uint32_t>& won, bool isGoodShip) {
  // MustCnt rises only in lotteries that have a guarantee, as the first half stops the rest at 0.
  // With a LoopCnt of 10, nine draws without an IsShow prize bring it to 9, and the next makes it
  // 10 and is sure.
  const bool isSure = Guarantee(lottery) && int(++counts.MustCnt) >= Guarantee(lottery);
  const Pools pools = PoolsOf(lottery);
  pools.Begin(counts);
  const auto prize = Draw<StdLotteryCorePool>("Weight", [&](auto& row) {
    return row.LotteryLib == lottery.Id && (!isSure || row.IsShow == 1) && pools.Fits(row, counts) &&
           !won.Contains(std::uint32_t(row.id)) && (!isGoodShip || IsGoodShip(Row(&row)));
  });
  // Cleared by luck as well as by the guarantee. Without a prize it stays, so that the next draw
  // is sure, too.
  if (prize && prize->IsShow == 1) counts.MustCnt = 0;
  if (prize) pools.End(*prize, counts);
  return prize;
}
constexpr int kChests = 10;   // Type: their cards don't show what every draw brings besides
static bool ShowsPrizesItself(const StdLotteryCore& lottery) {   // its screen does, so that they aren't listed, too
  constexpr int kShips = 5;                                      // StyleTableType
  return lottery.Type == kChests || lottery.StyleTableType1 == kShips || lottery.IfGetData == 1 ||
         lottery.GlobalStageAwardLib > 0;
}
// A way that is neither single nor ten takes the third style. A style of 0 gives an empty row, by
// which DrawPrizes refuses.
static Row<StdLotteryCoreConsume> PriceRow(const StdLotteryCore& lottery, ELotteryWay way) {   // none: no such way
  const int row = way == ELotteryWay_sigle ? lottery.LotteryStyleID1
                  : way == ELotteryWay_ten ? lottery.LotteryStyleID2
                                           : lottery.LotteryStyleID3;
  return row ? GetMetaData<StdLotteryCoreConsume>(row) : Row<StdLotteryCoreConsume>();
}
// An item of 0 in the first answer means that it has nothing to offer, and only then is the
// commander rule asked. Callers read 0 in the result as: give the prize itself.
static Substitute InsteadOfPrize(Room& room, std::uint32_t item) {
  const Substitute other = InsteadOf(room, item);
  return other.item ? other : InsteadOfCommander(room, item);
}
// The way must have a price row, as it is read at once; its RecycleCnt is the number of draws.
static void GiveDraws(Room& room, const StdLotteryCore& lottery, ELotteryWay way) {   // that are paid
  using namespace PROTO_ITEM;
  const auto id = std::uint32_t(lottery.Id);
  const StdLotteryCoreConsume& consume = *PriceRow(lottery, way);
  TLotteryInfo& info = Info(room, id);
  TAccumulativeCnt& counts = *info.AccumulativeCnt;
  // Counts requests, not draws: a ten adds 1 here, but 10 to StageCnt and LotteryResCnt below.
  ++CountOf(counts, way);
  TSCM_LOTTERY_CORE_WAY answer{.LotteryWay = way};
  List<Row<StdLotteryCorePool>> prizes;
  auto& won = room.Kept(SCM_LOTTERY_CORE_GOT_REWARD, id);   // each of them comes once
  won.StdLotteryCorelID = id;
  for (int i = 0; i < consume.RecycleCnt; ++i)
    if (const auto prize =
            DrawPrize(lottery, counts, won.GotAllAward, NeedsGoodShip(lottery, consume.RecycleCnt, prizes))) {
      prizes.push_back(prize);
      // Noted inside the loop, so that the next draw of the same request can't bring this prize
      // again.
      if (lottery.IfGetData == 1) won.GotAllAward.push_back(std::uint32_t(prize->id));
    }
  counts.StageCnt += std::uint32_t(consume.RecycleCnt);
  counts.LotteryResCnt += std::uint32_t(consume.RecycleCnt);
  const EItemShowType show = ShowsPrizesItself(lottery) ? EShowType_NULL : EShowType_Box;
  room.Send(SM_ITEM_SHOW, {.is_start = true, .type = show});
  for (const auto& prize : prizes) {
    // Asked between the gifts, not for all prizes beforehand, so that what an earlier prize of
    // this request gave him can count already.
    const Substitute other = InsteadOfPrize(room, std::uint32_t(prize->ItemID));   // the page tells it
    if (other.item)
      answer.ConverData.push_back(
          TConverItem{.ID = std::uint32_t(prize->ItemID),
                      .ConverItem = {TItemLimit{.ItemStdID = other.item, .ItemCnt = other.count}},
                      .Index = std::uint32_t(answer.LotteryAward.size())});
    // Comes after the substitute is noted, since Index there is the length of this list so far:
    // the third prize gets 2, its place counted from 0.
    answer.LotteryAward.push_back(std::uint32_t(prize->id));
    Give(room, other.item ? other.item : std::uint32_t(prize->ItemID),
         other.item ? other.count : std::uint32_t(prize->ItemCnt));
  }
  Did(room, kDraws, std::uint32_t(consume.RecycleCnt));
  for (const int ranking : {lottery.RankType, lottery.RankType2})
    if (ranking) AddPoints(room, std::uint32_t(ranking), consume.RecycleCnt);
  // The extras belong to the price row, not to a prize, so they come once a request. Chests get
  // them after the answer, other lotteries within the show.
  const auto giveExtras = [&] { GiveAll(room, Row(&consume), "RebateItemID", "RebateItemCnt"); };
  if (lottery.Type != kChests) giveExtras();
  room.Send(SM_ITEM_SHOW, {.is_start = false, .type = show});
  NoteDraws(room, lottery, answer.LotteryAward);
  if (!won.GotAllAward.empty()) room.Send(SCM_LOTTERY_CORE_GOT_REWARD, won);
  // Filled in only now, so that the page gets the counts with these draws in them.
  answer.LotteryInfo = info;
  room.Send(SCM_LOTTERY_CORE_WAY, answer);
  if (lottery.Type == kChests) giveExtras();
  NameAfterShow(room);
  Did(room, Goal::SUPPLIES);
}

static void DrawPrizes(Room& room, const TCSM_LOTTERY_CORE_WAY& ask) {
  const auto lottery = GetMetaData<StdLotteryCore>(int(ask.StdLotteryCorelID));
  const auto consume = lottery ? PriceRow(*lottery, ask.LotteryWay) : Row<StdLotteryCoreConsume>();
  // Covers both an unknown lottery and a way it doesn't have; from here on both rows can be read.
  if (!consume) return RefuseDraw(room, eError_Currency_Lack);
  TAccumulativeCnt& counts = *Info(room, ask.StdLotteryCorelID).AccumulativeCnt;
  // Where all ways count together, the price follows the number of draws; elsewhere it follows the
  // number of requests made in this way.
  const auto drawn = CountsAllTogether(lottery->Id) ? counts.LotteryResCnt : CountOf(counts, ask.LotteryWay);
  // Refuses once the draws made have reached the limit: with 100, at 100 but not at 99. A limit of
  // 0 refuses from the start.
  if (int(counts.LotteryResCnt) >= lottery->LotteryLimitMax) return RefuseDraw(room, eError_Task_CannotGetReward);
  if (ask.DiscontItemId && !VouchersOf(*consume, DrawRuleOf(*lottery)).Contains(int(ask.DiscontItemId)))
    return RefuseDraw(room, eError_LotteryCore_DiscountItemUseInvalid);
  PricedDraw price = PriceOf(room, *lottery, *consume, int(drawn), ask.DiscontItemId);
  price.ReduceTo(int(SharedRebate(room, *lottery, ask.LotteryWay)));
  // Prizes come only if the bill was paid; RefuseDraw is handed over for PayBill to tell him of a
  // failure.
  if (PayBill(room, BillFor(price), RefuseDraw)) GiveDraws(room, *lottery, ask.LotteryWay);
}
// Goes from the product to its lottery row. A product without one is passed over without an
// answer; a type other than 1 counts as ten.
static void OpenPaidChests(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  const auto row = FirstRow(&StdLotteryCoreRecharge::Recharge, int(product.Type_ID));
  const auto lottery = row ? GetMetaData<StdLotteryCore>(row->StdLotteryCoreStdID) : Row<StdLotteryCore>();
  if (lottery) GiveDraws(room, *lottery, row->type == 1 ? ELotteryWay_sigle : ELotteryWay_ten);
}
const Paid kPaidChests{OpenPaidChests};

static void GiveStage(Room& room, const TCSM_LOTTERY_CORE_GET_STAGE_AWARD& ask) {
  TLotteryInfo& info = Info(room, ask.StdLotteryCorelID);
  const auto lottery = GetMetaData<StdLotteryCore>(int(ask.StdLotteryCorelID));
  const auto stages = lottery ? GetMetaData<StdLotteryCoreStage>(lottery->StageAwardLib) : Row<StdLotteryCoreStage>();
  // StageIdx counts from 0, the columns from 1: index 2 reads StageCnt3 and StageLib3. An unknown
  // lottery, or one without stages, ends with a count of 0 and is refused below.
  const int step = int(ask.StageIdx) + 1, count = stages ? NumberedColumn(stages, "StageCnt", step) : 0;
  if (count < 1 || int(info.AccumulativeCnt->StageCnt) < count || info.StageGotAward.Contains(ask.StageIdx))
    return RefuseDraw(room, eError_Task_CannotGetReward);
  info.StageGotAward.push_back(ask.StageIdx);
  GiveAll(room, GetMetaData<StdLotteryCoreStageAward>(NumberedColumn(stages, "StageLib", step)), "StageAwardItem",
          "StageAwardCnt");
  room.Send(SCM_LOTTERY_CORE_STAGE_AWARD_UPDATE,
            {.StdLotteryCorelID = ask.StdLotteryCorelID, .StageGotAward = ask.StageIdx});
}

static PlacePrizes StagesLeft(const StdLotteryCore& lottery, const TLotteryInfo& info) {   // that he has reached
  PlacePrizes left;
  const auto stages = FindMetaData<StdLotteryCoreStage>(lottery.StageAwardLib);
  // Stops at the first step without a count, so steps must have no gaps. With counts of 10, 30 and
  // 60, 35 draws and index 0 taken, only the second step's reward is left.
  for (int step = 1, count; (count = stages ? NumberedColumn(stages, "StageCnt", step) : 0) > 0; ++step)
    if (int(info.AccumulativeCnt->StageCnt) >= count && !info.StageGotAward.Contains(std::uint32_t(step - 1)))
      AddTo(left, ItemsIn(GetMetaData<StdLotteryCoreStageAward>(NumberedColumn(stages, "StageLib", step)),
                          "StageAwardItem{0}", "StageAwardCnt{0}"));
  return left;
}
static void BeginAnew(Room& room, std::uint32_t activity) {   // what he has drawn towards a great prize stays
  for (const auto& lottery : RowsWhere(&StdLotteryCore::LotteryActivity, int(activity))) {
    const auto id = std::uint32_t(lottery->Id);
    TLotteryInfo& info = Info(room, id);
    // Must come before the clearing below, which wipes both the draws reached and the stages
    // taken, and with them what is still owed.
    SendAfter(room, StagesLeft(*lottery, info));
    info.StageGotAward.clear();
    // Built afresh from the two counts that stay, so the counts by way, for stages and for the
    // limit fall back to their defaults.
    info.AccumulativeCnt =
        TAccumulativeCnt{.MustCnt = info.AccumulativeCnt->MustCnt, .Style5Cnt = info.AccumulativeCnt->Style5Cnt};
    // Forgets the prizes already won, which makes them drawable again, and then tells him the
    // emptied list.
    room.Kept(SCM_LOTTERY_CORE_GOT_REWARD, id) = {.StdLotteryCorelID = id};
    room.Tell(SCM_LOTTERY_CORE_GOT_REWARD, id);
    TellOne(room, {.StdLotteryCorelID = id});
  }
}
const Rounds kDrawRounds{BeginAnew};

const Answers kLotteries{{CSM_LOTTERY_CORE_ALL_INFO, TellAll},
                         {CSM_LOTTERY_CORE_SINGLE_INFO, TellOne},
                         {CSM_LOTTERY_CORE_WAY, DrawPrizes},
                         {CSM_LOTTERY_CORE_GET_STAGE_AWARD, GiveStage}};
// Each ranking that isn't 0 gives one contest, so a lottery can bring none, one or two.
const Contests kDrawers{[] {   // of all servers, and of his own
  List<Contest> all;
  for (const auto& row : EveryRow<StdLotteryCore>())
    for (const int type : {row->RankType, row->RankType2})
      if (type)
        all.push_back({.type = std::uint32_t(type),
                       .best = 12'000,
                       .activity = std::uint32_t(row->LotteryActivity),
                       .letter = 45});
  return all;
}};
const Events kLogins{{EachLogin, TellAll}};
}
