// Compares what items ask for with what the player has.
#include "data/global/items/item_locks.h"

#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "data/global/items/storage.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRoleRank.h"
using PROTO_ITEM::TCltItemInfo;

// Decides from an item's row and the player's state whether the item can be used, and how many of
// it at once. For boxes, item_to_xxx_param2 names the condition, and param3 changes its meaning
// with it: a rank, a level, a VIP level or the id of the key. WhyLocked gives the reason as text,
// while keys and fuel are matters of number and have their own functions.
std::string NameOfRank(int rank) {
  const auto row = GetMetaData<StdRoleRank>(rank);
  return row ? ToText(row->rankname) : ToText(rank);
}

int SecondsLocked(const StdItem_Stuff& item, const TCltItemInfo& held) {
  // UseTime counts only for boxes that wait for a time; for other items it is ignored and the
  // result is 0.
  const bool waits = item.item_type == EItemType_Condition && item.item_to_xxx_param2 == Box_Time;
  return waits ? int(GameUtil::RealtimeDelayTimer(float(held.UseTime))) : 0;
}

static std::string WhyClosed(const StdItem_Stuff& box, const TCltItemInfo& held) {
  const Player& player = Datas<Player>();
  const int needed = box.item_to_xxx_param3, wait = SecondsLocked(box, held);
  // Until PlayerInfo is there the level counts as 0, so a box that asks for level 1 or more stays
  // closed.
  const int level = player.PlayerInfo ? int(player.PlayerInfo->Level) : 0;
  switch (box.item_to_xxx_param2) {
    case Box_Rank:
      return player.MilitaryRank() < needed ? Localise("ID_Box_Use_JunXianNotArrive", NameOfRank(needed)) : "";
    case Box_Level: return level < needed ? Localise("ID_Box_Use_JunGangNotArrive", needed) : "";
    case Box_Vip: return player.PlayerVIPLevel < needed ? Localise("ID_Box_Use_VIPNotArrive", needed) : "";
    case Box_Time: return wait > 0 ? Localise("ID_Box_Use_TimeNotArrive", GameUtil::FormatTimerString(wait)) : "";
  }
  // Box_Key ends up here and counts as not locked: a caller has to ask NeedsKey and CountByKeys as
  // well.
  return "";
}

std::string WhyLocked(const StdItem_Stuff& item, const TCltItemInfo& held) {
  using namespace FunctionPreviewHelper;
  if (item.item_type == EItemType_Condition) return WhyClosed(item, held);
  if (item.item_type == EItemType_Skin && !GetIsFunctionVisible(TuZhuang))
    return Localise("ID_ShipPaintLockTip", NameOfRank(GetFunctionUnlockLevel(TuZhuang)));
  return "";
}

bool NeedsKey(const StdItem_Stuff& item) {
  return item.item_type == EItemType_Condition && item.item_to_xxx_param2 == Box_Key;
}
int CountByKeys(const StdItem_Stuff& item, const TCltItemInfo& held) {
  const int each = item.item_to_xxx_param4;
  const int keys = int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(item.item_to_xxx_param3)));
  // Only whole sets of keys count: 7 keys at 3 for each box open 2, even if 5 boxes are held. The
  // test also keeps a row with 0 from dividing by zero.
  return each > 0 ? std::min(int(held.Count), keys / each) : 0;
}

int CountByFuel(const StdItem_Stuff& fuel, int count) {
  constexpr int kFull = 9999;
  const auto stamina = Datas<Player>().PlayerStaminaInfo;
  const int room = kFull - int(stamina ? stamina->Value : 0), each = fuel.item_to_xxx_param1;
  if (room <= 0) return 0;
  // Rounds up, so the last one may go over the limit: at 9900 the room is 99, and with 50 from
  // each the result is (99 + 49) / 50 = 2. Fuel whose row gives no amount isn't limited, which
  // also avoids dividing by zero.
  return each > 0 ? std::min(count, (room + each - 1) / each) : count;
}
