// The scene's roots and its frame.
#include "engine/scene/scene_tree.h"

#include "engine/scene/routine.h"

// Not freed when the program ends: callbacks of its objects would use what has gone before them.
static std::unique_ptr<SceneTree>& Tree() {
  static auto& tree = *new std::unique_ptr<SceneTree>(std::make_unique<SceneTree>());
  return tree;
}
SceneTree& Scene() { return *Tree(); }
void ResetScene() {
  ForgetRoutines();
  // By the time the old tree ends its objects, Scene() already gives the new one. Routines must be
  // gone before that, and EndFrame then frees what the old tree left.
  Tree() = std::make_unique<SceneTree>();
  EndFrame();
}

SceneTree::SceneTree() : mTop(std::make_unique<SceneObject>("Scene")) { mTop->mIsRoot = true; }
// Ends the objects with their callbacks before mTop itself is freed.
SceneTree::~SceneTree() { mTop->Forget(); }

SceneObject& SceneTree::NewObject(std::string name) { return mTop->NewChild(std::move(name)); }
SceneObject& SceneTree::Adopt(std::unique_ptr<SceneObject> object) { return mTop->Adopt(std::move(object)); }

static Weak<SceneObject> FindActive(const SceneObject& top, auto&& fits) {
  Weak<SceneObject> found;
  top.Walk([&](const SceneObject& object) {
    // Walk can't be stopped as a whole, so once something is found each further object just
    // answers false.
    if (found || !object.IsActive()) return false;
    if (&object != &top && fits(object)) found = const_cast<SceneObject*>(&object);
    return !found;
  });
  return found;
}

Weak<SceneObject> SceneTree::Find(std::string_view path) const {
  Weak<SceneObject> found = mTop.get();
  // "A/B" takes two rounds: step "A" leaves "B", whose search finds no slash and ends the loop.
  // Each step looks at any depth below the last match, and doesn't go back to another "A" if the
  // first has no "B".
  for (std::size_t slash = 0; found && slash != path.npos;) {
    slash = path.find('/');
    const std::string_view step = path.substr(0, slash);
    found = FindActive(*found, [&](auto& object) { return object.name == step; });
    if (slash != path.npos) path.remove_prefix(slash + 1);
  }
  return found;
}

Weak<SceneObject> SceneTree::FindTagged(std::string_view tag) const {
  return FindActive(*mTop, [&](auto& object) { return object.tag == tag; });
}

// Nothing is freed before the end of the frame, so the pointers hold while callbacks change the tree.
void SceneTree::Frame() {
  BeginRoutineFrame();
  // The list is taken once: what begins to run during this frame waits for the next. mRunning is
  // asked again before each call, as an earlier callback may have stopped the component.
  List<Component*> running;
  mTop->Walk([&](const SceneObject& object) {
    if (object.mActive)
      for (auto& component : object.mComponents)
        if (component->mRunning) running.push_back(component.get());
    return object.mActive;
  });
  for (Component* component : running)
    if (component->mRunning && !std::exchange(component->mStarted, true)) Guard("Start", [&] { component->Start(); });
  for (Component* component : running)
    if (component->mRunning) Guard("Update", [&] { component->Update(); });
  RunRoutines(false);
  for (Component* component : running)
    if (component->mRunning) Guard("LateUpdate", [&] { component->LateUpdate(); });
  RunRoutines(true);
  EndFrame();
}

void SceneTree::KeepAtSceneChange(SceneObject& root) { mKept.push_back(root.id); }

void SceneTree::Clear() {
  // Handles are gathered first, as Destroy shrinks the list of children, and a callback may end
  // another root meanwhile.
  List<Weak<SceneObject>> roots;
  for (std::size_t i = 0; i < mTop->ChildCount(); ++i) roots.push_back(mTop->Child(i));
  for (auto& root : roots)
    if (root && !mKept.Contains(root->id)) Destroy(root);
}
