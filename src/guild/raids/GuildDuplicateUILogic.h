// The guild's raids: which there are, what the chosen one asks for and brings, and who sails.
#pragma once
#include "guild/raids/DuplicateChat.h"
#include "guild/raids/DuplicateItem.h"
#include "guild/raids/DuplicateMember.h"
#include "handlers/guild/guild_pve.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/told_while_shown.h"
#include "ui/lists/TabPage.h"

// Declares a guild page with a grid of raids and, beside it, the details of the chosen one:
// picture, description, advised ships, prizes and team. The chosen raid is kept as an id in
// mSelectDulicateId, and Select is the public way to change it from outside. Messages about raids
// and teams that arrive while the page is shown lead to one handler, ReloadDatas, rather than to a
// handler for each part.
struct StdPVE;

class GuildDuplicateUILogic : public TabPage {
 public:
  // Static, since the text depends on the status alone: a caller needs no page to ask for it.
  static std::string TextOf(PROTO_PVE_ROOM::PVE_STATUS status);
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void Select(std::uint32_t raid);

 private:
  // Has no refresh method of its own, so whoever fills mShipTypes has to set both the icon and the
  // number.
  struct DuplicateShipCl : GUIGridCell {
    Child<Sprite> mShipIcon{this, "ShipIcon"};
    Child<Label> mShipNum{this, "MaxNumber"};
  };
  void UpdateDuplicateList();
  void UpdataDuplicateDesc();
  void UpdataRecommendedShipList(const std::string& advice);
  void UpdataAwardList(const StdPVE& raid, bool isPassed);
  void UpdataTeamShip();
  void OnClickPlayGame();
  void OnClickQuitButton();
  void OnClickAddChallengeCount();
  void OnPressAwarde();

  GUIGrid<DuplicateItem> mRaids{this, "DuplicateGrid", "DuplicateItem"};
  Child<Texture> mPicture{this, "Picture"};
  Child<Label> mDuplicateName{this, "DuplicateDuceName"}, mPass{this, "Pass"}, mDuplicateDesc{this, "TXT"};
  Child<Label> mWaite{this, "Waite"}, mDuplicatePlayNum{this, "PlayesCount"};
  Child<Sprite> mDuplicateQT{this, "DuplicateDuceQT"};
  GUIGrid<DuplicateShipCl> mShipTypes{this, "ShipNumberGrid", "ShipNumberItem"};
  GUIGrid<SimpleItemBase> mPrizes{this, "AwardGrid", "AwardItem"};
  Click mAward{this, "Award", &GuildDuplicateUILogic::OnPressAwarde};
  Node mPlayList{this, "PlayList"};
  GUIGrid<DuplicateMember> mMembers{this, "MemberGrid", "MemberItem"};
  Slot<DuplicateChat> mDuplicateChat{this, "ChatInfo"};
  Click mAddButton{this, "AddButton", &GuildDuplicateUILogic::OnClickAddChallengeCount};
  Click mQuitButton{this, "QuitButton", &GuildDuplicateUILogic::OnClickQuitButton};
  Click mPlayeButton{this, "ReadyButton", &GuildDuplicateUILogic::OnClickPlayGame};

  // ReloadDatas takes nothing from the message itself, so whatever is shown has to be read again
  // from stored data.
  WhileShown mNews{this,
                   &GuildDuplicateUILogic::ReloadDatas,
                   OnReceivePVEInfoDelegate,
                   OnReceivePVEAddTeamMemberDelegate,
                   OnReceivePVEQuitTeamMemberDelegate,
                   OnReceivePVEKickTeamMemberDelegate,
                   OnReceivePVEUpdateWarShipDelegate,
                   OnReceivePveUpdateReadayDelegate,
                   OnReceivePveChangeCaptainDelegate,
                   OnReceivePveRemoveTeamDelegate,
                   OnReceivePveUpdatePveCdDelegate,
                   OnReceivePveUpdateChallegeDelegate,
                   OnReceivePveUpdatePveStatusDelegate,
                   OnReceivePveUpdateJoinPveDelegate,
                   OnReceivePveRemoveCDDelegate};
  // The first of the two actions is left empty; only the message about closing is tied to the
  // page.
  ToldWhileShown mClosed{this, nullptr, SendToServerPveClosePveUI};
  // Kept as an id, so the choice doesn't hang on a cell or on a place in the grid.
  std::uint32_t mSelectDulicateId = 0;   // 0: none
};
