// Offers to fetch a map that the client doesn't ship with, and shows how it comes. Made small, it leaves a ring in the
// corner while the player goes on.
#pragma once
#include "ui/framework/screen.h"

struct PakDownlaod;

class DownloadResUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Offer(const std::string& scene);
  void OnUpdate() override;
  void OnClose() override;   // makes it small while something comes

 private:
  enum Status { Choosing, Downloading, Small };
  struct PrefabChooseRes : GUIGridCell {
    Child<Toggle> mToggle{this, "."};
    Child<Label> mOneRes{this, "lblOneRes"};
  };
  struct PrefabDownloading : GUIGridCell {
    void OnClickCancelDownload();
    Child<Label> mOneRes{this, "lblOneRes"};
    Child<ProgressBar> mProgress{this, "pbDownload"};
    Click mCancel{this, "btnCancel", &PrefabDownloading::OnClickCancelDownload, "ID_DownloadRes_CancelDownload"};
  };
  void SetUIStatus(int status);
  void ShowRunning();
  void ClickSure();
  void OnClickPreview() { SetUIStatus(Downloading); }
  void StartDownload(const Ref<PakDownlaod>& download);
  void DownloadOver(const std::string& name, bool isComplete);
  void DownloadCancel(int index);

  Node mPanel{this, "goDownload"}, mChoose{this, "goChoose"}, mRunning{this, "goDownloading"};
  Child<Label> mTitle{this, "lblTitle", "ID_DownloadRes_Title"}, mTip{this, "lblTip", "ID_DownloadRes_Tip"};
  Click mClose{this, "btnClose", &DownloadResUILogic::OnClose};
  Click mSure{this, "btnSure", &DownloadResUILogic::ClickSure, "ID_OK"};
  GUIGrid<PrefabChooseRes> mChoices{this, "listGrdChooseDownload", "prefabChooseRes"};
  GUIGrid<PrefabDownloading> mRows{this, "listGrdDownloading", "prefabDownloading"};
  Click mPreview{this, "goPreview", &DownloadResUILogic::OnClickPreview};
  Child<Sprite> mRing{this, "sprProgress"};

  List<Ref<PakDownlaod>> PakDownlaods, PakDownlaodings;   // on offer; under way
  int UIStatus = Choosing;
};
