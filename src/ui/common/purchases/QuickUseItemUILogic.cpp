// Offers the newest gain, and knows what may keep the player from using it.
#include "ui/common/purchases/QuickUseItemUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "data/global/items/storage.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdRoleRank.h"
using PROTO_ITEM::TCltItemInfo;

QuickUseItemUILogic::QuickUseItemUILogic() = default;

static Ref<TCltItemInfo> HeldItem(const QuickUseItemData& offer) {
  return Datas<Storage>().GetStuffCountByStdUID(offer.Id);
}

void QuickUseItemUILogic::ReloadDatas() {
  const List<QuickUseItemData>& offers = Datas<Storage>().mQuickUseItemList;
  const bool isOffered = !offers.empty() && HeldItem(offers.back());
  mItemQuickUse.SetActive(isOffered);
  if (isOffered) mQuickUseItem->UpdateData(offers.back().StdId, ToText(offers.back().Count));
}

void QuickUseItemUILogic::OnDismiss() {
  List<QuickUseItemData>& offers = Datas<Storage>().mQuickUseItemList;
  if (!offers.empty()) offers.pop_back();
  ReloadDatas();
}

static std::string NameOfRank(int rank) {
  const auto row = GetMetaData<StdRoleRank>(rank);
  return row ? ToText(row->rankname) : ToText(rank);
}

// A box with a condition: item_to_xxx_param2 says which, param3 how much of it.
static std::string WhyClosed(const StdItem_Stuff& box, const TCltItemInfo& held) {
  enum { Rank = 1, Level, Vip, Time };
  const Player& player = Datas<Player>();
  const int needed = box.item_to_xxx_param3;
  const int wait = int(GameUtil::RealtimeDelayTimer(float(held.UseTime)));
  switch (box.item_to_xxx_param2) {
    case Rank: return player.MilitaryRank() < needed ? Localise("ID_Box_Use_JunXianNotArrive", NameOfRank(needed)) : "";
    case Level: return int(player.PlayerInfo->Level) < needed ? Localise("ID_Box_Use_JunGangNotArrive", needed) : "";
    case Vip: return player.PlayerVIPLevel < needed ? Localise("ID_Box_Use_VIPNotArrive", needed) : "";
    case Time: return wait > 0 ? Localise("ID_Box_Use_TimeNotArrive", GameUtil::FormatTimerString(wait)) : "";
  }
  return "";
}

// As many pieces as there is room for their fuel; 0: it is full.
static int UsableFuel(const StdItem_Stuff& fuel, int count) {
  constexpr int kFull = 9999;
  const auto stamina = Datas<Player>().PlayerStaminaInfo;
  const int room = kFull - int(stamina ? stamina->Value : 0), each = fuel.item_to_xxx_param1;
  if (room <= 0) return 0;
  return each > 0 ? std::min(count, (room + each - 1) / each) : count;
}

static void UseBox(const StdItem_Stuff& box, const TCltItemInfo& held) {
  const std::string why = WhyClosed(box, held);
  if (!why.empty()) return ShowToast(why);
  OnSendToServerUseConditionItem(held);
}
static void UseFuel(const StdItem_Stuff& fuel, const TCltItemInfo& held, int offered) {
  const int count = UsableFuel(fuel, offered);
  if (count == 0) return ShowToast(Localise("ID_UseFualMaxValue"));
  OnSendToServerUseItem(held, count);
}

void QuickUseItemUILogic::OnUse() {
  constexpr int kPaints = 1400;
  const List<QuickUseItemData>& offers = Datas<Storage>().mQuickUseItemList;
  const auto held = offers.empty() ? Ref<TCltItemInfo>() : HeldItem(offers.back());
  const auto item = held ? GetMetaData<StdItem_Stuff>(held->StdItemId) : Row<StdItem_Stuff>();
  if (!item || item->item_type == EItemType_Select) return;
  if (item->item_type == EItemType_Condition) return UseBox(*item, *held);
  if (item->item_type == EItemType_Stamina) return UseFuel(*item, *held, offers.back().Count);
  if (item->item_type == EItemType_Skin && !FunctionPreviewHelper::GetIsFunctionVisible(kPaints))
    return ShowToast(
        Localise("ID_ShipPaintLockTip", NameOfRank(FunctionPreviewHelper::GetFunctionUnlockLevel(kPaints))));
  OnSendToServerUseItem(*held, offers.back().Count);
}
