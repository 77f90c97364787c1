// Reads the server's fight properties, and keeps ranges and hit points within their bounds.
#include "battle/ships/ShipPlayer.h"

#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "core/lookups/ship_names.h"
#include "tables/StdAntiGunPosition.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipAction.h"

ShipPlayer::ShipPlayer(ShipController& ship, Row<StdWarship> row) : ShipData(row), mController(&ship) {
  if (!row) return;
  AniAction = GetMetaData<StdWarshipAction>(row->id, false);
  AntiGunPosition = GetMetaData<StdAntiGunPosition>(row->id, false);
  mShipBodyGrade = row->body_grade, mStopAccFactor = row->stop_speed;
  mRotateDccMoveFactor = row->turn_speed, mWaterHeight = row->water_height;
}

int ShipPlayer::ShipType() const { return ShipData ? ShipData->type : 0; }

std::string ShipPlayer::GetShipTypeStr(int type) {
  static const Dict<int, const char*> names{
      {1, "ID_Xun"},           {2, "ID_Qu"},         {3, "ID_Zhan"},       {4, "ID_Hang"},
      {5, "ID_Qian"},          {6, "ID_Special_2"},  {50, "ID_Tower_Top"}, {51, "ID_Tower_Middle"},
      {52, "ID_Tower_Bottom"}, {53, "ID_Transport"}, {54, "ID_Transport"}};
  const char* const* name = names.TryGet(type);
  return name ? Localise(*name) : "";
}

int ShipPlayer::CurHp() { return mCurHp = std::min(mCurHp, MaxHp()); }
void ShipPlayer::SetCurHp(int hp) { mLastHp = std::exchange(mCurHp, std::max(hp, 0)); }

float ShipPlayer::MoveSpeed() const {
  const bool isDived = ShipType() == Ship_Type_QianTing && mController->IsShipDivingDown();
  return isDived ? mShipMoveSpeed * mDivingMoveSpeedFactor : mShipMoveSpeed;
}

void ShipPlayer::SetCurFiringRange(float range) {
  const float most = mController->HaveMissileWeapon() ? mMissileFiringMaxRange : MaxFiringRange();
  mCurFiringRange = range < mMinFiringRange ? mMinFiringRange : std::min(range, most);
}
float ShipPlayer::AntiaircraftGunRoateUp() const { return AntiGunPosition ? -AntiGunPosition->CameraOpen_Up : -15; }
float ShipPlayer::AntiaircraftGunRoateDown() const { return AntiGunPosition ? -AntiGunPosition->CameraOpen_Down : 15; }

// The range of what the player sees through; the ship's own, too, where no server has told it.
static float Sight(ShipController& ship, float own, float aircraft, float fighters) {
  const auto player = dynamic_cast<PlayerShipController*>(&ship);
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
  return Sight(*mController, mUnderDetectionRange, AirforceUnderDetextionRange(), 0);
}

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
  shield.mShieldType = type;
  return shield;
}
List<ShipShieldData> ShipPlayer::GetShieldDatas() const {
  List<ShipShieldData> shields;
  for (auto& [type, shield] : mShipShields) shields.push_back(shield);
  return shields;
}
bool ShipPlayer::HasShield() const {
  for (auto& [type, shield] : mShipShields)
    if (std::min(shield.mCurValue, shield.mMaxValue) > 0) return true;
  return false;
}
int ShipPlayer::GetShipShieldMaxValue(int type) const {
  const ShipShieldData* shield = mShipShields.TryGet(type);
  return shield ? shield->mMaxValue : 0;
}
int ShipPlayer::GetShipShieldCurValue(int type) const {
  const ShipShieldData* shield = mShipShields.TryGet(type);
  return shield ? std::min(shield->mCurValue, shield->mMaxValue) : 0;
}

struct ShipStats {
  using P = ShipPlayer;
  static constexpr PropRow<P> kAll[] = {
      {8, 1000, &P::mDivingMoveSpeedFactor},
      {5, 1, &P::mMaxMoveSpeed},
      {1, 1, &P::mMaxHp},
      {6, 1000, &P::mMoveAccFactor},
      {10, 1000, &P::mRotateAccFactor},
      {17, 100, &P::mFiringTargetRange},
      {44, 100, &P::mBatteryFiringTargetRange},
      {29, 100, &P::mBatteryRotateSpeed},
      {20, 1000, &P::mShipDivingTime},
      {5, 100, &P::mShipMoveSpeed},
      {9, 100, &P::mShipRotateSpeed},
      {19, 100, &P::mDetectionRange},
      {11, 100, &P::mShareDetectionRange},
      {12, 100, &P::mUnderDetectionRange},
      {179, 100, &P::mUnderTorpedDectionRange},
      {26, 100, &P::mTorpedoRange},
      {142, 1, &P::mArmourStrength},
      {10008, 20, &P::mSeaBlockadeSkillRadii},
      {9859, 100, &P::mFighterDetectionRange},
      {9795, 100, &P::mIgnoreSmokeRange},
      {160, 100, &P::mAirforceAddDetectionRange},
      {27, 100, &P::mAntiAircraftGunMaxRange},
      {9695, 100, &P::mMissileFiringMaxRange},
      {9696, 100, &P::mMissileFiringMinRange},
      {9697, 100, &P::mMissileRotateSpeed},
      {32, 1000, &P::mViceGunCD},
  };
  static constexpr PropRow<P> kGuns[] = {{24, 100, &P::mMaxFiringRange}, {25, 100, &P::mMaxViceFiringRange}};
  static constexpr PropRow<P> kMoreSight[] = {{165, 100, &P::mAirforceAddUnderDetextionRange}};
  static constexpr PropRow<P> kAircraft[] = {{36, 1000, &P::mBomber_CD},
                                             {41, 1000, &P::mBomber_RepairCD},
                                             {35, 1000, &P::mTBF_CD},
                                             {40, 1000, &P::mTBF_RepairCD}};
};

void ShipPlayer::UpdatePropertys(const FightProps& props) {
  for (auto& [id, value] : props) mPlayerCachedPropetys[id] = value;
  ReadProps<ShipPlayer>(props, ShipStats::kAll, *this);
  if (props.Contains(160)) ReadProps<ShipPlayer>(props, ShipStats::kMoreSight, *this);
  if (ShipType() != Ship_Type_QianTing) ReadProps<ShipPlayer>(props, ShipStats::kGuns, *this);
  if (mController->HaveAirforce()) ReadProps<ShipPlayer>(props, ShipStats::kAircraft, *this);
  UpdateWeapons(props);
}

// Reload times of a whole kind of weapons, and how much faster their shells fly.
void ShipPlayer::UpdateWeapons(const FightProps& props) {
  struct Kind {
    int weapon, reload, speed = 0, own = 0;   // EShipWeaponSlotType, ids of properties; own: that they read themselves
  };
  constexpr Kind kinds[] = {{Ship_Weapon_MainWeapon, 30, 47},   {Ship_Weapon_ViceWeapon, 32, 55},
                            {Ship_Weapon_Torpedo, 31, 50, 149}, {Ship_Weapon_TorpedoFly, 35, 0, 40},
                            {Ship_Weapon_BomberFly, 36, 0, 41}, {Ship_Weapon_WaterBomb, 39, 0, 78},
                            {Ship_Weapon_Missile, 9794}};
  for (const Kind& kind : kinds) {
    const auto reload = ReadProp(props, kind.reload, 1000), speed = ReadProp(props, kind.speed, 100);
    for (auto& weapon : mController->GetAllWeapons()) {
      if (weapon->WeaponType != kind.weapon) continue;
      const auto skill = weapon->ASkillManager().GetSkillByIndex(0);
      if (reload && skill) skill->UpdateCD(*reload, true);
      if (const auto battery = weapon.As<ShipBattery>(); battery && speed) battery->BulletAddSpeed = *speed;
      if (const int* value = props.TryGet(kind.own)) weapon->UpdateNetPropertys({{kind.own, *value}});
    }
  }
  if (const auto speed = ReadProp(props, 55, 100))
    for (auto& gun : mController->ViceBatterys()) gun->BulletAddSpeed = *speed;
  if (const auto deep = ReadProp(props, 195, 1)) mController->SetDeepDivingDown(*deep > 0);
}
