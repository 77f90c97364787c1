// Guides, buttons and times that outlast a scene.
#include "data/global/player/whole_datas.h"

#include "core/device/game_prefs.h"
#include "core/lookups/global_variables.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_SETTING.h"
#include "tables/StdGuid.h"

// Gives the limits for voice messages from the global variables, tells whether guides are over,
// and keeps the places of skill buttons. The guide check works on the setting it is handed and
// touches no member, so other settings code can call it without a WholeDatas.
float GlobalDatas::MAX_RECORD_TIME() { return GameUtil::GetStdGlobalVariablesFloat(Variable::VoiceMessage); }
float GlobalDatas::MAX_RECORD_TIME_CD() { return MAX_RECORD_TIME(); }
float GlobalDatas::MAX_RECORD_TIME_CD_ROOM() { return GameUtil::GetStdGlobalVariablesFloat(Variable::CountryListsAge); }

bool WholeDatas::NPGuideFinish() {
  constexpr const char* kLastStep = "NpGuide_MilitarySchoolUnlock";
  // Only a yes is remembered; as long as the answer is no, each call asks the saved preferences
  // again.
  if (!mNPGuideFinish) mNPGuideFinish = HasSeen(ToText(PrefsType_NPGuide), kLastStep);
  return mNPGuideFinish;
}

bool WholeDatas::GetGuideStatusByIndex(int index, const Ref<PROTO_SETTING::TCltSetting>& setting) {
  if (!setting) return false;
  for (const std::string& entry : Split(ToText(setting->sValue), "|")) {
    const List<std::string> parts = Split(entry, ",");
    // The first entry with the index decides. In "1|2,20003" guide 1 is over because it names no
    // guide id, while guide 2 is over only if row 20003 exists and its server_hit_end_id is 1.
    if (parts[0] != ToText(index)) continue;
    if (parts.size() < 2 || parts[1].empty()) return true;
    const auto guide = FindMetaData<StdGuid>(ParseOrZero(parts[1]));
    return guide && guide->server_hit_end_id == 1;
  }
  return false;
}

void WholeDatas::AddSkillPosByName(const std::string& name, glm::vec3 place) {
  mBattleSkillPos[name] = place;
  // The place must be stored before this step, because the copy for SkillFire6Node is read back
  // from the map.
  if (name.find("SkillFire7Node") != name.npos) mBattleSkillPos["SkillFire6Node"] = GetSkillPosByName("SkillFire7Node");
}
glm::vec3 WholeDatas::GetSkillPosByName(const std::string& name) const {
  const glm::vec3* place = mBattleSkillPos.TryGet(name);
  return place ? *place : glm::vec3(0);
}
