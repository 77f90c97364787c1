// Lists ways, and goes them.
#include "ui/common/jumps/MemberGetApproachUILogic.h"

#include "engine/lang/localise.h"
#include "ui/common/QuickUI.h"

// Fills a pop-up with the ways to get a material and jumps to the one the player picks. The list
// travels as the opening argument, and each cell copies its own way, so a click needs nothing but
// its cell.
const TemplateOf<MemberGetApproachUILogic> kTemplate{"SkipGetMaterialFrame"};

void MemberGetApproachUILogic::ShowSkipShopUI(const List<SkipData>& ways) { Open<MemberGetApproachUILogic>(ways); }

bool MemberGetApproachUILogic::ShowWaysTo(const Cost& cost, int skipId) {
  const auto ways = GetSkipData(skipId, cost.HasItems() ? MaterialType::Silver : MaterialType::Other);
  if (!ways.empty()) ShowSkipShopUI(ways);
  return !ways.empty();
}

void MemberGetApproachUILogic::OnOpen(const Any& param) {
  const auto* ways = param.TryGet<List<SkipData>>();
  if (!ways) return;
  mApproachItems.Fill(ways->size(), [&](GetApproachItem& item, int i) {
    item.mWay = (*ways)[i];
    item.mDescription->text = Localise(item.mWay.skipDes);
    // A way whose skipID is 0 or less is a description only, with no button.
    item.mGotoButton.SetActive(item.mWay.skipID > 0);
  });
}

void MemberGetApproachUILogic::GetApproachItem::OnClickGotoButton() {
  if (!QuickUI::HasQuickUI(mWay.skipID)) return;
  // Copied before closing, so that the jump doesn't depend on a cell of the pop-up that is going
  // away.
  const SkipData way = mWay;
  Owner<MemberGetApproachUILogic>().Close();
  QuickUI::ShowQuickUI(way.skipID, way.jumpStr.empty() ? Any() : Any(way.jumpStr));
}
