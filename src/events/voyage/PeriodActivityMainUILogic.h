// A voyage past five lighthouses: tasks bring points, points light the next one, and each has a chest and an event.
#pragma once
#include "events/voyage/PeriodDialog.h"
#include "handlers/activities/period.h"

struct StdPeriod;
struct StdPeriodPic;
namespace PROTO_PERIODACTIVITY {
struct TMileageInfo;
struct TPeriodInfo;
struct TTask;
}

class PeriodActivityMainUILogic : public Screen {
 public:
  ~PeriodActivityMainUILogic() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;   // a PeriodActivityGroupType as an int
  void HideUI() override;
  void ReloadDatas() override;
  std::uint32_t Period() const;   // stdid; 0: there is none
  void CheckLimit();              // closes when the voyage is over, or isn't for the player any more

 private:
  struct Step : GUIGridCell {
    void OnClick();
    int mStep = 0;
    bool mIsReached = false;
    Child<Texture> mPicture{this, "BgSprite"}, mItem{this, "Icon"};
    Child<Label> mScore{this, "Voyage"};
    Node mChosen{this, "Select"}, mMark{this, "HighLight"}, mLock{this, "Lock"};
    Click mClick{this, ".", &Step::OnClick};
  };
  struct Task : GUIGridCell {
    Child<Label> mText{this, "ActivityDes"}, mProgress{this, "Progress"};
    Node mDone{this, "CompleteBg"};
  };
  Ref<PROTO_PERIODACTIVITY::TPeriodInfo> Info() const;
  Ref<PROTO_PERIODACTIVITY::TMileageInfo> Current() const;   // the last step that was reached
  void ShowTrack(const Row<StdPeriod>& row, int reached);
  void ShowStep(const Row<StdPeriod>& row);
  void ClaimTasks();
  void OnChange();
  void FlyReward();
  void OnClickTexture();
  void OnClickReward();
  void OnClickSwitchShip();
  void OnClickHelp();
  void OnEvent(std::uint32_t event);
  void OnEventEnd(std::uint32_t event, bool hasSucceeded);

  int mGroup = 101, mStep = 0, mPicture = 0;   // mStep 0: the current one
  int mReached = 0;                            // steps
  int mPaidStep = 0;                           // whose reward has flown to the chest
  Child<Label> mTitle{this, "MainTitle"}, mTime{this, "DurationTime"}, mScore{this, "VoyageNum"};
  Child<Texture> mGround{this, "BgTexture"}, mTitleIcon{this, "TitleIcon"};
  Child<Texture> mView{this, "View"}, mShip{this, "ShipPicture"};
  Child<Label> mName{this, "StepName"}, mDesc{this, "StepDesc"}, mShipName{this, "ShipName"};
  Node mShipNode{this, "Ship"};
  Node mSeenShip{this, "SeenShip"};   // in the picture
  Child<Sprite> mSeenType{this, "SeenShip/ShipType"}, mSeenStars{this, "SeenShip/CurStar"};
  Child<Label> mSeenName{this, "SeenShip/ShipNameIcon"};
  Click mViewButton{this, "View", &PeriodActivityMainUILogic::OnClickTexture};
  GUIGrid<Step> mSteps{this, "VoyageGrid", "VoyageItem"};
  Child<ProgressBar> mBar{this, "Track"};
  GUIGrid<Task> mTasks{this, "ActivityGrid", "ActivityItem"};
  Child<Label> mRewardLabel{this, "RewardLabel"};
  Click mReward{this, "MainRewardButton", &PeriodActivityMainUILogic::OnClickReward};
  Node mRewardGlow{this, "RewardGlow"};
  Click mSwitchShip{this, "SwitchShipButton", &PeriodActivityMainUILogic::OnClickSwitchShip, "ID_Peroid_SwitchShip"};
  Click mHelp{this, "HelpButton", &PeriodActivityMainUILogic::OnClickHelp};
  Part<PeriodDialog> mDialog{this, "EventPanel"};
  Click mCloseButton{this, "CloseButton", &PeriodActivityMainUILogic::Close};
  WhileShown mChanges{this, &PeriodActivityMainUILogic::OnChange, OnPeriodChange};
  WhileShown mEvents{this, &PeriodActivityMainUILogic::OnEvent, OnPeriodEvent};
  WhileShown mEventEnds{this, &PeriodActivityMainUILogic::OnEventEnd, OnPeriodEventEnd};
};
int WidthOfVoyage(const List<int>& scores, int score);   // of the bar under the lighthouses
