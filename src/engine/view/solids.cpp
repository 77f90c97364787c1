/*
 * Draws actors from meshes that are uploaded on first use, in forms that get simpler with
 * distance. Begin must come first in a frame: it sets the view, the eye and the pixel size that
 * the draws share, drops forms of dead models and redraws shadow layers that no longer fit. Draw,
 * DrawMirrored and DrawGlass then cull by the model's box and go through DrawParts, which picks
 * form, index range and program variant. Shadow matrices are kept relative to the model, so a
 * layer outlives the movement of its actor.
 */
#include "engine/view/solids.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <cstring>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/view/sizes.h"

namespace view {

static constexpr int kShadowEdge = 1024, kShadows = 8;   // two layers each: from the sun, from above
static constexpr vec3 kUp{0, 1, 0};

// The radars' mounts stand last in the list, so leaving them out just shortens the compared range.
// The sizes are compared first, which keeps the reading of `a` within its bounds.
bool SameMounts(const WorldActor& a, const WorldActor& b, bool radars) {
  const std::size_t counting = b.mounts.size() - (radars ? 0 : b.radars);
  return a.mounts.size() == b.mounts.size() &&
         std::equal(b.mounts.begin(), b.mounts.begin() + counting, a.mounts.begin());
}

// Takes a direction of the world into the model's own axes; normalised again because a pose that
// scales would change its length.
static vec3 FromModel(const mat4& pose, vec3 direction) {
  return glm::normalize(glm::inverse(glm::mat3(pose)) * direction);
}

// Ships that ride the swell or sail ahead keep theirs.
bool Solids::Shadow::IsGoodFor(const WorldActor& now, vec3 sunNow) const {
  constexpr float kNearly = 0.99996f;   // cosine of half a degree
  // Two directions are needed: the sun alone would miss a turn about its own axis. A new entry
  // holds zero vectors, whose products are 0, so it fails here and gets drawn.
  return actor.model == now.model && SameMounts(actor, now, false) &&
         glm::dot(sun, FromModel(now.pose, sunNow)) > kNearly && glm::dot(up, FromModel(now.pose, kUp)) > kNearly;
}

// The new layers hold no depths yet, so whoever calls this must also forget the shadows drawn
// before.
void Solids::MakeShadowMap(int shadows) {
  mShadowMap = GlTexture::Make();
  mRoom = shadows;
  BindTexture(6, mShadowMap, GL_TEXTURE_2D_ARRAY);
  glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, GL_DEPTH_COMPONENT16, kShadowEdge, kShadowEdge, shadows * 2, 0,
               GL_DEPTH_COMPONENT, GL_FLOAT, nullptr);
  for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D_ARRAY, filter, GL_LINEAR);
  for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D_ARRAY, wrap, GL_CLAMP_TO_EDGE);
  // Look-ups return the result of a depth comparison instead of the depth, and linear filtering
  // then softens the edge.
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
}

Solids::Uploaded::Uploaded(const Mesh& mesh)
    : parts(mesh.parts), coarse(mesh.coarse), close(mesh.close), count(int(mesh.indices.size())) {
  glBindVertexArray(array);
  glBindBuffer(GL_ARRAY_BUFFER, vertices);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(mesh.vertices.size() * sizeof(Vertex)), mesh.vertices.data(),
               GL_STATIC_DRAW);
  // The vertex array remembers this binding, so it must be bound before; drawing later needs the
  // array alone.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(mesh.indices.size() * 4), mesh.indices.data(), GL_STATIC_DRAW);
  const auto at = [](std::size_t bytes) { return reinterpret_cast<const void*>(bytes); };
  glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, position)));
  glVertexAttribPointer(1, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, normal)));
  glVertexAttribPointer(2, 3, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, red)));
  glVertexAttribIPointer(4, 1, GL_UNSIGNED_INT, sizeof(Vertex), at(offsetof(Vertex, mount)));
  for (const GLuint i : {0, 1, 2, 4}) glEnableVertexAttribArray(i);
}

// The reference stays valid while other forms are added, as a map doesn't move its elements.
// Details are compared exactly, so callers pass 0, for the full mesh, or rounded steps; a
// free-running value would upload a new mesh each time.
const Solids::Uploaded& Solids::FormOf(const Model& model, float detail) {
  Forms& forms = mMeshes[model.get()];
  forms.mesh = model;
  if (const auto known = forms.byDetail.find(detail); known != forms.byDetail.end()) return known->second;
  return forms.byDetail.try_emplace(detail, detail > 0 ? *Simplified(*model, detail) : *model).first->second;
}

// The edge of the smallest detail that is worth drawing, in metres.
float Solids::DetailOn(const WorldActor& actor) const {
  constexpr float kBlur = 2;   // pixels that it must fill
  const vec3 eye = glm::inverse(actor.pose) * vec4(mEye, 1);
  // Measured to the nearest point of the box, so an eye inside it gets 0 and the full mesh. At
  // 1000 m with a pixel of 0.001 the result is 2 m.
  return glm::distance(eye, glm::clamp(eye, actor.model->low, actor.model->high)) * mPixel * kBlur;
}

void Solids::BindCoat(const Model& model) {
  const Coat* coat = model->coat.get();
  // Actors of one model share its coat, and all models without one share a single texel. DrawParts
  // calls FormOf before this, so the entry already knows its mesh and Begin won't take it for a
  // dead one.
  GlTexture& texture = coat ? mMeshes[model.get()].coat : mBare;
  if (!texture) {
    const ivec2 size = coat ? ivec2(Coat::kLength, Coat::kHeight * 2) : ivec2(1);
    texture = MakeTexture(size, GL_RGBA8, Filter::Mipmaps);
    std::vector<glm::u8vec4> texels(std::size_t(size.x) * size.y);
    // The copy takes its length from the texture, so the coat's parts must fill both halves of it,
    // four bytes for each texel.
    if (coat) std::memcpy(texels.data(), coat->parts.data(), texels.size() * sizeof texels[0]);
    FillSizes(std::move(texels), {size, 1});
  }
  BindTexture(COAT_UNIT, texture);
}

// False when all its corners lie beyond one side of the picture.
static bool IsInView(const WorldActor& actor, const mat4& view) {
  const mat4 toPicture = view * actor.pose;
  int beyond[5] = {};
  for (int i = 0; i < 8; ++i) {
    // The bits of i choose the corner: 5 is high x, low y, high z.
    const vec3 place = glm::mix(actor.model->low, actor.model->high, vec3(i & 1, i >> 1 & 1, i >> 2));
    const vec4 corner = toPicture * vec4(place, 1);
    beyond[0] += corner.x < -corner.w;
    beyond[1] += corner.x > corner.w;
    beyond[2] += corner.y < -corner.w;
    beyond[3] += corner.y > corner.w;
    beyond[4] += corner.w < 0;
  }
  // Only a side that has all 8 corners beyond it hides the actor. A big one whose corners lie
  // beyond different sides is still drawn, though it may miss the picture. Comparing with w avoids
  // a division that would fail for corners level with the eye.
  return std::find(std::begin(beyond), std::end(beyond), 8) == std::end(beyond);
}

void Solids::Begin(const World& world, ivec2 size, float shadowReach) {
  mView = world.camera.Projection(float(size.x) / float(size.y));
  mEye = world.camera.eye;
  // With a field of view of 60 degrees and 1080 rows this is 2 * 0.577 / 1080, about 0.00107.
  mPixel = 2 * std::tan(glm::radians(world.camera.fieldOfView) / 2) / float(size.y);
  std::erase_if(mMeshes, [](const auto& entry) { return entry.second.mesh.expired(); });
  std::vector<const WorldActor*> casting;
  for (const WorldActor& actor : world.actors) {
    // The first eight within reach win, in the order of the world's actors, not the nearest eight.
    if (actor.shadows && Distance(actor) <= shadowReach && casting.size() < kShadows) casting.push_back(&actor);
  }
  const bool tooSmall = int(casting.size()) > mRoom;
  if (tooSmall) MakeShadowMap(int(casting.size()));
  if (mShadowMap) BindTexture(6, mShadowMap, GL_TEXTURE_2D_ARRAY);
  // Must come before the resize: the new map is empty, so every entry has to start anew and fail
  // IsGoodFor.
  if (tooSmall) mShadows.clear();
  mShadows.resize(casting.size());
  const vec3 sun = glm::normalize(world.weather.sun);
  for (std::size_t i = 0; i < casting.size(); ++i) {
    if (!mShadows[i].IsGoodFor(*casting[i], sun)) DrawShadow(int(i), *casting[i], sun);
    // Renewed even if the layers are kept, because ShadowOf looks for the exact pose. The sun and
    // up directions stay as drawn, so slow turns add up until they pass the limit.
    mShadows[i].actor = *casting[i];
  }
}

// An orthographic view along `direction` that just holds the model.
static mat4 LightView(const WorldActor& actor, vec3 direction) {
  // A view straight down can't take the world's up, as the two would be parallel; the model's z
  // axis replaces it.
  const vec3 up = std::abs(direction.y) > 0.95f ? vec3(actor.pose[2]) : vec3(0, 1, 0);
  const mat4 view = glm::lookAt(direction, vec3(0), up);
  vec3 low(1e9f), high(-1e9f);
  for (int i = 0; i < 8; ++i) {
    const vec3 corner = glm::mix(actor.model->low, actor.model->high, vec3(i & 1, i >> 1 & 1, i >> 2));
    const vec3 p = view * actor.pose * vec4(corner, 1);
    low = glm::min(low, p);
    high = glm::max(high, p);
  }
  // The view looks along negative z, so the signs swap: z from -40 to 10 gives near -13 and far
  // 43, with 3 m to spare.
  return glm::ortho(low.x - 3, high.x + 3, low.y - 3, high.y + 3, -high.z - 3, -low.z + 3) * view;
}

void Solids::DrawShadow(int place, const WorldActor& actor, vec3 sun) {
  const mat4 sunView = LightView(actor, sun), topView = LightView(actor, kUp);
  mShadows[place] = {actor, FromModel(actor.pose, sun), FromModel(actor.pose, kUp), sunView * actor.pose,
                     topView * actor.pose};
  // This frame and viewport stay set, so the caller must choose its own target after Begin.
  glBindFramebuffer(GL_FRAMEBUFFER, mShadowFrame);
  glDrawBuffer(GL_NONE);
  glViewport(0, 0, kShadowEdge, kShadowEdge);
  const Program& program = mPrograms.Use("solid", "SHADOW").Set("pose", actor.pose).Set("mounts", actor.mounts);
  const Uploaded& mesh = FormOf(actor.model, 0);
  glBindVertexArray(mesh.array);
  for (int i = 0; i < 2; ++i) {
    // Place 3 owns layers 6 and 7, the sun's first; DrawParts passes the first of the pair to the
    // shader.
    glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, mShadowMap, 0, place * 2 + i);
    glClear(GL_DEPTH_BUFFER_BIT);
    program.Set("light", i ? topView : sunView);
    glDrawElements(GL_TRIANGLES, i ? mesh.coarse : mesh.close, GL_UNSIGNED_INT, nullptr);
  }
}

int Solids::ShadowOf(const WorldActor& actor) const {
  for (std::size_t i = 0; i < mShadows.size(); ++i)
    if (mShadows[i].actor.model == actor.model && mShadows[i].actor.pose == actor.pose) return int(i);
  return -1;
}

void Solids::DrawParts(const WorldActor& actor, bool coarse, const std::string& variant, int shadow) {
  constexpr float kFinest = 0.25f, kCoarsest = 8, kClose = 0.22f;   // metres
  const float detail = DetailOn(actor);
  const mat4 toModel = glm::inverse(actor.pose);
  // Rounds down to a power of two, so few forms are ever made: 3 m gives 2, and beyond 8 m it
  // stays 8. Below 0.25 the full mesh is used, which also keeps 0 out of the logarithm.
  const Uploaded& mesh =
      FormOf(actor.model, detail < kFinest ? 0 : std::min(std::exp2(std::floor(std::log2(detail))), kCoarsest));
  // All three are counts from the start of one index list. The closest limit lies below kFinest,
  // so the last indices are drawn only from the full mesh.
  const int end = coarse ? mesh.coarse : detail < kClose ? mesh.count : mesh.close;
  BindCoat(actor.model);
  glBindVertexArray(mesh.array);
  const bool isSketch = actor.sketch != vec3(0), isTuned = actor.finish.x >= 0;
  const std::string kind = variant + (actor.shown < 1 && !actor.isGlass ? " DISSOLVED" : "") +
                           (isSketch ? " SKETCHED" : "") + (isTuned ? " TUNED" : "");
  const bool isMirrored = variant.find("MIRRORED") != variant.npos;
  for (const Mesh::Part& part : mesh.parts) {
    // Parts must be sorted by their first index. One that starts before the end is drawn whole, so
    // the end has to fall between parts.
    if (part.first >= end) break;
    // In the mirror, surfaces other than ground share one program and get their kind as a value,
    // instead of a variant for each.
    const bool isShared = isMirrored && part.surface != Surface::Ground;
    const Program& program =
        mPrograms.Use("solid", kind + (isShared ? " SHARED" : " SURFACE=" + std::to_string(int(part.surface))));
    if (isShared) program.Set("surface", int(part.surface));
    program.Set("pose", actor.pose).Set("mounts", actor.mounts).Set("wear", actor.wear);
    program.Set("lamp", vec4(actor.light.place, actor.light.reach)).Set("lampTone", actor.light.tone);
    program.Set("scorchCount", int(actor.scorches.size()));
    if (!actor.scorches.empty()) program.Set("scorches", actor.scorches);
    if (actor.shown < 1) program.Set("shown", actor.shown);
    if (isSketch) program.Set("sketch", actor.sketch);
    if (isTuned) program.Set("finish", actor.finish);
    if (const Coat* coat = actor.model->coat.get())
      program.Set("coatScale", 1.f / vec2(coat->length, coat->width))
          .Set("tones[0]", coat->tones[0])
          .Set("tones[1]", coat->tones[1])
          .Set("tones[2]", coat->tones[2]);
    // Goes from the world to the model as it stands now, then to the light as it was when the
    // layer was drawn.
    if (shadow >= 0)
      program.Set("layer", shadow * 2)
          .Set("sunView", mShadows[shadow].sunView * toModel)
          .Set("topView", mShadows[shadow].topView * toModel);
    glDrawElements(GL_TRIANGLES, part.count, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(std::size_t(part.first) * 4));
  }
}

void Solids::Draw(const WorldActor& actor) {
  constexpr float kNear = 450;   // metres
  if (!IsInView(actor, mView)) return;
  const int shadow = ShadowOf(actor);
  glEnable(GL_CULL_FACE);
  glFrontFace(GL_CCW);
  DrawParts(actor, Distance(actor) > kNear, shadow < 0 ? "PLAIN" : "SHADED", shadow);
  glDisable(GL_CULL_FACE);
}

// First its depth alone, so that no part of it shows through another.
void Solids::DrawGlass(const WorldActor& actor) {
  if (!IsInView(actor, mView)) return;
  glEnable(GL_CULL_FACE);
  glFrontFace(GL_CCW);
  glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
  DrawParts(actor, true, "DEPTH", -1);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  // The second pass meets its own depths from the first, and GL_LESS would reject them all. Both
  // passes must therefore draw the same form and range.
  glDepthFunc(GL_LEQUAL);
  DrawParts(actor, true, "PLAIN GLASS", -1);
  glDepthFunc(GL_LESS);
  glDisable(GL_BLEND);
  glDisable(GL_CULL_FACE);
}

void Solids::DrawMirrored(const WorldActor& actor) {
  // Flips the world at y = 0 for this test only; DrawParts still sends the actor's own pose. The
  // winding set below stays, so Draw and DrawGlass set theirs again.
  if (!IsInView(actor, mView * glm::scale(mat4(1), vec3(1, -1, 1)))) return;
  glFrontFace(GL_CW);   // backs count too: the water sees decks from below, and those have no underside
  DrawParts(actor, true, "PLAIN MIRRORED", -1);
}

}
