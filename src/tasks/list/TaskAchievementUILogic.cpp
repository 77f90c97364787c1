// The list of tasks without those of every day: for whoever comes to see achievements.
#include "tasks/list/TaskUILogic.h"

namespace {
class TaskAchievementUILogic : public TaskUILogic {
 public:
  void ShowUI(const Any& param) override {
    TaskUILogic::ShowUI(IsShowUIRestored() ? param : Any(ToText(int(Achievement))));
  }

 private:
  bool HasTab(int tab) const override { return tab != EveryDay; }
};
}   // namespace
const TemplateOf<TaskAchievementUILogic> kTemplate{"TaskAchievementFrame"};
