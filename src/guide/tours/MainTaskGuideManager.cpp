// Which tour runs, and where it begins.
#include "guide/tours/MainTaskGuideManager.h"

#include <algorithm>

#include "core/doors/guide.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/whole_datas.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/routine.h"
#include "guide/tours/Tour.h"
#include "handlers/player/guide_progress.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdProcess.h"
#include "tables/StdSteps.h"

namespace {
struct RunningTour : Facet, Tracked {   // it ends with the player's state, and gives all touches back
  ~RunningTour() override {
    if (GameManager::IsQuitting()) (void)tour.release();   // there is nothing left to give back
  }
  std::unique_ptr<Tour> tour;
  int next = 0;   // 0: none waits
};
}   // namespace
static std::unique_ptr<Tour>& Running() { return Datas<RunningTour>().tour; }

bool MainTaskGuideManager::IsGuiding() { return Running() && !Running()->IsOver(); }
bool IsMainTaskGuiding() { return MainTaskGuideManager::IsGuiding() && !Running()->IsWaiting(); }

bool MainTaskGuideManager::IsOpenGuide() {
  const auto role = Datas<Player>().PlayerInfo;
  return role && !Datas<LobbyFlags>().CancleGuide && !Datas<PlayerSetting>().CancleGuide &&
         std::int64_t(role->CreateTime) > GameUtil::GetStdGlobalVariablesInt(Variable::FirstGuidedRole);
}

// Steps that wait for the main screen are safe to begin with. A tour that began elsewhere goes on in the lobby.
static List<Row<StdSteps>> WithoutDone(List<Row<StdSteps>> steps) {
  const List<int> done = Datas<ServerSettings>().GetMainTaskGuide_CompletedGuideID();
  constexpr int kAnchor = 0, kOnce = 2;   // Step_Order
  constexpr int kWait = 3;                // Type
  const auto isDone = [&](const Row<StdSteps>& step) { return done.Contains(step->StepsID); };
  const auto reached = std::find_if(steps.rbegin(), steps.rend(), isDone).base();   // behind the last one
  auto start = steps.end();
  for (auto step = steps.begin(); step != steps.end(); ++step)
    if ((*step)->Step_Order == kAnchor && (*step)->Parameter1 == "MainFrame" &&
        (start == steps.end() || step < reached))
      start = step;
  if (start != steps.end()) steps.erase(steps.begin(), start);
  std::erase_if(steps, [&](auto& step) { return step->Step_Order == kOnce && isDone(step); });
  if (!steps.empty() && steps[0]->Type == kWait && steps[0]->Parameter1 != "MainFrame") steps.erase(steps.begin());
  return steps;
}

void MainTaskGuideManager::StartGuide(int process, bool isReStart) {
  const auto row = GetMetaData<StdProcess>(process);
  if (!row) return;
  if (IsGuiding()) Running()->End(Tour::Failed);
  const auto steps = RowsWhere(&StdSteps::StepsType, row->StepsType);
  LocalDeviceDataManager::StartGuideProcess(process);
  Datas<WholeDatas>().GuideFinish = true;   // also of a newcomer who left his first lesson
  Running() = std::make_unique<Tour>(process, isReStart ? WithoutDone(steps) : steps);
}

static Routine AwaitTurn(RunningTour& running) {   // ends with the player's state
  co_await Until([] { return !MainTaskGuideManager::IsGuiding(); });
  MainTaskGuideManager::StartGuide(std::exchange(running.next, 0));
}
void MainTaskGuideManager::StartNext(int process) {
  if (!IsGuiding()) return StartGuide(process);
  auto& running = Datas<RunningTour>();
  if (!std::exchange(running.next, process)) AwaitTurn(running);
}

void MainTaskGuideManager::ReStartJudgeGuide() {
  if (IsGuiding() || !IsOpenGuide()) return;
  if (const int process = Datas<ServerSettings>().GetMainTaskGuide_CurrentGuideProcess()) StartGuide(process, true);
}

void MainTaskGuideManager::CancelGuide() {
  LocalDeviceDataManager::CancleGuide();
  Running() = nullptr;
}
