// The spinner that is shown while a request is on its way.
#pragma once
#include "ui/framework/screen.h"

class WaitingUILogic : public Screen {
 public:
  WaitingUILogic();
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  void Keep();

 private:
  Node mWheel{this, "Wheel"};
  double mEnd = 0, mNextLook = 0;   // when it goes by itself, and looks for a place again
};

// Tells that the connection is lost, or back.
class NetWorkOutageUILogic : public Screen {
 public:
  NetWorkOutageUILogic();
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // an int: NetWorkOutage
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnUpdate() override;
  bool IsGoodNews() const;   // "back", which goes by itself

 private:
  void ShowAttempt();
  void Place(float textX, float iconX);

  Child<Label> mTips{this, "Tips"};
  Child<Sprite> mIcon{this, "Icon"};
  int mType = 1, mFrame = 0;
  float mRefreshTime = 0;
};
