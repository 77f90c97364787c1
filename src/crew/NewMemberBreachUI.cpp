// Weighs materials against a higher limit.
#include "crew/NewMemberBreachUI.h"

#include <climits>

#include "core/lookups/ship_grades.h"
#include "crew/NewMemberUpLvUI.h"
#include "data/global/items/item_sources.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdBreakthroughFormula.h"
#include "tables/StdBreakthroughPlan.h"
#include "tables/StdBreakthroughQuality.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
using PROTO_MEMBER::TMemberProp;

// Decides from the plan's row whether a further breakthrough exists for the member being trained,
// and shows either two cards with the cost or the panel for one who is at the end. He is fetched
// from the owning NewMemberUpLvUI when needed, not kept here. NextIn reads the plan and
// MaterialsOf turns its answer into costs, on which both the display and the button rely.
Ref<TMemberProp> NewMemberBreachUI::Member() const { return Owner<NewMemberUpLvUI>().GetCurUpLvStageMember(); }

// At pormote_rank 2 column number 3 is asked for. A member without a plan gives 0, which
// ReloadDatas takes as the end.
static int NextIn(const TMemberProp& member, const char* column) {   // of his next breakthrough; below 1: none
  const auto plan = FindMetaData<StdBreakthroughPlan>(int(member.std_id));
  return plan ? NumberedColumn(plan, column, int(member.pormote_rank) + 1) : 0;
}
static List<CostItem> MaterialsOf(const TMemberProp& member) {
  const auto formula = FindMetaData<StdBreakthroughFormula>(NextIn(member, "BreakthroughPlan"));
  return formula ? ItemsIn(*formula, "ConsumeItemId", "CurrencyItemIdNum", INT_MIN) : List<CostItem>();
}

void NewMemberBreachUI::BreachMemberCard::Show(const Ref<TMemberProp>& member, const char* title, std::uint32_t rank) {
  // The member is the same on both cards, so the rank is passed on its own: at rank 2 they get 2
  // and 3.
  ReloadDatas(member);
  RefreshBuff(rank);
  mDesc->text = Localise(title);
  // Rows are numbered one above the rank, so rank 0 asks for row 1.
  if (const auto quality = FindMetaData<StdBreakthroughQuality>(int(rank) + 1))
    mFrame->spriteName = quality->QualityIcon4;
}
void NewMemberBreachUI::ReloadDatas() {
  const auto member = Member();
  if (!member) return;
  const bool canRise = NextIn(*member, "BreakthroughOrder") >= 1;
  mUpPanel.SetActive(canRise);
  mMiddlePanel.SetActive(!canRise);
  if (!canRise) return;
  mNow->Show(member, "ID_MemberBreakThrgoh_NowDesc", member->pormote_rank);
  mNext->Show(member, "ID_MemberBreakThrgoh_NextDesc", member->pormote_rank + 1);
  const auto materials = MaterialsOf(*member);
  mCostItems.Fill(materials.size(), [&](NewSimpleItemBase& cell, int i) {
    cell.UpdateData(std::uint32_t(materials[i].itemId), HeldOfNeeded(materials[i]));
  });
}

void NewMemberBreachUI::ClickBreakThrogh() {
  constexpr int kMoreMaterials = 11;   // of Stdshopskip
  const auto member = Member();
  if (!member) return;
  // One material short is enough to open the shop instead, and no request goes out.
  if (AnyOf(MaterialsOf(*member), [](auto& item) { return !item.IsInStore(); }))
    return MemberGetApproachUILogic::ShowSkipShopUI(GetSkipData(kMoreMaterials, MaterialType::Other));
  OnSendToServerMemeberBreach(member->obj_id, member->pormote_rank + 1);
}
