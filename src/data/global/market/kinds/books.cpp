// Tactical books on the market, and plans for remoulding.
#include "core/device/path_manager.h"
#include "data/global/items/storage.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/laboratory/texts.h"
#include "data/global/market/goods_views.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/market.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdAmendPartsPlan.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPropShow.h"

// Fills the view of a tactical book or a remoulding plan, each taken from its listing or, without
// one, from the player's own data. A book is found by its Sid and shows its skill and properties,
// while a plan is found by its Uid and shows its count and the property it changes. Both functions
// are registered by constants that run at start-up, and InitBourseGoodsPropertyBase picks between
// them.
static bool ShowBook(GoodsView& view, const BourseOpenWinData& goods) {
  const auto book = goods.Goods ? ListedRecord<PROTO_LABORATORY::TTacticalManual>(goods)
                                : Datas<TacticalBooks>().GetTTacticalManual(goods.Sid);
  // The first skill is read below, so a book without one counts as unreadable.
  if (!book || book->Skill.empty()) return false;
  view.name = LaboratoryTexts::BookName(*book);
  view.bookSkill = int(book->Skill[0]->ID);
  view.TellTitle("·" + Localise("ID_TacticalManual030"));
  view.Tell(LaboratoryTexts::GetPropertMain(book->Skill));
  view.TellTitle("·" + Localise("ID_TacticalManual031"));
  view.Tell(LaboratoryTexts::GetPropertAssistant(book->Prop));
  return true;
}
const GoodsViewOf kBookView{GoodsKind::Book, ShowBook};

static bool ShowPlan(GoodsView& view, const BourseOpenWinData& goods) {
  const auto own = goods.Goods ? nullptr : Datas<Storage>().GetStuffCountByStdUID(goods.Uid);
  const auto plan = FindMetaData<StdAmendPartsPlan>(view.item->item_to_xxx_param1);
  if (!plan || (!goods.Goods && !own)) return false;
  // The plan is still shown if this property has no row; its note then stays empty.
  const auto property = FindMetaData<StdPropShow>(ParseOrZero(ToText(plan->propView)));
  view.icon = PathManager::GetItemIconPath(plan->icon);
  view.num = own ? own->Count : goods.Goods->GoodsNum;
  if (property) view.note = property->Name;
  view.Tell(GameUtil::GetItemDesc(view.item));
  return true;
}
// Registered by its stack group, not by a GoodsKind. Both kinds of number share one map, so a
// group equal to a kind would replace that kind's view.
const GoodsViewOf kPlanView{StackGroup::Plans, ShowPlan};
