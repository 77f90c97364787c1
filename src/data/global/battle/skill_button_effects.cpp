// Closes hints and forgets them.
#include "data/global/battle/skill_button_effects.h"

#include "engine/scene/scene_object.h"
#include "tables/StdPveEffects.h"

void BattlePVESkillButtonEffect::Close(bool notWait) {
  const bool isOver = !stdPveEffect || stdPveEffect->CloseType == 0 || CountDownTime <= 0;
  if (EffectObj && (notWait || isOver)) EffectObj->SetActive(false);
}

void SkillButtonEffects::AddBattlePVESkillButtonEffect(const Ref<BattlePVESkillButtonEffect>& effect) {
  BattlePVESkillButtonEffectList.push_back(effect);
}
void SkillButtonEffects::RemoveBattlePVESkillButtonEffect(const Ref<BattlePVESkillButtonEffect>& effect) {
  if (std::erase(BattlePVESkillButtonEffectList, effect)) effect->Close(false);
}
void SkillButtonEffects::RemoveBattlePVESkillButtonEffect(const Weak<SceneObject>& parent) {
  for (const auto& effect : BattlePVESkillButtonEffectList)
    if (effect->parentObj == parent) return RemoveBattlePVESkillButtonEffect(Ref(effect));
}
void SkillButtonEffects::RemoveAllBattlePVESkillButtonEffect() {
  for (const auto& effect : std::exchange(BattlePVESkillButtonEffectList, {})) effect->Close(true);
}
