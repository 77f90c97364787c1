// Where shapes end up on the screen. Runs without OpenGL.
#include "engine/view/canvas.h"

#include <gtest/gtest.h>

using namespace view;

// Draws into a canvas and reads back the shapes it collected, in pixels and with the transforms
// and clips already worked in. Transforms last as long as their Pushed object, while clips are
// ended by hand in the reverse order. The numbers are given in units and multiplied by the pixels
// per unit.
TEST(Canvas, TransformsNestAndEnd) {
  Canvas canvas({1280, 720}, 2);
  canvas.Draw({.rect = {10, 20, 30, 40}, .radius = 4});
  {
    Pushed window(canvas, {.move = {100, 0}, .scale = vec2(0.5f), .pivot = {10, 20}, .alpha = 0.5f});
    canvas.Draw({.rect = {10, 20, 30, 40}, .radius = 4});
    Pushed button(canvas, {.pivot = {25, 40}, .turn = 0.25f, .alpha = 0.5f});
    canvas.Draw({.rect = {10, 20, 30, 40}});
  }
  canvas.Draw({.rect = {10, 20, 30, 40}});
  const List<Shape>& shapes = canvas.Shapes();
  ASSERT_EQ(shapes.size(), 4u);
  EXPECT_EQ(shapes[0].rect, (Rect{20, 40, 60, 80}));
  EXPECT_EQ(shapes[0].radius, 8);
  // The left edge is the pivot and stays at 10, moves by 100 and is doubled: 220. The width is
  // halved and doubled again, so it stays 30.
  EXPECT_EQ(shapes[1].rect, (Rect{220, 40, 30, 40}));
  EXPECT_EQ(shapes[1].radius, 4);
  EXPECT_EQ(shapes[1].alpha, 0.5f);
  // The button turns about its own centre, so just the window moves it: 10 + 15 / 2 + 100 = 117.5
  // units, or 235 pixels.
  EXPECT_NEAR(shapes[2].rect.Centre().x, 235, 0.001f);
  EXPECT_NEAR(shapes[2].rect.Centre().y, 60, 0.001f);
  EXPECT_EQ(shapes[2].turn, 0.25f);
  EXPECT_EQ(shapes[2].alpha, 0.25f);
  EXPECT_EQ(shapes[3].rect, shapes[0].rect);
}

TEST(Canvas, ClipsNestAndDropWhatCantBeSeen) {
  Canvas canvas;
  canvas.Clip({0, 0, 100, 100});
  canvas.Clip({50, 50, 100, 100}, 6);
  canvas.Draw({.rect = {60, 60, 10, 10}});
  // Inside the inner clip, which reaches 150, but outside the outer one, which ends at 100; so it
  // is dropped and three of four shapes remain.
  canvas.Draw({.rect = {110, 60, 10, 10}});
  canvas.Unclip();
  canvas.Draw({.rect = {10, 10, 10, 10}});
  canvas.Unclip();
  canvas.Draw({.rect = {110, 60, 10, 10}});
  ASSERT_EQ(canvas.Shapes().size(), 3u);
  EXPECT_EQ(canvas.Shapes()[0].clip, (Rect{50, 50, 50, 50}));
  EXPECT_EQ(canvas.Shapes()[0].clipSoft, 6);
  EXPECT_EQ(canvas.Shapes()[1].clip, (Rect{0, 0, 100, 100}));
}

TEST(Canvas, LettersAreDrawnInTheSizeInWhichTheyShow) {
  const auto letter = [](float pixelsPerUnit, const Transform& transform) {
    Canvas canvas({1280, 720}, pixelsPerUnit);
    Pushed pushed(canvas, transform);
    canvas.Text({0, 0, 100, 40}, "军", {20});
    return canvas.Shapes().back();
  };
  const Shape plain = letter(1, {}), fine = letter(2, {}), large = letter(1, {.scale = vec2(2)});
  EXPECT_NE(fine.picture, plain.picture);
  // Pixel density and scale count alike: a letter of 20 at twice the size needs the same picture
  // either way.
  EXPECT_EQ(fine.picture, large.picture);
  const Shape growing = letter(1, {.scale = vec2(2), .moving = true});   // stretched: a tween would need one a frame
  EXPECT_EQ(growing.picture, plain.picture);
  EXPECT_EQ(growing.rect.w, plain.rect.w * 2);
}
