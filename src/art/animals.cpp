/*
 * Turns a name into an animal built from lines of text, either as one still picture or as a moving
 * figure on a canvas. The name becomes a look, look and pose become an ordered list of parts, and
 * a puppet works out where a part's joint is at a given moment. The still picture paints the parts
 * in place in one go; the moving figure paints them separately, keeps those pictures and then only
 * moves them. Both ways must walk the parts in list order, because ears take their place from the
 * head before them. Ask HasAnimal first: an unknown name has no parts to paint.
 */
#include "art/animals.h"

#include <algorithm>
#include <cmath>
#include <glm/gtx/matrix_transform_2d.hpp>
#include <sstream>

#include "art/animal_kit.h"
#include "engine/view/brushes/soft_painter.h"
#include "engine/view/icons.h"

namespace view {

namespace {

// Which animal a name means, and what makes it differ from its kin.
struct Guise {
  // Points into the tables of animals and isn't owned. Null means the name is unknown, and Hair()
  // and PartsOf() follow it without asking.
  const Animal* animal = nullptr;
  const PetSkin* dress = nullptr;
  bool female = false, rare = false, head = false;

  // A dress with a fur colour of its own decides first. Otherwise coat 1 is for the rare kind and
  // 2 for females, with rare going before female. An animal with only two coats has no number 2,
  // so its female falls back to coat 0.
  Hide Hair() const {
    if (dress && dress->coat.fur) return dress->coat;
    const std::size_t coat = rare ? 1 : female ? 2 : 0;
    return animal->coats[coat < animal->coats.size() ? coat : 0];
  }
};

// Endings are cut from the back in a fixed order, so they must be written as "_female_rare_head".
// With "_rare_female" only the second ending would be cut, and "_rare" would stay in the name that
// is looked up.
Guise LookOf(std::string_view name) {
  Guise look;
  const auto cut = [&](std::string_view end) {
    const bool has = name.ends_with(end);
    if (has) name.remove_suffix(end.size());
    return has;
  };
  look.head = cut("_head");
  look.rare = cut("_rare");
  look.female = cut("_female");
  // A dress is found under its own name and tells which animal wears it, so the search below goes
  // on with the wearer's name.
  if (const auto dress = kDresses.find(name); dress != kDresses.end()) {
    look.dress = &dress->second;
    name = look.dress->wearer;
  }
  // Doesn't stop at the first hit: a name in both tables would mean the sea creature.
  for (const Animals* animals : {&kPets, &kSeaCreatures})
    if (const auto animal = animals->find(name); animal != animals->end()) look.animal = &animal->second;
  return look;
}

struct Part {   // what moves together
  std::string joint = "body";
  vec2 pivot{50};
  float rest = 0;   // degrees
  std::vector<std::string> layers;
};

// A line like "@ear 30 20 5" opens a new part with joint "ear", pivot 30, 20 and a rest of 5
// degrees. Lines without '@' become layers of the part opened last; those before the first '@'
// belong to the body part that the list starts with.
std::vector<Part> PartsOf(const Guise& look, Pose pose) {
  std::vector<Part> parts{{}};
  const auto add = [&](const std::vector<const char*>& lines) {
    for (const char* line : lines) {
      if (line[0] == '@') {
        std::istringstream text(line + 1);
        Part part;
        text >> part.joint >> part.pivot.x >> part.pivot.y >> part.rest;
        parts.push_back(std::move(part));
      } else if (std::string_view(line).starts_with("flower")) {
        // Only females wear flowers; for others the line is dropped.
        if (look.female) parts.back().layers.push_back(line);
      } else {
        parts.back().layers.push_back(line);
      }
    }
  };
  const auto& lines = look.animal->parts;
  const auto head =
      std::find_if(lines.begin(), lines.end(), [](std::string_view line) { return line.starts_with("@head"); });
  // Order here is order of painting: the dress's body lines go in before the head, so the head
  // covers a collar, and its head lines come after the head. Dress lines that open no part of
  // their own move with the part before them.
  add({lines.begin(), head});
  if (look.dress) add(look.dress->body);
  add({head, lines.end()});
  if (look.dress) add(look.dress->head);
  if (look.rare) add(kGlitter);
  if (pose == Pose::ASLEEP) add(kDream);
  const auto isOther = [](const Part& part) { return part.joint != "head" && part.joint != "ear"; };
  // A portrait keeps just head and ears, which also drops glitter and dream. Animals without a
  // "@head" line stay whole, or nothing would be left of them.
  if (look.head && head != lines.end()) std::erase_if(parts, isOther);
  return parts;
}

// Where the parts are at one moment. A joint is a chain of movements: the body's, the head's, its own. Ask in the order
// of the parts: ears follow the head that came last.
class Puppet {
 public:
  Puppet(Pose pose, float beat) : mPose(pose), mBeat(beat) {}
  // The last 6% of a beat: with a sitting beat of 2.4 seconds the eyes are shut for about 0.14
  // seconds.
  bool Blinks() const { return mPose == Pose::SITTING && mBeat > 0.94f; }

  // Gives the movements from the outermost to the innermost; the caller must apply them in this
  // order. A head or face is also remembered in mHead for the ears that follow.
  std::vector<Transform> Joint(const Part& part) {
    const bool happy = mPose == Pose::HAPPY, sleeps = mPose == Pose::ASLEEP;
    const vec2 pivot = part.pivot;
    const std::string& name = part.joint;
    // Parts left and right of the middle get opposite signs, so pairs swing as mirror images. The
    // delay grows with the pivot's x, which keeps parts from moving in step.
    const float side = pivot.x < 50 ? 1 : -1, breath = Wave(0), wave = Wave(pivot.x * 0.013f);
    const auto turn = [&](float degrees, vec2 scale = vec2(1), vec2 move = vec2(0)) {
      return Transform{
          .move = move, .scale = scale, .pivot = pivot, .turn = (part.rest + degrees) / 360, .moving = true};
    };
    // Sea, glitter and dream return before the body is added, so they don't breathe or hop with
    // it.
    if (name == "sea") return {turn(0, vec2(1), {breath, 0})};
    if (name == "glitter") return {turn(0, vec2(0.8f + 0.25f * wave))};
    if (name == "dream") return {turn(breath * 6, vec2(0.9f + 0.12f * breath), {0, -breath})};
    // The pivot is close to the lower edge: breathing stretches the animal upwards while its feet
    // stay put.
    Transform body{.pivot = {50, 94}, .moving = true};
    if (happy) {
      body.turn = breath * 0.004f;
      // The absolute value makes two hops of one beat and never lets the animal sink below its
      // place.
      body.move.y = -2 * std::abs(breath);
    } else
      body.scale = {1 - breath * 0.008f, (sleeps ? 0.95f : 1) + breath * (sleeps ? 0.02f : 0.012f)};
    if (name == "head" || name == "face")
      mHead = turn(sleeps ? 9 : wave * 1.6f, vec2(1), {0, sleeps ? 6 : -Wave(0.1f) * 0.5f});
    if (name == "head" || name == "face") return {body, mHead};
    if (name == "ear") return {body, mHead, turn(side * (sleeps ? -8 : happy ? 5 + wave * 4 : wave * 2))};
    if (name == "tail") return {body, turn(sleeps ? 0 : happy ? Wave(0, 2) * 14 : wave * 6)};
    if (name == "arm") return {body, turn(side * (happy ? 36 + wave * 9 : sleeps ? -4 : wave * 3))};
    if (name == "claw") return {body, turn(-side * (happy ? 3 + wave * 9 : wave * 4))};
    if (name == "wing") return {body, turn(side * (wave * (happy ? 18 : sleeps ? 3 : 8)))};
    if (name == "leg") return {body, turn(happy ? wave * 5 : 0)};
    if (name == "fin") return {body, turn(wave * 14)};
    if (name == "rudder") return {body, turn(wave * 4, {0.84f + 0.2f * Wave(0.25f), 1})};
    if (name == "arms") return {body, turn(wave * (sleeps ? 2 : 7), {1, 1 + 0.04f * wave})};
    return {body};
  }

 private:
  // A sine over the beat, late by a part of a beat. Speed must be a whole number, or the movement
  // would jump when the beat goes from 1 back to 0.
  float Wave(float late, float speed = 1) const { return std::sin((mBeat * speed - late) * 6.2831853f); }

  Pose mPose;
  float mBeat;
  Transform mHead;
};

std::string Line(const std::string& start, std::initializer_list<float> numbers) {
  std::ostringstream text;
  text << start;
  for (const float number : numbers) text << ' ' << number;
  return text.str();
}

// Closed eyes are one curve: bent upwards when happy, downwards when asleep. Open ones are painted
// from the back: black, iris, then two lights. Everything is measured in r, so eyes of any size
// look alike.
void AddEye(SoftPainter& painter, const std::string& iris, vec2 p, float r, Pose pose) {
  if (pose != Pose::SITTING) {
    const float high = pose == Pose::HAPPY ? -r : r * 0.7f, low = p.y + (pose == Pose::HAPPY ? r * 0.45f : 0);
    painter.Add(Line("black/" + std::to_string(r * 0.36f) + " M", {p.x - r, low}) +
                Line(" C", {p.x - r * 0.6f, low + high, p.x + r * 0.6f, low + high, p.x + r, low}));
    return;
  }
  painter.Add(Line("black O", {p.x, p.y, r * 0.88f, r}));
  painter.Add(Line("|" + iris + "~1 O", {p.x + r * 0.1f, p.y + r * 0.62f, r * 0.62f, r * 0.5f}));
  painter.Add(Line("white O", {p.x - r * 0.28f, p.y - r * 0.38f, r * 0.34f}));
  painter.Add(Line("white%80 O", {p.x + r * 0.38f, p.y + r * 0.4f, r * 0.16f}));
}

void AddMouth(SoftPainter& painter, vec2 p, float w, Pose pose) {
  if (pose == Pose::HAPPY) {
    painter.Add(Line("black B", {p.x - w, p.y, p.x, p.y + w * 0.25f, p.x + w, p.y, p.x + w * 0.6f, p.y + w * 1.2f, p.x,
                                 p.y + w * 1.5f, p.x - w * 0.6f, p.y + w * 1.2f}));
    painter.Add(Line("|red O", {p.x, p.y + w * 1.4f, w * 0.6f, w * 0.5f}));
  } else {
    painter.Add(Line("black/1.6 M", {p.x - w, p.y}) +
                Line(" C", {p.x - w, p.y + w * 0.8f, p.x, p.y + w * 0.8f, p.x, p.y}) +
                Line(" C", {p.x, p.y + w * 0.8f, p.x + w, p.y + w * 0.8f, p.x + w, p.y}));
  }
}

// The first word decides. Eye, mouth, ground and flower are followed by x, y and a size, the eye
// by its iris colour before that; any other line goes to the painter as it is.
void AddLayer(SoftPainter& painter, const std::string& layer, Pose pose) {
  std::istringstream text(layer);
  std::string word, iris;
  text >> word;
  if (word == "eye") text >> iris;
  vec3 p(0);
  if (word == "eye" || word == "mouth" || word == "ground" || word == "flower") text >> p.x >> p.y >> p.z;
  if (word == "eye")
    AddEye(painter, iris, p, p.z, pose);
  else if (word == "mouth")
    AddMouth(painter, p, p.z, pose);
  else if (word == "ground")
    painter.Ground(p, p.z);
  else if (word == "flower") {
    // Five petals, 1.2566 radians or 72 degrees apart, 4 units from the middle; the first is on
    // top.
    for (int i = 0; i < 5; ++i)
      painter.Add(Line("pink O", {p.x + 4 * std::sin(i * 1.2566f), p.y - 4 * std::cos(i * 1.2566f), 3.4f}));
    painter.Add(Line("gold O", {p.x, p.y, 2.6f}));
  } else {
    painter.Add(layer);
  }
}

// Layers name colours such as "fur" or "dark"; binding them to the coat here lets the same lines
// serve every coat.
SoftPainter PainterFor(const Guise& look, int edge) {
  const Hide coat = look.Hair();
  return SoftPainter(ivec2(edge), {{"fur", coat.fur}, {"light", coat.light}, {"dark", coat.dark}, {"skin", coat.skin}});
}

void PaintParts(SoftPainter& painter, const std::vector<Part>& parts, Pose pose, float beat, const glm::mat3& view) {
  Puppet puppet(pose, beat);
  for (const Part& part : parts) {
    glm::mat3 place = view;
    for (const Transform& t : puppet.Joint(part)) {
      // Read backwards: the part is scaled about its pivot, turned about it, then moved. Turns are
      // counted in full circles, hence the factor of two pi.
      place = glm::rotate(glm::translate(place, t.pivot + t.move), t.turn * 6.2831853f);
      place = glm::translate(glm::scale(place, t.scale), -t.pivot);
    }
    painter.Place(place);
    for (const std::string& layer : part.layers) AddLayer(painter, layer, puppet.Blinks() ? Pose::ASLEEP : pose);
  }
}

// Makes the parts fill the picture.
glm::mat3 Close(const Guise& look, const std::vector<Part>& parts) {
  constexpr int edge = 50;
  SoftPainter painter = PainterFor(look, edge);
  PaintParts(painter, parts, Pose::SITTING, 0, glm::mat3(1));
  const Rect used = painter.Used();
  // From pixels of the 50 pixel trial to units of the animal's square: a centre at x 20.3 is 4.7
  // left of the middle, 4.7 / 0.94 * 2 = 10 units, so it lies at 40.
  const vec2 centre = (used.Centre() - vec2(edge / 2)) / 0.94f * 2.f + vec2(50);
  // Parts that are 25 pixels wide and 20 high are enlarged twice. The 1 avoids dividing by zero
  // when nothing was painted.
  const float scale = edge / std::max({used.w, used.h, 1.f});
  return glm::translate(glm::scale(glm::translate(glm::mat3(1), vec2(50)), vec2(scale)), -centre);
}

struct Piece {   // a part that is drawn by itself, so that it can move smoothly
  Part part;
  Rect box;   // of the animal's square, 0 to 1
  // Zero means there is nothing to draw. Without eyes, blink is the same picture as picture.
  PictureId rim = 0, picture = 0, blink = 0;
};

SoftPainter Painted(const Guise& look, const Part& part, int edge, Pose face) {
  SoftPainter painter = PainterFor(look, edge);
  for (const std::string& layer : part.layers) AddLayer(painter, layer, face);
  return painter;
}

// In whole pixels of a picture that wide; measured on a small one.
Rect BoxOf(const Guise& look, const Part& part, int edge, Pose pose) {
  constexpr int kSmall = 50;
  const Rect used = Painted(look, part, kSmall, pose).Used();
  if (used.w <= 0) return {};
  const float scale = float(edge) / kSmall;
  // Rounded outwards so that no edge is cut off: at edge 120 the scale is 2.4, and a part from 7
  // to 17 gets the pixels from 16 to 41.
  const vec2 low = glm::floor(vec2(used.x, used.y) * scale);
  const vec2 high = glm::min(glm::ceil(vec2(used.x + used.w, used.y + used.h) * scale), float(edge));
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

List<Piece> PiecesOf(const std::string& name, int edge, Pose pose, const std::string& key) {
  const Guise look = LookOf(name);
  List<Piece> pieces;
  for (const Part& part : PartsOf(look, pose)) {
    const Rect box = BoxOf(look, part, edge, pose);
    const std::string own = key + ' ' + std::to_string(pieces.size());
    // Goes in even when its box is empty, because the puppet must meet the same heads in the same
    // order.
    pieces.push_back({part, {box.x / edge, box.y / edge, box.w / edge, box.h / edge}});
    if (box.w <= 0) continue;   // it only tells where the head is
    const auto picture = [&](const char* kind, Pose face, SoftPainter::Edge rim) {
      // Captures by copy, so the painting doesn't lean on variables of this loop.
      return DrawnPicture(own + kind, {box.w, box.h}, [=] { return Painted(look, part, edge, face).Finish(rim, box); });
    };
    Piece& piece = pieces.back();
    piece.rim = picture(" rim", pose, SoftPainter::Edge::RIM_ALONE);
    piece.picture = piece.blink = picture("", pose, SoftPainter::Edge::SHADOW);
    const auto isEye = [](const std::string& layer) { return layer.starts_with("eye"); };
    if (pose == Pose::SITTING && std::any_of(part.layers.begin(), part.layers.end(), isEye))
      piece.blink = picture(" blink", Pose::ASLEEP, SoftPainter::Edge::SHADOW);
  }
  return pieces;
}

}

bool HasAnimal(std::string_view name) { return LookOf(name).animal; }

Image DrawAnimal(std::string_view name, int edge, Pose pose, float beat) {
  const Guise look = LookOf(name);
  const std::vector<Part> parts = PartsOf(look, pose);
  SoftPainter painter = PainterFor(look, edge);
  PaintParts(painter, parts, pose, beat, look.head ? Close(look, parts) : glm::mat3(1));
  return painter.Finish();
}

void DrawAnimal(Canvas& canvas, const Rect& rect, const std::string& name, double seconds, Pose pose, bool flipped) {
  Puppet puppet(pose, float(std::fmod(seconds / (pose == Pose::HAPPY ? 0.9 : 2.4), 1)));
  const int edge = std::clamp(int(std::round(rect.w * canvas.PixelsPerUnit())), 16, 800);
  // Holds what changes the pixels: name, size and pose. Beat and flipping are left out, as they
  // only move or mirror finished pictures. Entries stay in the map for as long as the program
  // runs.
  const std::string key = "animal " + name + ' ' + std::to_string(edge) + ' ' + std::to_string(int(pose));
  static std::map<std::string, List<Piece>> known;
  if (!known.contains(key)) known[key] = PiecesOf(name, edge, pose, key);
  const float unit = rect.w * PEN_UNIT, side = flipped ? -1 : 1;
  // First the rims of all parts, then their pictures, so that no part's rim crosses a neighbour.
  for (const bool rim : {true, false})
    for (const Piece& piece : known[key]) {
      // Must come before the test for a picture: a head without one still sets the place of its
      // ears.
      const std::vector<Transform> joint = puppet.Joint(piece.part);
      if (!piece.picture) continue;
      for (Transform t : joint) {
        // Mirroring changes the sign of the pivot's distance from the middle, of the sideways move
        // and of the turn.
        t.pivot = rect.Centre() + (t.pivot - vec2(50)) * vec2(side, 1) * unit;
        t.move *= vec2(side, 1) * unit;
        t.turn *= side;
        canvas.Push(t);
      }
      const Rect& box = piece.box;
      // A box from 0.1 to 0.4 begins at 1 - 0.1 - 0.3 = 0.6 when flipped. Its picture is then read
      // from 1 with a width of -1.
      const float left = flipped ? 1 - box.x - box.w : box.x;
      canvas.Draw({.rect = {rect.x + left * rect.w, rect.y + box.y * rect.w, box.w * rect.w, box.h * rect.w},
                   .picture = rim               ? piece.rim
                              : puppet.Blinks() ? piece.blink
                                                : piece.picture,
                   .part = {flipped ? 1.f : 0.f, 0, side, 1}});
      for (std::size_t i = 0; i < joint.size(); ++i) canvas.Pop();
    }
}

// Uses the largest square in the middle of the rectangle; any act but "happy" shows the animal
// sitting.
static void LiveAnimal(Canvas& canvas, const Rect& rect, const std::string& name, const Motion& motion) {
  DrawAnimal(canvas, Rect::Around(rect.Centre(), std::min(rect.w, rect.h)), name, motion.seconds,
             motion.act == "happy" ? Pose::HAPPY : Pose::SITTING);
}
static const IconKind kAnimals{HasAnimal, [](std::string_view name, int edge) { return DrawAnimal(name, edge); },
                               LiveAnimal};

}
