// What developers may see during a battle. The console's commands:
//   ShipProp, WeaponProp, StateProp   flags and properties of the ship that the camera is about; HideProp: no longer
//   CamParam                          where the camera stands, to be changed there; once more: hides it
//   FreeCam                           the player flies the camera with the stick; once more: back to the ship
#pragma once
#include "core/console.h"
#include "engine/scene/scene_object.h"

class DeveloperWindows : public Component {
 public:
  void Awake() override;
  void Update() override;
  void OnDestroy() override;

 private:
  void OnConsoleCallback(const std::string& command, ConsoleSubSystem& console);
  void UpdateProperties();
  void ToggleCamParam();
  void UpdateCamParam();
  struct {
    bool ship = false, weapons = false, states = false;
  } mShown;
  Weak<SceneObject> mProperties, mCamParam;
};
