// Above an e-sports room: whose turn it is, and the clocks of both teams. Light sweeps to the side that acts.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class MatchTurn : public GUIGridCell {
 public:
  void Show();
  void Update();   // in each frame

 private:
  struct Side : GUIGridCell {
    void ShowClock(int camp);
    int mLeft = 0;   // seconds that were shown last
    Child<Label> mTime{this, "Time"}, mCommonTime{this, "CommonTime"};
  };
  void Begin(std::uint32_t turn, bool blueActs, bool redActs);

  std::uint32_t mLastBpTurn = 0;   // 0: none was shown yet
  Slot<Side> mTeamA{this, "HeadA"}, mTeamB{this, "HeadB"};
  Child<Label> mTeamADesc{this, "TeamADescLabel"}, mTeamBDesc{this, "TeamBDescLabel"}, mPickDesc{this, "PickDesc"};
  Node mBanner{this, "BanPicRound"}, mArrowLeft{this, "RoundTeamA"}, mArrowRight{this, "RoundTeamB"};
  Node mBlueEffectLeft{this, "LightA"}, mRedEffectRight{this, "LightB"};
  Child<Sprite> mPickDescBg{this, "PickDescBg"};
};
