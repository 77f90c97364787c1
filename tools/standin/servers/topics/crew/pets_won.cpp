// Pets that the captain wins or makes of tokens, and those that he lets go.
#include "data/global/records.h"
#include "data/prices/draws.h"
#include "data/tables/queries.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPokemonCollectGiftGroup.h"
#include "tables/StdPokemonComp.h"
#include "tables/StdPokemonGlobel.h"
#include "tables/StdPokemonLvlExper.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdPokemonStarlvl.h"
#include "tables/StdPokemonUpLevelItem.h"
#include "tools/standin/servers/topics/crew/pets.h"
#include "tools/standin/servers/topics/shops/cards.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/once.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::pets_won {
using namespace PROTO_POKEMON;
using namespace PROTO_ERROR;
using PROTO_POKEMON::ELotteryWay;
using PROTO_POKEMON::ELotteryWay_only;
using PROTO_POKEMON::ELotteryWay_ten;

constexpr std::uint32_t kSureWithin = 10;   // draws: a violet one, or better
// The lowest quality that the draw tells apart. Grades are counted from here.
constexpr int kBlue = 3;

// The draw

static TLotteryInfo& Way(Room& room, ELotteryWay way) {
  // An entry made here starts with a full countdown. The entries of the two ways to draw count how
  // often they were used, while the one for ELotteryWay_all holds the countdown that both ways
  // share.
  return FindOrAdd(room.Kept(SM_POKEMON_LOTTERY_INFO).lottery_list, &TLotteryInfo::lottery_way,
                   {.lottery_way = way, .times_must_hit = kSureWithin});
}
static void TellShop(Room& room) {
  // Asking for the three entries creates those that are lacking, so the shop's message has them
  // even before the first draw.
  for (const ELotteryWay way : {ELotteryWay_only, ELotteryWay_ten, ELotteryWay_all}) Way(room, way);
  room.Tell(SM_POKEMON_LOTTERY_INFO);
}
static int Quality(const StdPokemonSpe& kind) {
  const auto card = GetMetaData<StdItem_Stuff>(kind.itemid);
  // A kind whose card is not in the table counts as blue.
  return card ? card->item_quality : kBlue;
}
static std::uint32_t DrawKind(Room& room) {
  static constexpr int kChances[] = {55, 30, 12, 3};   // by quality, from blue on
  auto& sure = Way(room, ELotteryWay_all).times_must_hit;
  // The countdown falls before the draw. From 10, nine blue ones bring it to 1, and the tenth draw
  // makes it 0 and is sure.
  const bool isSure = --sure == 0;
  List<std::uint32_t> kinds;
  List<int> weights;
  for (const auto [id, kind] : GetMetaDataMap<StdPokemonSpe>()) {
    // Qualities 3, 4, 5 and 6 give grades 0 to 3. Anything lower counts as 0 and anything higher
    // as 3, which keeps the index inside kChances.
    const int grade = std::clamp(Quality(*kind) - kBlue, 0, 3);
    kinds.push_back(std::uint32_t(kind->Id));
    // The weight belongs to a kind, not to its grade as a whole. With two blue kinds and one of
    // the next grade the weights are 55, 55 and 30, so the better one comes in 30 of 140 draws. A
    // sure draw gives the blue ones 0, so the table must hold something better.
    weights.push_back(isSure && grade == 0 ? 0 : kChances[grade]);
  }
  const std::uint32_t drawn = kinds[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(gChance)];
  // A lucky draw starts the countdown anew just as a sure one does.
  if (isSure || Quality(*GetMetaData<StdPokemonSpe>(int(drawn))) > kBlue) sure = kSureWithin;
  return drawn;
}
static PriceTag PriceOf(Room& room, const TCM_POKEMON_LOTTERY& ask) {
  const auto card = MonthCard(room, PROTO_DIAMOND::ECardId_SeniorMonth);
  // Without the card, or if it has no parameters, the price is reckoned with ten tenths.
  const int cardTenths = card && !card->AttachedParams.empty() ? int(card->AttachedParams[0]) : 10;
  return PriceOfPetDraw(ask.lottery_way, int(Way(room, ask.lottery_way).times), cardTenths, int(ask.itemid));
}
static std::uint32_t WhyNoDraw(Room& room, const PriceTag& price, std::uint32_t ticket) {   // 0: he may
  // If no price is known, the error depends on whether he named a ticket.
  if (!price.isKnown) return ticket ? eError_Pokemon_ShopNotTicket : eError_Pokemon_ShopDataError;
  // A price without items needs no ticket. Otherwise this asks just whether he holds any, and
  // PayBill settles the amount.
  const bool hasTicket = price.items.empty() || HeldOf(room, ticket);
  return hasTicket ? 0 : std::uint32_t(eError_Pokemon_ShopTicketNotEnough);
}
static bool HasRoom(Room& room, std::size_t more) {
  const auto rules = GetMetaData<StdPokemonGlobel>(1);
  // The whole batch must fit. With 95 pets and a limit of 100, a draw of ten is refused, not cut
  // to five.
  if (room.Kept(SM_POKEMON_LIST).pokemon_list.size() + more <= std::size_t(rules->NumUpLimit)) return true;
  RefusePet(room, eError_Pokemon_CntMax);
  return false;
}
static Ref<TPokemonData> WinPet(Room& room, std::uint32_t kind) {
  // The gain is noted under the item that stands for the kind. Telling the client about the pet is
  // left to the caller.
  if (const auto row = GetMetaData<StdPokemonSpe>(int(kind))) NoteGain(room, std::uint32_t(row->itemid), 1);
  return FindPet(room, kind);
}
static void DrawPets(Room& room, const TCM_POKEMON_LOTTERY& ask) {
  using namespace PROTO_ITEM;
  const std::uint32_t count = ask.lottery_way == ELotteryWay_ten ? 10 : 1;
  // Room, price and ticket are checked before he pays, because nothing after the payment can
  // refuse the draw.
  if (!HasRoom(room, count)) return;
  const PriceTag price = PriceOf(room, ask);
  if (const std::uint32_t error = WhyNoDraw(room, price, ask.itemid)) return RefusePet(room, error);
  Bill bill;
  Add(bill, price);
  if (!PayBill(room, bill, RefusePet)) return;
  TSM_POKEMON_APPEND won;
  // The draws run one after another on the same countdown. As it never starts above 10, ten draws
  // hold at least one that is better than blue.
  for (std::uint32_t i = 0; i < count; ++i) won.pokemon_data.push_back(WinPet(room, DrawKind(room)));
  // The two show messages, start and end, enclose the message with the pets, so their order
  // matters.
  room.Send(SM_ITEM_SHOW, {.is_start = true, .type = EShowType_Pokemon});
  room.Send(SM_POKEMON_APPEND, won);
  room.Send(SM_ITEM_SHOW, {.is_start = false, .type = EShowType_Pokemon});
  // A draw of ten counts as one use. The count rises after PriceOf has read it, so this draw was
  // priced by the uses before it, and the shop is told the new numbers.
  ++Way(room, ask.lottery_way).times;
  TellShop(room);
}

// Of tokens

static Ref<TPokemonData> Compose(Room& room, std::uint32_t kind) {   // none: he lacks some
  const auto recipe = GetMetaData<StdPokemonComp>(int(kind));
  const auto tokens = recipe ? ItemOfKind(room, std::uint32_t(recipe->consumeID1)) : nullptr;
  // An unknown kind ends here too, and in neither case has anything been taken.
  if (!tokens || tokens->Count < std::uint32_t(recipe->num1)) return nullptr;
  Take(room, tokens, std::uint32_t(recipe->num1));
  return WinPet(room, kind);
}
static void ComposeOne(Room& room, const TCM_POKEMON_COMPOSITE& ask) {
  if (!HasRoom(room, 1)) return;
  const auto pet = Compose(room, ask.pokemon_stdid);
  pet ? room.Send(SM_POKEMON_APPEND, {.pokemon_data = {pet}}) : Refuse(room, eError_ItemStuffLack);
}
static void ComposeAll(Room& room, const TCM_POKEMON_COMPOSITE_MULT& ask) {
  // Room is asked for as many pets as he names, even if his tokens turn out to be enough for
  // fewer.
  if (!HasRoom(room, ask.pokemon_uid.size())) return;
  TSM_POKEMON_APPEND_MULT made;
  // Kinds are made in the order he gave, and one that lacks tokens is passed over without stopping
  // the rest. Tokens are taken as it goes, so a kind named twice is made twice if they last.
  for (const std::uint32_t kind : ask.pokemon_uid)   // the field is misnamed
    if (const auto pet = Compose(room, kind)) made.pokemon_data.push_back(pet);
  made.pokemon_data.empty() ? Refuse(room, eError_ItemStuffLack) : room.Send(SM_POKEMON_APPEND_MULT, made);
}

// Letting go: a part of what they ate comes back

static void ReturnFood(std::map<std::uint32_t, std::uint32_t>& gains, const TPokemonData& pet, int share) {
  const auto level = GetMetaData<StdPokemonLvlExper>(int(pet.pokemon_lv));
  // What the levels behind him cost, plus what was saved since, cut down to the share in per cent.
  // A level without a row gives nothing.
  int exp = (level ? level->TotalExper + int(pet.pokemon_exp) : 0) * share / 100;
  List<Row<StdPokemonUpLevelItem>> food = EveryRow<StdPokemonUpLevelItem>();
  // The most nourishing food comes first, so that few items make up the sum. With foods worth
  // 1000, 100 and 10, 2345 comes back as 2, 3 and 4 of them, and the last 5 are lost. The rows
  // must have an exper above 0, as it divides.
  Sort(food, [](auto& a, auto& b) { return a->exper > b->exper; });
  for (const auto& row : food)
    if (const int count = exp / row->exper) {
      gains[std::uint32_t(row->Id)] += std::uint32_t(count);
      exp %= row->exper;
    }
}
static void ReturnTreats(std::map<std::uint32_t, std::uint32_t>& gains, const TPokemonData& pet, int share) {
  const auto kind = GetMetaData<StdPokemonSpe>(int(pet.pokemon_stdid));
  const auto steps = GetMetaData<StdPokemonStarlvl>(int(pet.pokemon_stdid));
  int exp = int(pet.pokemon_starexp);
  // The prices of the stars are added up again, since GainStars took them out of the saved
  // experience. With prices of 100 and 200 and 50 saved, a pet of two stars has eaten 350. At a
  // share of 50 that is 175, or 8 items worth 20.
  for (int star = 1; star <= int(pet.pokemon_starlv); ++star)
    exp += std::max(0, NumberedColumn(steps, "needexper", star));
  // A kind whose treats are worth 0 is left out here, which also avoids dividing by 0.
  if (kind->ResolveGetItemExp > 0)
    if (const int count = exp * share / 100 / kind->ResolveGetItemExp)
      gains[std::uint32_t(kind->ResolveGetItemID)] += std::uint32_t(count);
  // This item comes back whatever the pet has eaten, and the share does not touch it.
  if (kind->decomgetitem1 > 0) gains[std::uint32_t(kind->decomgetitem1)] += std::uint32_t(kind->decomgetitemnum1);
}
static void LetGo(Room& room, const TCM_POKEMON_FREE& ask) {
  const auto rules = GetMetaData<StdPokemonGlobel>(1);
  std::map<std::uint32_t, std::uint32_t> gains;
  // The loop only checks and adds up. If one pet is locked, aboard or not there, the whole request
  // ends with nothing changed. Once keeps a pet named twice from being paid for twice.
  for (const std::uint32_t uid : Once(ask.pokemon_uid)) {
    const auto pet = Pet(room, uid);
    if (!pet) return;
    if (pet->IsLock) return RefusePet(room, eError_Pokemon_Lock);
    if (pet->warshipid) return RefusePet(room, eError_Pokemon_CannotFree_warhsip);
    ReturnTreats(gains, *pet, rules->FreeStarItemCoe);
    ReturnFood(gains, *pet, rules->FreeExpItemCoe);
  }
  // Pets go only after the last one has passed the checks, and the gains are handed out after
  // that.
  std::erase_if(room.Kept(SM_POKEMON_LIST).pokemon_list,
                [&](auto& pet) { return ask.pokemon_uid.Contains(pet->pokemon_uid); });
  room.Send(SM_POKEMON_DELETE, {.pokemon_uid = ask.pokemon_uid});
  for (const auto& [item, count] : gains) Give(room, item, count);
}

// Once for each kind that he has had

static void Reward(Room& room, const TCM_POKEMON_GET_AWARD& ask) {
  auto& got = room.Kept(SM_POKEMON_GOT_AWARD_INFO).pokemonstdid;
  const auto kind = GetMetaData<StdPokemonSpe>(int(ask.pokemon_stdid));
  const bool isHis = std::ranges::any_of(room.Kept(SM_POKEMON_LIST).pokemon_list,
                                         [&](auto& pet) { return pet->pokemon_stdid == ask.pokemon_stdid; });
  // The pet must be in his list at this moment. One that he has let go does not count.
  const bool isDue = kind && isHis && !got.Contains(ask.pokemon_stdid);
  if (isDue) got.push_back(ask.pokemon_stdid);
  // An answer goes out in either case. If nothing is due, is_success is false and no gifts follow.
  room.Send(SM_POKEMON_GET_AWARD, {.pokemon_stdid = ask.pokemon_stdid, .is_success = isDue});
  if (isDue) GiveAll(room, GetMetaData<StdPokemonCollectGiftGroup>(kind->GigtGroup), "item_id_", "item_num_");
}

const Answers kPetsWon{
    {CM_POKEMON_LOTTERY_INFO, TellShop},     {CM_POKEMON_LOTTERY, DrawPets}, {CM_POKEMON_COMPOSITE, ComposeOne},
    {CM_POKEMON_COMPOSITE_MULT, ComposeAll}, {CM_POKEMON_FREE, LetGo},       {CM_POKEMON_GET_AWARD, Reward}};
}
