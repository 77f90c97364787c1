// Measures them anew in each frame: notices come and go.
#include "battle/hud/hud_places.h"

#include "battle/control/angles.h"
#include "battle/hud/room.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "ui/framework/lookup.h"

// Collects the screen's nodes in groups once, then measures those that are visible, so that
// floating things can ask which places are taken. What floats is registered by kind and forgotten
// in the next Update, so each kind has to register again in every frame, and earlier kinds before
// later ones ask. Arrows get their place and are registered in one call.
constexpr float kKeysGap = 0.5f;   // seconds; only the player moves them

// Parts with the same parent share one instance; the first to ask creates it.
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
  find(mPanels, {"ChatBar", "ChatPanel", "QuickVoice", "Watch/MyTeam", "Watch/MyTeamGrid", "Watch/EnemyTeam",
                 "Watch/EnemeyTeamGrid"});
  find(mSights, {"CamViewCollimation", "CamZoomLineCollimation/Middle", "CollimationUI/Distance"});
  find(mInstruments, {"SmallMap/Speed", "QIanTingDiveTime", "Hull"});
  // The keys are the children that these corners have now; one added to a corner later isn't
  // measured.
  for (const char* corner : {"MainBattleButtons/RightAnchor", "MainBattleButtons/LeftAnchor",
                             "MainBattleButtons/BottomAnchor", "JoyStick/LeftAnchor"})
    for (auto& key : GetUIGameObject(Object(), corner)->Children()) mKeys.push_back(key.get());
}

void HudPlaces::AddPanels(const SceneObject& screen) {
  for (auto& panel : screen.Children()) mPanels.push_back(panel.get());
}

void HudPlaces::Update() {
  const glm::vec2 corner = gScreenSize / 2.f;
  // A strip above the screen counts as a panel, so nothing is placed past the upper edge: on 1280
  // by 720 it reaches from 360 up to 1080.
  const Bounds beyondUpperEdge{-corner.x, corner.y, corner.x, corner.y * 3, false};
  mPanelPlaces = PlacesOf(mPanels);
  mSightPlaces = PlacesOf(mSights);
  // Added after the measuring, which replaces the whole list.
  mPanelPlaces.push_back(beyondUpperEdge);
  for (List<Bounds>& places : mFloating) places.clear();
  mUpdateTime -= gClock.delta;
  if (mUpdateTime >= 0) return;
  mUpdateTime = kKeysGap;
  mKeyPlaces = PlacesOf(mKeys);
  mInstrumentPlaces = PlacesOf(mInstruments);
  mKeyPlaces.insert(mKeyPlaces.end(), mInstrumentPlaces.begin(), mInstrumentPlaces.end());
}

List<Bounds> HudPlaces::TakenFor(Floating kind) const {
  List<Bounds> taken = mSightPlaces;
  taken.insert(taken.end(), mKeyPlaces.begin(), mKeyPlaces.end());
  // Only kinds before this one count: Flags keep clear of ShipBars, while ShipBars see no other
  // kind.
  for (int i = 0; i < int(kind); ++i) taken.insert(taken.end(), mFloating[i].begin(), mFloating[i].end());
  return taken;
}

float HudPlaces::PartForArrow(Floating kind, glm::vec2 middle, glm::vec2 rim, float size, float was) {
  constexpr float kLeast = 0.4f, kStep = 0.05f;
  List<Bounds> taken = TakenFor(kind);
  taken.insert(taken.end(), mPanelPlaces.begin(), mPanelPlaces.end());
  // The rim is an offset from the middle, so 0.5 puts the arrow's square halfway out.
  const auto placeAt = [&](float part) {
    const glm::vec2 low = middle + rim * part - size / 2, high = low + size;
    return Bounds{low.x, low.y, high.x, high.y, false};
  };
  const auto isFree = [&](float part) {
    return std::ranges::none_of(taken, [&, arrow = placeAt(part)](auto& place) { return Overlap(place, arrow); });
  };
  // Tries the rim first, then 0.95, 0.9 and so on inwards.
  float part = 1;
  while (part > kLeast && !isFree(part)) part -= kStep;
  // Without room the arrow isn't registered either, so it takes no place from later kinds.
  if (part <= kLeast) return 0;
  // Glides towards the new place as long as the spot on the way is free; if it isn't, the arrow
  // goes straight to the end.
  const float onWay = Ease(was, part, gClock.delta * 8);
  if (isFree(onWay)) part = onWay;
  mFloating[int(kind)].push_back(placeAt(part));
  return part;
}

List<Bounds> HudPlaces::PlacesOf(const Nodes& nodes) const {
  List<Bounds> places;
  for (const auto& node : nodes) {
    // A node that wasn't found, is gone or is hidden takes no place.
    if (!node || !node->IsActiveInHierarchy()) continue;
    if (const Bounds place = BoundsOf(*node, Object()); !place.isEmpty) places.push_back(place);
  }
  return places;
}
