// Reports of fights in the sea war.
#pragma once
#include "world/gains/FightReports.h"

class SLGWarFightReportUILogic : public FightReports {
 public:
  SLGWarFightReportUILogic();
  void ShowUI(const Any& param) override;

 private:
  int Count() const override;
  Report ReportAt(int index) const override;
  Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA> FightOf(const std::string& id) const override;
  void AskForFight(const std::string& id) const override;

  // The first reloads the whole list, even for one added record; the second hands on a single
  // fight's data when they arrive.
  WhileShown mNews, mFights;
};
