// A tree of two levels: rows that open onto rows of their own.
//   struct TypeRow : TreeRow<KindRow> { … };
//   TreeUIManager<TypeRow> mTree{this, "Tree"};   // a `table`, for its rows differ in height
//   mTree.Fill(6, [&](TypeRow& type, int i) { type.mChildren.Fill(…); });
#pragma once
#include "engine/widgets/layout.h"
#include "ui/framework/gui_grid.h"
#include "ui/framework/touch.h"

class AnyTreeRow : public GUIGridCell {
 public:
  void Init() override { AddClickCallback(mRoot, {this, &AnyTreeRow::OnClickNode}); }
  virtual void OnClickNode() { TreeOnOrOff(!IsOpen()); }
  virtual bool IsOpen() const = 0;
  virtual void TreeOnOrOff(bool isOpen) = 0;
};

// Its template holds the children in the grid "Children", hidden until the row is opened.
template <class Child>
class TreeRow : public AnyTreeRow {
 public:
  GUIGrid<Child> mChildren{this, "Children"};
  bool IsOpen() const override { return mChildren.IsActive(); }
  void TreeOnOrOff(bool isOpen) override {
    mChildren.SetActive(isOpen);
    if (const auto table = mRoot->GetInParents<Table>()) table->Reposition();
  }
};

template <std::derived_from<AnyTreeRow> Row>
class TreeUIManager : public GUIGrid<Row> {
 public:
  using GUIGrid<Row>::GUIGrid;
  void OffAllNode() {
    for (int i = 0; i < this->Size(); ++i) (*this)[i].TreeOnOrOff(false);
  }
};
