// Chooses items for a device, and gives them to it.
#include "ships/devices/SpecialDevicesUpStarUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/records.h"
#include "data/global/ships/special_devices.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "ships/devices/SpecialDevicesUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSpecialDevice.h"
#include "ui/framework/objects.h"

// Lets the player put together up to three kinds of items and sends them to the server as food for
// the ship's device. Clicks in the two grids change mCurSelectDeviceItemList, and ShowSelection
// then redraws the counts and the experience from it. ReloadDatas draws the device and has to fill
// mFoods before ShowSelection reads it. The selection is emptied on opening and on a device
// update, not by sending.
constexpr int kKinds = 3;   // of items that it takes at once

static int Held(const DeviceFood& food) { return CostItem{food.itemId}.Held(); }

void SpecialDevicesUpStarUILogic::OnOpen(const Any&) {
  mCurSelectDeviceItemList.clear();
  mStar = 0;
}
// The selected items may be spent by now, so they are dropped before the drawing.
void SpecialDevicesUpStarUILogic::OnUpdateDevice() {
  mCurSelectDeviceItemList.clear();
  ReloadDatas();
}

void SpecialDevicesUpStarUILogic::ReloadDatas() {
  constexpr int kRisen = 55;   // in StdUiSound
  const auto device = Owner<SpecialDevicesUILogic>().Fitted();
  const auto row = device ? device->GetStdSpecialDevice() : Row<StdSpecialDevice>();
  if (!row) return Close();
  const int star = int(device->DeviceInfo->deviceStart);
  const bool canRise = star < row->max_star, hasRisen = mStar > 0 && star > mStar;
  // Overwritten after the comparison, which needs the star of the last drawing.
  mStar = star;
  Replay(mRaised, hasRisen);
  if (hasRisen) UISoundPlayer::PlayUISound(kRisen);
  mTargetDevices->Show(device);
  mCurLevelInfo->ShowStar(*device);
  mNextLevelInfo->ShowNextStar(*device);
  mBtnUp->isEnabled = canRise;
  for (const NodeMember* part : std::initializer_list<const NodeMember*>{&mLblExpSum, &mLblCurExp, &mExpBar})
    part->SetActive(canRise);
  mFoods = Where(GetDeviceFoods(row->id), [](const DeviceFood& food) { return Held(food) > 0; });
  ShowSelection();
}

void SpecialDevicesUpStarUILogic::ShowSelection() {
  const auto device = Owner<SpecialDevicesUILogic>().Fitted();
  const int special = device->GetStdSpecialDevice()->SpecialItem;
  mGrdDevices.Fill(mFoods.size(), [&](SpecialDeviceUpStarItem& cell, int i) {
    // Five held and two selected show 3. A food that is used up hides its cell but keeps its
    // place, so that cells and mFoods still match by index.
    const int left = Held(mFoods[i]) - CountSelected(mFoods[i].itemId);
    cell.Show(mFoods[i], left);
    cell.SetActive(left > 0);
    // Set after Show, which turns the mark off.
    cell.mSprZhuanShu.SetActive(mFoods[i].itemId == special);
  });
  mGrdCostDevices.Fill(kKinds, [&](SpecialDeviceSelectUpStarItem& cell, int i) {
    const bool isTaken = i < int(mCurSelectDeviceItemList.size());
    isTaken ? cell.Show(mCurSelectDeviceItemList[i].food, mCurSelectDeviceItemList[i].count) : cell.Show({}, 0);
  });
  const std::int64_t gathered = device->DeviceInfo->deviceStarExp + ExperienceSelected();
  const int needed = ExperienceToNextStar(*device);
  mLblCurExp->text = Format("{0}/{1}", gathered, needed);
  // With 120 gathered, two items of 50 selected and 200 needed, the text says 220/200 and the bar
  // stops at full. A need of zero fills it too, without a division.
  mExpBar->Set(needed ? std::min(1.f, float(gathered) / float(needed)) : 1);
}

SpecialDevicesUpStarUILogic::Food::Food()
    : ItemCell({"TexIcon", "LblName", "LblNum", "SprStar?", "LimitTime?", "LimitTimeValue?"}) {
  mListsContents = false;
}
void SpecialDevicesUpStarUILogic::Food::Show(const DeviceFood& food, int count) {
  mFood = food;
  // A count of zero skips ShowItem, and Item() below is read just when ShowItem has succeeded.
  const bool isThere = count > 0 && ShowItem(std::uint32_t(food.itemId), ToText(count));
  for (const NodeMember* part : std::initializer_list<const NodeMember*>{&mIcon, &mName, &mCount, &mLblExp})
    part->SetActive(isThere);
  mSprZhuanShu.SetActive(false);
  mSprBG->spriteName = isThere ? GameUtil::GoodsFrame(Item()->item_quality) : "icon_night";
  mLblExp->text = Localise("ID_SpecialDevices_UpStarExpDes", food.experience);
}

// The selection

int SpecialDevicesUpStarUILogic::CountSelected(int itemId) const {
  // A kind has one portion at most, because AddUpStarItem raises the count of one that is there.
  // The first match is therefore the whole amount.
  for (const Portion& portion : mCurSelectDeviceItemList)
    if (portion.food.itemId == itemId) return portion.count;
  return 0;
}
std::int64_t SpecialDevicesUpStarUILogic::ExperienceSelected() const {
  std::int64_t sum = 0;
  // Widened before the multiplication, so that a large count doesn't overflow an int.
  for (const Portion& portion : mCurSelectDeviceItemList) sum += std::int64_t(portion.count) * portion.food.experience;
  return sum;
}

const char* SpecialDevicesUpStarUILogic::ReasonAgainst(const DeviceFood& food) const {
  constexpr std::uint32_t kMostStars = 5;
  const auto device = Owner<SpecialDevicesUILogic>().Fitted();
  if (device->DeviceInfo->deviceStart == kMostStars) return "ID_SpecialDevices_Tips_MaxStarLimit";
  if (ExperienceSelected() >= ExperienceToLastStar(*device)) return "ID_SpecialDevices_Tips_ExpSumEnough";
  // A fourth kind is refused, but more of a kind that is already selected isn't.
  if (CountSelected(food.itemId) == 0 && mCurSelectDeviceItemList.size() == kKinds)
    return "ID_SpecialDevices_Tips_MaxUpStarItemLimit";
  return nullptr;
}
void SpecialDevicesUpStarUILogic::AddUpStarItem(const SpecialDeviceUpStarItem& item) {
  const DeviceFood food = item.mFood;
  if (CountSelected(food.itemId) >= Held(food)) return;
  if (const char* reason = ReasonAgainst(food)) {
    // The button repeats while it is held, and would bring the toast again at its pace.
    item.mSelf.Stop();
    return ShowToast(Localise(reason));
  }
  const auto same = std::find_if(mCurSelectDeviceItemList.begin(), mCurSelectDeviceItemList.end(),
                                 [&](auto& portion) { return portion.food.itemId == food.itemId; });
  if (same == mCurSelectDeviceItemList.end())
    mCurSelectDeviceItemList.push_back({food, 1});
  else
    ++same->count;
  ShowSelection();
}
void SpecialDevicesUpStarUILogic::RemoveUpStarItem(int place) {
  // The cell's index is the place in the list; free cells lie past its end.
  if (place >= int(mCurSelectDeviceItemList.size())) return;
  // An emptied portion leaves the list and the later ones move up: when the last A goes from A and
  // B, B stands at place 0.
  if (--mCurSelectDeviceItemList[place].count == 0)
    mCurSelectDeviceItemList.erase(mCurSelectDeviceItemList.begin() + place);
  ShowSelection();
}

void SpecialDevicesUpStarUILogic::OnBtnUpClick() {
  constexpr int kFixed = 1;   // startype
  const auto device = Owner<SpecialDevicesUILogic>().Fitted();
  if (!device) return ShowToast(Localise("ID_SpecialDevices_Tips_PleaseEquipDevice"), Refusal);
  if (device->GetStdSpecialDevice()->startype == kFixed)
    return ShowToast(Localise("ID_SpecialDevices_Tips_FixedUnUpLevel"));
  if (mCurSelectDeviceItemList.empty()) return ShowToast(Localise("ID_SpecialDevices_Tips_PleaseAddExpItem"));
  List<Ref<PROTO_SPECIAL_DEVICE::TExpendInfo>> items;
  for (const Portion& portion : mCurSelectDeviceItemList)
    items.push_back(
        PROTO_SPECIAL_DEVICE::TExpendInfo{std::uint32_t(portion.food.itemId), std::uint32_t(portion.count)});
  SendToServerSpecialDeviceUpStart(device->DeviceInfo->deviceUid, items);
}
