// Reads the rules of pets.
#include "data/global/pets/pet_rules.h"

#include <cmath>
#include <limits>

#include "core/scenes/geometry.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/pets/pets.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/records.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPokemonChangeProp.h"
#include "tables/StdPokemonCollect.h"
#include "tables/StdPokemonComp.h"
#include "tables/StdPokemonRanPropLib.h"
#include "tables/StdPokemonSkinBase.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdPropShow.h"
using namespace PROTO_POKEMON;
// Answers questions about pets by joining a pet's record with the rows of the static tables, and
// changes neither. The first functions compare the properties a pet has with the results of a
// refinery draw. Those on recipes and tickets look into Storage, and HasPetNews joins them into
// one answer. The picture functions choose a resource by skin, sex and rarity. The group functions
// leave the rules to helpers from elsewhere and hand them StarsOf, which reads the best star of a
// kind from Pets.
constexpr int kTicket = 42;   // item_type of tickets for a draw

// Grades each drawn result by its value and keeps the highest grade. A result whose row is missing
// is passed over, so 0 remains when nothing could be graded.
int GlobalDatas::GetMaxPokemomChangePropColor(const TPokemonData& pet, const List<int>& locked) {
  const PetProps results = GetProps(pet, {EnPropType_Refinery});
  int best = 0;
  for (std::size_t i = 0; i < results.size(); ++i) {
    const auto row = GetMetaData<StdPokemonChangeProp>(results[i]->propid);
    if (row && !locked.Contains(int(i)))
      best = std::max(best, GetStdPokemonChangePropColor(*row, results[i]->propvalue2));
  }
  return best;
}
// Goes through the old places in order: a locked place keeps its property, any other takes the
// next unused result. With old A, B, C, place 1 locked and results X, Y, the list is X, B, Y. When
// the results run out, the remaining open places are left out, so the list can be shorter than the
// old one.
PetProps GlobalDatas::GetRefineryProps(const TPokemonData& pet, const List<int>& locked) {
  const PetProps old = GetProps(pet, {EnPropType_Refine}), results = GetProps(pet, {EnPropType_Refinery});
  PetProps shown;
  auto next = results.begin();
  for (std::size_t i = 0; i < old.size(); ++i)
    if (locked.Contains(int(i)))
      shown.push_back(old[i]);
    else if (next != results.end())
      shown.push_back(*next++);
  return shown;
}

// The tolerance grows with the values: at 1000 a difference of 0.001 still counts as equal. It has
// to be <= and not <, or two zeros, whose tolerance is 0 too, would differ.
static bool IsAlmost(float a, float b) {   // the server's values come back with other last bits
  return std::abs(a - b) <= 0.000001f * std::max(std::abs(a), std::abs(b));
}
int GlobalDatas::FindPropIndex(const TPokemonData& pet, const TPropInfo& prop) {
  for (std::size_t i = 0; i < pet.pokemon_prop.size(); ++i) {
    const TPropInfo& own = *pet.pokemon_prop[i];
    // The type is compared along with the id because the two kinds of property take their ids from
    // different tables, as IsRare shows, so an id alone doesn't name a property.
    if (own.propid == prop.propid && own.proptype == prop.proptype && IsAlmost(own.propvalue2, prop.propvalue2))
      return int(i);
  }
  return -1;
}
int GlobalDatas::IsRare(const TPropInfo& prop) {
  // Properties of type None are rows of StdPokemonRanPropLib; those of other types are rows of
  // StdPokemonChangeProp. A missing row counts as ordinary.
  if (prop.proptype == EnPropType_None) {
    const auto row = GetMetaData<StdPokemonRanPropLib>(prop.propid);
    return row ? row->israre : 0;
  }
  const auto row = GetMetaData<StdPokemonChangeProp>(prop.propid);
  return row ? row->RareProp : 0;
}
// A three-way result: with a rare (1) and b ordinary (0) it is 0 - 1 = -1, and 0 when they are
// equal. It can't serve as a "less than" predicate, since -1 and 1 would both convert to true.
int GlobalDatas::SortProps(const TPropInfo& a, const TPropInfo& b) { return IsRare(b) - IsRare(a); }

// A recipe ends at its first place that asks for nothing.
CostItem GlobalDatas::PetTokens(int kind) {
  // Only the first place of the recipe is read here, while PetCanCompose checks up to six.
  const auto recipe = FindMetaData<StdPokemonComp>(kind);
  return recipe && recipe->consumeID1 > 0 && recipe->num1 > 0 ? CostItem{recipe->consumeID1, recipe->num1} : CostItem();
}
bool GlobalDatas::PetCanCompose(std::uint32_t kind) {
  const auto recipe = FindMetaData<StdPokemonComp>(kind);
  if (!recipe) return false;
  for (int i = 1; i <= 6; ++i) {
    const int item = NumberedColumn(recipe, "consumeID", i), needed = NumberedColumn(recipe, "num", i);
    // A place without an item counts as owning 0, so it fails the check below if it still asks for
    // a number.
    const int owned = item > 0 ? int(Datas<Storage>().GetStuffCountByStdID(item)) : 0;
    if (owned < needed) return false;
    if (needed <= 0) return true;
  }
  return true;
}
bool GlobalDatas::HavePetCanCom() {
  return bool(FirstRow<StdPokemonSpe>([](auto& kind) { return kind.isshowmap >= 1 && PetCanCompose(kind.Id); }));
}
// Looks through what the player has in storage, not at the draws on offer. Items without a row in
// StdItem_Stuff are passed over.
bool GlobalDatas::PetShopHaveCostFreeItem() {
  const auto& items = Datas<Storage>().mStorageItemsList;
  return std::any_of(items.begin(), items.end(), [](auto& item) {
    const auto row = GetMetaData<StdItem_Stuff>(item->StdItemId);
    return row && row->item_type == kTicket && row->item_to_xxx_param2 == 0;
  });
}

// Closed skins of the kind are left out: only rows with IsOpen equal to 1 pass.
List<Row<StdPokemonSkinBase>> GlobalDatas::GetPokemonSkins(std::uint32_t kind) {
  return Where(RowsWhere(&StdPokemonSkinBase::Group, kind), [](auto& skin) { return skin->IsOpen == 1; });
}
std::string GlobalDatas::GetPokemonHeadIcon(const TPokemonData& pet) {
  const auto skin =
      pet.pokemon_skinid ? GetMetaData<StdPokemonSkinBase>(pet.pokemon_skinid) : Row<StdPokemonSkinBase>();
  // The picture of a worn skin goes before sex and rarity. A skin without one falls through to the
  // pictures of the kind.
  if (skin && !skin->rarepic1.empty()) return skin->rarepic1;
  const auto kind = GetMetaData<StdPokemonSpe>(pet.pokemon_stdid);
  if (!kind) return "";
  if (pet.pokemon_sex == EPokemonSex_girl) return pet.pokemon_israre ? kind->rarepic2 : kind->pic2;
  return pet.pokemon_israre ? kind->rarepic1 : kind->pic1;
}
static UISourceData PictureOf(const StdPokemonSpe& kind, EPokemonSex sex, bool isRare) {
  UISourceData picture{.Param = "chongwu_beijing2"};
  if (sex == EPokemonSex_girl)
    picture.ResName = isRare ? kind.rarebigpic2 : kind.bigpic2;
  else
    picture.ResName = isRare ? kind.rarebigpic1 : kind.bigpic1;
  return picture;
}
UISourceData GlobalDatas::GetPokemonBigPic(std::uint32_t kindId, EPokemonSex sex, bool isRare, std::uint32_t skinId) {
  // Without a skin the kind decides; with one, the skin alone does, and kind, sex and rarity are
  // not read. A skin that has neither an animation nor a still picture gives an empty result.
  if (skinId == 0) {
    const auto kind = GetMetaData<StdPokemonSpe>(kindId);
    return kind ? PictureOf(*kind, sex, isRare) : UISourceData();
  }
  const auto skin = GetMetaData<StdPokemonSkinBase>(skinId);
  if (!skin || (skin->GifName.empty() && skin->Bigpicture.empty())) return {};
  UISourceData picture{.ResName = skin->Bigpicture, .Param = skin->ChangeBackg, .Param2 = skin->ChangeBIGBackg};
  // A still picture needs only its name and backgrounds. An animation replaces the name, and it
  // alone takes the effect, position and scale of the skin.
  if (skin->GifName.empty()) return picture;
  picture.Type = UISourceData::Skeleton;
  picture.ResName = skin->GifName;
  picture.Param1 = skin->SpecialEffect;
  picture.Pos = GameUtil::ConvertVector(skin->SkinPos);
  picture.Scale = GameUtil::ConvertVector(skin->SkinScale);
  return picture;
}

// Has the plain form that the group helpers call for each kind, so that they needn't know of the
// Pets store. A kind the player doesn't have gives 0.
static int StarsOf(int kind) { return Datas<Pets>().GetPetMaxStar(kind); }
bool GlobalDatas::VaildPetGroupProp(int needStar, int needNum, const Row<StdPokemonCollect>& group) {
  return HasPetGroupProp(group, StarsOf, needStar, needNum);
}
int GlobalDatas::GetPetGroupMaxStar(const Row<StdPokemonCollect>& group) {
  const List<int> stars = StarsOfPetGroup(group, StarsOf);
  // The weakest member decides: stars of 5, 3 and 4 give 3. A group without members gives the
  // largest int, as min_element of an empty list must not be dereferenced.
  return stars.empty() ? std::numeric_limits<int>::max() : *std::min_element(stars.begin(), stars.end());
}
List<PetCollectProp> GlobalDatas::PokemonPropDatas(int groupId) {
  const auto group = GetMetaData<StdPokemonCollect>(groupId);
  return group ? PropsOfPetGroup(group, StarsOf) : List<PetCollectProp>();
}
List<PetCollectProp> GlobalDatas::PokemonPropsInForce() { return PetGroupPropsInForce(StarsOf); }
std::string GlobalDatas::TextOf(const PetCollectProp& prop, const std::string& format) {
  constexpr int kHundredths = 2, kConverted = 3;   // PropMode; any other: as it is
  // Converted modes are written by GetPropShow. Any other mode puts the plain value after the name
  // and leaves the place of the unit empty.
  if (prop.PropMode == kHundredths || prop.PropMode == kConverted)
    return GameUtil::GetPropShow(prop.PropMode, prop.PropID, prop.PropValue, format);
  const auto show = FindMetaData<StdPropShow>(prop.PropID);
  return show ? Format(format, show->Name, prop.PropValue, "") : "";
}

bool HasPetNews() {
  // A free ticket is news by itself. A pet that can be composed is news only as long as the
  // ePetCom state isn't set, so setting that state silences this half and not the tickets.
  return PetShopHaveCostFreeItem() ||
         (HavePetCanCom() && !Datas<RedPontStateController>().HaveState(RedPontStateController::ePetCom));
}
