// The frame of a captain's page: the player's own, with what he has to spend, or anybody else's.
#pragma once
#include "handlers/matches/tip_off.h"
#include "profile/DetailsInfoLogic.h"
#include "profile/MilitaryRankRewardUI.h"
#include "profile/RenamePanelLogic.h"
#include "profile/UserInfoData.h"
#include "profile/looks/HeadIconPanelNewLogic.h"
#include "profile/looks/RoleFramePanelLogic.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

// Holds one profile and shows it in the details part; renaming, the next ranks, portraits and
// frames are further parts, pushed over the page on demand. The server's messages about the
// player's name, titles, looks and eggs all end in ReloadDatas. That rebuilds the player's own
// profile from the stores, so the parts need not pass their changes back to this page.
class UserInfoUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // a UserInfoData; none: the one that was open last, at first the player's
  void ShowUI(const Any& param) override;
  // Goes through ShowUI again, so the country data of the new captain is asked for as well.
  void OnPushedAgain(const Any& param) override { ShowUI(param); }   // somebody else, while this one is looked at
  void HideUI() override;
  void ReloadDatas() override;
  // A reference to the member: after a reload or another opening it shows the new content, so copy
  // what must last.
  const UserInfoData& Profile() const { return mUserInfoData; }
  void ShowRename() { PushUIBase(&*mRename); }
  void ShowNextRanks() { PushUIBase(&*mNextRanks); }
  void ShowPortraits() { PushUIBase(&*mPortraits); }
  void ShowFrames() { PushUIBase(&*mFrames); }

 private:
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "Title"};
  Click mCloseButton{this, "CloseButton", &UserInfoUILogic::Close};
  Part<DetailsInfoLogic> mDetails{this, "DetailsInfoPanel"};
  Part<RenamePanelLogic> mRename{this, "RenamePanel"};
  Part<MilitaryRankRewardUI> mNextRanks{this, "MilitaryRankReward"};
  Part<HeadIconPanelNewLogic> mPortraits{this, "HeadIconPanelNew"};
  Part<RoleFramePanelLogic> mFrames{this, "PoleFramePanel"};
  // Each of these leads to a full reload, whichever captain is shown. A new message that alters
  // something in OwnProfile belongs in this list, or the open page would keep the old value.
  WhileShown mChanges{this,
                      &UserInfoUILogic::ReloadDatas,
                      OnReceiveUpdateFlag,
                      OnReceiveUpdateRoleReult,
                      OnReceiveRoleTitleData,
                      OnReceiveAdeptWarship,
                      OnReceiveUpdateHeadIcon,
                      OnReceiveReportTIP_CLEAR_EGG,
                      OnDelegateOnReceiveFrameUpdate,
                      OnDelegateReciveSLGCountryRoleInfo};
  WhileShown mFrameChanges{this, &UserInfoUILogic::ReloadDatas, OnDelegateOnReceiveFrameDel};
  // Outlives a single opening, which is why a call without a profile can show the last one again.
  UserInfoData mUserInfoData;
};
