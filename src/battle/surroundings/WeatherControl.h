// The weather over a battle: as its map begins, and as the server changes it. Templates of battle scenes say
// Sky(weather=dusk).
#pragma once
#include "engine/scene/scene_object.h"

class WeatherControl : public Component {
 public:
  static Weak<WeatherControl> Instance();   // of the scene; none outside of battles
  std::uint32_t Weather = 0;                // of StdWarWeather; 0: the server has sent none yet

  void WeatherChange(std::uint32_t WeatherType);   // keeps the old light when the map has no such weather
  void Show(const std::string& name);              // clear, dusk, fog, rain, storm, snow, night
  void ShowFalling(bool isSeen);                   // whether the camera is where rain and snow fall

 private:
  void LetFall(const std::string& effect);   // rain or snow before the camera; empty: nothing
  Weak<SceneObject> mFalling;
  bool mIsFallingSeen = true;
};
