// By the type of work, and the building.
#include "port/main/work_texts.h"

#include "data/global/port/port_buildings.h"
#include "data/global/port/port_messages.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
using namespace PROTO_NAVALPORTBUILDING;

// An exploration comes as a production of the maritime centre.
static int TypeAt(int building, int type) {
  // WhatIsDoneAt() and WorkName() both ask here first, so they agree: WorkType_06 becomes
  // WorkType_10 at HAI_SHI_ZHONG_XIN and stays as it is at other buildings. Other types pass
  // unchanged.
  return building == NavalPortHelper::HAI_SHI_ZHONG_XIN && type == WorkType_06 ? WorkType_10 : type;
}

std::string WhatIsDoneAt(int building, int type) {
  // Built once, at the first call. It holds keys and not finished texts, so the words are looked
  // up anew on each call and can name the building.
  static const Dict<int, const char*> keys{
      {WorkType_01, "ID_Navalport_WorkQueueState_Building"},  {WorkType_02, "ID_Navalport_WorkQueueState_Science"},
      {WorkType_03, "ID_Navalport_WorkQueueState_JXZM"},      {WorkType_04, "ID_Navalport_WorkQueueState_JXCYXL"},
      {WorkType_05, "ID_Navalport_WorkQueueState_JXZHGXL"},   {WorkType_06, "ID_Navalport_WorkQueueState_Producing"},
      {WorkType_07, "ID_Navalport_WorkQueueState_Producing"}, {WorkType_10, "ID_Navalport_WorkQueueState_HSZX"},
      {WorkType_11, "ID_Navalport_WorkQueueState_ZJTP"},      {WorkType_12, "ID_Navalport_WorkQueueState_WQTP"}};
  const char* const* key = keys.TryGet(TypeAt(building, type));
  // A type without an entry, such as WorkType_00, gives an empty text, so callers must be ready to
  // show nothing.
  return key ? Localise(*key, GetBuildingNameWithBuildingId(building)) : "";
}

// The building serves only to tell an exploration from a production; its name isn't part of the
// text.
std::string WorkName(int building, int type) {
  switch (TypeAt(building, type)) {
    case WorkType_00: return Localise("ID_NavalPortWorkFree");
    case WorkType_01: return Localise("ID_NavalPortBuildUp");
    case WorkType_02: return Localise("ID_NavalPortScienceUp");
    case WorkType_03: return Localise("ID_NavalPort_AcademyRecruit");
    case WorkType_04: return Localise("ID_NavalPort_MemberTrain");
    case WorkType_05: return Localise("ID_NavalPort_TrainCommadner");
    case WorkType_06:
    case WorkType_07: return Localise("ID_NavalPortProduceItem");
    case WorkType_10: return Localise("ID_MaritimeCenterExplore");
    case WorkType_11: return Localise("ID_NavalPort_SixShipUpgrade");
    case WorkType_12: return Localise("ID_NavalPort_WeaponUp");
    default: return Localise("ID_NavaPortWorkFree");
  }
}
