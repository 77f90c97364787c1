// Opens the game's rules and texts.
#include "core/subsystem.h"
#include "core/text/StringMessageLoc.h"
#include "data/tables/meta_data.h"

class MetaDataManagerSubsystem : public ISubsystem {
 public:
  void Init() override { OpenMetaData(), StringMessageLoc::InitLoc(); }
};
static const StartSubsystem<MetaDataManagerSubsystem> kStart{SubSystemType::MetaDataManager};
