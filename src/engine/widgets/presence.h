// Screens, dialogs and panels come and go with a short movement. Only the picture knows of it: touches, timers and code
// find each of them at its place, or gone, at once.
#pragma once
#include <climits>

#include "engine/scene/component.h"

struct FlatPlace;

inline bool gIsNewScene = false;   // all changes at once: the next picture comes out of the last one

class Presence : public Component {
 public:
  enum class Way { Fade, Grow, Left, Right, Up, Down };   // besides fading: from a little smaller, or from that side
  Way way = Way::Fade;
  static constexpr float kSeconds = 0.18f;

  // The time of the picture, at most `kLongestStep` a frame: a slow one doesn't skip the movement. While nobody calls
  // it, as in tests, nothing moves.
  static void Pass(float seconds);
  static double Now();      // of that time; -1: nothing moves
  static double Passed();   // the same without what was skipped
  static void Settle();     // all movements are through

  float Part() const;     // of it that is there, from 0 to 1
  bool isLarge = false;   // enough to be heard when it comes
  void Apply(FlatPlace& place, float& alpha) const;
  static bool Shows(const SceneObject& hidden);   // it is on its way out, so the picture still has it
  float z = 0;                                    // at which its screen lay when it was last drawn
  int leastDepth = INT_MIN;                       // of its screen, since it lies over others

  void OnEnable() override { Turn(true); }
  void OnDisable() override { Turn(false); }
  static inline Notification<const Presence&, bool> onTurn;   // true: it comes

 private:
  void Turn(bool comes);
  bool mComes = false;
  float mStart = 0;   // its part then
  double mTurnedAt = -1000;
};

// On what a template opens over its screen, a dialog or a menu: hidden until then, and nothing beside it can be tapped.
struct OpensOver : Component {};

int ScreenDepth(const SceneObject& screen);   // that of its own panel, unless it has to lie higher
