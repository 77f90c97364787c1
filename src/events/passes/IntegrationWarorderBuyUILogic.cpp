// Tracks that the mall sells: one by itself, or with more besides.
#include "core/doors/shops.h"
#include "core/local_messages.h"
#include "core/scenes/effects_over.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "events/passes/pass.h"
#include "events/passes/shows.h"
#include "handlers/activities/carnival.h"
#include "handlers/shops/mall.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/WARSHIP.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationGroup.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/framework/touch.h"

namespace {
// The values also index the two pack slots of the buying screen, so Single must stay 0 and Full 1.
enum Pack { Single, Full };

// Goods the mall has no record of count as not bought.
bool IsBought(int id) {
  const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(id);
  return goods && goods->cycleBuyCount > 0;
}
// The mall may count anew each week: a track that is his isn't sold again.
bool HasSingle(const StdInvitation& track) { return IsBought(track.BDCrecharge1) || !IsTrackLocked(track); }
// BDCrecharge3 covers both packs, so it is asked first. With goods 11, 12 and 13 on a track,
// buying 13 marks Single and Full as bought, while buying 11 marks Single alone and leaves Full to
// depend on 12.
bool IsBought(const StdInvitation& track, int pack) {
  return IsBought(track.BDCrecharge3) || (pack == Single ? HasSingle(track) : IsBought(track.BDCrecharge2));
}
// Full goods cost less for who has the single ones already.
int GoodsOf(const StdInvitation& track, int pack) {
  if (pack == Single) return track.BDCrecharge1;
  // With goods 11, 12 and 13, Full means 13 at first, and 12 as soon as 11 is bought or the track
  // is unlocked. If BDCrecharge2 is 0 there is no such remainder, and 13 stays the answer.
  return track.BDCrecharge2 > 0 && HasSingle(track) ? track.BDCrecharge2 : track.BDCrecharge3;
}
// The rest of a track is announced before its single goods are bought.
bool IsSold(const StdInvitation& track, int pack) {
  // With goods 11, 12 and 0, GoodsOf gives 0 for Full until Single is owned. The second test keeps
  // the pack in the list meanwhile.
  return GoodsOf(track, pack) > 0 || (pack == Full && track.BDCrecharge2 > 0);
}
void ShowBuyButton(const Click& button, const StdInvitation& track, int pack) {
  const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(GoodsOf(track, pack));
  const bool isBought = IsBought(track, pack);
  // Both halves are needed: a pack can be listed before the mall has goods for it, and a bought
  // one may still have its goods record.
  button->isEnabled = goods && !isBought;
  // Bought is tested before the goods, so an owned pack says so even when the mall has no record
  // to take a price from.
  const std::string price = isBought ? Localise("ID_PeaksCombat_HasBuy")
                            : goods  ? MallPriceText(*goods)
                                     : Localise("ID_SmallGameUnKnowDesc");
  button.SetText(price);
  StandsFor(button.Object(), price);
}
void ShowExtrasOf(GUIGrid<PassExtra>& extras, const StdInvitation& track, int pack) {
  pack == Single ? ShowExtras(extras, track.Describe1, track.Show1) : ShowExtras(extras, track.Describe2, track.Show2);
}
// An empty discount field hides the whole tip, not just its text.
void ShowDiscount(const Node& tip, Label& text, const StdInvitation& track, int pack) {
  const std::string& discount = pack == Single ? track.Discount1 : track.Discount2;
  tip.SetActive(!discount.empty());
  text.text = Localise(discount);
}
const char* NameOf(int pack) { return pack == Single ? "ID_PeaksCombat_Pack1" : "ID_PeaksCombat_Pack2"; }
}

class IntegrationWarorderPreview : public Screen {   // all that a pack brings
 public:
  // Sets the track, the packs and the tab before ShowUI, because ReloadDatas reads all three and
  // Chosen() turns the tab into a pack.
  void ShowPack(const Row<StdInvitation>& track, int pack) {
    mTrack = track;
    mPacks = Where(List<int>{Single, Full}, [&](int one) { return IsSold(*track, one); });
    // A tab's number is a place in mPacks, not a Pack value. If Full alone is for sale, it stands
    // at place 0. A pack that isn't for sale falls back to the first tab.
    mTabs.SetCurTagIndex(mPacks.Contains(pack) ? int(std::find(mPacks.begin(), mPacks.end(), pack) - mPacks.begin())
                                               : 0);
    ShowUI();
  }
  void ReloadDatas() override {
    mTabs.Fill(mPacks.size(), [&](PeaksTaskTagItem& tab, int i) { tab.Show(Localise(NameOf(mPacks[i])), false); });
    // Chosen() would index an empty list from here on, so with nothing for sale the work ends once
    // the tabs are cleared.
    if (mPacks.empty()) return;
    mTitle->text = Localise("ID_PeaksCombat_PackBuyDesc", Localise(NameOf(Chosen())));
    const auto items = GetStdInvitationAwardsAndBigSing(mTrack->awardGroup, 0, true);
    mPrizes.Fill(items.size(), [&](PrizeCell& cell, int i) {
      cell.UpdateData(std::uint32_t(items[i].itemid), GameUtil::SpiltMoney(std::uint32_t(items[i].itemNum)));
    });
    const bool isFull = Chosen() == Full;
    mSuper.SetActive(isFull);
    mSuperTitle.SetActive(isFull);
    mNormalTitle.SetActive(isFull);
    mSuperTitle->text = Localise("ID_PeaksCombat_SuperBuyDesc", Localise(NameOf(Full)));
    mNormalTitle->text = Localise("ID_PeaksCombat_SuperNormalBuyDesc", Localise(NameOf(Single)));
    // The extras belong to Full. With Single chosen the grid isn't filled again; mSuper and both
    // titles are switched off instead.
    if (isFull) ShowExtrasOf(mExtras, *mTrack, Full);
    ShowDiscount(mTip, *mDiscount, *mTrack, Chosen());
    ShowBuyButton(mBuy, *mTrack, Chosen());
  }

 private:
  // Needs at least one entry in mPacks and a tab within it.
  int Chosen() const { return mPacks[mTabs.CurTagIndex()]; }
  void OnTab(int) { ReloadDatas(); }
  // The goods are looked up at the click, not kept from the last drawing. If Single has been
  // bought since, Full already resolves to the goods for the rest.
  void OnBuy() { BuyWebShopGoods(GoodsOf(*mTrack, Chosen()), 1); }
  Row<StdInvitation> mTrack;
  List<int> mPacks;   // that are for sale
  Child<Label> mTitle{this, "BuyTitle"}, mDiscount{this, "PackTipLabel1"};
  Node mTip{this, "PackTip1"}, mSuper{this, "Super"};
  Child<Label> mSuperTitle{this, "SuperTitleLabel"}, mNormalTitle{this, "NormalTitleLabel"};
  GUIGrid<PassExtra> mExtras{this, "SuperGrid", "Extra"};
  TagUI<PeaksTaskTagItem> mTabs{this, "Tabs", &IntegrationWarorderPreview::OnTab, "Tag"};
  GUIGrid<PrizeCell> mPrizes{this, "Grid", "RewardItem"};
  Click mBuy{this, "BuyButton", &IntegrationWarorderPreview::OnBuy};
  Click mCloseButton{this, "Close", &IntegrationWarorderPreview::Close};
};

// Shows up to two packs of one group, each in its own slot, with the preview as a part on top.
// Slots and preview share the helpers above, so price, bought state and goods agree between them.
class IntegrationWarorderBuyUILogic : public Screen {
 public:
  // Without a number in the parameter mGroup keeps the value it has, which is 0 at the start.
  void OnOpen(const Any& param) override {
    if (const int* group = param.TryGet<int>()) mGroup = *group;
  }
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    // Prices and bought marks come from the mall's goods. Their arrival runs ReloadDatas through
    // mChanges, so the screen can be drawn before the answer is there.
    WebShopRequest::RequestGoodsOf(WebShopGift_CarnivalTask);
  }
  void ReloadDatas() override;

 private:
  // Keeps its track and pack because the two click handlers get no arguments. Show must have run
  // before either is used.
  struct PackItem : GUIGridCell {
    void Show(const Row<StdInvitation>& track, int pack);
    void OnBuy() { BuyWebShopGoods(GoodsOf(*mTrack, mPack), 1); }
    // Hands over its own pack as well, so the preview opens on the matching tab.
    void OnMore() { Owner<IntegrationWarorderBuyUILogic>().mPreview->ShowPack(mTrack, mPack); }
    Row<StdInvitation> mTrack;
    int mPack = Single;
    Child<Label> mName{this, "PackTitle"}, mState{this, "PackDesc"}, mDiscount{this, "PackTipLabel"};
    Child<Texture> mBackground{this, "BgTexture"};
    Node mTip{this, "PackTip"};
    GUIGrid<PassExtra> mExtras{this, "Grid", "RewardItem"};
    Click mMore{this, "MoreReward", &PackItem::OnMore};
    Click mBuy{this, "LockBtn", &PackItem::OnBuy};
  };
  void OnBought(const PROTO_SOCIAL_GMDP_SHOP::TSCM_GMDP_SHOP_BUY_RESULT& result) {
    constexpr std::uint32_t kList = 1;   // ShowType: all that he got is shown
    // A failed purchase, or a success with another ShowType, leaves the preview open.
    if (result.IsSuccess && result.ShowType == kList) mPreview->HideUI();
  }
  void OnOpened(const Any& track) { ShowOpenTrack(*track.Get<Ref<PROTO_CARNIVAL_PARTY::TInvitation>>()); }
  int mGroup = 0;
  Child<Label> mTitle{this, "Title", "ID_PeaksCombat_BuyTip"}, mName{this, "TitleName"}, mDesc{this, "TitleDesc"},
      mDesc2{this, "TitleDesc2"};
  Slot<BestPrize> mBest{this, "Best"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  // Indexed by Pack: Single goes to PackItem1, Full to PackItem2.
  Slot<PackItem> mPacks[2]{{this, "PackItem1"}, {this, "PackItem2"}};
  Part<IntegrationWarorderPreview> mPreview{this, "IntegrationWarorderPreview"};
  Click mCloseButton{this, "btnClose", &IntegrationWarorderBuyUILogic::Close};
  WhileShown mChanges{this, &IntegrationWarorderBuyUILogic::ReloadDatas, OnDelegateCarnivalInvationInfoUpdate,
                      OnDelegateCarnivalInvationInfo, WebShopRequest::OnDelegateWebShopGoodsInfo};
  WhileShown mResults{this, &IntegrationWarorderBuyUILogic::OnBought, OnDelegateReceiveMessageWebShopBuyGoodsBack};
  WhileShown mTrackNews{this, &IntegrationWarorderBuyUILogic::OnOpened, MsgType_Logic, MsgCmd_Carnival_UnLockShow};
};
const TemplateOf<IntegrationWarorderBuyUILogic> kTemplate{"IntegrationWarorderBuyFrame"};

void IntegrationWarorderBuyUILogic::ReloadDatas() {
  // A group without a row leaves the screen as it stands.
  const auto row = GetStdInvitationGroup(mGroup);
  if (!row) return;
  mName->text = Localise(row->Names);
  mDesc->text = Localise(row->UnLockTip1);
  mDesc2->text = Localise(row->UnLockTip2);
  mMoney->SetAllCurrency({WARSHIP::ECurrencyType_SuperDiamond, WARSHIP::ECurrencyType_Diamond});
  const auto tracks = GetCarnivalInvitationsByLimitPreview(std::uint32_t(mGroup));
  for (const int pack : {Single, Full}) {
    Row<StdInvitation> sold;
    // The last track that sells the pack wins. If the first and second of three tracks sell Full,
    // the slot shows the second. Each pack is searched by itself, so the two slots may show
    // different tracks.
    for (const auto& track : tracks)
      if (IsSold(*track, pack)) sold = track;
    mPacks[pack]->SetRootActive(bool(sold));
    // Show dereferences the row, so a slot without a track is hidden and left unfilled.
    if (sold) mPacks[pack]->Show(sold, pack);
  }
  mBest->Show(tracks);
  // An open preview keeps the track and the pack list that ShowPack gave it; here only its prices,
  // prizes and bought state are drawn anew.
  if (mPreview->IsVisible()) mPreview->ReloadDatas();
}
void IntegrationWarorderBuyUILogic::PackItem::Show(const Row<StdInvitation>& track, int pack) {
  mTrack = track;
  mPack = pack;
  const bool isBought = IsBought(*track, pack);
  mName->text = Localise(NameOf(pack));
  GameUtil::ShowEffectOver(*mBackground, track->effect);
  ShowDiscount(mTip, *mDiscount, *track, pack);
  ShowExtrasOf(mExtras, *track, pack);
  // The bought mark and the buy button take turns: exactly one of them is switched on.
  mState.SetActive(isBought);
  mBuy.SetActive(!isBought);
  mState->text = Localise("ID_PeaksCombat_HasBuy");
  ShowBuyButton(mBuy, *track, pack);
}
