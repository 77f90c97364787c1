// A piece as it is, beside what it becomes with its next star.
#pragma once
#include "crew/equipment/PrefabCommanderEquip.h"

class PrefabStarUpItem : public GUIGridCell {
 public:
  void Reflesh(const PROTO_MEMBER::TMemberEquipInfo& piece);
  void PlayStarPar(int star);   // those that it has now light up

 private:
  struct FlashingStar : EquipStar {
    Node mFlash{this, "goPar"};
  };
  struct Column : GUIGridCell {
    void Show(const PROTO_MEMBER::TMemberEquipInfo& piece, const StdMemberCEquipItem& kind, int star);
    GUIGrid<FlashingStar> mStars{this, "grdStar", "cellStar"};
    GUIGrid<PrefabEquipProp> mProperties{this, "listGrdEquipProp"};
    Child<Label> mSkill{this, "lblEquipSkill"};
  };

  Child<Texture> mIcon{this, "texEquipItem"};
  Child<Label> mName{this, "lblEquipName"}, mType{this, "lblSuitType"}, mLimits{this, "lblSuitLimit"};
  Child<Label> mNowTitle{this, "lblStarTitle", "ID_CommanderEquip_25"},
      mNextTitle{this, "lblStarTitleNext", "ID_CommanderEquip_StarTitleNext"};
  Slot<Column> mNow{this, "Now"}, mNext{this, "Next"};
};
