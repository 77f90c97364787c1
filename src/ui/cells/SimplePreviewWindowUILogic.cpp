// A description above a grid of items.
#include "ui/cells/SimplePreviewWindowUILogic.h"

#include "engine/widgets/tween.h"

// Fills a window with a name, a description and a grid of items, and slides it in from below.
// InitDatas only stores the data, so it must come before ReloadDatas draws it.
const TemplateOf<SimplePreviewWindowUILogic> kTemplate{"PreviewWindow"};
static constexpr float kBelow = -1000;   // out of view

void SimplePreviewWindowUILogic::InitDatas(const List<SimpleItemData>& items, const std::string& name,
                                           const std::string& desc) {
  mItemDataList = items;
  mName = name;
  mStrDesc = desc;
}

void SimplePreviewWindowUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // The page can be shown again after a close, so the flag has to be reset, or OnClose would do
  // nothing.
  mIsClosing = false;
  Slide(kBelow, 0);
}

void SimplePreviewWindowUILogic::ReloadDatas() {
  mMainName->text = mName;
  mDesc->text = mStrDesc;
  mGrid.Fill(mItemDataList.size(), [&](SimpleItemBase& item, int i) {
    const SimpleItemData& shown = mItemDataList[i];
    // A count of 0 or less is shown as no text.
    item.UpdateData(std::uint32_t(shown.Id), shown.Count > 0 ? ToText(shown.Count) : "");
  });
}

void SimplePreviewWindowUILogic::OnClose() {
  // A second touch during the slide is ignored.
  if (std::exchange(mIsClosing, true)) return;
  Slide(0, kBelow);
}

void SimplePreviewWindowUILogic::Slide(float from, float to) {
  mTweenCenter->position = {0, from, 0};
  auto& tween = TweenPosition::Begin(*mTweenCenter, 0.25f, {0, to, 0});
  tween.onFinished = {this, &SimplePreviewWindowUILogic::OnSlideFinished};
}
// Both slides end here; only the closing one pops the window.
void SimplePreviewWindowUILogic::OnSlideFinished() {
  if (mIsClosing && mOwner) mOwner->PopUIBase();
}
