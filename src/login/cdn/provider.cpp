// The steps of one kind of content: check file, downloads, installation.
#include "login/cdn/provider.h"

#include "core/background.h"
#include "core/device/files.h"
#include "core/doors/updates.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "engine/device/files.h"
#include "engine/device/web_requests.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "login/cdn/install.h"
#include "login/cdn/installed.h"
#include "login/cdn/signature.h"

using enum E_CDNUpdateFailedReason;
constexpr float kCheckLimit = 90, kCheckStep = kCheckLimit / 400;   // seconds: the bar moves in 400 steps
constexpr int kMostCheckFailures = 3;

List<DownloadData> MissingFiles(const CDNSource& source, const std::string& checkFile) {
  const List<std::string> here = Split(CDNHelper::GetMD5ByType(source.CurrentCDNType), ";");
  List<DownloadData> files = ReadCheckFile(checkFile);
  std::erase_if(files, [&](const DownloadData& file) { return !file.md5Hash.empty() && here.Contains(file.md5Hash); });
  return files;
}

void CDNProvider::StartDownload() {
  UpdateProgressDialogInfo(Localise("ID_CDN_CheckResUpdate"), "", mSource.Desc);
  WaitForCheckFile();
  AskCheckFile();
}

// The bar moves while nobody answers, so that the player sees that something goes on.
void CDNProvider::WaitForCheckFile() {
  if (mHasCheckFile || mIsOver) return;
  if (mWaited >= kCheckLimit) return End(mLastReason);
  UpdateDialogCheckProgress(mWaited / kCheckLimit);
  mWaited += kCheckStep;
  GameManager::TimeManager().RegisteTime(kCheckStep, {this, &CDNProvider::WaitForCheckFile});
}

void CDNProvider::AskCheckFile() {
  Request({.url = mSource.CheckFileUrl()}, [self = Weak<CDNProvider>(this)](const WebReply& reply) {
    if (!self || self->mIsOver) return;
    reply ? self->TakeCheckFile(reply.body) : self->CheckFileFailed(reply.error);
  });
}
void CDNProvider::CheckFileFailed(const std::string& error) {
  LogError(Assets, "Download: CDNCheck File Error: {0}", error);
  mLastReason = GetFailedReason(error);
  if (++mCheckFailures <= kMostCheckFailures)
    return void(GameManager::TimeManager().RegisteTime(1, {this, &CDNProvider::AskCheckFile}));
  const auto again = [this] {
    mCheckFailures = 0;
    mWaited = 0;
    AskCheckFile();
  };
  ShowUpdateTipTwoButton(Localise("ID_CDN_CheckResUpdateFailed"), Localise("ID_Retry"), {this, again},
                         Localise("ID_Setting_QuitGame"), GameManager::QuiteGame);
}

static void Refuse(const std::string& type, const std::string& fault) {
  LogError(Assets, "the update of {0} is left out: {1}", type, fault);
}

static bool IsWhole(const DownloadData& file) { return !file.md5Hash.empty() && !file.dataFileName.empty(); }

void CDNProvider::TakeCheckFile(const std::string& text) {
  mHasCheckFile = true;
  if (const auto files = ReadCheckFile(text); files.empty() || !std::ranges::all_of(files, IsWhole)) {
    LogError(Assets, "the list of {0} is empty, or names a file without a digest or a name", mSource.CurrentCDNType);
    return End(InvalidCDN);
  }
  static const std::string publicKey = ReadFile(AssetFile("Datas/Setting/UpdateKey.pem")).value_or("");
  const std::string fault = FaultOf(text, mSource.CurrentCDNType, mSource.HttpUrl, publicKey);
  if (!fault.empty()) {
    Refuse(mSource.CurrentCDNType, fault);
    return End(Refused);
  }
  if (!publicKey.empty()) mNumber = SignedValue(text, "number");
  if (const std::string& type = mSource.CurrentCDNType; type == "resource" || type == "ResMultiLang")
    CDNHelper::CheckNewestResource(type, text);
  mToDownload = MissingFiles(mSource, text);
  for (const DownloadData& file : ReadCheckFile(text))
    if (!mOffered.Contains(file.md5Hash)) mOffered.push_back(file.md5Hash);
  for (const std::string& md5 : Split(CDNHelper::GetMD5ByType(mSource.CurrentCDNType), ";"))
    if (mOffered.Contains(md5)) mMD5Hash.push_back(md5);
  for (const DownloadData& file : mToDownload) mBytes += file.dataSizeByte;
  UpdateProgressDialogInfo(Localise("ID_CDN_ResourcesUpdate"), "", mSource.Desc);
  DownloadNext();
}

void CDNProvider::DownloadNext() {
  if (mToDownload.empty()) return InstallNext();
  const DownloadData file = mToDownload.front();
  mToDownload.erase(mToDownload.begin());
  const std::string url = mSource.HttpUrl.substr(0, mSource.HttpUrl.rfind('/') + 1) + file.dataFileName;
  mDownload = std::make_unique<Download>(
      file, url, [this](std::int64_t bytes) { UpdateProgressDialogProgress(mBytesDone + bytes, mBytes); },
      [this, file](E_CDNUpdateFailedReason reason) {
        if (reason != Complete) return End(reason);
        mBytesDone += file.dataSizeByte;
        mToInstall.push_back(file);
        DownloadNext();
      });
  mDownload->Start();
}

static E_CDNUpdateFailedReason Install(const std::string& type, const std::string& saved,
                                       std::atomic<float>& progress) {
  const auto bytes = GameUtil::GetByteFromFile(saved);
  const auto files = bytes ? DecodeCDNFiles(*bytes) : std::nullopt;
  if (!files) {
    LogError(Assets, "a pack of {0} can't be unpacked", type);
    return InvalidCDN;
  }
  const std::string fault = FaultIn(type, *files);
  if (!fault.empty()) {
    Refuse(type, fault);
    return Refused;
  }
  return InstallCDNFiles(type, *files, progress) ? Complete : NoRoom;
}

void CDNProvider::InstallNext() {
  if (mToInstall.empty()) {
    KeepNumber(kListKind + mSource.CurrentCDNType, mNumber);
    Remember();
    return End(Complete);
  }
  auto reason = std::make_shared<E_CDNUpdateFailedReason>();
  mUnZipProgress = std::make_shared<std::atomic<float>>();
  RunInBackground([reason, progress = mUnZipProgress, type = mSource.CurrentCDNType,
                   saved = SavedFile(mToInstall.front().md5Hash)] { *reason = Install(type, saved, *progress); },
                  {this, [this, reason] { Installed(*reason); }});
  ShowUnpacking();
}
void CDNProvider::ShowUnpacking() {
  if (!mUnZipProgress || mIsOver) return;
  UpdateProgressDialogInfo(Localise("ID_CDN_Unzip"), "", mSource.Desc);
  UpdateDialogCheckProgress(*mUnZipProgress);
  GameManager::TimeManager().RegisteTime(0.1f, {this, &CDNProvider::ShowUnpacking});
}
void CDNProvider::Installed(E_CDNUpdateFailedReason reason) {
  mUnZipProgress.reset();
  const std::string md5 = mToInstall.front().md5Hash;
  GameUtil::DeleteFile(SavedFile(md5));
  if (reason != Complete) return End(reason);
  mToInstall.erase(mToInstall.begin());
  mMD5Hash.push_back(md5);
  Remember();
  InstallNext();
}

// In the server's order; what it no longer offers is forgotten.
void CDNProvider::Remember() const {
  std::string md5s;
  for (const std::string& md5 : mOffered)
    if (mMD5Hash.Contains(md5)) md5s += (md5s.empty() ? "" : ";") + md5;
  if (!md5s.empty()) CDNHelper::SetMD5Config(mSource.CurrentCDNType, md5s);
}

void CDNProvider::End(E_CDNUpdateFailedReason reason) {
  if (std::exchange(mIsOver, true)) return;
  mUnZipProgress.reset();
  mOver(reason);
}
