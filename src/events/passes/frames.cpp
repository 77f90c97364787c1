// The two frames of war orders: the peaks' pass by itself, and all that are on together.
#include "data/global/records.h"
#include "events/passes/PassScreen.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitationAward.h"

class PeaksCombatUILogic : public PassScreen {
 public:
  PeaksCombatUILogic() : PassScreen(Levels) {}
};
const TemplateOf<PeaksCombatUILogic> kPeaks{"PeaksCombatFrame"};

class IntegrationWarorderUILogic : public PassScreen {
 public:
  IntegrationWarorderUILogic() : PassScreen(Tasks) {}
  void ReloadDatas() override {
    if (const auto passes = Passes(); !passes.empty() && !passes.Contains(mGroup)) {   // it isn't his, or has ended
      mGroup = passes[0];
      AskForSeason();
    }
    PassScreen::ReloadDatas();
  }
  bool IsGreat(const StdInvitationAward& award) const override { return award.showSign == 1; }

 private:
  List<int> Passes() const override {
    List<int> passes;
    for (const auto& group : Datas<Carnival>().GetCarnivalInviationGroupsByType(kLobbyPasses))
      passes.push_back(int(group->GroupID));
    return passes;
  }
};
const TemplateOf<IntegrationWarorderUILogic> kTogether{"IntegrationtWarorderFrame"};
