// Names of pictures lead to faces and icons, always to the same ones.
#include "engine/widgets/skin.h"

#include <gtest/gtest.h>

#include "art/skin_names.h"
#include "engine/view/canvas.h"
#include "engine/widgets/skin_faces.h"

// Checks how the name of a picture becomes something drawn: a face with its detail, an icon, or a
// caption's colour. The drawing tests put a sprite or a texture onto a fresh canvas and count its
// shapes, so they show that something is there, not what it looks like. Tables of names hold the
// expected result beside the name.
TEST(Skin, NamesSayWhatAPictureShows) {
  const struct {
    const char *name, *face, *detail;
  } cases[] = {{"button_hong01", "danger", ""}, {"button_yellow", "primary", ""},
               {"qiri_btn2", "secondary", ""},  {"S_violet", "slot", "3"},
               {"s_lv", "slot", "1"},           {"iconBottomNewD_04", "slot", "3"},
               {"flag5", "flag", "5"},          {"jinjie_7", "stage/1", "7"},
               {"VIPF8", "badge/1", "V8"},      {"shipType2", "class", "2"},
               {"sshi_xuan_1", "glow", ""},     {"arrowRight", "arrow", "right"},
               {"信号2", "signal/1", "2"},      {"s_x_三颗星", "stars", "3"},
               {"物品颜色_紫", "slot", "3"},    {"slot/4", "slot", "4"},
               {"round/gift", "round", "gift"}, {"s_y_五颗星", "starplaces", "5"}};
  for (const auto& one : cases) {
    // The expected face goes through the same lookup, and only its draw is compared; VIPF8 must
    // draw as badge/1 does but carry the detail V8.
    EXPECT_EQ(FaceNamed(one.name).draw, FaceNamed(one.face).draw) << one.name;
    EXPECT_EQ(FaceNamed(one.name).detail, one.detail) << one.name;
  }
}

TEST(Skin, IconsAreFoundByEnglishAndChineseWords) {
  const struct {
    const char *name, *icon;
  } cases[] = {{"Gui/Icons/Items/ingot", "ingot"},
               {"baoxiang2", "chest"},
               {"xu_suo", "lock"},
               {"Common_gold", "gold"},
               {"钻石icon", "gem"},
               {"ShipIcon", "ship"},
               {"Gui/Icons/Items/77", "77"}};
  // A name without a known word keeps its last part: Gui/Icons/Items/77 gives 77.
  for (const auto& one : cases) EXPECT_EQ(IconFor(one.name), one.icon);
}

TEST(Skin, EverythingDrawsSomething) {
  SceneObject object;
  Sprite& sprite = object.Add<Sprite>();
  Texture& texture = object.Add<Texture>();
  for (const char* name : {"unknown_77", "panel", "popup/title", "信号1", "Gui/Icons/Ship/13013", "Gui/Icons/Head/3",
                           "Gui/Textures/512/Map/9"}) {
    view::Canvas canvas;
    sprite.spriteName = texture.path = name;
    DrawSprite(canvas, {0, 0, 100, 60}, sprite, {});
    // Both draws share the canvas, so the texture has to push the count above what the sprite
    // left.
    const std::size_t shapes = canvas.Shapes().size();
    EXPECT_GT(shapes, 0u) << name;
    DrawTexture(canvas, {0, 0, 100, 60}, texture);
    EXPECT_GT(canvas.Shapes().size(), shapes) << name;
  }
}

TEST(Skin, ATextureThatTheRulesDontNameDrawsNothing) {
  SceneObject object;
  Texture& texture = object.Add<Texture>();
  // A folder without a picture's name; unlike unknown_77 above, it must leave the canvas empty.
  texture.path = "Gui/Textures/UserFrame/";
  view::Canvas canvas;
  DrawTexture(canvas, {0, 0, 100, 60}, texture);
  EXPECT_TRUE(canvas.Shapes().empty());
}

TEST(Skin, ARankHasAsManyPlacesForStarsInEachRow) {
  SceneObject object;
  Sprite& sprite = object.Add<Sprite>();
  for (const float width : {48.f, 80.f, 140.f})
    for (const auto& [stars, places] : {std::pair(0, 5u), {2, 5u}, {5, 5u}, {6, 6u}, {10, 10u}}) {
      view::Canvas canvas;
      sprite.spriteName = Format("stars/{0}", stars);
      DrawSprite(canvas, {0, 0, width, 16}, sprite, {});
      EXPECT_EQ(canvas.Shapes().size(), places) << stars << " stars, " << width << " wide";
    }
}

TEST(Skin, CaptionsFitTheirButtons) {
  EXPECT_NE(CaptionColour("primary", Button::State::Normal), CaptionColour("secondary", Button::State::Normal));
  // A picture's name and the name of its face must lead to the same colour.
  EXPECT_EQ(CaptionColour("button_yellow", Button::State::Normal), CaptionColour("primary", Button::State::Normal));
  EXPECT_EQ(CaptionColour("tag/4", Button::State::Normal), CaptionColour("primary", Button::State::Normal));
  EXPECT_LT(CaptionColour("primary", Button::State::Disabled).a, 1);
}
