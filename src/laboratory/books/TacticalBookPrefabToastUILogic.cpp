// One of three panels: the question, a card for each book, or what broken books gave.
#include "laboratory/books/TacticalBookPrefabToastUILogic.h"

#include "core/doors/laboratory.h"
#include "core/doors/toasts.h"
#include "engine/lang/localise.h"
#include "handlers/laboratory/tactical_books.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdLaboratoryTacticalManual.h"
#include "ui/framework/objects.h"

// Opens the panel and lets its data decide which of three parts is seen: cards come first, then
// the question about mKind, then the yield, and with none of these it closes. The static functions
// clear the former question and yield through Anew and then fill in their own part. OnClose works
// through the cards one at a time before the panel goes.
const TemplateOf<TacticalBookPrefabToastUILogic> kTemplate{"BattleLab/TacticalBookPrefabToastFrame"};

void ShowNewTacticalBook(const Ref<PROTO_LABORATORY::TTacticalManual>& book) {
  TacticalBookPrefabToastUILogic::ShowCongratulationsObtainingToast(book);
}

// The cards are left as they are: books that arrive while others are on show join the end of the
// row.
TacticalBookPrefabToastUILogic& TacticalBookPrefabToastUILogic::Anew() {
  auto& toast = Open<TacticalBookPrefabToastUILogic>();
  toast.mKind = Row<StdLaboratoryTacticalManual>();
  toast.mPrice.clear();
  toast.mYield.clear();
  return toast;
}
void TacticalBookPrefabToastUILogic::ShowIdentifyUIToast(const Row<StdLaboratoryTacticalManual>& kind,
                                                         const Amounts& costs) {
  auto& toast = Anew();
  toast.mKind = kind;
  toast.mPrice = costs;
}
void TacticalBookPrefabToastUILogic::ShowIdentifyToast(const Books& books) {
  auto& toast = Anew();
  for (const auto& book : books) toast.mCards.push_back({book, "ID_TacticalManualIdentified"});
  // The cards are added after Open, so a panel that is already up has to be drawn again to take
  // account of them.
  if (toast.IsVisible()) toast.ReloadDatas();
}
void TacticalBookPrefabToastUILogic::ShowCongratulationsObtainingToast(
    const Ref<PROTO_LABORATORY::TTacticalManual>& book) {
  auto& toast = Anew();
  toast.mCards.push_back({book, "ID_ItemToastOneUILogic_CongratsObtain"});
  if (toast.IsVisible()) toast.ReloadDatas();
}
void TacticalBookPrefabToastUILogic::ShowDecomposeToast(const Amounts& gains) { Anew().mYield = gains; }

void TacticalBookPrefabToastUILogic::ReloadDatas() {
  // Done before the panels are chosen, so that a card without a book cannot hold the place of the
  // question or the yield. Of two cards, one of them with a null book, one remains.
  std::erase_if(mCards, [](const Card& card) { return !card.book || ToText(card.book->ManualSID).empty(); });
  mFound.SetActive(!mCards.empty());
  mDecompose.SetActive(mCards.empty() && !mYield.empty());
  mIdentify.SetActive(mCards.empty() && mKind);
  if (!mCards.empty()) return ShowBook();
  if (mKind) {
    const bool isSpecial = mKind->type == 0;   // without skills and properties
    mSpecialTips.SetActive(isSpecial);
    mIdentifyTips.SetActive(!isSpecial);
    mPossible.SetActive(!isSpecial);
    mIdentifyTips->text = Localise("ID_TacticalManual035", mKind->MaxSkillNum, mKind->MinPropNum, mKind->MaxPropNum);
    mPossible->SetProperty(*mKind);
    mCosts.Fill(mPrice.size(), [&](AmountCell& cell, int i) { cell.ShowGain(mPrice[i]); });
  } else if (!mYield.empty()) {
    mGains.Fill(mYield.size(), [&](AmountCell& cell, int i) { cell.ShowGain(mYield[i]); });
  } else {
    Close();   // nothing came of it
  }
}

// Needs at least one card; both callers test for that. Each call starts the movements again, for a
// reload as for the next card.
void TacticalBookPrefabToastUILogic::ShowBook() {
  const auto& [book, title] = mCards[0];
  Replay(mFound);   // its movements begin anew
  mFoundTitle->text = Localise(title);
  mBook->ShowBook(*book);
  mProperties->SetProperty(*book);
}

void TacticalBookPrefabToastUILogic::OnBtn_OK() {
  // The request asks for one book, so mPrice has to be the cost of one. The panel stays open after
  // sending; a later ShowIdentifyToast replaces the question with the cards.
  if (!HasAll(mPrice)) return ShowMessageError("ID_eError_Laboratory_ItemNotEnougt");
  SendLABORATORY_MANUAL_AUTHENTICATE(std::uint32_t(mKind->id), 1);
}
// Three cards take three touches: the first two bring up the next card, the third empties the list
// and closes. The question and the yield have no cards, so there one touch is enough.
void TacticalBookPrefabToastUILogic::OnClose() {
  if (!mCards.empty()) mCards.erase(mCards.begin());
  if (mCards.empty())
    Close();
  else
    ShowBook();
}
