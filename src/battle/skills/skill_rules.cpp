// What kind of skill it is, who may silence it, and where it can be used.
#include <cmath>

#include "battle/control/controller_manager.h"
#include "battle/control/fight_flags.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillBase.h"
#include "battle/skills/skill_ids.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "tables/StdMemberProp.h"
#include "tables/StdSkill.h"

// Answers questions about one skill from its StdSkill row, its counters and the flags of its
// owner, and changes nothing in the skill. The kind tests compare the row's source and type. The
// silence tests lead from IsBroken to OtherBorken, and WhyNot asks them first when it words a
// reason for the player. LimitFire looks at the state of the ship instead, which OwnerShip finds
// even when the skill belongs to something mounted on her.
int SkillBase::Id() const { return mSkillInfo->id; }
int SkillBase::SkillType() const { return mSkillInfo->type; }
int SkillBase::Skill_Source() const { return mSkillInfo->Skill_Source; }
// An owner that is itself a ship is returned as it is; another owner is asked for its own Owner(),
// so a turret's skill leads to the ship. Without an owner the result is null, and the !mOwner test
// keeps the last branch from following a null pointer.
Weak<ShipController> SkillBase::OwnerShip() const {
  const auto ship = dynamic_cast<ShipController*>(mOwner.Get());
  return ship || !mOwner ? ship : mOwner->Owner();
}

std::string SkillBase::SkillName() const { return mSkillInfo->name; }
std::string SkillBase::SkillIcon() const {
  const StdSkill& row = *mSkillInfo;
  const std::string& improved = Evo_cnt == 1 ? row.icon1 : Evo_cnt == 2 ? row.icon2 : row.icon;
  // A row may leave icon1 or icon2 empty; the plain icon then stands in for it, as it does while
  // OpenSkillEvo is off.
  return OpenSkillEvo && !improved.empty() ? improved : row.icon;
}
std::string SkillBase::GetSkillTips() const {
  // A level or rank of 0 is read as 1, so the text describes the lowest grade.
  return ASkill::GetSketch(mSkillInfo, std::max(mLevel, 1), std::max(mRank, 1));
}
std::string SkillBase::CommanderName() const {
  const auto commander = GetMetaData<StdMemberProp>(mSkillInfo->commanderId);
  return commander ? std::string(commander->member_name) : "";
}
bool SkillBase::ShowCommanderNotice() const { return mSkillInfo->showNotice != 0; }
bool SkillBase::ZeroSkillShow() const { return mSkillInfo->ZeroSkillShow >= 1 && Times < 1; }

// Kinds

constexpr int kFired = 2;   // skill_type

static bool IsFiredFrom(const StdSkill& skill, ESkillSourceType source) {
  return skill.Skill_Source == source && skill.skill_type == kFired;
}
// Two ranges count as common: types below ST_CommonSkill, and those from ST_MissileViceSkill
// upwards, that one included. A type's place in the enumeration therefore decides the answer, here
// and in IsCommonSkillNew.
bool SkillBase::IsCommonSkill() const { return SkillType() < ST_CommonSkill || SkillType() >= ST_MissileViceSkill; }
bool SkillBase::IsCommonSkillNew() const { return SkillType() < ST_CommonSkill; }
bool SkillBase::IsPlayerSkill() const { return IsFiredFrom(*mSkillInfo, ESkillSource_Skill); }
bool SkillBase::IsShipEquipSkill() const { return IsFiredFrom(*mSkillInfo, ESkillSource_Warship); }
bool SkillBase::IsSpecialDevicesSkill() const { return IsFiredFrom(*mSkillInfo, ESkillSource_Device); }
bool SkillBase::IsAllRoundGodSkill() const {
  return IsFiredFrom(*mSkillInfo, ESkillSource_Commander) && SkillType() == ST_AllRoundGod;
}
bool SkillBase::IsPetSkill() const { return Skill_Source() == ESkillSource_Pet; }
bool SkillBase::IsArenaItemSkill() const { return SkillType() == ST_ArenaItemSkill; }
bool SkillBase::IsCommonderSkill() const { return Skill_Source() == ESkillSource_Commander; }
bool SkillBase::IsCommonderTwoSkill() const {
  return IsCommonderSkill() && (SkillType() == ST_DallowmereBSkill || SkillType() == ST_MadoxSonSkill);
}
bool SkillBase::IsAngerSkill() const { return Skill_Source() == ESkillSource_Anger; }
bool SkillBase::IsHangMuJi() const { return Id() == SkillId::TorpedoPlanes || Id() == SkillId::Bombers; }
bool SkillBase::bIsNotShowSkill() const {
  const int type = SkillType();
  return type == ST_ChangeABSkill || type == ST_SurpriseAttackSingleSkill_1 || type == ST_SelectOneFromMultipleSkill;
}

// Silence

bool SkillBase::IsBroken() const {
  // This test must stay first: OtherBorken follows mOwner without looking. NoSilence shields a
  // skill from the owner's own broken state, but not from the flags that OtherBorken reads;
  // kAlwaysFires overrides both.
  if (!mOwner || mOwner->NetFlagEnable(kAlwaysFires)) return false;
  return (mOwner->IsBroken() && mSkillInfo->NoSilence != 1) || OtherBorken();
}
bool SkillBase::OtherBorken() const {
  static constexpr struct {
    int source, immune, silenced;   // the last two: flags of the owner
  } kSilences[] = {{ESkillSource_Skill, kSkillsNeverSilenced, kSkillsSilenced},
                   {ESkillSource_CommanderTrans, kSkillsNeverSilenced, kSkillsSilenced},
                   {ESkillSource_Commander, kCommandersNeverSilenced, kCommandersSilenced},
                   {ESkillSource_Device, kDevicesNeverSilenced, kDevicesSilenced},
                   {ESkillSource_Warship, kWarshipNeverSilenced, kWarshipSilenced},
                   {ESkillSource_Anger, kRageNeverSilenced, kRageSilenced}};
  for (const auto& [source, immune, silenced] : kSilences) {
    if (source != Skill_Source()) continue;
    // Immunity is asked before silence and ends the search, so it wins when both flags are set,
    // and it also spares the skill the IsFallDown test below. With neither flag set the loop runs
    // out, and IsFallDown decides, as it does for a source that has no row in the table.
    if (mOwner->NetFlagEnable(immune)) return false;
    if (mOwner->NetFlagEnable(silenced)) return true;
  }
  return mOwner->IsFallDown();
}

std::string SkillBase::WhyNot() const {
  if (IsBroken()) return Localise("ID_Battle_SkillSilenced");
  if (!Battle().IsGameStart()) return Localise("ID_Skill_BeforeStart");
  if (Times == 0) return Localise("ID_Skill_NoneLeft");
  if (!IsAngerReady()) return Localise("ID_Skill_RageFills");
  // The longer of the two waits counts. It is rounded up, so 2.1 is shown as 3, and 0 is not shown
  // while something is left to wait for.
  const float left = std::max(SetUpCCD(), Numberator());
  return left > 0 ? Localise("ID_Skill_ReadyIn", int(std::ceil(left))) : WhatIsMissing();
}

// True means that the skill can't be used now. A skill without a ship isn't limited.
bool SkillBase::LimitFire() const {
  enum { kNotDived = 1, kOnlyDived, kOnlyWithAircraft };   // AvailableType
  const auto ship = OwnerShip();
  if (!ship) return false;
  // Both conditions are needed. For a ship that fails IsQianTing, kNotDived therefore never limits
  // the skill and kOnlyDived always does.
  const bool isDived = ship->IsQianTing() && ship->IsShipDivingDown();
  switch (mSkillInfo->AvailableType) {
    case kNotDived: return isDived;
    case kOnlyDived: return !isDived;
    case kOnlyWithAircraft: return !ship->IsCameraAirforceView();
    default: return false;
  }
}
