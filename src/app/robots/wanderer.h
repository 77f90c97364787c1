// Spends an evening for a script: taps on whatever is there, first on what was touched least, drags, types, goes back,
// fights where that leads into a battle, and comes home to the lobby in the end. The log tells each touch, money that
// was taken unannounced, and a screen that can't be reached though it opened last.
#pragma once
#include <chrono>
#include <glm/glm.hpp>
#include <random>

#include "app/robots/pilot.h"
#include "app/robots/price_watch.h"
#include "app/robots/top_watch.h"
#include "engine/lang.h"

class Wanderer {
 public:
  explicit Wanderer(std::uint32_t seed) : mRandom(seed) {}
  std::chrono::milliseconds answerTime{20};   // that servers elsewhere need, however fast the clock runs
  bool isHasty = false;                       // he doesn't wait for answers, nor read what things cost
  void Step();                                // in each frame
  bool GoHome();                              // in each frame, until it is true: the lobby lies open
  static bool IsServersTurn();                // a battle or a hand of cards lasts as long as they say
  int Touches() const { return mTouches; }
  std::string Report() const;   // "812 touches of 430 things on 96 screens, 2 battles"

 private:
  struct Aim {
    glm::vec2 point{0};
    std::string path, text;   // empty: nothing of the interface
    int times = 0;            // that it was touched
  };
  int Dice(int sides) { return int(mRandom() % std::uint32_t(sides)); }
  bool IsDue();
  bool WaitsForTop();
  void Fight();
  void Touch(const Aim& aim);
  Aim LeastTouched();
  int TimesTouched(const std::string& path, const std::string& text) const;
  void NoteScreen();

  std::mt19937 mRandom;
  Dict<std::string, int> mTouched, mScreens;
  std::optional<Pilot> mPilot;
  PriceWatch mPrices;
  TopWatch mTop;
  double mNext = 0, mBattleStart = 0;   // seconds
  std::chrono::steady_clock::time_point mAnswered;
  int mTouches = 0, mBattles = 0, mBacks = 0;   // mBacks: of the back key, since the last touch
  double mStuck = -1;                           // since when what opened last can't be reached
};
