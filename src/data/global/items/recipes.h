// What the player can make of his items and his crew, by the rules of StdItemCompose.
#pragma once
#include <optional>

#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdItemCompose;

inline namespace GlobalDatas {
struct Ingredient {
  enum Kind { InStorage = 0, Member = 5 };

  int id, kind, count;   // of StdItem_Stuff or StdMemberProp; for one
};
List<Ingredient> IngredientsOf(const StdItemCompose& recipe);

// Counts what is held once, for all recipes: make it anew after each change.
class HeldIngredients {
 public:
  HeldIngredients();
  int GetItemCount(int id, int kind = Ingredient::InStorage) const;
  // As often as the ingredients allow: a price that is too high only stops the server. Without ingredients, as often as
  // the money allows.
  int GetCanComposeTimes(const StdItemCompose& recipe) const;

 private:
  Dict<int, int> mItems, mMembers;
};
bool GetHasCanComposeItem();   // anything at all

// Whom so many pieces use up: those without a post first, and of these the least trained. None: there are too few.
std::optional<List<std::string>> MembersFor(const StdItemCompose& recipe, int times);
}
