// Gathers the triangles of models where they stand.
#include "engine/world/StaticMeshBatcher.h"

#include <cmath>
#include <ranges>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/world/lod_group.h"
#include "engine/world/model.h"

using Renderers = List<Weak<ModelRenderer>>;

// Different materials match only if neither has numbers of its own, since the combined model keeps
// just the first one's material.
static bool LookAlike(const ModelRenderer& one, const ModelRenderer& other) {
  const Material &a = *one.material.Shared(), &b = *other.material.Shared();
  return &a == &b || (one.castsShadows == other.castsShadows && a.shader == b.shader &&
                      a.renderQueue == b.renderQueue && a.numbers.Count() == 0 && b.numbers.Count() == 0);
}

// Each renderer is compared with the first of a group, which stands for the whole of it. Renderers
// without a model are in no group, so Combine leaves them alone.
static List<Renderers> GroupsBelow(const SceneObject& root) {   // in the order in which their materials come
  List<Renderers> groups;
  for (auto& renderer : root.GetBelow<ModelRenderer>()) {
    if (!renderer->model) continue;
    const auto group = std::ranges::find_if(groups, [&](auto& known) { return LookAlike(*known[0], *renderer); });
    if (group == groups.end())
      groups.push_back({renderer});
    else
      group->push_back(renderer);
  }
  return groups;
}

// What is enough from far away comes first.
static view::Model Combined(const Renderers& renderers, const SceneObject& root) {
  const glm::mat4 mirror = glm::scale(glm::mat4(1), {-1, 1, 1});   // pictures have x to port
  const glm::mat4 toRoot = glm::inverse(root.WorldMatrix());
  view::MeshBuilder all;
  const auto add = [&](bool isCoarse) {
    for (auto& renderer : renderers) {
      const view::Mesh& mesh = *renderer->model;
      // Read from the right: undo the mirroring of the vertices, place them in the world, bring
      // them into the root's space and mirror them again.
      const glm::mat4 pose = mirror * toRoot * renderer->Object().WorldMatrix() * mirror;
      // The inverse transpose keeps normals upright on surfaces that are scaled unevenly;
      // normalizing then removes the change in length.
      const glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(pose)));
      const std::size_t coarse = std::size_t(mesh.coarse), count = mesh.indices.size();
      for (std::size_t i = isCoarse ? 0 : coarse; i < (isCoarse ? coarse : count); ++i) {
        view::Vertex vertex = mesh.vertices[mesh.indices[i]];
        vertex.position = pose * glm::vec4(vertex.position, 1);
        vertex.normal = glm::normalize(turn * vertex.normal);
        vertex.mount = 0;
        all.vertices.push_back(vertex);
      }
    }
  };
  // Two passes, because the coarse triangles of all models must form one run at the front. Models
  // with 30 of 120 and 12 of 60 indices coarse give a border at 42 of 180.
  add(true);
  all.coarse = all.vertices.size();
  add(false);
  return view::Finish(all);
}

static SceneObject& Combine(const Renderers& renderers, SceneObject& root) {
  SceneObject& whole = root.NewChild("CombinedMesh");
  ModelRenderer& renderer = whole.Add<ModelRenderer>();
  renderer.model = Combined(renderers, root);
  renderer.material = renderers[0]->material;
  renderer.castsShadows = renderers[0]->castsShadows;
  // The parts go last, as their models, material and shadows are read above. Only the renderers
  // are destroyed; their objects stay.
  for (auto& part : renderers) Destroy(Weak<Component>(&*part));
  return whole;
}

static void HideWhenSmall(SceneObject& root, SceneObject& whole) {
  constexpr float kLeast = 0.1f, kUsualView = 45;   // of the screen's height; degrees
  const view::Mesh& mesh = *whole.Get<ModelRenderer>()->model;
  const float height = (mesh.high.y - mesh.low.y) * glm::length(glm::vec3(root.WorldMatrix()[1]));
  LodGroup& group = root.Add<LodGroup>();
  // The distance at which the height fills a tenth of the view: a height of 2 gives about 24. The
  // mesh is in the root's space, so its height was first scaled by the root's y axis.
  group.levels.push_back({&whole, height / (kLeast * 2 * std::tan(glm::radians(kUsualView / 2)))});
}

void StaticMeshBatcher::Start() {
  // All groups are gathered before the first Combine, so the new objects are not gathered in their
  // turn.
  for (auto& group : GroupsBelow(Object())) {
    SceneObject& whole = Combine(group, Object());
    if (GenerateLOD) HideWhenSmall(Object(), whole);
  }
}

// Combines the first group only; others stay as they are. A single renderer needs no new mesh, so
// its own object is returned.
Weak<SceneObject> CombinedStaticMesh(SceneObject& object) {
  const auto groups = GroupsBelow(object);
  if (groups.empty()) return nullptr;
  if (groups[0].size() == 1) return &groups[0][0]->Object();
  return &Combine(groups[0], object);
}
