// Amounts follow the slider, in whole units of the exchange.
#include "ui/common/purchases/QuickExchangeGoldDialogUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "data/global/player/money.h"
#include "messages/PROTO_DIAMOND.h"
#include "net/codec/handlers.h"
#include "tables/StdCurrencyConver.h"
#include "ui/common/QuickUI.h"
#include "ui/common/purchases.h"

// Exchanges an amount of one currency for another, chosen with a slider or buttons.
// ShowQuickExchangeGoldDialog() checks that the exchange is possible, OnOpen() keeps the row and
// the wanted amount, and ReloadDatas() fills the texts. Slider and buttons all end in
// ShowAmounts(), which brings mnNeedCount down to what can be paid in whole units; OnBuy() sends
// that amount.
const TemplateOf<QuickExchangeGoldDialogUILogic> kTemplate{"QuickExchangeGoldDialog"};
const QuickUI::Jump kJump{QuickUI_Gold, [](const Any&) { ShowQuickExchangeGoldDialog(0); }};

void ShowQuickExchangeGoldDialog(int Count, int ConverterID) {
  const StageType stage = GameManager::StageManager().GetCurStageType();
  // In other stages nothing opens and nothing is said; an exchange that is switched off gives its
  // own toast instead.
  if (stage != StageType_Depot && stage != StageType_SLG) return;
  const auto converter = GetMetaData<StdCurrencyConver>(ConverterID);
  if (!converter) return;
  if (converter->CurrencyConverSwitch != 1) return ShowToast(converter->CurrencyConvertips);
  Open<QuickExchangeGoldDialogUILogic>(QuickExchangeGoldDialogUILogic::Param{Count, ConverterID});
}

void QuickExchangeGoldDialogUILogic::OnOpen(const Any& param) {
  if (!param) return;   // opened by its name alone
  const Param& exchange = param.Get<Param>();
  mStdConverter = GetMetaData<StdCurrencyConver>(exchange.converterId);
  mnNeedCount = exchange.count;
}

void QuickExchangeGoldDialogUILogic::ReloadDatas() {
  if (!mStdConverter) return;
  const StdCurrencyConver& rate = *mStdConverter;
  mTitle->text = rate.Title;
  mDesc->text = Format("{0}({1}:{2})", rate.Describe, rate.Coefficient, rate.CoefficientTo);
  mFrom->mMoneyType->path = PathManager::GetItemIconPath(rate.FromBG);
  mTo->mMoneyType->path = PathManager::GetItemIconPath(rate.ToBG);
  // Starts from the current amount, so a reload keeps the player's choice but fits it to the
  // balance of now.
  Choose(mnNeedCount);
}

int QuickExchangeGoldDialogUILogic::Balance() const { return GameUtil::GetCurrencyNum(mStdConverter->FromMoneyType); }

void QuickExchangeGoldDialogUILogic::Choose(int count) {
  mnNeedCount = count;
  ShowAmounts();
  // Comes after ShowAmounts(), so the slider stands at the rounded amount. With a balance of 0 it
  // goes to its end rather than dividing by zero.
  mProgressBar->SetQuietly(Balance() ? float(mnNeedCount) / float(Balance()) : 1);
}

void QuickExchangeGoldDialogUILogic::ShowAmounts() {
  const int unit = mStdConverter->Coefficient;
  // With a unit of 10 and a balance of 255, a wish for 300 becomes 25 units, so 250 is paid. A
  // unit of 0 or less gives no units and avoids the division.
  const int units = unit > 0 ? std::clamp(mnNeedCount, 0, Balance()) / unit : 0;
  mnNeedCount = units * unit;
  mFrom->mMoneyCount->text = GameUtil::SpiltMoney(mnNeedCount);
  mFrom->mMaxMoneyCount->text = "/" + GameUtil::SpiltMoney(Balance());
  mTo->mMoneyCount->text = GameUtil::SpiltMoney(std::int64_t(units) * mStdConverter->CoefficientTo);
}

// Between its ends the slider gives whole hundreds.
void QuickExchangeGoldDialogUILogic::OnSlide() {
  const float part = mProgressBar->Value();
  // Half of 1234 is 617, which gives 600. Rounding may pass the balance, as 1277 of 1290 gives
  // 1300; ShowAmounts() cuts that back. The exact end takes the whole balance, hundreds or not.
  mnNeedCount = part == 1 ? Balance() : (int(part * float(Balance())) + 50) / 100 * 100;
  ShowAmounts();
}

// The last step is left to the button for the maximum.
void QuickExchangeGoldDialogUILogic::OnAdd() {
  const int more = mnNeedCount + mStdConverter->UnitNum * mStdConverter->Coefficient;
  // Strictly less: with a balance of 100 and steps of 10 this button stops at 90.
  if (more < Balance()) Choose(more);
}
void QuickExchangeGoldDialogUILogic::OnSub() {
  // May go below zero here; ShowAmounts() raises it to 0.
  Choose(mnNeedCount - mStdConverter->UnitNum * mStdConverter->Coefficient);
}
void QuickExchangeGoldDialogUILogic::OnMax() { Choose(Balance()); }

void QuickExchangeGoldDialogUILogic::OnBuy() {
  // The count sent is the amount paid, not the number of units. At 0 the dialog just closes.
  if (mnNeedCount != 0)
    Send(PROTO_DIAMOND::CM_CURRENCY_EXCHAGE, {.stdCurrencyConver_id = std::uint32_t(mStdConverter->StdCurrencyConverID),
                                              .exchange_cnt = std::uint32_t(mnNeedCount)});
  Close();
}
