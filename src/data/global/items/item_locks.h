// What keeps the player from using an item that he has: a box waits for a rank, a level, a time or a key, and fuel for
// room. Free of screens, so that lists, dialogs and the lobby ask the same.
#pragma once
#include <string>

struct StdItem_Stuff;
namespace PROTO_ITEM {
struct TCltItemInfo;
}

// item_to_xxx_param2 of EItemType_Condition
enum BoxCondition { Box_Rank = 1, Box_Level, Box_Vip, Box_Time, Box_Key };

std::string WhyLocked(const StdItem_Stuff& item,
                      const PROTO_ITEM::TCltItemInfo& held);                          // for the player; empty: it isn't
int SecondsLocked(const StdItem_Stuff& item, const PROTO_ITEM::TCltItemInfo& held);   // 0: no time keeps it closed
bool NeedsKey(const StdItem_Stuff& item);
int CountByKeys(const StdItem_Stuff& item, const PROTO_ITEM::TCltItemInfo& held);   // how many of them the keys open
int CountByFuel(const StdItem_Stuff& fuel, int count);   // how many there is room for; 0: the tank is full
std::string NameOfRank(int rank);                        // its number when the rules lack it
