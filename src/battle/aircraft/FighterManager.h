// A ship's fighters. The fighter skill leads them: it changes their state, and each change is told to the server.
#pragma once
#include "battle/aircraft/AirGroup.h"
#include "battle/aircraft/FighterController.h"

class SkillBase;
namespace PROTO_ARENA_LOGIC {
struct TWarplane;
}

class FighterManager : public AirGroup {
 public:
  FighterManager(ShipController& Ship, Weak<SceneObject> AirforcePos, bool Remote);
  bool IsFighter() const override { return true; }
  int GetFireLayer() const override;
  Weak<FighterController> CreateFighter(Weak<SceneObject> PlaneObject, const std::string& ResPath);
  Weak<FighterController> GetFighter(int Slot) const;
  List<Weak<SkillBase>> GetFighterSkills() const;                             // of each fighter
  void InitSkillControlId(std::uint32_t Skill) { mSkillControlId = Skill; }   // that leads them

  void RemoteSendToServerAirforceTakeOff(std::uint32_t Skill) { TakeOffRequest(Skill); }
  void InitAirforceHP(const List<Ref<PROTO_ARENA_LOGIC::TWarplane>>& Warplanes);
  void TriggerAirforceAgain(glm::vec3 Place, glm::vec3 TargetPosition, EAirforceState State);
  void AirforceGoBackToShip(Callback Landed, bool Attach) override;
  void SetAirforceState(EAirforceState State) override;

  void DoServerFire(Weak<ActorController> Target) override;   // tracers and sound; the server counts
  void PlayFireSound(const std::string& Sound);

 protected:
  void Deployed() override;
  void Landed() override;
  void Climb(glm::vec3& place, float seconds, float height) override;   // they dive to attack
  void Flown(float seconds) override;

 private:
  std::uint32_t mSkillControlId = 0;
  float mFigterCollimationDir, mFighterDownSpeed, mFighterStartFireHight;   // pitch of their aim; pace and end of a dive
  Row<StdBullet> mBullet;
  Attached mTracers;
};
