// The supply office: its tabs, the page that is open, and what a draw has brought.
#pragma once
#include "handlers/activities/lottery_core.h"
#include "handlers/shops/shops.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

class ShopRewardUILogic;
class SupplyPage;
struct ShopDraw;
struct StdLotteryCore;
struct StdLotteryShop;

class MilitarySuppliesRaffleAssembleUILogic : public Screen {
 public:
  ~MilitarySuppliesRaffleAssembleUILogic() override;
  void OnOpen(const Any& param) override;   // a tab's id, of StdLotteryShop; none: the one that was open
  void ShowUI(const Any& param) override;
  void OnPushedAgain(const Any& param) override { ShowUI(param); }   // a page's way to another tab
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override;
  void OnClickLotteryTypeMember(int page);   // of the tab that is open
  int OneType() const { return mTab; }
  void ShowMoney(const List<int>& taken);   // by the open page's draws: currencies and items

  // Asks for draws, once until the server has answered. He is asked first when two things pay for them, and led to more
  // when he has too little.
  void Draw(const StdLotteryCore& lottery, PROTO_LOTTERY_CORE::ELotteryWay way);
  void Draw(const ShopDraw& draw);

 private:
  struct SupplyTab : TagItem {
    void Show(const StdLotteryShop& tab);
    void Selected(bool isChosen) override { mChosen.SetActive(isChosen); }
    Child<Label> mName{this, "Label"};
    Child<Sprite> mIcon{this, "Icon"};
    Node mChosen{this, "Background"}, mNew{this, "New"}, mRedPoint{this, "RedPoint"};
  };
  void OnTab(int index);
  void Send(int lottery, PROTO_LOTTERY_CORE::ELotteryWay way);
  void OnDrawn(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY& result);
  void OnGoods(const PROTO_SHOP::TSM_SHOP_LOTTERY& result);
  void ShowPage();
  static void HoldBackNews(bool isHeld);   // new ships come when the cards have turned

  int mTab = 0, mPage = 0;      // of StdLotteryShop, StdLotteryShopPage
  std::pair<int, int> mShown;   // those whose page is open
  Weak<UIBase> mOpen;           // the page
  Child<Label> mTitle{this, "Title", "ID_Sundrel_Dating_junxu"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<SupplyTab> mTabs{this, "TabGrid", &MilitarySuppliesRaffleAssembleUILogic::OnTab, "TabItem"};
  Node mPages{this, "Pages"};
  std::map<int, std::unique_ptr<UIBase>> mMade;   // pages, by SupplyKind
  Page<ShopRewardUILogic> mReward{this, "Reward"};
  Click mCloseButton{this, "CloseButton", &MilitarySuppliesRaffleAssembleUILogic::OnClose};
  WhileShown mDrawn{this, &MilitarySuppliesRaffleAssembleUILogic::OnDrawn,
                    TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY>()};
  WhileShown mNews{this, &MilitarySuppliesRaffleAssembleUILogic::ReloadDatas,
                   TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_SINGLE_INFO>(),
                   TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_INFO>()};
  WhileShown mGoods{this, &MilitarySuppliesRaffleAssembleUILogic::OnGoods, OnReceiveShopLotteryReward};
  WhileShown mShelves{this, &MilitarySuppliesRaffleAssembleUILogic::ReloadDatas, OnReceiveShopRefresh};
};
