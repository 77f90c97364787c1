/*
 * Reads a path command by command and gathers its contours as FreeType wants them: points, a tag
 * for each point, and the index of the last point of each contour. Draw starts with empty lists,
 * lets Step fill them and has Rasterise turn, place, stroke and render the result into a Stain.
 * Coordinates stay in the units of the path until Rasterise. The place and the turn set by T
 * outlast a call of Draw; the contours do not.
 */
#include "engine/view/brushes/pen.h"

#include <ft2build.h>

#include <algorithm>
#include <cmath>
#include <glm/gtx/matrix_transform_2d.hpp>
#include <istream>
#include FT_FREETYPE_H
#include FT_BBOX_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include "engine/view/font.h"

namespace view {

// `turn` is a part of the full circle, clockwise from the top: 0.25 points right.
static vec2 Direction(float turn) { return {std::sin(turn * 6.2831853f), -std::cos(turn * 6.2831853f)}; }

static float Number(std::istream& path) {
  float number = 0;
  path >> number;
  return number;
}

static vec2 Point(std::istream& path) {
  const float x = Number(path);
  return {x, Number(path)};
}

static float NumberOr(std::istream& path, float otherwise) {
  // Remembers the position so that a command letter found instead of a number is left for Step. "O
  // 50 50 20 M ..." thus makes a circle.
  const auto mark = path.tellg();
  float number;
  if (path >> number) return number;
  path.clear();
  path.seekg(mark);
  return otherwise;
}

static std::vector<float> Numbers(std::istream& path) {
  // Reads up to the next command letter or the end of the text.
  std::vector<float> numbers;
  while ((path >> std::ws).good() && !std::isalpha(path.peek())) numbers.push_back(Number(path));
  return numbers;
}

glm::mat3 Placed(vec2 move, vec2 stretch, float turn, vec2 pivot) {
  // Read from right to left: the box's middle goes to the origin, is stretched, moved, and at last
  // turned about the pivot. With a move of (0, -30) and a turn of 90 the middle lands at (80, 50),
  // right of the pivot and not above it.
  const glm::mat3 turned = glm::rotate(glm::translate(glm::mat3(1), pivot), turn / 57.29578f);
  return glm::translate(glm::scale(glm::translate(turned, vec2(50) + move - pivot), stretch), vec2(-50));
}

Stain Pen::Draw(std::istream& path, float line) {
  mPoints.clear();
  mTags.clear();
  mEnds.clear();
  mClosed = false;
  // The last command decides whether a stroke has ends. T adds no points, so it keeps what the
  // command before it said.
  for (std::string command; path >> command;) mClosed = Step(command[0], path) || (mClosed && command[0] == 'T');
  // Ends a contour that no Z has closed.
  End();
  return Rasterise(line);
}

bool Pen::Step(char command, std::istream& path) {
  const vec2 at = mPoints.empty() ? vec2(0) : mPoints.back();
  switch (command) {
    case 'M':
      End();
      Add(Point(path));
      return false;
    case 'L': Add(Point(path)); return false;
    case 'H': Add({Number(path), at.y}); return false;
    case 'V': Add({at.x, Number(path)}); return false;
    case 'C':
      // A cubic curve has two control points off the line and then a point on it.
      for (const char tag : {FT_CURVE_TAG_CUBIC, FT_CURVE_TAG_CUBIC, FT_CURVE_TAG_ON}) Add(Point(path), tag);
      return false;
    case 'Z': End(); return true;
    case 'O': {
      const vec2 centre = Point(path);
      const float width = Number(path);
      const vec2 radius(width, NumberOr(path, width));
      Rounded(centre - radius, centre + radius, radius);
      return true;
    }
    case 'R': {
      const vec2 low = Point(path), size = Point(path);
      // The radius is held to half of the shorter side: a box of 40 by 20 with radius 15 gets 10.
      Rounded(low, low + size, vec2(std::min({Number(path), size.x / 2, size.y / 2})));
      return true;
    }
    case 'S': {
      const vec2 centre = Point(path);
      const int points = int(Number(path));
      const vec2 radii = Point(path);
      Star(centre, points, radii.x, radii.y);
      return true;
    }
    case 'G': {
      const vec2 centre = Point(path), radiusTeeth = Point(path);
      Gear(centre, radiusTeeth.x, int(radiusTeeth.y));
      return true;
    }
    case 'K': {
      const vec2 centre = Point(path);
      const float height = Number(path);
      std::string word;
      path >> word;
      Word(word, centre, height);
      return true;
    }
    case 'B': Smooth(Numbers(path), true); return true;
    // Not closed, so that its stroke gets round ends.
    case 'W': Smooth(Numbers(path), false); return false;
    case 'N': Limb(Numbers(path)); return true;
    case 'X':
      // Mirror copies finished contours, so the current one has to end first.
      End();
      Mirror();
      return mClosed;
    case 'T':
      // This replaces an earlier turn. Rasterise applies it, so it holds for the whole path,
      // wherever T stands in it.
      mAngle = Number(path) / 57.29578f;
      mPivot.x = NumberOr(path, 50);
      mPivot.y = NumberOr(path, 50);
      return false;
  }
  return false;
}

void Pen::Add(vec2 p, char tag) {
  mPoints.push_back(p);
  mTags.push_back(tag);
}

void Pen::End() {
  // Without new points since the last call nothing happens, so shapes may call this before and
  // after their own points. The indices are short, which limits a path to 32767 points.
  if (!mPoints.empty() && (mEnds.empty() || mEnds.back() + 1 != int(mPoints.size())))
    mEnds.push_back(short(mPoints.size() - 1));
}

void Pen::Corner(vec2 from, vec2 corner, vec2 to) {
  Add(from);
  // Control points at 0.5523 of the way to the corner bring a cubic curve very close to a quarter
  // circle.
  Add(glm::mix(from, corner, 0.5523f), FT_CURVE_TAG_CUBIC);
  Add(glm::mix(to, corner, 0.5523f), FT_CURVE_TAG_CUBIC);
  Add(to);
}

void Pen::Rounded(vec2 low, vec2 high, vec2 r) {
  // The corners run clockwise from the upper left, and the straight sides arise between them. For
  // an ellipse the radius is half of the box, so these sides have no length.
  End();
  Corner({low.x, low.y + r.y}, low, {low.x + r.x, low.y});
  Corner({high.x - r.x, low.y}, {high.x, low.y}, {high.x, low.y + r.y});
  Corner({high.x, high.y - r.y}, high, {high.x - r.x, high.y});
  Corner({low.x + r.x, high.y}, {low.x, high.y}, {low.x, high.y - r.y});
  End();
}

void Pen::Star(vec2 centre, int points, float outer, float inner) {
  // Outer and inner points alternate, the first at the top: 5 points make 10 corners, 36 degrees
  // apart.
  for (int i = 0; i < points * 2; ++i) Add(centre + Direction(float(i) / (points * 2)) * (i % 2 ? inner : outer));
  End();
}

void Pen::Gear(vec2 centre, float radius, int teeth) {
  // Four points a tooth, two at the top and two at the foot. In quarters of a tooth they lie at
  // -0.18, 1.18, 2.18 and 2.82, so the flanks slope.
  for (int i = 0; i < teeth * 4; ++i) {
    const bool top = i % 4 < 2;
    const float slope = (i % 2 ? 0.18f : -0.18f) * (top ? 1 : -1);
    Add(centre + Direction((i + slope) / (teeth * 4)) * (top ? radius : radius * 0.78f));
  }
  End();
}

void Pen::Word(const std::string& utf8, vec2 centre, float height) {
  const float scale = height * 1.36f;   // of capitals
  // Letters are set from the middle to the right, then moved back by half of the width, known only
  // at the end. Points of earlier shapes lie before `from` and stay.
  const std::size_t from = mPoints.size();
  float width = 0;
  for (std::size_t at = 0; at < utf8.size();)
    width += Letter(NextLetter(utf8, at), {width + centre.x, centre.y + height / 2}, scale);
  for (std::size_t i = from; i < mPoints.size(); ++i) mPoints[i].x -= width / 2;
}

float Pen::Letter(char32_t code, vec2 origin, float scale) {
  const FT_Face face = FontFace();
  // Loaded in the font's own units, so the outline doesn't depend on a pixel size. A letter that
  // can't be loaded takes no room.
  if (!LoadLetter(face, code, FT_LOAD_NO_SCALE)) return 0;
  FT_Outline& outline = face->glyph->outline;
  scale /= face->units_per_EM;
  FT_Outline_Embolden(&outline, face->units_per_EM / 36);
  End();
  for (int i = 0, contour = 0; i < outline.n_points; ++i) {
    // Fonts count y upwards, paths downwards. The lowest two bits of a tag tell points on the
    // curve from control points.
    Add({origin.x + outline.points[i].x * scale, origin.y - outline.points[i].y * scale}, outline.tags[i] & 3);
    if (i == outline.contours[contour]) {
      End();
      ++contour;
    }
  }
  return face->glyph->metrics.horiAdvance * scale;
}

void Pen::Smooth(const std::vector<float>& numbers, bool closed) {
  End();
  const int count = int(numbers.size() / 2);
  const auto at = [&](int i) {
    // A closed shape goes round to its other end; an open line repeats its first and last point.
    // At least one point is needed.
    i = closed ? (i + count) % count : std::clamp(i, 0, count - 1);
    return vec2(numbers[i * 2], numbers[i * 2 + 1]);
  };
  Add(at(0));
  for (int i = 0; i < (closed ? count : count - 1); ++i) {
    // The direction in a point follows from its two neighbours, which lets the curve pass through
    // it without a kink. Neighbours at (20, 50) and (80, 50) put the control point 10 to the
    // right.
    Add(at(i) + (at(i + 1) - at(i - 1)) / 6.f, FT_CURVE_TAG_CUBIC);
    Add(at(i + 1) - (at(i + 2) - at(i)) / 6.f, FT_CURVE_TAG_CUBIC);
    Add(at(i + 1));
  }
  End();
}

void Pen::Limb(const std::vector<float>& numbers) {
  End();
  const int last = int(numbers.size() / 3) - 1, steps = 6;
  const auto at = [&](int i) {
    i = std::clamp(i, 0, last) * 3;
    return vec3(numbers[i], numbers[i + 1], numbers[i + 2]);
  };
  std::vector<vec3> spine;
  // Six steps between two given points, and the last point itself: 3 triples make 13.
  for (int i = 0; i < last * steps + 1; ++i) {
    const int k = i / steps;
    const float t = float(i % steps) / steps;
    const vec3 a = at(k), b = at(k + 1), from = (b - at(k - 1)) / 2.f, to = (at(k + 2) - a) / 2.f;
    // A cubic that starts in a and ends in b with the slopes `from` and `to`. It works on the
    // radius as well, so the width changes as softly as the course.
    spine.push_back(a + t * (from + t * (3.f * (b - a) - 2.f * from - to + t * (2.f * (a - b) + from + to))));
  }
  const int end = int(spine.size()) - 1;
  const auto side = [&](int i, float angle) {
    const vec3 d = spine[std::min(i + 1, end)] - spine[std::max(i - 1, 0)];
    const float turn = std::atan2(d.y, d.x) + angle;
    Add(vec2(spine[i]) + spine[i].z * vec2(std::cos(turn), std::sin(turn)));
  };
  constexpr float quarter = 1.5707963f;
  // Along one side, round the end, back along the other side and round the start: one contour with
  // seven extra points for each cap.
  for (int i = 0; i <= end; ++i) side(i, -quarter);
  for (int i = 1; i < 8; ++i) side(end, quarter * (i / 4.f - 1));
  for (int i = end; i >= 0; --i) side(i, quarter);
  for (int i = 1; i < 8; ++i) side(0, quarter * (i / 4.f + 1));
  End();
}

void Pen::Mirror() {
  const std::size_t count = mPoints.size(), contours = mEnds.size();
  for (std::size_t c = 0; c < contours; ++c) {
    const int from = c ? mEnds[c - 1] + 1 : 0;
    // With the reverse order, overlapping halves add up in the fill and don't cancel each other.
    for (int i = mEnds[c]; i >= from; --i) Add({100 - mPoints[i].x, mPoints[i].y}, mTags[i]);   // turns the same way
    // The copy of a contour has as many points as the contour, so its end lies just `count`
    // further on.
    mEnds.push_back(short(count + mEnds[c]));
  }
}

// The outline as a stroke of some width; the caller frees it.
static FT_Outline Stroked(FT_Library library, FT_Outline& outline, float width, bool closed) {
  FT_Stroker stroker;
  FT_Stroker_New(library, &stroker);
  // FreeType takes the radius of the stroke, hence half the width.
  FT_Stroker_Set(stroker, FT_Fixed(width / 2), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Stroker_ParseOutline(stroker, &outline, !closed);
  FT_UInt points, contours;
  FT_Stroker_GetCounts(stroker, &points, &contours);
  FT_Outline drawn;
  FT_Outline_New(library, points, int(contours), &drawn);
  // FT_Stroker_Export appends after the points that the outline counts, so the counts start from
  // zero.
  drawn.n_points = drawn.n_contours = 0;
  FT_Stroker_Export(stroker, &drawn);
  FT_Stroker_Done(stroker);
  return drawn;
}

Stain Pen::Rasterise(float line) const {
  // From units of the path to FreeType's 64ths of a pixel.
  const float scale = mSize.y * 64 * PEN_UNIT;
  const float c = std::cos(mAngle), s = std::sin(mAngle);
  std::vector<FT_Vector> points;
  for (const vec2 p : mPoints) {
    // The turn of T comes first, then the place.
    const vec2 d = p - mPivot, placed = mPlace * vec3(mPivot + vec2(d.x * c - d.y * s, d.x * s + d.y * c), 1);
    // FreeType's y goes up. 50 lands in the middle, as half of the size times 64 is the size times
    // 32.
    points.push_back({FT_Pos((placed.x - 50) * scale + mSize.x * 32), FT_Pos((50 - placed.y) * scale + mSize.y * 32)});
  }
  std::vector<char> tags = mTags;
  std::vector<short> ends = mEnds;
  FT_Outline outline{short(ends.size()), short(points.size()), points.data(), tags.data(), ends.data(), 0};
  const FT_Library library = FontFace()->glyph->library;
  // The root of the determinant is the mean stretch, and abs allows for flipped places.
  const float width = line * scale * std::sqrt(std::abs(glm::determinant(mPlace)));
  FT_Outline drawn = line > 0 ? Stroked(library, outline, width, mClosed) : outline;
  FT_BBox box;
  FT_Outline_Get_BBox(&drawn, &box);
  Stain stain;
  stain.outline = {box.xMin / 64.f, mSize.y - box.yMax / 64.f, (box.xMax - box.xMin) / 64.f,
                   (box.yMax - box.yMin) / 64.f};
  // Rounded outwards to whole pixels and held within the picture: from 130 to 200 in 64ths gives
  // the pixels 2 and 3.
  stain.corner = glm::clamp(ivec2(box.xMin >> 6, mSize.y - ((box.yMax + 63) >> 6)), ivec2(0), mSize);
  stain.size = glm::clamp(ivec2((box.xMax + 63) >> 6, mSize.y - (box.yMin >> 6)), stain.corner, mSize) - stain.corner;
  std::vector<unsigned char> bytes(std::size_t(stain.size.x) * stain.size.y);
  if (!bytes.empty()) {
    // Moves the lower left corner of the stain to the origin, where the bitmap begins.
    FT_Outline_Translate(&drawn, -stain.corner.x * 64, (stain.corner.y + stain.size.y - mSize.y) * 64);
    FT_Bitmap bitmap{};
    bitmap.rows = stain.size.y;
    bitmap.pitch = bitmap.width = stain.size.x;
    bitmap.buffer = bytes.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline_Get_Bitmap(library, &drawn, &bitmap);
  }
  // Only a stroke has memory of its own; a filled outline points into the vectors above.
  if (line > 0) FT_Outline_Done(library, &drawn);
  stain.cover.resize(bytes.size());
  std::transform(bytes.begin(), bytes.end(), stain.cover.begin(), [](unsigned char b) { return b / 255.f; });
  return stain;
}

}
