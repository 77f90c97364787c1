// Casting a great ship: the ships at the left, the chosen one and her systems in the middle, whoever helps or can be
// helped at the right. Behind them she lies at her berth, as far as she is done. It lies over the shipyard.
#pragma once
#include "engine/widgets/layout.h"
#include "port/casting/CastShipOwners.h"
#include "port/casting/CastShipSystems.h"
#include "port/casting/NavalPortShowShipUIController.h"

// Lays out the screen on which a great ship is cast: a tree of ships by type, the state and
// systems of the chosen one, and the list of owners. Nearly everything drawn depends on one pair,
// a ship id and the role id of her owner, so the tree, the tags and the owners' list all work by
// choosing another pair. Clicks come in through the Click members, and news of the shared casting
// data through the WhileShown members near the end. Some of that news redraws the whole screen,
// the rest goes to a narrower handler.
class BarrageUILogic;

class NavalPortCastShipUILogic : public Screen {
 public:
  // Has no body here, like the destructor: an inline one would build or destroy mBarrage where
  // BarrageUILogic is only a declared name.
  NavalPortCastShipUILogic();
  ~NavalPortCastShipUILogic() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;

  int CastShipId() const { return mCurSelectShipId; }
  // Gives a reference to the member itself, which changes with the next choice; copy it if the
  // value must outlast that.
  const std::string& OwnerOfShown() const { return mCurSelectRankRoleId; }   // the player, or whom he looks at
  // Public, unlike OnClickSelectItem: the nested cells may call private methods of the screen, but
  // types outside it, such as CastShipSystems and CastShipOwners, may not.
  void OnClickSelectSystem(std::uint32_t systemId);
  void OnClickSelectRankCastShipItem(const std::string& roleId);
  void OnOwnersKnown();
  void AddBarrageTempData(const std::string& text);   // what the player said himself

 private:
  // A cell for one ship. It keeps her id because the click comes long after Show has returned, and
  // OnClickItem has no argument to tell the ships apart.
  struct CastShipTreeItem : GUIGridCell {
    void Show(int castShipId);
    void OnClickItem() { Owner<NavalPortCastShipUILogic>().OnClickSelectItem(mId); }
    Child<Label> mLabel{this, "Label"};
    Node mSelect{this, "Select"}, mWorking{this, "Working"};
    Click mClick{this, ".", &CastShipTreeItem::OnClickItem};
    int mId = 0;
  };
  // The upper level of the tree. Each group holds a grid of its own for its ships, so a ship's
  // cell lies two grids deep and finds the screen through Owner.
  struct CastShipTreeGroup : GUIGridCell {
    void Show(int type);
    void OnClickItem() { Owner<NavalPortCastShipUILogic>().OnClickSelectGroup(mTypeId); }
    Child<Sprite> mTreeGroupBG{this, "TreeGroupBG"}, mShipType{this, "ShipType"};
    Child<Label> mNameLabel{this, "NameLabel"};
    GUIGrid<CastShipTreeItem> mShips{this, "TreeItemGrid", "TreeItem"};
    Click mClick{this, ".", &CastShipTreeGroup::OnClickItem};
    int mTypeId = 0;
  };

  CastShipRecord Shown() const;   // none: he doesn't cast her
  int Status() const;             // ECastshipStatus
  Row<StdCastship> ShipRow() const;
  bool IsFollowed() const;
  void ChooseFirstShip();
  // Ship and owner are passed together because the same castShipId can stand for the player's ship
  // or for somebody else's; only the owner tells which is meant.
  void LookAt(int castShipId, const std::string& owner);   // the owner's; none: the player's own
  void AskForShown();

  // Each draws its part.
  void ShowTree();
  void ShowState();
  void UpdateNotStartCastData();
  void ShowShipModel();
  void UpdateMyFansInfo();
  void UpdateCastShipStateDesc();   // in every frame
  void UpdatefollowButtonState();
  void ShowAwards();
  void UpdateBattageSwitchState();

  void OnClickSelectGroup(int type);
  void OnClickSelectItem(int castShipId);
  void OnMyTagItem();
  void OnOtherTagItem();
  void OnStartButton();
  void OnCancelCastButton();
  void OnSetEnterWaterTime();
  void OnFollowButton();
  void AskForHelp();
  void OnHelpButton();
  void OnRankButton();
  void OnRewardButton();
  void OnFansButton();
  void OnStageAward();
  void OnMyCollectionButton();
  void OnFinishRankButton();
  void OnBarrageSwitch();
  void OnSendBarrageButton();

  // Runs over several frames, so the screen can be hidden or another ship chosen while it is still
  // under way.
  Routine PlaymDesignPicture();   // she is begun: the plan shrinks, the systems unfold
  void EndBeginning();
  void OnCastShipSelfShipInfo(int change);
  void OnReceiveCastShipSelfShipAppend(std::uint32_t castShipId);
  void OnCastShipSelfSysInfoUpdate(const CastSystem& system);
  void OnCastShipSelfShipDownWaterSel(std::uint32_t castShipId);
  void OnFansCasting(std::uint32_t systemId);

  int mCurSelectShipGroup = 0, mCurSelectShipId = 0;
  // Says in short what mCurSelectRankRoleId says by name, so the two have to be changed together.
  bool mbIsMeOrOtherPlayer = true;   // the player's own ship is shown
  std::string mCurSelectRankRoleId;
  // Only a count: it can tell that the number of finished parts has changed, but not which parts
  // they are.
  std::size_t mPartsShown = 0;                    // of her model
  // Both start at values before any moment of a clock that counts up from zero. With -1000, a
  // first request for help at second 5 comes 1005 seconds after the "last" one, so a shorter wait
  // doesn't hold it back.
  double mStartedAt = -1, mHelpAskedAt = -1000;   // seconds of the client's clock
  // Empty while no such animation is held.
  std::optional<Routine> mBeginning;
  // Its destructor calls Leave, so the port's camera gets its old view back even if the screen is
  // destroyed while the berth is in view. The view only moves if Sway is called in every frame.
  NavalPortShowShipUIController mBerth;

  Child<Label> mTitle{this, "BuildingTitle", "ID_ShipCastShip_Title"};
  GUIGrid<CastShipTreeGroup> mTree{this, "TreeTable", "TreeGroup"};
  Click mMyTagItem{this, "MyTagItem", &NavalPortCastShipUILogic::OnMyTagItem, "ID_CastShipMyTagName"};
  Click mOtherTagItem{this, "OtherTagItem", &NavalPortCastShipUILogic::OnOtherTagItem, "ID_CastShipOtherTagName"};
  Node mMyTagChoose{this, "MyTagItem/Choose"}, mOtherTagChosse{this, "OtherTagItem/Choose"};

  Node mNotStart{this, "NotStart"}, mCastFinish{this, "CastFinish"}, mUnLockSubassembly{this, "UnLockSubassembly"},
      mTuoWei{this, "TuoWei"};
  Slot<CastShipSystems> mCasting{this, "Casting"};
  Child<Texture> mDesignPicture{this, "DesignPicture"};
  // Bound to the same node as mDesignPicture, so that the tween scales the picture itself.
  Child<TweenScale> mDesignPictureTweenScale{this, "DesignPicture"};
  Child<TweenPosition> mTuoWeitweenPosition{this, "TuoWeiTween"};
  Child<Label> mCastshipStartingCondition{this, "CastshipStartingCondition"}, mCastshipState{this, "CastshipState"},
      mOtherPlayerCastState{this, "OtherPlayerCastState"}, mCastFinishLabel{this, "CastFinishLabel"},
      mNomalEnterWaterTimeValue{this, "NomalEnterWaterTimeValue"},
      mMyCasting{this, "MyCasting", "ID_CastShipMyCastingDesc"}, mCurCastShipStateDesc1{this, "CurCastShipStateDesc1"},
      mCurCastShipStateDesc2{this, "CurCastShipStateDesc2"};
  Click mStartButton{this, "StartButton", &NavalPortCastShipUILogic::OnStartButton, "ID_StartCastShip"};
  Click mCancelCastButton{this, "CancelCastButton", &NavalPortCastShipUILogic::OnCancelCastButton,
                          "ID_CancelCastShipButton"};
  Click mSetEnterWaterTime{this, "SetEnterWaterTime", &NavalPortCastShipUILogic::OnSetEnterWaterTime,
                           "ID_SetEnterWaterTimeBtton"};

  // mStageAward is the same node that mStageAwardButton is bound to; hiding it takes the button
  // away as well.
  Node mMySimpleInfo{this, "MySimpleInfo"}, mStageAward{this, "StageAward"}, mTodayValueRow{this, "Today"};
  Slot<CastShipOwners> mOtherCastShip{this, "OtherCastShip"};
  Child<Label> mStartTimeLabel{this, "StartTimeLabel", "ID_CastShipStartTime"}, mStartTimeValue{this, "StartTimeValue"},
      mFansLabel{this, "FansLabel", "ID_CastShipFans"}, mFansNum{this, "FansNum"},
      mTodayValueLabel{this, "TodayValueLabel", "ID_CastShipTodayValue"}, mTodayValue{this, "TodayValue"},
      mTodayValueDesc{this, "TodayValueDesc"},
      mStageAwardLabel{this, "StageAwardLabel", "ID_CastShipStageAwardButtonTips"};
  Child<TweenRotation> mAwardIcon{this, "AwardIcon"};
  Click mFansButton{this, "FansButton", &NavalPortCastShipUILogic::OnFansButton},
      mStageAwardButton{this, "StageAward", &NavalPortCastShipUILogic::OnStageAward};
  Click mFollowButton{this, "FollowButton", &NavalPortCastShipUILogic::OnFollowButton};

  Click mHelpButton{this, "HelpButton", &NavalPortCastShipUILogic::OnHelpButton},
      mRankButton{this, "RankButton", &NavalPortCastShipUILogic::OnRankButton},
      mRewardButton{this, "RewardButton", &NavalPortCastShipUILogic::OnRewardButton};
  Click mCloseButton{this, "CastshipCloseButton", &NavalPortCastShipUILogic::Close};

  // Hidden: nothing in the game shows them.
  Click mMyCollectionButton{this, "MyCollectionButton", &NavalPortCastShipUILogic::OnMyCollectionButton,
                            "ID_MyCollectionButton"};
  Click mFinishRank{this, "FinishRank", &NavalPortCastShipUILogic::OnFinishRankButton, "ID_CastShip_ShipName"};
  Click mBarrageSwitch{this, "BarrageSwitch", &NavalPortCastShipUILogic::OnBarrageSwitch};
  Child<Label> mBarrageSwitchLabel{this, "BarrageSwitchLabel", "ID_CastShipBarrageSwich"}, mBarrageOnOff{this, "OnOff"};
  Child<Sprite> mBarrageSwitchBG{this, "BarrageSwitchBG"};
  Node mSwitch{this, "Switch"};
  Click mSendBarrageButton{this, "SendBarrageButton", &NavalPortCastShipUILogic::OnSendBarrageButton,
                           "ID_CastShipSendBarrageButton"};
  Page<BarrageUILogic> mBarrage{this, "Other"};

  // These events share one handler without arguments, so what they bring must already be in the
  // shared data when ReloadDatas reads it.
  WhileShown mNews{this,
                   &NavalPortCastShipUILogic::ReloadDatas,
                   OnDelegateReceiveCastShipSelfShipList,
                   OnDelegateReceiveCastShipSelfShipCasting,
                   OnDelegateReceiveCastShipDownWaterRes,
                   OnDelegateReceiveCastShipSelfCarerList,
                   OnDelegateReceiveCareShipFollowUpdate,
                   OnDelegateReceiveCastShipOtherShipInfo};
  // A stage reward that was taken changes nothing but the awards, so only that part is drawn
  // again.
  WhileShown mAwards{this, &NavalPortCastShipUILogic::ShowAwards, OnDelegateReceiveCastShipSelfStageGetLog};
  WhileShown mInfo{this, &NavalPortCastShipUILogic::OnCastShipSelfShipInfo, OnDelegateCastShipSelfShipInfo};
  WhileShown mAppended{this, &NavalPortCastShipUILogic::OnReceiveCastShipSelfShipAppend,
                       OnDelegateReceiveCastShipSelfShipAppend};
  // Brings the changed system itself, so the handler need not search for what is new.
  WhileShown mSystem{this, &NavalPortCastShipUILogic::OnCastShipSelfSysInfoUpdate,
                     OnDelegateReceiveCastShipSelfSysInfoUpdate};
  // Separate from OnDelegateReceiveCastShipDownWaterRes above, which only redraws: this one also
  // tells which ship is meant.
  WhileShown mLaunch{this, &NavalPortCastShipUILogic::OnCastShipSelfShipDownWaterSel,
                     OnDelegateReceiveCastShipSelfShipDownWaterSel};
  WhileShown mHelp{this, &NavalPortCastShipUILogic::OnFansCasting, OnDelegateOnReceiveCastShipSelfFansCasting};
};
