// What every cell of an item does: icon, name, count, stars and time limit; a tip while it is held, and a list of what
// is in a box after a touch. A cell's class names the nodes of its template and adds its frame.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;
class Texture;
struct StdItem_Stuff;

class ItemCell : public GUIGridCell {
 public:
  ~ItemCell() override;
  void Init() override;
  Row<StdItem_Stuff> Item() const { return mItem; }   // the last one asked for; none when the rules lack it
  bool IsOwn() const;                                 // a ship or commander whom the player has: they come once
  int ItemIndex() const { return mItemIndex; }        // as the owner gave it
  void SetActive(bool active) { SetRootActive(active); }

 protected:
  struct Nodes {   // of the template, which may lack any of them
    const char *icon, *name, *count, *star, *limit, *limitValue;
  };
  explicit ItemCell(const Nodes& nodes);
  bool ShowItem(std::uint32_t id, const std::string& count);   // false: no such item, and nothing has changed
  void ForgetItem() { mItem = Row<StdItem_Stuff>(); }
  virtual void OnPress(SceneObject& pressed, bool isPressed);

  Child<Texture> mIcon;
  Child<Label> mName, mCount;
  Child<Sprite> mStar;
  int mItemIndex = 0;
  bool mListsContents = true;   // of a box, after a touch
  bool mMarksOwn = true;        // ships and commanders, in place of their count: who gets one again gets something else

 private:
  void OnClickItem();
  Node mLimit;
  Child<Label> mLimitValue;
  Row<StdItem_Stuff> mItem;
};
