// What ships of all kinds get when a battle makes them: skills by type, buffs, a wake.
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/skill_ids.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "data/global/matches/arena.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;

// In this order they stand on the skill bar.
static List<int> StartSkills(int type) {
  using namespace SkillId;
  // Ship_Type_Special takes the default set as well; CreateStartSkills adds planes and missiles by
  // what she carries.
  switch (type) {
    case Ship_Type_HangMu: return {TorpedoPlanes, Bombers, MainGuns, SecondaryGuns, Torpedoes};
    case Ship_Type_QianTing: return {Torpedoes, Dive, Mines, MainGuns, SecondaryGuns};
    default: return {MainGuns, SecondaryGuns, Torpedoes, Mines};
  }
}

// Creates the type's own skills first, then those that depend on her armament, and last those from
// the server's list. Her weapons have to be in place beforehand, because mWeapons decides which
// skills are added and the cooldowns go to the weapons' own skills.
void ShipController::CreateStartSkills(const NetPlayerInfo& info) {
  List<int> skills = StartSkills(GetShipType());
  const auto carries = [this](int weaponType) {
    return std::any_of(mWeapons.begin(), mWeapons.end(), [&](auto& one) { return one->WeaponType == weaponType; });
  };
  if (GetShipType() == Ship_Type_Special)
    for (const auto& [weapon, skill] : {std::pair(Ship_Weapon_TorpedoFly, int(SkillId::TorpedoPlanes)),
                                        std::pair(Ship_Weapon_BomberFly, int(SkillId::Bombers)),
                                        std::pair(Ship_Weapon_Missile, int(SkillId::Missiles))})
      if (carries(weapon)) skills.push_back(skill);
  if (!AntiaircraftGuns().empty()) skills.push_back(SkillId::AntiAircraftGuns);
  for (const int id : skills) SkillFactory::CreateSkill(id, *this, IsRemote());
  // Done before CreateSelectSkill, so that what SetLvRkCD gives the later skills isn't cleared
  // again.
  ASkillManager().ClearAllSkillCD();
  // Each weapon's cooldown comes from the server's list. A slot with no weapon, or a weapon with
  // no skill, is passed over.
  for (auto& weapon : info.Warship->Weapons)
    if (const auto actor = GetWeaponBySlot(int(weapon->EquipSlot)))
      if (const auto skill = actor->ASkillManager().GetSkillByIndex(0)) skill->SetCommonCD(float(weapon->cd));
  CreateSelectSkill(info);
}

// Those that the server lists for her: what she was given, pets, items.
void ShipController::CreateSelectSkill(const NetPlayerInfo& info) {
  enum { kPassive = 0, kFired = 2, kSwitch = 3 };   // skill_type
  const bool isRoyale = Datas<Arena>().ArenaBattleMode() == WARSHIP::emBattleType_DiamondBattle;
  for (auto& given : info.Warship->Skills) {
    const auto row = GetMetaData<StdSkill>(given->StdSkillID);
    if (!row) continue;
    // Only these rows become skills here. A passive one is left out unless it comes from a pet or
    // an arena item or is a circle skill; rows from ESkillSource_Pubg count in the royale mode
    // alone, and not when passive.
    const bool isFired = row->skill_type == kFired || row->Skill_Source == ESkillSource_Pet ||
                         row->Skill_Source == ESkillSource_ArenaItem || row->type == ST_CircleSkill ||
                         (row->skill_type == kSwitch && row->type == ST_ControlViceMainBattery) ||
                         (isRoyale && row->Skill_Source == ESkillSource_Pubg && row->skill_type != kPassive);
    const auto skill = isFired ? SkillFactory::CreateSkill(row->id, *this, IsRemote()) : nullptr;
    if (skill) skill->SetLvRkCD(*given);
    // Asked only for the player's own ship, and only once the skill exists.
    if (skill && IsMainActor() && row->skill_type == kFired) AskForSkillState(row->id);
  }
}

// A weapon's buffs sit on the weapon, and count on the ship.
void ShipController::CreateBuffList(const NetPlayerInfo& info) {
  const bool isOwn = IsMainActor();
  // Sends a local message for each buff, and stays silent for ships other than the player's own.
  const auto tell = [&](const TBuffInfo& buff) {
    if (isOwn) GameManager::HandleMessage(MsgType_Arena, MsgCmd_PlayerAttackHitBufferInfo, std::uint32_t(buff.stdid));
  };
  for (auto& buff : info.Warship->buffs) {
    AddBuff(*this, int(buff->id), *buff, buff->pilecount, true, isOwn);
    tell(*buff);
  }
  for (auto& weapon : info.Warship->Weapons) {
    const int slot = int(weapon->EquipSlot);
    const auto actor = GetWeaponBySlot(slot);
    for (auto& buff : weapon->buffs) {
      // With no weapon in the slot the buff reaches neither weapon nor ship.
      if (!actor) continue;
      const int id = int(buff->id);
      AddBuff(*actor, id, *buff, buff->pilecount, isOwn, false);
      AddWeaponBuffLayer(slot, id);
      // The ship's copy has the slot in its id, so the same buff on two weapons stays apart: buff
      // 205 in slot 3 becomes 205003. Slots have to stay below 1000 for this to hold.
      AddBuff(*this, id * 1000 + slot, *buff, buff->pilecount, false, isOwn);
      tell(*buff);
    }
  }
}

// What ships carry keeps its layers; the hull takes hers.
void ShipController::SetHullLayer(int layer) {
  GameUtil::SetLayer(GetTransform(), layer, {LAYER_PLAYER_ADDTION, LAYER_PLAYER_ADDTION_COLLISION, LAYER_AIRFORCE});
}

// Needs the body and its mesh, which give the wake its size. Called again, it fits the same wake
// anew and doesn't add a second.
void ShipController::AddWake() {
  mShipWave = &GetActorBody()->GetOrAdd<Wake>();
  mShipWave->length = GetBodySize();
  mShipWave->width = MeshComponent()->GetBodyWidth();
}
