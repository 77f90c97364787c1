// The server names the first words of a story; the rules link them to the next ones, or to a card. A new story takes
// the place of what the old one had still to say.
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/ships/ShipController.h"
#include "battle/story/BattlePveDialogUILogic.h"
#include "battle/story/GuideStepTipsUILogic.h"
#include "battle/story/pointers.h"
#include "core/doors/battle.h"
#include "tables/StdPveDialog.h"
#include "tables/StdPvePicture.h"

namespace {
struct Entry {   // one of them
  Row<StdPveDialog> words;
  Row<StdPvePicture> card;
};
enum { kEndOfWords = 1000, kFirstBanner, kLastBanner = 1003, kFirstOfAdjutant = 2000 };   // Provit
}   // namespace

static bool IsShown(const StdPveDialog& row) {
  const bool isBanner = row.Provit >= kFirstBanner && row.Provit <= kLastBanner, isWords = row.Provit < kEndOfWords;
  return row.Provit >= kFirstOfAdjutant || isBanner || (isWords && row.DialogPos >= 1 && row.DialogPos <= 4);
}

static List<Entry> StoryFrom(int id) {
  List<Entry> story;
  for (List<int> told; id > 0 && !told.Contains(id);) {   // a circle ends where it began
    told.push_back(id);
    const auto words = FindMetaData<StdPveDialog>(id);
    const auto card = words ? Row<StdPvePicture>() : FindMetaData<StdPvePicture>(id);
    if (!words && !card) break;
    if (card || IsShown(*words) || !words->DetailSound.empty()) story.push_back({words, card});
    id = words ? words->Next : card->Next;
  }
  return story;
}

static Routine Hear(Row<StdPveDialog> words) {
  PlayVoice(*words);
  co_return;
}
static Routine Show(const Entry& entry, float left) {
  if (entry.card) return GetUI<GuideStepTipsUILogic>().Show(entry.card);
  if (!IsShown(*entry.words)) return Hear(entry.words);
  PointAtControl(entry.words->SpecialEffect);
  if (entry.words->Provit >= kFirstOfAdjutant) return GetUI<BattlePveDialogGuideUILogic>().Show(entry.words);
  return GetUI<BattlePveDialogUILogic>().Show(entry.words, left);
}
static float PauseAfter(const Entry& entry) {   // seconds
  constexpr int kLater = 2;                     // Trigger
  const auto pause = [](const auto& row) { return row->Trigger == kLater ? row->TriggerTime : 0; };
  return entry.card ? pause(entry.card) : pause(entry.words);
}

static Routine Tell(Weak<SceneObject>, List<Entry> story, float left) {   // as long as the battle's screen is there
  for (std::size_t i = 0; i < story.size() && !Battle().IsGameEnd(); ++i) {
    const Routine shown = Show(story[i], i == 0 ? left : 0);
    co_await shown;
    if (const float pause = PauseAfter(story[i]); pause > 0) co_await Seconds(pause);
  }
}

void ShowPveDialog(int id, float left) {
  static std::optional<Routine> telling;
  if (telling) telling->Stop();
  telling = Tell(GetUI<BattleUILogic>().GetGameObject(), StoryFrom(id), left);
}
