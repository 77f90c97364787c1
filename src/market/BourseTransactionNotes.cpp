// Each record is a listing as it ended.
#include "market/BourseTransactionNotes.h"

#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "data/global/market/goods_views.h"
#include "data/global/market/market_queries.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "market/BourseMainUILogic.h"
#include "market/GoodsCell.h"
#include "ui/framework/touch.h"

// Lists finished trades, bought or sold depending on the tab, one page at a time from the gateway.
// Opening or turning a page sends a request, and its answer comes back through OnGoodsList, which
// redraws the rows. Each row keeps its record, so that pressing the icon can show the goods' tip.
const TemplateOf<BourseTransactionNotes> kTemplate{"BourseTransactionNotes"};

void BourseTransactionNotes::LoadResource() {
  if (IsInitUI()) return;
  TabPage::LoadResource();
  mPager->onTurn = [this] { RequestData(); };
  mPager->Hear(*mArea);
}
void BourseTransactionNotes::OnOpen(const Any&) {
  // Has to be read before ShowUI asks for records, as the query is built from it.
  mTab = Owner<BourseMainUILogic>().CurBourseSubUIType();
  mIsKnown = false;
  mPager->Restart();
}
void BourseTransactionNotes::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  RequestData();
}
// The tab goes in twice: into the query, and as the mark by which OnGoodsList knows its answer.
void BourseTransactionNotes::RequestData() { RequestBourseGoodsList(RecordsQuery(mTab, mPager->Page()), mTab); }
void BourseTransactionNotes::OnGoodsList(BourseSubUIType tab) {
  if (tab == mTab) {
    mIsKnown = true;
    ReloadDatas();
  }
}
void BourseTransactionNotes::ReloadDatas() {
  const Bourse& market = Datas<Bourse>();
  const bool isBought = mTab == BourseSubUIType::Buyed;
  const auto& records = isBought ? market.BourseBuyedGoodsInfoList : market.BourseSelledGoodsInfoList;
  const int total = isBought ? market.BourseGoodsBuyedTotal : market.BourseGoodsSelledTotal;
  // The list holds just the page asked for, so all of it is shown.
  mGrid.Fill(records.size(), [&](BourseTransactionNotesMember& row, int i) { row.Refresh(records[i], isBought); });
  if (mIsKnown) mPager->Show(total, kRecordsPage);
  // Goes by the total and not by the rows, so an empty page of a longer history doesn't claim
  // there is nothing.
  Owner<BourseMainUILogic>().ShowNoInfoTips(mIsKnown && total == 0);
}
void BourseTransactionNotes::BourseTransactionNotesMember::Init() {
  // Hooked up once per cell; OnPress reads mGoods at the time of the press, so a cell filled again
  // shows its new goods.
  AddPressCallback(&mIcon.Object(), {this, &BourseTransactionNotesMember::OnPress});
}
void BourseTransactionNotes::BourseTransactionNotesMember::OnPress(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowGoodsTip(ListedGoods(mGoods), pressed) : HideTip();
}
// A record may have no view. The row then has no icon, name or number and a grey frame, but still
// shows price and times.
void BourseTransactionNotes::BourseTransactionNotesMember::Refresh(const Ref<BourseGoodsInfo>& goods, bool isBought) {
  const auto time = [](std::int64_t at) { return GameUtil::FormatTimeToStr(at, TimeFormat::YMDHMS); };
  mGoods = goods;
  const auto view = InitBourseGoodsPropertyBase(ListedGoods(goods));
  mIcon->path = view ? view->icon : "";
  mStage->spriteName = view ? view->frame : "S_grey";
  // Comes after the path is set, which would otherwise replace the book's own icon.
  if (view && view->bookSkill) GameUtil::GetTacticalBookIcon(&*mIcon, int(goods->ItemStdID), view->bookSkill);
  mName->text = view ? view->name : "";
  // A single piece shows no number; 2 and up do.
  mNum->text = view && view->num > 1 ? ToText(view->num) : "";
  GameUtil::SetCurrency(&*mCurrency, goods->GoodsCurrencyType);
  mPrice->text = Localise(isBought ? "ID_Bourse_Button_Description044" : "ID_Bourse_Button_Description037",
                          goods->GoodsPrice, goods->Server_charge);
  mIndex->text = Localise("ID_Bourse_Button_Description036", ToText(goods->BillId));
  mTime1->text = Localise("ID_Bourse_Button_Description038", time(goods->Onshelf_time));
  // The second time is when the record got its last status; the wording depends on whether he
  // bought or sold.
  mTime2->text = Localise(isBought ? "ID_Bourse_Button_Description043" : "ID_Bourse_Button_Description039",
                          time(goods->BillStatusSetTime));
}
