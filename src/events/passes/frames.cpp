// The two frames of war orders: the peaks' pass by itself, and all that are on together.
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "events/passes/PassScreen.h"
#include "handlers/player/tasks.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"

class PeaksCombatUILogic : public PassScreen {
 public:
  PeaksCombatUILogic() : PassScreen(Levels) {}
};
const TemplateOf<PeaksCombatUILogic> kPeaks{"PeaksCombatFrame"};

class IntegrationWarorderUILogic : public PassScreen {
 public:
  IntegrationWarorderUILogic() : PassScreen(Tasks) {}
  void ReloadDatas() override {
    PassScreen::ReloadDatas();
    mAchievementNews.SetActive(Datas<::Tasks>().SetRedPointShow(ETaskType_Achievement));
  }

 private:
  List<int> Passes() const override {
    List<int> passes;
    for (const auto& group : Datas<Carnival>().GetCarnivalInviationGroupsByType(0))
      passes.push_back(int(group->GroupID));
    return passes;
  }
  Click mAchievements{this, "ArchvmentButton", [] { OpenByName("TaskAchievementUILogic"); }};
  Node mAchievementNews{this, "ArchvmentButton/RedPoint"};
  WhileShown mTaskNews{this, &IntegrationWarorderUILogic::ReloadDatas, OnReceiveTaskListCallback};
};
const TemplateOf<IntegrationWarorderUILogic> kTogether{"IntegrationtWarorderFrame"};
