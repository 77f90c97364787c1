// What pets of a kind may be found with. Opened with its id in StdPokemonSpe.
#pragma once
#include "ui/framework/screen.h"

// A screen that leaves the one before it visible, as IsHidePreUI is false. The id from OnOpen
// stays in mPetId and Show reads it each time, so changing the sex needs no new parameter.
class PetAttrPreviewUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;

 private:
  struct PetAttrPreviewItem : GUIGridCell {
    Child<Label> mName{this, "RadomAttrName"}, mValue{this, "RadomAttrValue"};
  };
  void Show(int sex);
  void OnClickmale();
  void OnClickfemale();

  Node mGender{this, "Gender"};
  Click mMale{this, "male", &PetAttrPreviewUILogic::OnClickmale};
  Click mFemale{this, "female", &PetAttrPreviewUILogic::OnClickfemale};
  Child<Sprite> mMaleBg{this, "male/Background"}, mFemaleBg{this, "female/Background"};
  GUIGrid<PetAttrPreviewItem> mItems{this, "PreviewGrid", "PreviewItem"};
  Click mCloseButton{this, "CloseButton", &PetAttrPreviewUILogic::Close};
  // Stays as it was when OnOpen gets something other than an int.
  int mPetId = 0;
};
