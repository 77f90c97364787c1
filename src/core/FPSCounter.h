// For developers, who have a file DEBUG.txt: in battles, frames a second and the size of the picture stand in a corner.
// The console's commands ShowFps and ShowMem switch them and the memory in use.
#pragma once
#include "core/console.h"
#include "engine/scene/scene_object.h"

class Label;

class FPSCounter : public Component {
 public:
  static void CreateFPS();   // once, for all scenes

  void Awake() override;
  void Update() override;
  void OnConsoleCallback(const std::string& command, ConsoleSubSystem& console);

 private:
  Weak<Label> mGuiText;
  float mUpdateMemTime = 1, FpsUpdateTime = 0;   // seconds until they are read again
  int CachedFps = 0;
  float mPhyMem = 0, mPssMem = 0;   // MB: what the program holds; without what it shares with others
};
