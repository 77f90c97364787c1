// The run over all kinds of content, and what the player is asked when some of it fails.
#include "login/cdn/update.h"

#include "core/doors/dialogs.h"
#include "core/doors/updates.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/switches.h"
#include "core/text/StringMessageLoc.h"
#include "core/text/text_filter.h"
#include "core/timers.h"
#include "data/tables/meta_data.h"
#include "engine/device/web_requests.h"
#include "engine/lang/localise.h"
#include "login/cdn/installed.h"
#include "login/cdn/patches.h"

using enum E_CDNUpdateFailedReason;

void CDNHelper::UseInstalled(const std::string& type) {
  if (type == "script1") CDNCodeProvider::ReloadScript("Assembly-CSharp.dll");
  if (type == "script2") CDNCodeProvider::ReloadScript("Assembly-CSharp-firstpass.dll");
  if (type == "data") OpenMetaData();
  if (type == "DataLang") StringMessageLoc::ReloadLanguageByte();
  if (type.starts_with("Res") || type == "resource") TextContentFilter::Reload();
}

namespace {
class CDNUpdate : public Tracked {
 public:
  List<CDNSource> mSources;
  bool mIsComplete = false;

  void Start(Callback finished) {
    PointEvent("资源更新开始", "1");
    mFinished = std::move(finished);
    mWaiting = mSources;
    mFailed.clear();
    mIsComplete = false;
    if (mWaiting.empty()) return Finish();
    gSwitches.CDNConfirm ? CountBytes() : Begin();
  }

 private:
  void Begin() {
    ShowUpdateDialog({.mTitle = Localise("ID_CDN_CheckResUpdate"), .mDesc = mWaiting.front().Desc});
    Next();
  }
  struct Count {
    std::size_t unanswered;
    std::int64_t bytes = 0;
    bool hasFailed = false;
  };
  void CountBytes() {
    auto count = std::make_shared<Count>(mSources.size());
    for (const CDNSource& source : mSources)
      Request({.url = source.CheckFileUrl()}, [this, source, count](const WebReply& reply) {
        if (reply)
          for (const DownloadData& file : MissingFiles(source, reply.body)) count->bytes += file.dataSizeByte;
        else
          count->hasFailed = true;
        if (--count->unanswered == 0) OnCounted(*count);
      });
  }
  void OnCounted(const Count& count) {
    if (count.hasFailed) return CountAgain();
    mFailedCounts = 0;
    count.bytes > 0 ? AskAboutSize(count.bytes) : Begin();
  }
  void CountAgain() {
    constexpr int kByItself = 3;
    const Callback again{this, &CDNUpdate::CountBytes};
    if (++mFailedCounts <= kByItself) return void(GameManager::TimeManager().RegisteTime(1, again));
    ShowUpdateTipTwoButton(Localise("ID_CDN_RequestCDNFileInfoFailed"), Localise("ID_Retry"), again,
                           Localise("ID_Setting_QuitGame"), GameManager::QuiteGame);
  }
  void AskAboutSize(std::int64_t bytes) {
    const std::string size = CDNHelper::HumanReadableFilesize(double(bytes));
    ShowUpdateDownloadDialog(DialogData(Localise("CDN_ConfirmTips1", size), Localise("ID_OK"),
                                        {this, &CDNUpdate::Begin}, Localise("ID_Cancel"), GameManager::QuiteGame, "", 4,
                                        false));
  }
  void Next() {
    if (mWaiting.empty()) return mFailed.empty() ? Finish() : AskAboutFailure();
    const CDNSource source = mWaiting.front();
    mWaiting.erase(mWaiting.begin());
    mProvider =
        std::make_unique<CDNProvider>(source, [this, source](E_CDNUpdateFailedReason reason) { Over(source, reason); });
    mProvider->StartDownload();
  }
  void Over(const CDNSource& source, E_CDNUpdateFailedReason reason) {
    if (reason == Complete || reason == Refused) {   // some of its packs may be there all the same
      CDNHelper::UseInstalled(source.CurrentCDNType);
    } else {
      mFailed.push_back(source);
      mReason = reason;
      LogError(Assets, "{0} can't be brought up to date ({1})", source.CurrentCDNType, int(reason));
    }
    Destroy(std::move(mProvider));   // whose method this is
    Next();
  }

  // Names the kinds by their first letters, up to one that can't be done without.
  void AskAboutFailure() {
    std::string types;
    bool isNeeded = mReason == NotReachable;
    for (const CDNSource& source : mFailed) {
      types += (types.empty() ? "" : ".") + source.CurrentCDNType.substr(0, 1);
      if (source.IsNeeded()) {
        isNeeded = true;
        break;
      }
    }
    const char* key = mReason == InvalidCDN    ? "ID_CDN_FileInvalid"
                      : mReason == NoRoom      ? "ID_CDN_NoRoom"
                      : mReason == URLNotFound ? "ID_CDN_WWWError"
                                               : "ID_CDNDownloadFailed";
    const std::string text = Format("{0}  ( ErrorCode : {1} - {2} )", Localise(key), types, int(mReason));
    const Callback retry{this, &CDNUpdate::Retry};
    isNeeded ? ShowUpdateTipOneButton(text, Localise("ID_Retry"), retry)
             : ShowUpdateTipTwoButton(text, Localise("ID_OK"), {this, &CDNUpdate::Finish}, Localise("ID_Retry"), retry);
  }
  void Retry() {
    mWaiting = std::exchange(mFailed, {});
    Next();
  }

  void Finish() {
    mIsComplete = true;
    PointEvent("资源更新结束", mFailed.empty() ? "1" : "2");
    if (mFailed.empty()) DeleteSavedFiles();
    HideUpdateDialog();
    mFinished();
  }

  Callback mFinished;
  List<CDNSource> mWaiting, mFailed;
  int mFailedCounts = 0;
  E_CDNUpdateFailedReason mReason = Complete;   // of the last failure
  std::unique_ptr<CDNProvider> mProvider;
};
}   // namespace

static CDNUpdate& Update() {
  static CDNUpdate update;
  return update;
}
void CDNHelper::InitCDNProvider() { Update().mSources.clear(); }
void CDNHelper::AddCDNProvider(CDNSource source) { Update().mSources.push_back(std::move(source)); }
void CDNHelper::StartDownloadCDNData(Callback finished) { Update().Start(std::move(finished)); }
bool CDNHelper::CDNUpdateIsComplete() { return Update().mIsComplete; }
