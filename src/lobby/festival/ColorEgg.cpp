// Follows the egg's times, and plays the fireworks for the first one of a day.
#include "lobby/festival/ColorEgg.h"

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/scenes/geometry.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/calendar.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/daily_gains.h"
#include "data/global/player/whole_datas.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/scene_tree.h"
#include "engine/sim/ray_cast.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "lobby/festival/open_water.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_COLOR_EGG.h"
#include "tables/StdColorEgg.h"
#include "tables/StdFunctionSwitch.h"

constexpr std::uint32_t kEggLayer = 1u << 23;
constexpr int kFireworks = 5;   // seconds that they last

static bool IsSwitchedOn(int part) {   // rules that don't name it have none
  const auto row = FindMetaData<StdFunctionSwitch>(part);
  return row && row->active > 0;
}
static const Ref<PROTO_COLOR_EGG::TEgg>& EggRecord() { return Datas<DailyGains>().ColorEggInfo; }
static bool IsUsedUp() { return EggRecord() && EggRecord()->TodayOpendCount >= EggRecord()->TodayOpenCountMax; }
static std::int64_t SecondsLeft() {
  return EggRecord() ? std::int64_t(EggRecord()->LastOpenedTime) + EggRecord()->RefreshCycle - CurServerTime() : 0;
}
static bool IsEventOn() {   // both ends are outside
  const auto event = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_ColorEgg);
  return event && event->StartTime < CurServerTime() && CurServerTime() < event->StopTime;
}

void ColorEgg::SetColorEggActive() {
  const bool isOn = IsSwitchedOn(FunctionSwitch::LobbyEgg);
  mPanel.SetActive(isOn);
  if (isOn && !mEgg) Float();
  if (mEgg) mEgg->SetActive(isOn);
  if (!isOn) return;
  SetColorEggState();
  SendToServerEggInfo();
}

void ColorEgg::Float() {
  const auto row = GetMetaData<StdColorEgg>(1);
  if (!row) return;
  auto model = ResourceManagerSubsystem::LoadResourceInstance(PathManager::GetActivityModelPath(row->gameObjectName));
  if (!model) return;
  SceneObject& egg = Scene().Adopt(std::move(model));
  mEgg = &egg;
  egg.position = GameUtil::StringToVector('|', row->position);
  egg.scale = GameUtil::StringToVector('|', row->scale);
  egg.SetAngles(GameUtil::StringToVector('|', row->rotation));
  mGlow = GameUtil::FindSubGameObject(mEgg, row->effectName1);
  if (!mGlow) mGlow = GameUtil::FindSubGameObject(mEgg, row->effectName2);
  if (!row->effectSound.empty())
    mSound = &SoundPlayer::CreateAudioSource(PathManager::GetSoundPath(row->effectSound), true, 0.1f, egg, 50);
}

// The view turns round the ship, and each ship is seen from another distance.
void ColorEgg::KeepInView() {
  if (!mEgg || !mGlow || !mGlow->IsActive() || !FingersDown().empty()) return;
  if (const auto place = OpenWater(mEgg->position)) mEgg->position = {place->x, mEgg->position.y, place->z};
}

void ColorEgg::SetColorEggState() {
  if (!IsSwitchedOn(FunctionSwitch::LobbyEgg)) return;
  mState = IsUsedUp()           ? State::Max
           : SecondsLeft() >= 1 ? State::CountDown
           : IsEventOn()        ? State::Unclaimed
                                : State::None;
  switch (mState) {
    case State::Max: return Show("ID_ColorEgg_Maximum", false);
    case State::CountDown: return Show("ID_ColorEgg_CountDownLimitTips", false);
    case State::Unclaimed: return Show("ID_ColorEgg_CanReceiveRewards", true);
    case State::None: Show("ID_eError_Activity_Closed", false); mPanel.SetActive(false);
  }
}

void ColorEgg::Show(const char* text, bool isOpen) {
  mTips->text = Localise(text);
  mCountDown->text = mState == State::CountDown ? GameUtil::FormatTimerStringClock(SecondsLeft()) : "";
  mCountDown.SetActive(!mCountDown->text.empty());
  if (isOpen) {
    mPanel.SetActive(true);
    mWords.SetActive(true);
  }
  mShine.SetActive(isOpen);
  if (mGlow) mGlow->SetActive(isOpen);
  if (!mSound) return;
  if (isOpen && !mSound->IsPlaying()) SoundPlayer::Start(mSound, SoundType::BattleSound);
  if (!isOpen) mSound->Stop();
}

void ColorEgg::OnSecond() {
  constexpr int kSalute = 141;   // of StdUiSound
  if (mState == State::CountDown) SetColorEggState();
  KeepInView();
  const bool isDue = mFireworkSeconds > kFireworks;
  if (mFireworkSeconds == 0 || (isDue && AreToastsShown())) return;
  if (isDue) UISoundPlayer::PlayUISound(kSalute);
  mFireworks.SetActive(--mFireworkSeconds > 0);
}

void ColorEgg::OnUpdate(bool isLobbyOnTop) {
  const List<TouchPoint> fingers = FingersDown();
  if (fingers.empty()) {
    if (const auto touch = std::exchange(mTouch, std::nullopt)) OnTouched(*touch);
  } else if (const glm::vec2 point = fingers[0].point; mTouch) {
    mTouch->to = point;
  } else {
    const Weak<SceneObject> widget = ObjectAt(point);
    mTouch = Touch{point, point, isLobbyOnTop && !widget && IsOnEgg(point), widget && widget->IsBelow(*mRoot)};
  }
}
// A drag turns the view. A touch elsewhere folds the panel while there is nothing to take.
void ColorEgg::OnTouched(const Touch& touch) {
  constexpr float kDrag = 10;
  const bool isOpened = touch.isOnEgg && glm::distance(touch.from, touch.to) < kDrag;
  if (isOpened && Datas<WholeDatas>().GuideFinish) return OnBtnColorEggClick();
  if (!touch.isOnEgg && !touch.isOnPanel && mState != State::Unclaimed) mWords.SetActive(false);
}
bool ColorEgg::IsOnEgg(glm::vec2 point) const {
  const Weak<Camera> camera = Camera::Main();
  if (!camera || !mEgg || !mEgg->IsActive()) return false;
  const Ray ray = camera->ScreenPointToRay(gScreenSize / 2.f + point);
  return bool(RayCast(ray.origin, ray.direction, 2000, kEggLayer));
}

void ColorEgg::OnBtnColorEggClick() {
  if (!EggRecord()) return;
  if (!GameUtil::IsSameDay(EggRecord()->LastOpenedTime, CurServerTime())) StartFireworks();
  if (EggRecord()->LastOpenedTime == 0 || (!IsUsedUp() && SecondsLeft() < 1)) return SendToServerOpenEgg();
  mWords.SetActive(true);
  ShowToast(Localise(IsUsedUp() ? "ID_ColorEgg_Maximum" : "ID_ColorEgg_CountDownLimitTips"));
}
void ColorEgg::StartFireworks() {
  if (IsSwitchedOn(FunctionSwitch::Fireworks) && mFireworkSeconds == 0) mFireworkSeconds = kFireworks + 1;
}
void ColorEgg::OnClickFireworks() {
  mFireworkSeconds = 0;
  mFireworks.SetActive(false);
}
void ColorEgg::OnClickCloseColorEgg() { mWords.SetActive(!mWords.IsActive()); }
