// Sprites and textures on the canvas: each name leads to a face, a file, or what the game draws.
#include "engine/widgets/skin.h"

#include <cmath>
#include <set>

#include "engine/view/pictures.h"
#include "engine/widgets/skin_faces.h"

using namespace view;

// The face is drawn at its full size under a clip, so a part of it is cut off, not squeezed. Each
// branch sets one clip, which the Unclip at the end takes back.
static void DrawPart(const FaceWork& work, const Face& face, const Sprite& sprite) {
  const Rect& rect = work.rect;
  const float part = std::clamp(work.state.fill, 0.f, 1.f);
  Rect seen = rect;
  // Relies on the radial directions standing last in the enum. Inverted, a fill of 0.25 starts at
  // 0.75 and shows the last quarter.
  if (sprite.fillDirection >= Sprite::Fill::Radial90)
    work.canvas.ClipSector(rect.Centre(), sprite.invert ? 1 - part : 0, part);
  else if (sprite.fillDirection == Sprite::Fill::Horizontal)
    work.canvas.Clip(sprite.invert ? seen.Right(rect.w * part) : seen.Left(rect.w * part));
  else
    work.canvas.Clip(sprite.invert ? seen.Top(rect.h * part) : seen.Bottom(rect.h * part));
  face.draw(work);
  work.canvas.Unclip();
}

void DrawSprite(Canvas& canvas, const Rect& place, const Sprite& sprite, const SkinState& state) {
  const Face& face = FaceNamed(sprite.spriteName);
  const FaceWork work{canvas, place, face.detail, state};
  // These get the fill in their state and are drawn whole. Fill, for one, hands it to DrawBar, and
  // a clip on top would cut the bar a second time.
  const bool showsPartItself = sprite.spriteName.starts_with("fill") || sprite.spriteName.starts_with("hullbar") ||
                               sprite.spriteName == "reloadarc";
  if (state.fill < 1 && !showsPartItself)
    DrawPart(work, face, sprite);
  else
    face.draw(work);
}

// Textures

static std::set<std::string> gWithoutFile;
void ForgetMissingPictures() { gWithoutFile.clear(); }

static PictureId FromFile(const std::string& path) {
  if (const PictureId known = ImageNamed(path)) return known;
  // Without a loader the path isn't noted as missing, so one that is set later still gets asked.
  if (!gPictureFile || gWithoutFile.contains(path)) return 0;
  if (Image image = gPictureFile(path)) return ImagePicture(path, std::move(image));
  gWithoutFile.insert(path);
  return 0;
}

// Screens paint black what the player doesn't have yet: it lies in the dark, but its shape can still be made out.
Colour4 TintOf(const Widget& picture) {
  constexpr Colour4 kBlack{0, 0, 0, 1}, kDusk{0.24f, 0.3f, 0.38f, 1};
  Colour4 tint = picture.color;
  // Alpha is already 1 here, so black counts at any transparency, but only pure black does.
  tint.a = 1;
  return tint == kBlack ? kDusk : tint;
}

void DrawTexture(Canvas& canvas, const Rect& place, const Texture& texture) {
  const std::string& path = texture.path;
  if (path.empty() || path.ends_with('/') || path == "none") return;   // rules may leave a part without a picture
  const Colour tint = Packed(TintOf(texture));
  const bool isLoaded = path.starts_with("image/");   // fetched or made by code: it may not be there yet
  // A file goes first, then the game's own drawing, then an icon. An "image/" path without a file
  // draws nothing for now, and later frames try again once ForgetMissingPictures has run.
  if (const PictureId picture = FromFile(path))
    canvas.Picture(place, picture, isLoaded ? theme::RADIUS : 0, tint);
  else if (!isLoaded && gPictureWords.texture)
    gPictureWords.texture(canvas, place, texture);
  else if (!isLoaded)
    canvas.Icon(Rect::Around(place.Centre(), std::round(std::min(place.w, place.h))), path, tint);
}

glm::vec2 PictureSize(std::string_view name) {
  if (gTextureSize && name.find('/') != name.npos)
    if (const auto size = gTextureSize(name)) return *size;
  return FaceNamed(name).size;
}

static Colour4 ToColour4(Colour c) {
  // Red lies in the highest byte and alpha in the lowest: 0xff000080 becomes 1, 0, 0 and about
  // 0.5.
  return {(c >> 24) / 255.f, (c >> 16 & 255) / 255.f, (c >> 8 & 255) / 255.f, (c & 255) / 255.f};
}

Colour4 CaptionColour(std::string_view buttonSprite, Button::State state) {
  if (state == Button::State::Disabled) return ToColour4(Fade(theme::TEXT, 0.5f));
  if (buttonSprite == "tabOn" || buttonSprite == "sideOn") return ToColour4(theme::INK);
  // Comparing the drawing functions instead of the names also catches "primary/..." and names that
  // lead to such a face by way of the family.
  const auto draw = FaceNamed(buttonSprite).draw;
  const bool isBright = draw == FaceNamed("primary").draw || draw == FaceNamed("tag").draw;
  return ToColour4(isBright ? theme::GOLD_INK : theme::TEXT);
}
