// Strikes at a place on the sea, as far as the server tells more of them than their clock.
#pragma once
#include "battle/skills/AimedSkill.h"
#include "battle/skills/charge_skills.h"

namespace PROTO_ARENA_SKILL {
struct ShellInfo;
struct TSM_SKILL_DROPMINE_ATTACK;
struct TSM_SKILL_DROPMINE_INFO;
struct TSM_SKILL_FUEL_BARREL_ATTACK;
struct TSM_SKILL_SKY_BOMB;
}

// Calls a bomber.
class XunYangBombStrikeSkill : public AimedSkill {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  void DoFireSkill(const PROTO_ARENA_SKILL::TSM_SKILL_SKY_BOMB& strike);   // on every client
  float AttackWidth = 24;                                                  // units across

 protected:
  AimMarker Marker() const override { return {AttackWidth}; }
  void Launch(glm::vec3 aim) override;
};

// A barrage along a strip of sea, which lies on a ring round the ship.
class LineDamageSkill : public AimedSkill {
 public:
  void SetValue(float width, float length, float range);   // the server's figures
  bool CanStop() const override { return IsAiming(); }
  void UpdateSkillEx() override;

 protected:
  bool Allowed() const override;
  void ShowMarker(PlayerShipController& ship, bool show) override;
  void Launch(glm::vec3 aim) override;

 private:
  glm::vec3 Centre() const;
  float mHeading = 0;                             // of the strip, degrees
  float mWidth = 30, mLength = 50, mRange = 30;   // units
  Weak<SceneObject> mStrip;
};

// Barrels and charges that are thrown. The server tells everyone; then they fly.
class ThrowingSkill : public AimedSkill {
 public:
  void DoSkill(const PROTO_ARENA_SKILL::TSM_SKILL_FUEL_BARREL_ATTACK& attack);
  float Radii = 0;   // hundredths of a unit

 protected:
  AimMarker Marker() const override { return {Across(Radii)}; }
  bool Allowed() const override;
  void Launch(glm::vec3 aim) override;
};

// One that burns. Its first press is told to the server, and starts its clock.
class FuelBarrelSkill : public ThrowingSkill {
 public:
  bool OnTriggerSkill(bool all) override;

 protected:
  bool Allowed() const override;
  void Launch(glm::vec3 aim) override;
};

// Mines that are thrown. The server keeps a stock of them.
class DropMineAttackSkill : public AimedSkill {
 public:
  void ReceiveSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_DROPMINE_INFO& info);
  void DoAttack(const PROTO_ARENA_SKILL::TSM_SKILL_DROPMINE_ATTACK& attack);
  void UpdateSkill() override;
  std::uint32_t RechargeCnt = 0, MaxRechargeCnt = 0;
  bool IsShowRechangeCD() const { return RechargeCnt != MaxRechargeCnt; }
  float RechargePart() const;   // 0 to 1: of the next one

 protected:
  AimMarker Marker() const override { return {mRadii}; }
  bool Allowed() const override;
  void Launch(glm::vec3 aim) override;

 private:
  float mRadii = 10, mPeriod = 0, mPassed = 0;   // seconds that one takes, and had taken at the last news
  double mNews = 0;
};
