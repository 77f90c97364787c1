// Reports of fights in the sea war, the newest first; a touch tells one round by round.
#pragma once
#include "ui/framework/screen.h"
#include "world/gains/FightLog.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TFightRecord;
}

class SLGWarFightReportUILogic : public Screen {
 public:
  SLGWarFightReportUILogic();
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  using Report = PROTO_SOCIAL_SLG_WAR::TFightRecord;
  struct Item : GUIGridCell {   // SLGWarFightReportItem
    void UpdateReport(const Report& report, bool isChosen);
    void OnClick();
    Child<Label> mDesc{this, "PlunderName"}, mTime{this, "PlunderTime"}, mPos{this, "PlunderPos"},
        mResult{this, "PlunderResult"};
    Node mChosen{this, "Select"};
    Click mTouch{this, ".", &Item::OnClick};
    std::string mFight;
  };
  void ShowItem(Item& item, int row);
  void ShowFight();

  Child<Label> mTitle{this, "Title", "ID_SLG_PlunderReportItem"};
  GUIGrid<Item> mReports{this, "ReportGrid", &SLGWarFightReportUILogic::ShowItem, "PlunderReportItem"};
  Slot<FightLog> mLog{this, "FightLog"};
  Click mClose{this, "Close", &SLGWarFightReportUILogic::OnClose, nullptr, "SLGClick"};
  WhileShown mNews, mAdded, mFights;
  std::string mFight;   // the one that is told; empty: none
};
