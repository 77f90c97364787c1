/*
 * Paints layers over each other so that shapes look raised and lit from the upper left. Add reads
 * the paint, lets the Pen make a stain of the path, has Raise work out light and shadow for a new
 * shape, and fills the stain with colour. The last shape stays in mShape and mLight, and later
 * layers are clipped to it or take its light, so their order matters. The pixels are
 * premultiplied; the ground shadow and the air are kept apart until Finish puts all together.
 */
#include "engine/view/brushes/soft_painter.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace view {

static const vec4 kInk(0.035f, 0.075f, 0.13f, 1);

// From -1, in full shadow, to 1, in full light.
static vec3 Lit(vec3 colour, float light) {
  if (light > 0) return glm::mix(colour, vec3(1, 0.985f, 0.93f), std::min(light, 1.f) * 0.6f);
  // Blue loses least, so shadows turn violet.
  return colour * glm::mix(vec3(1), vec3(0.46f, 0.42f, 0.62f), std::min(-light, 1.f));
}

// Metal keeps its colour in the shadow and has small, bright lights.
static vec3 Polished(vec3 colour, float light) {
  // The square keeps weak light faint and lets strong light flare: 0.5 gives 0.725.
  if (light > 0) return glm::mix(colour, vec3(1, 0.99f, 0.93f), std::min(light * light * 2 + light * 0.45f, 0.95f));
  // Multiplying the colour by itself darkens its weak channels more than its strong ones. The
  // shadow is full from -0.625 on.
  return glm::mix(colour, colour * (colour * 0.5f + 0.06f), std::min(-light * 1.6f, 1.f));
}

static std::uint32_t Packed(vec4 premultiplied) {
  const float alpha = premultiplied.a;
  // Divides the alpha out again; the lower limit avoids dividing by zero in empty pixels.
  const glm::uvec4 c = glm::clamp(vec4(vec3(premultiplied) / std::max(alpha, 1e-4f), alpha), 0.f, 1.f) * 255.f;
  return c.r | c.g << 8 | c.b << 16 | c.a << 24;
}

// How thick a shape is, whatever its length: its area by its edge.
static float Thickness(const Stain& stain) {
  float area = 0, edge = 0;
  for (int y = 0, i = 0; y < stain.size.y; ++y) {
    float before = 0;
    for (int x = 0; x < stain.size.x; ++x, ++i) {
      area += stain.cover[i];
      // Each row adds the rise and fall of its cover, so a box 40 wide gives 40 / 2 = 20, whatever
      // its height.
      edge += std::abs(stain.cover[i] - before);
      before = stain.cover[i];
    }
    edge += before;
  }
  return area / std::max(edge, 1.f);
}

SoftPainter::SoftPainter(ivec2 size, Tones own)
    : mSize(size), mPen(size), mOwn(std::move(own)), mPixels(std::size_t(size.x) * size.y) {}

void SoftPainter::Place(const glm::mat3& place) {
  mPen.Place(place);
  // Soft edges shrink and grow with the drawing that they belong to.
  mSoft = glm::length(place[1]);
}

Tone SoftPainter::ToneOf(std::string_view name) const {
  if (name[0] == '#') return std::uint32_t(std::stoul(std::string(name.substr(1)), nullptr, 16));
  // The painter's own tones come before the common ones of the same name.
  const auto own = mOwn.find(name);
  return own == mOwn.end() ? ToneNamed(name) : own->second;
}

vec3 SoftPainter::Colour(std::string_view tone) const { return Mean(ToneOf(tone)); }

SoftPainter::Coat SoftPainter::Read(std::string_view paint) const {
  Coat coat;
  // Signs before the name are switches and may come in any order; a name has to follow.
  for (; std::string_view("|=+-").find(paint[0]) != paint.npos; paint.remove_prefix(1)) {
    coat.isWithin |= paint[0] == '|';
    coat.isFlat |= paint[0] == '=';
    coat.shines |= paint[0] == '+';
    coat.isAcross |= paint[0] == '-';
  }
  const std::string_view name = paint.substr(0, paint.find_first_of("/~%^*!"));
  const std::size_t over = name.find('>');
  coat.tone = ToneOf(name.substr(0, over));
  // "gold>red" runs from the top of gold to the bottom of red.
  if (over != name.npos) coat.tone.bottom = ToneOf(name.substr(over + 1)).bottom;
  // stof stops at the first character that isn't part of the number, so in "gold/3%50" the line is
  // 3 and the part 50.
  const auto read = [&](char mark, float& value) {
    if (const std::size_t at = paint.find(mark); at != paint.npos) value = std::stof(std::string(paint.substr(at + 1)));
  };
  float percent = 100;
  read('/', coat.line);
  read('~', coat.soft);
  read('%', percent);
  read('^', coat.shade);
  coat.part = percent / 100;
  coat.shade /= 100;
  coat.isAir = paint.find('*') != paint.npos;
  coat.isPolished = paint.find('!') != paint.npos;
  return coat;
}

void SoftPainter::Add(const std::string& layer) {
  std::istringstream path(layer);
  std::string paint;
  path >> paint;
  if (paint == "none") return Cut(mPen.Draw(path, 0));
  const Coat coat = Read(paint);
  Stain stain = mPen.Draw(path, coat.line);
  // Nothing of it lies in the picture, so the last shape stays in force.
  if (stain.cover.empty()) return;
  // A percentage of the picture's height: 2 in a drawing at half size, 300 pixels high, blurs by
  // 3.
  const int soft = int(coat.soft * mSoft * mSize.y / 100);
  if (soft > 0) stain = Blurred(stain, soft, mSize);
  // Just a plain, sharp layer becomes the shape that later ones refer to.
  const bool isShape = !coat.isWithin && !coat.shines && !coat.isAir && coat.soft == 0;
  // Before Fill, which needs the new light; the shadow must also fall on what is there already and
  // not on the shape itself.
  if (isShape && !coat.isFlat) Raise(stain, coat.isPolished);
  if (isShape && coat.isFlat) {
    mShape = stain;
    mLight = {};
  }
  // Made when first needed, as Finish takes an empty list for no air.
  if (coat.isAir) mAir.resize(mPixels.size());
  Fill(stain, coat);
}

void SoftPainter::Cut(const Stain& hole) {
  // Colour and alpha shrink together, as premultiplied pixels need.
  for (int i = 0; i < int(hole.cover.size()); ++i)
    PixelAt(hole.corner + ivec2(i % hole.size.x, i / hole.size.x)) *= 1 - hole.cover[i];
}

void SoftPainter::Ground(vec2 centre, float radius) {
  std::ostringstream path;
  // The height of the ellipse is fixed; the radius sets its width alone. A second call replaces
  // the first shadow.
  path << "O " << centre.x << ' ' << centre.y << ' ' << radius << " 3.4";
  std::istringstream text(path.str());
  mGround = Blurred(mPen.Draw(text, 0), std::max(1, mSize.y / 60), mSize);
}

void SoftPainter::Paste(const Image& picture, vec2 centre) {
  // The point (50, 50) puts the middle of the picture on the middle of this one.
  const ivec2 corner = glm::round((centre - 50.f) * PEN_UNIT * float(mSize.y) + vec2(mSize - picture.size) * 0.5f);
  for (int i = 0; i < int(picture.pixels.size()); ++i) {
    const ivec2 p = corner + ivec2(i % picture.size.x, i / picture.size.x);
    if (glm::any(glm::lessThan(p, ivec2(0))) || glm::any(glm::greaterThanEqual(p, mSize))) continue;
    const std::uint32_t c = picture.pixels[i];
    const float alpha = (c >> 24) / 255.f;
    // Pictures come with plain colours, so they are multiplied by their alpha here.
    PixelAt(p) = PixelAt(p) * (1 - alpha) + vec4(vec3(c & 255, c >> 8 & 255, c >> 16 & 255) / 255.f, 1) * alpha;
  }
}

Rect SoftPainter::Used() const {
  // Starts inside out. If nothing is painted, the width and height end up below zero and are
  // raised to 0.
  ivec2 low = mSize, high(0);
  if (mGround.size.x > 0) {
    low = mGround.corner;
    high = low + mGround.size;
  }
  for (int y = 0, i = 0; y < mSize.y; ++y)
    for (int x = 0; x < mSize.x; ++x, ++i)
      if (mPixels[i].a > 0) {
        low = glm::min(low, {x, y});
        high = glm::max(high, {x + 1, y + 1});
      }
  // Leaves room for the rim or shadow that Finish adds around the shapes.
  low = glm::max(low - mSize.y / 24, 0);
  high = glm::min(high + mSize.y / 24, mSize);
  return {float(low.x), float(low.y), float(std::max(high.x - low.x, 0)), float(std::max(high.y - low.y, 0))};
}

Image SoftPainter::Finish(Edge edge, const Rect& part) const {
  const ivec2 corner(part.x, part.y), size(part.w, part.h);
  // From an index within `part` to the index in the whole picture.
  const auto indexOf = [&](int i) { return std::size_t(corner.y + i / size.x) * mSize.x + corner.x + i % size.x; };
  const bool isShadow = edge == Edge::SHADOW;
  Stain around{corner, size, std::vector<float>(std::size_t(size.x) * size.y)};
  if (edge != Edge::NONE) {
    // The blurred alpha reaches beyond the shapes, and what sticks out becomes the rim or shadow.
    // With Edge::NONE it stays zero and adds nothing.
    for (int i = 0; i < int(around.cover.size()); ++i) around.cover[i] = mPixels[indexOf(i)].a;
    around = Blurred(around, std::max(1, int(std::lround(mSize.y * (isShadow ? 0.02f : 0.009f)))), mSize);
  }
  Image image{size, std::vector<std::uint32_t>(std::size_t(size.x) * size.y)};
  for (int i = 0; i < int(image.pixels.size()); ++i) {
    const ivec2 p = corner + ivec2(i % size.x, i / size.x);
    vec4 pixel = edge == Edge::RIM_ALONE ? vec4(0) : mPixels[indexOf(i)];
    // The factor 2.6 hardens the blur into a line: 0.2 becomes 0.52 * 0.85 = 0.44. A shadow stays
    // soft and moves to the lower right.
    const float rim = isShadow ? around.At(p - mSize.y / 64) * 0.3f : std::min(around.At(p) * 2.6f, 1.f) * 0.85f;
    // The factor 1 - pixel.a puts the ink behind the paint, and in the next step the ground behind
    // both. The air goes on top.
    pixel += kInk * rim * (1 - pixel.a);
    if (edge != Edge::RIM_ALONE) pixel.a += 0.4f * mGround.At(p) * (1 - pixel.a);
    if (!mAir.empty()) pixel = mAir[indexOf(i)] + pixel * (1 - mAir[indexOf(i)].a);
    image.pixels[i] = Packed(pixel);
  }
  return image;
}

// Makes the light of a new shape, and its shadow.
void SoftPainter::Raise(const Stain& shape, bool isPolished) {
  // Thin shapes cast a weaker shadow: in a picture 240 high a thickness of 3 gives 0.15, and 6 or
  // more the full 0.3.
  const float thick = Thickness(shape), depth = std::min(0.3f, thick / mSize.y * 12);
  const int reach = std::clamp(int(thick * 0.75f), 1, std::max(1, int(mSize.y * 0.035f)));
  const int aside = std::max(1, int(reach * 0.8f));
  const Stain soft = Blurred(shape, reach, mSize, aside);
  mShape = mLight = shape;
  for (int y = 0, i = 0; y < shape.size.y; ++y)
    for (int x = 0; x < shape.size.x; ++x, ++i) {
      const ivec2 p = shape.corner + ivec2(x, y);
      const vec2 d = shape.PartAt(p) - 0.5f;
      // The blurred shape rises towards its inside, so the difference is positive at upper left
      // edges and negative at lower right ones. The second term makes the upper part lighter.
      mLight.cover[i] = (soft.Near(p + aside) - soft.Near(p - aside)) * 0.62f - d.y * 0.3f;
      if (isPolished)   // a sheen from the upper left to the lower right
        mLight.cover[i] += 0.42f * d.x * d.y / (d.x * d.x + d.y * d.y + 0.03f) + 0.04f;
    }
  for (int y = 0; y < soft.size.y; ++y)
    for (int x = 0; x < soft.size.x; ++x) {
      const ivec2 p = soft.corner + ivec2(x, y);
      // Darkens just what is painted already and leaves alpha alone, so no shadow appears in empty
      // places. Blue is darkened less.
      if (PixelAt(p).a > 0) PixelAt(p) *= vec4(1.f - soft.Near(p - aside) * depth * vec3(1, 1, 0.7f), 1);
    }
}

void SoftPainter::Fill(const Stain& stain, const Coat& coat) {
  const vec3 first = Lit(Rgb(coat.tone.top), coat.shade), last = Lit(Rgb(coat.tone.bottom), coat.shade);
  const bool isLit = !coat.isFlat && !coat.isAir;
  for (int y = 0, i = 0; y < stain.size.y; ++y)
    for (int x = 0; x < stain.size.x; ++x, ++i) {
      if (stain.cover[i] <= 0) continue;
      const ivec2 p = stain.corner + ivec2(x, y);
      // A layer within a shape fades out with the shape's own edge.
      const float cover = stain.cover[i] * coat.part * (coat.isWithin ? mShape.At(p) : 1);
      if (cover <= 0) continue;
      const vec2 along = stain.PartAt(p);
      vec3 colour = glm::mix(first, last, coat.isAcross ? along.x : along.y);
      if (isLit) colour = (coat.isPolished ? Polished : Lit)(colour, mLight.At(p));
      vec4& pixel = coat.isAir ? mAir[std::size_t(p.y) * mSize.x + p.x] : PixelAt(p);
      // Adds light in proportion to what is missing to full brightness, with alpha unchanged:
      // white at cover 0.5 lifts an opaque 0.4 to 0.7. An empty pixel stays empty.
      if (coat.shines)
        pixel += vec4(colour * cover * (vec3(pixel.a) - vec3(pixel)), 0);
      else
        pixel = pixel * (1 - cover) + vec4(colour, 1) * cover;
    }
}

}
