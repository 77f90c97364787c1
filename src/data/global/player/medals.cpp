// Keeps medals and honours by their ids.
#include "data/global/player/medals.h"

#include "data/tables/meta_data.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "tables/StdMedalHonor.h"
using namespace PROTO_MEDAL_WALL;

// Each update replaces the entry with the same id, so the latest word of the server holds. The
// argument is dereferenced for its key and must not be null.
void Medals::UpdateMedalList(const Ref<TMedalAchieveMent>& medal) { MedalList[medal->MedalStdID] = medal; }
void Medals::UpdateMedalFeatList(const Ref<TMedalDrop>& medal) { MedalFeatList[medal->MedalStdID] = medal; }
void Medals::UpdateHonorList(const Ref<THonor>& honor) { HonorList[honor->HonorStdID] = honor; }
List<Ref<THonor>> Medals::GetIsActiveHomor(int shipType) const {
  List<Ref<THonor>> active;
  for (const auto& [id, honor] : HonorList) {
    // An honour that isn't active gets an empty row, which the next check drops without asking the
    // table.
    const auto row = honor->IsActive ? GetMetaData<StdMedalHonor>(id) : Row<StdMedalHonor>();
    if (row && row->WarshipType == shipType) active.push_back(honor);
  }
  return active;
}
