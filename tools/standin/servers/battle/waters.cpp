// Reads islands off the templates of the client's scenes.
#include "tools/standin/servers/battle/waters.h"

#include <cmath>
#include <cstdio>
#include <cstring>

#include "data/tables/queries.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "tables/StdMapIcon.h"

namespace standin {
constexpr float kMetresPerUnit = 10, kShoreRoom = 15;   // units that ships keep from the shore

// `name` includes its equals sign, and reading stops at the first character that can't belong to a
// number. `usual` serves only if the name is absent.
static float NumberAfter(const std::string& line, const char* name, float usual) {
  const std::size_t at = line.find(name);
  return at == line.npos ? usual : float(std::atof(line.c_str() + at + std::strlen(name)));
}
// Turns metres into units: 250,-400 becomes 25,-40. A missing name gives 0,0.
static glm::vec2 PairAfter(const std::string& line, const char* name) {
  glm::vec2 pair{0};
  if (const std::size_t at = line.find(name); at != line.npos)
    std::sscanf(line.c_str() + at + std::strlen(name), "%f,%f", &pair.x, &pair.y);
  return pair / kMetresPerUnit;
}

// A flat rectangle for the path finder, its corners in order round the edge. Land lies at height
// 5, above the water at 0.
static GroundPiece Piece(glm::vec2 middle, glm::vec2 half, int area) {
  GroundPiece piece{.height = 10, .area = area};
  const glm::vec2 corners[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};
  const float top = area == GroundPiece::kObstacle ? 5 : 0;
  for (int i = 0; i < 4; ++i) {
    const glm::vec2 corner = middle + half * corners[i];
    piece.corners[i] = {corner.x, top, corner.y};
  }
  return piece;
}

// Cuts out the text between this scene's heading and the next "@", then reads it line by line. If
// the file or the scene is absent, the sea keeps its usual size and has no islands.
Waters::Waters(const std::string& scene) {
  const auto scenes = ReadFile(AssetFile("templates/battle/seas.ui"));
  const List<std::string> parts = Split(scenes.value_or(""), "@ Scene/" + scene + "\n");
  if (parts.size() > 1)
    for (const std::string& line : Split(Split(parts[1], "\n@")[0], "\n")) {
      if (line.find("MapSetter(") != line.npos) mSize = NumberAfter(line, "size=", mSize);
      // PairAfter has divided by ten, but an island is shaped in metres, so its size is multiplied
      // back.
      if (line.find("Island(") != line.npos)
        AddIsland(PairAfter(line, "place="),
                  {NumberAfter(line, "seed=", 0), PairAfter(line, " size=") * kMetresPerUnit});
    }
  // Must follow the reading, as it needs the final size and all the land.
  List<GroundPiece> pieces{Piece({0, 0}, glm::vec2(mSize), 0)};
  for (const Land& land : mLand) pieces.push_back(Piece(land.middle, land.half, GroundPiece::kObstacle));
  mPaths = PathFinder(pieces, kShoreRoom);
}

void Waters::AddIsland(glm::vec2 middle, const land::Island& island) {
  for (const land::ShoreBox& box : land::ShoreOf(island))
    mLand.push_back({middle + box.middle / kMetresPerUnit, box.half / kMetresPerUnit});
}

// With a size of 400 and a room of 15, places up to 385 are free. Room is kept from each box along
// both axes, so its corners are square, not rounded.
bool Waters::IsFree(glm::vec2 place, float room) const {
  if (std::max(std::abs(place.x), std::abs(place.y)) > mSize - room) return false;
  return std::none_of(mLand.begin(), mLand.end(), [&](const Land& land) {
    const glm::vec2 off = glm::abs(place - land.middle) - land.half;
    return off.x < room && off.y < room;
  });
}

// Narrows the line, from 0 to 1, to the part within each box. From x = -20 to 20 past a half of
// 10, that is 0.25 to 0.75. Merely touching a corner leaves no length and hides nothing.
bool Waters::IsHidden(glm::vec2 from, glm::vec2 to) const {
  return std::any_of(mLand.begin(), mLand.end(), [&](const Land& land) {
    float first = 0, last = 1;   // which part of the line is within the box
    for (int axis = 0; axis < 2; ++axis) {
      const float start = from[axis] - land.middle[axis], way = to[axis] - from[axis];
      // Along this axis the line hardly moves, and dividing would fail. It either misses the box
      // altogether or isn't limited by this axis.
      if (std::abs(way) < 1e-4f) {
        if (std::abs(start) > land.half[axis]) return false;
        continue;
      }
      const float one = (-land.half[axis] - start) / way, other = (land.half[axis] - start) / way;
      first = std::max(first, std::min(one, other));
      last = std::min(last, std::max(one, other));
    }
    return first < last;
  });
}

List<glm::vec2> Waters::WayTo(glm::vec2 from, glm::vec2 to) const {
  List<glm::vec2> way;
  for (const glm::vec3 corner : mPaths.FindPath({from.x, 0, from.y}, {to.x, 0, to.y}).corners)
    way.push_back({corner.x, corner.z});
  if (!way.empty()) way.erase(way.begin());   // where she is
  return way;
}

glm::vec2 Waters::NearestFree(glm::vec2 place, float room) const {
  // Searches in rings 10 units apart, at twelve headings each, beginning with the place itself. If
  // none is free, the place comes back unchanged, so callers can't take it for free water.
  for (float off = 0; off < mSize; off += 10)
    for (float heading = 0; heading < 360; heading += 30)
      if (const glm::vec2 near = place + Ahead2(heading) * off; IsFree(near, room)) return near;
  return place;
}

float Waters::OpenHeading(glm::vec2 place, float wanted) const {
  constexpr float kMile = 160;
  // Turns 10 degrees further each time, trying the lower heading first. Adding 360 keeps it
  // positive: 10 to the left of 0 is 350. If no heading is open, the wanted one is returned.
  for (float off = 0; off <= 180; off += 10)
    for (const float side : {-1.f, 1.f}) {
      const float heading = std::fmod(wanted + side * off + 360, 360.f);
      const glm::vec2 far = place + Ahead2(heading) * kMile;
      if (std::max(std::abs(far.x), std::abs(far.y)) < mSize && !IsHidden(place, far)) return heading;
    }
  return wanted;
}

int MapOf(const std::string& scene) {
  const auto map = FirstRow<StdMapIcon>([&](const StdMapIcon& row) { return row.Mapicon == scene; });
  if (!map) throw GameError(Format("no map of {0}", scene));
  return map->Id;
}
}
