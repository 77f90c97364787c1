// For whoever waits until nobody touches anything.
#pragma once

class SceneObject;

inline int gTouches = 0;   // by fingers, keys and gamepads so far, also of what is dim
inline bool gIsDoubleClick = false;   // while the second click on the same object is heard
inline const void* gClicked = nullptr;   // the object of the last click: only to be compared

// A screen that lies bare again takes neither touch nor back key for a moment: they were meant for what has just gone.
struct LaidBare {
  const void* root = nullptr;   // only to be compared
  double at = 0;                // seconds of the clock
};
inline LaidBare gLaidBare;
bool IsJustLaidBare(const SceneObject& object);   // or stands on what is
