// Shows a rank before it is paid, and celebrates it afterwards.
#include "ships/page/ShipResearchUILogic.h"

#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/cost.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/research_costs.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/page/page_buttons.h"
#include "ships/page/rise.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"

// The logic keeps no copy of the ship. Each method asks the owning ShipResearchBaseUILogic for the
// previewed ship at the moment it needs her.
const TemplateOf<ShipResearchUILogic> kTemplate{"ShipResearchFrameSub/ShipResearchSub"};

void ShipResearchUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // A celebration from an earlier rise may still be running when the screen is shown again, so it
  // is ended here.
  mGains->StopAnimation();
}

void ShipResearchUILogic::OnClose() { Owner<ShipResearchBaseUILogic>().OnClickCloseButton(); }

void ShipResearchUILogic::ReloadDatas() {
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  if (!row) return;
  Owner<ShipResearchBaseUILogic>().ShowAtQuay();
  const std::string caption = RaiseTextOf(*ship);
  // At rank_max there is nothing left to raise: a ship of rank 10 with rank_max 10 gets the Max
  // sign, and button, price and materials are hidden. The caption "ID_Check" hides them too, but
  // without the Max sign.
  const bool isLast = int(ship->Rank()) >= row->rank_max, canRise = !isLast && caption != "ID_Check";
  mFace->Show(*ship, ShipFace::Page);
  mButton.SetActive(canRise);
  mButton.SetText(Localise(caption));
  mGold.SetActive(canRise);
  mGoldValue.SetActive(canRise);
  const Cost cost = ShipAdvancement::CostOfRise(*ship);
  ShowPrice(cost, *mGoldValue, *mGold);
  // Being able to pay changes only the button's look and glow. The button can still be pressed
  // without the means, and RaiseShip is called all the same.
  const bool canPay = ShipAdvancement::CanRaise(*ship);
  mButton->normalSprite = canPay ? "primary" : "secondary";
  mGlow.SetActive(canRise && canPay);
  const bool isSix = row->level >= kSixStars;
  // This has to come before OpensPlaces is asked below, since the panel for new weapon places
  // depends on what the gains show for this ship.
  mGains->Show(*ship);
  mMax.SetActive(isLast);
  mShipWeaponUnlockPanel.SetActive(!isLast && !isSix && mGains->OpensPlaces());
  mSixStarGains.SetActive(!isLast && isSix);
  if (isSix) mSixStarGains->Show(*ship, ShipResearchUtil::CostOfRank(*ship));
  mMaterials.SetActive(canRise && !isSix);
  mNeeded.Fill(cost.items.size(), [&](CostCell& cell, int i) { cell.Show(cost.items[i]); });
}

void ShipResearchUILogic::OnClickWarshipLevelUp() {
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  // Remembered before the rise is requested, while the old rank still holds, so that Celebrate can
  // follow once the rise is reported.
  mSixStarGains->Remember();
  if (ship) RaiseShip(*ship);
}

void ShipResearchUILogic::OnReceiveWarShipRankUp() {
  constexpr int kRisen = 54;   // in StdUiSound
  GameUtil::CreateParticle(mEffects, "YRLA_ui_chuanjinjie");
  UISoundPlayer::PlayUISound(kRisen);
  // The new rank is drawn first, so that both celebrations play over the cells as they are after
  // the rise.
  ReloadDatas();
  mGains->Celebrate();
  mSixStarGains->Celebrate();
}
