// Opens one pop-up after another.
#include "ui/notices/pop_up_queue.h"

#include "core/game_manager.h"
#include "core/stages/run_flags.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

bool MainUIElastic::UILogicIsVisible() const {
  static constexpr const char* screens[] = {"", "GameNoticeUILogic", "OneKeyUILogic", "SmallGameActivityDiggerUILogic",
                                            "LimitedTimeGiftUILogic"};
  const Weak<UIBase> screen = GameManager::UIManager().GetStackUI(screens[int(UILogicEnum)]);
  return screen && screen->IsVisible();
}

bool PopUpQueue::CheckCanAddMainUIElastic(MainUIElasticFrameEnum kind) const {
  return std::none_of(mQueue.begin(), mQueue.end(),
                      [=](const MainUIElastic& popUp) { return popUp.UILogicEnum == kind; });
}
void PopUpQueue::AddMainUIElasticFrame(const MainUIElastic& popUp) {
  if (CheckCanAddMainUIElastic(popUp.UILogicEnum)) mQueue.push_back(popUp);
}

MainUIElastic* PopUpQueue::Current() {
  for (MainUIElastic& popUp : mQueue)
    if (!popUp.isOpen) return &popUp;
  return nullptr;
}
// By a page that the player reads: he isn't led away from it. The lobby goes on with the queue when it comes up again.
static bool IsLobbyCovered() {
  const Weak<UIBase> lobby = GameManager::UIManager().GetStackUI("DepotMainUILogic");
  return lobby && !lobby->IsVisible();
}
void PopUpQueue::OpenMainUIElasticFrame() {
  const MainUIElastic* current = Current();
  if (!current || IsLobbyCovered()) return;
  const MainUIElastic& before = current == &mQueue[0] ? *current : current[-1];
  if (!before.UILogicIsVisible() && current->mainUIElasticFrame) current->mainUIElasticFrame();
}
void PopUpQueue::RemoveMainUIElasticFrame() {
  MainUIElastic* current = Current();
  if (!current) return;
  current->isOpen = true;
  if (current->UILogicEnum != MainUIElasticFrameEnum::LimitedTimeGift) return;
  if (!gRunFlags.IsLockRole && !IsLobbyCovered()) GameManager::UIManager().PopAllUIS();
  MainUIElasticFramAllEnd = true;
}
void PopUpQueue::RemoveAllMainUIElasticFrame() {
  for (MainUIElastic& popUp : mQueue) popUp.isOpen = true;
}
bool PopUpQueue::IsOpenMainUIElasticFrame() const {
  return std::any_of(mQueue.begin(), mQueue.end(), [](const MainUIElastic& popUp) { return !popUp.isOpen; });
}
