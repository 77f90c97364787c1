// Known cells are taken from the shared ones; pictures stand beside their texts, lists below, buttons at the end.
#include "design.h"

#include <set>

#include "engine/assets/templates.h"

// Turns a bare tree of named nodes into a laid-out one by adding words to nodes and moving
// children into unnamed groups. DesignBelow goes down the tree: a child with children of its own
// either becomes a use of a shared cell, or has its insides designed first and is then arranged by
// ArrangeCell. Words that are there already count as decided, so only cells without any are
// replaced or arranged. At the end Design gathers the screen's own small controls in a row and,
// for a dialog, sorts its children.
static TemplateWord Word(const std::string& word, const std::string& value = "") { return {word, value, {}}; }

static bool HasAny(const TemplateNode& node, std::initializer_list<const char*> words) {
  for (const char* word : words)
    if (node.Has(word)) return true;
  return false;
}
static bool IsText(const TemplateNode& node) { return HasAny(node, {"label", "strong"}); }
static bool IsPicture(const TemplateNode& node) { return HasAny(node, {"texture", "sprite"}); }
static bool IsSmall(const TemplateNode& node) { return node.Has("input") || node.Value("button") == "icon"; }

static void CollectNames(const SceneObject& object, std::set<std::string>& names) {
  for (std::size_t i = 0; i < object.ChildCount(); ++i) {
    names.insert(object.Child(i)->name);
    CollectNames(*object.Child(i), names);
  }
}
static void CollectNames(const TemplateNode& node, std::set<std::string>& names) {
  for (const TemplateNode& child : node.children) {
    names.insert(child.name);
    CollectNames(child, names);
  }
}

// The smallest shared cell that has all that this one asks for.
static std::string SharedCell(const TemplateNode& node) {
  // A set keeps the names sorted, which std::includes depends on, and counts a repeated name once.
  std::set<std::string> asked;
  CollectNames(node, asked);
  // A single name would fit too many cells to mean anything.
  if (asked.size() < 2) return "";
  std::string best;
  std::size_t least = 1000;
  for (const std::string& path : TemplateNames()) {
    if (HasFlag(path, "page") || HasFlag(path, "popup") || HasFlag(path, "screen") || HasFlag(path, "panel")) continue;
    std::set<std::string> names;
    CollectNames(*NewFromTemplate(path), names);
    // If Icon and Num are asked for, a cell with three names including both beats one with five. A
    // later cell with three doesn't replace it, as only a smaller count wins.
    if (names.size() >= least || !std::includes(names.begin(), names.end(), asked.begin(), asked.end())) continue;
    least = names.size();
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole path is kept.
    best = path.substr(path.rfind('/') + 1);
  }
  return best;
}

// Moves the children that fit into a group without a name, which stands where the first of them was.
static TemplateNode* Group(TemplateNode& parent, bool (*fits)(const TemplateNode&), List<TemplateWord> words) {
  List<TemplateNode> rest, taken;
  // Counts the children that stay behind before the first one taken. From A, icon, B, icon the
  // rest is A, B and the place is 1, which gives A, group, B.
  std::size_t place = 0;
  for (TemplateNode& child : parent.children) {
    if (fits(child) && taken.empty()) place = rest.size();
    (fits(child) ? taken : rest).push_back(std::move(child));
  }
  parent.children = std::move(rest);
  if (taken.empty()) return nullptr;
  // The pointer leads into parent.children, so it holds only until that list is changed again.
  return &*parent.children.insert(parent.children.begin() + place, {"-", std::move(words), std::move(taken), ""});
}

static bool Contains(const std::string& name, std::initializer_list<const char*> parts) {
  for (const char* part : parts)
    if (name.find(part) != name.npos) return true;
  return false;
}

// The picture fills its frame, stars stand at the foot of it, marks in its corner.
static void PlaceInFrame(TemplateNode& picture) {
  // A picture with a size but no side, such as stars of 100,20, goes to the bottom; one with a
  // side is left as it is.
  if (HasAny(picture, {"size", "side"})) {
    if (!picture.Has("side")) picture.words.push_back(Word("side", "bottom"));
  } else if (picture.Has("texture") || Contains(picture.name, {"Bg", "BG", "ackground", "Quality"})) {
    picture.words.push_back(Word("fill"));
  } else {
    picture.words.insert(picture.words.end(), {Word("size", "24,24"), Word("side", "topright")});
  }
}

static bool IsMoney(const TemplateNode& node) {
  return node.words.empty() && node.children.size() == 1 && IsText(node.children[0]) &&
         Contains(node.name, {"Gold", "Money", "Diamond", "Material", "Currency"});
}

static void ArrangeCell(TemplateNode& node) {
  if (IsMoney(node)) {
    node.words.push_back(Word("money", "gold"));
    // Replaces the words the text had, where the other arrangements add to them.
    node.children[0].words = {Word("strong"), Word("fill"), Word("indent", "36,40"), Word("align", "right")};
    return;
  }
  int texts = 0, pictures = 0;
  for (const TemplateNode& child : node.children) {
    texts += IsText(child);
    pictures += IsPicture(child);
  }
  if (texts > 0 && pictures > 0) {
    node.words.push_back(Word("row"));
    TemplateNode* frame = Group(node, IsPicture, {Word("slot"), Word("size", "96,96")});
    for (TemplateNode& picture : frame->children) PlaceInFrame(picture);
    // The frame moves to the front and the others keep their order: name, frame, count becomes
    // frame, name, count. After this `frame` may point at another child, so it must not be used
    // again.
    const auto place = node.children.begin() + (frame - node.children.data());
    std::rotate(node.children.begin(), place, place + 1);
    Group(node, IsText, {Word("col"), Word("gap", "4"), Word("middle")});
  } else if (texts == 2 && node.children.size() == 2) {
    node.words.push_back(Word("row"));
    node.children.back().words.push_back(Word("side", "right"));
  }
}

static void DesignBelow(TemplateNode& node) {
  for (TemplateNode& child : node.children) {
    if (child.children.empty()) continue;
    // Asked before the insides are designed, because Group adds nodes named "-" that would then be
    // among the names asked for.
    if (const std::string cell = SharedCell(child); !cell.empty() && child.words.empty()) {
      child.words = {Word("use", cell)};
      child.children.clear();
      continue;
    }
    DesignBelow(child);
    if (child.words.empty()) ArrangeCell(child);
    if (child.Has("grid")) child.words.push_back(Word("rows", "2"));
  }
}

static int Order(const TemplateNode& node) {
  if (node.Has("title")) return 0;
  if (node.Has("button")) return 3;
  return IsText(node) ? 2 : 1;
}

void Design(TemplateNode& screen, bool isDialog) {
  DesignBelow(screen);
  // Grouped before the sort below: the row itself is neither title, text nor button and ranks 1,
  // so its plus and minus stay beside the input instead of going to the end with the other
  // buttons.
  if (TemplateNode* row = Group(screen, IsSmall, {Word("row"), Word("align", "centre")}))
    Sort(row->children, [](auto& a, auto& b) { return a.Value("icon") == "minus" && b.Value("icon") != "minus"; });
  if (isDialog) Sort(screen.children, [](auto& a, auto& b) { return Order(a) < Order(b); });
}
