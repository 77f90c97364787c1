// The server draws; the light only runs to where it says.
#include "events/centre/LotteryCoreTurntableUILogic.h"

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCoreShow.h"
#include "ui/common/help.h"
#include "ui/common/rewards.h"
#include "ui/reveals/best_prize.h"
using namespace PROTO_LOTTERY_CORE;

// Draws a lottery as a ring of prizes and runs a light around it to the prize that the server's
// answer names. Ask picks the lottery's row and requests its state, and Draw fills the page from
// that row and the stored records. A press goes to OnDraw, which holds toasts back and sends the
// request; OnDrawn turns the answer into a place in the ring and starts Turn, which ends in OnEnd
// and a redraw. While toasts are held or the light runs, Draw changes nothing.
const TemplateOf<LotteryCoreTurntableUILogic> kTemplate{"ActivityFrameSub/LotteryCoreTurntableFrame"};
const ActivityPageOf<LotteryCoreTurntableUILogic> kPage{PROTO_ACTIVITY::ID_ActivityTurntable};
enum { Tick = 12, Won = 40 };   // of StdUiSound

void LotteryCoreTurntableUILogic::Ask() {
  const auto lottery = GetStdLotteryCoreGlobel(Activity());
  // A running turn belongs to the old lottery and ends before the row changes; asking again for
  // the same lottery lets the light run on.
  if (lottery != mLottery) EndTurn();
  mLottery = lottery;
  if (mLottery) SendLOTTERY_CORE_SINGLE_INFO(std::uint32_t(mLottery->Id));
}
// Runs when the page hides or its lottery changes. The exchange empties mWon, so a prize shown
// here can't be shown again by a later call.
void LotteryCoreTurntableUILogic::EndTurn() {   // the prize is his all the same
  if (IsTurning()) {
    mTurn->Stop();
    ShowItemToast(std::exchange(mWon, {}));
  }
  mTurn.reset();
  HoldToasts(false);
}
void LotteryCoreTurntableUILogic::HideUI() {
  EndTurn();
  ActivityPage::HideUI();
}
void LotteryCoreTurntableUILogic::OnUpdate() {
  ActivityPage::OnUpdate();
  // If no answer starts a turn, the hold ends as soon as no payment is under way, and OnEnd makes
  // up for the drawing that was skipped meanwhile.
  if (mHoldsToasts && !IsPaying() && !IsTurning()) OnEnd();
}
void LotteryCoreTurntableUILogic::HoldToasts(bool isHeld) {
  // Only a change is passed on, so repeated calls with the same value don't pause or resume twice.
  if (std::exchange(mHoldsToasts, isHeld) != isHeld) SetPauseToast(isHeld);
}
static glm::vec3 PlaceOf(int prize, int count) {   // clockwise from the top
  // Sine gives x and cosine y, so prize 0 stands at (0, 222); of 8 prizes, number 2 is a quarter
  // turn further, at about (224, 0).
  const float angle = 6.2831853f * float(prize) / float(count);
  return {224 * std::sin(angle), 222 * std::cos(angle), 0};
}
void LotteryCoreTurntableUILogic::Draw() {
  if (!mLottery || IsTurning() || mHoldsToasts) return;   // they end with this
  const auto prizes = GetStdLotteryCoreShow(mLottery);
  const bool winsOnce = mLottery->IfGetData == 1;   // each of them
  const auto won = winsOnce ? Datas<LotteryCore>().GotRewards(std::uint32_t(mLottery->Id)) : List<std::uint32_t>();
  const int taken = int(won.size());
  mPrizes.Fill(prizes.size(), [&](Prize& cell, int i) {
    const StdLotteryCoreShow& prize = *prizes[i];
    cell.GetGameObject()->position = PlaceOf(i, int(prizes.size()));
    cell.mItem->UpdateData(std::uint32_t(prize.ItemId), GameUtil::SpiltMoney(std::uint32_t(prize.ItemCnt)));
    const bool isTaken = AnyOf(won, [&](std::uint32_t one) { return PlaceAmong(prizes, one) == i; });
    cell.mItem->SetMark(isTaken ? PrizeCell::Mark::Taken : PrizeCell::Mark::None);
    cell.mGreat.SetActive(prize.IsMain > 0 && !isTaken);
    cell.mLight.SetActive(false);
  });
  mCount->text = winsOnce ? Format("{0}/{1}", taken, prizes.size()) : "";
  ShowGrandPrize();
  ShowLimits();
  ShowStages();
  const bool isWorking = !winsOnce || taken < int(prizes.size());
  // One button for each style that is set. With LotteryStyleID2 alone there is one button, and it
  // must not pass for the single draw, hence the second test of LotteryStyleID1 below.
  const int ways = (mLottery->LotteryStyleID1 > 0) + (mLottery->LotteryStyleID2 > 0);
  mButtons.Fill(std::size_t(ways), [&](CellLotteryDrawBtn& button, int i) {
    button.ReloadData(
        mLottery, i == 0 && mLottery->LotteryStyleID1 > 0,
        [this](bool isSingle, std::uint32_t voucher) { OnDraw(isSingle, voucher); }, isWorking);
    button.SetBtnText(isWorking ? "" : Localise("ID_CommanderEquipLottery_9"));
  });
}
void LotteryCoreTurntableUILogic::ShowGrandPrize() {
  mGrandPrizeName->text = Localise(mLottery->ShowParam3);
  const std::pair shown(mLottery->Id, mLottery->Type);
  if (std::exchange(mGrandPrizeShown, shown) == shown) return;   // it moves
  ShowBestPrize(*mLottery, *mGrandPrize);
}
void LotteryCoreTurntableUILogic::ShowLimits() {
  const auto counts = GetLotteryDrawCntInfo(Datas<LotteryCore>().GetLotteryInfo(std::uint32_t(mLottery->Id)));
  // Without a record both counts are 0. A guarantee within 50 and a MustCnt of 12 leave 38;
  // anything below 0 is shown as 0.
  const int sure = GuaranteedWithin(*mLottery) - int(counts ? counts->MustCnt : 0),
            left = mLottery->limitBuy - int(counts ? counts->LotteryResCnt : 0);
  mSure->text = mLottery->IsShowMustCnt > 0 ? Localise(mLottery->Language, std::max(sure, 0)) : "";
  mLimit->text = mLottery->resetCycle > 0
                     ? Localise(Format("ID_LotteryCore_Limit00{0}", mLottery->resetCycle), std::max(left, 0))
                     : "";
}
void LotteryCoreTurntableUILogic::ShowStages() {
  mStagesPanel.SetActive(mLottery->StageAwardLib > 0);
  mStages->Show(mLottery, [this](int stage) {
    SendLOTTERY_CORE_GET_STAGE_AWARD(std::uint32_t(mLottery->Id), std::uint32_t(stage));
  });
  OnActivityPageDrawn();
}

void LotteryCoreTurntableUILogic::OnDraw(bool isSingle, std::uint32_t voucher) {
  if (IsTurning()) return;
  HoldToasts(true);   // what he has won is told when the light stands
  SendLOTTERY_CORE_WAY(std::uint32_t(mLottery->Id), isSingle, voucher);
}
void LotteryCoreTurntableUILogic::OnDrawn(const TSCM_LOTTERY_CORE_WAY& drawn) {
  if (!mLottery || !drawn.LotteryInfo || int(drawn.LotteryInfo->StdLotteryCorelID) != mLottery->Id) return;
  const auto prizes = GetStdLotteryCoreShow(mLottery);
  // The first award alone decides where the light stops. With no award, or one that isn't in the
  // ring, the hold ends without a turn.
  const int place = drawn.LotteryAward.empty() ? -1 : PlaceAmong(prizes, drawn.LotteryAward[0]);
  if (place < 0) return OnEnd();
  mWon = TakeItemsLeft();   // the light shows them
  if (mWon.empty())         // a frame is no item
    mWon.push_back(
        {.mItemToastData = ItemToastData{.itemId = prizes[place]->ItemId, .mNumber = prizes[place]->ItemCnt}});
  mTurn = Turn(place);
}
void LotteryCoreTurntableUILogic::OnEnd() {
  HoldToasts(false);
  ReloadDatas();
}
Routine LotteryCoreTurntableUILogic::Turn(int place) {
  // Three full rounds plus the way from the lit place to the prize. With 12 places, the light at 3
  // and the prize at 1, that is 36 + 10 = 46 steps, and (3 + 46) % 12 is 1. At least one place is
  // assumed, as the remainder by 0 is undefined.
  const int places = std::max(mPrizes.Size(), 1), steps = 3 * places + (place - mLight + places) % places;
  for (int i = 0; i < mButtons.Size(); ++i) mButtons[i].Rest();
  for (int step = 1; step <= steps; ++step) {
    Light((mLight + 1) % places);
    UISoundPlayer::PlayUISound(Tick);
    const int left = steps - step;
    // The last nine steps slow down: with 8 left the wait is 0.095 seconds, and after the final
    // step, with 0 left, 0.455.
    co_await Seconds(left > 8 ? 0.05f : 0.05f + 0.045f * float(9 - left));   // slower and slower
  }
  UISoundPlayer::PlayUISound(Won);
  HoldToasts(false);
  co_await Seconds(1.2f);
  mTurn.reset();
  OnEnd();
}
void LotteryCoreTurntableUILogic::Light(int place) {
  mLight = place;
  for (int i = 0; i < mPrizes.Size(); ++i) mPrizes[i].mLight.SetActive(i == place);
}
static std::string PriceSteps(const StdLotteryCore& lottery) {
  const auto price = FindMetaData<StdLotteryCoreConsume>(lottery.LotteryStyleID1);
  std::string steps;
  // Columns are read from 1 up to the first without an item id; without a price row the loop
  // doesn't run and the result is empty.
  for (int n = 1; price && NumberedColumn(price, "ConsumeItemID", n) > 0; ++n)
    if (const auto item = FindMetaData<StdItem_Stuff>(NumberedColumn(price, "ConsumeItemID", n)))
      steps +=
          (n > 1 ? "\n" : "") + Localise("ID_LotteryCoreConsume_miaoshu", NumberedColumn(price, "LotteryConsume", n),
                                         ToText(item->item_name), NumberedColumn(price, "ConsumeItemCnt", n));
  return steps.empty() ? "" : Localise("ID_LotteryCoreConsume_title", steps);
}
void LotteryCoreTurntableUILogic::OnHelp() {
  constexpr const char* kNextRule = "/r/n";
  if (!mLottery) return;
  const std::string rules = Localise(mLottery->Rule);
  ShowHelp(mLottery->LotteryStyleID2 ? rules : rules + kNextRule + PriceSteps(*mLottery));
}
