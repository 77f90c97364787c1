// A camera in the scene. Its conversions are exact: head bars, damage numbers and the map rest on them. Viewport points
// run from 0 to 1, screen points in units of the interface, both from the lower left; z is the distance ahead in
// metres.
#pragma once
#include "engine/scene/scene_object.h"

struct Ray {
  glm::vec3 origin{0}, direction{0, 0, 1};
  glm::vec3 At(float distance) const { return origin + direction * distance; }
};

// Looks along its object's z axis; x is to the right, y up.
class Camera : public Component {
 public:
  enum class ClearFlags { Sky, Colour, DepthOnly, Nothing };

  float fieldOfView = 60;   // degrees from bottom to top
  bool orthographic = false;
  float orthographicSize = 5;   // half the height
  float nearPlane = 0.3f, farPlane = 20000;
  std::uint32_t cullingMask = ~0u;   // a bit for each layer
  ClearFlags clearFlags = ClearFlags::Sky;
  int depth = 0;

  static Weak<Camera> Main();   // tagged "MainCamera"

  glm::vec3 WorldToViewport(glm::vec3 point) const;
  glm::vec3 ViewportToWorld(glm::vec3 point) const;
  glm::vec3 WorldToScreen(glm::vec3 point) const;
  glm::vec3 ScreenToWorld(glm::vec3 point) const;
  Ray ScreenPointToRay(glm::vec2 point) const;

 private:
  glm::vec2 HalfView(float distance) const;   // width and height that it sees there
};

inline glm::vec2 gScreenSize{1280, 720};   // in units of the interface
