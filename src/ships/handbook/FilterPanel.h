// Narrows a list by up to two groups of choices: `Part<FilterPanel> mFilter{this, "prefabFilter"};`. Choices of a group
// are alternatives. Nothing counts before it is confirmed.
#pragma once
#include "ui/framework/screen.h"

class FilterPanel : public Screen {
 public:
  struct Choice {
    int value;   // 0: all of the group
    std::string text;
  };
  void SetChoices(int group, List<Choice> choices) { mGroups[group].choices = std::move(choices); }
  bool Passes(int group, const List<int>& values) const;   // one of them is ticked, or nothing is
  void Clear();
  std::function<void()> onConfirmed;

  void ShowUI(const Any& param = nullptr) override;
  void OnClose() override { HideUI(); }

 private:
  struct Option : GUIGridCell {
    void OnClick() { Owner<FilterPanel>().Tick(group, value); }
    Node mTick{this, "Sprite"};
    Child<Label> mLabel{this, "Label"};
    Click mTouch{this, "Tick", &Option::OnClick};
    int group = 0, value = 0;
  };
  struct Group {
    List<Choice> choices;
    List<int> confirmed, ticked;   // none: all
  };
  void Tick(int group, int value);
  void ShowTicks();
  void OnReset();
  void OnConfirm();

  GUIGrid<Option> mOptions[2]{{this, "FilterChoices1"}, {this, "FilterChoices2"}};
  Click mReset{this, "btnReset", &FilterPanel::OnReset, "ID_collection_42_system"};
  Click mOk{this, "btnOk", &FilterPanel::OnConfirm, "ID_collection_43_system"};
  Click mClose{this, "goprefabClose", &FilterPanel::OnClose};
  Group mGroups[2];
};
