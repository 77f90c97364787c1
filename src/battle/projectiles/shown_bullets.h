// Passes from one ship to another, and follows both. When it has arrived, the server hears of it.
#pragma once
#include "battle/projectiles/BulletBase.h"

class TransferEffectBullet : public BulletBase {
 public:
  void SetTarget(std::uint32_t skill, int from, int to);   // units
  void UpdateBullet() override;

 private:
  std::uint32_t mSkill = 0;
  int mFrom = -1, mTo = -1;
  float mPart = 0;   // of its way; its speed says how much of it in a second
};
