// Builds triangle meshes from simple solids.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/view/shape.h"

namespace view {

// What a surface is made of; the solid shader draws plating, planks and windows from it.
enum class Surface : std::uint8_t { Paint, Hull, Planks, FlightDeck, Glass, Ground, Concrete, Lamp, Steel };

// From how far a part is seen: from anywhere, up to some hundred metres, or only where the player looks at it closely.
enum class Seen { Far, Near, Close };

struct Vertex {
  vec3 position, normal;
  std::uint8_t red, green, blue;
  Surface surface;
  std::uint32_t mount;   // 0: fixed; n: turns with the n-th mount
};

// Outlines run around the shape in the x-z plane.
using Outline = std::vector<vec2>;
Outline Block(float width, float length, float chamfer = 0);
Outline Ellipse(float width, float length, int corners = 20);
Outline Bullet(float width, float length, int corners = 7);   // round ahead, square behind
Outline Grown(Outline outline, float by);                     // on all sides

class MeshBuilder {
 public:
  std::vector<Vertex> vertices;
  mat4 place{1};   // applied to all that is added
  std::uint32_t mount = 0;
  std::size_t coarse = 0;            // vertices up to here are enough from far away; 0: all
  std::vector<Vertex> near, close;   // what `seen` kept apart from them
  Seen seen = Seen::Far;

  void Brush(vec3 colour, Surface surface = Surface::Paint) {
    mColour = colour;
    mSurface = surface;
  }
  void Triangle(vec3 a, vec3 b, vec3 c, vec3 na, vec3 nb, vec3 nc);
  void Quad(vec3 a, vec3 b, vec3 c, vec3 d);   // flat, corners in order
  // An upright solid: the outline at `base`, scaled by `taper` and moved by `lean` at its top.
  void Prism(const Outline& outline, vec3 base, float height, float taper = 1, vec2 lean = {}, bool smooth = false);
  // The same with an outline of its own at the top, which has as many corners.
  void Loft(const Outline& low, const Outline& high, vec3 base, float height, bool smooth = false);
  void Slab(const Outline& outline, vec3 base, float height);   // with an underside
  void Box(vec3 base, vec3 size) { Prism(Block(size.x, size.z), base, size.y); }
  void Tube(vec3 from, vec3 to, float radiusFrom, float radiusTo, int sides = 8);
  void Wire(vec3 from, vec3 to, float radius);   // three sides, open ends
  void Disc(vec3 centre, vec3 facing, float radius, int corners = 6);
  void Dome(vec3 base, vec3 radius, int sides = 12);   // half an ellipsoid
  // A smooth surface over u, v in 0 to 1.
  void Sheet(int stepsU, int stepsV, const std::function<vec3(float, float)>& at);

 private:
  void Add(vec3 position, vec3 normal);
  vec3 mColour{1};
  Surface mSurface = Surface::Paint;
};

// Patches of paint: how much of three colours covers each point of a ship's sides (the lower half of the picture) and
// of her flight deck (the upper half), and of rust. See solid.glsl.
struct Coat {
  static constexpr int kLength = 1024, kHeight = 128;   // texels of a side; the deck has as many
  static constexpr float kTop = 40;                     // metres that a side shows above the water
  std::vector<std::uint32_t> parts;                     // 0xAABBGGRR, a: rust; empty: none
  float length = 1, width = 1;                          // metres that the picture covers
  vec3 tones[3]{};
};

// A finished mesh. Copies share it; the renderer sends it to the graphics card when it is first drawn.
struct Mesh {
  struct Part {   // a run of indices with one surface
    Surface surface;
    int first, count;
  };
  std::vector<Vertex> vertices;
  std::vector<std::uint32_t> indices;
  std::vector<Part> parts;
  int coarse = 0;         // indices needed from far away; they come first
  int close = 0;          // here begin those that only show close by
  vec3 low{0}, high{0};   // bounding box
  std::shared_ptr<const Coat> coat;
};
using Model = std::shared_ptr<const Mesh>;

Model Finish(const MeshBuilder& mesh, std::shared_ptr<const Coat> coat = {});
Model Simplified(const Mesh& mesh, float cell);   // points within a cube of that edge become one
// The triangles that stay; none: there are none.
Model Selected(const Mesh& mesh, const std::function<bool(const Vertex& corner, vec3 middle)>& stays);
float Noise(vec2 p);   // smooth, -1 to 1
float Layered(vec2 p, int octaves);
}
