// A draw is one routine, from the request to the toast. Whoever leaves in between still reads what he has won.
#include "events/draw/ActivityDrawUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/shops.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "core/random.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/casting.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "minigames/fishing/SmallGameFishing2DShow.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCoreParam.h"
#include "tables/StdLotteryCorePool.h"
#include "tables/StdLotteryCoreStage.h"
#include "tables/StdLotteryCoreStageAward.h"
#include "tables/StdLotteryCoreStageGlobal.h"
#include "ui/cells/CellLotteryDrawBtn.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/common/event_ends.h"
#include "ui/common/help.h"
#include "ui/common/rewards.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
using namespace PROTO_LOTTERY_CORE;

const TemplateOf<ActivityDrawUILogic> kTemplate{"ActivitySmallGameFishing/ActivityDrawFrame"};
const QuickUI::Jump kJump{QuickUI_ActivitySmallGameFishing,
                          [](const Any& argument) { ActivityDrawUILogic::Open(QuickUI::NumberIn(argument, 0)); }};

// In the order of the three buttons. The ways count from 1, which is why arrays indexed by a way
// subtract 1.
constexpr ELotteryWay kWays[] = {ELotteryWay_sigle, ELotteryWay_ten, ELotteryWay_hundred};
namespace {
// These are row ids, so the two after 7 are 8 and 9. Those two hold the reduced price in tenths,
// for ten and for a hundred draws.
enum Param { RebateSeconds = 7, TenTenths, HundredTenths };   // of StdLotteryCoreParam
}
static int ValueOf(Param param) {
  const auto row = FindMetaData<StdLotteryCoreParam>(param);
  return row ? row->Param : 0;
}
static std::uint32_t IdOf(const Row<StdLotteryCore>& lottery) { return std::uint32_t(lottery->Id); }

static Row<StdLotteryCore> LotteryOf(const Ref<PROTO_ACTIVITY::TActivity>& activity) {
  return activity ? GetStdLotteryCoreGlobel(*activity) : Row<StdLotteryCore>();
}
// Checks the activity before the screen is opened, because a screen without a lottery would have
// nothing to show: ReloadDatas and ShowUI both stop early when mLottery is empty.
void ActivityDrawUILogic::Open(int activityId) {
  if (!LotteryOf(Datas<Activities>().GetActivityEntryByActivityId(activityId)))
    return ShowToast(Localise("ID_eError_Activity_Closed"));
  ::Open<ActivityDrawUILogic>(activityId);
}

void ActivityDrawUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  // These two are patterns for NewUIObjectInstance; they stay hidden, and each copy is switched on
  // by itself.
  mDropItem.SetActive(false);
  mBullet.SetActive(false);
  // mLottery is read when a prize is taken, not now, so the strips still fit after the screen is
  // opened for another activity.
  mPersonalStrip->onTake = [this](std::uint32_t step) { SendLOTTERY_CORE_GET_STAGE_AWARD(IdOf(mLottery), step); };
  mGlobalStrip->onTake = [this](std::uint32_t step) { SendLOTTERY_CORE_GLOBAL_STAGE_AWARD(IdOf(mLottery), step); };
  mTopBar->Init(Localise("ID_ActivityDraw_Title"));
  mTopBar->EventHelpButton({this, &ActivityDrawUILogic::OnHelp});
}
void ActivityDrawUILogic::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) {
    mActivity = Datas<Activities>().GetActivityEntryByActivityId(*id);
    mLottery = LotteryOf(mActivity);
  }
  CloseSteps();
}
void ActivityDrawUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  if (!mLottery) return;
  SmallGameFishing2DShow::In(*mGame).Init();
  SendLOTTERY_CORE_SHOW_LOG(Datas<LotteryCore>().GetLotteryCoreShowLogID());
  SendLOTTERY_CORE_GLOBAL_INFO(IdOf(mLottery));
}
void ActivityDrawUILogic::HideUI() {
  ClearAllBullets();
  // A Draw that waits for the play goes on by itself, since its wait also ends when the screen is
  // no longer visible.
  if (mGame) SmallGameFishing2DShow::In(*mGame).Stop();
  Screen::HideUI();
}

void ActivityDrawUILogic::ReloadDatas() {
  if (!mLottery) return;
  const auto& core = Datas<LotteryCore>();
  mTopBar->InitTime(SpanText(mActivity->StartTime, mActivity->StopTime));
  mAllServer->text = GameUtil::SpiltMoney(core.GetLotteryGlobalCount(IdOf(mLottery)));
  SmallGameFishing2DShow::In(*mGame).ShowMeiRenYu(core.ShowLotteryCoreBigReward(IdOf(mLottery)));
  mItemDraw.SetActive(mLottery->ShowID > 0);
  if (const auto item = FindMetaData<StdItem_Stuff>(mLottery->ShowID))
    mHeldIcon->path = GameUtil::GetItemTexture2DPath(*item);
  mHeld->text = ToText(GameUtil::GetCurrencyOrItemNum(mLottery->ShowID));
  for (int i = 0; i < 3; ++i) mDraws[i]->Show(kWays[i]);
  // Follows the flag instead of being switched off, because a reload can come in the middle of a
  // draw.
  mMask.SetActive(mIsDrawing);
  ShowSteps();
  ShowWinners();
}

// The price

std::int64_t ActivityDrawUILogic::RebateLeft() const {
  if (!mLottery) return 0;
  const std::int64_t begin = Datas<LotteryCore>().GetBigRewardShowTime(IdOf(mLottery)), now = CurServerTime();
  // With a start at 1000 and a length of 600 seconds, 400 are left at 1200 and none from 1600 on.
  // A start still ahead gives 0 as well.
  return begin <= now ? std::max(begin + ValueOf(RebateSeconds) - now, std::int64_t(0)) : 0;
}
static Row<StdLotteryCoreConsume> CostOf(const StdLotteryCore& lottery, ELotteryWay way) {   // none: it has no such way
  const int rows[] = {lottery.LotteryStyleID1, lottery.LotteryStyleID2, lottery.LotteryStyleID3};
  return FindMetaData<StdLotteryCoreConsume>(rows[way - 1]);
}
// Both the button's face and the click take their price from here, so they follow the same rule.
// The rebate applies to ten and a hundred draws, not to a single one. mLottery must be set.
DrawPrice ActivityDrawUILogic::PriceOf(ELotteryWay way) const {
  DrawPrice price(*mLottery, CostOf(*mLottery, way), way, DrawRule::Plain);
  if (RebateLeft() && way != ELotteryWay_sigle)
    price.ReduceTo(ValueOf(way == ELotteryWay_ten ? TenTenths : HundredTenths));
  return price;
}
void ActivityDrawUILogic::LotteryDrawBtn::Show(ELotteryWay way) {
  constexpr const char* kCaptions[] = {"ID_ActivityDraw_DrawOne", "ID_ActivityDraw_DrawTen",
                                       "ID_ActivityDraw_DrawHundred"};
  mWay = way;
  const auto& screen = Owner<ActivityDrawUILogic>();
  SetRootActive(bool(CostOf(*screen.mLottery, way)));
  const DrawPrice price = screen.PriceOf(way);
  // Kept so that ClickDraw can tell whether the price is still the one the player has read; the
  // end of a rebate is enough to change it.
  mRead = CostInWords(price);
  StandsFor(mDraw.Object(), price.IsFree() ? kFreeNow : mRead);
  mDraw.SetText(Localise(kCaptions[way - 1]));
  mFree.SetActive(price.IsFree());
  mCost.SetActive(!price.IsFree());
  mCostIcon.SetActive(!price.IsFree());
  mVoucher.SetActive(price.voucher != 0);
  mVoucher->text = DiscountText("ID_PetShopDiscount", price.voucherTenths);
  mRebate.SetActive(screen.RebateLeft() && way != ELotteryWay_sigle);
  if (price.IsFree()) return;
  mCost->text = ToText(price.parts[0].count);
  if (const auto item = FindMetaData<StdItem_Stuff>(price.parts[0].itemId))
    mCostIcon->path = GameUtil::GetItemTexture2DPath(*item);
}
// The order matters: a draw under way or a full count ends it first, then a price that differs
// from the one read, and then comes the payment. If the player can't pay, the offer gets this
// method as its callback, so a new try meets the same checks again.
void ActivityDrawUILogic::LotteryDrawBtn::ClickDraw() {
  auto& screen = Owner<ActivityDrawUILogic>();
  const auto& lottery = screen.mLottery;
  if (screen.mIsDrawing || !lottery) return;
  if (LotteryCoreIsMaxCount(Datas<LotteryCore>().GetLotteryInfo(IdOf(lottery)), lottery))
    return ShowToast(Localise("ID_LotteryCore_MaxCountLimit"), Refusal);
  if (HasPriceChanged(mRead, [this] { Show(mWay); })) return;
  const DrawPrice price = screen.PriceOf(mWay);
  if (price.CanPay()) return void(screen.Draw(mWay, price.voucher));
  OfferMoreDraws(*lottery, price, {this, &LotteryDrawBtn::ClickDraw});
}

// A draw

static Row<StdLotteryCorePool> PoolOf(std::uint32_t id) { return GetMetaData<StdLotteryCorePool>(int(id)); }
// Bullet holds the tier, and 1 is the grand one. A prize without a pool row counts as not grand.
static bool IsGrand(std::uint32_t prize) {
  const auto pool = PoolOf(prize);
  return pool && pool->Bullet == 1;
}

// Runs over many frames: it sends the request, waits until the payment is over, plays the catch if
// there is an answer to show, then announces the prizes and reloads. mIsDrawing stays true until
// the announcement, which blocks a second draw and lets OnDrawn keep the answer instead of
// announcing it.
Routine ActivityDrawUILogic::Draw(ELotteryWay way, std::uint32_t voucher) {
  mIsDrawing = true;
  mAnswer = nullptr;
  mNextPrize = 0;
  mMask.SetActive(true);
  // Removed before it is added, so repeated draws leave one subscription. Neither the end of the
  // draw nor HideUI removes it, so an answer that comes late still reaches OnDrawn.
  TypeEvent<TSCM_LOTTERY_CORE_WAY>() -= {this, &ActivityDrawUILogic::OnDrawn};
  TypeEvent<TSCM_LOTTERY_CORE_WAY>() += {this, &ActivityDrawUILogic::OnDrawn};
  SendLOTTERY_CORE_WAY(IdOf(mLottery), way, voucher);
  co_await Until([] { return !IsPaying(); });   // what comes later is announced all the same
  // Without an answer there is nothing to play or announce, and the routine just clears its flag
  // and reloads.
  if (mAnswer && IsVisible() && !mSkip->Value()) {
    auto& sea = SmallGameFishing2DShow::In(*mGame);
    const bool isGrand = AnyOf(mAnswer->LotteryAward, IsGrand);
    const SmallGameFishing2DShow::Drop drop = [this](glm::vec2 place) { return PlayDropItem(place); };
    const Routine play = way == ELotteryWay_sigle ? sea.PlayOneDraw(isGrand, drop)
                         : way == ELotteryWay_ten ? sea.PlayTenDraw(isGrand, drop)
                                                  : sea.PlayHundredDraw(isGrand, drop);
    // Leaving the screen ends the wait too, so the toast doesn't depend on the play running to its
    // end.
    const std::function<bool()> isOver = [this, play] { return play.IsOver() || !IsVisible(); };
    co_await Until(isOver);
  }
  if (mAnswer) Announce(mAnswer->LotteryAward);
  // Cleared before the reload, which takes the mask from this flag.
  mIsDrawing = false;
  ReloadDatas();
}
// Answers for another lottery are passed over. The first answer during a draw is kept for Draw to
// play; a late or a second one is announced on the spot.
void ActivityDrawUILogic::OnDrawn(const TSCM_LOTTERY_CORE_WAY& answer) {
  if (!answer.LotteryInfo || !mLottery || answer.LotteryInfo->StdLotteryCorelID != IdOf(mLottery)) return;
  TakeItemsLeft();
  if (!mIsDrawing || mAnswer) return Announce(answer.LotteryAward);
  mAnswer = answer;
}

void ActivityDrawUILogic::Announce(const List<std::uint32_t>& prizes) {
  List<ToastData> toasts;
  for (const std::uint32_t prize : prizes)
    if (const auto pool = PoolOf(prize))
      toasts.push_back({.mItemToastData = ItemToastData{.itemId = pool->ItemID, .mNumber = pool->ItemCnt}});
  ShowItemToast(toasts);
}

// Handed to the play as its drop. mNextPrize walks through the answer in order, and drops beyond
// the last prize do nothing.
Routine ActivityDrawUILogic::PlayDropItem(glm::vec2 place) {
  if (!mAnswer || mNextPrize >= mAnswer->LotteryAward.size()) co_return;
  const auto pool = PoolOf(mAnswer->LotteryAward[mNextPrize++]);
  const auto item = pool ? FindMetaData<StdItem_Stuff>(pool->ItemID) : Row<StdItem_Stuff>();
  // Held weakly, since the object can be gone after any of the waits; each step checks it again.
  const Weak<SceneObject> prize = &NewUIObjectInstance(mDropItem);
  if (item) GetUIComponet<Texture>(*prize, "texDropItem")->path = GameUtil::GetItemTexture2DPath(*item);
  prize->position = glm::vec3(PointIn(*prize->Parent(), place), 0);
  prize->scale = glm::vec3(0);
  prize->SetActive(true);
  // Grows past its size in 0.2 seconds, settles in 0.1 and flies to mDropEnd in 0.5, 0.8 seconds
  // in all. The waits match the tweens, so each begins where the last has ended.
  TweenScale::Begin(*prize, 0.2f, glm::vec3(1.2f));
  co_await Seconds(0.2f);
  if (prize) TweenScale::Begin(*prize, 0.1f, glm::vec3(1));
  co_await Seconds(0.1f);
  if (prize) TweenPosition::Begin(*prize, 0.5f, mDropEnd->position).method = Tweener::Method::EaseIn;
  co_await Seconds(0.5f);
  if (prize) Destroy(prize);
}

// Prizes for many draws

template <class Stages>
static List<PrizeStep> StepsOf(const Row<Stages>& stages, auto stateOf) {
  List<PrizeStep> steps;
  // The columns count from 1 and the steps from 0, so StageLib3 becomes id 2. A column without a
  // library is passed over, and the later ids don't move up.
  for (int n = 1; stages && n <= 10; ++n)
    if (const int library = NumberedColumn(stages, "StageLib", n); library > 0) {
      const auto award = FindMetaData<StdLotteryCoreStageAward>(library);
      const int state = stateOf(n - 1);
      steps.push_back({.id = std::uint32_t(n - 1),
                       .count = NumberedColumn(stages, "StageCnt", n),
                       .prize = award ? CostItem{award->StageAwardItem1, award->StageAwardCnt1} : CostItem{},
                       .state = state == LotteryStage_Taken     ? Prize::Taken
                                : state == LotteryStage_CanTake ? Prize::Waits
                                                                : Prize::NotYet});
    }
  return steps;
}
static bool HasNews(const List<PrizeStep>& steps) {
  return AnyOf(steps, [](auto& step) { return step.state == Prize::Waits; });
}
void ActivityDrawUILogic::ShowSteps() {
  const auto& core = Datas<LotteryCore>();
  const auto info = core.GetLotteryInfo(IdOf(mLottery));
  const auto counts = GetLotteryDrawCntInfo(info);
  const std::int64_t own = counts ? counts->StageCnt : 0;
  const auto personal = StepsOf(FindMetaData<StdLotteryCoreStage>(mLottery->StageAwardLib),
                                [&](int step) { return GetLottoryStageRewardState(mLottery, info, step); });
  const auto global = StepsOf(FindMetaData<StdLotteryCoreStageGlobal>(mLottery->GlobalStageAwardLib),
                              [&](int step) { return GetLottoryStageGlobalRewardState(mLottery, step); });
  mPersonalStrip->Show(personal, own);
  mGlobalStrip->Show(global, core.GetLotteryGlobalCount(IdOf(mLottery)));
  mPersonalNews.SetActive(HasNews(personal));
  mGlobalNews.SetActive(HasNews(global));
  std::int64_t next = 0;   // the step that he is on his way to, or the last
  // The steps must rise. With steps at 10, 50 and 100, 30 draws stop at 50 and show 30/50, while
  // 200 draws end at 100 and show 100/100. Without steps next stays 0, and so does the bar.
  for (const auto& step : personal)
    if (next < own || next == 0) next = step.count;
  mProgress->text = Format("{0}/{1}", std::min(own, next), next);
  mBar->Set(next ? PartOf(0, next, own) : 0);
}

// Winners

static void ShowWinner(const Child<Texture>& head, const Child<Label>& name, const Child<Label>& server,
                       const auto& he) {
  // he is an owner of the grand prize or a line of the log; both types carry these fields.
  head->path = GameUtil::BigHeadIcon(int(he.HeadID));
  name->text = ToText(he.RoleName);
  server->text = GetServerName(he.ServiceID, 0);
}
void ActivityDrawUILogic::PrefabRank::Show(const TOwnerInfo& owner) {
  ShowWinner(mHead, mName, mServer, owner);
  mVip->SetRechargeVIPLV(owner.VipLv);
  mItem.SetActive(false);
}
void ActivityDrawUILogic::PrefabRank::Show(const TShowLog& log) {
  ShowWinner(mHead, mName, mServer, log);
  mVip->SetRechargeVIPLV(log.VipLv);
  if (const auto pool = PoolOf(log.PoolStdID)) mItem->UpdateData(std::uint32_t(pool->ItemID), ToText(pool->ItemCnt));
}
void ActivityDrawUILogic::ShowWinners() {
  auto owners = Datas<LotteryCore>().GetLotteryGlobalOwnerInfo(IdOf(mLottery));
  Sort(owners, [](auto& a, auto& b) { return a->GetTime > b->GetTime; });
  mOwner->SetRootActive(!owners.empty());
  if (!owners.empty()) mOwner->Show(*owners[0]);

  List<Ref<TShowLog>> latest;   // of the tiers below the grand prize
  const auto logs = Datas<LotteryCore>().GetLotteryCoreShowLog();
  // One line at most for each of tiers 2, 3 and 4. The log is searched from its end, so the latest
  // is the last entry, not the one with the greatest time.
  for (int tier = 2; tier <= 4; ++tier)
    for (auto log = logs.rbegin(); log != logs.rend(); ++log)
      if (PoolOf((*log)->PoolStdID)->Bullet == tier) {
        latest.push_back(*log);
        break;
      }
  mWinners.Fill(latest.size(), [&](PrefabRank& row, int i) { row.Show(*latest[std::size_t(i)]); });
}

void ActivityDrawUILogic::OnUpdate() {
  if (mLottery) LeaveWithEvent(*this, mLottery->LotteryActivity);
  const std::int64_t rebate = RebateLeft();
  // Compares whether there was a rebate with whether there is one now. From 400 to 399 seconds
  // nothing is reloaded here; from 1 to 0 the prices change, and the whole screen is.
  if ((rebate > 0) != (std::exchange(mShownRebate, rebate) > 0)) ReloadDatas();
  mDiscount.SetActive(rebate > 0);
  mDiscountTime->text =
      Localise("ID_ActivityDraw_BigReward_Discount") + GameUtil::FormatTimeToStr(rebate, TimeFormat::Auto2);
  constexpr float kPause = 3;
  // The pause is set anew and not added up, so a long frame doesn't lead to a burst of lines.
  if ((mNextBullet -= gClock.delta) > 0) return;
  mNextBullet = kPause;
  SpawnBullet();
}
void ActivityDrawUILogic::SpawnBullet() {   // who has just won something crosses the screen
  constexpr float kEdge = 1000, kSpeed = 200, kRow = 66;
  const auto logs = Datas<LotteryCore>().GetLotteryCoreShowLog();
  std::erase_if(mBullets, [](auto& bullet) { return !bullet; });
  if (logs.empty()) return;
  // The log is read in turn and starts over: with three entries 0, 1, 2, 0. The remainder also
  // keeps the index in range when the log changes its length.
  const auto& log = *logs[mNextLine++ % logs.size()];
  const auto pool = PoolOf(log.PoolStdID);
  const auto item = FindMetaData<StdItem_Stuff>(pool->ItemID);
  float row = float(RandomRange(0, 5));
  // The same row twice running would put two lines at one height, so 2 after 2 becomes 3.
  if (row == mLastRow) ++row;
  mLastRow = row;
  SceneObject& line = NewUIObjectInstance(mBullet);
  GetUIComponet<Label>(line, "lblContent")->text = Localise(Format("ID_ActivityDraw_RewardDesc{0}", pool->Bullet),
                                                            ToText(log.RoleName), item ? ToText(item->item_name) : "");
  line.scale = glm::vec3(pool->Bullet == 1 ? 1 : 0.8f);
  line.position = {kEdge, row * kRow - 130, 0};
  line.SetActive(true);
  // 2000 units at 200 a second take 10 seconds, at an even speed.
  auto& flight = TweenPosition::Begin(line, 2 * kEdge / kSpeed, {-kEdge, line.position.y, 0});
  flight.method = Tweener::Method::Linear;
  mBullets.push_back(&line);
  // Lines start at least 3 seconds apart, so the oldest of five has had 12 seconds or more for a
  // flight of 10.
  if (mBullets.size() > 4) {
    Destroy(mBullets[0]);
    mBullets.erase(mBullets.begin());
  }   // it has left
}
void ActivityDrawUILogic::ClearAllBullets() {
  for (const auto& bullet : mBullets)
    if (bullet) Destroy(bullet);
  mBullets.clear();
}

// Ways on

void ActivityDrawUILogic::OnRank(bool isGlobal) {
  if (mLottery) OpenByName("ActivtyDrawRankUILogic", OpenCombatParam{.groupId = mLottery->Id, .isGlobal = isGlobal});
}
void ActivityDrawUILogic::OnReward() {
  // Passed as an int because the other screen reads its parameter as one and would keep its old
  // lottery for another type.
  if (mActivity) OpenByName("ActivityDrawRewardUILogic", int(mActivity->id));
}
void ActivityDrawUILogic::OnShop() { OpenWebshopUIlogic(webshopGood_ActivityDrawGoods); }
void ActivityDrawUILogic::OnJump() {
  if (mLottery && !mLottery->LotteryJump.empty()) QuickUI::ShowQuickUI(mLottery->LotteryJump);
}
void ActivityDrawUILogic::OnHelp() { ShowHelp("ID_ActivityDraw_Help"); }
