// Shows one part at a time, and works on it.
#include "ships/equipment/ShipPartUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "ships/equipment/ShipUnitsAllProperSubUILogic.h"
#include "ships/equipment/ShipUnitsSuperJingLianUILogic.h"
#include "ships/workshop/CultivateUILogic.h"
#include "tables/StdExtraPart.h"
#include "tables/StdWarship.h"
#include "ui/common/feature_locks.h"
#include "ui/common/jumps/ItemGainJumpUILogic.h"
#include "ui/framework/objects.h"

// Shows the part in one of the ship's places and lets the player raise its rank, reform it or
// refine it. Choose is the hub: a new slot or another kind of work passes through it, which starts
// the rolls for that place and redraws. The click handlers send the requests, and the outcome
// returns through OnPart or OnRefused. mIsAsked links the two ends, so that the effect plays for a
// change the player asked for and not for some other update.
const TemplateOf<ShipPartUILogic> kTemplate{"Cultivate/ShipPartFrame"};
const WorkshopPage kPage{"Part", typeid(ShipPartUILogic)};

static Row<StdExtraPart> RowOf(const PROTO_EXTRAPART::ExtraPartUnit& part) {
  return FindMetaData<StdExtraPart>(int(part.stdpartid));
}
Ref<AWarship> ShipPartUILogic::Ship() const { return Owner<CultivateUILogic>().PreviewShipData(); }
// Slots count from 0 but the table's columns from 1, so slot 0 reads PartType_1 and slot 3 reads
// PartType_4. Without a ship or her row the result is a default PartPlace.
PartPlace ShipPartUILogic::Place(int slot) const {
  const Ref<AWarship> ship = Ship();
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  return row ? PartPlace{ship->StdWarshipID(), NumberedColumn(row, "PartType_", slot + 1)} : PartPlace();
}
// A part whose row cannot be found counts as highest, so no further rank is offered for it.
bool ShipPartUILogic::IsHighest(const Unit& part) const {
  const auto row = RowOf(part);
  return !row || int(part.rank) >= row->qualitymax;
}

void ShipPartUILogic::ShowUI(const Any& param) {
  LoadResource();
  mDone.SetActive(false);
  const int ship = Ship() ? int(Ship()->StdWarshipID()) : 0;
  // The chosen slot survives only if the page is being restored for the same ship. Otherwise it
  // starts again at the first one.
  if (!IsShowUIRestored() || ship != mShipId) mSelectPartIndex = 0;
  mShipId = ship;
  mIsAsked = false;
  Choose(mWork);
  TabPage::ShowUI(param);
}
void ShipPartUILogic::HideUI() {
  // The rolls begun by Choose end with the page. ShowUI begins them anew.
  mRolls.End();
  TabPage::HideUI();
}
void ShipPartUILogic::Select(int slot) {
  mSelectPartIndex = slot;
  Choose(mWork);
}
void ShipPartUILogic::Choose(Work work) {
  mWork = work;
  // Ranking up begins the rolls as Refine too, but ShowWork then takes neither costs nor locks
  // from them.
  mRolls.Begin(Place(mSelectPartIndex), work == Work::Reform ? PartRolls::Reform : PartRolls::Refine);
  ReloadDatas();
}

// Drawing

void ShipPartUILogic::ReloadDatas() {
  mSlots.Fill(kPlaces, [&](PrefabShipPartItem& cell, int i) { cell.Show(Place(i), i == mSelectPartIndex); });
  const Ref<Unit> part = Part();
  mFilled.SetActive(bool(part));
  mNothing.SetActive(!part);
  mDischange.SetActive(bool(part));
  mEyes.SetActive(bool(part));
  // The buttons stand in the order of the Work values, which is what lets the index be compared
  // with mWork.
  for (int i = 0; i < 3; ++i) mWorks[i]->normalSprite = i == int(mWork) ? "tabOn" : "none";
  ShowPart(part);
  // ShowWork reads through the part without a check, so it must not be reached for an empty place.
  if (part) ShowWork(part);
}
void ShipPartUILogic::PrefabShipPartItem::Show(const PartPlace& place, bool isSelected) {
  const Ref<Unit> part = place.Part();
  const auto row = part ? RowOf(*part) : Row<StdExtraPart>();
  mEmpty.SetActive(!row);
  mSelect.SetActive(isSelected);
  mBg->spriteName = row ? PlayerShipHelper::SetPartsInfoTyStage(int(part->rank), 1) : "slot";
  mIcon->path = row ? PathManager::GetExtraPartIconPath(row->icon) : "";
  mName->text = row ? ToText(row->name) : PlayerShipHelper::GetExtraPartTypeName(place.type);
}
void ShipPartUILogic::ShowPart(const Ref<Unit>& part) {
  const auto row = part ? RowOf(*part) : Row<StdExtraPart>();
  mName->text = row ? ToText(row->name) : PlayerShipHelper::GetExtraPartTypeName(Place(mSelectPartIndex).type);
  mRank->text = row ? Localise("ID_StdWeaponChange_UP", part->rank) : "";
  mStars->spriteName = row ? PlayerShipHelper::GetHugeStar(row->level) : "none";
}
void ShipPartUILogic::ShowWork(const Ref<Unit>& part) {
  using enum ShipUnitsPropertyItem::Lock;
  using enum ShipUnitsUtil::Quality;
  const bool isRank = mWork == Work::Rank, isReform = mWork == Work::Reform, isOver = isRank && IsHighest(*part);
  const Cost cost = isRank ? CostOfPartRank(*part) : mRolls.CostOfNext();
  mProperties->Show(part, [&](int i) {
    // The first match wins: a locked property shows as Locked even in a reform, one that the
    // reform would not roll shows as Fixed, and the rest are Open. Ranking up shows no locks at
    // all.
    return isRank ? None : mRolls.IsLocked(i) ? Locked : isReform && !mRolls.IsRolled(i) ? Fixed : Open;
  });
  // At the highest rank there is nothing left to pay for, so the costs are emptied and mMax takes
  // the place of the rank buttons.
  ShowCosts(mCosts, isOver ? Cost() : cost);
  mInstead->Show(isRank ? Cost() : mRolls.InsteadOfMaterial());
  mMax.SetActive(isOver);
  mRankButtons.SetActive(isRank && !isOver);
  mRollButtons.SetActive(!isRank);
  mStops.SetActive(!isRank);
  // Exactly one of these two is on: the rank button if the cost can be paid, else the one that
  // leads to where the items come from.
  mJinJie.SetActive(cost.CanPay());
  mGetItem.SetActive(!cost.CanPay());
  mOne.SetText(Localise(isReform ? "ID_UnitGaiZaoOne" : "ID_UnitJingLianOne"));
  mTen.SetText(Localise(isReform ? "ID_UnitGaiZaoTen" : "ID_UnitJingLianTen"));
  mSelectPro.SetActive(isReform);
  mSuper.SetActive(!isReform);
  mTarget.SetActive(mWork == Work::Refine);
  mTarget->items = {NameOfTarget(Purple), NameOfTarget(Orange), NameOfTarget(Red)};
  mTarget->SetQuietly(NameOfTarget(mRolls.target));
  mTimes->text = isReform && !part->selectprops.empty() ? Localise("ID_ExtraPart_allowance", part->reformnum) : "";
}
void ShipPartUILogic::ToggleLock(int property) {
  if (mWork == Work::Reform) mIsAsked = false;   // the server's answer to a lock is no reform
  mRolls.ToggleLock(property);
  ReloadDatas();
}

// The place

// Ships on loan and those that are only looked at keep their parts.
void ShipPartUILogic::OnClickExchange() {
  const Ref<AWarship> ship = Ship();
  if (Datas<Weapons>().ShareData || !ship || ship->Rank() == 0 || ship->GetStdWarship()->time_limit > 0) return;
  if (!FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::FuPeiJian))
    return FunctionPreviewHelper::ShowFunctionLockedTips(FunctionPreviewHelper::FuPeiJian);
  Owner<CultivateUILogic>().ShowPartsFor(Place(mSelectPartIndex));
}
void ShipPartUILogic::OnClickDischange() {
  if (const Ref<Unit> part = Part()) SendToServerExtraPartDisChange(part->partid, part->warshipid);
}
void ShipPartUILogic::OnClickEyes() { Open<ShipUnitsAllProperSubUILogic>(ShipUnitsAllPropParam{Part()}); }

// Work

void ShipPartUILogic::OnClickJinJie() {
  const Ref<Unit> part = Part();
  if (!part) return;
  // Set before the request goes out, so that OnPart finds it when the changed part arrives.
  mIsAsked = true;
  SendToServerExtraPartRankUp(part->partid);
}
void ShipPartUILogic::OnClickGetItem() {
  const Cost cost = CostOfPartRank(*Part());
  List<int> needed;
  // Items go in whether or not enough of them are held. The currency joins them under its item id,
  // so two materials and a currency give three ids.
  for (const CostItem& item : cost.items) needed.push_back(item.itemId);
  if (cost.currency) needed.push_back(GameUtil::GetCurrencyItemID(cost.currency));
  ItemGainJumpUILogic::Open(needed);
}
void ShipPartUILogic::Roll(bool isTen) {
  mIsAsked = true;
  isTen ? mRolls.RollTen() : mRolls.Roll();
}
void ShipPartUILogic::OnTarget() {
  using enum ShipUnitsUtil::Quality;
  // The list hands back its text, so the quality is found by comparing names. They must be built
  // by NameOfTarget here just as in ShowWork.
  for (const int quality : {Purple, Orange, Red})
    if (mTarget->Value() == NameOfTarget(quality)) mRolls.target = quality;
}
void ShipPartUILogic::OnClickSelectPro() {
  const Ref<Unit> part = Part();
  // Wishes for a reform can be made only at the highest rank. How many there must be follows from
  // the properties that the rolls count as open.
  if (!IsHighest(*part)) return ShowToast(Localise("ID_UnitGaiZaoSelectAttrLimit"), Refusal);
  Open<ShipUnitsAllProperSubUILogic>(ShipUnitsAllPropParam{
      .mUnit = part, .mOpenFrom = ShipUnitsAllProperSubEnum::UnitsGaiZao, .mAllGaiZaoNum = mRolls.CountOpen()});
}
void ShipPartUILogic::OnClickSuper() {
  // The refining goes on in another screen, but its change to this part still arrives in OnPart
  // and is celebrated here.
  mIsAsked = true;
  Open<ShipUnitsSuperJingLianUILogic>(ToText(Part()->partid));
}

void ShipPartUILogic::OnRefused() {
  mRolls.OnRefused();
  // Without this, a later change of the part that has nothing to do with the refused request would
  // play the effect.
  mIsAsked = false;
  ReloadDatas();
}
void ShipPartUILogic::OnPart(const Ref<Unit>& changed) {
  ReloadDatas();
  const Ref<Unit> part = Part();
  // The order matters: the mark is taken only once the part is known to be the shown one. With
  // part 12 shown, an update for 15 leaves it set, the next one for 12 plays the effect, and a
  // further one for 12 does not.
  if (!part || changed->partid != part->partid || !std::exchange(mIsAsked, false)) return;
  Replay(mDone);
  mProperties->PlayAnimation();
}
