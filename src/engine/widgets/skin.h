// How named pictures look: the game asks for sprites and textures by name, this draws them from shapes, icons and
// rendered ships. An unknown name gets a stable badge, never nothing.
#pragma once
#include "engine/widgets/controls.h"

struct SkinState {
  Button::State button = Button::State::Normal;
  Colour4 tint;
  float fill = 1;                                       // part of it that shows, from the left or clockwise
};
void DrawSprite(Canvas& canvas, const Rect& place, const Sprite& sprite, const SkinState& state);
void DrawTexture(Canvas& canvas, const Rect& place, const Texture& texture);
glm::vec2 PictureSize(std::string_view name);           // its own size, in units
Colour4 CaptionColour(std::string_view buttonSprite, Button::State state);
