// The frame of the crew's screens: types of ships, and what the player does for the people on one of them.
#pragma once
#include "crew/NewMemberChooseUI.h"
#include "crew/NewMemberNotServedUI.h"
#include "crew/NewMemberReplaceUILogic.h"
#include "crew/NewMemberServiceUI.h"
#include "crew/NewMemberUpLvUI.h"
#include "handlers/crew/crew.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

class NewMemberMainUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // an EWarShipType; none: the one that was open last
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override { BackUI(); }

  int GetWarShipType() const { return mCurSelectedTagPage; }
  void OnClickTag(int shipType);
  void OpenReplace(const std::string& memberId);   // somebody else for his post
  void OpenPost(int memberType);                   // somebody for one that is free
  void OpenUpLv(const std::string& memberId);      // his training
  void OpenChoose(const std::string& eater, const List<std::string>& chosen);
  void Feed(const List<std::string>& food);   // back from the choice to the training
  void OpenNotServed();
  void SelectPost(std::uint32_t memberType) { mService->SelectPost(memberType); }   // of those who serve
  void BackUI();   // from a part to the one before, and from the first to the lobby

 private:
  struct MemberTagItem : GUIGridCell {   // a type of ship
    Child<Label> mLabel{this, "Label"};
    Node mBackground{this, "Background"}, mRedPoint{this, "RedPoint"};
    Click mClick{this, ".", &MemberTagItem::OnClickItem};
    void OnClickItem() { Owner<NewMemberMainUILogic>().OnClickTag(Index() + 1); }
  };
  void AskForCrew();
  void OnClickCommanderButton();
  void OnClickGoToButton();
  void OnClickPreviewButton();
  void OnClickJump();

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "MemberTitle", "ID_Member"};
  GUIGrid<MemberTagItem> mTags{this, "ShipTypeGrid", "TagButtonTmp"};
  Node mShipTypes{this, "ShipTypes"};   // not beside a choice, which another type would end
  Part<NewMemberServiceUI> mService{this, "MemberServiceUI"};
  Part<NewMemberNotServedUI> mNotServed{this, "MemberNotServedUI"};
  Part<NewMemberChooseUI> mChoose{this, "ChooseMemberUI"};
  Part<NewMemberUpLvUI> mUpLv{this, "MemberUpLvUI"};
  Part<NewMemberReplaceUILogic> mReplace{this, "MemberReplace"};
  Click mCommanderButton{this, "CommanderButton", &NewMemberMainUILogic::OnClickCommanderButton,
                         "ID_Commander_ShowAll"};
  Node mCommanderRedPoint{this, "CommanderButton/RedPoint"};
  Click mGoToButton{this, "GoToButton", &NewMemberMainUILogic::OnClickGoToButton, "ID_NewMemberFrameMemberRecruit"};
  Click mPreviewButton{this, "PreviewButton", &NewMemberMainUILogic::OnClickPreviewButton};
  Click mJumpButton{this, "btnJump", &NewMemberMainUILogic::OnClickJump, "ID_chengyuantiaozhuan_junxu"};
  Click mCloseButton{this, "CloseButton", &NewMemberMainUILogic::BackUI};
  WhileShown mChanges{this,
                      &NewMemberMainUILogic::ReloadDatas,
                      OnReceiveMemberGet,
                      OnReceiveMemberReplace,
                      OnReceiveMemberSleep,
                      OnReceiveStageUpEffect,
                      OnReceiveServerMemeberBreakThrogh};
  int mCurSelectedTagPage = 1;
};
