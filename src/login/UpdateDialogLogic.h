// The screens that show an update. For what they do see core/doors/updates.h.
#pragma once
#include "core/doors/updates.h"
#include "engine/scene/routine.h"
#include "ui/common/dialogs/DialogUILogic.h"

// Declares the screens of an update: a dialog with title, description, pictures and progress, a
// question with two answers, and the base screen of the update stage with its own bar. Widgets are
// members tied by name to parts of the screen, and each button carries the member function that a
// click calls. The dialog keeps the byte count and the time of its last look, because a speed
// needs two readings.
class UpdateDialogLogic : public Screen {
 public:
  void InitData(const UpdateDialogData& data);
  void ReloadDatas() override;
  void UpdateInfo(const std::string& title, const std::string& text, const std::string& desc);
  void UpdateProcess(float done, const std::string& size);
  void UpdateDownload(std::int64_t done, std::int64_t whole);
  void ShowUpdateError(const std::string& text, Callback retry);

 private:
  void OnClickOKButton();
  void OnClickRetryButton();
  Routine ShowPictures();   // they take turns while it works

  UpdateDialogData mData;
  bool mHasPictures = false;
  std::int64_t mBytes = 0;   // that had come at the last look at the speed
  double mLookedAt = 0;      // seconds
  std::string mSpeed;
  Child<Texture> mMainTexture{this, "MainTexture"}, mMainTexture1{this, "MainTexture1"};
  Child<Label> mTitleLabel{this, "Title"}, mTitleLabel2{this, "Title2"}, mDescLabel{this, "Description"};
  Child<Label> mProgressBarText{this, "ProgressText"};
  Child<ProgressBar> mProgressBar{this, "ProgressBar"};
  Click mOKButton{this, "OKButton", &UpdateDialogLogic::OnClickOKButton};
  Click mRetryButton{this, "RetryButton", &UpdateDialogLogic::OnClickRetryButton, "ID_Retry"};
};

class UpdateTipUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  // Empty on purpose: the back key answers nothing, so the question stays open until one of its
  // two buttons is pressed.
  void OnClose() override {}   // the back key
  void Show(const std::string& desc, const std::string& okDesc, Callback ok, const std::string& cancelDesc,
            Callback cancel);

 private:
  // Takes a pointer to the member and not the callback itself, so both buttons share one path and
  // the callback is looked up at the click, after Show has been given it.
  void Answer(Callback UpdateTipUILogic::* answer);
  void OnClickOKButton() { Answer(&UpdateTipUILogic::OkCallback); }
  void OnClickCancelButton() { Answer(&UpdateTipUILogic::CancelCallback); }

  Callback OkCallback, CancelCallback;
  Child<Label> mDescription{this, "Description"};
  Click mOKButton{this, "OKButton", &UpdateTipUILogic::OnClickOKButton};
  Click mCancelButton{this, "CancelButton", &UpdateTipUILogic::OnClickCancelButton};
};

class UpdateDownloadDialogUILogic : public DialogUILogic {};

// The whole screen of the update stage: MsgCmd_Update_Resource_Progress tells how far it is, from 0 to 1.
class UpdateUILogic : public Screen {
 public:
  UpdateUILogic();
  ~UpdateUILogic() override;
  bool IsBaseUI() const override { return true; }
  // Goes through the handler of the progress message with 0, so the reset and later progress set
  // the bar and its text in one place.
  void ReloadDatas() override { OnResourceUpdateProcess(0.f); }

 private:
  void OnResourceUpdateProcess(const Any& done);
  Child<ProgressBar> mSlider{this, "ProgressBar"};
  Child<Label> mLabel{this, "ProgressText"};
};
