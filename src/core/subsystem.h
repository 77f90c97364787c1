// The long-lived services of the client. Each is a component on a child of the object "_GameManager_", named for its
// class, and is reached through a getter of GameManager.
#pragma once
#include "engine/scene/scene_object.h"

class ISubsystem : public Component {
 public:
  virtual void Init() {}    // once, right after it was made; those that the root makes earlier are there already
  virtual void Exit() {}    // the application quits
  virtual void Clear() {}   // its data is dropped
};

enum class SubSystemType {
  SubSystemNone = -1,
  ConsoleManager,
  DataReceiver,
  EventDispatcher,
  SceneManager,
  TimerManager,
  ResourceManager,
  ResourceUpdateManager,
  UIManager,
  Log,
  StageManager,
  Nav3DManager,
  ControllerManager,
  MetaDataManager,
  NetManager,
  OpusManager,
  SoundControlManager,
  LiveVoiceManager,
  SLGMapManager,
  SocialChatManager,
  SubSystemCount
};

std::string ClassName(const std::type_info& type);   // "UIManagerSubsystem"

namespace SubsystemHelper {
template <std::derived_from<ISubsystem> T>
T& CreateSubsytem(SceneObject& parent) {
  T& subsystem = parent.NewChild("_" + ClassName(typeid(T)) + "_").template Add<T>();
  subsystem.Init();
  return subsystem;
}
}

// Lets the root make a subsystem at the start; when its turn comes lies with the root. One line beside the class:
//   const StartSubsystem<UIManagerSubsystem> kStart{SubSystemType::UIManager};
using SubsystemMaker = ISubsystem& (*)(SceneObject& root);
std::map<SubSystemType, SubsystemMaker>& SubsystemMakers();   // tests take out what they don't want
template <std::derived_from<ISubsystem> T>
struct StartSubsystem {
  explicit StartSubsystem(SubSystemType slot) {
    SubsystemMakers()[slot] = [](SceneObject& root) -> ISubsystem& { return SubsystemHelper::CreateSubsytem<T>(root); };
  }
};
