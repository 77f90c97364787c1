// An aircraft that flies in a group of a carrier: on deck, on its way out, at its place round the group's anchor, shot
// down. Its group moves the anchor; places are x to the right of it, z ahead of it.
#pragma once
#include "battle/aircraft/AirforceController.h"
#include "battle/projectiles/Attached.h"

class AirGroup;

class GroupPlane : public AirforceController {
 public:
  GroupPlane(AirGroup& Group, EAirforceType Type) : mGroup(&Group), mAirforceType(Type) {}
  void Init(Weak<ShipController> Owner, Weak<SceneObject> Obj, const std::string& ResPath) override;
  EAirforceType GetAirforceType() const override { return mAirforceType; }
  bool IsMainActor() const override;
  bool IsTeam() const override;
  bool IsDie() const override { return bDie || bFlyDirty || mCurHP <= 0; }
  bool IsReady() const override { return bIsFlying && !bFlyDirty && AirforceController::IsReady(); }
  bool IsFlying() const override { return bIsFlying; }
  bool IsFlyDirty() const { return bFlyDirty; }   // lost in this flight: it stays away until its group has landed
  bool IsCDReady() const override;                // may take off
  glm::vec3 GetFireDirection() const override;
  Weak<SceneObject> GetAirforceTarget() const { return mAnchor; }   // none: it isn't with its group
  void SetVisible(bool Visible, bool FadeOut) override;             // only on deck

  virtual void StartFly(Weak<SceneObject> Anchor, glm::vec3 Slot, float Delay);
  virtual void EndFly(glm::vec3 Place);   // on deck again
  // Straight into the air, for who comes late
  void SetAirforcePosition(Weak<SceneObject> Anchor, glm::vec3 Place, glm::vec3 Slot);
  virtual void SetLocalPosition(glm::vec3 Slot, float /*Delay*/, int /*ChangeType*/, bool /*Reset*/) { mChangeLocPos = Slot; }
  void UpdateFlyOffset(glm::vec2 Offset) { mFlyOffset = Offset; }   // how the group is steered: it banks

  // Lost planes come back after a while; the server says when.
  float ReliveTime() const { return mReliveTime; }   // seconds that are left
  float ReliveCD = 10, RelodeCD = 10;
  void OwnerShipReliveResetReliveCD() { mReliveTime = ReliveCD; }

  void OnDie() override;
  void OnRevive(bool Init, int ReLiveType) override;

 protected:
  void OnUpdate() override;
  void OnLateUpdate() override;
  virtual void Follow(float seconds);          // the anchor
  virtual void Fall() { DieDropUpdate(); }
  virtual void Sunk() {}                       // it has fallen into the sea
  AirGroup& Group() const { return *mGroup; }
  void FlyTo(glm::vec3 place, float seconds);
  glm::vec3 SlotPlace(glm::vec3 ahead) const;

  glm::vec3 mLocPos{0}, mChangeLocPos{0};   // its place now; where it moves to
  glm::vec2 mFlyOffset{0};
  float mRandomValue = 1;                   // how eager it is; drawn at each take-off
  bool bFlyDirty = false;

 private:
  void LeaveDeck();
  void Vanish();
  const Weak<AirGroup> mGroup;
  const EAirforceType mAirforceType;
  Weak<SceneObject> mAnchor;
  glm::vec3 mDeckPlace{0};
  float mDelayTime = 0, mReliveTime = 0;
  bool bIsFlying = false, bIsOnDeck = true;
  bool bUpdate = true;   // it has neither sunk nor vanished
  Attached mSmoke;
};
