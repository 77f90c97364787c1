// The page of a ship's special device, and the way to its panels.
#include "ships/devices/SpecialDevicesUILogic.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/special_devices.h"
#include "engine/lang/localise.h"
#include "ui/common/help.h"

// Opens on a ship, asks the server for its device and redraws when the server's messages arrive.
// The panels have no device of their own and get it from Fitted.
const TemplateOf<SpecialDevicesUILogic> kTemplate{"SpecialDevicesFrame"};

void SpecialDevicesUILogic::OnOpen(const Any& param) {
  if (const auto* ship = param.TryGet<Ref<AWarship>>(); ship && *ship) mShipId = (*ship)->StdWarshipID();
  PopAllUI();
  mSpecialDevicesInfo->Begin();
  SendToServerSpecialDeviceInfo();
}
void SpecialDevicesUILogic::ReloadDatas() { mSpecialDevicesInfo->Redraw(); }

// Looked up anew at each call, so a caller sees what the last update has stored.
Ref<SpecialDevicesData> SpecialDevicesUILogic::Fitted() const {
  return Datas<SpecialDevices>().GetShipEquipedDevice(mShipId);
}

void SpecialDevicesUILogic::OnHelpClick() {
  ShowHelp("ID_SpecialDevice_Txt_HepleTips", Localise("ID_SpecialDevices_Title"));
}
