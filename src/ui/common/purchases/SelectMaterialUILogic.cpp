// A count from 1 to the most.
#include "ui/common/purchases/SelectMaterialUILogic.h"

#include <cmath>

#include "data/tables/meta_data.h"
#include "tables/StdItem_Stuff.h"

// Picks a count with slider or buttons and hands it to the caller's callback. Choose() sets the
// count and moves the slider; OnSlide() goes the other way and leaves the slider where it is.
const TemplateOf<SelectMaterialUILogic> kTemplate{"SelectFrame"};

void ShowSelect(const SelectData& Data) { GetUI<SelectMaterialUILogic>().ShowUI(Data); }

void SelectMaterialUILogic::OnOpen(const Any& param) {
  if (const auto* data = param.TryGet<SelectData>()) mData = *data;
  Choose(1);
}

void SelectMaterialUILogic::Choose(int count) {
  // At least 1, which keeps the clamp's bounds in order and the division below off zero.
  const int most = std::max(mData.mCount, 1);
  mCount = std::clamp(count, 1, most);
  mSlider->SetQuietly(float(mCount) / float(most));
  ShowCount();
}
void SelectMaterialUILogic::OnSlide() {
  // Rounds up: 0.31 of 10 gives 4, and the very start gives 1.
  mCount = std::max(1, int(std::ceil(mSlider->Value() * float(mData.mCount))));
  ShowCount();
}
void SelectMaterialUILogic::ShowCount() {
  const auto item = FindMetaData<StdItem_Stuff>(mData.mId);
  mDesc->text = item ? Localise("ID_SelectMaterial_Desc", item->item_name, mCount) : "";
}
void SelectMaterialUILogic::OnOK() {
  // Hidden first, so that the callback can open this screen anew without having it hidden again.
  HideUI();
  if (mData.mOkCallback) mData.mOkCallback(mCount);
}
