// Narrows a list of ships by whether they are the player's, and by quality: `Part<ShipFilterPanel> mFilter{this,
// "prefabFilter"};`. Nothing counts before it is confirmed.
#pragma once
#include "ui/framework/screen.h"

class AWarship;

class ShipFilterPanel : public Screen {
 public:
  void ShowUI(const Any& Param = nullptr) override;
  void OnClose() override { HideUI(); }
  bool Passes(const AWarship& ship) const;
  void Clear() { mOwned.clear(), mQualities.clear(); }
  std::function<void()> onConfirmed;

 private:
  struct Option : GUIGridCell {
    void OnClick() { Owner<ShipFilterPanel>().Tick(*this); }
    Node mTick{this, "Sprite"};
    Child<Label> mLabel{this, "Label"};
    Click mTouch{this, "Tick", &Option::OnClick};
    List<int>* group = nullptr;
    int value = 0;   // 0: all of the group
  };
  void Tick(const Option& option);
  void ShowTicks();
  void OnReset();
  void OnConfirm();

  Child<Label> mTitle1{this, "lblFilterTitle1", "ID_collection_32_system"},
      mTitle2{this, "lblFilterTitle2", "ID_collection_33_system"};
  Slot<Option> mOptions[8]{{this, "Filter1"}, {this, "Filter2"}, {this, "Filter3"}, {this, "Filter4"},
                           {this, "Filter5"}, {this, "Filter6"}, {this, "Filter7"}, {this, "Filter8"}};
  Click mReset{this, "btnReset", &ShipFilterPanel::OnReset, "ID_collection_42_system"};
  Click mOk{this, "btnOk", &ShipFilterPanel::OnConfirm, "ID_collection_43_system"};
  Click mClose{this, "goprefabClose", &ShipFilterPanel::OnClose};
  List<int> mOwned, mQualities;               // none: all. Owned: 1 for his, 2 for the others
  List<int> mTickedOwned, mTickedQualities;   // not confirmed yet
};
