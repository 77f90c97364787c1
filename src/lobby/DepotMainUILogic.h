// The lobby: the player's ship at the quay, who the player is, and the way to everything else.
#pragma once
#include "handlers/cannon_balls.h"
#include "lobby/ChosenShip.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/common/purchases/QuickUseItemUILogic.h"
#include "ui/framework/screen.h"
#include "ui/notices/InviteNotice.h"

struct LobbyEntry;

class DepotMainUILogic : public Screen {
 public:
  DepotMainUILogic();
  ~DepotMainUILogic() override;
  bool IsBaseUI() const override { return true; }
  bool IsMainUI() const override { return true; }
  void ShowUI(const Any& Param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  void ShowRole();
  void ShowExperience();
  void ShowEntries();
  void OnClickEntry(const LobbyEntry& entry);

  Child<Label> mUserName{this, "UserNameLabel"}, mRankName{this, "RankName"};
  Child<Sprite> mLevelSprint{this, "Level"}, mVIPIcon{this, "VIPButton/Sprite"};
  Child<Texture> mRankTexture{this, "Rank"}, mHeadTexture{this, "HeadTexture"};
  Node mRankOb{this, "JunGangExp"};
  Child<Label> mJGTitle{this, "JunGangExp/Title"};
  Child<ProgressBar> mExpProgressBar{this, "JunGangExp/ExpProgressBar"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Slot<ChosenShip> mChosenShip{this, "PlayerShips"};
  Part<QuickUseItemUILogic> mQuickUse{this, "QuickUseItemUI"};
  Slot<InviteNotice> mInviteNotice{this, "InviteProintPanel"};
  Node mStorageRedPoint{this, "StorageButton/RedPoint"};
  Node mOffset{this, "Offset"}, mOffset1{this, "Offset1"};
  WhileShown mAmmunition{this, &DepotMainUILogic::ReloadDatas, OnDelegateOnReceiveCannonBallAppend};
  List<std::unique_ptr<Click>> mEntries;   // one for each of LobbyEntries()
};
