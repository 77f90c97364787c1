// What bursts from an aircraft that has flown into a ship: small torpedoes, which nobody escapes by diving.
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/TorpedoBullet.h"
#include "battle/ships/ShipController.h"

namespace {
class ZSXJBullet : public TorpedoBullet {
 protected:
  bool FliesThrough(const ActorController&, glm::vec3) const override { return false; }
  void Report(const List<Weak<ActorController>>& struck) override {   // a miss, too
    if (struck.empty() && !bRemote)
      SendAttackOK({});
    else
      TorpedoBullet::Report(struck);
  }
};
}   // namespace

const BulletKind kKamikazeTorpedo{BT_ZSXIBullet, &NewBullet<ZSXJBullet>};
