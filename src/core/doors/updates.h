// What the player sees while the game is brought up to date: a panel over the title screen, and questions about it.
#pragma once
#include "core/doors/dialogs.h"

struct UpdateDialogData {
  std::string mTitle, mDesc, mOKDesc, mProgressText;
  Callback mOKCallback, mRetryCallback;   // without them there are no such buttons
};
namespace CDNHelper {
bool CDNUpdateIsComplete();   // all downloadable content is there
}
void ShowUpdateDialog(const UpdateDialogData& data);
void HideUpdateDialog();
void UpdateProgressDialogInfo(const std::string& title, const std::string& text, const std::string& desc);
void UpdateProgressDialogProgress(std::int64_t done, std::int64_t whole);   // a download, in bytes
void UpdateDialogCheckProgress(float done);                                 // any other work, from 0 to 1
void ShowUpdateError(const std::string& text, Callback retry);

// Only their buttons close these.
void ShowUpdateTipOneButton(const std::string& desc, const std::string& okDesc, Callback ok);
void ShowUpdateTipTwoButton(const std::string& desc, const std::string& okDesc, Callback ok,
                            const std::string& cancelDesc, Callback cancel);
void ShowUpdateDownloadDialog(Ref<DialogData> data);   // before a download that the player may refuse
