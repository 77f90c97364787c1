// All star cards that the player has. A touch shows one; chosen ones are decomposed, recast, or merged into a better
// one.
#pragma once
#include "engine/widgets/controls.h"
#include "handlers/ships/star_maps.h"
#include "ships/stars/CardFilter.h"
#include "ships/stars/StarTabs.h"
#include "ui/cells/StarCardFace.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"

// Declares the bag screen, whose parts all work on one list. Filter buttons change mFilter, the
// search field calls OnSubmit, and both lead to ListCards, which picks from mSortData into
// mStarMapCardList; OnUpdateItem then draws single rows of it. What a touch on a card does depends
// on mMode: it opens the card while Looking and changes the choice in the other modes. Row numbers
// are valid only until the list is next built, so whatever must outlast that is kept by card id or
// by Ref.
class StarMapPackageUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  // Looking has to stay the mode without choices: OnChoose opens the card there and returns before
  // any choice is changed.
  enum Mode { Looking, Decomposing, Recasting, Merging };
  struct StarMapPackageRewardItem : StarCardFace {
    // The cell knows only its row; the screen holds the list and the mode, so it decides what the
    // touch means.
    void OnChoose() { Owner<StarMapPackageUILogic>().OnChoose(*this); }
    Click mTouch{this, ".", &StarMapPackageRewardItem::OnChoose};
    Child<Label> mNewText{this, "new/Label", "ID_StarCardBag_New"};
    Node mNewSign{this, "new"}, mChoose{this, "Choose"}, mEquipped{this, "Equipped"}, mLocked{this, "BreakLock"};
  };
  // One button is one condition, a kind with a value. The same type serves the fixed buttons and
  // the cells of both star grids.
  struct FiltersButton : GUIGridCell {
    // An empty text leaves the label as it is, which is how the suit buttons are set up.
    void Init(CardFilter::StarMapCard kind, int value, const std::string& text = "");
    void OnFilters();
    Node mToggle{this, "toggle"};
    Child<Label> mText{this, "Text?"};
    Click mTouch{this, ".", &FiltersButton::OnFilters};
    CardFilter::StarMapCard sort = CardFilter::Poker;
    int param = 0;
  };
  // The choice belongs to the row and not to the card, so it is lost when the list is built again.
  struct StarMapStruct {
    Ref<PROTO_STARMAP::TStarCardData> card;
    bool isChoice = false;
  };

  // The list
  void OnRefreshRewardItem(bool isSort);   // from the first one on
  // Leaves the scroll position to the caller; OnRefreshRewardItem is the one that goes back to the
  // first row.
  void ListCards(bool isSort);
  void OnUpdateItem(StarMapPackageRewardItem& cell, int row);
  bool IsAdopt(const PROTO_STARMAP::TStarCardData& card);
  // Returns a reference into mProperty, so do not keep it past OnCardsChanged, which clears the
  // store.
  const std::string& GetProperty(const PROTO_STARMAP::TStarCardData& card);
  void OnSubmit() { OnRefreshRewardItem(false); }

  // Filters
  void InitFilters();
  // A template whose body is in the source file, so it can be called only from there.
  template <class Call>
  void EachFilter(Call call);
  void AddFilter(CardFilter::StarMapCard kind, int value);
  void RefreshFilterToggleActive();
  void OnMainStar() { ShowPlane(mMainStarPlane); }
  void OnAuxiliaryStar() { ShowPlane(mAuxiliaryStarPlane); }
  void ShowPlane(const Node& plane);   // or hides it

  // Choosing
  void OnChoose(StarMapPackageRewardItem& cell);
  void OnAllDecompose();
  void ChooseForMerging(int row);
  void RefreshSynthesisCurrency();
  void ShowChoices();
  int ChoiceNum() const;
  List<std::string> ChosenIds() const;
  bool IsSeniorChosen() const;

  // Modes
  void Enter(Mode mode);
  void Reset();   // to all cards, without any filter
  void OnCancel();
  void OnDecompose();
  void OnRecast();
  void OnSynthesis();
  void DecomposeSeniorCard();
  void SynthesisCard();

  // Drops the choices; ShowAgain wraps it and puts them back by id.
  void OnCardsChanged();
  void ShowAgain();
  void OnCardChanged(const Ref<PROTO_STARMAP::TStarCardData>& card);   // one has risen

  Slot<StarTabs> mTabs{this, "TypeGrid"};
  Slot<NewPlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<InputField> mSearchInput{this, "SearchInput", &StarMapPackageUILogic::OnSubmit};
  Child<Label> mPackCardNum{this, "PackCardNum"}, mPackageNULL{this, "PackageNULL", "ID_StarCardBag_Nothing"};
  GUIGrid<StarMapPackageRewardItem> mCards{this, "SkinTypeGrid", &StarMapPackageUILogic::OnUpdateItem, "RewardItem"};

  // The order gives the values: InitFilters numbers these 1 to 4 from left to right, and the
  // qualities below likewise. Moving an entry would make its button filter for another suit.
  Slot<FiltersButton> mSuits[4]{{this, "Heart"}, {this, "Spade"}, {this, "Diamond"}, {this, "Club"}};
  Slot<FiltersButton> mQualities[4]{{this, "Green"}, {this, "Blue"}, {this, "Orange"}, {this, "Red"}};
  Slot<FiltersButton> mStates[2]{{this, "EquippedOnes"}, {this, "NotEquipped"}};
  Slot<FiltersButton> mScatteredStar{this, "ScatteredStar"};
  GUIGrid<FiltersButton> mMainStars{this, "MainStarGrid", "MainStarMember"},
      mAuxiliaryStars{this, "AuxiliaryStarGrid", "AuxiliaryStarMember"};
  Node mMainStarPlane{this, "MainStarPlane"}, mAuxiliaryStarPlane{this, "AuxiliaryStarPlane"};
  Click mMainStar{this, "MainStar", &StarMapPackageUILogic::OnMainStar, "ID_StarCardBag_SpeciesMain"};
  Click mAuxiliaryStar{this, "AuxiliaryStar", &StarMapPackageUILogic::OnAuxiliaryStar, "ID_StarCardBag_SpeciesSup"};
  Child<Label> mSuitTitle{this, "Poker", "ID_StarCardBag_suits"},
      mTypeTitle{this, "StarType", "ID_StarCardBag_Species"}, mQualityTitle{this, "Quality", "ID_StarCardBag_Quality"},
      mStateTitle{this, "State", "ID_StarCardBag_states"};

  Node mDecomposeRecast{this, "DecomposeRecast"}, mDeChooseBG{this, "DeChooseBG"}, mCurrencyBg{this, "CurrencyBg"};
  // Shares its handler with mDecomposeChoose below; mMode tells whether a press enters the mode or
  // carries it out. Recast and synthesis are paired in the same way.
  Click mDecompose{this, "Decompose", &StarMapPackageUILogic::OnDecompose, "ID_StarCardBag_Dismiss"};
  Click mRecast{this, "Recast", &StarMapPackageUILogic::OnRecast, "ID_StarCardBag_GoReseting"};
  Click mSynthesis{this, "Synthesis", &StarMapPackageUILogic::OnSynthesis, "ID_StarCardBag_GoSynthesis"};
  Click mAllChoose{this, "AllChoose", &StarMapPackageUILogic::OnAllDecompose, "ID_StarCardBag_All"};
  Click mDecomposeChoose{this, "DecomposeChoose", &StarMapPackageUILogic::OnDecompose, "ID_StarCardBag_DismissThe"};
  Click mRecastChoose{this, "RecastChoose", &StarMapPackageUILogic::OnRecast, "ID_StarCardBag_Resetcard"};
  Click mSynthesisChoose{this, "SynthesisChoose", &StarMapPackageUILogic::OnSynthesis, "ID_StarCardBag_Synthesis"};
  Click mCancel{this, "Cancel", &StarMapPackageUILogic::OnCancel, "ID_StarCardBag_cancel"};
  Child<Toggle> mSkip{this, "Skip"};   // the level-up is not played
  Child<Label> mChosen{this, "Chosen"}, mCurrencyNum{this, "CurrencyNum"};
  Child<Texture> mCurrencyIcon{this, "CurrencyIcon"};
  Click mClose{this, "CloseButton", &StarMapPackageUILogic::Close};

  // Both messages can add or remove cards, so the whole list is built again.
  WhileShown mInfos{this, &StarMapPackageUILogic::OnCardsChanged, OnReceiveStarCardInfo, OnReceiveDecomposeStarCard};
  // Also refreshes the list, and then plays the rise unless mSkip is on.
  WhileShown mUpdates{this, &StarMapPackageUILogic::OnCardChanged, OnReceiveStarCardUpdate};

  Mode mMode = Looking;
  CardFilter mFilter;
  // Filled only when ListCards is asked to sort; until then filters work on the cards as they were
  // last fetched.
  StarCards mSortData;                                      // all, in the order in which they are shown
  List<StarMapStruct> mStarMapCardList;                     // those that pass search and filters
  Dict<std::string, std::string> mProperty;                 // what the search looks through, by card
  // Needed because a card's mark in NewCardSign is erased once its row is drawn. An id leaves when
  // its card is touched, and OnOpen empties the list.
  List<std::string> mNewHere;                               // cards that are new since the list was opened
  // Null except while merging with a first card chosen. It is a copy, so the comparison still uses
  // the card as it was when chosen.
  Ref<PROTO_STARMAP::TStarCardData> mFilterTStarCardData;   // as which others are merged
};
