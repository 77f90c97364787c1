// Everything that is loaded by path: screens and models come as new objects, texts as they are. Pictures and sounds are
// named by the components that show and play them.
#pragma once
#include <memory>
#include <string>

#include "engine/scene/scene_object.h"

namespace ResourceManagerSubsystem {
// None, or empty, when there is no such thing: the log says so.
std::unique_ptr<SceneObject> LoadResourceInstance(const std::string& ResPath);
std::string LoadText(const std::string& ResPath);   // "Datas/GamePoint"

// Objects that code makes for the current scene; the next change of scene destroys them.
void AddSceneTmpObject(Weak<SceneObject> object);
void DeleteSceneTmpObject();
}
