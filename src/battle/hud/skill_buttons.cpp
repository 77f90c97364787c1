// What single kinds of skills draw on their buttons: charges, special shells, hits that add up.
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleSkillButton.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/charge_skills.h"
#include "battle/skills/fire_request_skills.h"

namespace {
// Lets single kinds of skills add their own drawing to the common button. OnUpdate casts the held
// skill to the type that the button is made for and calls Draw only if that succeeds, so a missing
// skill or one of another type draws nothing. BattleSkillButton calls it after its own refresh, so
// what Draw sets comes last.
template <class Skill>
class ButtonOf : public SkillButtonBase {
 public:
  using SkillButtonBase::SkillButtonBase;
  void OnUpdate() override {
    if (const auto skill = dynamic_cast<Skill*>(mSkillBase.Get())) Draw(*skill);
  }

 protected:
  virtual void Draw(Skill& skill) = 0;
  // A total of zero gives an empty dial instead of a division by zero; 3 of 12 seconds fill a
  // quarter and read "3.0".
  void ShowTime(float left, float most) {
    mBattleButton.ShowSpecialCD(most > 0 ? left / most : 0, BattleSkillButton::CountdownText(left));
  }
};

struct RavensholtSkillButton : ButtonOf<RavensholtSkill> {
  using ButtonOf::ButtonOf;
  void Draw(RavensholtSkill& skill) override {
    mBattleButton.ShowCount(skill.EnergyState ? Format("{0}", skill.CurBeans) : "");
    mBattleButton.ShowSpecialCD(skill.RecoverProgress(), BattleSkillButton::CountdownText(skill.BeansCDTime()));
  }
};

struct TessarinoSkillButton : ButtonOf<TessarinoSkill> {
  using ButtonOf::ButtonOf;
  void Draw(TessarinoSkill& skill) override {
    mBattleButton.ShowCount(skill.AutoComputeState() ? Format("{0}", skill.LastCount) : "");
    ShowTime(skill.NextCDTime(), skill.NextTimeAll());
  }
};

struct DelayFuseSkillButton : ButtonOf<DelayFuseSkill> {
  using ButtonOf::ButtonOf;
  void Draw(DelayFuseSkill& skill) override {
    mBattleButton.ShowCount(skill.HitNum ? Format("{0}", skill.HitNum) : "");
    // The cast keeps the division from being done in whole numbers: 3 hits of 4 fill 0.75, where
    // integers would give 0.
    mBattleButton.ShowSpecialCD(skill.MaxHitNum ? float(skill.HitNum) / skill.MaxHitNum : 0, "");
  }
};

// While it cools down a press may offer other skills.
struct ChooseSkillButton : ButtonOf<ChooseSkill> {
  using ButtonOf::ButtonOf;
  void Draw(ChooseSkill& skill) override {
    const bool canGamble = !skill.IsReady() && skill.CoolDownTime > 0 && !skill.Owner()->IsDie();
    // It only switches the glow on. The button's next refresh sets the glow by the skill's state
    // again, which ends it once the conditions no longer hold.
    if (Battle().IsGameStart() && canGamble) mBattleButton.SetActiveSkillEffect(true);
  }
};
}

const SkillButtonKind kRavensholt{ST_RavensholtSkill, NewSkillButton<RavensholtSkillButton>},
    kTessarino{ST_TessarinoSkill, NewSkillButton<TessarinoSkillButton>},
    kDelayFuse{ST_DelayFuseInfoSkill, NewSkillButton<DelayFuseSkillButton>},
    kChoose{ST_ChooseSkill, NewSkillButton<ChooseSkillButton>};
