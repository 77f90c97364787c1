// The draw for the fleet's place in the bracket: two reels turn, and slow down until they show it.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/guild/guild_cup.h"
#include "ui/common/PopUp.h"

class Tw2LuckDrawTeamPanel : public PopUp {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override;   // not while they turn

 private:
  Routine Spin();
  void Show(std::uint32_t place);
  void ShowPlace();
  void OnPlace();
  void ClickStop();

  Child<Label> mGroup{this, "Group"}, mPair{this, "Pair"};
  Node mGroupReel{this, "GroupReel"}, mGroupGlow{this, "GroupGlow"}, mPairGlow{this, "PairGlow"};
  Click mStop{this, "StopButton", &Tw2LuckDrawTeamPanel::ClickStop, "ID_TW2StopButtonText"};
  WhileShown mNews{this, &Tw2LuckDrawTeamPanel::OnPlace, OnDelegateReceiveCwcubInfoSimple};
  std::optional<Routine> mSpin;
  std::uint32_t mPlace = 0;   // that the server has drawn
};
