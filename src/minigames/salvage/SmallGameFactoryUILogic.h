// The salvage dock: the sea gives back four things at a time; six parts make a ship whole, and she sails.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/items/items.h"
#include "handlers/minigames/ship_factory.h"
#include "minigames/RichManGameEstateItem.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/TagUI.h"

struct StdFactory;
struct StdWarship;

// OnSalvaged, OnJoined and OnClear each receive the server message they answer to, while OnState
// receives nothing and has to work from the current data. The Play, Collect and SwingTo methods
// are coroutines, so they spread over several frames, and what they read after a wait may have
// changed since they began.
class SmallGameFactoryUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void OnClose() override;
  void ReloadDatas() override;

 private:
  struct ShipCell : GUIGridCell {
    void ReloadData(const StdFactory& factory);
    void OnClickShipIcon();
    int mShip = 0, mStage = 0;
    Child<Sprite> mQuality{this, "Quality"}, mShipType{this, "ShipType"}, mStar{this, "Star"};
    Child<Texture> mShipSprite{this, "ShipSprite"};
    Child<Label> mShipNameLabel{this, "ShipNameLabel"};
    // The path "." stands for the cell's own object, so a touch anywhere on the cell counts and no
    // child button is needed.
    Click mTouch{this, ".", &ShipCell::OnClickShipIcon};
  };
  struct Find : GUIGridCell {   // what was brought up
    void Init() override;
    void OnClick();
    // One handler takes both the press and the release; isPressed tells them apart.
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Texture> mIcon{this, "PartIcon"};
    Node mGlow{this, "Glow"};
    Click mTouch{this, ".", &Find::OnClick};
    int mPos = 0, mItem = 0;   // 0: a part
  };
  struct Area : GUIGridCell {   // a place for a part
    Node mReady{this, "Ready"}, mJoined{this, "Joined"};
    Child<Sprite> mShadow{this, "Shadow"};
  };
  void OnTag(int index);
  void ShowFinds();
  void ShowTimes();
  // Both arrows come here, the left with -1 and the right with 1, so a rule for the two ends of
  // the list belongs in this one method.
  void OnStep(int by);
  void OnClickLeftArrowButton() { OnStep(-1); }
  void OnClickRightArrowButton() { OnStep(1); }
  void OnClickGameButton();
  void OnClickSalvageButton();
  void Salvage();
  void Join(int pos);
  void OnState();

  void OnSalvaged(const PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_SALVAGEPOSLIST& finds);
  void OnJoined(const PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_SPLITJOINT& part);
  void OnClear(const PROTO_WARSHIPFACTORY::TSM_WARSHIPFACTORY_CLEAR& over);
  Routine PlaySalvageEffect();
  // pos and part are plain numbers for a reason: a coroutine keeps its own copy of value
  // parameters, whereas a reference into the message could dangle after the first wait.
  Routine PlaySplitEffect(int pos, int part);
  Routine PlayShipMoveEffect();
  Routine Collect(int factory);
  // place is taken by value too, so that a temporary position passed by the caller outlives the
  // first suspension.
  Routine SwingTo(glm::vec2 place, float seconds);

  int mSelected = 0;
  bool mIsInEffect = false;   // something moves: nothing can be asked for
  std::string mRead;          // what a salvage costs
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  // Labels with a third argument get a text key here. The ones without it, such as mProgressLabel
  // or mCost, have no text of their own and depend on code to fill them.
  Child<Label> mTitle{this, "Title", "ID_SmallGameFcctoryTitle"},
      mAwardShip{this, "AwardShipLabel", "ID_WarshipFactory_RewardShip"},
      mProgressTitle{this, "ProgressTitleLabel", "ID_WarshipFactory_Progress"}, mProgressLabel{this, "ProgressLabel"},
      mCurrent{this, "CurrentAwradLabel", "ID_WarshipFactory_CurrentReward"}, mNext{this, "NextAwradLabel"},
      mFinishShip{this, "FinishShipLabel"}, mFreeTimes{this, "FreeTimesLabel"}, mCost{this, "CostLabel"};
  Node mFreeNode{this, "FreeNode"}, mCostNode{this, "CostNode"};
  Child<ProgressBar> mProgress{this, "ProgressBar"};
  Child<Texture> mBoat{this, "Boat"}, mHookItem{this, "HookItem"};
  Node mHook{this, "HookV"}, mSplash{this, "Splash"}, mComplete{this, "Complete"}, mCollected{this, "Collected"},
      mProgressBurst{this, "ProgressBurst"}, mGameGlow{this, "GameGlow"}, mBoxes{this, "Boxes"};
  // The scene counts from 1 and the array from 0: mFinds[0] is "BasicPartItem1" and mFinds[3] is
  // "BasicPartItem4".
  Slot<Find> mFinds[4]{
      {this, "BasicPartItem1"}, {this, "BasicPartItem2"}, {this, "BasicPartItem3"}, {this, "BasicPartItem4"}};
  // The same shift by one holds here: mAreas[5] is "SpiltPartItem6". The names are looked up as
  // text, so their spelling has to match the scene and can't be corrected on this side alone.
  Slot<Area> mAreas[6]{{this, "SpiltPartItem1"}, {this, "SpiltPartItem2"}, {this, "SpiltPartItem3"},
                       {this, "SpiltPartItem4"}, {this, "SpiltPartItem5"}, {this, "SpiltPartItem6"}};
  GUIGrid<RichManGameEstateItem> mRewards{this, "ItemGrid", "Item"};
  Slot<ShipCell> mShip{this, "Ship"};
  TagUI<LabelledTag> mTags{this, "ShipTagGrid", &SmallGameFactoryUILogic::OnTag, "Tag"};
  // The button runs the OnClose override, not the plain Close, so whatever OnClose does also
  // happens on a click.
  Click mCloseButton{this, "CloseButton", &SmallGameFactoryUILogic::OnClose},
      mLeftArrow{this, "LeftArrow", &SmallGameFactoryUILogic::OnClickLeftArrowButton},
      mRightArrow{this, "RightArrow", &SmallGameFactoryUILogic::OnClickRightArrowButton},
      mGameButton{this, "GameButton", &SmallGameFactoryUILogic::OnClickGameButton},
      mSalvageButton{this, "SalvageButton", &SmallGameFactoryUILogic::OnClickSalvageButton,
                     "ID_WarshipFactory_Salvage"};
  WhileShown mOnSalvage{this, &SmallGameFactoryUILogic::OnSalvaged, OnDelegateReceiveWarShipFactorySalvageItem};
  WhileShown mOnJoin{this, &SmallGameFactoryUILogic::OnJoined, OnDelegateReceiveWarShipFactorySplitJoint};
  WhileShown mOnClear{this, &SmallGameFactoryUILogic::OnClear, OnDelegateReceiveWarShipFactoryClear};
  // Four events share one handler without arguments. It can't tell which of them fired, so it has
  // to be fit to run for each of them, in whatever order they arrive.
  WhileShown mOnState{this,
                      &SmallGameFactoryUILogic::OnState,
                      OnDelegateReceiveWarShipFactoryStates,
                      OnDelegateReceiveWarShipFactorySplitJointList,
                      OnDelegateReceiveWarShipFactoryGetWarshipOk,
                      OnReceiveStorageUpdate};
};
