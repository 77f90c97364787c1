// What a skill draws on its button beyond what all skills share: charges, timers, another picture. A kind registers
// itself beside its class:
//   const SkillButtonKind kDepthBomb{ST_DepthBombSkill, NewSkillButton<DepthBombSkillButton>};
#pragma once
#include <memory>

#include "engine/lang.h"

class BattleSkillButton;
class SkillBase;

class SkillButtonBase : public Tracked {
 public:
  SkillButtonBase(Weak<SkillBase> skillbase, BattleSkillButton& battleButton)
      : mSkillBase(skillbase), mBattleButton(battleButton) {}
  virtual void OnUpdate() {}     // five times a second, after the button has drawn what all share
  virtual void ReSetSkill() {}   // the button takes another skill

 protected:
  const Weak<SkillBase> mSkillBase;
  BattleSkillButton& mBattleButton;
};

using MakeSkillButton = std::unique_ptr<SkillButtonBase> (*)(Weak<SkillBase>, BattleSkillButton&);
template <std::derived_from<SkillButtonBase> T>
std::unique_ptr<SkillButtonBase> NewSkillButton(Weak<SkillBase> skill, BattleSkillButton& button) {
  return MakeAs<SkillButtonBase, T>(skill, button);
}
struct SkillButtonKind {
  SkillButtonKind(int skillType, MakeSkillButton make);
};
namespace SkillButtonFactory {
std::unique_ptr<SkillButtonBase> CreateButton(Weak<SkillBase> mSkillBase, BattleSkillButton& battleButton);
}
