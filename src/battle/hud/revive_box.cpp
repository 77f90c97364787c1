// Which returns a kind of battle sells is the server's offer; here stands how each kind tells of it.
#include "battle/hud/revive_box.h"

#include <cmath>

#include "battle/control/controller_manager.h"
#include "battle/handlers/combat.h"
#include "battle/handlers/session.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/player_names.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/prices/boss_returns.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "tables/StdClanWarsArea.h"
#include "tables/StdItem_Stuff.h"
using namespace WARSHIP;

// Used twice: after a change of price and after an accepted touch.
constexpr double kQuiet = 0.7;                  // seconds
constexpr float kMiddle = 12, kOverLine = 38;   // where the seconds stand: without and with a line below

static bool IsClanWar() {   // each return costs one of the clan's supports
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle && battle->BattleManagerBattleType == PROTO_BATTLE_MANAGER::EMatch_Type_ClanWars;
}
static bool IsMoba() { return IsOneOf(BattleMode(), {emBattleType_Moba, emBattleType_MobaPVE}); }

static bool IsWaiting() {
  const auto ship = PlayerShipController::GetMainPlayerController();
  // A negative HeroReliveCD means that no wait is running; the buttons below set it to -1
  // themselves.
  if (Battle().Relive.HeroReliveCD < 0 || !ship || !ship->IsDie()) return false;
  return !IsMoba() ||
         PlayerShipController::GetActivePlayerController().Get() == ship.Get();   // he looks at nobody else
}

// The order matters: the texts get their defaults first, the chosen offers may overwrite them, and
// ShowWait fills only what is still empty. Exactly one source of offers is asked each time, and a
// player who is not waiting gets only those for his helpers.
void ReviveBox::Update() {
  const bool isWaiting = IsWaiting();
  // Forgetting the prices makes any priced offer below count as new, so the quiet time starts
  // again.
  if (isWaiting != mReliveObj.IsActive()) mPrices = "";   // its buttons stand elsewhere
  mReliveObj.SetActive(isWaiting);
  mReliveLabel->text = Localise("ID_Battle_ReliveTime");
  mReliveRemainTimes->text = "";
  const List<Offer> offers = !isWaiting                               ? OffersOfHelpers()
                             : IsClanWar()                            ? OffersOfClanWar()
                             : IsMoba()                               ? OffersOfMoba()
                             : BattleMode() == emBattleType_WorldBoss ? OffersOfWorldBoss()
                                                                      : UsualOffers();
  // A fingerprint of all that costs something: 50 of currency 1 without an item reads "50 of 1/0,
  // ". If it becomes 60, the text differs and priced buttons rest for kQuiet. Free offers leave no
  // trace in it and cause no rest.
  std::string prices;
  for (const Offer& offer : offers)
    if (offer.price > 0) prices += Format("{0} of {1}/{2}, ", offer.price, offer.currency, offer.item);
  if (!prices.empty() && prices != mPrices) mQuietUntil = gClock.seconds + kQuiet;
  mPrices = prices;
  const auto show = [&](OfferButton& button, int i) { button.Show(offers[i]); };
  // One grid is filled and the other emptied, so old buttons do not remain after a change of
  // state.
  mOffers.Fill(isWaiting ? offers.size() : 0, show);
  mHelpers.Fill(isWaiting ? 0 : offers.size(), show);
  if (isWaiting) ShowWait(offers);
}
void ReviveBox::ShowWait(const List<Offer>& offers) {
  // Half a second is added to round to the nearest: 4.6 becomes 5.1 and shows as 5, 4.4 becomes
  // 4.9 and shows as 4.
  mTime->text = Format("{0}", WholePart(Battle().Relive.HeroReliveCD + 0.5f));
  // Who sank the player is told only if the kind of battle had nothing to say on this line.
  if (mReliveRemainTimes->text.empty()) mReliveRemainTimes->text = Datas<BattleState>().SunkBy;
  mLeaveButton.SetActive(IsClanWar() && offers.empty());
  mTime.Object().position.y = mReliveRemainTimes->text.empty() ? kMiddle : kOverLine;
}

// Offers

List<ReviveBox::Offer> ReviveBox::UsualOffers() {
  const ReliveOffer& relive = Battle().Relive;
  // A negative HeroControlReliveCD gives the return without any count; otherwise one of the two
  // counts must be above zero.
  const bool isFree = relive.HeroControlReliveCD < 0;
  const std::string free =
      relive.FreeRebornCount > 0 ? Localise("ID_NewPlayerReliveTimes", relive.FreeRebornCount) : "";
  const std::string vip = relive.VIPReliveTimes > 0 ? Localise("ID_VIPReliveTimes", relive.VIPReliveTimes) : "";
  // The slash stands only between two texts: with 2 free returns and no VIP ones, the first text
  // stands alone.
  if (!isFree) mReliveRemainTimes->text = free + (free.empty() || vip.empty() ? "" : "/") + vip;
  if (!isFree && free.empty() && vip.empty()) return {};
  return {{Localise("ID_Battle_ReliveFree"), &ReviveBox::OnClickReliveNow}};
}

static int BuyableReturns() {   // in this area of the clans' war
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const auto area = battle ? FindMetaData<StdClanWarsArea>(int(battle->battle_index)) : Row<StdClanWarsArea>();
  return area ? area->CanBuyNum : 0;
}
// Supports are used first, and only at 0 can a return be bought. With a TotalCount of 5 and a
// BuyCount of 3, the line ends in 2/5.
List<ReviveBox::Offer> ReviveBox::OffersOfClanWar() {
  const ReliveOffer& relive = Battle().Relive;
  mReliveLabel->text = Localise("ID_ReliveNowUseSupport");
  mReliveRemainTimes->text = Localise("ID_CurrentSupport") + std::to_string(std::abs(relive.SupportTimes));
  if (relive.SupportTimes != 0) return {{Localise("ID_Battle_ReliveBtn"), &ReviveBox::OnClickBattleReliveNow}};
  // Cast before subtracting, so a BuyCount above TotalCount gives a negative rest and ends in no
  // offer.
  const int left = int(relive.TotalCount) - int(relive.BuyCount);
  if (BuyableReturns() < 1 || left <= 0) {
    mReliveLabel->text = Localise("ID_SupportLessToLeave");
    return {};
  }
  mReliveRemainTimes->text += Format("\n{0}{1}/{2}", Localise("ID_BattleBuyReliveTimesTimes"), left, relive.TotalCount);
  // Without CanBuy the offer still stands, its price in red, and OnClickBattleReliveNow answers
  // the touch with a message.
  return {{.caption = Localise("ID_Battle_ReliveBtn"),
           .accept = &ReviveBox::OnClickBattleReliveNow,
           .price = int(relive.Price),
           .currency = int(relive.PriceType),
           .isAffordable = relive.CanBuy}};
}

List<ReviveBox::Offer> ReviveBox::OffersOfMoba() {
  const ReliveOffer& relive = Battle().Relive;
  if (BattleMode() == emBattleType_MobaPVE)
    mReliveRemainTimes->text =
        Localise("ID_PVEMoba_DieInfo", GameUtil::GetVipName(Datas<Player>().PlayerVIPLevel), relive.CanBuyCount);
  // Unlike in the clans' war, the button is missing altogether when CanBuy is false; the line of
  // text above it stays.
  if (!relive.CanBuy) return {};
  return {{.caption = Localise("ID_Battle_ReliveBtn"),
           .accept = &ReviveBox::OnClickReliveNow,
           .price = int(relive.Price),
           .currency = int(relive.PriceType)}};
}

// Against a world boss

static HeldItems HeldIn(const PROTO_ARENA_LOGIC::TSM_RELIVE_INFO_WORLDBOSS& told) {
  // The function keeps a reference to told, so it must not outlive that message; the callers here
  // hold the message while they ask for prices. An item not listed counts as 0.
  return [&told](int item) {
    const auto stack = std::ranges::find_if(told.have_item, [=](auto& one) { return int(one->Item_id) == item; });
    return stack == told.have_item.end() ? 0 : int((*stack)->Item_count);
  };
}
static BossReturns HelpersIn(const PROTO_ARENA_LOGIC::TSM_RELIVE_INFO_WORLDBOSS& told) {
  return {int(told.buy_aicount), int(told.die_aicount), int(told.residue_aicount)};
}
ReviveBox::Offer ReviveBox::OfferAt(const ReturnPrice& price, const char* caption, void (ReviveBox::*accept)()) {
  return {.caption = Localise(caption),
          .accept = accept,
          .price = price.item ? price.items : price.money,
          .currency = price.currency,
          .item = price.item};
}

// The ships that fight for the player come back as well; with them his own return has its price.
List<ReviveBox::Offer> ReviveBox::OffersOfWorldBoss() {
  const auto told = Battle().Relive.WorldBoss;
  if (!told) return {};
  mReliveRemainTimes->text = Localise("ID_WorldBoss_DieInfo");
  List<Offer> offers;
  const BossReturns ownShip{int(told->buy_count), told->player_die, int(told->residue_count)};
  const ReturnPrice helpers = PriceOfHelpers(HelpersIn(*told), HeldIn(*told)),
                    own = PriceOfOwnShip(ownShip, HelpersIn(*told), HeldIn(*told));
  // The 1 is the player's own ship, which is sunk while this is asked. In a team of four with
  // three helpers sunk, 3 + 1 == 4, so his own return is withheld and only the helpers' can be
  // offered.
  const bool isLast = told->die_aicount + 1 == Battle().GetTeamControllers().size();   // nobody is left to fight
  if (own.isSold && !isLast) offers.push_back(OfferAt(own, "ID_Battle_ReliveBtn", &ReviveBox::OnClickWorldBossButton));
  if (helpers.isSold) offers.push_back(OfferAt(helpers, "ID_GuildBossMyAiName", &ReviveBox::OnClickAIiReliveButton));
  return offers;
}
// For a player who fights on: offered only if a ship of the team other than his own is sunk.
List<ReviveBox::Offer> ReviveBox::OffersOfHelpers() const {
  const auto told = Battle().Relive.WorldBoss;
  if (BattleMode() != emBattleType_WorldBoss || !told) return {};
  const bool isAnySunk = std::ranges::any_of(Battle().GetTeamControllers(),
                                             [](auto& ship) { return ship && !ship->IsMainActor() && ship->IsDie(); });
  const ReturnPrice price = PriceOfHelpers(HelpersIn(*told), HeldIn(*told));
  if (!isAnySunk || !price.isSold) return {};
  return {OfferAt(price, "ID_Battle_ReliveHelpers", &ReviveBox::OnClickAIiReliveButton)};
}

// Buttons

void ReviveBox::OfferButton::Show(const Offer& offer) {
  mAccept = offer.accept;
  const bool isPriced = mIsPriced = offer.price > 0;
  mFree->text = isPriced ? "" : offer.caption;
  mCaption->text = isPriced ? offer.caption : "";
  mMoneyIcon.SetActive(isPriced && !offer.item);
  mItemIcon.SetActive(isPriced && offer.item);
  mPrice->text = isPriced ? Format("{0}", offer.price) : "";
  mPrice->color = offer.isAffordable ? Colour4{0.03f, 0.07f, 0.11f, 1} : Colour4{0.8f, 0, 0, 1};
  if (offer.item)
    mItemIcon->path = GameUtil::GetItemTexture2DPath(FindMetaData<StdItem_Stuff>(offer.item));
  else if (isPriced)
    mMoneyIcon->spriteName = GameUtil::GetCurrencyIcon(offer.currency);
}
// The quiet time belongs to the whole box and holds back priced buttons only. It is set before the
// offer is accepted, so a quick second touch does not pay again, not even on the other priced
// button.
void ReviveBox::OfferButton::OnClick() {
  auto& box = Owner<ReviveBox>();
  if (mIsPriced && gClock.seconds < box.mQuietUntil) return;
  box.mQuietUntil = gClock.seconds + kQuiet;
  if (mAccept) (box.*mAccept)();
}

void ReviveBox::OnClickReliveNow() {
  OnSendToServerRelivePlayerNow(0);
  // Ends the wait here at once, without an answer from the server: the next Update finds IsWaiting
  // false and hides the box.
  Battle().Relive.HeroReliveCD = -1;
}
void ReviveBox::OnClickBattleReliveNow() {
  const ReliveOffer& relive = Battle().Relive;
  // Supports pay for the return by themselves, so CanBuy matters only when there are none.
  if (relive.SupportTimes == 0 && !relive.CanBuy) return ShowMessageError("ID_GoldLess");
  OnClickReliveNow();
}
void ReviveBox::OnClickBattleLeaveButton() {
  SendToServerQuiteArena();
  Battle().Relive.HeroReliveCD = -1;
}
void ReviveBox::OnClickWorldBossButton() {
  OnSendToServerReliveWorldBoss(kOwnShip);
  Battle().Relive.HeroReliveCD = -1;
  // With the message dropped, no offers for helpers are made from its old counts until WorldBoss
  // is set again.
  Battle().Relive.WorldBoss = nullptr;
}
// The countdown and the message stay untouched, since the player's own wait, if there is one, goes
// on.
void ReviveBox::OnClickAIiReliveButton() { OnSendToServerReliveWorldBoss(kHelpers); }
