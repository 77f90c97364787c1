// Downloads of single resources while the client runs. On this platform they come with the package of assets
// (package_update.h), so an update is finished at once.
#pragma once
#include "core/subsystem.h"

class ResourceUpdateManagerSubsystem : public ISubsystem {
 public:
  void StartUpdateResource() { mIsStarted = true; }   // in the next frame: MsgCmd_Update_Resource_Finished
  void Update() override;

 private:
  bool mIsStarted = false;
};
