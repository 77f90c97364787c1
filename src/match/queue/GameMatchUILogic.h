// The search for a match: how long it has lasted, how long the server thinks that it takes, and a way out.
#pragma once
#include "handlers/matches/match_search.h"
#include "ui/framework/ends_with.h"

// Its search has ended, unless something covers the window or the next search waits to be shown.
void ForgetSearchOf(const UIBase& window);

class GameMatchUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void HideUI() override;
  void OnUpdate() override;
  void OnClose() override {   // the back key
    if (mCancelButton.IsActive()) OnClickCancel();
  }

 private:
  void OnGameMatchEnter();
  void OnGameMatchCancel(const PROTO_MATCH::TSM_ROOM_CANCEL_MATCH& answer);
  void OnClickCancel();

  Child<Label> mTitleLabel{this, "Title"}, mTimeLabel{this, "TimeLabel"}, mMatchTimeLabel{this, "MatchTimeLabel"};
  Node mRadar{this, "Radar"};   // once a match is found, the wheel turns in its place
  Click mCancelButton{this, "CancelButton", &GameMatchUILogic::OnClickCancel, "ID_Match_Cancel"};
  WhileShown mBegun{this, &GameMatchUILogic::OnGameMatchEnter, ::OnGameMatchEnter};
  WhileShown mCancelled{this, &GameMatchUILogic::OnGameMatchCancel, ::OnGameMatchCancel};
  EndsWith mLeft{this, OnGameMatchLeave};
  double mTimeToMatch = 0;   // when the time that is shown began
  bool mMayCancel = true;    // unless a match is found
};
