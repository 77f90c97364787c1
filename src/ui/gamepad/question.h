// A question to the player, also one outside of the pages' stack: Enter answers it, and nothing below hears.
#pragma once
#include "engine/widgets/rest.h"

inline int gQuestions = 0;    // that are in view
inline double gBackAt = -1;   // by the clock: the back key was pressed

struct Question : Component {
  bool isAsked = false;   // he has just touched something that leads to it
  void OnEnable() override {
    ++gQuestions;
    NoteNews(Object());
  }
  void OnDisable() override { --gQuestions; }
};
