// The one ship on show: at the quay behind the lobby's screens, and wherever else a screen shows a warship in 3D.
// Screens take turns with it: each calls NewDepotShipController when it comes up.
#pragma once
#include "battle/ships/ShipController.h"
#include "battle/ships/Swell.h"
#include "engine/scene/routine.h"

class AWarship;
class DepotCameraFollow;
class SeaMine;
class ShipAirforceManager;

// On the model: how the camera sees this ship.
class CameraFollowParameter : public Component {
 public:
  float Distance = 1;        // the base of all distances
  float CamOffset = 0.25f;   // height of the point that the camera turns round
  float WaterHeight = 0;
  bool TestAotoMove = false;   // the camera goes round by itself,
  float TestAotoSpeed = 20;    // degrees a second
};

class DepotShipController : public ShipController {
 public:
  // The ship that is there stays when it is the same one. None for none. NotGet: the player doesn't own her, so she
  // carries the weapons that she came with (once there are weapons).
  static Weak<DepotShipController> NewDepotShipController(const Ref<AWarship>& warship, bool notGet = false);
  // Tries on a painting that may bring another model with it; hers stays as it is without. None unless one is on show.
  static Weak<DepotShipController> PaintingToNewShipController(const Ref<AWarship>& warship, int painting,
                                                               bool notGet = false);
  bool IsPaintingPreview = false;                              // made by that
  static Weak<DepotShipController> GetDepotShipController();   // none once her scene has ended
  static void DestoryDepotShipController();

  DepotShipController(const Ref<AWarship>& shipMD, const std::string& modelRes);
  ~DepotShipController() override;
  void Init(Weak<ShipController> owner, Weak<SceneObject> obj, const std::string& resPath) override;
  void SetRotation(glm::vec3 locRot) override;   // of her own node
  void OnLateUpdate() override;
  bool IsTeam() const override { return true; }

  const Ref<AWarship>& Warship() const { return mAWarship; }
  CameraFollowParameter& CamParameter() const { return *mCamParameter; }
  DepotCameraFollow& GetCameraFollow() const { return *mCameraFollow; }
  static SceneObject& GetCamTarget();   // the scene's "CamTarget", which the camera turns round

  // Where the camera looks while paint is chosen.
  static SceneObject& CamPaintTarget();
  void SetPaintFlagTarget();
  void SetPaintDecalTarget();   // her bow
  void SetPaintTarget();        // the whole ship again

  void SetGuildBossTarget(bool isShown);   // far out at sea

  // The ship of the casting event, while there is one (CastingShip.h)
  bool GoEnterWater = false;                        // the lobby's button shows her
  void SetSuperCastingTarget(bool isShown);         // the camera goes round her
  void SetSuperCastingEffectTarget(bool isShown);   // it flies to her launch

  void OutlineShipWeapon(Weak<SceneObject> weaponObj);   // comes close to a weapon and marks it; none: ends that
  void SetWaveParticleActive(bool bShow);                // the foam round her hull

  // Demonstrations: her weapons turn, and fire a projectile of StdBullet. Angles are local; Reset: as they stood.
  void SetBatteryAngle(glm::vec3 angle, bool reset);
  void SetTorpedAngle(glm::vec3 angle, bool reset);
  void SetViceBatteryAngle(glm::vec3 angle, bool reset);
  void DoFire(int id, int weaponType);   // EShipWeaponSlotType; guns that point abeam

  virtual void CreatePainting(const Ref<AWarship>& shipMD);   // what she wears
  void TryOn(const StdPainting& paint);   // with the picture that it first had; ships at sea wear a renewed one
  void ClearPainting();
  void RefleshPainting();

 protected:
  static Weak<DepotShipController> Show(std::unique_ptr<DepotShipController> ship);   // in place of the one before
  Row<StdWeapon> MainGun() const override;
  virtual float Heading() const { return -19; }   // degrees
  virtual void ShowWaves();
  void Dress(const Ref<AWarship>& warship, const List<std::uint32_t>& paints);
  void ShowAgain(const Ref<AWarship>& warship);
  void FollowWornPaints();   // of the chosen ship

 private:
  void UpdateOutline();
  void FollowQuality();
  void MoorAtTarget();
  void ArmForShow();   // when it is first asked for
  void Turn(const List<Ref<ShipBattery>>& weapons, std::initializer_list<int> sides, glm::vec3 angles, bool back);
  void FireGuns(Row<StdBullet> bullet, const List<Ref<ShipBattery>>& guns, bool withFlash);
  void LaunchTorpedoes(Row<StdBullet> bullet);
  Routine LayMine(Row<StdBullet> bullet);
  Routine AttackByAir(Row<StdBullet> bullet);
  Routine FilmTorpedo(Weak<SceneObject> torpedo, glm::vec3 way);
  void EndFilm();
  Weak<SceneObject> DropTorpedoes(Row<StdBullet> bullet, ShipAirforceManager& group);   // the last of them

  static inline std::unique_ptr<DepotShipController> sCurDepotShipController;
  Ref<AWarship> mAWarship;
  std::unique_ptr<DepotCameraFollow> mCameraFollow;
  Weak<CameraFollowParameter> mCamParameter;
  Weak<SeaMine> mMine;   // that is shown
  Swell mSwell;
  Attached mWaveParticle1, mWaveParticle2;
  bool mIsPlain = false;    // without either, and without smoke
  bool mIsFilmed = false;   // her planes' attack, until another screen shows her
  Weak<SceneObject> mOutline, mOutlined;
  Dict<std::string, glm::vec3> mAnglesBefore;   // of turned weapons, by their mounts
};
