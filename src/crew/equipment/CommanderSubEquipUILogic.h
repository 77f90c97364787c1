// What a commander wears: his four places, and all about the piece in one of them. A tab of his page.
#pragma once
#include "crew/equipment/PrefabCommanderEquip.h"
#include "engine/widgets/controls.h"
#include "ui/lists/TabPage.h"

// Keeps one commander and one chosen slot, and draws everything else from them. The cells hold
// what they worked out about their own place and ask the tab for the commander and for the piece
// worn. Set must have been given a commander before a cell or PieceIn is used.
struct StdMemberCEquip;
namespace PROTO_MEMBER {
struct TMemberProp;
}

class CommanderSubEquipUILogic : public TabPage {
 public:
  void Set(const Ref<PROTO_MEMBER::TMemberProp>& member);
  // Needed because Set keeps the slot for the same commander; it shows with the next Set.
  void ResetStatus() { mChosenSlot = 1; }

 private:
  struct PrefabEquipSlot : GUIGridCell {
    void Reflesh(int place);
    void ShowPiece(const PROTO_MEMBER::TMemberEquipInfo& piece);
    void ClickGo();
    void OnClickChange();

    Child<Sprite> mType{this, "Type"}, mGround{this, "goEquiped/sprBg"}, mStar{this, "sprEquipStar"};
    Node mClosed{this, "goCloseSlot"}, mBare{this, "goNoEquip"}, mEquiped{this, "goEquiped"},
        mSelected{this, "Selected"};
    Child<Label> mOpen{this, "lblOpen"}, mName{this, "lblName"}, mSuit{this, "lblSuit"};
    Child<Texture> mIcon{this, "texEquip"};
    Click mChange{this, "btnChange", &PrefabEquipSlot::OnClickChange};
    Click mClick{this, ".", &PrefabEquipSlot::ClickGo};
    // Read from the commander's row when the cell is filled; 0 until then.
    int mSlotId = 0;
    List<int> mTypes;      // that fit
    // Text and flag in one: the same string is shown on the cell and tested before a touch is let
    // through.
    std::string mLocked;   // why; empty: it is open
  };
  Ref<PROTO_MEMBER::TMemberEquipInfo> PieceIn(int slotId) const;
  void Select(int slotId);
  void RefleshRight();
  void OnClickUnequip();
  void OnClickStarUp();

  Child<Label> mTitle{this, "lblTitle", "ID_CommanderEquip_28"},
      mScoreTitle{this, "lblScoreTitle", "ID_CommanderEquip_Score"}, mScore{this, "goScore"};
  GUIGrid<PrefabEquipSlot> mSlots{this, "listGrdEquipSlot"};
  Slot<PrefabCommanderEquip> mCommanderEquip{this, "goprefabCommanderEquip"};
  Click mUnequip{this, "btnUnequip", &CommanderSubEquipUILogic::OnClickUnequip, "ID_CommanderEquip_2"};
  Click mStarUp{this, "btnStarUp", &CommanderSubEquipUILogic::OnClickStarUp, "ID_CommanderEquip_1"};

  Ref<PROTO_MEMBER::TMemberProp> mMember;
  // A slot id, to be compared with a cell's mSlotId and never used as an index.
  int mChosenSlot = 1;
};
