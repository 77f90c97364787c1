// Screens that tell what the player has just received.
#pragma once
#include "core/callback.h"
#include "core/doors/toasts.h"

struct StdItem_Stuff;
namespace PROTO_LOTTERY_CORE {
struct TConverItem;
}
namespace PROTO_MEMBER {
struct TSM_MEMBER_COMMANDER_GET_REPEATED;
}
namespace PROTO_POKEMON {
struct TPokemonData;
}
namespace PROTO_SOCIAL_GMDP_SHOP {
struct TItem;
}
namespace PROTO_STARMAP {
struct TStarCardData;
}
namespace PROTO_WARSHIP {
struct TSM_WARSHIP_TO_ITEMS;
}

// All of them on one panel. `bIsheap`: the same item twice is one cell with the sum.
void ShowItemToast(const List<ToastData>& data, bool bIsheap = true);
ToastData PrizeOf(const PROTO_POKEMON::TPokemonData& pet);   // looks like this one, not only like its kind
// Cards that turn over one after another, at most ten, `rowNum` in a row. `addedText` is the key of a text that names
// what came besides, `soundId` stands in StdUiSound.
void ShowItemToastOne(const List<ToastData>& data, const std::string& addedText, int soundId, int rowNum = 5,
                      bool bIsheap = true);
// A batch of gains that the server wants hidden is left to the screen which tells the answer that follows. That one
// takes them; where none does, since it was closed meanwhile, the answer's handler shows them after all.
List<ToastData> TakeItemsLeft();
void ShowItemsLeft();
void ShowGiftsResult(const List<Ref<PROTO_SOCIAL_GMDP_SHOP::TItem>>& items);   // of a purchase in the web shop
void ShowStarCards(const List<Ref<PROTO_STARMAP::TStarCardData>>& cards);

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveItemToastClickClose;   // one of the first two has gone
}

// What the player had already and got something else for. `then` runs when the pop-up is closed.
void ShowChangeGood(const PROTO_WARSHIP::TSM_WARSHIP_TO_ITEMS& item);
void ShowChangeGood(const PROTO_MEMBER::TSM_MEMBER_COMMANDER_GET_REPEATED& repeated);
void ShowChangeGood(const PROTO_LOTTERY_CORE::TConverItem& item, Callback then = {});

void ShowCommonderToast(int memberPropId, Callback then = {});   // a new commander, of StdMemberProp
void ShowSpecialItem(const StdItem_Stuff& item);   // a ship or an officer has a show of its own; others have none
