// Sprites and textures on the canvas: each name leads to a face, an icon, a portrait or a ship.
#include "engine/widgets/skin.h"

#include <cmath>
#include <set>

#include "engine/lang/parse.h"
#include "engine/view/art/posters.h"
#include "engine/view/art/scenes.h"
#include "engine/view/art/sea_maps.h"
#include "engine/view/icons.h"
#include "engine/view/pictures.h"
#include "engine/view/showcase.h"
#include "engine/widgets/skin_faces.h"
#include "engine/widgets/skin_names.h"

using namespace view;

static void DrawPart(const FaceWork& work, const Face& face, const Sprite& sprite) {
  const Rect& rect = work.rect;
  const float part = std::clamp(work.state.fill, 0.f, 1.f);
  Rect seen = rect;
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
  const bool showsPartItself = sprite.spriteName.starts_with("fill") || sprite.spriteName.starts_with("hullbar") ||
                               sprite.spriteName == "reloadarc";
  if (state.fill < 1 && !showsPartItself)
    DrawPart(work, face, sprite);
  else
    face.draw(work);
}

// Textures

// Ships are numbered by type: 11… cruisers, 12… destroyers, 13… battleships, 14… carriers, 15… submarines, 16… others.
static ShipSpec ShipNamed(const std::string& name) {
  if (const auto look = gShipLook ? gShipLook(name) : std::nullopt) return *look;
  static constexpr ShipClass kinds[] = {ShipClass::Cruiser, ShipClass::Destroyer, ShipClass::Battleship,
                                        ShipClass::Carrier, ShipClass::Submarine, ShipClass::Cruiser};
  int id = std::max(0, ReadName(name).number);
  if (id == 0) id = 10013 + 1000 * ParseOrZero(FaceNamed(name).detail);   // "战列舰": one of that kind
  return ShipById(kinds[std::clamp(id / 1000 - 11, 0, 5)], id % 6 + 1, id);
}

static glm::ivec2 SizeOfPicture(const Rect& place) {   // few sizes, few pictures
  const auto step = [](float length) { return std::max(40, int(std::ceil(length / 40)) * 40); };
  return {step(place.w), step(place.h)};
}
static PictureId PictureOfShip(const std::string& name, const Rect& place) {
  return ShipPicture(ShipNamed(name), SizeOfPicture(place));
}

static bool IsShip(std::string_view path) {
  return path.find("Icons/Ship/") != path.npos || path.find("Models/Ships/") != path.npos ||
         path.find("Icons/ShipTree/") != path.npos || path.find("TexturePng/") != path.npos ||
         path.find("ShipCombatRecord/") != path.npos;
}

static std::set<std::string> gWithoutFile;
void ForgetMissingPictures() { gWithoutFile.clear(); }

static PictureId FromFile(const std::string& path) {
  if (const PictureId known = ImageNamed(path)) return known;
  if (!gPictureFile || gWithoutFile.contains(path)) return 0;
  if (Image image = gPictureFile(path)) return ImagePicture(path, std::move(image));
  gWithoutFile.insert(path);
  return 0;
}

void DrawTexture(Canvas& canvas, const Rect& place, const Texture& texture) {
  const std::string& path = texture.path;
  if (path.empty() || path == "none") return;
  std::string name = path.substr(path.rfind('/') + 1);
  const Colour tint = Packed({texture.color.r, texture.color.g, texture.color.b, 1});
  if (name.ends_with("_1") && !HasPoster(name) && !view::HasIcon(name) &&
      view::HasIcon(name.substr(0, name.size() - 2)))
    name.resize(name.size() - 2);   // the chosen form of an icon
  if (const PictureId picture = FromFile(path)) {
    canvas.Picture(place, picture, path.starts_with("image/") ? theme::RADIUS : 0, tint);
  } else if (path.starts_with("image/")) {   // fetched or made by code: not there yet
  } else if (HasPoster(name)) {
    const float radius = place.h < 700 ? theme::RADIUS : 0;   // a card; others fill the screen
    canvas.Picture(place, PosterPicture(name, glm::ceil(vec2(place.w, place.h) * canvas.PixelsPerUnit())), radius,
                   tint);
  } else if (name.ends_with("_title") && HasPoster(name.substr(0, name.size() - 6))) {   // labels say it
  } else if (name.starts_with("ship_")) {                                                // as an item
    canvas.Picture(place, PictureOfShip(name.substr(5), place), theme::RADIUS, tint);
  } else if (path.find("CastshipIcon/blueprint_") != path.npos) {
    canvas.Picture(place, ShipPlan(ShipNamed(name.substr(10)), SizeOfPicture(place)), theme::RADIUS, tint);
  } else if (IsShip(path)) {
    canvas.Picture(place, PictureOfShip(name, place), theme::RADIUS, tint);
  } else if (HasScenery(name)) {
    DrawScenery(canvas, place, name);
  } else if (HasSeaMap(name)) {
    DrawSeaMap(canvas, place, name);
  } else if (name.starts_with("background_")) {
    DrawSlotFace(canvas, place, std::clamp(ReadName(name).number - 1, 0, 4));
  } else if (name.starts_with("title_") && name.ends_with("_middle")) {   // as long as the title between its ends
    canvas.Draw({.rect = place, .picture = view::IconPicture(name, int(place.h * 2)), .part = {0.4f, 0, 0.2f, 1}});
  } else if (path.find("Icons/Head") != path.npos) {
    DrawAvatar(canvas, Rect::Around(place.Centre(), std::min(place.w, place.h)), theme::LINE_STRONG,
               view::HasIcon(name) ? name : "face " + name);
  } else if (gSpriteFace && !gSpriteFace(name).empty()) {   // rules for sprites hold for textures, too
    const Face& face = FaceNamed(name);
    face.draw({canvas, place, face.detail, {.tint = texture.color}});
  } else if (path.find("Gui/Textures/") != path.npos && !view::HasIcon(name)) {
    const SkinState state;
    const Face& own = FaceNamed(name);
    const Face& face = own.draw == FaceNamed("goodscard").draw ? own : FaceNamed("backcloth/" + name);
    face.draw({canvas, place, face.detail, state});
  } else {
    canvas.Icon(Rect::Around(place.Centre(), std::round(std::min(place.w, place.h))), IconFor(path), tint);
  }
}

glm::vec2 PictureSize(std::string_view name) {
  if (gTextureSize && name.find('/') != name.npos)
    if (const auto size = gTextureSize(name)) return *size;
  return FaceNamed(name).size;
}

static Colour4 ToColour4(Colour c) {
  return {(c >> 24) / 255.f, (c >> 16 & 255) / 255.f, (c >> 8 & 255) / 255.f, (c & 255) / 255.f};
}

Colour4 CaptionColour(std::string_view buttonSprite, Button::State state) {
  if (state == Button::State::Disabled) return ToColour4(Fade(theme::TEXT, 0.5f));
  if (buttonSprite == "tabOn" || buttonSprite == "sideOn") return ToColour4(theme::INK);
  const bool isGold = FaceNamed(buttonSprite).draw == FaceNamed("primary").draw;
  return ToColour4(isGold ? theme::GOLD_INK : theme::TEXT);
}
