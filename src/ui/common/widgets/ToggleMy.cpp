// Shows a switch's state, and keeps groups to one choice.
#include "ui/common/widgets/ToggleMy.h"

#include "engine/assets/template_making.h"
#include "engine/assets/templates.h"

// A choice goes from SetChoose up to the group, which remembers the toggle and calls SetValue on
// those below it. SetValue stores the state, swaps the two nodes and tells its listeners, among
// them ToggleMyColor. SetValue called directly changes one toggle and leaves the group's choice as
// it was.
void ToggleGroupMy::SetToggleValue(ToggleMy& toggle) {
  ChooseToggle = &toggle;
  for (auto& other : Object().GetBelow<ToggleMy>(true)) other->SetValue(other == ChooseToggle);
}

// One that comes later learns what was chosen.
void ToggleMy::Awake() {
  const auto group = Object().GetInParents<ToggleGroupMy>();
  // Before the first choice nothing is set here, so the nodes stay as the template has them.
  if (group && group->ChooseToggle) SetValue(group->ChooseToggle == Weak<ToggleMy>(this));
}

void ToggleMy::SetChoose() {
  // Without a group above it the toggle stays as it is.
  if (const auto group = Object().GetInParents<ToggleGroupMy>()) group->SetToggleValue(*this);
}

void ToggleMy::SetValue(bool bl) {
  value = bl;
  if (activate) activate->SetActive(bl);
  if (deactivate) deactivate->SetActive(!bl);
  onSet(bl);
}

void ToggleMyColor::Awake() {
  // Hears only what is set from now on; until then the widget keeps its own colour.
  if (const auto toggle = Object().GetInParents<ToggleMy>()) toggle->onSet += {this, &ToggleMyColor::Set};
}
void ToggleMyColor::Set(bool active) {
  if (const auto widget = Object().Get<Widget>()) widget->color = active ? ColorActive : ColorDeActive;
}

const ComponentWord kGroup{"ToggleGroupMy", AddPlain<ToggleGroupMy>};
const ComponentWord kToggle{"ToggleMy", [](SceneObject& object, const TemplateSettings& settings) {
                              ToggleMy& toggle = object.Add<ToggleMy>();
                              // Either node may be left out, since SetValue checks each by itself.
                              if (settings.Has("on")) toggle.activate = settings.Node("on");
                              if (settings.Has("off")) toggle.deactivate = settings.Node("off");
                            }};
const ComponentWord kColour{"ToggleMyColor", [](SceneObject& object, const TemplateSettings& settings) {
                              ToggleMyColor& colour = object.Add<ToggleMyColor>();
                              if (settings.Has("on")) colour.ColorActive = ColourNamed(settings.Text("on"));
                              if (settings.Has("off")) colour.ColorDeActive = ColourNamed(settings.Text("off"));
                            }};
