// The skill of one weapon on a ship: a turret, a torpedo tube, the secondary guns of a slot. It reloads by a clock of
// its own, which stands still while the weapon is silenced.
#pragma once
#include "battle/skills/SkillBase.h"

namespace PROTO_ARENA_LOGIC {
struct ShellInfo;
struct TSM_ATTACK;
}

class WeaponSkill : public SkillBase {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  void UpdateSkill() override;
  bool CanTrigger() const override;
  bool OnTriggerSkill(bool all) override;
  void ResetSkill() override;

  void ReplaySalvo(const PROTO_ARENA_LOGIC::TSM_ATTACK& msg) override;

  float Numberator() const override { return mNumerator; }
  float Denominator() const override { return mDenominatorCack; }
  float NumeratorPercent() const override;
  void UpdateCD(float seconds, bool isWeapon) override;
  void SetNumerator(float Seconds) override { mNumerator = std::max(mNumerator - Seconds, 0.f); }
  void SetCommonCD(float Milliseconds) override {
    mNumerator = Milliseconds / 1000;
    Restart();
  }
  void ClearSkillCD() override {
    mNumerator = 0;
    Restart();
  }
  void StartReload();

  void SetReplaceBulletInfo(Row<StdBullet> Bullet) override { mReplaceBullet = Bullet; }
  Row<StdBullet> GetReplaceBulletInfo() const override { return mReplaceBullet; }
  std::string GetBulletUIEffect() const override { return mBulletUIEffect; }

 protected:
  virtual void LoadSpecial() {}   // looks which special shells the server has loaded
  virtual void OnFire() = 0;
  virtual void Replay(const List<Ref<PROTO_ARENA_LOGIC::ShellInfo>>& shells) = 0;
  void SetBulletUIEffect(const std::string& effect) { mBulletUIEffect = effect; }
  void SendFire(List<Ref<PROTO_ARENA_LOGIC::ShellInfo>> shells) const;
  float mRemoteTime = 0;   // when another client fired what is replayed

 private:
  float mNumerator = 0, mDenominator = 0;   // seconds left; that the next reload takes,
  float mDenominatorCack = 0;               // and this one
  Row<StdBullet> mReplaceBullet;
  std::string mBulletUIEffect;
};
