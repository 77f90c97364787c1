// The words that change what a node's kind would give it: sizes, places, colours, texts.
#include "engine/assets/template_making.h"
#include "engine/view/theme.h"
#include "engine/widgets/enter_button.h"
#include "engine/widgets/scroll_view.h"

using view::vec2;

// Turns attribute words of a template into changes of a node's object and of its layout box. Each
// function takes the Making of one node and the word's value; AttributeWords pairs them with their
// words, and the builder applies them after the node's kinds have brought their components. Words
// about text may be handed on to a caption that isn't built yet. A value that can't be used throws
// GameError, which the builder logs before it goes on with the next word.
static float Number(const std::string& value) { return ParseStrict<float>(value); }

// Texts: of the node itself, or of the label that its kind brings along.
template <class Change>
static void ChangeText(Making& making, const char* word, const std::string& value, Change change) {
  // A control has no label of its own yet, only captions waiting to be built. The word is put in
  // front of the last caption's words and takes effect when the builder makes that child; `change`
  // isn't called here then.
  if (const Weak<Label> label = making.object.Get<Label>())
    change(*label);
  else if (!making.captions.empty())
    making.captions.back().words.insert(making.captions.back().words.begin(), {word, value, {}});
  else
    throw GameError(Format("{0} needs a text", word));
}

// From 20 upwards a text turns bold; below that it keeps what its kind gave it. The least height
// follows the new size, before the builder scales fonts down to the units of the object.
static void Font(Making& making, const std::string& value) {
  ChangeText(making, "font", value, [&](Label& label) {
    label.fontSize = Number(value);
    label.bold = label.bold || label.fontSize >= 20;
    making.box.least.y = LineHeightOf(label.fontSize);
  });
}

// Reserves room for all the lines allowed, even if the text turns out shorter. It multiplies by
// the height of the label's present font, so `font` has to be applied first.
static void Lines(Making& making, const std::string& value) {
  ChangeText(making, "lines", value, [&](Label& label) {
    label.maxLineCount = int(Number(value));
    making.box.least.y = LineHeightOf(label.fontSize) * label.maxLineCount;
  });
}

static void Grows(Making& making, const std::string&) {   // downwards, with its text
  ChangeText(making, "grows", "", [](Label& label) { label.overflow = Label::Overflow::ResizeHeight; });
}

static void Dots(Making& making, const std::string&) {   // in place of what doesn't fit, at the same size
  ChangeText(making, "dots", "", [](Label& label) { label.overflow = Label::Overflow::Clamp; });
}

static void Text(Making& making, const std::string& value) {
  if (const Weak<Label> label = making.object.Get<Label>()) label->text = value;   // others hand it to their caption
}

// On a control with captions the colour goes to the words, not to the face. With neither a widget
// nor a caption to take it, ChangeText throws.
static void Colour(Making& making, const std::string& value) {
  if (const Weak<Widget> widget = making.object.Get<Widget>(); widget && making.captions.empty())
    widget->color = ColourNamed(value);
  else
    ChangeText(making, "color", value, [](Label&) {});
}

// Looks for the sides within the name, so `topleft` and `left` both work. x runs from 0 at the
// left to 1 at the right, y from 0 at the top to 1 at the bottom, and an axis that isn't named
// gets 0.5: `bottomright` is {1, 1}, `top` is {0.5, 0}.
static vec2 SideNamed(const std::string& name) {
  const auto has = [&](const char* part) { return name.find(part) != name.npos; };
  if (!has("left") && !has("right") && !has("top") && !has("bottom") && name != "centre")
    throw GameError(Format("no such side: {0}", name));
  return {has("left") ? 0 : has("right") ? 1 : 0.5f, has("top") ? 0 : has("bottom") ? 1 : 0.5f};
}

// The first that fits takes the word: the node's own label, a caption still to be built, a grid,
// and last the box. A row is moved along its direction, any other flow across it.
static void Align(Making& making, const std::string& value) {
  const float side = SideNamed(value).x;
  const Label::Align align = side < 0.5f   ? Label::Align::Left
                             : side > 0.5f ? Label::Align::Right
                                           : Label::Align::Centre;
  if (const Weak<Label> label = making.object.Get<Label>())
    label->alignment = align;
  else if (!making.captions.empty())
    ChangeText(making, "align", value, [](Label&) {});
  else if (const Weak<Grid> grid = making.object.Get<Grid>()) {
    grid->pivot = side == 0.5f ? Pivot::Top : side > 0.5f ? Pivot::TopRight : Pivot::TopLeft;
    const Weak<ScrollView> scroll = making.parent ? making.parent->object.Get<ScrollView>() : nullptr;
    if (scroll) scroll->contentPivot = grid->pivot;   // of a list that doesn't fill it
  } else
    (making.box.flow == Box::Flow::Row ? making.box.start : making.box.across) = side;
}

static void Counts(Making& making, const std::string&) {
  ChangeText(making, "counts", "", [](Label& label) { label.counting.way = Counting::Way::FromZero; });
}

// Places

static void Size(Making& making, const std::string& value) {
  making.box.size = PairOf(value);
  // An axis with a size of its own gives up its share of spare room; 0 leaves that axis as it was,
  // so 200 and 0 fix just the width. `fill` and `weight` are applied later and may set these
  // again.
  for (int axis : {0, 1})
    if (making.box.size[axis] > 0) making.box.weight[axis] = making.box.stretch[axis] = 0;
}

// The first two numbers go through the box and are scaled with the layout; a third is written
// straight into the object's z, unscaled.
static void At(Making& making, const std::string& value) {
  making.box.place = Box::Place::Offset;
  making.box.offset = PairOf(value);
  const List<std::string> parts = Split(value, ",");
  if (parts.size() > 2) making.object.position.z = Number(parts[2]);
}

// In a row just left and right have a meaning along the flow, in a column just top and bottom. So
// `right` in a row keeps the node in the flow, while `topright` takes it out and puts it in a
// corner.
static bool FlowsToEnd(const Making& making, vec2 side) {
  if (!making.parent) return false;
  const Box::Flow flow = making.parent->box.flow;
  return (flow == Box::Flow::Row && side.y == 0.5f) || (flow == Box::Flow::Column && side.x == 0.5f);
}

static bool IsTab(const TemplateNode& node, const std::string& kind) {   // "tab" or "side"
  if (node.Value("toggle") == kind || node.Value("button") == kind) return true;
  return std::any_of(node.children.begin(), node.children.end(),
                     [&](const TemplateNode& child) { return child.Value("sprite") == kind + "On"; });
}
// A tab that isn't chosen has no ground, so its dot keeps to its words.
static vec2 OffsetOfDot(const TemplateNode& parent) {
  if (IsTab(parent, "side")) return {6, 5};
  if (IsTab(parent, "tab")) return {3, -2};
  return parent.Value("button") == "round" ? vec2(-1, -1) : vec2(-5, -5);
}

static void Side(Making& making, const std::string& value) {
  Box& box = making.box;
  box.side = SideNamed(value);
  // `align` is applied before `side`, so an alignment that was written is no longer Automatic here
  // and stays.
  if (const Weak<Label> label = making.object.Get<Label>(); label && label->alignment == Label::Align::Automatic)
    label->alignment = box.side.x < 0.5f   ? Label::Align::Left
                       : box.side.x > 0.5f ? Label::Align::Right
                                           : Label::Align::Centre;
  // In the flow, `right` or `bottom` just sends the node to the end; the corner offsets below
  // don't concern it.
  if (FlowsToEnd(making, box.side)) {
    box.atEnd = box.side.x == 1 || box.side.y == 1;
    return;
  }
  const bool onScreen = making.parent && making.parent->isWhole, isText = bool(making.object.Get<Label>());
  box.place = Box::Place::Corner;
  // The general distance comes first, since those of a dot and of a badge replace it further down.
  box.offset = onScreen ? vec2(view::theme::MARGIN, 14) : isText ? vec2(7, 3) : vec2(8, 8);
  const Weak<Sprite> face = making.object.Get<Sprite>();
  if (face && face->spriteName == "dot") box.offset = OffsetOfDot(making.parent->text);
  const bool isShipsBadge = face && face->spriteName.starts_with("class/");   // a part of her card's frame
  if (isShipsBadge) box.offset = {3, 3};
  // A text without a width of its own stretches within its parent, but on the whole screen it gets
  // 400 instead. This reads box.size, so `size` has to be applied before `side`.
  box.stretch = {isText && !onScreen && box.size.x <= 0, 0};
  if (isText && onScreen && box.size.x <= 0) box.size.x = 400;
}

// Applied after `at` and `side`, so it replaces the offset that they chose but leaves the kind of
// place alone.
static void Offset(Making& making, const std::string& value) {
  making.box.offset = PairOf(value);
  making.box.isShifted = true;
}

// A page and a dialog hand out their room too, but a picture without content is their ground.
static bool SharesRoom(const Making& making) {
  if (!making.parent) return false;
  const bool isComposed = making.parent->Has("page") || making.parent->Has("popup");
  const bool isGround = making.isFace && making.text.children.empty();
  return isComposed ? !isGround : making.parent->box.flow != Box::Flow::Stack;
}

// Where the parent shares out its room, the node takes a part of it in both directions; elsewhere
// it covers the parent and leaves the flow. SharesRoom reads isFace, which is one reason why kinds
// are applied before this.
static void Fill(Making& making, const std::string&) {
  Box& box = making.box;
  if (SharesRoom(making))
    box.weight = box.stretch = {1, 1};
  else
    box.place = Box::Place::Cover;
}

static void Indent(Making& making, const std::string& value) { making.box.offset = PairOf(value); }

// One number serves both axes, and stretch goes with it, so the node also fills the room that its
// weight wins.
static void Weight(Making& making, const std::string& value) {
  making.box.weight = vec2(Number(value));
  making.box.stretch = {1, 1};
}
static void Gap(Making& making, const std::string& value) { making.box.gap = Number(value); }
static void Padding(Making& making, const std::string& value) {
  const vec2 pad = PairOf(value);
  making.box.padLeft = making.box.padRight = pad.x;
  making.box.padTop = making.box.padBottom = pad.y;
}
static void Middle(Making& making, const std::string&) { making.box.start = 0.5f; }
static void Columns(Making& making, const std::string& value) { making.box.columns = int(Number(value)); }
static void Rows(Making& making, const std::string& value) { making.box.rows = int(Number(value)); }
static void Cell(Making& making, const std::string& value) { making.box.cell = PairOf(value); }
static void Pivoted(Making& making, const std::string& value) {
  const vec2 side = SideNamed(value);
  // Needs Pivot to be numbered row by row from the top left: `right` is 2 + 3 = 5, `centre` 1 + 3
  // = 4, `bottomright` 2 + 6 = 8.
  making.object.GetOrAdd<Widget>().pivot = Pivot(int(side.x * 2) + 3 * int(side.y * 2));
}

// The object itself

static void Hidden(Making& making, const std::string&) { making.object.SetActive(false); }
static void Layer(Making& making, const std::string& value) { making.object.layer = int(Number(value)); }
static void Tag(Making& making, const std::string& value) { making.object.tag = value; }
static void Scale(Making& making, const std::string& value) { making.object.scale = glm::vec3(Number(value)); }
static void Rotation(Making& making, const std::string& value) { making.object.SetAngles({0, 0, Number(value)}); }
static void Alpha(Making& making, const std::string& value) {
  if (const Weak<Widget> widget = making.object.Get<Widget>()) widget->SetAlpha(Number(value));
}
// A panel's depth goes before that of a widget on the same object. Builder::Make counts out no
// depth of its own to a node that has this word.
static void Depth(Making& making, const std::string& value) {
  if (const Weak<Panel> panel = making.object.Get<Panel>())
    panel->depth = int(Number(value));
  else if (const Weak<Widget> widget = making.object.Get<Widget>())
    widget->depth = int(Number(value));
}
// Works on the sprite that the node's kind brought, so it belongs on such a node. Without a value
// it fills sideways, with any value round; `left` also inverts it.
static void Filled(Making& making, const std::string& direction) {
  Sprite& sprite = *making.object.Get<Sprite>();
  sprite.type = Sprite::Type::Filled;
  sprite.fillDirection = direction.empty() ? Sprite::Fill::Horizontal : Sprite::Fill::Radial360;
  sprite.invert = direction == "left";
}

// Controls

static void Group(Making& making, const std::string& value) { making.object.Get<Toggle>()->group = int(Number(value)); }
static void On(Making& making, const std::string&) { making.object.Get<Toggle>()->startsActive = true; }
static void Limit(Making& making, const std::string& value) {
  making.object.Get<InputField>()->characterLimit = int(Number(value));
}
static void Enter(Making& making, const std::string& button) { making.object.Add<EnterButton>().name = button; }
static void Password(Making& making, const std::string&) { making.object.Get<InputField>()->isPassword = true; }
static void Steps(Making& making, const std::string& value) {
  making.object.Get<ProgressBar>()->numberOfSteps = int(Number(value));
}

// Keeps a word known, as ApplyWords would otherwise warn about it. `use` and `new`, for instance,
// are read by the builder itself.
static void Nothing(Making&, const std::string&) {}   // read where it matters

const List<AttributeWord>& AttributeWords() {
  // The order here is the order in which words are applied, whatever the order in the template. It
  // matters for `size` before `side`, `font` before `lines`, `align` before `side`, and `side`
  // before `offset`; a new word has to stand after those whose results it reads.
  static const List<AttributeWord> words{
      {"size", Size},         {"font", Font},     {"lines", Lines},   {"text", Text},     {"color", Colour},
      {"align", Align},       {"at", At},         {"side", Side},     {"offset", Offset}, {"fill", Fill},
      {"indent", Indent},     {"weight", Weight}, {"gap", Gap},       {"pad", Padding},   {"middle", Middle},
      {"cols", Columns},      {"rows", Rows},     {"cell", Cell},     {"pivot", Pivoted}, {"hidden", Hidden},
      {"layer", Layer},       {"tag", Tag},       {"scale", Scale},   {"rot", Rotation},  {"alpha", Alpha},
      {"depth", Depth},       {"filled", Filled}, {"group", Group},   {"on", On},         {"max", Limit},
      {"password", Password}, {"steps", Steps},   {"icon", Nothing},  {"use", Nothing},   {"new", Nothing},
      {"grows", Grows},       {"dots", Dots},     {"counts", Counts}, {"head", Nothing},  {"foot", Nothing},
      {"enter", Enter},
  };
  return words;
}
