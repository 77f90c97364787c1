// The samples' common ground: what a sample is, and groups of controls that real screens lay out by template.
#pragma once
#include <memory>

#include "art/portrait.h"
#include "art/showcase.h"
#include "engine/view/controls.h"

namespace gallery {

using namespace view;
using namespace view::theme;

struct Stage {
  Canvas& canvas;
  World world;   // behind the interface
  bool hasWorld = false;
  float backdrop = 0;

  void Behind(World scene, float blurred = 0) {
    world = std::move(scene);
    hasWorld = true;
    backdrop = blurred;
  }
};

class Sample {
 public:
  virtual ~Sample() = default;
  virtual void Draw(Stage& stage, float seconds) = 0;
};

std::unique_ptr<Sample> MakeAnimals();
std::unique_ptr<Sample> MakeBattle();
std::unique_ptr<Sample> MakeBuildings();
std::unique_ptr<Sample> MakeCareer();
std::unique_ptr<Sample> MakeFlags();
std::unique_ptr<Sample> MakeFrames();
std::unique_ptr<Sample> MakeHonours();
std::unique_ptr<Sample> MakeIcons();
std::unique_ptr<Sample> MakeList();
std::unique_ptr<Sample> MakeLobby();
std::unique_ptr<Sample> MakeLogin();
std::unique_ptr<Sample> MakePeople();
std::unique_ptr<Sample> MakePlaces();
std::unique_ptr<Sample> MakePosters();
std::unique_ptr<Sample> MakeText();
std::unique_ptr<Sample> MakeWeapons();
std::unique_ptr<Sample> MakePicture(const std::string& name);   // none: nothing is called so

struct Purse {
  const char* icon;
  long long amount;
};

Rect PageHead(Canvas& canvas, const std::string& title, const std::string& note,
              const List<Purse>& purses);                           // returns the rest
Rect Dialog(Canvas& canvas, vec2 size, const std::string& title);   // returns the place for its content
void RoundButton(Canvas& canvas, vec2 centre, float edge, const std::string& icon, const std::string& label = {});
void Avatar(Canvas& canvas, vec2 centre, float edge, Colour rim, const std::string& player);
void Stars(Canvas& canvas, vec2 left, float edge, int count, int of);
float Tag(Canvas& canvas, vec2 left, const std::string& text, Paint fill, Colour ink);   // returns its width

}
