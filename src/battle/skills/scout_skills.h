// Aircraft that ships other than carriers send out, and a hangar with spare ones. The server counts them.
#pragma once
#include "battle/skills/AimedSkill.h"
#include "battle/skills/charge_skills.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_DETECTWARPLANE_INFO;
struct TSM_SKILL_SPARE_HANGAR;
struct TSM_SKILL_SUBMARINE_WARPLANE_INFO;
}

// A seaplane circles over the aim, and nothing below it stays hidden. While it is up it can be sent elsewhere.
class WaterAirforceSkill : public AimedSkill {
 public:
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_DETECTWARPLANE_INFO& info);
  float AttackWidth = 100;   // units across
  bool IsUp() const;         // the seaplane
  std::string SkillIcon() const override;
  bool CanStop() const override { return IsAiming(); }
  void UpdateSkill() override;

 protected:
  bool Allowed() const override;
  void ShowMarker(PlayerShipController& ship, bool show) override;
  void Launch(glm::vec3 aim) override;

 private:
  std::uint32_t SelectMax = 1, SelectCur = 0;   // how often it may be sent, and was
};

// A submarine's aircraft strikes where it is sent. Each takes a charge.
class SubmarineAirforceSkill : public AimedSkill {
 public:
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_SUBMARINE_WARPLANE_INFO& info);
  std::uint32_t CurrentBeans = 0, MaxBeans = 0;
  float BeanCD() const { return CurrentBeans < MaxBeans ? mNext.Left() : 0; }   // seconds until the next charge
  float RecoverProgress() const;                                                // 0 to 1
  float CurCD() const override { return kLongPassed; }
  bool CanStop() const override { return IsAiming(); }

 protected:
  AimMarker Marker() const override { return {Across(mRadii), kAimRed}; }
  bool Allowed() const override { return CurrentBeans > 0; }
  void Launch(glm::vec3 aim) override;

 private:
  float mRadii = 500;    // hundredths of a unit
  float mBeanTime = 0;   // seconds that a charge takes
  ReportedTime mNext;
};

class SpareHangarSkill : public CycleSkill {
 public:
  void SetSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_SPARE_HANGAR& info);
  std::uint32_t RecoverNum = 0, MaxNum = 0;   // refills that are left, and how many there were

 protected:
  bool Allowed() const override { return RecoverNum > 0; }
};
