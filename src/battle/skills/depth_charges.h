// Depth charges: the player chooses a circle of sea, and a salvo comes down all over it.
#pragma once
#include "battle/skills/AimedSkill.h"
#include "battle/skills/SeaCircle.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_DEPTHCHARGE_LAUNCH;
}

class DepthBombSkill : public AimedSkill {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  bool CanStop() const override { return IsAiming(); }

  void SetInfo(float Radius, float Range, int BombNum) {   // units
    mRadius = Radius;
    mRange = Range;
    mBombNum = BombNum;
  }
  void DoFireSkill(const PROTO_ARENA_SKILL::TSM_SKILL_DEPTHCHARGE_LAUNCH& launch);   // on every client
  void ActiveCircle(glm::vec3 pos, float radius);                                    // where it still works
  void HideCircle() { mCircle.Hide(); }
  void ShowLateBlast(glm::vec3 pos) const;   // one that went off below

 protected:
  bool Allowed() const override;
  AimMarker Marker() const override;
  void Launch(glm::vec3 aim) override;

 private:
  float mRadius = 160, mRange = 260;   // units
  int mBombNum = 1;                    // in a salvo
  SeaCircle mCircle;
};
