// Images, icons, the atlas that holds them, and what the screen keeps from one frame to the next.
#include <SDL_video.h>

#include <chrono>
#include <cmath>
#include <thread>

#include "engine/view/atlas.h"
#include "engine/view/brushes/drawing.h"
#include "engine/view/icons.h"
#include "engine/view/land.h"
#include "engine/view/screen.h"
#include "engine/view/world_renderer.h"

#include <gtest/gtest.h>

using namespace view;

// Follows pictures from their file bytes through the image store and the atlas to the finished
// screen, and checks what may be kept between frames. Tests of the atlas call Load once for each
// pretended frame, and a picture may be missing at first and fade in later. Those of the screen
// look at what Show returns, which tells whether anything was drawn. The last test compares kept
// parts of a scene with a fresh drawing.
TEST(Images, SurviveTheirFilesAndDamagedOnesAreRefused) {
  const Image image{{2, 1}, {0xff0000ff, 0x80ffffff}};
  const std::string png = EncodePng(image);
  // PNG keeps the pixels exactly, half-transparent ones included. JPEG loses detail, so just the
  // size is compared for it.
  EXPECT_EQ(DecodeImage(png).pixels, image.pixels);
  EXPECT_EQ(DecodeImage(EncodeJpeg({{16, 8}, std::vector<std::uint32_t>(128, 0xffffffff)})).size, ivec2(16, 8));
  for (const std::string& bytes :
       {std::string(), std::string("\x89PNG"), png.substr(0, png.size() / 2), std::string("\xff\xd8\xff")})
    EXPECT_FALSE(DecodeImage(bytes));
}

TEST(Icons, DrawingsAndKindsMakeThemselvesKnown) {
  static const Drawings kit{{"cross of the tests", {"red R 40 10 20 80 0"}}};
  static const IconKind kind{[](std::string_view name) { return name == "disc of the tests"; },
                             [](std::string_view, int edge) { return Image{ivec2(edge), {}}; }};
  EXPECT_TRUE(HasIcon("cross of the tests:blue+"));
  EXPECT_TRUE(HasIcon("disc of the tests"));
  EXPECT_FALSE(CanMove("disc of the tests"));
  EXPECT_FALSE(HasIcon("no such thing"));
  // An unknown name still gives a picture, and the same one each time.
  EXPECT_EQ(DrawIcon("no such thing", 24).pixels, DrawIcon("no such thing", 24).pixels) << "its badge";
}

// Needs OpenGL; software will do.
struct ScreenTest : testing::Test {
  void SetUp() override {
    // A skip in SetUp keeps the test's own body from running, so the tests below needn't ask
    // again.
    if (!screen.CanDraw()) GTEST_SKIP() << "no OpenGL here";
  }
  view::Screen screen{{.size = {320, 180}, .headless = true, .quality = Quality::Lowest}};
};

TEST_F(ScreenTest, AFullAtlasKeepsWhatIsInUse) {
  Atlas atlas([](const World&, ivec2) { return Image{}; });
  // The colour carries the number, so that the texels can later show whose picture they are.
  const auto shapeOf = [](int i) {
    const std::string name = "square " + std::to_string(i);
    return Shape{.picture = ImagePicture(name, {ivec2(100), std::vector<std::uint32_t>(10000, 0xff000000u + i)})};
  };
  const List<Shape> kept{shapeOf(1), shapeOf(2)};
  // 600 squares of 100 by 100 are six million texels, more than the 2048 by 2048 checked below can
  // hold. The two kept ones are asked for in each turn and must never give way.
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
    // The atlas gives the place as a fraction of its edge. The texel 99 further on both ways is
    // the last of the square, so it would show a picture that was overwritten or cut off.
    const ivec2 corner = vec2(atlas.PartOf(kept[i].picture)) * float(edge);
    EXPECT_EQ(texels[std::size_t(corner.y + 99) * edge + corner.x + 99], 0xff000001u + i);
  }
}

TEST_F(ScreenTest, LargePicturesComeLaterAndFadeIn) {
  const auto drawWorld = [](const World&, ivec2 size) { return Image{size, std::vector<std::uint32_t>(size.x)}; };
  Atlas atlas(drawWorld, std::make_unique<Studio>(Quality::Lowest));
  const List<Shape> shapes{{.picture = IconPicture("anchor", 30)},
                           {.picture = IconPicture("anchor", 300)},
                           {.picture = AddPicture({.size = {80, 50}, .world = [] { return World(); }})}};
  atlas.Load(shapes);
  // The small icon is there after the first Load and fully shown; the two large ones aren't there
  // yet.
  EXPECT_EQ(atlas.Shown(shapes[0].picture), 1);
  for (const PictureId large : {shapes[1].picture, shapes[2].picture}) {
    EXPECT_FALSE(atlas.Has(large));
    // Load is also what takes in finished pictures, so waiting without calling it would never end.
    // The limit is about half a minute.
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

TEST_F(ScreenTest, PicturesForWhichAFrameHadNoTimeAreDrawnOnceTheyAreThere) {
  Atlas atlas([](const World&, ivec2) { return Image{}; }, std::make_unique<Studio>(Quality::Lowest));
  List<Shape> shapes;
  for (int i = 0; i < 6; ++i)
    shapes.push_back({.picture = AddPicture({.size = {20, 20}, .draw = [] {
                                               std::this_thread::sleep_for(std::chrono::milliseconds(9));
                                               return Image{ivec2(20), std::vector<std::uint32_t>(400)};
                                             }})});
  atlas.Load(shapes);
  ASSERT_FALSE(atlas.Has(shapes[5].picture));
  for (int wait = 0; !atlas.Has(shapes[5].picture) && wait < 3000; ++wait) {
    atlas.Load(shapes);
    // Pictures that arrive late must still be fading in when first seen, not jump into view.
    for (std::size_t i = 1; i < shapes.size(); ++i)
      if (atlas.Has(shapes[i].picture)) EXPECT_TRUE(atlas.IsChanging(shapes[i].picture)) << i;
  }
  EXPECT_TRUE(atlas.Has(shapes[5].picture));
}

TEST(Images, ThoseNotAskedForLatelyMakeRoom) {
  const auto add = [](int i) {
    // Each image takes 4 MiB, so the first sixteen come to 64 MiB.
    ImagePicture("large " + std::to_string(i), {ivec2(1024), std::vector<std::uint32_t>(1 << 20, 0xffffffffu)});
  };
  for (int i = 0; i < 16; ++i) add(i);
  // Asking counts as use. It makes "large 1" the one left unused longest, and that is the one to
  // go when the seventeenth comes.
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
  // Forces a drawing although nothing on the canvas has changed.
  screen.Refresh();
  EXPECT_TRUE(draw(10));
  EXPECT_TRUE(draw(20));
  const Image shot = screen.Shot({.canvas = &canvas});
  // The canvas of 1280 units is shown on 320 pixels, so the square from 20 to 420 covers columns 5
  // to 105. Column 50 lies in it and column 300 doesn't.
  EXPECT_EQ(shot.pixels[90 * 320 + 50], 0xff0000ffu);
  EXPECT_NE(shot.pixels[90 * 320 + 300], 0xff0000ffu);
  SDL_SetWindowSize(screen.Window(), 640, 360);
  screen.Resize();
  // Twice the window in the same proportions leaves the canvas at the same size in units; just the
  // pixels per unit grow.
  EXPECT_EQ(screen.MakeCanvas().Size(), vec2(1280, 720));
  EXPECT_TRUE(draw(20));
}

TEST_F(ScreenTest, SmallChangesWaitForTheSceneButNotAfterATouch) {
  const World sea;
  Canvas canvas = screen.MakeCanvas();
  const auto draw = [&](float x, bool isAwaited) {
    canvas.Clear();
    canvas.Draw({.rect = {x, 10, 40, 40}, .fill = 0xff0000ff});
    return screen.Show({.world = &sea, .canvas = &canvas, .isAwaited = isAwaited});
  };
  EXPECT_TRUE(draw(10, false));
  // A small change of the interface alone isn't worth a drawing yet. When it is awaited, the same
  // kind of change is drawn at once.
  EXPECT_FALSE(draw(20, false));
  EXPECT_TRUE(draw(30, true));
}

// What stands still is copied from frame to frame; none of it may outlive a move of the camera or of a thing.
TEST_F(ScreenTest, KeptPartsOfASceneNeverGoStale) {
  const ivec2 size(320, 180);
  const auto worldAt = [](float turn, float towerAt) {
    // Static, so that the models are built once and are the same for both renderers.
    static const Model tower = BuildLighthouse(), quay = BuildHarbour(-15);
    World world;
    // The time stands still, so that a difference between the pictures can't come from something
    // moving with it.
    world.seconds = 5;
    world.camera = {{65, 19, 95}, {turn, 14, 18}, 36};
    world.actors = {{tower}, {quay}};
    // The fourth column of the matrix holds the position, so this moves the tower along z.
    world.actors[0].pose[3].z = towerAt;
    return world;
  };
  WorldRenderer renderer(LevelOf(Quality::Low));
  // The camera turns first, then the tower moves under a still camera, so both reasons to throw
  // kept parts away are tried with one renderer.
  for (const auto& [turn, towerAt] : {std::pair(0.f, 0.f), {30.f, 0.f}, {60.f, 0.f}, {60.f, 40.f}, {60.f, 80.f}}) {
    Image kept;
    // Repeated frames of an unchanged scene give the renderer the chance to reuse what it kept.
    for (int frame = 0; frame < 23; ++frame) kept = ReadPixels(renderer.Draw(worldAt(turn, towerAt), size));
    // A new renderer has nothing kept and so shows how the scene should look.
    const Image fresh = ReadPixels(WorldRenderer(LevelOf(Quality::Low)).Draw(worldAt(turn, towerAt), size));
    double difference = 0;
    // Compares the green channel alone; on average it may differ by less than half a step of 255.
    for (std::size_t i = 0; i < kept.pixels.size(); ++i)
      difference += std::abs(int(kept.pixels[i] >> 8 & 255) - int(fresh.pixels[i] >> 8 & 255));
    EXPECT_LT(difference / kept.pixels.size(), 0.5) << turn << " " << towerAt;
  }
}
