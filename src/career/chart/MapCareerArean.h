// The chart of one sea at one level of difficulty, and the ways to the others. It chooses where the player goes on.
#pragma once
#include "career/chart/MapCareerItem.h"
#include "ui/framework/screen.h"

struct StdCampaignSeaArea;

class MapCareerArean : public Screen {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void RefershUI(bool reset);   // reset: the server has told its stages, so the current one is chosen anew
  void Mark(int stageId);
  bool HasArea() const { return bool(mArea); }
  void SetSelectedArean(const Row<StdCampaignSeaArea>& area);
  void SetDiffType(int difficulty);   // EDiffType

 private:
  struct Sea : GUIGridCell {
    void OnClick();
    Child<Label> mLabel{this, "Label"};
    Node mRedPoint{this, "RedPoint"};
    Click mTouch{this, ".", &Sea::OnClick};
    Row<StdCampaignSeaArea> mArea;
  };
  struct Level : GUIGridCell {
    void OnClick();
    Child<Toggle> mToggle{this, "."};
    Child<Label> mLabel{this, "Label"};
    Node mRedPoint{this, "RedPoint"};
    Click mTouch{this, ".", &Level::OnClick};
    int mDifficulty = 0;
  };
  void SetAreans();
  void ShowLevels();
  void PickLevel(bool anew);
  void SetMapItems(bool reset);
  void SetButtonInfos();
  void ClickShowAreansList() { ShowList(!mAreanList.IsActive()); }
  void ShowList(bool isOpen);
  void ClickPreArean() { GoBy(-1); }
  void ClickNextArean() { GoBy(1); }
  void GoBy(int seas);
  void AskForStages();

  Child<Texture> mMapTexture{this, "MapTexture"};
  GUIGrid<MapCareerItem> mPoints{this, "MapPoints", "MapPointItem"};
  Node mEffect{this, "DiffEffect"};
  Click mCurArea{this, "AreanButton", &MapCareerArean::ClickShowAreansList};
  Node mAreanRedPoint{this, "AreanButton/RedPoint"};
  Click mPreButton{this, "PreButton", &MapCareerArean::ClickPreArean, "ID_PVECarrer_PreChapter"},
      mNextButton{this, "NextButton", &MapCareerArean::ClickNextArean, "ID_PVECarrer_NextChapter"};
  Node mAreanList{this, "AreanList"};
  Click mAreansBeside{this, "AreansBeside", &MapCareerArean::ClickShowAreansList, nullptr, ""};
  Child<Sprite> mListGround{this, "AreanList/Ground"};
  GUIGrid<Sea> mAreans{this, "AreanGrid", "AreanItem"};
  GUIGrid<Level> mLevels{this, "DiffGrid"};
  Child<Sprite> mLevelGround{this, "DiffGround"};

  Row<StdCampaignSeaArea> mArea;
  int mDiff = 1;   // EDiffType
  List<Row<StdCampaignCheckPoint>> mStages;
  Row<StdCampaignCheckPoint> mCurrent;   // where the player goes on here; he may look at another
  int mShownArea = 0, mShownDiff = 0;
};
