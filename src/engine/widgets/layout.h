// Panels, and what arranges or scrolls what stands in them.
#pragma once
#include "engine/widgets/widget.h"

// Draws the widgets below it, up to the next panel; may cut them to a region.
class Panel : public Component {
 public:
  bool clipping = false;
  glm::vec4 baseClipRegion{0, 0, 100, 100};   // centre x, y, width, height
  glm::vec2 clipOffset{0}, clipSoftness{0};
  int depth = 0, startingRenderQueue = 3000, sortingOrder = 0;
  float alpha = 1;
  float sideways = 0;          // how far beyond the region round it it is seen, as a part of its width
  Notification<> onClipMove;   // the region was moved over the content

  glm::vec4 FinalClipRegion() const;   // with the offset
  bool IsVisible(const Widget& widget) const;
  List<glm::vec3> WorldCorners() const;   // of the region: lower left, upper left, upper right, lower right
  // How far content that reaches from `low` to `high` must move, so that it fills the region as far as it can.
  glm::vec3 CalculateConstrainOffset(glm::vec2 low, glm::vec2 high) const;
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
  int (*onCustomSort)(const SceneObject&, const SceneObject&) = nullptr;   // less than 0: the first one comes first

  List<Weak<SceneObject>> GetChildList() const;   // in its order
  virtual void Reposition();
  void ConstrainWithinPanel();
  void Start() override;   // lays out once, without animation

 protected:
  virtual void ResetPosition(const List<Weak<SceneObject>>& children);
};

class Table : public Component {
 public:
  int columns = 0;   // 0: one line
  glm::vec2 padding{0};
  Pivot pivot = Pivot::TopLeft, cellAlignment = Pivot::TopLeft;
  bool hideInactive = true, downwards = true, keepWithinPanel = false;

  List<Weak<SceneObject>> GetChildList() const;
  virtual void Reposition();
  void Start() override;
};

// Keeps its distance to a side of the screen when the screen gets wider or narrower than the 1280 units that templates
// are made for, and clear of what covers that side. What `fills` grows instead, a clipping panel too.
class Anchor : public Component {
 public:
  Pivot side = Pivot::Centre;
  bool fills = false;

  void OnEnable() override;
  void OnDisable() override;
  void Follow();

 private:
  void Grow(float wider);
  float Inwards() const;
  float mScreenWidth = 1280, mInwards = 0;   // that its place is right for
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
class ScrollView;
class WrapContent : public Component {
 public:
  float itemSize = 100;             // step between lines
  int minIndex = 0, maxIndex = 0;   // equal: no bounds. A vertical list counts its rows downwards: 0, -1, -2
  bool cullContent = true;          // hides the objects outside of the panel
  Notification<SceneObject&, int, int> onInitializeItem;   // the object, its place among the objects, its row

  void Start() override;
  virtual void SortBasedOnScrollMovement();   // collects the children and lays them out
  virtual void SortAlphabetically();
  virtual void ResetChildPositions();
  virtual void WrapNow();   // moves what left the panel to the other side
  virtual void UpdateItem(SceneObject& item, int index);

 protected:
  bool CacheScrollView();   // false: none there, or it moves both ways
  void CollectChildren();   // the active ones
  bool GoRound(SceneObject& item, float middle);

  Weak<Panel> mPanel;
  Weak<ScrollView> mScroll;
  bool mHorizontal = false, mFirstTime = true;
  List<Weak<SceneObject>> mChildren;
};
