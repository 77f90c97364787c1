/*
 * Reads paths of one-letter commands and numbers, on a board 100 units wide with y running down,
 * and has FreeType paint them into a mask. Cover clears the last path and feeds the commands to
 * Step, which appends points, tags and contour ends to three shared lists; Rasterise then turns,
 * scales and paints these. A contour stays open until End notes its last point. The angle and
 * pivot outlive a path.
 */
#include "engine/view/icon_pen.h"

#include <ft2build.h>

#include <algorithm>
#include <cmath>
#include <istream>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include "engine/view/font.h"

namespace view {

// Counts whole turns clockwise from straight up: 0 gives (0, -1), 0.25 gives (1, 0).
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

// Reads a number that may be left out: in O 50 50 20 M the read fails on the M, so the stream is
// cleared and set back, and Cover finds the M as the next command.
static float NumberOr(std::istream& path, float otherwise) {
  const auto mark = path.tellg();
  float number;
  if (path >> number) return number;
  path.clear();
  path.seekg(mark);
  return otherwise;
}

std::vector<float> IconPen::Cover(std::istream& path, float line) {
  mPoints.clear(), mTags.clear(), mEnds.clear();
  bool closed = false;
  // A T after a closed shape leaves it closed, so O 50 50 20 T 45 is still stroked without ends.
  for (std::string command; path >> command;) closed = Step(command[0], path) || (closed && command[0] == 'T');
  End();
  return Rasterise(line, closed);
}

bool IconPen::Step(char command, std::istream& path) {
  const vec2 at = mPoints.empty() ? vec2(0) : mPoints.back();
  switch (command) {
    case 'M': End(), Add(Point(path)); return false;
    case 'L': Add(Point(path)); return false;
    case 'H': Add({Number(path), at.y}); return false;
    case 'V': Add({at.x, Number(path)}); return false;
    case 'C':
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
      std::string letter;
      path >> letter;
      Letter(letter);
      return true;
    }
    // Mirror goes by the list of ends, so an open contour has to be ended first.
    case 'X': End(), Mirror(); return true;
    case 'T':
      mAngle = Number(path) / 57.29578f;
      mPivot.x = NumberOr(path, 50);
      mPivot.y = NumberOr(path, 50);
      return false;
  }
  return false;
}

void IconPen::Add(vec2 p, char tag) {
  mPoints.push_back(p);
  mTags.push_back(tag);
}

void IconPen::End() {
  // A second call does nothing: after four points the first notes 3, and then 3 + 1 equals the
  // count.
  if (!mPoints.empty() && (mEnds.empty() || mEnds.back() + 1 != int(mPoints.size())))
    mEnds.push_back(short(mPoints.size() - 1));
}

void IconPen::Corner(vec2 from, vec2 corner, vec2 to) {
  Add(from);
  Add(glm::mix(from, corner, 0.5523f), FT_CURVE_TAG_CUBIC);
  Add(glm::mix(to, corner, 0.5523f), FT_CURVE_TAG_CUBIC);
  Add(to);
}

// Goes clockwise on the board from the left edge. With r at half the size the straight sides
// shrink to nothing, which is how O gets its ellipse.
void IconPen::Rounded(vec2 low, vec2 high, vec2 r) {
  End();
  Corner({low.x, low.y + r.y}, low, {low.x + r.x, low.y});
  Corner({high.x - r.x, low.y}, {high.x, low.y}, {high.x, low.y + r.y});
  Corner({high.x, high.y - r.y}, high, {high.x - r.x, high.y});
  Corner({low.x + r.x, high.y}, {low.x, high.y}, {low.x, high.y - r.y});
  End();
}

void IconPen::Star(vec2 centre, int points, float outer, float inner) {
  for (int i = 0; i < points * 2; ++i) Add(centre + Direction(float(i) / (points * 2)) * (i % 2 ? inner : outer));
  End();
}

void IconPen::Gear(vec2 centre, float radius, int teeth) {
  // Four points make a tooth, two out and two in. In quarters of a tooth they lie at -0.18, 1.18,
  // 2.18 and 2.82, so the tip is wider than the gap, 1.36 against 0.64.
  for (int i = 0; i < teeth * 4; ++i) {
    const bool top = i % 4 < 2;
    const float slope = (i % 2 ? 0.18f : -0.18f) * (top ? 1 : -1);
    Add(centre + Direction((i + slope) / (teeth * 4)) * (top ? radius : radius * 0.78f));
  }
  End();
}

void IconPen::Letter(const std::string& utf8) {
  std::size_t at = 0;
  const FT_Face face = FontFace();
  if (FT_Load_Char(face, NextLetter(utf8, at), FT_LOAD_NO_SCALE)) return;
  FT_Outline& outline = face->glyph->outline;
  // The outline comes in font units with y up. At 1000 units per em, a point 700 high lands at 84
  // - 700 * 0.092 = 19.6, with the baseline at 84.
  const float scale = 92.f / face->units_per_EM;
  FT_Outline_Embolden(&outline, face->units_per_EM / 36);
  End();
  for (int i = 0, contour = 0; i < outline.n_points; ++i) {
    Add({2 + outline.points[i].x * scale, 84 - outline.points[i].y * scale}, outline.tags[i] & 3);
    if (i == outline.contours[contour]) End(), ++contour;
  }
}

void IconPen::Mirror() {
  // Both counts are taken before Add makes the lists grow. The copies keep the order of the
  // contours, so one that ended at 3 among 4 points has its copy end at 7.
  const std::size_t count = mPoints.size(), contours = mEnds.size();
  for (std::size_t c = 0; c < contours; ++c) {
    const int from = c ? mEnds[c - 1] + 1 : 0;
    for (int i = mEnds[c]; i >= from; --i) Add({100 - mPoints[i].x, mPoints[i].y}, mTags[i]);   // turns the same way
    mEnds.push_back(short(count + mEnds[c]));
  }
}

// The outline as a stroke of some width; the caller frees it.
static FT_Outline Stroked(FT_Library library, FT_Outline& outline, float width, bool closed) {
  FT_Stroker stroker;
  FT_Stroker_New(library, &stroker);
  FT_Stroker_Set(stroker, FT_Fixed(width / 2), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  FT_Stroker_ParseOutline(stroker, &outline, !closed);
  FT_UInt points, contours;
  FT_Stroker_GetCounts(stroker, &points, &contours);
  FT_Outline drawn;
  FT_Outline_New(library, points, int(contours), &drawn);
  // FT_Outline_New sets these to the full counts, but the export appends after them, so they must
  // start at zero.
  drawn.n_points = drawn.n_contours = 0;
  FT_Stroker_Export(stroker, &drawn);
  FT_Stroker_Done(stroker);
  return drawn;
}

std::vector<float> IconPen::Rasterise(float line, bool closed) const {
  const float scale = mSize * 0.64f * 0.94f;   // a small margin for the rim
  const float c = std::cos(mAngle), s = std::sin(mAngle);
  std::vector<FT_Vector> points;
  for (const vec2 p : mPoints) {
    const vec2 d = p - mPivot, turned = mPivot + vec2(d.x * c - d.y * s, d.x * s + d.y * c);
    // FreeType counts in 64ths of a pixel with y up. At a size of 64, 100 units become about 60
    // pixels, around a centre at 32 * 64.
    points.push_back({FT_Pos((turned.x - 50) * scale + mSize * 32), FT_Pos((50 - turned.y) * scale + mSize * 32)});
  }
  std::vector<char> tags = mTags;
  std::vector<short> ends = mEnds;
  FT_Outline outline{short(ends.size()), short(points.size()), points.data(), tags.data(), ends.data(), 0};
  std::vector<unsigned char> bytes(std::size_t(mSize) * mSize);
  FT_Bitmap bitmap{};
  bitmap.rows = bitmap.width = mSize;
  bitmap.pitch = mSize;
  bitmap.buffer = bytes.data();
  bitmap.num_grays = 256;
  bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
  const FT_Library library = FontFace()->glyph->library;
  FT_Outline drawn = line > 0 ? Stroked(library, outline, line * scale, closed) : outline;
  FT_Outline_Get_Bitmap(library, &drawn, &bitmap);
  // Only the stroke holds memory of FreeType's; the filled outline points into the vectors above.
  if (line > 0) FT_Outline_Done(library, &drawn);
  std::vector<float> cover(bytes.size());
  std::transform(bytes.begin(), bytes.end(), cover.begin(), [](unsigned char b) { return b / 255.f; });
  return cover;
}

}
