// Fits devices to a ship and takes them off.
#include "ships/devices/SpecialDevicesInfo.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/enumeration.h"
#include "data/global/ships/device_growth.h"
#include "data/global/ships/special_devices.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "ships/devices/SpecialDevicesUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSpecialDevice.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"
#include "ui/framework/touch.h"

// Runs the panel on which a ship's device is changed. Ship and fitted device are read from the
// owning page on each use, while the panel itself keeps only what is marked, touched or explained.
// Touch handlers change those marks and call Redraw, which rebuilds the list and draws all parts
// from them. Fitting and removal both end in ReEquipDevices, which sends a request and changes no
// data here.
std::uint32_t SpecialDevicesInfo::ShipId() const { return Owner<SpecialDevicesUILogic>().ShipId(); }
Row<StdWarship> SpecialDevicesInfo::StdShip() const { return GetMetaData<StdWarship>(int(ShipId())); }
Ref<SpecialDevicesData> SpecialDevicesInfo::Fitted() const { return Owner<SpecialDevicesUILogic>().Fitted(); }
bool SpecialDevicesInfo::IsUsable(const SpecialDevicesData& device) const {
  // Dereferences the ship's row without a check, so it may only be called while the page's ship is
  // in the tables.
  return GetShipDevicesId(*StdShip()).Contains(int(device.DeviceInfo->deviceId));
}

void SpecialDevicesInfo::Init() {
  AddPressCallback(mCanEquippedDevicesClick, {this, &SpecialDevicesInfo::OnPressCanEquipDevice});
}
void SpecialDevicesInfo::Begin() {
  const auto fitted = Fitted();
  // The fitted device is marked in the list but doesn't count as touched, and with mExplained at 0
  // the facts are hers too.
  mSelected = fitted ? fitted->DeviceInfo->deviceUid : 0;
  mTouched = 0;
  mExplained = 0;
  mIsTargetTouched = mShowsMax = false;
}

void SpecialDevicesInfo::Redraw() {
  // The methods called below use the ship's row without a check of their own.
  if (!StdShip()) return;
  // The list must be ready before Fill, because ShowDevice looks up its devices by row.
  mMyDeviceList = Datas<SpecialDevices>().SpecialDevicesListSort(*StdShip());
  RefreshShipInfo();
  RefreshTarget();
  mGrdDevices.Fill(mMyDeviceList.size());
  RefreshDeviceProperty();
}

void SpecialDevicesInfo::RefreshShipInfo() {
  const auto ship = StdShip();
  mLblShipName->text = ship->name;
  mSprShipTypeIcon->spriteName = GameUtil::GetUIShipType(ship->type, 0);
  SetShipPicture(*ship, *mTexShip);
  const List<int> kinds = GetShipShowDevicesId(*ship);
  mGrdCanEquippedDevices.Fill(kinds.size(), [&](KindIcon& cell, int i) {
    if (const auto item = GetMetaData<StdItem_Stuff>(kinds[i])) cell.mIcon->path = GameUtil::GetItemIcon(item);
  });
}
void SpecialDevicesInfo::OnPressCanEquipDevice(SceneObject& pressed, bool isPressed) {
  // The same callback reports press and release, so the tip stays only as long as the finger does.
  if (!isPressed) return HideBattleTip();
  List<std::string> names;
  for (const int kind : GetShipShowDevicesId(*StdShip()))
    if (const auto item = GetMetaData<StdItem_Stuff>(kind)) names.push_back(ToText(item->item_name));
  ShowBattleTip({Localise("ID_SpecialDevices_Tips_CanQuipDevice") + Enumerate(names), Tip_Right_Top}, &pressed);
}

// Devices

static std::string IconOf(const SpecialDevicesData& device) {
  const auto row = device.GetStdSpecialDevice();
  return row ? PathManager::GetItemIconPath(row->small_res) : "";
}
static std::string EffectOfNextLevel(const SpecialDevicesData& device) {
  const auto& info = *device.DeviceInfo;
  // A full rank adds 1, since the next level then belongs to the next rank: if rank 2 is full at
  // level 20, the effect is that of level 21 at rank 3. Otherwise the rank stays and only the
  // level rises.
  const int rank = int(info.deviceRank) + device.IsRankFull();
  return GetDeviceEffect(int(info.deviceId), int(info.deviceStart), int(info.deviceLv) + 1, rank);
}
static std::string EffectOf(const SpecialDevicesData& device) {
  const auto& info = *device.DeviceInfo;
  return GetDeviceEffect(int(info.deviceId), int(info.deviceStart), int(info.deviceLv), int(info.deviceRank));
}

void SpecialDevicesInfo::TargetDevice::SetSelected(bool isSelected) {
  mSprSelect.SetActive(isSelected);
  mBtnRemove.SetActive(isSelected);
  mLblDes.SetActive(!isSelected);   // the button takes its place
}
void SpecialDevicesInfo::RefreshTarget() {
  const auto fitted = Fitted();
  mTargetDevices->Show(fitted);
  // Must follow Show, which empties this label.
  if (fitted) mTargetDevices->Explain(EffectOf(*fitted));
  mTargetDevices->SetSelected(mIsTargetTouched);
  mSprNoEquip.SetActive(!fitted);
  mAboard.SetActive(bool(fitted));
  mAboardIcon->path = fitted ? IconOf(*fitted) : "";
  mBtnUpLV->normalSprite = fitted && !mTouched ? "primary" : "secondary";   // one golden step at a time
}

void SpecialDevicesInfo::ShowDevice(ListedDevice& cell, int row) { cell.RefreshData(mMyDeviceList[row]); }
void SpecialDevicesInfo::ListedDevice::RefreshData(const Ref<SpecialDevicesData>& device) {
  const auto& page = Owner<SpecialDevicesInfo>();
  mDevice = device;
  Show(device);
  const auto row = device->GetStdSpecialDevice();
  // Show has already hidden the cell in this case.
  if (!row) return;
  const auto& info = *device->DeviceInfo;
  const auto carrier = info.warshipId ? FindMetaData<StdWarship>(int(info.warshipId)) : Row<StdWarship>();
  const bool isHere = info.warshipId == page.ShipId(), isSelected = info.deviceUid == page.mSelected;
  // A device that some ship carries needs only the right ship type to count as fitting; a free one
  // must also be of a kind that this ship takes.
  const bool fits = row->shiptype == page.StdShip()->type && (info.warshipId || page.IsUsable(*device));
  // The first case that holds wins: a wrong type hides the carrier, and the effect is shown only
  // for a fitting device that no known ship carries.
  mLblDes->text = !fits     ? Localise("ID_SpecialDevices_Tips_ShipTypeUnusable")
                  : carrier ? Localise("ID_SpecialDevices_Des_EquipedAt")
                            : EffectOf(*device);
  mLblShipName->text = fits && carrier ? ToText(carrier->name) : "";
  mMask.SetActive(!fits || carrier);
  mSprSelect.SetActive(isSelected);
  mBtnWear.SetActive(isSelected && fits && !isHere);
}

void SpecialDevicesInfo::OnClickDevice(const Ref<SpecialDevicesData>& device) {
  const std::uint32_t id = device->DeviceInfo->deviceUid;
  // The exchange stores the new id and returns the old one. With 7 touched last, touching 7 again
  // gives true, while touching 9 gives false and makes 9 the one to repeat. A device already
  // aboard this ship never counts as a repeat.
  const bool isAgain = std::exchange(mTouched, id) == id && device->DeviceInfo->warshipId != ShipId();
  mIsTargetTouched = false;
  mSelected = id;
  if (isAgain) {
    // Cleared so that a third touch starts a new pair and doesn't ask again.
    mTouched = 0;
    Fit(*device);
  }
  // Another device starts with its current values, not with the maximum view left from the last
  // one.
  if (std::exchange(mExplained, id) != id) mShowsMax = false;
  Redraw();
}
void SpecialDevicesInfo::OnClickWear(const Ref<SpecialDevicesData>& device) {
  // The button can show for a carried device of a kind this ship doesn't take, so the kind is
  // tested here.
  if (!IsUsable(*device)) return ShowToast(Localise("ID_SpecialDevices_Tips_ShipTypeUnusable"));
  mTouched = 0;
  Fit(*device);
}

void SpecialDevicesInfo::Fit(const SpecialDevicesData& device) {
  // The id is copied because the dialog's answer comes later, when the reference may no longer be
  // valid.
  const std::uint32_t id = device.DeviceInfo->deviceUid;
  const auto carrier = FindMetaData<StdWarship>(int(device.DeviceInfo->warshipId));
  if (!device.DeviceInfo->warshipId)
    return IsUsable(device) ? ReEquipDevices(id) : ShowToast(Localise("ID_SpecialDevices_Tips_ShipTypeUnusable"));
  ShowDialog(DialogData(Localise("ID_SpecialDevices_Tips_ReplaceDevice", carrier ? ToText(carrier->name) : "",
                                 ToText(device.GetStdSpecialDevice()->name)),
                        Localise("ID_OK"), {this, [this, id] { ReEquipDevices(id); }}, Localise("ID_Cancel")));
}
void SpecialDevicesInfo::ReEquipDevices(std::uint32_t device) {
  const auto fitted = Fitted();
  // An id of 0 stands for no device on either side: 0 and 9 fit device 9, 7 and 0 take off device
  // 7, 7 and 9 swap them. With both 0 there is nothing to send.
  if (fitted || device) SendToServerSpecialDeviceEquip(ShipId(), fitted ? fitted->DeviceInfo->deviceUid : 0, device);
}

void SpecialDevicesInfo::OnTargetDevicesItemClick() {
  mSelected = mTouched = 0;
  // The facts return to the fitted device; the maximum view ends only if another one was explained
  // until now.
  if (std::exchange(mExplained, 0)) mShowsMax = false;
  mIsTargetTouched = !mIsTargetTouched;
  // The first touch sets the flag and shows the remove button; the second clears it and takes the
  // device off.
  if (!mIsTargetTouched) ReEquipDevices(0);
  Redraw();
}
void SpecialDevicesInfo::RemoveEquipDevice() {
  // The button needs no second touch, so the mark goes at once.
  mIsTargetTouched = false;
  ReEquipDevices(0);
  Redraw();
}

// What it does

void SpecialDevicesInfo::RefreshDeviceProperty() {
  constexpr int kLastLevel = 100;
  const auto touched = Datas<SpecialDevices>().GetSpecialDevice(mExplained);
  // When mExplained leads to no device, the facts are about the one aboard.
  const auto device = touched ? touched : Fitted();
  const auto row = device ? device->GetStdSpecialDevice() : Row<StdSpecialDevice>();
  mLblNoEquipTips.SetActive(!row);
  mAbout.SetActive(bool(row));
  if (!row) return;
  const auto& info = *device->DeviceInfo;
  mDeviceIcon->path = IconOf(*device);
  mDeviceName->text = row->name;
  mLblDeviceInfoDes->text = row->description;
  // The maximum view has no next level, and neither has a device at its last one.
  mNextLevel.SetActive(!mShowsMax && int(info.deviceLv) < row->max_level);
  if (mNextLevel.IsActive()) mNextLevelDes->text = EffectOfNextLevel(*device);
  mLblDevicePropertyDes->text =
      mShowsMax ? GetDeviceEffect(row->id, row->max_star, kLastLevel, row->max_rank) : EffectOf(*device);
  // Offered as long as stars, level or rank can still grow; with all three at their limits both
  // views would be of a finished device.
  mBtnMaxLevelInfo.SetActive(int(info.deviceStart) < row->max_star || int(info.deviceLv) < row->max_level ||
                             int(info.deviceRank) < row->max_rank);
  // The button names the view it switches to, not the one on screen.
  mBtnMaxLevelInfo.SetText(
      Localise(mShowsMax ? "ID_SpecialDevices_Btn_CurProperty" : "ID_SpecialDevices_Btn_MaxLimitProperty"));
}
void SpecialDevicesInfo::OnBtnMaxLimitPropertyClick() {
  mShowsMax = !mShowsMax;
  RefreshDeviceProperty();
}

static void TellNothingIsFitted() { ShowToast(Localise("ID_SpecialDevices_Tips_PleaseEquipDevice"), Refusal); }
void SpecialDevicesInfo::OnBtnUpStarClick() {
  // Growth concerns the device aboard, even while the facts explain another one from the list.
  Fitted() ? Owner<SpecialDevicesUILogic>().ShowDevicesUpStarUI() : TellNothingIsFitted();
}
void SpecialDevicesInfo::OnBtnUpLVClick() {
  Fitted() ? Owner<SpecialDevicesUILogic>().ShowDevicesUpLevelUI() : TellNothingIsFitted();
}
