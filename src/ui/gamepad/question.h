// A question to the player, also one outside of the pages' stack: nothing below hears his keys. Templates write
// Question for a window that only asks, and closes with the answer.
#pragma once
#include "engine/scene/scene_object.h"

inline int gQuestions = 0;   // that are in view

struct Question : Component {
  bool isAsked = false;      // he has just pressed or touched what leads to it, and had chosen that
  bool isEitherOr = false;   // "Cancel" does something, too
  void OnEnable() override;
  void OnDisable() override { --gQuestions; }
};
