// What two partners have bought and given each other, newest first.
#pragma once
#include "handlers/social/companions.h"
#include "ui/framework/screen.h"

namespace PROTO_COMPANION {
struct LogUnit;
}

// Shows the log from mLogs, which ReloadDatas sets and ShowLog reads by row index. The log
// delegate is tied to ReloadDatas, so entries that arrive after the dialog has opened still get
// in.
class BuyLogDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct BuyLogItem : GUIGridCell {
    Child<Label> mTimeLabel{this, "TimeLabel"}, mLogLabel{this, "LogLabel"};
    Node mSprite{this, "Sprite"};
  };
  void ShowLog(BuyLogItem& row, int index);
  Child<Label> mTitle{this, "Title", "ID_Partner_Log_Title"};
  GUIGrid<BuyLogItem> mLogList{this, "Grid", &BuyLogDialog::ShowLog, "LogItem"};
  Click mCloseButton{this, "CloseButton", &BuyLogDialog::Close};
  WhileShown mChanges{this, &BuyLogDialog::ReloadDatas, OnDelegateReceiveCompanionLog};
  // Row i shows mLogs[i], so the list and the grid have to change together.
  List<Ref<PROTO_COMPANION::LogUnit>> mLogs;
};
