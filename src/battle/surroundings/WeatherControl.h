// The weather over a battle: as its map begins, and as the server changes it. Templates of battle scenes say
// Sky(weather=dusk showers=200 air=drifting_snow).
#pragma once
#include <optional>

#include "engine/scene/scene_object.h"
#include "engine/view/world.h"

class WeatherControl : public Component {
 public:
  static Weak<WeatherControl> Instance();   // of the scene; none outside of battles
  std::uint32_t Weather = 0;                // of StdWarWeather; 0: the server has sent none yet
  std::optional<float> showersFrom;         // x from which it rains now and then; none: nowhere
  std::string air;                          // an effect that drifts round the player's ship

  void WeatherChange(std::uint32_t weatherType);   // keeps the old light when the map has no such weather
  void Show(const std::string& name);              // clear, dusk, fog, rain, storm, snow, night
  // A battle against the computer has weather of its own for a while: the sky fades to it, then it falls.
  void ChangePveWeather(int id);   // StdPveWeather
  void ShowFalling(bool isSeen);   // whether the camera is where rain and snow fall

 private:
  void Update() override;
  bool ComeNearer();   // to the weather of its own; true: it is there
  void ArriveAtPveWeather();
  void LetFall(const std::string& effect);   // rain or snow before the camera; empty: nothing
  view::Weather mUsual, mChanged, mOld;
  float mOldPart = 0;                 // of the one before the usual weather that is still seen
  std::string mUsualFall;             // the scene's own rain or snow
  int mPveWeather = 0, mShower = 0;   // of StdPveWeather; the how many-th that has fallen from one
  float mFactor = 0, mTarget = 0;     // 0: the usual sky, 1: the changed one
  Weak<SceneObject> mFalling;
  bool mIsFallingSeen = true;
};
