// Which of his ships the captain enters in the ranking of her type, or that he withdraws her.
#pragma once
#include "handlers/ships/fight_capacity.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"

struct ShipEntry {
  List<std::uint32_t> ships;   // of StdWarship
  std::uint32_t entered = 0;
};

class SandEnterShipUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Member : GUIGridCell {
    void OnSelectTop();
    Slot<ShipFace> mFace{this, "."};
    Child<Label> mScore{this, "Score"};
    Node mSelect{this, "Select"}, mChosen{this, "State"};
    Click mTouch{this, ".", &Member::OnSelectTop};
  };
  void OnSureOk();
  void OnAnswer() { Close(); }

  Click mCloseButton{this, "CloseButton", &SandEnterShipUILogic::Close};
  Click mSureOkButton{this, "SureOkButton", &SandEnterShipUILogic::OnSureOk};
  GUIGrid<Member> mShips{this, "GuildGrid", "Member"};
  WhileShown mAnswers{this, &SandEnterShipUILogic::OnAnswer, OnReceiveShipEnterRank};
  ShipEntry mEntry;              // the strongest ship first
  std::uint32_t mSelected = 0;   // 0: none
};
