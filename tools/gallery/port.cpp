// The home port from above, with what its buildings do.
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/view/stage.h"
#include "engine/view/town.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// `level` fills the gold disc at the door. `left` and `part` are read only when `work` names an
// icon. Fields without a value must be empty strings, not null, since Sign looks at their first
// character.
struct State {
  PortBuilding building;
  const char* name;
  int level;
  const char *work, *left;
  float part;
  const char* yield;
};   // work, yield: icons, or empty

// No row has both work and yield: the two are drawn above the same roof and would cover each
// other.
const std::vector<State> STATES = {
    {PortBuilding::Hall, "议事大厅", 15, "", "", 0, ""},
    {PortBuilding::Academy, "军事学院", 12, "manual", "01:26:40", 0.62f, ""},
    {PortBuilding::Commerce, "商会", 14, "", "", 0, "gold"},
    {PortBuilding::Arsenal, "兵工厂", 13, "shell", "00:18:05", 0.84f, ""},
    {PortBuilding::Maritime, "海事中心", 11, "", "", 0, ""},
    {PortBuilding::Chemicals, "化工厂", 9, "", "", 0, "oil"},
    {PortBuilding::Shipyard, "造船厂", 14, "repair", "05:42:13", 0.35f, ""},
    {PortBuilding::Depot, "物资中心", 12, "", "", 0, "ingot"},
};

// Each frame builds the world anew for the current second, hands it to the stage as the
// background, and then uses that world's own camera to find where the buildings are on the canvas.
// So the signs stay on their buildings if the camera is moved in BuildWorld.
class Port : public Sample {
  void Draw(Stage& stage, float seconds) override {
    const World world = BuildWorld(seconds);
    stage.Behind(world);
    Canvas& canvas = stage.canvas;
    const vec2 size = stage.canvas.Size();
    const mat4 view = world.camera.Projection(size.x / size.y);
    // Divides by w to get -1 to 1 on both axes, then scales to the canvas; y is turned over
    // because the canvas counts downwards. On a canvas of 1280 by 720, (0, 0.5) becomes (640,
    // 180). This holds for points in front of the camera, where w is positive.
    const auto onScreen = [&](vec3 p) {
      const vec4 clip = view * vec4(p, 1);
      return vec2(clip.x / clip.w + 1, 1 - clip.y / clip.w) * 0.5f * size;
    };
    for (const State& state : STATES) {
      const Site site = SiteOf(state.building);
      // The ground vector's y is the world's z. Heading 0 faces +z, and the door's sign stands 20
      // units out in that direction, at height 4.
      const vec2 front(sinf(site.heading), cosf(site.heading));
      Sign(canvas, onScreen(vec3(site.place.x, 4, site.place.y) + vec3(front.x, 0, front.y) * 20.f),
           onScreen({site.place.x, 6 + site.height, site.place.y}), state, seconds);
    }
    PageHead(canvas, "晨曦母港", "繁荣度 3,2860", {{"ingot", 96400}, {"gold", 1285600}, {"gem", 3680}});
    // The button is 50 high and centred 47 above the lower edge, so 22 units stay free below it.
    const vec2 foot(size.x / 2, size.y - 47);
    DrawButton(canvas, Rect::Around(foot, 176, 50), "一键收取", ButtonKind::Primary);
    DrawRedDot(canvas, foot + vec2(84, -21), 3);
    RoundButton(canvas, foot - vec2(132, 4), 54, "luck", "装饰");
    RoundButton(canvas, foot + vec2(132, -4), 54, "repair", "队列 3/4");
  }

  World BuildWorld(float seconds) const {
    World world;
    world.seconds = seconds;
    world.weather.sun = {0.55f, 0.62f, -0.45f};
    world.weather.sunLight = {2.9f, 2.6f, 2.2f};
    world.weather.deepWater = {0.010f, 0.075f, 0.105f};
    world.weather.waves = 0.42f;
    world.camera = {{0, 205, -262}, {0, 0, 22}, 38};
    world.actors.push_back({mTown, mat4(1), {}, true});
    world.actors.push_back({mHills, mat4(1), {}, false});
    constexpr float SCALE = 0.36f;   // ships as small as the houses
    // Only the first entry names its type, and the bare braces after it take theirs from that.
    // Both escorts share one model and differ in place, heading and speed.
    for (const Vessel& vessel : {Vessel{&mFlagship, {6, 10}, 2.5f, 0},
                                 {&mEscort, {-46, -30}, 3.35f, 0.5f},
                                 {&mEscort, {44, -62}, 0.1f, 0.5f}}) {
      const ShipSpec& spec = vessel.model->spec;
      // The scale is multiplied in after the pose, so a ship shrinks about its own origin and
      // keeps its place in the harbour.
      world.actors.push_back({vessel.model->mesh, glm::scale(vessel.Pose(seconds), vec3(SCALE)), vessel.Turrets()});
      // The flagship lies still and leaves no mark on the water. A mark doesn't pass through the
      // matrix above, so its half beam and length are scaled here: a beam of 10 gives 1.8.
      if (vessel.speed > 0)
        world.marks.push_back({vessel.place, vessel.heading, WaterMark::Ship, spec.beam * SCALE / 2,
                               spec.length * SCALE, vessel.speed, 0});
    }
    const Site arsenal = SiteOf(PortBuilding::Arsenal);
    // Turns first and then moves, as matrices apply from the right. The chimneys are given from
    // the arsenal's own middle and so follow its place and heading; one at height 37 ends up at
    // 41.
    const mat4 pose =
        glm::rotate(glm::translate(mat4(1), vec3(arsenal.place.x, 4, arsenal.place.y)), arsenal.heading, vec3(0, 1, 0));
    for (const vec3 chimney : {vec3(-14, 37, -17), vec3(-6, 33, -17)})
      AddSmoke(world, vec3(pose * vec4(chimney, 1)), {26, 10, 22}, 1.8f, 18, {0.62f, 0.62f, 0.64f, 0.5f});
    return world;
  }

  // Name and level at the door; the work or the yield above the roof.
  static void Sign(Canvas& canvas, vec2 door, vec2 roof, const State& state, float seconds) {
    // The name starts at 36, right of the level's disc, and leaves 14 at the end, together 50.
    const float width = TextWidth(state.name, LABEL) + 50;
    const Rect plate = Rect::Around(door, width, 28);
    canvas.Draw({.rect = plate.Moved(0, 3), .radius = 14, .soft = 7, .fill = SHADOW});
    canvas.Draw({.rect = plate, .radius = 14, .border = 1, .fill = {0x16304af0, 0x0a1826f0}, .edge = LINE_STRONG});
    const Rect level = Rect::Around({plate.x + 15, door.y}, 30);
    canvas.Draw({.rect = level, .radius = 15, .border = 1.5f, .fill = {GOLD, GOLD_LOW}, .edge = 0xfff0c8ff});
    canvas.Text(level, std::to_string(state.level), TextStyle{14, 0x3a1c02ff, true}.At(Align::Centre));
    canvas.Text({plate.x + 36, plate.y, width, plate.h}, state.name, LABEL);
    // Tests the first character: an empty string ends at once and draws nothing.
    if (*state.work) Work(canvas, roof - vec2(0, 14), state);
    // The bubble floats 22 to 30 units above the roof, once up and down in about two seconds. The
    // door's x sets the phase, so bubbles at different places don't move together.
    if (*state.yield) Bubble(canvas, roof - vec2(0, 26 + 4 * sinf(seconds * 3 + door.x)), state.yield);
  }

  // The box is 124 wide: the icon takes the first 38, the bar 78, and 8 remain as a margin.
  static void Work(Canvas& canvas, vec2 c, const State& state) {
    const Rect box = Rect::Around(c, 124, 36);
    canvas.Draw({.rect = box.Moved(0, 3), .radius = 9, .soft = 7, .fill = SHADOW});
    canvas.Draw({.rect = box, .radius = 9, .border = 1, .fill = {GLASS, GLASS_LOW}, .edge = LINE_STRONG});
    canvas.Icon(Rect::Around({box.x + 19, c.y}, 26), state.work);
    canvas.Text({box.x + 38, box.y + 3, 80, 18}, state.left, TextStyle{14, TEXT, true});
    DrawBar(canvas, {box.x + 38, box.y + 22, 78, 8}, state.part, {CYAN, CYAN_LOW});
  }

  static void Bubble(Canvas& canvas, vec2 c, const char* icon) {
    canvas.Draw({.rect = Rect::Around(c + vec2(0, 3), 58), .radius = 29, .soft = 8, .fill = SHADOW});
    // Drawn before the disc, which covers its upper part. It reaches to 33 below the centre and
    // the disc only to 28, so the rest shows as a tail pointing at the roof.
    canvas.Draw({.rect = Rect::Around(c + vec2(0, 25), 16), .radius = 2, .turn = 0.125f, .fill = 0xe4eef6ff});
    canvas.Draw(
        {.rect = Rect::Around(c, 56), .radius = 28, .border = 3, .fill = {0xffffffff, 0xd8e6f2ff}, .edge = GOLD});
    canvas.Icon(Rect::Around(c, 38), icon);
  }

  // Built once with the sample, since BuildWorld runs every frame and only refers to them.
  Model mTown = BuildTown(), mHills = BuildTownHills();
  ShipModel mFlagship = BuildShip(ShipById(ShipClass::Battleship, 1, 13013)),
            mEscort = BuildShip(ShipById(ShipClass::Destroyer, 1, 12002));
};

}

std::unique_ptr<Sample> MakePort() { return std::make_unique<Port>(); }

}
