/*
 * Draws people from their names. SitterNamed splits a name into mood and person, Decide fills in
 * with seeded dice whatever the person leaves open, Colours gives the paints their tones, and
 * DrawPortrait lays the parts over each other from back to front. DrawAvatar puts such a picture,
 * or another icon, in a ring, and Breathe moves it. Nothing is stored between calls, so the same
 * face comes back only as long as the dice are asked the same questions in the same order and the
 * tables keep their order.
 */
#include "art/portrait.h"

#include <algorithm>
#include <iterator>

#include "art/portrait_kit.h"
#include "engine/view/brushes/soft_painter.h"
#include "engine/view/controls.h"
#include "engine/view/icons.h"
#include "engine/view/pictures.h"

namespace view {

using namespace portrait;
using Sex = Person::Sex;
using Age = Person::Age;
using Post = Person::Post;

namespace {

// Decide reads meaning from the index in kSkins: below 2 there may be freckles, above 2 the eyes
// are brown, above 3 the hair is dark. A new skin in the middle shifts these limits.
struct Skin {
  Tone skin, shade;
  std::uint32_t line, lip, blush;
};
// From light to dark.
constexpr Skin kSkins[] = {
    {{0xffe6d4, 0xf4c3a4}, {0xe9a988, 0xd98f70}, 0xa85a48, 0xd9746c, 0xf08a78},
    {{0xffdcc0, 0xeeb48c}, {0xdf9d74, 0xcd8358}, 0x9a5038, 0xcf6a5c, 0xee8468},
    {{0xf6cda2, 0xdfa272}, {0xcb8c5c, 0xb87644}, 0x85462c, 0xc06250, 0xe07a58},
    {{0xe6b587, 0xc88a58}, {0xb27646, 0x9c6034}, 0x6e3a22, 0xae5846, 0xd06c4a},
    {{0xc98f62, 0xa36a40}, {0x8e5a34, 0x784626}, 0x522a18, 0x964a3c, 0xb65a3c},
    {{0xa36d48, 0x7c4c2e}, {0x6c4026, 0x58321c}, 0x391c10, 0x7e3e34, 0x98482e},
    {{0x7f5238, 0x5a3724}, {0x4c2c1c, 0x3e2214}, 0x26120b, 0x6c3630, 0x743824},
};
constexpr Tone kHair[] = {{0x3a3842, 0x17161d}, {0x54392b, 0x2a1a14}, {0x80543a, 0x4a2d1e}, {0xb0603a, 0x6e301c},
                          {0xe0804a, 0xa04a24}, {0xf0cc80, 0xb98a44}, {0xc4ccd4, 0x848f9a}, {0xf4f5f6, 0xbcc5ce}};
// Indices into kHair, so both change together. Decide also counts on Black and DarkBrown standing
// before Brown, and on White following Grey.
enum { Black, DarkBrown, Brown, Auburn, Red, Blond, Grey, White };

struct Nation {
  Tone coat, trim, band;
  // Indices into kSkins and kHair. Skins {1, 1, 2, 2, 1, 3} give skin 1 in three cases of six,
  // skin 2 in two and skin 3 in one.
  std::vector<int> skins, hair;   // the more often, the more frequent
};
// Countries 1 to 6.
const Nation kNations[] = {
    {{0x2f5c94, 0x142c54},
     {0x5aa6ff, 0x2160c8},
     {0x2c5488, 0x142c54},
     {1, 1, 2, 2, 1, 3},
     {Black, Black, Black, DarkBrown}},
    {{0x5a4a96, 0x2a2058},
     {0xa884ff, 0x6a3fd0},
     {0x54448c, 0x2a2058},
     {0, 1, 1, 4, 5, 6},
     {Brown, DarkBrown, Blond, Auburn, Black}},
    {{0xa83a34, 0x5c1a20},
     {0xff7a62, 0xc92c2c},
     {0x98342f, 0x5c1a20},
     {1, 2, 3, 3, 4, 5},
     {DarkBrown, Black, Brown, DarkBrown}},
    {{0x2a7a58, 0x10402e},
     {0x5fd98a, 0x1f8f58},
     {0x28704f, 0x10402e},
     {0, 0, 1, 1, 5},
     {Red, Auburn, Brown, DarkBrown, Red}},
    {{0x8fa9be, 0x50697f},
     {0xbfe6ff, 0x6cb4ea},
     {0x5f7d95, 0x3a5268},
     {0, 0, 1, 1, 2},
     {Blond, Brown, Blond, DarkBrown}},
    {{0xd9ac5c, 0x966626},
     {0xffe08a, 0xe0982a},
     {0x8a5a24, 0x573410},
     {2, 3, 3, 4, 4, 5, 6},
     {Black, Black, DarkBrown}},
};
constexpr struct {
  Tone coat, trim;
} kCostumes[] = {{{0xf6f3ea, 0xb9b6c4}, {0xffe08a, 0xe0982a}}, {{0x8a2f5c, 0x4a1636}, {0xffc0dc, 0xe070a8}},
                 {{0x2c7f86, 0x0f4048}, {0xc0f4ee, 0x58c0b8}}, {{0x3a3a46, 0x16161e}, {0xd8dde6, 0x8c97a8}},
                 {{0xc98a2e, 0x7a4a14}, {0xfff0c0, 0xe8c060}}, {{0x5a7a3a, 0x2a4420}, {0xe4f0a8, 0xa4c050}}};
// The two browns come first because dark skins and black hair choose from these two alone.
constexpr std::uint32_t kEyes[] = {0x5a3a24, 0x3c2618, 0x4a7a9c, 0x5a8a6a, 0x7a5a34};
const Tones kTones = {   // the same for everybody
    {"white", {0xffffff, 0xd3dfe9}},   {"eyeball", {0xffffff, 0xe6ebee}},
    {"ink", {0x2a333d, 0x11171d}},     {"lash", 0x2a1c1a},
    {"mouth", {0x7a2a2c, 0x5a1c22}},   {"tongue", 0xe07a70},
    {"gold", {0xffe58a, 0xf0a52a}},    {"red", {0xf0685a, 0xb83034}},
    {"steel", {0xd5e0ea, 0x7f95aa}},   {"iron", {0x8496a6, 0x46586a}},
    {"leather", {0xa87048, 0x5e381e}}, {"fur", {0xfff2d4, 0xd8bc8c}},
    {"tie", {0x2a3a50, 0x121c2c}},     {"shirt", {0xcfe2f2, 0x9cb8cf}},
    {"work", {0x4f7299, 0x2b4666}},    {"knit", {0x3f5a78, 0x1f3148}},
    {"vest", {0xffa04a, 0xd8641c}},    {"glass", {0xdff6ff, 0x7db8d8}},
    {"frame", {0x3a3a44, 0x22222a}}};
constexpr Tone kScarves[] = {{0xf4ead8, 0xc9b592}, {0x4fa8a0, 0x226058}, {0xd88a72, 0x98483c}, {0x7488b8, 0x3a4a78}};
constexpr Tone kPlain[] = {
    {0x8a6a4a, 0x50382a}, {0x4a7a78, 0x244644}, {0x9a5a5a, 0x5a2c34}, {0x5a6a80, 0x2e3a4c}, {0x7a8a4a, 0x444f26}};

// Depends on nothing but its input and wraps at 32 bits, so a seed gives the same numbers on each
// machine. Hash(0) is 0.
std::uint32_t Hash(std::uint32_t n) {
  n = (n ^ n >> 16) * 0x7feb352d;
  n = (n ^ n >> 15) * 0x846ca68b;
  return n ^ n >> 16;
}

// One question after another to the same seed.
class Dice {
 public:
  explicit Dice(std::uint32_t seed) : mSeed(seed) {}
  template <class List>
  const auto& Pick(const List& list) {
    // Returns a reference into the list, whose address Decide keeps, so the list must outlive the
    // Sitter. An empty list would divide by zero.
    return std::data(list)[Next() % std::size(list)];
  }
  // 0 is never true and 100 always is; both occur in the table of covered heads.
  bool Chance(int percent) { return int(Next() % 100) < percent; }
  int Below(int end) { return int(Next() % end); }
  // A thousand steps from 0 to 999, so both ends can come up.
  float Between(float low, float high) { return low + (high - low) * (Next() % 1000) / 999.f; }

 private:
  // The sum comes before the hash because Hash leaves 0 at 0: a seed of 0 would otherwise repeat
  // it for ever.
  std::uint32_t Next() { return mSeed = Hash(mSeed + 0x9e3779b9); }
  std::uint32_t mSeed;
};

// All that is known of somebody, and what the dice add to it.
struct Sitter {
  bool woman, old, grown, scarfed, capped, freckled, studs;
  Post post;
  const Nation* nation;
  int costume;                               // 0: that of the nation
  int skin, hair, eyes, face, nose, beard;   // beard -1: none
  const Hair* style;
  const Layers *hat, *glasses, *scar;   // or none
  Tone plain{0}, scarf{0};
  float tilt, broad, browWidth;
  vec2 turned, stretched;   // the features: a turned head has them at one side
};

// Each roll moves the dice on, so a roll added, removed or moved changes the faces of everybody
// from there on. New questions belong at the end.
Sitter Decide(const Person& person) {
  // Young and grown three times in seven, old once.
  static constexpr Age ages[] = {Age::Young, Age::Young, Age::Young, Age::Grown, Age::Grown, Age::Grown, Age::Old};
  // Indexed by Post. An admiral wears a hat unless she has a headscarf; a doctor has none.
  static constexpr int covered[] = {0, 20, 70, 55, 85, 100, 55, 60, 65, 0};   // of a hundred, by post
  Dice dice(person.seed);
  // Zero means open, so Any must stay the first of its enum. The other value is rolled even if it
  // isn't needed, which keeps the later rolls the same whether or not the name tells.
  const auto known = [](auto told, auto otherwise) { return int(told) ? told : otherwise; };
  Sitter s{};
  s.woman = known(person.sex, dice.Chance(50) ? Sex::Woman : Sex::Man) == Sex::Woman;
  const Age age = known(person.age, dice.Pick(ages));
  s.old = age == Age::Old;
  s.grown = age == Age::Grown;
  s.post = known(person.post, Post(1 + dice.Below(9)));
  const int nation = known(person.nation, 1 + dice.Below(6));
  // No range check: a nation has to be 0, for open, or 1 to 6.
  s.nation = &kNations[nation - 1];
  s.costume = person.skin;
  s.skin = dice.Pick(s.nation->skins);
  // Brown serves as a count here: Below(2) gives Black or DarkBrown.
  s.hair = s.skin > 3 ? dice.Below(Brown) : dice.Pick(s.nation->hair);
  s.eyes = dice.Below(s.skin > 2 || s.hair == Black ? 2 : int(std::size(kEyes)));
  // After the eyes, which go by the hair of younger days. Grey plus 0 or 1 is Grey or White.
  if (s.old) s.hair = Grey + dice.Below(2);
  // Women get faces 0 to 2, men 1 to 4; 1 and 2 serve both.
  s.face = s.woman ? dice.Below(3) : 1 + dice.Below(4);
  s.nose = dice.Below(s.woman ? 3 : 4);
  // The dice come last, so women and the young skip these rolls and their later ones differ from
  // those of a man with the same seed.
  s.beard = !s.woman && age != Age::Young && dice.Chance(55) ? dice.Below(int(kBeards.size())) : -1;
  s.scarfed = s.woman && nation == 6 && dice.Chance(40);
  s.capped = !s.scarfed && dice.Chance(covered[int(s.post)]);
  s.style = s.scarfed ? &kHeadscarf
                      : &dice.Pick(s.woman                    ? kWomensHair
                                   : s.old && dice.Chance(60) ? kOldMensHair
                                                              : kMensHair);
  if (s.capped) s.hat = &dice.Pick(kHats[int(s.post)]);
  if (dice.Chance(s.old ? 30 : 10)) s.glasses = &dice.Pick(kGlasses);
  if (dice.Chance(5)) s.scar = &dice.Pick(kScars);
  // Here the dice come first, so the roll takes place for everybody.
  s.freckled = dice.Chance(25) && s.skin < 2 && !s.old;
  s.studs = s.woman && !s.scarfed && dice.Chance(35);
  s.plain = dice.Pick(kPlain);
  s.scarf = dice.Pick(kScarves);
  s.tilt = dice.Between(-3.5f, 3.5f);
  s.broad = s.woman ? dice.Between(0.96f, 1.02f) : dice.Between(0.98f, 1.06f);
  s.browWidth = s.woman ? 0.3f : dice.Between(0.5f, 1.3f);
  // Braces fix the order of the two rolls from left to right; as arguments of a function call they
  // could come in either order.
  s.turned = {dice.Between(-1.4f, 1.4f), dice.Between(0, 1.2f)};
  s.stretched = {s.broad * dice.Between(0.96f, 1.06f), dice.Between(0.95f, 1.06f)};
  return s;
}

Tones Colours(const Sitter& s) {
  const Skin& skin = kSkins[s.skin];
  const Tone& hair = kHair[s.hair];
  Tones tones = kTones;
  // insert leaves names that are already there alone, so a name from kTones can't be given a
  // personal tone this way.
  tones.insert({{"skin", skin.skin},
                {"neck", {skin.skin.bottom, skin.shade.bottom}},
                {"shade", skin.shade},
                {"line", skin.line},
                {"lip", s.woman ? skin.lip : skin.shade.top},
                {"blush", skin.blush},
                {"hair", hair},
                {"hairLow", hair.bottom},
                {"gloss", {0xffffff, hair.top}},
                {"brow", hair.bottom},
                {"eye", kEyes[s.eyes]},
                {"coat", s.nation->coat},
                {"trim", s.nation->trim},
                {"band", s.nation->band},
                {"plain", s.plain},
                {"scarf", s.scarf}});
  if (s.costume > 0) {
    // Beyond the last costume it starts again: with six of them, 7 takes the first.
    const auto& costume = kCostumes[std::size_t(s.costume - 1) % std::size(kCostumes)];
    // These names are in the map by now, so insert would do nothing; insert_or_assign replaces
    // them.
    for (const char* cloth : {"coat", "band", "plain"}) tones.insert_or_assign(cloth, costume.coat);
    tones.insert_or_assign("trim", costume.trim);
  }
  return tones;
}

// Where parts go: with the head, with the body, or with the features, which a turned head has at one side.
struct Stance {
  // `higher` lifts the part: 2 turns the shift of 0.5 into -1.5. Tilt and pivot are those of
  // Features, so that face and hair lean together about the neck.
  glm::mat3 Head(float higher = 0) const { return kView * Placed({0, 0.5f - higher}, {s.broad, 1}, s.tilt, kNeckAt); }
  glm::mat3 Body() const { return kView * Placed({0, -2}, {s.woman ? 0.92f : 1.03f, 1}); }
  glm::mat3 Features() const { return kView * Placed(s.turned, s.stretched, s.tilt, kNeckAt); }

  static inline const glm::mat3 kView = Placed({0, 0.6f}, vec2(1.16f));   // up to the picture's edges
  static constexpr vec2 kNeckAt{50, 74};
  // A reference, so the Sitter has to live as long as the Stance.
  const Sitter& s;
};

void PaintFeatures(SoftPainter& painter, const Sitter& s, const Expression& look) {
  if (s.old) painter.AddAll(kWrinkles);
  if (s.old && !s.woman) painter.AddAll(kFurrows);
  if (s.grown) painter.Add(kFold);
  if (s.freckled) painter.Add(kFreckles);
  // A look without an eye path has its eyes shut: eyeball, iris and lashes are left out and the
  // lid alone remains.
  const bool isOpen = !look.eye.empty();
  if (isOpen) {
    painter.Add("=eyeball " + look.eye);
    painter.AddAll(kIris);
  }
  // Painted after the iris, so that the lid covers its upper edge.
  painter.Add((s.woman ? "=lash/1.5 " : "=lash/1.1 ") + look.lid);
  if (s.woman && isOpen) painter.Add(kLashes);
  // The same path twice, first as a stroke of browWidth and then filled, so one shape gives thin
  // and heavy brows.
  painter.Add("=brow/" + std::to_string(s.browWidth) + " " + look.brow);
  painter.Add("=brow " + look.brow);
  painter.AddAll(kNoses[s.nose]);
  painter.AddAll(look.mouth);
  // Beards from index 3 on come with a moustache, which has to lie over the mouth, while the beard
  // itself is painted before the features. Mind the order of kBeards.
  if (s.beard >= 3) painter.AddAll(kMoustache);
  if (s.scar) painter.AddAll(*s.scar);
}

}

Image DrawPortrait(const Person& person, Mood mood, int edge) {
  const Sitter s = Decide(person);
  const Stance stance{s};
  SoftPainter painter(ivec2(edge), Colours(s));
  const auto add = [&](const glm::mat3& place, const Layers& layers) {
    painter.Place(place);
    painter.AddAll(layers);
  };
  // From here on the order is the depth: the hair at the back lies behind neck and clothes, and
  // the face covers the inner side of the ears.
  add(stance.Head(), s.style->back);
  add(stance.Body(), s.woman ? kSlimNeck : kNeck);
  add(stance.Body(), kUniforms[int(s.post)]);
  add(stance.Head(), kEars);
  // Needs no place of its own: the painter still has the head's from the line before.
  if (s.studs) painter.Add(kStuds);
  painter.Add("skin " + kFaces[s.face]);
  painter.AddAll(kCheeks);
  if (s.beard >= 0) painter.AddAll(kBeards[s.beard]);
  painter.Place(stance.Features());
  PaintFeatures(painter, s, kLooks[int(mood)]);
  // Under a hat the style has another front. This also sets the head's place again for the
  // glasses, after that of the features.
  add(stance.Head(), s.capped ? s.style->capped : s.style->front);
  if (s.glasses) painter.AddAll(*s.glasses);
  if (s.hat) add(stance.Head(2), *s.hat);   // leaves the brows free
  // Last of all, for hair that falls over the clothes.
  add(stance.Body(), s.style->over);
  return painter.Finish();
}

// In the order of Mood, as the index is cast to it. The space at the end belongs to the prefix, so
// that what remains is the bare name.
static constexpr std::string_view kMoods[] = {"face ", "happy face ", "worried face ", "stern face ", "blinking face "};
static constexpr std::pair<std::string_view, std::string_view> kTypical[] = {
    {"crew", "crew3_man_young_captain_nation1"},
    {"crew2", "crew1_woman_young_officer_nation1"},
    {"crew3", "crew9_man_old_admiral_nation3"}};

// The view points into `name` or into kTypical, so the caller's text must outlive it. "face " with
// nothing after it comes out empty and so is no face.
static std::pair<std::string_view, Mood> SitterNamed(std::string_view name) {   // empty: no face
  for (std::size_t mood = 0; mood < std::size(kMoods); ++mood)
    if (name.starts_with(kMoods[mood])) return {name.substr(kMoods[mood].size()), Mood(mood)};
  for (const auto& [title, person] : kTypical)
    if (name == title) return {person, Mood::Calm};
  // Both are needed: "_woman_" doesn't contain "_man_".
  const bool isPerson = name.find("_man_") != name.npos || name.find("_woman_") != name.npos;
  return {isPerson ? name : std::string_view(), Mood::Calm};
}

bool HasFace(std::string_view name) { return !SitterNamed(name).first.empty(); }

// Ask HasFace first: for another name the person is an empty text.
Image DrawFace(std::string_view name, int edge) {
  const auto [person, mood] = SitterNamed(name);
  return DrawPortrait(PersonNamed(person), mood, edge);
}

void DrawAvatar(Canvas& canvas, const Rect& rect, Colour rim, const std::string& picture) {
  static constexpr Paint grounds[] = {{0x5aa0d0ff, 0x1c3f62ff}, {0x8a7ad8ff, 0x3a2f78ff}, {0x5cbf9cff, 0x1d5a4cff},
                                      {0xe0a060ff, 0x7a4220ff}, {0xd87a8cff, 0x6e2a44ff}, {0xd4dde8ff, 0x62748aff},
                                      {0xf0dc74ff, 0x94701eff}, {0x54ccd6ff, 0x12606eff}};
  const float edge = rect.w;
  DrawShadow(canvas, rect, edge, edge * 0.1f, 3);
  const float border = edge > 50 ? 3 : 2;
  // The product is shifted before the remainder is taken, so its upper half chooses among the
  // eight grounds. The same picture name keeps its ground.
  canvas.Draw(
      {.rect = rect, .radius = edge, .fill = grounds[(SeedOf(picture) * 2654435761u >> 16) % std::size(grounds)]});
  const Rect inside = rect.Inset(border);
  const bool isClose = HasFace(picture) && edge < 60;   // in lists the face fills the ring
  const Rect part = isClose ? Rect{0.11f, 0.03f, 0.78f, 0.78f} : Rect{0, 0, 1, 1};
  if (!picture.empty())
    canvas.Draw({.rect = inside,
                 .radius = inside.w / 2,
                 .picture = IconPicture(picture, int(std::ceil(inside.w * canvas.PixelsPerUnit() / part.w))),
                 .part = part});
  // After the picture, whose edge it covers.
  canvas.Draw({.rect = rect, .radius = edge, .border = border, .fill = 0, .edge = rim});
}

static void Breathe(Canvas& canvas, const Rect& rect, const std::string& name, const Motion& motion) {
  const float breath = motion.act.empty() ? 0 : std::sin(float(motion.acted) * 2.4f);
  const Rect face = Rect::Around(rect.Centre(), std::min(rect.w, rect.h) * 0.95f);
  // Stretches by up to 1.5 percent from the lower edge, so the head rises and the shoulders stay.
  // Without an act the breath is 0 and the scale 1.
  const Pushed breathing(canvas,
                         {.scale = vec2(1, 1 + 0.015f * breath), .pivot = {face.x, face.y + face.h}, .moving = true});
  // Shut for 0.14 of every 3.3 seconds. Just the calm "face " can blink, since "blinking happy
  // face " is no prefix in kMoods.
  const bool blinks = !motion.act.empty() && std::fmod(motion.seconds, 3.3) < 0.14 && name.starts_with("face ");
  DrawAvatar(canvas, face, theme::LINE_STRONG, blinks ? "blinking " + name : name);
}
static const IconKind kPeople{HasFace, DrawFace, Breathe};

}
