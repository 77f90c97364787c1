// Draws each kind of face, and decides by a sprite's name which one it gets.
#include "engine/widgets/skin_faces.h"

#include <unordered_map>

#include "engine/lang/parse.h"
#include "engine/widgets/skin_names.h"

using namespace view;
namespace style = view::theme;

// A template or code that darkens a button wants it to look out of use.
ButtonState FaceWork::Button() const {
  const Colour4& tint = state.tint;
  if (tint.r + tint.g + tint.b < 1.2f) return ButtonState::Disabled;
  return static_cast<ButtonState>(state.button);
}

namespace {

int Number(const FaceWork& work) { return ParseOrZero(work.detail); }
Rect SquareAtLeft(const Rect& rect) { return Rect::Around({rect.x + 12, rect.Centre().y}, 24); }
Rect Groove(const Rect& rect) { return rect.h > 12 ? Rect::Around(rect.Centre(), rect.w, 10) : rect; }

// Grounds
void Nothing(const FaceWork&) {}
void GlassPanel(const FaceWork& work) { DrawPanel(work.canvas, work.rect, std::min(14.f, work.rect.h / 4)); }
void Sheet(const FaceWork& work) {
  DrawSheet(work.canvas, work.rect);
  if (work.detail == "title")
    DrawDivider(work.canvas, {work.rect.x + 40, work.rect.y + 51, work.rect.w - 80, 1.5f});
}
void Popup(const FaceWork& work) {
  DrawShade(work.canvas);
  Sheet(work);
}
void Mask(const FaceWork& work) { work.canvas.Draw({.rect = work.rect, .fill = Fade(0x03080eff, 0.55f)}); }
void Page(const FaceWork& work) {
  const Rect head{work.rect.x - 400, work.rect.y, work.rect.w + 800, 64};
  work.canvas.Draw({.rect = head, .fill = {0x07111cd8, 0x0b1826a0}});
  work.canvas.Draw({.rect = {head.x, head.y + 64, head.w, 1}, .fill = style::LINE});
}
void HeadShade(const FaceWork& work) { work.canvas.Draw({.rect = work.rect, .fill = {0x050c16b0, 0x050c1600}}); }
void FootShade(const FaceWork& work) { work.canvas.Draw({.rect = work.rect, .fill = {0x050c1600, 0x050c16d8}}); }
void Pill(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect, .radius = work.rect.h / 2, .border = 1, .fill = {0x07111cb8, 0x0d2033c8},
                    .edge = style::LINE});
}
void RowFace(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect, .radius = 8, .border = 1, .fill = {0x1b355070, 0x13263970}, .edge = 0x9cc8ec20});
}
void Divider(const FaceWork& work) {
  const bool upright = work.rect.h > work.rect.w;
  work.canvas.Draw({.rect = upright ? work.rect.Inset(0, work.rect.h * 0.15f) : work.rect, .fill = style::LINE});
}
void Glow(const FaceWork& work) {
  work.canvas.Draw({.rect = work.rect.Inset(-3), .radius = style::RADIUS + 3, .soft = 10, .fill = Fade(style::GOLD, 0.7f)});
  work.canvas.Draw({.rect = work.rect, .radius = style::RADIUS, .border = 3, .fill = 0, .edge = style::GOLD});
}
void Backcloth(const FaceWork& work) {
  const Colour tone = style::COUNTRY[StableNumber(work.detail) % 6];
  work.canvas.Draw({.rect = work.rect, .radius = 12, .border = 1, .fill = {0x1a3148ff, 0x0a1522ff}, .edge = style::LINE});
  work.canvas.Draw({.rect = work.rect, .radius = 12, .fill = {Fade(tone, 0.30f), Fade(tone, 0.02f)}});
  const float edge = std::round(std::min(work.rect.w, work.rect.h) * 0.7f);
  work.canvas.Icon(Rect::Around(work.rect.Centre(), edge), "compass", 0xffffff30);
}

// Buttons
void WithIcon(const FaceWork& work) {
  if (!work.detail.empty())
    work.canvas.Icon(Rect::Around({work.rect.x + 28, work.rect.Centre().y}, 26), IconFor(work.detail));
}
void Primary(const FaceWork& work) { DrawButtonFace(work.canvas, work.rect, ButtonKind::Primary, work.Button()), WithIcon(work); }
void Secondary(const FaceWork& work) {
  DrawButtonFace(work.canvas, work.rect, ButtonKind::Secondary, work.Button()), WithIcon(work);
}
void Danger(const FaceWork& work) { DrawButtonFace(work.canvas, work.rect, ButtonKind::Danger, work.Button()), WithIcon(work); }
void Start(const FaceWork& work) { DrawStartFace(work.canvas, work.rect, work.Button()); }
void Round(const FaceWork& work) {
  const Rect disc = Rect::Around(work.rect.Centre(), std::min(work.rect.w, work.rect.h));
  DrawRoundButton(work.canvas, disc, IconFor(work.detail), work.Button());
}
void Logo(const FaceWork& work) {   // heavy letters before a compass star; made for 620 x 330
  const vec2 c = work.rect.Centre() + vec2(0, 13);
  work.canvas.Draw({.rect = Rect::Around(c, 340), .radius = 170, .soft = 110, .fill = 0xbfe6ff40});
  work.canvas.Icon(Rect::Around(c + vec2(0, 2), 330), "compass");
  const auto place = [&](int i) { return c + vec2((i - 1.5f) * 142, i % 2 ? 6.f : -6.f); };
  for (int i = 0; i < 4; ++i)
    work.canvas.Draw({.rect = Rect::Around(place(i), 138), .radius = 40, .soft = 34, .fill = 0x1a0d1c78});
  for (int i = 0; i < 4; ++i) work.canvas.Icon(Rect::Around(place(i), 148), "logo" + std::to_string(i + 1));
}
void Ribbon(const FaceWork& work) {   // a blue band with folded ends
  const Rect& band = work.rect;
  for (const float side : {-1.f, 1.f})
    work.canvas.Draw({.rect = Rect::Around(band.Centre() + vec2(side * (band.w / 2 + 6), 7), 44, 28), .radius = 2,
                      .skew = side * 0.3f, .fill = {0x17406bff, 0x0c2440ff}});
  work.canvas.Draw({.rect = band, .radius = 3, .border = 1, .fill = {0x2f74b4ff, 0x1b4a7eff}, .edge = 0xbfe0ff90});
}
void IconKey(const FaceWork& work) { DrawIconButton(work.canvas, work.rect, IconFor(work.detail), false, work.Button()); }
void Entry(const FaceWork& work) {
  const float grown = work.state.button == Button::State::Pressed ? 44 : 48;
  work.canvas.Icon(Rect::Around({work.rect.Centre().x, work.rect.y + 27}, grown), IconFor(work.detail));
}
void Close(const FaceWork& work) {
  const Colour ink = work.state.button == Button::State::Normal ? style::TEXT_SOFT : style::TEXT;
  work.canvas.Icon(Rect::Around(work.rect.Centre(), 18), "cross", ink);
}
void Back(const FaceWork& work) { DrawIconButton(work.canvas, work.rect, "back", false, work.Button()); }
void Add(const FaceWork& work) {
  const Rect disc = Rect::Around(work.rect.Centre(), 24);
  const vec2 c = disc.Centre();
  work.canvas.Draw({.rect = disc, .radius = 12, .fill = {style::GOOD, style::GOOD_LOW}});
  work.canvas.Line(c - vec2(4, 0), c + vec2(4, 0), 2.4f, style::TEXT);
  work.canvas.Line(c - vec2(0, 4), c + vec2(0, 4), 2.4f, style::TEXT);
}
void Tabs(const FaceWork& work) { DrawTabsFace(work.canvas, work.rect); }
void TabOn(const FaceWork& work) { DrawTabFace(work.canvas, work.rect); }

// Values
void Check(const FaceWork& work) { DrawCheckBox(work.canvas, SquareAtLeft(work.rect), false); }
void CheckOn(const FaceWork& work) { DrawCheckBox(work.canvas, SquareAtLeft(work.rect), true); }
void Radio(const FaceWork& work) { DrawRadio(work.canvas, SquareAtLeft(work.rect), false); }
void RadioOn(const FaceWork& work) { DrawRadio(work.canvas, SquareAtLeft(work.rect), true); }
Rect SwitchPart(const Rect& rect) { return {rect.x, rect.Centre().y - 14, 58, 28}; }
void Switch(const FaceWork& work) { DrawToggle(work.canvas, SwitchPart(work.rect), false); }
void SwitchOn(const FaceWork& work) { DrawToggle(work.canvas, SwitchPart(work.rect), true); }
void GrooveFace(const FaceWork& work) { DrawBar(work.canvas, Groove(work.rect), 0); }
void Fill(const FaceWork& work) {
  const Rect groove = Groove(work.rect);
  const Paint paint = work.detail == "gold"   ? Paint(style::GOLD, style::GOLD_LOW)
                      : work.detail == "good" ? Paint(style::GOOD, style::GOOD_LOW)
                      : work.detail == "bad"  ? Paint(style::BAD, style::BAD_LOW)
                                              : Paint(style::CYAN, style::CYAN_LOW);
  DrawBar(work.canvas, groove, work.state.fill, paint);
}
void Thumb(const FaceWork& work) {
  const Rect disc = Rect::Around(work.rect.Centre(), 26);
  work.canvas.Draw({.rect = disc.Moved(0, 2), .radius = 13, .soft = 6, .fill = style::SHADOW});
  work.canvas.Draw({.rect = disc, .radius = 13, .border = 2, .fill = {0xffffffff, 0xd6e4eeff}, .edge = style::CYAN});
}
void Field(const FaceWork& work) { DrawFieldFace(work.canvas, work.rect, work.state.button == Button::State::Pressed); }
void Choice(const FaceWork& work) { DrawDropDownFace(work.canvas, work.rect, work.detail == "open"); }
void ListFace(const FaceWork& work) { DrawListFace(work.canvas, work.rect); }
void ListRow(const FaceWork& work) { DrawListRow(work.canvas, work.rect); }
void ScrollThumb(const FaceWork& work) { DrawScrollBar(work.canvas, work.rect, 0, 1); }

// Things
void Money(const FaceWork& work) {
  Pill(work);
  work.canvas.Icon(Rect::Around({work.rect.x + 18, work.rect.Centre().y}, 26), IconFor(work.detail));
  Add({work.canvas, {work.rect.x + work.rect.w - 34, work.rect.y, 34, work.rect.h}, work.detail, work.state});
}
void SlotFace(const FaceWork& work) { DrawSlotFace(work.canvas, work.rect, std::clamp(Number(work), 0, 4)); }
void Dot(const FaceWork& work) { DrawRedDot(work.canvas, work.rect.Centre(), 0); }
void Portrait(const FaceWork& work) { DrawAvatar(work.canvas, work.rect, style::GOLD, work.detail); }
void FlagFace(const FaceWork& work) { DrawFlag(work.canvas, work.rect, std::clamp(Number(work), 1, 6)); }
void Stars(const FaceWork& work) {
  const int of = std::max(1, int(work.rect.w / work.rect.h + 0.5f));
  DrawStars(work.canvas, work.rect, std::clamp(Number(work), 0, of), of);
}
void Tag(const FaceWork& work) {
  const Colour tone = work.detail.empty() ? style::GOLD : style::RARITY[std::clamp(Number(work), 0, 4)];
  work.canvas.Draw({.rect = work.rect, .radius = 5, .fill = {tone, work.detail.empty() ? style::GOLD_LOW : Fade(tone, 0.75f)}});
}
void Toast(const FaceWork& work) { DrawToast(work.canvas, work.rect, IconFor(work.detail), "", style::CYAN); }
void Icon(const FaceWork& work) {
  const float edge = std::round(std::min(work.rect.w, work.rect.h));
  work.canvas.Icon(Rect::Around(work.rect.Centre(), edge), work.detail, work.Tint());
}

struct NamedFace {
  std::string_view word;
  void (*draw)(const FaceWork&);
  vec2 size{0};
};
constexpr NamedFace kFaces[] = {
    {"panel", GlassPanel}, {"sheet", Sheet}, {"popup", Popup}, {"mask", Mask}, {"page", Page}, {"headshade", HeadShade},
    {"footshade", FootShade}, {"pill", Pill}, {"rowface", RowFace}, {"divider", Divider}, {"glow", Glow}, {"backcloth", Backcloth},
    {"none", Nothing}, {"plain", Nothing}, {"link", Nothing}, {"tab", Nothing}, {"primary", Primary, {160, 46}},
    {"secondary", Secondary, {160, 46}}, {"danger", Danger, {160, 46}}, {"start", Start, {292, 106}},
    {"round", Round, {58, 58}}, {"disc", Round, {40, 40}}, {"logo", Logo, {620, 330}}, {"ribbon", Ribbon, {260, 32}}, {"icon", IconKey, {46, 46}}, {"entry", Entry, {92, 74}}, {"close", Close, {44, 44}},
    {"back", Back, {56, 40}}, {"add", Add, {34, 34}}, {"tabs", Tabs}, {"tabOn", TabOn}, {"check", Check, {24, 24}},
    {"checkOn", CheckOn, {24, 24}}, {"radio", Radio, {24, 24}}, {"radioOn", RadioOn, {24, 24}}, {"switch", Switch, {58, 28}},
    {"switchOn", SwitchOn, {58, 28}}, {"groove", GrooveFace}, {"fill", Fill}, {"thumb", Thumb, {28, 28}}, {"field", Field},
    {"choice", Choice}, {"list", ListFace}, {"listrow", ListRow}, {"scrollbar", ScrollThumb}, {"money", Money, {148, 34}},
    {"slot", SlotFace, {68, 68}}, {"dot", Dot, {18, 18}}, {"avatar", Portrait, {72, 72}}, {"flag", FlagFace, {36, 24}},
    {"stars", Stars, {100, 20}}, {"tag", Tag, {50, 22}}, {"toast", Toast, {260, 40}}};

const NamedFace* FindFace(std::string_view word) {
  for (const NamedFace& face : kFaces)
    if (face.word == word) return &face;
  return nullptr;
}

Face Made(std::string_view word, std::string detail = "") {
  const NamedFace* face = FindFace(word);
  return {face->draw, face->size, std::move(detail)};
}

bool HasAny(const PictureName& name, std::initializer_list<const char*> words) {
  for (const char* word : words)
    if (name.Has(word)) return true;
  return false;
}

// The game's own names: "button_hong", "S_violet", "d_lv", "iconBottomNewD_01", "flag3".
Face FaceByWords(std::string_view name) {
  const PictureName read = ReadName(name);
  const int rarity = RarityIn(read);
  if (HasAny(read, {"button", "btn", "anniu", "an"}) && read.words.size() > 1) {
    if (HasAny(read, {"hong", "red"})) return Made("danger");
    return Made(HasAny(read, {"yellow", "huang", "orange", "cheng"}) ? "primary" : "secondary");
  }
  if (read.Has("flag") && read.number > 0) return Made("flag", std::to_string((read.number - 1) % 6 + 1));
  if (HasAny(read, {"point", "hongdian"}) && HasAny(read, {"red", "hongdian"})) return Made("dot");
  if (HasAny(read, {"select", "selected", "choose", "xuan", "xuanzhong", "highlight", "guang"})) return Made("glow");
  if (read.words.size() == 2 && HasAny(read, {"s", "d"}) && rarity >= 0) return Made("slot", std::to_string(rarity));
  const bool isGround = HasAny(read, {"bottom", "quality", "pinzhi", "kuang", "frame", "slot", "keng", "di", "bg", "bj",
                                      "background", "ground", "base", "pinzhikuang"});
  if (isGround && (rarity >= 0 || HasAny(read, {"bottom", "quality", "pinzhi", "kuang", "slot", "keng"})))
    return Made("slot", std::to_string(rarity >= 0 ? rarity : std::clamp(read.number - 1, 0, 4)));
  if (isGround) return Made("rowface");
  if (read.Has("line") || read.Has("xian")) return Made("divider");
  if (read.Has("tiao") || read.Has("bar")) return Made("fill");
  if (read.Has("mask") || read.Has("zhezhao")) return Made("mask");
  return {Icon, {40, 40}, IconFor(name)};
}

}

const Face& FaceNamed(std::string_view name) {
  static std::unordered_map<std::string, Face> known;
  const auto [entry, isNew] = known.try_emplace(std::string(name));
  if (isNew) {
    const std::size_t slash = std::min(name.find('/'), name.size());
    const std::string_view word = name.substr(0, slash);
    entry->second = name.empty()      ? Made("none")
                    : FindFace(word) ? Made(word, std::string(name.substr(std::min(slash + 1, name.size()))))
                                     : FaceByWords(name);
  }
  return entry->second;
}
