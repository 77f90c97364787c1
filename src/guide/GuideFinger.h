// Shows where to press: a frame of light and a hand that move from one target to the next. The rest of the screen may
// turn dark. There is one of it, over everything; it catches no touches.
#pragma once
#include "engine/widgets/widget.h"

struct PointingHand {
  float angle = 0;          // degrees that it is turned by
  glm::vec2 offset{0, 0};   // from its usual place
};

class GuideFinger : public Component {
 public:
  enum class Rest { Bright, Dark };   // of the screen
  struct Marks {                      // of a target
    bool hasHand = true, hasFrame = true;
  };
  static void PointAt(Weak<SceneObject> target, Rest rest = Rest::Bright, PointingHand hand = {});
  static void Mark(Weak<SceneObject> target, const Marks& marks);
  static void Light(Weak<SceneObject> target);                      // the frame alone: it is only spoken of
  static void Drag(Weak<SceneObject> from, Weak<SceneObject> to);   // the hand goes there, again and again
  static void PointAtSea(glm::vec3 place);                          // in the battle's scene
  static void PointAtSea(glm::vec3 place, const Marks& marks);
  static void Swipe(float way);   // the hand draws a line: -1 to the left, 1 to the right
  static void Hide();
  static bool IsHandAbove(const Bounds& target);   // it comes from there

  void Awake() override;
  void Update() override;

 private:
  struct Aim {   // what it shows; nothing of it: it is hidden
    Weak<SceneObject> target, dropAt;
    std::optional<glm::vec3> sea;
    float swipe = 0;
    Rest rest = Rest::Bright;
    Marks marks;
    PointingHand hand;
  };
  static void Show(const Aim& aim);
  std::optional<Bounds> Wanted() const;
  void PlaceHand(const Bounds& frame);

  Aim mAim;
  Bounds mFrame;   // as it is drawn; on its way to the wanted one
  Weak<SceneObject> mHand;
  Weak<class Spotlight> mLight;
};
