#include "core/lookups/granted_features.h"

#include "data/tables/meta_data.h"
#include "tables/StdFunctionSwitch.h"

bool GameUtil::IsFunctionGranted(int id) {
  const auto feature = GetMetaData<StdFunctionSwitch>(id, false);
  return feature && feature->status == 1;
}
