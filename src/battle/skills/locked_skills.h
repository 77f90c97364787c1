// Skills that throw something at the ship that is locked. The server tells everyone, then it flies.
#pragma once
#include "battle/skills/CycleSkill.h"
#include "engine/scene/scene_object.h"

class HomingBullet;
namespace PROTO_ARENA_SKILL {
struct ShellInfo;
}

bool IsFoeInRange(const SkillBase& skill);   // the locked ship
std::string HintAtFoe(const SkillBase& skill);
bool IsHintAtFoe(const std::string& hint);   // other kinds give the same ones

class LockedSkill : public CycleSkill {
 public:
  LockedSkill() : CycleSkill({.fireFirst = true, .askOwner = false}) {}
  template <class Notice>   // the server's answer; all of them have the same fields
  void DoSkill(const Notice& notice) {
    if (!notice.Shells.empty()) Throw(notice.UID, *notice.Shells[0], int(notice.BeAttackIndex), notice.time);
  }

 protected:
  bool Allowed() const override { return IsFoeInRange(*this); }
  std::string Hint() const override { return HintAtFoe(*this); }
  void Fire() override;
  virtual void Ask(const PROTO_ARENA_SKILL::ShellInfo& shell, std::uint32_t target) const = 0;
  virtual glm::vec3 StartOf(const PROTO_ARENA_SKILL::ShellInfo& shell) const;   // from her deck
  virtual Row<StdBullet> BulletAt(const ShipController& /*target*/) const { return BulletInfo(); }
  virtual void Prepare(HomingBullet&, const ShipController& /*target*/) const {}
  void Throw(std::uint32_t id, const PROTO_ARENA_SKILL::ShellInfo& shell, int target, float time);
};
