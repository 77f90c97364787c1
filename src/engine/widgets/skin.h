// How named pictures look: the game asks for sprites and textures by name, this draws them from shapes, icons and
// rendered ships. An unknown name gets a stable badge, never nothing.
#pragma once
#include <optional>

#include "engine/view/image.h"
#include "engine/view/ships.h"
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
glm::vec2 PictureSize(std::string_view name);   // its own size, in units
// How the ship of a picture looks, by the picture's name; the game knows. None: by her number.
inline std::optional<view::ShipSpec> (*gShipLook)(const std::string& name) = nullptr;
inline std::optional<glm::vec2> (*gTextureSize)(std::string_view path) =
    nullptr;                                                          // the templates' rules know textures
inline std::string (*gSpriteFace)(std::string_view name) = nullptr;   // and what a sprite's name stands for, or ""
// The pixels of a texture that comes as a file; none: it is drawn by its name. Each path is asked for once.
inline view::Image (*gPictureFile)(const std::string& path) = nullptr;
void ForgetMissingPictures();   // new files came
Colour4 CaptionColour(std::string_view buttonSprite, Button::State state);
