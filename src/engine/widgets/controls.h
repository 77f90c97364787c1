// The controls that a player works: buttons, toggles, sliders, fields, lists to choose from.
#pragma once
#include "engine/widgets/events.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"

class Button : public Touchable {
 public:
  enum class State { Normal, Hover, Pressed, Disabled };

  std::string normalSprite;                              // given a new name, the sprite takes it
  Colour4 defaultColor, hover, pressed, disabledColor;   // multiply the sprite's own
  float duration = 0.2f;                                 // seconds from one colour to the next
  bool isEnabled = true;                                 // false: grey, and deaf

  State GetState() const;                       // as it looks now
  void SetState(State state, bool immediate);   // holds until the next call; touches show over it
  void SetText(const std::string& caption);     // of the label below it
  Colour4 Tint() const;

  void HearPress(bool pressed) override;
  void HearHover(bool over) override;
  void OnDisable() override;
  void Update() override;

 private:
  Colour4 ColourOf(State state) const;
  void Change(State& state, State value, bool immediate = false);

  State mState = State::Normal, mTouched = State::Normal;
  Colour4 mFadesFrom;
  double mChangedAt = -1000;
  std::string mShownSprite;
};

class Toggle : public Touchable {
 public:
  int group = 0;                                  // not 0: one of many
  bool startsActive = false, canBeNone = false;   // canBeNone: a click on the chosen one of a group clears it
  Weak<Widget> activeSprite;                      // seen while it is on
  Notification<> onChange;

  bool Value() const { return mValue; }
  void Set(bool value, bool notify = true);   // handlers run when it changes and the control is active
  void SetQuietly(bool value) { Set(value, false); }
  static Weak<Toggle> ActiveOf(int group);
  static inline Notification<Toggle&> onTurnedByHand;

  void HearClick() override;
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Relink(const Relinker& relink) override { relink(activeSprite); }

 private:
  void Show();
  bool mValue = false;
};

class ProgressBar : public Touchable {
 public:
  enum class Fill { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

  Weak<Widget> foreground, thumb;
  Fill fillDirection = Fill::LeftToRight;
  int numberOfSteps = 0;   // 0: any value
  Notification<> onChange;

  float Value() const { return mValue; }
  void Set(float value, bool notify = true);   // 0 to 1; handlers run when it changes and the control is active
  void SetQuietly(float value) { Set(value, false); }
  virtual void Show();   // the value, in foreground and thumb
  void Start() override { Show(); }
  void Relink(const Relinker& relink) override {
    relink(foreground);
    relink(thumb);
  }

 protected:
  bool IsUpright() const { return fillDirection >= Fill::BottomToTop; }
  bool IsBackwards() const { return fillDirection == Fill::RightToLeft || fillDirection == Fill::TopToBottom; }
  float FromStart(float part) const { return IsBackwards() ? 1 - part : part; }   // of the axis, and back
  virtual Weak<Widget> Track() const;                                             // along which the value runs
  virtual float PartAt(glm::vec2 point) const;   // the value that a point of the screen stands for

 private:
  float mValue = 0;
};

class Slider : public ProgressBar {
 public:
  Notification<> onDragFinished;

  void HearPress(bool pressed) override;
  void HearDrag(glm::vec2 by) override;
  void HearDragEnd() override { onDragFinished(); }
  bool KeepsDrag(glm::vec2) const override { return true; }
};

class ScrollBar : public Slider {
 public:
  float barSize = 1;   // part of the content that is seen
  void Show() override;

 protected:
  Weak<Widget> Track() const override { return Object().Get<Widget>(); }
  float PartAt(glm::vec2 point) const override;

 private:
  float Handle(float whole) const;   // length of the foreground
};

class InputField : public Touchable {
 public:
  enum class Accept { Everything, Integer, Float, Alphanumeric, Username, Name };

  Weak<Label> label;         // none: the first one below
  Weak<Label> limitLabel;    // "3/7" while somebody writes; may be none
  std::string defaultText;   // shown while the field is empty
  int characterLimit = 0;    // in letters; 0: none
  Accept validation = Accept::Everything;
  bool isPassword = false, isMultiline = false;
  Notification<> onChange, onSubmit;
  Notification<> onLeave;   // by Enter, too, before onSubmit

  const std::string& Value() const { return mValue; }
  void Set(const std::string& value, bool notify = true);
  void SetQuietly(const std::string& value) { Set(value, false); }
  bool IsSelected() const;
  void SetSelected(bool selected);
  static Weak<InputField> Selected();   // the one that takes text now

  // Places between letters, counted from 0. The selection runs from one to the other; the caret stands at `to`.
  void Select(int from, int to);
  int Caret() const { return mCaret; }
  std::string SelectedText() const;

  void HearPress(bool pressed) override;
  void HearDrag(glm::vec2 by) override;
  void HearSelect(bool selected) override;
  void HearKey(int key) override;   // SDL's key codes
  void HearText(std::string_view text) override;
  bool KeepsDrag(glm::vec2) const override { return true; }
  void Awake() override;
  void OnEnable() override { Show(); }   // out of view it doesn't hear who is selected
  void Update() override;
  void Relink(const Relinker& relink) override {
    relink(label);
    relink(limitLabel);
  }

 private:
  bool Accepts(char32_t letter, const std::u32string& before) const;
  void Replace(const std::u32string& inserted);   // in place of the selection
  void EraseBeside(int step);
  void UseClipboard(int key);
  void Changed();
  void Show();
  void ShowPart(const std::u32string& letters);

  std::string mValue;
  Colour4 mInk;   // of the label, while there is a text
  int mCaret = 0, mAnchor = 0;
  int mFirst = 0;            // letter that is seen; the ones before don't fit
  bool mHasAwoken = false;   // until then the label has its own text and colour
};

class PopupList : public Touchable {
 public:
  List<std::string> items;
  Weak<Label> label;      // shows the choice; none: the first one below
  float itemHeight = 0;   // 0: that of the control
  Notification<> onChange;

  const std::string& Value() const { return mValue; }
  void Set(const std::string& value, bool notify = true);
  void SetQuietly(const std::string& value) { Set(value, false); }
  bool IsOpen() const { return bool(mList); }
  void Open();
  void Close();
  static bool CloseOpen();   // whichever is open; false: none

  void HearClick() override { IsOpen() ? Close() : Open(); }
  void Awake() override;
  void OnDisable() override { Close(); }
  void Relink(const Relinker& relink) override { relink(label); }

 private:
  void Show();
  std::string mValue;
  Weak<SceneObject> mList;
};
