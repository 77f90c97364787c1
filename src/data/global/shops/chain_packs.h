// Packs of which each opens the next, and packs that the player fills himself: shelves, events on them, packs of an
// event.
#pragma once
#include "data/global/store.h"

struct StdChainPack;
struct StdFeelPack;
struct Std_ALLGift_Classify;
namespace PROTO_CHAIN_PACK {
struct TPack;
}

inline namespace GlobalDatas {
enum class ChainPackKind { Picture = 1, Chain, Choice };   // StdChainPack::type

List<Row<Std_ALLGift_Classify>> ChainShelves(int primaryType);       // that are open
using ChainEvent = List<Row<StdChainPack>>;                          // its packs, in their order
List<ChainEvent> ChainEventsOn(const Std_ALLGift_Classify& shelf);   // for this player
Ref<PROTO_CHAIN_PACK::TPack> StateOf(const StdChainPack& pack);
bool IsSoldOut(const StdChainPack& pack);

struct Period {
  std::uint32_t start = 0, end = 0;   // Unix seconds
};
Period PeriodOf(const StdChainPack& pack);   // in which it is sold, or until it can be bought anew

// What the player wants in each place of a pack that he fills: numbers in the place's list of options, -1 for none.
// Kept on this device until the event ends.
using ChainChoices = std::array<int, 6>;
List<Row<StdFeelPack>> OptionsFor(const StdChainPack& pack, int place);   // none: the pack has no such place
ChainChoices ChoicesFor(const StdChainPack& pack);                        // the only option is chosen
void NoteChoice(const StdChainPack& pack, int place, int option);
}
