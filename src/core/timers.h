// One-shot timers: GameManager::TimeManager().RegisteTime(2, {this, &Shop::OnTime}). They run on real time, and are
// dropped when the client has left the stage in which they were set: a battle's never fire in the next one.
#pragma once
#include "core/callback.h"
#include "core/stages/stage.h"
#include "core/subsystem.h"

class TimerManagerSubsystem : public ISubsystem {
 public:
  int RegisteTime(float totalTimeInSecond, Callback countDownFunc);           // its new id
  int RegisteTime(int id, float totalTimeInSecond, Callback countDownFunc);   // -1: that id is in use
  void UnregisteTime(int id);
  float GetRemainTime(int id) const;   // 0: over, or never set
  void Update() override;

 private:
  struct TimerEntity {
    int mID;
    double mEndTime;
    Callback mCountDownFunc;
    Weak<IStage> mStage;
    bool bDeleteMe = false;
  };
  const TimerEntity* Find(int id) const;
  void Fire(std::size_t at);

  List<TimerEntity> mTimes;
};
