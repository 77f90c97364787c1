// Pieces of equipment side by side, or kinds of it; one of them is selected. Beside it its screen shows what it likes.
// Fragment `WornList`.
//   Slot<EquipList> mList{this, "List"};   mList->onSelect += {this, &Bag::ShowSelected};   mList->Show(entries);
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct StdMemberCEquipItem;
namespace PROTO_MEMBER {
struct TMemberEquipInfo;
}

struct EquipEntry {
  Row<StdMemberCEquipItem> kind;
  Ref<PROTO_MEMBER::TMemberEquipInfo> piece;   // none: the kind as such
  std::string Id() const;
};
// The player's pieces as lists show them, but for those whose kind the rules lack.
List<EquipEntry> OwnEquips(std::function<bool(const EquipEntry&)> keep);

class CellBagEquip : public GUIGridCell {
 public:
  void ReloadData(const EquipEntry& entry);
  void ShowState(const std::string& selected, const List<std::string>& marked);

 private:
  void OnClickCell();
  void OnClickMark();

  Child<Sprite> mGround{this, "sprBg"}, mStar{this, "sprEquipStar"};
  Child<Texture> mIcon{this, "texEquip"};
  Child<Label> mName{this, "lblName"}, mType{this, "lblSuit"}, mWorn{this, "lblSelected", "ID_Equiped"},
      mExp{this, "lblExp?"};
  Node mSelected{this, "Selected"}, mCover{this, "Cover"}, mMarkButton{this, "btnToggle?"}, mMarked{this, "Marked?"};
  Click mClick{this, ".", &CellBagEquip::OnClickCell};
  Click mMark{this, "btnToggle?", &CellBagEquip::OnClickMark};
  std::string mId;
};

class EquipList : public GUIGridCell {
 public:
  // The selected one stays so while it is listed, or, where pieces are chosen, while he has it; else the first is.
  void Show(const List<EquipEntry>& entries, bool areChosen = false);
  void SetMarked(const List<std::string>& ids);
  const EquipEntry* Selected() const;                          // none: it isn't listed
  Ref<PROTO_MEMBER::TMemberEquipInfo> SelectedPiece() const;   // listed or not
  const EquipEntry* Find(const std::string& id) const;
  void Select(const std::string& id);

  std::function<std::string(const EquipEntry&)> experience;   // what a piece is worth; none: it isn't shown
  Notification<> onSelect;                                    // by a touch
  Notification<const std::string&> onMark;                    // its button was touched

 private:
  void ShowCell(CellBagEquip& cell, int i);
  void ShowStates();

  GUIGrid<CellBagEquip> mCells{this, "grdItems", &EquipList::ShowCell, "cellBagEquip"};
  Node mEmpty{this, "goNotHaveCell"};
  List<EquipEntry> mEntries;
  std::string mSelectedId;
  List<std::string> mMarked;
};

// What of a list is shown: one type, one quality, one star; 0: all.
class EquipFilters : public GUIGridCell {
 public:
  void Init() override;
  void Reset();   // to all, without a word
  bool Fits(const EquipEntry& entry) const;
  void ShowFor(bool isBook);   // which of the lists make sense
  Notification<> onChange;

 private:
  void OnEquipTypeChange();
  Child<PopupList> mType{this, "plEquipType?", &EquipFilters::OnEquipTypeChange},
      mGrade{this, "plEquipGrade?", &EquipFilters::OnEquipTypeChange},
      mStar{this, "plEquipStar?", &EquipFilters::OnEquipTypeChange},
      mHave{this, "plEquipHave?", &EquipFilters::OnEquipTypeChange};
};
