// The samples' common ground: what a sample is, and groups of controls that real screens lay out by template.
#pragma once
#include <memory>

#include "engine/view/controls.h"
#include "engine/view/showcase.h"

namespace gallery {

using namespace view;
using namespace view::theme;

struct Stage {
  Canvas& canvas;
  World world;   // behind the interface
  bool hasWorld = false;
  float backdrop = 0;

  void Behind(World scene, float blurred = 0) { world = std::move(scene), hasWorld = true, backdrop = blurred; }
};

class Sample {
 public:
  virtual ~Sample() = default;
  virtual void Draw(Stage& stage, float seconds) = 0;
};

std::unique_ptr<Sample> MakeAnimals();
std::unique_ptr<Sample> MakeBattle();
std::unique_ptr<Sample> MakeBuildings();
std::unique_ptr<Sample> MakeCards();
std::unique_ptr<Sample> MakeCareer();
std::unique_ptr<Sample> MakeChat();
std::unique_ptr<Sample> MakeDigging();
std::unique_ptr<Sample> MakeFishing();
std::unique_ptr<Sample> MakeFlags();
std::unique_ptr<Sample> MakeFrames();
std::unique_ptr<Sample> MakeHonours();
std::unique_ptr<Sample> MakeIcons();
std::unique_ptr<Sample> MakeList();
std::unique_ptr<Sample> MakeLoading();
std::unique_ptr<Sample> MakeLobby();
std::unique_ptr<Sample> MakeLogin();
std::unique_ptr<Sample> MakeMap();
std::unique_ptr<Sample> MakePeople();
std::unique_ptr<Sample> MakePlaces();
std::unique_ptr<Sample> MakePort();
std::unique_ptr<Sample> MakePosters();
std::unique_ptr<Sample> MakeRange();
std::unique_ptr<Sample> MakeResult();
std::unique_ptr<Sample> MakeSalvage();
std::unique_ptr<Sample> MakeShop();
std::unique_ptr<Sample> MakeText();
std::unique_ptr<Sample> MakeTips();
std::unique_ptr<Sample> MakeTree();
std::unique_ptr<Sample> MakeVoyage();

struct Purse {
  const char* icon;
  long long amount;
};

Rect PageHead(Canvas& canvas, const std::string& title, const std::string& note,
              const List<Purse>& purses);                                     // returns the rest
Rect Dialog(Canvas& canvas, vec2 size, const std::string& title);             // returns the place for its content
Rect DialogBox(Canvas& canvas, const Rect& rect, const std::string& title);   // the same without the dark ground
void RoundButton(Canvas& canvas, vec2 centre, float edge, const std::string& icon, const std::string& label = {});
void Avatar(Canvas& canvas, vec2 centre, float edge, Colour rim, const std::string& player);
void Stars(Canvas& canvas, vec2 left, float edge, int count, int of);
float Tag(Canvas& canvas, vec2 left, const std::string& text, Paint fill, Colour ink);   // returns its width
void Toast(Canvas& canvas, vec2 centre, const std::string& icon, const std::string& text, Colour tone);
void Spinner(Canvas& canvas, vec2 centre, float edge, float seconds);
void Steps(Canvas& canvas, const Rect& rect, const List<std::string>& labels, int current);
void Counter(Canvas& canvas, Rect rect, int count, int most);   // slider with minus and plus
void DropDown(Canvas& canvas, const Rect& rect, const List<std::string>& entries, int chosen, bool open);

}
