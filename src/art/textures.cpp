/*
 * Paints what a texture's path asks for into a rectangle. DrawNamedTexture takes the part after
 * the last slash and runs it through one chain of tests where the first match wins, so moving a
 * test can change what is drawn; what nothing claims ends as an icon. Ships pass through
 * ShipNamed, which turns a name into a look, and SizeOfPicture, which settles how large they are
 * rendered.
 */
#include "art/textures.h"

#include <cmath>

#include "art/portrait.h"
#include "art/posters.h"
#include "art/scenes.h"
#include "art/sea_maps.h"
#include "art/showcase.h"
#include "art/skin_names.h"
#include "engine/lang/parse.h"
#include "engine/view/icons.h"
#include "engine/widgets/skin_faces.h"

using namespace view;

// Ships are numbered by type: 11… cruisers, 12… destroyers, 13… battleships, 14… carriers, 15… submarines, 16… others.
static ShipSpec ShipNamed(const std::string& name) {
  // The hook may be unset or may give nothing; both lead on to the number.
  if (const auto look = gShipLook ? gShipLook(name) : std::nullopt) return *look;
  static constexpr ShipClass kinds[] = {ShipClass::Cruiser, ShipClass::Destroyer, ShipClass::Battleship,
                                        ShipClass::Carrier, ShipClass::Submarine, ShipClass::Cruiser};
  int id = std::max(0, ReadName(name).number);
  // Kind 3 gives 13013: index 13 - 11 = 2, a battleship, and 13013 % 6 + 1 = 6. Kind 0 gives
  // 10013, whose index -1 is clamped to 0, a cruiser.
  if (id == 0) id = 10013 + 1000 * ParseOrZero(FaceNamed(name).detail);   // "战列舰": one of that kind
  return ShipById(kinds[std::clamp(id / 1000 - 11, 0, 5)], id % 6 + 1, id);
}

static glm::ivec2 SizeOfPicture(const Rect& place) {   // few sizes, few pictures
  // Rounds up to a multiple of 40, at least 40: 130 by 90 becomes 160 by 120.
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

void DrawNamedTexture(Canvas& canvas, const Rect& place, const Texture& texture) {
  const std::string& path = texture.path;
  // Without a slash rfind gives npos, and npos + 1 is 0: the whole path is the name.
  std::string name = path.substr(path.rfind('/') + 1);
  const Colour tint = Packed(TintOf(texture));
  if (name.ends_with("_1") && !HasPoster(name) && !view::HasIcon(name) &&
      view::HasIcon(name.substr(0, name.size() - 2)))
    name.resize(name.size() - 2);   // the chosen form of an icon
  if (HasPoster(name)) {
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
    // Numbers 1 to 5 become 0 to 4; a name without one has -1 and lands on 0.
    DrawSlotFace(canvas, place, std::clamp(ReadName(name).number - 1, 0, 4));
  } else if (name.starts_with("title_") && name.ends_with("_middle")) {   // as long as the title between its ends
    // Only the middle fifth of the width is stretched, so the ends of the picture stay out of it.
    canvas.Draw({.rect = place, .picture = view::IconPicture(name, int(place.h * 2)), .part = {0.4f, 0, 0.2f, 1}});
  } else if (path.find("Icons/Head") != path.npos) {
    DrawAvatar(canvas, Rect::Around(place.Centre(), std::min(place.w, place.h)), theme::LINE_STRONG,
               view::HasIcon(name) ? name : "face " + name);
  } else if (gSpriteFace && !gSpriteFace(name).empty()) {   // rules for sprites hold for textures, too
    const Face& face = FaceNamed(name);
    face.draw({canvas, place, face.detail, {.tint = TintOf(texture)}});
  } else if (path.find("Gui/Textures/") != path.npos && !view::HasIcon(name)) {
    const SkinState state;
    const Face& own = FaceNamed(name);
    // A face that draws as goodscard does is kept; other names are looked up again among the
    // backcloths.
    const Face& face = own.draw == FaceNamed("goodscard").draw ? own : FaceNamed("backcloth/" + name);
    face.draw({canvas, place, face.detail, state});
  } else {
    canvas.Icon(Rect::Around(place.Centre(), std::round(std::min(place.w, place.h))), IconFor(path), tint);
  }
}
