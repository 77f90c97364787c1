// Draws names, ships and tempers.
#include "tools/standin/servers/battle/muster.h"

#include "data/tables/meta_data.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/world/chance.h"

namespace standin {
enum { kCruiser = 1, kDestroyer, kBattleship, kCarrier, kSpecial = 6 };   // StdWarship.type: the computer sails these

static constexpr const char* kNames[] = {
    "潮汐",     "老船长",    "海风",     "白浪",       "北辰",    "灯塔守夜人", "远航的猫", "赤潮之刃", "黑帆",
    "雷雨",     "沙狐",      "半枚贝壳", "逆风",       "七海",    "铁锚",       "盐与星光", "灰鸥",     "慢慢开",
    "罗盘先生", "浪里白条",  "深蓝",     "不沉的木桶", "雾中人",  "三副小林",   "Marlin",   "Old Salt", "Nordwind",
    "Kestrel9", "Saltbeard", "Juno",     "Low Tide",   "Foghorn", "Ida Reef",   "Corvo",    "Halyard",  "Barnacle"};

template <class T>
static T Any(std::mt19937& random, const List<T>& of) {
  return InTurn(of, random());
}

int StarsOf(int ship) {
  const auto row = GetMetaData<StdWarship>(ship, false);
  return row ? row->level : 1;
}
int LevelFor(int stars) { return 4 * stars + 1; }

static int AnyShip(std::mt19937& random, int type, int stars) {
  List<int> ships;
  for (const auto [id, row] : GetMetaDataMap<StdWarship>())
    if (row->type == type && row->level == stars) ships.push_back(id);
  return ships.empty() ? AnyShip(random, type, stars - 1) : Any(random, ships);
}

List<Pair> Muster(std::mt19937& random, const List<int>& models, int stars) {
  const auto between = [&](float from, float to) { return std::uniform_real_distribution(from, to)(random); };
  List<std::string> names(std::begin(kNames), std::end(kNames));
  std::shuffle(names.begin(), names.end(), random);
  constexpr int kSeasoned = 4;   // captains whose ships have so many stars meet aircraft and missiles
  List<int> rare{kCruiser, kBattleship};
  if (stars >= kSeasoned) rare = {kCarrier, kSpecial, kCarrier, kBattleship};
  List<int> types{kCruiser, kCruiser, kDestroyer, kDestroyer, kBattleship, Any(random, rare)};
  std::shuffle(types.begin(), types.end(), random);
  List<Pair> pairs;
  for (std::size_t place = 0; place < models.size(); ++place) {
    const auto model = GetMetaData<StdWarship>(models[place], false);
    const int equal = model ? model->level : stars;
    const int type = !model ? InTurn(types, place) : model->type <= kBattleship ? model->type : int(kCruiser);
    const Temper temper{between(0.7f, 1.4f), between(0.75f, 1.1f)};
    Pair& pair = pairs.emplace_back();
    for (Sailor& sailor : pair.sailors) {
      const int level = LevelFor(equal) + int(random() % 7) - 3;
      sailor = {names.back(), AnyShip(random, type, equal), std::max(level, 1), temper};
      names.pop_back();
    }
  }
  return pairs;
}
}
