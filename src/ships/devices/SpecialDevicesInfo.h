// The ship, the device aboard, all that could take its place, and what the one touched last does. Two touches on a
// device fit it, two on the one aboard take it off.
#pragma once
#include "ships/devices/SpecialDeviceItem.h"
#include "ui/framework/screen.h"

struct StdSpecialDevice;
struct StdWarship;

class SpecialDevicesInfo : public GUIGridCell {
 public:
  void Init() override;
  void Begin();   // with the first device, and nothing touched
  void Redraw();

 private:
  struct TargetDevice : SpecialDeviceItem {
    void SetSelected(bool isSelected);
    void Explain(const std::string& effect) { mLblDes->text = effect; }
    void OnTouch() { Owner<SpecialDevicesInfo>().OnTargetDevicesItemClick(); }
    void OnRemove() { Owner<SpecialDevicesInfo>().RemoveEquipDevice(); }
    Click mSelf{this, ".", &TargetDevice::OnTouch};
    Click mBtnRemove{this, "BtnWear", &TargetDevice::OnRemove, "ID_SpecialDevices_Tips_ClickRemove"};
  };
  struct ListedDevice : SpecialDeviceItem {
    void RefreshData(const Ref<SpecialDevicesData>& device);
    void OnTouch() { Owner<SpecialDevicesInfo>().OnClickDevice(mDevice); }
    void OnWear() { Owner<SpecialDevicesInfo>().OnClickWear(mDevice); }
    Click mSelf{this, ".", &ListedDevice::OnTouch};
    Click mBtnWear{this, "BtnWear", &ListedDevice::OnWear, "ID_SpecialDevices_Tips_ClickEquip"};
    Ref<SpecialDevicesData> mDevice;
  };
  struct KindIcon : GUIGridCell {
    Child<Texture> mIcon{this, "."};
  };

  std::uint32_t ShipId() const;
  Row<StdWarship> StdShip() const;
  Ref<SpecialDevicesData> Fitted() const;
  bool IsUsable(const SpecialDevicesData& device) const;   // the ship takes its kind

  void RefreshShipInfo();
  void RefreshTarget();
  void ShowDevice(ListedDevice& cell, int row);
  void RefreshDeviceProperty();
  void OnClickDevice(const Ref<SpecialDevicesData>& device);
  void OnClickWear(const Ref<SpecialDevicesData>& device);
  void Fit(const SpecialDevicesData& device);   // asks first, if another ship carries it
  void ReEquipDevices(std::uint32_t device);
  void OnTargetDevicesItemClick();
  void RemoveEquipDevice();
  void OnBtnMaxLimitPropertyClick();
  void OnBtnUpStarClick();
  void OnBtnUpLVClick();
  void OnPressCanEquipDevice(SceneObject& pressed, bool isPressed);

  Child<Label> mLblShipName{this, "LblShipName"},
      mLblShipNameDes{this, "LblShipNameDes", "ID_SpecialDevices_ShipNameDes"};
  Child<Texture> mTexShip{this, "TexShip"}, mAboardIcon{this, "AboardIcon"};
  Node mAboard{this, "TexShip/Aboard"};   // the device, on her picture
  Child<Sprite> mSprShipTypeIcon{this, "SprShipTypeIcon"};
  GUIGrid<KindIcon> mGrdCanEquippedDevices{this, "GrdCanEquippedDevices", "TexIconItem"};
  Node mCanEquippedDevicesClick{this, "CanEquippedDevicesClick"};

  Node mSprNoEquip{this, "SprNoEquip"};
  Slot<TargetDevice> mTargetDevices{this, "TargetDeviceItem/item"};
  GUIGrid<ListedDevice> mGrdDevices{this, "GrdDevices", &SpecialDevicesInfo::ShowDevice};
  Click mBtnUpStar{this, "BtnUpStar", &SpecialDevicesInfo::OnBtnUpStarClick, "ID_SpecialDevices_UpStar"};
  Click mBtnUpLV{this, "BtnUpLV", &SpecialDevicesInfo::OnBtnUpLVClick, "ID_SpecialDevices_UpLevel"};

  Node mAbout{this, "Facts"}, mNextLevel{this, "NextLevel"};
  Child<Texture> mDeviceIcon{this, "DeviceIcon"};
  Child<Label> mDeviceName{this, "DeviceName"}, mNextLevelDes{this, "NextLevelDes"};
  Child<Label> mLblNoEquipTips{this, "LblNoEquipTips", "ID_SpecialDevices_Tips_UnEquipDevice"},
      mLblDeviceInfoDes{this, "LblDeviceInfoDes"}, mLblDevicePropertyDes{this, "LblDevicePropertyDes"};
  Click mBtnMaxLevelInfo{this, "BtnMaxLevelInfo", &SpecialDevicesInfo::OnBtnMaxLimitPropertyClick};

  List<Ref<SpecialDevicesData>> mMyDeviceList;
  std::uint32_t mSelected = 0, mTouched = 0;   // marked in the list; touched last, so that the next touch fits it
  std::uint32_t mExplained = 0;                // what it does is shown; 0: of the one aboard
  bool mIsTargetTouched = false, mShowsMax = false;
};
