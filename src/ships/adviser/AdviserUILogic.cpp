// Shows a ship's capacities and the tabs behind them.
#include "ships/adviser/AdviserUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/text/numbers.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/adviser.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "engine/widgets/layout.h"
#include "handlers/battle/arena_items.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/adviser/AdviserSubShipOpenSelectWnd.h"
#include "tables/StdAdviserStrongContent.h"
#include "tables/StdAdviserStrongTap.h"
#include "tables/StdWarship.h"
#include "ui/common/help.h"
#include "ui/lists/reading.h"
using PROTO_WARSHIP::EFIGHT_CAPACITY_Total;

// Keeps two choices, the ship and the tab, and draws everything from them. OnOpen sets both,
// ShowUI asks the server for fight capacities, and ReloadDatas draws the ship, her total, the two
// groups of tabs and the entries of the chosen tab. A click on a tab or a change of ship alters
// one choice and draws again. The cells read both choices from their owner, so these have to be
// set before any redraw.
const TemplateOf<AdviserUILogic> kTemplate{"AdviserFrame"};

void AdviserUILogic::OnOpen(const Any& param) {
  const int* openType = param.TryGet<int>();
  // The chosen tab outlives a closing: without a 1 in the parameter it is replaced only if there
  // was none.
  if (!mCurTap || (openType && *openType == 1)) {
    const auto tabs = AdviserTabs(Adviser_Strength);
    // With no strength tabs the choice stays none, and UpdateInfo then hides all entries.
    mCurTap = tabs.empty() ? Row<StdAdviserStrongTap>() : tabs[0];
  }
  const auto ship = Datas<Warships>().SelectPlayerShip();
  // 0 stands for no ship; ShowUI then skips the request for her capacity.
  mShipId = ship ? int(ship->StdWarshipID()) : 0;
}
void AdviserUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  OnSendToServerShipPublicCapacity(EFIGHT_CAPACITY_Total);
  if (mShipId) OnSendToServerShipCapacity(std::uint32_t(mShipId), EFIGHT_CAPACITY_Total);
  SendArenaSpecialEffectList();
}
Ref<AWarship> AdviserUILogic::Warship() const { return Datas<Warships>().GetWarship(mShipId); }
void AdviserUILogic::OnSelectPlayerShip(int shipId) {
  mShipId = shipId;
  // Draws at once with the numbers already at hand. The request below follows, and its answer
  // draws again through mCapacities.
  ReloadDatas();
  OnSendToServerShipCapacity(std::uint32_t(shipId), EFIGHT_CAPACITY_Total);
}

void AdviserUILogic::ReloadDatas() {
  const auto ship = Warship();
  mShip.SetActive(bool(ship));
  if (ship) mShip->Show(*ship);
  mCapacity->text =
      Localise("ID_Adviser_CurCapacity",
               view::GroupedNumber(Datas<FightCapacity>().GetShipTotalFightCapacity(std::uint32_t(mShipId))));
  ShowTabs();
  mTabInfo->UpdateInfo(mCurTap);
}

// Tabs

void AdviserUILogic::ShowTabs() {
  const auto ship = Warship();
  // Only the strength tabs can carry the recommended mark. The resource tabs are compared with a
  // none row, so none of them gets it.
  mStrong->Fill(AdviserTabs(Adviser_Strength), ship ? RecommendedTab(*ship) : Row<StdAdviserStrongTap>());
  mRes->Fill(AdviserTabs(Adviser_Resources), Row<StdAdviserStrongTap>());
  // Comes after both fills, as the number of cells decides how much room each group takes.
  mGroups->Reposition();
}
void AdviserUILogic::TabGroup::Fill(const List<Row<StdAdviserStrongTap>>& tabs,
                                    const Row<StdAdviserStrongTap>& recommended) {
  const auto& chosen = Owner<AdviserUILogic>().mCurTap;
  // A group without tabs vanishes together with its header.
  SetRootActive(!tabs.empty());
  mTabs.Fill(tabs.size(), [&](AdviserTabClass& cell, int i) {
    cell.RefreshData(tabs[i], tabs[i] == chosen, tabs[i] == recommended);
  });
}
void AdviserUILogic::TabGroup::OnClickHeader() {
  mTabs.SetActive(!mTabs.IsActive());
  // Read after the switch above, so the arrow is flipped while the list is open.
  mArrow->flipY = mTabs.IsActive();
  Owner<AdviserUILogic>().mGroups->Reposition();
}

void AdviserUILogic::AdviserTabClass::RefreshData(const Row<StdAdviserStrongTap>& tab, bool isChosen,
                                                  bool isRecommended) {
  const auto ship = std::uint32_t(Owner<AdviserUILogic>().mShipId);
  // A locked tab is only dimmed. It still takes clicks, so that OnClickTab can tell what is
  // lacking.
  const float alpha = IsAdviserTabOpen(*tab) ? 1 : 0.5f;
  mTab = tab;
  mName->text = ToText(tab->TagName);
  // Resource tabs have no score; the empty text clears what the cell may have shown before.
  mScore->text = tab->Tap == Adviser_Strength
                     ? view::GroupedNumber(Datas<FightCapacity>().GetShipCapacityNum(ship, tab->CapacityType))
                     : "";
  mGround->spriteName = isChosen ? "anniu_xuanzhong_h" : "anniu_weixuanzhong_l";
  mRecommend.SetActive(isRecommended);
  mName->SetAlpha(alpha);
  mScore->SetAlpha(alpha);
}

// Some types of ship have no skills to develop.
static bool HasSkills(const Ref<AWarship>& ship) {
  // The variable holds types parted by '|': with "2|5" a ship of type 5 passes and one of type 3
  // doesn't. Without a ship the answer is no.
  return ship && GameUtil::StringToIntList('|', GameUtil::GetStdGlobalVariablesString(Variable::ShipTypesWithSkills))
                     .Contains(ship->GetStdWarship()->type);
}
void AdviserUILogic::OnClickTab(const Row<StdAdviserStrongTap>& tab) {
  constexpr int kSkills = 1030;
  // Both refusals leave before mCurTap changes, so the old tab stays chosen. This one has a
  // general text, the next takes its text from the tab's first content row and stays silent if
  // that row is missing.
  if (tab->Isopen != 1 || (tab->ID == kSkills && !HasSkills(Warship())))
    return ShowToast(Localise("ID_StdStrong_weikaiqi"), Refusal);
  if (!IsAdviserTabOpen(*tab)) {
    if (const auto first = FindMetaData<StdAdviserStrongContent>(tab->subtab1))
      ShowToast(Localise(first->Lock), Refusal);
    return;
  }
  // Has to precede ShowTabs, since TabGroup::Fill marks the chosen cell by mCurTap.
  mCurTap = tab;
  ShowTabs();
  ReadFromStart(*mTabInfo->GetGameObject());
  mTabInfo->UpdateInfo(tab);
}

void AdviserUILogic::OnBtnFrameHelp() { ShowHelp("ID_Adviser_Help"); }
void AdviserUILogic::OnBtnChangeShip() {
  // Without a ship the list still opens, only with none to begin with.
  if (const auto ship = Warship()) mShipOpenSelect->BeginWith(ship);
  PushUIBase(&*mShipOpenSelect);
}
