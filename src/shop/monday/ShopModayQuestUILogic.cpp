// Once the server has an answer, it shows which was given and which was right.
#include "shop/monday/ShopModayQuestUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/shops/monday_shop.h"
#include "engine/lang/localise.h"
#include "handlers/shops/monday_shop.h"
#include "shop/monday/ShopMondayUILogic.h"
#include "tables/StdMondayShopQuests.h"

// Draws the day's question and its answers from the Monday shop's data, and sends the player's
// choice. A touch on an answer only marks it and redraws; the button sends it. Once Given is no
// longer 0, the server's record replaces the local choice, touches are ignored and the button
// goes.
static int Given() { return int(Datas<MondayShop>().ShopModayQuestAnswerId); }   // 0: none yet

void ShopModayQuestUILogic::ReloadDatas() {
  constexpr int kRight = 1;
  MondayShop& shop = Datas<MondayShop>();
  const auto quest = FindMetaData<StdMondayShopQuests>(shop.ShopMondayQuestId());
  if (!quest) return SetRootActive(false);
  // A different AnswerId means a new question, so the old pick is dropped before a recorded answer
  // may set it again.
  if (std::exchange(mQuest, quest->AnswerId) != quest->AnswerId) mSelectedAnsId = 0;
  if (Given()) mSelectedAnsId = Given();
  const LocalText* const texts[] = {&quest->key1, &quest->key2, &quest->key3, &quest->key4};
  const List<int>& order = shop.GetRandomQuestIndex(quest->AnswerId);
  mQuestLabel->text = quest->Topic;
  mAnswers.Fill(order.size(), [&](Answer& answer, int i) {
    answer.mNumber = order[i];
    // Answers are numbered from 1 and shown in shuffled order: if order starts with 3, the first
    // cell shows key3 and keeps 3 as its number.
    answer.mLabel->text = *texts[order[i] - 1];
    answer.mSelected.SetActive(order[i] == mSelectedAnsId);
    // The right answer is marked even if another was given. Given 3, cell 1 gets "duile", cell 3
    // "cuole", the others "haimeixuan".
    const bool isRight = Given() && order[i] == kRight, isWrong = Given() == order[i] && !isRight;
    answer.mResult->spriteName = isRight ? "duile" : isWrong ? "cuole" : "haimeixuan";
  });
  mAnswerBtn.SetActive(!Given());
}

void ShopModayQuestUILogic::Answer::OnClickSelectAnswer() {
  if (Given()) return;
  auto& quest = Owner<ShopModayQuestUILogic>();
  quest.mSelectedAnsId = mNumber;
  quest.ReloadDatas();
}
void ShopModayQuestUILogic::OnClickQuestAnswer() {
  if (!mSelectedAnsId) return ShowToast(Localise("ID_ShopModay_SelectedAnsToast"));
  SendModayShopAnswer(Owner<ShopMondayUILogic>().GetCurSelectedItemId(), mSelectedAnsId);
}
