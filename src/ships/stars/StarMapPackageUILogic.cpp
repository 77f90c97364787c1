// Lists star cards, and does things with many of them at once.
#include "ships/stars/StarMapPackageUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/stars/StarMapPackageCardInfoUILogic.h"
#include "tables/StdStarAtlas.h"
using PROTO_STARMAP::TStarCardData;

// Runs the bag of star cards: it lists them by search text and filters, and gathers chosen ones to
// decompose, recast or merge. ListCards builds mStarMapCardList from mSortData through IsAdopt,
// and the choices live in that list, so each rebuild drops them unless the caller puts them back.
// Enter switches the mode, and the same handler that enters a mode carries out its action when
// pressed again. Merging also keeps a sample of the first chosen card in mFilterTStarCardData,
// which narrows the list to its partners. Messages about cards come back through OnCardsChanged
// and OnCardChanged.
const TemplateOf<StarMapPackageUILogic> kTemplate{"StarMapPackageFrame"};

void StarMapPackageUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mRecast.SetActive(GameUtil::GetStdGlobalVariablesInt(Variable::HasStarCardRecast) == 1);
  mSynthesis.SetActive(GameUtil::GetStdGlobalVariablesInt(Variable::HasStarCardSynthesis) == 1);
  InitFilters();
}

void StarMapPackageUILogic::OnOpen(const Any&) {
  mNewHere.clear();
  // With the old list gone, ShowAgain finds no choices to carry over into a newly opened bag.
  mStarMapCardList.clear();
  Reset();
}
void StarMapPackageUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mTabs->Show(StarTabs::Package);
  // Asked only while no card is held. The list below is then empty at first, and OnCardsChanged
  // fills it when the cards arrive.
  if (Datas<StarMaps>().StarMapCardInfo.Count() == 0) SendServerStarMapPackageInfo();
  ShowAgain();
}
void StarMapPackageUILogic::ShowAgain() {   // with what he has chosen, as far as it is still there
  // The ids must be taken first, because OnCardsChanged rebuilds the list with nothing chosen. A
  // chosen card that is gone or no longer passes the filters simply drops out.
  const List<std::string> chosen = ChosenIds();
  OnCardsChanged();
  for (StarMapStruct& one : mStarMapCardList) one.isChoice = chosen.Contains(one.card->StarCardSId);
  ShowChoices();
  // ShowChoices has just written a bare number, such as 2; while merging, this turns it back into
  // 2/3.
  RefreshSynthesisCurrency();
}
void StarMapPackageUILogic::HideUI() {
  Screen::HideUI();
  mMainStarPlane.SetActive(false);
  mAuxiliaryStarPlane.SetActive(false);
}

void StarMapPackageUILogic::ReloadDatas() {
  constexpr int kGreen = 2131, kBlue = 2132, kOrange = 2133, kRed = 2134;   // what cards are decomposed into
  const int most = GameUtil::GetStdGlobalVariablesInt(Variable::MostStarCards),
            count = int(Datas<StarMaps>().StarMapCardInfo.Count());
  mPlayerGoldDiamond->SetAllCurrency({kRed, kOrange, kBlue, kGreen});
  // A limit of 0 or less counts as not set and is shown as 1000: 12 cards then read 12/1000.
  mPackCardNum->text = Format("{0}{1}/{2}", Localise("ID_StarCardBag_MaxNumber"), count, most > 0 ? most : 1000);
  mPackageNULL.SetActive(count == 0);
}

// The list

void StarMapPackageUILogic::OnRefreshRewardItem(bool isSort) {
  ListCards(isSort);
  mCards.ShowFromStart();
}
// With isSort false the cards fetched earlier are filtered again, which is enough when only search
// or filters changed. After a change to the cards themselves it must be true, or mSortData stays
// old. Every entry starts as not chosen.
void StarMapPackageUILogic::ListCards(bool isSort) {
  if (isSort) mSortData = AllStarCards();
  mStarMapCardList.clear();
  for (const auto& card : mSortData)
    if (IsAdopt(*card)) mStarMapCardList.push_back({card});
  // A stable partition keeps the others in order: A, B, C with B as the sample becomes B, A, C.
  // ChosenIds follows the list, so the sample's id is also sent first.
  if (mFilterTStarCardData)   // servers raise the first one that they are told, and use up the others
    std::ranges::stable_partition(mStarMapCardList, [this](const StarMapStruct& one) {
      return one.card->StarCardSId == mFilterTStarCardData->StarCardSId;
    });
  mCards.Fill(mStarMapCardList.size());
  ShowChoices();
}

// A card must pass every test: the search text if there is one, likeness to the merge sample if
// there is one, a further merge step while merging, and last the filters.
bool StarMapPackageUILogic::IsAdopt(const TStarCardData& card) {
  if (const std::string& wanted = mSearchInput->Value();
      !wanted.empty() && GetProperty(card).find(wanted) == std::string::npos)
    return false;
  if (mFilterTStarCardData && !AreSameForMerging(*mFilterTStarCardData, card)) return false;
  if (mMode == Merging && NextMerge(card).currency <= 0) return false;
  return mFilter.Passes(StarCard(card), card.StarMapId != 0);
}

const std::string& StarMapPackageUILogic::GetProperty(const TStarCardData& card) {
  // The index creates an empty entry for a card not seen before, and the text is built only then.
  // OnCardsChanged empties the store, since a changed card would otherwise be searched by its old
  // text.
  std::string& text = mProperty[card.StarCardSId];
  if (text.empty()) text = GameUtil::GetStarCardProperty(card);
  return text;
}

void StarMapPackageUILogic::OnUpdateItem(StarMapPackageRewardItem& cell, int row) {
  const auto& [card, isChoice] = mStarMapCardList[row];
  auto& marks = Datas<StarMaps>().NewCardSign;
  if (marks.Contains(card->StarCardSId)) {   // it has been looked at
    // Drawing the row uses up the mark, so the id is copied to mNewHere; otherwise the sign would
    // vanish as soon as the row was drawn again.
    mNewHere.push_back(card->StarCardSId);
    std::erase(marks, static_cast<const std::string&>(card->StarCardSId));
    // Told only when the last mark goes, not for each card.
    if (marks.empty()) OnNewCardSign();
  }
  cell.Show(*card);
  cell.mNewSign.SetActive(mNewHere.Contains(card->StarCardSId));
  cell.mChoose.SetActive(isChoice);
  cell.mEquipped.SetActive(card->StarMapId != 0);
  cell.mLocked.SetActive(card->IsBreakLock);
}

// Filters

void StarMapPackageUILogic::FiltersButton::Init(CardFilter::StarMapCard kind, int value, const std::string& text) {
  sort = kind;
  param = value;
  if (!text.empty()) mText.Set(&Label::text, text);
}
// A touch removes the condition if it is set and adds it if not. All buttons are then marked
// afresh from mFilter, and the list is filtered again from the first row.
void StarMapPackageUILogic::FiltersButton::OnFilters() {
  auto& bag = Owner<StarMapPackageUILogic>();
  if (bag.mFilter.IsHaveFilterConditions(sort, param))
    bag.mFilter.RemoveFilterConditions(sort, param);
  else
    bag.mFilter.AddFilterConditions(sort, param);
  bag.RefreshFilterToggleActive();
  bag.OnRefreshRewardItem(false);
}

void StarMapPackageUILogic::InitFilters() {
  // Values count from 1 while the arrays count from 0, so the order of the buttons in the header
  // decides which suit or quality each one stands for.
  for (int i = 0; i < 4; ++i) mSuits[i]->Init(CardFilter::Poker, i + 1);
  for (int i = 0; i < 4; ++i) mQualities[i]->Init(CardFilter::Quality, i + 1, StarQualityName(i + 1));
  mStates[0]->Init(CardFilter::State, CardFilter::Equipped, Localise("ID_StarCardBag_statesOn"));
  mStates[1]->Init(CardFilter::State, CardFilter::NotEquipped, Localise("ID_StarCardBag_statesOff"));
  mScatteredStar->Init(CardFilter::ScatteredStar, 1, Localise("ID_StarCardBag_SpeciesOther"));
  const auto maps = EveryStarMap();
  mMainStars.Fill(maps.size(), [&](FiltersButton& cell, int i) {
    cell.Init(CardFilter::MainStar, maps[i]->id, maps[i]->starAtlasName);
  });
  List<int> elements;
  // Several maps can share a type, and each type gets one button, in order of first appearance:
  // types 2, 1, 2 give 2, 1.
  for (const auto& map : maps)
    if (!elements.Contains(map->starAtlasType)) elements.push_back(map->starAtlasType);
  mAuxiliaryStars.Fill(elements.size(), [&](FiltersButton& cell, int i) {
    cell.Init(CardFilter::AuxiliaryStar, elements[i], StarElementName(elements[i]));
  });
}

template <class Call>
void StarMapPackageUILogic::EachFilter(Call call) {
  for (const auto& button : mSuits) call(*button);
  for (const auto& button : mQualities) call(*button);
  for (const auto& button : mStates) call(*button);
  call(*mScatteredStar);
  // The grids are walked by their present size, so their buttons take part only once InitFilters
  // has filled them.
  for (const auto* grid : {&mMainStars, &mAuxiliaryStars})
    for (int i = 0; i < grid->Size(); ++i) call((*grid)[i]);
}
// The buttons keep no state of their own: call this after each change to mFilter, or the marks no
// longer match the list.
void StarMapPackageUILogic::RefreshFilterToggleActive() {
  EachFilter([this](FiltersButton& button) {
    button.mToggle.SetActive(mFilter.IsHaveFilterConditions(button.sort, button.param));
  });
}
void StarMapPackageUILogic::AddFilter(CardFilter::StarMapCard kind, int value) {
  mFilter.AddFilterConditions(kind, value);
  RefreshFilterToggleActive();
}
void StarMapPackageUILogic::ShowPlane(const Node& plane) {
  // Read before both planes are hidden; afterwards the answer would always be true, and a second
  // touch could not close the plane.
  const bool opens = !plane.IsActive();
  mMainStarPlane.SetActive(false);
  mAuxiliaryStarPlane.SetActive(false);
  plane.SetActive(opens);
}

// Choosing

int StarMapPackageUILogic::ChoiceNum() const {
  return int(std::count_if(mStarMapCardList.begin(), mStarMapCardList.end(), [](auto& one) { return one.isChoice; }));
}
List<std::string> StarMapPackageUILogic::ChosenIds() const {
  List<std::string> ids;
  for (const auto& [card, isChoice] : mStarMapCardList)
    if (isChoice) ids.push_back(card->StarCardSId);
  return ids;
}
bool StarMapPackageUILogic::IsSeniorChosen() const {
  return std::any_of(mStarMapCardList.begin(), mStarMapCardList.end(),
                     [](auto& one) { return one.isChoice && StarCard(*one.card).IsSenior(); });
}
void StarMapPackageUILogic::ShowChoices() {
  // A cell's row is its Index(), not i. The bound keeps a cell whose row lies past the end of a
  // shortened list from reading outside it.
  for (int i = 0; i < mCards.Size(); ++i)
    if (mCards[i].Index() < int(mStarMapCardList.size()))
      mCards[i].mChoose.SetActive(mStarMapCardList[mCards[i].Index()].isChoice);
  mChosen->text = ToText(ChoiceNum());
}

void StarMapPackageUILogic::OnChoose(StarMapPackageRewardItem& cell) {
  StarMapStruct& one = mStarMapCardList[cell.Index()];
  cell.mNewSign.SetActive(false);
  std::erase(mNewHere, static_cast<const std::string&>(one.card->StarCardSId));
  if (mMode == Looking) return StarMapPackageCardInfoUILogic::Show(one.card);
  // The filter for cards not in use can be switched off by the player, so a card placed in a map
  // can still be touched here and has to be refused.
  if (one.card->StarMapId != 0) return ShowToast(Localise("ID_StarCardBag_OnLoadDismiss"));
  if (mMode == Merging) return ChooseForMerging(cell.Index());
  // The limit applies only to adding: with the most allowed already chosen, a chosen card can
  // still be given back.
  if (mMode == Recasting && !one.isChoice &&
      ChoiceNum() >= GameUtil::GetStdGlobalVariablesInt(Variable::MostStarCardRecasts))
    return ShowToast(Localise("eError_StarMap_SelectionMax"));
  one.isChoice = !one.isChoice;
  ShowChoices();
}
void StarMapPackageUILogic::OnAllDecompose() {
  // Sets every listed card anew instead of adding to the choice: kept cards and those placed in a
  // map end up not chosen, even if they were before. Cards hidden by a filter are not touched.
  for (StarMapStruct& one : mStarMapCardList) one.isChoice = !one.card->IsBreakLock && !one.card->StarMapId;
  ShowChoices();
}

// The first card decides which others may join it.
void StarMapPackageUILogic::ChooseForMerging(int row) {
  StarMapStruct& one = mStarMapCardList[row];
  if (ChoiceNum() == 0) {
    // Holds the card by itself, because the refresh below rebuilds the list and leaves `one`
    // referring to an entry that is gone.
    const auto card = one.card;
    mFilterTStarCardData = New<TStarCardData>(*card);   // as it is now: merging makes it another
    OnRefreshRewardItem(false);
    // Comparing the references works because the refresh did not fetch the cards again, so the
    // list still holds the same objects.
    for (StarMapStruct& other : mStarMapCardList) other.isChoice = other.card == card;
  } else if (!one.isChoice && ChoiceNum() >= NextMerge(*mFilterTStarCardData).cards) {
    return ShowToast(Localise("eError_StarMap_SelectionMax"));
  } else {
    one.isChoice = !one.isChoice;
  }
  // Giving back the last card ends the sample, and the list opens again to all cards not in use
  // that can still be merged. Search text and other filters are dropped too.
  if (ChoiceNum() == 0) {
    mFilterTStarCardData = nullptr;
    mFilter.Clear();
    AddFilter(CardFilter::State, CardFilter::NotEquipped);
    mSearchInput->SetQuietly("");
    OnRefreshRewardItem(false);
  }
  ShowChoices();
  // Has to come after ShowChoices, which writes only the number chosen and would overwrite the
  // form with the number needed.
  RefreshSynthesisCurrency();
}
void StarMapPackageUILogic::RefreshSynthesisCurrency() {
  mCurrencyBg.SetActive(bool(mFilterTStarCardData));
  // Without a sample there is no price to show, so ReloadDatas puts the four usual currencies back
  // in the bar.
  if (!mFilterTStarCardData) return ReloadDatas();
  const MergeStep step = NextMerge(*mFilterTStarCardData);
  // Zero cards mean that the sample has no further step; this returns before any price is shown.
  if (!step.cards) return ShowToast(Localise("ID_StarCardSynthesisNonConformance"));
  mChosen->text = Format("{0}/{1}", ChoiceNum(), step.cards);
  mPlayerGoldDiamond->SetAllCurrency({step.currency});
  GameUtil::SetCurrency(&*mCurrencyIcon, step.currency);
  mCurrencyNum->text = GameUtil::SpiltMoney(std::uint32_t(step.money));
  mCurrencyNum->color = GameUtil::GetPriceColorWhiteAndRed(step.money, step.currency);
}

// Modes

void StarMapPackageUILogic::Enter(Mode mode) {
  mMode = mode;
  mDecomposeRecast.SetActive(mode == Looking);
  mDeChooseBG.SetActive(mode != Looking);
  mAllChoose.SetActive(mode == Decomposing);
  mDecomposeChoose.SetActive(mode == Decomposing);
  mRecastChoose.SetActive(mode == Recasting);
  mSynthesisChoose.SetActive(mode == Merging);
  mSkip.SetActive(mode == Merging);
  mFilterTStarCardData = nullptr;
  RefreshSynthesisCurrency();
}
void StarMapPackageUILogic::Reset() {
  Enter(Looking);
  mFilter.Clear();
  mSearchInput->SetQuietly("");
  RefreshFilterToggleActive();
}
void StarMapPackageUILogic::OnCancel() {
  Reset();
  OnRefreshRewardItem(true);
}

void StarMapPackageUILogic::OnDecompose() {
  // The first press only enters the mode and hides cards in use; the second one, from the button
  // shown in that mode, goes on to decompose.
  if (mMode != Decomposing) {
    Enter(Decomposing);
    AddFilter(CardFilter::State, CardFilter::NotEquipped);
    return OnRefreshRewardItem(false);
  }
  // Asks first if a senior card is among those chosen; otherwise it acts at once. The dialog
  // passes no ids: they are read from the list when OK is pressed.
  if (!IsSeniorChosen()) return DecomposeSeniorCard();
  ShowDialog(DialogData(Localise("ID_StarCardBag_SecondaryConfirmation"), Localise("ID_OK"),
                        {this, &StarMapPackageUILogic::DecomposeSeniorCard}, Localise("ID_Cancel")));
}
void StarMapPackageUILogic::DecomposeSeniorCard() {
  // The ids must be gathered before OnCancel, which lists the cards again and loses the choices.
  // With nothing chosen, nothing is sent, but the mode still ends.
  if (const auto ids = ChosenIds(); !ids.empty()) SendServerSTARCARD_BREAK(ids);
  OnCancel();
}

void StarMapPackageUILogic::OnRecast() {
  if (mMode == Recasting) {
    if (const auto ids = ChosenIds(); !ids.empty()) SendServerSTARMAP_STARCARD_RESET_REDENTRIES(ids);
    return OnCancel();
  }
  Enter(Recasting);
  AddFilter(CardFilter::State, CardFilter::NotEquipped);
  // Joins the state condition, so the list starts with orange cards that are not in use.
  AddFilter(CardFilter::Quality, StarCard::Orange);
  OnRefreshRewardItem(false);
}

void StarMapPackageUILogic::OnSynthesis() {
  if (mMode != Merging) {
    Enter(Merging);
    AddFilter(CardFilter::State, CardFilter::NotEquipped);
    return OnRefreshRewardItem(false);
  }
  // Stays 0 until a first card is chosen, and the message then names 3. With a step of 3 cards and
  // two chosen, the same message stops the merge.
  const int needed = mFilterTStarCardData ? NextMerge(*mFilterTStarCardData).cards : 0;
  if (!mFilterTStarCardData || ChoiceNum() < needed)
    return ShowToast(Localise("ID_StarCardSynthesisCardNum", needed ? needed : 3));
  if (!IsSeniorChosen()) return SynthesisCard();
  ShowDialog(DialogData(Localise("ID_StarCardBag_ConfirmStrengthen"), Localise("ID_OK"),
                        {this, &StarMapPackageUILogic::SynthesisCard}, Localise("ID_Cancel")));
}
void StarMapPackageUILogic::SynthesisCard() {
  // A merge needs at least two cards. The mode is kept, so the player can go on merging once the
  // answer has refreshed the list.
  if (const auto ids = ChosenIds(); ids.size() > 1) SendServerSTARCARD_UPGRADE(ids);
}

// Answers

void StarMapPackageUILogic::OnCardsChanged() {
  // Comes before ListCards, whose search would otherwise read the old texts.
  mProperty.Clear();
  ReloadDatas();
  ListCards(true);
  if (mMode != Merging) return;
  // Nothing is left to match the sample, so it is given up and the list built again without it;
  // otherwise the player would face an empty list.
  if (mFilterTStarCardData && mStarMapCardList.empty()) {
    mFilterTStarCardData = nullptr;
    OnRefreshRewardItem(false);
  }
  RefreshSynthesisCurrency();
}
void StarMapPackageUILogic::OnCardChanged(const Ref<TStarCardData>& card) {
  OnCardsChanged();
  if (mSkip->Value()) return;
  // A copy, so that lowering the level does not touch the real card. A card now at level 3 is
  // shown rising from 2; level 0 is left alone, so it cannot go below zero.
  TStarCardData before = *card;
  if (before.Level) --before.Level;
  StarMapPackageCardInfoUILogic::ShowAim(card, before);
}
