// One ship of several, found by her type:
//   Open<ShipChoiceUILogic>(ShipChoice{.title = "ID_…", .ships = {{ship, "64.5%"}}, .onChosen = [](int i, int id) { …
//   }});
#pragma once
#include "engine/widgets/controls.h"
#include "ui/cells/ShipFace.h"
#include "ui/common/PopUp.h"
#include "ui/lists/TagUI.h"

struct StdWarship;

struct ShipChoice {
  struct Candidate {
    Ref<AWarship> ship;
    std::string note;                       // below her
    bool isThere = true, isReady = false;   // false: she lies in the dark, and can't be chosen; isReady: has a mark
  };
  const char *title = "", *tips = "", *mark = "", *absent = "";   // keys; absent: why she can't be chosen
  List<Candidate> ships;
  int chosen = 0;   // StdWarshipID
  std::function<void(int index, int ship)> onChosen;
};

class ShipChoiceUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Cell : GUIGridCell {
    void OnClick() { Owner<ShipChoiceUILogic>().OnClickShip(Index()); }
    Slot<ShipFace> mFace{this, "."};
    Child<Label> mNote{this, "Note"}, mMarkLabel{this, "MarkLabel"};
    Node mSelect{this, "SelectSprite"}, mMark{this, "Mark"};
    Click mTouch{this, ".", &Cell::OnClick};
  };
  void OfferStars();
  void OfferTypes();
  bool Fits(const StdWarship& ship) const;
  void OnType(int) { ReloadDatas(); }
  void OnClickShip(int cell);
  Child<Label> mTitle{this, "SelectTitle"}, mTips{this, "Tips"};
  TagUI<LabelledTag> mTypes{this, "TypeGrid", &ShipChoiceUILogic::OnType, "TypeButton"};
  Child<PopupList> mStars{this, "Stars", &ShipChoiceUILogic::ReloadDatas};
  GUIGrid<Cell> mShips{this, "Grid", "ShipItem"};
  Click mClose{this, "CloseButton", &ShipChoiceUILogic::Close};
  ShipChoice mChoice;
  List<int> mTypesOffered;   // EWarShipType, by tab
  List<int> mShown;          // places in the choice
};
