// A list to choose from, opened over everything else.
#include "engine/view/controls.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/presence.h"

namespace {

// Opens a list of choices for a control, as a new object below the camera. PopupList::Open builds
// a wide Outside that catches touches beside the list, a Sheet as its face, and a clipped panel
// that scrolls, with one Row for each item. A click on a row reaches its Choice, which sets the
// value and closes the list; a touch on Outside just closes it. gOpen remembers the list opened
// last, so that CloseOpen can close it without knowing its control.
constexpr int kAboveAll = 30000;   // depth of the panel
constexpr float kGap = 4;          // units between control and list, and round the rows

struct Sheet : Widget {
  void Draw(view::Canvas& canvas, const view::Rect& place) override { view::DrawListFace(canvas, place); }
};

struct Row : Widget {
  bool isChosen = false;
  void Draw(view::Canvas& canvas, const view::Rect& place) override {
    if (isChosen) view::DrawListRow(canvas, place);
  }
};

struct Outside : Touchable {   // everything beside the list: a touch there closes it
  Weak<PopupList> list;
  void HearPress(bool pressed) override {
    if (pressed && list) list->Close();
  }
};

struct Choice : Component {
  Weak<PopupList> list;
  std::string value;
  void Choose(SceneObject&) {
    if (!list) return;
    list->Set(value);
    // Tested again, because listeners that Set notifies may have destroyed the control.
    if (list) list->Close();
  }
};

template <class T>
T& AddPart(SceneObject& parent, const char* name, glm::vec2 size, Pivot pivot = Pivot::Centre) {
  T& widget = parent.NewChild(name).Add<T>();
  widget.width = size.x;
  widget.height = size.y;
  widget.pivot = pivot;
  return widget;
}

SceneObject& AddRow(SceneObject& sheet, PopupList& list, const std::string& item, glm::vec2 size) {
  Row& row = AddPart<Row>(sheet, "Item", size, Pivot::Top);
  row.isChosen = item == list.Value();
  row.Object().Add<BoxCollider>();
  if (row.isChosen) row.Object().Add<PadStart>();
  Choice& choice = row.Object().Add<Choice>();
  choice.list = &list;
  choice.value = item;
  EventListener::Get(row.Object()).onClick += {&choice, &Choice::Choose};   // so keys lead to it, too
  Label& label = AddPart<Label>(row.Object(), "Label", size - glm::vec2(24, 0), Pivot::Left);
  // Rows hang from the middle of their upper edge, so this is 12 units in from the left and
  // halfway down: (-88, -20) in a row of 200 by 40.
  label.Object().position = {12 - size.x / 2, -size.y / 2, 0};
  label.text = item;
  label.depth = 1;
  if (list.label) {
    label.fontSize = list.label->fontSize;
    label.bold = list.label->bold;
  }
  return row.Object();
}

}

void PopupList::Awake() {
  if (!label) {
    // Takes the first label below the control unless one was set before.
    const List<Weak<Label>> below = Object().GetBelow<Label>(true);
    if (!below.empty()) label = below[0];
  }
  Show();
}

void PopupList::Show() {
  // Without a value the label keeps the text it has.
  if (label && !mValue.empty()) label->text = mValue;
}

void PopupList::Set(const std::string& value, bool notify) {
  // Choosing the current value again notifies nobody.
  if (value == mValue) return;
  mValue = value;
  Show();
  if (notify && IsRunning()) onChange();
}

static Weak<PopupList> gOpen;
// mList is emptied before the object is destroyed, so nothing that runs meanwhile finds the old
// list there.
void PopupList::Close() { Destroy(std::exchange(mList, nullptr)); }
bool PopupList::CloseOpen() {
  const bool isOpen = gOpen && gOpen->IsOpen();
  if (isOpen) gOpen->Close();
  return isOpen;
}

// Below the control, or above it where there is more room; longer lists scroll.
void PopupList::Open() {
  // Comes first, so opening twice doesn't leave two lists.
  Close();
  const Weak<Widget> control = Object().Get<Widget>();
  const Weak<UICamera> camera = Object().GetInParents<UICamera>();
  if (!control || !camera || items.empty()) return;

  const FlatPlace place = PlaceOf(Object());
  // Held above 0 because the room on screen is divided by it.
  const float scale = std::max(glm::length(place.axes[0]), 0.01f);
  const glm::vec4 box = control->LocalBounds();
  const glm::vec2 upper = place({(box.x + box.z) / 2, box.w}), lower = place({(box.x + box.z) / 2, box.y});
  // The screen reaches from -360 to 360. A control between -100 and -60 has 260 units below it and
  // 420 above.
  const float below = lower.y + 360, above = 360 - upper.y;   // room on screen
  const glm::vec2 row(control->width - 2 * kGap, itemHeight > 0 ? itemHeight : control->height);
  const float wanted = row.y * float(items.size()) + 2 * kGap;
  // It opens upwards if it doesn't fit below and there is more room above. In that example, 10
  // rows of 40 want 408 units, and 416 with gaps is more than 260, so it goes up.
  const bool opensUp = wanted * scale + 2 * kGap > below && above > below;
  // Cut to the room there is, but never to less than one row with its gaps.
  const float height = std::min(wanted, std::max((opensUp ? above : below) / scale - 3 * kGap, row.y + 2 * kGap));

  SceneObject& root = camera->Object().NewChild("PopupList");
  mList = &root;
  gOpen = this;
  root.Add<Presence>().way = opensUp ? Presence::Way::Down : Presence::Way::Up;
  root.layer = Object().layer;
  root.scale = glm::vec3(scale);
  // The root is the list's upper edge in both cases. Opened upwards, it therefore lies the whole
  // height above the control.
  root.position = {opensUp ? upper + glm::vec2(0, (height + kGap) * scale) : lower - glm::vec2(0, kGap * scale), 0};
  root.Add<Panel>().depth = kAboveAll;
  root.Add<PadPage>();
  constexpr float kEverywhere = 10000;   // units: wider than any screen
  Widget& outside = AddPart<Widget>(root, "Outside", {kEverywhere, kEverywhere});
  outside.Object().Add<BoxCollider>();
  outside.Object().Add<Outside>().list = this;
  AddPart<Sheet>(root, "Sheet", {control->width, height}, Pivot::Top).Object().Add<BoxCollider>();

  Panel& panel = root.NewChild("Items").Add<Panel>();
  panel.depth = kAboveAll + 1;
  panel.clipping = true;
  // The region leaves a gap at the top and bottom, so rows are cut off before the edge of the
  // sheet.
  panel.baseClipRegion = {0, -height / 2, control->width, height - 2 * kGap};
  float chosen = 0;   // foot of its row
  for (std::size_t i = 0; i < items.size(); ++i) {
    SceneObject& choice = AddRow(panel.Object(), *this, items[i], row);
    choice.position.y = -kGap - row.y * float(i);
    if (items[i] == mValue) chosen = row.y * float(i + 1);
  }
  // Scrolls just far enough to show the chosen row at the foot. With a height of 208, the seventh
  // row of 40 ends at 280, so the content moves up by 80. Rows that fit already don't move.
  panel.Object().Add<ScrollView>().MoveRelative({0, std::max(chosen + 2 * kGap - height, 0.f), 0});
}
