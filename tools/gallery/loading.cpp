// Shown while a scene loads: one ship, a tip, the progress.
#include <cmath>
#include "engine/view/stage.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Shows a loading screen: two ships at sea with a story, a tip and a progress bar on darkened
// edges. The ships are built once with the object, while the world around them is set up anew each
// frame and only points to them, so they must outlive the drawing. Nothing is really loaded; the
// progress is a fixed number.
class Loading : public Sample {
  void Draw(Stage& stage, float seconds) override {
    World world;
    world.seconds = seconds;
    world.weather.sun = {0.62f, 0.40f, 0.70f};
    world.camera = {{118, 13, 190}, {24, 23, 50}, 44};
    AddVessel(world, {&mShip, {0, 0}, 0, 1});
    AddVessel(world, {&mEscort, {-270, -120}, 0.05f, 1});
    stage.Behind(world);

    Canvas& canvas = stage.canvas;
    const vec2 size = stage.canvas.Size();
    canvas.Draw({.rect = {0, 0, 760, size.y}, .fill = {0x050c1698, 0x050c1600, true}});
    canvas.Draw({.rect = {0, size.y - 230, size.x, 230}, .fill = {0x050c1600, 0x050c16e8}});

    Rect story{48, 56, 420, 400};
    DrawFlag(canvas, {story.x, story.y, 48, 32}, 1);
    canvas.Text({story.x + 60, story.y, 300, 32}, "曙海王国 · 战列舰", LABEL.In(TEXT_SOFT));
    canvas.Text({story.x, story.y + 46, story.w, 56}, "王冠号", {44, TEXT, true, 0x07111ca0});
    Stars(canvas, {story.x, story.y + 112}, 24, 5, 5);
    canvas.Text({story.x, story.y + 150, story.w, 26}, "快得能跟上巡洋舰，", {17, TEXT, false, 0x07111c90});
    canvas.Text({story.x, story.y + 178, story.w, 26}, "重得让巡洋舰不敢并排。", {17, TEXT, false, 0x07111c90});

    // Sets both the bar and the glowing head at its end. The "68%" below is separate text and must
    // be changed with it.
    constexpr float PART = 0.68f;
    Rect foot{48, size.y - 112, size.x - 96, 84};
    Rect tip = foot.Top(28, 12);
    // Tag returns the width it took, so the tip's text starts 12 after it whatever the label's
    // length.
    tip.x += Tag(canvas, {tip.x, tip.y + 4}, "小贴士", {GOLD, GOLD_LOW}, 0x3a1c02ff) + 12;
    canvas.Text(tip, "驱逐舰看得远、藏得深，是舰队的眼睛。", LABEL);
    const Rect bar = foot.Top(12, 8);
    DrawBar(canvas, bar, PART, {CYAN, CYAN_LOW});
    const vec2 head(bar.x + bar.w * PART, bar.Centre().y);
    canvas.Draw({.rect = Rect::Around(head, 34), .radius = 17, .soft = 12, .fill = Fade(CYAN, 0.7f)});
    canvas.Draw({.rect = Rect::Around(head, 20), .radius = 10, .border = 2, .fill = {TEXT, 0xbfeaf4ff}, .edge = CYAN});
    canvas.Text(foot, "正在驶入战区……", CAPTION);
    // Starts from foot.x again because tip.x has moved; only the height of the line is borrowed
    // from the tip.
    canvas.Text({foot.x, tip.y, foot.w, tip.h}, "68%", HEADING.At(Align::Right));
  }

  ShipModel mShip = BuildShip(ShipById(ShipClass::Battleship, 1, 13007)),
            mEscort = BuildShip(ShipById(ShipClass::Destroyer, 1, 12002));
};

}

std::unique_ptr<Sample> MakeLoading() { return std::make_unique<Loading>(); }

}
