// The life of objects and components: places, parents, activity, copies, ends.
#include "engine/scene/scene_object.h"

#include <cmath>

#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"

// Keeps the tree of scene objects and turns changes in it into callbacks on components. SetActive
// and SetParent compare whether an object was live before and after, Adopt wakes what arrives, and
// Wake or FellAsleep carries the change down to Component::SetRunning, which calls Awake, OnEnable
// and OnDisable. A parent owns its children while each child points back through mParent, so both
// must change together. Forget ends a branch from below and hands its memory to Destroy.
static int NextId() {
  static int last = 0;
  return ++last;
}

SceneObject::SceneObject(std::string name) : name(std::move(name)), id(NextId()) {}
SceneObject::~SceneObject() = default;

// Angles are applied round z, then x, then y.
glm::vec3 SceneObject::Angles() const {
  const glm::mat3 m = glm::mat3_cast(rotation);
  // Rounding can push the sine just past 1, where asin gives NaN. With x near 90 or -90 degrees, y
  // and z turn about the same axis, so z stays 0 and y takes the whole turn.
  const float sinX = glm::clamp(-m[2][1], -1.f, 1.f);
  glm::vec3 angles(std::asin(sinX), 0, 0);
  if (std::abs(sinX) < 0.99999f) {
    angles.y = std::atan2(m[2][0], m[2][2]);
    angles.z = std::atan2(m[0][1], m[1][1]);
  } else
    angles.y = std::atan2(-m[0][2], m[0][0]);
  angles = glm::degrees(angles);
  // Results lie from 0 up to 360: -90 becomes 270, while a rounding error such as -0.00005 is left
  // alone rather than turned into almost 360.
  for (int i = 0; i < 3; ++i)
    if (angles[i] < -0.0001f) angles[i] += 360;
  return angles;
}

void SceneObject::SetAngles(glm::vec3 degrees) {
  // These are the full angles in radians, for angleAxis halves them itself. Angles() reads this
  // product back, so the order of the factors must match there.
  const glm::vec3 half = glm::radians(degrees);
  rotation = glm::angleAxis(half.y, glm::vec3(0, 1, 0)) * glm::angleAxis(half.x, glm::vec3(1, 0, 0)) *
             glm::angleAxis(half.z, glm::vec3(0, 0, 1));
}

glm::mat4 SceneObject::LocalMatrix() const {
  glm::mat4 matrix = glm::mat4_cast(rotation);   // by hand, for it is asked for all the time
  for (int axis = 0; axis < 3; ++axis) matrix[axis] *= scale[axis];
  matrix[3] = glm::vec4(position, 1);
  return matrix;
}

glm::mat4 SceneObject::WorldMatrix() const { return mParent ? mParent->WorldMatrix() * LocalMatrix() : LocalMatrix(); }

void SceneObject::SetWorldPosition(glm::vec3 place) {
  position = mParent ? glm::vec3(glm::inverse(mParent->WorldMatrix()) * glm::vec4(place, 1)) : place;
}

std::size_t SceneObject::SiblingIndex() const {
  if (!mParent) return 0;
  // Has no bound, for it relies on the parent's list holding this object whenever mParent is set.
  std::size_t index = 0;
  while (mParent->mChildren[index].get() != this) ++index;
  return index;
}

void SceneObject::SetSiblingIndex(std::size_t index) {
  if (!mParent) return;
  auto& siblings = mParent->mChildren;
  auto own = siblings.begin() + SiblingIndex(), target = siblings.begin() + std::min(index, siblings.size() - 1);
  // With A B C D, moving A to 2 gives B C A D, and moving D to 1 gives A D B C; the others keep
  // their order.
  own < target ? std::rotate(own, own + 1, target + 1) : std::rotate(target, own, own + 1);
}

SceneObject& SceneObject::NewChild(std::string childName) {
  return Adopt(std::make_unique<SceneObject>(std::move(childName)));
}

SceneObject& SceneObject::Adopt(std::unique_ptr<SceneObject> child) {
  SceneObject& adopted = *mChildren.emplace_back(std::move(child));
  adopted.mParent = this;
  // mParent must be set by now, since the check climbs through it. In a tree that doesn't hang in
  // the scene, nothing wakes yet.
  if (adopted.IsActiveInHierarchy()) adopted.Wake();
  return adopted;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
  for (const SceneObject* object = this; object; object = object->mParent)
    if (object == &other) return true;
  return false;
}

std::unique_ptr<SceneObject> SceneObject::Detach() {
  auto& siblings = mParent->mChildren;
  const auto own = siblings.begin() + SiblingIndex();
  std::unique_ptr<SceneObject> detached = std::move(*own);
  siblings.erase(own);
  mParent = nullptr;
  return detached;
}

void SceneObject::SetParent(Weak<SceneObject> parent) {
  SceneObject& target = parent ? *parent : Scene().Top();
  if (mParent == &target) return;
  if (!mParent) throw GameError("an object that no tree owns can't move: adopt it");
  if (target.IsBelow(*this)) throw GameError("an object can't stand below itself");
  // Taken before the move, so that a move between two live parents calls nothing.
  const bool wasActive = IsActiveInHierarchy();
  std::unique_ptr<SceneObject> self = Detach();
  mParent = &target;
  target.mChildren.push_back(std::move(self));
  if (wasActive && !IsActiveInHierarchy()) FellAsleep();
  if (!wasActive && IsActiveInHierarchy()) Wake();
}

bool SceneObject::IsActiveInHierarchy() const {
  const SceneObject* object = this;
  // Stops at the first inactive object or at the topmost one. That one must be active and marked
  // as root, so a detached tree isn't live.
  for (; object->mActive && object->mParent; object = object->mParent) {
  }
  return object->mActive && object->mIsRoot;
}

void SceneObject::SetActive(bool active) {
  if (mActive == active) return;
  const bool wasActive = IsActiveInHierarchy();
  mActive = active;
  if (wasActive) return FellAsleep();
  if (IsActiveInHierarchy()) Wake();
}

// Callbacks may change the tree, so both walks look at the lists anew at each step.
void SceneObject::Wake() {
  // A callback that switches this object off ends the walk. A component that a callback added is
  // running already, and SetRunning then returns at once.
  for (std::size_t i = 0; i < mComponents.size() && mActive; ++i) mComponents[i]->SetRunning(mComponents[i]->mEnabled);
  for (std::size_t i = 0; i < mChildren.size() && mActive; ++i)
    if (mChildren[i]->mActive) mChildren[i]->Wake();
}

void SceneObject::FellAsleep() {
  for (std::size_t i = 0; i < mComponents.size(); ++i) mComponents[i]->SetRunning(false);
  for (std::size_t i = 0; i < mChildren.size(); ++i)
    if (mChildren[i]->mActive) mChildren[i]->FellAsleep();
}

Component& SceneObject::Attach(std::unique_ptr<Component> component, Component::Copier copier) {
  Component& attached = *mComponents.emplace_back(std::move(component));
  attached.mObject = this;
  attached.mCopier = copier;
  attached.SetRunning(attached.mEnabled && IsActiveInHierarchy());
  return attached;
}

void SceneObject::CopyInto(SceneObject& copy, Relinker& relinker) const {
  copy.tag = tag;
  copy.layer = layer;
  copy.mActive = mActive;
  copy.position = position;
  copy.scale = scale;
  copy.rotation = rotation;
  relinker.mCopies[this] = &copy;
  for (auto& component : mComponents) {
    // Nothing is set running here: callbacks wait until the copy is adopted into the scene.
    Component& made = *copy.mComponents.emplace_back(component->mCopier(*component));
    made.mObject = &copy;
    relinker.mCopies[component.get()] = &made;
  }
  for (auto& child : mChildren) {
    SceneObject& made = *copy.mChildren.emplace_back(std::make_unique<SceneObject>(child->name));
    made.mParent = &copy;
    child->CopyInto(made, relinker);
  }
}

std::unique_ptr<SceneObject> SceneObject::Copy() const {
  auto copy = std::make_unique<SceneObject>(name);
  Relinker relinker;
  CopyInto(*copy, relinker);
  // A reference may lead to something copied later, so relinking waits until all pairs are
  // entered.
  copy->Walk([&](const SceneObject& object) {
    for (auto& component : object.mComponents) component->Relink(relinker);
    return true;
  });
  return copy;
}

// Ends what is below first, and empties every handle.
void SceneObject::Forget() {
  while (!mChildren.empty()) {
    std::unique_ptr<SceneObject> child = mChildren.back()->Detach();
    child->Forget();
    Destroy(std::unique_ptr<Tracked>(std::move(child)));
  }
  // All of them end before the first one leaves, so OnDestroy still finds its neighbours.
  for (auto& component : mComponents) component->End();
  for (auto& component : std::exchange(mComponents, {})) Destroy(std::unique_ptr<Tracked>(std::move(component)));
}

void Destroy(Weak<SceneObject> object) {
  if (!object || !object->mParent) return;   // the scene's top stays
  object->SetActive(false);
  if (!object) return;   // a callback was faster
  std::unique_ptr<SceneObject> ended = object->Detach();
  ended->Forget();
  Destroy(std::unique_ptr<Tracked>(std::move(ended)));
}

void Destroy(Weak<Component> component) {
  if (!component) return;
  // Ends while still in its object's list, so that callbacks can reach Object().
  component->End();
  auto& siblings = component->Object().mComponents;
  const auto own =
      std::find_if(siblings.begin(), siblings.end(), [&](auto& one) { return one.get() == component.Get(); });
  std::unique_ptr<Component> ended = std::move(*own);
  siblings.erase(own);
  Destroy(std::unique_ptr<Tracked>(std::move(ended)));
}

SceneObject& Component::Object() const {
  if (!mObject) ThrowNull("a component's object");
  return *mObject;
}

void Component::SetEnabled(bool enabled) {
  mEnabled = enabled;
  SetRunning(enabled && mObject && mObject->IsActiveInHierarchy());
}

void Component::SetRunning(bool running) {
  if (mRunning == running || mEnded) return;
  mRunning = running;
  if (running && !std::exchange(mAwake, true)) Guard("Awake", [&] { Awake(); });
  // If Awake disabled the component, the inner call has set mRunning to false and run OnDisable,
  // so OnEnable is skipped here.
  if (running == mRunning) Guard("a component", [&] { running ? OnEnable() : OnDisable(); });
}

void Component::End() {
  SetRunning(false);
  // mEnded is set before the callback, so nothing in it can start the component again. One that
  // never awoke gets no OnDestroy.
  if (!std::exchange(mEnded, true) && mAwake) Guard("OnDestroy", [&] { OnDestroy(); });
}

void Clock::Advance(float elapsed) {
  unscaledDelta = elapsed;
  delta = elapsed * timeScale;
  seconds += elapsed;
  scaledSeconds += delta;
  // Goes a fifth of the way: from 0.016 with a delta of 0.036 it becomes 0.020.
  smoothDelta += (delta - smoothDelta) * 0.2f;
}
