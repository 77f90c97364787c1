// Tabs: one is chosen, the others aren't.
#include "ui/lists/TagUI.h"

#include "engine/widgets/controls.h"
#include "engine/widgets/key_light.h"
#include "ui/framework/touch.h"
#include "ui/lists/reading.h"

// Keeps one tab of a row chosen. A click goes from the tab to its TagChoice, which moves the mark
// and the grid's choice and then tells the screen. TagChoice::Show sets `hander` when a tab is
// filled; until then clicks do nothing.
void TagItem::Init() {
  static int ownGroups = 0;
  const auto toggle = mRoot->Get<Toggle>();
  if (toggle && !toggle->group) toggle->group = --ownGroups;   // a touch doesn't turn off the chosen one
  AddClickCallback(mRoot, {this, &TagItem::OnClick});
}
void TagItem::OnClick() {
  if (hander) hander->Selected(Index());
}
void TagItem::Selected(bool isChosen) {
  if (const auto toggle = mRoot->Get<Toggle>())
    toggle->SetQuietly(isChosen);
  else if (const auto button = mRoot->Get<Button>())
    button->SetState(isChosen ? Button::State::Pressed : Button::State::Normal, true);
}

static void Mark(TagItem& tag, bool isChosen) {
  tag.GetGameObject()->GetOrAdd<PadTab>().isChosen = isChosen;
  tag.Selected(isChosen);
}
void TagChoice::Show(TagItem& tag, int index) {
  tag.hander = this;
  Mark(tag, index == CurTagIndex());
}
TagItem* TagChoice::TagAt(int index) const {
  return index >= 0 && index < mTabs.Size() ? &static_cast<TagItem&>(mTabs.CellAt(index)) : nullptr;
}

void TagChoice::Selected(int index) {
  TagItem* next = TagAt(index);
  if (!next) return;
  // Returns before mChosen, so the screen isn't told of a choice that hasn't changed.
  if (index == CurTagIndex()) return Mark(*next, true);   // the touch has turned its toggle off
  // Must precede Choose, after which CurTagIndex() no longer gives the old tab.
  if (TagItem* last = TagAt(CurTagIndex())) Mark(*last, false);
  mTabs.Choose(index, true);
  Mark(*next, true);
  const OtherRows rows(*next->GetGameObject());
  mChosen(index);
}
