// Mixes the answers, once for each question.
#include "data/global/shops/monday_shop.h"

#include "core/random.h"
#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "tables/StdMondayShopGoods.h"
#include "tables/StdMondayShopQuests.h"
using namespace PROTO_MONDAYSHOP;

// The server's list is stored with the player's choice and answer, and the answers to its question
// are mixed at once. Later purchases update the counts in that same list through CountBought. The
// free functions work out from the tables what is sold today, grouped for display, and whether the
// chosen goods cost less.
void MondayShop::SetMondayShopInfo(const Ref<TSM_LIST>& info) {
  mMondayShopInfo = info;
  GetRandomQuestIndex(int(info->questid));
  ShopModaySelGoodId = info->selgoodsid;
  ShopModayQuestAnswerId = info->answerid;
}
Ref<TGoodsInfo> MondayShop::GetMondayShopGoodsInfo(std::uint32_t id) const {
  return mMondayShopInfo ? FindBy(mMondayShopInfo->Goods, &TGoodsInfo::goodsid, id) : nullptr;
}

int MondayShop::CountBought(const TGoodsInfo& goods) {
  const auto known = GetMondayShopGoodsInfo(goods.goodsid);
  // Taken before the stored entry is overwritten. The server tells totals, so with 2 known and 5
  // told the result is 3; for goods not yet listed the whole total counts as new.
  const std::uint32_t before = known ? known->goodsnum : 0;
  if (known)
    known->goodsnum = goods.goodsnum;
  else if (mMondayShopInfo)
    mMondayShopInfo->Goods.push_back(TGoodsInfo(goods));
  return int(goods.goodsnum - before);
}

const List<int>& MondayShop::GetRandomQuestIndex(int question) {
  // Asking again about the same question gives the same order, so answers don't change places
  // between calls.
  if (question == mQuestId) return mAnswers;
  mQuestId = question;
  mAnswers.clear();
  const auto row = GetMetaData<StdMondayShopQuests>(question);
  if (!row) return mAnswers;
  const LocalText* const answers[] = {&row->key1, &row->key2, &row->key3, &row->key4};
  // Numbers start at 1 and name the column, so an answer keeps its number after the shuffle. With
  // key3 empty, the list holds 1, 2 and 4 in some order.
  for (int n = 1; n <= int(std::size(answers)); ++n)
    if (!answers[n - 1]->key.empty()) mAnswers.push_back(n);
  GameUtil::Shuffle(mAnswers);
  return mAnswers;
}
int GlobalDatas::GetMondayShopCurStatus() {
  constexpr int kMondayShop = 1;
  // Negative states are reported as 0.
  return std::max(0, Datas<CycleActivities>().GetRycleActivityCurStatus(kMondayShop));
}

List<List<Row<StdMondayShopGoods>>> GlobalDatas::MondayGoods() {
  const int today = GameUtil::IsTheWeek(CurServerTime());
  // issell holds the weekday of the sale; zero or less means the row is not sold.
  auto goods = RowsWhere<StdMondayShopGoods>([=](auto& row) { return row.issell > 0 && row.issell == today; });
  Sort(goods,
       [](auto& a, auto& b) { return std::pair(a->CommodityGroupId, a->Id) < std::pair(b->CommodityGroupId, b->Id); });
  List<List<Row<StdMondayShopGoods>>> groups;
  for (const auto& row : goods) {
    // Only the last group is compared, which works because the sort put rows of one group side by
    // side. Groups 3, 3, 7 give two lists.
    if (groups.empty() || groups.back()[0]->CommodityGroupId != row->CommodityGroupId) groups.push_back({});
    groups.back().push_back(row);
  }
  return groups;
}
bool GlobalDatas::IsCheaperByAnswer(const StdMondayShopGoods& goods) {
  const MondayShop& shop = Datas<MondayShop>();
  // Both must hold: these are the goods the player chose, and his answer was number 1.
  return int(shop.ShopModaySelGoodId) == goods.Id && shop.ShopModayQuestAnswerId == 1;
}
