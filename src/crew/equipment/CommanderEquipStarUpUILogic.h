// A piece gains stars by what it eats: others of its kind, and maintenance kits.
#pragma once
#include "core/type_events.h"
#include "crew/equipment/EquipList.h"
#include "crew/equipment/PrefabStarUpItem.h"
#include "engine/widgets/controls.h"
#include "ui/framework/screen.h"

namespace PROTO_MEMBER {
struct TSM_MEMBER_EQUIP_STAR_UP;
}

// Lets the player pick what a piece shall eat and sends the choice off. The choice lives here and
// not in the cells: mEaten names the pieces and mKits counts the kits. While the screen is shown,
// the star-up event leads to OnRisen.
class CommanderEquipStarUpUILogic : public Screen {
 public:
  // Both equipment tabs call this only with a piece in hand, and they show the button that leads
  // here only below the highest star.
  static void OpenUI(const Ref<PROTO_MEMBER::TMemberEquipInfo>& target);
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void ReloadDatas() override;

 private:
  // Keeps no count of its own. A press reaches the screen through Owner as a step of 1 or -1, so
  // AddKits is the one place for both directions to keep the count within bounds.
  struct KitCell : GUIGridCell {
    Child<Texture> mIcon{this, "Icon"};
    Child<Sprite> mGround{this, "Bg"};
    Child<Label> mName{this, "Name"}, mNum{this, "Num"}, mExp{this, "lblExp"}, mChosen{this, "CountLabel"};
    // These lead to the same children as the two clicks below, so hiding one of them takes its
    // button away as well.
    Node mPlus{this, "PlusButton"}, mMinus{this, "MinusButton"};
    Click mPlusButton{this, "PlusButton", &KitCell::OnClickAddButton};
    Click mMinusButton{this, "MinusButton", &KitCell::OnClickDisButton};
    void Init() override;
    void OnClickAddButton() { Owner<CommanderEquipStarUpUILogic>().AddKits(1); }
    void OnClickDisButton() { Owner<CommanderEquipStarUpUILogic>().AddKits(-1); }
  };
  void SetUI(const Ref<PROTO_MEMBER::TMemberEquipInfo>& target);
  int FedExp() const;
  int NeedExp() const;   // up to its last star
  void RefelshExp();
  void ShowKits();
  void AddKits(int count);
  bool IsWelcome() const;   // nothing more when it has enough; the player reads it
  void OnTouchEquip();
  void OnClickStarUp();
  void Send();
  void OnRisen();

  Child<Label> mTitle{this, "lblTitle", "ID_CommanderEquip_29"}, mMaterials{this, "lblTitle2", "ID_CommanderEquip_30"};
  Slot<KitCell> mKit{this, "Kit"};
  Slot<EquipFilters> mFilters{this, "Filters"};
  Slot<EquipList> mList{this, "List"};
  Slot<PrefabStarUpItem> mItem{this, "goprefabStarUpItem"};
  Child<Label> mProgress{this, "lblProgress"};
  Child<ProgressBar> mBar{this, "ProgressBar"};
  Click mStarUp{this, "btnStarUp", &CommanderEquipStarUpUILogic::OnClickStarUp, "ID_CommanderEquip_29",
                "commander_equip_star"};
  Click mCloseButton{this, "btnClose", &CommanderEquipStarUpUILogic::Close};
  WhileShown mRisen{this, &CommanderEquipStarUpUILogic::OnRisen, TypeEvent<PROTO_MEMBER::TSM_MEMBER_EQUIP_STAR_UP>()};

  Ref<PROTO_MEMBER::TMemberEquipInfo> mTarget;
  List<std::string> mEaten;   // SIDs, in the order in which they were chosen
  // A number suffices, as kits are told apart by nothing, while pieces need their SIDs.
  int mKits = 0;
};
