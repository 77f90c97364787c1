// The root of the client, defined in src/stages/: one component on the object "_GameManager_", made when first asked
// for and kept for the whole run. It makes the subsystems and hands them out.
#pragma once
#include <array>

#include "core/console.h"
#include "core/event_dispatcher.h"
#include "core/subsystem.h"

class LogSubsystem;
class SceneManagerSubsystem;
class SoundControlSubSystem;
class StageManagerSubsystem;
class TimerManagerSubsystem;
class UIManagerSubsystem;

class GameManager : public Component {
 public:
  static GameManager& Instance();
  static bool Exists() { return bool(sGameManager); }   // asks without making it

  // Using one that isn't there throws.
  static StageManagerSubsystem& StageManager();
  static SceneManagerSubsystem& SceneManager();
  static TimerManagerSubsystem& TimeManager();
  static SoundControlSubSystem& SoundControl();
  static UIManagerSubsystem& UIManager();   // defined beside the class
  template <std::derived_from<ISubsystem> T>
  static Weak<T> Find(SubSystemType slot) {   // none when the slot is empty
    return dynamic_cast<T*>(Instance().mSubSystems[int(slot)].Get());
  }

  // Subsystems that come and go, such as the world map's.
  template <std::derived_from<ISubsystem> T>
  static T& Create(SubSystemType slot) {   // the one that is there, if any
    if (Weak<T> found = Find<T>(slot)) return *found;
    T& subsystem = SubsystemHelper::CreateSubsytem<T>(Instance().Object());
    Instance().mSubSystems[int(slot)] = &subsystem;
    return subsystem;
  }
  static void Drop(SubSystemType slot);   // clears it first

  // The client's own events. Those of the servers go through net/codec/handlers.h.
  //   GameManager::RegisteMsgFunc({this, &Hud::OnChatted}, MsgType_Arena, MsgCmd_BattleChat);
  static void HandleMessage(int cmdType, int cmd, const Any& body = {});
  static void RegisteMsgFunc(const MessageProcessor& func, int cmdType, int cmd);
  static void UnRegisteMsgFunc(const MessageProcessor& func, int cmdType, int cmd);
  static void RegisterConsoleCallback(const ConsoleSubSystem::ConsoleCallback& callback);
  static void UnRegisterConsoleCallback(const ConsoleSubSystem::ConsoleCallback& callback);

  static void ClearPlayerDatas();   // all that belongs to the player who was logged in
  static void QuiteGame();          // from a menu: the frame loop ends after this frame
  static bool IsQuitting() { return sIsQuitting; }
  static bool DebugMode();         // there is a file DEBUG.txt in the data folder
  static void SetVisibleAllUI();   // hides the interface, for pictures; or brings it back

  // What the window tells.
  static void OnApplicationPause(bool isPaused);
  static void OnApplicationFocus(bool hasFocus);   // a battle wants to know that it lost it
  static void OnApplicationQuit();
  static void OnBackKey();

  void Update() override;

 private:
  void InitSubSystems();
  void OnConsoleCallback(const std::string& command, ConsoleSubSystem& console);
  static inline Weak<GameManager> sGameManager;
  static inline bool sIsQuitting = false;
  std::array<Weak<ISubsystem>, int(SubSystemType::SubSystemCount)> mSubSystems;
  double mPauseStart = 0, mEscTime = -1;   // seconds
};
