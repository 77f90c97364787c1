// Drawings by name.
#include "engine/view/icons.h"

#include <gtest/gtest.h>

#include "art/kits.h"

using namespace view;

TEST(Icons, ANameMaySetAColourAndAddAMark) {
  // After the base name come a colour behind a colon, a mark behind a dot, and a plus at the end;
  // a mark can have a colour of its own. Each addition must change the pixels.
  for (const char* name : {"chest+", "chest:violet", "chest.timer", "chest:violet.timer+", "crate.bomb:red"}) {
    EXPECT_TRUE(HasIcon(name)) << name;
    EXPECT_NE(DrawIcon(name, 24).pixels, DrawIcon("chest", 24).pixels) << name;
  }
  // One unknown part makes the whole name unknown, though the chest itself exists.
  EXPECT_FALSE(HasIcon("chest:plaid"));
  EXPECT_FALSE(HasIcon("chest.nothing"));
}

TEST(Icons, ADeckHasFiftyFourCards) {
  int cards = 0;
  for (const char* suit : {"heart", "spade", "diamond", "club", "joker"})
    for (int rank = 0; rank < 20; ++rank) cards += HasIcon(suit + std::to_string(rank));
  EXPECT_EQ(cards, 54);
}

TEST(Icons, EveryDrawingStandsInOneKitOnly) {
  // FindDrawing returns one address for a name. If two kits had the same name, the entry in one of
  // them could not be at that address.
  for (const Drawings* kit :
       {&kIcons, &kItems, &kWeapons, &kTreasures, &kCards, &kProps, &kVoyage, &kScenery, &kThings, &kStars})
    for (const auto& [name, drawing] : *kit) EXPECT_EQ(FindDrawing(name), &drawing) << name << " is in two kits";
}

TEST(Icons, EveryDrawingCanBeReadAndLooksLikeNoOther) {
  std::map<std::vector<std::string>, std::string_view> known;
  for (const Drawings* kit : {&kIcons, &kItems, &kTreasures, &kCards, &kProps, &kVoyage, &kThings})
    for (const auto& [name, drawing] : *kit) {
      EXPECT_NO_THROW(DrawIcon(name, 16)) << name;
      // A drawing with something in own is drawn in another way than by its layers alone, so equal
      // layers would not prove it a copy.
      if (!drawing.own.empty()) continue;
      // The layers are the key: the first drawing with them is kept, and a second one gets that
      // entry back, which names its twin in the message.
      const auto [other, isNew] = known.try_emplace({drawing.layers.begin(), drawing.layers.end()}, name);
      EXPECT_TRUE(isNew) << name << " is drawn as " << other->second;
    }
}
