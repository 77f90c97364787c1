// Lists of cells, each a copy of one template node.
#pragma once
#include "ui/framework/members.h"

class ScrollView;
class WrapContentEx;

// Derive from it inside the screen's class, and declare the cell's nodes as a screen declares its own.
class GUIGridCell : public MemberOwner {
 public:
  GUIGridCell();
  ~GUIGridCell() override;
  int Index() const { return mIndex; }   // its row, also in a list that reuses its cells; -1 for a spare one
  virtual void Init() {}                 // once, when its nodes are found
  // Lists and slots do it themselves; for a cell whose object code has made.
  void Bind(MemberOwner& owner, Weak<SceneObject> object, bool reports = true);

 private:
  friend class AnyGrid;
  friend class AnyTable;
  int mIndex = -1;
};

// A cell that stands in the template itself: `Slot<Gun> mGuns[2]{{this, "Gun1"}, {this, "Gun2"}};`
class AnySlot : public NodeMember {
 protected:
  AnySlot(MemberOwner* owner, const char* path, std::unique_ptr<GUIGridCell> cell);
  ~AnySlot();
  const std::unique_ptr<GUIGridCell> mCell;

 private:
  void Find(MemberOwner& owner, List<std::string>& missing) override;
};
template <class Cell>
class Slot : public AnySlot {
 public:
  Slot(MemberOwner* owner, const char* path) : AnySlot(owner, path, MakeAs<GUIGridCell, Cell>()) {}
  Cell* operator->() const { return &**this; }
  Cell& operator*() const { return static_cast<Cell&>(*mCell); }
};

class AnyGrid : public NodeMember {
 public:
  SceneObject* operator->() const { return &Object(); }
  int Size() const { return int(mCells.size()); }
  void RemoveCellAt(int index);
  void Reposition();   // after cells were shown, hidden or resized by hand
  Weak<ScrollView> GetParentScrollView() const;
  void ShowFromStart();   // after a filter that is no tab; less than fills its scroll view stands in the middle
  // Before it is filled: that row is to come into view, as reading.h tells, unless he has touched it. -1: none.
  void Choose(int row, bool isTouched = false);
  int Chosen() const { return mChosen; }
  // Before a long list is filled, such as a log: its new rows stand on top, and whoever reads further down keeps his.
  void GrowOnTop() { mGrowsOnTop = true; }
  GUIGridCell& CellAt(int index) const;

 protected:
  AnyGrid(MemberOwner* owner, const char* path, const char* templateName);
  virtual ~AnyGrid();
  void Resize(int count);     // spare cells are kept for reuse
  void ShowRows(int count);   // with as many cells as the view needs

 private:
  virtual std::unique_ptr<GUIGridCell> NewCell() const = 0;
  virtual void FillRow(GUIGridCell& cell, int row) = 0;
  void Find(MemberOwner& owner, List<std::string>& missing) override;
  void TellTemplate();
  void AddCell();
  WrapContentEx& Recycler();
  SceneObject& SpareCellsHolder();
  void PlaceReader(int rows);

  const char* const mTemplateName;
  MemberOwner* mOwner = nullptr;
  Weak<SceneObject> mTemplate, mHideCacheObj, mEmptySign;
  List<std::unique_ptr<GUIGridCell>> mCells, mCache;   // those in use in their order; spare ones, reused oldest first
  struct RowListener;
  std::unique_ptr<RowListener> mRowListener;
  int mRowCount = 0;
  int mChosen = -1, mLastChosen = -1;   // rows
  bool mGrowsOnTop = false;
};

// `GUIGrid<GoodsCell> mGoods{this, "GoodsGrid"};` makes copies of the node "Template" below "GoodsGrid"; a third
// argument names another node. `mGoods.Fill(goods.size(), [&](GoodsCell& cell, int i) { … });` shows that many.
//
// A list of hundreds takes the method that fills a cell, `GUIGrid<RankCell> mRanks{this, "RankGrid",
// &Ranking::ShowRank};`, and then only the count: `mRanks.Fill(ranks.size());`. It stands in a scroll view and makes as
// few cells as that shows.
template <class Cell>
class GUIGrid : public AnyGrid {
 public:
  GUIGrid(MemberOwner* owner, const char* path, const char* templateName = "Template")
      : AnyGrid(owner, path, templateName) {}
  template <class Screen, class Base>
  GUIGrid(Screen* owner, const char* path, void (Base::*fillCell)(Cell& cell, int row),
          const char* templateName = "Template")
      : AnyGrid(owner, path, templateName),
        mFillCell([owner, fillCell](Cell& cell, int row) { (owner->*fillCell)(cell, row); }) {}
  Cell& operator[](int index) const { return static_cast<Cell&>(CellAt(index)); }

  template <class FillCell>
  void Fill(std::size_t count, FillCell&& fill) {
    Resize(int(count));
    for (int i = 0; i < Size(); ++i) fill((*this)[i], i);
    Reposition();
  }
  void Fill(std::size_t count) { ShowRows(int(count)); }

 protected:
  GUIGrid(MemberOwner* owner, const char* path, std::function<void(Cell&, int)> fillCell, const char* templateName)
      : AnyGrid(owner, path, templateName), mFillCell(std::move(fillCell)) {}

 private:
  std::unique_ptr<GUIGridCell> NewCell() const override { return MakeAs<GUIGridCell, Cell>(); }
  void FillRow(GUIGridCell& cell, int row) override { mFillCell(static_cast<Cell&>(cell), row); }
  std::function<void(Cell&, int)> mFillCell;
};
