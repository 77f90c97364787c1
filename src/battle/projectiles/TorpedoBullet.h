// A torpedo: runs straight and just below the surface until it strikes something or its range is over.
#pragma once
#include "battle/projectiles/BulletBase.h"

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
  bool StrikesDived() const override { return true; }
  std::string ImpactEffect() const override;
  void DestroyBullet() override;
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
