// A decoy: the likeness of a ship that one of her skills lets go. She sails straight on until something is in her way,
// and draws fire. Every client sails her; only her owner's tells the server of her end.
#pragma once
#include "battle/ships/ShipController.h"

class ConfuseShipController : public ShipController {
 public:
  ConfuseShipController(const Ref<NetPlayerInfo>& Player, Row<StdWarship> Ship) { CreatePlayer(Player, Ship); }
  void Init(Weak<ShipController> owner, Weak<SceneObject> obj, const std::string& resPath) override;
  bool IsConfuseActor() const override { return true; }
  bool IsRemote() const override { return true; }
  bool IsTeam() const override;
  bool IsPlayerConfuseActor() const;               // the player's own ship let her go
  void OnDie() override {}                         // she is taken away at once
  void ShipDivingDown(bool remoteCall) override;   // at once, too
  float GetShipMoveSpeed() const override { return MoveSpeed; }
  glm::vec3 GetFireTargetPos(bool withRandom) const override;
  glm::vec3 GetMaxFireTargetPos() const override { return GetFireTargetPos(false); }

  // What ran from one point to the other strikes her. An enemy's torpedo ends her and itself: the server hears of both.
  bool IsStruck(glm::vec3 from, glm::vec3 to) const;
  static bool StrikeWithTorpedo(glm::vec3 from, glm::vec3 to, const ShipController& shooter, int torpedo);

  float MoveSpeed = 0;   // units a second
  std::uint32_t BornSkillId = 0;

 protected:
  void OnUpdate() override;
  void OnLateUpdate() override;

 private:
  bool CanMove1() const;
  void UpdateVisible();
  float mUpdateVisbleTime = 0;
};
