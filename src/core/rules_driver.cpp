// Opens the game's rules and texts.
#include "core/subsystem.h"
#include "core/text/StringMessageLoc.h"
#include "data/tables/meta_data.h"

namespace {
class MetaDataManagerSubsystem : public ISubsystem {
 public:
  // The tables are opened before the texts are set up, so InitLoc runs with the tables already
  // there.
  void Init() override {
    OpenMetaData();
    StringMessageLoc::InitLoc();
  }
};
}   // namespace
static const StartSubsystem<MetaDataManagerSubsystem> kStart{SubSystemType::MetaDataManager};
