/*
 * Paints pictures in memory from text layers. The pen turns a path into a stain, a mask of how
 * much each pixel is covered, and Add takes it through blurring, light and shadow to Fill, which
 * blends it into premultiplied pixels. The order of layers matters: mShape and mLight hold the
 * last plain shape, and later layers are clipped and lit by it. Air is kept apart in mAir and the
 * floor's shadow in mGround, until Finish puts everything together without changing the painter.
 */
#include "engine/view/art/soft_painter.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace view {

// Each tone runs from a top colour to a bottom one.
static const Tones kTones = {
    {"white", {0xffffff, 0xcfdce8}},  {"cream", {0xfff6dc, 0xe8d3a4}},   {"silver", {0xf2f6fa, 0x9fb0c2}},
    {"steel", {0xd5e0ea, 0x7f95aa}},  {"iron", {0x5d7084, 0x2c3a49}},    {"black", {0x2a333d, 0x11171d}},
    {"gold", {0xffe58a, 0xf0a52a}},   {"amber", {0xffb53d, 0xd9701a}},   {"brass", {0xf2cf7a, 0xa8742c}},
    {"copper", {0xe59a62, 0x97502a}}, {"yellow", {0xfff07a, 0xffc02e}},  {"orange", {0xffa04a, 0xe85a1c}},
    {"red", {0xff6b57, 0xc92c2c}},    {"crimson", {0xd23c3c, 0x8c1d28}}, {"pink", {0xffb0d8, 0xe070b8}},
    {"violet", {0xb48cff, 0x6a3fd0}}, {"blue", {0x5aa6ff, 0x2160c8}},    {"navy", {0x35537a, 0x182c48}},
    {"sky", {0xbfe6ff, 0x6cb4ea}},    {"cyan", {0x7df0f5, 0x1fa3c4}},    {"green", {0x5fd98a, 0x1f8f58}},
    {"lime", {0xc9f57a, 0x66bf3a}},   {"olive", {0x9fae62, 0x55632f}},   {"wood", {0xcf9a62, 0x8a5a32}},
    {"brown", {0x9a683c, 0x5c3a20}},  {"skin", {0xffdcbc, 0xe8ab82}},
};

// An unknown name gives nullptr here, while ToneOf throws for it.
const Tone* FindTone(std::string_view name) {
  const auto tone = kTones.find(name);
  return tone == kTones.end() ? nullptr : &tone->second;
}

static vec3 Rgb(std::uint32_t c) { return vec3(c >> 16 & 255, c >> 8 & 255, c & 255) / 255.f; }

static const vec4 kInk(0.035f, 0.075f, 0.13f, 1);

// From -1, in full shadow, to 1, in full light.
static vec3 Lit(vec3 colour, float light) {
  // Even full light goes only 60 percent of the way to a warm white, so the colour stays visible.
  if (light > 0) return glm::mix(colour, vec3(1, 0.985f, 0.93f), std::min(light, 1.f) * 0.6f);
  // Blue is dimmed least, so shadows turn cool.
  return colour * glm::mix(vec3(1), vec3(0.46f, 0.42f, 0.62f), std::min(-light, 1.f));
}

// Metal keeps its colour in the shadow and has small, bright lights.
static vec3 Polished(vec3 colour, float light) {
  // The square keeps weak light weak: 0.1 mixes in 0.065 of white, but 0.5 already 0.725.
  if (light > 0) return glm::mix(colour, vec3(1, 0.99f, 0.93f), std::min(light * light * 2 + light * 0.45f, 0.95f));
  return glm::mix(colour, colour * (colour * 0.5f + 0.06f), std::min(-light * 1.6f, 1.f));
}

static std::uint32_t Packed(vec4 premultiplied) {
  const float alpha = premultiplied.a;
  // Images aren't premultiplied, so the colour is divided by its alpha again; the small minimum
  // saves clear pixels from a division by 0. Red goes to the lowest byte, unlike in Rgb, where it
  // is the highest of three.
  const glm::uvec4 c = glm::clamp(vec4(vec3(premultiplied) / std::max(alpha, 1e-4f), alpha), 0.f, 1.f) * 255.f;
  return c.r | c.g << 8 | c.b << 16 | c.a << 24;
}

static void BlurAcross(float* row, int count, int reach, std::vector<float>& sums) {
  sums.resize(std::size_t(count + 2 * reach + 1));
  float sum = 0;
  // Each entry holds the sum of all values before it, with the row's end values repeated beyond
  // its ends. The mean around a pixel is then one difference, whatever the reach: with a reach of
  // 1, pixel 0 gets the mean of row[0], row[0] and row[1]. The row can be overwritten because all
  // of it has been read by then.
  for (int i = 0; i < int(sums.size()); ++i) sums[i] = sum, sum += row[std::clamp(i - reach, 0, count - 1)];
  const float part = 1.f / (2 * reach + 1);
  for (int i = 0; i < count; ++i) row[i] = (sums[i + 2 * reach + 1] - sums[i]) * part;
}

static void BlurDown(Stain& stain, int reach) {   // whole rows at once: much quicker than one column after the other
  const int wide = stain.size.x, high = stain.size.y;
  // A copy is needed, as rows already overwritten must still be taken out of the sums with their
  // old values.
  const std::vector<float> from = stain.cover;
  std::vector<float> sums(wide);
  const auto add = [&](int y, float times) {
    const float* row = &from[std::size_t(std::clamp(y, 0, high - 1)) * wide];
    for (int x = 0; x < wide; ++x) sums[x] += row[x] * times;
  };
  const float part = 1.f / (2 * reach + 1);
  // Starts with all rows of the first window but its lowest. The loop below then adds the row that
  // comes in, writes the mean and takes out the row that leaves.
  for (int y = -reach; y < reach; ++y) add(y, 1);
  for (int y = 0; y < high; ++y) {
    add(y + reach, 1);
    float* row = &stain.cover[std::size_t(y) * wide];
    // Adding and taking away floats can leave a sum slightly below 0.
    for (int x = 0; x < wide; ++x) row[x] = std::max(sums[x], 0.f) * part;
    add(y - reach, -1);
  }
}

// How thick a shape is, whatever its length: its area by its edge.
static float Thickness(const Stain& stain) {
  float area = 0, edge = 0;
  for (int y = 0, i = 0; y < stain.size.y; ++y) {
    float before = 0;
    for (int x = 0; x < stain.size.x; ++x, ++i) {
      area += stain.cover[i];
      // The edge is counted along the rows only. A full upright bar, 10 wide and 100 high, has an
      // area of 1000 and an edge of 200, which gives 5, half of its width.
      edge += std::abs(stain.cover[i] - before);
      before = stain.cover[i];
    }
    // Closes shapes that reach the right border of their stain.
    edge += before;
  }
  return area / std::max(edge, 1.f);
}

SoftPainter::SoftPainter(ivec2 size, Tones own)
    : mSize(size), mPen(size), mOwn(std::move(own)), mPixels(std::size_t(size.x) * size.y) {}

void SoftPainter::Place(const glm::mat3& place) {
  mPen.Place(place);
  // Softness is scaled along with the drawing, so a smaller copy isn't blurred more than the big
  // one.
  mSoft = glm::length(place[1]);
}

Tone SoftPainter::ToneOf(std::string_view name) const {
  // The name must have at least one character. After a # come hexadecimal digits, and the one
  // number makes the whole tone.
  if (name[0] == '#') return std::uint32_t(std::stoul(std::string(name.substr(1)), nullptr, 16));
  const auto own = mOwn.find(name);
  // Own tones go before the table's. A name found in neither throws.
  return own == mOwn.end() ? kTones.at(name) : own->second;
}

vec3 SoftPainter::Colour(std::string_view paint) const { return Rgb(ToneOf(paint).top); }

// Takes a paint apart. For example, "|+red>blue/2%50" lies within the last shape and shines, runs
// from the top of red to the bottom of blue, has a line of 2 and covers by half. The marks | = + -
// stand in front in any order, and the others follow the name.
SoftPainter::Coat SoftPainter::Read(std::string_view paint) const {
  Coat coat;
  for (; std::string_view("|=+-").find(paint[0]) != paint.npos; paint.remove_prefix(1)) {
    coat.isWithin |= paint[0] == '|', coat.isFlat |= paint[0] == '=';
    coat.shines |= paint[0] == '+', coat.isAcross |= paint[0] == '-';
  }
  const std::string_view name = paint.substr(0, paint.find_first_of("/~%^*!"));
  const std::size_t over = name.find('>');
  coat.tone = ToneOf(name.substr(0, over));
  if (over != name.npos) coat.tone.bottom = ToneOf(name.substr(over + 1)).bottom;
  const auto read = [&](char mark, float& value) {
    // The number ends at the first character that can't belong to it, so further marks may follow
    // directly. A mark without a number throws.
    if (const std::size_t at = paint.find(mark); at != paint.npos) value = std::stof(std::string(paint.substr(at + 1)));
  };
  float percent = 100;
  read('/', coat.line), read('~', coat.soft), read('%', percent), read('^', coat.shade);
  coat.part = percent / 100, coat.shade /= 100;
  coat.isAir = paint.find('*') != paint.npos, coat.isPolished = paint.find('!') != paint.npos;
  return coat;
}

void SoftPainter::Add(const std::string& layer) {
  std::istringstream path(layer);
  std::string paint;
  path >> paint;
  if (paint == "none") return Cut(mPen.Draw(path, 0));
  const Coat coat = Read(paint);
  Stain stain = mPen.Draw(path, coat.line);
  if (stain.cover.empty()) return;
  // Softness is in hundredths of the picture's height: 2 in a picture 200 high, unscaled, is a
  // reach of 4 pixels.
  const int soft = int(coat.soft * mSoft * mSize.y / 100);
  if (soft > 0) stain = Blurred(stain, soft);
  // Only plain, sharp layers become the shape that later ones refer to; overlays, shines, air and
  // soft layers leave it as it is.
  const bool isShape = !coat.isWithin && !coat.shines && !coat.isAir && coat.soft == 0;
  // Must come before Fill: it darkens what lies below while the shape doesn't cover it yet, and
  // makes the light that Fill reads.
  if (isShape && !coat.isFlat) Raise(stain, coat.isPolished);
  if (isShape && coat.isFlat) mShape = stain, mLight = {};
  // Made when first needed, and before Fill writes to it. Later calls leave it unchanged.
  if (coat.isAir) mAir.resize(mPixels.size());
  Fill(stain, coat);
}

void SoftPainter::Cut(const Stain& hole) {
  // Colour and alpha shrink together, as premultiplied pixels need. The last shape and its light
  // stay.
  for (int i = 0; i < int(hole.cover.size()); ++i)
    PixelAt(hole.corner + ivec2(i % hole.size.x, i / hole.size.x)) *= 1 - hole.cover[i];
}

void SoftPainter::Ground(vec2 centre, float radius) {
  std::ostringstream path;
  path << "O " << centre.x << ' ' << centre.y << ' ' << radius << " 3.4";
  std::istringstream text(path.str());
  // A picture has one such shadow: a second call replaces the first. Only Finish lays it beneath
  // the pixels.
  mGround = Blurred(mPen.Draw(text, 0), std::max(1, mSize.y / 60));
}

void SoftPainter::Paste(const Image& picture, vec2 centre) {
  // A centre of 50 is the middle, and 100 units span 0.94 of the height. In a square of 200, an
  // icon 104 wide with its centre at 74 starts at 45 + 48 = 93.
  const ivec2 corner = glm::round((centre - 50.f) * 0.0094f * float(mSize.y) + vec2(mSize - picture.size) * 0.5f);
  for (int i = 0; i < int(picture.pixels.size()); ++i) {
    const ivec2 p = corner + ivec2(i % picture.size.x, i / picture.size.x);
    if (glm::any(glm::lessThan(p, ivec2(0))) || glm::any(glm::greaterThanEqual(p, mSize))) continue;
    const std::uint32_t c = picture.pixels[i];
    const float alpha = (c >> 24) / 255.f;
    // The pasted picture isn't premultiplied, so its colour is multiplied by its alpha here.
    PixelAt(p) = PixelAt(p) * (1 - alpha) + vec4(vec3(c & 255, c >> 8 & 255, c >> 16 & 255) / 255.f, 1) * alpha;
  }
}

Rect SoftPainter::Used() const {
  // The bounds start inside out, so a picture without paint ends up with a width and height of 0.
  ivec2 low = mSize, high(0);
  if (mGround.size.x > 0) low = mGround.corner, high = low + mGround.size;
  for (int y = 0, i = 0; y < mSize.y; ++y)
    for (int x = 0; x < mSize.x; ++x, ++i)
      if (mPixels[i].a > 0) low = glm::min(low, {x, y}), high = glm::max(high, {x + 1, y + 1});
  // Leaves a margin for the rim, 10 pixels at a height of 240, but never goes beyond the picture.
  low = glm::max(low - mSize.y / 24, 0), high = glm::min(high + mSize.y / 24, mSize);
  return {float(low.x), float(low.y), float(std::max(high.x - low.x, 0)), float(std::max(high.y - low.y, 0))};
}

// The part must lie within the picture, as its pixels are read without a check.
Image SoftPainter::Finish(Edge edge, const Rect& part) const {
  const ivec2 corner(part.x, part.y), size(part.w, part.h);
  const auto indexOf = [&](int i) { return std::size_t(corner.y + i / size.x) * mSize.x + corner.x + i % size.x; };
  const bool isShadow = edge == Edge::SHADOW;
  Stain around{corner, size, std::vector<float>(std::size_t(size.x) * size.y)};
  if (edge != Edge::NONE) {
    for (int i = 0; i < int(around.cover.size()); ++i) around.cover[i] = mPixels[indexOf(i)].a;
    around = Blurred(around, std::max(1, int(std::lround(mSize.y * (isShadow ? 0.02f : 0.009f)))));
  }
  Image image{size, std::vector<std::uint32_t>(std::size_t(size.x) * size.y)};
  for (int i = 0; i < int(image.pixels.size()); ++i) {
    const ivec2 p = corner + ivec2(i % size.x, i / size.x);
    vec4 pixel = edge == Edge::RIM_ALONE ? vec4(0) : mPixels[indexOf(i)];
    // The blurred alpha is raised and capped, so the rim is solid near the shape and fades only
    // outside. The shadow reads from up and to the left instead, and so falls to the lower right.
    const float rim = isShadow ? around.At(p - mSize.y / 64) * 0.3f : std::min(around.At(p) * 2.6f, 1.f) * 0.85f;
    // The rim fills only what the pixel leaves free, so it lies behind the paint.
    pixel += kInk * rim * (1 - pixel.a);
    // Only the alpha grows: in premultiplied colours that is black.
    if (edge != Edge::RIM_ALONE) pixel.a += 0.4f * mGround.At(p) * (1 - pixel.a);
    // Air comes last, over the rim too, and as the rim is made from mPixels alone, air gets none
    // of its own.
    if (!mAir.empty()) pixel = mAir[indexOf(i)] + pixel * (1 - mAir[indexOf(i)].a);
    image.pixels[i] = Packed(pixel);
  }
  return image;
}

// Two running means, across and down, twice: close to a bell curve.
Stain SoftPainter::Blurred(const Stain& stain, int reach, int margin) const {
  if (stain.cover.empty()) return stain;
  // Two passes each spread the stain by the reach. Callers that read further aside ask for a
  // margin on top.
  margin += 2 * reach;
  Stain soft{glm::max(stain.corner - margin, 0), {}, {}, stain.outline};
  soft.size = glm::min(stain.corner + stain.size + margin, mSize) - soft.corner;
  soft.cover.resize(std::size_t(soft.size.x) * soft.size.y);
  const ivec2 inner = stain.corner - soft.corner;
  for (int y = 0; y < stain.size.y; ++y)
    std::copy_n(&stain.cover[std::size_t(y) * stain.size.x], stain.size.x,
                &soft.cover[std::size_t(y + inner.y) * soft.size.x + inner.x]);
  std::vector<float> sums;
  for (int pass = 0; pass < 2; ++pass) {
    for (int y = 0; y < soft.size.y; ++y)
      BlurAcross(&soft.cover[std::size_t(y) * soft.size.x], soft.size.x, reach, sums);
    BlurDown(soft, reach);
  }
  return soft;
}

// Makes the light of a new shape, and its shadow.
void SoftPainter::Raise(const Stain& shape, bool isPolished) {
  const float thick = Thickness(shape), depth = std::min(0.3f, thick / mSize.y * 12);
  // A thickness of 5 in a picture 200 high gives a reach of 3 and a step aside of 2. The upper
  // limit is at least 1, so the clamp's range holds in tiny pictures too.
  const int reach = std::clamp(int(thick * 0.75f), 1, std::max(1, int(mSize.y * 0.035f)));
  const int aside = std::max(1, int(reach * 0.8f));
  const Stain soft = Blurred(shape, reach, aside);
  mShape = mLight = shape;
  for (int y = 0, i = 0; y < shape.size.y; ++y)
    for (int x = 0; x < shape.size.x; ++x, ++i) {
      const ivec2 p = shape.corner + ivec2(x, y);
      const vec2 d = shape.PartAt(p) - 0.5f;
      // At an upper left edge the pixel further down and right is covered more than the one
      // opposite, so the light is positive there, and negative at the lower right. The second term
      // brightens the top.
      mLight.cover[i] = (soft.Near(p + aside) - soft.Near(p - aside)) * 0.62f - d.y * 0.3f;
      if (isPolished)   // a sheen from the upper left to the lower right
        mLight.cover[i] += 0.42f * d.x * d.y / (d.x * d.x + d.y * d.y + 0.03f) + 0.04f;
    }
  for (int y = 0; y < soft.size.y; ++y)
    for (int x = 0; x < soft.size.x; ++x) {
      const ivec2 p = soft.corner + ivec2(x, y);
      // The shadow falls to the lower right, and only on what is painted already. Alpha stays, and
      // blue is dimmed less than the rest.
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
      // A layer within the last shape is cut off by that shape's cover.
      const float cover = stain.cover[i] * coat.part * (coat.isWithin ? mShape.At(p) : 1);
      if (cover <= 0) continue;
      const vec2 along = stain.PartAt(p);
      vec3 colour = glm::mix(first, last, coat.isAcross ? along.x : along.y);
      if (isLit) colour = (coat.isPolished ? Polished : Lit)(colour, mLight.At(p));
      vec4& pixel = coat.isAir ? mAir[std::size_t(p.y) * mSize.x + p.x] : PixelAt(p);
      if (coat.shines)
        pixel += vec4(colour * cover * (vec3(pixel.a) - vec3(pixel)), 0);
      else
        pixel = pixel * (1 - cover) + vec4(colour, 1) * cover;
    }
}

}
