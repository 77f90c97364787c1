/*
 * Paints drawings that are written as lines of text. Add reads the first word of a layer and
 * either hands the rest to a helper or gives the layer to the painter as a paint with a path. The
 * helpers come back to Draw and Add with a place of their own, so drawings nest, sharing one
 * painter, its tones, the numbered paints and the mark. Finish comes last, since it pastes a mark
 * that no layer has taken.
 */
#include "engine/view/brushes/drawing.h"

#include <algorithm>
#include <random>
#include <sstream>
#include <utility>

#include "engine/view/icons.h"

namespace view {

static std::vector<const Kit*>& Kits() {
  // Kits register while global objects are constructed, in no fixed order between source files, so
  // the list is made on the first call.
  static std::vector<const Kit*> kits;
  return kits;
}
// The list keeps a bare pointer to the kit, which must therefore outlive all lookups.
Drawings::Drawings(Kit drawings) : Kit(std::move(drawings)) { Kits().push_back(this); }

const Drawing* FindDrawing(std::string_view name) {
  for (const Kit* kit : Kits())
    if (const auto found = kit->find(name); found != kit->end()) return &found->second;
  return nullptr;
}

void Artist::Draw(const Drawing& drawing, const glm::mat3& place) {
  const Tones before = mPainter.Own();
  Tones own = before;
  // merge skips names that are already there, so tones set from outside win over the drawing's
  // own.
  own.merge(Tones(drawing.own));   // a whole decides for its parts
  mPainter.Mix(std::move(own));
  for (const char* layer : drawing.layers)
    if (!Add(layer, place)) break;
  mPainter.Mix(before);
}

bool Artist::Add(const std::string& layer, const glm::mat3& place) {
  std::istringstream text(layer);
  std::string word, name;
  vec3 spot;
  text >> word;
  // Set anew for each layer, because a nested drawing leaves its own place in the painter.
  mPainter.Place(place);
  if (word == "colour") {
    Tones own = mPainter.Own();
    text >> name;
    // insert does nothing if "own" already has a tone, which is how an outer choice survives this
    // layer.
    own.insert({"own", ToneNamed(name)});
    mPainter.Mix(std::move(own));
  } else if (word == "mark") {
    text >> spot.x >> spot.y >> spot.z;
    if (mMark.empty()) return true;
    // The exchange empties mMark first, so neither a second mark layer nor Finish pastes it again.
    Paste(std::exchange(mMark, {}), spot, place);
    return false;
  } else if (word == "ground") {
    text >> spot.x >> spot.y >> spot.z;
    mPainter.Ground(spot, spot.z);
  } else if (word == "use") {
    float turn = 0;
    text >> name >> spot.x >> spot.y >> spot.z >> turn;
    Use(name, spot, turn, place);
  } else if (word == "row" || word == "round") {
    Repeat(text, word == "round", place);
  } else if (word == "scatter") {
    Scatter(text, place);
  } else if (word == "charge") {
    float turn = 0;
    text >> name >> spot.x >> spot.y >> spot.z >> turn;
    // A size of -40 gives the stretch (-0.4, 0.4): flipped left to right, but still upright.
    const vec2 size = vec2(spot.z, std::abs(spot.z)) / 100.f;
    Charge(text, name, place * Placed(vec2(spot) - vec2(50), size, turn, spot));
  } else if (word == "charges") {
    Charges(text, place);
  } else {
    mPainter.Add(Painted(layer));
  }
  return true;
}

void Artist::Use(const std::string& name, vec3 spot, float turn, const glm::mat3& place) {
  if (const Drawing* drawing = FindDrawing(name))
    Draw(*drawing, place * Placed(vec2(spot) - vec2(50), vec2(spot.z / 100), turn, spot));
  else
    Paste(name, spot, place);
}

void Artist::Repeat(std::istream& text, bool isRound, glm::mat3 place) {
  int count;
  vec2 step{0};
  text >> count;
  if (!isRound) text >> step.x >> step.y;
  std::string layer;
  std::getline(text >> std::ws, layer);
  for (int i = 0; i < count; ++i) {
    Add(layer, place);
    // The steps add up: a round of 8 turns by 45 degrees more each time. `place` is a copy, so the
    // caller's stays as it was.
    place = place * Placed(step, vec2(1), isRound ? 360.f / count : 0);
  }
}

std::string Artist::Painted(std::string layer) const {
  // A character below '1' wraps to a huge number and fails the test. With the paints gold and red,
  // "|2/3 M ..." becomes "|red/3 M ...".
  const std::size_t at = layer.find_first_not_of("|=+-"), number = std::size_t(layer[at] - '1');
  return number < mPaints.size() ? layer.replace(at, 1, mPaints[number]) : layer;
}

void Artist::Charge(std::istream& text, const std::string& name, const glm::mat3& place) {
  std::vector<std::string> paints;
  // Resolved before the swap, so that a charge within a charge can pass on the numbers of the
  // outer one.
  for (std::string paint; text >> paint;) paints.push_back(Painted(paint));
  std::swap(paints, mPaints);
  Draw(gCharges->at(name), place);
  std::swap(paints, mPaints);
}

void Artist::Charges(std::istream& text, const glm::mat3& place) {
  int count;
  float radius, from, step, size;
  std::string name, paints;
  text >> count >> radius >> from >> step >> name >> size;
  std::getline(text, paints);
  for (int i = 0; i < count; ++i) {
    // Charge reads its stream to the end, so each round needs a fresh one.
    std::istringstream own(paints);
    Charge(own, name, place * Placed({0, -radius}, vec2(size / 100), from + i * step));
  }
}

// Always the same places.
void Artist::Scatter(std::istream& text, const glm::mat3& place) {
  int count;
  Rect box;
  float small, large;
  std::string name;
  text >> name >> count >> box.x >> box.y >> box.w >> box.h >> small >> large;
  // The seed comes from the layer alone, and the standard fixes what minstd_rand yields.
  std::minstd_rand random(unsigned(count * 31 + name.size()));
  const auto part = [&] { return float(random() % 1000) / 1000; };
  std::vector<vec3> spots;
  // Each thing gets its own column: 4 in a box 80 wide stand in strips of 20, which keeps them
  // from crowding at one side.
  for (int i = 0; i < count; ++i) {
    const float x = box.x + (i + part()) / count * box.w, y = part();
    spots.push_back({x, box.y + y * box.h, small + (large - small) * y});
  }
  // Painted from the top down, so that lower ones cover those behind them.
  std::sort(spots.begin(), spots.end(), [](vec3 a, vec3 b) { return a.y < b.y; });
  for (const vec3 spot : spots) Use(name, spot, 0, place);
}

void Artist::Paste(std::string_view icon, vec3 spot, const glm::mat3& place) {
  // The icon is drawn at its final size in pixels, not scaled afterwards. Of `place` it takes the
  // position and the stretch, not the turn.
  const float edge = float(mPainter.Size().y) * spot.z / 100 * glm::length(place[0]);
  mPainter.Paste(DrawIcon(icon, std::max(1, int(edge))), vec2(place * vec3(vec2(spot), 1)));
}

Image Artist::Finish(SoftPainter::Edge edge) {
  if (!mMark.empty()) Paste(std::exchange(mMark, {}), {74, 74, 52}, glm::mat3(1));
  return mPainter.Finish(edge);
}

}
