// What comes of books: asks before one is identified, and shows what was in it, or what broken ones gave.
#pragma once
#include "laboratory/amounts.h"
#include "laboratory/books/BookItem.h"
#include "ui/framework/screen.h"

// Declares a panel that is driven through its static functions: each opens it and leaves data in
// the fields at the end, from which ReloadDatas picks the part to show. The question carries a
// kind of book and its price, the cards carry books with a title each, and the yield is a plain
// list of amounts.
class TacticalBookPrefabToastUILogic : public Screen {
 public:
  using Books = List<Ref<PROTO_LABORATORY::TTacticalManual>>;
  // The costs are those of identifying a single book; they are kept for the check when he agrees.
  static void ShowIdentifyUIToast(const Row<StdLaboratoryTacticalManual>& kind, const Amounts& costs);
  static void ShowIdentifyToast(const Books& books);   // one after the other
  static void ShowDecomposeToast(const Amounts& gains);
  static void ShowCongratulationsObtainingToast(const Ref<PROTO_LABORATORY::TTacticalManual>& book);

  void ReloadDatas() override;
  void OnClose() override;
  bool IsHidePreUI() const override { return false; }

 private:
  static TacticalBookPrefabToastUILogic& Anew();
  void ShowBook();
  void OnBtn_OK();

  // The mask, the close button and mDone share OnClose, so a touch beside a card also goes on to
  // the next one.
  Click mMask{this, "Mask", &TacticalBookPrefabToastUILogic::OnClose},
      mIdentifyClose{this, "IdentifyClose", &TacticalBookPrefabToastUILogic::OnClose};

  Node mIdentify{this, "Identify"};
  Child<Label> mIdentifyTitle{this, "IdentifyTitle", "ID_TacticalManual033"}, mIdentifyTips{this, "IdentifyTips"},
      mSpecialTips{this, "IdentifyCenterTips", "ID_TacticalManualSpecialItemTips"};
  Slot<PrefabProperty> mPossible{this, "Identify/Property"};
  GUIGrid<AmountCell> mCosts{this, "listGrdConsumeItem", "goprefabConsumeItem"};
  Click mOK{this, "btn_OK", &TacticalBookPrefabToastUILogic::OnBtn_OK, "ID_TacticalManual034"};

  Node mFound{this, "IdentifyToast"};
  Child<Label> mFoundTitle{this, "sprTitle"}, mCloseTips{this, "LblCloseTips", "ID_ModeSelect_CloseTips"};
  Slot<BookItem> mBook{this, "goprefabItem"};
  Slot<PrefabProperty> mProperties{this, "IdentifyToast/Panel"};

  Node mDecompose{this, "Decompose"};
  Child<Label> mDecomposeTips{this, "DecomposeTips", "ID_TacticalManual032"};
  GUIGrid<AmountCell> mGains{this, "listGrdItem", "prefabItem"};
  Click mDone{this, "OKButton", &TacticalBookPrefabToastUILogic::OnClose, "ID_OK"};

  Row<StdLaboratoryTacticalManual> mKind;
  Amounts mPrice, mYield;
  // The title is a text key held as a bare pointer, so it must outlive the card; the string
  // literals passed in do.
  struct Card {
    Ref<PROTO_LABORATORY::TTacticalManual> book;
    const char* title;
  };
  List<Card> mCards;   // the first one is on show
};
