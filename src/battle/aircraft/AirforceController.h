// An aircraft: what all kinds share. It belongs to a ship; the server alone decides about its hit points and its end.
#pragma once
#include "art/planes.h"
#include "battle/aircraft/air_types.h"
#include "battle/control/ActorController.h"
#include "battle/ships/AutoRotater.h"
#include "engine/world/model.h"

struct StdWeapon;

// On the model's root: finds its named parts, and adds what shells and aiming rays feel. Far away it shows a simpler
// one.
class AirForceMeshVisualComponent : public ActorVisualComponent {
 public:
  static constexpr const char *PLANE_BODY = "PlaneBody", *PLANE_COLLIDER = "PlaneCollision", *PLANE_CAMERA = "CamPos",
                              *PLANE_FIRE_POS = "FirePos";
  void Init(ActorController& controller) override;
  Weak<SceneObject> GetCachedAireForceBody() const { return mBody; }
  Weak<SceneObject> GetCachedLookAt() const;
  Weak<SceneObject> GetCachedCollision() const;
  Weak<SceneObject> GetCachedFirePos(int index) const;   // none past the last
  int GetFirePosCount() const { return int(mFirePoses.size()); }
  bool IsVisible() const { return !mMeshRender || mMeshRender->IsEnabled(); }
  void ActiveAimedCollider(bool active);   // on deck it would be in the way of who aims at the ship
  void Paint(const view::PlanePaint& paint);
  void Update() override;   // its propeller turns

 private:
  void CreateCollider();
  void UpdateLod();
  Weak<SceneObject> mBody, mAimCollider, mLodBody;
  std::optional<AutoRotater> mRotater;
  Weak<ModelRenderer> mMeshRender;
  List<Weak<SceneObject>> mFirePoses;
};

// With all parts that are looked for
std::unique_ptr<SceneObject> NewPlaneModel(const std::string& name, const view::PlanePaint& paint = {});

class AirforceController : public ActorController {
 public:
  void Init(Weak<ShipController> owner, Weak<SceneObject> obj, const std::string& resPath) override;
  void DestroyController() override;
  int GetFireLayer() const override;
  bool IsAirforce() const override { return true; }
  virtual EAirforceType GetAirforceType() const { return TorpedoAirforce; }
  Weak<SceneObject> GetTransform() const override { return mModel; }
  Weak<AirForceMeshVisualComponent> MeshComponent() const { return mMeshComponent; }
  bool IsVisible() const override { return mMeshComponent && mMeshComponent->IsVisible(); }
  void SetAirforceVisible(bool visible);
  bool IsAimedAt() const;   // it is another's, and the player is at his guns against aircraft:
  void Magnify();           // it looks larger to him. In each frame

  // Hit points
  float CurHp() const { return mCurHP; }
  float MaxHp() const { return mMaxHP; }
  float HpAmount() const { return mCurHP / std::max(mMaxHP, 0.1f); }   // 0 to 1
  virtual void UpdateHP(float NewHp) { mCurHP = NewHp; }

  // Its weapons, as skills read them: units of the scene, degrees, units a second
  Row<StdWeapon> stdWeapon;
  virtual void InitAirforceStdWeapon(Row<StdWeapon> Weapon) { stdWeapon = Weapon; }
  float TorpedoSpeed = 10;
  float TorpedoAngle = 2.5f, TorpedoReverseAngle = -2.5f;   // spread of a group; in the other formation
  float TorpedoMaxRadius = 200;
  float BombSpeed = 15, BombRange = 50;
  float EllipseRangeMin = 0, EllipseRangeMax = 0;   // over which bombs spread, across and along

  virtual bool IsCDReady() const { return false; }   // it may take off
  float ReliveTime() const { return mReliveTime; }   // seconds until there is a new one
  float ReliveCD = 10;                               // that it takes
  virtual glm::vec3 GetFireTargetPos() const { return glm::vec3(0); }

 protected:
  void StartDieDrop(glm::vec3 direction);   // shot down: it falls,
  void DieDropUpdate();                     // and turns, in each frame
  float mMaxHP = 1000, mCurHP = 1000;
  float mReliveTime = 0;

 private:
  Weak<SceneObject> mModel;
  Weak<AirForceMeshVisualComponent> mMeshComponent;
  glm::vec3 mDropDirection{0}, mDropFrom{0}, mDropTo{0};   // angles
  float mDropTime = 0, mDropSpeed = 0;
};
