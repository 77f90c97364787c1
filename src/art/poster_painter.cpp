/*
 * Turns lines of text into layers over a rendered scene, kept as floating-point colours until
 * Finish packs them into pixels. Add looks up a line's first word and lets the method found read
 * the rest. The scene's alpha is split once into masks of sky, sea and ships, which limit what is
 * painted while `mBehind` is set. At, Hero and In leave a box that later things, paths and lights
 * use, so the order of lines matters. Mirror compares the picture with `mSky`, so it has to come
 * after the lights in the sky and before the layers in front.
 */
#include "art/poster_painter.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <map>
#include <sstream>

#include "art/animals.h"
#include "art/poster_kit.h"
#include "engine/lang/fault.h"
#include "engine/view/brushes/drawing.h"
#include "engine/view/icons.h"

namespace view {

static constexpr float kTurn = 6.2831853f;

// Red is the lowest byte, as in Finish; the alpha is dropped.
static vec3 Rgba(std::uint32_t c) { return vec3(c & 255, c >> 8 & 255, c >> 16 & 255) / 255.f; }
// A turn of 0 points up, and turns run clockwise because y grows downwards: 0.25 gives (1, 0), to
// the right.
static vec2 Arm(float turn) { return {std::sin(turn * kTurn), -std::cos(turn * kTurn)}; }

static vec3 ColourNamed(std::string_view name) { return Mean(ToneNamed(name)); }

static std::string Word(std::istream& text) {
  std::string word;
  text >> word;
  return word;
}

// Takes all that is left of the line, so a list of names has to be its last part.
static std::vector<std::string> Words(std::istream& text) { return {std::istream_iterator<std::string>(text), {}}; }

// Gives 0 when the line has ended or no number follows, so numbers left out at the end count as
// zero.
static float Number(std::istream& text) {
  float number = 0;
  text >> number;
  return number;
}

static vec2 Point(std::istream& text) {
  const float x = Number(text);
  return {x, Number(text)};
}

static vec3 Tint(std::istream& text) { return ColourNamed(Word(text)); }

// Animals are tried first, then drawings; DrawIcon gets the names that neither knows. `turn` is in
// whole turns and affects drawings alone.
Image DrawThing(const std::string& name, int edge, float turn) {
  if (HasAnimal(name)) return DrawAnimal(name, edge, name.starts_with("pet") ? Pose::HAPPY : Pose::SITTING);
  const Drawing* drawing = FindDrawing(name);
  if (!drawing) return DrawIcon(name, edge);
  Artist artist{ivec2(edge)};
  artist.Draw(*drawing, Placed({0, 0}, vec2(1), turn * 360));
  return artist.Finish(SoftPainter::Edge::SHADOW);
}

static constexpr float kSea = 0.9f;   // how solid the scene's sea is; ships and land are more so

// More saturation, then a gentle S-curve for contrast. The weights add up to 1, so grey passes the
// first step unchanged; the second takes a grey of 0.25 to about 0.22.
static vec3 Vivid(vec3 c) {
  c = glm::clamp(glm::mix(vec3(glm::dot(c, vec3(0.3f, 0.6f, 0.1f))), c, 1.26f), 0.f, 1.f);
  return glm::mix(c, c * c * (3.f - 2.f * c), 0.35f);
}

// What ships need so that their dark side shows its details.
static float FillLight(const Image& scene) {
  // The mean brightness of nearly solid pixels, each counted as 0.4 at most so that a few bright
  // spots don't hide a dark hull. A mean of 0.07 gives 0.27 / 0.09 = 3; from 0.25 upwards the
  // result is 1, which changes nothing. `count` starts at 1 so that a scene without ships doesn't
  // divide by zero.
  float sum = 0, count = 1;
  for (const std::uint32_t pixel : scene.pixels)
    if ((pixel >> 24) > 250) {
      sum += std::min(glm::dot(Rgba(pixel), vec3(0.3f, 0.6f, 0.1f)), 0.4f);
      ++count;
    }
  return std::clamp(0.27f / (sum / count + 0.02f), 1.f, 4.5f);
}

// `mUnit` is the root of the picture's area. Lengths in lines are hundredths of it, so layers keep
// their weight in tall and wide posters alike.
PosterPainter::PosterPainter(const Image& scene, vec2 focus, Rect room, float horizon)
    : mSize(scene.size),
      mFocus(focus),
      mRoom(room),
      mHorizon(horizon),
      mUnit(std::sqrt(float(mSize.x) * mSize.y)),
      mPen(mSize) {
  const float fill = FillLight(scene);
  for (const std::uint32_t pixel : scene.pixels) {
    const float solid = (pixel >> 24) / 255.f;
    // Raising the darkness to a power lifts shadows and leaves black and white in place: with a
    // fill of 3, 0.2 becomes 1 - 0.8^3 = 0.49.
    const vec3 c = Rgba(pixel), lit = vec3(1) - glm::pow(vec3(1) - c, vec3(fill));
    // Alpha comes in bytes and can't be exactly 0.9, so 222 to 237 count as sea.
    mSea.push_back(std::abs(solid - kSea) < 0.03f);
    mFront.push_back(std::min(solid / kSea, 1.f));
    // Ships and land get the fill light, the rest the vivid colours; the narrow ramp blends the
    // two at nearly solid edges.
    const float ship = glm::smoothstep(0.98f, 1.f, solid);
    mPixels.push_back(glm::mix(Vivid(c), lit, ship));
  }
  RimLight();
  mSky = mPixels;
}

// The sky shines on the upper left edges of ships, which parts them from a dark ground.
void PosterPainter::RimLight() {
  const int wide = std::max(1, int(mUnit / 260));
  // Runs from the lower right to the upper left, so that `other` still has its own colour when it
  // is read. The other way round, the rim would feed on itself and smear.
  for (int y = mSize.y - 1; y >= wide; --y)
    for (int x = mSize.x - 1; x >= wide; --x) {
      const std::size_t i = std::size_t(y) * mSize.x + x, other = i - std::size_t(wide) * mSize.x - wide;
      if (const float edge = mFront[i] - mFront[other]; edge > 0.1f && !mSea[i])
        mPixels[i] = glm::mix(mPixels[i], glm::mix(mPixels[other], vec3(1, 0.96f, 0.88f), 0.6f), edge * 0.5f);
    }
}

// Blurs the colours but not the masks, so layers still stop at the sharp outline of ships. `mSky`
// is taken anew, or Mirror would see the blur itself as added light.
void PosterPainter::Blur(float reach) {
  for (int channel = 0; channel < 3; ++channel) {
    Stain stain{ivec2(0), mSize, {}};
    for (const vec3& pixel : mPixels) stain.cover.push_back(pixel[channel]);
    stain = Blurred(stain, std::max(1, int(reach * mUnit / 100)), mSize);
    for (std::size_t i = 0; i < mPixels.size(); ++i) mPixels[i][channel] = stain.cover[i];
  }
  mSky = mPixels;
}

// On a poster of 1600 x 900 the unit is 1200, so a length of 5 is 60 pixels.
float PosterPainter::Length(std::istream& text) const { return Number(text) * mUnit / 100; }

// A fixed seed makes the same lines give the same picture each time. One more or one fewer call
// shifts everything random that follows.
float PosterPainter::Dice() {
  mSeed = mSeed * 1103515245 + 12345;
  return (mSeed >> 16 & 32767) / 32767.f;
}

// Rarely in the room for texts.
vec2 PosterPainter::Anywhere() {
  // After four tries the last place is taken even if it lies in the room, so the loop ends however
  // large the room is. Behind the scene, places stay above the horizon.
  vec2 at;
  for (int tries = 0; tries < 4; ++tries) {
    at = vec2(Dice(), Dice()) * vec2(mSize.x, mBehind ? mHorizon : mSize.y);
    if (!mRoom.Holds(at)) break;
  }
  return at;
}

// Places outside the picture are skipped, so callers needn't clip. While `mBehind` is set, ships
// and sea cover the colour by as much as `mFront` says.
void PosterPainter::Blend(ivec2 p, vec3 colour, float cover) {
  if (p.x < 0 || p.y < 0 || p.x >= mSize.x || p.y >= mSize.y) return;
  const std::size_t i = std::size_t(p.y) * mSize.x + p.x;
  mPixels[i] = glm::mix(mPixels[i], colour, mBehind ? cover * (1 - mFront[i]) : cover);
}

void PosterPainter::Light(ivec2 p, vec3 light) {
  if (p.x < 0 || p.y < 0 || p.x >= mSize.x || p.y >= mSize.y) return;
  const std::size_t i = std::size_t(p.y) * mSize.x + p.x;
  if (mBehind) light *= 1 - mFront[i];
  // Multiplies what is missing to white, so light adds up without passing 1: 0.5 lit by 0.5 gives
  // 0.75. The lower bound of 0 keeps lights above 1 from turning the sign.
  mPixels[i] = vec3(1) - (vec3(1) - mPixels[i]) * glm::max(vec3(1) - light, 0.f);
}

void PosterPainter::Spark(vec2 at, float radius, vec3 light) {
  for (int y = int(at.y - radius); y <= int(at.y + radius) + 1; ++y)
    for (int x = int(at.x - radius); x <= int(at.x + radius) + 1; ++x) {
      const float d = glm::distance(vec2(x, y), at) / radius;
      // Falls off with the square: halfway out a quarter of the light is left.
      if (d < 1) Light({x, y}, light * (1 - d) * (1 - d));
    }
}

void PosterPainter::Stamp(const Image& art, vec2 centre, float strength) {
  const ivec2 corner = glm::round(centre - vec2(art.size) / 2.f);
  for (int y = 0, i = 0; y < art.size.y; ++y)
    for (int x = 0; x < art.size.x; ++x, ++i)
      if (const float cover = (art.pixels[i] >> 24) / 255.f * strength; cover > 0)
        Blend(corner + ivec2(x, y), Rgba(art.pixels[i]), cover);
}

void PosterPainter::Add(const std::string& line) {
  using Verb = void (PosterPainter::*)(std::istream&);
  static const std::map<std::string_view, Verb> verbs = {
      {"behind", &PosterPainter::Behind}, {"before", &PosterPainter::Before}, {"at", &PosterPainter::At},
      {"hero", &PosterPainter::Hero},     {"in", &PosterPainter::In},         {"thing", &PosterPainter::Thing},
      {"light", &PosterPainter::Glow},    {"paint", &PosterPainter::Paint},   {"burst", &PosterPainter::Burst},
      {"rays", &PosterPainter::Rays},     {"veil", &PosterPainter::Veil},     {"bolt", &PosterPainter::Bolt},
      {"ground", &PosterPainter::Ground}, {"frame", &PosterPainter::Frame},   {"strew", &PosterPainter::Strew},
      {"hang", &PosterPainter::Hang},     {"sparks", &PosterPainter::Sparks}, {"streaks", &PosterPainter::Streaks},
  };
  std::istringstream text(line);
  // The lookup takes the first word off the stream, so each verb starts reading at its own
  // arguments.
  const auto verb = verbs.find(Word(text));
  if (verb == verbs.end()) throw GameError("a poster can't " + line);
  (this->*verb->second)(text);
}

void PosterPainter::At(std::istream& text) {
  const vec2 part = Point(text) / 100.f;
  const float edge = Length(text);
  // Percentages run over the space left by the box, so 0 and 100 touch the edges without crossing
  // them: with a width of 1000 and an edge of 200, 0 puts the centre at 100 and 100 puts it at
  // 900.
  mBox = mBase = {part * (vec2(mSize) - edge) + edge / 2, edge};
}

void PosterPainter::Hero(std::istream& text) { mBox = mBase = {mFocus, Length(text)}; }

void PosterPainter::In(std::istream& text) {
  // Counts from `mBase` and leaves it alone, so several such lines in a row don't nest. "in 50 50
  // 100" gives back the whole base box.
  const vec2 part = Point(text) / 100.f - 0.5f;
  mBox = {mBase.centre + part * mBase.edge, Number(text) / 100 * mBase.edge};
}

void PosterPainter::Thing(std::istream& text) {
  const std::string name = Word(text);
  // The angle is optional, so the end of the line is checked first; it is given in degrees.
  const float turn = (text >> std::ws).eof() ? 0 : Number(text);
  Stamp(DrawThing(name, int(mBox.edge), turn / 360), mBox.centre, 1);
}

void PosterPainter::Path(std::istream& text, bool light) {
  // One word holds the colour and its options in any order: "bark/3~2%50" is bark, 3 for the pen,
  // a softness of 2 hundredths of the box and half the strength. It has to be read first, because
  // the pen takes the rest of the line.
  const std::string paint = Word(text);
  const auto option = [&](char mark, float otherwise) {
    const std::size_t at = paint.find(mark);
    return at == paint.npos ? otherwise : std::stof(paint.substr(at + 1));
  };
  const vec3 colour = ColourNamed(std::string_view(paint).substr(0, paint.find_first_of("/~%")));
  const float unit = PEN_UNIT * float(mSize.y);
  // Makes one unit of the path a hundredth of the box, measured from the middle of the poster.
  mPen.Place(Placed((mBox.centre - vec2(mSize) / 2.f) / unit, vec2(mBox.edge / 100 / unit)));
  const int soft = int(option('~', 0) * mBox.edge / 100);
  Stain stain = mPen.Draw(text, option('/', 0));
  if (soft > 0) stain = Blurred(stain, soft, mSize);
  const float strength = option('%', 100) / 100;
  for (int y = 0, i = 0; y < stain.size.y; ++y)
    for (int x = 0; x < stain.size.x; ++x, ++i)
      if (const float cover = stain.cover[i] * strength; cover > 0) {
        if (light)
          Light(stain.corner + ivec2(x, y), colour * cover);
        else
          Blend(stain.corner + ivec2(x, y), colour, cover);
      }
}

// A firework: two rings of trails that slow down and sink.
void PosterPainter::Burst(std::istream& text) {
  const vec3 outer = Tint(text), inner = Tint(text);
  const float radius = mBox.edge / 2, dot = std::max(1.1f, mUnit * 0.0042f);
  Spark(mBox.centre, radius * 1.3f, outer * 0.34f);
  Spark(mBox.centre, radius * 0.3f, vec3(0.7f));
  for (const auto& [colour, reach, trails] : {std::tuple(outer, 1.f, 44), {inner, 0.58f, 26}}) {
    for (int i = 0; i < trails; ++i) {
      // The dice move a trail by up to half the gap to the next one and shorten it by up to 18%,
      // so the ring looks uneven but has no holes.
      const vec2 way = Arm((i + 0.5f * Dice()) / trails) * reach * (0.82f + 0.18f * Dice());
      const int steps = std::max(8, int(radius * reach / dot / 1.2f));
      for (int k = steps / 4; k <= steps; ++k) {
        // Trails start fast and slow down: at half the time they have gone 1 - 0.5^2 = 0.75 of the
        // way. The sinking grows with the square of time.
        const float t = float(k) / steps, slow = 1 - (1 - t) * (1 - t);
        const vec2 at = mBox.centre + radius * (way * slow + vec2(0, 0.13f * t * t));
        Spark(at, dot * (0.8f + 1.0f * t), colour * colour * (0.16f + 0.75f * t * t));
      }
      Spark(mBox.centre + radius * (way + vec2(0, 0.13f)), dot * 2.8f, colour * colour * 0.9f);
      Spark(mBox.centre + radius * (way + vec2(0, 0.13f)), dot * 1.1f, vec3(0.9f));
    }
  }
}

void PosterPainter::Rays(std::istream& text) {
  vec3 colour = Tint(text);
  const float count = Number(text);
  colour *= Number(text) / 100;
  for (int y = 0; y < mSize.y; ++y)
    for (int x = 0; x < mSize.x; ++x) {
      const vec2 d = vec2(x, y) - mBox.centre;
      // Counts the angle in rays. `count` should be whole, or the wave would not meet itself where
      // the angle jumps, to the left of the centre.
      const float angle = std::atan2(d.y, d.x) / kTurn * count, far = glm::length(d) / (mBox.edge / 2);
      if (far >= 1) continue;
      // The second wave makes rays of uneven width; the haze below fills the gaps between them
      // near the centre.
      const float wave = std::sin(angle * kTurn) + 0.45f * std::sin(angle * kTurn * 2.0f + 1.3f);
      const float ray = glm::smoothstep(-0.1f, 0.7f, wave);
      Light({x, y}, colour * (ray * (1 - far) + 0.5f * (1 - far) * (1 - far)));
    }
}

// A curtain of light, as in polar nights: `base` and `height` are parts of the poster's height.
void PosterPainter::Veil(std::istream& text) {
  const vec3 low = Tint(text), high = Tint(text);
  const float base = Number(text) / 100 * mSize.y, height = Number(text) / 100 * mSize.y, phase = Dice() * 9;
  for (int x = 0; x < mSize.x; ++x) {
    const float u = x / mUnit, folds = std::sin(u * 3.1f + phase) + 0.5f * std::sin(u * 7.7f + phase * 2);
    const float shine = 0.55f + 0.25f * std::sin(u * 23 + folds * 5) + 0.2f * std::sin(u * 61 + phase + folds * 9);
    const float foot = base + folds * mUnit * 0.045f, top = height * (0.8f + 0.25f * std::sin(u * 11 + phase));
    for (int y = std::max(0, int(foot - top)); y < std::min(mSize.y, int(foot + mUnit * 0.02f)); ++y) {
      const float up = (foot - y) / top;
      // Below the foot the light fades out within 0.02 of the unit, which gives a crisp lower
      // edge; above it fades slowly, with the square.
      const float light = up < 0 ? 1 + up * top / (mUnit * 0.02f) : (1 - up) * (1 - up);
      Light({x, y}, glm::mix(low, high, std::clamp(up * 1.6f, 0.f, 1.f)) * light * shine * 1.1f);
    }
  }
}

// Lightning from the top of the box to its foot, with branches.
void PosterPainter::Bolt(std::istream& text) {
  const vec3 colour = Tint(text);
  const float thin = mUnit / 420;
  Spark(mBox.centre - vec2(0, mBox.edge * 0.3f), mBox.edge * 0.8f, colour * 0.35f);
  // Takes itself as an argument because a lambda can't call itself by name. Steps stray sideways
  // but not up or down, so the main stroke ends exactly at its foot.
  const auto strike = [&](auto&& self, vec2 at, vec2 way, int steps, float wide) -> void {
    for (int i = 0; i < steps; ++i) {
      const vec2 next = at + way + vec2((Dice() - 0.5f) * 1.7f * glm::length(way), 0);
      const float length = glm::distance(at, next);
      for (float k = 0; k < length; k += std::max(0.7f, wide * 0.5f)) {
        Spark(glm::mix(at, next, k / length), wide * 7, colour * 0.05f);
        Spark(glm::mix(at, next, k / length), std::max(1.2f, wide * 1.5f), vec3(0.9f));
      }
      // Branches get the steps that are left, so they don't reach below the stroke. It starts at
      // 2.2 times `thin` and loses 7% a step, so it can branch at steps 2 to 10; a branch has at
      // most 0.86 of `thin` and doesn't branch again.
      if (wide > thin && i > 1 && Dice() < 0.45f)
        self(self, next, way * 0.7f + vec2((Dice() - 0.5f) * 3 * way.y, 0), steps - i, wide * 0.45f);
      at = next;
      wide *= 0.93f;
    }
  };
  // 13 steps of a thirteenth of the edge span the box from top to bottom.
  strike(strike, mBox.centre - vec2(0, mBox.edge / 2), vec2(0, mBox.edge / 13), 13, thin * 2.2f);
}

// In place of the sky, or of all where there is no scene: one colour above, one below.
void PosterPainter::Ground(std::istream& text) {
  const vec3 top = Tint(text), bottom = Tint(text);
  for (int y = 0; y < mSize.y; ++y)
    for (int x = 0; x < mSize.x; ++x) Blend({x, y}, glm::mix(top, bottom, float(y) / mSize.y), 1);
}

// A double line along the edges, cut at the corners.
void PosterPainter::Frame(std::istream& text) {
  const vec3 colour = Tint(text);
  const float gap = mUnit * 0.022f, wide = std::max(1.2f, mUnit * 0.005f), cut = mUnit * 0.05f;
  for (int y = 0; y < mSize.y; ++y)
    for (int x = 0; x < mSize.x; ++x) {
      const vec2 edge = glm::min(vec2(x, y) + 0.5f, vec2(mSize) - vec2(x, y) - 0.5f);
      // The second distance is to a diagonal across the corner, which cuts it at 45 degrees; the
      // nearer of the two shapes the frame.
      const float straight = std::min(edge.x, edge.y), d = std::min(straight, (edge.x + edge.y - cut) * 0.7071f);
      // Half a pixel is added before clamping so that the lines have soft edges instead of steps.
      const float outer = std::clamp(wide - std::abs(d - gap) + 0.5f, 0.f, 1.f);
      const float inner = std::clamp(wide * 0.35f - std::abs(d - gap - wide * 2.4f) + 0.5f, 0.f, 1.f);
      const float light = 0.75f + 0.5f * std::sin((x + y) / mUnit * 4);
      Blend({x, y}, colour * light + 0.12f, std::max(outer, inner * 0.8f));
      Blend({x, y}, vec3(0.02f, 0.05f, 0.1f), 0.55f * glm::smoothstep(gap, 0.f, d));
    }
}

// Things all over the poster: the nearest few are large and out of focus.
void PosterPainter::Strew(std::istream& text) {
  const int count = int(Number(text));
  const float smallest = Length(text), largest = Length(text);
  const std::vector<std::string> names = Words(text);
  for (int i = 0; i < count; ++i) {
    // Few things come near: halfway through the count this is 0.125. Since it grows with `i`, the
    // large ones are stamped last and cover the small ones.
    const float near = std::pow(float(i) / count, 3.f);
    const int edge = std::max(3, int(glm::mix(smallest, largest, near)));
    // At least one name has to be on the line, as the index wraps around their number.
    Stamp(DrawThing(names[i % names.size()], edge, Dice()), Anywhere(), glm::mix(0.7f, 1.f, near));
  }
}

void PosterPainter::Hang(std::istream& text) {
  const int count = int(Number(text));
  const float edge = Length(text), sag = Length(text);
  const std::vector<std::string> names = Words(text);
  // The rope hangs at 0.15 of `sag` at the sides and at 0.15 + 3.4 / 4 = 1 of it in the middle,
  // less a tenth of a thing's edge.
  const auto line = [&](float x) { return sag * (0.15f + 3.4f * x * (1 - x)) - edge * 0.1f; };
  for (int x = 0; x < mSize.x; ++x)
    for (int k = 0; k < std::max(2, int(mUnit / 260)); ++k)
      Blend({x, int(line(float(x) / mSize.x)) + k}, ColourNamed("bark"), 0.9f);
  for (int i = 0; i < count; ++i) {
    const float x = (i + 0.5f) / count;
    // Each thing has its top on the rope and leans by less than 0.03 of a turn, about 11 degrees,
    // in opposite ways on the two halves.
    Stamp(DrawThing(names[i % names.size()], int(edge), (0.5f - x) * 0.06f), {x * mSize.x, line(x) + edge / 2}, 1);
  }
}

void PosterPainter::Sparks(std::istream& text) {
  const int count = int(Number(text));
  const float smallest = Length(text), largest = Length(text);
  const std::vector<std::string> colours = Words(text);
  for (int i = 0; i < count; ++i) {
    const float near = std::pow(float(i) / count, 4.f);
    const float radius = std::max(1.f, glm::mix(smallest, largest, near));
    Spark(Anywhere(), radius,
          ColourNamed(colours[i % colours.size()]) * glm::mix(1.f, 0.3f, near) * (0.4f + 0.6f * Dice()));
  }
}

void PosterPainter::Streaks(std::istream& text) {
  const int count = int(Number(text));
  const float length = Length(text), lean = Number(text) / 100;
  const vec3 colour = Tint(text);
  for (int i = 0; i < count; ++i) {
    // Starts may lie beyond the edges, so the borders of the poster aren't bare.
    const vec2 from = vec2(Dice() * 1.2f - 0.1f, Dice() * 1.2f - 0.2f) * vec2(mSize);
    const float far = 0.3f + Dice(), steps = length * far;
    // `far` sets both length and brightness, so longer streaks look nearer; the sine fades them
    // out at both ends.
    for (float k = 0; k < steps; ++k)
      Light(from + vec2(lean * k, k), colour * 0.34f * far * std::sin(k / steps * kTurn / 2));
  }
}

// What was added to the sky shines on the water, blurred and drawn out.
void PosterPainter::Mirror() {
  // Sea counts as front in `mFront`, so with `mBehind` still set no light would reach the water.
  mBehind = false;
  constexpr int kCell = 8;
  const ivec2 cells = mSize / kCell + 1;
  std::vector<vec3> light(std::size_t(cells.x) * cells.y);
  // Averages what was added over cells of 8 x 8 pixels. Darkening counts as nothing, since the
  // water mirrors light and not shade.
  for (int y = 0, i = 0; y < mSize.y; ++y)
    for (int x = 0; x < mSize.x; ++x, ++i)
      light[std::size_t(y / kCell) * cells.x + x / kCell] += glm::max(mPixels[i] - mSky[i], 0.f) / float(kCell * kCell);
  const auto bright = [&](std::size_t i) { return glm::dot(mSky[i], vec3(0.3f, 0.6f, 0.1f)) + 0.02f; };
  for (int y = std::max(0, int(mHorizon)); y < mSize.y; ++y) {
    const std::size_t row = std::size_t(y) * mSize.x;
    float sum = 0, count = 0.01f;
    for (int x = 0; x < mSize.x; ++x)
      if (mSea[row + x]) {
        sum += bright(row + x);
        ++count;
      }
    for (int x = 0; x < mSize.x; ++x) {
      if (!mSea[row + x]) continue;
      // How bright a pixel is against the sea in its row. This stands in for the waves: it shifts
      // the place that is mirrored and strengthens the light on crests.
      const float depth = y - mHorizon, wave = std::clamp(bright(row + x) * count / sum, 0.3f, 3.f);
      const float at = std::clamp(x + (wave - 1) * 6, 0.f, mSize.x - 1.f) / kCell;
      vec3 shine(0);
      for (int k = 0; k < 9; ++k) {
        // Samples climb further the lower the pixel is, which draws the light out: 100 pixels
        // below the horizon they lie 50 to 274 above it.
        const int above = int((mHorizon - depth * (0.5f + 0.28f * k)) / kCell);
        if (above < 0) break;
        const vec3* cell = &light[std::size_t(above) * cells.x + int(at)];
        shine += glm::mix(cell[0], cell[int(at) + 1 < cells.x ? 1 : 0], at - std::floor(at));
      }
      Light({x, y}, glm::min(shine * 0.11f * wave * wave, 0.8f));
    }
  }
}

void PosterPainter::Calm(float part) {
  const vec2 size(mSize);
  // A wide room means a title on top, so the top and the foot are darkened; otherwise the left
  // side is.
  const bool tall = mRoom.w > size.x * 0.75f;
  for (int y = 0, i = 0; y < mSize.y; ++y)
    for (int x = 0; x < mSize.x; ++x, ++i) {
      const float inside = tall ? std::max(glm::smoothstep(mRoom.y + mRoom.h * 1.5f, mRoom.y, float(y)),
                                           glm::smoothstep(size.y * 0.62f, size.y, float(y)))
                                : glm::smoothstep(mRoom.x + mRoom.w * 1.25f, mRoom.x, float(x));
      const vec3 dark = glm::pow(mPixels[i], vec3(2)) * vec3(0.40f, 0.42f, 0.46f);   // keeps its colour
      mPixels[i] = glm::mix(mPixels[i], dark, inside * part);
    }
}

Image PosterPainter::Finish() const {
  Image image{mSize, {}};
  for (const vec3& pixel : mPixels) {
    // Adding a half rounds to the nearest byte.
    const glm::uvec3 c = glm::clamp(pixel, 0.f, 1.f) * 255.f + 0.5f;
    image.pixels.push_back(c.r | c.g << 8 | c.b << 16 | 0xff000000);
  }
  return image;
}

}
