// What a ship can do in battle at the moment: hit points, speeds, ranges. The server's fight properties set most of it.
// Ranges and speeds are units of the scene, and units a second.
#pragma once
#include "battle/control/ActorController.h"
#include "data/tables/meta_data.h"

class NetPlayerInfo;
struct StdAntiGunPosition;
struct StdWarship;
struct StdWarshipAction;

struct ShipShieldData {
  int mShieldType = 0, mCurValue = 0, mMaxValue = 0;
};

class ShipPlayer {
 public:
  ShipPlayer(ShipController& ship, Row<StdWarship> row);

  const Row<StdWarship> ShipData;
  Ref<NetPlayerInfo> NetInfo;   // none outside of battles
  Row<StdWarshipAction> AniAction;
  Row<StdAntiGunPosition> AntiGunPosition;
  List<std::uint32_t> Enemy_SignBySkill;   // units that a skill of hers has marked
  List<std::uint32_t> SmokeVisibleList;    // units that smoke doesn't hide from her
  int ShipType() const;
  static std::string GetShipTypeStr(int shipType);

  int MaxHp() const { return int(mMaxHp); }
  void SetMaxHp(int hp) { mMaxHp = float(hp); }
  int CurHp();
  void SetCurHp(int hp);
  int LastHp() const { return mLastHp; }   // before the latest change
  bool BeFound = false;
  bool ChangeMainVice = false;   // secondary guns fire as main guns

  // Sailing. Factors run from 0 to 1 and change by so much a second.
  float MoveSpeed() const;   // less while dived
  float mMoveAccFactor = 0.25f, mRotateAccFactor = 0.25f;
  float mShipMoveSpeed = 7, mShipRotateSpeed = 15;
  float mMaxMoveSpeed = 0;   // as screens show it
  float mDivingMoveSpeedFactor = 1;
  float mCameraRotateSpeed = 2;
  // From her row in the rules
  float mShipBodyGrade = 0;   // how far she heels in a turn
  float mStopAccFactor = 0, mRotateDccMoveFactor = 0, mWaterHeight = 0;

  // Guns
  float MaxFiringRange() const { return mFiringRangeLocked ? mLockedFiringRange : mMaxFiringRange; }
  float CurFiringRange() const { return mCurFiringRange < 0 ? MaxFiringRange() : mCurFiringRange; }
  void SetCurFiringRange(float range);   // within what her guns reach
  void LockFiringRange(float range) {
    mFiringRangeLocked = true;
    mLockedFiringRange = range;
  }
  void UnLockFiringRange() {
    mFiringRangeLocked = false;
    mLockedFiringRange = 0;
  }
  float mMaxFiringRange = 250, mMaxViceFiringRange = 250, mMinFiringRange = 20;
  float mFiringTargetRange = 5, mBatteryFiringTargetRange = 1, mAntiAircraftFiringTargetRange = 3;
  float mBatteryRotateSpeed = 50;   // degrees a second
  float mTorpedoRange = 0;
  bool IsMissileRange() const {   // missiles get to where the player aims
    return CurFiringRange() >= mMissileFiringMinRange && CurFiringRange() <= mMissileFiringMaxRange;
  }
  float mMissileRotateSpeed = 50, mMissileFiringMaxRange = 500, mMissileFiringMinRange = 400;
  float mAntiAircraftGunMinRange = 20, mAntiAircraftGunMaxRange = 350, mCurAntiAircraftGunRange = 200;
  float mAntiAircraftGunRotateSpeed = 50, mAntiAircraftGunCameraRotateSpeed = 2;
  float AntiaircraftGunRoateUp() const, AntiaircraftGunRoateDown() const;   // degrees

  // Sight. While the player sees through aircraft or a torpedo that he steers, their ranges count.
  float DetectionRange() const, UnderWaterDetectionRange() const;
  float ShareDetectionRange() const;
  float UnderTorpedDectionRange() const;
  float AirforceDetectionRange() const { return mAirforceDetectionRange + mAirforceAddDetectionRange; }
  float AirforceUnderDetextionRange() const { return mAirforceUnderDetextionRange + mAirforceAddUnderDetextionRange; }
  float mDetectionRange = 150, mSmokeDetectionRange = 50, mUnderDetectionRange = 100, mUnderTorpedDectionRange = 100;
  float mShareDetectionRange = 120, mFighterDetectionRange = 0, mIgnoreSmokeRange = 0;
  float mAirforceDetectionRange = 250, mAirforceUnderDetextionRange = 100;
  float mAirforceAddDetectionRange = 0, mAirforceAddUnderDetextionRange = 0;
  float mShipDivingTime = 20, mSeaBlockadeSkillRadii = 0;   // as the server sends it
  float SeaBlockadeSkillRadii() const { return mSeaBlockadeSkillRadii / 5; }

  // For display
  float mViceGunCD = 0, mTBF_CD = 0, mTBF_RepairCD = 0, mBomber_CD = 0, mBomber_RepairCD = 0, mArmourStrength = 0;

  // Shields by type, and armour
  List<ShipShieldData> GetShieldDatas() const;
  void SetShipShieldMaxValue(int type, int MaxValue) { Shield(type).mMaxValue = MaxValue; }
  void SetShipShieldCurValue(int type, int CurValue) { Shield(type).mCurValue = CurValue; }
  int GetShipShieldMaxValue(int type) const;
  int GetShipShieldCurValue(int type) const;   // at most the other
  bool HasShield() const;                      // any that still holds
  std::uint32_t Armor_max = 0, Armor_value = 0;

  void UpdatePropertys(const FightProps& props);
  const FightProps& PlayerCachedPropetys() const { return mPlayerCachedPropetys; }   // all that ever came

 private:
  ShipShieldData& Shield(int type);
  void UpdateWeapons(const FightProps& props);

  Weak<ShipController> mController;
  float mMaxHp = 1;
  int mCurHp = 0, mLastHp = 0;
  bool mFiringRangeLocked = false;
  float mLockedFiringRange = 0, mCurFiringRange = -1;   // below 0: none yet
  Dict<int, ShipShieldData> mShipShields;
  FightProps mPlayerCachedPropetys;
  friend struct ShipStats;
};
