// Which keys are held down now, as SDL's key codes. The window keeps it; what a text field hears goes another way.
#pragma once
#include <set>

inline std::set<int> gHeldKeys;

// Shift, Ctrl and their like as they were when the last key went down or up, as SDL's KMOD_ bits. What SDL_GetModState
// tells may have changed since.
inline int gHeldModifiers = 0;

// One that goes down and up between two frames is held for a whole one: who looks once a frame sees each press.
class Taps {
 public:
  void Down(int key) {
    gHeldKeys.insert(key);
    mNew.insert(key);
    mGone.erase(key);
  }
  void Up(int key) {
    if (mNew.contains(key))
      mGone.insert(key);
    else
      gHeldKeys.erase(key);
  }
  void EndFrame() {
    for (const int key : mGone) gHeldKeys.erase(key);
    mNew.clear();
    mGone.clear();
  }

 private:
  std::set<int> mNew, mGone;   // since the last frame
};
inline Taps gTaps;
