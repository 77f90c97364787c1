// Places the constellations where the player looks, and flies to the one that he touches.
#include "ships/stars/StarMapUILogic.h"

#include <cmath>

#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/player.h"
#include "data/global/ships/star_cards.h"
#include "data/tables/queries.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/stars/StarAtlasUILogic.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdUiSound.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/objects.h"

// Keeps one view direction and places a cell for each star map by it, so that sky and
// constellations turn together. LoadResource builds the cells; a drag, the opening movement and a
// flight change the view or a distance and then call ShowSky, which places everything anew.
// Movements are routines held in mMoving, and while one runs, touches are ignored. A flight ends
// by opening the atlas, and ShowUI undoes its traces when the player comes back.
const TemplateOf<StarMapUILogic> kTemplate{"StarMapFrame"};
const QuickUI::Jump kJump{QuiickUI_StarMap, [](const Any&) { Open<StarMapUILogic>(true); }};

constexpr float kPitch = -45, kPitchPlay = 5;   // degrees: how high the player looks, and how far that may change

static glm::vec3 PlaceOf(const StdStarAtlas& map) { return {map.starAtlasCamX, map.starAtlasCamY, map.starAtlasCamZ}; }

void StarMapUILogic::LoadResource() {
  // A second pass would add every constellation again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mTemplate.SetActive(false);
  const auto hear = [this](SceneObject& object) {
    auto& listener = EventListener::Get(object);
    listener.onDrag += {this, &StarMapUILogic::OnDrag};
    listener.onClick += {this, &StarMapUILogic::OnTap};
  };
  hear(mSkybox.Object());
  for (const auto& map : EveryStarMap()) {
    auto& one = *mConstellations.emplace_back(std::make_unique<Constellation>());
    one.Bind(*this, &NewUIObjectInstance(mTemplate));
    one.map = &*map;
    one.mOutline->path = map->constellationOutline;
    one.mLien->path = map->constellationLien;
    one.mStar->path = map->constellationStar;
    one.mName->text = map->starAtlasName;
    // A touch that lands on a constellation instead of the sky takes the same way. OnTap goes by
    // the point that was hit, not by the object.
    hear(*one.GetGameObject());   // the light of keys stands on it
  }
}

void StarMapUILogic::ShowUI(const Any& param) {
  if (IsShowUIRestored() && mIsQuick) return Close();   // it has only led to a map
  Screen::ShowUI(param);
  mTabs->Show(StarTabs::StarMap);
  // The flight left its constellation close by. At 1 it stands in its place again, and the others
  // may show.
  if (mTarget) mTarget->distance = 1;
  mTarget = nullptr;
  // If the picture is still off, HideUI stopped the opening movement halfway, so its end is made
  // up for here.
  if (IsShowUIRestored()) return m3dImage.IsActive() ? ShowSky() : EndAnimation();   // he is up there already
  constexpr int kMusic = 122;
  // The flag is raised only when the sound was found, so HideUI resumes the old music only after a
  // real change.
  if (const auto music = FindMetaData<StdUiSound>(kMusic); music && !std::exchange(mHasMusic, true))
    GameQuality::ChangeAudioBGMMusic(music->sound);
  if (Datas<StarMaps>().StarMapCardInfo.Count() == 0) SendServerStarMapPackageInfo();
  mIsQuick = bool(param);
  if (mIsQuick) return OnSelected(StarTabs::StarMap);
  mTabs->ShowOnlyMap();
  // Read before the next line stores 1, so the guide belongs to the first visit alone.
  mIsGuide = OwnChoice(ToText(PrefsType_StarMap)) == 0;
  KeepOwnChoice(ToText(PrefsType_StarMap), 1);
  mMoving = StartPlayAnimation();
}
// One of its pages lies over it, or it is left for good.
void StarMapUILogic::HideUI() {
  if (mMoving) mMoving->Stop();
  Screen::HideUI();
  // A page that merely covers this screen leaves it open, and the music plays on.
  if (!IsOpenByName("StarMapUILogic") && std::exchange(mHasMusic, false)) GameQuality::ResumeOldAudioBGMMusic();
}
void StarMapUILogic::OnClose() {
  // mTarget stays set from the tap until ShowUI runs again, which blocks the button for the whole
  // flight.
  if (!mTarget) Close();
}

void StarMapUILogic::OnSelected(StarTabs::Tab tab) {
  // In the order of StarTabs::Tab, which serves as the index.
  constexpr const char* kPages[]{"StarAtlasUILogic", "StarAtlasPrayUILogic", "StarMapPackageUILogic"};
  if (IsOpenByName(kPages[tab])) return;
  if (tab == StarTabs::StarMap)
    StarAtlasUILogic::OpenUI(0, 0);
  else
    OpenByName(kPages[tab]);
  for (const char* page : kPages)
    if (page != kPages[tab]) CloseByName(page);
}

// The view

bool StarMapUILogic::IsInView(const Constellation& one) const {
  // Drags let yaw grow without limit, so it is brought into 0 to 360 first: -30 becomes 330, and
  // 400 becomes 40.
  const float yaw = mView.yaw - 360 * std::floor(mView.yaw / 360);
  return yaw >= one.map->videoCameraMin && yaw <= one.map->videoCameraMax;
}

void StarMapUILogic::ShowSky() {
  constexpr float kLargest = 6;
  mSkybox->view = mView;
  for (const auto& one : mConstellations) {
    // The viewer stands at the origin, so a smaller distance does not shift the point on the
    // screen. The approach shows only in the scale below.
    const auto seen = mView.ToScreen(PlaceOf(*one->map) * one->distance);
    // While the view still turns towards the target its distance is 1 and all stay visible. Once
    // it drops below 1, the others vanish.
    one->SetRootActive(seen && (!mTarget || one.get() == mTarget || mTarget->distance == 1));
    if (!seen) continue;
    one->GetGameObject()->position = {seen->x, seen->y, 0};
    // Distance 0.5 doubles the size; 0.1 would give 10 and is held at 6.
    one->GetGameObject()->scale = glm::vec3(std::min(kLargest, 1 / one->distance));
    one->mLien.SetActive(IsInView(*one));
    one->mOutline.SetActive(IsInView(*one));
  }
  ShowGuide();
}

void StarMapUILogic::OnDrag(SceneObject&, glm::vec2 by) {
  constexpr float kDegrees = 0.11f;   // for each unit: the sky stays under the finger
  if (mMoving && !mMoving->IsOver()) return;
  mView.yaw -= by.x * kDegrees;
  // Keeps the pitch between -50 and -40. Yaw turns freely.
  mView.pitch = std::clamp(mView.pitch + by.y * kDegrees, kPitch - kPitchPlay, kPitch + kPitchPlay);
  // Hidden before ShowSky, because ShowGuide offers the tap guide only once this one is gone.
  mSwipeGuide.SetActive(false);
  ShowSky();
}

// The nearest visible constellation less than 120 units away, or null. Of two at 50 and 80 units,
// the one at 50 wins. Hidden ones keep an old position and therefore must not count.
StarMapUILogic::Constellation* StarMapUILogic::ConstellationAt(glm::vec2 point) const {
  constexpr float kReach = 120;   // units
  Constellation* nearest = nullptr;
  float least = kReach;
  for (const auto& one : mConstellations) {
    const float distance = glm::distance(glm::vec2(one->GetGameObject()->position), point);
    if (one->GetGameObject()->IsActive() && distance < least) {
      nearest = one.get();
      least = distance;
    }
  }
  return nearest;
}
void StarMapUILogic::OnTap() {
  if (mMoving && !mMoving->IsOver()) return;
  Constellation* target = ConstellationAt(LastHitPoint());
  if (!target) return;
  constexpr int kChosen = 121;   // in StdUiSound
  UISoundPlayer::PlayUISound(kChosen);
  mIsGuide = false;
  mSwipeGuide.SetActive(false);
  // Set before the flight starts, since ShowSky and OnClose both go by it.
  mTarget = target;
  mMoving = FlyTo(*target);
}

// The first visit: how to turn, then what to touch
void StarMapUILogic::ShowGuide() {
  mTapGuide.SetActive(false);
  // With several in view, the guide ends up on the last of them.
  for (const auto& one : mConstellations) {
    if (!mIsGuide || mSwipeGuide.IsActive() || !m3dImage.IsActive() || !IsInView(*one)) continue;
    mTapGuide.SetActive(true);
    mTapGuide->position = one->GetGameObject()->position;
  }
}

// Movements

// From the harbour's horizon up to the stars
Routine StarMapUILogic::StartPlayAnimation() {
  constexpr float kDegreesASecond = 40;
  // Off means that the opening is not over; ShowUI and ShowGuide both read it so.
  m3dImage.SetActive(false);
  mSwipeGuide.SetActive(false);
  mView.pitch = -5;
  // From -5 to -44.5 at 40 degrees a second takes about one second. EndAnimation then sets the
  // exact pitch, whatever the last frame overshot.
  while (mView.pitch > kPitch + 0.5f) {
    ShowSky();
    co_await NextFrame();
    mView.pitch -= kDegreesASecond * gClock.delta;
  }
  EndAnimation();
}
void StarMapUILogic::EndAnimation() {
  mView.pitch = kPitch;
  m3dImage.SetActive(true);
  mSwipeGuide.SetActive(mIsGuide);
  ShowSky();
}

// Turns by one frame's step and tells whether the target was ahead before that step. The sideways
// offset, divided by the level distance, gives the angle left: a place at (100, 0, 0) seen at yaw
// 0 is 100 across, so 90 degrees remain. The clamp keeps the last step from overshooting.
bool StarMapUILogic::CameraRotateToLookAt(const Constellation& target) {
  constexpr float kDegreesASecond = 50;
  const glm::vec3 place = PlaceOf(*target.map);
  const float yaw = glm::radians(mView.yaw);
  const float across = std::cos(yaw) * place.x - std::sin(yaw) * place.z;
  const float step = kDegreesASecond * gClock.delta;
  const float left = glm::degrees(std::asin(std::clamp(across / std::hypot(place.x, place.z), -1.f, 1.f)));
  mView.yaw += std::clamp(left, -step, step);
  return std::abs(across) < 1;
}
// First turns, then approaches. The reference stays valid across frames because the cells are held
// by pointer and built once. A way of 210 units takes five seconds, down to 10; a way of 10 or
// less opens the map right after the turn.
Routine StarMapUILogic::FlyTo(Constellation& target) {
  constexpr float kUnitsASecond = 40, kArrived = 10;
  const float way = glm::length(PlaceOf(*target.map));
  while (!CameraRotateToLookAt(target)) {
    ShowSky();
    co_await NextFrame();
  }
  for (float left = way; left > kArrived; left -= kUnitsASecond * gClock.delta) {
    // Below 1 from the first frame on, as ShowSky takes exactly 1 for not yet flying.
    target.distance = std::min(0.999f, left / way);
    ShowSky();
    co_await NextFrame();
  }
  StarAtlasUILogic::OpenUI(std::uint32_t(target.map->id), 0);
}
