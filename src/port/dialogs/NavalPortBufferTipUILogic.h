// What a buff of the port does, beside its icon while that is held.
#pragma once
#include "ui/common/tips/TipUILogic.h"

struct BufferTipData {
  std::string Title, Desc;
  TipsType mType = Tip_Auto;
};
void ShowNavalPortBufferTip(const BufferTipData& data, Weak<SceneObject> owner);
void HideNavalPortBufferTip();

class NavalPortBufferTipUILogic : public AnyTip {
 public:
  NavalPortBufferTipUILogic() : AnyTip("Ground") {}
  void Show(const BufferTipData& data, Weak<SceneObject> owner);
  void ReloadDatas() override;

 private:
  Child<Label> mBufferTipTitle{this, "BufferTipTitle"}, mBufferTipDesc{this, "BufferTipDesc"};
  BufferTipData mData;
};
