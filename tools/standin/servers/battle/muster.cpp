// Draws names, ships and tempers.
#include "tools/standin/servers/battle/muster.h"

#include "data/tables/meta_data.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/made_names.h"
#include "tools/standin/servers/world/spoken.h"

namespace standin {
// The order matters: Muster compares with kBattleship to tell the first three types from the rest.
enum { kCruiser = 1, kDestroyer, kBattleship, kCarrier, kSpecial = 6 };   // StdWarship.type: the computer sails these

// Muster takes two names for each place and puts none back, so this table must have at least twice
// as many names as there are places: its 36 are enough for 18.
static constexpr const char* kNames[] = {"潮汐|Tidewater",
                                         "老船长|Old Skipper",
                                         "海风|Seabreeze",
                                         "白浪|Whitecap",
                                         "北辰|Polaris",
                                         "灯塔守夜人|Lightkeeper",
                                         "远航的猫|Ship's Cat",
                                         "赤潮之刃|Red Cutlass",
                                         "黑帆|Black Sail",
                                         "雷雨|Stormy",
                                         "沙狐|Sandfox",
                                         "半枚贝壳|Half a Shell",
                                         "逆风|Headwind",
                                         "七海|Seven Seas",
                                         "铁锚|Anchor",
                                         "盐与星光|Salt and Stars",
                                         "灰鸥|Grey Gull",
                                         "慢慢开|Slow Ahead",
                                         "罗盘先生|Mr Compass",
                                         "浪里白条|Wavecutter",
                                         "深蓝|Deep Blue",
                                         "不沉的木桶|Unsinkable",
                                         "雾中人|Fogwalker",
                                         "三副小林|Third Mate Lin",
                                         "Marlin",
                                         "Old Salt",
                                         "Nordwind",
                                         "Kestrel9",
                                         "Saltbeard",
                                         "Juno",
                                         "Low Tide",
                                         "Foghorn",
                                         "Ida Reef",
                                         "Corvo",
                                         "Halyard",
                                         "Barnacle"};
const MadeNames kMadeNames{[] { return List<std::string>(std::begin(kNames), std::end(kNames)); }};

template <class T>
static T Any(std::mt19937& random, const List<T>& of) {
  return InTurn(of, random());
}

// A ship the table doesn't know counts as one star.
int StarsOf(int ship) {
  const auto row = FindMetaData<StdWarship>(ship);
  return row ? row->level : 1;
}
// One star gives level 5, five stars give 21.
int LevelFor(int stars) { return 4 * stars + 1; }

// If no ship of the type has so many stars, it looks one star lower, and so on. The table must
// therefore have one of that type at or below the stars asked for, or the search has no end.
static int AnyShip(std::mt19937& random, int type, int stars) {
  List<int> ships;
  for (const auto [id, row] : GetMetaDataMap<StdWarship>())
    if (row->type == type && row->level == stars) ships.push_back(id);
  return ships.empty() ? AnyShip(random, type, stars - 1) : Any(random, ships);
}

List<Pair> Muster(std::mt19937& random, const List<int>& models, int stars) {
  const auto between = [&](float from, float to) { return std::uniform_real_distribution(from, to)(random); };
  List<std::string> names(std::begin(kNames), std::end(kNames));
  // Shuffled once, then taken from the back: no entry is used twice in a battle.
  std::shuffle(names.begin(), names.end(), random);
  constexpr int kSeasoned = 4;   // captains whose ships have so many stars meet aircraft and missiles
  // For the sixth place in the list of types. Below four stars it is a cruiser or a battleship;
  // from four on, the carrier stands twice among four entries and so is twice as likely as either
  // of the others.
  List<int> rare{kCruiser, kBattleship};
  if (stars >= kSeasoned) rare = {kCarrier, kSpecial, kCarrier, kBattleship};
  // Two cruisers, two destroyers, a battleship and the rare one. Shuffled, so that a place says
  // nothing about its type.
  List<int> types{kCruiser, kCruiser, kDestroyer, kDestroyer, kBattleship, Any(random, rare)};
  std::shuffle(types.begin(), types.end(), random);
  List<Pair> pairs;
  for (std::size_t place = 0; place < models.size(); ++place) {
    const auto model = FindMetaData<StdWarship>(models[place]);
    // A ship that a captain brings sets stars and type for both sailors of her place; without one,
    // the stars are those asked for and the type comes from the shuffled list.
    const int equal = model ? model->level : stars;
    // Types above battleship are not matched in kind: who brings a carrier gets cruisers of her
    // stars at that place.
    const int type = !model ? InTurn(types, place) : model->type <= kBattleship ? model->type : int(kCruiser);
    // Drawn once for each pair, outside the loop over its sailors, so that both get the same.
    const Temper temper{between(0.7f, 1.4f), between(0.75f, 1.1f)};
    Pair& pair = pairs.emplace_back();
    for (Sailor& sailor : pair.sailors) {
      // Up to three levels either way, drawn for each sailor: two stars give 9, so 6 to 12. The
      // level follows the stars asked for, even if AnyShip had to take a lesser ship; it never
      // falls below 1.
      const int level = LevelFor(equal) + int(random() % 7) - 3;
      sailor = {Spoken(names.back()), AnyShip(random, type, equal), std::max(level, 1), temper};
      names.pop_back();
    }
  }
  return pairs;
}
}
