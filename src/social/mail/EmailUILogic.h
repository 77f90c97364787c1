// The player's mailbox: a list of letters, and the open one beside it.
#pragma once
#include <set>

#include "handlers/social/mail.h"
#include "social/mail/EmailItemContent.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

// Puts the sorted list of letters beside the open one and lets the player read, delete and claim.
// Rows pass their letter's id back to the screen, which finds the letter in the mail store, so
// nothing here owns the letters themselves. The WhileShown members tie server answers to the
// redraws: a changed list is sorted and reloaded, new totals touch only the unread label, and
// claims redraw the letter and the rows without sorting.
class EmailUILogic : public Screen {
 public:
  EmailUILogic();
  ~EmailUILogic() override;
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  // One row of the list. It remembers an id and not a letter or a row number, so a click still
  // means the right letter after the list has been sorted anew.
  struct EmailItemButton : GUIGridCell {
    void OnClickTaskItem() { Owner<EmailUILogic>().OnClickTaskItem(mEmailId); }
    void OnTick() { Owner<EmailUILogic>().Tick(mEmailId, mDeleteToggle->Value()); }
    Click mButton{this, ".", &EmailItemButton::OnClickTaskItem};
    Child<Sprite> mBGSprint{this, "Background"}, mReadingMark{this, "ReadingMark"};
    Child<Label> mEmailTitleName{this, "EmailTitleName"}, mEmailTime{this, "EmailTime"};
    Node mFleetTag{this, "FleetTag"}, mAnnexoObj{this, "Annex"}, mReceivedObj{this, "Received"};
    Child<Toggle> mDeleteToggle{this, "DeleteToggle", &EmailItemButton::OnTick};
    std::uint32_t mEmailId = 0;
  };
  // The row is an index into the store's list in its present order, so the grid has to be refilled
  // after each sorting.
  void UpdateEmailInfo(EmailItemButton& cell, int row);
  void OnClickTaskItem(std::uint32_t mailId);
  void Tick(std::uint32_t mailId, bool isTicked);
  void OnListChanged();
  void ShowMails();
  void ShowUnread();
  void OnPrizesClaimed();
  void OnClickDelectBtn();   // first lets the player tick letters, then deletes those
  void SetPicking(bool isPicking);
  void OnClickOnekeyDelButton();
  void OnClickOneKeyGetRewardButton();

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  GUIGrid<EmailItemButton> mEmailGrid{this, "EmailGrid", &EmailUILogic::UpdateEmailInfo, "EmailItem"};
  Slot<EmailItemContent> mEmailItemContent{this, "EmailContent"};
  Node mNoMails{this, "Background_2"}, mMoreBelow{this, "Background_3"};
  Child<Label> mEmailNotReading{this, "EmailNotReading"}, mEmailDeleteDesc{this, "EmailDeleteDesc?"};
  Click mDelectBtn{this, "DelectButton", &EmailUILogic::OnClickDelectBtn};
  Click mOnekeyDelButton{this, "OnekeyDelButton", &EmailUILogic::OnClickOnekeyDelButton, "ID_Email_OnekeyDelEmail"};
  Click mOneKeyGetRewardButton{this, "OneKeyGetRewardButton", &EmailUILogic::OnClickOneKeyGetRewardButton,
                               "ID_Email_OneKeyGetRewardEmail"};
  Click mCloseButton{this, "CloseButton", &EmailUILogic::Close};
  WhileShown mLists{this, &EmailUILogic::OnListChanged, OnReceiveRemoveEmail};
  WhileShown mCounts{this, &EmailUILogic::ShowUnread, OnReceiveTotalCount};
  WhileShown mOneClaimed{this, &EmailUILogic::OnPrizesClaimed, OnReceiveRemoveItem};
  WhileShown mAllClaimed{this, &EmailUILogic::OnPrizesClaimed, OnReceiveEmailOnekeyGetReward};
  bool mIsPicking = false;
  // Ids of the letters ticked for deletion. An id may outlive its letter; OnClickDelectBtn walks
  // the list and so passes over such leftovers.
  std::set<std::uint32_t> mTicked;
};
