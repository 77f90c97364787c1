// The report after battles of the territorial war's cup.
#pragma once
#include "reports/TeamReport.h"

class BattleTerritorialWar2ReportUILogic : public TeamReport {
 protected:
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;
  void GoBack() override;

 private:
  struct Line : GUIGridCell {
    Child<Label> mTitle{this, "Title"}, mValue{this, "Value"};
  };
  struct Mvp : GUIGridCell {   // the best of a side
    void Show(const Ref<ReportPlayer>& player);
    Child<Label> mName{this, "Team1|Team2"};
    Child<Texture> mShip{this, "Team1Ship|Team2Ship"};
    Node mMark{this, "Team1MVP|Team2MVP"};
  };
  Slot<Line> mWinItem{this, "WinItem"}, mPlayItem{this, "PlayItem"};
  Slot<Mvp> mOwnMvp{this, "OwnMvp"}, mOtherMvp{this, "OtherMvp"};
};
