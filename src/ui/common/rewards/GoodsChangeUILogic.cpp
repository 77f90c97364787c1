// Ships, commanders and items that became others.
#include "ui/common/rewards/GoodsChangeUILogic.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "tables/StdWarship.h"
#include "ui/common/rewards.h"

const TemplateOf<GoodsChangeUILogic> kTemplate{"GoodsChangeFrame"};
using Goods = GoodsChangeUILogic::Goods;

// An item without a row gets the colour of quality 0, so a caller can put a name behind the result
// in any case.
static std::string ColourOf(int itemId) {   // it ends in the text
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  return GameUtil::GetGoodsTextQuality(item ? item->item_quality : 0);
}
// Gives the name with its colour in front, or an empty text if the item has no row.
static std::string NameOf(int itemId) {
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  return item ? ColourOf(itemId) + ToText(item->item_name) : "";
}

void ShowChangeGood(const PROTO_WARSHIP::TSM_WARSHIP_TO_ITEMS& Item) {
  const auto ship = GetMetaData<StdWarship>(Item.WarshipStdID);
  // Nothing opens for a ship without a row, nor while ItemToItemControl is set; the change is then
  // dropped, not kept for later.
  if (!ship || Datas<Warships>().ItemToItemControl) return;
  List<Goods> became;
  for (auto& item : Item.Item_to) became.push_back({int(item->ItemStdID), int(item->ItemCount)});
  // A message that doesn't say what was given up counts as one ship.
  const int count = Item.Item_from ? int(Item.Item_from->ItemCount) : 1;
  Open<GoodsChangeUILogic>(GoodsChangeUILogic::Change{"ID_EffectText_ShipConversion",
                                                      ColourOf(ship->item_id) + ToText(ship->name),
                                                      {int(ship->item_id), count},
                                                      became,
                                                      {}});
}

// Works as the one for ships, but what the player had is always one commander. Neither message has
// anyone waiting, so both pass an empty callback.
void ShowChangeGood(const PROTO_MEMBER::TSM_MEMBER_COMMANDER_GET_REPEATED& Repeated) {
  const auto commander = GetMetaData<StdMemberProp>(Repeated.std_id);
  if (!commander || Datas<Warships>().ItemToItemControl) return;
  List<Goods> became;
  for (auto& item : Repeated.item) became.push_back({int(item->std_id), int(item->count)});
  Open<GoodsChangeUILogic>(GoodsChangeUILogic::Change{"ID_EffectText_CommanerConversion",
                                                      ColourOf(commander->itemid) + ToText(commander->member_name),
                                                      {commander->itemid, 1},
                                                      became,
                                                      {}});
}

// Unlike the other two it asks for no row and ignores ItemToItemControl: the pop-up is opened in
// any case, because the cards of ItemToastOneUILogic go on only when it calls then.
void ShowChangeGood(const PROTO_LOTTERY_CORE::TConverItem& item, Callback then) {
  List<Goods> became;
  for (auto& one : item.ConverItem) became.push_back({int(one->ItemStdID), int(one->ItemCnt)});
  Open<GoodsChangeUILogic>(GoodsChangeUILogic::Change{
      "ID_ActivityDrawRotary6000188_trans", NameOf(item.ID), {int(item.ID), 1}, became, std::move(then)});
}

void GoodsChangeUILogic::OnOpen(const Any& param) {
  if (!param) return;   // opened by its name alone
  const Change& change = param.Get<Change>();
  // Kept in the field because param belongs to the caller, while the callback is needed only on
  // closing.
  continueFunc = change.then;
  mTitleLabel->text = Localise(change.title);
  mItemA->UpdateData(change.had.itemId, ToText(change.had.count));
  // The tip names only the first thing it became, while the grid below shows them all. The test
  // for an empty list must stay in front of became[0].
  mTips->text = change.became.empty() ? "" : Localise("ID_GoodsChange", change.name, NameOf(change.became[0].itemId));
  listGrdItems.Fill(change.became.size(), [&](Common2023Item& cell, int i) {
    cell.UpdateData(change.became[i].itemId, ToText(change.became[i].count));
  });
}

void GoodsChangeUILogic::OnClose() {
  Close();
  // The field is emptied before the call, so that the callback runs once, and may lead to another
  // change without losing that one's callback.
  std::exchange(continueFunc, {})();
}
