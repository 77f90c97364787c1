// Turns a row of pages into a banner that moves on by itself, with a numbered button for each page. The pages are the
// children of "Grid"; the screen puts them there, or hides some, and then calls Refersh.
#pragma once
#include "ui/framework/gui_grid.h"

class GUITimer;
class Label;
class Sprite;

class CiclePage : public GUIGridCell {
 public:
  ~CiclePage() override;
  int ChildCount() const;
  void Refersh(bool rest);    // rest: back to the first page
  void Selected(int index);   // slides it into the middle
  int GetCurIndex() const { return mCurIndex; }
  enum class Dragged { GoesOn, Rests };   // once the player has moved it: until GoOn
  void StartFlip(float seconds = 5, Dragged dragged = Dragged::GoesOn);
  void GoOn();
  void SetRedPoint(const std::string& name,
                   bool active);   // of the page so named; a page that isn't there is forgotten

 private:
  struct CiclePageIndexItem : GUIGridCell {
    void Init() override;
    void Click();
    void SetSelected(bool isSelected);
    void SetRedPoint(bool active) { mRedPoint.SetActive(active); }
    Child<Label> mIndexLabel{this, "Index"};
    Child<Sprite> mIcon{this, "Icon"};
    Node mRedPoint{this, "RedPoint?"};
  };
  List<Weak<SceneObject>> Pages() const;
  void Flip();
  void OnDragged();
  float WayToMiddle(const SceneObject& page) const;

  Node mScrollView{this, "ZhouQiScrollView"}, mScroviewGrid{this, "ZhouQiScrollView/Grid"};
  GUIGrid<CiclePageIndexItem> mPageIndexGrid{this, "ZhouQiGrid", "ZhouqiIndex"};
  int mCurIndex = 0;
  List<std::string> mListPointName;   // pages whose red point is on
  Ref<GUITimer> mTimer;
  bool mRestsOnceDragged = false;
};
