// Fights for a script as a beginner would: steers at the nearest enemy, keeps the sights on her, and holds the trigger
// while they are. It uses the keys and one finger on the sea, as a player does.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

class PlayerShipController;
class ShipController;

class Pilot {
 public:
  void Step();   // in each frame
  void Release();
  int Kills() const { return mKills; }
  // "sank 2 (the first after 81 s), was sunk 1 times, in 300 s; 16.9 ms a frame; longest step 1.3"
  std::string Report() const;

 private:
  void Steer(PlayerShipController& ship);
  bool Aim(PlayerShipController& ship, const ShipController& enemy);   // true: the sights are on her
  void Drag(glm::vec2 by);
  void WatchSteps();

  double mStart = -1, mBlocked = -1, mAstern = -1;   // moments
  int mSunk = 0, mKills = 0;
  double mFirstKill = 0;   // seconds from the start
  int mFrames = 0;
  bool mWasSunk = false;
  bool mIsDown = false;   // the aiming finger
  glm::vec2 mFinger{0};
  struct Seen {
    glm::vec3 place{0};
    bool isAfloat = false;
  };
  Dict<int, Seen> mSeen;    // each ship in the last frame
  float mLastDelta = 0;     // of the frame in which they moved
  float mLongestStep = 0;   // between two frames, as a multiple of what her speed allows
};
