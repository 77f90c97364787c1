// Opens one crate at a touch.
#include "reports/BattleReportLotteryUILogic.h"

#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/tables/item_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_BATTLE_SUPPLIES.h"
#include "messages/PROTO_STAMINA.h"
#include "ui/cells/prices.h"

// Offers a crate described by the season's SupplesInfo and asks the server for it at a touch.
// ReloadDatas draws texts and buttons from that record; news of a changed count leads to OnOpened,
// which changes the wording and draws again. Closing drops the record, and the offer with it.
static const TemplateOf<BattleReportLotteryUILogic> kTemplate{"BattleReportLotteryFrame"};

void BattleReportLotteryUILogic::ShowUI(const Any& param) {
  mHasOpened = false;
  Screen::ShowUI(param);
}
void BattleReportLotteryUILogic::OnOpened() {
  mHasOpened = true;
  ReloadDatas();
}

void BattleReportLotteryUILogic::ReloadDatas() {
  const auto supplies = Datas<Season>().SupplesInfo;
  if (!supplies) return;
  const auto fuel = Datas<Player>().PlayerStaminaInfo;
  // Taking the smaller count keeps the unsigned subtraction from wrapping: 5 used of 3 gives 3 - 3
  // = 0.
  const std::uint32_t left = supplies->max_count - std::min(supplies->use_count, supplies->max_count);
  mEngeryDesc->text = Localise("ID_BattleLottery_EngeryDesc", fuel ? fuel->Value : 0);
  mEngeryNumber->text = ToText(supplies->cost_fule);
  NameCurrency(*mEngeryNumber, ItemId::Fuel);
  mDesc->text = Localise(!left        ? "ID_BattleSupplies_Not_Count"
                         : mHasOpened ? "ID_BattleLottery_Another"
                                      : "ID_BattleLottery_Desc");
  mDesc1->text = Localise("ID_BattleLottery_Desc1", left, supplies->max_count);
  mOpenBtn.SetActive(left);
  mFuel.SetActive(left);
  mEngeryDesc.SetActive(left);
  mCloseBtn.SetText(Localise(left ? "ID_BatleSupplies_BtnClose" : "ID_OK"));
  float& place = mCloseBtn->Object().position.x;   // in the middle, where it stands alone
  // The place is remembered once, before the next line can overwrite it with 0.
  if (!mBeside) mBeside = place;
  place = left ? *mBeside : 0;
}

void BattleReportLotteryUILogic::OnClickOpenButton() {
  constexpr double kPause = 0.5;   // seconds
  const auto supplies = Datas<Season>().SupplesInfo;
  // After a touch at 10.0 seconds, others are dropped until 10.5, so a quick double touch doesn't
  // buy twice.
  if (!supplies || gClock.seconds < mNextTouch) return;
  mNextTouch = gClock.seconds + kPause;
  if (!HasPriceChanged(*mEngeryNumber, [this] { ReloadDatas(); })) SendToServerBuySupplies();
}

void BattleReportLotteryUILogic::OnClose() {
  Datas<Season>().SupplesInfo = nullptr;
  Close();
}
