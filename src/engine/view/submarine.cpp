// Submarines on the surface.
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/view/ships.h"

namespace view {

using glm::mix, glm::smoothstep;

namespace {

constexpr float SIDES[] = {1, -1};   // port, starboard
constexpr vec3 GLASS{0.05f, 0.07f, 0.09f};

// y = 0 is the waterline, z runs from stern to bow, and +x is port. All parts go into the one mesh
// `m`; most sizes are shares of length, beam, freeboard or tower height.
class SubmarineBuilder {
 public:
  explicit SubmarineBuilder(const ShipSpec& spec)
      : s(spec), l(spec.length), b(spec.beam), dark(spec.paint * 0.62f), light(spec.paint * 1.2f) {}

  // Hull, casing and tower have to come first: m.coarse is the vertex count at that point, so it
  // covers them and leaves out the gun, rails and aerials.
  ShipModel Build() {
    Hull();
    Casing();
    Tower();
    m.coarse = m.vertices.size();
    DeckGun({0, Deck(0.72f), Z(0.72f)});
    Rails();
    return {.spec = s, .mesh = Finish(m), .deck = Deck(0.5f)};
  }

 private:
  // t runs from the stern (0) to the bow (1)
  float Z(float t) const { return (t - 0.5f) * l; }
  // Level up to t = 0.78, then rising to 1.45 times the freeboard at the bow: 2 becomes 2.9.
  float Deck(float t) const { return s.freeboard * (1 + 0.45f * smoothstep(0.78f, 1.f, t)); }
  // Share of the full width at t: 1 from 0.42 to 0.62, 0 at both tips, about 0.88 at t = 0.21. The
  // inner max() calls keep powf from a negative base, which would give NaN.
  float Fullness(float t) const {
    const float aft = powf(std::max(1 - t / 0.42f, 0.f), 2.2f), fore = powf(std::max((t - 0.62f) / 0.38f, 0.f), 2.6f);
    return sqrtf(std::max(1 - std::max(aft, fore), 0.f));
  }

  void Hull() {
    m.Brush(dark);
    m.Sheet(64, 24, [this](float u, float v) {
      // `middle` puts the crown at 0.55 of the freeboard amidships, below the deck. Towards the
      // ends the height shrinks more slowly than the width: at full = 0.25 the width is a quarter,
      // the height still 0.51. Below that, full * 4 closes the hull to a point.
      const float around = v * glm::two_pi<float>(), full = Fullness(u), middle = s.freeboard * 0.55f - b / 2;
      return vec3(-sinf(around) * b / 2 * full,
                  middle - cosf(around) * b / 2 * mix(0.35f, 1.f, full) * std::min(full * 4, 1.f), Z(u));
    });
    m.Brush(dark);
    for (const float side : SIDES) {   // ballast tanks, bow and stern planes, screws
      m.Prism(Ellipse(b * 0.34f, l * 0.46f, 20), {side * b * 0.42f, -b * 0.42f, 0}, b * 0.46f, 0.72f, {-side * 0.4f, 0},
              true);
      m.Prism(Block(b * 0.5f, 2.4f, 0.4f), {side * b * 0.42f, s.freeboard * 0.35f, Z(0.93f)}, 0.22f);
    }
  }

  // The deck: a narrow light hull on top of the pressure hull, with a raked bow.
  void Casing() {
    constexpr int STEPS = 60;
    const auto edge = [this](float t, float side, bool top) {
      // The top is narrower than the foot, so the sides lean in; 0.12 keeps some width at the
      // tips, where Fullness is 0.
      const float width = b * (top ? 0.27f : 0.36f) * powf(Fullness(t), 1.5f) + 0.12f;
      const float rake = top ? l * 0.022f * smoothstep(0.8f, 1.f, t) : 0;
      return vec3(side * width, top ? Deck(t) : -s.draft * 0.1f, Z(t) + rake);
    };
    for (int i = 0; i < STEPS; ++i) {
      // `to` is worked out just like the next strip's `from`, so neighbours share their corners
      // and no gap opens.
      const float from = 0.03f + 0.97f * i / STEPS, to = 0.03f + 0.97f * (i + 1) / STEPS;
      m.Brush(s.deck, Surface::Planks);
      m.Quad(edge(from, -1, true), edge(to, -1, true), edge(to, 1, true), edge(from, 1, true));
      m.Brush(s.paint, s.dazzle ? Surface::Dazzle : Surface::Hull);
      m.Quad(edge(from, -1, false), edge(to, -1, false), edge(to, -1, true), edge(from, -1, true));
      m.Quad(edge(to, 1, false), edge(from, 1, false), edge(from, 1, true), edge(to, 1, true));
    }
    m.Quad(edge(1, 1, false), edge(1, 1, true), edge(1, -1, true), edge(1, -1, false));
    m.Brush(GLASS);
    for (int i = 0; i < 26; ++i)   // flood slits
      for (const float side : SIDES) {
        const float t = 0.16f + 0.028f * i;
        m.Box(mix(edge(t, side, false), edge(t, side, true), 0.72f) + vec3(side * 0.03f, 0, 0),
              {0.1f, 0.3f, l * 0.016f});
      }
  }

  void Tower() {
    const float z = Z(0.55f), deck = Deck(0.55f), width = b * 0.44f, length = l * 0.13f;
    m.Brush(s.paint, s.dazzle ? Surface::Dazzle : Surface::Paint);
    m.Prism(Ellipse(width, length, 28), {0, deck - 0.3f, z}, s.tower * 0.62f, 0.86f, {0, -length * 0.03f}, true);
    // Top of the prism above, which starts 0.3 below the deck: deck 2 and tower 5 give 4.8.
    const float roof = deck + s.tower * 0.62f - 0.3f;
    // A band of pure black counts as none.
    m.Brush(s.band == vec3(0) ? light : s.band);
    m.Prism(Ellipse(width * 0.93f, length * 0.92f, 28), {0, roof - s.tower * 0.12f, z}, s.tower * 0.05f, 1, {}, true);
    m.Brush(GLASS, Surface::Glass);
    m.Prism(Ellipse(width * 0.9f, length * 0.5f, 20), {0, roof - s.tower * 0.02f, z + length * 0.16f}, 0.5f, 0.96f);
    m.Brush(dark);
    m.Prism(Ellipse(width * 0.98f, length * 0.94f, 28), {0, roof, z}, 0.16f);
    for (int i = 0; i < 3; ++i)   // periscopes and radar
      m.Tube({0, roof, z + length * (0.12f - i * 0.13f)},
             {0, roof + s.tower * (0.55f - i * 0.1f), z + length * (0.12f - i * 0.13f)}, 0.24f, 0.13f, 8);
    m.Brush(light);
    m.Box({0, roof + s.tower * 0.36f, z - length * 0.14f}, {1.7f, 0.7f, 0.16f});
    m.Brush(dark);
    m.Prism(Ellipse(width * 1.25f, length * 0.45f, 20), {0, deck + s.tower * 0.28f, z - length * 0.62f},
            0.18f);   // gun platform
    // Ends at 0.3 of the tower height, above the platform's underside at 0.28, so the two join.
    m.Tube({0, deck, z - length * 0.62f}, {0, deck + s.tower * 0.3f, z - length * 0.62f}, width * 0.32f, width * 0.32f,
           10);
    for (const float x : {-0.3f, 0.3f})
      m.Tube({x, deck + s.tower * 0.28f + 1, z - length * 0.62f},
             {x, deck + s.tower * 0.28f + 2.1f, z - length * 0.62f - 2.2f}, 0.1f, 0.07f, 5);
  }

  void DeckGun(vec3 at) {
    m.Brush(dark);
    m.Prism(Ellipse(1.7f, 1.7f, 14), at, 0.9f, 0.8f, {}, true);
    m.Box(at + vec3(0, 0.9f, 0), {0.9f, 0.8f, 1.6f});
    m.Tube(at + vec3(0, 1.4f, 0.4f), at + vec3(0, 1.8f, 5.2f), 0.19f, 0.12f, 8);
  }

  void Rails() {
    m.Brush(light);
    const vec3 bow{0, Deck(0.985f) + 1.2f, Z(0.985f)}, top{0, Deck(0.55f) + s.tower * 0.95f, Z(0.56f)},
        stern{0, Deck(0.05f) + 0.8f, Z(0.06f)};
    m.Tube(bow, top, 0.03f, 0.03f, 3);   // aerials
    m.Tube(top, stern, 0.03f, 0.03f, 3);
    m.Tube(bow - vec3(0, 1.3f, 0), bow, 0.07f, 0.05f, 4);
    for (int i = 0; i < 40; ++i)
      for (const float side : SIDES) {
        // Each rail ends at the deck height of the next post, so the line stays closed where the
        // deck rises.
        const float t = 0.12f + i * 0.019f, next = t + 0.019f, x = side * b * 0.235f;
        m.Tube({x, Deck(t), Z(t)}, {x, Deck(t) + 1, Z(t)}, 0.035f, 0.035f, 3);
        m.Tube({x, Deck(t) + 1, Z(t)}, {x, Deck(next) + 1, Z(next)}, 0.025f, 0.025f, 3);
      }
  }

  // A reference: the spec has to outlive the builder, as it does in BuildSubmarine.
  const ShipSpec& s;
  const float l, b;
  const vec3 dark, light;
  MeshBuilder m;
};

}

ShipModel BuildSubmarine(const ShipSpec& spec) { return SubmarineBuilder(spec).Build(); }

}
