/*
 * HasSceneFor builds on LacksSceneOf: an operation without a row or map id counts as present, and
 * only a missing scene leads to the offer.
 */
#include "core/lookups/operation_scenes.h"

#include "core/assets/resources.h"
#include "core/doors/login.h"
#include "data/tables/meta_data.h"
#include "tables/StdGlobalPVE.h"

bool LacksSceneOf(std::uint32_t operation) {
  const auto row = FindMetaData<StdGlobalPVE>(int(operation));
  return row && !row->DownloadMapid.empty() &&
         ResourceManagerSubsystem::NeedDownloadSceneFromRemote(row->DownloadMapid);
}
bool HasSceneFor(std::uint32_t operation) {
  if (!LacksSceneOf(operation)) return true;
  // The row needs no check here, since LacksSceneOf is true only if it exists.
  OfferSceneDownload(GetMetaData<StdGlobalPVE>(int(operation))->DownloadMapid);
  return false;
}
