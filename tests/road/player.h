// The real program against stand-in servers: starts it headless with a script, and looks at what it says.
#pragma once
#include <filesystem>

#include "tools/standin/servers/host/standin.h"

// The usual captain's scenario; `changes` replace its sections.
standin::Scenario Changed(const std::string& changes);

class PlayerProgram {
 public:
  static constexpr const char* kWaitsForLines = "";
  // In a data folder of his own, or one that a captain comes back to.
  PlayerProgram(const standin::Standin& servers, const std::string& script, const std::filesystem::path& data = {})
      : PlayerProgram(servers.LauncherUrl(), script, data) {}
  PlayerProgram(const std::string& launcher, const std::string& script, const std::filesystem::path& data);
  ~PlayerProgram();                      // ends the program
  void Kill();                           // without a chance to tidy up
  void Play(const std::string& lines);   // more of them, if his script is kWaitsForLines
  bool IsRunning();
  double Megabytes() const;     // of memory that it holds
  int Wait();                   // until it has ended; its status
  std::string Output() const;   // so far: of the script's commands
  std::string Log() const;
  const std::filesystem::path& Folder() const { return mFolder; }   // holds his own data folder, the output and the log

 private:
  std::filesystem::path mFolder;
  int mProcess = -1, mStatus = -1, mPipe = -1;
};

// False: it never came true. A busy machine takes its time, so tests measure none by their own clock.
bool Until(const std::function<bool()>& condition, float patience = 300);
double Seconds();   // of a steady clock
