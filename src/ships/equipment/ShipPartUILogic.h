// The workshop's page of extra parts: the ship's four places, and what can be done with the part in the chosen one.
#pragma once
#include "handlers/items/extra_parts.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "ships/equipment/ExtraCoin.h"
#include "ships/equipment/ShipUnitsPropertyItem.h"
#include "ships/equipment/part_rolls.h"
#include "ui/cells/CostCell.h"
#include "ui/lists/TabPage.h"

// Holds the state of the page: the kind of work, the chosen slot, the rolls and whether an answer
// is awaited. Clicks on the slots and on the work buttons end in Choose, which brings the rolls in
// line with the first two before it redraws. The part itself is not stored but looked up from the
// ship when needed. What the server reports comes in through the three WhileShown members, which
// separate changes of a part, refusals and plain redraws.
class AWarship;

class ShipPartUILogic : public TabPage, public PropertyLocks {
 public:
  void OnOpen(const Any& param) override;   // the ship is her frame's
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void ToggleLock(int property) override;

 private:
  using Unit = PROTO_EXTRAPART::ExtraPartUnit;
  // The values serve as indices into mWorks, so a new kind of work needs its button at the same
  // position.
  enum class Work { Rank, Reform, Refine };
  struct PrefabShipPartItem : GUIGridCell {
    void Show(const PartPlace& place, bool isSelected);
    // The cell's index in the grid is the slot number, since ReloadDatas fills the grid in slot
    // order.
    void OnClick() { Owner<ShipPartUILogic>().Select(Index()); }
    Child<Sprite> mBg{this, "spr_Bg"};
    Child<Texture> mIcon{this, "tex_ShipUnitIcon"};
    Child<Label> mName{this, "lbl_ShipUnitsName"};
    Node mEmpty{this, "spr_EmptyAdd"}, mSelect{this, "go_Select"};
    Click mSelf{this, ".", &PrefabShipPartItem::OnClick};
  };
  // Place reads one numbered PartType_ column for each of these, so a higher number needs further
  // columns in the ship's table.
  static constexpr int kPlaces = 4;
  Ref<AWarship> Ship() const;
  PartPlace Place(int slot) const;
  // Looked up anew at each call, so after an update the handlers work with what the place holds
  // now and not with an older part.
  Ref<Unit> Part() const { return Place(mSelectPartIndex).Part(); }   // none: the place is empty
  bool IsHighest(const Unit& part) const;
  void Select(int slot);
  void Choose(Work work);
  void ShowWork(const Ref<Unit>& part);
  void ShowPart(const Ref<Unit>& part);

  void OnRank() { Choose(Work::Rank); }
  void OnReform() { Choose(Work::Reform); }
  void OnRefine() { Choose(Work::Refine); }
  // Stays within the slots: from 0 it remains at 0. Even then Select runs in full, so the rolls
  // begin again.
  void OnClickPre() { Select(std::max(mSelectPartIndex - 1, 0)); }
  // With four places the last slot is 3, and from there min(4, 3) keeps it at 3.
  void OnClickNext() { Select(std::min(mSelectPartIndex + 1, kPlaces - 1)); }
  void OnClickExchange();
  void OnClickDischange();
  void OnClickEyes();
  void OnClickGetItem();
  void OnClickJinJie();
  // One roll and ten share the same path, so both set mIsAsked.
  void OnClickOne() { Roll(false); }
  void OnClickTen() { Roll(true); }
  void Roll(bool isTen);
  void OnTarget();
  void OnClickSelectPro();
  void OnClickSuper();
  void OnPart(const Ref<Unit>& part);
  void OnRefused();

  GUIGrid<PrefabShipPartItem> mSlots{this, "listGrd_ShipPartScroll", "prefabShipPartItem"};
  Child<Label> mName{this, "lbl_PartName"}, mRank{this, "lbl_PartRank"};
  Child<Sprite> mStars{this, "spr_PartStar"};
  Click mExchange{this, "btn_Exchange", &ShipPartUILogic::OnClickExchange, "ID_ReplaceButton"},
      mDischange{this, "btn_Dischange", &ShipPartUILogic::OnClickDischange, "ID_NavalPort_Skin_TakeOffSkin"},
      mEyes{this, "btn_EyesButton", &ShipPartUILogic::OnClickEyes};
  Click mPre{this, "btn_PreButton", &ShipPartUILogic::OnClickPre},
      mNext{this, "btn_NextButton", &ShipPartUILogic::OnClickNext};
  Click mWorks[3]{{this, "btn_OpJinJieButton", &ShipPartUILogic::OnRank, "ID_RankUp"},
                  {this, "btn_OpGaiZaoButton", &ShipPartUILogic::OnReform, "ID_GaiZao"},
                  {this, "btn_OpJingLianButton", &ShipPartUILogic::OnRefine, "ID_JingLian"}};
  Node mFilled{this, "Filled"};
  Child<Label> mNothing{this, "lbl_unEquipt2", "ID_ShipPartUnEquipNotice"},
      mMax{this, "lbl_JinjieMax", "ID_WeaponMaxLevel"}, mTimes{this, "lbl_GaizZaoTimes"},
      mStops{this, "lbl_unEnoughMoneyNotice", "ID_UnitsLessMaterialTips"};
  Slot<PartProperties> mProperties{this, "Rows"};
  GUIGrid<CostCell> mCosts{this, "listGrd_Stuff", "prefabcommonItem"};
  Node mRankButtons{this, "go_Jinjie"}, mRollButtons{this, "go_gaizao"};
  Click mJinJie{this, "btn_jinJieButton", &ShipPartUILogic::OnClickJinJie, "ID_RankUp"},
      mGetItem{this, "btn_GetItemButton", &ShipPartUILogic::OnClickGetItem, "ID_PeaksCombat_ReawrdGet"};
  Click mOne{this, "btn_OneButton", &ShipPartUILogic::OnClickOne},
      mTen{this, "btn_TenButton", &ShipPartUILogic::OnClickTen};
  Click mSelectPro{this, "btn_SelectProButton", &ShipPartUILogic::OnClickSelectPro, "ID_PartGaiZaoTargetPro"},
      mSuper{this, "btn_SuperJingLianButton", &ShipPartUILogic::OnClickSuper, "ID_UnitSuperJingLian"};
  Child<PopupList> mTarget{this, "pl_Target", &ShipPartUILogic::OnTarget};
  Slot<ExtraCoin> mInstead{this, "go_ExteraCoin"};
  Node mDone{this, "YRLA_ui_hecheng2"};
  // Answers about a part go to OnPart, which redraws and may also play the effect. Changes of
  // storage, currency or fitting just redraw.
  WhileShown mUpdates{this, &ShipPartUILogic::OnPart, OnDelegateReceiveExtraUpUpdate};
  WhileShown mErrors{this, &ShipPartUILogic::OnRefused, OnReceiveExtraPartError};
  WhileShown mChanges{this, &ShipPartUILogic::ReloadDatas, OnReceiveStorageUpdate, OnDelegateReceiveUpdateCurrencyInfo,
                      OnDelegateReceiveExtraChangeUpdate};

  Work mWork = Work::Rank;   // kept when the page is left
  // From 0 to kPlaces - 1. The cells, OnClickPre and OnClickNext keep it in that range.
  int mSelectPartIndex = 0;
  // Bound to one place and one kind of work by Choose, so whoever changes either of them must go
  // through it.
  PartRolls mRolls;
  // Set by ranking up, by rolling and by opening the super refine screen. It is cleared by the
  // matching update, by a refusal, by a lock toggled during a reform and whenever the page is
  // shown.
  bool mIsAsked = false;   // the next change of the part is what the player has paid for
};
