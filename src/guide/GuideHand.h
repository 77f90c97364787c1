// The hand over everything, and its frame of light, which move from one target to the next. The rest of the screen may
// turn dark. It catches no touches. What it shows is said by a GuideFinger.
#pragma once
#include "guide/GuideFinger.h"
#include "ui/framework/singletons.h"

class GuideHand : public MonoSingleton<GuideHand> {
 public:
  static constexpr bool IsNotDestroy = true;   // touches are limited only while it is there
  static bool IsAbove(const Bounds& target);   // it comes from there

  GuideHand();
  ~GuideHand() override;
  void Awake() override;
  void Update() override;

 private:
  std::optional<Bounds> Wanted() const;
  void Place(const Bounds& frame);

  GuideFinger::Aim mAim;
  Weak<SceneObject> mHand;
  Weak<class Spotlight> mLight;
};
