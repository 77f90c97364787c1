/*
 * Turns simple solids into indexed triangle meshes. The outline functions return corners that run
 * from +x towards +z, and MeshBuilder raises them into solids; its shapes all pass through
 * Triangle and Add, which stamp the current colour, surface, place and mount on loose vertices.
 * Finish merges equal vertices and orders the indices by viewing distance, then by surface.
 * Simplified and Selected unroll a finished mesh into a new builder and call Finish again, so its
 * ordering holds for their results too.
 */
#include "engine/view/mesh.h"

#include <bit>
#include <cmath>
#include <cstring>
#include <glm/gtc/constants.hpp>
#include <unordered_map>

#include "engine/land/noise.h"

namespace view {

// The sense of rotation matters: from +x to +z, the side normals computed in Loft point outwards.
// A chamfer beyond half the shorter edge would make corners cross.
Outline Block(float width, float length, float chamfer) {
  const float x = width / 2, z = length / 2, c = chamfer;
  if (c <= 0) return {{x, -z}, {x, z}, {-x, z}, {-x, -z}};
  return {{x, c - z}, {x, z - c}, {x - c, z}, {c - x, z}, {-x, z - c}, {-x, c - z}, {c - x, -z}, {x - c, -z}};
}

Outline Ellipse(float width, float length, int corners) {
  Outline outline;
  for (int i = 0; i < corners; ++i) {
    const float angle = glm::two_pi<float>() * i / corners;
    outline.push_back({width / 2 * cosf(angle), length / 2 * sinf(angle)});
  }
  return outline;
}

// With width 4 and length 10, the nose is a half circle of radius 2 from z = 3 to z = 5, and the
// rear corners are cut by 0.6. If the length is less than the width, the nose flattens to half the
// length.
Outline Bullet(float width, float length, int corners) {
  const float x = width / 2, nose = std::min(x, length / 2), cut = std::min(x, length / 2) * 0.3f;
  Outline outline{{x - cut, -length / 2}, {x, cut - length / 2}};
  for (int i = 0; i <= corners; ++i) {
    const float angle = glm::pi<float>() * i / corners;
    outline.push_back({x * cosf(angle), length / 2 - nose + nose * sinf(angle)});
  }
  outline.insert(outline.end(), {{-x, cut - length / 2}, {cut - x, -length / 2}});
  return outline;
}

// Stretches about the middle of the bounding box, each axis by its own factor: a width of 4 grown
// by 0.5 is scaled by 5/4, so x = 2 becomes 2.5. The outline needs some extent along both axes, as
// each is a divisor.
Outline Grown(Outline outline, float by) {
  vec2 low(1e9f), high(-1e9f);
  for (const vec2 p : outline) {
    low = glm::min(low, p);
    high = glm::max(high, p);
  }
  const vec2 size = high - low, middle = (low + high) / 2.f;
  for (vec2& p : outline) p = middle + (p - middle) * (size + 2 * by) / size;
  return outline;
}

// The normal goes through the same matrix as the position, without its shift. That is right for
// turning and even scaling; uneven scaling would tilt normals off their surface.
void MeshBuilder::Add(vec3 position, vec3 normal) {
  const glm::u8vec3 c = glm::clamp(mColour, 0.f, 1.f) * 255.f;
  std::vector<Vertex>& all = seen == Seen::Far ? vertices : seen == Seen::Near ? near : close;
  all.push_back({vec3(place * vec4(position, 1)), glm::mat3(place) * normal, c.r, c.g, c.b, mSurface, mount});
}

// The normals decide which side is the front, so callers may pass the corners in either order. The
// test comes before `place` is applied, hence a mirroring `place` would turn the triangles inside
// out.
void MeshBuilder::Triangle(vec3 a, vec3 b, vec3 c, vec3 na, vec3 nb, vec3 nc) {
  Add(a, na);
  if (glm::dot(glm::cross(b - a, c - a), na + nb + nc) >= 0)   // counter-clockwise seen from outside
  {
    Add(b, nb);
    Add(c, nc);
  } else {
    Add(c, nc);
    Add(b, nb);
  }
}

void MeshBuilder::Quad(vec3 a, vec3 b, vec3 c, vec3 d) {
  // The cross product of the diagonals points to the side from which a, b, c, d run
  // counter-clockwise; the reverse order makes the quad face the other way.
  const vec3 cross = glm::cross(c - a, d - b);
  const vec3 n = cross / std::max(glm::length(cross), 1e-6f);
  Triangle(a, b, c, n, n, n);
  Triangle(a, c, d, n, n, n);
}

void MeshBuilder::Prism(const Outline& outline, vec3 base, float height, float taper, vec2 lean, bool smooth) {
  Outline high;
  // Scaling is about the origin of the outline, not its middle, and comes before the shift: (2, 5)
  // with taper 0.5 and lean (0, 1) ends at (1, 3.5).
  for (const vec2 p : outline) high.push_back(p * taper + lean);
  Loft(outline, high, base, height, smooth);
}

void MeshBuilder::Loft(const Outline& lower, const Outline& upper, vec3 base, float height, bool smooth) {
  const std::size_t count = lower.size();
  const auto low = [&](std::size_t i) { return base + vec3(lower[i % count].x, 0, lower[i % count].y); };
  const auto high = [&](std::size_t i) { return base + vec3(upper[i % count].x, height, upper[i % count].y); };
  // Crossing the diagonals of a side still gives a normal when its upper edge has shrunk to a
  // point, as with a taper of 0.
  const auto side = [&](std::size_t i) {
    return glm::normalize(glm::cross(high(i) - low(i + 1), high(i + 1) - low(i)));
  };
  vec3 top(0);
  // The lid is a fan around the mean of the upper corners, so that point must see all of them.
  // There is no underside; Slab adds one.
  for (std::size_t i = 0; i < count; ++i) top += high(i) / float(count);
  const vec3 up(0, 1, 0);
  for (std::size_t i = 0; i < count; ++i) {
    const vec3 n = side(i);
    // Smooth sides share the blended normal at their common edge. Adding count - 1 rather than
    // subtracting 1 keeps the unsigned index from wrapping below zero.
    const vec3 before = smooth ? glm::normalize(n + side(i + count - 1)) : n;
    const vec3 after = smooth ? glm::normalize(n + side(i + 1)) : n;
    Triangle(low(i), high(i), high(i + 1), before, before, after);
    Triangle(low(i), high(i + 1), low(i + 1), before, after, after);
    Triangle(top, high(i + 1), high(i), up, up, up);
  }
}

void MeshBuilder::Slab(const Outline& outline, vec3 base, float height) {
  Prism(outline, base, height);
  const vec3 down(0, -1, 0);
  // A fan from the first corner, which covers the outline correctly if it is convex.
  for (std::size_t i = 1; i + 1 < outline.size(); ++i) {
    const auto at = [&](std::size_t corner) { return base + vec3(outline[corner].x, 0, outline[corner].y); };
    Triangle(at(0), at(i), at(i + 1), down, down, down);
  }
}

// Finds two directions at right angles to `axis` and to each other. The helper vector changes for
// steep axes, because a cross product with a nearly parallel one would vanish. The axis must have
// length 1, or y gets another length than x.
static void Across(vec3 axis, vec3& x, vec3& y) {
  x = glm::normalize(glm::cross(axis, std::abs(axis.y) < 0.9f ? vec3(0, 1, 0) : vec3(1, 0, 0)));
  y = glm::cross(axis, x);
}

void MeshBuilder::Wire(vec3 from, vec3 to, float radius) {
  vec3 x, y;
  Across(glm::normalize(to - from), x, y);
  for (int i = 0; i < 3; ++i) {
    const float a = glm::two_pi<float>() * i / 3, b = glm::two_pi<float>() * (i + 1) / 3;
    const vec3 na = x * cosf(a) + y * sinf(a), nb = x * cosf(b) + y * sinf(b);
    Triangle(from + na * radius, to + na * radius, to + nb * radius, na, na, nb);
    Triangle(from + na * radius, to + nb * radius, from + nb * radius, na, nb, nb);
  }
}

// `facing` must have length 1: Across does not normalise it, and the disc would come out as an
// ellipse.
void MeshBuilder::Disc(vec3 centre, vec3 facing, float radius, int corners) {
  vec3 x, y;
  Across(facing, x, y);
  const auto at = [&](int i) {
    const float angle = glm::two_pi<float>() * i / corners;
    return centre + (x * cosf(angle) + y * sinf(angle)) * radius;
  };
  for (int i = 1; i + 1 < corners; ++i) Triangle(at(0), at(i), at(i + 1), facing, facing, facing);
}

void MeshBuilder::Dome(vec3 base, vec3 radius, int sides) {
  Sheet(sides, std::max(sides / 3, 2), [&](float u, float v) {
    // The minus sign makes the normals that Sheet derives point outwards. Stopping just short of
    // the pole leaves a tiny ring there, so that the differences along u don't vanish and the
    // normal stays defined.
    const float around = -u * glm::two_pi<float>(), up = v * glm::half_pi<float>() * 0.999f;
    return base + radius * vec3(cosf(around) * cosf(up), sinf(up), sinf(around) * cosf(up));
  });
}

// Only the end at `to` gets a lid. Normals stand at right angles to the axis even where the two
// radii differ, so a cone is shaded like a cylinder.
void MeshBuilder::Tube(vec3 from, vec3 to, float radiusFrom, float radiusTo, int sides) {
  const vec3 axis = glm::normalize(to - from);
  const vec3 x = glm::normalize(glm::cross(axis, std::abs(axis.y) < 0.9f ? vec3(0, 1, 0) : vec3(1, 0, 0)));
  const vec3 y = glm::cross(axis, x);
  for (int i = 0; i < sides; ++i) {
    const float a = glm::two_pi<float>() * i / sides, b = glm::two_pi<float>() * (i + 1) / sides;
    const vec3 na = x * cosf(a) + y * sinf(a), nb = x * cosf(b) + y * sinf(b);
    const vec3 farA = to + na * radiusTo, farB = to + nb * radiusTo;
    Triangle(from + na * radiusFrom, farA, farB, na, na, nb);
    Triangle(from + na * radiusFrom, farB, from + nb * radiusFrom, na, nb, nb);
    Triangle(to, farA, farB, axis, axis, axis);
  }
}

// The front is where the cross product of the u and v directions points, so swapping the two turns
// the surface round. `at` is called five times for each grid point: once for its position, four
// times for its normal.
void MeshBuilder::Sheet(int stepsU, int stepsV, const std::function<vec3(float, float)>& at) {
  const auto normal = [&](float u, float v) {
    const float e = 0.002f;
    // At the borders the step is cut off, which leaves a one-sided difference and keeps `at`
    // within 0 to 1.
    const vec3 du = at(std::min(u + e, 1.f), v) - at(std::max(u - e, 0.f), v);
    const vec3 dv = at(u, std::min(v + e, 1.f)) - at(u, std::max(v - e, 0.f));
    const vec3 n = glm::cross(du, dv);
    return n / std::max(glm::length(n), 1e-9f);
  };
  std::vector<vec3> points, normals;
  for (int j = 0; j <= stepsV; ++j)
    for (int i = 0; i <= stepsU; ++i) {
      const float u = float(i) / stepsU, v = float(j) / stepsV;
      points.push_back(at(u, v));
      normals.push_back(normal(u, v));
    }
  for (int j = 0; j < stepsV; ++j)
    for (int i = 0; i < stepsU; ++i) {
      // A row holds stepsU + 1 points. With 12 steps, i = 2 and j = 1 give a = 15, b = 16, c = 29
      // and d = 28.
      const int a = j * (stepsU + 1) + i, b = a + 1, c = b + stepsU + 1, d = c - 1;
      Triangle(points[a], points[b], points[c], normals[a], normals[b], normals[c]);
      Triangle(points[a], points[c], points[d], normals[a], normals[c], normals[d]);
    }
}

// Works on raw bytes, like the memcmp in Finish, so vertices that compare equal get equal hashes.
// The shift brings high bits down, since Finish uses only the low ones.
static std::size_t HashOf(const Vertex& vertex) {
  std::uint64_t words[sizeof(Vertex) / 8], hash = 0;
  std::memcpy(words, &vertex, sizeof words);
  for (const std::uint64_t word : words) {
    hash = (hash ^ word) * 0x9e3779b97f4a7c15u;
    hash ^= hash >> 29;
  }
  return hash;
}

// Groups the triangles of one stretch by surface.
static void AddParts(Mesh& mesh, const std::vector<Vertex>& vertices, std::size_t from, std::size_t to,
                     const std::function<std::uint32_t(const Vertex&)>& indexOf) {
  // Steel must remain the last surface: triangles of one listed after it would get no indices, and
  // the limits that Finish stores would no longer fit.
  for (int surface = 0; surface <= int(Surface::Steel); ++surface) {
    const int first = int(mesh.indices.size());
    for (std::size_t i = from; i < to; i += 3)
      if (int(vertices[i].surface) == surface)
        for (std::size_t corner = i; corner < i + 3; ++corner) mesh.indices.push_back(indexOf(vertices[corner]));
    const int count = int(mesh.indices.size()) - first;
    if (count > 0) mesh.parts.push_back({Surface(surface), first, count});
  }
}

// Equal vertices become one.
Model Finish(const MeshBuilder& builder, std::shared_ptr<const Coat> coat) {
  Mesh mesh{.low = vec3(1e9f), .high = vec3(-1e9f), .coat = std::move(coat)};
  constexpr std::uint32_t kFree = ~0u;
  const std::size_t total = builder.vertices.size() + builder.near.size() + builder.close.size();
  // A power of two above twice the number of vertices, so the mask replaces a division and free
  // places always end the search: 300 vertices give 1024 places.
  const std::size_t mask = std::bit_ceil(total * 2 + 1) - 1;
  std::vector<std::uint32_t> places(mask + 1, kFree);
  mesh.indices.reserve(total);
  mesh.vertices.reserve(total);
  const auto indexOf = [&](const Vertex& vertex) {
    std::size_t at = HashOf(vertex) & mask;
    while (places[at] != kFree && std::memcmp(&mesh.vertices[places[at]], &vertex, sizeof vertex)) at = (at + 1) & mask;
    if (places[at] == kFree) {
      places[at] = std::uint32_t(mesh.vertices.size());
      mesh.vertices.push_back(vertex);
      mesh.low = glm::min(mesh.low, vertex.position);
      mesh.high = glm::max(mesh.high, vertex.position);
    }
    return places[at];
  };
  // One call for each stretch keeps a part from reaching across a limit. As each loose vertex
  // yields one index, `coarse` counts vertices in the builder and indices in the mesh alike; it
  // must be a multiple of 3.
  const std::size_t all = builder.vertices.size(), coarse = builder.coarse ? builder.coarse : all;
  AddParts(mesh, builder.vertices, 0, coarse, indexOf);
  AddParts(mesh, builder.vertices, coarse, all, indexOf);
  AddParts(mesh, builder.near, 0, builder.near.size(), indexOf);
  mesh.coarse = int(coarse);
  mesh.close = int(mesh.indices.size());
  AddParts(mesh, builder.close, 0, builder.close.size(), indexOf);
  mesh.vertices.shrink_to_fit();
  return std::make_shared<const Mesh>(std::move(mesh));
}

// Moves each vertex to the mean of those in its cube and drops triangles that collapse. Close
// parts are left out, and the result carries no coat.
Model Simplified(const Mesh& mesh, float cell) {
  struct Cube {
    vec3 sum{0};
    float points = 0;
  };
  std::vector<Cube> cubes;
  std::unordered_map<std::uint64_t, std::uint32_t> known;
  std::vector<std::uint32_t> cubeOf;
  for (const Vertex& vertex : mesh.vertices) {
    // The mount leads the key, so a turret never fuses with the hull beneath it. Three times 18
    // bits leave 10 for it, enough for mounts up to 1023. Negative cells wrap: with cell 0.5, x =
    // -0.2 lies in cell -1, stored as 262143.
    std::uint64_t key = vertex.mount;
    for (int axis = 0; axis < 3; ++axis)
      key = key << 18 | (std::uint64_t(std::int64_t(std::floor(vertex.position[axis] / cell))) & 0x3ffff);
    const std::uint32_t cube = known.try_emplace(key, cubes.size()).first->second;
    if (cube == cubes.size()) cubes.emplace_back();
    cubes[cube].sum += vertex.position;
    ++cubes[cube].points;
    cubeOf.push_back(cube);
  }
  MeshBuilder simple;
  for (int i = 0; i < mesh.close; i += 3) {
    // Checked before any triangle is skipped, so the limit is noted even if the one that begins
    // there goes.
    if (i == mesh.coarse) simple.coarse = simple.vertices.size();
    const std::uint32_t* corner = &mesh.indices[i];
    const std::uint32_t a = cubeOf[corner[0]], b = cubeOf[corner[1]], c = cubeOf[corner[2]];
    if (a == b || b == c || c == a) continue;
    for (int j = 0; j < 3; ++j) {
      Vertex vertex = mesh.vertices[corner[j]];
      const Cube& cube = cubes[cubeOf[corner[j]]];
      vertex.position = cube.sum / cube.points;
      vertex.normal = glm::round(vertex.normal * 3.f);   // more of them are equal; shaders normalise
      simple.vertices.push_back(vertex);
    }
  }
  return Finish(simple);
}

// The predicate judges a whole triangle by its first corner and its middle. Near triangles join
// the far list, but behind the coarse limit, while close ones stay apart. Callers must expect null
// when nothing stays.
Model Selected(const Mesh& mesh, const std::function<bool(const Vertex& corner, vec3 middle)>& stays) {
  MeshBuilder rest;
  for (int i = 0; i < int(mesh.indices.size()); i += 3) {
    if (i == mesh.coarse) rest.coarse = rest.vertices.size();
    const Vertex corners[] = {mesh.vertices[mesh.indices[i]], mesh.vertices[mesh.indices[i + 1]],
                              mesh.vertices[mesh.indices[i + 2]]};
    if (!stays(corners[0], (corners[0].position + corners[1].position + corners[2].position) / 3.f)) continue;
    auto& into = i < mesh.close ? rest.vertices : rest.close;
    into.insert(into.end(), std::begin(corners), std::end(corners));
  }
  return rest.vertices.empty() && rest.close.empty() ? nullptr : Finish(rest, mesh.coat);
}

float Noise(vec2 p) { return land::Noise(p); }
float Layered(vec2 p, int octaves) { return land::Layered(p, octaves); }

}
