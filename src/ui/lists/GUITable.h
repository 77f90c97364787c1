// A long list whose rows differ in look and height, as in a chat. It stands in a scroll view; only rows near the view
// have cells.
#pragma once
#include "ui/framework/gui_grid.h"

class Widget;

class AnyTable : public NodeMember {
 public:
  int Count() const { return int(mRows.size()); }
  void AddRows(int count = 1);   // below the others
  void RefreshRow(int row);      // its content has changed, perhaps its height too
  bool IsOnBottom() const;       // ask before you add: a reader further up isn't disturbed
  void MoveToFirst();
  void MoveToLast();
  void MoveToRow(int row);       // its lower edge comes to that of the view
  void BringIntoView(int row);   // the same, if it lies below

 protected:
  AnyTable(MemberOwner* owner, const char* path, List<const char*> kinds);
  ~AnyTable();
  void Change(int count);
  void GoOn(int count);

 private:
  struct Row {
    int kind;             // -1: it can't be shown
    float height, rise;   // how far the cell reaches above its own place
    float top = 0;        // from the table's, downwards
  };
  struct ShownCell {
    int row, kind;
    std::unique_ptr<GUIGridCell> cell;
  };
  struct Follower;
  virtual std::unique_ptr<GUIGridCell> NewCell() const = 0;
  virtual int KindOf(int row) const = 0;
  virtual void FillRow(GUIGridCell& cell, int row) = 0;
  void Find(MemberOwner& owner, List<std::string>& missing) override;
  std::unique_ptr<GUIGridCell> TakeCell(int kind);
  void PutBack(ShownCell shown);
  Row Measured(int row);
  bool HasRow(int row) const;
  void Arrange(int from);
  void ShowNearRows();
  glm::vec2 SeenPart() const;   // of the rows: from, to
  ScrollView& View() const;

  const List<const char*> mKinds;
  MemberOwner* mOwner = nullptr;
  List<Weak<SceneObject>> mTemplates;
  List<Row> mRows;
  List<ShownCell> mShown, mSpare;
  Weak<Widget> mExtent;   // as large as all rows together, for the scroll view
  std::unique_ptr<Follower> mFollower;
};

// `GUITable<LineCell> mLines{this, "Lines", {"MyLine", "OtherLine"}, &Chat::KindOf, &Chat::ShowLine};` copies the nodes
// so named; KindOf(row) tells which one a row takes, ShowLine(cell, row) fills it. `mLines.Fill(chat.size());`
template <class Cell>
class GUITable : public AnyTable {
 public:
  template <class Screen, class Base>
  GUITable(Screen* owner, const char* path, List<const char*> kinds, int (Base::*kindOf)(int row),
           void (Base::*fillCell)(Cell& cell, int row))
      : AnyTable(owner, path, std::move(kinds)),
        mKindOf([owner, kindOf](int row) { return (owner->*kindOf)(row); }),
        mFillCell([owner, fillCell](Cell& cell, int row) { (owner->*fillCell)(cell, row); }) {}
  void Fill(std::size_t count) { Change(int(count)); }
  // Of a talk: whoever reads its end follows it, and each visit begins there.
  void FillTalk(std::size_t count) { GoOn(int(count)); }

 private:
  std::unique_ptr<GUIGridCell> NewCell() const override { return MakeAs<GUIGridCell, Cell>(); }
  int KindOf(int row) const override { return mKindOf(row); }
  void FillRow(GUIGridCell& cell, int row) override { mFillCell(static_cast<Cell&>(cell), row); }
  std::function<int(int)> mKindOf;
  std::function<void(Cell&, int)> mFillCell;
};
