// Measures them anew in each frame: notices come and go.
#include "battle/hud/hud_places.h"

#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "ui/framework/lookup.h"

constexpr float kKeysGap = 0.5f;   // seconds; only the player moves them

HudPlaces& HudPlaces::Around(const SceneObject& part) { return part.Parent()->GetOrAdd<HudPlaces>(); }

void HudPlaces::Awake() {
  const auto find = [this](Nodes& nodes, std::initializer_list<const char*> names) {
    for (const char* name : names) nodes.push_back(GetUIGameObject(Object(), name));
  };
  find(mPanels, {"Chart", "Score", "LineUp", "TimerBG", "DieFlagTimeGrid", "FlagTime", "BattleModeHoldProgress",
                 "Kills", "MobleInfo", "RankButton", "SettingButton", "ChatButton"});
  find(mPanels, {"VictoryBG", "SkillNews", "WarningGrid", "HitResults/Wounds", "HitResults/Notices", "HitResults/Hits",
                 "PVPInfoGrid", "GuideTaskGrid", "NoticeBuffer", "KillShowInfo", "InfoContent", "Star2",
                 "UIjisha/Weizhi", "Relive"});
  find(mPanels, {"ChatBar", "ChatPanel", "QuickVoice", "Watch/MyTeamGrid", "Watch/EnemeyTeamGrid"});
  find(mSights, {"CamViewCollimation", "CamZoomLineCollimation/Middle", "CollimationUI/Distance"});
  find(mInstruments, {"SmallMap/Speed", "QIanTingDiveTime", "Hull"});
  for (const char* corner : {"MainBattleButtons/RightAnchor", "MainBattleButtons/LeftAnchor",
                             "MainBattleButtons/BottomAnchor", "JoyStick/LeftAnchor"})
    for (auto& key : GetUIGameObject(Object(), corner)->Children()) mKeys.push_back(key.get());
}

void HudPlaces::AddPanels(const SceneObject& screen) {
  for (auto& panel : screen.Children()) mPanels.push_back(panel.get());
}

void HudPlaces::Update() {
  const glm::vec2 corner = gScreenSize / 2.f;
  const Bounds beyondUpperEdge{-corner.x, corner.y, corner.x, corner.y * 3, false};
  mPanelPlaces = PlacesOf(mPanels), mSightPlaces = PlacesOf(mSights);
  mPanelPlaces.push_back(beyondUpperEdge);
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = kKeysGap, mKeyPlaces = PlacesOf(mKeys), mInstrumentPlaces = PlacesOf(mInstruments);
  mKeyPlaces.insert(mKeyPlaces.end(), mInstrumentPlaces.begin(), mInstrumentPlaces.end());
}

List<Bounds> HudPlaces::PlacesOf(const Nodes& nodes) const {
  List<Bounds> places;
  for (const auto& node : nodes) {
    if (!node || !node->IsActiveInHierarchy()) continue;
    if (const Bounds place = BoundsOf(*node, Object()); !place.isEmpty) places.push_back(place);
  }
  return places;
}
