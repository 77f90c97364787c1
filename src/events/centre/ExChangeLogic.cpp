// Things for other things, within a level, a number of times and certain hours.
#include "core/doors/waiting.h"
#include "core/text/colours.h"
#include "core/text/server_time.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/shops/exchange.h"
#include "engine/lang/localise.h"
#include "handlers/shops/exchange.h"
#include "messages/PROTO_EXCHANGE.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/lists/ActivityPage.h"
using PROTO_EXCHANGE::TExchange, PROTO_EXCHANGE::TExchangeData, PROTO_EXCHANGE::TItem;

// Lists an activity's exchange offers and confirms a chosen one in a box. Ask sends two requests,
// and Draw builds the rows from the Exchange data. A click on a row calls ShowBox, which notes the
// offer in mCurExchange, and the OK button sends that number. Rows and box share ShowCost and
// ShowGain, which both turn an offer into piles for ShowPiles.
class ExChangeLogic : public ActivityPage {
 public:
  void OnOpen(const Any& param) override;
  void ShowBox(std::uint32_t exchange);

 private:
  struct ExchangeTaskMaterialItem : NewSimpleItemBase {
    Node mFlag{this, "sprFlag?"};   // more follows
  };
  using Items = GUIGrid<ExchangeTaskMaterialItem>;
  static void ShowCost(Items& cells, const TExchangeData& offer);
  static void ShowGain(Items& cells, const TExchangeData& offer);
  struct Pile {
    std::uint32_t item;
    std::string count;
  };
  static void ShowPiles(Items& cells, const List<Pile>& piles);

  struct ExChangeItem : GUIGridCell {
    void Show(const TExchange& taken);
    // A row knows just its number; the box belongs to the page and serves all rows.
    void OnClickExChangeButton() { Owner<ExChangeLogic>().ShowBox(mExchange); }
    void OnClickRemindButton();
    Child<Label> mProgress{this, "ProgressLabel"}, mTimes{this, "ExchangeTimeLabel", "ID_Activity_ExchangeTime"},
        mRemindLabel{this, "RemindLabel", "ID_ExChangeRemind"};
    Node mCountPanel{this, "ExchangeCountPanel"};
    Items mCost{this, "TaskItemGrid", "TaskContentItem"}, mGain{this, "RewardGrid", "RewardItem"};
    Child<Toggle> mRemind{this, "Remind", &ExChangeItem::OnClickRemindButton};
    Click mButton{this, "ExChangeButton", &ExChangeItem::OnClickExChangeButton, "ID_Activity_Exchange"};
    std::uint32_t mExchange = 0;
  };
  void Ask() override {
    SendToServerExChangeListData();
    SendToServerGetExChangeList();
  }
  void Draw() override;
  void OnClickOkButton();
  void OnClickCloseButton() { mBox.SetActive(false); }

  GUIGrid<ExChangeItem> mRows{this, "ExchangeGrid", "TaskItem"};
  Node mBox{this, "ExChangeBox"};
  Child<Label> mCostLabel{this, "S_ConditionLabel", "ID_Activity_IsExpend"},
      mGainLabel{this, "T_ConditionLabel", "ID_Activity_Exchange"};
  Items mBoxCost{this, "S_ItemGrid", "S_ContentItem"}, mBoxGain{this, "T_ItemGrid", "T_ContentItem"};
  Click mOk{this, "OKButton", &ExChangeLogic::OnClickOkButton, "ID_OK"};
  Click mClose{this, "ExChangeCloseButton", &ExChangeLogic::OnClickCloseButton};
  WhileShown mChanges{this, &ExChangeLogic::ReloadDatas, DelegateOnReceiveExChange};
  std::uint32_t mCurExchange = 0;   // in the box
};
const TemplateOf<ExChangeLogic> kTemplate{"ActivityFrameSub/ExChangePanel"};
const ActivityPageOf<ExChangeLogic> kPage{PROTO_ACTIVITY::ID_ExChange};

// A box left open earlier may hold another activity's offer, and Draw would fill it again, so it
// is closed first.
void ExChangeLogic::OnOpen(const Any&) { mBox.SetActive(false); }
void ExChangeLogic::Draw() {
  auto all = ValueAt(Datas<Exchange>().ListTExchange, int(Activity().id));
  // Show reads the offer without a null test, so records without one must be dropped before the
  // rows are filled.
  std::erase_if(all, [](auto& taken) { return !Datas<Exchange>().GetTExchangeData(taken->ExchangeID); });
  mRows.Fill(all.size(), [&](ExChangeItem& row, int i) { row.Show(*all[std::size_t(i)]); });
  // What the player holds may have changed since the box was filled, so an open box is done again.
  // If its offer is gone, ShowBox closes it.
  if (mBox.IsActive()) ShowBox(mCurExchange);
  OnActivityPageDrawn();
}
void ExChangeLogic::ExChangeItem::Show(const TExchange& taken) {
  mExchange = taken.ExchangeID;
  const auto offer = Datas<Exchange>().GetTExchangeData(mExchange);
  // A LimitCount of 0 hides the count panel. With a limit of 5 and 2 exchanges made, the progress
  // reads "2/5".
  mCountPanel.SetActive(offer->LimitCount != 0);
  mProgress->text = Format("{0}/{1}", taken.Count, offer->LimitCount);
  mButton->isEnabled = Datas<Exchange>().CanExchangeNow(taken);
  ShowCost(mCost, *offer);
  ShowGain(mGain, *offer);
  mRemind->SetQuietly(IsExchangeReminderOn(mExchange));
}
void ExChangeLogic::ExChangeItem::OnClickRemindButton() {
  // The setting is stored before OnActivityPageDrawn runs, so that call already meets the new
  // value.
  SetExchangeReminder(mExchange, mRemind->Value());
  OnActivityPageDrawn();
}

void ExChangeLogic::ShowPiles(Items& cells, const List<Pile>& piles) {
  cells.Fill(piles.size(), [&](ExchangeTaskMaterialItem& cell, int i) {
    cell.UpdateData(piles[std::size_t(i)].item, piles[std::size_t(i)].count);
    // The flag stands between piles: of three, the first two show it and the last doesn't.
    cell.mFlag.SetActive(std::size_t(i) + 1 < piles.size());
  });
}
void ExChangeLogic::ShowCost(Items& cells, const TExchangeData& offer) {
  List<Pile> piles;
  // Gaps in the offer are left out here, because ShowPiles takes the size of the list to find the
  // last pile.
  for (const auto& item : offer.ItemFrom)
    if (item->StdItemId && item->Count)
      piles.push_back({item->StdItemId, HeldOfNeeded(CostItem{int(item->StdItemId), int(item->Count)})});
  // Money goes last, as one more pile. Its mark compares the player's amount with the price, and
  // having exactly enough passes: 300 held for 300 asked.
  if (offer.MoneyItemStdID)
    piles.push_back({offer.MoneyItemStdID, Marked(GameUtil::GetCurrencyNum(int(offer.MoneyType)) >= int(offer.MoneyNum),
                                                  ToText(offer.MoneyNum))});
  ShowPiles(cells, piles);
}
void ExChangeLogic::ShowGain(Items& cells, const TExchangeData& offer) {
  List<Pile> piles;
  // A gain has no condition to miss, so its mark is fixed to true.
  for (const auto& item : offer.ItemTo)
    if (item->StdItemId && item->Count) piles.push_back({item->StdItemId, Marked(true, ToText(item->Count))});
  ShowPiles(cells, piles);
}

void ExChangeLogic::ShowBox(std::uint32_t exchange) {
  const auto offer = Datas<Exchange>().GetTExchangeData(exchange);
  // The offer decides whether the box is open. A number without an offer closes it and leaves
  // mCurExchange alone, while a known one is noted before the box can be confirmed.
  mBox.SetActive(bool(offer));
  if (!offer) return;
  mCurExchange = exchange;
  ShowCost(mBoxCost, *offer);
  ShowGain(mBoxGain, *offer);
}
void ExChangeLogic::OnClickOkButton() {
  SendToServerExChange(mCurExchange, 1);
  // The box isn't closed at once but in the callback, so it stays open until OnceHeAgrees runs
  // that.
  OnceHeAgrees({this, [this] { mBox.SetActive(false); }});
}
