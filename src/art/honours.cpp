/*
 * Draws honours by name, as still images or alive on a canvas. LayersOf turns a name into lines of
 * drawing text, taken from the kit's tables or the heraldry; no lines means no such honour.
 * Painted draws those lines where PlaceOf puts them, which mirrors right ends and shifts the
 * pieces of a frame. For a living honour MovingOf splits the lines into pieces once and keeps
 * them, DrawHonour moves these by the time given, and PassLight sweeps a strip of the gleam
 * picture across. Plates, bubbles, banners and flags are put together from icon pictures instead.
 */
#include "art/honours.h"

#include <algorithm>
#include <cmath>
#include <glm/gtx/matrix_transform_2d.hpp>
#include <sstream>

#include "art/heraldry.h"
#include "art/honour_kit.h"
#include "engine/view/icons.h"
#include "engine/view/theme.h"

namespace view {

namespace {

constexpr float kFrameScale = 0.84f;   // leaves room for what stands out

// "medal_203_4": {"medal_", 203, 4}. Numbers that are missing are 0.
struct Name {
  std::string_view word;
  int first = 0, second = 0;
};

// The word runs up to the first digit, then come at most two numbers parted by an underscore.
// Anything else after that gives an empty Name, which fits no word in LayersOf. The word is a view
// into `text` and must not outlive it.
Name Read(std::string_view text) {
  const std::size_t end = std::min(text.find_first_of("0123456789"), text.size());
  Name name{text.substr(0, end)};
  int* number = &name.first;
  for (const char c : text.substr(end)) {
    // The limit is checked before a digit is added: 99999 may still grow to 999999, but a further
    // digit ends in the last branch, so the int can't overflow.
    if (c >= '0' && c <= '9' && *number < 100000)
      *number = *number * 10 + c - '0';
    else if (c == '_' && number == &name.first)
      number = &name.second;
    else
      return {};
  }
  return name;
}

template <class T>
const T* Row(const std::vector<T>& rows, int number) {
  // Rows count from 1, so the 0 of a missing number finds nothing.
  return number > 0 && number <= int(rows.size()) ? &rows[std::size_t(number - 1)] : nullptr;
}

void Append(Layers& layers, const std::vector<const char*>& more) {
  layers.insert(layers.end(), more.begin(), more.end());
}
std::string Whole(const std::string& part, const std::string& paints) {
  return "charge " + part + " 50 50 100 0 " + paints;
}

Layers RankLayers(int title, int grade) {
  const Insignia* insignia = Row(kRanks, title);
  if (!insignia) return {};
  // This number counts from 1 too and is used as an index at once, so a row of kRanks must name a
  // board that exists.
  const Board& board = kBoards[std::size_t(insignia->board - 1)];
  const std::string paints = std::string(board.cloth) + ' ' + board.metal;
  Layers layers{Whole(board.shape, paints)};
  Append(layers, insignia->layers);
  if (grade > 0 && grade <= 3)
    layers.push_back("charge pips" + std::to_string(grade) + " 50 52 " + std::to_string(board.size) + " 0 " + paints);
  return layers;
}

Layers MedalLayers(int medal, int rank) {
  const MedalMetal* metal = Row(kMetals, rank);
  // Medal 203 takes ribbon 2 and deed 3. If a row is missing for either or for the metal, there is
  // no medal at all.
  const char* const* ribbon = Row(kRibbons, medal / 100);
  const char* const* deed = Row(kDeeds, medal % 100);
  if (!metal || !ribbon || !deed) return {};
  const std::string paints = std::string(metal->light) + ' ' + metal->dark;
  return {Whole("ribbon", *ribbon), "charge " + std::string(metal->shape) + " 50 62 76 0 " + paints,
          "charge " + std::string(*deed) + " 50 62 38 0 " + paints};
}

Layers SeasonLayers(int season) {
  if (season <= 0) return {};
  const Season& kind = kSeasons[std::size_t(season - 1) % kSeasons.size()];
  const int size = season < 10 ? 31 : season < 100 ? 26 : 18;
  return {Whole("season", std::string("gold! ") + kind.cloth),
          "cream K 50 46 " + std::to_string(size) + ' ' + std::to_string(season), kind.emblem};
}

Layers PlateLayers(const Plate* plate, std::string_view side) {
  if (!plate) return {};
  const std::string paints = std::string(plate->cloth) + ' ' + plate->metal;
  if (side == "_middle") return {Whole("middle", paints)};
  Layers layers{Whole(plate->shape, paints)};
  // A right end goes without the ornaments unless its shape is a bar. The string_view makes this
  // compare letters, not addresses.
  if (side == "_left" || plate->shape == std::string_view("bar")) Append(layers, plate->layers);
  return layers;
}

Layers BubbleLayers(const Bubble* bubble) {
  if (!bubble) return {};
  Layers layers{Whole("balloon", std::string(bubble->cloth) + ' ' + bubble->edge)};
  Append(layers, bubble->layers);
  return layers;
}

// Pieces of a frame round a card: four corners, and its emblem for the top. Returns the name without the piece.
std::string_view CutPiece(std::string_view frame, std::string_view& piece) {
  for (const std::string_view end : {"_top_left", "_top_right", "_bottom_left", "_bottom_right", "_top"})
    if (frame.starts_with("frame_") && frame.ends_with(end)) {
      // Set only when an end fits, so callers must pass an empty view. It points to a literal and
      // may outlive the name: "frame_3_top_left" gives "_top_left" here and returns "frame_3".
      piece = end;
      return frame.substr(0, frame.size() - end.size());
    }
  return frame;
}

bool LiesBetweenCorners(const std::string& layer) {
  std::istringstream text(layer);
  std::string word, name;
  vec2 p(0);
  text >> word >> name >> p.x >> p.y;
  // Corner pieces drop charges within 8 of either middle line: one at 50 10 goes, one at 15 15
  // stays. Lines of other kinds stay too.
  return word == "charge" && (std::abs(p.x - 50) < 8 || std::abs(p.y - 50) < 8);
}

Layers LayersOf(std::string_view text) {
  std::string_view piece;
  text = CutPiece(text, piece);
  if (piece == "_top") {
    Layers layers;
    if (const Plate* plate = Row(kNamePlates, Read(text).first)) Append(layers, plate->layers);
    return layers;
  }
  // Arms and banners must come before the ends are looked for, since a fleet's own name may end in
  // "_left".
  if (text.starts_with("arms:")) return ShieldLayers(ArmsOf(text.substr(5)));
  if (text.starts_with("banner:")) return BannerLayers(ArmsOf(text.substr(7)));
  std::string_view side;
  for (const std::string_view end : {"_left", "_middle", "_right"})
    if (text.ends_with(end)) side = end;
  const Name name = Read(text.substr(0, text.size() - side.size()));
  if (name.word == "bubble_") return BubbleLayers(Row(kBubbles, name.first));
  if (name.word == "title_" && !side.empty()) return PlateLayers(Row(kTitles, name.first), side);
  if (name.word == "plate_" && !side.empty()) return PlateLayers(Row(kNamePlates, name.first), side);
  if (name.word == "rank_") return RankLayers(name.first, name.second);
  if (name.word == "medal_") return MedalLayers(name.first, name.second);
  if (name.word == "medal_rank_") return MedalLayers(105, name.first);
  if (name.word == "season_") return SeasonLayers(name.first);
  Layers layers;
  // Looked up with a side still in the name, but for a corner piece by the name of the whole
  // frame.
  if (const auto own = kHonours.find(text); own != kHonours.end()) Append(layers, own->second.layers);
  if (!piece.empty()) std::erase_if(layers, LiesBetweenCorners);
  return layers;
}

glm::mat3 PlaceOf(std::string_view name) {
  const auto about = [](vec2 from, vec2 scale, vec2 to) {
    return glm::translate(glm::scale(glm::translate(glm::mat3(1), to), scale), -from);
  };
  std::string_view piece;
  CutPiece(name, piece);
  if (piece == "_top") return about({28, 50}, vec2(1.3f), vec2(50));
  // A point p lands on to + scale * (p - from). The frame's middle goes to the picture's opposite
  // corner, so one quarter fills the picture: for "_top_left" 50 lands on 100 and 0 on 100 - 1.7 *
  // 50 = 15, which leaves a margin outside the frame's edge.
  const vec2 corner(piece.ends_with("right") ? 0 : 100, piece.starts_with("_bottom") ? 0 : 100);
  if (!piece.empty()) return about(vec2(50), vec2(1.7f), corner);
  return about(vec2(50), name.ends_with("_right") ? vec2(-1, 1) : vec2(name.starts_with("frame_") ? kFrameScale : 1),
               vec2(50));
}

Image Painted(std::string_view name, const Layers& layers, int edge) {
  Artist artist(ivec2(edge), {}, kTinctures);
  for (const std::string& layer : layers) artist.Add(layer, PlaceOf(name));
  return artist.Finish();
}

// What lights up when a light passes: white, where the picture is bright.
Image Gleam(Image image) {
  for (std::uint32_t& pixel : image.pixels) {
    // Brightness is the mean of the two lowest bytes. Up to 0.375 nothing lights up; 204 in both
    // gives 0.8, which keeps 0.68 of the alpha in the top byte.
    const float bright = ((pixel & 255) + (pixel >> 8 & 255)) / 510.f,
                part = std::clamp(bright * 1.6f - 0.6f, 0.f, 0.9f);
    pixel = 0xffffff | std::uint32_t((pixel >> 24) * part) << 24;
  }
  return image;
}

// A part that moves by itself: "@swing x y" begins one that hangs at that point.
struct Piece {
  std::string motion = "still";
  vec2 pivot{50};
  Layers layers;

  Transform At(const Rect& rect, float scale, double seconds) const {
    // The pivot's x shifts the beat, so that parts hanging at different places don't move in step.
    const float beat = float(std::sin(seconds * 2.1 + pivot.x)), unit = rect.w * PEN_UNIT;
    // The pivot is in the drawing's units and must shrink by the same scale as in PlaceOf, or the
    // parts of a frame would turn about a point beside their own.
    Transform t{.pivot = rect.Centre() + (pivot - vec2(50)) * unit * scale, .moving = true};
    if (motion == "swing") t.turn = beat * 0.014f;
    if (motion == "turn") t.turn = float(std::fmod(seconds / 60, 1));
    if (motion == "beat") t.scale = vec2(1 + 0.05f * beat);
    if (motion == "burst") {
      t.scale = vec2(0.75f + 0.3f * beat);
      t.alpha = 0.8f + 0.2f * beat;
    }
    return t;
  }
};

struct Moving {
  std::vector<Piece> pieces;
  bool shines = false;
};

// Names are split once and kept for good. The references returned stay valid, because a std::map
// doesn't move its entries when others are added.
const Moving& MovingOf(const std::string& name) {
  static std::map<std::string, Moving> known;
  const auto found = known.find(name);
  if (found != known.end()) return found->second;
  Moving& moving = known[name];
  // This first piece stands still and takes the lines before any "@"; without it back() would have
  // nothing to return.
  moving.pieces.emplace_back();
  for (const std::string& layer : LayersOf(name)) {
    if (layer[0] == '@') {
      std::istringstream text(layer.substr(1));
      Piece piece;
      text >> piece.motion >> piece.pivot.x >> piece.pivot.y;
      moving.pieces.push_back(std::move(piece));
    } else {
      moving.pieces.back().layers.push_back(layer);
      moving.shines |= layer.find("gold!") != layer.npos || layer.find("silver!") != layer.npos;
    }
  }
  return moving;
}

int Pixels(const Canvas& canvas, float edge) {
  return std::clamp(int(std::lround(edge * canvas.PixelsPerUnit())), 8, 800);
}

PictureId GleamOf(const std::string& name, int edge) {
  return DrawnPicture("gleam " + name, ivec2(edge), [=] { return Gleam(DrawHonour(name, edge)); });
}

// Every few seconds: `draw` shows what shines, a soft strip of it at a time.
template <class Drawing>
void PassLight(Canvas& canvas, const Rect& rect, double seconds, const Drawing& draw) {
  // `way` runs from 0 to 2.5 in 4.5 seconds, and the light shows for the first 1.8 of them: at 0
  // the strip is just left of the rectangle, at 1 just right of it. 100 units further down it runs
  // a second ahead, so that the rows of a list don't flash together.
  const float wide = std::max(rect.h * 0.7f, 24.f), way = float(std::fmod(seconds + rect.y * 0.01, 4.5)) / 1.8f;
  if (way > 1) return;
  canvas.Clip({rect.x - wide + way * (rect.w + wide), rect.y - wide, wide, rect.h + wide * 2}, wide / 2);
  draw();
  canvas.Unclip();
}

void DrawPlate(Canvas& canvas, const Rect& rect, const std::string& name, double seconds) {
  const int edge = Pixels(canvas, rect.h);
  const auto draw = [&](PictureId (*picture)(const std::string&, int)) {
    const PictureId left = picture(name + "_left", edge), right = picture(name + "_right", edge);
    // On a plate 40 high and 200 wide each end takes 32, which leaves 136 for the middle. The
    // rectangle must be at least two ends wide.
    const float end = std::round(rect.h * 0.8f);   // the last fifth of the picture goes on
    canvas.Draw({.rect = {rect.x, rect.y, end, rect.h}, .picture = left, .part = {0, 0, end / rect.h, 1}});
    const Rect middle{rect.x + end, rect.y, rect.w - 2 * end, rect.h};
    // A thin slice of each end, taken beside its cut, is stretched over the middle. The right one
    // fades in over the left, so that two different ends join smoothly.
    canvas.Draw({.rect = middle, .picture = left, .part = {0.8f, 0, 0.01f, 1}});
    canvas.Draw(
        {.rect = middle, .picture = right, .part = {0.19f, 0, 0.01f, 1}, .fill = {0xffffff00, 0xffffffff, true}});
    canvas.Draw({.rect = {rect.x + rect.w - end, rect.y, end, rect.h},
                 .picture = right,
                 .part = {1 - end / rect.h, 0, end / rect.h, 1}});
  };
  draw(IconPicture);
  PassLight(canvas, rect, seconds, [&] { draw(GleamOf); });
}

}

bool HasHonour(std::string_view name) { return !LayersOf(name).empty(); }

Image DrawHonour(std::string_view name, int edge) {
  Layers layers = LayersOf(name);
  // Only the marks go. The layers after them stay, so a still image shows the moving parts at
  // rest.
  std::erase_if(layers, [](const std::string& layer) { return layer[0] == '@'; });
  return Painted(name, layers, edge);
}

void DrawHonour(Canvas& canvas, const Rect& rect, const std::string& name, double seconds) {
  const Moving& moving = MovingOf(name);
  const int edge = Pixels(canvas, rect.w);
  const float scale = name.starts_with("frame_") ? kFrameScale : 1;
  int number = 0;
  for (const Piece& piece : moving.pieces) {
    const std::string part = "honour " + name + ' ' + std::to_string(number++);
    if (piece.layers.empty()) continue;
    const Pushed moved(canvas, piece.At(rect, scale, seconds));
    canvas.Picture(rect,
                   DrawnPicture(part, ivec2(edge), [=, layers = piece.layers] { return Painted(name, layers, edge); }));
  }
  if (moving.shines) PassLight(canvas, rect, seconds, [&] { canvas.Picture(rect, GleamOf(name, edge)); });
}

void DrawFrame(Canvas& canvas, const Rect& portrait, int frame, double seconds) {
  // With kFrameScale the drawing itself comes to 1.96 * 0.84, about 1.65 times the portrait's
  // width.
  DrawHonour(canvas, Rect::Around(portrait.Centre(), std::round(portrait.w * 1.96f)), "frame_" + std::to_string(frame),
             seconds);
}

void DrawTitlePlate(Canvas& canvas, const Rect& rect, int quality, double seconds) {
  DrawPlate(canvas, rect, "title_" + std::to_string(quality), seconds);
}

void DrawNamePlate(Canvas& canvas, const Rect& rect, int frame, double seconds) {
  DrawPlate(canvas, rect, "plate_" + std::to_string(frame), seconds);
}

Colour DrawBubble(Canvas& canvas, const Rect& rect, int bubble, bool own) {
  bubble = std::clamp(bubble, 1, int(kBubbles.size()));
  canvas.NineSlice(rect, "bubble_" + std::to_string(bubble) + (own ? "_right" : "_left"), std::min(rect.h / 2, 26.f));
  return kBubbles[std::size_t(bubble - 1)].ink;
}

void DrawBanner(Canvas& canvas, const Rect& rect, const std::string& name, double seconds) {
  // Only 0.97 of the picture's width is shown, so the picture is made that much larger to stay
  // sharp.
  const PictureId picture = IconPicture(name, Pixels(canvas, rect.w / 0.97f));
  const int strips = std::clamp(int(rect.w / 3), 8, 60);
  for (int i = 0; i < strips; ++i) {
    // The remainder by a full circle keeps the number small before it becomes a float, which would
    // be too coarse for an angle after a long run.
    const float along = float(i) / strips, angle = along * 8 - float(std::fmod(seconds * 3.2, 6.2831853));
    const float loose = std::min(along * 2.5f, 1.f);   // near the staff the cloth hardly moves
    // White at the staff, and down to 198 of 255 where the cloth is loose and the cosine is 1.
    const Colour light = Colour(255 * (1 - 0.22f * loose * (0.5f + 0.5f * std::cos(angle))));
    canvas.Draw({.rect = {rect.x + along * rect.w, rect.y + std::sin(angle) * loose * rect.h * 0.05f,
                          rect.w / strips + 0.3f, rect.h},
                 .picture = picture,
                 .part = {0.015f + 0.97f * along, 0.177f, 0.97f / strips, 0.646f},
                 .fill = light << 24 | light << 16 | light << 8 | 255});
  }
}

void DrawFlag(Canvas& canvas, const Rect& rect, int country) {
  country = std::clamp(country, 1, int(std::size(theme::COUNTRY)));
  const int edge = int(std::ceil(rect.w * canvas.PixelsPerUnit() / 0.92f));
  canvas.Draw({.rect = rect,
               .radius = 2,
               .picture = IconPicture("nation_" + std::to_string(country), edge),
               .part = {0.04f, 0.194f, 0.92f, 0.612f}});
  canvas.Draw({.rect = rect, .radius = 2, .border = 1, .fill = 0, .edge = 0xffffff70});
}

// A banner fills its rectangle, while other honours get the largest centred square that fits.
static void Live(Canvas& canvas, const Rect& rect, const std::string& name, const Motion& motion) {
  if (name.starts_with("banner:")) return DrawBanner(canvas, rect, name, motion.seconds);
  DrawHonour(canvas, Rect::Around(rect.Centre(), std::round(std::min(rect.w, rect.h))), name, motion.seconds);
}
static const IconKind kHonourIcons{HasHonour, DrawHonour, Live};

}
