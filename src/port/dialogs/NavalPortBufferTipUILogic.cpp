// Comes after a tenth of a second, if the icon is still held.
#include "port/dialogs/NavalPortBufferTipUILogic.h"

const TemplateOf<NavalPortBufferTipUILogic> kTemplate{"NavalPortBufferTipsFrame"};

void ShowNavalPortBufferTip(const BufferTipData& data, Weak<SceneObject> owner) {
  GetUI<NavalPortBufferTipUILogic>().Show(data, owner);
}
void HideNavalPortBufferTip() { GetUI<NavalPortBufferTipUILogic>().HideUI(); }

void NavalPortBufferTipUILogic::Show(const BufferTipData& data, Weak<SceneObject> owner) {
  mData = data;
  ShowAfter(0.1f, owner, data.mType);
}
void NavalPortBufferTipUILogic::ReloadDatas() {
  mBufferTipTitle->text = mData.Title;
  mBufferTipDesc->text = mData.Desc;
}
