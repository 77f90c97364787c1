/*
 * Answers from the StdFunctionSwitch row alone: without a row, or with a status other than 1, a
 * feature is off.
 */
#include "core/lookups/granted_features.h"

#include "data/tables/meta_data.h"
#include "tables/StdFunctionSwitch.h"

bool GameUtil::IsFunctionGranted(int id) {
  const auto feature = FindMetaData<StdFunctionSwitch>(id);
  return feature && feature->status == 1;
}
