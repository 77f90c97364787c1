// A card that pays every day for a week or a month.
#include "data/global/shops/cards.h"

#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/shops/cards.h"
#include "messages/PROTO_DIAMOND.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/common/QuickUI.h"
#include "ui/lists/ActivityPage.h"

// Shows a card's texts, daily prizes and remaining days, with a button that collects today's share
// or leads to QuickUI_ChongZhi. Draw finds the card by the activity's type and keeps it in
// mCurCard, on which the click then acts. Two kinds of card news reload the page while it is
// shown.
class CardLogic : public ActivityPage {
  void Draw() override;
  void OnClickOKButton();
  // The order is 1, 3, 2: the second part of the text goes to Content3Label and the third to
  // Content2Label.
  Child<Label> mContents[3]{{this, "Content1Label"}, {this, "Content3Label"}, {this, "Content2Label"}};
  Child<Label> mRightBG{this, "RightBGLabel", "ID_Activity_Wendrell"}, mSurplusDays{this, "SurplusDaysLabel"};
  Node mDaily{this, "Daily"};
  GUIGrid<TaskItemContentItem> mRewards{this, "ScrollView/Grid", "TaskContentItem"};
  Click mOKButton{this, "OKButton", &CardLogic::OnClickOKButton};
  WhileShown mChanges{this, &CardLogic::ReloadDatas, DelegateOnReceiveCardUpdate, DelegateOnReceiveCardList};
  Ref<PROTO_DIAMOND::TCard> mCurCard;
};
const TemplateOf<CardLogic> kTemplate{"ActivityFrameSub/CardPanel"};
const ActivityPageOf<CardLogic> kPage{PROTO_ACTIVITY::ID_WeekCard, PROTO_ACTIVITY::ID_MonthCard,
                                      PROTO_ACTIVITY::ID_YearCard};

void CardLogic::Draw() {
  const auto parts = Split(Localise(ToText(Activity().Content)), "&|&");
  // A missing part clears its label, so no text of a former activity stays; a fourth part would be
  // ignored.
  for (std::size_t i = 0; i < 3; ++i) mContents[i]->text = i < parts.size() ? parts[i] : "";
  mCurCard = CardOfActivity(Activity().type);
  mDaily.SetActive(bool(mCurCard));
  if (!mCurCard) return;
  const bool isRunning = mCurCard->Remain != 0;
  mSurplusDays.SetActive(isRunning);
  mSurplusDays->text = Localise("ID_Activity_SurplusDays", mCurCard->Remain);
  const auto items = ItemsOf(mCurCard->Items);
  mRewards.Fill(items.size(), [&](TaskItemContentItem& cell, int i) {
    cell.ReloadDatas(items[std::size_t(i)].mCount, items[std::size_t(i)].itemId);
  });
  // Remain 0 offers the card itself. With Remain 5 the button offers today's goods if CanGet is
  // set, or else points to tomorrow; only that last case disables it.
  mOKButton.SetText(Localise(!isRunning         ? "ID_Activity_AtOnceGet"
                             : mCurCard->CanGet ? "ID_Activity_GetGoods"
                                                : "ID_Activity_TomorrowGet"));
  mOKButton->isEnabled = !isRunning || mCurCard->CanGet;
  OnActivityPageDrawn();
}
void CardLogic::OnClickOKButton() {
  if (mCurCard->Remain)
    OnSendToServerGetCardDiamond(mCurCard->Id);
  else
    QuickUI::ShowQuickUI(QuickUI_ChongZhi);
}
