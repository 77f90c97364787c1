// What single kinds of skills draw on their buttons: charges, special shells, hits that add up.
#include "battle/control/controller_manager.h"
#include "battle/hud/skills/ButtonOf.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/counted_skills.h"
#include "battle/skills/fire_request_skills.h"

namespace {
// Unlike the Ghost Hunter button, whose charges are drawn in each call, this one draws them only
// while EnergyState is set; the ring and the countdown are drawn either way.
struct RavensholtSkillButton : ButtonOf<RavensholtSkill> {
  using ButtonOf::ButtonOf;
  void Draw(RavensholtSkill& skill) override {
    if (skill.EnergyState) mBattleButton.ShowCharges(skill.CurBeans, skill.MaxBeans);
    mBattleButton.ShowSpecialCD(skill.RecoverProgress(), BattleSkillButton::CountdownText(skill.BeansCDTime()));
  }
};

struct TessarinoSkillButton : ButtonOf<TessarinoSkill> {
  using ButtonOf::ButtonOf;
  void Draw(TessarinoSkill& skill) override {
    // The state the skill works out goes with the count, where the buttons below pass "is not
    // zero", so here a count of 0 doesn't by itself decide how it looks.
    mBattleButton.ShowCount(int(skill.LastCount), skill.AutoComputeState());
    ShowTime(skill.NextCDTime(), skill.NextTimeAll());
  }
};

struct DelayFuseSkillButton : ButtonOf<DelayFuseSkill> {
  using ButtonOf::ButtonOf;
  void Draw(DelayFuseSkill& skill) override {
    mBattleButton.ShowCount(int(skill.HitNum), skill.HitNum != 0);
    // The ring fills with the hits and carries no text: 3 hits of 12 give 0.25. The cast keeps the
    // fraction, and a MaxHitNum of 0 gives an empty ring instead of a division by zero.
    mBattleButton.ShowSpecialCD(skill.MaxHitNum ? float(skill.HitNum) / skill.MaxHitNum : 0, "");
    if (skill.Skill_State) mBattleButton.SetActiveSkillEffect(true);
  }
};

struct GhostHunterSkillButton : ButtonOf<GhostHunterSkill> {
  using ButtonOf::ButtonOf;
  void Draw(GhostHunterSkill& skill) override {
    mBattleButton.ShowCharges(skill.CurrentBeans, skill.MaxBeans);
    mBattleButton.ShowSpecialCD(skill.RecoverProgress(), BattleSkillButton::CountdownText(skill.BeanCD()));
  }
};

struct MadoxSonSkillButton : ButtonOf<MadoxSonSkill> {
  using ButtonOf::ButtonOf;
  void Draw(MadoxSonSkill& skill) override {
    mBattleButton.ShowCharges(skill.CurrentBeans, skill.MaxBeans);
    // The ring stands for the share of charges held and not for time: 2 of 5 give 0.4, and the
    // text stays empty. With no maximum it is 0.
    mBattleButton.ShowSpecialCD(skill.MaxBeans ? float(skill.CurrentBeans) / skill.MaxBeans : 0, "");
  }
};

struct PromoteSkillButton : ButtonOf<PromoteSkill> {
  using ButtonOf::ButtonOf;
  void Draw(PromoteSkill& skill) override {
    mBattleButton.ShowCount(int(skill.CurLayers), skill.CurLayers != 0);
    ShowTime(skill.UseCD(), skill.UseMaxCD());
  }
};

struct RabbitArmysoulSkillButton : ButtonOf<RabbitArmysoulSkill> {
  using ButtonOf::ButtonOf;
  void Draw(RabbitArmysoulSkill& skill) override {
    mBattleButton.ShowCharges(skill.CurSoul, skill.MaxSoul);
    ShowTime(skill.ActiveTimeCd(), skill.ActiveTime());
    if (skill.ActiveTimeCd() > 0) mBattleButton.SetActiveSkillEffect(true);
    // The exchange stores the new count and hands back the one drawn before, so the effect plays
    // once for each rise: 2 to 3 plays it, 3 to 1 or an unchanged 3 doesn't.
    if (std::exchange(mSouls, skill.CurSoul) < skill.CurSoul) mBattleButton.ShowGainEffect();
  }

 private:
  // The largest value there is, so the first Draw can't look like a rise, and souls that she
  // already has when the button is made play no effect.
  std::uint32_t mSouls = ~0u;   // that it has shown: none yet
};

struct SecondStageSkillButton : ButtonOf<SencondStageSkill> {
  using ButtonOf::ButtonOf;
  void Draw(SencondStageSkill& skill) override { ShowTime(skill.SurplusTime(), skill.MaxLiveTime()); }
};

struct ReserveHPSkillButton : ButtonOf<ReserveHPSkill> {
  using ButtonOf::ButtonOf;
  void Draw(ReserveHPSkill& skill) override {
    // Guards both the division and the text: without a maximum the ring is empty and no "0/0" is
    // written. 300 of 1200 give 0.25 and "300/1200".
    const bool hasAny = skill.MaxBlood > 0;
    mBattleButton.ShowSpecialCD(hasAny ? float(skill.BloodValue) / skill.MaxBlood : 0,
                                hasAny ? Format("{0}/{1}", skill.BloodValue, skill.MaxBlood) : "");
  }
};

struct MadoxSkillButton : ButtonOf<MadoxSkill> {
  using ButtonOf::ButtonOf;
  void Draw(MadoxSkill& skill) override {
    // The value may pass its maximum, so the share is capped: 150 of 100 would be 1.5 and is drawn
    // as 1.
    mBattleButton.ShowSpecialCD(skill.MaxMadValue ? std::min(float(skill.MadValue) / skill.MaxMadValue, 1.f) : 0, "");
    if (skill.IsOn) mBattleButton.SetActiveSkillEffect(true);
  }
};

// While it cools down a press may offer other skills.
struct ChooseSkillButton : ButtonOf<ChooseSkill> {
  using ButtonOf::ButtonOf;
  void Draw(ChooseSkill& skill) override {
    // Not being ready isn't enough: a skill that is held back with no cooldown left, or whose
    // owner is sunk, gets no effect.
    const bool canGamble = !skill.IsReady() && skill.CoolDownTime > 0 && !skill.Owner()->IsDie();
    if (Battle().IsGameStart() && canGamble) mBattleButton.SetActiveSkillEffect(true);
  }
};
}

// Each of these joins a skill type to the function that makes its button. A new kind needs a
// struct above and a pair here, and the struct must draw the skill class that goes with that type.
const SkillButtonKind kRavensholt{ST_RavensholtSkill, NewSkillButton<RavensholtSkillButton>},
    kTessarino{ST_TessarinoSkill, NewSkillButton<TessarinoSkillButton>},
    kGhostHunter{ST_GhostHunter, NewSkillButton<GhostHunterSkillButton>},
    kMadoxSon{ST_MadoxSonSkill, NewSkillButton<MadoxSonSkillButton>},
    kPromote{ST_PromoteSkill, NewSkillButton<PromoteSkillButton>},
    kArmysoul{ST_RabbitArmysoulSkill, NewSkillButton<RabbitArmysoulSkillButton>},
    kSecondStage{ST_SecondStageSkill, NewSkillButton<SecondStageSkillButton>},
    kReserve{ST_ReserveHPSkill, NewSkillButton<ReserveHPSkillButton>},
    kMadox{ST_MadoxSkill, NewSkillButton<MadoxSkillButton>},
    kDelayFuse{ST_DelayFuseInfoSkill, NewSkillButton<DelayFuseSkillButton>},
    kChoose{ST_ChooseSkill, NewSkillButton<ChooseSkillButton>};
