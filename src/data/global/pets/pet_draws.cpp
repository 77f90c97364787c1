// Works the price of a draw out.
#include "data/global/pets/pet_draws.h"

#include "data/global/items/storage.h"
#include "data/global/pets/pets.h"
#include "data/global/shops/cards.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPokemonCost.h"
#include "tables/StdPokemonShop.h"
#include "tables/StdPokemonWay.h"
using namespace PROTO_POKEMON;

constexpr int kFull = 10;   // tenths

static Ref<PROTO_DIAMOND::TCard> Card() { return Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_SeniorMonth); }
static int FirstParamOf(const PROTO_DIAMOND::TCard& card, int ifNone) {
  return card.AttachedParams.empty() ? ifNone : int(card.AttachedParams[0]);
}
std::optional<int> GlobalDatas::LapsedPetDrawCard() {
  const auto card = Card();
  return card && card->RemainDays == 0 ? std::optional(FirstParamOf(*card, 0)) : std::nullopt;
}

static int DiscountOf(ELotteryWay way) {
  const auto row = FindMetaData<StdPokemonWay>(int(way));
  if (!row) return kFull;
  if (way == ELotteryWay_only) return row->discount > 0 ? row->discount : kFull;   // above it: dearer
  const auto card = Card();
  const int byCard = card && card->RemainDays ? FirstParamOf(*card, kFull) : kFull;
  return row->discount > 0 ? std::min(row->discount, byCard) : byCard;
}

// The one that leaves the lowest price comes first.
static void AddTicket(PetDraw& draw, ELotteryWay way, int fullPrice) {
  constexpr int kTicket = 42;   // item_type
  int least = 0;
  for (const auto& held : Datas<Storage>().mStorageItemsList) {
    const auto item = FindMetaData<StdItem_Stuff>(int(held->StdItemId));
    if (!item || item->item_type != kTicket) continue;
    if (item->item_to_xxx_param1 != way && item->item_to_xxx_param1 != ELotteryWay_all) continue;
    if (draw.ticket && item->item_to_xxx_param2 >= least) continue;
    least = item->item_to_xxx_param2;
    draw.ticket = item->id;
    draw.ticketCount = int(held->Count);
    draw.ticketPrice = draw.discount * least * fullPrice / 100;
  }
}
std::optional<PetDraw> GlobalDatas::NextPetDraw(ELotteryWay way) {
  const auto told = Datas<Pets>().GetPokemonLotteryInfoByWay(way);
  const auto costs = SortedBy(&StdPokemonCost::daytime, RowsWhere(&StdPokemonCost::costtype, int(way)));
  if (!told || costs.empty()) return std::nullopt;
  const auto& cost = costs[std::min<std::size_t>(told->times, costs.size() - 1)];
  PetDraw draw{.currency = cost->currencytype1, .fullPrice = cost->currencynum1, .discount = DiscountOf(way)};
  draw.price = draw.discount * cost->currencynum1 / kFull;
  if (cost->currencynum1 > 0 && cost->iscanuseticket > 0) AddTicket(draw, way, cost->currencynum1);
  return draw;
}

std::string GlobalDatas::SurePetText() {
  enum { EachItsOwn, Shared };
  const auto shop = FindMetaData<StdPokemonShop>(1);
  const auto info = [](ELotteryWay way) { return Datas<Pets>().GetPokemonLotteryInfoByWay(way); };
  const auto one = info(ELotteryWay_only), ten = info(ELotteryWay_ten), all = info(ELotteryWay_all);
  if (shop && shop->countway == Shared && all) return Localise("ID_PetShopMustHaveDesc1", all->times_must_hit);
  if (shop && shop->countway == EachItsOwn && one && ten)
    return Localise("ID_PetShopMustHaveDesc2", one->times_must_hit, ten->times_must_hit);
  return "";
}
