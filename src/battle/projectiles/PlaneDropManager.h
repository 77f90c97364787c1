// What aircraft drop at a place: it comes down from their side, and lights mark the place until the server says that it
// is over.
#pragma once
#include "core/callback.h"
#include "engine/scene/scene_object.h"

void FloatBox(SceneObject& circle, glm::vec4 colour);   // in the middle of it; it bobs

class PlaneDropManager : public Component {
 public:
  struct Circle {
    int unit = 0;   // its number on the server
    glm::vec3 place{0};
    float radius = 10;
    glm::vec4 colour{0.56f, 1, 0.01f, 1};
    bool hasBox = true;   // something floats in it
    float seconds = 0;    // that it stays; 0: until it is ended
  };

  static PlaneDropManager& Manager();   // made anew in each battle's scene
  void StartDrop(float speed, glm::vec3 starPos, glm::vec3 throwPos, Callback boomCallback);   // the call: in the water
  void ShowCircle(const Circle& circle);
  void EndShowCircle(int unitIndex);
  void Update() override;

 private:
  struct Drop {
    Weak<SceneObject> bomb;
    glm::vec3 way;   // a second
    Callback landed;
  };
  struct Shown {
    Circle circle;
    Weak<SceneObject> object;
    double end = 0;   // by the clock; 0: none
  };
  List<Drop> mPlaneDrops;
  List<Shown> mPlaneDropCircles;
};
