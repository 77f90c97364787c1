// Draws a card of the store.
#include "shop/cards/WelfareCardPage.h"

#include "core/doors/jumps.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/recharge.h"
#include "data/tables/card_reward_ids.h"
#include "data/tables/item_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "handlers/shops/cards.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/WARSHIP.h"
#include "shop/welfare/WelfareHub.h"
#include "tables/StdCardReward.h"
#include "ui/cells/prizes.h"
using namespace PROTO_DIAMOND;

// Three card pages share one base, which draws the prizes and a single button for buying or
// collecting. What sets them apart is the kind given to the constructor: a card id, a flag in
// Cards and a product in Recharge. Each page then adds its own part to the base's ReloadDatas, and
// the forever card also keeps a countdown running.
const TemplateOf<WelfareForeverCard> kForever{"WelfareCardFrameSub/ForeverCard"};
const TemplateOf<WelfareNewWelfare> kNewCaptains{"WelfareCardFrameSub/NewWelfare"};
const TemplateOf<WelfareMemberCard> kMembers{"WelfareCardFrameSub/NewWelfare1"};
const WelfareTab kTabs[]{{FOREVERCARD, "ID_FuLi_TAG2", typeid(WelfareForeverCard)},
                         {NEWWELFARE, "ID_FuLi_TAG4", typeid(WelfareNewWelfare)},
                         {NEWWELFARE1, "ID_FuLi_TAG_NewWelfare1", typeid(WelfareMemberCard)}};

// The flag and the product are pointers to members, which the base applies to the current data at
// each use, so a page doesn't hold on to an old product.
WelfareForeverCard::WelfareForeverCard()
    : WelfareCardPage({ECardId_Week, &Cards::Card98RedPointFirshSignState, &Recharge::ForeverCardRechargeItem}) {}
WelfareNewWelfare::WelfareNewWelfare()
    : WelfareCardPage({ECardId_NewPlayer, &Cards::Card128RedPointFirshSignState, &Recharge::NewWelfareRechargeItem}) {}
WelfareMemberCard::WelfareMemberCard()
    : WelfareCardPage({ECardId_Member, &Cards::Card218RedPointFirshSignState, &Recharge::MemberCardRechargeItem}) {}

Ref<TCard> WelfareCardPage::Card() const { return Datas<Cards>().GetCard(mKind.id); }

static void Shine(GUIGrid<WelfareItemCell>& prizes, const TCard& card) {   // until the card is the player's
  for (int i = 0; i < prizes.Size(); ++i) prizes[i].SetParticleVisible(card.Remain == 0);
}
void WelfareCardPage::ReloadDatas() {
  // Cleared at every redraw, even when there is no card yet: showing the page is enough to end the
  // news.
  Datas<Cards>().*mKind.isNew = false;
  const auto card = Card();
  const auto product = Datas<Recharge>().*mKind.product;
  mBuyButton.SetActive(bool(card));
  mOffer.SetActive(bool(card));
  if (!card) return;
  const bool isHeld = card->Remain != 0;
  List<CostItem> atOnce = ItemsOf(card->TimelyReward);
  // Diamonds that come with the purchase are listed beside the card's own rewards while it is
  // unsold. Two rewards and a product with 300 diamonds make three prizes; once the card is held,
  // two.
  if (!isHeld && product && product->Diamond) atOnce.push_back({ItemId::SuperDiamonds, int(product->Diamond)});
  ShowPrizes(mAtOnce, atOnce);
  ShowPrizes(mDaily, ItemsOf(card->Items));
  Shine(mAtOnce, *card);
  mOffer.SetActive(!isHeld);
  // An unheld card can be bought; a held one needs CanGet, and otherwise the button is grey and
  // speaks of tomorrow.
  mBuyButton->isEnabled = !isHeld || card->CanGet;
  mBuyButton.SetText(isHeld    ? Localise(card->CanGet ? "ID_Activity_GetGoods" : "ID_Activity_TomorrowGet")
                     : product ? PriceText(*product)
                               : Localise("ID_Shop_BuyTitle"));
}

// One button with three ends: a held card collects its reward, an unheld one is paid for, and
// without a product the currency shop opens.
void WelfareCardPage::OnClickBuyButton() {
  const auto product = Datas<Recharge>().*mKind.product;
  if (Card()->Remain != 0) return OnSendToServerGetCardDiamond(mKind.id);
  product ? Pay(product) : OpenCurrencyShop(WARSHIP::ECurrencyType_SuperDiamond);
}

void WelfareNewWelfare::ReloadDatas() {
  WelfareCardPage::ReloadDatas();
  const auto row = FindMetaData<StdCardReward>(CardReward::NewCaptainsCard);
  // A missing row or a bonus of 0 leaves the label empty.
  mMedal->text = row && row->attribute > 0 ? Localise("ID_StdCardReward_MembersBonus", row->attribute) : "";
}

void WelfareMemberCard::ReloadDatas() {
  WelfareCardPage::ReloadDatas();
  const auto row = FindMetaData<StdCardReward>(CardReward::MemberCard);
  mBattles->text = row && row->premiums > 0 ? Localise("ID_StdCardReward_BattleGold", row->premiums) : "";
}

// The forever card

void WelfareForeverCard::ReloadDatas() {
  WelfareCardPage::ReloadDatas();
  const auto card = Card();
  if (!card) return mLimit.SetActive(false);
  ShowPrizes(mLimitItems, ItemsOf(card->LimitReward));
  Shine(mLimitItems, *card);
  // One text holds all the lines: "a|b|c" fills three rows.
  const List<std::string> lines = Split(Localise(ToText(card->Desc)), "|");
  mLines.Fill(lines.size(), [&](Line& line, int i) { line.mText->text = lines[i]; });
  mShip->Show(card->TimelyReward.empty() ? 0 : int(card->TimelyReward[0]->ItemId),
              {{0, "ID_ForeverCard_Reward3", "ID_ForeverCard_Reward4"},
               {1},
               {0, "ID_ForeverCard_Reward1", "ID_ForeverCard_Reward2"},
               {24}});
  ShowTimeLeft();
}
void WelfareForeverCard::ShowTimeLeft() {
  const auto card = Card();
  // Widened to a signed number before subtracting, so a limit of 1000 at time 1060 gives -60 and
  // hides the offer. A held or missing card gives 0, with the same result.
  const std::int64_t left = card && card->Remain == 0 ? std::int64_t(card->LimitTime) - CurServerTime() : 0;
  mLimit.SetActive(left > 0);
  mLimitTime->text = Format("{0} {1}", Localise("ID_Rank_SurplusTime"), GameUtil::FormatTimerString(left));
}
void WelfareForeverCard::OnUpdate() {
  // Once a second is enough for the clock, and it also takes the offer away when its time runs
  // out, without a redraw of the page.
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  ShowTimeLeft();
}
