// Chooses a kind of pet from those that the player has: `Slot<PetNameScreening> mKinds{this, "PetScreening"};`.
#pragma once
#include <functional>

#include "ui/framework/screen.h"

// A button that opens a panel of pet kinds and shows the chosen one. The owner sets onChosen, and
// can preset a kind with InitPetScreening.
class PetNameScreening : public GUIGridCell {
 public:
  // Called after a touch on an item, even if it was chosen already. InitPetScreening doesn't call
  // it, so a preset causes no callback. It may be left empty.
  std::function<void(int kind)> onChosen;   // 0: all
  void InitPetScreening(int kind);          // closed, with that choice
  void SetActive(bool active) { SetRootActive(active); }

 private:
  struct PetScreenItem : GUIGridCell {
    Child<Label> mItemName{this, "ItemName"};
    Node mSelect{this, "Select"};
    Click mClick{this, ".", &PetScreenItem::OnClickItem};
    void OnClickItem() { Owner<PetNameScreening>().Choose(mId); }
    int mId = 0;
  };
  void Choose(int kind);
  void ShowPetScreening(bool isOpen);
  // The panel itself holds the open state, so there is no separate flag to keep in step.
  void OnClickPetScreeningButton() { ShowPetScreening(!mPetScreeningPanel.IsActive()); }
  void OnClickPetScreeningMark() { ShowPetScreening(false); }

  Click mPetScreeningButton{this, "PetScreeningButton", &PetNameScreening::OnClickPetScreeningButton};
  // Active together with the panel; a touch on it closes the list and keeps the choice.
  Click mPetScreeningMark{this, "PetScreeningMark", &PetNameScreening::OnClickPetScreeningMark};
  Child<Label> mPetScreeningName{this, "PetScreeningButton/ItemName"};
  Child<Sprite> mPetScreeningButtonArrow{this, "PetScreeningButton/Arrow"};
  Node mPetScreeningPanel{this, "PetScreeningPanel"};
  GUIGrid<PetScreenItem> mPetScreenItems{this, "PetScreeningGrid", "PetScreeningItem"};
  int mCurSelectPetTypeId = 0;
};
