// The dialogs that ask the player: a text, one or two buttons, perhaps a check box or a countdown.
#pragma once
#include "core/doors/dialogs.h"
#include "ui/common/PopUp.h"
#include "ui/framework/asks_player.h"

// What all of them do. Derive from it for a dialog that looks or answers differently.
class AnyDialog : public PopUp, public AsksPlayer {
 public:
  AnyDialog();
  ~AnyDialog() override;
  bool CantWait(const Any& param) const override;
  void OnOpen(const Any& param) override;   // a Ref<DialogData>
  void OnUpdate() override;
  void OnClose() override;   // close button and back key: no answer, if he needn't give one

 protected:
  virtual void Ask();   // once for each question: news leave alone what he ticks and writes
  virtual void OnClickOKButton();
  virtual void OnClickCancelButton();
  virtual void OnToggleButton();
  virtual void PlaceButtons() = 0;
  virtual bool IsEitherOr() const { return bool(mData->mCancelCallback); }   // "Cancel" does more than close it
  virtual bool IsLiftedBy(int guideStep) const { return guideStep != 0; }    // over what the tutorial covers
  void PlaceButtons(glm::vec2 ok, glm::vec2 cancel);   // the other way round when the record says so
  bool HasTwoButtons() const { return !mData->mCancelDesc.empty(); }

  Ref<DialogData> mData;
  Child<Label> mTitle{this, "Title?"}, mDescription{this, "Description"};
  Child<Label> mOKLabel{this, "OKLabel"}, mCancelLabel{this, "CancelLabel"};
  Click mOKButton{this, "OKButton", &AnyDialog::OnClickOKButton};
  Click mCancelButton{this, "CancelButton", &AnyDialog::OnClickCancelButton};
  Click mCloseButton{this, "CloseButton", &AnyDialog::OnClose};

 private:
  void ShowTexts();
  void GildButtons();
  void CountDown();
  void FollowGuide();

  Node mMask{this, "Mask?"}, mTwoShow{this, "TwoShow?"}, mScrollView{this, "ScrollView?"};
  Click mToggleButton{this, "ToggleButton?", &AnyDialog::OnToggleButton};
  Child<Label> mToggleLabel{this, "ToggleLabel?"};
  Node mToggleSprite{this, "ToggleSprite?"};   // the tick
  float mUpdateTime = 0;                       // seconds until it cancels itself
  bool mIsCancelGolden = false;                // else OK is, as in the template
};

class DialogUILogic : public AnyDialog {
 protected:
  void Ask() override;
  void PlaceButtons() override;

 private:
  glm::vec3 mFullScale{0};
};

// Stands over the loading screen.
class LoadingDialog : public DialogUILogic {
 public:
  int CameraLayer() const override;
};

class NewDialogUILogic : public AnyDialog {
 protected:
  void PlaceButtons() override;
};

// Before the player spends something.
class CostDialogUILogic : public NewDialogUILogic {
 public:
  void OnUpdate() override;

 protected:
  void Ask() override;
  void PlaceButtons() override;

 private:
  Child<Label> mDesc2{this, "Desc"}, mIconDesc{this, "IconDesc", "ID_Guild_CurOwn"}, mNum{this, "Num"};
  Child<Sprite> mIcon{this, "Icon"};
};
