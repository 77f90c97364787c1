// Hit points, shields and name of the ship that the camera is about, and how the device and the network are.
#pragma once
#include "battle/hud/Hears.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class ShipController;
class ShipPlayer;

class OwnShipStatus : public GUIGridCell {
 public:
  void Update(ShipController& ship);   // in each frame
  void UpdateName(ShipController& ship);

 private:
  void ShowHull(ShipController& ship);
  void ShowShield(const ShipPlayer& stats);
  void ShowDive(ShipController& ship);
  Child<Sprite> mHpSprint{this, "HP"}, mShieldBarHP{this, "ShieldValue"}, mArmorBarHP{this, "ArmorValue"};
  Child<Sprite> mQianTingDiveSp{this, "QianTingTimeSprint"};
  Child<Label> mHpValue{this, "HPLabel"}, mShipName{this, "Hull/Name"}, mPlayerName{this, "PlayerName"};
  Child<Label> mShieldLableHP{this, "ShieldLabel"}, mArmorLableHP{this, "ArmorLabel"},
      mQianTingDivingTime{this, "QianTingTime"};
  Node mShieldHP{this, "ShieldHP"}, mArmorHP{this, "ArmorHP"}, mQianTingDiveObj{this, "QIanTingDiveTime"};
  float mMaxQianTingDiveTime = 1;   // the longest that was seen
};

class DeviceStatus : public GUIGridCell {
 public:
  void Init() override;
  void Update();

 private:
  void OnChangeWeather(const Any& weather) { ShowWeather(weather.Get<int>()); }
  void ShowWeather(std::uint32_t weather);
  Node mMobleInfo{this, "MobleInfo"};
  Child<Label> mFPS{this, "FPS"}, mTime{this, "TimeLabel"};
  Child<Sprite> mNet{this, "NetInfo"}, mBattery{this, "Battery"}, mWeatherIcon{this, "WeatherIcon"};
  Hears mWeather{this, MsgCmd_ChangeWeather, &DeviceStatus::OnChangeWeather};
};
