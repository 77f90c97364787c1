/*
 * Runs one panel of speech: it fills the labels and the face, moves the panel in, plays the voice
 * and waits until the words count as read. Hide clears the panel and raises mShown, so a Show that
 * still waits finds a number other than its own and ends without touching what came after. Show
 * itself begins with Hide, which lets a second call on a busy panel replace the first.
 */
#include "battle/story/StoryPanel.h"

#include "art/adjutant.h"
#include "battle/control/controller_manager.h"
#include "battle/story/BattleStop.h"
#include "core/device/path_manager.h"
#include "core/sound/sound_player.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "engine/world/camera.h"
#include "tables/StdPveDialog.h"
#include "ui/common/widgets/GuideGirl.h"

constexpr float kMoves = 0.4f;   // seconds that a panel comes in

void StoryPanel::Init() {
  // Taken before the first slide, since Enter moves the panel and needs a fixed place to bring it
  // back to.
  mHome = GetGameObject()->position;
  SetRootActive(false);
}

Weak<AudioSource> PlayVoice(const StdPveDialog& row) {
  const auto ear = Camera::Main();
  if (!ear || row.DetailSound.empty()) return nullptr;
  return SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(row.DetailSound), ear->Object().WorldPosition(), 1, 50,
                                      SoundType::BattleSound);
}

Routine StoryPanel::Show(Row<StdPveDialog> row, Form form) {
  // Has to come first: it ends the earlier words, clears mStaysFor and raises mShown, whose new
  // value becomes the number of this showing.
  Hide();
  const int shown = mShown;
  const BattleStop stop(row->StopBattleField == 1);
  const double begin = gClock.scaledSeconds;
  mStaysFor = row->CloseTime / 1000;
  mIsTouched = false;
  SetRootActive(true);
  Write(*row, form);
  Enter(*row);
  mVoice = PlayVoice(*row);
  co_await Until([this, row, shown, begin] { return shown != mShown || IsRead(*row, gClock.scaledSeconds - begin); });
  // Once newer words are up, Hide would stop their voice and close them.
  if (shown == mShown) Hide();
}

void StoryPanel::Hide() {
  ++mShown;
  mStaysFor = 0;
  if (mVoice) mVoice->Stop();
  mVoice = nullptr;
  SetRootActive(false);
}

bool StoryPanel::IsRead(const StdPveDialog& row, double passed) const {
  constexpr int kByItself = 1;   // Trigger
  if (Battle().IsGameEnd()) return true;
  // A time above 0 decides alone, and a touch does not shorten it: 3000 is over after 3 seconds.
  // At 0 or below a touch ends the words, or TriggerTime does where Trigger is 1.
  if (row.CloseTime > 0) return passed >= row.CloseTime / 1000;
  return mIsTouched || (row.Trigger == kByItself && passed >= row.TriggerTime / 1000);
}

void StoryPanel::Write(const StdPveDialog& row, Form form) {
  enum { CentredSpeech = 2, CentredTip = 4 };   // Provit
  const bool isTip = form == Form::Tip;
  mSpeaker.SetActive(!isTip);
  mTip.SetActive(isTip);
  mNext.SetActive(row.CloseTime <= 0);
  mName->text = ToText(row.Name);
  mTitle->text = ToText(row.Title);
  Label& words = isTip ? *mTips : *mDescription;
  // Centred for Provit 4 in a tip and Provit 2 in a speech; other pairs, such as 2 in a tip, are
  // set to the left.
  words.alignment = row.Provit == (isTip ? CentredTip : CentredSpeech) ? Label::Align::Centre : Label::Align::Left;
  TypewriterEffectEx& writer = words.Object().GetOrAdd<TypewriterEffectEx>();
  // The label serves one row after another, so typing left over from the last one is ended before
  // new text goes in.
  writer.Finish();
  if (row.DetailShowType < 1)
    words.text = ToText(row.Detail);
  else
    writer.Show(ToText(row.Detail));
  ShowFace(row);
}

void StoryPanel::ShowFace(const StdPveDialog& row) {
  enum { kShadow = 1, kAsItIs };
  constexpr float kSpeaks = 1.5f;   // seconds
  GuideGirl& girl = GuideGirl::On(*mHead);
  // Switched off for other heads, because the same mHead also shows plain pictures.
  girl.SetEnabled(view::HasAdjutant(row.Head));
  if (view::HasAdjutant(row.Head))
    girl.Show(row.Head, kSpeaks);
  else
    mHead->path = PathManager::GetIconHeadPath(row.Head);
  // Value 2 keeps whatever tint the head has from the row before.
  if (row.HeadFramEffect != kAsItIs)
    mHead->color = row.HeadFramEffect == kShadow ? Colour4{0, 0, 0, 1} : Colour4{1, 1, 1, 1};
}

void StoryPanel::Enter(const StdPveDialog& row) {
  enum { kZoom = 1, kUnfold };                                         // HeadEffect
  enum { kFade = 3, kFromAbove, kFromBelow, kFromLeft, kFromRight };   // OpenDialogEffect
  SceneObject& panel = *GetGameObject();
  panel.position = mHome;
  // Runs from home plus the offset back to home: with home at y -200, kFromAbove starts at y 300.
  const auto slide = [&](glm::vec3 from) { TweenPosition::Begin(panel, kMoves, mHome).from = mHome + from; };
  switch (row.OpenDialogEffect) {
    case kFade: TweenScale::Begin(panel, kMoves, glm::vec3(1)).from = glm::vec3(0.8f); break;
    case kFromAbove: slide({0, 500, 0}); break;
    case kFromBelow: slide({0, -500, 0}); break;
    case kFromLeft: slide({-1000, 0, 0}); break;
    case kFromRight: slide({1000, 0, 0}); break;
  }
  if (row.HeadEffect == kZoom) TweenScale::Begin(mHead.Object(), 0.5f, glm::vec3(1)).from = glm::vec3(0.1f);
  if (row.HeadEffect == kUnfold) TweenScale::Begin(mHead.Object(), 0.8f, glm::vec3(1)).from = {0.1f, 1, 1};
}
