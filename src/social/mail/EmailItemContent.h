// The open letter: who writes, what, and what is enclosed.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "ui/cells/ItemCell.h"

namespace PROTO_EMAIL {
struct TEmail;
struct TItemInfo;
}

// Shows one letter at a time and holds on to it in mCheckMail. The mailbox screen opens a letter
// here and later asks CheckMail which one it was, both to mark its row in the list and to find it
// again when a new list arrives. Passing nullptr leaves nothing open.
class EmailItemContent : public GUIGridCell {
 public:
  ~EmailItemContent() override;
  void Init() override;
  void OnShowTaskItemContent(const Ref<PROTO_EMAIL::TEmail>& mail);   // none: nothing is open
  void RefreshContent();
  // Hands out the member itself, not a copy. Copy the Ref first if the old letter is still needed
  // after OnShowTaskItemContent, as EmailUILogic::ReloadDatas does.
  const Ref<PROTO_EMAIL::TEmail>& CheckMail() const { return mCheckMail; }

 private:
  struct EmailContentItem : ItemCell {
    EmailContentItem();
    void UpdateEmailItem(const PROTO_EMAIL::TEmail& mail, const PROTO_EMAIL::TItemInfo& enclosed);
    Child<Sprite> mBGSprite{this, "BGSprite"}, mLockCondition{this, "LockCondition?"};
    Node mExpSprite{this, "ExpSprite?"};
    Child<TweenScale> mTweenScale{this, "."};
  };
  void OnClickGetAll();
  std::string CheckCurrencyOfTheEmallIsFull() const;   // what would go over its limit: "Gold,Fuel"
  void GetEmall();

  Child<Label> mTitle{this, "TitleLabel"}, mContent{this, "ContentLabel"}, mRetentionTime{this, "RetentionTime"};
  GUIGrid<EmailContentItem> mGrid{this, "EmailItemGrid", "EmailContentItem"};
  Click mGetAllButton{this, "GetAllButton", &EmailItemContent::OnClickGetAll, "ID_Email_ReceiveAward"};
  Node mLetter{this, "Letter"}, mNothingOpen{this, "NothingOpen"};
  Node mEnclosed{this, "EmailItemScroll"}, mIsReceived{this, "IsReceived"};
  Ref<PROTO_EMAIL::TEmail> mCheckMail;
};
