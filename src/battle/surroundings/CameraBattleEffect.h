// Cracks and rain on the lens of the battle's camera. The state is kept here; ScreenEffect draws it. Without a battle's
// camera nothing happens.
#pragma once
#include "core/callback.h"
#include "engine/scene/scene_object.h"

enum class BattleRain { None, Show, Hide };   // it builds up; it dries

class CameraBattleEffect : public Component {
 public:
  static void CreateCameraBattleEffect();      // on the main camera; ends with it
  static void ShowBrokenRandom();              // a crack; while one is fresh no other comes
  static void ShowBrokenFullScreen();          // the largest
  static void ShowBattleRain(Callback back);   // half a minute of it; `back` comes once the lens is dry
  static void HideBattleRain();
  static BattleRain GetBattleRainStatus();

  static int Broken();             // which of the four cracks is seen, from small to large; -1: none
  static glm::vec3 RainOnLens();   // three layers of drops, 0 to 1

  void Update() override;

 private:
  void ShowBroken(int type);
  void RainCycle();
  void LetFall(const std::string& rain);   // before the camera; empty: none

  float mBrokenTime = 10;   // seconds since the last crack
  int mBrokenType = 0;
  BattleRain mBattleRain = BattleRain::None;
  float mRain[3]{};   // to 128
  Callback mBack;
  Weak<SceneObject> mFalling;
};
