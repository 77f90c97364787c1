// The market: its tabs, and below them the goods of the chosen one. Any page takes the whole room.
#pragma once
#include "core/type_events.h"
#include "handlers/market/bourse.h"
#include "market/BourseSellingUILogic.h"
#include "market/BourseTransactionNotes.h"
#include "market/BourseUILogic.h"
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "ui/cells/currency_bars.h"
#include "ui/lists/TagUI.h"

// Screen that holds the row of tabs, the player's money and three pages that take turns at one
// anchor. A tab click or the gateway's address leads to OpenSubUI, which swaps the page; the pages
// call back for the current kind of tab and to show the shared "nothing here" tip.
class BourseMainUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  // None if the current index fits no shown tab, as when the rules leave none.
  BourseSubUIType CurBourseSubUIType() const;
  void ShowNoInfoTips(bool isEmpty, float middle = 0);   // middle: how far right that of the list stands

 private:
  // The index passed in is dropped, since OpenSubUI reads it from mTabs; mTabs must hold the new
  // one by then.
  void OnTab(int) { OpenSubUI(); }
  void OpenSubUI();
  void OnGatewayURL();
  void OnPasswordInfo();
  void ReceiveourseBourseResult(const PROTO_BOURSE::TSCM_BOURSE_RESULT& result);
  void OnHelp();
  void OnPassword();

  Child<Label> mTitle{this, "lblTitle", "ID_Bourse"}, mNoInfo{this, "lblNoInfoTips", "ID_Bourse_NoInfoTips"};
  Node mNoInfoTips{this, "goNoInfoTips"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Click mClose{this, "btnClose", &BourseMainUILogic::OnClose};
  Click mHelp{this, "btnHelp", &BourseMainUILogic::OnHelp};
  Click mPassword{this, "btnPassword", &BourseMainUILogic::OnPassword};
  TagUI<LabelledTag> mTabs{this, "grdHandleType", &BourseMainUILogic::OnTab};
  // These three share an anchor, so OpenSubUI has to pop one before it pushes the next.
  Page<BourseUILogic> mBourseUILogic{this, "CenterAnchor"};
  Page<BourseSellingUILogic> mBourseSellingUILogic{this, "CenterAnchor"};
  Page<BourseTransactionNotes> mBourseTransactionNotes{this, "CenterAnchor"};
  // Worked out once in LoadResource; CurBourseSubUIType goes through it to get from an index on
  // screen to a kind.
  List<int> mShown;   // tabs, by their place in the table
  WhileShown mAddress{this, &BourseMainUILogic::OnGatewayURL, OnDelegateReceiveourseBourseGatewayURL};
  WhileShown mPasswordInfo{this, &BourseMainUILogic::OnPasswordInfo,
                           TypeEvent<PROTO_SECOND_PASSWORD::TSM_PASSWORD_INFO>()};
  WhileShown mResults{this, &BourseMainUILogic::ReceiveourseBourseResult, OnDelegateReceiveourseBourseResult};
};
