// Reads the torpedo and its skill in each frame.
#include "battle/hud/sights/SteeredTorpedoHud.h"

#include <cmath>

#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/steered_torpedo_skill.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "engine/scene/clock.h"

void SteeredTorpedoHud::OnUpdate() {
  constexpr float kLastSeconds = 5, kBlinks = 6;
  constexpr Colour4 kWhole{0.4f, 0.9f, 0.6f, 1}, kLost{0.35f, 0.4f, 0.45f, 0.8f}, kLow{1, 0.42f, 0.33f, 1};
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!own) return;
  const SteeredTorpedo& torpedo = SteeredTorpedo::Of(*own);
  mPips.Fill(std::size_t(std::clamp(torpedo.MaxHitPoints, 0, 8)), [&](Pip& pip, int i) {
    pip.mFull->color = i >= torpedo.HitPoints ? kLost : torpedo.HitPoints == 1 ? kLow : kWhole;
  });
  const auto skill = own->ASkillManager().GetSkillByType<OpenSkyTorpedoSkill>();
  const float left = skill ? skill->RemainingTime() : 0;
  mTime->fillAmount = skill && skill->MaxTime() > 0 ? left / skill->MaxTime() : 0;
  mTime->color = left > kLastSeconds ? Colour4{} : kLow;
  mTime->color.a = left > kLastSeconds ? 1 : 0.6f + 0.4f * std::sin(float(gClock.seconds) * kBlinks);
  mSeconds->text = std::to_string(int(std::ceil(left)));
}
void SteeredTorpedoHud::OnClickKaiTianView() {
  if (const auto own = PlayerShipController::GetMainPlayerController()) own->TriggerCameraOpenSkyTorpedoView();
}
