// What has only just come, gone or changed under the finger doesn't hear it: for half a second it rests.
#pragma once
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

constexpr double kRest = 0.5;   // seconds

void Rest(SceneObject& object);   // it, and what stands on it, hears no click; over once it is hidden
void Rest(SceneObject& object, double seconds);
void RestOn(SceneObject& object);   // he goes on touching what rests itself, and not only with its page
bool IsResting(const SceneObject& object);
bool IsAskedFor();                          // what comes, changes or goes out now: he clicked within kRest
void NoteNews(SceneObject& object);         // it came or changed: it rests, unless he has asked for it
bool IsWayOut(const SceneObject& object);   // "back", a window's cross, the ground beside it
bool IsWide(const SceneObject& object);     // such a ground

struct Meaning : Component {   // what `StandsFor` says of it
  std::string what;
  bool asksFirst = false;   // it was free, or has become another thing, and he hasn't agreed since
  glm::vec2 place{0};       // in the last frame
  void Update() override { place = Object().position; }
};
struct HearsAtOnce : Component {};   // with what stands on it: a battle's controls never rest
struct Asks : Component {            // under his finger its answers wait until he can have read it,
  bool isAsked = false;              // unless he has just pressed or touched what leads to it, and had chosen that
};
