// Builds objects and boxes side by side, lets the boxes find their places, and writes those into the objects.
#include "engine/assets/template_builder.h"

#include "engine/assets/composition.h"
#include "engine/widgets/presence.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/tween.h"

using view::vec2;

// Screens are shown at one and a half times their size, unless their template says `new`.
static constexpr float kScreenScale = 1.5f;
static constexpr float kSoftEdge = 8;   // round scrolling lists: room for shadows and frames

// Made at the first call, so a ComponentWord that registers itself while the program starts finds
// the list ready, whichever source file is initialised first.
static Dict<std::string, ComponentWord::Make>& Words() {
  static Dict<std::string, ComponentWord::Make> words;
  return words;
}
const Dict<std::string, ComponentWord::Make>& ComponentWords() { return Words(); }
// A word registered twice keeps the later maker.
ComponentWord::ComponentWord(std::string_view word, Make make) { Words()[std::string(word)] = make; }

static Weak<SceneObject> FindBelow(const SceneObject& root, std::string_view name) {
  Weak<SceneObject> found;
  root.Walk([&](const SceneObject& object) {
    // Testing `found` keeps the first hit even if the walk visits more objects after the answer
    // false.
    if (!found && object.name == name) found = const_cast<SceneObject*>(&object);
    return !found;
  });
  return found;
}

std::string TemplateSettings::Text(const std::string& name) const {
  const std::string* value = mSettings.TryGet(name);
  return value ? *value : "";
}
// The fallback is for a setting that isn't there; one that is there has to be a number.
float TemplateSettings::Number(const std::string& name, float fallback) const {
  return Has(name) ? ParseStrict<float>(Text(name)) : fallback;
}
// Needs three numbers parted by commas, as in `1,2,3`.
glm::vec3 TemplateSettings::Place(const std::string& name) const {
  const List<std::string> parts = Split(Text(name), ",");
  return {ParseStrict<float>(parts[0]), ParseStrict<float>(parts[1]), ParseStrict<float>(parts[2])};
}
// `@Row` means the object named Row anywhere below the template's root; a value without the @
// gives null. Objects have to stand before this is asked, which is why components come last in
// Build.
Weak<SceneObject> TemplateSettings::Node(const std::string& name) const {
  const std::string value = Text(name);
  return value.starts_with('@') ? FindBelow(mRoot, value.substr(1)) : nullptr;
}

namespace {
class Builder {
 public:
  explicit Builder(FindTemplate find) : mFind(find) {}

  // Goes through the template in passes. Make creates the objects with their boxes, Needed and
  // Arrange give the boxes their places, and Settle writes those into the objects. Components come
  // last, as their settings may name any node of the tree and those that draw want the finished
  // size.
  std::unique_ptr<SceneObject> Build(const TemplateNode& text) {
    // Just the part after the last slash. Without a slash, rfind gives npos, and npos + 1 wraps
    // round to 0, so the whole name is kept.
    auto root = std::make_unique<SceneObject>(text.name.substr(text.name.rfind('/') + 1));
    mUnit = text.Has("new") ? 1 : 1 / kScreenScale;
    Box box = Make(text, *root, nullptr);
    const vec2 needed = box.Needed();
    box.Arrange({0, 0, needed.x, needed.y});
    const vec2 part = OffsetIn(*root);
    // The root's own pivot point serves as the origin, which puts the root at 0, 0. Boxes count y
    // from the top and pivots from the bottom, hence 1 - part.y.
    Settle(box, {needed.x * part.x, needed.y * (1 - part.y)});
    for (const Part& part : mComponents) AddComponent(part, *root);
    return root;
  }

 private:
  struct Part {   // a component by its name; it is added once all objects stand
    SceneObject* object;
    const TemplateWord* word;
    int depth;   // of a widget
  };
  TemplateNode WithFragment(const TemplateNode& text);
  Box Make(const TemplateNode& text, SceneObject& object, const Making* parent);
  void ApplyWords(Making& making);
  void MakeChildren(Making& making);
  List<const TemplateNode*> ChildrenOf(const Making& making);
  void Settle(const Box& box, vec2 origin);
  void TakeSize(SceneObject& object, const Box& box);
  void AddComponent(const Part& part, SceneObject& root);
  static vec2 OffsetIn(const SceneObject& object) {
    const Weak<Widget> widget = object.Get<Widget>();
    return OffsetOf(widget ? widget->pivot : Pivot::Centre);
  }

  FindTemplate mFind;
  float mUnit = 1;
  int mDepth = 0, mPanelDepth = 0, mFragments = 0;
  List<SceneObject*> mObjects;   // by Box::node
  List<Part> mComponents;
  // The size each object was given, kept for AddComponent, which runs when the boxes are no longer
  // at hand.
  std::map<const SceneObject*, vec2> mSizes;
  List<std::unique_ptr<TemplateNode>> mMerged;   // keep the words above alive
};

// `-` stands for no name: such a child matches nothing, so several of them can stand side by side
// without being merged.
static const TemplateNode* ChildNamed(const List<TemplateNode>& children, const std::string& name) {
  for (const TemplateNode& child : children)
    if (child.name == name && name != "-") return &child;
  return nullptr;
}

// What is written says how it differs from what it is based on: words, children of the same name, more children.
static TemplateNode Merged(const TemplateNode& written, const TemplateNode& base) {
  TemplateNode merged = written;
  merged.children.clear();
  bool hasRole = false;
  for (const TemplateWord& word : written.words) hasRole |= IsTextRole(word.word);
  const bool hasPlace = written.Has("at") || written.Has("side");   // so it no longer fills its parent
  // A word of the base comes along unless the node has written it too, has a text role of its own
  // in place of the base's, or has a place that `fill` would overrule.
  for (const TemplateWord& word : base.words)
    if (!written.Has(word.word) && !(hasRole && IsTextRole(word.word)) && !(hasPlace && word.word == "fill"))
      merged.words.push_back(word);
  // Children of the base keep their order, each merged with the written one of its name; written
  // children that the base doesn't know follow at the end.
  for (const TemplateNode& child : base.children) {
    const TemplateNode* own = ChildNamed(written.children, child.name);
    merged.children.push_back(own ? Merged(*own, child) : child);
  }
  for (const TemplateNode& child : written.children)
    if (!ChildNamed(base.children, child.name)) merged.children.push_back(child);
  return merged;
}

TemplateNode Builder::WithFragment(const TemplateNode& text) {
  const std::string name = text.Value("use");
  const TemplateNode* fragment = mFind(name);
  if (!fragment) LogError(Assets, "{0}: no template {1}", text.place, name);
  // Counts the fragments of the whole template, not how deeply they nest: the 501st is refused.
  // Without this, a template that uses itself would recurse without end.
  const bool isLoop = ++mFragments > 500;
  if (isLoop) LogError(Assets, "{0}: {1} uses itself", text.place, name);
  TemplateNode own = text;
  // With its own `use` gone, a `use` in the merged node can only come from the fragment, and the
  // last line follows it in turn.
  std::erase_if(own.words, [](const TemplateWord& word) { return word.word == "use"; });
  if (!fragment || isLoop) return own;
  const TemplateNode merged = Merged(own, *fragment);
  return merged.Has("use") ? WithFragment(merged) : merged;
}

// A wrong value costs that word only.
static void Apply(MakeKind word, Making& making, const std::string& value) {
  try {
    word(making, value);
  } catch (const GameError& error) {
    LogError(Assets, "{0}: {1}", making.text.place, error.what());
  }
}

// Kinds go first, since attributes change the components that they bring. Component words are just
// noted down, with the depth reached so far, for Build to add at the end. The last loop warns
// about words that none of the lists knows.
void Builder::ApplyWords(Making& making) {
  for (const TemplateWord& word : making.text.words) {
    if (ComponentWords().Contains(word.word))
      mComponents.push_back({&making.object, &word, mDepth});
    else if (const MakeKind kind = KindNamed(word.word))
      Apply(kind, making, word.value);
  }
  for (const AttributeWord& attribute : AttributeWords())
    if (const TemplateWord* word = making.text.Find(attribute.word)) Apply(attribute.apply, making, word->value);
  for (const TemplateWord& word : making.text.words) {
    bool known = KindNamed(word.word) || ComponentWords().Contains(word.word);
    for (const AttributeWord& attribute : AttributeWords()) known |= attribute.word == word.word;
    if (!known) LogWarn(Assets, "{0}: unknown word {1}", making.text.place, word.word);
  }
}

static void Dress(Making& making) {
  const bool inGrid =
      making.parent && making.parent->box.flow == Box::Flow::Grid;   // which places cells by their middle
  if (const Weak<Label> label = making.object.Get<Label>()) {
    if (label->alignment == Label::Align::Automatic)
      label->alignment = making.leftAligned ? Label::Align::Left : Label::Align::Centre;
    // The pivot follows the alignment, so a text is held by the edge that it is aligned to. A
    // pivot other than Centre is left alone, and so are labels in a grid, whose cells are placed
    // by their middle.
    const bool isCentred = label->pivot == Pivot::Centre && !inGrid;
    if (isCentred && label->alignment == Label::Align::Left) label->pivot = Pivot::Left;
    if (isCentred && label->alignment == Label::Align::Right) label->pivot = Pivot::Right;
  }
  if (inGrid && making.box.flow != Box::Flow::Stack) making.box.stretch.x = 1;
}

// A title without a size takes the room that is left: what follows it stands at the right.
static bool FollowsWideTitle(const Making& making) {
  for (const TemplateNode& one : making.parent->text.children) {
    if (one.name == making.text.name) return false;
    if (one.Has("title") && !one.Has("size")) return true;
  }
  return false;
}

// What stands at a side of the screen stays there when the screen is wider or narrower. Of a page only the head does.
static float SideOnScreen(const Making& making) {
  const Box& box = making.box;
  if (making.parent->Has("page")) {
    if (!InHead(making.text)) return 0.5f;
    // In a page's head, a node keeps to the left edge unless it is money, asks for the right side,
    // or follows a title that takes the spare room.
    return making.Has("money") || making.text.Value("side") == "right" || FollowsWideTitle(making) ? 1 : 0;
  }
  return box.place == Box::Place::Corner ? box.side.x : 0.5f;
}

static void AddAnchor(Making& making) {
  const Box& box = making.box;
  // A node in a corner that is at least as wide as the screen counts as filling it, just like one
  // that covers its parent.
  const bool fills = box.place == Box::Place::Cover || (box.place == Box::Place::Corner && box.size.x >= kScreen.x);
  const float side = SideOnScreen(making);
  if (!fills && side == 0.5f) return;
  Anchor& anchor = making.object.Add<Anchor>();
  anchor.fills = fills;
  anchor.side = fills || side == 0.5f ? Pivot::Centre : side < 0.5f ? Pivot::Left : Pivot::Right;
}

// What opens at a side of the screen comes from there.
static void LetItCome(Making& making) {
  const Box& box = making.box;
  if (box.place != Box::Place::Corner || !making.Has("hidden") || making.object.Get<Presence>()) return;
  using enum Presence::Way;
  // The horizontal side decides first: a node at the top left comes from the left, one at the top
  // middle from above.
  making.object.Add<Presence>().way = box.side.x == 0 ? Left : box.side.x == 1 ? Right : box.side.y == 0 ? Up : Down;
}

static bool CoversScreen(const TemplateNode& ground) {
  if (!ground.Has("tap") || !ground.Has("size")) return false;
  const vec2 size = PairOf(ground.Value("size"));
  return size.x > kScreen.x && size.y > kScreen.y;
}
static bool OpensOverScreen(const Making& making) {
  return making.Has("hidden") &&
         (making.Has("popup") || std::any_of(making.text.children.begin(), making.text.children.end(), CoversScreen));
}

// Where it has a size of its own, it keeps that.
static void BecomeColumn(Making& making) {
  // The kind is applied after the node's words here, so what `size` had cleared has to be cleared
  // once more.
  KindNamed("col")(making, "");
  for (int axis : {0, 1})
    if (making.box.size[axis] > 0) making.box.weight[axis] = making.box.stretch[axis] = 0;
}

static int LeastDepth(const SceneObject& parent) {   // a panel lies over the one that it stands in
  const Weak<Panel> panel = parent.GetInParents<Panel>();
  return panel ? panel->depth + 1 : 0;
}

// Finishes a node before its children, because they read its flow, layer, depth and isWhole
// through `parent`. That pointer leads to a Making on this call's stack, so nothing may keep it
// once Make returns.
Box Builder::Make(const TemplateNode& written, SceneObject& object, const Making* parent) {
  const TemplateNode* text = &written;
  // The merged text is kept in mMerged, because the noted component words point into it until the
  // end of Build.
  if (written.Has("use")) text = mMerged.emplace_back(std::make_unique<TemplateNode>(WithFragment(written))).get();
  Making making{*text, object};
  making.parent = parent;
  making.leftAligned = parent && parent->leftAligned;
  // The box's index has to be taken just before the object is pushed, so that mObjects[node] is
  // this object when Settle asks.
  making.box.node = int(mObjects.size());
  mObjects.push_back(&object);
  if (parent) object.layer = parent->object.layer;
  ApplyWords(making);
  if (parent && parent->isWhole) {
    AddAnchor(making);
    LetItCome(making);
  }
  // A node that covers a whole one is whole itself, so its children are anchored to the screen
  // too. The place is known only after ApplyWords.
  if (parent && parent->isWhole && making.box.place == Box::Place::Cover) making.isWhole = true;
  if (making.isWhole && making.box.size == vec2(0)) making.box.size = kScreen;
  // A node that brings nothing and arranges nothing is a mere holder; with children it becomes a
  // column, so that they don't lie on top of each other. The root is exempt, having no parent.
  const bool plain =
      !object.Get<Component>() && !making.isFace && !making.isWhole && making.box.flow == Box::Flow::Stack && parent;
  if (plain && !text->children.empty()) BecomeColumn(making);
  Dress(making);
  // Counted in the order of making, a parent before its children, so they lie over it. A written
  // `depth` uses up no number.
  if (const Weak<Widget> widget = object.Get<Widget>(); widget && !text->Has("depth")) widget->depth = mDepth++;
  // At least one more than the panel around it: if the count stands at 2 but the enclosing panel
  // has depth 5, this one gets 6.
  if (const Weak<Panel> panel = object.Get<Panel>(); panel && !text->Has("depth"))
    panel->depth = std::max(mPanelDepth++, parent ? LeastDepth(parent->object) : 0);
  MakeChildren(making);
  if (OpensOverScreen(making)) object.Add<OpensOver>();
  // What a kind wants done at the end runs here, when the children exist but have no places yet.
  if (making.finish) making.finish(object);
  return std::move(making.box);
}

// "label" alone says nothing about a caption's looks.
static TemplateNode WithPart(TemplateNode written, const TemplateNode& part) {
  std::erase_if(written.words, [](const TemplateWord& word) { return word.word == "label"; });
  return Merged(written, part);
}

// A text that covers the whole control is its caption, whatever its name; also on a picture that covers it.
static bool HasOwnCaption(const List<TemplateNode>& children) {
  for (const TemplateNode& child : children) {
    if (!child.Has("fill")) continue;
    for (const TemplateWord& word : child.words)
      if (IsTextRole(word.word)) return true;
    if (HasOwnCaption(child.children)) return true;
  }
  return false;
}

// Grounds come first, then the written children, then captions. Depths are counted in this order,
// so grounds lie beneath and captions on top. A written child named like one of these parts isn't
// added beside it but takes over the words that it doesn't have itself.
List<const TemplateNode*> Builder::ChildrenOf(const Making& making) {
  const auto& written = making.text.children;
  List<const TemplateNode*> texts;
  for (const TemplateNode& part : making.grounds)
    if (!ChildNamed(written, part.name)) texts.push_back(&part);
  for (const TemplateNode& child : written) {
    const TemplateNode* part = ChildNamed(making.grounds, child.name);
    if (!part) part = ChildNamed(making.captions, child.name);
    texts.push_back(part ? mMerged.emplace_back(std::make_unique<TemplateNode>(WithPart(child, *part))).get() : &child);
  }
  for (const TemplateNode& part : making.captions)
    if (!ChildNamed(written, part.name) && !HasOwnCaption(written)) texts.push_back(&part);
  return texts;
}

void Builder::MakeChildren(Making& making) {
  const List<const TemplateNode*> texts = ChildrenOf(making);
  for (const TemplateNode* child : texts)
    making.box.children.push_back(Make(*child, making.object.NewChild(child->name), &making));
  // At this point texts and box.children run in the same order, entry for entry, and composing may
  // now regroup the boxes.
  if (making.Has("page")) ComposePage(making, texts);
  if (making.Has("popup")) ComposePopup(making, texts);
}

// From the middle of things, y upwards, in the units of the object.
void Builder::Settle(const Box& box, vec2 origin) {
  // A box without an object, with a node below 0, only groups others: its children are then
  // measured from the same origin as the box itself.
  if (box.node >= 0) {
    SceneObject& object = *mObjects[box.node];
    const vec2 part = OffsetIn(object);
    vec2 place(box.given.x + box.given.w * part.x, box.given.y + box.given.h * (1 - part.y));
    if (const Weak<Table> table = object.Get<Table>()) {
      table->padding.y = box.gap / 2 * mUnit;
      if (object.GetInParents<ScrollView>()) place.y = box.given.y;   // its rows begin at the top of the list
    }
    if (const Weak<Grid> grid = object.Get<Grid>(); grid && box.flow == Box::Flow::Grid) {
      // A grid's object stands at the middle of its first cell, not at the middle of its box; the
      // pivot moves that to the centre or to the last column at the right.
      place = {box.given.x + box.padLeft + box.cell.x / 2, box.given.y + box.padTop + box.cell.y / 2};
      if (grid->pivot == Pivot::Top) place.x = box.given.Centre().x;
      if (grid->pivot == Pivot::TopRight) place.x = box.given.x + box.given.w - box.padRight - box.cell.x / 2;
    }
    // Boxes count y downwards, objects upwards, so the sign turns. With a unit of 1 / 1.5, a child
    // 90 to the right of its parent's point and 30 below it gets 60, -20.
    object.position.x = (place.x - origin.x) * mUnit;
    object.position.y = (origin.y - place.y) * mUnit;
    object.scale *= box.shownAt;
    TakeSize(object, box);
    // Children are measured from the point where this object stands, as their positions are
    // relative to it.
    origin = place;
  }
  for (const Box& child : box.children) Settle(child, origin);
}

void Builder::TakeSize(SceneObject& object, const Box& box) {
  const vec2 size = mSizes[&object] = vec2(box.given.w, box.given.h) * mUnit;
  const Weak<Widget> widget = object.Get<Widget>();
  if (widget) {
    widget->width = size.x;
    widget->height = size.y;
  }
  // A touch area without a widget takes the box's size only if it has none of its own yet.
  if (const Weak<BoxCollider> collider = object.Get<BoxCollider>(); collider && !widget && collider->size.x <= 0)
    collider->size = {size, 0};
  else if (collider && widget && box.below > 0)   // a caption under it belongs to it
  {
    // The area grows downwards only: 60 high with 20 below makes 80 at a unit of 1, and its centre
    // drops by 10 so that the top edge stays.
    collider->size = {size + vec2(0, box.below) * mUnit, 0};
    collider->center.y = -box.below / 2 * mUnit;
  }
  if (const Weak<Presence> presence = object.Get<Presence>())
    presence->isLarge = box.given.w > 280 && box.given.h > 140;
  // Rounded to a whole size: at a unit of 1 / 1.5, 20 becomes 13 and 16 becomes 11. This has to
  // wait until the boxes are arranged, since line heights were worked out from the written size.
  if (const Weak<Label> label = object.Get<Label>()) label->fontSize = int(label->fontSize * mUnit + 0.5f);
  if (const Weak<Panel> panel = object.Get<Panel>()) {
    const float edge = panel->clipping ? kSoftEdge * mUnit : 0;
    panel->clipSoftness = vec2(edge);
    // Larger than the list by the soft edge on each side: 300 wide becomes 316, times the unit.
    panel->baseClipRegion = {0, 0, size + 2 * edge};
  }
  if (const Weak<Grid> grid = object.Get<Grid>(); grid && box.flow == Box::Flow::Grid) {
    // The grid's cell is the step to the next one, so it includes the gap.
    grid->cellWidth = (box.cell.x + box.gap) * mUnit;
    grid->cellHeight = (box.cell.y + box.gap) * mUnit;
    grid->maxPerLine = box.ColumnsIn(box.given.w - box.padLeft - box.padRight);
    const Weak<ScrollView> scroll = object.GetInParents<ScrollView>();
    // A list that scrolls sideways fills its columns from top to bottom, so the limit for each
    // line is the number of rows. A written number of columns keeps the usual arrangement.
    if (scroll && scroll->movement == ScrollView::Movement::Horizontal && box.columns <= 0) {
      grid->arrangement = Grid::Arrangement::Vertical;
      grid->maxPerLine = box.rows;
    }
    if (const Weak<WrapContent> wrap = object.Get<WrapContent>()) wrap->itemSize = grid->cellHeight;
  }
  // Both ends are offsets from the resting place until now. Settle sets the position before it
  // calls this, and the sum needs that.
  if (const Weak<TweenPosition> tween = object.Get<TweenPosition>()) {
    tween->from = object.position + tween->from * mUnit;
    tween->to = object.position + tween->to * mUnit;
  }
}

// One that draws gets the size that was written or worked out for its node.
void Builder::AddComponent(const Part& part, SceneObject& root) {
  SceneObject& object = *part.object;
  const TemplateWord& word = *part.word;
  // Has to be asked before the component is made: an object that already drew keeps the size and
  // depth it has.
  const bool drew = bool(object.Get<Widget>());
  Guard(word.word.c_str(), [&] { ComponentWords().At(word.word)(object, TemplateSettings(word.settings, root)); });
  const Weak<Widget> widget = object.Get<Widget>();
  const vec2 size = mSizes[&object];
  if (drew || !widget) return;
  // If either side is 0, nothing was worked out for the node, and the component keeps its own
  // size.
  if (size.x > 0 && size.y > 0) {
    widget->width = size.x;
    widget->height = size.y;
  }
  // Depth 0 counts as not chosen, and the widget then gets the place in the order that its node
  // had when its words were read.
  if (widget->depth == 0) widget->depth = part.depth;
}
}

// Takes a fresh Builder for each template, since its counters, noted components and object
// pointers belong to a single tree.
std::unique_ptr<SceneObject> BuildTemplate(const TemplateNode& text, FindTemplate find) {
  return Builder(find).Build(text);
}
