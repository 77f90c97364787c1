// Shows a part with the cost of what can be done with it, and does it.
#include "ships/equipment/ShipUnitsRankSubUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "data/global/items/extra_parts.h"
#include "messages/PROTO_EXTRAPART.h"
#include "ships/equipment/ShipUnitsAllProperSubUILogic.h"
#include "ships/equipment/ShipUnitsSuperJingLianUILogic.h"
#include "ships/equipment/ShipUnitsUILogic.h"
#include "tables/StdExtraPart.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
#include "ui/common/purchases/QuickBuyMaterialUILogic.h"
#include "ui/framework/objects.h"
using namespace ShipUnitsUtil;

// Does three kinds of work on the part at the owner's place: raising its rank, reforming and
// refining it. ShowUI picks the tab and begins mRolls, and ReloadDatas draws part, labels, cost
// and properties from the current data. The action button sends a rank-up itself or leaves the
// roll to mRolls. Answers come back as events, which redraw the screen or let mRolls continue.
// mIsAsked joins the two ends: it is set with the request, and OnExtraUpUpdate plays the effects
// just when it is set.
const TemplateOf<ShipUnitsRankSubUILogic> kTemplate{"ShipUnitsRankFrame"};

ShipUnitsRankSubUILogic::ShipUnitsRankSubUILogic() = default;
ShipUnitsRankSubUILogic::~ShipUnitsRankSubUILogic() = default;

void ShipUnitsRankSubUILogic::ShowUI(const Any& param) {
  // Without a tab in the parameter the last one stays.
  if (const int* tab = param.TryGet<int>()) mTab = SelectTab(*tab);
  LoadResource();
  // Has to follow the choice of tab, which decides the mode. The rank tab gets Refine too, but
  // takes its cost and its action from elsewhere.
  mRolls.Begin(Owner<ShipUnitsUILogic>().Place(), mTab == SelectTab::GaiZaoTab ? PartRolls::Reform : PartRolls::Refine);
  // A request from an earlier showing must not set off effects in this one.
  mIsAsked = false;
  mTargets.SetActive(false);
  mRisen.SetActive(false);
  mRolled.SetActive(false);
  Screen::ShowUI(param);
  mProperties->StopAnimation();
  for (int i = 0; i < mStuffItems.Size(); ++i) mStuffItems[i].StopAnimation();
}
void ShipUnitsRankSubUILogic::HideUI() {
  // Ends a series of rolls first, because the answers that carry it on are listened for while the
  // screen is shown.
  mRolls.End();
  Screen::HideUI();
}

Ref<ShipUnitsRankSubUILogic::Unit> ShipUnitsRankSubUILogic::Part() const {
  return Owner<ShipUnitsUILogic>().Place().Part();
}
Row<StdExtraPart> ShipUnitsRankSubUILogic::PartRow() const {
  const Ref<Unit> part = Part();
  return part ? FindMetaData<StdExtraPart>(int(part->stdpartid)) : Row<StdExtraPart>();
}
// Reads both without a check, so the place must hold a part that has a table row. A rank above the
// table's highest counts as highest too.
bool ShipUnitsRankSubUILogic::IsHighest() const { return int(Part()->rank) >= PartRow()->qualitymax; }

// Drawing

void ShipUnitsRankSubUILogic::ReloadDatas() {
  const Ref<Unit> part = Part();
  // ShowPart, ShowWork and ShowCost rely on this check and don't repeat it. If it fails, the
  // screen keeps what it showed.
  if (!part || !PartRow()) return;
  ShowPart(*part);
  ShowWork();
  ShowCost(*part);
  const bool isReform = mTab == SelectTab::GaiZaoTab;
  mProperties->Show(part, [&](int i) {
    using enum ShipUnitsPropertyItem::Lock;
    if (mTab == SelectTab::JinJieTab) return None;
    // Locked is tested first, so a property the player has locked keeps its button even on the
    // reform tab. There, one that is not locked and not rolled is Fixed; on the refine tab it is
    // Open.
    return mRolls.IsLocked(i) ? Locked : isReform && !mRolls.IsRolled(i) ? Fixed : Open;
  });
  // Must come after Show, which hides the next-rank line of each property it draws.
  if (mTab == SelectTab::JinJieTab && !IsHighest()) mProperties->ShowNextRank(*part);
}

// The rank is passed apart from the part, so that the same part can also be drawn one rank higher.
void ShipUnitsRankSubUILogic::PartView::Show(const Unit& part, int rank) {
  const auto row = FindMetaData<StdExtraPart>(int(part.stdpartid));
  mName->text = row->name;
  mIcon->path = PathManager::GetExtraPartIconPath(row->icon);
  mStage->spriteName = PlayerShipHelper::SetPartsInfoTyStage(rank, 1);
  mLeaf->Show(rank, 1);
}
void ShipUnitsRankSubUILogic::ShowPart(const Unit& part) {
  const auto row = PartRow();
  const int rank = int(part.rank);
  // A part at rank 5 with a qualitymax of 5 has no next rank to compare with, so it gets the
  // single view, as on the other two tabs.
  const bool isRising = mTab == SelectTab::JinJieTab && !IsHighest();
  mCommon.SetActive(isRising);
  mOther.SetActive(!isRising);
  mNow->Show(part, rank);
  mNext->Show(part, rank + 1);
  mOnly->Show(part, rank);
  mStars->spriteName = PlayerShipHelper::GetHugeStar(row->level);
  mBetter.SetActive(UpdateReplaceUnitsRedPoint(row->type, row->level));
  // The list includes the shown part, which Turn looks for in it, so the arrows need at least two.
  const bool hasOthers = Datas<ExtraParts>().GetExtraPartsSubListByShipId(part.warshipid).size() > 1;
  mPre.SetActive(hasOthers);
  mFollowing.SetActive(hasOthers);
  ShowAboard(*row);
}
void ShipUnitsRankSubUILogic::ShowAboard(const StdExtraPart& part) {
  // Lookout tower, turbine, power box, converter: from the middle of the ship's plan
  static constexpr glm::vec3 places[] = {{0, 0, 0}, {0, 36, 0}, {56, -8, 0}, {-60, -14, 0}, {104, -4, 0}};
  const auto ship = FindMetaData<StdWarship>(int(Owner<ShipUnitsUILogic>().Place().shipId));
  if (ship) mShipPlan->path = PathManager::GetCastShipSystemIcon(Format("blueprint_{0}", ship->icon_id));
  mPartAboardIcon->path = PathManager::GetExtraPartIconPath(part.icon);
  // Type 2 gives (56, -8, 0). A type outside 1 to 4, such as 0 or 7, takes entry 0, the middle,
  // instead of reading past the array.
  mPartAboard->position = places[part.type > 0 && part.type < int(std::size(places)) ? part.type : 0];
}

void ShipUnitsRankSubUILogic::ShowWork() {
  const bool isRank = mTab == SelectTab::JinJieTab, isReform = mTab == SelectTab::GaiZaoTab;
  // The rank tab has no series, so the ten mode of mRolls is ignored there.
  const bool isRefine = mTab == SelectTab::JingLianTab, isTen = !isRank && mRolls.IsTen();
  const Ref<Unit> part = Part();
  mCostTitle->text = Localise(isRank     ? "ID_Ship_ResearcheStuff"
                              : isReform ? "ID_UnitGaiZaoStuff"
                                         : "ID_UnitJingLianStuff");
  mStops->text = isTen ? Localise("ID_UnitsLessMaterialTips") : "";
  mMoneyHint->text = isTen ? Localise("ID_UnitsLessMoneyOnceTips") : "";
  mDone.SetActive(isReform && !part->selectprops.empty());
  mDone->text = Localise("ID_ExtraPart_allowance", part->reformnum);
  mTen.SetActive(!isRank);
  // This button names the mode it switches to, the action button below the one that is on: in ten
  // mode this reads "One" and the action "Ten".
  mTen.SetText(Localise(isReform ? (isTen ? "ID_UnitGaiZaoGengHuanOne" : "ID_UnitGaiZaoGengHuanTen")
                                 : (isTen ? "ID_UnitJingLianGengHuanOne" : "ID_UnitJingLianGengHuanTen")));
  mAction.SetText(Localise(isRank     ? "ID_RankUp"
                           : isReform ? (isTen ? "ID_UnitGaiZaoTen" : "ID_UnitGaiZaoOne")
                                      : (isTen ? "ID_UnitJingLianTen" : "ID_UnitJingLianOne")));
  mTenGlow.SetActive(isTen);
  mWanted.SetActive(isReform);
  mSuper.SetActive(isRefine);
  // A target quality can be chosen just for a refine in ten mode.
  mTarget.SetActive(isRefine && isTen);
  mTarget.SetText(NameOfTarget(mRolls.target));
  for (int i = 0; i < 3; ++i) {
    // Relies on the two qualities after Purple having the next numbers. The number stored here is
    // what a click hands to SelectJingLianType.
    mTargetItems[i]->quality = Purple + i;
    mTargetItems[i]->mSelf.SetText(NameOfTarget(Purple + i));
  }
}

void ShipUnitsRankSubUILogic::ShowCost(const Unit& part) {
  const bool isRank = mTab == SelectTab::JinJieTab, isOver = isRank && IsHighest();
  const Cost cost = isRank ? CostOfPartRank(part) : mRolls.CostOfNext(),
             instead = isRank ? Cost() : mRolls.InsteadOfMaterial();
  // With cost.money at 5000 and instead.money at 0 the price is shown. Once instead.money is 200,
  // the price is hidden and mInstead shows the other payment.
  const bool hasPrice = cost.money > 0 && instead.money == 0;   // one of the two is paid
  mMaxSign.SetActive(isOver);
  mAction.SetActive(!isOver);
  mInstead->Show(instead);
  mMoneyType.SetActive(hasPrice);
  mMoney.SetActive(hasPrice);
  if (hasPrice) ShowPrice(cost, *mMoney, *mMoneyType);
  mStuffItems.Fill(cost.items.size(), [&](ShipResearchPartRankItem& cell, int i) {
    cell.UpdateResearchItem(cost.items[i], int(part.rank),
                            isRank ? Variable::ExtraPartSales : Variable::ExtraPartRollSales);
  });
}

void ShipUnitsRankSubUILogic::SelectJingLianType(int quality) {
  mRolls.target = quality;
  mTargets.SetActive(false);
  ReloadDatas();
}
void ShipUnitsRankSubUILogic::ToggleLock(int property) {
  if (mTab == SelectTab::GaiZaoTab) mIsAsked = false;   // the server's answer to a lock is no reform
  mRolls.ToggleLock(property);
  ReloadDatas();
}
void ShipUnitsRankSubUILogic::ShowQuickBuy(const CostItem& item) { PushUIBase(&*mQuickBuy, item); }

// Work

void ShipUnitsRankSubUILogic::OnClickDoActionButton() {
  const Ref<Unit> part = Part();
  if (!part) return;
  // Set before the request goes out, so that the change that answers it is known as the player's
  // own.
  mIsAsked = true;
  mTab == SelectTab::JinJieTab ? RankUp(*part) : mRolls.Roll();
}
void ShipUnitsRankSubUILogic::RankUp(const Unit& part) {
  constexpr int kWays = 6;   // in Stdshopskip
  const Cost cost = CostOfPartRank(part);
  // The request is held back if the cost can't be paid and ShowWaysTo returns true. Otherwise it
  // is sent, and an error from the server ends in OnRefused.
  if (!cost.CanPay() && MemberGetApproachUILogic::ShowWaysTo(cost, kWays)) return;
  SendToServerExtraPartRankUp(part.partid);
}
void ShipUnitsRankSubUILogic::OnClickExchangeTypeButton() {
  mRolls.SwitchTen();
  ReloadDatas();
}

void ShipUnitsRankSubUILogic::OnExtraUpUpdate(const Ref<Unit>& changed) {
  const Ref<Unit> part = Part();
  if (!part) return Owner<ShipUnitsUILogic>().Close();   // it was taken off
  // Redraws for a change of another part too, and before the effects, because PlayAnimation skips
  // properties by the lock last drawn.
  ReloadDatas();
  if (changed->partid != part->partid || !mIsAsked) return;
  // A rank-up has one answer, which uses up the flag. Rolls keep it, so that each result of a
  // series plays the effect.
  if (mTab == SelectTab::JinJieTab) mIsAsked = false;
  Replay(mTab == SelectTab::JinJieTab ? mRisen : mRolled);
  mProperties->PlayAnimation();
  for (int i = 0; i < mStuffItems.Size(); ++i) mStuffItems[i].PlayAnimation();
}
void ShipUnitsRankSubUILogic::OnExtraPartRefineReturn(const PROTO_EXTRAPART::TSM_EXTRAPART_REFINE_RETURN& answer) {
  mRolls.Continue(answer.ret == 1);
}
void ShipUnitsRankSubUILogic::OnRefused() {
  mRolls.OnRefused();
  // Otherwise a later change of the part from another cause would be played as the result of the
  // refused request.
  mIsAsked = false;
  ReloadDatas();
}

// What else there is for a part

void ShipUnitsRankSubUILogic::Turn(int by) {
  const Ref<Unit> now = Part();
  const auto parts = now ? Datas<ExtraParts>().GetExtraPartsSubListByShipId(now->warshipid) : List<Ref<Unit>>();
  const int count = int(parts.size());
  for (int i = 0; i < count; ++i) {
    // Adding count keeps the index from going below zero. With 4 parts, a step of -1 from 0 gives
    // (0 - 1 + 4) % 4 = 3, and a step of 1 from 3 gives 8 % 4 = 0. An empty list never gets here.
    const auto& next = parts[(i + by + count) % count];
    const auto row = FindMetaData<StdExtraPart>(int(next->stdpartid));
    // The owner is given a ship and a type, not a part, so a neighbour without a table row can't
    // be chosen and the screen stays as it is.
    if (parts[i] == now && row) return Owner<ShipUnitsUILogic>().Choose({next->warshipid, row->type});
  }
}
void ShipUnitsRankSubUILogic::OnClickExChangeButton() { Owner<ShipUnitsUILogic>().ShowOffers(); }
void ShipUnitsRankSubUILogic::OnClickDisChangeButton() {
  if (const Ref<Unit> part = Part()) SendToServerExtraPartDisChange(part->partid, part->warshipid);
}
void ShipUnitsRankSubUILogic::OnClickViewButton() { Open<ShipUnitsAllProperSubUILogic>(ShipUnitsAllPropParam{Part()}); }
void ShipUnitsRankSubUILogic::OnClickHelpButton() { ShowHelp("ID_UnitsHelpTips"); }
void ShipUnitsRankSubUILogic::OnClickSelectGaiZaoProButton() {
  // Wanted properties can be picked just for a part of the highest rank; below it the player is
  // told so.
  if (!IsHighest()) return ShowToast(Localise("ID_UnitGaiZaoSelectAttrLimit"), Refusal);
  mIsAsked = false;
  Open<ShipUnitsAllProperSubUILogic>(ShipUnitsAllPropParam{
      .mUnit = Part(), .mOpenFrom = ShipUnitsAllProperSubEnum::UnitsGaiZao, .mAllGaiZaoNum = mRolls.CountOpen()});
}
void ShipUnitsRankSubUILogic::OnClickSuperJingLianButton() {
  mRolls.End();   // its answer is like that of a refine
  // The other screen sends the refine, but the effects for it play here, so the flag is set on
  // opening.
  mIsAsked = true;
  Open<ShipUnitsSuperJingLianUILogic>(ToText(Part()->partid));
}
