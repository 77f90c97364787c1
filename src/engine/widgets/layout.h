// Panels, and what arranges or scrolls what stands in them.
#pragma once
#include "engine/widgets/widget.h"

// Draws the widgets below it, up to the next panel; may cut them to a region.
class Panel : public Component {
 public:
  bool clipping = false;
  glm::vec4 baseClipRegion{0, 0, 100, 100};             // centre x, y, width, height
  glm::vec2 clipOffset{0}, clipSoftness{0};
  int depth = 0, startingRenderQueue = 3000, sortingOrder = 0;
  float alpha = 1;
  Notification<> onClipMove;

  glm::vec4 FinalClipRegion() const;                    // with the offset
  bool IsVisible(const Widget& widget) const;
};

class Grid : public Component {
 public:
  enum class Arrangement { Horizontal, Vertical, CellSnap };
  enum class Sorting { None, Alphabetic, Horizontal, Vertical, Custom };

  Arrangement arrangement = Arrangement::Horizontal;
  Sorting sorting = Sorting::None;
  Pivot pivot = Pivot::TopLeft;
  int maxPerLine = 0;
  float cellWidth = 200, cellHeight = 200;
  bool animateSmoothly = false, hideInactive = true, keepWithinPanel = false, resetScrollPosition = false;
  Notification<> onReposition;

  List<Weak<SceneObject>> GetChildList() const;         // in its order
  virtual void Reposition();
};

class Table : public Component {
 public:
  int columns = 0;                                      // 0: one line
  glm::vec2 padding{0};
  Pivot pivot = Pivot::TopLeft, cellAlignment = Pivot::TopLeft;
  bool hideInactive = true, downwards = true;
  Notification<> onReposition;

  List<Weak<SceneObject>> GetChildList() const;
  virtual void Reposition();
};

class ScrollView : public Component {
 public:
  enum class Movement { Horizontal, Vertical, Unrestricted, Custom };

  Movement movement = Movement::Vertical;
  bool restrictWithinPanel = true;
  Pivot contentPivot = Pivot::TopLeft;
  Notification<> onDragStarted, onDragFinished, onStoppedMoving;

  Panel& GetPanel() const;
  void ResetPosition();
  void SetDragAmount(float x, float y);
  void MoveRelative(glm::vec3 by);
  void MoveAbsolute(glm::vec3 by);
  void RestrictWithinBounds(bool instant);
  void SpringTo(glm::vec3 position, float strength = 13);
  bool IsMoving() const;
};

// Moves an object to a place as a spring would.
class SpringPosition : public Component {
 public:
  glm::vec3 target{0};
  float strength = 10;
  bool ignoreTimeScale = false, updateScrollView = false;
  Notification<> onFinished;
  static SpringPosition& Begin(SceneObject& object, glm::vec3 target, float strength);
  void Update() override;
};

// A list that shows many rows with few objects: those that leave on one side return on the other.
class WrapContent : public Component {
 public:
  float itemSize = 100;
  int minIndex = 0, maxIndex = 0;
  bool cullContent = true;
  Notification<SceneObject&, int, int> onInitializeItem;   // the object, its place among the objects, its row

  virtual void SortBasedOnScrollMovement();
  virtual void WrapNow();
};
