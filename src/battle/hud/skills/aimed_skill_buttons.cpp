// What skills draw on their buttons that are aimed, summon somebody or open a time for further presses.
#include "battle/hud/skills/ButtonOf.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/SummonSkill.h"
#include "battle/skills/aimed_skills.h"
#include "battle/skills/assist_skills.h"
#include "battle/skills/choice_skills.h"
#include "battle/skills/depth_charges.h"
#include "battle/skills/one_press_skills.h"
#include "battle/skills/pulse_skills.h"
#include "battle/skills/steered_torpedo_skill.h"
#include "engine/lang/localise.h"

namespace {
struct DepthBombSkillButton : ButtonOf<DepthBombSkill> {
  using ButtonOf::ButtonOf;
  void Draw(DepthBombSkill& skill) override {   // holding the button calls the throw off
    // The text is passed at each draw, and is empty as soon as the aiming ends or the skill is
    // broken, so no other place has to take the tip back.
    mBattleButton.ShowCancelTips(skill.IsAiming() && !skill.IsBroken() ? Localise("ID_BattleSkillCancel") : "");
  }
};

struct DropMineSkillButton : ButtonOf<DropMineAttackSkill> {
  using ButtonOf::ButtonOf;
  void Draw(DropMineAttackSkill& skill) override {
    mBattleButton.ShowCount(int(skill.RechargeCnt));
    mBattleButton.ShowSpecialCD(skill.IsShowRechangeCD() ? skill.RechargePart() : 0, "");
  }
};

struct SummonSkillButton : ButtonOf<SummonSkill> {
  using ButtonOf::ButtonOf;
  void Draw(SummonSkill& skill) override {
    // Outside its active state the skill counts as having no time left, which makes the ring's
    // part 0. With 30 of 120 seconds left ShowTime passes 0.25, and a maximum of 0 gives 0 rather
    // than a division by zero.
    ShowTime(skill.SkillState() ? skill.ShipSurplusTime() : 0, skill.ShipMaxLiveTime());
  }
};

struct KestrovaneSkillButton : ButtonOf<KestrovaneSkill> {
  using ButtonOf::ButtonOf;
  void Draw(KestrovaneSkill& skill) override {
    mBattleButton.ShowCharges(skill.CurBeans, skill.MaxBeans);
    // Ring and text serve two clocks: the running effect has them first, and the early return
    // keeps the recovery below from overwriting them in the same draw. The charges are shown in
    // both cases.
    if (skill.Status()) {
      ShowTime(skill.EffectTime(), skill.EffectTimeMax());
      return mBattleButton.SetActiveSkillEffect(true);
    }
    mBattleButton.ShowSpecialCD(skill.RecoverProgress(), BattleSkillButton::CountdownText(skill.BeansCD()));
  }
};

struct StageSelectOneFromMultipleSkillButton : ButtonOf<StageSelectOneFromMultipleSkill> {
  using ButtonOf::ButtonOf;
  void Draw(StageSelectOneFromMultipleSkill& skill) override {
    mBattleButton.ShowCount(int(skill.SkillLayer));
    // Progress above 1 is cut off, so the ring is never given more than a full turn.
    mBattleButton.ShowSpecialCD(std::min(skill.RecoverProgress(), 1.f), "");
  }
};

struct DeathChainAOEAttackSkillButton : ButtonOf<DeathChainAOEAttackSkill> {
  using ButtonOf::ButtonOf;
  void Draw(DeathChainAOEAttackSkill& skill) override { ShowTime(skill.EffectTime(), skill.EffectTimeMax()); }
};

// The pulses that are left, as long as the time for them lasts. They wait until the guns may fire.
class EMPAttackSkillButton : public ButtonOf<EMPAttackSkill> {
 public:
  EMPAttackSkillButton(Weak<SkillBase> skill, BattleSkillButton& button)
      : ButtonOf(skill, button), mPanel(button, "SkillShellGroup", {0, 44, 0}) {}
  void Draw(EMPAttackSkill& skill) override {
    constexpr Colour4 kSpent{0.3f, 0.36f, 0.42f, 1}, kReady{1, 0.81f, 0.36f, 1}, kWaits{0.65f, 0.72f, 0.8f, 1};
    const auto ship = skill.OwnerShip();
    SkillManager& skills = ship->ASkillManager();
    // The skill that holds the pulse mode may be absent; a default PulseMode then stands in for
    // it. That default has to be off, since the last line reads time whenever mode.isOn is set.
    const auto time = skills.GetSkillByType<EMPActiveSkill>();
    const auto guns = skills.GetSkillByType(ST_MissileGroupSkill);
    // The guns' group is looked up by type and may be missing, and a ship may have no main
    // batteries. In both cases the pulses that are left are drawn as waiting.
    const bool areReady = guns && !ship->MainBatterys().empty() && guns->CanTrigger();
    const PulseMode mode = time ? time->Mode() : PulseMode();
    // Spent pulses are the first cells of the row. With shellMax 5 and shellCount 3, spent is 2:
    // cells 0 and 1 are dark, and cells 2 to 4 take the ready or the waiting colour. The casts
    // keep the subtraction and the comparison with i signed.
    const int spent = int(mode.shellMax) - int(mode.shellCount);
    // When the mode is off the row is filled with no cells, which empties it without hiding the
    // panel.
    mPanel->mShells.Fill(mode.isOn ? mode.shellMax : 0, [&](Shell& shell, int i) {
      shell.mFace->color = i < spent ? kSpent : areReady ? kReady : kWaits;
    });
    mPanel->mTime->text = mode.isOn ? BattleSkillButton::CountdownText(time->EffectTime()) : "";
  }

 private:
  struct Shell : GUIGridCell {
    Child<Sprite> mFace{this, "."};
  };
  struct Panel : GUIGridCell {
    GUIGrid<Shell> mShells{this, "ShellGrid", "ShellItem"};
    Child<Label> mTime{this, "EmpSkillCDLabel"};
  };
  ButtonPanel<Panel> mPanel;
};

struct OpenSkyTorpedoSkillButton : ButtonOf<OpenSkyTorpedoSkill> {
  using ButtonOf::ButtonOf;
  void Draw(OpenSkyTorpedoSkill& skill) override {   // a press leads to it again
    // Only switches the glow on. When the torpedo isn't out, whatever the button drew before this
    // call stays.
    if (skill.IsOut()) mBattleButton.SetActiveSkillEffect(true);
  }
};

struct WaterFortressSkillButton : ButtonOf<WaterFortressSkill> {
  using ButtonOf::ButtonOf;
  void Draw(WaterFortressSkill& skill) override {
    if (skill.SkillState == 1) mBattleButton.SetActiveSkillEffect(true);
  }
};
}

// The constructors of these constants do the registering, so a new class does nothing until it has
// an entry here. The type must belong to skills of the class that the button's Draw takes:
// ButtonOf casts at each update and skips Draw when the cast fails. A second entry for the same
// type would replace the first.
const SkillButtonKind kDepthBomb{ST_DepthBombSkill, NewSkillButton<DepthBombSkillButton>},
    kDropMine{ST_DROPMINEATTACK, NewSkillButton<DropMineSkillButton>},
    kSummon{ST_SummonSkill, NewSkillButton<SummonSkillButton>},
    kKestrovane{ST_KestrovaneSkill, NewSkillButton<KestrovaneSkillButton>},
    kStageSelect{ST_StageSelectOneFromMultipleSkill, NewSkillButton<StageSelectOneFromMultipleSkillButton>},
    kShock{ST_DeathChainAOESkill, NewSkillButton<DeathChainAOEAttackSkillButton>},
    kEmpAttack{ST_EMPAttackSkill, NewSkillButton<EMPAttackSkillButton>},
    kSteeredTorpedo{ST_OpenSkyTorpedoSkill, NewSkillButton<OpenSkyTorpedoSkillButton>},
    kFortress{ST_WaterFortressSkill, NewSkillButton<WaterFortressSkillButton>};
