// Narrows a list of the player's ships by type and by stars: `Slot<ShipFilterTabs> mFilters{this, "."};`. Its nodes are
// the grids `ShipFilterGrid` and `ShipStarGrid`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/lists/TagUI.h"

class AWarship;

class ShipFilterTabs : public GUIGridCell {
 public:
  struct Stars {   // that have a button; none when most is 0
    Stars() = default;
    Stars(int from, int to) : least(from), most(to), isRule(true) {}
    static Stars ButtonsOnly(const List<int>& leastOfTypes, const List<int>& mostOfTypes);   // 0: any

    int least = 1, most = 6;
    bool isRule = false;   // of a mode: ships with other stars are left out
  };
  Notification<> onChange;
  void Offer(const Stars& stars,
             const std::function<bool(int type)>& isTypeTaken);   // what was chosen stays, if it can
  void Choose(int type);                                          // if it is offered
  int Type() const { return mOffered.empty() ? 0 : mOffered[mTypes.CurTagIndex()]; }   // EWarShipType; 0: all
  List<Ref<AWarship>> Ships() const;   // that pass; those on loan stand under their type, too
  bool HasStars(int level) const;

 private:
  struct StarToggle : GUIGridCell {
    void OnClick() { Owner<ShipFilterTabs>().OnStar(Index()); }
    Child<Label> mLabel{this, "Label"};
    Child<Toggle> mToggle{this, "."};
    Click mTouch{this, ".", &StarToggle::OnClick};
  };
  void OnType(int) { onChange(); }
  void OnStar(int index);

  TagUI<LabelledTag> mTypes{this, "ShipFilterGrid", &ShipFilterTabs::OnType};
  GUIGrid<StarToggle> mStars{this, "ShipStarGrid"};
  List<int> mOffered;       // EWarShipType of each tab
  List<int> mChosenStars;   // none: all
  Stars mAllowed;
  int mFirstStar = 1;   // that has a button
};
