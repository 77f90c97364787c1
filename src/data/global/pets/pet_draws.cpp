// Chooses the ticket that pays.
#include "data/global/pets/pet_draws.h"

#include "data/global/items/storage.h"
#include "data/global/pets/pets.h"
#include "data/global/player/money.h"
#include "data/global/shops/cards.h"
#include "data/prices/draws.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonShop.h"
using namespace PROTO_POKEMON;

// Prices a draw first without a ticket, then once for each thing in storage, and keeps the ticket
// with the lowest price. Both prices travel in one PetDraw, whose Due chooses the ticket's price
// as soon as there is a ticket. The card's tenths enter each of these prices, and 10 tenths leave
// the price whole.
constexpr int kFull = 10;   // tenths

static Ref<PROTO_DIAMOND::TCard> Card() { return Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_SeniorMonth); }
static int FirstParamOf(const PROTO_DIAMOND::TCard& card, int ifNone) {
  // The caller chooses what a card without parameters means: full price for a running card, 0 for
  // a lapsed one.
  return card.AttachedParams.empty() ? ifNone : int(card.AttachedParams[0]);
}
std::optional<int> GlobalDatas::LapsedPetDrawCard() {
  const auto card = Card();
  return card && card->RemainDays == 0 ? std::optional(FirstParamOf(*card, 0)) : std::nullopt;
}

bool PetDraw::CanPay() const { return GameUtil::GetCanAffordPrice(Due(), currency); }

// The one that leaves the lowest price comes first.
static void AddTicket(PetDraw& draw, const std::function<PriceTag(int ticket)>& priceWith) {
  for (const auto& held : Datas<Storage>().mStorageItemsList) {
    const PriceTag price = priceWith(int(held->StdItemId));
    // The first ticket that fits is taken whatever it costs, since ticketPrice means nothing
    // before. Later ones must be strictly cheaper: of 80, 80 and 60, the first is taken and then
    // the third.
    if (!price.isKnown || (draw.ticket && price.money >= draw.ticketPrice)) continue;
    draw.ticket = int(held->StdItemId);
    draw.ticketCount = int(held->Count);
    draw.ticketPrice = price.money;
  }
}
std::optional<PetDraw> GlobalDatas::NextPetDraw(ELotteryWay way) {
  const auto told = Datas<Pets>().GetPokemonLotteryInfoByWay(way);
  if (!told) return std::nullopt;
  const auto card = Card();
  // The card counts only while it has days left; with a parameter of 8, a draw is priced at 8
  // tenths.
  const int cardTenths = card && card->RemainDays ? FirstParamOf(*card, kFull) : kFull;
  const auto priceWith = [&](int ticket) { return PriceOfPetDraw(way, int(told->times), cardTenths, ticket); };
  // Ticket 0 stands for none. If even this price is unknown, no ticket is tried.
  const PricedPets price = priceWith(0);
  if (!price.isKnown) return std::nullopt;
  PetDraw draw{.currency = price.currency, .fullPrice = price.full, .price = price.money, .discount = price.tenths};
  AddTicket(draw, priceWith);
  return draw;
}

std::string GlobalDatas::SurePetText() {
  enum { EachItsOwn, Shared };
  const auto shop = FindMetaData<StdPokemonShop>(1);
  const auto info = [](ELotteryWay way) { return Datas<Pets>().GetPokemonLotteryInfoByWay(way); };
  const auto one = info(ELotteryWay_only), ten = info(ELotteryWay_ten), all = info(ELotteryWay_all);
  // With a shared count one number is enough; with separate counts both ways must be known, or the
  // text stays empty.
  if (shop && shop->countway == Shared && all) return Localise("ID_PetShopMustHaveDesc1", all->times_must_hit);
  if (shop && shop->countway == EachItsOwn && one && ten)
    return Localise("ID_PetShopMustHaveDesc2", one->times_must_hit, ten->times_must_hit);
  return "";
}
