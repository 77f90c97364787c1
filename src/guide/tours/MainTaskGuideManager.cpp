// Which tour runs, and where it begins.
#include "guide/tours/MainTaskGuideManager.h"

#include "core/doors/guide.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/server_settings.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/scene/routine.h"
#include "guide/tours/Tour.h"
#include "guide/tours/found_out.h"
#include "handlers/player/guide_progress.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdProcess.h"
#include "tables/StdSteps.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

namespace {
struct RunningTour : Facet, Tracked {   // it ends with the player's state, and gives all touches back
  ~RunningTour() override {
    if (GameManager::IsQuitting()) (void)tour.release();   // there is nothing left to give back
  }
  std::unique_ptr<Tour> tour;
  bool hasBegunHere = false;   // since he came to the lobby
};
}   // namespace
static std::unique_ptr<Tour>& Running() { return Datas<RunningTour>().tour; }

bool MainTaskGuideManager::IsGuiding() { return Running() && !Running()->IsOver(); }
bool IsMainTaskGuiding() { return MainTaskGuideManager::IsGuiding(); }

bool MainTaskGuideManager::IsOpenGuide() {
  constexpr int kFirstRoles = 177;   // made later than this
  const auto role = Datas<Player>().PlayerInfo;
  return role && !Datas<LobbyFlags>().CancleGuide && !Datas<PlayerSetting>().CancleGuide &&
         std::int64_t(role->CreateTime) > GameUtil::GetStdGlobalVariablesInt(kFirstRoles);
}

// Steps that wait for the main screen are safe to begin with. A tour that began elsewhere goes on in the lobby.
static List<Row<StdSteps>> WithoutDone(const List<Row<StdSteps>>& steps) {
  const List<int> done = Datas<ServerSettings>().GetMainTaskGuide_CompletedGuideID();
  constexpr int kAnchor = 0, kOnce = 2;   // Step_Order
  int reached = -1, start = 0;
  for (const auto& step : steps)
    if (done.Contains(step->StepsID)) reached = std::max(reached, step->StepsID);
  for (const auto& step : steps)
    if (step->Step_Order == kAnchor && step->Parameter1 == "MainFrame" && (!start || step->StepsID <= reached))
      start = step->StepsID;
  List<Row<StdSteps>> left = Where(steps, [&](auto& step) {
    return step->StepsID >= start && !(step->Step_Order == kOnce && done.Contains(step->StepsID));
  });
  constexpr int kWait = 3;   // Type
  if (!left.empty() && left[0]->Type == kWait && left[0]->Parameter1 != "MainFrame") left.erase(left.begin());
  return left;
}

void MainTaskGuideManager::StartGuide(int process, bool isReStart) {
  const auto row = GetMetaData<StdProcess>(process);
  if (!row) return;
  if (IsGuiding()) Running()->End(Tour::Failed);
  const auto steps = SortedBy(&StdSteps::StepsID, RowsWhere(&StdSteps::StepsType, row->StepsType));
  const auto left = WithoutFoundOut(isReStart ? WithoutDone(steps) : steps);
  if (left.empty()) return LocalDeviceDataManager::CompletedGuideProcess(process);
  LocalDeviceDataManager::StartGuideProcess(process);
  Running() = std::make_unique<Tour>(process, left);
}

// Who takes several prizes at once isn't sent away from them, nor led from tour to tour: each time that he comes back to
// the lobby, one begins at most.
static Routine AwaitLobby(RunningTour& tours, int process) {   // ends with the player's state
  co_await Until([&tours] {
    const auto top = GameManager::UIManager().GetTopUI();
    const bool isInLobby = top && top->GetRootName() == "MainFrame";
    tours.hasBegunHere &= isInLobby;
    return isInLobby && !tours.hasBegunHere && !MainTaskGuideManager::IsGuiding();
  });
  const bool isSeen = Datas<PlayerSetting>().CompletedGuideProcess.Contains(process);   // the lobby began it anew
  if (!isSeen) MainTaskGuideManager::StartGuide(process);
  tours.hasBegunHere = MainTaskGuideManager::IsGuiding();
}
void MainTaskGuideManager::StartInLobby(int process) {
  if (!IsGuiding()) LocalDeviceDataManager::StartGuideProcess(process);   // remembered if he stops here
  AwaitLobby(Datas<RunningTour>(), process);
}

void MainTaskGuideManager::ReStartJudgeGuide() {
  if (IsGuiding() || !IsOpenGuide()) return;
  if (const int process = Datas<ServerSettings>().GetMainTaskGuide_CurrentGuideProcess()) StartGuide(process, true);
}

void MainTaskGuideManager::CancelGuide() {
  LocalDeviceDataManager::CancleGuide();
  Running() = nullptr;
}
