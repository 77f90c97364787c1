// The banner: announcements of the server run across the screen, one after another.
#pragma once
#include "engine/widgets/tween.h"
#include "ui/framework/screen.h"

class NoticeUILogic : public Screen {
 public:
  NoticeUILogic();
  bool IsHidePreUI() const override { return false; }
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void ReloadDatas() override;   // the next announcement, unless one runs
  void ForceFinished();          // takes away the one that runs; the next waits in its place

 private:
  void OnNotice();   // a new one waits
  void OnTweenFinished();
  void Clear();
  Child<Label> mNoticeContent{this, "NoticeLabel"};
  Child<TweenPosition> mTweenPosition{this, "NoticeLabel"};
  bool mIsRunning = false;
};

void ShowNoticeUILogic();                 // the lobby, or the map, is there: what waits may run
void PauseNotices(Weak<UIBase> screen);   // as long as it lives: a ship is looked at. None: they go on

// While a team's room is shown none begins; one that runs already ends its way.
void HoldNotices();
void ReleaseNotices();
