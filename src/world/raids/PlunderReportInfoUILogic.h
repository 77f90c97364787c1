// Reports of raids: those of the player, and those on his convoys.
#pragma once
#include "world/gains/FightReports.h"

class PlunderReportInfoUILogic : public FightReports {
 public:
  PlunderReportInfoUILogic();
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;

 private:
  int Count() const override;
  Report ReportAt(int index) const override;
  Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA> FightOf(const std::string& id) const override;
  void AskForFight(const std::string& id) const override;

  WhileShown mNews, mFights;
};
