// Lists paints, dresses the ship in the chosen one, and sells it or puts it on.
#include "ships/paints/ShipPaintingUILogic.h"

#include <ranges>

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/paint_suits.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "lobby/ship_strip/ship_order.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "ships/paints/ShipPaintActivityDisplayUILogic.h"
#include "ships/paints/ShipPaintingInlaySubUI.h"
#include "ships/paints/ShipPaintingOpenSelectWnd.h"
#include "ships/paints/ShipPaintingSuitUILogic.h"
#include "ships/paints/inlays.h"
#include "ships/paints/try_on.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/QuickUI.h"
#include "ui/common/feature_locks.h"
#include "ui/framework/touch.h"
#include "ui/lists/WrapContentEx.h"
using namespace WARSHIP;

// Runs the paint workshop around two pieces of state: mFilter, which decides what is listed, and
// mSelectPaintId, where 0 means nothing is chosen. ReloadDatas brings the screen in line with them
// in a fixed order: list the paints, pick one if needed, show its details and buttons, then try it
// on the ship. Kinds, ship types and ownership change the filter, clear the choice and reload.
// What is tried on has to be taken off again, which ShowKind and HideUI do for the kind in the
// filter.
const TemplateOf<ShipPaintingUILogic> kTemplate{"ShipPaintFrame"};
// What the jump carries reaches OnOpen as its parameter, where a number leads straight on to the
// showcase.
const QuickUI::Jump kShowcase{QuickUI_Specific_Paint, FunctionPreviewHelper::PrintDraw,
                              [](const Any& shelf) { Open<ShipPaintingUILogic>(QuickUI::NumberIn(shelf, AllPaints)); }};

constexpr int kKindSound = 47, kWearSound = 48, kBoughtSound = 49;
constexpr int kSold = 1, kFromEvents = 2;   // StdPainting.painting_display

ShipPaintingUILogic::ShipPaintingUILogic() = default;
ShipPaintingUILogic::~ShipPaintingUILogic() = default;
void ShipPaintingUILogic::LoadResource() {
  // Without this a second call would add the press callbacks to the money nodes again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  for (const Node* money : {&mSkinMoneyObj, &mStartsMoneyObj})
    AddPressCallback(*money, {this, &ShipPaintingUILogic::OnPressMoney});
}

static int ChosenShip() {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  return ship ? int(ship->StdWarshipID()) : 0;
}
void ShipPaintingUILogic::OnOpen(const Any& param) {
  // Has to come before the filter is built, because ChosenShip reads the selection that is set
  // here.
  if (const auto* ship = param.TryGet<Ref<AWarship>>(); ship && *ship) Datas<Warships>().SetSelectPlayerShip(*ship);
  PopAllUI();
  // Kind and ship type survive from the last visit. The fields not named fall back to their
  // defaults, so an unfinished restyling or an inlay filter does not carry over.
  mFilter = {.kind = mFilter.kind, .shipType = mFilter.shipType, .ship = ChosenShip()};
  mRestyle->Clear();
  mPaintList.SetActive(true);
  mShipList.SetActive(false);
  mSelectPaintId = 0;
  // A caller that names a paint or a number gets the showcase; the advertisement gets its turn
  // only when neither was given.
  if (param.TryGet<Row<StdPainting>>() || param.TryGet<int>())
    PushUIBase(&*mShowcase, param);
  else if (ShipPaintAdUI::IsDue())
    PushUIBase(&*mAd);
}
void ShipPaintingUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerGetCurrency({ECurrencyType_Stardust});
  SendToServerSkinInlayList();
}
void ShipPaintingUILogic::HideUI() {
  // Uses the kind still in the filter, so it must run before anything changes mFilter.kind.
  TakeOffTried(mFilter.kind);
  Screen::HideUI();
}

// The strip

void ShipPaintingUILogic::ReloadDatas() {
  ShowMoney();
  mKinds[Paint_Vice].SetActive(GameUtil::IsFunctionActive(FunctionSwitch::SecondaryGunPaints));
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  // The ship may have been changed elsewhere since the last reload, so the filter takes it again
  // before the paints are listed.
  mFilter.ship = ChosenShip();
  mSelectShipButton.SetText(ship ? ToText(ship->GetStdWarship()->name) : "");
  ListPaints();
  // Comes after ListPaints because ChooseWorn searches mPaints. While restyling, 0 is left alone,
  // as nothing may be picked there yet. The window is reloaded a second time since the first pass
  // did not know the choice.
  if (!mSelectPaintId && mFilter.purpose == PaintFilter::ToWear) {
    ChooseWorn();
    ReloadWindow();
  }
  ShowChosen();
  TryChosen();
}
void ShipPaintingUILogic::ShowMoney() {
  mSkinMoney->text = GameUtil::SpiltMoney(std::uint32_t(GameUtil::GetCurrencyNum(ECurrencyType_Skin)));
  mStartsMoney->text = GameUtil::SpiltMoney(std::uint32_t(GameUtil::GetCurrencyNum(ECurrencyType_Stardust)));
}

void ShipPaintingUILogic::ListPaints() {
  // mPaints must be replaced before the grid is filled, because ShowPaint uses the row number as
  // an index into it.
  mPaints = PaintsFor(mFilter);
  mFilterBar->Show(mFilter, ListsShips());
  mHint->text = Hint();
  mPaintItems.Fill(mPaints.size());
  ReloadWindow();
}
void ShipPaintingUILogic::ShowPaint(PaintCell& cell, int row) {
  cell.InitPainting(*mPaints[row], mFilter.purpose == PaintFilter::ToLookLike);
  cell.ShowOnShip(mFilter.ship);
  cell.Hightlight(cell.PaintId() == mSelectPaintId);
}
void ShipPaintingUILogic::ChooseWorn() {
  const auto worn = std::ranges::find_if(mPaints, [](auto& paint) { return IsWorn(*paint); });
  // The worn paint if it is listed, else the first one, else 0 for an empty list.
  const auto at = worn == mPaints.end() ? mPaints.begin() : worn;
  mSelectPaintId = at == mPaints.end() ? 0 : (*at)->id;
  ScrollToChosen();
}
int ShipPaintingUILogic::PlaceOfChosen() const {
  // Gives a position in the filtered list, so -1 can also mean that the chosen paint exists but
  // the filter leaves it out.
  const auto at = std::ranges::find_if(mPaints, [&](auto& paint) { return paint->id == mSelectPaintId; });
  return at == mPaints.end() ? -1 : int(at - mPaints.begin());
}
void ShipPaintingUILogic::ScrollToChosen() {
  constexpr int kSeenAtOnce = 4;
  mPaintItems.ShowFromStart();
  // Positions 0 to 3 are in view from the start and need no scrolling; position 4 is the first
  // that does.
  if (const int place = PlaceOfChosen(); place >= kSeenAtOnce)
    mPaintItems->Get<WrapContentEx>()->SmoothScrollToIndex(place);
}
void ShipPaintingUILogic::ShowBehind(bool strip, bool head) {
  mMain.SetActive(strip);
  mHead.SetActive(head);
  // The strip is placed anew when it returns, as another paint may have been chosen while it was
  // hidden.
  if (strip && !ListsShips()) ScrollToChosen();
}
void ShipPaintingUILogic::ShowStrip(bool isShown) {
  mStrip.SetActive(isShown);
  if (isShown) ScrollToChosen();
}
// Calls the single steps instead of ReloadDatas, so the choice is kept even if the new filter
// leaves it out, and nothing is tried on again. The flag has to be set before ListPaints reads the
// filter.
void ShipPaintingUILogic::ListForInlays(bool isOpen) {
  for (const Node& part : mBesideStrip) part.SetActive(!isOpen);
  mPaintList.SetActive(true);
  mShipList.SetActive(false);
  mFilter.takesInlays = isOpen;
  ListPaints();
  ShowChosen();
  ScrollToChosen();
}

Row<StdPainting> ShipPaintingUILogic::Chosen() const {
  return mSelectPaintId ? FindMetaData<StdPainting>(mSelectPaintId) : Row<StdPainting>();
}
// The restyling takes the paint before ShowChosen runs, because ShowChosen draws the restyling
// panel from it. An open inlay filter passes the paint on to the inlay window as well.
void ShipPaintingUILogic::OnClickPainting(int paint) {
  mSelectPaintId = paint;
  if (mFilter.purpose != PaintFilter::ToWear) mRestyle->Take(paint);
  if (mFilter.takesInlays) mInlay->ShowPaint(paint);
  ShowChosen();
  TryChosen();
}
void ShipPaintingUILogic::TryChosen() {
  // Chosen() may be empty, and TryOn is called all the same; damage is shown only with a paint
  // chosen.
  TryOn(Chosen(), mFilter.kind, mCostume->CosplaySelectShipId());
  ShowDamage(mCostume->IsDamaged() && Chosen());
}
void ShipPaintingUILogic::Find(const StdPainting& paint) {
  // Tested here as well as in Choose, so that a paint that is not displayed leaves the open
  // windows alone.
  if (paint.painting_display == 0) return;
  PopAllUI();
  Choose(paint);
}
void ShipPaintingUILogic::Choose(const StdPainting& paint) {
  if (paint.painting_display == 0) return;
  // ShowKind clears the choice and reloads by itself, so the paint's id is set after it. The ship
  // type and ownership filters are lifted because either could keep the paint out of the list.
  if (paint.type != mFilter.kind) ShowKind(paint.type);
  mFilter.shipType = 0;
  mFilter.isOwned = false;
  mPaintList.SetActive(true);
  mShipList.SetActive(false);
  mSelectPaintId = paint.id;
  ReloadDatas();
  ScrollToChosen();
}

// What is told of the chosen one, and what can be done with it

void ShipPaintingUILogic::ShowChosen() {
  // Walks the existing cells and moves the highlight without filling the grid again.
  for (int i = 0; i < mPaintItems.Size(); ++i) mPaintItems[i].Hightlight(mPaintItems[i].PaintId() == mSelectPaintId);
  const auto paint = Chosen();
  mRestyle->Show(mFilter.purpose);
  mCommon.SetActive(mFilter.purpose == PaintFilter::ToWear);
  mFantasticMark.SetActive(mFilter.purpose != PaintFilter::ToWear);
  mFantasticLock.SetActive(!CanRestyle(mFilter.kind) ||
                           !FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::HuanHua));
  mInfo.SetActive(bool(paint));
  if (paint) mInfo->InitPaintInfo(*paint);
  mCostume->Show(paint);
  ShowButtons(paint);
}

void ShipPaintingUILogic::ShowButtons(const Row<StdPainting>& paint) {
  const auto skin = paint ? Datas<Skins>().GetSkinItemByID(std::uint32_t(paint->id)) : nullptr;
  const auto isOffered = [&](PaintTime time) { return paint && BuyItem::IsOffered(*paint, time); };
  bool canGive = false;
  for (const PaintTime time : {Paint_Time_7Day, Paint_Time_30Day, Paint_Time_AllDay}) {
    // Prices show only for a paint the player does not have. For one already owned the same loop
    // finds out whether at least one of the three periods can be given away.
    const bool isShown = !skin && isOffered(time);
    mMoneyItem[time].SetActive(isShown);
    if (isShown) mMoneyItem[time]->Init(*paint, time);
    canGive = canGive || (skin && BuyItem::CanGive(*paint, time));
  }
  mMoneyGrid->Reposition();
  const int display = paint ? paint->painting_display : 0;
  const bool hasDraws = FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::PrintDraw);
  mActivityBuyLabel.SetActive(display == kFromEvents && !skin);
  mActivityBuyLabel->isEnabled = hasDraws;
  // One button with two uses: it buys a paint that is missing and gives away one that is owned. An
  // owned paint that cannot be given hides it.
  mBuyButton.SetActive(display == kSold && (!skin || canGive));
  mBuyButton.SetText(Localise(skin ? "ID_Friend_Handsel" : "ID_Shop_BuyTitle"));
  mBuyGround->spriteName = skin ? "赠送按钮" : "Common_gold";
  const bool isWorn = paint && IsWorn(*paint);
  mAppendOrDeleteButton.SetActive(bool(skin));
  mAppendOrDeleteButton.SetText(Localise(isWorn ? "ID_MedalHonorWallUnload" : KindOf(mFilter.kind).use));
  mAppendOrDeleteButton->normalSprite = isWorn ? "secondary" : "primary";
  // Made transparent rather than switched off, so the object stays active.
  mIsWorn->SetAlpha(isWorn ? 1 : 0);
  // Run after the buttons above have been switched, so that the layout works with their final
  // state.
  mAct->Reposition();

  const List<int> ships = paint ? ShipsOf(*paint) : List<int>();
  mViewButton.SetActive(paint && CanDemonstrate(mFilter.kind));
  // Needs the filter's ship among the ships of this paint; a paint for other ships does not lead
  // to suits.
  mSuitButton.SetActive(ships.Contains(mFilter.ship) && !AuditIsOpen());
  mInlayButton.SetActive(paint && TakesInlays(*paint));
  mLuckDrawButton.SetActive(hasDraws);
  mGrdBtn->Reposition();
}

void ShipPaintingUILogic::OnClickBuyPaint() { PushUIBase(&*mBuy, mSelectPaintId); }
void ShipPaintingUILogic::OnClickAppendOrDelete() {
  const auto paint = Chosen();
  if (!paint) return;
  UISoundPlayer::PlayUISound(kWearSound);
  const Ref<AWarship> ship = WearerOf(*paint);
  // A paint can be chosen without a ship to wear it, and then nothing is sent.
  if (!ship) return ShowToast(Localise("ID_PaintingNotShip"));
  // Taking off comes first and needs no question. Putting on a paint that would break a suit asks
  // through a sub-window; cosplay skips that check and is sent at once.
  if (IsWorn(*paint))
    OnSendToServerDisChangeSkin(ship->StdWarshipID(), std::uint32_t(paint->id));
  else if (paint->type != Paint_Cosplay && BreaksSuit(*ship, *paint))
    PushUIBase(&*mSuitExChange, paint->id);
  else
    OnSendToServerChangeSkin(ship->StdWarshipID(), std::uint32_t(paint->id), 0);
}

void ShipPaintingUILogic::ReceiveChange() {
  // Must be read from the old list, before the next line replaces it. Say the chosen paint was at
  // place 2 and the new list lacks it: the choice becomes 0 and ReloadDatas picks the worn paint
  // or the first. While restyling it is kept, provided its row still exists.
  const bool wasListed = PlaceOfChosen() >= 0;
  mPaints = PaintsFor(mFilter);
  const bool hasGone = wasListed && PlaceOfChosen() < 0 && mFilter.purpose == PaintFilter::ToWear;
  if (!Chosen() || hasGone) mSelectPaintId = 0;
  ReloadDatas();
  // After ReloadDatas, so that the inlay window gets the replacement and not 0.
  if (hasGone && mFilter.takesInlays) mInlay->ShowPaint(mSelectPaintId);
}
void ShipPaintingUILogic::ReceiveOpt(const PROTO_SKIN::TSM_SKIN_OPT_SUCCESS& done) {
  // A finished restyling goes its own way and leaves before the purchase sound. Of the other
  // operations only buying and giving are answered here.
  if (int(done.opt) == PROTO_SKIN::CM_CHANGE_SHOW_SKIN.number) return ShowRestyled();
  const bool isGift = int(done.opt) == PROTO_SKIN::CM_SKIN_GIVE.number;
  if (!isGift && int(done.opt) != PROTO_SKIN::CM_SKIN_BUY.number) return;
  UISoundPlayer::PlayUISound(kBoughtSound);
  ShowToast(Localise(isGift ? "ID_Paint_GivePaintSuccess" : "ID_Paint_BuyPaintSuccess"));
  PopAllUI();
}

// Kinds and filters

template <std::size_t N>
static int ChosenOf(const Child<Toggle> (&toggles)[N], int before) {   // while one goes on, the one before may be on
  // With before = 0 and toggles 0 and 2 both on, the result is 2. If no other toggle is on, before
  // comes back and OnKind does nothing.
  for (int i = 0; i < int(N); ++i)
    if (i != before && toggles[i]->Value()) return i;
  return before;
}
void ShipPaintingUILogic::OnKind() {
  const int kind = ChosenOf(mKinds, mFilter.kind);
  if (kind == mFilter.kind) return;
  EndPicks();
  ShowKind(kind);
}
void ShipPaintingUILogic::EndPicks() {
  if (mAd->IsVisible()) mAd->Close();
}
void ShipPaintingUILogic::ShowKind(int kind) {
  // Must run while the filter still holds the old kind, whose tried paint is the one to take off.
  TakeOffTried(mFilter.kind);
  UISoundPlayer::PlayUISound(kKindSound);
  // mFilter.kind is still the old one here, so a callback from the toggle would lead OnKind into
  // ShowKind a second time.
  mKinds[kind]->SetQuietly(true);
  // Starts a fresh filter: restyling, ownership and inlays are dropped, and the ship type is kept
  // only if the new kind has ship types. The ship itself is filled in again by ReloadDatas.
  mFilter = {.kind = kind, .shipType = KindOf(kind).hasShipTypes ? mFilter.shipType : 0};
  if (kind == Paint_Cosplay && mFilter.shipType == kForAnyShip) mFilter.shipType = 0;
  mPaintList.SetActive(true);
  mShipList.SetActive(false);
  mSelectShipButton.SetActive(kind != Paint_Cosplay);
  mSelectPaintId = 0;
  // Far enough in the past that the pause counts as over and the new kind can be demonstrated at
  // once.
  mFiredAt = -1000;
  ReloadDatas();
}

void ShipPaintingUILogic::SetShipType(int type) {
  if (type == mFilter.shipType) return;
  if (type == Ship_Type_HangMu && !GameUtil::IsFunctionActive(FunctionSwitch::CarrierFilter)) {
    ShowToast(Localise("ID_WorkNotPublic"));
    // mFilter has not changed, so showing it again puts the bar back on the type that is still in
    // force.
    mFilterBar->Show(mFilter, ListsShips());
    return ReloadWindow();
  }
  mFilter.shipType = type;
  // Among ships only the ship list changes and the chosen paint is kept; among paints the choice
  // is cleared, as it may not fit the new type.
  if (ListsShips()) return ListShips();
  mSelectPaintId = 0;
  ReloadDatas();
}
void ShipPaintingUILogic::SetOwned(bool isOwned) {
  if (mFilter.isOwned == isOwned) return;
  mFilter.isOwned = isOwned;
  mSelectPaintId = 0;
  ReloadDatas();
}

// Another ship

void ShipPaintingUILogic::OnClickSelectShipButton() {
  const bool showsShips = !ListsShips();
  mShipList.SetActive(showsShips);
  mPaintList.SetActive(!showsShips);
  // Going back to paints needs a full reload, because another ship may have been picked from the
  // list.
  showsShips ? ListShips() : ReloadDatas();
}
void ShipPaintingUILogic::ListShips() {
  mFilterBar->Show(mFilter, true);
  // The paint filter's entry for any ship is not a type of ship, so it is turned into all types
  // here.
  const int type = mFilter.shipType == kForAnyShip ? int(Ship_Type_ALL) : mFilter.shipType;
  mShips = Datas<Warships>().GetWarShipListByType(type);
  std::erase_if(mShips, [](auto& ship) { return ship->Rank() == 0 || !ship->Warship->Equiped; });
  SortByStrength(mShips, mFilter.ship);
  mShipItems.Fill(mShips.size());
  ReloadWindow();
}
void ShipPaintingUILogic::ShowShip(ShipItem& cell, int row) {
  cell.Show(*mShips[row], true);
  // The id is kept instead of the row, so a touch still finds its ship after the list has been
  // sorted or shortened.
  cell.mId = int(mShips[row]->StdWarshipID());
  cell.mHighlight.SetActive(cell.mId == mFilter.ship);
}
void ShipPaintingUILogic::ShipItem::OnTouch() {
  if (const Ref<AWarship> ship = Datas<Warships>().GetWarship(mId))
    Owner<ShipPaintingUILogic>().OnSelectPlayerShip(ship);
}
void ShipPaintingUILogic::OnSelectPlayerShip(const Ref<AWarship>& ship) {
  Datas<Warships>().SetSelectPlayerShip(ship);
  mFiredAt = -1000;
  ReloadDatas();
  // ReloadDatas does not refill the ship grid, so the highlight is moved here by comparing ids.
  if (ListsShips())
    for (int i = 0; i < mShipItems.Size(); ++i) mShipItems[i].mHighlight.SetActive(mShipItems[i].mId == mFilter.ship);
}

// Demonstrations

void ShipPaintingUILogic::OnClickViewButton() {
  const auto paint = Chosen();
  // With a demonstration at second 100 and a pause of 5, clicks before second 105 do nothing.
  if (!paint || gClock.seconds < mFiredAt + KindOf(mFilter.kind).pause) return;
  mFiredAt = gClock.seconds;
  Demonstrate(*paint);
}
void ShipPaintingUILogic::OnUpdate() {
  Screen::OnUpdate();
  for (int i = 0; ListsShips() && i < mShipItems.Size(); ++i) mShipItems[i].Update();
  if (!mViewButton.IsActive()) return;
  // With a pause of 5 and 2 seconds gone, left is 3, the fill is 0.6 and the button reads 3.0. The
  // pause must be above 0, as the fill divides by it.
  const float pause = KindOf(mFilter.kind).pause, left = std::max(0.f, pause - float(gClock.seconds - mFiredAt));
  mViewCD->fillAmount = left / pause;
  mViewButton.SetText(left > 0.01f ? Format("{0:0.0}", left) : Localise("ID_ShopDisplay_Title"));
}

// The looks of another paint

void ShipPaintingUILogic::OnClickShowFantastic() {
  EndPicks();
  // Leaving the restyling comes before the lock checks, so the way back does not depend on them.
  if (mFilter.purpose != PaintFilter::ToWear) return ChooseFor(PaintFilter::ToWear);
  if (!FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::HuanHua))
    return FunctionPreviewHelper::ShowFunctionLockedTips(FunctionPreviewHelper::HuanHua);
  FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::HuanHua);
  // The feature may be unlocked while this kind cannot be restyled, so the kind gets its own
  // refusal.
  if (!CanRestyle(mFilter.kind)) return ShowToast(Localise("ID_Fantastic_NotThisKind"), Refusal);
  UISoundPlayer::PlayUISound(kKindSound);
  mRestyle->Clear();
  ChooseFor(PaintFilter::ToKeep);
}
void ShipPaintingUILogic::ChooseFor(PaintFilter::Purpose purpose) {
  const auto [kept, look] = mRestyle->Chosen();
  mFilter.purpose = purpose;
  mFilter.kept = kept;
  mFilter.isOwned = false;
  // Each step brings back its own earlier pick. ToWear sets 0, and ReloadDatas then chooses the
  // worn paint.
  mSelectPaintId = purpose == PaintFilter::ToKeep ? kept : purpose == PaintFilter::ToLookLike ? look : 0;
  mPaintList.SetActive(true);
  mShipList.SetActive(false);
  ReloadDatas();
  ScrollToChosen();
}
std::string ShipPaintingUILogic::Hint() const {
  if (mFilter.purpose == PaintFilter::ToWear) return "";
  return Localise(mFilter.purpose == PaintFilter::ToKeep ? "ID_FantasticHits_SelectSrc" : "ID_FantasticHits_SelectDes");
}
void ShipPaintingUILogic::ConfirmRestyling(const Restyling& restyling) { PushUIBase(&*mFantastic, restyling); }
void ShipPaintingUILogic::ShowRestyled() {
  UISoundPlayer::PlayUISound(kWearSound);
  // The result window has to get the two paints before Clear empties them; the player then starts
  // again at the first step.
  Open<PaintFantasticUILogic>().InitUI(mRestyle->Chosen());
  mRestyle->Clear();
  ChooseFor(PaintFilter::ToKeep);
}

// Doors

void ShipPaintingUILogic::OnClickPreviewButton() {
  const bool isRestyling = mFilter.purpose != PaintFilter::ToWear;
  FunctionPreviewHelper::CheckPreview(
      isRestyling ? FunctionPreviewHelper::HuanHua : int(FunctionPreviewHelper::TuZhuang), true);
}
void ShipPaintingUILogic::OnClickSuitButton() { Open<ShipPaintingSuitUILogic>(); }
void ShipPaintingUILogic::OnClickLuckDraw() { OpenByName("PrintLuckDrawUILogic"); }
void ShipPaintingUILogic::OnClickDrawChosen() { OpenByName("PrintLuckDrawUILogic", mSelectPaintId); }
void ShipPaintingUILogic::OnClickSkinMoney() { Open<StorageUILogic>(int(BreakSub)); }
void ShipPaintingUILogic::OnClickActivityDisplay() {
  EndPicks();
  PushUIBase(&*mShowcase);
}
void ShipPaintingUILogic::OnClickSetting() { PushUIBase(&*mArenaSetting); }
void ShipPaintingUILogic::OnClickOpenSelectWnd() { PushUIBase(&*mSelectWnd); }
void ShipPaintingUILogic::ReloadWindow() {
  // IsMade is asked first so that the window is not touched before it exists.
  if (mSelectWnd.IsMade() && mSelectWnd->IsVisible()) mSelectWnd->ReloadDatas();
}
// Goes back one step: the top sub-window closes first, and the workshop itself only when none is
// open.
void ShipPaintingUILogic::OnClickClose() { GetSubTopUI() ? PopUIBase() : Close(); }
void ShipPaintingUILogic::ChooseFriend(const PaintGift& gift) { PushUIBase(&*mGive, gift); }
void ShipPaintingUILogic::ConfirmGift(const PaintGift& gift) { PushUIBase(&*mGiveConfirm, gift); }
void ShipPaintingUILogic::OnClickInlay() {
  EndPicks();
  PushUIBase(&*mInlay, mSelectPaintId);
}
void ShipPaintingUILogic::OnPressMoney(SceneObject& pressed, bool isPressed) {
  if (!isPressed) return HideBattleTip();
  // Both money nodes share this callback, so the address of the pressed object tells which text to
  // show.
  const bool isCoins = &pressed == &mSkinMoneyObj.Object();
  ShowBattleTip({Localise(isCoins ? "ID_DisplayCoat" : "ID_StartsMoneyCoat"), Tip_Bottom}, &pressed);
}
