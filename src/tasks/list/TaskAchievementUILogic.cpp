// The list of tasks without those of every day: for whoever comes to see achievements.
#include "tasks/list/TaskUILogic.h"

namespace {
class TaskAchievementUILogic : public TaskUILogic {
 public:
  void OnOpen(const Any&) override { TaskUILogic::OnOpen(ToText(int(Achievement))); }

 private:
  bool HasTab(int tab) const override { return tab != EveryDay; }
};
}   // namespace
const TemplateOf<TaskAchievementUILogic> kTemplate{"TaskAchievementFrame"};
