// The developers' console. Whoever has commands registers a callback, which gets every confirmed command in lower case
// and picks its own:  GameManager::RegisterConsoleCallback({this, &Camera::OnConsoleCallback});
#pragma once
#include "core/subsystem.h"

class ConsoleSubSystem : public ISubsystem {
 public:
  using Commands = Notification<const std::string&, ConsoleSubSystem&>;
  using ConsoleCallback = Commands::Method;
  static inline bool EnableConsole = true;

  // Calls it once with an empty command, so that it can describe its commands.
  void RegisterCallback(const ConsoleCallback& callback);
  void UnRegisterCallback(const ConsoleCallback& callback);
  void RegisterCommandInfo(const std::string& command, const std::string& description);   // the first one stays
  const Dict<std::string, std::string>& CommandInfos() const { return mCommandsInfo; }

  void ConsoleOKCallback(const std::string& command);
  void ShowConsoleGUI();   // F12, when there is a file DEBUG.txt

 private:
  List<ConsoleCallback> mFuncs;
  Dict<std::string, std::string> mCommandsInfo;
};
