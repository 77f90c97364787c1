// A panel whose content follows the finger, runs on for a while and springs back at its ends.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"

// Stands on the panel's object, which moves; the clip offset moves against it, so that the region stays where it is.
class ScrollView : public Component {
 public:
  enum class Movement { Horizontal, Vertical, Unrestricted, Custom };
  enum class DragEffect { None, Momentum, MomentumAndSpring };

  Movement movement = Movement::Vertical;
  glm::vec2 customMovement{1, 0};   // how far it follows on each axis
  DragEffect dragEffect = DragEffect::MomentumAndSpring;
  bool restrictWithinPanel = true;
  bool disableDragIfFits = false;
  Pivot contentPivot = Pivot::TopLeft;
  float scrollWheelFactor = 40, pullThreshold = 40;   // units
  Weak<ScrollBar> horizontalScrollBar, verticalScrollBar;
  Notification<> onDragFinished;
  Notification<> onPulledPastTop, onPulledPastBottom;   // let go after a drag by more than the threshold past that end

  Panel& GetPanel() const;
  bool CanMoveHorizontally() const;
  bool CanMoveVertically() const;
  Bounds ContentBounds() const;           // relative to the panel's object
  void ResetPosition();                   // to the start of the content
  void SetDragAmount(float x, float y);   // 0 to 1, from the left and from the top
  void MoveRelative(glm::vec3 by);
  bool RestrictWithinBounds(bool instant);                  // false: nothing to do
  void SpringTo(glm::vec3 position, float strength = 13);   // of the panel's object
  void StopMoving();
  void ContentChanged();   // stays within the bounds, unless a finger holds it
  bool IsMoving() const { return mIsDragged || mIsSpringing || mMomentum != glm::vec2(0); }
  bool IsDragged() const { return mIsDragged; }

  // From the pointer.
  void Hold();
  void Drag(glm::vec2 by);
  void Release();
  void Scroll(float steps);

  void Start() override;
  void LateUpdate() override;
  void Relink(const Relinker& relink) override {
    relink(horizontalScrollBar);
    relink(verticalScrollBar);
  }

 private:
  glm::vec2 Allowed(glm::vec2 by) const;           // what of a movement it follows
  glm::vec2 Excess(const Bounds& content) const;   // how far the content must move back
  void TellPull();
  void ShowInBars();
  void FollowBars();
  void Spring();
  void RunOn();

  glm::vec2 mMomentum{0}, mDragged{0};   // units a second; units since the last frame
  glm::vec3 mTarget{0};
  float mStrength = 13;
  bool mIsDragged = false, mIsSpringing = false, mIsHeld = false, mSetsBars = false;
};
