// Dialogs with one purpose each: a late OK, a plain confirmation, "not again today", a line of text.
#pragma once
#include "ui/common/dialogs/DialogUILogic.h"

// OK answers only after a while, in which a ring runs down.
class EnsureDialogUI : public AnyDialog {
 public:
  void OnUpdate() override;
  void OnClose() override { Close(); }

 protected:
  void Ask() override;
  void OnClickOKButton() override;
  void OnClickCancelButton() override { Close(); }
  void PlaceButtons() override;

  float mLockSeconds = 20;
  double mShownAt = 0;

 private:
  float Remaining() const;
  Child<Label> mConfirmCDValue{this, "CD"};
  Child<Sprite> mConfirmBg{this, "CDBg"};
};

// It may come up under a finger that touches something else, again and again: the while begins anew with each touch.
class PayDialogUI : public EnsureDialogUI {
 public:
  PayDialogUI() { mLockSeconds = 1; }
  void OnUpdate() override;
  void OnClose() override;   // however he closes it, he doesn't pay

 protected:
  void OnClickCancelButton() override { OnClose(); }
  bool IsEitherOr() const override { return false; }

 private:
  int mTouches = 0;
};

// Only an answer takes it away.
class MustReadDialogUI : public PayDialogUI {
 public:
  bool CantWait(const Any&) const override { return true; }
  void OnClose() override;   // cancels, if he may

 protected:
  bool IsEitherOr() const override { return true; }   // others wait for his answer
};

class ConfirmDialogUILogic : public PopUp, public AsksPlayer {
 public:
  struct Question {
    std::string text;
    Callback confirmed;
    int type;   // not 0: only informs
  };
  void OnOpen(const Any& param) override;   // a Question

 private:
  void OnClickConfirm();
  void OnClickOtherClose();

  Child<Label> mDesc{this, "Desc"};
  Click mConfirmButton{this, "ConfirmButton", &ConfirmDialogUILogic::OnClickConfirm, "ID_OK"};
  Click mConfirmCloseButton{this, "ConfirmCloseButton", &ConfirmDialogUILogic::Close};
  Click mBackground{this, "MaskBgCollider", &ConfirmDialogUILogic::OnClickOtherClose};
  Question mQuestion{"", {}, -1};
};

class TipsNotTodayDialogUILogic : public PopUp, public AsksPlayer {
 public:
  struct Question {
    std::string text, sign;   // of the reminder that can be switched off; empty: it can't
    Callback ok;
  };
  void OnOpen(const Any& param) override;   // a Question

 private:
  void OnClickOKButton();
  void OnClickCheckBox();

  Child<Label> mTipsDesc{this, "TipsDesc"}, mTipsNotToday{this, "TipsNotToday", "ID_TipsNotToday"};
  Node mMark{this, "CheckMark"};
  Click mOKButton{this, "OKButton", &TipsNotTodayDialogUILogic::OnClickOKButton, "ID_OK"};
  Click mCloseButton{this, "CloseButton", &TipsNotTodayDialogUILogic::Close};
  Click mCheckBox{this, "CheckBox", &TipsNotTodayDialogUILogic::OnClickCheckBox};
  Question mQuestion;
};

class MessageBoxLogic : public PopUp {
 public:
  void Show(const std::string& text);

 private:
  Child<Label> mDescLabel{this, "ItemDesc"};
  Click mAnywhere{this, "Cover", &MessageBoxLogic::HideUI};
};
