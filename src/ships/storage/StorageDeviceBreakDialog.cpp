// Lists what a device gives, and breaks it up.
#include "ships/storage/StorageDeviceBreakDialog.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/device_growth.h"
#include "data/global/ships/special_devices.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"

// Shows what a device gives for sure and what it may give, and breaks it up once the player
// agrees. The outcome is read from the store: when a change leaves the device missing, OnChange
// takes it as broken, plays the sound, shows the sign and closes after a timer.
const TemplateOf<StorageDeviceBreakDialog> kTemplate{"StorageFrameSub/DeviceBreakDialog"};

void StorageDeviceBreakDialog::ShowUI(const Any& Param) {
  // Reset at each showing, or the break button would do nothing for the next device.
  mIsBroken = false;
  Screen::ShowUI(Param);
  mBroken.SetActive(false);
}

static void ShowGains(GUIGrid<GainCell>& grid, const List<CostItem>& gains) {
  grid.Fill(gains.size(), [&](GainCell& cell, int i) {
    cell.ReloadData(std::uint32_t(gains[i].itemId), std::uint32_t(gains[i].mCount));
  });
}
void StorageDeviceBreakDialog::ReloadDatas() {
  const auto device = Datas<SpecialDevices>().GetSpecialDevice(mDevice);
  if (!device) return;
  mInfo->Show(*device);
  ShowGains(mGetItemGrid, GetSureGains(*device));
  ShowGains(mMaybeGetItemGrid, GetPossibleGains(*device));
}

void StorageDeviceBreakDialog::OnClickBreakButton() {
  const auto device = Datas<SpecialDevices>().GetSpecialDevice(mDevice);
  if (mIsBroken || !device) return;
  // A device with a warshipId is fitted to a ship and is refused before the question is asked.
  if (device->DeviceInfo->warshipId) return ShowToast(Localise("ID_SpecialDevices_Tips_BreakFitted"));
  ShowDialog(DialogData(Localise("ID_SpecialDevices_Tips_BreakDevice"), Localise("ID_OK"),
                        {this, &StorageDeviceBreakDialog::Break}, Localise("ID_Cancel")));
}
void StorageDeviceBreakDialog::OnClickDetailButton() {
  Close();
  Open<StorageSpecialDevicesDialog>().ShowDevice(mDevice);
}

void StorageDeviceBreakDialog::OnChange() {
  constexpr int kBreakSound = 5;
  if (Datas<SpecialDevices>().GetSpecialDevice(mDevice)) return ReloadDatas();
  // exchange sets the flag and hands back its old value, so further changes before the dialog
  // closes neither repeat the sound nor start a second timer.
  if (std::exchange(mIsBroken, true)) return;
  UISoundPlayer::PlayUISound(kBreakSound);
  mBroken.SetActive(true);
  RegisteAndStartTimer(0.5f, {this, &StorageDeviceBreakDialog::Close});
}
