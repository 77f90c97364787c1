// Salvos of torpedoes. They run only when the server has told everyone, those who fired them too.
#pragma once
#include "battle/skills/WeaponSkill.h"
#include "engine/scene/scene_object.h"

class ShipTorpedo;

class TorpedoSkill : public WeaponSkill {
 public:
  void Init(Row<StdSkill> info, ActorController& owner, int count) override;
  bool IsReady() const override;
  int GetCompValue() const override;
  Row<StdBullet> GetReplaceSkinBatteryBulletInfo() const override;

 protected:
  void LoadSpecial() override;
  void OnFire() override;
  void Replay(const List<Ref<PROTO_ARENA_LOGIC::ShellInfo>>& shells) override;

 private:
  ShipTorpedo& Tubes() const;
  List<glm::vec3> Starts(glm::vec3 ahead) const;   // one for each torpedo
  void Launch(const PROTO_ARENA_LOGIC::ShellInfo& shell, float heading, bool isFirst);
  bool mLeaks = false;   // those that leak were loaded when it last looked
};
