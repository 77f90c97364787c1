// Pets in each mood, and what swims past: all in motion.
#include <cmath>

#include "art/animals.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Lays out a backdrop of cards and places the animals on it from the given seconds alone, with no
// state kept between draws.
class Animals : public Sample {
 public:
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    canvas.Draw({.rect = canvas.Whole(), .fill = {0x2f86b8ff, 0x0c2a4aff}});
    for (int i = 0; i < 18; ++i) {
      // Nine cards a row by whole-number division: i = 10 gives column 1 of row 1, at 174, 166.
      const Rect card{40 + i % 9 * 134.f, 20 + i / 9 * 146.f, 126, 138};
      canvas.Draw(
          {.rect = card, .radius = RADIUS, .border = 2, .fill = {RAISED, RAISED_LOW}, .edge = RARITY[i / 6 + 2]});
      const Pose pose = i % 3 == 2 ? Pose::ASLEEP : i % 3 == 1 ? Pose::HAPPY : Pose::SITTING;
      // The shifted clock keeps neighbours from moving in step.
      DrawAnimal(canvas, card.Inset(5, 11), "pet_" + std::to_string(i + 1), seconds + i * 0.37, pose);
    }
    for (int i = 0; i < 10; ++i) Swim(canvas, "fish_" + std::to_string(i + 1), i, seconds);
    const char* others[] = {"treasure_fish", "jellyfish", "crab", "octopus", "kraken", "sea_serpent"};
    for (int i = 0; i < 6; ++i) DrawAnimal(canvas, {40 + i * 200.f, 560, 150, 150}, others[i], seconds + i * 0.3);
  }

 private:
  static void Swim(Canvas& canvas, const std::string& fish, int i, float seconds) {
    // Each fish goes 1300 pixels out and back: way 2000 means x 600 on the return, drawn mirrored.
    // Starts 260 apart spread the ten evenly over the 2600.
    const float way = std::fmod(i * 260 + seconds * (40 + i * 5), 2600.f), x = way < 1300 ? way : 2600 - way;
    DrawAnimal(canvas, Rect::Around({x, 380 + i % 3 * 70 + 8 * std::sin(seconds + i)}, 100), fish,
               seconds * 2 + i * 0.2, Pose::SITTING, way >= 1300);
  }
};

}

std::unique_ptr<Sample> MakeAnimals() { return std::make_unique<Animals>(); }

}
