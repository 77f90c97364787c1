// How many of an item to use.
#pragma once
#include "ui/common/PopUp.h"
#include "ui/common/purchases.h"

// Keeps the caller's SelectData and the chosen count, which starts at 1 on each opening. The
// buttons move it by one through Choose(), which holds it within the limits, so OnAdd() and
// OnDis() need no checks. The callback runs on OK.
class SelectMaterialUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // a SelectData

 private:
  void Choose(int count);
  void ShowCount();
  void OnSlide();
  void OnAdd() { Choose(mCount + 1); }
  void OnDis() { Choose(mCount - 1); }
  void OnOK();

  Child<Label> mTitle{this, "Title", "ID_SelectMaterial_Title"}, mDesc{this, "Desc"};
  Child<Slider> mSlider{this, "ProgressBar", &SelectMaterialUILogic::OnSlide};
  Click mAddButton{this, "AddButton", &SelectMaterialUILogic::OnAdd};
  Click mDisButton{this, "DisButton", &SelectMaterialUILogic::OnDis};
  Click mOkButton{this, "OKButton", &SelectMaterialUILogic::OnOK, "ID_OK"};
  SelectData mData;
  int mCount = 1;
};
