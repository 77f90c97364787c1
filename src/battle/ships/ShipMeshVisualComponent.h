// On the root of a ship's model: finds its named parts, measures the hull, and adds the points that code steers by.
// Units are those of the scene. Parts that a model may lack are none then.
#pragma once
#include "battle/control/ActorController.h"
#include "engine/world/model.h"

struct StdAntiGunPosition;
struct StdWarship;

class ShipMeshVisualComponent : public ActorVisualComponent {
 public:
  // Names that models keep to. Those that end in "Pos" or "pole" are followed by a number.
  static constexpr const char *SHIP_HEAD = "ShipHead", *SHIP_BODY = "ShipBody", *SHIP_BODY_LOD1 = "ShipBody_lod1",
                              *SHIP_BODY_LOD2 = "ShipBody_lod2", *SHIP_COLLIDER = "ShipCollision",
                              *SHIP_SUB_COLLIDER = "SubmarineParts", *SHIP_TARGET = "CamPos", *SHIP_DECAL = "Decal",
                              *SHIP_FLAG_PEX = "Flagpole", *SHIP_AIR_FORCE_POS = "AirPos", *SHIP_BATTERY_PEX = "Cannon",
                              *SHIP_BATTERY_GUAN_PEX = "Guan", *SHIP_FIRE_POS_PEX = "FirePos",
                              *SHIP_SMOKE_PARTICLE_POS_PEX = "SmokeParticlePos", *SHIP_FRONTEFF = "fronteff",
                              *SHIP_CENTER2 = "center_2", *SHIP_BEHINDEFF = "behindeff";

  void Init(ActorController& controller) override;

  // The hull, its middle at the waterline, and points there
  Weak<SceneObject> GetCachedShipBody() const { return mShipBody; }
  Weak<SceneObject> GetCachedShipCenter() const { return mCachedShipCenter; }
  Weak<SceneObject> GetRayCaster(int index) const;   // 0, 1: a third of the beam to either side of the centre; 2: there
  Weak<SceneObject> GetCachedWaterBombPos() const { return Part("_WaterBomb_"); }
  Weak<SceneObject> GetCachedWave(int type) const;        // 0: centre, 1: bow, 2: middle, 3: stern
  Weak<SceneObject> GetDeckParticlePos(int type) const;   // the same on deck
  Weak<SceneObject> GetCachedDecal() const { return Part(SHIP_DECAL); }
  Weak<SceneObject> GetCachedMeshCollider() const { return mCollision; }
  Weak<SceneObject> GetSubmarineMeshCollider() const { return mSubmarineParts; }
  List<Weak<SceneObject>> GetAirforcePoses() const { return PartsNamed(SHIP_AIR_FORCE_POS); }
  List<Weak<SceneObject>> GetCachedShipFlagPoses() const { return PartsNamed(SHIP_FLAG_PEX); }
  List<Weak<SceneObject>> GetSmokeParticlePoses() const { return PartsNamed(SHIP_SMOKE_PARTICLE_POS_PEX); }

  // Two heads stand over the hull's middle: the camera goes round with the one, the guns with the other.
  virtual Weak<SceneObject> GetCachedShipHead() const { return mShipHead; }
  Weak<SceneObject> GetCachedAimedShipHead() const { return mShipHead; }
  virtual Weak<SceneObject> GetCamRotateShipHead() const { return mShipHead; }
  Weak<SceneObject> GetCachedLookAt() const { return mLookAt; }   // what the camera looks at
  Weak<SceneObject> GetCacheAntiAircraftGun(Row<StdAntiGunPosition> pos);
  Weak<SceneObject> GetCacheAntiAircraftGunAimed(Row<StdAntiGunPosition> pos);

  float GetBodySize() const { return mSize.z; }
  float GetBodyWidth() const { return mSize.x; }
  float GetBodyHeight() const { return mSize.y; }
  float ScaledShipSize() const { return mSize.z; }
  glm::vec3 ShipConllisionSize() const { return mShipCollisionSize; }   // scale of the part that shells hit

  virtual bool IsVisible() const { return mbVisible; }
  void SetBodyVisible(bool visible);
  void ActiveAimedCollider(bool active);   // the strip that aiming rays feel; it lies along her hull
  void ActiveBodyCollider(bool active);

 protected:
  virtual void RebuildShip() {}
  virtual bool IsMainPlayer() const { return false; }
  Weak<SceneObject> Part(std::string_view name) const;
  List<Weak<SceneObject>> PartsNamed(std::string_view begin) const;   // shown ones
  Weak<SceneObject> mShipHead, mLookAt;

 private:
  void MeasureHull();
  void ReadRules(const StdWarship& ship);
  void AddAimedCollider(Row<StdWarship> ship, glm::vec3 center, glm::vec3 size);
  Weak<SceneObject> NewGunPoint(Row<StdAntiGunPosition> row, const char* name, SceneObject& head);

  Weak<SceneObject> mShipBody, mCachedShipCenter, mCollision, mSubmarineParts, mAimedColliderLine;
  Weak<SceneObject> mAntiAircraftGun, mAntiAircraftGunAimed;
  Weak<ModelRenderer> mBodyRenderer;
  glm::vec3 mSize{0};   // beam, height with the same again below, length
  glm::vec3 mShipCollisionSize{1.2f, 1.5f, 1.05f};
  bool mbVisible = true;
};

// The player's own ship: the camera turns a head of its own, and nobody aims at her here.
class PlayerShipVisualComponent : public ShipMeshVisualComponent {
 public:
  Weak<SceneObject> GetCachedShipHead() const override { return mCameraHead; }
  Weak<SceneObject> GetCamRotateShipHead() const override { return mCameraHead; }
  Weak<SceneObject> GetCachedLookAt1() const { return Part(SHIP_TARGET); }
  Weak<SceneObject> GetCachedLookAtBody() const { return mLookAtBody; }   // turns with the hull
  bool IsVisible() const override { return true; }

 protected:
  void RebuildShip() override;
  bool IsMainPlayer() const override { return true; }

 private:
  Weak<SceneObject> mCameraHead, mLookAtBody;
};

// A ship that others steer: who watches her turns a copy of her head.
class RemoteShipMeshVisualComponent : public ShipMeshVisualComponent {
 public:
  Weak<SceneObject> GetCamRotateShipHead() const override { return mRemoteTmpShipHead; }

 protected:
  void RebuildShip() override;

 private:
  Weak<SceneObject> mRemoteTmpShipHead;
};
