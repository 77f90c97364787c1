// Counts ingredients.
#include "data/global/items/recipes.h"

#include <climits>

#include "data/global/crew/members.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdItemCompose.h"
using PROTO_MEMBER::TMemberProp;

// Works out how often a recipe can be made and which crew members it uses up. IngredientsOf turns
// the recipe's columns into one list, on which GetCanComposeTimes and MembersFor both build.
// HeldIngredients counts stock and crew once in its constructor, and GetHasCanComposeItem puts
// recipe after recipe to that one count. Position i of the three columns describes one ingredient,
// so kinds and counts must reach as far as the ids; ids of 0 or less are left out.
List<Ingredient> GlobalDatas::IngredientsOf(const StdItemCompose& recipe) {
  const auto ids = GetPropertyList<std::int32_t>(recipe, "Co_nsume_item"),
             kinds = GetPropertyList<std::int32_t>(recipe, "Co_itemType"),
             counts = GetPropertyList<std::int32_t>(recipe, "Co_nsume_num");
  List<Ingredient> ingredients;
  for (std::size_t i = 0; i < ids.size(); ++i)
    if (ids[i] > 0) ingredients.push_back({ids[i], kinds[i], counts[i]});
  return ingredients;
}

HeldIngredients::HeldIngredients() {
  Datas<Members>().GetMemberPropList(0, false);   // sorts in those who came before the lobby
  for (const auto& item : Datas<Storage>().mStorageItemsList) mItems[int(item->StdItemId)] += int(item->Count);
  for (const auto& [id, member] : Datas<Members>().GetTotalMemberProp()) ++mMembers[int(member->std_id)];
}
int HeldIngredients::GetItemCount(int id, int kind) const {
  return kind == Ingredient::InStorage ? ValueAt(mItems, id) : kind == Ingredient::Member ? ValueAt(mMembers, id) : 0;
}

// Whole pieces only: 7 held with 3 needed give 2. A need of 0 or less gives 0, which also keeps a
// zero out of the division.
static int TimesOf(int held, int needed) { return needed > 0 ? held / needed : 0; }
int HeldIngredients::GetCanComposeTimes(const StdItemCompose& recipe) const {
  const auto& player = Datas<Player>().PlayerInfo;
  if (!player || int(player->Level) < recipe.level) return 0;
  const int money = recipe.Currency_num > 0 ? GameUtil::GetCurrencyNum(recipe.Currency_type) : 0;
  if (recipe.Currency_num > 0 && money <= 0) return 0;
  const List<Ingredient> ingredients = IngredientsOf(recipe);
  // Has to come before the loop, which would leave times at INT_MAX for an empty list.
  if (ingredients.empty()) return TimesOf(money, recipe.Currency_num);
  int times = INT_MAX;
  // The scarcest ingredient decides: 10 held at 3 each and 4 held at 2 each allow 3 and 2, so the
  // result is 2.
  for (const auto& [id, kind, count] : ingredients) times = std::min(times, TimesOf(GetItemCount(id, kind), count));
  return times;
}

bool GlobalDatas::GetHasCanComposeItem() {
  const HeldIngredients held;
  return AnyOf(GetMetaDataMap<StdItemCompose>(), [&](auto& row) { return held.GetCanComposeTimes(*row.second) > 0; });
}

static auto ValueOf(const TMemberProp& member) {
  const bool serves = Datas<MemberGroups>().GetMemberShipGroup(ToText(member.obj_id)) > 0;
  // Tuples compare from the left and false sorts before true, so a member with a post ranks above
  // one without, whatever their stages and levels.
  return std::tuple(serves, member.stage, member.pormote_rank, member.level);
}
std::optional<List<std::string>> GlobalDatas::MembersFor(const StdItemCompose& recipe, int times) {
  Dict<int, int> needed;   // two ingredients may be of one kind
  for (const auto& [id, kind, count] : IngredientsOf(recipe))
    if (kind == Ingredient::Member) needed[id] += count * times;
  List<std::string> chosen;
  for (const auto& [id, count] : needed) {
    List<Ref<TMemberProp>> members = Datas<Members>().GetMembersWithStdId(id);
    // Differs from an empty list, which says that no crew is used up.
    if (int(members.size()) < count) return std::nullopt;
    Sort(members, [](auto& a, auto& b) { return ValueOf(*a) < ValueOf(*b); });
    for (int i = 0; i < count; ++i) chosen.push_back(ToText(members[i]->obj_id));
  }
  return chosen;
}
