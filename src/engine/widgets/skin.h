// How named pictures look: screens ask for sprites and textures by name. An unknown name gets a stable badge, never
// nothing.
#pragma once
#include <optional>

#include "engine/view/image.h"
#include "engine/widgets/controls.h"

// `place` is on the canvas, in pixels at 720 lines, whatever the screen's scale. Transparency and turning are applied
// by the canvas: a picture draws itself opaque.
struct SkinState {
  Button::State button = Button::State::Normal;
  Colour4 tint;     // the widget's colour, times that of its button
  float fill = 1;   // part of it that shows, from the left or clockwise
};
void DrawSprite(view::Canvas& canvas, const view::Rect& place, const Sprite& sprite, const SkinState& state);
void DrawTexture(view::Canvas& canvas, const view::Rect& place, const Texture& texture);
Colour4 TintOf(const Widget& picture);          // opaque: the canvas applies the widget's own alpha
glm::vec2 PictureSize(std::string_view name);   // its own size, in units
// The templates' rules know the sizes of textures, and what a sprite's name stands for, or "".
inline std::optional<glm::vec2> (*gTextureSize)(std::string_view path) = nullptr;
inline std::string (*gSpriteFace)(std::string_view name) = nullptr;
// The pixels of a texture that comes as a file; none: it is drawn by its name. Each path is asked for once.
inline view::Image (*gPictureFile)(const std::string& path) = nullptr;
void ForgetMissingPictures();   // new files came
Colour4 CaptionColour(std::string_view buttonSprite, Button::State state);
