// The faces that templates and the game's own names lead to.
#pragma once
#include <span>

#include "engine/view/controls.h"
#include "engine/widgets/skin.h"

struct FaceWork {
  view::Canvas& canvas;
  view::Rect rect;
  const std::string& detail;   // what follows the face's word: "gift" of "round/gift"
  const SkinState& state;

  view::ButtonState Button() const;
  view::Colour Tint() const { return Packed(state.tint); }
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
};
std::span<const NamedFace> BattleFaces();       // battle_faces.cpp
std::span<const NamedFace> LensFaces();         // lens_faces.cpp
void DrawLensDrop(view::Canvas& canvas, view::vec2 middle, float size, float tall, float light = 1);
const Face& FaceNamed(std::string_view name);   // always the same for a name
