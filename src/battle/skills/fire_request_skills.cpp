// What each of them asks for, and what it sends in place of the usual request.
#include "battle/skills/fire_request_skills.h"

#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/locked_skills.h"
#include "battle/skills/skill_ids.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Varies the common cycle of a skill by replacing a few of its steps. Allowed adds a condition,
// Hint explains a refusal, Fire sends a message of its own, and what a class doesn't replace stays
// with CycleSkill. State, Times and Status carry over from one press to the next and change the
// name, the condition or the message. The table at the end ties each type to its class, and it is
// the one way to those in the unnamed namespaces.
static ShipController& ShipOf(const SkillBase& skill) { return *skill.OwnerShip(); }

// Some say in their name what the next press does.
static std::string NameOfState(const SkillBase& skill) {
  constexpr int kHasTwoStates = 3;   // Skillactivating
  const StdSkill& row = *skill.SkillInfo();
  // Without this mark the row keeps its plain name, whatever State is.
  if (row.Skillactivating != kHasTwoStates) return row.name;
  return skill.State == 1 ? row.name1 : skill.State == 2 ? row.name2 : row.name;
}

namespace {
class ActiveSkill : public CycleSkill {
 public:
  std::string SkillName() const override { return NameOfState(*this); }

 protected:
  bool Allowed() const override {   // not the last hit point
    // The price falls due in State 0, so a press in another state is let through even with one hit
    // point. With 2 left the first press is still allowed.
    const bool costsHp = std::ranges::count(SkillId::kLastStands, Id()) && State == 0;
    return !costsHp || ShipOf(*this).Player().CurHp() > 1;
  }
};

class AddBuffTargetSkill : public CycleSkill {
 public:
  AddBuffTargetSkill() : CycleSkill({.fireFirst = true, .askOwner = false}) {}

 protected:
  bool Allowed() const override { return Target() && !Target()->IsTeam(); }
  std::string Hint() const override { return HintAtFoe(*this); }
  void Fire() override {
    // The target is looked up afresh each time and may be gone since Allowed was asked, so it is
    // tested again before its index is read.
    if (!IsRemote() && Target())
      Send(CM_SKILL_ADD_BUFF_TARGET, {.CltTime = float(gClock.seconds),
                                      .skill_stdid = std::uint32_t(Id()),
                                      .Index = std::uint32_t(Target()->RemoteIndex)});
  }

 private:
  Weak<ActorController> Target() const { return Owner()->GetTarget(); }
};

class AllRoundGodSkill : public CycleSkill {
 public:
  void ApplyServerSkillEffect() override {
    CycleSkill::ApplyServerSkillEffect();
    SkillManager& skills = Owner()->ASkillManager();
    // Every skill of the owner, this one included, is handed this skill's bullet; empty places are
    // passed over.
    for (int i = 0; i < skills.GetSkillCount(); ++i)
      if (const auto skill = skills.GetSkillByIndex(i)) skill->SetSkillRepaceBulletInfo(BulletInfo());
  }
};

// The server counts how many are left.
class ArenaItemSkill : public CycleSkill {
 public:
  bool CanTrigger() const override { return Times > 0 && CycleSkill::CanTrigger(); }
  // This goes past CycleSkill straight to the base, so the reset of the cycle doesn't run for
  // items.
  void ResetSkill() override { SkillBase::ResetSkill(); }
  std::string GetSkillTips() const override {
    // Having none left comes before cooling down, so an item that is both says that it is used up.
    if (Times < 1) return SkillName() + Localise("ID_ArenaItemSkillTimeZero");
    return CurCD() < SkillCD() ? SkillName() + Localise("ID_RealVoiceReset") : CycleSkill::GetSkillTips();
  }

 protected:
  bool Allowed() const override { return Times > 0; }
};
}   // namespace

bool ChooseSkill::OnTriggerSkill(bool all) {
  if (CycleSkill::OnTriggerSkill(all)) return true;
  // The usual press has been refused. If the skill is still cooling down, the press asks the
  // server about the cooldown instead; an evolution on offer keeps this request back. Either way
  // the answer is false, as nothing was fired.
  if (IsAngerFull() && !(CanEvoSkill && OpenSkillEvo) && CoolDownTime > 0)
    Send(CM_SKILL_COLDDOWNGAMBLING, {.CltTime = float(gClock.seconds), .skill_stdid = std::uint32_t(Id()), .type = 1});
  return false;
}
void ChooseSkill::Fire() {
  // On the copies of other players' skills this does nothing at all.
  if (!IsRemote()) CycleSkill::Fire();
}

bool DeepDivingSkill::Allowed() const {
  const ShipController& ship = ShipOf(*this);
  // The limit itself is enough: with 30, a time of 29.5 is refused and 30 is allowed.
  return ship.IsShipDivingDown() && ship.Player().mShipDivingTime >= float(OxygenLimit);
}

namespace {
class DivingCanUseSkill : public CycleSkill {
 public:
  DivingCanUseSkill() : CycleSkill({.hasEffect = true}) {}

 protected:
  bool Allowed() const override { return ShipOf(*this).IsQianTing() && ShipOf(*this).IsShipDivingDown(); }
  std::string Hint() const override { return Localise("ID_Skill_NeedsDive"); }
};
}   // namespace

// Switches

std::string DefendInfoSkill::SkillName() const { return Status ? SkillInfo()->name1 : SkillInfo()->name; }
std::string DefendInfoSkill::SkillIcon() const { return Status ? SkillInfo()->icon1 : SkillInfo()->icon; }
void DefendInfoSkill::Fire() {
  // The flip comes before the message, which must carry the new state. The name and icon follow at
  // once.
  Status = !Status;   // until the server says otherwise
  Send(CM_SKILL_DEFEND, {.CltTime = float(gClock.seconds), .skill_stdid = std::uint32_t(Id()), .state = Status});
}

namespace {
// Secondary guns fire in place of the main ones while the server's flag is set.
class ControlViceMainBatterySkill : public CycleSkill {
 public:
  ControlViceMainBatterySkill() : CycleSkill({.moveButton = false, .hasEffect = true}) {}
  std::string SkillName() const override { return NameOfState(*this); }
  void UpdateSkill() override {
    constexpr int kViceGunsFlag = 2025;
    CycleSkill::UpdateSkill();
    // This acts when the flag changes, not for as long as it is set, and just for the main actor.
    if (Owner()->IsMainActor() && Owner()->NetFlagEnable(kViceGunsFlag) != mFlagState) {
      // ChangeMainVice reads this field, so it must be turned first.
      mFlagState = !mFlagState;
      ChangeMainVice();
    }
  }
  bool IsReady() const override {   // once set up, however often it was used
    // Times is left out of the test on purpose of the line above; the limit, both clocks and the
    // owner decide.
    return !LimitFire() && CurCD() >= SkillCD() && SetUpCCD() <= 0 && Owner()->IsReady();
  }

 private:
  void ChangeMainVice() {
    ShipController& ship = ShipOf(*this);
    // A ship without secondary guns keeps its player untouched, though the flag has been noted.
    if (!ship.ViceMainBatterys().empty()) ship.Player().ChangeMainVice = mFlagState;
  }
  bool mFlagState = false;
};
}   // namespace

// Two types need no class of their own: kCatelina and kCommon use the plain cycle, the latter with
// an effect.
const SkillKind kActive{ST_ActiveSkill, &NewSkill<ActiveSkill>},
    kAddBuff{ST_ADDBuffTargetSkill, &NewSkill<AddBuffTargetSkill>},
    kAllRound{ST_AllRoundGod, &NewSkill<AllRoundGodSkill>}, kItem{ST_ArenaItemSkill, &NewSkill<ArenaItemSkill>},
    kCatelina{ST_CatelinaSkill, &NewSkill<CycleSkill>}, kChoose{ST_ChooseSkill, &NewSkill<ChooseSkill>},
    kCommon{ST_CommonSkill, &NewCycleSkill<Cycle{.hasEffect = true}>},
    kDeepDive{ST_DeepDivingSkil, &NewSkill<DeepDivingSkill>},
    kDelayFuse{ST_DelayFuseInfoSkill, &NewSkill<DelayFuseSkill>},
    kDiving{ST_DivingCanUseSkill, &NewSkill<DivingCanUseSkill>},
    kDefend{ST_DefendInfoSkill, &NewSkill<DefendInfoSkill>},
    kViceGuns{ST_ControlViceMainBattery, &NewSkill<ControlViceMainBatterySkill>};
