// For whoever waits until nobody touches anything.
#pragma once

class SceneObject;

inline int gTouches = 0;                 // by fingers, keys and gamepads so far, also of what is dim
inline int gFirstTap = 0;                // of them: since then he has touched one place without a pause
inline bool gIsDoubleClick = false;      // while the second click on the same object is heard
inline const void* gClicked = nullptr;   // the object of the last click: only to be compared

inline double gClickedAt = -1;   // seconds of the clock: what changes then, the player has changed

// What lies bare again, or has come in the place of something else, takes neither click nor back key for a moment: they
// were meant for what has just gone.
void LayBare(SceneObject& root);
bool IsJustLaidBare(const SceneObject& object);   // or stands on what is

// A page has come into view; its parts tell by themselves. For a moment it doesn't hear who goes on touching the place
// where he touched before: he can't have read what stands there now.
void NoteOpened(SceneObject& root);
bool IsJustOpened(const SceneObject& object);   // or stands on what has

// What his last click has paid for is on its way, or has just come. Who goes on touching that place doesn't mean what
// stands there by then.
inline bool (*gIsPaying)() = [] { return false; };
inline bool (*gHasPaid)() = [] { return false; };   // by this touch
inline void (*gTellHaste)() = [] {};                // why a button that has just paid doesn't hear him
inline bool (*gIsHabit)() = [] { return false; };   // Enter alone has pressed it, which pays nothing
