// Hints that point at skill buttons in a new player's first battle.
#pragma once
#include "data/global/store.h"

class SceneObject;
struct StdPveEffects;

inline namespace GlobalDatas {
struct BattlePVESkillButtonEffect {
  Row<StdPveEffects> stdPveEffect;
  float CountDownTime = 0;       // seconds; some close when it is over
  Weak<SceneObject> EffectObj;   // none: it couldn't be loaded
  Weak<SceneObject> parentObj;   // the button

  void Close(bool notWait);   // notWait: even if its time isn't over
};

struct SkillButtonEffects : Facet {
  List<Ref<BattlePVESkillButtonEffect>> BattlePVESkillButtonEffectList;

  void AddBattlePVESkillButtonEffect(const Ref<BattlePVESkillButtonEffect>& effect);
  void RemoveBattlePVESkillButtonEffect(const Ref<BattlePVESkillButtonEffect>& effect);
  void RemoveBattlePVESkillButtonEffect(const Weak<SceneObject>& parent);
  void RemoveAllBattlePVESkillButtonEffect();
};
}
