// The controls that a player works: buttons, toggles, sliders, fields, lists to choose from.
#pragma once
#include "engine/widgets/events.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"

class Button : public Component {
 public:
  enum class State { Normal, Hover, Pressed, Disabled };

  std::string normalSprite;
  Colour4 defaultColor, hover, pressed, disabledColor;
  bool isEnabled = true;                                // false: grey, and deaf

  State GetState() const { return mState; }
  void SetState(State state, bool immediate);
  void SetText(const std::string& caption);             // of the label below it

 private:
  State mState = State::Normal;
};

class Toggle : public Component {
 public:
  int group = 0;                                        // not 0: one of many
  bool startsActive = false;
  Weak<Widget> activeSprite;
  Notification<> onChange;

  bool Value() const { return mValue; }
  void Set(bool value, bool notify = true);             // handlers run when it changes and the control is active
  void Relink(const Relinker& relink) override { relink(activeSprite); }

 private:
  bool mValue = false;
};

class ProgressBar : public Component {
 public:
  Weak<Widget> foreground, thumb;
  int numberOfSteps = 0;                                // 0: any value
  Notification<> onChange;

  float Value() const { return mValue; }
  void Set(float value, bool notify = true);            // 0 to 1
  void Relink(const Relinker& relink) override { relink(foreground), relink(thumb); }

 private:
  float mValue = 0;
};
class Slider : public ProgressBar {};
class ScrollBar : public Slider {
 public:
  float barSize = 1;
};

class InputField : public Component {
 public:
  enum class Accept { Everything, Integer, Float, Alphanumeric, Username, Name };

  Weak<Label> label;
  std::string defaultText;                              // shown while the field is empty
  int characterLimit = 0;
  Accept validation = Accept::Everything;
  bool isPassword = false;
  Notification<> onChange, onSubmit;

  const std::string& Value() const { return mValue; }
  void Set(const std::string& value, bool notify = true);
  bool IsSelected() const;
  void SetSelected(bool selected);
  void Relink(const Relinker& relink) override { relink(label); }

 private:
  std::string mValue;
};

class PopupList : public Component {
 public:
  List<std::string> items;
  Notification<> onChange;

  const std::string& Value() const { return mValue; }
  void Set(const std::string& value, bool notify = true);

 private:
  std::string mValue;
};
