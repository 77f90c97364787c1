// Paints the layers of a poster over its scene.
#pragma once
#include <iosfwd>
#include <string>
#include <vector>

#include "engine/view/brushes/pen.h"
#include "engine/view/image.h"

namespace view {

Image DrawThing(const std::string& name, int edge, float turn = 0);   // an animal, a drawing or another icon

class PosterPainter {
 public:
  // `scene`: transparent where the sky shows, nearly solid at sea. `focus`: where the hero stands; `room`: kept calm;
  // both in pixels. `horizon`: the row below which lights in the sky are mirrored.
  PosterPainter(const Image& scene, vec2 focus, Rect room, float horizon);
  void Add(const std::string& line);   // see poster_kit.cpp
  void Mirror();                       // once all lights in the sky are there
  void Blur(float reach);              // out of focus, in hundredths
  void Calm(float part);               // darkens the room for texts
  Image Finish() const;

 private:
  void RimLight();
  float Dice();   // 0 to 1
  vec2 Anywhere();
  void Blend(ivec2 p, vec3 colour, float cover);
  void Light(ivec2 p, vec3 light);
  void Spark(vec2 at, float radius, vec3 light);
  void Stamp(const Image& art, vec2 centre, float strength);
  void Path(std::istream& text, bool light);
  float Length(std::istream& text) const;   // in pixels

  // What lines begin with.
  void Behind(std::istream&) { mBehind = true; }
  void Before(std::istream&) { mBehind = false; }
  void At(std::istream& text);
  void Hero(std::istream& text);
  void In(std::istream& text);
  void Thing(std::istream& text);
  void Glow(std::istream& text) { Path(text, true); }
  void Paint(std::istream& text) { Path(text, false); }
  void Burst(std::istream& text);
  void Rays(std::istream& text);
  void Veil(std::istream& text);
  void Bolt(std::istream& text);
  void Ground(std::istream& text);
  void Frame(std::istream& text);
  void Strew(std::istream& text);
  void Hang(std::istream& text);
  void Sparks(std::istream& text);
  void Streaks(std::istream& text);

  struct Box {   // for things and paths
    vec2 centre{0};
    float edge = 0;
  };
  ivec2 mSize;
  vec2 mFocus;
  Rect mRoom;
  float mHorizon, mUnit;
  Pen mPen;
  std::vector<vec3> mPixels, mSky;   // mSky: before anything was added
  std::vector<float> mFront;         // how much of a pixel belongs to ships and sea
  std::vector<bool> mSea;
  bool mBehind = false;
  Box mBox, mBase;   // mBase: the one that holds it
  std::uint32_t mSeed = 7;
};

}
