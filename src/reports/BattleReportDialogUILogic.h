// Reports a player of the last battle for bad conduct.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_MATCH {
// Keeps a list of reason numbers in step with four toggles. Each toggle calls OnToggle with its
// own number, and the report button sends the list as it then stands. OnOpen has to come first,
// since it stores the player who is reported.
struct TReportPlayer;
}

class BattleReportDialogUILogic : public Screen {   // opened with him
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& player) override;

 private:
  // Reasons count from 1 and the array from 0, so reason 3 reads mToggles[2]. Erasing first keeps
  // a number from standing in the list twice.
  template <int kReason>
  void OnToggle() {
    std::erase(mTipOffList, std::uint32_t(kReason));
    if ((*mToggles[kReason - 1])->Value()) mTipOffList.push_back(kReason);
  }
  void OnReportButtonClick();

  Child<Label> mDiolageTitle{this, "DiolageTitle"}, mDiolageExplain1{this, "DiolageExplain1", "ID_BattleReport_Chose"},
      mDiolageExplain2{this, "DiolageExplain2", "ID_BattleReport_Explain"};
  Child<Toggle> mOnhookToggle{this, "OnhookToggle", &BattleReportDialogUILogic::OnToggle<1>, "ID_BattleReport_Onhook"},
      mKillSelfToggle{this, "KillSelfToggle", &BattleReportDialogUILogic::OnToggle<2>, "ID_BattleReport_KillSelf"},
      mNegativeToggle{this, "NegativeToggle", &BattleReportDialogUILogic::OnToggle<3>, "ID_BattleReport_Negative"},
      mAbuseToggle{this, "AbuseToggle", &BattleReportDialogUILogic::OnToggle<4>, "ID_BattleReport_Abuse"};
  // The order must follow the numbers given to OnToggle above, because the handler finds its
  // toggle by position.
  Child<Toggle>* const mToggles[4]{&mOnhookToggle, &mKillSelfToggle, &mNegativeToggle, &mAbuseToggle};
  Click mCancelButton{this, "CancelButton", &BattleReportDialogUILogic::OnClose, "ID_Cancel"};
  Click mCloseButton{this, "CloseButton", &BattleReportDialogUILogic::OnClose};
  Click mReportButton{this, "ReportButton", &BattleReportDialogUILogic::OnReportButtonClick, "ID_BattleReport"};
  Ref<PROTO_MATCH::TReportPlayer> mReportPlayer;
  List<std::uint32_t> mTipOffList;   // in the order in which they were ticked
};
