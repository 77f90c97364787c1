// One track of a festival's pass, for money: what it is good for, all that it brings, and what would come at once.
#include "core/doors/shops.h"
#include "core/local_messages.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "events/passes/pass.h"
#include "handlers/activities/carnival.h"
#include "handlers/shops/mall.h"
#include "tables/StdInvitation.h"
#include "ui/framework/screen.h"
#include "ui/framework/touch.h"

// Sells a single track, either through goods of the web shop or outside it. OnOpen finds the row;
// ShowUI asks for the goods, and their arrival reloads the page with a price. Goods, IsPaid and
// IsSoldOutsideMall read mTrack without testing it, so ReloadDatas leaves before calling them when
// there is none. Price and button follow from these three, and OnBuy takes the way that
// IsSoldOutsideMall names. Once a track opens, the page closes itself.
class ThemeWarorderBuyUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override {   // of StdInvitation
    // An id without a row leaves mTrack empty. Opened without an id, the page keeps the track it
    // had.
    if (const int* track = param.TryGet<int>()) mTrack = FindMetaData<StdInvitation>(*track);
  }
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    // The page is already up when this is sent. Until the goods are known, a track that has goods
    // ids can show the unknown price and a disabled button.
    WebShopRequest::RequestGoodsOf(WebShopGift_CarnivalTask);
  }
  void ReloadDatas() override;

 private:
  int Goods() const;   // of the mall; 0: it sells none
  bool IsPaid() const;
  bool IsSoldOutsideMall() const;
  void OnBuy();
  static void ShowItems(GUIGrid<PrizeCell>& cells, const List<CarnivalBigSignData>& items);

  Row<StdInvitation> mTrack;
  Child<Label> mTitle{this, "TitleName", "ID_ThemeWarorder_UnLockTitle"},
      mDesc{this, "TitleDesc", "ID_ThemeWarorder_UnLockTip1"},
      mDesc2{this, "TitleDesc2", "ID_ThemeWarorder_UnLockTip2"},
      mDesc3{this, "TitleDesc3", "ID_ThemeWarorder_UnLockTip3"};
  Child<Label> mName{this, "TrackName"}, mDiscount{this, "Discount/DiscountLabel"}, mTime{this, "TimeLablel2"};
  Node mDiscountTag{this, "Discount"};
  GUIGrid<PassExtra> mAdvantages{this, "Advantages", "RewardItem"};
  GUIGrid<PrizeCell> mNow{this, "NowRewards", "RewardItem"}, mAll{this, "AllRewards", "RewardItem"};
  Click mBuy{this, "BuyBtn", &ThemeWarorderBuyUILogic::OnBuy};
  Click mCloseButton{this, "Close", &ThemeWarorderBuyUILogic::Close};
  WhileShown mChanges{this, &ThemeWarorderBuyUILogic::ReloadDatas, OnDelegateCarnivalInvationInfoUpdate,
                      OnDelegateCarnivalInvationInfo, WebShopRequest::OnDelegateWebShopGoodsInfo};
  WhileShown mTrackNews{this, &ThemeWarorderBuyUILogic::Close, MsgType_Logic, MsgCmd_Carnival_UnLockShow};
};
const TemplateOf<ThemeWarorderBuyUILogic> kTemplate{"ThemeWarorderBuyFrame"};

// Up to three ids under which the same track may be sold; 0 marks an unused one.
static List<int> GoodsOf(const StdInvitation& track) {
  return {track.BDCrecharge1, track.BDCrecharge2, track.BDCrecharge3};
}
int ThemeWarorderBuyUILogic::Goods() const {
  // The first match in column order wins. With ids 0, 51 and 52, the 0 is passed over and 51 is
  // taken even if none are left; 52 gets its turn when the count for 51 is negative.
  for (const int goods : GoodsOf(*mTrack))
    if (goods > 0 && WebShopGoodsLeft(goods) >= 0) return goods;   // one that is sold out says so
  return 0;
}
// The mall may know it before the track opens.
bool ThemeWarorderBuyUILogic::IsPaid() const {
  // One purchase among the three goods is enough. Goods that the shop doesn't know count as not
  // bought. This keeps the button from selling the track twice between the payment and the
  // opening.
  return !IsTrackLocked(*mTrack) || AnyOf(GoodsOf(*mTrack), [](int id) {
    const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(id);
    return goods && goods->cycleBuyCount > 0;
  });
}
void ThemeWarorderBuyUILogic::ShowItems(GUIGrid<PrizeCell>& cells, const List<CarnivalBigSignData>& items) {
  cells.Fill(items.size(), [&](PrizeCell& cell, int i) {
    cell.UpdateData(std::uint32_t(items[i].itemid), GameUtil::SpiltMoney(std::uint32_t(items[i].itemNum)));
  });
}
void ThemeWarorderBuyUILogic::ReloadDatas() {
  if (!mTrack) return;
  const int group = mTrack->invitationGroupID;
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(group));
  // Without a record the level is 1, and it is held to the highest one of the group: 60 with a
  // maximum of 50 counts as 50.
  const int level = std::min(std::max(pass ? int(pass->Level) : 1, 1), GetCarnivalInvitationMaxLevel(group));
  mName->text = mTrack->name;
  ShowExtras(mAdvantages, mTrack->Describe1, mTrack->Show1);
  ShowItems(mAll, GetStdInvitationAwardsAndBigSing(mTrack->awardGroup, 0, true));
  // The level reached bounds this list, while the one above covers the whole track.
  ShowItems(mNow, GetStdInvitationAwardsAndBigSingLevel(mTrack->awardGroup, 0, 0, level, true));
  mDiscountTag.SetActive(!mTrack->Discount1.empty());
  mDiscount->text = Localise(mTrack->Discount1);
  mTime->text = Localise("ID_ThemeWarorder_TimeDesc", DatesOfPass(group, "yyyy.MM.dd"));
  const bool isPaid = IsPaid();
  const bool isOutsideMall = IsSoldOutsideMall();
  mBuy->isEnabled = !isPaid && (Goods() > 0 || isOutsideMall);
  // The order matters: a paid track shows that and no price, and the goods are dereferenced only
  // after Goods() has found some.
  const std::string price = isPaid          ? Localise("ID_PeaksCombat_HasBuy")
                            : isOutsideMall ? PriceOfTrack(*mTrack, IsSoldForCurrency(*mTrack))
                            : Goods()       ? MallPriceText(*Datas<WebShop>().GetWebShopGoodsUnit(Goods()))
                                            : Localise("ID_SmallGameUnKnowDesc");
  mBuy.SetText(price);
  StandsFor(mBuy.Object(), price);
}
bool ThemeWarorderBuyUILogic::IsSoldOutsideMall() const {
  // Judged by the ids alone, not by what the shop knows. A track with goods that haven't arrived
  // yet is therefore not offered the other way.
  const bool isGoods = AnyOf(GoodsOf(*mTrack), [](int id) { return id > 0; });
  return !isGoods && (mTrack->recharge > 0 || IsSoldForCurrency(*mTrack));
}
void ThemeWarorderBuyUILogic::OnBuy() {
  if (!MayUnlock(*mTrack)) return;
  // The button is enabled for such a track only if Goods() has found something to sell.
  if (!IsSoldOutsideMall()) return BuyWebShopGoods(Goods(), 1);
  // A false from BuyTrack leads on to the recharge page; this page isn't closed here.
  if (!BuyTrack(*mTrack, IsSoldForCurrency(*mTrack))) OpenByName("RechargeUILogic");
}
