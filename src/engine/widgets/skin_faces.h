// Faces of pictures, each under its word. A face stands beside what draws it:
//   const Faces kChart{{"seachart", SeaChart, {250, 250}}, …};
#pragma once
#include "engine/view/controls.h"
#include "engine/widgets/skin.h"

struct FaceWork {
  view::Canvas& canvas;
  view::Rect rect;
  const std::string& detail;   // what follows the face's word: "gift" of "round/gift"
  const SkinState& state;

  int Number() const;   // the detail's; 0: it is none
  view::ButtonState Button() const;
  view::Colour Tint() const { return Packed(state.tint); }
  view::Colour Tone() const;   // of a side ("ally", "enemy") or a rarity (0 to 4)
};
struct Face {
  void (*draw)(const FaceWork& work) = nullptr;
  glm::vec2 size{0};
  std::string detail;
};
struct NamedFace {
  std::string_view word;
  void (*draw)(const FaceWork&);
  view::vec2 size{0};
  bool isNumbered = false;   // without a detail the word is an icon
};
struct Faces {
  Faces(std::initializer_list<NamedFace> faces);
};
void DrawLensDrop(view::Canvas& canvas, view::vec2 middle, float size, float tall, float light = 1);
const Face& FaceNamed(std::string_view name);   // always the same for a name

// What the names of pictures mean, besides faces and icons: the game tells (art/skin_names.cpp).
struct PictureWords {
  std::string (*family)(std::string_view name) = nullptr;   // another name, to look up in its place
  std::string (*face)(std::string_view name) = nullptr;     // "badge/3"; both: empty, there is none
  std::string (*icon)(std::string_view name) = nullptr;
  void (*texture)(view::Canvas& canvas, const view::Rect& place, const Texture& texture) = nullptr;
};
inline PictureWords gPictureWords;
