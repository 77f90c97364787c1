/*
 * Turns drawings, which are lists of text layers, into images. Draw hands its layers one by one to
 * Add, which carries out a command or passes paint and path on to the painter; "use" calls Draw
 * again with a place within the current one. A mark is pasted at most once, at the first "mark"
 * layer reached, or else by Finish.
 */
#include "engine/view/art/drawing.h"

#include <glm/gtx/matrix_transform_2d.hpp>
#include <sstream>

#include "engine/view/icons.h"

namespace view {

const Drawing* FindDrawing(std::string_view name) {
  for (const Kit* kit : {&kIcons, &kItems, &kCards})
    if (const auto found = kit->find(name); found != kit->end()) return &found->second;
  return nullptr;
}

void Artist::Draw(const Drawing& drawing, const glm::mat3& place) {
  // Tones that a drawing sets hold for it and those within it, and are put back for whatever comes
  // after.
  const Tones before = mPainter.Own();
  for (const char* layer : drawing.layers) {
    // Set anew for each layer, because a "use" before it leaves the painter at the inner drawing's
    // place.
    mPainter.Place(place);
    if (!Add(layer, place)) break;
  }
  mPainter.Mix(before);
}

bool Artist::Add(const std::string& layer, const glm::mat3& place) {
  std::istringstream text(layer);
  std::string word, name;
  vec3 spot;
  text >> word;
  if (word == "colour") {
    Tones own = mPainter.Own();
    text >> name;
    // An insert doesn't replace, so an "own" given from outside wins over the drawing's.
    own.insert({"own", *FindTone(name)});
    mPainter.Mix(std::move(own));
  } else if (word == "mark") {
    text >> spot.x >> spot.y >> spot.z;
    if (mMark.empty()) return true;
    PasteMark(spot, place);
    // Ends only the drawing that holds the mark; one around it goes on.
    return false;
  } else if (word == "ground") {
    text >> spot.x >> spot.y >> spot.z;
    mPainter.Ground(spot, spot.z);
  } else if (word == "use") {
    float turn = 0;
    text >> name >> spot.x >> spot.y >> spot.z >> turn;
    Draw(*FindDrawing(name), place * Placed(vec2(spot) - vec2(50), vec2(spot.z / 100), turn, spot));
  } else {
    mPainter.Add(layer);
  }
  return true;
}

void Artist::PasteMark(vec3 spot, const glm::mat3& place) {
  // A size of 52 in a picture 200 high, unscaled, makes an icon of 104 pixels.
  const float edge = float(mPainter.Size().y) * spot.z / 100 * glm::length(place[0]);
  mPainter.Paste(DrawIcon(std::exchange(mMark, {}), std::max(1, int(edge))), vec2(place * vec3(vec2(spot), 1)));
}

Image Artist::Finish() {
  if (!mMark.empty()) PasteMark({74, 74, 52}, glm::mat3(1));
  return mPainter.Finish();
}

}
