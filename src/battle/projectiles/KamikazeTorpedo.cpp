// What bursts from an aircraft that has flown into a ship: small torpedoes, which nobody escapes by diving.
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/TorpedoBullet.h"

namespace {
class ZSXJBullet : public HETorpedoBullet {
 protected:
  bool FliesThrough(const ActorController&, glm::vec3) const override { return false; }
  bool RunsDeep() const override { return false; }
};
}   // namespace

const BulletKind kKamikazeTorpedo{BT_ZSXIBullet, &NewBullet<ZSXJBullet>};
