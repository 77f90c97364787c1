// The great ship at her berth off the home port. While she is looked at, the port's camera stands before her.
#pragma once
#include "engine/scene/scene_object.h"

struct StdCastship;

class NavalPortShowShipUIController : public Tracked {
 public:
  ~NavalPortShowShipUIController() override { Leave(); }
  void Come();   // to the berth, with or without a ship; nothing happens outside of the port
  void Leave();
  void Sway();   // once a frame: the view moves a little, as from a boat

  // Parts of her hull and guns that are done, by their names in StdCastsys; the rest is a shape of light.
  void ShowShip(const StdCastship& row, const List<std::string>& doneParts);
  void HideShip();

 private:
  struct View {
    glm::vec3 eye{0};
    glm::quat rotation{1, 0, 0, 0};
  };
  std::optional<View> mBefore;   // of the camera; none: it isn't here
};
