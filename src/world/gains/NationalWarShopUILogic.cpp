#include "world/gains/NationalWarShopUILogic.h"

#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "data/global/items/storage.h"
#include "data/global/worldmap/nobility.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "handlers/worldmap/war_shop.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "shop/exchange/NationalWarShopComposeExchange.h"
#include "tables/StdSLGWarShop.h"

const TemplateOf<NationalWarShopUILogic> kTemplate{"NationalWarShopFrame"};

NationalWarShopUILogic::NationalWarShopUILogic()
    : mNews(this, &NationalWarShopUILogic::ReloadDatas, OnReceiveSLGWarShopInfo, OnReceiveStorageUpdate) {}

void NationalWarShopUILogic::ShowUI(const Any& param) {
  mTypes.SetCurTagIndex(0);
  SendSLGWarShopInfo();
  Screen::ShowUI(param);
}

static List<Row<StdSLGWarShop>> GoodsOfTab(int tab) {
  List<Row<StdSLGWarShop>> goods = RowsWhere(&StdSLGWarShop::Type, tab);
  Sort(goods, [](auto& a, auto& b) { return a->Order < b->Order; });
  return goods;
}
void NationalWarShopUILogic::ReloadDatas() {
  List<std::string> tabs;
  for (int tab = 1; !GoodsOfTab(tab).empty(); ++tab) tabs.push_back(Localise(GoodsOfTab(tab)[0]->Describe));
  mTypes.Fill(tabs.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = tabs[i]; });
  mGoods = GoodsOfTab(mTypes.CurTagIndex() + 1);
  mMembers.Fill(mGoods.size());
  if (mGoods.empty()) return;
  mMedals->text = ToText(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(mGoods[0]->ConsumeId1)));
  mMedalIcon->path = GameUtil::GetItemIcon(mGoods[0]->ConsumeId1);
}
void NationalWarShopUILogic::OnTab(int) {
  ReloadDatas();
  mMembers.ShowFromStart();
}
void NationalWarShopUILogic::ShowMember(Member& cell, int row) {
  const StdSLGWarShop& goods = *mGoods[std::size_t(row)];
  const auto bought = Datas<WarShop>().GetSLGWarShop(std::uint32_t(goods.ID));
  const int left = std::max(goods.SumCount - (bought ? int(bought->BuyNum) : 0), 0);
  const bool canPay = int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(goods.ConsumeId1))) >= goods.ConsumeNum1;
  cell.mItem->UpdateData(std::uint32_t(goods.TargetItemId), ToText(goods.TargetItemIdNum));
  cell.mLimitCount->text = Format("{0}/{1}", left, goods.SumCount);
  cell.mPrice->text = canPay ? ToText(goods.ConsumeNum1) : Marked(false, ToText(goods.ConsumeNum1));
  cell.mGoldIcon->path = GameUtil::GetItemIcon(goods.ConsumeId1);
  cell.mBuy->isEnabled = left > 0;
}
void NationalWarShopUILogic::Member::OnBuyItem() {
  Open<NationalWarShopComposeExchange>(Owner<NationalWarShopUILogic>().mGoods[std::size_t(Index())]->ID);
}
