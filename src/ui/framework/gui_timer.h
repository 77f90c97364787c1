// Timers and counters of a screen; it advances them in every frame, hidden or not.
#pragma once
#include "core/callback.h"

class GUITimer {
 public:
  GUITimer(float duration, Callback action, bool repeated = false, bool ignoreTimeScale = false);
  GUITimer(int endTime, int span);   // a counter: ticks every `span` seconds until its end

  void Update();
  bool Running() const { return bRunning; }

  // Timers
  void Start();   // from 0
  void Pause() { bPause = true; }
  void Resume() { bPause = false; }
  void SetDuration(float duration) { mDuration = duration; }
  void SetRepeated(bool repeated) { mRepeated = repeated; }
  float GetProgress() const { return mDuration == 0 ? 0 : mTimer / mDuration; }
  std::uint32_t GetHitTimes() const { return mHitTimes; }
  void ResetHitTimes() { mHitTimes = 0; }

  // Counters
  Callback OnUpdate, OnEnd;
  void StartCount();                                // ticks at once
  void ReSetTimeCount(int endTime, int span = 1);   // goes on running if it was
  float RunTime() const { return addtime; }
  float EndTime() const { return endTime; }

 private:
  void UpdateTimer();
  void UpdateCounter();

  const bool mIsCounter;
  bool bPause = false, bRunning = false;
  float mDuration = 0, mTimer = 0;
  Callback mAction;
  bool mRepeated = false, mIgnoreTimeScale = false;
  std::uint32_t mHitTimes = 0;
  float span = 0, spanTem = 0, addtime = 0, endTime = 0;
};
