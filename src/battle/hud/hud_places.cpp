// Measures them anew in each frame: notices come and go.
#include "battle/hud/hud_places.h"

#include "engine/scene/clock.h"
#include "ui/framework/lookup.h"

constexpr float kKeysGap = 0.5f;   // seconds; only the player moves them

HudPlaces& HudPlaces::Around(const SceneObject& part) { return part.Parent()->GetOrAdd<HudPlaces>(); }

void HudPlaces::Awake() {
  static constexpr const char* panels[] = {"Chart",
                                           "Score",
                                           "MobleInfo",
                                           "Kills",
                                           "RankButton",
                                           "SettingButton",
                                           "ChatButton",
                                           "LineUp",
                                           "TimerBG",
                                           "DieFlagTimeGrid",
                                           "FlagTime",
                                           "NoticeBuffer",
                                           "ChatBar",
                                           "ChatPanel",
                                           "VictoryBG",
                                           "QuickVoice",
                                           "PVPInfoGrid",
                                           "GuideTaskGrid",
                                           "KillShowInfo",
                                           "InfoContent",
                                           "Star2",
                                           "UIjisha/Weizhi",
                                           "Relive",
                                           "BattleModeHoldProgress",
                                           "Watch/MyTeamGrid",
                                           "Watch/EnemeyTeamGrid"};
  const SceneObject& screen = Object();
  for (const char* name : panels) mPanels.push_back(GetUIGameObject(screen, name));
  for (const char* name : {"CamViewCollimation", "CamZoomLineCollimation/Middle", "CollimationUI/Distance"})
    mSights.push_back(GetUIGameObject(screen, name));
  for (const char* corner : {"MainBattleButtons/RightAnchor", "MainBattleButtons/LeftAnchor", "JoyStick/LeftAnchor"})
    for (auto& key : GetUIGameObject(screen, corner)->Children()) mKeys.push_back(key.get());
}

void HudPlaces::Update() {
  mPanelPlaces = PlacesOf(mPanels), mSightPlaces = PlacesOf(mSights);
  mUpdateTime -= gClock.delta;
  if (mUpdateTime < 0) mUpdateTime = kKeysGap, mKeyPlaces = PlacesOf(mKeys);
}

List<Bounds> HudPlaces::PlacesOf(const Nodes& nodes) const {
  List<Bounds> places;
  for (const auto& node : nodes) {
    if (!node || !node->IsActiveInHierarchy()) continue;
    if (const Bounds place = BoundsOf(*node, Object()); !place.isEmpty) places.push_back(place);
  }
  return places;
}
