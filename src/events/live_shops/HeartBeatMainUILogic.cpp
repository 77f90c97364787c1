// The hall before the three shops: a card each, with what runs out first.
#include "core/lookups/global_variables.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/shops/special_shops.h"
#include "engine/lang/localise.h"
#include "handlers/shops/live_shops.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/WARSHIP.h"
#include "tables/StdFinanceShop.h"
#include "tables/StdGlobalShopLibrary.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSaleShop.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

namespace {
struct HallLine {          // an entry of a shop
  std::int64_t rank = 0;   // the least comes first
  std::string name, count;
  int currency = 0, price = 0;   // in place of the count
};
List<HallLine> FirstOf(List<HallLine> lines) {
  constexpr std::size_t kShown = 3;
  std::stable_sort(lines.begin(), lines.end(), [](auto& a, auto& b) { return a.rank < b.rank; });
  if (lines.size() > kShown) lines.resize(kShown);
  return lines;
}
std::string NameOf(int item) {
  const auto row = GetMetaData<StdItem_Stuff>(item, false);
  return row ? ToText(row->item_name) : "";
}
List<HallLine> LinesOf(LiveShop shop) {
  List<HallLine> lines;
  if (shop == LiveShop::Lottery)
    for (const auto& pool : Datas<LotteryShop>().GetLotteryShopList())
      if (const auto row = GetMetaData<StdGlobalShopLibrary>(int(pool->ShopLibId), false)) {
        const auto left = pool->LotteryCount.empty() ? nullptr : pool->LotteryCount[0];
        lines.push_back({left ? left->RemainCount : 0, row->tap_name,
                         left ? Format("{0}/{1}", left->RemainCount, left->MaxCount) : ""});
      }
  if (shop == LiveShop::Funding)
    for (const auto& entry : Datas<CrowdFundingShop>().GetFinanceOnSaleList())
      if (const auto row = GetMetaData<StdFinanceShop>(int(entry->StdIndexId), false); row && entry->FinanceCount)
        lines.push_back({entry->FinanceCount->RemainCount, NameOf(row->item_id),
                         Format("{0}/{1}", entry->FinanceCount->RemainCount, entry->FinanceCount->MaxCount)});
  if (shop == LiveShop::Auction)
    for (const auto& entry : Datas<AuctionShop>().GetSaleShopOnSaleList())
      if (const auto row = GetMetaData<StdSaleShop>(int(entry->StdIndexId), false))
        lines.push_back({entry->EndTime, NameOf(row->item_id), "", row->currency_type1,
                         int(std::max(entry->CurPrice, entry->OrignPrice))});
  return FirstOf(std::move(lines));
}

struct HallShop {
  LiveShop shop;
  int feature;
  const char *title, *nothing, *screen, *poster;
};
constexpr HallShop kShops[] = {{LiveShop::Lottery, XinDongChouJiang, "ID_HeartBeat_Lottery", "ID_HeartBeat_Lottery",
                                "HeartBeatLotteryUILogic", "福利底图1"},
                               {LiveShop::Funding, XinDongZhongChou, "ID_HeartBeat_Funding",
                                "ID_HeartBeat_CrownFundingForeShowInfo", "HeartBeatCrowdFundingUILogic", "福利底图2"},
                               {LiveShop::Auction, XinDongPaiMai, "ID_HeartBeat_Auction",
                                "ID_HeartBeat_AuctionForeShowInfo", "HeartBeatAuctionUILogic", "福利底图3"}};
bool IsOpen(const HallShop& shop) {
  constexpr int kAuctionLevel = 16;   // of StdGlobalVariables
  const auto role = Datas<Player>().PlayerInfo;
  if (!GetIsFunctionVisible(shop.feature)) return false;
  if (shop.shop == LiveShop::Funding) return !Datas<CrowdFundingShop>().GetFinanceShopList().empty();
  return shop.shop != LiveShop::Auction || (!Datas<AuctionShop>().GetSaleShopList().empty() && role &&
                                            int(role->Level) >= GameUtil::GetStdGlobalVariablesInt(kAuctionLevel));
}
}

class HeartBeatMainUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    for (const HallShop& shop : kShops) SendToServerOpenLiveShop(shop.shop);
  }
  void HideUI() override {
    if (IsVisible())
      for (const HallShop& shop : kShops) SendToServerCloseLiveShop(shop.shop);
    Screen::HideUI();
  }
  void ReloadDatas() override {
    mMoney->SetAllCurrency({WARSHIP::ECurrencyType_Diamond, WARSHIP::ECurrencyType_Gold});
    List<const HallShop*> open;
    for (const HallShop& shop : kShops)
      if (IsOpen(shop)) open.push_back(&shop);
    mCards.Fill(open.size(), [&](Card& card, int i) { card.Show(*open[i]); });
  }

 private:
  struct Line : GUIGridCell {
    Child<Label> mName{this, "NameLabel"}, mCount{this, "CountLabel"}, mPrice{this, "CurrencyLabel"};
    Child<Sprite> mCurrency{this, "CurrencyIcon"};
    Node mCountNode{this, "CountNode"}, mPriceNode{this, "CurrencyNode"};
  };
  struct Card : GUIGridCell {
    void Show(const HallShop& shop);
    void OnClick() { OpenByName(mShop->screen); }
    const HallShop* mShop = nullptr;
    Child<Sprite> mPoster{this, "Avator"};
    Child<Label> mTitle{this, "TitleLabel"}, mNothing{this, "ShowInfoLabel"};
    Node mNothingNode{this, "ShowInfo"};
    GUIGrid<Line> mLines{this, "PropertyGrid", "Line"};
    Click mClick{this, ".", &Card::OnClick};
  };
  Child<Label> mTitle{this, "Title", "ID_HeartBeatLotteryText"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  GUIGrid<Card> mCards{this, "CardGrid", "Card"};
  Click mCloseButton{this, "CloseButton", &HeartBeatMainUILogic::Close};
  WhileShown mChanges{this, &HeartBeatMainUILogic::ReloadDatas, OnLiveShopChange};
};
const TemplateOf<HeartBeatMainUILogic> kTemplate{"HeartBeatMainFrame"};

void HeartBeatMainUILogic::Card::Show(const HallShop& shop) {
  mShop = &shop;
  const auto lines = LinesOf(shop.shop);
  mPoster->spriteName = shop.poster;
  mTitle->text = Localise(shop.title), mNothing->text = Localise(shop.nothing);
  mNothingNode.SetActive(lines.empty());
  mLines.Fill(lines.size(), [&](Line& line, int i) {
    line.mName->text = lines[i].name, line.mCount->text = lines[i].count;
    line.mCountNode.SetActive(!lines[i].currency), line.mPriceNode.SetActive(lines[i].currency != 0);
    line.mPrice->text = GameUtil::SpiltMoney(std::uint32_t(lines[i].price));
    line.mCurrency->spriteName = GameUtil::GetCurrencyIcon(lines[i].currency);
  });
}
