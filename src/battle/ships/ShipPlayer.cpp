// Reads the server's fight properties, and keeps ranges and hit points within their bounds.
#include "battle/ships/ShipPlayer.h"

#include <cmath>

#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/ships/tower_types.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "core/lookups/ship_names.h"
#include "data/tables/property_ids.h"
#include "tables/StdAntiGunPosition.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipAction.h"

// Holds one ship's battle values: defaults first, then fields from her row in the rules, then
// whatever the server's messages overwrite. UpdatePropertys runs a message through the tables of
// ShipStats into plain fields and hands weapon values on to the controller's weapons. Several
// getters adjust the stored numbers when asked, by dive state, by the camera in use or by the
// current maximum. Without a row the lookups here are skipped, her type reads as 0 and the
// defaults stand.
ShipPlayer::ShipPlayer(ShipController& ship, Row<StdWarship> row) : ShipData(row), mController(&ship) {
  if (!row) return;
  AniAction = FindMetaData<StdWarshipAction>(row->id);
  AntiGunPosition = FindMetaData<StdAntiGunPosition>(row->id);
  mShipBodyGrade = row->body_grade;
  mStopAccFactor = row->stop_speed;
  mRotateDccMoveFactor = row->turn_speed;
  mWaterHeight = row->water_height;
}

int ShipPlayer::ShipType() const { return ShipData ? ShipData->type : 0; }

std::string ShipPlayer::GetShipTypeStr(int type) {
  static const Dict<int, const char*> names{
      {Ship_Type_XunYangJian, "ID_Xun"}, {Ship_Type_QuZhuJian, "ID_Qu"},    {Ship_Type_ZhanLieJian, "ID_Zhan"},
      {Ship_Type_HangMu, "ID_Hang"},     {Ship_Type_QianTing, "ID_Qian"},   {Ship_Type_Special, "ID_Special_2"},
      {kUpperTower, "ID_Tower_Top"},     {kMainTower, "ID_Tower_Middle"},   {kLowerTower, "ID_Tower_Bottom"},
      {kFirstTransport, "ID_Transport"}, {kSecondTransport, "ID_Transport"}};
  // A type that isn't listed gives an empty text.
  const char* const* name = names.TryGet(type);
  return name ? Localise(*name) : "";
}

// The cap is written back, so a read can lower the stored value for good: with 900 stored and a
// maximum of 800 it becomes 800, and stays so if the maximum rises again. The maximum starts at 1,
// so it has to be set before the first read.
int ShipPlayer::CurHp() { return mCurHp = std::min(mCurHp, MaxHp()); }
// Only the lower bound is applied here; CurHp applies the upper one. Setting the same value twice
// makes LastHp equal to it, so the difference then reads as no change.
void ShipPlayer::SetCurHp(int hp) { mLastHp = std::exchange(mCurHp, std::max(hp, 0)); }

// The factor counts for submarines alone: at speed 7 and factor 0.5 a dived one makes 3.5.
float ShipPlayer::MoveSpeed() const {
  const bool isDived = ShipType() == Ship_Type_QianTing && mController->IsShipDivingDown();
  return isDived ? mShipMoveSpeed * mDivingMoveSpeedFactor : mShipMoveSpeed;
}

// With the defaults 20 and 250, a wish for 10 gives 20 and one for 300 gives 250. The lower bound
// is tested first and wins if the two ever cross. With missiles the upper bound is their own
// range, and a locked firing range doesn't count.
void ShipPlayer::SetCurFiringRange(float range) {
  const float most = mController->HaveMissileWeapon() ? mMissileFiringMaxRange : MaxFiringRange();
  mCurFiringRange = range < mMinFiringRange ? mMinFiringRange : std::min(range, most);
}
// Upwards is negative here and downwards positive; without a row both limits are 15 degrees.
float ShipPlayer::AntiaircraftGunRoateUp() const { return AntiGunPosition ? -AntiGunPosition->CameraOpen_Up : -15; }
float ShipPlayer::AntiaircraftGunRoateDown() const {   // rules write it with a minus or without
  return AntiGunPosition ? std::abs(AntiGunPosition->CameraOpen_Down) : 15;
}

// The range of what the player sees through; the ship's own, too, where no server has told it.
static float Sight(ShipController& ship, float own, float aircraft, float fighters) {
  const auto player = dynamic_cast<PlayerShipController*>(&ship);
  // The first camera that matches decides, fighters before aircraft before the torpedo. Ships that
  // aren't a PlayerShipController get 0, and 0 means that the ship's own range is used.
  const float away = !player                                ? 0
                     : player->IsCameraLookAtFighter()      ? fighters
                     : player->IsCameraAirforceView()       ? aircraft
                     : player->IsCameraOpenSkyTorpedoView() ? SteeredTorpedo::Of(*player).Sight
                                                            : 0;
  return away > 0 ? away : own;
}
float ShipPlayer::DetectionRange() const {
  return Sight(*mController, mDetectionRange, AirforceDetectionRange(), mFighterDetectionRange);
}
float ShipPlayer::UnderWaterDetectionRange() const {
  // The 0 for fighters makes the view through a fighter fall back on the ship's own underwater
  // range.
  return Sight(*mController, mUnderDetectionRange, AirforceUnderDetextionRange(), 0);
}

// Narrower than Sight: the cameras of fighters and steered torpedoes change nothing for the two
// getters below, and an aircraft range of 0 is returned as it is.
static bool SeesThroughAircraft(const ShipController& ship) {
  return ship.IsMainActor() && ship.IsCameraAirforceView();
}
float ShipPlayer::ShareDetectionRange() const {
  return SeesThroughAircraft(*mController) ? AirforceDetectionRange() : mShareDetectionRange;
}
float ShipPlayer::UnderTorpedDectionRange() const {
  return SeesThroughAircraft(*mController) ? AirforceUnderDetextionRange() : mUnderTorpedDectionRange;
}

ShipShieldData& ShipPlayer::Shield(int type) {
  ShipShieldData& shield = mShipShields[type];
  // An entry made by the line above starts with type 0, so the type is written each time. Maximum
  // and current value can therefore arrive in either order.
  shield.mShieldType = type;
  return shield;
}
List<ShipShieldData> ShipPlayer::GetShieldDatas() const {
  List<ShipShieldData> shields;
  // These are copies with the raw current value, which may exceed the maximum;
  // GetShipShieldCurValue caps it.
  for (auto& [type, shield] : mShipShields) shields.push_back(shield);
  return shields;
}
bool ShipPlayer::HasShield() const {
  // A shield counts only when both numbers are above 0, so a current value without a maximum
  // doesn't hold yet.
  for (auto& [type, shield] : mShipShields)
    if (std::min(shield.mCurValue, shield.mMaxValue) > 0) return true;
  return false;
}
int ShipPlayer::GetShipShieldMaxValue(int type) const {
  // Looked up with TryGet, so that asking about a type adds no empty shield to the list.
  const ShipShieldData* shield = mShipShields.TryGet(type);
  return shield ? shield->mMaxValue : 0;
}
int ShipPlayer::GetShipShieldCurValue(int type) const {
  const ShipShieldData* shield = mShipShields.TryGet(type);
  return shield ? std::min(shield->mCurValue, shield->mMaxValue) : 0;
}

// Pairs each server property with the field that it fills; a new one usually needs just a row
// here. It is a friend of ShipPlayer because mMaxHp is private. Speed feeds two fields,
// mShipMoveSpeed and, with the extra 1, mMaxMoveSpeed.
struct ShipStats {
  using P = ShipPlayer;
  static constexpr PropRow<P> kAll[] = {
      {AtSea::SubmergedSpeed, &P::mDivingMoveSpeedFactor},
      {{AtSea::Speed, 1}, &P::mMaxMoveSpeed},
      {AtSea::Hull, &P::mMaxHp},
      {AtSea::Acceleration, &P::mMoveAccFactor},
      {AtSea::RudderResponse, &P::mRotateAccFactor},
      {AtSea::GunSpread, &P::mFiringTargetRange},
      {AtSea::SecondarySpread, &P::mBatteryFiringTargetRange},
      {AtSea::TurretTurning, &P::mBatteryRotateSpeed},
      {AtSea::DivingTime, &P::mShipDivingTime},
      {AtSea::Speed, &P::mShipMoveSpeed},
      {AtSea::Turning, &P::mShipRotateSpeed},
      {AtSea::Sight, &P::mDetectionRange},
      {AtSea::SharedSight, &P::mShareDetectionRange},
      {AtSea::UnderwaterSight, &P::mUnderDetectionRange},
      {AtSea::HiddenTorpedoRun, &P::mUnderTorpedDectionRange},
      {AtSea::TorpedoRange, &P::mTorpedoRange},
      {AtSea::Armour, &P::mArmourStrength},
      {AtSea::BlockadeSize, &P::mSeaBlockadeSkillRadii},
      {AtSea::FighterSight, &P::mFighterDetectionRange},
      {AtSea::SightThroughSmoke, &P::mIgnoreSmokeRange},
      {AtSea::MoreAircraftSight, &P::mAirforceAddDetectionRange},
      {AtSea::FlakRange, &P::mAntiAircraftGunMaxRange},
      {AtSea::MissileRange, &P::mMissileFiringMaxRange},
      {AtSea::LeastMissileRange, &P::mMissileFiringMinRange},
      {AtSea::MissileTurning, &P::mMissileRotateSpeed},
      {AtSea::SecondaryReload, &P::mViceGunCD},
  };
  // The tables from here on are read under conditions of their own, which UpdatePropertys tests.
  static constexpr PropRow<P> kGuns[] = {{AtSea::GunRange, &P::mMaxFiringRange},
                                         {AtSea::SecondaryRange, &P::mMaxViceFiringRange}};
  static constexpr PropRow<P> kMoreSight[] = {{AtSea::AircraftUnderwaterSight, &P::mAirforceAddUnderDetextionRange}};
  static constexpr PropRow<P> kAircraft[] = {{AtSea::BomberReload, &P::mBomber_CD},
                                             {AtSea::BomberReturn, &P::mBomber_RepairCD},
                                             {AtSea::TorpedoPlaneReload, &P::mTBF_CD},
                                             {AtSea::TorpedoPlaneReturn, &P::mTBF_RepairCD}};
};

void ShipPlayer::UpdatePropertys(const FightProps& props) {
  // Merged by id: a newer value replaces the older one, and ids that this message lacks keep
  // theirs. The fields below are read from the message alone, not from this store.
  for (auto& [id, value] : props) mPlayerCachedPropetys[id] = value;
  ReadProps<ShipPlayer>(props, ShipStats::kAll, *this);
  // The underwater addition is taken only from a message that also brings MoreAircraftSight.
  if (props.Contains(AtSea::MoreAircraftSight)) ReadProps<ShipPlayer>(props, ShipStats::kMoreSight, *this);
  // A submarine's two gun ranges stay as they were, though the values sent are still in the store
  // above.
  if (ShipType() != Ship_Type_QianTing) ReadProps<ShipPlayer>(props, ShipStats::kGuns, *this);
  if (mController->HaveAirforce()) ReadProps<ShipPlayer>(props, ShipStats::kAircraft, *this);
  UpdateWeapons(props);
}

// Reload times of a whole kind of weapons, and how much faster their shells fly.
void ShipPlayer::UpdateWeapons(const FightProps& props) {
  struct Kind {
    int weapon;                           // EShipWeaponSlotType
    SeaProperty reload, speed{}, own{};   // own: that they read themselves
  };
  // Braces left empty mean that the kind has no such property. Depth charges, for example, have a
  // reload and a range that they read themselves, but no shell speed.
  constexpr Kind kinds[] = {{Ship_Weapon_MainWeapon, AtSea::GunReload, AtSea::ShellSpeed},
                            {Ship_Weapon_ViceWeapon, AtSea::SecondaryReload, AtSea::SecondaryShellSpeed},
                            {Ship_Weapon_Torpedo, AtSea::TorpedoReload, AtSea::TorpedoSpeed, AtSea::TorpedoAngle},
                            {Ship_Weapon_TorpedoFly, AtSea::TorpedoPlaneReload, {}, AtSea::TorpedoPlaneReturn},
                            {Ship_Weapon_BomberFly, AtSea::BomberReload, {}, AtSea::BomberReturn},
                            {Ship_Weapon_WaterBomb, AtSea::DepthChargeReload, {}, AtSea::DepthChargeRange},
                            {Ship_Weapon_Missile, AtSea::MissileReload}};
  for (const Kind& kind : kinds) {
    const auto reload = ReadProp(props, kind.reload), speed = ReadProp(props, kind.speed);
    for (auto& weapon : mController->GetAllWeapons()) {
      if (weapon->WeaponType != kind.weapon) continue;
      // The reload belongs to the weapon's first skill; a weapon without one is passed over.
      const auto skill = weapon->ASkillManager().GetSkillByIndex(0);
      if (reload && skill) skill->UpdateCD(*reload, true);
      if (const auto battery = weapon.As<ShipBattery>(); battery && speed) battery->BulletAddSpeed = *speed;
      // The bare number goes on under its own id, and the weapon reads it for itself.
      if (const int* value = props.TryGet(kind.own)) weapon->UpdateNetPropertys({{kind.own, *value}});
    }
  }
  // Guns in the controller's own list of secondary guns get the speed here. It is assigned, not
  // added, so a gun that the loop has already reached ends with the same value.
  if (const auto speed = ReadProp(props, AtSea::SecondaryShellSpeed))
    for (auto& gun : mController->ViceBatterys()) gun->BulletAddSpeed = *speed;
  // A message without this property leaves the dive state alone, while one that brings 0 ends the
  // deep dive.
  if (const auto deep = ReadProp(props, AtSea::IsDeepDown)) mController->SetDeepDivingDown(*deep > 0);
}
