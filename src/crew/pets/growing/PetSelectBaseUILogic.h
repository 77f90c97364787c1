// What all screens share where one of the pets is chosen for something: the list, one of them in person, all that it
// gives, and a button.
#pragma once
#include "crew/pets/PetAttrUILogic.h"
#include "crew/pets/PetFace.h"
#include "crew/pets/PetItem.h"

class PetSelectBaseUILogic : public Screen, public PetChooser {
 public:
  using Pet = PROTO_POKEMON::TPokemonData;
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // the first one is selected
  void ReloadDatas() override;              // the order stays until the next time
  void OnClickPetItem(std::uint32_t uid) override;

 protected:
  PetSelectBaseUILogic(const char* title, const char* action);
  virtual List<Ref<Pet>> UpdatePetListData() const = 0;   // from whom to choose
  virtual void OnClickGoOnBoardButton() = 0;
  virtual void OnAddIntimacyButton() {}
  virtual void UpdateButtonName(const Pet&) {}
  virtual std::uint32_t Ship() const { return 0; }   // that it is about; 0: none
  Ref<Pet> Selected() const;                         // none: it has gone

  Click mGoOnBoardButton, mAddIntimacyButton;

 private:
  void ShowPetItem(PetItem& cell, int place);
  Child<Label> mTitle;
  Child<Label> mPetListLabel{this, "PetListLabel", "ID_PetListTitle"};
  GUIGrid<PetItem> mPetItems{this, "PreviewGrid", &PetSelectBaseUILogic::ShowPetItem, "PetItem"};
  Node mHasPets{this, "HasPets"}, mNoPets{this, "NoPets"};
  Slot<PetFace> mPetFace{this, "Face"};
  Part<PetAttrUILogic> mPetAttr{this, "winPetAttr"};
  Click mCloseButton{this, "CloseButton", &PetSelectBaseUILogic::Close};

  List<Ref<Pet>> mPokemonDatas;   // in the order of the list
  std::uint32_t mCurSelectPetuId = 0;
};
