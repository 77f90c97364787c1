// Reads and writes the setting, and sends newcomers to their first lesson.
#include "guide/GuideController.h"

#include "core/doors/guide.h"
#include "core/stages/stage_manager.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/whole_datas.h"
#include "engine/lang/parse.h"
#include "guide/lesson/Lesson.h"
#include "guide/tours/MainTaskGuideManager.h"
#include "handlers/player/settings.h"
#include "messages/PROTO_SETTING.h"

// Keeps track of finished guides in one server setting and decides whether the first lesson
// begins. Both Get methods read the setting through Progress, and Finish writes to it.
// StartLobbyGuide first settles the lesson, then lets MainTaskGuideManager judge again.
static Ref<PROTO_SETTING::TCltSetting> Progress() {
  return Datas<ServerSettings>().GetServerSetting(PrefsType_GuideAbout);
}

bool GuideController::GetGuideAboatByIndex(int index) { return WholeDatas::GetGuideStatusByIndex(index, Progress()); }

bool GuideController::GetGuideEndAboatByIndex(int index, int step) {
  const auto progress = Progress();
  for (const std::string& entry : Split(progress ? ToText(progress->sValue) : "", "|")) {
    const List<std::string> parts = Split(entry, ",");
    // The first entry with this index decides. In "3,2|5", index 3 holds only for step 2, but
    // index 5 for any step.
    if (parts[0] == ToText(index)) return parts.size() < 2 || parts[1].empty() || parts[1] == ToText(step);
  }
  return false;
}

void GuideController::Finish(OnlyForGuide guide) { SetServerStringValue(PrefsType_GuideAbout, ToText(int(guide))); }
void GuideController::FinishGuideForDevelop() {
  // Guides already finished are skipped, so nothing is sent for them.
  for (int guide = Guide_ArenaGuideEnd; guide <= Guide_SecondFightEnd; ++guide)
    if (!GetGuideAboatByIndex(guide)) Finish(OnlyForGuide(guide));
}

void GuideController::SetDepotGuideBeginType() {
  // Reading the flag also clears it, so a cancellation works once.
  if (std::exchange(Datas<LobbyFlags>().CancleGuide, false)) FinishGuideForDevelop();
  auto& isOver = Datas<WholeDatas>().GuideFinish;
  isOver = isOver || GetGuideAboatByIndex(Guide_ArenaGuideEnd);
  if (!isOver) Lesson::Begin();
}

// Only looks and leaves CancleGuide set, unlike SetDepotGuideBeginType, so it can be asked
// beforehand.
bool IsLessonAhead() {
  return !Datas<LobbyFlags>().CancleGuide && !Datas<WholeDatas>().GuideFinish &&
         !GuideController::GetGuideAboatByIndex(Guide_ArenaGuideEnd) && !Datas<Player>().NavalPortsLevelUp &&
         Lesson::IsToBegin();
}
void StartLobbyGuide() {
  GuideController::SetDepotGuideBeginType();
  MainTaskGuideManager::ReStartJudgeGuide();
}
