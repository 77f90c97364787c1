// Switches that show one node while they are on and another while they are off; screens set them, not the player.
//   Tabs   ToggleGroupMy                             at most one below it is on
//     Guns ToggleMy(on=@Lit off=@Dark) ToggleMyColor(on=ffcc00 off=ffffff)
#pragma once
#include "engine/widgets/widget.h"

class ToggleMy;

class ToggleGroupMy : public Component {
 public:
  void SetToggleValue(ToggleMy& toggle);   // this one on, all others off
  Weak<ToggleMy> ChooseToggle;             // none until the first choice
};

class ToggleMy : public Component {
 public:
  Weak<SceneObject> activate, deactivate;
  Notification<bool> onSet;   // also when it was so before

  bool Value() const { return value; }
  void SetValue(bool bl);
  void SetChoose();   // within its group
  void Awake() override;
  void Relink(const Relinker& relink) override {
    relink(activate);
    relink(deactivate);
  }

 private:
  bool value = false;
};

// Colours the widget beside it.
class ToggleMyColor : public Component {
 public:
  Colour4 ColorActive, ColorDeActive;
  void Awake() override;

 private:
  void Set(bool active);
};
