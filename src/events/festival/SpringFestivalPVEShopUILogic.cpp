// The festival's shop: one touch buys one.
#include "core/lookups/items.h"
#include "data/global/carnival/festival_pve.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/activities/festival_pve.h"
#include "handlers/player/currencies.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "tables/StdFestivalPVEShop.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/cells/currency_bars.h"
#include "ui/cells/prices.h"
#include "ui/framework/screen.h"
#include "ui/framework/touch.h"

// The server's list says what is on sale, and the table says what it costs and how often it may be
// bought. ReloadDatas joins the two.
class SpringFestivalPVEShopUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Goods : SimpleItemBase {
    void Show(const StdFestivalPVEShop& row);
    // Buying only sends the request. The number left and the mask change once an update signal
    // brings ReloadDatas round again.
    void OnBuy() { SendServerSpringFestivalPVEShopBuy(mId, 1); }
    Child<Label> mPrice{this, "CurrencyNum"}, mLeft{this, "LimitNum"};
    Child<Texture> mMoney{this, "CurrencyType"};
    Node mSoldOut{this, "Mask"};
    Click mBuy{this, "Buy", &Goods::OnBuy};
    // The ID of the shop's row, not of the item sold; it is 0 until Show has run.
    std::uint32_t mId = 0;
  };
  Child<Label> mTitle{this, "TitleName", "ID_FestivalPve_Shop"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  GUIGrid<Goods> mGoods{this, "RewardGrid", "RewardItem"};
  Click mClose{this, "CloseButton", &SpringFestivalPVEShopUILogic::Close};
  // A change of the player's money redraws the shop too, not just a change of the goods.
  WhileShown mChanges{this, &SpringFestivalPVEShopUILogic::ReloadDatas, OnDelegateReceiveSpringFestivalPVEShopUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
};
const TemplateOf<SpringFestivalPVEShopUILogic> kTemplate{"SpringFestivalPVEShop"};

void SpringFestivalPVEShopUILogic::ShowUI(const Any& param) {
  SendServerSpringFestivalPVEShop();
  Screen::ShowUI(param);
}
void SpringFestivalPVEShopUILogic::ReloadDatas() {
  List<Row<StdFestivalPVEShop>> rows;
  List<int> money;
  // Goods without a row in the table are skipped, and the rest keep the order of the server's
  // list.
  for (const auto& goods : Datas<FestivalPve>().GetFestivalPVEShopGoods())
    if (const auto row = FindMetaData<StdFestivalPVEShop>(int(goods->ShopStdID))) {
      rows.push_back(row);
      // Each currency is listed once, however many goods cost it: 1, 2, 1 gives 1, 2.
      if (!money.Contains(row->CurrencyType1)) money.push_back(row->CurrencyType1);
    }
  mMoney->SetAllCurrency(money);
  mGoods.Fill(rows.size(), [&](Goods& cell, int i) { cell.Show(*rows[std::size_t(i)]); });
}
void SpringFestivalPVEShopUILogic::Goods::Show(const StdFestivalPVEShop& row) {
  mId = std::uint32_t(row.ID);
  StandsFor(*mRoot, mId);
  UpdateData(std::uint32_t(row.ItemID), row.ItemNum > 0 ? ToText(row.ItemNum) : "");
  const auto bought = Datas<FestivalPve>().GetFestivalPVEShopGood(mId);
  // No record of a purchase counts as 0 bought. With a limit of 5, 3 bought leave 2, and 7 bought
  // leave 0 rather than -2. LimitNum must not be negative, since std::clamp needs its lower bound
  // to be no greater than the upper.
  const int left = std::clamp(row.LimitNum - int(bought ? bought->BuyNum : 0), 0, row.LimitNum);
  mLeft->text = Localise("ID_FestivalPve_Remainder", left);
  // Mask and button follow the same number, so goods are never masked and for sale at once. A
  // limit of 0 shows as sold out.
  mSoldOut.SetActive(left == 0);
  mBuy->isEnabled = left > 0;
  ShowPrice(Cost(row.CurrencyType1, row.CurrencyNum), *mPrice, *mMoney);
}
