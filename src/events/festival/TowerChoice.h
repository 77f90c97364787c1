// Whom the player sends up the tower: ships, a commander, a pet. Those who have sailed there already aren't offered.
#pragma once
#include "crew/pets/growing/PetSelectBaseUILogic.h"
#include "ships/select/SelectFleetBase.h"

class FestivalPVESelectShipUILogic : public SelectFleetBase {
 public:
  void OnOpen(const Any& param) override;                           // an int: how many escorts she has
  std::function<void(const List<std::uint32_t>& ships)> onChosen;   // his own first; 0: nobody is there

 private:
  bool MaySail(const AWarship& ship) const override;
  bool HasOrders() const override { return false; }
  void OnClickSureOkButton() override;
  List<std::uint32_t> mUsed;
};

class FestivalPVECommanderSelectUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  std::function<void(std::uint32_t commander)> onChosen;   // of StdMemberProp; 0: none

 private:
  struct Commander : GUIGridCell {
    void Show(const PROTO_MEMBER::TMemberProp& member, bool isChosen);
    void OnClickCellButton();
    Child<Texture> mIcon{this, "Icon"};
    Child<Sprite> mQuality{this, "QualitySprite"}, mRank{this, "LevelSprite"};
    Child<Label> mName{this, "CommanderName"}, mLevel{this, "StateLabel"};
    Node mChosen{this, "SlashSprite"};
    Click mTouch{this, ".", &Commander::OnClickCellButton};
    std::uint32_t mId = 0;
  };
  void ShowCommander(Commander& cell, int row);
  void OnClickGoOnBoardButton();

  List<Ref<PROTO_MEMBER::TMemberProp>> mMemberDatas;
  std::uint32_t mCurSelectMemberId = 0;
  Child<Label> mTitle{this, "PetGoOnShipTitle", "ID_StdESportsLanguage_007"};
  GUIGrid<Commander> mCommanders{this, "PreviewGrid", &FestivalPVECommanderSelectUILogic::ShowCommander,
                                 "CommonderItem"};
  Click mSure{this, "SureBtn", &FestivalPVECommanderSelectUILogic::OnClickGoOnBoardButton, "ID_StdESportsLanguage_010"};
  Click mCloseButton{this, "CloseButton", &FestivalPVECommanderSelectUILogic::Close};
};

class FestivalPVEPetSelectUILogic : public PetSelectBaseUILogic {
 public:
  FestivalPVEPetSelectUILogic() : PetSelectBaseUILogic("ID_PetGoOnShipTitle", "ID_OK") {}
  void OnOpen(const Any& param) override;   // with the pet that sails so far, or 0
  std::function<void(std::uint32_t uid)> onChosen;

 private:
  List<Ref<Pet>> UpdatePetListData() const override;
  void OnClickGoOnBoardButton() override;
};
