// For whoever waits until nobody touches anything.
#pragma once

inline int gTouches = 0;   // by fingers, keys and gamepads so far, also of what is dim
inline bool gIsDoubleClick = false;   // while the second click on the same object is heard
inline const void* gClicked = nullptr;   // the object of the last click: only to be compared
