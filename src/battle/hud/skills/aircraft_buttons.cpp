// Buttons of aircraft that are more than a clock: what state each of them is in.
#include "battle/aircraft/FighterManager.h"
#include "battle/hud/skills/ButtonOf.h"
#include "battle/skills/air_group_skills.h"
#include "battle/skills/fighter_skills.h"
#include "battle/skills/scout_skills.h"
#include "battle/skills/strike_group_skills.h"

namespace {
class FighterControlSkillButton : public ButtonOf<FighterSkillControl> {
 public:
  FighterControlSkillButton(Weak<SkillBase> skill, BattleSkillButton& button)
      : ButtonOf(skill, button), mPanel(button, "FighterSkillEx", {0, 44, 0}) {}
  void Draw(FighterSkillControl& skill) override {
    constexpr Colour4 kWhole{0.4f, 0.9f, 0.6f, 1}, kLost{1, 0.4f, 0.32f, 1};
    const auto fighters = skill.Fighters();
    // One cell for each fighter, in the order of the list, so index i means the same plane in the
    // grid and in fighters.
    mPanel->mFighters.Fill(fighters.size(), [&](Cell& cell, int i) {
      const float part = skill.RepairedPart(*fighters[i]);
      cell.mWhole->fillAmount = part;
      // Red marks a plane lost while the group is up. In the other states a dead plane is drawn in
      // green like the rest, and its fill shows how far it is repaired.
      cell.mWhole->color = fighters[i]->Plane().IsDie() && skill.GetFighterState() == Fighter_Fly ? kLost : kWhole;
      cell.mRepair.SetActive(skill.IsRepairing(*fighters[i]));
    });
    const bool isUp = skill.GetFighterState() == Fighter_Fly;
    // In the air the ring is the ammunition left, otherwise the reload. The check of Shellinit
    // avoids a division by zero, and the casts avoid a whole-number division: 30 of 120 shells
    // gives 0.25, not 0.
    const float loaded =
        isUp && skill.Shellinit() ? float(skill.GetShellCount()) / float(skill.Shellinit()) : skill.ReloadPercent();
    // While the group isn't up, the number is worked out from the reload, so it climbs with the
    // ring: half of 120 shells shows 60. The cast rounds down, so the full number appears only
    // when the reload is complete.
    mBattleButton.ShowCount(isUp ? skill.GetShellCount() : int(skill.ReloadPercent() * float(skill.Shellinit())),
                            !skill.IsCanFly());
    mBattleButton.ShowSpecialCD(loaded, BattleSkillButton::CountdownText(skill.StateLeft()));
  }

 private:
  struct Cell : GUIGridCell {
    Child<Sprite> mWhole{this, "FighterFG"};
    Node mRepair{this, "Repair"};
  };
  struct Panel : GUIGridCell {
    GUIGrid<Cell> mFighters{this, "FighterGrid", "FighterItem"};
  };
  ButtonPanel<Panel> mPanel;
};

// It glows while they carry other weapons than usual.
struct StrikeGroupButton : ButtonOf<TorpedoFlyGroupSkill> {
  using ButtonOf::ButtonOf;
  void Draw(TorpedoFlyGroupSkill& skill) override {
    // Adds the glow but never takes it away, so a glow that the button has set for another reason
    // survives.
    if (skill.ShowsOtherWeapons()) mBattleButton.SetActiveSkillEffect(true);
  }
};
struct FirebombSkillButton : ButtonOf<HangMuThrowSkill> {
  using ButtonOf::ButtonOf;
  void Draw(HangMuThrowSkill& skill) override { mBattleButton.ShowCount(skill.UseCount(), skill.IsLoaded()); }
};
struct RocketSkillButton : ButtonOf<HangMuFireArrowSkill> {
  using ButtonOf::ButtonOf;
  // Passes false as well as true, so here the aiming alone decides, over anything the button set
  // earlier in the same refresh. The seaplane's button does the same with IsUp.
  void Draw(HangMuFireArrowSkill& skill) override { mBattleButton.SetActiveSkillEffect(skill.IsAiming()); }
};
struct SeaplaneSkillButton : ButtonOf<WaterAirforceSkill> {
  using ButtonOf::ButtonOf;
  void Draw(WaterAirforceSkill& skill) override { mBattleButton.SetActiveSkillEffect(skill.IsUp()); }
};
struct SubmarineAirforceSkillButton : ButtonOf<SubmarineAirforceSkill> {
  using ButtonOf::ButtonOf;
  void Draw(SubmarineAirforceSkill& skill) override {
    mBattleButton.ShowCharges(skill.CurrentBeans, skill.MaxBeans);
    mBattleButton.ShowSpecialCD(skill.RecoverProgress(), BattleSkillButton::CountdownText(skill.BeanCD()));
  }
};
struct SpareHangarSkillButton : ButtonOf<SpareHangarSkill> {
  using ButtonOf::ButtonOf;
  void Draw(SpareHangarSkill& skill) override { mBattleButton.ShowCharges(skill.RecoverNum, skill.MaxNum); }
};
}

// Torpedo planes and bombers share one class of button. This works only as long as the bombers'
// skill is also a TorpedoFlyGroupSkill; otherwise the cast in ButtonOf fails and the glow never
// shows.
const SkillButtonKind kFighterControl{ST_FighterSkillControl, NewSkillButton<FighterControlSkillButton>},
    kTorpedoPlanes{ST_TorpedoFlyGroupSkill, NewSkillButton<StrikeGroupButton>},
    kBombers{ST_BomberFlyGroupSkill, NewSkillButton<StrikeGroupButton>},
    kFirebombs{ST_HangMuThrowSkill, NewSkillButton<FirebombSkillButton>},
    kRockets{ST_HangMuFireArrowSkill, NewSkillButton<RocketSkillButton>},
    kSeaplane{ST_WaterAirforceSkill, NewSkillButton<SeaplaneSkillButton>},
    kSubmarineAircraft{ST_SubmarineAirforceSkill, NewSkillButton<SubmarineAirforceSkillButton>},
    kSpareHangar{ST_SpareHangarSkill, NewSkillButton<SpareHangarSkillButton>};
