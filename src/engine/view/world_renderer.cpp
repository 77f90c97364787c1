/*
 * Turns a World into a finished picture. A chart takes a short way of its own; a scene goes
 * through sky choice, wakes, mirror, solids, sea, particles and glass into a floating-point
 * target, and Develop then shrinks, softens and tones that into 8-bit colours. For each picture
 * size it keeps targets and a record of how long each actor has rested, so that resting actors are
 * drawn once and copied from then on. The passes share the uniform block and the texture units
 * that Draw fills, so the order of its calls matters.
 */
#include "engine/view/world_renderer.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/view/noise_map.h"
#include "engine/view/puff_map.h"

namespace view {

// Sent byte for byte, so order and sizes must match the shader's block. The fourth components
// carry single numbers such as seconds, haze and waves.
struct WorldRenderer::Frame {   // the uniform block of common.glsl
  mat4 viewProj, unproject;
  vec4 eye, sun, sunLight, zenith, horizon, deepWater, wakeArea;
  std::array<vec4, 6> skyLight;
};

static constexpr float kWakeEdge = 1900;                         // metres of sea covered by the wake map
static constexpr float kClouds = 0.07f, kCloudSpeed = 0.0003f;   // turns: farther on, the sun would light them wrongly

WorldRenderer::WorldRenderer(const Level& level)
    : mLevel(level),
      mOcean(level.waveTile, 190, {5.5f, 6.5f}, 0.62f, level.filter),
      mSolids(mPrograms),
      mNoise(MakeNoiseMap()),
      mPuffs(MakePuffMap()) {
  MakeSeaGrid();
}

void WorldRenderer::MakeSeaGrid() {
  const ivec2 grid = mLevel.seaGrid;
  std::vector<std::uint32_t> indices;
  for (int ring = 0; ring + 1 < grid.x; ++ring)
    for (int spoke = 0; spoke + 1 < grid.y; ++spoke) {
      // Points are numbered ring by ring: with 100 spokes, ring 2 and spoke 5 give a = 205 and b =
      // 305.
      const std::uint32_t a = ring * grid.y + spoke, b = a + grid.y;
      indices.insert(indices.end(), {a, b, a + 1, a + 1, b, b + 1});
    }
  mSeaIndices = int(indices.size());
  // The vertex array remembers the index buffer bound while it is active, so it is bound first;
  // DrawSea then needs the array alone.
  glBindVertexArray(mSeaArray);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mSeaIndexBuffer);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 4), indices.data(), GL_STATIC_DRAW);
}

WorldRenderer::Views& WorldRenderer::ViewsFor(Place& place, ivec2 size, bool resting) {
  Views& views = resting ? place.resting : place.moving;
  // Targets are made at first use. Detail and samples stay as chosen then, until the Views are
  // emptied.
  if (views.scene.whole.frame) return views;
  const bool portrait = size.y <= 420;   // small pictures are kept, so they get the full treatment
  views.detail = portrait ? Detail{} : resting ? mLevel.resting : mLevel.moving;
  views.samples = portrait ? 2 : mLevel.samples;
  // A size of 1600x900 at resolution 0.75 with 2 samples gives a result of 1200x675, a scene of
  // 2400x1350 and a mirror of 600x337.
  const ivec2 result = vec2(size) * views.detail.resolution;
  views.scene.whole = MakeTarget(result * views.samples, GL_RGBA16F, true);
  views.mirror.whole = MakeTarget(glm::max(result / 2, ivec2(1)), GL_RGBA16F, true);
  views.quarter = MakeTarget(glm::max(size / 4, ivec2(1)), GL_RGBA16F);
  views.soft = MakeTarget(glm::max(size / 8, ivec2(1)), GL_RGBA16F);
  views.developed = MakeTarget(result, GL_RGBA8);
  if (views.samples == 1) views.smooth = MakeTarget(result, GL_RGBA8);
  return views;
}

WorldRenderer::Frame WorldRenderer::FrameOf(const World& world, float aspect) const {
  const Weather& w = world.weather;
  const WorldCamera& camera = world.camera;
  const vec3 ahead = glm::normalize((camera.target - camera.eye) * vec3(1, 0, 1));
  // The map lies mostly ahead: its middle is 0.42 * 1900 = 798 metres before the camera, which
  // leaves 152 metres behind it when looking along an axis.
  const vec2 wakeCorner = vec2(camera.eye.x, camera.eye.z) + vec2(ahead.x, ahead.z) * kWakeEdge * 0.42f - kWakeEdge / 2;
  const mat4 viewProj = camera.Projection(aspect);
  // Dividing by kClouds within the sine makes the clouds start at kCloudSpeed turns a second; they
  // reach 0.07 turns and turn back after about 366 seconds of drifting.
  return {viewProj,
          glm::inverse(viewProj),
          vec4(camera.eye, world.seconds),
          vec4(glm::normalize(w.sun), w.haze),
          vec4(w.sunLight, w.clouds),
          vec4(w.zenith, w.waves),
          vec4(w.horizon, w.lamps),
          vec4(w.deepWater, 1),
          vec4(wakeCorner, 1 / kWakeEdge, kClouds * std::sin(mDrifting * kCloudSpeed / kClouds)),
          mSkies.front().Light()};
}

void WorldRenderer::Send(const Frame& frame) {
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, mFrameBuffer);
  glBufferData(GL_UNIFORM_BUFFER, sizeof frame, &frame, GL_STREAM_DRAW);
}

// How far any part of it moved, in metres; `radars`: theirs counts too.
static float Moved(const WorldActor& from, const WorldActor& to, bool radars) {
  const bool hasTurned = !SameMounts(from, to, radars);
  // A change other than movement counts as a huge distance, so that it ends the rest like a long
  // move.
  if (from.model != to.model || hasTurned || from.wear != to.wear || from.shown != to.shown ||
      from.isGlass != to.isGlass || from.light != to.light || from.sketch != to.sketch || from.finish != to.finish ||
      from.scorches != to.scorches)
    return 1e9f;
  float most = 0;
  for (int i = 0; i < 8; ++i) {
    // The bits of i choose a corner: 5 is binary 101, so high x, low y, high z. Under such poses
    // no point of the box moves farther than the corner that moves most.
    const vec4 corner(glm::mix(to.model->low, to.model->high, vec3(i & 1, i >> 1 & 1, i >> 2)), 1);
    most = std::max(most, glm::length(vec3(from.pose * corner - to.pose * corner)));
  }
  return most;
}

// Differs also when the number or order of actors does. WhatIsStill needs that, as it finds rests
// and held actors by index.
static bool SameModels(const World& a, const World& b) {
  return std::equal(a.actors.begin(), a.actors.end(), b.actors.begin(), b.actors.end(),
                    [](const WorldActor& one, const WorldActor& other) { return one.model == other.model; });
}

// Which actors stand where they stood for a while, or nearly; the others move in `place.shown`. None when the camera or
// the light changed; but a scene that wasn't shown before is taken for one at rest.
std::vector<bool> WorldRenderer::WhatIsStill(Place& place, const World& now) const {
  constexpr int kWhile = 20;   // frames; a ship under way would come and go with each of them
  World& shown = place.shown;
  const bool newScene = !SameModels(shown, now);
  // The shown camera is replaced only when this is true, so a slow drift adds up against the old
  // one until it is noticed.
  const bool newView = newScene || !shown.camera.SeesTheSame(now.camera) || !(shown.weather == now.weather);
  if (newView) {
    shown.actors = now.actors;
    shown.camera = now.camera;
    shown.weather = now.weather;
    for (Layered* picture : place.Pictures()) picture->held.clear();
  }
  if (newScene) {
    place.rests.clear();
    // Starting at kWhile, an unmoved actor is counted up to 21 in the loop below, and so is still
    // in its very first frame.
    for (const WorldActor& actor : now.actors) place.rests.push_back({actor, mLevel.stillness > 0 ? kWhile : 0});
  }
  std::vector<bool> still;
  for (std::size_t i = 0; i < now.actors.size(); ++i) {
    Place::Rest& rest = place.rests[i];
    // Measured from where it came to rest, not from the last frame, so that slow creeping adds up,
    // too.
    if (Moved(rest.since, now.actors[i], mLevel.stillness == 0) > mLevel.stillness) {
      rest = {now.actors[i], 0};
      // A held layer with this actor in it now shows it in the wrong place; layers without it stay
      // valid.
      for (Layered* picture : place.Pictures())
        if (!picture->held.empty() && picture->held[i]) picture->held.clear();
    } else {
      ++rest.frames;
    }
    still.push_back(rest.frames > kWhile);
    // A still actor keeps the pose it has in the held layer, even if it has since moved by less
    // than the limit.
    if (!still[i]) shown.actors[i] = now.actors[i];
  }
  constexpr int kSettled = 4;
  const bool assumeRest = newScene && mLevel.stillness > 0;
  // After a change of view this counts from 0, so that frame and the next three get an empty list
  // and are drawn whole. A new scene assumed to rest starts at 4 and skips the wait.
  place.settled = assumeRest ? kSettled : newView ? 0 : place.settled + 1;
  return place.settled < kSettled ? std::vector<bool>{} : still;
}

// Baking takes long, so the skies of a few weathers are held; one that lasts is there at the next start, too.
void WorldRenderer::ChooseSky(const World& world, float aspect) {
  const auto known =
      std::find_if(mSkies.begin(), mSkies.end(), [&](const SkyMap& sky) { return sky.Shows(world.weather); });
  if (known != mSkies.end()) {
    known->Keep();
    // Moves the sky to the front without copying it, which leaves the one unused for longest at
    // the back, where it is dropped.
    return mSkies.splice(mSkies.begin(), mSkies, known);
  }
  if (mSkies.size() == 3) mSkies.pop_back();
  // It must be in front before FrameOf runs, which takes the sky's light from there.
  mSkies.emplace_front(mLevel.sky, mLevel.filter, world.weather);
  Send(FrameOf(world, aspect));
  mSkies.front().Bake(mPrograms);
}

// The baked sky turns a little, to and fro. It is drawn anyway while the camera moves, and rests with the picture.
void WorldRenderer::DriftClouds(float seconds) { mDrifting += glm::clamp(seconds - mSeconds, 0.f, 0.1f); }

// Where the sea begins, as a part of the height from above. It reaches a little over the horizon.
static float SeaTop(const World& world, const mat4& viewProj) {
  const vec3 ahead = world.camera.target - world.camera.eye;
  // With w = 0 this is a direction, endlessly far away, so the eye's place doesn't count. A y / w
  // of 0.2 gives 0.4 from above, less 0.03 is 0.37. Looking straight down there is no horizon, and
  // 0 takes in the whole picture.
  const vec4 horizon = viewProj * vec4(ahead.x, 0, ahead.z, 0);
  return horizon.w > 0 ? glm::clamp(0.5f - 0.5f * horizon.y / horizon.w - 0.03f, 0.f, 1.f) : 0;
}

// Its colours are final, but for menus' blurred ground.
const Target& WorldRenderer::DrawChart(const World& world, ivec2 size, float backdrop, const Lens& lens) {
  Views& views = ViewsFor(mPlaces[{size.x, size.y}], size, true);
  const bool isBlurred = backdrop > 0;
  BindTexture(1, mNoise, GL_TEXTURE_3D);
  // A sharp chart goes straight into the developed picture; a blurred one needs Develop, and so
  // starts in the scene's target.
  mCharts.Draw(mPrograms, *world.chart, world.chartSight, world.seconds, isBlurred,
               isBlurred ? views.scene.whole : views.developed);
  // The chart has overwritten these targets, so the next scene must not keep their upper part.
  views.backdrop = -1;
  return isBlurred ? Develop(views, lens, backdrop, 0) : views.developed;
}

const Target& WorldRenderer::Draw(const World& world, ivec2 size, float backdrop, const Lens& lens) {
  if (world.chart) return DrawChart(world, size, backdrop, lens);
  Place& place = mPlaces[{size.x, size.y}];
  const std::vector<bool> still = WhatIsStill(place, world);
  // An empty list means a view that hasn't settled, or no actors at all; both are drawn as moving.
  const bool allStill = !still.empty() && still == std::vector<bool>(still.size(), true);
  Views& views = ViewsFor(place, size, allStill);
  views.drawnAt = world.seconds;
  constexpr float kLong = 10;   // seconds: a harbour rests for as long as its captain reads, and a battle never does
  // Gives up the targets of the kind that wasn't drawn for ten seconds; ViewsFor makes them again
  // when needed.
  if (Views& other = allStill ? place.moving : place.resting; world.seconds - other.drawnAt > kLong) other = {};
  const float aspect = float(size.x) / size.y;
  BindTexture(1, mNoise, GL_TEXTURE_3D);
  // May put another sky in front and overwrite the uniform block, so the sky's texture is bound
  // and this picture's frame sent only afterwards.
  ChooseSky(world, aspect);
  BindTexture(0, mSkies.front().Texture());
  BindTexture(2, mOcean.waves);
  BindTexture(3, mOcean.slopes);
  BindTexture(5, views.mirror.whole.colour);
  // Must come before mSeconds is renewed, as the step is the difference of the two. It is held to
  // 0.1 seconds, so a pause makes no jump.
  if (still.empty()) DriftClouds(world.seconds);
  mSeconds = world.seconds;
  const Frame frame = FrameOf(world, aspect);
  Send(frame);
  mOcean.Update(world.seconds);
  DrawWakes(world);
  BindTexture(4, mWakeMap.colour);
  glEnable(GL_DEPTH_TEST);
  mSolids.Begin(place.shown, views.scene.whole.size, views.detail.shadowReach);
  if (views.detail.mirror) {
    Frame mirrored = frame;
    // Turns the scene over at the water, y = 0: a mast top at 12 metres lands at -12.
    mirrored.viewProj = frame.viewProj * glm::scale(mat4(1), vec3(1, -1, 1));
    Send(mirrored);
    DrawLayered(place.shown, views.mirror, still, true);
    // The passes from here on need the upright matrix again.
    Send(frame);
  }
  // Asked before DrawLayered renews `held`: with another set of still actors, more than the sea
  // has changed.
  if (views.scene.held != still) views.backdrop = -1;
  DrawLayered(place.shown, views.scene, still, false);
  DrawSea(world, views.detail.mirror, aspect);
  // Otherwise the sky is already in the held layer that was copied.
  if (still.empty()) DrawSky();
  DrawPuffs(world);
  // Glass comes last, as what is behind it must be there already; DrawActors leaves it out.
  for (const WorldActor& actor : place.shown.actors)
    if (actor.isGlass) mSolids.DrawGlass(actor);
  glDisable(GL_DEPTH_TEST);
  const bool onlySeaMoved = world.puffs.empty() && views.backdrop == backdrop && views.lens == lens;
  const Target& result = Develop(views, lens, backdrop, onlySeaMoved ? SeaTop(world, frame.viewProj) : 0);
  // A value of -1 equals no backdrop in use, so the next picture is developed as a whole.
  views.backdrop = allStill && world.puffs.empty() ? backdrop : -1;
  views.lens = lens;
  return result;
}

static void ClearTarget(const Target& target) {
  target.Begin();
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

static void Copy(const Target& from, const Target& to) {
  // Depth is copied as well, so that still actors hide the moving ones behind them. OpenGL allows
  // this only with GL_NEAREST.
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from.frame);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to.frame);
  glBlitFramebuffer(0, 0, from.size.x, from.size.y, 0, 0, to.size.x, to.size.y,
                    GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT, GL_NEAREST);
  to.Begin();
}

void WorldRenderer::DrawLayered(const World& world, Layered& picture, const std::vector<bool>& still, bool mirrored) {
  if (still.empty()) {
    picture.held.clear();
    ClearTarget(picture.whole);
    // A list of false with `value` false chooses all actors.
    return DrawActors(world, std::vector<bool>(world.actors.size()), false, mirrored);
  }
  if (!picture.still.frame) picture.still = MakeTarget(picture.whole.size, GL_RGBA16F, true);
  // Holds when other actors are still than before, or WhatIsStill has emptied `held`. In other
  // frames the copy and the moving actors are enough.
  if (picture.held != still) {
    ClearTarget(picture.still);
    DrawActors(world, still, true, mirrored);
    if (!mirrored) DrawSky();
    picture.held = still;
  }
  Copy(picture.still, picture.whole);
  DrawActors(world, still, false, mirrored);
}

void WorldRenderer::DrawActors(const World& world, const std::vector<bool>& chosen, bool value, bool mirrored) {
  for (std::size_t i = 0; i < world.actors.size(); ++i) {
    // `value` chooses the half to draw: true for the still ones, false for the rest. `chosen`
    // needs an entry for each actor.
    if (chosen[i] != value || world.actors[i].isGlass) continue;
    if (mirrored)
      mSolids.DrawMirrored(world.actors[i]);
    else
      mSolids.Draw(world.actors[i]);
  }
}

void WorldRenderer::DrawSky() {
  // Clearing leaves a depth of 1, and a sky at the far plane has the same, which GL_LESS would
  // refuse. Both settings are put back for the passes that follow.
  glDepthFunc(GL_LEQUAL);
  glDepthMask(GL_FALSE);
  mPrograms.Use("sky");
  DrawFullScreen();
  glDepthMask(GL_TRUE);
  glDepthFunc(GL_LESS);
}

// Calm water without marks has neither foam nor wakes: a much cheaper program.
static bool IsCalm(const World& world) { return world.marks.empty() && world.weather.waves < 0.3f; }

void WorldRenderer::DrawWakes(const World& world) {
  // The old map stays as it is. DrawSea picks its program by the same test, so the two must agree.
  if (IsCalm(world)) return;
  if (!mWakeMap.frame) mWakeMap = MakeTarget({1024, 1024}, GL_RG16F);
  mWakeMap.Begin();
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_BLEND);
  // Overlapping marks add up, so their order doesn't matter, but the map has to start from zero.
  glBlendFunc(GL_ONE, GL_ONE);
  mPrograms.Use("wake");
  Instances(world.marks.data(), world.marks.size(), {4, 4});
  glDisable(GL_BLEND);
}

void WorldRenderer::DrawSea(const World& world, bool mirror, float aspect) {
  const vec3 ahead = world.camera.target - world.camera.eye;
  const float steep = std::max(0.f, -ahead.y / glm::length(ahead));
  const bool looksDown = steep > 0.7f;   // then the sea is all round, and begins below the camera
  // Half the horizontal angle: 45 degrees upright at 16:9 give 36.4. At 45 degrees it exceeds the
  // field of view below only from an aspect of about 2.24.
  const float across = glm::degrees(std::atan(std::tan(glm::radians(world.camera.fieldOfView) / 2) * aspect));
  const float sides = std::max(world.camera.fieldOfView, across * 1.05f);   // of wide banners
  // From (0, 40, -200) towards the origin, steep is 0.196, so 45 degrees open to 62.3.
  const float open = looksDown ? 180 : std::min(sides * (1.15f + 1.2f * steep), 180.f);
  std::string variant = IsCalm(world) ? "CALM" : "ROUGH";
  if (mirror) variant += " MIRROR";
  mPrograms.Use("sea", variant)
      .Set("grid", vec3(mLevel.seaGrid, mLevel.hasLevelSea ? 0 : 1))
      .Set("fan", vec3(std::atan2(ahead.x, ahead.z), glm::radians(open), looksDown ? 0.001f : 0.7f));
  glBindVertexArray(mSeaArray);
  glDrawElements(GL_TRIANGLES, mSeaIndices, GL_UNSIGNED_INT, nullptr);
}

// Draws one quad for each record of floats; `parts` are the sizes of its attributes.
void WorldRenderer::Instances(const void* data, std::size_t count, std::initializer_list<int> parts) {
  // For puffs, {4, 4, 4, 1} gives a stride of 52 bytes and offsets of 0, 16, 32 and 48. The sum
  // must equal the record's size, without padding.
  std::size_t stride = 0, offset = 0;
  for (const int floats : parts) stride += floats * sizeof(float);
  glBindVertexArray(mStreamArray);
  glBindBuffer(GL_ARRAY_BUFFER, mStream);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(count * stride), data, GL_STREAM_DRAW);
  for (GLuint i = 0; const int floats : parts) {
    glEnableVertexAttribArray(i);
    glVertexAttribPointer(i, floats, GL_FLOAT, GL_FALSE, GLsizei(stride), reinterpret_cast<void*>(offset));
    // A divisor of 1 moves on by one record for each quad, so its four corners share the same
    // values.
    glVertexAttribDivisor(i++, 1);
    offset += floats * sizeof(float);
  }
  glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(count));
}

void WorldRenderer::DrawPuffs(const World& world) {
  if (world.puffs.empty()) return;
  List<Puff> puffs(world.puffs.begin(), world.puffs.end());
  const auto distance = [&](const Puff& puff) { return glm::distance(puff.place, world.camera.eye); };
  // Farthest first, since blending lays each puff over those before it.
  Sort(puffs, [&](const Puff& a, const Puff& b) { return distance(a) > distance(b); });
  // Puffs are still hidden by solids, but don't hide each other.
  glDepthMask(GL_FALSE);
  glEnable(GL_BLEND);
  // The colour is added in full and alpha only dims what is behind: with alpha 0 a puff purely
  // adds light.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  BindTexture(PUFF_UNIT, mPuffs);
  mPrograms.Use("particle");
  Instances(puffs.data(), puffs.size(), {4, 4, 4, 1});
  glDisable(GL_BLEND);
  glDepthMask(GL_TRUE);
}

// Glow, tone and the backdrop's blur, from the scene's light to colours; above `from` (0 to 1) nothing changed.
const Target& WorldRenderer::Develop(Views& views, const Lens& lens, float backdrop, float from) {
  const auto pass = [&](const Target& target, GLuint source, const char* name, const std::string& variant,
                        int samples) {
    target.Begin();
    BindTexture(WORK_UNIT, source);
    // With `from` at 0.4 and a height of 1000, only rows 400 to 1000 from above are drawn; the
    // others keep the last picture.
    ScissorTo({0, target.size.y * from, float(target.size.x), target.size.y * (1 - from)}, target);
    const Program& program = mPrograms.Use(name, variant + " SAMPLES=" + std::to_string(samples));
    program.Set("size", vec2(target.size));
    program.Set("backdrop", backdrop).Set("grey", lens.grey).Set("glowing", 1 + lens.glow).Set("flash", lens.flash);
    if (lens.depth > 0) program.Set("depth", lens.depth);
    if (!lens.curves.empty()) program.Set("curves", lens.curves);
    DrawFullScreen();
    glDisable(GL_SCISSOR_TEST);
  };
  const Target& scene = views.scene.whole;
  // The more it shrinks, the more samples: from 3840 to 480 wide is 8, and (8 + 1) / 2 gives 4.
  pass(views.quarter, scene.colour, "post", "SHRINK", std::max(1, (scene.size.x / views.quarter.size.x + 1) / 2));
  pass(views.soft, views.quarter.colour, "post", "SOFTEN", backdrop > 0 ? 40 : 14);
  BindTexture(8, views.soft.colour);
  std::string variant = backdrop >= 1 ? "BACKDROP" : backdrop > 0 ? "FADING" : "SHARP";
  if (lens.depth > 0) variant += " DEEP";
  if (!lens.curves.empty()) variant += " CURVED";
  pass(views.developed, scene.colour, "post", variant, views.samples);
  // Only pictures with one sample have a `smooth` target, and a full backdrop is too blurred to
  // need it.
  if (views.samples > 1 || backdrop >= 1) return views.developed;
  pass(views.smooth, views.developed.colour, "compose", "SMOOTH", 1);
  return views.smooth;
}

void WorldRenderer::DrawFullScreen() {
  // The core profile draws nothing without a vertex array, even if no attribute is read. One
  // triangle larger than the screen can cover it.
  glBindVertexArray(mEmpty);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

}
