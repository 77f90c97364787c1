// Who is shown, and who has which place.
#include "ships/select/SelectFleetBase.h"

#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "lobby/ship_strip/ship_order.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "ui/cells/ShipContrastDragDropItem.h"
#include "ui/cells/limited_time.h"
#include "ui/framework/touch.h"

// A ship

void GuildBossShipItem::Init(const Ref<AWarship>& ship) {
  mShipId = int(ship->StdWarshipID());
  mFace->Show(*ship);
  mLock.SetActive(ship->Warship->LockStatus != 0);
  ShowBonuses(mBonuses, BonusesOf(*ship));
  Update();
}
void GuildBossShipItem::Update() {
  // A cell without a ship has id 0 and looks up no limit; an end of 0 hides the time.
  const float end = mShipId ? Datas<Warships>().GetLimitShipById(mShipId) : 0;
  mLimit.SetActive(end > 0);
  mLimitValue->text = LimitedTimeLeft(end);
}

// The list

void SelectFleetBase::LoadResource() {
  // A second call must stop here, or the drag layer would get another DragDropRoot.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mDragLayer->Add<DragDropRoot>();
}

void SelectFleetBase::HideUI() {
  mFinger.Hide();
  Screen::HideUI();
}

void SelectFleetBase::ShipItem::Init() {
  auto& drag = mRoot->Add<ShipContrastDragDropItem>();
  drag.cloneOnDrag = true;
  drag.restriction = DragDropItem::Restriction::Vertical;   // sideways the list moves
  auto& screen = Owner<SelectFleetBase>();
  // The id is read from the dragged object at the drop, not captured here, because ShowShip
  // changes it whenever the cell gets another ship.
  drag.OnDragDropEndDelegate = [&screen](Weak<SceneObject> dragged) {
    screen.SetDragDropEndDelegate(*dragged, dragged->Get<ShipContrastDragDropItem>()->ShipId);
  };
  AddClickCallback(mRoot, {this, &ShipItem::OnClickShip});
}
void SelectFleetBase::ShipItem::UpdateDataState() {
  const SelectState state = Owner<SelectFleetBase>().GetShipSelectState(GetWarShipId());
  mBattleSign.SetActive(state != Free);
  mHighlight.SetActive(state != Free);
  mBattleSignLabel->text = Localise(state == Main ? "ID_GuildBoss_MainShip" : "ID_GuildBoss_AssistShip");
}
void SelectFleetBase::ShowShip(ShipItem& cell, int row) {
  // The base class is named because ShipItem's own Init() hides the overload that takes a ship. It
  // comes first, since it sets the id that the next two lines read.
  cell.GuildBossShipItem::Init(mShipLists[row]);
  cell.GetGameObject()->Get<ShipContrastDragDropItem>()->ShipId = cell.GetWarShipId();
  cell.UpdateDataState();
}

void SelectFleetBase::ReloadDatas() {
  // A place is emptied, not erased, so the ships behind it keep their index and the first place
  // stays the main one.
  for (auto& place : mTempAWarShips)   // she may have gone meanwhile
    if (place && !Datas<Warships>().GetWarship(int(place->ShipId))) place = nullptr;
  mSelectDescLabel->text = "";
  // The label is cleared before this call because the mode may write its rule there. The filters
  // must be offered before ListShips reads them.
  mFilters->Offer(LimitShipStarOrType(), [this](int type) { return !IsLimitType(type); });
  ListShips();
  ShowPlaces();
}
void SelectFleetBase::ListShips() {
  mShipLists = Where(mFilters->Ships(), [this](const Ref<AWarship>& ship) {
    return MaySail(*ship) && !IsLimitType(ship->GetStdWarship()->type);
  });
  SortForBeginners(mShipLists);
  mNoShip.SetActive(mShipLists.empty());
  mShipItems.Fill(mShipLists.size());
}
void SelectFleetBase::PointAtFirstShip() {
  if (mShipItems.Size()) mFinger.PointAt(mShipItems[0].GetGameObject());
}
void SelectFleetBase::OnFilter() {
  ReloadDatas();
  mShipItems.ShowFromStart();
}

// Places

void SelectFleetBase::ShowPlaces() {
  // Without this, the first place would be read from an empty list, and the unsigned size minus
  // one would wrap round.
  if (mTempAWarShips.empty()) return;
  mMain->InitNewData(0, mTempAWarShips[0]);
  // With three places, place 0 is the main berth, and places 1 and 2 are cells 0 and 1 of this
  // grid. BerthAt uses the same shift.
  mOthers.Fill(mTempAWarShips.size() - 1,
               [this](Berth& berth, int i) { berth.InitNewData(i + 1, mTempAWarShips[i + 1]); });
  mOthersTitle.SetActive(mTempAWarShips.size() > 1);
  mSure->normalSprite = mTempAWarShips.Contains(nullptr) ? "secondary" : "primary";
  // A change of place changes the signs on the list's cards, too, so they are renewed without
  // filling the list again.
  for (int i = 0; i < mShipItems.Size(); ++i) mShipItems[i].UpdateDataState();
  SetWarShipOtherData();
}
void SelectFleetBase::Berth::InitNewData(int index, const Ref<GuildBossShipAIData>& ship) {
  // Must come before mData is replaced: the arrival effect shows only for data that wasn't in this
  // berth. A redraw after a new order keeps the same data and shows none.
  mArrival.SetActive(ship && mData != ship);
  mIndex = index;
  mData = ship;
  mEmpty.SetActive(!ship);
  mHave.SetActive(bool(ship));
  if (!ship) return;
  mShip->Init(ship->ShipData);
  mOrder.SetActive(index > 0 && Owner<SelectFleetBase>().HasOrders() &&
                   GameUtil::IsFunctionActive(FunctionSwitch::FleetOrders));
  mWay.SetText(ship->OrderName());
}
void SelectFleetBase::Berth::OnClickCloseButton() { Owner<SelectFleetBase>().SetTempAWarShipData(mIndex, nullptr); }
void SelectFleetBase::Berth::OnClickWayButton() {
  auto& screen = Owner<SelectFleetBase>();
  if (mData) screen.PushUIBase(&*screen.mOrders, mData);
}
bool SelectFleetBase::Berth::CheckUpOnTheInside(glm::vec2 place) const {
  const glm::vec2 from = PlaceOnScreen(*mLeftTop), to = PlaceOnScreen(*mRightBottom);
  // Height on the screen grows upwards, so the top left corner has the larger y. With corners
  // (100, 300) and (200, 180), the point (150, 200) is inside and (150, 320) is not.
  return place.x >= from.x && place.x <= to.x && place.y <= from.y && place.y >= to.y;
}

void SelectFleetBase::SetDragDropEndDelegate(const SceneObject& dragged, int shipId) {
  const auto ship = Datas<Warships>().GetWarship(shipId);
  // All berths are tried with the touch point first, and then with the middle of what was dragged.
  // The first hit ends the search; a drop outside every berth changes nothing.
  for (const glm::vec2 place : {LastHitPoint(), PlaceOnScreen(dragged)})   // he may have held her at a corner
    for (int i = 0; ship && i < int(mTempAWarShips.size()); ++i)
      if (BerthAt(i).CheckUpOnTheInside(place)) return SetTempAWarShipData(i, New<GuildBossShipAIData>(ship));
}
void SelectFleetBase::OnTouched(int shipId) {
  const auto ship = Datas<Warships>().GetWarship(shipId);
  // The id to look for among the places: 0 finds a free one, her own id finds the one to clear.
  // With places 7, none, 9, touching ship 9 clears place 2, and touching ship 5 fills place 1.
  const std::uint32_t wanted = GetShipSelectState(shipId) == Free ? 0 : std::uint32_t(shipId);
  for (int i = 0; ship && i < int(mTempAWarShips.size()); ++i)
    if ((mTempAWarShips[i] ? mTempAWarShips[i]->ShipId : 0) == wanted)
      return SetTempAWarShipData(i, wanted ? nullptr : New<GuildBossShipAIData>(ship));
  if (ship) ShowToast(Localise("ID_GuildBoss_PlacesTaken"), Refusal);
}
void SelectFleetBase::SetTempAWarShipData(int place, const Ref<GuildBossShipAIData>& ship) {
  // A ship can't be put into a second place, nor moved by dropping her on another; her own must be
  // freed first. A newcomer replaces whoever holds the place, and an empty reference skips this
  // check.
  if (ship && GetShipSelectState(int(ship->ShipId)) != Free)
    return ShowToast(Localise("ID_GuildBoss_TheShipAlreadyFighting"), Refusal);
  mTempAWarShips[place] = ship;
  mFinger.Hide();
  ShowPlaces();
}

SelectFleetBase::SelectState SelectFleetBase::GetShipSelectState(int ship) const {
  for (std::size_t i = 0; i < mTempAWarShips.size(); ++i)
    if (mTempAWarShips[i] && int(mTempAWarShips[i]->ShipId) == ship) return i == 0 ? Main : Other;
  return Free;
}
void SelectFleetBase::SetGuildBossShipAIData(std::uint32_t ship, int action) {
  // SetActionId also stores the order on the device. The places are drawn again afterwards to show
  // its name.
  for (const auto& place : mTempAWarShips)
    if (place && place->ShipId == ship) place->SetActionId(action);
  ShowPlaces();
}

void SelectFleetBase::OnUpdate() {
  for (int i = 0; i < mShipItems.Size(); ++i) mShipItems[i].Update();
  // Empty places are skipped, as their hidden cell still holds the ship that was there last.
  for (int i = 0; i < int(mTempAWarShips.size()); ++i)
    if (mTempAWarShips[i]) BerthAt(i).mShip->Update();
}
