// A screen about one commander: it keeps whom it shows, and follows what the server says of him.
#pragma once
#include "crew/commanders/CommanderPlate.h"
#include "engine/scene/routine.h"
#include "handlers/crew/crew.h"
#include "handlers/items/items.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

class CommanderScreen : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;   // a CommanderInfoShowInfo; anything else: who was shown last
  void HideUI() override;
  void ReloadDatas() override;   // finds him anew; the screens draw him
  void OnUpdate() override { mPlate->Update(); }

 protected:
  Row<StdMemberProp> Kind() const;   // none: the rules don't know him
  const Ref<PROTO_MEMBER::TMemberProp>& Member() const { return mWho.mMember; }
  int Stage() const;   // of somebody who isn't engaged: as he would come
  int Level() const;
  std::string RankName() const;

  CommanderInfoShowInfo mWho;
  Slot<CommanderPlate> mPlate{this, "goCommonder"};

 private:
  void OnReceiveServerMemberAdd(const PROTO_MEMBER::TSM_MEMBER_ADD& added);

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<Label> mTitle{this, "CommonderTitle", "ID_Member_Commander"};
  Click mCloseButton{this, "CloseButton", &CommanderScreen::OnClose};
  WhileShown mNewMember{this, &CommanderScreen::OnReceiveServerMemberAdd, OnReceiveMemberAdd};
  WhileShown mChanges{this,
                      &CommanderScreen::ReloadDatas,
                      OnReceiveMemberGet,
                      OnReceiveLevelUp,
                      OnReceiveStageUp,
                      OnReceiveMemberRefusal,
                      OnReceiveStorageUpdate};
};
