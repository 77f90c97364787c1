// A page: back, title and currencies above; panels at the sides; the rest between them, one below the other.
// A dialog: title above, content in the middle, buttons below with the most important one at the right.
#include "engine/assets/composition.h"

#include "engine/view/theme.h"

using view::vec2;

// Sorts the flat list of child boxes of a page or dialog into nested rows and columns. The box at
// index i belongs to the text at index i, so the words of a text decide which group its box moves
// to. The groups then replace the old list, behind the boxes collected as standing over the rest.
// A dialog gets its width before its boxes move and its height once they are regrouped, because
// both are measured from what the list holds at that time.
static constexpr vec2 kLargestPopup{1200, 680};
static constexpr float kHeadHeight = 64, kTitleHeight = 52, kEdge = 24;

static Box Line(Box::Flow flow, float gap, float start = 0) {
  Box box;
  box.flow = flow;
  box.gap = gap;
  box.start = start;
  box.stretch = {1, 1};
  return box;
}

static void Pad(Box& box, float left, float top, float right, float bottom) {
  box.padLeft = left;
  box.padTop = top;
  box.padRight = right;
  box.padBottom = bottom;
}

static bool IsButton(const TemplateNode& text) { return text.Has("button"); }
static bool IsText(const TemplateNode& text) {
  return text.Has("label") || text.Has("caption") || text.Has("strong") || text.Has("number");
}
bool InHead(const TemplateNode& text) {
  return text.Has("head") || text.Has("title") || text.Has("money") || text.Value("button") == "back";
}

void ComposePage(Making& page, const List<const TemplateNode*>& texts) {
  Box head = Line(Box::Flow::Row, 12), body = Line(Box::Flow::Row, 16);
  // The head keeps this height; the weight of the body hands it the height that remains.
  head.size.y = kHeadHeight;
  body.weight.y = 1;
  Pad(head, view::theme::MARGIN, 0, view::theme::MARGIN, 0);
  Pad(body, view::theme::MARGIN, 14, view::theme::MARGIN, 14);
  Box middle = Line(Box::Flow::Column, 12);
  middle.weight.x = 1;
  middle.across = 0;

  List<Box> over, left, right;
  // Needs a child box for each text, in the same order. The boxes are moved out, so the old list
  // holds only leftovers until it is replaced below.
  for (std::size_t i = 0; i < texts.size(); ++i) {
    Box& box = page.box.children[i];
    const std::string side = texts[i]->Value("side");
    if (InHead(*texts[i])) {
      box.atEnd = side == "right" || texts[i]->Has("money");
      if (side == "right") box.place = Box::Place::InFlow;
      const bool isFirst = texts[i]->Value("button") == "back";
      // A back button goes to the front wherever the template lists it; the others keep their
      // order.
      head.children.insert(isFirst ? head.children.begin() : head.children.end(), std::move(box));
    } else if (side == "left" || side == "right") {
      box.place = Box::Place::InFlow;
      // The bool becomes 1 or 0: a panel without a height of its own fills the body, one with a
      // height of 300 keeps it.
      box.stretch.y = box.size.y <= 0;
      (side == "left" ? left : right).push_back(std::move(box));
    } else {
      (box.place == Box::Place::InFlow ? middle.children : over).push_back(std::move(box));
    }
  }
  for (Box& box : left) body.children.push_back(std::move(box));
  // Added even when it is empty: its weight takes the width between the sides and so keeps the
  // right panels at the right edge.
  body.children.push_back(std::move(middle));
  for (Box& box : right) body.children.push_back(std::move(box));

  page.box.flow = Box::Flow::Column;
  page.box.children = std::move(over);
  if (!head.children.empty()) page.box.children.push_back(std::move(head));
  page.box.children.push_back(std::move(body));
}

// The buttons at the end; texts right before them stand beside them, as long as other content remains.
static std::size_t FootStart(const List<const TemplateNode*>& texts, const List<Box>& boxes) {
  // Boxes that don't flow are stepped over by both loops, so one between two buttons doesn't end
  // the foot.
  const auto flows = [&](std::size_t i) { return boxes[i].place == Box::Place::InFlow; };
  std::size_t start = texts.size();
  while (start > 0 && (!flows(start - 1) || IsButton(*texts[start - 1]) || texts[start - 1]->Has("foot"))) --start;
  std::size_t beside = start;
  while (beside > 0 && (!flows(beside - 1) || IsText(*texts[beside - 1]))) --beside;
  bool buttons = false, content = false;
  for (std::size_t i = start; i < texts.size(); ++i) buttons |= flows(i);
  // For title, picture, label, button, button, start is 3 and beside is 2; the picture counts as
  // content, so the foot begins at the label. Without the picture just the title would remain
  // above, so the label stays in the content.
  for (std::size_t i = 0; i < beside; ++i) content |= flows(i) && !texts[i]->Has("title");
  return buttons && content ? beside : start;
}

// "Owned" small above, "28" below it, both at the left edge.
static void DressNote(SceneObject& object, bool isLast, bool isAlone) {
  Label& label = *object.Get<Label>();
  label.alignment = Label::Align::Left;
  label.pivot = Pivot::Left;
  // A label in another size than BODY keeps its size, weight and colour, and so does a note that
  // stands alone.
  if (isAlone || label.fontSize != int(view::theme::BODY.size)) return;
  label.fontSize = int(isLast ? view::theme::LABEL.size : view::theme::CAPTION.size);
  label.bold = isLast;
  if (!isLast && label.color == Colour4()) label.color = ColourNamed("soft");
}

// As wide as its content and its foot need.
static float WidthOf(const Box& popup, const List<const TemplateNode*>& texts, std::size_t footStart) {
  // A width from the template wins and is not held to kLargestPopup.
  if (popup.size.x > 0) return popup.size.x;
  float foot = 0;
  bool hasNotes = false;
  for (std::size_t i = footStart; i < texts.size(); ++i) {
    if (popup.children[i].place != Box::Place::InFlow) continue;
    if (IsText(*texts[i]))
      hasNotes = true;
    else
      foot += 180;
  }
  // The notes count once, however many there are. Two buttons with notes need 360 + 180 = 540; if
  // the content needs 400, the dialog becomes 540 + 48 = 588 wide.
  return glm::min(kLargestPopup.x, glm::max(popup.Needed().x, foot + 180 * hasNotes) + 2 * kEdge);
}

static Box Foot(List<Box> notes, List<Box> buttons, float room) {
  Box foot = Line(Box::Flow::Row, 20, 0.5f);
  Pad(foot, kEdge, 0, kEdge, 20);
  // Has to be asked before the notes are moved into their column.
  const bool alone = notes.empty();
  if (!alone) {
    Box column = Line(Box::Flow::Column, 0, 0.5f);
    column.weight.x = 1;
    column.children = std::move(notes);
    foot.children.push_back(std::move(column));
  }
  // Needs at least one button, which ComposePopup checks first. In a room of 588, three buttons
  // get (588 - 48 - 40) / 3, about 167 each; two would get 260 and are held to 180 beside notes or
  // 220 alone.
  const float width = (room - 2 * kEdge - 20 * (buttons.size() - 1)) / glm::max<std::size_t>(1, buttons.size());
  for (Box& button : buttons) {
    if (button.size.x <= 0) button.size.x = glm::min(width, alone ? 220.f : 180.f);
    foot.children.push_back(std::move(button));
  }
  return foot;
}

void ComposePopup(Making& popup, const List<const TemplateNode*>& texts) {
  List<Box>& children = popup.box.children;
  const std::size_t footStart = FootStart(texts, children);
  const float width = WidthOf(popup.box, texts, footStart);
  Box title, content = Line(Box::Flow::Column, 10, 0.5f);
  content.weight.y = 1;
  title.stretch.x = 1;
  title.size.y = kTitleHeight;
  List<Box> over, notes, buttons;
  List<SceneObject*> noteObjects;
  for (std::size_t i = 0; i < texts.size(); ++i) {
    Box& box = children[i];
    if (box.place != Box::Place::InFlow)
      over.push_back(std::move(box));
    else if (texts[i]->Has("title"))
      title.children.push_back(std::move(box));
    else if (i < footStart)
      content.children.push_back(std::move(box));
    else if (!IsText(*texts[i]))
      buttons.push_back(std::move(box));
    else {
      notes.push_back(std::move(box));
      // The children of the object must stand in the same order as the texts. Dressing waits until
      // the loop is over, since a note can't tell before that whether it is the last or the only
      // one.
      noteObjects.push_back(popup.object.Child(i).Get());
    }
  }
  for (SceneObject* note : noteObjects) DressNote(*note, note == noteObjects.back(), noteObjects.size() == 1);
  Pad(content, kEdge, title.children.empty() ? 28 : 14, kEdge, 16);

  popup.box.flow = Box::Flow::Column;
  popup.box.gap = 0;
  children = std::move(over);
  if (!title.children.empty()) children.push_back(std::move(title));
  children.push_back(std::move(content));
  if (!buttons.empty()) children.push_back(Foot(std::move(notes), std::move(buttons), width));
  popup.box.size.x = width;
  // Measured last, because the title bar, the paddings and the foot add to the height.
  if (popup.box.size.y <= 0) popup.box.size.y = glm::min(popup.box.Needed().y, kLargestPopup.y);
}
