// A ship's fighters. While the player holds their button they dive and strafe whatever lies ahead; between dives they
// climb again. Against other aircraft they fire when the server says so.
#pragma once
#include "battle/aircraft/AirGuns.h"
#include "battle/aircraft/ShipAirforceManager.h"

class FighterController : public PlayerAirForceController {
 public:
  explicit FighterController(ShipAirforceManager& group) : PlayerAirForceController(group, Fighter) {}
  bool IsCDReady() const override;
  void UpdateNetPropertys(const FightProps& props) override;
  void DoServerFire(Weak<ActorController> target) override { mGuns.FireAt(*this, target, HearsGuns()); }
  float FighterBulletSpeed = 100;   // units a second
  float RelodeCD = 10;              // seconds

 private:
  bool HearsGuns() const;
  AirGuns mGuns;
};

class FighterManager : public ShipAirforceManager {
 public:
  FighterManager(ShipController& ship, SceneObject& deck, bool remote);
  void SetAirforceState(EAirforceState state) override;   // the server hears of each
  void InitSkillControlId(int skill) { mSkillControlId = skill; }
  void DoServerFire(Weak<ActorController> target) override { mGuns.FireAt(*this, target, true); }

 protected:
  Ref<PlayerAirForceController> NewPlane() override;
  float NextHeight(float height, glm::vec3 home, float seconds) override;
  void ShowMark() override;
  void AnnounceTakeOff(const List<std::uint32_t>& slots) override;

 private:
  int mSkillControlId = 0;
  AirGuns mGuns;
};
