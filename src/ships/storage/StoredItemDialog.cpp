// Shows an entry of the storage, and sells or uses it.
#include "ships/storage/StoredItemDialog.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/durations.h"
#include "data/global/items/item_locks.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/property_texts.h"
#include "handlers/items/items.h"
#include "messages/PROTO_ITEM.h"
#include "ships/storage/StorageItemSelectDialog.h"
#include "tables/StdItem_Stuff.h"

// Shows one entry of the storage and sells, uses or opens it in the chosen number. UpdateItemInfo
// comes first: it keeps the entry and its table row, calls ShowUI and then offers the count choice
// Start() and Most(), which the derived dialogs decide. A changed count leads to ShowMoney, which
// works out the price. Both derived dialogs extend ReloadDatas and refresh the condition line from
// OnUpdate, with locks for items and expiry for materials.
StoredItemDialog::StoredItemDialog() = default;

void StoredItemDialog::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  // The early return above keeps this to a single registration; a second one would run ShowMoney
  // twice for each change.
  mCount->onChange += {this, &StoredItemDialog::ShowMoney};
}

void StoredItemDialog::UpdateItemInfo(const Ref<Item>& item) {
  mItemInfo = item;
  mStuff = GetMetaData<StdItem_Stuff>(int(item->StdItemId));
  // An entry whose id has no table row is not opened, since every label is drawn from that row.
  if (!mStuff) return;
  ShowUI();
  mCount->Offer(Start(), Most());
}

void StoredItemDialog::ReloadDatas() {
  if (!mStuff) return;
  mItemName->text = mStuff->item_name;
  mItemCount->text = ToText(mItemInfo->Count);
  mItemDesc->text = GameUtil::GetItemDesc(mStuff) + "\n" + ToText(mStuff->tips_special);
  mItemIcon->path = GameUtil::GetItemTexture2DPath(mStuff);
  mQuality->spriteName = GameUtil::GetUIWeaponStage(mStuff->item_quality);
  mItemStar->spriteName = PlayerShipHelper::GetHugeStar(mStuff->warshiporweapon_star);
  mItemStar.SetActive(mStuff->warshiporweapon_star != 0);
  mSuitShipType->spriteName = GameUtil::GetUIShipType(mStuff->warship_type, 0);
  mSuitShipType.SetActive(mStuff->warship_type > 0);
  mMoneyType->spriteName = GameUtil::GetCurrencyIcon(mStuff->currency_type);
  mSellButton.SetActive(mStuff->can_sell != 0);
  mPrice.SetActive(mStuff->can_sell != 0);
  mCondition->text = "";
}
void StoredItemDialog::ShowMoney() {
  // Widened before the multiplication: a price of 1,000,000 for 9999 pieces makes 9,999,000,000,
  // which does not fit into 32 bits.
  mMoneyCount->text = GameUtil::SpiltMoney(std::int64_t(mStuff->price) * mCount->Count());
}

void StoredItemDialog::OnClickSellButton() { Sell(std::uint32_t(mCount->Count())); }
void StoredItemDialog::Sell(std::uint32_t count) { OnSendToServerSellItem(*mItemInfo, *mStuff, count); }

// Boxes with a choice may be opened together, whatever entry they lie in.
int StorageItemDialog::Most() const {
  const bool isChoice = Stuff().item_type == EItemType_Select;
  const auto held = isChoice ? Datas<Storage>().GetStuffCountByStdID(mItemInfo->StdItemId) : mItemInfo->Count;
  // 12000 held are offered as 9999.
  return std::min(int(held), 9999);
}
// Currency starts with the whole amount chosen, so 500 held start at 500, while other items start
// at 1.
int StorageItemDialog::Start() const { return Stuff().item_type == EItemType_Currency ? Most() : 1; }

void StorageItemDialog::ReloadDatas() {
  StoredItemDialog::ReloadDatas();
  mPreviewBtn.SetActive(GameUtil::GetTipsShowType(Stuff().id) != 0);
  mCanOpenLabel.SetActive(NeedsKey(Stuff()));
  mCanOpenCount.SetActive(NeedsKey(Stuff()));
  mCanOpenCount->text = ToText(CountByKeys(Stuff(), *mItemInfo));
  mCount.SetActive(Stuff().item_type != EItemType_Condition);   // they are opened one by one
  ShowCondition();
}
void StorageItemDialog::OnUpdate() {
  // The remaining time runs on without any message, so entries with a UseTime need their text,
  // lock and colour renewed here.
  if (mItemInfo->UseTime) ShowCondition();
}

static std::string ConditionText(const StdItem_Stuff& box, int seconds) {
  // The meaning of this number depends on the kind of box: a rank, a level, a VIP level, or the id
  // of the item that serves as key.
  const int needed = box.item_to_xxx_param3;
  switch (box.item_to_xxx_param2) {
    case Box_Rank: return Localise("ID_BoxUse_JunXianCondition", NameOfRank(needed));
    case Box_Level: return Localise("ID_BoxUse_JunGangCondition", needed);
    case Box_Vip: return Localise("ID_BoxUse_VIPCondition", needed);
    case Box_Time:
      return seconds < 1 ? Localise("ID_BoxUse_GetLockted")
                         : Localise("ID_BoxUse_TimeCondition") + GameUtil::FormatTimerString(seconds);
    case Box_Key: {
      const auto key = GetMetaData<StdItem_Stuff>(needed);
      return key ? Localise("ID_ItemUseCondition1", ToText(key->item_name), box.item_to_xxx_param4) : "";
    }
  }
  return "";
}
void StorageItemDialog::ShowCondition() {
  const bool isBox = Stuff().item_type == EItemType_Condition;
  const bool isLocked = isBox && !WhyLocked(Stuff(), *mItemInfo).empty();
  // A box that waits for its time already shows a countdown, so it gets no lock sprite.
  mLockSprite.SetActive(isLocked && Stuff().item_to_xxx_param2 != Box_Time);
  mCondition->text = isBox ? ConditionText(Stuff(), SecondsLocked(Stuff(), *mItemInfo)) : "";
  // The lock is tested first: a locked box that needs a key is still red, and only an unlocked one
  // gets the default colour instead of green.
  mCondition->color = isLocked ? ColourOf(255, 100, 82) : NeedsKey(Stuff()) ? Colour4{} : ColourOf(99, 217, 140);
}

void StorageItemDialog::OnClickUseItem() {
  // Nothing is used yet: the choice comes first, and the count goes along with it.
  if (Stuff().item_type == EItemType_Select) return SelectItemUILogic::Show(Stuff(), mCount->Count());
  UseItem(*mItemInfo, mCount->Count());
}
void StorageItemDialog::OnClickPreviewBtn() { GameUtil::GetTipsBoxItemList(Stuff().id); }

int StorageStuffSellConfirmDialog::Most() const { return std::min(int(mItemInfo->Count), 999); }
void StorageStuffSellConfirmDialog::ReloadDatas() {
  StoredItemDialog::ReloadDatas();
  mCount.SetActive(Stuff().can_sell != 0);
}
void StorageStuffSellConfirmDialog::OnUpdate() {
  const int left = int(GameUtil::RealtimeDelayTimer(float(mItemInfo->DueTime)));
  // Remaining time takes precedence, so a material that cannot be sold says so only once no time
  // is left.
  mCondition->text = left > 0                ? Localise("ID_Material_GetLockted") + GameUtil::FormatTimerString(left)
                     : Stuff().can_sell == 0 ? Localise("ID_CanNotSell")
                                             : "";
}
