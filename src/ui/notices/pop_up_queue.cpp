// Opens one pop-up after another.
#include "ui/notices/pop_up_queue.h"

#include "core/game_manager.h"
#include "core/stages/run_flags.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"

bool PopUpQueue::CheckCanAddMainUIElastic(MainUIElasticFrameEnum kind) const {
  return std::none_of(mQueue.begin(), mQueue.end(),
                      [=](const MainUIElastic& popUp) { return popUp.UILogicEnum == kind; });
}
void PopUpQueue::AddMainUIElasticFrame(const MainUIElastic& popUp) {
  if (CheckCanAddMainUIElastic(popUp.UILogicEnum)) mQueue.push_back(popUp);
}

static bool StandsOpen(const MainUIElastic& popUp) {   // in view, or below the page that it led to
  static constexpr const char* screens[] = {"", "GameNoticeUILogic", "OneKeyUILogic", "SmallGameActivityDiggerUILogic",
                                            "LimitedTimeGiftUILogic"};
  return IsOpenByName(screens[int(popUp.UILogicEnum)]);
}
// By a page that the player reads: he isn't led away from it. The lobby goes on with the queue when it comes up again.
static bool IsLobbyCovered() {
  const Weak<UIBase> lobby = GameManager::UIManager().GetStackUI("DepotMainUILogic");
  return lobby && !lobby->IsVisible();
}
void PopUpQueue::OpenMainUIElasticFrame() {
  if (IsLobbyCovered() || std::ranges::any_of(mQueue, StandsOpen)) return;
  const auto next = std::ranges::find(mQueue, false, &MainUIElastic::isOpen);
  if (next != mQueue.end() && next->mainUIElasticFrame) next->mainUIElasticFrame();
}
void PopUpQueue::RemoveMainUIElasticFrame(MainUIElasticFrameEnum kind) {
  const auto seen = std::ranges::find(mQueue, kind, &MainUIElastic::UILogicEnum);
  if (seen == mQueue.end() || std::exchange(seen->isOpen, true)) return;
  if (kind != MainUIElasticFrameEnum::LimitedTimeGift) return;
  if (!gRunFlags.IsLockRole && !IsLobbyCovered()) GameManager::UIManager().PopAllUIS();
  MainUIElasticFramAllEnd = true;
}
void PopUpQueue::RemoveAllMainUIElasticFrame() {
  for (MainUIElastic& popUp : mQueue) popUp.isOpen = true;
}
bool PopUpQueue::IsOpenMainUIElasticFrame() const {
  return std::any_of(mQueue.begin(), mQueue.end(), [](const MainUIElastic& popUp) { return !popUp.isOpen; });
}
