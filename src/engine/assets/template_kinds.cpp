// The words that say what a node is: texts, pictures, controls, containers.
#include <cmath>

#include "engine/assets/composition.h"
#include "engine/assets/plain_button.h"
#include "engine/assets/tab_row.h"
#include "engine/assets/template_making.h"
#include "engine/view/theme.h"
#include "engine/widgets/backdrop.h"
#include "engine/widgets/effect_picture.h"
#include "engine/widgets/presence.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/skin.h"
#include "engine/widgets/tween.h"

using view::vec2;

// Reads a line that a kind brings along with the same parser as written nodes, and gives it the
// place of the node that brings it, so it still points to a line in the template.
static TemplateNode Part(const Making& making, const std::string& line) { return ReadNode(line, making.text.place); }

// Looks at direct children only and returns the first of that name, or null.
static Weak<SceneObject> ChildNamed(const SceneObject& object, std::string_view name) {
  for (std::size_t i = 0; i < object.ChildCount(); ++i)
    if (object.Child(i)->name == name) return object.Child(i);
  return nullptr;
}
// A missing child gives null here instead of an error. MakeInput counts on that: its "Limit" is
// only there for short limits.
template <class T>
static Weak<T> PartNamed(const SceneObject& object, std::string_view name) {
  const Weak<SceneObject> child = ChildNamed(object, name);
  return child ? child->Get<T>() : nullptr;
}

vec2 PairOf(std::string_view text) {
  // "760,520" gives 760 and 520, "14" gives 14 twice; parts after the second are ignored.
  const List<std::string> parts = Split(text, ",");
  const float first = ParseStrict<float>(parts[0]);
  return {first, parts.size() > 1 ? ParseStrict<float>(parts[1]) : first};
}

// The highest byte becomes the first component and the lowest the last, each brought to 0 to 1:
// 0xff8800ff gives 1, 0.53, 0, 1.
static Colour4 ToColour4(view::Colour c) {
  return {(c >> 24) / 255.f, (c >> 16 & 255) / 255.f, (c >> 8 & 255) / 255.f, (c & 255) / 255.f};
}

Colour4 ColourNamed(std::string_view name) {
  using namespace view::theme;
  static const Dict<std::string, view::Colour> colours{
      {"text", TEXT},       {"soft", TEXT_SOFT}, {"faint", TEXT_FAINT}, {"gold", GOLD},        {"cyan", CYAN},
      {"good", GOOD},       {"bad", BAD},        {"ink", GOLD_INK},     {"common", RARITY[0]}, {"fine", RARITY[1]},
      {"ally", ALLY},       {"enemy", ENEMY},    {"rare", RARITY[2]},   {"epic", RARITY[3]},   {"legendary", RARITY[4]},
      {"white", 0xffffffff}};
  // Theme names are tried first; only what isn't one of them is read as hexadecimal digits.
  if (const view::Colour* colour = colours.TryGet(std::string(name))) return ToColour4(*colour);
  std::uint32_t value = 0;
  const auto end = std::from_chars(name.data(), name.data() + name.size(), value, 16);
  // from_chars stops at the first character that is no digit, so the end must be reached as well:
  // "ff88zz" has the right length but stops after four. Eight digits just fit into 32 bits, so no
  // accepted text can overflow.
  if (end.ptr != name.data() + name.size() || (name.size() != 6 && name.size() != 8))
    throw GameError(Format("no such colour: {0}", name));
  // Six digits carry no alpha, so they move up a byte and become opaque: ff8800 turns into
  // ff8800ff.
  return ToColour4(name.size() == 6 ? value << 8 | 0xff : value);
}

// Texts

namespace {
struct TextRole {
  std::string_view word;
  view::TextStyle style;
};
// KindNamed refers to these rows by position, "label" as MakeText<0> up to "start" as MakeText<6>.
// A row put in between shifts all that follow, so both lists have to change together.
constexpr TextRole kRoles[] = {{"label", view::theme::BODY},
                               {"title", view::theme::TITLE},
                               {"heading", view::theme::HEADING},
                               {"strong", view::theme::LABEL},
                               {"caption", view::theme::CAPTION},
                               {"number", view::theme::NUMBER},
                               {"start", {38, 0xfffdf4ff, true, 0x7a2a06d0}}};
}

// Rounded up to whole units: a font of 15 needs 21.75 and gets 22, the height that the caption of
// an "entry" button is given.
float LineHeightOf(float fontSize) { return std::ceil(fontSize * 1.45f); }

// Copies the style of the role onto a new label. A role that isn't in kRoles raises no error and
// leaves the label with its own defaults.
static Label& AddLabel(SceneObject& object, std::string_view role) {
  Label& label = object.Add<Label>();
  for (const TextRole& candidate : kRoles) {
    if (candidate.word != role) continue;
    label.fontSize = candidate.style.size;
    label.bold = candidate.style.bold;
    // Plain white takes the ink that goes with the button below it.
    if (candidate.style.colour != view::theme::TEXT) label.color = ToColour4(candidate.style.colour);
    // An outline colour of zero means that the role has none.
    if (candidate.style.outline) {
      label.effectStyle = Label::Effect::Outline;
      label.effectDistance = {0, 0};   // as wide as fits the letters
      label.effectColor = ToColour4(candidate.style.outline);
    }
  }
  return label;
}

bool IsTextRole(std::string_view word) {
  // Lettering has no row in kRoles, because MakeLettering borrows the style of "title"; it has to
  // be named here by itself.
  if (word == "lettering") return true;
  for (const TextRole& role : kRoles)
    if (role.word == word) return true;
  return false;
}

// Reads the sprite that the parent has at this moment, so the kinds of the parent must have been
// applied before its children are made. The slash in the comparison keeps out names that merely
// begin with "tag".
static bool IsOnTag(const Making& making) {
  const Weak<Sprite> face = making.parent ? making.parent->object.Get<Sprite>() : nullptr;
  return face && (face->spriteName == "tag" || face->spriteName.starts_with("tag/"));
}

template <std::size_t Role>
static void MakeText(Making& making, const std::string&) {
  Label& label = AddLabel(making.object, kRoles[Role].word);
  if (IsOnTag(making)) label.color = Colour4();   // soft letters would be lost there
  // Only a title directly below the popup shrinks to the size of a heading. This has to come
  // before the box is measured, as the line height follows from the font size.
  if (kRoles[Role].word == "title" && making.parent && making.parent->Has("popup"))
    label.fontSize = view::theme::HEADING.size;
  making.box.least = {40, LineHeightOf(label.fontSize)};
  making.box.weight.x = making.box.stretch.x = 1;
}

static void MakeLettering(Making& making, const std::string& metal) {
  static constexpr std::string_view metals[] = {"gold", "ice", "rose", "jade", "fire"};
  // No value means gold. What the label stores is the position in this list, so "jade" becomes 3
  // and a changed order would change what templates show.
  const auto known = std::find(std::begin(metals), std::end(metals), metal.empty() ? metals[0] : metal);
  if (known == std::end(metals)) throw GameError(Format("no such lettering: {0}", metal));
  AddLabel(making.object, "title").lettering = int(known - metals);
  making.box.least = {220, 64};
}

// Pictures

// A node has one face: a button that is also a toggle shows the one that isn't plain.
static Sprite& AddSprite(SceneObject& object, const std::string& name) {
  Sprite& sprite = object.GetOrAdd<Sprite>();
  // The order of the words in a node doesn't matter: "plain" fills an empty name but never
  // replaces one, while another name replaces "plain". With plain and check on one node, both
  // orders end with check.
  if (sprite.spriteName.empty() || name != "plain") sprite.spriteName = name;
  // Keeps the button's normal sprite equal to the one shown. It only works if the Button is there
  // already, which is why MakeButton adds it before it calls this.
  if (const Weak<Button> button = object.Get<Button>()) button->normalSprite = sprite.spriteName;
  return sprite;
}

// The first picture in a stack of them is their ground.
static bool IsGround(const Making& making) {
  // The parent must be a face that stacks its children. Siblings are told apart by name, so a
  // later one with the name of the first would count as the ground too.
  const Making* parent = making.parent;
  return parent && parent->isFace && parent->box.flow == Box::Flow::Stack && !parent->text.children.empty() &&
         parent->text.children.front().name == making.text.name;
}

static void MakeSprite(Making& making, const std::string& name) {
  AddSprite(making.object, name);
  // Only a written sprite=tabs gets this; MakeTabs calls AddSprite directly and adds a TabRow
  // instead.
  if (name == "tabs") making.object.Add<TabGround>();
  making.isFace = true;
  making.box.least = PictureSize(name);
  // A picture without a known width gets 24 by 24, so that it still takes up room.
  if (making.box.least.x <= 0) making.box.least = {24, 24};
  // The ground covers its parent unless the template gives it a size or a side of its own.
  if (IsGround(making) && !making.Has("size") && !making.Has("side")) making.box.place = Box::Place::Cover;
}

template <class Picture>
static void MakeTexture(Making& making, const std::string& path) {
  making.object.Add<Picture>().path = path;
  making.isFace = true;
  making.box.least = {96, 96};
  // On top of another face, such as a slot or a button, a texture asks for much less room than the
  // 96 by 96 it takes when it stands alone.
  if (making.parent && making.parent->isFace) {
    making.box.least = {24, 24};
    making.box.stretch = {0.82f, 0.82f};
  }
}

// Containers

static void SetPadding(Box& box, float across, float down) {
  box.padLeft = box.padRight = across;
  box.padTop = box.padBottom = down;
}

static void MakeRow(Making& making, const std::string&) {
  making.box.flow = Box::Flow::Row;
  making.box.gap = view::theme::GAP;
  making.box.start = 0;
  // Rows switch texts to the left edge. MakeColumn leaves the flag as it finds it, so MakeCard and
  // MakeTable set it themselves.
  making.leftAligned = true;
  making.box.stretch.x = 1;
}
static void MakeColumn(Making& making, const std::string&) {
  making.box.flow = Box::Flow::Column;
  making.box.gap = view::theme::GAP;
  making.box.start = 0;
  making.box.weight.x = 1;
  making.box.stretch = {1, 1};
}
// Sets no flow, only the mark of a face. That is what lets IsGround and MakeTexture treat the
// children as lying on top of it.
static void MakeStack(Making& making, const std::string&) { making.isFace = true; }

// A column with a picture behind it and padding inside; without a value the picture is "panel". It
// doesn't set isFace, so textures placed in it keep their full 96 by 96.
static void MakeCard(Making& making, const std::string& face) {
  AddSprite(making.object, face.empty() ? "panel" : face);
  MakeColumn(making, "");
  making.leftAligned = true;
  SetPadding(making.box, 16, 14);
}

static void MakeSlot(Making& making, const std::string& rarity) {
  AddSprite(making.object, rarity.empty() ? "slot" : "slot/" + rarity);
  making.isFace = true;
  making.leftAligned = false;
  making.box.least = {68, 68};
  making.box.isFrame = true;
}

static void MakePanel(Making& making, const std::string& edge) {
  making.object.Add<Panel>().clipping = edge == "clip";
  // Only the width decides: size=760,520 is narrower than 1280 and counts as smaller. A root
  // without a size, or one at least as wide as the screen, is whole; a panel below another node is
  // not.
  const bool isSmaller = making.text.Has("size") && PairOf(making.text.Value("size")).x < kScreen.x;
  making.isWhole = !making.parent && !isSmaller;
}

// Fills the screen even when nested, but only the root gets a Presence, so an inner screen or page
// has no way of appearing of its own. GetOrAdd allows the node to have a Panel from another word.
static void MakeWhole(Making& making, Presence::Way way) {
  making.object.GetOrAdd<Panel>();
  making.isWhole = true;
  if (!making.parent) making.object.Add<Presence>().way = way;
}
static void MakeScreen(Making& making, const std::string&) { MakeWhole(making, Presence::Way::Fade); }

static void MakePage(Making& making, const std::string& kind) {
  // An "open" page fades in and gets neither backdrop nor page picture. Any other comes from the
  // right with a Backdrop, and shows "page" only if one of its direct children belongs in the
  // head.
  const bool isOpen = kind == "open";
  MakeWhole(making, isOpen ? Presence::Way::Fade : Presence::Way::Right);
  if (!isOpen) making.object.Add<Backdrop>();
  const bool hasHead = std::any_of(making.text.children.begin(), making.text.children.end(), InHead);
  AddSprite(making.object, hasHead && !isOpen ? "page" : "none");
  making.object.Add<BoxCollider>();
  making.leftAligned = true;
}

static void MakePopup(Making& making, const std::string& kind) {
  making.object.GetOrAdd<Panel>();
  making.object.Add<Presence>().way = Presence::Way::Grow;
  bool hasTitle = false;
  // Titles are looked for among the direct children only; one that sits deeper inside a row or
  // column doesn't change the picture.
  for (const TemplateNode& child : making.text.children) hasTitle |= child.Has("title");
  // A popup inside another node is a "sheet" that blocks nothing around it, unless it is "dark".
  // With a title, a nested one shows "sheet/title", and a root or dark one "popup/title".
  const bool isAlone = !making.parent || kind == "dark";
  AddSprite(making.object, std::string(isAlone ? "popup" : "sheet") + (hasTitle ? "/title" : ""));
  BoxCollider& collider = making.object.Add<BoxCollider>();
  if (isAlone) collider.size = {4000, 4000, 0};   // nothing behind it can be tapped
  making.leftAligned = false;
  making.box.least = {470, 306};
}

static void MakeTabs(Making& making, const std::string&) {
  AddSprite(making.object, "tabs");
  making.object.Add<TabRow>();
  MakeRow(making, "");
  // Must follow MakeRow, which sets the gap of the theme.
  making.box.gap = 3;
  SetPadding(making.box, 3, 3);
  // A tab is at least 38 high, and the padding of 3 above and below makes 44.
  making.box.least.y = 44;
}

static void MakeGrid(Making& making, const std::string&) {
  making.object.Add<Grid>();
  making.box.flow = Box::Flow::Grid;
  making.box.gap = view::theme::GAP;
  making.box.weight = making.box.stretch = {1, 1};
}

static void MakeTable(Making& making, const std::string&) {
  Table& table = making.object.Add<Table>();
  table.columns = 1;
  table.pivot = Pivot::Top;
  MakeColumn(making, "");
  making.leftAligned = true;
}

static void MakeScroll(Making& making, const std::string& direction) {
  making.object.GetOrAdd<Panel>().clipping = direction != "open";
  ScrollView& scroll = making.object.Add<ScrollView>();
  // "open" also runs across, but without clipping; "horizontal" runs across and clips. Any other
  // value, or none, scrolls down and clips.
  const bool across = direction == "horizontal" || direction == "open";
  scroll.movement = across ? ScrollView::Movement::Horizontal : ScrollView::Movement::Vertical;
  making.object.Add<BoxCollider>();
  making.box.flow = across ? Box::Flow::Row : Box::Flow::Column;
  making.box.endless = true;
  making.box.start = 0;
  making.box.gap = view::theme::GAP;
  making.box.weight = making.box.stretch = {1, 1};
}

static void MakeWrap(Making& making, const std::string&) { making.object.Add<WrapContent>(); }

// Controls

namespace {
// What a button of one kind needs: its word is also the name of its sprite, and the caption holds
// template words for the label that BringCaption creates. An empty caption means a button without
// a label of its own.
struct Face {
  std::string_view word;
  vec2 size;
  std::string_view caption;   // words of the label that it brings along
  float below = 0;            // room for one that stands under it
};
constexpr std::string_view kInside = "strong fill";
constexpr std::string_view kUnder = "number font=14 size=110,20 side=bottom offset=0,-17";
// The first row is the fallback of MakeButton, so "secondary" has to stay in front.
constexpr Face kButtons[] = {{"secondary", {160, 46}, kInside},
                             {"primary", {160, 46}, kInside},
                             {"danger", {160, 46}, kInside},
                             {"start", {292, 106}, "start fill"},
                             {"round", {58, 58}, kUnder, 16},
                             {"disc", {40, 40}, ""},
                             {"entry", {92, 74}, "strong font=15 size=92,22 side=bottom offset=0,4"},
                             {"tab", {116, 38}, kInside},
                             {"link", {88, 44}, "strong fill color=cyan"},
                             {"plain", {160, 46}, kInside},
                             {"price", {160, 38}, "strong fill color=gold"},
                             {"icon", {46, 46}, ""},
                             {"close", {44, 44}, ""},
                             {"back", {56, 40}, ""},
                             {"add", {44, 34}, ""}};
}

static void BringCaption(Making& making, std::string_view words) {
  // One node can be button and toggle at once; the first kind that brings a caption wins, so there
  // aren't two labels.
  if (words.empty() || !making.captions.empty()) return;
  // The centring is appended last and Find returns the first word of a name, so an align=left
  // among the words given comes before it.
  making.captions.push_back(Part(making, Format("Label {0} align=centre", words)));
  // The text is added as a finished word and not formatted into the line, where its blanks, quotes
  // or brackets would be read as syntax.
  if (making.Has("text")) making.captions.back().words.push_back({"text", making.text.Value("text"), {}});
}

static void TakeTabSize(Box& box) {
  box.least = {96, 38};
  box.weight.x = box.stretch.x = box.stretch.y = 1;
}

// Looks up the kind in kButtons and takes size, sprite and caption from that row. An unknown or
// empty kind becomes a "secondary" button without an error.
static void MakeButton(Making& making, const std::string& kind) {
  const Face* face = &kButtons[0];
  for (const Face& candidate : kButtons)
    if (candidate.word == kind) face = &candidate;
  std::string sprite(face->word);
  // An icon selects a variant of the sprite by its name: round with icon=bag shows "round/bag".
  if (making.Has("icon")) sprite += "/" + making.text.Value("icon");
  // A toggle or tap on the same node may have added a collider already, and all of them share it.
  making.object.GetOrAdd<BoxCollider>();
  if (face->word == "plain")
    making.object.Add<PlainButton>();
  else
    making.object.Add<Button>();
  AddSprite(making.object, sprite);
  making.leftAligned = false;
  making.isFace = true;
  making.box.least = face->size;
  making.box.below = face->below;
  // These exceptions replace values set just above, so they have to stay below them.
  if (face->word == "tab") TakeTabSize(making.box);
  if (face->word == "price") making.box.stretch.x = making.box.weight.x = 1;
  BringCaption(making, face->caption);
}

static void MakeToggle(Making& making, const std::string& kind) {
  const std::string face = kind.empty() ? "check" : kind;
  AddSprite(making.object, face);
  making.object.GetOrAdd<BoxCollider>();
  making.object.Add<Toggle>();
  making.isFace = true;
  // The picture for the active state is named after the normal one with "On" at its end: "check"
  // brings "checkOn", "switch" brings "switchOn". As a ground it lies below the children that are
  // written.
  making.grounds.push_back(Part(making, Format("Checkmark sprite={0}On fill", face)));
  making.box.least = face == "switch" ? vec2(58, 28) : vec2(24, 24);
  if (face == "tab" || face == "side") {
    TakeTabSize(making.box);
    // A side entry starts from the size of a tab, then takes 160 by 56 and gives up the vertical
    // stretch, so this has to come after TakeTabSize.
    if (face == "side") {
      making.box.least = {160, 56};
      making.box.stretch.y = 0;
    }
    BringCaption(making, kInside);
  } else if (making.Has("text")) {
    making.box.least = {220, 30};
    // The flag becomes 1 or 0: the toggle widens where texts begin at the left, and keeps its
    // width elsewhere.
    making.box.stretch.x = making.leftAligned;
    // The indent is the width of the picture plus 10: 24 and 10 make 34 for a check, 58 and 10
    // make 68 for a switch, whose text leaves its room at the other end.
    BringCaption(making, face == "switch" ? "label fill indent=0,68 align=left" : "label fill indent=34,0 align=left");
  }
  // The Checkmark doesn't exist as an object yet, so the toggle can only be linked to it
  // afterwards. A node holds one finish function: a second kind that sets one replaces this.
  making.finish = [](SceneObject& object) {
    object.Get<Toggle>()->activeSprite = PartNamed<Widget>(object, "Checkmark");
  };
}

// Serves bars and sliders alike, so Get<ProgressBar> must find a Slider too. A plain bar brings no
// Thumb and ends with null there, unless its template writes one.
static void FindBarParts(SceneObject& object) {
  ProgressBar& bar = *object.Get<ProgressBar>();
  bar.foreground = PartNamed<Widget>(object, "Foreground");
  bar.thumb = PartNamed<Widget>(object, "Thumb");
}

template <class Kind>
static void MakeBar(Making& making, const std::string& colour) {
  AddSprite(making.object, "groove");
  making.object.Add<Kind>();
  making.isFace = true;
  // The colour picks a variant of the filling: "gold" gives "fill/gold", no value gives "fill".
  making.grounds.push_back(
      Part(making, Format("Foreground sprite={0} fill filled", colour.empty() ? "fill" : "fill/" + colour)));
  making.finish = FindBarParts;
  making.box.least = {120, 10};
  making.box.weight.x = making.box.stretch.x = 1;
}

static void MakeSlider(Making& making, const std::string& colour) {
  MakeBar<Slider>(making, colour);
  making.object.Add<BoxCollider>();
  // Added after the Foreground of MakeBar, so the thumb comes later among the grounds.
  making.grounds.push_back(Part(making, "Thumb sprite=thumb size=28,28"));
  // Replaces the height of 10 that MakeBar has set, so the box is as high as the thumb.
  making.box.least = {160, 28};
}

static void MakeInput(Making& making, const std::string&) {
  AddSprite(making.object, "field");
  making.object.Add<BoxCollider>();
  making.object.Add<InputField>().defaultText = making.text.Value("text");
  constexpr int kShort = 20;   // letters: who types needs to know it
  // The leading zero lets an empty max read as 0 where std::stoi would throw, and changes no
  // number: "016" is 16. A max of 20 still shows the limit, 21 doesn't.
  const bool saysLimit = making.Has("max") && std::stoi("0" + making.text.Value("max")) <= kShort;
  // With a limit shown, the text ends 50 before the right edge to leave room for the "Limit"
  // label, which is 44 wide.
  making.captions.push_back(Part(making, saysLimit ? "Label label fill indent=14,50" : "Label label fill indent=14"));
  if (saysLimit)
    making.captions.push_back(Part(making, "Limit caption side=right offset=12,0 size=44,20 align=right color=soft"));
  // Runs when both captions are objects. Without a "Limit" child, limitLabel becomes null.
  making.finish = [](SceneObject& object) {
    object.Get<InputField>()->label = PartNamed<Label>(object, "Label");
    object.Get<InputField>()->limitLabel = PartNamed<Label>(object, "Limit");
  };
  making.isFace = true;
  making.box.least = {240, 46};
  making.box.weight.x = making.box.stretch.x = 1;
}

static void MakeChoice(Making& making, const std::string&) {
  AddSprite(making.object, "choice");
  making.object.Add<BoxCollider>();
  making.object.Add<PopupList>();
  making.captions.push_back(Part(making, "Label strong fill indent=14"));
  making.isFace = true;
  making.box.least = {200, 44};
}

static void MakeMoney(Making& making, const std::string& currency) {
  AddSprite(making.object, "money/" + currency);
  making.object.Add<BoxCollider>();
  making.isFace = true;
  making.box.least = {148, 34};
  making.captions.push_back(Part(making, "Label strong fill indent=36,40 align=right"));
  making.finish = [](SceneObject& object) {
    // The check covers a template that writes its own "Label" child without a label component.
    if (const Weak<Label> label = PartNamed<Label>(object, "Label")) label->counting.way = Counting::Way::Growth;
  };
}

static void MakeDot(Making& making, const std::string&) {
  AddSprite(making.object, "dot");
  making.isFace = true;
  making.box.least = {18, 18};
}

static void MakeDivider(Making& making, const std::string&) {
  AddSprite(making.object, "divider");
  making.box.least = {1, 1};
  // Between the items of a row the line stands upright, elsewhere it lies across. The parent's
  // flow must be known by now, so its kind has to be applied before its children.
  const bool inRow = making.parent && making.parent->box.flow == Box::Flow::Row;
  (inRow ? making.box.stretch.y : making.box.stretch.x) = 1;
}

static void MakeSpacer(Making& making, const std::string&) { making.box.weight = {1, 1}; }

// Movement

// Seconds, then what it starts and ends with, `0.2,0,1`, or how far it moves, `0.3,240,0`.
template <class Tween>
static void MakeTween(Making& making, const std::string& value) {
  const List<std::string> parts = Split(value, ",");
  Tween& tween = making.object.Add<Tween>();
  // No value means 0.2 seconds.
  tween.duration = value.empty() ? 0.2f : ParseStrict<float>(parts[0]);
  tween.method = Tweener::Method::EaseOut;
  // Only exactly three parts set a start or an end; "0.3" alone changes the duration and leaves
  // both as the component has them.
  if (parts.size() == 3) {
    // What the two numbers mean depends on the tween: "0.3,240,0" moves a position by 240 across,
    // while "0.2,0,1" takes scale or alpha from 0 to 1. A rotation turns around z alone.
    const float first = ParseStrict<float>(parts[1]), second = ParseStrict<float>(parts[2]);
    if constexpr (std::is_same_v<Tween, TweenPosition>)
      tween.to = {first, second, 0};   // from where the node will stand
    else if constexpr (std::is_same_v<Tween, TweenRotation>) {
      tween.from.z = first;
      tween.to.z = second;
    } else {
      // Converts the number to whatever type the fields have, so one line serves both scale and
      // alpha.
      tween.from = decltype(Tween::from)(first);
      tween.to = decltype(Tween::to)(second);
    }
  }
  tween.SetEnabled(false);   // until somebody plays it
}
// "0.3/0,-240": begins that far from where it ends.
static void MakeSlide(Making& making, const std::string& words) {
  // Without a slash the whole text goes to MakeTween. For "0.3/0,-240" it gets "0.3", and the
  // start is set to 0, -240 afterwards, once the component exists.
  const std::size_t slash = std::min(words.find('/'), words.size());
  MakeTween<TweenPosition>(making, words.substr(0, slash));
  if (slash < words.size()) making.object.Get<TweenPosition>()->from = {PairOf(words.substr(slash + 1)), 0};
}
static void MakePlay(Making& making, const std::string&) { making.object.Add<PlayTween>(); }
static void MakeTap(Making& making, const std::string&) {
  making.object.GetOrAdd<BoxCollider>();
  making.isFace = true;
}

// Returns null for a word that is no kind, so the caller can tell kinds from other words. A new
// role in kRoles needs an entry here as well, since IsTextRole would accept it without one.
MakeKind KindNamed(std::string_view word) {
  static const Dict<std::string, MakeKind> kinds{
      {"label", MakeText<0>},
      {"title", MakeText<1>},
      {"heading", MakeText<2>},
      {"strong", MakeText<3>},
      {"caption", MakeText<4>},
      {"number", MakeText<5>},
      {"start", MakeText<6>},
      {"lettering", MakeLettering},
      {"sprite", MakeSprite},
      {"texture", MakeTexture<Texture>},
      {"living", MakeTexture<LivingTexture>},
      {"slot", MakeSlot},
      {"dot", MakeDot},
      {"divider", MakeDivider},
      {"row", MakeRow},
      {"col", MakeColumn},
      {"stack", MakeStack},
      {"card", MakeCard},
      {"tabs", MakeTabs},
      {"grid", MakeGrid},
      {"table", MakeTable},
      {"scroll", MakeScroll},
      {"wrap", MakeWrap},
      {"spacer", MakeSpacer},
      {"panel", MakePanel},
      {"screen", MakeScreen},
      {"page", MakePage},
      {"popup", MakePopup},
      {"button", MakeButton},
      {"toggle", MakeToggle},
      {"bar", MakeBar<ProgressBar>},
      {"slider", MakeSlider},
      {"input", MakeInput},
      {"choice", MakeChoice},
      {"money", MakeMoney},
      {"tap", MakeTap},
      {"tween.pos", MakeSlide},
      {"tween.scale", MakeTween<TweenScale>},
      {"tween.rot", MakeTween<TweenRotation>},
      {"tween.alpha", MakeTween<TweenAlpha>},
      {"play", MakePlay},
  };
  const MakeKind* kind = kinds.TryGet(std::string(word));
  return kind ? *kind : nullptr;
}
