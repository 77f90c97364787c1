// Sorts the port's messages, and reads names from the rules.
#include "data/global/port/port_messages.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "tables/StdNPBuildingFunction.h"
#include "tables/StdNPExplore.h"
#include "tables/StdNPExploreType.h"
#include "tables/StdNPMassage.h"
#include "tables/StdNPRewardBuff.h"
#include "tables/StdNPSkinBuild.h"
#include "tables/StdRoleRank.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
using PROTO_NAVALPORTMESSAGE::NPMessageData;

List<Ref<NPMessageData>> PortMessages::GetSortedNavalPortMessageList(bool isWithoutVisits, int most) const {
  List<Ref<NPMessageData>> messages = mNavalPortMessageList;
  const auto& visits = mNavalPortMessageLikeList;
  if (!isWithoutVisits) messages.insert(messages.end(), visits.begin(), visits.end());
  Sort(messages, [](auto& a, auto& b) { return a->messagetime > b->messagetime; });
  if (int(messages.size()) > most) messages.resize(std::max(most, 0));
  return messages;
}
bool PortMessages::CheckFriendWrokHasLiked(const std::string& work) const {
  return WorkLikeInfo && FindBy(WorkLikeInfo->records, &PROTO_NAVALPORTROLE::WorkLikeRecord::workid, work);
}

std::string GlobalDatas::GetStringNavalPortMessageParam(const Ref<NPMessageData>& message, int index) {
  return message && index >= 0 && index < int(message->param.size()) ? ToText(message->param[index]) : "";
}
int GlobalDatas::GetIntNavalPortMessageParam(const Ref<NPMessageData>& message, int index) {
  return ParseOrZero(GetStringNavalPortMessageParam(message, index));
}

template <class T>
static std::string TextOf(int id, LocalText T::*column) {
  const auto row = GetMetaData<T>(id);
  return row ? ToText((*row).*column) : "";
}
std::string GlobalDatas::GetNavalPortMessageFormater(const Ref<NPMessageData>& message) {
  return message ? TextOf(message->messageid, &StdNPMassage::des) : "";
}
std::string GlobalDatas::GetMemberNameWithMemberId(int id) { return TextOf(id, &StdMemberProp::member_name); }
std::string GlobalDatas::GetCommanderNameWithCommanderId(int id) { return GetMemberNameWithMemberId(id); }
std::string GlobalDatas::GetBuildingNameWithBuildingId(int id) {
  return TextOf(id, &StdNPBuildingFunction::FunctionName);
}
std::string GlobalDatas::GetWarshipName(int id) { return TextOf(id, &StdWarship::name); }
std::string GlobalDatas::GetWeaponName(int id) { return TextOf(id, &StdWeapon::name); }
std::string GlobalDatas::GetBuildingSkinName(int id) { return TextOf(id, &StdNPSkinBuild::skinName); }
std::string GlobalDatas::GetRoleRankName(int id) { return TextOf(id, &StdRoleRank::rankname); }
std::string GlobalDatas::GetItemNameWithItemId(int id) { return TextOf(id, &StdItem_Stuff::item_name); }
std::string GlobalDatas::GetNavalPortBufferName(int id) { return TextOf(id, &StdNPRewardBuff::bufferName); }
std::string GlobalDatas::GetNavalPortExploreName(int id) {
  const auto exploration = GetMetaData<StdNPExplore>(id);
  const auto type = GetMetaData<StdNPExploreType>(exploration ? exploration->exploreType : 0);
  return type ? ToText(type->typeName) + "-" + ToText(exploration->exploreName) : "";
}
