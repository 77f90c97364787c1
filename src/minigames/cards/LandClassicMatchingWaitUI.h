// Over the table while other players are looked for: a clock, and a way back.
#pragma once
#include "ui/framework/screen.h"

class LandClassicMatchingWaitUI : public Screen {
 public:
  void OnOpen(const Any& param = nullptr) override;
  void OnUpdate() override;
  void FoundTable() { mMayAsk = false; }

 private:
  void OnBtnCannelMatchting();
  int mSeconds = 0;
  double mSince = 0;
  bool mMayAsk = true;
  Child<Label> mLblTitle{this, "LblWaitTitle", "ID_PokerGame_PnlWaitTitle"}, mLblTime{this, "LblTime"};
  Click mBtnCanelMatching{this, "BtnCanelMatching", &LandClassicMatchingWaitUI::OnBtnCannelMatchting,
                          "ID_PokerGame_CannelMatching"};
};
