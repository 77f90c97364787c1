// Counts materials.
#include "ui/cells/ShipResearchPartRankItem.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/objects.h"

// Shows one material of a cost through ItemCell and decides whether it can be bought on the spot.
// UpdateResearchItem keeps the cost, draws the item and turns on the buy button if stock is short
// and IsSold agrees. A click hands the kept cost to the owning MaterialBuyer.
ShipResearchPartRankItem::ShipResearchPartRankItem()
    : ItemCell({"StuffIcon", "StuffName", "StuffCount", "StarLevel", "Limit?", "LimitValue?"}) {}

// The rules sell all materials but some, or none, and only for what is still low.
static bool IsSold(const StdItem_Stuff& item, int rank, int sale) {
  enum { AllButThose, All };
  // One variable is read twice: as a number for the mode, and as a list of ids split at "|".
  // Without it the mode is -1, and nothing is sold.
  const int mode = GameUtil::GetStdGlobalVariablesInt(Variable::MaterialSales, -1);
  const bool isNamed =
      mode == AllButThose &&
      Split(GameUtil::GetStdGlobalVariablesString(Variable::MaterialSales), "|").Contains(ToText(item.id));
  // The variable that sale names holds a rank limit, which is itself excluded: with 5, rank 4 can
  // still buy and rank 5 can't.
  return (mode == All || mode == AllButThose) && !isNamed && item.can_quick_buy == 1 &&
         rank < GameUtil::GetStdGlobalVariablesInt(sale);
}

void ShipResearchPartRankItem::UpdateResearchItem(const CostItem& item, int rank, int sale) {
  mNeed = item;
  SetRootActive(true);
  if (!ShowItem(std::uint32_t(item.itemId), HeldOfNeeded(item))) return;
  mQuality->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  const bool isOffered = !item.IsInStore() && IsSold(*Item(), rank, sale);
  mLessBg.SetActive(isOffered);
  mBuyButton.SetActive(isOffered);
}

void ShipResearchPartRankItem::PlayAnimation() { Replay(mEffect); }
void ShipResearchPartRankItem::OnBuyMaterial() { Owner<MaterialBuyer>().ShowQuickBuy(mNeed); }
