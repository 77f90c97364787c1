// Reports of fights, the newest first; a touch tells one round by round. The sea war, raids and the board of voyages
// have a page each that derives from this. Fragment `FightReports`.
#pragma once
#include "ui/framework/screen.h"
#include "world/gains/FightLog.h"

class FightReports : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 protected:
  struct Outcomes {   // keys of texts
    const char *won, *lost;
  };
  struct Report {
    std::string fight, text, place;
    std::uint32_t time = 0;
    bool isWon = false, isDefence = false, hasRounds = true;
  };
  explicit FightReports(Outcomes outcomes) : mOutcomes(outcomes) {}
  virtual int Count() const = 0;
  virtual Report ReportAt(int index) const = 0;   // the oldest first
  virtual Ref<PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA> FightOf(const std::string& id) const = 0;
  virtual void AskForFight(const std::string& id) const = 0;
  void ShowFight();

 private:
  struct Item : GUIGridCell {   // PlunderReportItem
    void Show(const Report& report);
    void OnClick();
    Child<Label> mDesc{this, "PlunderName"}, mTime{this, "PlunderTime"}, mPos{this, "PlunderPos"},
        mResult{this, "PlunderResult"};
    Node mChosen{this, "Select"};
    Click mTouch{this, ".", &Item::OnClick};
    Report mReport;
  };
  void ShowItem(Item& item, int row);
  std::string OutcomeOf(const Report& report) const;

  Child<Label> mTitle{this, "Title?", "ID_SLG_PlunderReportItem"};
  GUIGrid<Item> mReports{this, "ReportGrid", &FightReports::ShowItem, "PlunderReportItem"};
  Slot<FightLog> mLog{this, "FightLog"};
  Child<Label> mChooseOne{this, "ChooseOne?", "ID_SLGWAR_ChooseReport"};
  Node mFight{this, "Fight?"};
  Click mClose{this, "Close?", &FightReports::OnClose, nullptr, "SLGClick"};
  const Outcomes mOutcomes;
  std::optional<Report> mChosen;   // the one that is told
};
