// A task that came up in the battle, and what it was worth. Fragment `ReportTask`.
#pragma once
#include "reports/AwardItem.h"

class ReportTask : public GUIGridCell {
 public:
  // Hidden for who had none.
  void Show(const Ref<PROTO_MATCH::TReportPlayer>& player, bool addsUpItems);

 private:
  Child<Label> mMeritCount{this, "MeritTaskAward/Count"}, mMeritName{this, "MeritTaskAward/Name", "ID_GongJi"};
  Node mTaskAwardCurrency{this, "CurrencyTaskAward"};
  Child<Label> mCurrencyCount{this, "CurrencyTaskAward/Count"}, mCurrencyName{this, "CurrencyTaskAward/Name"};
  Child<Sprite> mCurrencyIcon{this, "CurrencyTaskAward/Icon"};
  GUIGrid<AwardItem> mTaskAwardGrid{this, "TaskAwardGrid", "TaskAwardItem"};
  Child<Label> mTaskDesc{this, "TaskInfo"}, mTaskFinishLabel{this, "StatusLabel"};
  Child<Sprite> mTaskFinishBG{this, "Finish"};
};
