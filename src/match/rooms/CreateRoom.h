// A new room with its rules.
#pragma once
#include "data/global/matches/room_kinds.h"
#include "match/rooms/RoomChoices.h"
#include "ui/framework/screen.h"

// Puts together a new room from one row of StdGlobalRoom, a number of captains for each side and
// an optional password. The two mode buttons both lead to SetRoomMode, and the RoomChoices panel
// offers the finer rules for the current row. That panel only reports what was picked, so its
// owner has to keep the row and the size and show it again.
class CreateRoom : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Mode : GUIGridCell {   // friendly, or for a stake
    void ShowLock(bool isLocked, const std::string& condition);
    Child<Label> mLabel{this, "Label"}, mLockLabel{this, "LockLabel"};
    Node mLock{this, "Lock"}, mUnselected{this, "Unselected"};
  };
  void SetRoomMode(RoomMode mode);
  void OnClickQieCuoModeButton() { SetRoomMode(RoomMode_Sparring); }
  void OnClickYueZhanModeButton() { SetRoomMode(RoomMode_Challenge); }
  void ShowLocks();
  void OnClickCreateButton();
  // The same type of row that RoomChoices passes to its onKind.
  Row<StdGlobalRoom> mKind;
  // One number serves both sides: 3 is shown by RoomChoices as RoomSizeText(3, 3).
  int mSize = 0;   // captains on each side

  Child<Label> mTitle{this, "CreateRoomTitle", "ID_RoomCreate_CreateRoom"};
  // Each mode cell shares its node with a Click below, so the cell draws what the click makes
  // touchable.
  Slot<Mode> mOrdinarMode{this, "OrdinarMode"}, mChallengeMode{this, "ChallengeMode"};
  Click mOrdinarModeSelect{this, "OrdinarMode", &CreateRoom::OnClickQieCuoModeButton},
      mChallengeModeSelect{this, "ChallengeMode", &CreateRoom::OnClickYueZhanModeButton};
  Child<Texture> mMapTexture{this, "BattleMap"};
  Slot<RoomChoices> mChoices{this, "Choices"};
  Child<Label> mRuleTitle{this, "RuleTitleLabel", "ID_RoomCreate_CreateRule"},
      mRuleDesc{this, "RuleLabel", "ID_RoomCreate_CreateRuleDetail"};
  Child<Label> mPasswordTitle{this, "PasswordTitleLabel", "ID_RoomCreate_Password"};
  Child<InputField> mPasswordInput{this, "PasswordInput"};
  Click mCreateButton{this, "CreateOkButton", &CreateRoom::OnClickCreateButton, "ID_RoomCreate_Create"};
  Click mCloseButton{this, "CreateRoomCloseButton", &CreateRoom::HideUI};
};
