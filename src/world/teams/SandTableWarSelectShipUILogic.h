// More ships for a war team: as many as the rules take of each type, and no ship that sails in another team.
#pragma once
#include "ships/select/ShipFilterTabs.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"

class SandTableWarSelectShipUILogic : public Screen {
 public:
  SandTableWarSelectShipUILogic();
  void OnOpen(const Any& param) override;   // the team's id
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct Member : GUIGridCell {
    void Show(const Ref<AWarship>& ship, bool isChosen);
    void Compute();   // her strength, while she recovers
    void OnSelectTop();
    Slot<ShipFace> mFace{this, "."};
    Child<Label> mShipHp{this, "Hp"}, mHpTime{this, "HpTime"}, mShipAttack{this, "Attack"}, mShipSpeed{this, "Speed"},
        mShipRound{this, "Round"};
    Child<ProgressBar> mStrengthBar{this, "StrengthBar"};
    Node mSelect{this, "Select"};
    Click mTouch{this, ".", &Member::OnSelectTop};
    std::uint32_t mShip = 0;
  };
  struct TypeCount : GUIGridCell {
    Child<Sprite> mIcon{this, "Icon"};
    Child<Label> mCount{this, "Count"};
  };
  void ShowMember(Member& cell, int row);
  void OnFilter();
  void ShowCounts();
  int CountOfType(int type) const;
  void OnSureOk();

  Child<Label> mTitle{this, "ShipTitle", "ID_StdSLGWarjiemianmiaoshu001"},
      mSelectShipAllCountLabel{this, "SelectShipAllCount"};
  Slot<ShipFilterTabs> mFilters{this, "."};
  WhileShown mChoice{this, &SandTableWarSelectShipUILogic::OnFilter, mFilters->onChange};
  GUIGrid<Member> mShipMember{this, "ShipGrid", &SandTableWarSelectShipUILogic::ShowMember, "Member"};
  GUIGrid<TypeCount> mTypes{this, "TypeGrid"};
  Click mClose{this, "CloseButton", &SandTableWarSelectShipUILogic::OnClose},
      mSure{this, "SureOkButton", &SandTableWarSelectShipUILogic::OnSureOk, "ID_OK"};
  WhileShown mNews;

  std::string mTeam;
  List<Ref<AWarship>> mShipLists;         // that are shown
  List<std::uint32_t> mSelectShipArray;   // chosen now
  List<std::uint32_t> mHeld;              // in the team already: they count, too
};
