// The search for a diamond battle: the ship that waits, and a way out that opens only after a while.
#pragma once
#include "handlers/matches/match_search.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/ends_with.h"

class GameEasyMatchUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void HideUI() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  void OnGameMatchEnter();
  void OnGameMatchCancel(const PROTO_MATCH::TSM_ROOM_CANCEL_MATCH& answer);
  void OnGameStart();
  void OnClickCancel() { SendToServerCancelGameMatch(); }
  void OnClickIntroduce();
  void ShowState(const char* key, bool isFound);
  double mTimeToMatch = 0, mCancelAt = 0;   // seconds of the clock
  bool mIsWaiting = true;                   // for the way out

  Child<Label> mStateLabel{this, "StateLabel"}, mTimeLabel{this, "TimeLabel"};
  Child<Label> mCanTimeTips{this, "CanTimeTips"};
  Node mSearching{this, "P1"}, mFound{this, "P2"};
  Slot<ShipFace> mShip{this, "Ship"};
  Click mCancelButton{this, "CancelButton", &GameEasyMatchUILogic::OnClickCancel, "ID_Match_Cancel"};
  Click mTipsBtn{this, "DescBtn", &GameEasyMatchUILogic::OnClickIntroduce};

  WhileShown mBegun{this, &GameEasyMatchUILogic::OnGameMatchEnter, ::OnGameMatchEnter};
  WhileShown mCancelled{this, &GameEasyMatchUILogic::OnGameMatchCancel, ::OnGameMatchCancel};
  EndsWith mOver{this, OnGameMatchLeave};
  WhileShown mStarts{this, &GameEasyMatchUILogic::OnGameStart, OnGameMatchStart};
};
