// Where the log's lines go: all to log.txt in the data folder, which also keeps those of the two runs before; to
// standard error only while logging is on (a file DEBUG.txt in the data folder, or the console's "showlog"), and errors
// always. Faults also go to a file for each day.
#pragma once
#include "core/console.h"

class LogSubsystem : public ISubsystem {
 public:
  static inline bool bActiveLog = false;        // test it before you build a costly text
  static inline bool bIsWriteSelfLOG = false;   // traces of login, payment and platform

  static void WriteLOG(const std::string& logString);       // to the file of faults, each text once a run
  static void WriteSelfLOG(const std::string& logString);   // never a token, a password or a body

  void Init() override;
  void Exit() override;
  void Update() override;

 private:
  void OnConsoleCallback(const std::string& command, ConsoleSubSystem& console);
};
