// A ship that the client itself puts to sea and damages: nobody else knows of her. The lesson for newcomers has some.
#pragma once
#include "battle/ships/RemoteShipController.h"

class AIShipController : public RemoteShipController {
 public:
  AIShipController(const Ref<NetPlayerInfo>& player, Row<StdWarship> ship);
  static inline Notification<AIShipController&> onStruck;   // she may be sunk now

  int spared = 0;                              // hit points that hits leave her
  using RemoteShipController::ShowShipOnMap;   // else nobody sees her
  void FireAt(glm::vec3 place);                // one salvo of all main guns
  void Sail(float heading, float speed);       // degrees, units a second
  void OnBeHited(Weak<ActorController> hitter) override;
  void OnDie() override;
  void OnRevive(bool init, int reLiveType) override;

 private:
  void OnShell() { Suffer(1600); }
  void OnTorpedo() { Suffer(8000); }
  void Suffer(int damage);
  Weak<ActorController> mHitter;   // of a hit that isn't counted yet: what it was comes right after it
};
