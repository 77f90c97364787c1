// The parts of portraits. Their layers are those of soft_painter.h, their colours are made by portrait.cpp.
#pragma once
#include <string>
#include <vector>

namespace view::portrait {

using Layers = std::vector<std::string>;

struct Hair {
  Layers back, front;   // behind the shoulders, on the head
  Layers capped = {};   // in place of `front` below a hat
  Layers over = {};     // in front of the shoulders
};

struct Expression {             // of the eyes and the mouth, by mood
  std::string eye, lid, brow;   // no eye: it is closed
  Layers mouth;
};

extern const std::vector<std::string> kFaces;   // outlines: the first ones are softer, the last ones broader
extern const std::vector<Hair> kWomensHair, kMensHair, kOldMensHair;
extern const Hair kHeadscarf;
extern const std::vector<Layers> kNoses, kBeards, kGlasses, kScars;
extern const Layers kNeck, kSlimNeck, kEars, kCheeks, kIris, kMoustache, kWrinkles, kFurrows;
extern const std::string kStuds, kLashes, kFold, kFreckles;
extern const std::vector<Expression> kLooks;   // by Mood
extern const std::vector<Layers> kUniforms;    // by Person::Post
extern const std::vector<std::vector<Layers>> kHats;

}
