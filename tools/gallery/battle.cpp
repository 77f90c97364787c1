// A sea battle with its controls.
#include <cmath>
#include "art/vessel.h"
#include "engine/view/land.h"
#include "engine/view/stage.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Above a ship
struct Sign {
  std::string name;
  // `health` is drawn as a share of `full`, so `full` must not be zero.
  int level, health, full;
  bool enemy;
};

// Stages one fixed moment of a fight and lays the controls over it. The constructor builds the
// models once; each Draw then makes a fresh World from them, hands it to the stage, and paints the
// controls with the same camera's matrix, so that bars and reticle land on the ships. Ship 0 is
// the player's own and ship 1 the enemy under fire, and `mFleet` and `mSigns` share these indices.
// The readings on the controls are samples and follow nothing in the world.
class Battle : public Sample {
 public:
  Battle() {
    // The order fixes the indices that `mFleet` uses: 0 destroyer, 1 cruiser, 2 battleship, 3
    // carrier.
    for (const ShipClass kind : {ShipClass::Destroyer, ShipClass::Cruiser, ShipClass::Battleship, ShipClass::Carrier}) {
      ShipSpec spec = TypicalShip(kind);
      spec.number = 58 - 14 * int(kind);
      mShips.push_back(BuildShip(spec));
    }
    mIslands = {BuildIsland({4.2f, {1500, 800}, 210}), BuildIsland({9.7f, {900, 620}, 130}),
                BuildIsland({1.3f, {2600, 1200}, 330})};
    // The cruiser's place, and also the last value given to the two ships on the player's side
    // that face it, so moving it here moves both together.
    const vec2 target(-142, 310);
    // These are pointers into `mShips`, so that vector must be full before this line and must not
    // grow after it.
    mFleet = {{&mShips[2], {0, 0}, 0.62f, 0.9f, target},
              {&mShips[1], target, 1.85f, 0.8f, {20, 30}},
              {&mShips[0], {182, 290}, -0.95f, 1, target},
              {&mShips[3], {160, 690}, -1.1f, 0.7f}};
    // In the order of `mFleet`: the sign at an index belongs to the ship at that index.
    mSigns = {{"晨曦号", 42, 68420, 83200, false},
              {"铁壁", 40, 21860, 47500, true},
              {"疾风", 38, 17900, 19600, false},
              {"云鹰", 41, 44100, 58800, false}};
  }

  void Draw(Stage& stage, float seconds) override {
    // Built anew for every picture, so nothing added for one moment is left over in the next.
    const World world = BuildWorld(seconds);
    stage.Behind(world);
    // The projection needs the canvas's own width to height ratio, or the points worked out in Hud
    // would miss the ships.
    Hud(stage.canvas, world.camera.Projection(stage.canvas.Size().x / stage.canvas.Size().y), stage.canvas.Size());
  }

 private:
  // Fills a world for one moment. Ships and what hangs on them are asked for their pose at
  // `seconds`, while the spots where shots land are fixed.
  World BuildWorld(float seconds) const {
    World world;
    world.seconds = seconds;
    world.weather.sun = {0.60f, 0.50f, 0.66f};
    world.camera = {{-30, 62, -232}, {-14, 4, 110}, 42};
    for (const Vessel& vessel : mFleet) AddVessel(world, vessel);
    // One place for each island, matched by index with `mIslands`.
    const vec3 places[] = {{-1250, 0, 2500}, {900, 0, 2300}, {-300, 0, 5600}};
    for (int i = 0; i < 3; ++i) {
      mat4 pose(1);
      // The fourth column of a glm matrix holds the shift; its last number must stay 1 for points
      // to be moved by it.
      pose[3] = vec4(places[i], 1);
      world.actors.push_back({mIslands[i], pose, {}, false});
    }

    // A place on the sea has two numbers, and its y becomes the world's z. The 6 lifts the aim
    // from the water to the hull.
    const vec3 target(mFleet[1].place.x, 6, mFleet[1].place.y);
    for (int turret = 0; turret < 2; ++turret)
      for (int barrel = 0; barrel < 3; ++barrel) {
        vec3 direction;
        const vec3 muzzle = mFleet[0].Muzzle(turret, barrel, seconds, &direction);
        // The three barrels aim at -14, 0 and 14 about the target, and the second turret 20
        // farther on. The value after the aim differs for each shell, from 0.30 for the first to
        // 0.71 for the last, so that the six don't fly side by side.
        AddTracer(world, muzzle, target + vec3(barrel * 14 - 14, 0, turret * 20),
                  0.30f + turret * 0.33f + barrel * 0.04f, 13);
      }
    // Turret 2 gets a blast instead of shells in the air, as if it had just fired. This is where
    // the direction from Muzzle is needed; the shells above take only the place.
    for (int barrel = 0; barrel < 3; ++barrel) {
      vec3 direction;
      const vec3 muzzle = mFleet[0].Muzzle(2, barrel, seconds, &direction);
      AddMuzzleBlast(world, muzzle, direction, 9);
    }
    // The enemy's answer: both shells end close to the player's ship, which lies at 0, 0.
    AddTracer(world, target, {40, 0, 60}, 0.45f, 9);
    AddTracer(world, target, {55, 0, 40}, 0.52f, 9);
    // Near misses about the cruiser. Size and stage come from the offset to make each column
    // different: -62, -46 gives 28.5 and 0.264, while 96, -20 gives 31.6 and 0.738.
    for (const vec2 offset : {vec2(-62, -46), vec2(38, -58), vec2(96, -20)})
      AddSplash(world, mFleet[1].place + offset, 34 + offset.y * 0.12f, 0.45f + offset.x * 0.003f);
    AddSplash(world, {72, 78}, 30, 0.5f);
    AddSplash(world, {92, 30}, 22, 0.9f);

    // One wind for the three columns of smoke, so that they lean the same way; only its strength
    // is changed for each.
    const vec3 wind(46, 10, -60);
    AddFire(world, target + vec3(20, 12, -12), 7);
    AddFire(world, target + vec3(-34, 8, 4), 4);
    AddSmoke(world, target + vec3(20, 18, -10), wind * 2.2f, 6, 46, {0.075f, 0.07f, 0.07f, 0.85f});
    // The 1 at the end makes the pose's shift count, so the smoke starts at the ship wherever it
    // is at `seconds`. With 0 it would start near the world's middle.
    AddSmoke(world, vec3(mFleet[2].Pose(seconds) * vec4(0, 15, 0, 1)), wind * 1.2f, 2.2f, 22,
             {0.30f, 0.30f, 0.31f, 0.34f});
    AddSmoke(world, vec3(mFleet[0].Pose(seconds) * vec4(0, 36, -8, 1)), wind * 1.1f, 3.2f, 24,
             {0.22f, 0.22f, 0.23f, 0.34f});
    // Each next one lies 17 to the right and 13 nearer in z: -92, 96, then -75, 83, then -58, 70.
    for (int i = 0; i < 3; ++i)   // torpedoes on their way to us
      world.marks.push_back({{-92 + i * 17.f, 96 - i * 13.f}, 2.75f, WaterMark::Torpedo, 2.8f, 190, 1, 0});
    return world;
  }

  // Places the controls. Those tied to ships go through the camera's matrix; the others are
  // measured from the canvas's edges or middle, so they keep to their corners when its shape
  // changes.
  void Hud(Canvas& canvas, const mat4& viewProj, vec2 size) const {
    for (int i = 0; i < 4; ++i) {
      // Six above the highest point of the mesh, so that the bar clears the masts.
      const vec3 above(mFleet[i].place.x, mFleet[i].model->mesh->high.y + 6, mFleet[i].place.y);
      const vec4 clip = viewProj * vec4(above, 1);
      // Dividing by w gives -1 to 1, which becomes pixels; y is turned over because the canvas
      // counts downwards. On 1280 by 720, 0.25 and 0.5 land at 800, 180. This holds only for
      // points ahead of the camera, as these ships are. The player's ship has no bar here, since
      // OwnShip shows its sign.
      if (i > 0) HeadBar(canvas, vec2(clip.x / clip.w + 1, 1 - clip.y / clip.w) * 0.5f * size, mSigns[i]);
    }
    const vec4 aim = viewProj * vec4(mFleet[1].place.x, 8, mFleet[1].place.y, 1);
    Reticle(canvas, vec2(aim.x / aim.w + 1, 1 - aim.y / aim.w) * 0.5f * size);
    Minimap(canvas, {MARGIN, 16, 172, 172});
    Score(canvas, Rect::Around({size.x / 2, 40}, 440, 48));
    RoundButton(canvas, {size.x - MARGIN - 20, 36}, 40, "setting");
    RoundButton(canvas, {size.x - MARGIN - 70, 36}, 40, "chat");
    KillNotices(canvas, {size.x - MARGIN - 262, 72, 262, 28});
    Joystick(canvas, {142, size.y - 138});
    Skills(canvas, {size.x - 122, size.y - 118});
    OwnShip(canvas, Rect::Around({size.x / 2, size.y - 42}, 380, 52), mSigns[0]);
  }

  // Draws level, name and health over the point `foot`. The bar is centred 16 above it and the
  // rest is placed from the bar, so the whole moves as one.
  static void HeadBar(Canvas& canvas, vec2 foot, const Sign& sign) {
    const Colour side = sign.enemy ? ENEMY : ALLY;
    const Rect bar = Rect::Around(foot - vec2(0, 16), 104, 8);
    canvas.Draw({.rect = Rect::Around({bar.x - 11, bar.y - 3}, 22),
                 .radius = 5,
                 .border = 1.5f,
                 .fill = 0x07111cd8,
                 .edge = side});
    canvas.Text(Rect::Around({bar.x - 11, bar.y - 3}, 22), std::to_string(sign.level),
                TextStyle{12, TEXT, true}.At(Align::Centre));
    canvas.Text({bar.x + 5, bar.y - 20, bar.w, 18}, sign.name, {14, side, true, 0x07111cd0});
    canvas.Text({bar.x, bar.y - 19, bar.w, 18}, GroupedNumber(sign.health), {12, TEXT, true, 0x07111cd0, Align::Right});
    // Without the cast, whole-number division would give 0 for any ship below full health; 21860
    // of 47500 must give 0.46.
    DrawBar(canvas, bar, float(sign.health) / sign.full,
            sign.enemy ? Paint{0xff8a70ff, 0xd8382eff} : Paint{0x8fe0ffff, 0x2d93d8ff});
  }

  static void Reticle(Canvas& canvas, vec2 c) {
    const Colour tone = 0xffffffe0;
    // Angles are shares of a full turn. Four arcs of 0.18 leave gaps of 0.07, and the start at
    // 0.035, half a gap, centres each gap on a quarter turn.
    for (int i = 0; i < 4; ++i)
      canvas.Draw({.rect = Rect::Around(c, 116),
                   .radius = 58,
                   .from = 0.035f + i * 0.25f,
                   .sweep = 0.18f,
                   .ring = 2.2f,
                   .fill = tone});
    canvas.Draw({.rect = Rect::Around(c, 132),
                 .radius = 66,
                 .from = 0.56f,
                 .sweep = 0.28f,
                 .ring = 4,
                 .fill = GOOD});   // reload
    for (const vec2 d : {vec2(1, 0), vec2(-1, 0), vec2(0, 1), vec2(0, -1)}) {
      // The lines begin 12 from the centre, which keeps the view of the target open around the
      // dot.
      canvas.Line(c + d * 12.f, c + d * 44.f, 1.6f, tone);
      // Ticks at 20, 28 and 36 along each line. Swapping x and y gives the crosswise direction
      // only because these directions lie along the axes.
      for (int i = 1; i < 4; ++i)
        canvas.Line(c + d * (12.f + i * 8) + vec2(d.y, d.x) * 3.5f, c + d * (12.f + i * 8) - vec2(d.y, d.x) * 3.5f,
                    1.4f, tone);
    }
    canvas.Draw({.rect = Rect::Around(c, 5), .radius = 3, .fill = ENEMY});
    const Rect range{c.x + 76, c.y - 24, 92, 44};
    canvas.Draw({.rect = range, .radius = 6, .fill = {0x07111cb0, 0x07111c50, true}});
    canvas.Text({range.x + 8, range.y + 2, 84, 22}, "12.4 km", LABEL);
    canvas.Text({range.x + 8, range.y + 22, 84, 18}, "飞行 8.6 秒", CAPTION);
  }

  void Minimap(Canvas& canvas, const Rect& rect) const {
    DrawPanel(canvas, rect, 14);
    const Rect map = rect.Inset(5);
    canvas.Draw({.rect = map, .radius = 10, .fill = {0x1d4a66d0, 0x12344cd0}});
    for (int i = 1; i < 4; ++i) {
      canvas.Draw({.rect = {map.x + map.w * i / 4, map.y, 1, map.h}, .fill = 0xffffff1c});
      canvas.Draw({.rect = {map.x, map.y + map.h * i / 4, map.w, 1}, .fill = 0xffffff1c});
    }
    // The player's spot, below and right of the middle. Land, ring and markers are offsets from
    // it, so they move along with it.
    const vec2 self = map.Centre() + vec2(10, 26);
    for (const Rect& land : {Rect{-78, -54, 34, 20}, Rect{20, -70, 26, 16}, Rect{-20, 30, 18, 12}})
      canvas.Draw({.rect = land.Moved(self.x, self.y),
                   .radius = land.h / 2,
                   .border = 1,
                   .turn = 0.06f,
                   .fill = 0x6f8a62ff,
                   .edge = 0xd8cfa0a0});
    // The map ends 55 below the player's spot and the ring has a radius of 56, so without the clip
    // it would run over the frame. Unclip must follow, or what is drawn later would be cut to the
    // map as well.
    canvas.Clip(map);
    // Runs from 0.93 through the full turn to 1.10, so the sector lies on both sides of zero.
    canvas.Draw({.rect = Rect::Around(self, 130),
                 .radius = 65,
                 .from = 0.93f,
                 .sweep = 0.17f,
                 .fill = {0xffffff50, 0xffffff18}});
    canvas.Draw({.rect = Rect::Around(self, 112), .radius = 56, .border = 1, .fill = 0, .edge = 0xffffff50});
    canvas.Unclip();
    for (const vec2 at : {vec2(-20, -30), vec2(-34, 6), vec2(-44, -18)})
      canvas.Icon(Rect::Around(self + at, 13), "marker", ALLY, 0.04f);
    for (const vec2 at : {vec2(16, -48), vec2(40, -38), vec2(-6, -72)})
      canvas.Icon(Rect::Around(self + at, 13), "marker", ENEMY, 0.4f);
    canvas.Icon(Rect::Around(self, 18), "marker", GOLD, -0.1f);
  }

  static void Score(Canvas& canvas, Rect rect) {
    const Rect clock = Rect::Around(rect.Centre(), 104, rect.h);
    for (const bool enemy : {false, true}) {
      // Each half reaches 8 pixels under the clock: at a width of 440 it is 168 + 8 = 176 wide.
      // The clock is drawn after both and hides their slanted inner ends.
      const Rect half{enemy ? clock.x + clock.w - 8 : rect.x, rect.y + 5, (rect.w - clock.w) / 2 + 8, rect.h - 14};
      const Colour tone = enemy ? 0xc8382fe0 : 0x1f78b8e0;
      canvas.Draw({.rect = half,
                   .radius = 4,
                   .border = 1,
                   .skew = enemy ? 0.3f : -0.3f,
                   .fill = enemy ? Paint{tone, 0x3a1418c0, true} : Paint{0x0d2a44c0, tone, true},
                   .edge = LINE_STRONG});
      canvas.Text(half.Inset(16, 0), enemy ? "740" : "860",
                  TextStyle{23, TEXT, true, 0x07111c90}.At(enemy ? Align::Left : Align::Right));
      for (int i = 0; i < 5; ++i) {   // one pip for each ship still afloat
        const bool afloat = i < (enemy ? 3 : 4);
        // Pips are counted from the outer edge inwards on both sides, so the lost ships are the
        // ones next to the clock.
        const float x = enemy ? half.x + half.w - 22 - i * 15.f : half.x + 22 + i * 15.f;
        canvas.Draw({.rect = Rect::Around({x, half.Centre().y}, 8, 15),
                     .radius = 2,
                     .skew = enemy ? 0.3f : -0.3f,
                     .fill = afloat ? 0xffffffe8 : 0xffffff30});
      }
    }
    canvas.Draw({.rect = clock.Moved(0, 3), .radius = RADIUS, .soft = 8, .fill = SHADOW});
    canvas.Draw({.rect = clock, .radius = RADIUS, .border = 1, .fill = {0x1a334cff, 0x0a1826ff}, .edge = LINE_STRONG});
    canvas.Text(clock, "08:42", TextStyle{25, TEXT, true}.At(Align::Centre));
  }

  // Draws the notices downwards from `row`, a copy that moves on by its height and 5 after each
  // one.
  static void KillNotices(Canvas& canvas, Rect row) {
    struct Notice {
      const char *winner, *icon, *loser;
      bool ours;
    };
    for (const Notice& n : {Notice{"疾风", "torpedo", "黑潮", true}, Notice{"铁壁", "shell", "白鹭", false},
                            Notice{"晨曦号", "salvo", "孤星", true}}) {
      canvas.Draw({.rect = row,
                   .radius = 6,
                   .fill = n.ours ? Paint{0x07111c00, 0x12507cc8, true} : Paint{0x07111c00, 0x7c2420c8, true}});
      // The icon's centre at 168 lies 20 from both names: the winner's ends at 148 and the loser's
      // begins at 188.
      const Rect icon = Rect::Around({row.x + 168, row.Centre().y}, 22);
      canvas.Text({row.x, row.y, 148, row.h}, n.winner,
                  TextStyle{15, n.ours ? ALLY : ENEMY, true, 0x07111ca0}.At(Align::Right));
      canvas.Icon(icon, n.icon);
      canvas.Text({row.x + 188, row.y, 80, row.h}, n.loser, {15, n.ours ? ENEMY : ALLY, true, 0x07111ca0});
      row.y += row.h + 5;
    }
  }

  // Draws the stick about its centre `c`, with the ladder of speeds at its right. The layers go
  // from the outer shadow inwards, each over the last.
  static void Joystick(Canvas& canvas, vec2 c) {
    canvas.Draw({.rect = Rect::Around(c, 196), .radius = 98, .soft = 14, .fill = 0x02070d50});
    canvas.Draw({.rect = Rect::Around(c, 188),
                 .radius = 94,
                 .border = 2,
                 .fill = {0x0d1c2c66, 0x0d1c2c99},
                 .edge = 0xffffff58});
    canvas.Draw({.rect = Rect::Around(c, 122), .radius = 61, .border = 1, .fill = 0, .edge = 0xffffff30});
    for (int i = 0; i < 4; ++i) {
      const float a = i * 1.5707963f;
      // `d` points outwards and `side` is the same turned by a quarter. Each arrow is two strokes
      // from the tip, 8 back and 8 to either side; the tip at 84 stays inside the rim at 94.
      const vec2 d(cosf(a), sinf(a)), side(-d.y, d.x), tip = c + d * 84.f;
      canvas.Line(tip, tip - d * 8.f + side * 8.f, 3, 0xffffffb0);
      canvas.Line(tip, tip - d * 8.f - side * 8.f, 3, 0xffffffb0);
    }
    const vec2 knob = c + vec2(9, -34);
    canvas.Draw({.rect = Rect::Around(knob + vec2(0, 4), 78), .radius = 39, .soft = 9, .fill = SHADOW});
    canvas.Draw({.rect = Rect::Around(knob, 74),
                 .radius = 37,
                 .border = 2,
                 .fill = {0xf4f9fff0, 0x9fb6cbf0},
                 .edge = 0xffffffff});
    canvas.Draw({.rect = Rect::Around(knob, 52),
                 .radius = 26,
                 .border = 1,
                 .fill = {0xb6cadcff, 0xe6eff7ff},
                 .edge = 0xffffff90});

    static const char* const steps[] = {"全速", "3/4", "1/2", "1/4", "停车", "倒车"};
    Rect ladder{c.x + 112, c.y - 92, 50, 27};
    // Steps are 27 high and 31 apart. The highlighted one, index 1, is 3/4.
    for (int i = 0; i < 6; ++i, ladder.y += 31) {
      const bool now = i == 1;
      canvas.Draw({.rect = ladder,
                   .radius = 6,
                   .border = 1,
                   .fill = now ? Paint{CYAN, CYAN_LOW} : Paint{0x0d1c2ca0, 0x0d1c2cc0},
                   .edge = now ? 0xd0f6ffff : LINE});
      canvas.Text(ladder, steps[i], TextStyle{14, now ? INK : TEXT_SOFT, true}.At(Align::Centre));
    }
    // Measured from `c` because the loop has moved `ladder.y` past the last step; its x is
    // unchanged.
    canvas.Text({ladder.x - 6, c.y - 124, 80, 24}, "27.5 节", NUMBER);
  }

  // `waiting` is the share of the pause still to go, with 0 for ready, and `seconds` is shown only
  // while it is above 0. A `count` of 0 leaves the tag out.
  static void Skill(Canvas& canvas, vec2 c, float edge, const char* icon, float waiting, const char* seconds,
                    int count) {
    RoundButton(canvas, c, edge, icon);
    if (waiting > 0) {
      // The shade covers what is left and the bright ring what has passed: at 0.62 the shade runs
      // from 0.38 to 1 and the ring from 0 to 0.38. Both go over the button, so they must come
      // after it.
      canvas.Draw({.rect = Rect::Around(c, edge - 3),
                   .radius = edge,
                   .from = 1 - waiting,
                   .sweep = waiting,
                   .fill = 0x050c14c8});
      canvas.Draw({.rect = Rect::Around(c, edge), .radius = edge, .sweep = 1 - waiting, .ring = 3, .fill = CYAN});
      canvas.Text(Rect::Around(c, edge), seconds, TextStyle{edge * 0.32f, TEXT, true, 0x07111ce0}.At(Align::Centre));
    }
    if (count > 0) {
      const Rect tag = Rect::Around(c + vec2(edge * 0.34f, edge * 0.36f), 22);
      canvas.Draw({.rect = tag, .radius = 11, .border = 1.5f, .fill = {GOLD, GOLD_LOW}, .edge = 0x3a1c02ff});
      canvas.Text(tag, std::to_string(count), TextStyle{14, 0x3a1c02ff, true}.At(Align::Centre));
    }
  }

  static void Skills(Canvas& canvas, vec2 fire) {
    canvas.Draw({.rect = Rect::Around(fire, 142), .radius = 71, .soft = 20, .fill = 0xff7a3050});
    canvas.Draw({.rect = Rect::Around(fire, 128),
                 .radius = 64,
                 .border = 2.5f,
                 .fill = {0xffa64aff, 0xc93a1eff},
                 .edge = 0xffe2b0ff});
    canvas.Draw({.rect = Rect::Around(fire, 112),
                 .radius = 56,
                 .border = 1.5f,
                 .fill = {0xffffff30, 0xffffff00},
                 .edge = 0xffffff50});
    canvas.Icon(Rect::Around(fire, 78), "salvo");
    struct Entry {
      const char* icon;
      float waiting;
      const char* seconds;
      int count;
    };
    static const Entry ring[] = {{"shell", 0, "", 0},
                                 {"spread", 0.62f, "38", 0},
                                 {"flak", 0, "", 0},
                                 {"repair", 0, "", 3},
                                 {"smoke", 0.3f, "12", 2}};
    for (int i = 0; i < 5; ++i) {
      // The angles go from 2.92 to 5.04 radians, from the left of the fire button to just right of
      // its top, since y counts downwards. At a radius of 132 the centres are about 69 apart,
      // which leaves 5 between buttons of 64.
      const float angle = 2.92f + i * 0.53f;
      Skill(canvas, fire + vec2(cosf(angle), sinf(angle)) * 132.f, 64, ring[i].icon, ring[i].waiting, ring[i].seconds,
            ring[i].count);
    }
    Skill(canvas, fire + vec2(-14, -214), 54, "radar", 0, "", 1);
    Skill(canvas, fire + vec2(58, -206), 54, "boost", 0, "", 2);
  }

  // `rect` is a copy that Top cuts from above: first the line of names, then the bar below it. The
  // row of buffs is set 46 higher.
  static void OwnShip(Canvas& canvas, Rect rect, const Sign& sign) {
    Rect buffs = rect.Moved(0, -46);
    struct Buff {
      const char* icon;
      float left;
      bool good;
    };
    for (const Buff& b : {Buff{"attack+", 0.7f, true}, Buff{"armour+", 0.4f, true}, Buff{"aim+", 0.9f, true},
                          Buff{"fire", 0.55f, false}}) {
      const Rect cell = Rect::Around(buffs.Left(32, GAP).Centre() + vec2(0, -6), 32);
      const Colour tone = b.good ? GOOD : BAD;
      canvas.Draw({.rect = cell, .radius = 7, .border = 1.5f, .fill = 0x07111cc0, .edge = Fade(tone, 0.8f)});
      canvas.Icon(Rect::Around(cell.Centre(), 25), b.icon);
      // The cell's 32 less 2 at each side leaves 28 for a full line; 0.7 left gives 19.6.
      canvas.Draw({.rect = {cell.x + 2, cell.y + 35, 28 * b.left, 3}, .radius = 1.5f, .fill = tone});
    }
    const Rect names = rect.Top(24);
    canvas.Text(names, sign.name, NUMBER);
    canvas.Text({names.x + 62, names.y, 60, 24}, "Lv." + std::to_string(sign.level), {14, GOLD, true, 0x07111cc0});
    // Shares the line with name and level, and is set to the right to stay clear of them.
    canvas.Text(names, GroupedNumber(sign.health) + " / " + GroupedNumber(sign.full),
                TextStyle{15, TEXT, true, 0x07111cc0}.At(Align::Right));
    DrawBar(canvas, rect.Top(14), float(sign.health) / sign.full, {0x8ff0a8ff, 0x2fa866ff});
  }

  // Owns the models that `mFleet` points to; adding to it after the constructor could move them
  // and leave those pointers dangling.
  std::vector<ShipModel> mShips;
  std::vector<Model> mIslands;
  std::vector<Vessel> mFleet;
  std::vector<Sign> mSigns;
};

}

std::unique_ptr<Sample> MakeBattle() { return std::make_unique<Battle>(); }

}
