// Takes a ship for a trial battle, whether she is the player's or not: `TryDriveUILogic::ShowTryDriveUILogic(id)`.
#pragma once
#include "handlers/ships/ship_increase.h"
#include "handlers/ships/skills.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"

// Keeps the id of one ship and redraws from it, so that an answer from the server needs no data
// passed along. The two skill buttons are cells that remember their own group and type. The
// callbacks are bound through WhileShown members.
class TryDriveUILogic : public Screen {
 public:
  static void ShowTryDriveUILogic(std::uint32_t shipStdId);
  void OnOpen(const Any& param) override;   // her id in StdWarship, an int; none: the one before
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  bool IsHidePreUI() const override { return false; }

 private:
  struct SkillSwitchItem : GUIGridCell {   // one of the two plans of skills
    void UpdateShipData(int skillGroup, int shipType);
    void OnClickSkillSwitchButton();
    Node mSelect{this, "Select"};
    Child<Label> mSelectLabel{this, "SelectLabel"}, mSkillNameLabel{this, "SkillNameLabel"};
    Click mTouch{this, ".", &SkillSwitchItem::OnClickSkillSwitchButton};
    // Stored by UpdateShipData, because the click handler takes no arguments and must know what to
    // ask for.
    int mSkillGroup = 0, mShipType = 0;
  };
  void OnClickGoDrive();
  void OnReceiveTryDriveCount();

  Child<Label> mTitleLabel{this, "TitleLabel", "ID_TryDrive_Title"},
      mShipLabel{this, "ShipLabel", "ID_TryDrive_TryShipTitle"}, mTipsLabel{this, "TipsLabel", "ID_TryDrive_TipText"},
      mSkillChange{this, "SkillChange", "ID_PushMatchChangeSkill"}, mDriveTimeLabel{this, "DriveTimeLabel"};
  Slot<ShipFace> mTryShipItem{this, "ShipItem"};
  Slot<SkillSwitchItem> mSkillButton1{this, "SkillButton1"}, mSkillButton2{this, "SkillButton2"};
  Click mGoDriveButton{this, "GoDriveButton", &TryDriveUILogic::OnClickGoDrive, "ID_TryDrive_GoDriving"};
  Click mCloseButton{this, "CloseButton", &TryDriveUILogic::Close};
  // A change of skills redraws the whole screen, as it can move the mark from one button to the
  // other.
  WhileShown mSkills{this, &TryDriveUILogic::ReloadDatas, OnReceiveSkillUpdate};
  // A new count touches one label only, so the ship isn't built again for it.
  WhileShown mCount{this, &TryDriveUILogic::OnReceiveTryDriveCount, OnDelegateReceiveTryDriveCount};
  int mShipId = 0;
};
