// Launches a torpedo that the player steers. While it runs, a press takes the camera there and back.
#pragma once
#include "battle/skills/charge_skills.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_OPENAIR_TORPEDO_INFO;
}

class OpenSkyTorpedoSkill : public CycleSkill {
 public:
  OpenSkyTorpedoSkill() : CycleSkill({.moveButton = false}) {}
  void SetOpenSkyTorpedoSkill(const PROTO_ARENA_SKILL::TSM_SKILL_OPENAIR_TORPEDO_INFO& info);
  float RemainingTime() const { return mTime.Left(); }   // seconds that it still runs
  float MaxTime() const { return mMaxTime; }
  bool IsOut() const { return mIsOut; }
  bool IsReady() const override { return mIsOut || CycleSkill::IsReady(); }
  bool OnTriggerSkill(bool all) override;

 protected:
  void Fire() override;

 private:
  bool mIsOut = false;
  float mMaxTime = 0;
  ReportedTime mTime;
};
