/*
 * Runs a timing game in which a swinging pointer has to be stopped on a mark to open the links of
 * a chain. OnOpen takes the server's state and restarts clock and pointer, ReloadDatas draws the
 * mark and the links from it, and OnUpdate moves the pointer and counts down. A press on the dial
 * and a new finger elsewhere both end in Judge, which measures the pointer against the mark and
 * sends the result. The index of the current link is only read here, so the next link comes with
 * new state from the server.
 */
#include "battle/hud/panels/BattleDeathChainUILogic.h"

#include <cmath>

#include "battle/control/joystick.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/game_prefs.h"
#include "core/sound/ui_sound_player.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
using namespace PROTO_ARENA_SKILL;

const TemplateOf<BattleDeathChainUILogic> kTemplate{"DeathChainUI"};

constexpr float kOutermost = 90;                  // degrees to either side
constexpr int kSwift = 62002, kBinding = 62003;   // StdSkill

float BattleDeathChainUILogic::Pace() const {
  constexpr float kUsual = 110;
  const auto skill = FindMetaData<StdSkill>(int(mChain->skill_stdid));
  if (!skill) return kUsual;
  return skill->id == kSwift ? skill->propid3_par1 : skill->id == kBinding ? skill->propid7_par1 : kUsual;
}
// The full width of the mark. Without a table row it is 0, and then Judge can't find a hit,
// because no distance is less than 0.
float BattleDeathChainUILogic::Window() const {
  const auto skill = FindMetaData<StdSkill>(int(mChain->skill_stdid));
  return skill ? skill->propid3_par1 : 0;
}
float BattleDeathChainUILogic::Passed() const { return float(gClock.seconds - mSince); }
// Reads mChain unchecked, so callers have to make sure first that there is a chain.
bool BattleDeathChainUILogic::IsOver() const {
  return mChain->status == ECHAIN_SUCCESS || mChain->status == ECHAIN_FAILURE;
}
// The index is checked against the list here, which is what lets Judge write to chain_status
// without a check of its own.
bool BattleDeathChainUILogic::IsRunning() const {
  return mChain && mChain->determine_index < mChain->chain_status.size() && !IsOver() &&
         Passed() >= float(mChain->delay_show_time / 1000);
}

void BattleDeathChainUILogic::LoadResource() {
  // A second call has to stop here, or the press callback would be added again.
  if (bInitUI) return;
  Screen::LoadResource();
  AddPressCallback(&mDial.Object(), {this, &BattleDeathChainUILogic::OnPress});
}
static List<int> NumbersOf(const List<TouchPoint>& fingers) {
  List<int> numbers;
  for (const TouchPoint& finger : fingers) numbers.push_back(finger.id);
  return numbers;
}
void BattleDeathChainUILogic::OnOpen(const Any& chain) {
  if (const auto* news = chain.TryGet<Ref<TSM_SKILL_DEATH_CHAIN>>(); news && *news) mChain = *news;
  mSince = gClock.seconds;
  mAngle = kOutermost;
  mWay = -1;
  // Fingers already down when the news comes count as old, so one that is still held from before
  // doesn't judge the new link.
  mFingers = NumbersOf(FingersDown());
}

void BattleDeathChainUILogic::ReloadDatas() {
  if (!mChain) return;
  // The server's angle runs from 0 and the pointer's from -90, so 120 there is 30 here.
  const float wanted = float(mChain->angle) - kOutermost;
  mAim->fillAmount = Window() / 360;
  // The fill starts at the upper edge of the mark. With a window of 30 and wanted at 30 it begins
  // at 45 and runs down to 15.
  mAim.Object().SetAngles({0, 0, wanted + Window() / 2});   // fills clockwise
  mArc->fillAmount = 0.5f;
  mArc.Object().SetAngles({0, 0, kOutermost});
  mHit.SetActive(false);
  ShowLinks();
  mDial.SetActive(!IsOver());
  mEffects.SetActive(IsOver());
  TeachOnce();
  if (IsOver()) ShowEnd(mChain->status == ECHAIN_SUCCESS);
}

// It stays for as long as this battle's screen does.
void BattleDeathChainUILogic::TeachOnce() {
  constexpr const char* kTaught = "DeathChainSkillUIYinDao";
  if (GamePrefs::GetInt(kTaught)) return;
  GamePrefs::SetInt(kTaught, 1);
  mTapHint.SetActive(true);
}

void BattleDeathChainUILogic::ShowLinks() {
  static constexpr const char* kSigns[] = {"lock", "lock", "tick", "cross"};   // by ECHAIN_STATUS
  const auto& links = mChain->chain_status;
  mLinks.Fill(links.size(), [&](UlockItem& link, int i) {
    // The clamp keeps a status outside the four signs from reading past the array.
    link.mState->spriteName = kSigns[std::clamp(int(links[i]), 0, 3)];
    // Once Judge has written a result the highlight goes, although determine_index still points at
    // this link.
    link.mYellow.SetActive(std::uint32_t(i) == mChain->determine_index && links[i] <= ECHAIN_DETERMINING);
  });
}

void BattleDeathChainUILogic::ShowEnd(bool isFree) {
  constexpr int kFree = 123, kBound = 124;   // StdUiSound
  mResult->text = Localise(isFree ? "ID_DeathChain_Free" : "ID_DeathChain_Bound");
  mResult->color = isFree ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{1, 0.42f, 0.33f, 1};
  UISoundPlayer::PlayUISound(isFree ? kFree : kBound);
}

void BattleDeathChainUILogic::OnUpdate() {
  constexpr float kEndStays = 2, kPatience = 3;   // seconds; without an answer, once the time is up
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!mChain || !own || own->IsDie() || (IsOver() && Passed() >= kEndStays)) return HideUI();
  const float left = float(mChain->remain_time) / 1000 - Passed();
  const bool isRunning = IsRunning();
  mTime->text = isRunning && left > 0 ? Format("{0:F2}", left) : "";
  // With a remain_time of 5000 the number vanishes 5 seconds after the news, and the screen hides
  // after 8 if nothing new has come.
  if (isRunning && left < -kPatience) return HideUI();
  // Called even while the game isn't running, so that mFingers stays current; a finger put down
  // during the delay is then old when the pointer starts.
  OnFingers();
  if (!isRunning) return;
  mAngle += mWay * Pace() * gClock.delta;
  // An overshoot turns the pointer round and puts it back on the edge: 89 plus a step of 2.2 gives
  // 91.2, which becomes 90 with mWay at -1.
  if (std::abs(mAngle) > kOutermost) {
    mWay = mAngle > 0 ? -1.f : 1.f;
    mAngle = std::clamp(mAngle, -kOutermost, kOutermost);
  }
  mPointer->SetAngles({0, 0, mAngle});
}

void BattleDeathChainUILogic::OnPress(SceneObject&, bool isDown) {
  if (isDown) Judge();
}
void BattleDeathChainUILogic::OnFingers() {
  const List<TouchPoint> fingers = FingersDown();
  // Only a finger that wasn't down in the last frame counts, and neither the joystick's nor one on
  // a control. The dial has its own way to Judge through OnPress.
  const bool isTouched = std::ranges::any_of(fingers, [&](const TouchPoint& finger) {
    return !mFingers.Contains(finger.id) && finger.id != Joystick::GetTouchID && !HasControlAt(finger.point);
  });
  mFingers = NumbersOf(fingers);
  if (isTouched) Judge();
}
void BattleDeathChainUILogic::Judge() {
  if (!IsRunning()) return;
  const float wanted = float(mChain->angle) - kOutermost;
  // The remainder gives the shorter way round the circle, between -180 and 180. With a window of
  // 30 the pointer has to be less than 15 degrees from the mark; exactly 15 is a miss.
  const bool isHit = std::abs(std::remainder(mAngle - wanted, 360.f)) < Window() / 2;
  // Written before the server answers, so that ShowLinks can show the tick or the cross at once.
  mChain->chain_status[mChain->determine_index] = isHit ? ECHAIN_SUCCESS : ECHAIN_FAILURE;
  ShowLinks();
  Replay(mHit, isHit);
  Send(CM_SKILL_DEATH_CHAIN_DETERMINE, {.CltTime = float(gClock.seconds),
                                        .skill_stdid = mChain->skill_stdid,
                                        .determine_index = mChain->determine_index,
                                        .result = isHit});
}
