// Shows what a step of a tour says.
#include "guide/GuideConversationUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "guide/GuideFinger.h"
#include "tables/StdSteps.h"

const TemplateOf<GuideConversationUILogic> kTemplate{"Guide/GuideConversationFrame"};

void GuideConversationUILogic::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  mSpeech->onNext = [this] { OnClickNext(); };
}

void GuideConversationUILogic::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  const auto* step = Param.TryGet<Row<StdSteps>>();
  if (!step || !*step) return;
  const StdSteps& row = **step;
  MakeRoom();
  mSpeech->Say({Localise(row.Parameter3), row.Parameter2, Localise(row.Parameter1)});
  if (const int voice = ParseOrZero(row.Parameter4)) UISoundPlayer::PlayUISound(voice);
}

// Above what lies in the lower half; all that she speaks of stays bright.
void GuideConversationUILogic::MakeRoom() {
  const bool isLow = mSpokenOf && GuideFinger::BoundsOnScreen(*mSpokenOf).Centre().y < 0;
  float& height = mSpeech->GetGameObject()->position.y;
  height = isLow ? std::abs(height) : -std::abs(height);
  mShade->SetAlpha(mSpokenOf ? 0 : 1);
}
void GuideConversationUILogic::OnClickNext() {
  if (std::exchange(mIsOver, true)) return;
  Close();
}
