// Shows how an update goes.
#include "login/UpdateDialogLogic.h"

#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "engine/lang/localise.h"
#include "login/cdn/installed.h"

const TemplateOf<UpdateDialogLogic> kDialog{"UpdateDialogFrame"};
const TemplateOf<UpdateTipUILogic> kTip{"UpdateTipFrame"};
const TemplateOf<UpdateDownloadDialogUILogic> kDownload{"DialogFrame"};

void UpdateDialogLogic::InitData(const UpdateDialogData& data) {
  mData = data;
  ShowUI();
}
void UpdateDialogLogic::ReloadDatas() {
  mTitleLabel->text = mData.mTitle, mDescLabel->text = mData.mDesc, mProgressBarText->text = mData.mProgressText;
  mTitleLabel2->text = "";
  mOKButton.SetActive(bool(mData.mOKCallback)), mOKButton.SetText(mData.mOKDesc);
  mRetryButton.SetActive(bool(mData.mRetryCallback));
}
void UpdateDialogLogic::UpdateInfo(const std::string& title, const std::string& text, const std::string& desc) {
  mData.mTitle = title, mData.mProgressText = text, mData.mDesc = desc;
  ReloadDatas();
}
void UpdateDialogLogic::UpdateProcess(float done, const std::string& size) {
  mProgressBar->Set(done);
  mProgressBarText->text = Format("{0:0.0}%", done * 100);
  if (!size.empty()) mTitleLabel2->text = Localise("ID_CDN_ThisTimeDownLoad") + "  " + size;
}
void UpdateDialogLogic::ShowUpdateError(const std::string& text, Callback retry) {
  mData.mDesc = text, mData.mRetryCallback = std::move(retry);
  ReloadDatas();
}
void UpdateDialogLogic::OnClickOKButton() {
  HideUI();
  mData.mOKCallback();
}
void UpdateDialogLogic::OnClickRetryButton() { mData.mRetryCallback(); }

void UpdateTipUILogic::Show(const std::string& desc, const std::string& okDesc, Callback ok,
                            const std::string& cancelDesc, Callback cancel) {
  OkCallback = std::move(ok), CancelCallback = std::move(cancel);
  mDescription->text = desc;
  mOKButton.SetText(okDesc), mCancelButton.SetText(cancelDesc);
  mCancelButton.SetActive(!cancelDesc.empty());
}
void UpdateTipUILogic::Answer(Callback UpdateTipUILogic::*answer) {
  const Callback call = this->*answer;   // which may ask the next question
  Close();
  call();
}

void ShowUpdateDialog(const UpdateDialogData& data) { GetUI<UpdateDialogLogic>().InitData(data); }
void HideUpdateDialog() { GetUI<UpdateDialogLogic>().HideUI(); }
void UpdateProgressDialogInfo(const std::string& title, const std::string& text, const std::string& desc) {
  GetUI<UpdateDialogLogic>().UpdateInfo(title, text, desc);
}
void UpdateProgressDialogProgress(std::int64_t done, std::int64_t whole) {
  GetUI<UpdateDialogLogic>().UpdateProcess(whole > 0 ? std::min(float(done) / float(whole), 1.0f) : 0,
                                           CDNHelper::HumanReadableFilesize(double(whole)));
}
void UpdateDialogCheckProgress(float done) { GetUI<UpdateDialogLogic>().UpdateProcess(done, ""); }
void ShowUpdateError(const std::string& text, Callback retry) {
  GetUI<UpdateDialogLogic>().ShowUpdateError(text, std::move(retry));
}

void ShowUpdateTipOneButton(const std::string& desc, const std::string& okDesc, Callback ok) {
  Open<UpdateTipUILogic>().Show(desc, okDesc, std::move(ok), "", {});
}
void ShowUpdateTipTwoButton(const std::string& desc, const std::string& okDesc, Callback ok,
                            const std::string& cancelDesc, Callback cancel) {
  Open<UpdateTipUILogic>().Show(desc, okDesc, std::move(ok), cancelDesc, std::move(cancel));
}
void ShowUpdateDownloadDialog(Ref<DialogData> Data) {
  if (GameManager::StageManager().GetCurStageType() != StageType_None)
    Open<UpdateDownloadDialogUILogic>(std::move(Data));
}
