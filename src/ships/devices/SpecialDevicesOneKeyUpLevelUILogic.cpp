// Adds up the steps to a rank, and asks for them.
#include "ships/devices/SpecialDevicesOneKeyUpLevelUILogic.h"

#include "data/global/ships/device_growth.h"
#include "data/global/ships/special_devices.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "ships/devices/SpecialDevicesUILogic.h"

// Lets the player choose a rank and raises the fitted device to it with one request. A choice in
// mTarget calls ShowTarget, which draws the result and the cost. The device is fetched from the
// owning page each time, so every step has to allow for there being none.
void SpecialDevicesOneKeyUpLevelUILogic::LoadResource() {
  // A second run would bind ShowTarget twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mTarget->onChoose += {this, &SpecialDevicesOneKeyUpLevelUILogic::ShowTarget};
}
void SpecialDevicesOneKeyUpLevelUILogic::ShowUI(const Any& param) {
  // The widgets must exist before mTarget can be reset.
  LoadResource();
  // A restored screen keeps the rank that was chosen.
  if (!IsShowUIRestored()) mTarget->Reset();
  Screen::ShowUI(param);
}

void SpecialDevicesOneKeyUpLevelUILogic::ReloadDatas() {
  const auto device = Owner<SpecialDevicesUILogic>().Fitted();
  if (!device) return Close();
  mCurLevelInfo->ShowLevel(*device);
  mTarget->Offer(GetStartRank(*device), GetLastRank(*device));
}
void SpecialDevicesOneKeyUpLevelUILogic::ShowTarget() {
  const auto device = Owner<SpecialDevicesUILogic>().Fitted();
  if (!device) return;
  mNextLevelInfo->ShowLevelsTo(*device, int(mTarget->Rank()));
  const List<CostItem> bill = CostToRank(*device, mTarget->Rank());
  mGrdCostDevices.Fill(bill.size(), [&](CostCell& cell, int i) { cell.Show(bill[i]); });
}

void SpecialDevicesOneKeyUpLevelUILogic::OnBtnOneKeyClick() {
  constexpr std::uint32_t kLevels = 10;
  const auto device = Owner<SpecialDevicesUILogic>().Fitted();
  // The request names a level, not a rank: rank 3 becomes level 30.
  if (device)
    SendToServerSpecialDeviceUpLevel(device->DeviceInfo->deviceUid, mTarget->Rank() * kLevels, DeviceLevelUp::ToLevel);
}
