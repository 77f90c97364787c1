// What one guide points at. He holds it, and it goes with him. Of all these the one hand (GuideHand.h) shows that of
// whoever limits touches (TouchFocus.h), else the latest. What asks for a touch waits while something is open that
// doesn't hold its target: a window, words, a question.
//   GuideFinger mFinger;   …   mFinger.PointAt(mButton);
#pragma once
#include <optional>

#include "engine/widgets/widget.h"

struct PointingHand {
  float angle = 0;          // degrees that it is turned by
  glm::vec2 offset{0, 0};   // from its usual place
};

class GuideFinger {
 public:
  enum class Rest { Bright, Dark };   // of the screen
  struct Marks {                      // of a target
    bool hasHand = true, hasFrame = true;
  };
  struct Aim {   // nothing of it: it is hidden
    Weak<SceneObject> target, dropAt;
    std::optional<glm::vec3> sea;
    float swipe = 0;
    Rest rest = Rest::Bright;
    Marks marks;
    PointingHand hand;
    bool IsThere() const;
  };
  GuideFinger() = default;
  GuideFinger(const GuideFinger&) = delete;
  ~GuideFinger() { Hide(); }

  void PointAt(Weak<SceneObject> target, Rest rest = Rest::Bright, PointingHand hand = {});
  void Mark(Weak<SceneObject> target, const Marks& marks);
  void Light(Weak<SceneObject> target);                      // the frame alone: it is only spoken of
  void Drag(Weak<SceneObject> from, Weak<SceneObject> to);   // the hand goes there, again and again
  void PointAtSea(glm::vec3 place);                          // in the battle's scene
  void PointAtSea(glm::vec3 place, const Marks& marks);
  void Swipe(float way);   // the hand draws a line: -1 to the left, 1 to the right
  void Hide();

  const Aim& GetAim() const { return mAim; }
  bool IsWaiting() const;   // for what is open, or for a guide who limits touches
  static Aim Shown();       // of all of them

 private:
  void Show(const Aim& aim);
  Aim mAim;
};
