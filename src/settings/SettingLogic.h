// The settings: a tab for each group. Every change holds at once.
#pragma once
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Declares a screen that holds a page for each tab and the buttons that choose among them. The
// panels are only named here, so code that pushes a page has to include its header.
class BattleChatSettingPanel;
class GameSettingPanel;
class InviteSettingPanel;
class OperationCustomPanel;
class OtherSettingPanel;
class PushSettingPanel;

class SettingLogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  // The index is a button's place, not a tab's number; mTabs translates it.
  void OnClickTagButton(int index);
  void OnClicnLayoutButton();

  Click mCloseButton{this, "CloseButton", &SettingLogic::OnClose};
  Click mLayoutButton{this, "LayoutButton", &SettingLogic::OnClicnLayoutButton, "ID_Layout_Custom"};
  TagUI<LabelledTag> mTagButtons{this, "TagGrid", &SettingLogic::OnClickTagButton, "TagButton"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  // In the order of the buttons, and rebuilt by ReloadDatas before they are filled.
  List<int> mTabs;   // that this player has
  Page<GameSettingPanel> mGame{this, "Panels"};
  Page<InviteSettingPanel> mInvite{this, "Panels"};
  Page<OperationCustomPanel> mOperation{this, "Panels"};
  Page<PushSettingPanel> mPush{this, "Panels"};
  Page<BattleChatSettingPanel> mBattleChat{this, "Panels"};
  Page<OtherSettingPanel> mOther{this, "Panels"};
};
