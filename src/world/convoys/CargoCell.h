// A cargo, how good it is, and the goods that it brings. Fragment `Cargo`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/cells/SimpleItemBase.h"

class CargoCell : public GUIGridCell {
 public:
  // What lies in the holds, and what comes on top when it is home.
  void ShowCargo(std::uint32_t level, std::uint32_t cargo, std::uint32_t completeCargo);
  virtual void OnTouch() {}   // its goods pass theirs on

 protected:
  Child<Label> mTime{this, "EscortTime"};

 private:
  struct Goods : NewSimpleItemBase {
    Goods() { mListsContents = false; }
    void OnPress(SceneObject& pressed, bool isPressed) override;
  };
  Child<Sprite> mGround{this, "EscortIcon"};
  Child<Label> mName{this, "EscortDesc"};
  GUIGrid<Goods> mGoods{this, "ItemGrid", "EscortdItem"};
};
