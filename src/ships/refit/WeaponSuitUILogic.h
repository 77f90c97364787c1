// Suits of weapons: what a ship gains when all her weapons of a kind are the same. Opened with a ship, her suits, which
// can be activated; without one, all suits of a type of ship.
#pragma once
#include "data/global/ships/weapon_suits.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/fight_capacity.h"
#include "handlers/ships/weapon_suits.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

namespace PROTO_WEAPON {
// The name is enough for the Refs below; the cpp includes the message that defines it.
struct TWeaponSuitProp;
}

// Turns around one selection, mCurrentSuitID: the details, the price, the questions and the
// messages all use it. A click on a cell or a tab reaches the screen through Owner and ends in
// Select or SelectType, which draw again. What a suit has rolled isn't stored here but read
// through Own() whenever it is needed, so after an answer a redraw is enough.
class WeaponSuitUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  using Suit = Row<StdWeaponSuit>;
  using Property = Ref<PROTO_WEAPON::TWeaponSuitProp>;
  struct SuitItem : GUIGridCell {
    void Show(const StdWeaponSuit& suit, const Ref<AWarship>& ship, bool isSelected);   // no ship: among all suits
    void OnClickSuit() { Owner<WeaponSuitUILogic>().Select(suit); }
    Child<Label> mName{this, "name"}, mNum{this, "num"}, mPower{this, "power"};
    Child<Texture> mIcon{this, "icon"};
    Child<Sprite> mStars{this, "stars"};
    Node mSelect{this, "select"}, mIsActive{this, "isActive"}, mIsCanActive{this, "isCanActive"};
    Click mSelf{this, ".", &SuitItem::OnClickSuit};
    // Written by Show, so that a click selects the suit that the cell shows now, even after the
    // grid has filled it with another row.
    int suit = 0;
  };
  // Pairs a present property with the rolled one that would take its place. The second text and
  // the line between them appear only when both are there.
  struct AttrItem : GUIGridCell {
    void Show(const Property& now, const Property& next);   // no property yet: it comes with the suit
    Child<Label> mNow{this, "SuitRandomPro"}, mNext{this, "NextSuitRandomPro"};
    Node mLine{this, "Sprite"};
  };
  struct TypeTab : GUIGridCell {
    void OnChange();
    Child<Toggle> mToggle{this, ".", &TypeTab::OnChange};
    // From 1 to kTypes, given out in LoadResource before the tabs are compared with mType.
    int type = 0;
  };
  // The order is used as an index: the flags in IsIgnored and the texts in Ask are read at the
  // question minus 1, so Discard, which is 3, finds the third entry. Another question needs an
  // entry in both and a line in Send.
  enum Question { Fresh = 1, Replace, Discard };

  static constexpr int kTypes = 6;   // EWarShipType, from 1
  void SelectType(int type);
  void Select(int suit);
  void ShowSuit(SuitItem& cell, int row);
  void ShowSelected();
  void ShowSkill(const StdWeaponSuit& suit);
  void ShowProperties(const StdWeaponSuit& suit);
  void ShowButtons(const StdWeaponSuit& suit);
  void ShowPrice();
  bool IsComplete(const StdWeaponSuit& suit) const;   // the ship carries enough of that weapon
  Ref<PROTO_WEAPON::TWeaponSuit> Own() const;         // the selected one; none: it isn't active

  void OnActiveClick();
  void OnRefreshClick();
  // No check of the price here, unlike a new roll: keeping and discarding go straight to the
  // question.
  void OnSureClick() { Ask(Replace); }
  void OnDeleteClick() { Ask(Discard); }
  void Ask(Question question);
  // Asks nothing more. Ask comes here directly when the question is switched off and nothing
  // better would be lost, and OnSaveClick comes here once the player has agreed.
  void Send(Question question);
  void OnSaveClick();
  void OnNoticeSetToggle();
  void OnCancelSaveClick() { mPanel.SetActive(false); }
  void OnProShowClick();
  void ClickHelp();
  void OnSuit();

  Child<Label> mTitle{this, "lbl_WeaponsuitTitle", "ID_WeaponSuit_SuitTitle"};
  Node mTypes{this, "grd_ShipType"};
  // The position decides the type, whatever the name says: the second button gets type 2. Moving
  // one would show the suits of another type under it.
  Slot<TypeTab> mTabs[kTypes]{{this, "XunYangButton"}, {this, "QuZhuButton"},    {this, "ZhanLieButton"},
                              {this, "HangMuButton"},  {this, "QianTingButton"}, {this, "SpecialButton"}};
  GUIGrid<SuitItem> mSuits{this, "grd_SuitList", &WeaponSuitUILogic::ShowSuit, "go_suitItem"};

  Node mInfo{this, "go_SuitInfo"};
  Child<Label> mName{this, "lbl_SuitName"}, mSkillTitle{this, "lbl_SuitSkillT"}, mSkill{this, "lbl_SuitSkill"},
      mSkillNeed{this, "lbl_SuitSkillNeedCapatity"}, mFixedTitle{this, "lbl_SuitStaticProT"},
      mFixed{this, "lbl_SuitStaticPro"}, mRandomTitle{this, "lbl_SuitRandomProT"},
      mNotice{this, "lbl_UnLockNotice", "ID_WeaponSuit_SuitNotice"};
  GUIGrid<AttrItem> mRandom{this, "grd_attList", "go_attrItem"};
  Node mUnLock{this, "go_UnLock"}, mCost{this, "go_Cost"};
  Child<Label> mCostTitle{this, "lbl_CostItemTitle", "ID_WeaponSuit_SuitRefresh"};
  GUIGrid<CostCell> mCosts{this, "grd_ItemGrid", "go_CostItem"};
  Node mRolled{this, "YRLA_fx_ui_WeaponSuitFrame_shuxingtihuan"};
  Click mActive{this, "btn_Active", &WeaponSuitUILogic::OnActiveClick, "ID_WeaponSuit_SuitUnlokActive"};
  Click mRefresh{this, "btn_Refresh", &WeaponSuitUILogic::OnRefreshClick, "ID_Shop_Refresh"};
  Click mSure{this, "btn_Sure", &WeaponSuitUILogic::OnSureClick, "ID_ReplaceButton"};
  Click mDelete{this, "btn_delete", &WeaponSuitUILogic::OnDeleteClick, "ID_WeaponSuit_DeleteOK"};
  Click mProShow{this, "btn_ProShow", &WeaponSuitUILogic::OnProShowClick, "ID_WeaponSuit_SuitProStr"};

  Node mPanel{this, "go_SaveRandomPanel"}, mReplace{this, "go_replace"};
  Child<Label> mPanelTitle{this, "lbl_dialogTitle"}, mPanelNotice{this, "lbl_SuitNotice"},
      mBefore{this, "lbl_SuitRandomPro1"}, mAfter{this, "lbl_NextSuitRandomPro1"},
      mSkipLabel{this, "NoticeLabel", "ID_WeaponSuit_ToggleStr"};
  Child<Toggle> mSkip{this, "NoticeToggle", &WeaponSuitUILogic::OnNoticeSetToggle};
  Click mSave{this, "btn_Save", &WeaponSuitUILogic::OnSaveClick};
  Click mCancel{this, "btn_CancelSave", &WeaponSuitUILogic::OnCancelSaveClick, "ID_Cancel"};
  Click mHelp{this, "btn_Help", &WeaponSuitUILogic::ClickHelp};
  Click mClose{this, "btnClose", &WeaponSuitUILogic::Close};
  // Both can change what is listed or how strong her weapons are, which ShowSkill adds up, so the
  // whole screen is drawn again.
  WhileShown mLists{this, &WeaponSuitUILogic::ReloadDatas, OnDelegateReceiveMessageWeaponSuitList,
                    OnDelegateReceiveMessageWarShipWeaponFight};
  // Goes through OnSuit, because this answer may follow a roll and then needs its effect before
  // the redraw.
  WhileShown mChanges{this, &WeaponSuitUILogic::OnSuit, OnDelegateReceiveMessageWeaponSuitProRefresh};
  // A change of stock touches the price alone; the list and the selection stay.
  WhileShown mStock{this, &WeaponSuitUILogic::ShowPrice, OnReceiveStorageUpdate, OnDelegateReceiveUpdateCurrencyInfo};

  Ref<AWarship> mShip;   // none: all suits
  int mType = 0;         // of ships, for all suits; kept when the screen is closed
  // 0 when nothing is selected. Opening the screen and changing the type both set it to 0, and the
  // next reload then takes the first suit.
  int mCurrentSuitID = 0;
  // ShowSuit reads this by row, so it must be set before mSuits is filled, and the grid must be
  // filled with its size.
  List<Suit> mSuitDataList;
  // What the open panel asks. OnSaveClick and the tick both read it later, so Ask sets it before
  // the panel is shown.
  Question mQuestion = Fresh;
  bool mIsRoll = false;   // the next answer brings other properties
};
