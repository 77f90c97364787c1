// One building of the bay: its model, and what one sees there of its works.
#pragma once
#include "battle/projectiles/Attached.h"

class BuildingController : public Tracked {
 public:
  BuildingController(SceneObject& navalPort, int buildId, std::uint32_t level, std::uint32_t skinId);
  ~BuildingController() override;
  void ResetBuildingModel(std::uint32_t level, std::uint32_t skinId);   // 0: no skin

  // Each may be told again and again.
  void SetIsLevelUp(bool isOn);
  void SetIsScienceUp(bool isOn);
  void SetIsProducing(bool isOn);
  void SetIsHarvest(bool isOn);
  void PlayBeginUpEffect() { Puff("port_dust"); }
  void PlayEndUpEffect() { Puff("port_raised"); }

  int BuildingId() const { return mBuildingId; }
  bool IsLevelUp() const { return mIsLevelUp; }
  glm::vec3 GetPosition() const;   // where it stands, in the world
  glm::vec3 Front() const { return mRoot ? mRoot->rotation * glm::vec3(0, 0, 1) : glm::vec3(0); }   // towards the water
  Weak<SceneObject> GetBodyTransform() const { return mBody; }   // what a finger hits; none: it has no model

 private:
  bool CanBuildingProduce() const;
  void Puff(const std::string& effect);

  const int mBuildingId;
  std::uint32_t mLevel = 0, mSkin = 0;
  bool mIsLevelUp = false;
  Weak<SceneObject> mRoot, mBody, mGuard;   // mGuard: the scaffold
  Attached mHammer, mTechnology, mGear, mHarvest, mSkinEffect;
};
