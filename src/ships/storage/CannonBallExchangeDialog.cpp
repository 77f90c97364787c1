// Turns ammunition into another type of the same stars, level and fit, for a price.
#include "ships/storage/CannonBallExchangeDialog.h"

#include <climits>
#include <cmath>

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/items/ammunition.h"
#include "data/global/player/money.h"
#include "data/global/port/port_buildings.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CANNONBALL.h"
#include "ships/storage/CannonBallInfoDialog.h"
#include "tables/StdCannonBall.h"
#include "tables/StdCannonBallType.h"
#include "ui/framework/touch.h"

// Lets the player pick a target type and a count for one source ball, shows the price and sends
// the exchange. ShowUI works out the candidates, a click on one sets the target, and the Reload
// methods redraw the parts that depend on it. The count and both ids are the state they share. The
// stock is not changed here: the server's messages bring the result, and OnExchanged redraws from
// it.
const TemplateOf<CannonBallExchangeDialog> kTemplate{"CallonBallExchangeDialog"};

CannonBallExchangeDialog::CannonBallExchangeDialog() = default;

void CannonBallExchangeDialog::SetSourceBallId(std::uint32_t ballId) {
  mSourceBallId = ballId;
  if (IsVisible()) ReloadTargetCannonBall();
}
void CannonBallExchangeDialog::SetTargetBallId(std::uint32_t ballId) {
  mTargetBallId = ballId;
  if (IsVisible()) ReloadTargetCannonBall();
}

void CannonBallExchangeDialog::LoadResource() {
  // A second pass would register the repeating callbacks twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  AddRepreatedCallback(mAddButton, {this, &CannonBallExchangeDialog::OnClickAdd});
  AddRepreatedCallback(mDisButton, {this, &CannonBallExchangeDialog::OnClickDis});
}

// Forgets the last target and count, but keeps the source, which is given through SetSourceBallId.
void CannonBallExchangeDialog::OnOpen(const Any&) {
  mTargetBallId = 0;
  mCount = 1;
  mBallTypeNode.SetActive(false);
  mTargetPropertyGrid.SetActive(true);
}
void CannonBallExchangeDialog::ShowUI(const Any& Param) {
  // Must come before the candidates are drawn, as ReloadBallType reads this list.
  CalcExchangeType();
  Screen::ShowUI(Param);
  // The effect may still be on from an exchange whose timer had not run out.
  mExchangeEffect.SetActive(false);
}

// Only a convertUnlock of 1 sets a condition: the naval building named by convertValue1 must have
// reached level 1.
static bool IsUnlocked(const StdCannonBall& target) {
  return target.convertUnlock != 1 || Datas<PortBuildings>().GetNavalBuildingLevel(target.convertValue1) >= 1;
}

void CannonBallExchangeDialog::CalcExchangeType() {
  // Cleared before the source is looked up, so an unknown source leaves no candidates.
  mExchangeBalls.clear();
  const auto source = GetMetaData<StdCannonBall>(mSourceBallId);
  if (!source) return;
  for (const auto& ball : EveryRow<StdCannonBall>())
    if (ball->ID != source->ID && ball->BulletStar == source->BulletStar && ball->level == source->level &&
        ball->shipType == source->shipType && ball->weaponType == source->weaponType && IsUnlocked(*ball))
      mExchangeBalls.push_back(ball->ID);
}

std::uint32_t CannonBallExchangeDialog::Held() const { return Datas<Ammunition>().GetCannonBallCount(mSourceBallId); }

void CannonBallExchangeDialog::ReloadDatas() {
  const auto source = GetMetaData<StdCannonBall>(mSourceBallId);
  mSource->Show(source);
  if (source) ShowProperties(mSourcePropteryGrid, source);
  mItemCounter->text = Format("{0}", Held());
  ReloadTargetCannonBall();
  ReloadBallType();
  ReloadExchageCount();
}

// Without a target the plus sign shows and the price stays empty.
void CannonBallExchangeDialog::ReloadTargetCannonBall() {
  const auto target = GetMetaData<StdCannonBall>(mTargetBallId);
  mAddSprite.SetActive(!target);
  mTargetItem->Show(mTargetBallId, "");
  ShowProperties(mTargetPropertyGrid, target);
  ReloadCurrency();
}

void CannonBallExchangeDialog::ReloadBallType() {
  mBallTypeGrid.Fill(mExchangeBalls.size(), [&](BallTypeCell& cell, int i) {
    // The cell keeps the id for its click. The row is there, since the ids were taken from this
    // same table.
    const auto ball = GetMetaData<StdCannonBall>(cell.mBallId = mExchangeBalls[i]);
    const auto type = GetMetaData<StdCannonBallType>(ball->BulletType);
    if (type) cell.mBallTypeLabel->text = type->name;
    // A line under each row but the last: of three rows, index 2 gets none.
    cell.mLine.SetActive(i + 1 < int(mExchangeBalls.size()));
  });
}

void CannonBallExchangeDialog::BallTypeCell::OnClickCell() {
  auto& dialog = Owner<CannonBallExchangeDialog>();
  dialog.SetTargetBallId(mBallId);
  // The list is open when one of its cells is clicked, so the switch closes it and brings the
  // target's properties back.
  dialog.ChooseBallTypeSwitch();
}

// The candidates lie where the target's properties are.
void CannonBallExchangeDialog::ChooseBallTypeSwitch() {
  // Grid and list swap places, so one of them shows at a time. Whichever appears is filled afresh.
  const bool opens = !mBallTypeNode.IsActive();
  mBallTypeNode.SetActive(opens);
  mTargetPropertyGrid.SetActive(!opens);
  opens ? ReloadBallType() : ReloadTargetCannonBall();
}

void CannonBallExchangeDialog::ReloadExchageCount() {
  mInput->SetQuietly(Format("{0}", mCount));
  ReloadCurrency();
}

// The server refuses what is too much, however much it is.
static int PriceOf(const StdCannonBall& target, int count) {
  // Multiplied in 64 bits, then capped: 3,000,000 times 1,000 would not fit an int and shows as
  // 2,147,483,647.
  return int(std::min<std::int64_t>(std::int64_t(target.convertMoneyNum) * count, INT_MAX));
}
void CannonBallExchangeDialog::ReloadCurrency() {
  const auto target = GetMetaData<StdCannonBall>(mTargetBallId);
  mCurrencyCount->text = target ? Format("{0}", PriceOf(*target, mCount)) : "";
  mCurrencyIcon.SetActive(bool(target));
  // Icon and colour need the row; without one the icon is hidden already.
  if (!target) return;
  mCurrencyIcon->spriteName = GameUtil::GetCurrencyIcon(target->convertMoneyType);
  mCurrencyCount->color = GameUtil::GetPriceColor(PriceOf(*target, mCount), target->convertMoneyType);
}

void CannonBallExchangeDialog::OnClickAdd() {
  // Stops at what is held. With nothing held the count stays at 1.
  if (mCount < int(Held())) ++mCount;
  ReloadExchageCount();
}
void CannonBallExchangeDialog::OnClickDis() {
  if (mCount > 1) --mCount;
  ReloadExchageCount();
}
void CannonBallExchangeDialog::OnInputChange() {
  mCount = int(Held());   // what a text that is no number stands for
  TryParse(mInput->Value(), mCount);
  // A typed -5 counts as 5. A typed 0 remains and is turned down by OnClickExchangeButton; a
  // number above the stock is not cut here.
  mCount = std::abs(mCount);
  ReloadExchageCount();
}

void CannonBallExchangeDialog::OnClickExchangeButton() {
  if (mTargetBallId == 0) return ShowToast(Localise("ID_CannonBall_NoExchangeTarget_Tips"));
  if (mCount <= 0) return ShowToast(Localise("ID_CannonBall_ExchangeCountNull_Tips"));
  const auto target = GetMetaData<StdCannonBall>(mTargetBallId);
  if (!target) return;
  const std::string question = Localise("ID_CannonBall_Exchange_Cost_Tips",
                                        GameUtil::GetCurrencyText(target->convertMoneyType), PriceOf(*target, mCount));
  AskUnlessNotToday("ExchangeBall", question, {this, &CannonBallExchangeDialog::Send});
}
// Reads the ids and the count when it runs, not when the question was put.
void CannonBallExchangeDialog::Send() { SendToServerCannonBallExchange(mSourceBallId, mTargetBallId, mCount); }

void CannonBallExchangeDialog::OnExchanged() {
  // The new stock is drawn first, then the effect plays until the timer ends it.
  ReloadDatas();
  mExchangeEffect.SetActive(true);
  RegisteAndStartTimer(1, {this, [this] { mExchangeEffect.SetActive(false); }});
}

void CannonBallExchangeDialog::OnDeleted(const PROTO_CANNONBALL::TSM_CANNONBALL_DELETE& msg) {
  // Other balls may go without touching this dialog. Once its own source is gone, neither the info
  // dialog nor this one has anything left to show.
  if (msg.CannonBallid != mSourceBallId) return;
  GetUI<CannonBallInfoDialog>().Close();
  Close();
}
