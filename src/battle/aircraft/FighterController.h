// A fighter. It shoots at aircraft on the server's order.
#pragma once
#include "battle/aircraft/GroupPlane.h"

struct StdBullet;

class FighterController : public GroupPlane {
 public:
  using GroupPlane::GroupPlane;
  void Init(Weak<ShipController> Owner, Weak<SceneObject> Obj, const std::string& ResPath) override;
  void UpdateNetPropertys(const FightProps& Props) override;
  const List<Weak<SceneObject>>& GetFirePos() const { return mFirePos; }
  void DoServerFire(Weak<ActorController> Target) override;   // tracers, sounds and a hit; the server counts

 protected:
  void OnUpdate() override;

 private:
  List<Weak<SceneObject>> mFirePos;
  Row<StdBullet> mBullet;
  Attached mTracers;
  float mFireSeconds = 0;   // that the tracers stay
};
