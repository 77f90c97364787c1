// Shows the same rank, price and gains as the ship's own page, and pays in the same way.
#include "ships/workshop/CultivateAdvancedSubUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/research_costs.h"
#include "engine/lang/localise.h"
#include "ships/page/page_buttons.h"
#include "ships/page/rise.h"
#include "ships/workshop/CultivateUILogic.h"
#include "tables/StdWarship.h"

// Runs the workshop page on which a ship's rank is raised. ReloadDatas redraws it from the ship
// that the owning CultivateUILogic previews, a click hands her to RaiseShip, and the rank-up event
// redraws the page and starts the celebration. The ship is looked up anew in each step, so the
// page holds no record of her in between.
const TemplateOf<CultivateAdvancedSubUILogic> kTemplate{"Cultivate/CultivateAdvancedSubFrame"};
const WorkshopPage kPage{"Advanced", typeid(CultivateAdvancedSubUILogic)};

Ref<AWarship> CultivateAdvancedSubUILogic::Ship() const { return Owner<CultivateUILogic>().PreviewShipData(); }

void CultivateAdvancedSubUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  mGains->StopAnimation();
}

void CultivateAdvancedSubUILogic::ReloadDatas() {
  constexpr int kSixStars = 6;
  const Ref<AWarship> ship = Ship();
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  if (!row) return;
  const std::string caption = RaiseTextOf(*ship);
  const bool isLast = int(ship->Rank()) >= row->rank_max, isSix = row->level >= kSixStars;
  // There is no button at the last rank, for a ship on loan, or when the caption is "ID_Check".
  const bool canRise = !isLast && caption != "ID_Check" && !IsOnLoan(*ship);
  mStatus->Show(*ship);
  mGains->Show(*ship);
  // Below six stars this panel shows if the next rank opens places; from six stars on
  // mSixStarGains stands instead. At the last rank neither does.
  mWeapons.SetActive(!isLast && !isSix && mGains->OpensPlaces());
  mSixStarGains.SetActive(!isLast && isSix);
  mMax.SetActive(isLast);
  if (isSix) mSixStarGains->Show(*ship, ShipResearchUtil::CostOfRank(*ship));
  // At the last rank there is no rise to price, so an empty Cost goes in.
  ShowCosts(mCosts, isLast ? Cost() : ShipAdvancement::CostOfRise(*ship));
  mCosts.SetActive(!isLast);   // and says nothing about having no rows
  mButton.SetActive(canRise);
  mButton.SetText(Localise(caption));
  mGlow.SetActive(canRise && ShipAdvancement::CanRaise(*ship));
}

void CultivateAdvancedSubUILogic::OnClickWarshipLevelUp() {
  // Comes before RaiseShip, while the panel still stands at the rank about to be left.
  mSixStarGains->Remember();
  if (const Ref<AWarship> ship = Ship()) RaiseShip(*ship);
}
void CultivateAdvancedSubUILogic::OnReceiveWarShipRankUp() {
  constexpr int kRisen = 54;   // in StdUiSound
  UISoundPlayer::PlayUISound(kRisen);
  // The redraw comes first, so that the celebration plays over the figures of the new rank.
  ReloadDatas();
  mGains->Celebrate();
  mSixStarGains->Celebrate();
}
