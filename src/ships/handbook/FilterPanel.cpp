// Keeps what is ticked apart from what counts.
#include "ships/handbook/FilterPanel.h"

// Ticks change only a group's `ticked` list; OnConfirm copies it to `confirmed`, the one that
// Passes reads. Each showing starts from `confirmed` again, so ticks that were never confirmed are
// dropped.
void FilterPanel::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  for (int group = 0; group < int(std::size(mGroups)); ++group) {
    const auto& choices = mGroups[group].choices;
    mOptions[group].Fill(choices.size(), [&](Option& option, int i) {
      option.group = group;
      option.value = choices[i].value;
      option.mLabel->text = choices[i].text;
    });
    mGroups[group].ticked = mGroups[group].confirmed;
  }
  ShowTicks();
}

void FilterPanel::ShowTicks() {
  for (const auto& options : mOptions)
    for (int i = 0; i < options.Size(); ++i) {
      const List<int>& ticked = mGroups[options[i].group].ticked;
      // Value 0 stands for the whole group and is ticked while no other choice is.
      options[i].mTick.SetActive(options[i].value ? ticked.Contains(options[i].value) : ticked.empty());
    }
}
void FilterPanel::Tick(int group, int value) {
  List<int>& ticked = mGroups[group].ticked;
  if (value == 0)
    ticked.clear();
  else if (ticked.Contains(value))
    std::erase(ticked, value);
  else
    ticked.push_back(value);
  ShowTicks();
}

void FilterPanel::OnReset() {
  for (Group& group : mGroups) group.ticked.clear();
  ShowTicks();
}
void FilterPanel::OnConfirm() {
  for (Group& group : mGroups) group.confirmed = group.ticked;
  HideUI();
  // Called last, so that whoever listens already gets the new choices from Passes.
  if (onConfirmed) onConfirmed();
}
void FilterPanel::Clear() {
  for (Group& group : mGroups) group.confirmed.clear();
}

bool FilterPanel::Passes(int group, const List<int>& values) const {
  const List<int>& confirmed = mGroups[group].confirmed;
  // One shared value is enough: with 3 and 4 confirmed, {3} passes and {1} doesn't.
  return confirmed.empty() ||
         std::any_of(values.begin(), values.end(), [&](int value) { return confirmed.Contains(value); });
}
