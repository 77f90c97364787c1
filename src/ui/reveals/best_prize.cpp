// Its Type tells which table the number in ShowParam2 is from.
#include "ui/reveals/best_prize.h"

#include <map>

#include "engine/lang/parse.h"
#include "tables/StdLotteryCore.h"
#include "ui/reveals/ShipModel2DShow.h"

// Turns a lottery's Type into a kind of model and has ShipModel2DShow present the id in
// ShowParam2. Types 0 to 3 all mean ships. The result is false for a Type outside 0 to 9, for an
// id of 0, and when ShowModel finds nothing to show.
bool ShowBestPrize(const StdLotteryCore& lottery, SceneObject& stage) {
  static const std::map<int, ModelType> kKinds{{0, ModelType::Ship},          {1, ModelType::Ship},
                                               {2, ModelType::Ship},          {3, ModelType::Ship},
                                               {4, ModelType::Paint},         {5, ModelType::CharacterSkin},
                                               {6, ModelType::KillBroadcast}, {7, ModelType::KillSpecialEffects},
                                               {8, ModelType::Title},         {9, ModelType::MascotSkin}};
  List<std::uint32_t> paints;
  // "7|0|9" gives the paints 7 and 9, as zeros are left out. Only ships make use of them.
  for (const std::string& paint : Split(lottery.Painting, "|"))
    if (const auto id = ParseOrZero<std::uint32_t>(paint)) paints.push_back(id);
  const auto kind = kKinds.find(lottery.Type);
  const auto id = ParseOrZero<std::uint32_t>(lottery.ShowParam2);
  if (kind != kKinds.end() && id) return bool(ShipModel2DShow::ShowModel(kind->second, id, stage, paints));
  // ShowModel clears the stage by itself; when it isn't called, the previous prize must be removed
  // here.
  ShipModel2DShow::Hide(stage);
  return false;
}
