// Packages of a platform, chapter by chapter, and one button that takes all that waits. A screen names its chapters and
// how a package is asked for.
#pragma once
#include "data/global/player/platform_privileges.h"
#include "handlers/player/platform_privileges.h"
#include "ui/cells/PrizeCell.h"
#include "ui/framework/screen.h"

std::string NameOf(const PrivilegePackage& package);

class PrivilegeScreen : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 protected:
  struct Chapter {
    const char* title;   // a key
    List<PrivilegePackage> packages;
  };
  PrivilegeScreen(const char* title, void (*take)(int package));
  virtual List<Chapter> Chapters() const = 0;

 private:
  struct PackageCell : GUIGridCell {
    void Show(const PrivilegePackage& package);
    void OnClickGetButton();
    Child<Label> mName{this, "Name"};
    Child<Texture> mRank{this, "UserLevelTex"};
    GUIGrid<PrizeCell> mPrizes{this, "RewardGrid", "RewardItem"};
    Click mGet{this, "GetRewardBut", &PackageCell::OnClickGetButton};
    PrivilegePackage mPackage;
  };
  struct ChapterRow : GUIGridCell {
    Child<Label> mTitle{this, "Title"};
    GUIGrid<PackageCell> mPackages{this, "Packages", "Package"};
  };
  void OnClickOneKeyGet();

  void (*const mTake)(int package);
  bool mIsNew = true;   // its lists still have to move to what waits
  Child<Label> mTitle;
  GUIGrid<ChapterRow> mChapters{this, "Chapters", "Chapter"};
  Click mOneKey{this, "OnKeyGetButton", &PrivilegeScreen::OnClickOneKeyGet, "ID_Friend_OneKeyReceive"};
  Click mCloseButton{this, "CloseButton", &PrivilegeScreen::Close};
  WhileShown mNews{this, &PrivilegeScreen::ReloadDatas, OnReceivePlatformPrivileges};
};
