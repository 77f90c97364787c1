// Fires what is due, in the order of registration.
#include "core/timers.h"

#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "engine/scene/clock.h"

static const StartSubsystem<TimerManagerSubsystem> kStart{SubSystemType::TimerManager};

int TimerManagerSubsystem::RegisteTime(float seconds, Callback call) {
  static int nextId = 1000000;
  return RegisteTime(nextId++, seconds, std::move(call));
}

int TimerManagerSubsystem::RegisteTime(int id, float seconds, Callback call) {
  if (Find(id)) {
    LogWarn(App, "Registe ID : {0} Has Exsit...", id);
    return -1;
  }
  mTimes.push_back({id, gClock.seconds + seconds, std::move(call), GameManager::StageManager().GetCurStage()});
  return id;
}

// A callback may cancel timers in the midst of a pass: they are only marked here, and swept by Update.
void TimerManagerSubsystem::UnregisteTime(int id) {
  for (TimerEntity& timer : mTimes)
    if (timer.mID == id) timer.bDeleteMe = true;
}

float TimerManagerSubsystem::GetRemainTime(int id) const {
  const TimerEntity* timer = Find(id);
  return timer ? std::max(0.f, float(timer->mEndTime - gClock.seconds)) : 0;
}

const TimerManagerSubsystem::TimerEntity* TimerManagerSubsystem::Find(int id) const {
  for (const TimerEntity& timer : mTimes)
    if (timer.mID == id && !timer.bDeleteMe) return &timer;
  return nullptr;
}

void TimerManagerSubsystem::Update() {
  for (std::size_t i = 0; i < mTimes.size(); ++i)   // those that a callback adds have their turn too
    if (!mTimes[i].bDeleteMe && mTimes[i].mEndTime <= gClock.seconds) Fire(i);
  std::erase_if(mTimes, [](const TimerEntity& timer) { return timer.bDeleteMe; });
}

void TimerManagerSubsystem::Fire(std::size_t at) {
  const bool isSameStage = mTimes[at].mStage == GameManager::StageManager().GetCurStage();
  const Callback call = std::move(mTimes[at].mCountDownFunc);   // the list may grow meanwhile
  if (isSameStage) Guard("a timer", call);
  mTimes[at].bDeleteMe = true;
}
