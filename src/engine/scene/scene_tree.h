// The scene in use: its roots, and the frame that drives every component.
#pragma once
#include "engine/scene/scene_object.h"

class SceneTree {
 public:
  SceneTree();
  ~SceneTree();
  SceneObject& NewObject(std::string name);   // a new root
  SceneObject& Adopt(std::unique_ptr<SceneObject> object);
  SceneObject& Top() { return *mTop; }                   // holds all roots; never shown itself
  Weak<SceneObject> Find(std::string_view path) const;   // active ones, depth first; "A/B" goes step by step
  Weak<SceneObject> FindTagged(std::string_view tag) const;

  void Frame();   // starts, updates, routines, late updates; then what was destroyed is freed
  void KeepAtSceneChange(SceneObject& root);
  void Clear();   // a change of scene: destroys all other roots

 private:
  std::unique_ptr<SceneObject> mTop;
  List<int> mKept;   // ids
};
SceneTree& Scene();
void ResetScene();   // tests begin with an empty one
