// Shows what a step of a tour says.
#include "guide/GuideConversationUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/StdSteps.h"

// Fills the speech box from one table row and remembers whether the player has pressed on. Whoever
// opens it calls Expect first, which resets that answer, and then asks IsOver. A parameter without
// a row leaves the box as it was.
const TemplateOf<GuideConversationUILogic> kTemplate{"Guide/GuideConversationFrame"};

void GuideConversationUILogic::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  mSpeech->onNext = [this] { OnClickNext(); };
}

void GuideConversationUILogic::OnOpen(const Any& param) {
  const auto* step = param.TryGet<Row<StdSteps>>();
  if (!step || !*step) return;
  const StdSteps& row = **step;
  mSpeech->MakeRoomFor(mSpokenOf);
  mShade->SetAlpha(mSpokenOf ? 0 : 1);   // all that she speaks of stays bright
  mSpeech->Say({Localise(row.Parameter3), row.Parameter2, Localise(row.Parameter1)});
  if (const int voice = ParseOrZero(row.Parameter4)) UISoundPlayer::PlayUISound(voice);
}

void GuideConversationUILogic::OnClickNext() {
  // The back key comes here too, through OnClose; the exchange lets only the first call since
  // Expect reach Close.
  if (std::exchange(mIsOver, true)) return;
  Close();
}
