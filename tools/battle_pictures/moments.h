// Moments of a battle that come rarely, each with a picture: what kinds of battles and their servers make the screen
// show.
#pragma once
#include <span>
#include <string>

struct Moment {
  const char* name;
  int mode;               // BATTLE_TYPE
  void (*happen)();       // after the ships have come, before the start
  void (*go)();           // after it
  float seconds = 0.8f;   // later the picture is taken
  int ship = 11012;       // the player's, unless --ship names one
};
std::span<const Moment> Moments();
