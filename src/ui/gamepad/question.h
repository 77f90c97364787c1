// A question to the player, also one outside of the pages' stack: Enter answers it, and nothing below hears.
#pragma once
#include "engine/scene/scene_object.h"
#include "engine/widgets/touch_count.h"

inline int gQuestions = 0;   // that are in view

struct Question : Component {
  void OnEnable() override {
    ++gQuestions;
    NoteOpened(Object());
  }
  void OnDisable() override { --gQuestions; }
};
