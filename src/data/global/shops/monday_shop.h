// The shop that opens on Mondays. A question decides what the player gets; its answers stand in an order of chance.
#pragma once
#include "data/global/store.h"
#include "data/tables/meta_data.h"

namespace PROTO_MONDAYSHOP {
struct TGoodsInfo;
struct TSM_LIST;
}
struct StdMondayShopGoods;

inline namespace GlobalDatas {
struct MondayShop : Facet {
  const Ref<PROTO_MONDAYSHOP::TSM_LIST>& MondayShopInfo() const { return mMondayShopInfo; }
  void SetMondayShopInfo(const Ref<PROTO_MONDAYSHOP::TSM_LIST>& info);
  Ref<PROTO_MONDAYSHOP::TGoodsInfo> GetMondayShopGoodsInfo(std::uint32_t id) const;
  int CountBought(const PROTO_MONDAYSHOP::TGoodsInfo& goods);   // and says how many are new

  int ShopMondayQuestId() const { return mQuestId; }
  const List<int>& GetRandomQuestIndex(int questId);   // 1 to 4; the same order until another question comes
  std::uint32_t ShopModaySelGoodId = 0, ShopModayQuestAnswerId = 0;
  bool mondayShopBarShowStatus = false;   // its card in the lobby is open

 private:
  Ref<PROTO_MONDAYSHOP::TSM_LIST> mMondayShopInfo;
  int mQuestId = 0;
  List<int> mAnswers;
};
int GetMondayShopCurStatus();   // EActivityCycleStatus; 0: closed

List<List<Row<StdMondayShopGoods>>> MondayGoods();         // what is on sale today, by its groups
bool IsCheaperByAnswer(const StdMondayShopGoods& goods);   // the right answer was given for it
}
