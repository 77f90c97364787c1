// Objects that follow the finger.
#pragma once
#include "engine/widgets/events.h"
#include "engine/widgets/layout.h"

// Moves an object, itself or another one: maps, trees, windows.
class DragObject : public Touchable {
 public:
  Weak<SceneObject> target;           // none: its own
  glm::vec2 scale{1};                 // how far it follows on each axis
  bool restrictWithinPanel = false;   // no edge of the target comes into the panel's region

  void HearDrag(glm::vec2 by) override;
  bool KeepsDrag(glm::vec2) const override { return true; }
  void Relink(const Relinker& relink) override { relink(target); }
};

// Where items can be let go. They come to stand below it, or below `reparentTarget`.
class DragDropContainer : public Component {
 public:
  Weak<SceneObject> reparentTarget;
  void Relink(const Relinker& relink) override { relink(reparentTarget); }
};

// While something is dragged, it stands below the object with this component, in front of the lists.
class DragDropRoot : public Component {
 public:
  static Weak<SceneObject> Current();
  void OnEnable() override;
};

// Can be taken up and let go over another place, itself or a copy of it. The four steps may be overridden.
class DragDropItem : public Touchable {
 public:
  enum class Restriction { None, Horizontal, Vertical, PressAndHold };

  Restriction restriction = Restriction::None;   // which drags take it up; others scroll the list, until they leave it
  bool cloneOnDrag = false, interactable = true;
  bool closesGap = true;         // the grid that it leaves moves the others up
  float pressAndHoldDelay = 1;   // seconds

  static inline Notification<SceneObject&> onDropped;   // any item, before it goes home or away
  bool IsDragged() const { return mIsDragged; }
  virtual void StartDragging();
  virtual void OnDragDropStart();
  virtual void OnDragDropMove(glm::vec2 by);
  virtual void OnDragDropRelease(Weak<SceneObject> surface);   // what lies under the finger
  virtual void OnDragDropEnd();
  virtual void Prepare(DragDropItem&) {}   // a copy of this one, before its drag starts

  void HearPress(bool pressed) override;
  void HearDragStart() override;
  void HearDrag(glm::vec2 by) override;
  void HearDragEnd() override;
  bool KeepsDrag(glm::vec2 way) const override;

 private:
  void DragCopy();
  bool HasLeftList() const;
  void ReactToTouches(bool reacts);
  void Return(Weak<SceneObject> surface);

  Weak<SceneObject> mHome;
  std::size_t mPlace = 0;   // among the children of its home
  double mPressedAt = 0;
  glm::vec2 mCatchUp{0};   // on screen, to the finger that has pulled it out of a list
  bool mIsDragged = false, mIsCopy = false, mMayStart = false;
};
