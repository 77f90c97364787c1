// Shows a ship, and begins what the player wants to do for her.
#include "ships/page/ShipResearchMainUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/research_costs.h"
#include "engine/lang/localise.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/page/page_buttons.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"

void ShipResearchMainUILogic::OnUpdate() {
  Screen::OnUpdate();
  if (std::exchange(mIsChanged, false)) Draw();
}

void ShipResearchMainUILogic::Draw() {
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  if (!ship || !ship->GetStdWarship()) return;
  mBoolViewStatus = false;
  const bool isOwned = ship->Rank() > 0;
  isOwned ? CameraEffectManager::DisableCameraGray() : void(CameraEffectManager::EnableCameraGray());
  DepotShipController::NewDepotShipController(ship, !isOwned);
  mShipStatus->Show(*ship);
  const auto bonuses = BonusesOf(*ship);
  mJiaChengBase.SetActive(!bonuses.empty());
  ShowBonuses(mJiaChengList, bonuses, PlayerShipJiaCheng::Long);
  DrawResearch(*ship);
  DrawFigures(ship);
}

void ShipResearchMainUILogic::DrawFigures(const Ref<AWarship>& ship) {
  const bool isLast = int(ship->Rank()) == ship->GetStdWarship()->rank_max;
  mViewMaxPropertyBtn.SetActive(!isLast);
  mViewMaxPropertyBtn.SetText(Localise(mBoolViewStatus ? "ID_ViewCurrentShipProperty" : "ID_ViewMaxShipProperty"));
  mShipPreviewProperty->UpdateShipInfo(ship,
                                       mBoolViewStatus ? ship->GetWarShipMaxProperty() : ship->GetWarShipProperty());
}
void ShipResearchMainUILogic::OnClickViewProperBtn() {
  mBoolViewStatus = !mBoolViewStatus;
  DrawFigures(Owner<ShipResearchBaseUILogic>().PreviewShipData());
}

void ShipResearchMainUILogic::DrawResearch(const AWarship& ship) {
  const bool isShared = Owner<ShipResearchBaseUILogic>().IsShared();
  const bool isOffered = IsOffered(ShipCommand::Raise, ship, isShared), hasPrice = isOffered && IsPriceShown(ship);
  mResearchButton.SetActive(isOffered);
  mResearchButton.SetText(Localise(RaiseTextOf(ship)));
  mResearchButton->isEnabled = !IsOnLoan(ship);
  mCanResearchSys.SetActive(isOffered && ship.Rank() > 0 && ShipAdvancement::CanRaise(ship));
  mResearchMoneyType.SetActive(hasPrice), mResearchMoneyLabel.SetActive(hasPrice);
  if (hasPrice) ShowPrice(ShipResearchUtil::CostOfRank(ship), *mResearchMoneyLabel, *mResearchMoneyType);
}

// Research

static void Buy(const AWarship& ship) {
  OnSendToServerBuyWarship(ship, ShipResearchUtil::CostOfRank(ship).Piles<PROTO_WARSHIP::TExpendItem>());
}
static std::string PurchaseQuestion(const Cost& cost, const StdWarship& row) {
  const char* key = cost.currency == 1   ? "ID_Ship_BuyShipByDiamond"
                    : cost.currency == 2 ? "ID_Ship_BuyShipByGold"
                                         : nullptr;
  return key ? Localise(key, cost.money, ToText(row.name)) : "";
}
static void AskToBuy(const Ref<AWarship>& ship) {
  const Cost cost = ShipResearchUtil::CostOfRank(*ship);
  if (!cost) return ShowToast(Localise("ID_Data_Error"));
  ShowDialog(DialogData(
      PurchaseQuestion(cost, *ship->GetStdWarship()), Localise("ID_OK"), [ship] { Buy(*ship); },
      Localise("ID_Cancel")));
}
// A beginner's first ships are his as soon as their four parts are there.
static void ResearchAtOnce(const AWarship& ship) {
  int ranks = 0;
  for (int part = 0; part < AWarship::kParts; ++part) ranks += ship.GetWarshipPartLv(part);
  if (ranks == AWarship::kParts) return Buy(ship);
  ShowDialog(DialogData(Localise("ID_Ship_ResearchPartInfo", ship.Rank() + 1), Localise("ID_OK")));
}

void ShipResearchMainUILogic::OnClickBuyWarship() {
  constexpr int kResearched = 0, kBought = 1, kBeginnersEnd = 3;   // have_type; the player's level
  auto& frame = Owner<ShipResearchBaseUILogic>();
  const Ref<AWarship> ship = frame.PreviewShipData();
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  if (!row) return;
  const auto& role = Datas<Player>().PlayerInfo;
  const bool isBeginner = role && int(role->Level) < kBeginnersEnd;
  if (ship->Rank() == 0 && row->have_type == kBought)
    AskToBuy(ship);
  else if (ship->Rank() == 0 && row->have_type == kResearched && isBeginner)
    ResearchAtOnce(*ship);
  else
    frame.OnOpenSubUI(ShipResearchSub::ShipResearchSub);
}
