// All properties that an extra part can have, at its rank and at its highest. For a reform the player also chooses
// which ones he wants: Open<ShipUnitsAllProperSubUILogic>(ShipUnitsAllPropParam{part}), or with the id of a
// StdExtraPart.
#pragma once
#include <map>

#include "data/tables/meta_data.h"
#include "ui/common/PopUp.h"

struct StdExtraPart;
struct StdExtraPartPropertyGroup;
namespace PROTO_EXTRAPART {
struct ExtraPartUnit;
struct PropUnit;
}

enum class ShipUnitsAllProperSubEnum { Normal, UnitsGaiZao };   // just a look; the choice for a reform

struct ShipUnitsAllPropParam {
  Ref<PROTO_EXTRAPART::ExtraPartUnit> mUnit;   // the player's; none: mId
  int mId = 0;                                 // of StdExtraPart
  ShipUnitsAllProperSubEnum mOpenFrom = ShipUnitsAllProperSubEnum::Normal;
  int mAllGaiZaoNum = 0;   // how many properties are to be chosen
};

class ShipUnitsAllProperSubUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Entry {
    Row<StdExtraPartPropertyGroup> range, best;   // at the part's rank, and at its highest
    Ref<PROTO_EXTRAPART::PropUnit> owned;         // none: the part lacks it
  };
  struct ShipUnitsProperSubItem : GUIGridCell {
    void Show(const Entry& entry);
    void ShowChoice();
    void OnClickShowTip();
    void OnClickAdd() {
      Owner<ShipUnitsAllProperSubUILogic>().Add(mEntry);
      ShowChoice();
    }
    void OnClickReduce() {
      Owner<ShipUnitsAllProperSubUILogic>().Remove(mEntry);
      ShowChoice();
    }
    Child<Sprite> mIcon{this, "Icon"}, mSkillBg{this, "SkillBg"};
    Child<Label> mCanGet{this, "CanGet"}, mOnce{this, "CanNotRepeat"}, mCurrent{this, "Current"}, mMax{this, "Max"},
        mCount{this, "SelectNum"};
    Node mChoice{this, "SelectPro"};
    Click mSelf{this, ".", &ShipUnitsProperSubItem::OnClickShowTip};
    Click mReduce{this, "Rebuce", &ShipUnitsProperSubItem::OnClickReduce},
        mAdd{this, "Add", &ShipUnitsProperSubItem::OnClickAdd};
    Entry mEntry;
  };
  Row<StdExtraPart> PartRow() const;
  List<Entry> Entries() const;
  void ShowEntry(ShipUnitsProperSubItem& cell, int row) { cell.Show(mEntries[row]); }
  void TakeSavedWishes();
  int CountChosen() const;
  int CountChosen(int property) const;
  void Add(const Entry& entry);
  void Remove(const Entry& entry);
  void ShowSum();
  void OnClickGaizaoSaveButton();

  Child<Label> mTitle{this, "TopTitle"}, mCurrent{this, "CurGaizaoLabel"};
  GUIGrid<ShipUnitsProperSubItem> mItems{this, "PropGrid", &ShipUnitsAllProperSubUILogic::ShowEntry, "Item"};
  Click mSave{this, "GaizaoButton", &ShipUnitsAllProperSubUILogic::OnClickGaizaoSaveButton, "ID_OKSix"};
  Click mCloseButton{this, "ConfirmCloseButton", &ShipUnitsAllProperSubUILogic::Close};

  struct Wish {
    int pool = 0, count = 0;
  };
  ShipUnitsAllPropParam mParam;
  List<Entry> mEntries;
  std::map<int, Wish> mWishes;   // by property
};
