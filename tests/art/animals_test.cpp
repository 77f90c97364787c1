// Pets and sea creatures: drawn by name, and put together from parts that move.
#include "art/animals.h"

#include <gtest/gtest.h>

using namespace view;

TEST(Animals, HaveAPictureUnderEachNameOfTheRules) {
  // Each of the 18 pets is asked for with five endings, 90 names in all; 19 is the first number
  // that must be unknown.
  for (int pet = 1; pet <= 18; ++pet)
    for (const char* end : {"", "_head", "_female", "_rare", "_female_rare_head"})
      EXPECT_TRUE(HasAnimal("pet_" + std::to_string(pet) + end)) << pet << end;
  EXPECT_TRUE(HasAnimal("pet_17_skin12_head"));
  EXPECT_FALSE(HasAnimal("pet_19"));
  EXPECT_NE(DrawAnimal("pet_1", 32).pixels, DrawAnimal("pet_1_female", 32).pixels);
  EXPECT_NE(DrawAnimal("pet_1", 32).pixels, DrawAnimal("pet_1", 32, Pose::ASLEEP).pixels);
}

TEST(Animals, HaveEachPartOnItsRim) {
  Canvas canvas;
  DrawAnimal(canvas, {0, 0, 60, 60}, "pet_6", 0.6);
  const List<Shape>& shapes = canvas.Shapes();   // first all rims, then all parts
  // With rims in the first half and parts in the second, shape i and shape parts + i belong
  // together. Equal rectangles mean that a rim moves along with its part.
  const std::size_t parts = shapes.size() / 2;
  ASSERT_GT(parts, 4u);
  for (std::size_t i = 0; i < parts; ++i) EXPECT_EQ(shapes[i].rect, shapes[parts + i].rect) << i;
}

TEST(Animals, PartsStayWithinTheirPictureAtEverySize) {
  for (const float edge : {33.f, 71.f, 107.f}) {
    Canvas canvas;
    DrawAnimal(canvas, {0, 0, edge, edge}, "fish_4", 0.6);
    for (const Shape& shape : canvas.Shapes()) {
      const PictureSource& source = SourceOf(shape.picture);
      // A source promises its size before it is drawn, and the drawing has to keep to it. The
      // parts may pass the right edge by 8 as they move: up to 41 for an edge of 33.
      EXPECT_EQ(source.draw().size, source.size);
      EXPECT_LE(shape.rect.x + shape.rect.w, edge + 8) << "but for its movement";
    }
  }
}

// Over time only the place and turn of the shapes may change. The same picture ids at both moments
// show that nothing had to be painted again.
TEST(Animals, MoveWithoutBeingDrawnAnew) {
  const auto shapesAt = [](double seconds, bool flipped) {
    Canvas canvas;
    DrawAnimal(canvas, {100, 100, 60, 60}, "fish_1", seconds, Pose::SITTING, flipped);
    return canvas.Shapes();
  };
  const List<Shape> first = shapesAt(0, false), later = shapesAt(0.6, false), flipped = shapesAt(0, true);
  ASSERT_EQ(first.size(), later.size());
  EXPECT_NE(first[0].turn, later[0].turn);
  for (std::size_t i = 0; i < first.size(); ++i) {
    EXPECT_EQ(first[i].picture, later[i].picture);
    // The box runs from 100 to 160, so its middle is 130. A part centred at 120 must be at 140
    // when flipped: 120 - 130 equals 130 - 140.
    EXPECT_NEAR(first[i].rect.Centre().x - 130, 130 - flipped[i].rect.Centre().x, 0.01f);   // about its middle
  }
}
