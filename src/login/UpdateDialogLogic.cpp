// Shows how an update goes.
#include "login/UpdateDialogLogic.h"

#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/global_variables.h"
#include "core/random.h"
#include "core/stages/stage_manager.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "login/cdn/installed.h"

// Shows the progress of an update and asks the questions that come with it. Callers use the free
// functions at the end, which fetch or open the right screen and pass their data on. The progress
// dialog keeps its texts and callbacks in mData and redraws from there, while progress goes
// straight to the bar and its labels. The stage screen is fed by messages instead.
const TemplateOf<UpdateDialogLogic> kDialog{"UpdateDialogFrame"};
const TemplateOf<UpdateTipUILogic> kTip{"UpdateTipFrame"};
const TemplateOf<UpdateDownloadDialogUILogic> kDownload{"DialogFrame"};
const TemplateOf<UpdateUILogic> kStage{"UpdateFrame"};

void UpdateDialogLogic::InitData(const UpdateDialogData& data) {
  mData = data;
  ShowUI();
  // The flag is up while the picture loop runs, so a second call doesn't start another loop. The
  // dialog must be shown before, as the loop ends at once when it isn't visible.
  if (!std::exchange(mHasPictures, true)) ShowPictures();
}

// The rules may hold one for a festival.
static std::string LoadingPicture(int number) {
  const std::string fixed = GameUtil::GetStdGlobalVariablesString(Variable::LoadingPicture);
  return "Loading/" + (fixed.empty() ? Format("Loading{0}", number) : fixed);
}

Routine UpdateDialogLogic::ShowPictures() {
  constexpr int kPictures = 10;
  constexpr float kFade = 0.7f, kStay = 4;   // seconds
  mMainTexture->SetAlpha(0);
  mMainTexture1->SetAlpha(0);
  const int first = RandomRange(0, kPictures);
  for (int turn = 0; IsVisible(); ++turn) {
    // The two textures take turns: the next picture goes to the one that has faded out, so the
    // change isn't seen. For this kStay must be longer than kFade.
    const auto& next = turn % 2 ? mMainTexture1 : mMainTexture;
    const auto& last = turn % 2 ? mMainTexture : mMainTexture1;
    // Starting from 8, the pictures are 9, 10, 1, 2 and so on.
    next->path = LoadingPicture((first + turn) % kPictures + 1);
    TweenAlpha::Begin(next.Object(), kFade, 1);
    TweenAlpha::Begin(last.Object(), kFade, 0);
    // Visibility is tested only after this wait. A dialog that is hidden and shown again in
    // between keeps its running loop.
    co_await Seconds(kStay);
  }
  mHasPictures = false;
}
void UpdateDialogLogic::ReloadDatas() {
  mTitleLabel->text = mData.mTitle;
  mDescLabel->text = mData.mDesc;
  mProgressBarText->text = mData.mProgressText;
  mTitleLabel2->text = "";
  // A button shows only if its callback is set, which is why the click handlers can call it
  // without a test.
  mOKButton.SetActive(bool(mData.mOKCallback));
  mOKButton.SetText(mData.mOKDesc);
  mRetryButton.SetActive(bool(mData.mRetryCallback));
}
void UpdateDialogLogic::UpdateInfo(const std::string& title, const std::string& text, const std::string& desc) {
  mData.mTitle = title;
  mData.mProgressText = text;
  mData.mDesc = desc;
  ReloadDatas();
}
void UpdateDialogLogic::UpdateProcess(float done, const std::string& size) {
  mProgressBar->Set(done);
  mProgressBarText->text = Format("{0:0.0}%", done * 100);
  if (!size.empty()) mTitleLabel2->text = Localise("ID_CDN_ThisTimeDownLoad") + "  " + size;
}
static std::string Size(std::int64_t bytes) { return CDNHelper::HumanReadableFilesize(double(bytes)); }

void UpdateDialogLogic::UpdateDownload(std::int64_t done, std::int64_t whole) {
  if (done < mBytes) {
    mBytes = done;
    mLookedAt = gClock.seconds;
    mSpeed = "";
  }   // another one
  // The speed is taken over at least one second, and calls in between keep the last text. From
  // 1000000 to 4000000 bytes in 1.5 seconds gives 2000000 bytes a second.
  if (const double seconds = gClock.seconds - mLookedAt; seconds >= 1) {
    mSpeed = Format("{0}/s", Size(std::int64_t(double(done - mBytes) / seconds)));
    mBytes = done;
    mLookedAt = gClock.seconds;
  }
  // An unknown size of 0 gives 0 instead of a division, and more bytes than expected stop at 1.
  const float part = whole > 0 ? std::min(float(double(done) / double(whole)), 1.f) : 0;
  UpdateProcess(part, mSpeed.empty() ? Size(whole) : Size(whole) + "  " + mSpeed);
}
void UpdateDialogLogic::ShowUpdateError(const std::string& text, Callback retry) {
  mData.mDesc = text;
  // Stays in mData, and the button with it, until InitData or another error replaces it.
  mData.mRetryCallback = std::move(retry);
  ReloadDatas();
}
void UpdateDialogLogic::OnClickOKButton() {
  // Hidden before the call, so a callback that shows the dialog again isn't undone.
  HideUI();
  mData.mOKCallback();
}
void UpdateDialogLogic::OnClickRetryButton() { mData.mRetryCallback(); }

void UpdateTipUILogic::Show(const std::string& desc, const std::string& okDesc, Callback ok,
                            const std::string& cancelDesc, Callback cancel) {
  OkCallback = std::move(ok);
  CancelCallback = std::move(cancel);
  mDescription->text = desc;
  mOKButton.SetText(okDesc);
  mCancelButton.SetText(cancelDesc);
  mCancelButton.SetActive(!cancelDesc.empty());
}
void UpdateTipUILogic::Answer(Callback UpdateTipUILogic::* answer) {
  // Copied because that question replaces the stored callbacks while this one is still running.
  const Callback call = this->*answer;   // which may ask the next question
  Close();
  call();
}

UpdateUILogic::UpdateUILogic() {
  GameManager::RegisteMsgFunc({this, &UpdateUILogic::OnResourceUpdateProcess}, MsgType_Update_Resource,
                              MsgCmd_Update_Resource_Progress);
}
UpdateUILogic::~UpdateUILogic() {
  // Names the same object, method and message as the constructor, so no message reaches a
  // destroyed screen.
  GameManager::UnRegisteMsgFunc({this, &UpdateUILogic::OnResourceUpdateProcess}, MsgType_Update_Resource,
                                MsgCmd_Update_Resource_Progress);
}
void UpdateUILogic::OnResourceUpdateProcess(const Any& done) {
  // The subscription lasts as long as the object, so a message can come before the widgets are
  // there.
  if (!IsInitUI()) return;
  mSlider->Set(done.Get<float>());
  mLabel->text = Localise("ID_Resrouce_Update_Prograss", int(done.Get<float>() * 100));
}

void ShowUpdateDialog(const UpdateDialogData& data) { GetUI<UpdateDialogLogic>().InitData(data); }
void HideUpdateDialog() { GetUI<UpdateDialogLogic>().HideUI(); }
void UpdateProgressDialogInfo(const std::string& title, const std::string& text, const std::string& desc) {
  GetUI<UpdateDialogLogic>().UpdateInfo(title, text, desc);
}
void UpdateProgressDialogProgress(std::int64_t done, std::int64_t whole) {
  GetUI<UpdateDialogLogic>().UpdateDownload(done, whole);
}
// The empty size leaves the line with the download size as it is.
void UpdateDialogCheckProgress(float done) { GetUI<UpdateDialogLogic>().UpdateProcess(done, ""); }
void ShowUpdateError(const std::string& text, Callback retry) {
  GetUI<UpdateDialogLogic>().ShowUpdateError(text, std::move(retry));
}

void ShowUpdateTipOneButton(const std::string& desc, const std::string& okDesc, Callback ok) {
  // The empty text hides the cancel button, so its empty callback can't be reached by a click.
  Open<UpdateTipUILogic>().Show(desc, okDesc, std::move(ok), "", {});
}
void ShowUpdateTipTwoButton(const std::string& desc, const std::string& okDesc, Callback ok,
                            const std::string& cancelDesc, Callback cancel) {
  Open<UpdateTipUILogic>().Show(desc, okDesc, std::move(ok), cancelDesc, std::move(cancel));
}
void ShowUpdateDownloadDialog(Ref<DialogData> Data) {
  // Without a stage nothing opens, and the data are dropped.
  if (GameManager::StageManager().GetCurStageType() != StageType_None)
    Open<UpdateDownloadDialogUILogic>(std::move(Data));
}
