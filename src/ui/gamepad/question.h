// A question to the player, also one outside of the pages' stack: nothing below hears his keys. Templates write
// Question for a window that only asks, and closes with the answer.
#pragma once
#include "engine/widgets/rest.h"

inline int gQuestions = 0;   // that are in view

struct Question : Asks {
  bool isEitherOr = false;   // "Cancel" does something, too
  void OnEnable() override;
  void OnDisable() override { --gQuestions; }
};
