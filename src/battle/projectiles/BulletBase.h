// A projectile in flight. Every client flies it and tests what it strikes. Whoever fired reports the hit, and so does a
// player whose own ship is struck; the server alone takes hit points.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/scene/scene_object.h"

class ActorController;
class AudioSource;
class ShipController;
struct StdBullet;
namespace PROTO_ARENA_LOGIC {
struct TargetInfo;
}

enum HitType {
  HitType_None,     // its run was over, or the server ended it
  HitType_Ground,   // the sea, or what can't be hit at the moment
  HitType_Bunker,   // land
  HitType_Actor,
};

class BulletBase : public Tracked {
 public:
  BulletBase();
  ~BulletBase() override;
  virtual void Init(Row<StdBullet> bullet, SceneObject& gameObj);   // once
  void Spawn(int guiId);                                            // ready to be fired; below 0: draws a new number
  // Where it begins, and where it is aimed. What else a shot needs is set before.
  virtual void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget);
  virtual void UpdateBullet() = 0;                         // in each frame
  virtual void RemoteAttackOK(glm::vec3 /*BlombPos*/) {}   // the server has ended its flight
  void Destroy();                                          // back into its pool, without a trace

  static std::uint32_t NewBulletGUID();
  int GetBulletGUID() const { return mBulletGuid; }   // the same on every client
  Row<StdBullet> BulletInfo() const { return mBInfo; }
  bool IsAlive() const { return bAlive; }
  Weak<SceneObject> GetGameObject() const { return mGameObj; }

  // Of each shot: what is set between Spawn and Fire
  int mSlotID = 0;                  // of the weapon
  int mSkillId = 0;                 // of a skill that hears of the hit
  bool bRemote = false;             // another client fired it
  bool bEnableAudio = true;         // of a salvo, one
  float mRemoteTime = 0;            // when that client did, by this one's clock
  float mMaxRadius = kUsualReach;   // how far it runs, for those that stop by themselves

 protected:
  static constexpr float kUsualReach = 200;   // units
  struct HitEnity {
    HitType mHitType = HitType_None;
    Weak<ActorController> mController;
    glm::vec3 mHitPos{0};
  };
  // Notes what lies on the line. Its own ship and whom it flies through don't count.
  bool Strikes(glm::vec3 from, glm::vec3 to);
  virtual bool FliesThrough(const ActorController& /*actor*/, glm::vec3 /*place*/) const { return false; }
  virtual std::uint32_t FireLayer() const;            // a mask: what it can strike
  virtual bool StrikesAll() const { return false; }   // also who has dived, and others that can't be hit at the moment
  virtual bool EndsInSea() const { return true; }
  virtual bool NeedsSpeed() const { return false; }   // without any, somebody has reckoned wrongly: that is told
  virtual bool Bursts() const { return mHitEnity.mHitType != HitType_None; }   // at its end

  void MoveTo(glm::vec3 place);                // its nose ahead
  void PlayFireSounds(bool whistles = true);   // the shot, and the sound of its flight
  virtual void DestroyBullet();                // shows, sounds and reports what it struck; then it is gone
  virtual void Report(const List<Weak<ActorController>>& struck);   // that this client answers for; may be none
  virtual std::string ImpactEffect() const;                         // by what it struck
  PROTO_ARENA_LOGIC::TargetInfo TargetOf(const ActorController& struck) const;
  void SendAttackOK(List<Ref<PROTO_ARENA_LOGIC::TargetInfo>> targets, bool isAircraft = false) const;

  Weak<ShipController> mOwner;
  glm::vec3 mPos{0}, mDir{0}, mFireTarget{0};   // where it began, its way from there, and where it was aimed
  float mBulletSpeed = 1;                       // units a second
  HitEnity mHitEnity;

 private:
  void PlayImpactSound() const;
  Row<StdBullet> mBInfo;
  Weak<SceneObject> mGameObj;
  Weak<AudioSource> mFlyAudio;
  int mBulletGuid = 0;
  bool bAlive = false;
};

bool IsInPlayerView(glm::vec3 place);   // near enough to the ship that the player sees with
bool IsVisableInCamera(glm::vec3 place);
// Guns and splashes have three sizes: for destroyers, battleships and all others.
const std::string& BySize(const ShipController& ship, const std::string& usual, const std::string& light,
                          const std::string& heavy);
