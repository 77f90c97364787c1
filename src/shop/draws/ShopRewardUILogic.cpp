// The show is one routine, which ends with the screen.
#include "shop/draws/ShopRewardUILogic.h"

#include "core/doors/lobby.h"
#include "core/doors/waiting.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "core/stages/where.h"
#include "data/global/player/money.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/shops.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "shop/draws/ShopSpecialGoodsUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"
#include "ui/cells/prices.h"
#include "ui/common/rewards.h"
#include "ui/framework/touch.h"
using namespace PROTO_SHOP;

// Buys a draw and plays its prizes as a timed show. Draw checks the price and sends the request;
// ShowResult takes the answer, fills the cards face down and starts Reveal, the routine that
// brings them in and turns them. While mReveal runs, neither a new draw nor closing is accepted.
// News of ships is held by two flags in Warships from the request until the screen hides, and
// every way out has to clear them, or the news stays held.
const TemplateOf<ShopRewardUILogic> kTemplate{"ShopFrameSub/Reward"};
const TemplateOf<ShopSpecialGoodsUILogic> kSpecialTemplate{"SpecialGoodsFrame"};

ShopRewardUILogic::ShopRewardUILogic() = default;
ShopRewardUILogic::~ShopRewardUILogic() {   // a battle ends all screens without hiding them
  Warships& ships = Datas<Warships>();
  // Cleared by hand and not through HoldBackNews, which would also open the held conversions while
  // the screens are being torn down.
  ships.GetWarShipControl = ships.WarShipToItemControl = false;
  // The list is captured by copy because this object may be gone when the callback runs.
  if (IsRevealing() && IsInBattle()) WhenAshore([drawn = mDrawn] { OpenByName("CommonGetGoodsUILogic", drawn); });
}

// Asking

void ShopRewardUILogic::Draw(const ShopDraw& draw) {
  constexpr int kDrawn = 8;   // of StdUiSound
  if (IsRevealing() || !draw.Goods()) return;
  const Quote quote = draw.QuoteNow();
  const int held = GameUtil::GetCurrencyNum(quote.currency);
  // Only diamonds are checked here: at a price of 300 with 120 held, OfferDiamonds gets 180 and
  // nothing is sent.
  if (quote.currency == WARSHIP::ECurrencyType_Diamond && std::int64_t(quote.price) > held)
    return OfferDiamonds(int(quote.price) - held);
  mDraw = draw;
  AwaitCards();
  UISoundPlayer::PlayUISound(kDrawn);
  SendToServerShopBuy(quote.Request());
}
Routine ShopRewardUILogic::AwaitCards() {
  HoldBackNews(true);
  co_await Until([] { return !IsPaying(); });
  // With no screen up once paying has ended, nothing else would release the news; if it is
  // visible, HideUI does so later.
  if (!IsVisible()) HoldBackNews(false);
}
void ShopRewardUILogic::HoldBackNews(bool isHeld) {   // of ships: the cards come first
  Warships& ships = Datas<Warships>();
  ships.GetWarShipControl = ships.WarShipToItemControl = isHeld;
  if (isHeld) return;
  // The list is emptied before the first is shown, so each conversion is told once even if showing
  // it leads back here.
  for (const auto& conversion : std::exchange(ships.WarShipToItems, {})) ShowChangeGood(*conversion);
}
void ShopRewardUILogic::OnClickDoneButton() { Owner<Screen>().OnClose(); }   // it shows its page again

void ShopRewardUILogic::ReloadDatas() {
  if (mDraw.Goods()) ShowAgain();
}
void ShopRewardUILogic::ShowAgain() {
  const Quote quote = mDraw.QuoteNow();
  const std::uint32_t tenths = mDraw.Goods()->Discount;
  ShowReducedPrice(quote, *mPrice, *mMoneyIcon);
  StandsFor(mAgainButton.Object(), quote.price ? mPrice->text + mMoneyIcon->spriteName : kFreeNow);
  mRebate.SetActive(tenths < 10 && quote.price != 0);
  mRebateNumber->text = DiscountText("ID_Shop_Rebate", tenths);
  mVouchers.SetActive(bool(quote.voucher));
  mVoucherNumber->text = ToText(quote.vouchersHeld);
  mAgainButton->isEnabled = mDoneButton->isEnabled = !IsRevealing();
}

// The show

void ShopRewardUILogic::ShowResult(const TSM_SHOP_LOTTERY& result) {
  static constexpr const char* kCaptions[] = {"ID_Shop_BuyOneText", "ID_Shop_BuyTenText", "ID_Shop_BuyTarget"};
  mDrawn = TSM_SHOP_SHOW_ITEM{.lottery = result.lottery};
  // An earlier show must stop before its cards are filled with new prizes, since it holds
  // references to them.
  if (mReveal) mReveal->Stop();
  mReveal.reset();
  ShowUI();
  mShareButton.SetActive(SNSShareUILogic::GetShareSDKOpen());
  mBuyNumberLabel->text = Localise(kCaptions[std::clamp<int>(mDraw.GetKind(), 0, 2)]);
  List<Ref<TLottery>> drawn, certain;
  // Prizes with item_type 0 are listed as certain and get no card; only the others are shuffled
  // and turned.
  for (const auto& prize : result.lottery) (prize->item_type == 0 ? certain : drawn).push_back(prize);
  GameUtil::Shuffle(drawn);
  ShowCertain(certain);
  mRewardItems.Fill(drawn.size(), [&](RewardItem& card, int i) { card.UpdateData(*drawn[i]); });
  mRewardItems->position = drawn.size() > 2 ? glm::vec3(-400, 96, 0) : glm::vec3(0, 25, 0);
  // Picks an index into mShine: 2 for a Target draw, else 0 for gold and 1 for other currencies.
  const int shine = mDraw.GetKind() == ShopDraw::Target ? 2 : !IsForCoins();
  for (int i = 0; i < int(std::size(mShine)); ++i) mShine[i].SetActive(i == shine);
  mReveal = Reveal();
  // Comes after mReveal is set, so that ShowAgain sees a running show and disables the buttons.
  ReloadDatas();
}

bool ShopRewardUILogic::IsForCoins() const {
  const auto goods = mDraw.Goods();
  return goods && goods->CurrencyType == WARSHIP::ECurrencyType_Gold && mDraw.GetKind() != ShopDraw::Target;
}

void ShopRewardUILogic::ShowCertain(const List<Ref<TLottery>>& prizes) {
  std::string words;
  mMustGetRewards.Fill(prizes.size(),
                       [&](MustGetReward& cell, int i) { words += (i ? ", " : "") + cell.Init(*prizes[i]); });
  const auto goods = GetMetaData<StdItem_Stuff>(int(mDraw.goods));
  mMustItemDesc->text = goods && !prizes.empty() ? Replace(ToText(goods->must_item_desc), "itemname", words) : "";
}

static Pause At(double moment) {   // many short waits would add up their frames
  // The millisecond of slack lets a frame that lands a hair short of the moment count.
  return Until([=] { return gClock.seconds >= moment - 0.001; });
}
// Moments for flying in are counted from begin, so ten cards start at 0.3 to 3.0 seconds. Then
// comes 0.5, and 0.2 for each turn: ten ordinary cards take about 5.5 seconds, and a great one
// adds 0.3 and up to 2.35 more.
Routine ShopRewardUILogic::Reveal() {
  constexpr float kBetween = 0.3f, kBeforeTurning = 0.5f, kTurn = 0.2f;   // seconds
  constexpr float kGreatPrize = 2.35f;
  const double begin = gClock.seconds;
  for (int i = 0; i < mRewardItems.Size(); ++i) {
    co_await At(begin + kBetween * float(i + 1));
    mRewardItems[i].PlayItemEffect();
  }
  co_await Seconds(kBeforeTurning);
  for (int i = 0; i < mRewardItems.Size(); ++i) {
    RewardItem& card = mRewardItems[i];
    card.PlayParticleEffect();
    co_await Seconds(kTurn);
    card.Uncover();
    if (!card.IsGreat()) continue;
    co_await Seconds(kBeforeTurning - kTurn);
    mSpecial->ShowUI(SpecialGoodsItemData{std::uint32_t(card.Item()->id), card.mAmount});
    const double until = gClock.seconds + kGreatPrize;
    co_await Until([this, until] { return !mSpecial->IsVisible() || gClock.seconds >= until; });   // a touch is quicker
    mSpecial->HideUI();
  }
  // Set directly, because the routine isn't over while this line runs and ShowAgain would still
  // disable them.
  mAgainButton->isEnabled = mDoneButton->isEnabled = true;
}

void ShopRewardUILogic::OnClose() {
  if (IsRevealing()) return;
  HideUI();
  // Taken out as it is read, so the ship is shown once, and only after the cards are gone.
  if (const auto ship = std::exchange(Datas<Warships>().CackAppendWarship, Row<StdWarship>()))
    ShowGetWarShip(ship, true);
}
void ShopRewardUILogic::HideUI() {
  if (mReveal) mReveal->Stop();
  mReveal.reset();
  if (mSpecial.IsMade()) mSpecial->HideUI();
  Screen::HideUI();
  HoldBackNews(false);
}

// Cards

ShopRewardUILogic::RewardItem::RewardItem()
    : ItemCell({"ItemIcon", "ItemName", "ItemLabel", "Star", "LimitTime", "LimitTimeValue"}) {
  mMarksOwn = false;   // it has just come
}

bool ShopRewardUILogic::RewardItem::IsGreat() const { return Item() && Item()->effect_type == 1; }

static int ShipTypeOf(const StdItem_Stuff& item) {   // 0: it is for none in particular
  if (item.item_type != EItemType_Weapon) return item.warship_type;
  const auto weapon = GetMetaData<StdWeapon>(item.item_to_xxx_param1);
  return weapon ? weapon->WarshipType1 : 0;
}
void ShopRewardUILogic::RewardItem::UpdateData(const TLottery& prize) {
  constexpr int kInLine = 5;
  constexpr float kPitch = 215, kSecondLine = -190;
  mAmount = prize.item_count;
  // An unknown id still gets a card, with the error text as its name and the frame of quality 1,
  // so the number of cards matches the prizes.
  const bool isKnown = ShowItem(prize.item_id, Format("x{0}", prize.item_count));
  if (!isKnown) mName->text = Localise("ID_Data_Error");
  const int shipType = isKnown ? ShipTypeOf(*Item()) : 0;
  mBackground->spriteName = GameUtil::GoodsFrame(isKnown ? Item()->item_quality : 1);
  mItemType.SetActive(shipType != 0);
  mItemType->spriteName = GameUtil::GetUIShipType(shipType, 0);
  mExpSprite.SetActive(isKnown && GameUtil::ItemIsExpMember(Item()));
  mLockCondition.SetActive(isKnown && Item()->item_type == EItemType_Condition);
  mEffectBG.SetActive(true);
  mName.SetActive(false);
  mCount.SetActive(false);
  // The flag doubles as the index: 0 is the ordinary effect, 1 the great one.
  for (const bool isGreat : {false, true}) {
    mGlow[isGreat].SetActive(isGreat == IsGreat());
    mLanding[isGreat].SetActive(false);
    mTurning[isGreat].SetActive(false);
  }
  // Five cards to a line: the card at index 7 goes to column 2, x = 430, on the second line at y =
  // -190.
  mRoot->position = {float(Index() % kInLine) * kPitch, Index() < kInLine ? 0 : kSecondLine, 0};
  SetActive(false);
}
void ShopRewardUILogic::RewardItem::PlayItemEffect() {
  constexpr int kCoinCard = 41, kCard = 42;   // of StdUiSound
  UISoundPlayer::PlayUISound(Owner<ShopRewardUILogic>().IsForCoins() ? kCoinCard : kCard);
  SetActive(true);
  // The place from UpdateData must be read before the card is moved to its starting corner.
  const glm::vec3 place = mRoot->position;
  mRoot->position = {400, -450, 0};
  TweenPosition::Begin(*mRoot, 0.25f, place);
  mLanding[IsGreat()].SetActive(true);
}
void ShopRewardUILogic::RewardItem::PlayParticleEffect() { mTurning[IsGreat()].SetActive(true); }
void ShopRewardUILogic::RewardItem::Uncover() {
  mEffectBG.SetActive(false);
  mName.SetActive(true);
  mCount.SetActive(true);
  mGlow[false].SetActive(false);   // only great prizes go on shining
}

ShopRewardUILogic::MustGetReward::MustGetReward()
    : ItemCell({"ItemIcon", "ItemName", "ItemLabel", "Star", "LimitTime?", "LimitTimeValue?"}) {
  mMarksOwn = false;
}
std::string ShopRewardUILogic::MustGetReward::Init(const TLottery& prize) {
  mEffectBG.SetActive(false);
  if (!ShowItem(prize.item_id, Format("x{0}", prize.item_count))) return "";
  mBackground->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  mExpSprite.SetActive(GameUtil::ItemIsExpMember(Item()));
  return Format("{0} x {1}", Item()->item_name, prize.item_count);
}
