// Summons a ship to a place on the sea, and then gives her her course.
#pragma once
#include "battle/skills/AimedSkill.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_SUMMON_WARSHIP_INFO;
}

class SummonSkill : public AimedSkill {
 public:
  bool OnTriggerSkill(bool all) override;
  bool CanStop() const override { return IsAiming(); }
  void ResetSkill() override;
  std::string SkillName() const override;
  void SetSummonSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_SUMMON_WARSHIP_INFO& info);
  bool SkillState() const { return mSummoned >= 0; }   // she is there
  float ShipSurplusTime() const;                       // seconds that she stays,
  float ShipMaxLiveTime() const { return mMaxLiveTime; }

 protected:
  bool Allowed() const override;
  void ShowMarker(PlayerShipController& ship, bool show) override;
  void Launch(glm::vec3 aim) override;

 private:
  bool IsBlocked(glm::vec3 place) const;
  bool mIsKnown = false;
  int mSummoned = -1;   // her unit
  float mRange = 5, mMaxLiveTime = 1;
  std::uint32_t mEnd = 0;   // by the server's clock
};
