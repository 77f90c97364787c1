// Images, icons, the atlas that holds them, and what the screen keeps from one frame to the next.
#include <chrono>
#include <cmath>
#include <thread>

#include "engine/view/art/drawing.h"
#include "engine/view/atlas.h"
#include "engine/view/icons.h"
#include "engine/view/screen.h"
#include "engine/view/showcase.h"
#include "engine/view/world_renderer.h"

#include <gtest/gtest.h>

using namespace view;

TEST(Images, SurviveTheirFilesAndDamagedOnesAreRefused) {
  const Image image{{2, 1}, {0xff0000ff, 0x80ffffff}};
  const std::string png = EncodePng(image);
  EXPECT_EQ(DecodeImage(png).pixels, image.pixels);
  EXPECT_EQ(DecodeImage(EncodeJpeg({{16, 8}, std::vector<std::uint32_t>(128, 0xffffffff)})).size, ivec2(16, 8));
  for (const std::string& bytes :
       {std::string(), std::string("\x89PNG"), png.substr(0, png.size() / 2), std::string("\xff\xd8\xff")})
    EXPECT_FALSE(DecodeImage(bytes));
}

TEST(Icons, AnUnknownNameGivesABadgeThatStaysTheSame) {
  EXPECT_TRUE(HasIcon("gold"));
  EXPECT_TRUE(HasIcon("attack+"));
  EXPECT_FALSE(HasIcon("no such thing"));
  EXPECT_EQ(DrawIcon("no such thing", 24).pixels, DrawIcon("no such thing", 24).pixels);
  EXPECT_NE(DrawIcon("attack+", 24).pixels, DrawIcon("attack", 24).pixels);
}

TEST(Icons, ANameMaySetAColourAndAddAMark) {
  for (const char* name : {"chest:violet", "chest.timer", "chest:violet.timer+", "crate.bomb:red"}) {
    EXPECT_TRUE(HasIcon(name)) << name;
    EXPECT_NE(DrawIcon(name, 24).pixels, DrawIcon("chest", 24).pixels) << name;
  }
  EXPECT_FALSE(HasIcon("chest:plaid"));
  EXPECT_FALSE(HasIcon("chest.nothing"));
}

TEST(Icons, ADeckHasFiftyFourCards) {
  int cards = 0;
  for (const char* suit : {"heart", "spade", "diamond", "club", "joker"})
    for (int rank = 0; rank < 20; ++rank) cards += HasIcon(suit + std::to_string(rank));
  EXPECT_EQ(cards, 54);
}

TEST(Icons, EveryDrawingCanBeReadAndStandsInOneKitOnly) {
  std::map<std::vector<std::string>, std::string_view> known;
  for (const Kit* kit : {&kIcons, &kItems, &kTreasures, &kCards, &kProps, &kVoyage, &kThings})
    for (const auto& [name, drawing] : *kit) {
      EXPECT_NO_THROW(DrawIcon(name, 16)) << name;
      EXPECT_EQ(FindDrawing(name), &drawing) << name << " is in two kits";
      if (!drawing.own.empty()) continue;
      const auto [other, isNew] = known.try_emplace({drawing.layers.begin(), drawing.layers.end()}, name);
      EXPECT_TRUE(isNew) << name << " is drawn as " << other->second;
    }
}

// Needs OpenGL; software will do.
struct ScreenTest : testing::Test {
  void SetUp() override {
    if (!screen.CanDraw()) GTEST_SKIP() << "no OpenGL here";
  }
  view::Screen screen{{.size = {320, 180}, .headless = true, .quality = Quality::Lowest}};
};

TEST_F(ScreenTest, AFullAtlasKeepsWhatIsInUse) {
  Atlas atlas([](const World&, ivec2) { return Image{}; });
  const auto shapeOf = [](int i) {
    const std::string name = "square " + std::to_string(i);
    return Shape{.picture = ImagePicture(name, {ivec2(100), std::vector<std::uint32_t>(10000, 0xff000000u + i)})};
  };
  const List<Shape> kept{shapeOf(1), shapeOf(2)};
  for (int i = 0; i < 600; ++i) {   // a hundred fit at first
    List<Shape> shapes = kept;
    shapes.push_back(shapeOf(100 + i));
    atlas.Load(shapes);
    for (const Shape& shape : shapes) ASSERT_TRUE(atlas.Has(shape.picture)) << i;
  }
  GLint edge = 0;
  BindTexture(WORK_UNIT, atlas.Texture());
  glGetTexLevelParameteriv(GL_TEXTURE_2D, 0, GL_TEXTURE_WIDTH, &edge);
  EXPECT_EQ(edge, 2048) << "old ones went, so that it hardly grew";
  std::vector<std::uint32_t> texels(std::size_t(edge) * edge);
  glGetTexImage(GL_TEXTURE_2D, 0, GL_RGBA, GL_UNSIGNED_BYTE, texels.data());
  for (int i = 0; i < 2; ++i) {
    const ivec2 corner = vec2(atlas.PartOf(kept[i].picture)) * float(edge);
    EXPECT_EQ(texels[std::size_t(corner.y + 99) * edge + corner.x + 99], 0xff000001u + i);
  }
}

TEST_F(ScreenTest, LargePicturesComeLaterAndFadeIn) {
  const auto drawWorld = [](const World&, ivec2 size) { return Image{size, std::vector<std::uint32_t>(size.x)}; };
  Atlas atlas(drawWorld, std::make_unique<Studio>(Quality::Lowest));
  const List<Shape> shapes{{.picture = IconPicture("anchor", 30)},
                           {.picture = IconPicture("anchor", 300)},
                           {.picture = ShipPicture(TypicalShip(ShipClass::Cruiser), {80, 50})}};
  atlas.Load(shapes);
  EXPECT_EQ(atlas.Shown(shapes[0].picture), 1);
  for (const PictureId large : {shapes[1].picture, shapes[2].picture}) {
    EXPECT_FALSE(atlas.Has(large));
    for (int wait = 0; !atlas.Has(large) && wait < 3000; ++wait) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      atlas.Load(shapes);
    }
    ASSERT_TRUE(atlas.IsChanging(large));
    EXPECT_LT(atlas.Shown(large), 0.5f);
  }
  for (int frame = 0; frame < 10; ++frame) atlas.Load(shapes);
  EXPECT_FALSE(atlas.IsChanging(shapes[2].picture));
}

TEST(Images, ThoseNotAskedForLatelyMakeRoom) {
  const auto add = [](int i) {
    ImagePicture("large " + std::to_string(i), {ivec2(1024), std::vector<std::uint32_t>(1 << 20, 0xffffffffu)});
  };
  for (int i = 0; i < 16; ++i) add(i);
  EXPECT_TRUE(ImageNamed("large 0"));
  add(16);
  EXPECT_TRUE(ImageNamed("large 0"));
  EXPECT_FALSE(ImageNamed("large 1"));
}

TEST_F(ScreenTest, AnUnchangedInterfaceIsDrawnOnce) {
  Canvas canvas = screen.MakeCanvas();
  const auto draw = [&](float x) {
    canvas.Clear();
    canvas.Draw({.rect = {x, 10, 400, 400}, .fill = 0xff0000ff});
    return screen.Show({.canvas = &canvas});
  };
  EXPECT_TRUE(draw(10));
  EXPECT_FALSE(draw(10));
  screen.Refresh();
  EXPECT_TRUE(draw(10));
  EXPECT_TRUE(draw(20));
  const Image shot = screen.Shot({.canvas = &canvas});
  EXPECT_EQ(shot.pixels[90 * 320 + 50], 0xff0000ffu);
  EXPECT_NE(shot.pixels[90 * 320 + 300], 0xff0000ffu);
  screen.Resize({640, 360});
  EXPECT_EQ(screen.MakeCanvas().Size(), vec2(1280, 720));
  EXPECT_TRUE(draw(20));
}

// What stands still is copied from frame to frame; none of it may outlive a move of the camera or of a ship.
TEST_F(ScreenTest, KeptPartsOfASceneNeverGoStale) {
  const ivec2 size(320, 180);
  const auto worldAt = [](float turn, float shipAt) {
    World world = HarbourWorld(TypicalShip(ShipClass::Destroyer), 5);
    world.camera.target.x += turn;
    world.actors[0].pose[3].z += shipAt;
    return world;
  };
  WorldRenderer renderer(LevelOf(Quality::Low));
  for (const auto& [turn, shipAt] : {std::pair(0.f, 0.f), {30.f, 0.f}, {60.f, 0.f}, {60.f, 40.f}, {60.f, 80.f}}) {
    Image kept;
    for (int frame = 0; frame < 23; ++frame) kept = ReadPixels(renderer.Draw(worldAt(turn, shipAt), size));
    const Image fresh = ReadPixels(WorldRenderer(LevelOf(Quality::Low)).Draw(worldAt(turn, shipAt), size));
    double difference = 0;
    for (std::size_t i = 0; i < kept.pixels.size(); ++i)
      difference += std::abs(int(kept.pixels[i] >> 8 & 255) - int(fresh.pixels[i] >> 8 & 255));
    EXPECT_LT(difference / kept.pixels.size(), 0.5) << turn << " " << shipAt;
  }
}
