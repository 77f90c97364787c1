// Pets that the player lets go, and what they leave. Marked ones stay marked, whatever the filters show.
#pragma once
#include "crew/pets/PetNameScreening.h"
#include "crew/pets/PetRandomAttrItem.h"
#include "handlers/crew/pets.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/lists/TabPage.h"

namespace PROTO_POKEMON {
// Behind the page are three lists: the pets shown, the uids marked and the stars chosen. Marks are
// kept as uids apart from the shown list, which is why changing a filter doesn't lose them. The
// cells hold just enough to report a touch to the page, which changes its lists and fills the
// grids again.
struct TPokemonData;
}

class PetFreeWndUILogic : public TabPage {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  using Pet = PROTO_POKEMON::TPokemonData;
  // One pet's row. It doesn't keep the mark itself; the page passes it in at each redraw, and a
  // touch only hands the uid to Mark.
  struct FreePetItem : GUIGridCell {
    void UpdatePetFreeItem(const Pet& pet, bool isMarked);
    void OnClickPetSelect() { Owner<PetFreeWndUILogic>().Mark(mUid); }
    Child<Texture> mPetIcon{this, "PetIcon"};
    Child<Label> mPetName{this, "PetName"}, mPetLevel{this, "PetLevel"}, mPetEquip{this, "PetEquip"};
    Child<Sprite> mPetStar{this, "Star"}, mGround{this, "BGSprite"};
    Node mRare{this, "RareOrNormal"}, mIsLock{this, "IsLock"}, mSelect{this, "Select"};
    Child<Label> mRareLabel{this, "RareOrNormalLabel", "ID_Petisrare"};
    GUIGrid<PetRandomAttrItem> mPropertys{this, "Propertys", "PropertyItem"};
    Click mClick{this, ".", &FreePetItem::OnClickPetSelect};
    // Set at each fill, so a cell reused for another pet reports the right one.
    std::uint32_t mUid = 0;
  };
  void Begin();   // nobody is marked, and all are shown
  // The grid's callback; row is an index into mPokemonDatas.
  void ShowRow(FreePetItem& cell, int row);
  // Turns a mark on or off, and refuses a new one with a toast at the limit.
  void Mark(std::uint32_t uid);
  void UpdatePetFreeItems();
  void SetPetScreeningType(int kind);
  void OnStar(int star);   // 0: all
  void ShowStars();
  void OnClickStartFreeButton();
  // Sends all marks in one request, and leaves the list to be tidied when the pets are reported
  // gone.
  void Send() { SendToServerPokemonFree(mTPetList); }

  // One star filter; mStar 0 is the toggle for all, lit while no star is chosen.
  struct StarToggle : GUIGridCell {
    Child<Label> mLabel{this, "Label"};
    Node mChosen{this, "Chosen"};
    Click mClick{this, ".", &StarToggle::OnClick};
    void OnClick() { Owner<PetFreeWndUILogic>().OnStar(mStar); }
    int mStar = 0;
  };
  Child<Label> mTitle{this, "PetFreeTitle", "ID_PetFreeItemTitle"};
  GUIGrid<StarToggle> mStars{this, "PetStarGrid", "StarToggle"};
  Slot<PetNameScreening> mPetNameScreening{this, "PetScreening"};
  GUIGrid<FreePetItem> mPetGrid{this, "PetGrid", &PetFreeWndUILogic::ShowRow, "PetItem"};
  GUIGrid<SimpleItemBase> mPetFreeGrid{this, "PetFreeGrid", "PetFreeItem"};
  Node mNoPets{this, "NoPets"};
  Child<Label> mNoPetsDesc{this, "NoPetsDesc", "ID_PetFreeWndNotPets"}, mCount{this, "MarkedCount"};
  Click mStartFreeButton{this, "StartFreeButton", &PetFreeWndUILogic::OnClickStartFreeButton, "ID_StartFreeButton"};
  // Pets that go while the page is shown make it begin again.
  WhileShown mGone{this, &PetFreeWndUILogic::Begin, OnDelegateReceivePokemonDel};

  List<Ref<Pet>> mPokemonDatas;    // that are shown
  List<std::uint32_t> mTPetList;   // marked, in that order
  List<int> mShownStars;           // none: all
  int mCurScreeningTypeId = 0;     // only this kind; 0: all
};
