// The pets' workshop: what a pet has, beside what was drawn for it. Refitting and refining share everything but their
// rules, and that a refinery can draw up to ten times by itself. Opened with a pokemon_uid.
#pragma once
#include <optional>

#include "crew/pets/workshop/PropertyCell.h"
#include "data/global/pets/pet_workshop.h"
#include "engine/scene/routine.h"
#include "engine/widgets/controls.h"
#include "handlers/crew/pets.h"
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/fight_capacity.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

class PetAttrRefineUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnLock(int place);

 private:
  using Lines = List<Ref<PROTO_POKEMON::TPropInfo>>;
  enum class EHandleType { None, Roll, Replace };   // what the next answer is about

  struct BookRow : GUIGridCell {
    Child<Label> mName{this, "PropertyDesc"}, mValue{this, "PropertyValue"}, mScore{this, "Score"};
  };
  Ref<PROTO_POKEMON::TPokemonData> Pet() const;
  Lines LinesNow() const;
  Lines LinesDrawn() const;
  template <class... Values>
  std::string TextOf(const char* what, const Values&... values) const;
  std::uint32_t Score(PROTO_WARSHIP::EFIGHT_CAPACITY_DETAIL type) const;
  int MostLocks() const;
  Cost Price() const;

  void Choose(const PetRoll& roll);
  void OnTitleRefit() { Choose(kPetRefit); }
  void OnTitleTransfer() { Choose(kPetRefinery); }
  void TakeLocks();   // as the server keeps them, or none
  void ShowLines();
  void ShowScores();
  void ShowPrice();
  void ShowExtra();

  void OnRefitButton();
  void Start();
  void Send();
  Routine RunOfTen();
  void EndRun();
  void OnReplaceOldProperty();
  void Replace();
  void OnOkButton();
  void HideTips() { mTips.SetActive(false); }
  void OnClickChangeRefineryCnt();
  void OnIllustratedHandbook();
  void HideBook() { mBook.SetActive(false); }
  void OnClickHelpButton();
  void OnUpdateProps(const PROTO_POKEMON::TSM_POKEMON_UPDATE_CHANGE_PROP& msg);
  void OnRefused();

  Click mTitleRefit{this, "TitleRefitButton", &PetAttrRefineUILogic::OnTitleRefit, "ID_PetAttr_Refine"};
  Click mTitleTransfer{this, "TitleTransferButton", &PetAttrRefineUILogic::OnTitleTransfer, "ID_PetAttr_Refinery"};
  Child<Label> mOldTitle{this, "OldTitle"}, mNewTitle{this, "NewTitle"}, mOldScore{this, "OldScore"},
      mNewScore{this, "NewScore"}, mOldTips{this, "OldPropertyTips2"}, mNoneDrawn{this, "NewPropertyTips1"},
      mNewTips{this, "NewPropertyTips2"}, mExtra{this, "NewPropertyTips3"}, mDesc{this, "lblRefitDesc"},
      mCostTitle{this, "CostTitle"}, mSkipLabel{this, "Skip"};
  GUIGrid<PropertyCell> mOldPropertys{this, "OldPropertys", "PropertyCell"},
      mNewPropertys{this, "NewPropertys", "PropertyCell"};
  Node mHoist{this, "Hoist"}, mEffect{this, "Effects"}, mCollider{this, "goCollider"}, mTen{this, "Ten"};
  GUIGrid<CostCell> mItemGrid{this, "ItemGrid", "ItemCell"};
  Child<Toggle> mToggle{this, "Toggle"};
  Child<PopupList> mChooseColor{this, "plChooseColor"};
  Click mChangeRefineryCnt{this, "btnChangeRefineryCnt", &PetAttrRefineUILogic::OnClickChangeRefineryCnt};
  Click mRefitButton{this, "RefitButton", &PetAttrRefineUILogic::OnRefitButton};
  Click mReplaceOldProperty{this, "ReplaceOldProperty", &PetAttrRefineUILogic::OnReplaceOldProperty};

  Node mTips{this, "RefitTipsPanel"};
  Child<Label> mTipsTitle{this, "TipsTitle"}, mTipsScore{this, "Tips1"}, mTipsQuestion{this, "Tips2"};
  GUIGrid<PropertyCell> mTipsPropertys{this, "TipsPropertys", "PropertyCell"};
  Click mOkButton{this, "OkButton", &PetAttrRefineUILogic::OnOkButton, "ID_PetAttr_Refine_Yes"};
  Click mCancelButton{this, "CancelButton", &PetAttrRefineUILogic::HideTips, "ID_PetAttr_Refine_Cancel"};

  Node mBook{this, "IillustratedHandbookPanel"};
  GUIGrid<BookRow> mBookRows{this, "BookRows", "BookRow"};
  Click mBookButton{this, "IillustratedHandbookButton", &PetAttrRefineUILogic::OnIllustratedHandbook,
                    "ID_PetAttr_Refine_PropBook"};
  Click mCloseBook{this, "CloseBook", &PetAttrRefineUILogic::HideBook};
  Click mHelpButton{this, "HelpButton", &PetAttrRefineUILogic::OnClickHelpButton};
  Click mCloseButton{this, "CloseButton", &PetAttrRefineUILogic::Close};

  WhileShown mUpdate{this, &PetAttrRefineUILogic::OnUpdateProps, OnReceivePokemonProps};
  WhileShown mRefused{this, &PetAttrRefineUILogic::OnRefused, OnReceivePokemonRefused};
  WhileShown mScores{this, &PetAttrRefineUILogic::ShowScores, OnDelegateReceiveMessageWarShipWeaponFight};
  WhileShown mStock{this, &PetAttrRefineUILogic::ShowPrice, OnReceiveStorageUpdate,
                    OnDelegateReceiveUpdateCurrencyInfo};

  std::uint32_t mCurSelectPetuId = 0;
  const PetRoll* mRoll = &kPetRefit;
  List<int> mLocks;   // places among the lines that the pet has
  EHandleType mHandleType = EHandleType::None;
  bool mIsTen = false;
  std::optional<Routine> mRun;
};
