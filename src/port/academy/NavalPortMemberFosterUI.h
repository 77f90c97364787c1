// Where the academy recruits, trains crew and trains commanders: three tabs over the academy.
#pragma once
#include "port/academy/NavalPortMemberRecruitUI.h"
#include "port/academy/NavalPortMemberTrainUI.h"
#include "ui/common/PopUp.h"
#include "ui/lists/TagUI.h"

class NavalPortMemberFosterUI : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnUpdate() override;

 private:
  // Takes an index from 0 to 2. ShowUI calls it too, so that the panel matches the tab without a
  // touch.
  void OnTab(int tab);
  Child<Label> mTitle{this, "ProductionTitle", "ID_Member_Cultivate"};
  TagUI<LabelledTag> mTabs{this, "MaterialOrWeaponGrid", &NavalPortMemberFosterUI::OnTab, "TabButton"};
  // These three are members of the screen, not windows opened by name, so OnTab must show and hide
  // them and OnUpdate must drive them.
  Part<NavalPortMemberRecruitUI> mRecruit{this, "RecruitPanel"};
  Part<NavalPortMemberTrainUI> mTrain{this, "TrainPanel"};
  Part<NavalPortCommanderTrainUI> mCommanderTrain{this, "CommanderTrainPanel"};
  Click mClose{this, "TrainCloseButton", &NavalPortMemberFosterUI::Close};
};
