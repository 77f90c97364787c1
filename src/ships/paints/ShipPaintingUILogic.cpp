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
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "lobby/ship_strip/ship_order.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "ships/paints/ShipPaintingSuitUILogic.h"
#include "ships/paints/try_on.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdInlay.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/feature_locks.h"
#include "ui/framework/touch.h"
#include "ui/lists/WrapContentEx.h"
using namespace WARSHIP;

const TemplateOf<ShipPaintingUILogic> kTemplate{"ShipPaintFrame"};

constexpr int kKindSound = 47, kWearSound = 48, kBoughtSound = 49;
constexpr int kSold = 1, kFromEvents = 2;   // StdPainting.painting_display

void ShipPaintingUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  for (const Node* money : {&mSkinMoneyObj, &mStartsMoneyObj})
    AddPressCallback(*money, {this, &ShipPaintingUILogic::OnPressMoney});
}

void ShipPaintingUILogic::ShowUI(const Any& param) {
  if (const auto* ship = param.TryGet<Ref<AWarship>>(); ship && *ship) Datas<Warships>().SetSelectPlayerShip(*ship);
  mSelectPaintId = 0;
  Screen::ShowUI(param);
  SendToServerGetCurrency({ECurrencyType_Stardust});
  SendToServerSkinInlayList();
}
void ShipPaintingUILogic::HideUI() {
  TakeOffTried(mFilter.kind);
  Screen::HideUI();
}

// The strip

void ShipPaintingUILogic::ReloadDatas() {
  ShowMoney();
  mKinds[Paint_Vice].SetActive(GameUtil::IsFunctionActive(102));
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  mFilter.ship = ship ? int(ship->StdWarshipID()) : 0;
  mSelectShipButton.SetText(ship ? ToText(ship->GetStdWarship()->name) : "");
  ListPaints();
  if (!mSelectPaintId) ChooseWorn();
  ShowChosen();
  TryChosen();
}
void ShipPaintingUILogic::ShowMoney() {
  mPlayerGoldDiamond->UpdateGoldDiamond();
  mSkinMoney->text = GameUtil::SpiltMoney(std::uint32_t(GameUtil::GetCurrencyNum(ECurrencyType_Skin)));
  mStartsMoney->text = GameUtil::SpiltMoney(std::uint32_t(GameUtil::GetCurrencyNum(ECurrencyType_Stardust)));
}

void ShipPaintingUILogic::ListPaints() {
  mPaints = PaintsFor(mFilter);
  mShipFilter.SetActive(KindOf(mFilter.kind).hasShipTypes || mShipList.IsActive());
  mShipTypes[7].SetActive(mFilter.kind != Paint_Cosplay);
  mPaintItems.Fill(mPaints.size());
}
void ShipPaintingUILogic::ShowPaint(PaintCell& cell, int row) {
  cell.InitPainting(*mPaints[row]);
  cell.ShowOn(mFilter.kind == Paint_Paint ? mFilter.ship : 0);
  cell.Hightlight(cell.PaintId() == mSelectPaintId);
}
void ShipPaintingUILogic::PaintCell::ShowOn(int id) {
  const auto ship = id ? GetMetaData<StdWarship>(id, false) : Row<StdWarship>();
  const auto look = LookOf(*GetMetaData<StdPainting>(PaintId()));
  mPaintTex->width = ship ? 130 : 80, mPaintTex->height = ship ? 86 : 80;
  if (ship && look) SnapShotResManager::SetSnapshotTextureRes(*ship, *mPaintTex, std::uint32_t(look->id));
}

void ShipPaintingUILogic::ChooseWorn() {
  const auto worn = std::ranges::find_if(mPaints, [](auto& paint) { return IsWorn(*paint); });
  const auto at = worn == mPaints.end() ? mPaints.begin() : worn;
  mSelectPaintId = at == mPaints.end() ? 0 : (*at)->id;
  mPaintItems.ShowFromStart();
  if (at - mPaints.begin() > 3) mPaintItems->Get<WrapContentEx>()->SmoothScrollToIndex(int(at - mPaints.begin()));
}

Row<StdPainting> ShipPaintingUILogic::Chosen() const {
  return mSelectPaintId ? GetMetaData<StdPainting>(mSelectPaintId, false) : Row<StdPainting>();
}
void ShipPaintingUILogic::OnClickPainting(int paint) {
  mSelectPaintId = paint;
  ShowChosen();
  TryChosen();
}
void ShipPaintingUILogic::TryChosen() { TryOn(Chosen(), mFilter.kind); }

// What is told of the chosen one, and what can be done with it

void ShipPaintingUILogic::ShowChosen() {
  for (int i = 0; i < mPaintItems.Size(); ++i) mPaintItems[i].Hightlight(mPaintItems[i].PaintId() == mSelectPaintId);
  const auto paint = Chosen();
  mInfo.SetActive(bool(paint));
  if (paint) mInfo->InitPaintInfo(*paint);
  ShowButtons(paint);
}

void ShipPaintingUILogic::ShowButtons(const Row<StdPainting>& paint) {
  const auto skin = paint ? Datas<Skins>().GetSkinItemByID(std::uint32_t(paint->id)) : nullptr;
  const auto isOffered = [&](PaintTime time) { return paint && BuyItem::IsOffered(*paint, time); };
  bool canGive = false;
  for (const PaintTime time : {Paint_Time_7Day, Paint_Time_30Day, Paint_Time_AllDay}) {
    const bool isShown = !skin && isOffered(time);
    mMoneyItem[time].SetActive(isShown);
    if (isShown) mMoneyItem[time]->Init(*paint, time);
    canGive = canGive || (skin && BuyItem::CanGive(*paint, time));
  }
  mMoneyGrid->Reposition();
  const int display = paint ? paint->painting_display : 0;
  mActivityBuyLabel.SetActive(display == kFromEvents && !skin);
  mBuyButton.SetActive(display == kSold && (!skin || canGive));
  mBuyButton.SetText(Localise(skin ? "ID_Friend_Handsel" : "ID_Shop_BuyTitle"));
  mBuyGround->spriteName = skin ? "赠送按钮" : "Common_gold";
  const bool isWorn = paint && IsWorn(*paint);
  mAppendOrDeleteButton.SetActive(bool(skin));
  mAppendOrDeleteButton.SetText(Localise(isWorn ? "ID_MedalHonorWallUnload" : KindOf(mFilter.kind).use));
  mAppendOrDeleteButton->normalSprite = isWorn ? "secondary" : "primary";
  mIsWorn->SetAlpha(isWorn ? 1 : 0);
  mAct->Reposition();

  const List<int> ships = paint ? ShipsOf(*paint) : List<int>();
  mViewButton.SetActive(paint && CanDemonstrate(mFilter.kind));
  mSuitButton.SetActive(ships.Contains(mFilter.ship) && !AuditIsOpen());
  mInlayButton.SetActive(skin && GetMetaData<StdInlay>(paint->id, false) &&
                         (skin->over_time == 0 || GameUtil::IsFunctionActive(94)));
  mLuckDrawButton.SetActive(FunctionPreviewHelper::GetIsFunctionVisible(10017));
  mGrdBtn->Reposition();
}

void ShipPaintingUILogic::OnClickBuyPaint() { PushUIBase(&*mBuy, mSelectPaintId); }
void ShipPaintingUILogic::OnClickAppendOrDelete() {
  const auto paint = Chosen();
  if (!paint) return;
  UISoundPlayer::PlayUISound(kWearSound);
  const Ref<AWarship> ship = WearerOf(*paint);
  if (!ship) return ShowToast(Localise("ID_PaintingNotShip"));
  if (IsWorn(*paint))
    OnSendToServerDisChangeSkin(ship->StdWarshipID(), std::uint32_t(paint->id));
  else if (paint->type != Paint_Cosplay && BreaksSuit(*ship, *paint))
    PushUIBase(&*mSuitExChange, paint->id);
  else
    OnSendToServerChangeSkin(ship->StdWarshipID(), std::uint32_t(paint->id), 0);
}

void ShipPaintingUILogic::ReceiveChange() {
  if (!Chosen()) mSelectPaintId = 0;
  ReloadDatas();
}
void ShipPaintingUILogic::ReceiveOpt(const PROTO_SKIN::TSM_SKIN_OPT_SUCCESS& done) {
  if (int(done.opt) != PROTO_SKIN::CM_SKIN_BUY.number) return;
  UISoundPlayer::PlayUISound(kBoughtSound);
  ShowToast(Localise("ID_Paint_BuyPaintSuccess"));
  if (mBuy->IsVisible()) mBuy->Close();
}

// Kinds and filters

template <std::size_t N>
static int ChosenOf(const Child<Toggle> (&toggles)[N], int before) {   // while one goes on, the one before may be on
  for (int i = 0; i < int(N); ++i)
    if (i != before && toggles[i]->Value()) return i;
  return before;
}
void ShipPaintingUILogic::OnKind() {
  const int kind = ChosenOf(mKinds, mFilter.kind);
  if (mIsSetting || kind == mFilter.kind) return;
  TakeOffTried(mFilter.kind);
  UISoundPlayer::PlayUISound(kKindSound);
  mFilter = {.kind = kind, .shipType = KindOf(kind).hasShipTypes ? mFilter.shipType : 0};
  if (kind == Paint_Cosplay && mFilter.shipType == kForAnyShip) mFilter.shipType = 0;
  mIsSetting = true;
  mAll->Set(true);
  if (mFilter.shipType == 0) mShipTypes[0]->Set(true);
  mIsSetting = false;
  mPaintList.SetActive(true), mShipList.SetActive(false);
  mSelectShipButton.SetActive(kind != Paint_Cosplay);
  mSelectPaintId = 0, mFiredAt = -1000;
  ReloadDatas();
}

void ShipPaintingUILogic::OnShipType() {
  const auto placeOf = [](int type) { return type == kForAnyShip ? 7 : type; };
  const int place = ChosenOf(mShipTypes, placeOf(mFilter.shipType)), type = place == 7 ? kForAnyShip : place;
  if (mIsSetting || type == mFilter.shipType) return;
  if (type == Ship_Type_HangMu && !GameUtil::IsFunctionActive(2)) {
    mIsSetting = true, mShipTypes[placeOf(mFilter.shipType)]->Set(true), mIsSetting = false;
    return ShowToast(Localise("ID_WorkNotPublic"));
  }
  mFilter.shipType = type;
  if (mShipList.IsActive()) return ListShips();
  mSelectPaintId = 0;
  ReloadDatas();
}
void ShipPaintingUILogic::OnOwned() {
  if (mIsSetting || mFilter.isOwned == mOwned->Value()) return;
  mFilter.isOwned = mOwned->Value();
  mSelectPaintId = 0;
  ReloadDatas();
}

// Another ship

void ShipPaintingUILogic::OnClickSelectShipButton() {
  const bool showsShips = !mShipList.IsActive();
  mShipList.SetActive(showsShips), mPaintList.SetActive(!showsShips);
  showsShips ? ListShips() : ReloadDatas();
}
void ShipPaintingUILogic::ListShips() {
  mShipFilter.SetActive(true);
  const int type = mFilter.shipType == kForAnyShip ? int(Ship_Type_ALL) : mFilter.shipType;
  mShips = Datas<Warships>().GetWarShipListByType(type);
  std::erase_if(mShips, [](auto& ship) { return ship->Rank() == 0 || !ship->Warship->Equiped; });
  SortByStrength(mShips, mFilter.ship);
  mShipItems.Fill(mShips.size());
}
void ShipPaintingUILogic::ShowShip(ShipItem& cell, int row) {
  cell.Show(*mShips[row]);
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
  if (mShipList.IsActive())
    for (int i = 0; i < mShipItems.Size(); ++i) mShipItems[i].mHighlight.SetActive(mShipItems[i].mId == mFilter.ship);
}

// Demonstrations

void ShipPaintingUILogic::OnClickViewButton() {
  const auto paint = Chosen();
  if (!paint || gClock.seconds < mFiredAt + KindOf(mFilter.kind).pause) return;
  mFiredAt = gClock.seconds;
  Demonstrate(*paint);
}
void ShipPaintingUILogic::OnUpdate() {
  Screen::OnUpdate();
  if (!mViewButton.IsActive()) return;
  const float pause = KindOf(mFilter.kind).pause, left = std::max(0.f, pause - float(gClock.seconds - mFiredAt));
  mViewCD->fillAmount = left / pause;
  mViewButton.SetText(left > 0.01f ? Format("{0:0.0}", left) : Localise("ID_ShopDisplay_Title"));
}

// Doors

void ShipPaintingUILogic::OnClickPreviewButton() { FunctionPreviewHelper::CheckPreview(1400, true); }
void ShipPaintingUILogic::OnClickSuitButton() { Open<ShipPaintingSuitUILogic>(); }
void ShipPaintingUILogic::OnClickLuckDraw() { OpenByName("PrintLuckDrawUILogic"); }
void ShipPaintingUILogic::OnClickSkinMoney() { Open<StorageUILogic>(int(BreakSub)); }
void ShipPaintingUILogic::OnClickNotBuilt() { ShowComingSoon("more of the paint workshop"); }
void ShipPaintingUILogic::OnPressMoney(SceneObject& pressed, bool isPressed) {
  if (!isPressed) return HideBattleTip();
  const bool isCoins = &pressed == &mSkinMoneyObj.Object();
  ShowBattleTip({Localise(isCoins ? "ID_DisplayCoat" : "ID_StartsMoneyCoat"), Tip_Bottom}, &pressed);
}
