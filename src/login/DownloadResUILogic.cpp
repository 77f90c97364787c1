// Two choices: the map that is wanted now, or all of them.
#include "login/DownloadResUILogic.h"

#include <cmath>

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/doors/login.h"
#include "core/doors/toasts.h"
#include "core/type_events.h"
#include "engine/lang/localise.h"
#include "login/cdn/installed.h"

const TemplateOf<DownloadResUILogic> kTemplate{"DownloadResFrame"};
constexpr const char* kAllScenes = "remotescene";   // their tag in the package

// Held by reference in one of two lists: what is on offer, then what is under way. The entry keeps
// its download operation alive.
struct PakDownlaod {
  std::string Name, Desc;   // a file of the package, or a tag
  std::shared_ptr<PakDownload> DownloaderOperation;
};

void OfferSceneDownload(const std::string& scene) { GetUI<DownloadResUILogic>().Offer(scene); }

void DownloadResUILogic::Offer(const std::string& scene) {
  ShowUI();
  // This path is both what the package fetches and the entry's Name, which is how the loop below
  // recognises a map that is already coming.
  const std::string location = PathManager::GetRemoteScenePath(scene) + ".ui";
  // A running download of all scenes covers whichever map is asked for, so in either case the rows
  // under way are shown and no second fetch is offered.
  for (const auto& running : PakDownlaodings)
    if (running->Name == location || running->Name == kAllScenes) return SetUIStatus(Downloading);
  const auto& package = ResourceManagerSubsystem::Package();
  PakDownlaods = {
      PakDownlaod{location, Localise("ID_DownloadRes_OneRes"), package.DownloadRemote(location)},
      PakDownlaod{kAllScenes, Localise("ID_DownloadRes_AllRes"), package.DownloadRemoteWithTag({kAllScenes})}};
  mChoices.Fill(PakDownlaods.size(), [&](PrefabChooseRes& cell, int i) {
    const double bytes = double(PakDownlaods[i]->DownloaderOperation->Progress().bytes);
    cell.mOneRes->text = PakDownlaods[i]->Desc + " " + CDNHelper::HumanReadableFilesize(bytes);
    // The single map is ticked from the start, so ClickSure finds a choice even if the player
    // touches nothing.
    cell.mToggle->Set(i == 0);
  });
  SetUIStatus(Choosing);
}

// The one place that decides what is visible: the panel holds both the choice and the rows, and
// the preview takes its place only when Small. Entering Downloading also refills the rows.
void DownloadResUILogic::SetUIStatus(int status) {
  UIStatus = status;
  mPanel.SetActive(status != Small);
  mPreview.SetActive(status == Small);
  mChoose.SetActive(status == Choosing);
  mRunning.SetActive(status == Downloading);
  if (status == Downloading) ShowRunning();
}
void DownloadResUILogic::ShowRunning() {
  mRows.Fill(PakDownlaodings.size(),
             [&](PrefabDownloading& cell, int i) { cell.mOneRes->text = PakDownlaodings[i]->Desc; });
}

// The first ticked choice is started; with none ticked the click does nothing.
void DownloadResUILogic::ClickSure() {
  for (int i = 0; i < mChoices.Size(); ++i)
    if (mChoices[i].mToggle->Value()) return StartDownload(PakDownlaods[i]);
}

void DownloadResUILogic::StartDownload(const Ref<PakDownlaod>& download) {
  PakDownlaodings.push_back(download);
  PakDownlaods.clear();
  SetUIStatus(Downloading);
  download->DownloaderOperation->Start(
      [](const DownloadProgress&) {},
      [this, name = download->Name](bool isComplete) { DownloadOver(name, isComplete); });
}

// Runs for success and failure alike. The entry is found by name, since its index may have shifted
// while others ended or were cancelled.
void DownloadResUILogic::DownloadOver(const std::string& name, bool isComplete) {
  std::erase_if(PakDownlaodings, [&](const auto& running) { return running->Name == name; });
  if (isComplete) {
    // The files are put to use before the event goes out, so that its listeners can already load
    // them.
    ResourceManagerSubsystem::UseDownloads();
    TypeEvent<PakDownloadOver>()({});
  }
  ShowToast(Localise(isComplete ? "ID_DownloadRes_Suc" : "ID_DownloadRes_Err"), isComplete ? Positive : UnPositive);
  PakDownlaodings.empty() ? HideUI() : ShowRunning();
}
// The index is that of the row clicked. It fits the list because the rows are refilled after each
// entry that comes or goes.
void DownloadResUILogic::DownloadCancel(int index) {
  PakDownlaodings.erase(PakDownlaodings.begin() + index);   // which ends it
  PakDownlaodings.empty() ? HideUI() : ShowRunning();
}
void DownloadResUILogic::PrefabDownloading::OnClickCancelDownload() {
  Owner<DownloadResUILogic>().DownloadCancel(Index());
}

// This holds for the choice as well: if an earlier download is still running, closing the offer
// makes the screen small.
void DownloadResUILogic::OnClose() { PakDownlaodings.empty() ? HideUI() : SetUIStatus(Small); }

// A size of 0 gives 0 instead of a division by zero.
static float PartOf(const DownloadProgress& progress) {
  return progress.bytes > 0 ? float(double(progress.bytesDone) / double(progress.bytes)) : 0;
}

// The total adds bytes and doesn't average the parts: 90 of 100 and 0 of 800 make 0.1, not 0.45.
void DownloadResUILogic::OnUpdate() {
  Screen::OnUpdate();
  DownloadProgress all;
  for (int i = 0; i < int(PakDownlaodings.size()); ++i) {
    const DownloadProgress& one = PakDownlaodings[i]->DownloaderOperation->Progress();
    all.bytes += one.bytes;
    all.bytesDone += one.bytesDone;
    if (UIStatus == Downloading) mRows[i].mProgress->Set(PartOf(one));
  }
  // The ring moves in tenths: 0.26 becomes 2.6, rounds to 3 and shows as 0.3.
  if (UIStatus == Small) mRing->fillAmount = std::round(PartOf(all) * 10) / 10;
}
