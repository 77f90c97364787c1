// Prices of suits are shown, and the server is asked.
#include "ships/paints/suit_dialogs.h"

#include "core/text/enumeration.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/paint_suits.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/paints/ShipPaintingSuitUILogic.h"
#include "tables/StdPaintingSuitNew.h"
#include "tables/StdPropertyPool.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"

// Fills three dialogs that each put a price on a change to the chosen ship's suit, and asks the
// server for that change when the button is pressed. ReloadDatas reads the ship's suit record and
// the table rows afresh and hands an expend id to SuitPrice, which draws goods or money from it.
// OnClick looks the price up again and sends the ship's id with its expend type. In the upgrade
// and refresh dialogs an expend type of 0 sends nothing.
void SuitPrice::Show(int expendId, const Click& payButton) {
  constexpr std::uint32_t kMoney = 2;
  const SuitCost cost(expendId);
  StandsFor(payButton.Object(), cost.ExpendType() == kMoney ? "money" : "items");   // which come first
  SetRootActive(cost.isKnown);
  if (!cost.isKnown) return;
  // Item id 0 means that no goods belong to the price, so the cell is hidden and not filled.
  mGoods->SetRootActive(cost.item.itemId != 0);
  if (cost.item.itemId) mGoods->Show(cost.item);
  mPrice.SetActive(cost.ExpendType() == kMoney);
  if (cost.ExpendType() == kMoney) ShowPrice(cost.money, *mMoneyValue, *mMoneyType);
}

SuitDialog::SuitDialog() = default;
SuitDialog::~SuitDialog() = default;

static std::uint32_t ShipId() {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  return ship ? ship->StdWarshipID() : 0;
}

void SuitUpGradeSubUI::ReloadDatas() {
  const auto worn = GetChosenShipsSuit();
  const auto suit = Owner<ShipPaintingSuitUILogic>().Shown();
  const auto pool = FindMetaData<StdPropertyPool>(int(worn.StdExtraPropId));
  if (!suit || !pool) return Close();
  // A level at or past max_level is full: at level 5 of 5 the next level is hidden, the button
  // disabled and expend id 0 passed on as the price.
  const bool isFull = int(worn.ExtraPropLevel) >= pool->max_level;
  mCurrentLevel->text = Labelled(Localise("ID_Carnival_InvationLevelDesc"), ToText(worn.ExtraPropLevel));
  mCurrentProp->text = GetDrawnProperty(worn.StdExtraPropId, worn.ExtraPropLevel);
  mNextLevel.SetActive(!isFull);
  mNextProp->text = isFull ? Localise("ID_GuildScience_MaxLevel") : GetDrawnGain(worn.StdExtraPropId);
  mUpButton->isEnabled = !isFull;
  mUpButton.SetText(Localise(isFull ? "ID_GuildScience_MaxLevel" : "ID_LevelUp"));
  mCost->Show(isFull ? 0 : suit->leveexpend_id, mUpButton);
}
void SuitUpGradeSubUI::OnClick() {
  const auto suit = Owner<ShipPaintingSuitUILogic>().Shown();
  const std::uint32_t expendType = suit ? SuitCost(suit->leveexpend_id).ExpendType() : 0;
  if (expendType) SendToServerUpgradeSuitProp(ShipId(), expendType);
}

void SuitRefreshSubUI::ReloadDatas() {
  const auto suit = Owner<ShipPaintingSuitUILogic>().Shown();
  // The candidate is worded at level 1, whatever level the present property has reached.
  const std::string candidate = GetDrawnProperty(GetChosenShipsSuit().StdFreshExtraPropId, 1);
  if (!suit) return Close();
  mCurrentProp->text = candidate.empty() ? "???" : candidate;
  mCost->Show(suit->refreshexpend_id, mUpButton);
}
void SuitRefreshSubUI::OnClick() {
  const auto suit = Owner<ShipPaintingSuitUILogic>().Shown();
  const std::uint32_t expendType = suit ? SuitCost(suit->refreshexpend_id).ExpendType() : 0;
  if (expendType) SendToServerRefreshSkinSuitProp(ShipId(), expendType);
}

// Priced by the suit that the ship has active, not by the paint in mPaint.
static int PriceOfAnother() {   // paint than the active suit's
  const auto suit = FindMetaData<StdPaintingSuitNew>(int(GetChosenShipsSuit().StdNewSuitId));
  return suit ? suit->enableexpend_id : 0;
}
void SuitExChangeSubUI::OnOpen(const Any& param) {
  if (const int* paint = param.TryGet<int>()) mPaint = std::uint32_t(*paint);
}
void SuitExChangeSubUI::ReloadDatas() { mCost->Show(PriceOfAnother(), mUpButton); }
void SuitExChangeSubUI::OnClick() {
  OnSendToServerChangeSkin(ShipId(), mPaint, SuitCost(PriceOfAnother()).ExpendType());
  // Closes without waiting for the answer, unlike the other two, which stay open and redraw.
  Close();
}
