// A torpedo: runs straight and just below the surface until it strikes something or its range is over.
#pragma once
#include "battle/projectiles/BulletBase.h"

void ShowSide(SceneObject& icon, const ShipController& owner);   // the arrow over a torpedo takes its colour

class TorpedoBullet : public BulletBase {
 public:
  static inline Notification<> onDeleteGuideStep;   // a guide waits for the first hit
  bool WidthCheck = false;                          // strikes what it passes closely, too

  void Init(Row<StdBullet> bullet, SceneObject& gameObj) override;
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void UpdateBullet() override;
  void RemoteAttackOK(glm::vec3 blombPos) override;

 protected:
  std::uint32_t FireLayer() const override;   // also torpedoes that are steered
  bool FliesThrough(const ActorController& actor, glm::vec3 place) const override;
  bool StrikesAll() const override { return true; }
  bool EndsInSea() const override { return false; }
  bool NeedsSpeed() const override { return true; }
  bool Bursts() const override { return true; }   // also where its run is over
  void DestroyBullet() override;
  bool PassesBelow(const ActorController& actor, glm::vec3 place) const;   // or through a ghost
  virtual bool RunsDeep() const;                                           // also at dived submarines
  virtual bool EndsInFields() const;                                       // where skills let torpedoes burst early
  virtual float SeenFrom(const ShipController& viewer) const;              // units
  virtual bool Warns() const { return bEnableAudio; }                      // the first of a salvo speaks for all
  bool IsHidden() const { return mOffsetObj && !mOffsetObj->IsActive(); }
  float mHaste = 1;   // above 1: makes up for the time that the news of it took

 private:
  bool UpdateFire(glm::vec3 from, glm::vec3 to);
  bool PassesEnds(const ShipController& submarine, glm::vec3 place) const;
  void UpdateVisible(glm::vec3 place);
  void WarnOf(glm::vec3 place, ShipController& viewer);
  Weak<SceneObject> mOffsetObj, mIcon;   // its body; the arrow over it
  float mUpdateTime = 0;                 // until the next look at who sees it
  bool bNotifyEffect = true;             // nobody has been warned yet
};

// A skill's. Nothing hides it but its distance, it passes steered torpedoes, each one warns, and whoever fired it tells
// of its end, whatever it has struck.
class HETorpedoBullet : public TorpedoBullet {
 public:
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;

 protected:
  std::uint32_t FireLayer() const override { return BulletBase::FireLayer(); }
  bool FliesThrough(const ActorController& actor, glm::vec3 place) const override { return PassesBelow(actor, place); }
  bool EndsInFields() const override { return false; }
  float SeenFrom(const ShipController& viewer) const override;
  bool Warns() const override { return true; }
  std::string ImpactEffect() const override { return IsHidden() ? "" : TorpedoBullet::ImpactEffect(); }
  void Report(const List<Weak<ActorController>>& struck) override;
};
