// Makes better ammunition out of several pieces, for a price.
#include "ships/storage/CannonBallRankUpDialog.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/items/ammunition.h"
#include "data/global/items/cost.h"
#include "data/global/player/money.h"
#include "engine/lang/parse.h"
#include "tables/StdCannonBall.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"

// Turns several pieces of one ammunition into the kind named by its remakeUpID. Picking a type
// lists its stacks, picking a stack sets the source, and the count then drives the needed pieces,
// the target number and the price. mBallId and mCount are the shared state; the handlers change
// them and redraw through ReloadRankUpCount. The server gets both from Send, and the ammunition
// update that follows redraws the dialog and lights the effect.
const TemplateOf<CannonBallRankUpDialog> kTemplate{"CallonBallRankUpDialog"};

CannonBallRankUpDialog::CannonBallRankUpDialog() = default;

void CannonBallRankUpDialog::SetBallId(std::uint32_t ballId) {
  mBallId = ballId;
  // A new source starts at one, since the old count may be more than its stock allows.
  mCount = 1;
  if (IsVisible()) ReloadRankUpCount();
}

void CannonBallRankUpDialog::LoadResource() {
  // A second call must not add the repeat callbacks again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  AddRepreatedCallback(mAddButton, {this, &CannonBallRankUpDialog::OnClickAdd});
  AddRepreatedCallback(mDisButton, {this, &CannonBallRankUpDialog::OnClickDis});
}

// Only the count starts afresh here. The source is forgotten in OnClose instead.
void CannonBallRankUpDialog::OnOpen(const Any&) { mCount = 1; }
void CannonBallRankUpDialog::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  mEffect.SetActive(false);
}

void CannonBallRankUpDialog::OnClose() {
  mBallId = 0;
  Close();
}

void CannonBallRankUpDialog::OnType() {
  // The source was picked from the old type's list, so it is dropped before the new list is drawn.
  mBallId = 0;
  mCount = 1;
  ReloadDatas();
}

void CannonBallRankUpDialog::ReloadDatas() {
  const List<CannonBallStack> stacks = GetCannonBallStacks(mBallType->Type());
  mItemGrid.Fill(stacks.size(), [&](ItemCell& cell, int i) { cell.Show(stacks[i].ballId, ToText(stacks[i].count)); });
  mBallType->ReloadDatas();
  ReloadRankUpCount();
}

static int Held(int ballId) { return int(Datas<Ammunition>().GetCannonBallCount(ballId)); }
static std::int64_t PriceOf(const StdCannonBall& source, int count) {
  // Widened before the multiplication: 3,000,000 for each of 1,000 pieces is 3,000,000,000, which
  // a 32-bit int can't hold.
  return std::int64_t(source.remakeMoneyNum) * count;
}
void CannonBallRankUpDialog::ReloadSourceTarget() {
  const auto source = GetMetaData<StdCannonBall>(mBallId);
  // Without a source its own empty row is passed on, so the target is empty too. A source whose
  // remakeUpID has no row still shows its need and price, but no target.
  const auto target = source ? GetMetaData<StdCannonBall>(source->remakeUpID) : source;
  mSourceItem.SetActive(bool(source));
  mTargetItem.SetActive(bool(target));
  ShowProperties(mSourcePropertysGrid, source);
  ShowProperties(mTargetPropertysGrid, target);
  mRankUpCountTipsLabel->text = target ? Localise("ID_CallonBall_RankUp_Tips", source->remakeNum) : "";
  // With a remakeNum of 5 and a count of 3, the source shows what is held against 15 and the
  // target shows 3.
  if (source) mSourceItem->Show(source->ID, HeldOfNeeded(Held(source->ID), mCount * source->remakeNum));
  if (target) mTargetItem->Show(target->ID, ToText(mCount));
  mCurrencyIcon.SetActive(bool(source));
  mCurrencyNum->text = source ? ToText(PriceOf(*source, mCount)) : "";
  if (source) mCurrencyIcon->spriteName = GameUtil::GetCurrencyIcon(source->remakeMoneyType);
}

void CannonBallRankUpDialog::ReloadRankUpCount() {
  // Set quietly, because OnInputChange ends in this method and would otherwise be called from it
  // again.
  mInput->SetQuietly(ToText(mCount));
  ReloadSourceTarget();
}

// How often the player's stock allows it; -1: the row doesn't say.
static int MostOf(std::uint32_t ballId) {
  const auto source = GetMetaData<StdCannonBall>(ballId);
  // Whole division: 17 held at 5 each allow 3. A remakeNum below 1 also gives -1, which keeps zero
  // out of the division.
  return source && source->remakeNum >= 1 ? Held(source->ID) / source->remakeNum : -1;
}

void CannonBallRankUpDialog::OnClickAdd() {
  // Takes up the typed number first, so the step starts from what is on the screen. When MostOf
  // gives -1, a count of 1 or more doesn't rise.
  TryParse(mInput->Value(), mCount);
  if (mCount < MostOf(mBallId)) ++mCount;
  ReloadRankUpCount();
}
void CannonBallRankUpDialog::OnClickDis() {
  TryParse(mInput->Value(), mCount);
  // Stepping down ends at 1.
  if (mCount >= 2) --mCount;
  ReloadRankUpCount();
}
void CannonBallRankUpDialog::OnInputChange() {
  TryParse(mInput->Value(), mCount);
  const int most = MostOf(mBallId);
  if (most < 0) return;
  // Only the upper end is cut: 9 typed with stock for 3 becomes 3. With stock for none it becomes
  // 0, which OnClickRankUpButton turns away with a message.
  mCount = std::min(mCount, most);
  ReloadRankUpCount();
}

void CannonBallRankUpDialog::OnClickHelp() { ShowHelp(Localise("ID_CannonBallRankUpHelpText")); }

void CannonBallRankUpDialog::OnClickRankUpButton() {
  if (mBallId == 0) return ShowToast(Localise("ID_CannonBall_NoRankUpSource_Tips"));
  if (mCount <= 0) return ShowToast(Localise("ID_CannonBall_ExchangeCountNull_Tips"));
  const auto source = GetMetaData<StdCannonBall>(mBallId);
  if (!source) return;
  const std::string question = Localise("ID_CannonBall_Tochange_Cost_Tips",
                                        GameUtil::GetCurrencyText(source->remakeMoneyType), PriceOf(*source, mCount));
  AskUnlessNotToday("TochangeBall", question, {this, &CannonBallRankUpDialog::Send});
}
void CannonBallRankUpDialog::Send() { SendToServerCannonBallRankUp(mBallId, mCount); }

void CannonBallRankUpDialog::OnRankedUp() {
  // The new stock is drawn first, then the effect is lit until the timer puts it out.
  ReloadDatas();
  mEffect.SetActive(true);
  RegisteAndStartTimer(1, {this, [this] { mEffect.SetActive(false); }});
}
