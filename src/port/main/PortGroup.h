// A type of ship in the port's trees, with its rows. Fragment `PortGroup`; its rows are made from "Children/Template".
//   struct Kind : PortGroup<Row> {};   TreeUIManager<Kind> mTree{this, "Tree"};
#pragma once
#include "core/lookups/ship_grades.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/lists/TreeUIManager.h"

template <class Line>
class PortGroup : public TreeRow<Line> {
 public:
  void Show(const std::string& name, int shipType, bool isMarked) {
    mName->text = name;
    mShipIcon->spriteName = PlayerShipHelper::GetShipType(shipType);
    mMark.SetActive(isMarked);
  }
  void TreeOnOrOff(bool isOpen) override {
    mSelect.SetActive(isOpen);
    mNotSelect.SetActive(!isOpen);
    TreeRow<Line>::TreeOnOrOff(isOpen);
  }

 private:
  Child<Label> mName{this, "NameLabel"};
  Child<Sprite> mShipIcon{this, "ShipIcon"};
  Node mSelect{this, "Select"}, mNotSelect{this, "NotSelect"}, mMark{this, "RedPoint"};
};
