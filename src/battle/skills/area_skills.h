// Skills about what lies round a ship, and attacks that the server stages.
#pragma once
#include "battle/skills/CycleSkill.h"
#include "engine/scene/scene_object.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_BUFF_EFFECTS_CIRCLE;
struct TSM_SKILL_GENERAL_ATTACK_INFO;
struct TSM_SKILL_HETorpedo;
struct TSM_SKILL_VOLCANOES_ATTACK;
}
class ShipTorpedo;

// Salvages a sunken ship nearby, once for each.
class EatCorpseSkill : public CycleSkill {
 public:
  EatCorpseSkill() : CycleSkill({.moveButton = false}) {}
  void UpdateSkill() override;
  void SetEatCorpseSkillInfo(float radii) { mRadii = radii / 100; }

 protected:
  bool Allowed() const override { return mShipSelectIndex >= 0; }
  void Fire() override;

 private:
  float mRadii = 0;            // units; 0 until the server has told it
  int mShipSelectIndex = -1;   // the wreck
};

// Shows how far what the server does round her reaches.
class CircleSkill : public SkillBase {
 public:
  void UpdateSkill() override { UpdateClocks(); }
  void SetCircleSkillInfo(const PROTO_ARENA_SKILL::TSM_SKILL_BUFF_EFFECTS_CIRCLE& info);
  void Destrory() override;

 private:
  Dict<int, Weak<SceneObject>> mCircleCache;   // by type
};

class VolcanoSkill : public SkillBase {
 public:
  void UpdateSkill() override { UpdateClocks(); }
  void Erupt(const PROTO_ARENA_SKILL::TSM_SKILL_VOLCANOES_ATTACK& attack) const;
};

// Huge arms strike at ships: the server says which.
class OctopusAttackSkill : public CycleSkill {
 public:
  OctopusAttackSkill() : CycleSkill({.fireFirst = true, .askOwner = false}) {}
  void DoFireSkill(const PROTO_ARENA_SKILL::TSM_SKILL_GENERAL_ATTACK_INFO& attack);

 protected:
  void Fire() override {}
};

// One heavy torpedo from the bow
class QianTingHETorpedoSkill : public CycleSkill {
 public:
  QianTingHETorpedoSkill() : CycleSkill({.fireFirst = true, .askOwner = false}) {}
  void CreateBullet(const PROTO_ARENA_SKILL::TSM_SKILL_HETorpedo& msg) const;

 protected:
  bool Allowed() const override;
  std::string Hint() const override;
  void Fire() override;

 private:
  Weak<ShipTorpedo> BowTubes() const;
};
