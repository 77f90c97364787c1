// The star maps as a sky that turns under the finger. A touch on a constellation flies there and opens its map; closed,
// its pages come back here.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "ships/stars/StarSky.h"
#include "ships/stars/StarTabs.h"
#include "ui/framework/screen.h"

struct StdStarAtlas;

class StarMapUILogic : public Screen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param) override;   // anything: straight to a map, and from there back to whoever asked
  void HideUI() override;
  void OnClose() override;   // not amid a flight
  void OnSelected(StarTabs::Tab tab);

 private:
  struct Constellation : GUIGridCell {
    Child<Texture> mOutline{this, "Outline"}, mLien{this, "Lien"}, mStar{this, "Star"};
    Child<Label> mName{this, "Name"};
    const StdStarAtlas* map = nullptr;
    float distance = 1;   // 1: where it belongs; towards 0 it comes closer
  };
  void ShowSky();
  bool IsInView(const Constellation& one) const;   // ahead, as the rules have it
  void OnDrag(SceneObject&, glm::vec2 by);
  void OnTap();
  Constellation* ConstellationAt(glm::vec2 point) const;
  Routine StartPlayAnimation();
  void EndAnimation();
  Routine FlyTo(Constellation& target);
  bool CameraRotateToLookAt(const Constellation& target);   // true: it does
  void ShowGuide();

  Slot<StarTabs> mTabs{this, "TypeGrid"};
  Child<StarSky> mSkybox{this, "Skybox"};
  Node m3dImage{this, "3dImage"}, mTemplate{this, "member"}, mSwipeGuide{this, "SwipeGuide"},
      mTapGuide{this, "TapGuide"};
  Click mHideButton{this, "HideButton", &StarMapUILogic::OnClose};
  List<std::unique_ptr<Constellation>> mConstellations;
  Constellation* mTarget = nullptr;   // of a flight
  SkyView mView;
  std::optional<Routine> mMoving;
  bool mIsQuick = false, mIsGuide = false, mHasMusic = false;
};
