#include "engine/view/world_renderer.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/view/noise_map.h"

namespace view {

struct WorldRenderer::Frame {   // the uniform block of common.glsl
  mat4 viewProj, unproject;
  vec4 eye, sun, sunLight, zenith, horizon, deepWater, wakeArea;
};

namespace {

constexpr int kShadowEdge = 1024, kShadowLayers = 16;
constexpr float kWakeEdge = 1900;   // metres of sea covered by the wake map

float Distance(const WorldActor& actor, const WorldCamera& camera) {
  return glm::distance(vec3(actor.pose[3]), camera.eye);
}

// An orthographic view along `direction` that just holds the model.
mat4 LightView(const WorldActor& actor, vec3 direction) {
  const vec3 up = std::abs(direction.y) > 0.95f ? vec3(actor.pose[2]) : vec3(0, 1, 0);
  const mat4 view = glm::lookAt(direction, vec3(0), up);
  vec3 low(1e9f), high(-1e9f);
  for (int i = 0; i < 8; ++i) {
    const vec3 corner = glm::mix(actor.model->low, actor.model->high, vec3(i & 1, i >> 1 & 1, i >> 2));
    const vec3 p = view * actor.pose * vec4(corner, 1);
    low = glm::min(low, p), high = glm::max(high, p);
  }
  return glm::ortho(low.x - 3, high.x + 3, low.y - 3, high.y + 3, -high.z - 3, -low.z + 3) * view;
}

}

WorldRenderer::WorldRenderer(const Level& level)
    : mLevel(level),
      mOcean(level.waveTile, 190, {5.5f, 6.5f}, 0.62f),
      mSkyMap(MakeTarget(level.sky, GL_RGBA16F, false, Filter::Mipmaps)),
      mWakeMap(MakeTarget({1024, 1024}, GL_RG16F)),
      mNoise(MakeNoiseMap()) {
  BindTexture(WORK_UNIT, mSkyMap.colour);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_REPEAT);
  MakeShadowMap();
  MakeSeaGrid();
}

void WorldRenderer::MakeShadowMap() {
  mShadowMap = GlTexture::Make();
  BindTexture(6, mShadowMap, GL_TEXTURE_2D_ARRAY);
  const int edge = mLevel.shadowReach > 0 ? kShadowEdge : 1;
  glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, GL_DEPTH_COMPONENT24, edge, edge, kShadowLayers, 0, GL_DEPTH_COMPONENT, GL_FLOAT,
               nullptr);
  for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D_ARRAY, filter, GL_LINEAR);
  for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D_ARRAY, wrap, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
}

void WorldRenderer::MakeSeaGrid() {
  const ivec2 grid = mLevel.seaGrid;
  std::vector<std::uint32_t> indices;
  for (int ring = 0; ring + 1 < grid.x; ++ring)
    for (int spoke = 0; spoke + 1 < grid.y; ++spoke) {
      const std::uint32_t a = ring * grid.y + spoke, b = a + grid.y;
      indices.insert(indices.end(), {a, b, a + 1, a + 1, b, b + 1});
    }
  mSeaIndices = int(indices.size());
  glBindVertexArray(mSeaArray);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mSeaIndexBuffer);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 4), indices.data(), GL_STATIC_DRAW);
}

WorldRenderer::Views& WorldRenderer::ViewsFor(ivec2 size) {
  Views& views = mViews[{size.x, size.y}];
  if (views.scene.frame) return views;
  const ivec2 scene = vec2(size * mLevel.samples) * mLevel.resolution;
  views = {MakeTarget(scene, GL_RGBA16F, true, Filter::Mipmaps), MakeTarget(size / 2, GL_RGBA16F, true),
           MakeTarget(size / 8, GL_RGBA16F)};
  return views;
}

WorldRenderer::Frame WorldRenderer::FrameOf(const World& world, float aspect) const {
  const Weather& w = world.weather;
  const WorldCamera& camera = world.camera;
  const vec3 ahead = glm::normalize((camera.target - camera.eye) * vec3(1, 0, 1));
  const vec2 wakeCorner = vec2(camera.eye.x, camera.eye.z) + vec2(ahead.x, ahead.z) * kWakeEdge * 0.42f - kWakeEdge / 2;
  const mat4 viewProj = camera.Projection(aspect);
  return {viewProj,
          glm::inverse(viewProj),
          vec4(camera.eye, world.seconds),
          vec4(glm::normalize(w.sun), w.haze),
          vec4(w.sunLight, w.clouds),
          vec4(w.zenith, w.waves),
          vec4(w.horizon, w.lamps),
          vec4(w.deepWater, 1),
          vec4(wakeCorner, 1 / kWakeEdge, 0)};
}

void WorldRenderer::Send(const Frame& frame) {
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, mFrameBuffer);
  glBufferData(GL_UNIFORM_BUFFER, sizeof frame, &frame, GL_STREAM_DRAW);
}

void WorldRenderer::Draw(const World& world, const Target& screen, float backdrop) {
  Views& views = ViewsFor(screen.size);
  BindTexture(0, mSkyMap.colour);
  BindTexture(1, mNoise, GL_TEXTURE_3D);
  BindTexture(2, mOcean.waves);
  BindTexture(3, mOcean.slopes);
  BindTexture(4, mWakeMap.colour);
  BindTexture(5, views.mirror.colour);
  BindTexture(6, mShadowMap, GL_TEXTURE_2D_ARRAY);
  const Frame frame = FrameOf(world, float(screen.size.x) / screen.size.y);
  Send(frame);
  ForgetSolids();
  if (mBaked != world.weather) BakeSky(world.weather);
  mOcean.Update(world.seconds);
  DrawWakes(world);
  glEnable(GL_DEPTH_TEST);
  DrawShadows(world);
  DrawMirror(world, frame, views);
  DrawScene(world, views);
  glDisable(GL_DEPTH_TEST);
  Finish(views, screen, backdrop);
}

void WorldRenderer::DrawMirror(const World& world, const Frame& frame, const Views& views) {
  views.mirror.Begin();
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  if (!mLevel.mirror) return;
  Frame mirrored = frame;
  mirrored.viewProj = frame.viewProj * glm::scale(mat4(1), vec3(1, -1, 1));
  mirrored.deepWater.w = -1;
  Send(mirrored);
  DrawSolids(world, true);
  Send(frame);
}

void WorldRenderer::DrawScene(const World& world, const Views& views) {
  views.scene.Begin();
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  DrawSolids(world, false);
  DrawSea(world);
  glDepthFunc(GL_LEQUAL);
  glDepthMask(GL_FALSE);
  mSky.Use().Set("bake", 0);
  DrawFullScreen();
  DrawPuffs(world);
  glDepthMask(GL_TRUE);
  glDepthFunc(GL_LESS);
}

// Glow, tone and the backdrop's blur, from the scene's light to the screen.
void WorldRenderer::Finish(const Views& views, const Target& screen, float backdrop) {
  BindTexture(WORK_UNIT, views.scene.colour);
  glGenerateMipmap(GL_TEXTURE_2D);
  views.soft.Begin();
  mSoften.Use().Set("size", vec2(views.soft.size));
  DrawFullScreen();
  BindTexture(8, views.soft.colour);
  screen.Begin();
  mPost.Use().Set("size", vec2(screen.size)).Set("samples", mLevel.samples).Set("backdrop", backdrop);
  DrawFullScreen();
}

void WorldRenderer::DrawFullScreen() {
  glBindVertexArray(mEmpty);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

void WorldRenderer::BakeSky(const Weather& weather) {
  mSkyMap.Begin();
  mSky.Use().Set("bake", 1);
  DrawFullScreen();
  BindTexture(0, mSkyMap.colour);
  glGenerateMipmap(GL_TEXTURE_2D);
  mBaked = weather;
}

void WorldRenderer::ForgetSolids() {
  std::erase_if(mSolids, [](const auto& entry) { return entry.second.mesh.expired(); });
}

const WorldRenderer::Solid& WorldRenderer::Uploaded(const Model& model) {
  Solid& solid = mSolids[model.get()];
  if (solid.array) return solid;
  solid = {model, GlArray::Make(), GlBuffer::Make(), GlBuffer::Make(), int(model->indices.size()), model->coarse};
  glBindVertexArray(solid.array);
  glBindBuffer(GL_ARRAY_BUFFER, solid.vertices);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(model->vertices.size() * sizeof(Vertex)), model->vertices.data(),
               GL_STATIC_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, solid.indices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(model->indices.size() * 4), model->indices.data(), GL_STATIC_DRAW);
  const auto at = [](std::size_t bytes) { return reinterpret_cast<const void*>(bytes); };
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, position)));
  glVertexAttribPointer(1, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, normal)));
  glVertexAttribPointer(2, 3, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, red)));
  glVertexAttribIPointer(3, 1, GL_UNSIGNED_BYTE, sizeof(Vertex), at(offsetof(Vertex, surface)));
  glVertexAttribIPointer(4, 1, GL_UNSIGNED_INT, sizeof(Vertex), at(offsetof(Vertex, mount)));
  for (GLuint i = 0; i < 5; ++i) glEnableVertexAttribArray(i);
  return solid;
}

void WorldRenderer::DrawShadows(const World& world) {
  mShadowViews.clear();
  glBindFramebuffer(GL_FRAMEBUFFER, mShadowFrame);
  glDrawBuffer(GL_NONE);
  glViewport(0, 0, kShadowEdge, kShadowEdge);
  mShadow.Use();
  for (const WorldActor& actor : world.actors) {
    const int layer = int(mShadowViews.size()) * 2;
    if (!actor.shadows || Distance(actor, world.camera) > mLevel.shadowReach || layer == kShadowLayers) continue;
    const ShadowViews views{layer, LightView(actor, glm::normalize(world.weather.sun)), LightView(actor, {0, 1, 0})};
    const Solid& solid = Uploaded(actor.model);
    mShadow.Set("pose", actor.pose).Set("mounts", actor.mounts);
    glBindVertexArray(solid.array);
    for (int i = 0; i < 2; ++i) {
      glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, mShadowMap, 0, layer + i);
      glClear(GL_DEPTH_BUFFER_BIT);
      mShadow.Set("light", i ? views.top : views.sun);
      glDrawElements(GL_TRIANGLES, i ? solid.coarse : solid.count, GL_UNSIGNED_INT, nullptr);
    }
    mShadowViews[&actor] = views;
  }
}

void WorldRenderer::DrawSolids(const World& world, bool mirrored) {
  glEnable(GL_CULL_FACE);
  glFrontFace(mirrored ? GL_CW : GL_CCW);
  for (const WorldActor& actor : world.actors) {
    const auto shadow = mShadowViews.find(&actor);
    const bool shaded = !mirrored && shadow != mShadowViews.end();
    const bool coarse = mirrored || Distance(actor, world.camera) > 450;
    const Solid& solid = Uploaded(actor.model);
    const Program& program = (shaded ? mSolid : mPlainSolid).Use();
    if (shaded) {
      const ShadowViews& views = shadow->second;
      program.Set("layer", views.layer).Set("sunView", views.sun).Set("topView", views.top);
    }
    program.Set("pose", actor.pose).Set("mounts", actor.mounts);
    glBindVertexArray(solid.array);
    glDrawElements(GL_TRIANGLES, coarse ? solid.coarse : solid.count, GL_UNSIGNED_INT, nullptr);
  }
  glDisable(GL_CULL_FACE);
}

void WorldRenderer::DrawSea(const World& world) {
  const vec3 ahead = world.camera.target - world.camera.eye;
  const float steep = std::max(0.f, -ahead.y / glm::length(ahead));
  const float open = std::min(world.camera.fieldOfView * (1.15f + 1.2f * steep), 180.f);
  mSea.Use().Set("grid", vec2(mLevel.seaGrid)).Set("fan", vec2(std::atan2(ahead.x, ahead.z), glm::radians(open)));
  glBindVertexArray(mSeaArray);
  glDrawElements(GL_TRIANGLES, mSeaIndices, GL_UNSIGNED_INT, nullptr);
}

// Draws one quad for each record of floats; `parts` are the sizes of its attributes.
void WorldRenderer::Instances(const void* data, std::size_t count, std::initializer_list<int> parts) {
  std::size_t stride = 0, offset = 0;
  for (const int floats : parts) stride += floats * sizeof(float);
  glBindVertexArray(mStreamArray);
  glBindBuffer(GL_ARRAY_BUFFER, mStream);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(count * stride), data, GL_STREAM_DRAW);
  for (GLuint i = 0; const int floats : parts) {
    glEnableVertexAttribArray(i);
    glVertexAttribPointer(i, floats, GL_FLOAT, GL_FALSE, GLsizei(stride), reinterpret_cast<void*>(offset));
    glVertexAttribDivisor(i++, 1);
    offset += floats * sizeof(float);
  }
  glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, GLsizei(count));
}

void WorldRenderer::DrawWakes(const World& world) {
  mWakeMap.Begin();
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
  if (world.marks.empty()) return;
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE);
  mWake.Use();
  Instances(world.marks.data(), world.marks.size(), {4, 4});
  glDisable(GL_BLEND);
}

void WorldRenderer::DrawPuffs(const World& world) {
  if (world.puffs.empty()) return;
  List<Puff> puffs(world.puffs.begin(), world.puffs.end());
  const auto distance = [&](const Puff& puff) { return glm::distance(puff.place, world.camera.eye); };
  Sort(puffs, [&](const Puff& a, const Puff& b) { return distance(a) > distance(b); });
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  mPuff.Use();
  Instances(puffs.data(), puffs.size(), {4, 4, 4, 1});
  glDisable(GL_BLEND);
}

}
