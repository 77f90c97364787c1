// The steps of an update: version, manifest, files.
#include "core/assets/package_update.h"

#include "core/assets/resources.h"
#include "core/doors/updates.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "engine/lang/localise.h"

// Leads the player through an update of the package: version, then manifest, then files, with a
// dialog that shows the progress. Each step goes through Begin, and its reply either starts the
// next step or calls Failed, which repeats it. The steps share one count of retries, which must be
// back at 0 when a new step begins. Finish puts the downloads to use, closes the dialog and calls
// back.
constexpr int kMostRetries = 3;
constexpr float kPause = 1;   // seconds before a retry

namespace {
class PackageUpdate : public Tracked {
 public:
  void Start(Callback finished) {
    mFinished = std::move(finished);
    mRetryCount = 0;
    ShowUpdateDialog({.mTitle = Localise("ID_Update")});
    UpdateVersion();
  }

 private:
  using Step = void (PackageUpdate::*)();
  PakAssetLoader& Package() { return ResourceManagerSubsystem::Package(); }

  // `key` names the step's texts: it runs, it is tried again, it has failed for good.
  void Begin(const std::string& key, Step step) {
    const std::string text =
        mRetryCount == 0 ? Localise(key) : Format("{0} {1}/{2}", Localise(key + "_Err"), mRetryCount, kMostRetries);
    UpdateProgressDialogInfo(Localise("ID_Update"), "", text);
    // The first try runs at once. A retry waits for the timer, so that a failing server isn't
    // asked again without a pause.
    if (mRetryCount == 0) return (this->*step)();
    GameManager::TimeManager().RegisteTime(kPause, {this, step});
  }

  void Failed(const std::string& key, Step retry) {
    // Failures 1 to 3 lead to a retry; the fourth makes 4 <= 3 false and asks the player. `retry`
    // is the method that calls Begin, not the request itself, so that text and pause come with it.
    if (++mRetryCount <= kMostRetries) return (this->*retry)();
    const auto again = [this, retry] {
      mRetryCount = 0;
      (this->*retry)();
    };
    ShowUpdateTipTwoButton(Localise(key + "_Err_Over"), Localise("ID_Retry"), {this, again},
                           Localise("ID_Setting_QuitGame"), GameManager::QuiteGame);
  }

  void UpdateVersion() { Begin("ID_Update_UpdateVersion", &PackageUpdate::AskVersion); }
  void AskVersion() {
    Package().UpdateVersionAsync([this](EPakUpdateRes result) {
      if (result != EPakUpdateRes::Success) return Failed("ID_Update_UpdateVersion", &PackageUpdate::UpdateVersion);
      // Otherwise the manifest would begin as a retry, with the text of an error and a pause.
      mRetryCount = 0;
      UpdateManifest();
    });
  }

  void UpdateManifest() { Begin("ID_Update_UpdateManifest", &PackageUpdate::AskManifest); }
  void AskManifest() {
    Package().UpdateManifestAsync([this](EPakUpdateRes result) {
      if (result != EPakUpdateRes::Success) return Failed("ID_Update_UpdateManifest", &PackageUpdate::UpdateManifest);
      mRetryCount = 0;
      CreateDownloader();
    });
  }

  void Finish() {
    // Before mFinished, so that what follows already finds the new templates.
    ResourceManagerSubsystem::UseDownloads();
    HideUpdateDialog();
    mFinished();
  }

  void CreateDownloader() {
    // Made anew for each retry: it lists only what is still missing, so files that arrived aren't
    // fetched twice. This replaces the former download while that one is still calling back.
    mDownload = Package().DownloadRemoteWithTag();
    if (!mDownload->IsNeeded()) return Finish();
    Begin("ID_Update_DownloadWebFiles", &PackageUpdate::Download);
  }
  void Download() {
    mDownload->Start(ShowProgress, [this](bool isComplete) {
      // A retry goes back to CreateDownloader because a PakDownload can be started only once.
      isComplete ? Finish() : Failed("ID_Update_DownloadWebFiles", &PackageUpdate::CreateDownloader);
    });
  }
  static void ShowProgress(const DownloadProgress& progress) {
    UpdateProgressDialogProgress(progress.bytesDone, progress.bytes);
  }

  Callback mFinished;
  int mRetryCount = 0;   // of the step under way
  std::unique_ptr<PakDownload> mDownload;
};
}   // namespace

void PakUpdateRes(Callback finished) {
  // Static, since replies and timers come back to it long after this function has returned.
  static PackageUpdate update;
  ResourceManagerSubsystem::Package().HasServer() ? update.Start(std::move(finished)) : finished();
}
