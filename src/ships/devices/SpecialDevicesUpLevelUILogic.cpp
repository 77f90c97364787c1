// Shows a device's next level, and asks for it.
#include "ships/devices/SpecialDevicesUpLevelUILogic.h"

#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/device_growth.h"
#include "data/global/ships/special_devices.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "ships/devices/SpecialDevicesUILogic.h"
#include "tables/StdSpecialDevice.h"

// Draws the device that the owning page reports as fitted: its level, the next one, a strip of ten
// levels and the bill for the step. A click on the up button sends a request and changes nothing
// here; the server's update runs ReloadDatas again. That ends in Celebrate, which compares the new
// level with mLevel.
void SpecialDevicesUpLevelUILogic::ShowUI(const Any& param) {
  mLevel = 0;
  Screen::ShowUI(param);
}

void SpecialDevicesUpLevelUILogic::ReloadDatas() {
  const auto device = Owner<SpecialDevicesUILogic>().Fitted();
  const auto row = device ? device->GetStdSpecialDevice() : Row<StdSpecialDevice>();
  // Without a device or its row there is nothing to draw, so the panel closes.
  if (!row) return Close();
  const bool canRise = int(device->Level()) < row->max_level;
  mTargetDevices->Show(device);
  mCurLevelInfo->ShowLevel(*device);
  mNextLevelInfo->ShowNextLevel(*device);
  UpdateProgress(*device);
  mBtnUp->isEnabled = mBtnOneKeyUp->isEnabled = canRise;
  mBtnUp.SetText(Localise(canRise && device->IsRankFull() ? "ID_SpecialDevices_BtnTxt_UpGrade"
                                                          : "ID_SpecialDevices_BtnTxt_UpLevel"));
  List<CostItem> bill;
  AddTo(bill, CostOfDeviceStep(*device));
  mGrdDevices.Fill(bill.size(), [&](CostCell& cell, int i) { cell.Show(bill[i]); });
  Celebrate(int(device->Level()));
}
void SpecialDevicesUpLevelUILogic::Celebrate(int level) {
  constexpr int kRisen = 55;   // in StdUiSound
  // Stored even when nothing is celebrated, so that one rise is told once.
  const int before = std::exchange(mLevel, level);
  mRaised.SetActive(false);
  // Zero stands for nothing drawn yet: a first drawing at level 12 is silent, 12 to 13 is a rise.
  if (before == 0 || level <= before) return;
  mRaised.SetActive(true);
  UISoundPlayer::PlayUISound(kRisen);
}

// Ten levels, with the one that is reached in their middle as long as there are enough on both sides. After the last
// level of a rank stands the next rank.
static int FirstShownLevel(int level, int most, int count) {
  const int half = count / 2;
  if (level <= half) return 1;
  // With 50 levels in all and ten shown, level 20 gives 16 to 25, while level 46 gives 41 to 50.
  return level < most - half - 1 ? level - half + 1 : most - count + 1;
}
void SpecialDevicesUpLevelUILogic::UpdateProgress(const SpecialDevicesData& device) {
  constexpr int kNodes = 10, kLevels = 10;
  const int level = int(device.Level()), most = device.GetStdSpecialDevice()->max_level;
  const int first = FirstShownLevel(level, most, kNodes);
  mLevels.Fill(kNodes, [&](LevelNode& node, int i) {
    const int shown = first + i;
    const bool isLast = shown % kLevels == 0, isReached = shown <= level;
    const char* family = isLast ? "img_jyd" : "img_jyx";
    node.mSprite->spriteName = Format("{0}{1}", family, isReached ? 1 : shown == level + 1 ? 2 : 3);
    // Level 20 bears the numeral of the rank after it, 20 / 10 + 1 = 3. The very last level stays
    // blank.
    node.mRank->text = isLast && shown < most ? GameUtil::GetRomanNum(shown / kLevels + 1) : "";
    node.mIsCurrent.SetActive(shown == level);
    node.mIsNext.SetActive(shown == level + 1);
  });
}

void SpecialDevicesUpLevelUILogic::OnBtnUpClick() {
  const auto device = Owner<SpecialDevicesUILogic>().Fitted();
  if (!device) return;
  const std::uint32_t id = device->DeviceInfo->deviceUid;
  // The level request names the level that is wanted, 13 at level 12; the rank request carries
  // just the device's id.
  device->IsRankFull() ? SendToServerSpecialDeviceUpRank(id)
                       : SendToServerSpecialDeviceUpLevel(id, device->Level() + 1, DeviceLevelUp::ByOne);
}
void SpecialDevicesUpLevelUILogic::OnBtnOneKeyUpClick() { Owner<SpecialDevicesUILogic>().ShowDevicesOneKeyUpUI(); }
