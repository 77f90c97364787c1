// Sorts the port's messages, and reads names from the rules.
#include "data/global/port/port_messages.h"

#include "core/lookups/crew_names.h"
#include "core/lookups/ship_grades.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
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

// Merges and orders the port's messages, and turns a message into a sentence. For the sentence,
// the message's id selects a string of letters, each letter tells how to read the parameter at the
// same place, and the resulting words fill the format text from the rules. The names come from
// lookups that give an empty text for an unknown id. Letters, parameters and the places in the
// format text have to agree in order, so a change to one needs the others changed too.
List<Ref<NPMessageData>> PortMessages::GetSortedNavalPortMessageList(bool isWithoutVisits, int most) const {
  // Works on a copy, so that adding visits, sorting and cutting leave the stored lists as they
  // are.
  List<Ref<NPMessageData>> messages = mNavalPortMessageList;
  const auto& visits = mNavalPortMessageLikeList;
  if (!isWithoutVisits) messages.insert(messages.end(), visits.begin(), visits.end());
  Sort(messages, [](auto& a, auto& b) { return a->messagetime > b->messagetime; });
  // Cutting after the sort, newest first, drops the oldest messages. A negative limit counts as 0
  // and gives an empty list.
  if (int(messages.size()) > most) messages.resize(std::max(most, 0));
  return messages;
}
// Until WorkLikeInfo is there, no work counts as liked.
bool PortMessages::CheckFriendWrokHasLiked(const std::string& work) const {
  return WorkLikeInfo && FindBy(WorkLikeInfo->records, &PROTO_NAVALPORTROLE::WorkLikeRecord::workid, work);
}

std::string GlobalDatas::GetStringNavalPortMessageParam(const Ref<NPMessageData>& message, int index) {
  return message && index >= 0 && index < int(message->param.size()) ? ToText(message->param[index]) : "";
}
// A parameter that is lacking arrives as an empty text and so becomes 0, which callers can't tell
// from a real 0.
int GlobalDatas::GetIntNavalPortMessageParam(const Ref<NPMessageData>& message, int index) {
  return ParseOrZero(GetStringNavalPortMessageParam(message, index));
}

// The column's type tells the compiler which table to search, so callers name just the column.
template <class T>
static std::string TextOf(int id, LocalText T::* column) {
  const auto row = GetMetaData<T>(id);
  return row ? ToText((*row).*column) : "";
}
std::string GlobalDatas::GetNavalPortMessageFormater(const Ref<NPMessageData>& message) {
  return message ? TextOf(message->messageid, &StdNPMassage::des) : "";
}
std::string GlobalDatas::GetMemberNameWithMemberId(int id) { return TextOf(id, &StdMemberProp::member_name); }
// Commanders have their rows in the same table as the crew.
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

// Messages, by their kinds from 1001 on. Each letter says what the parameter at its place stands for.
static constexpr std::string_view kMeanings[] = {"bt",   "bt", "bt",  "btiti", "bti", "bct", "f",
                                                 "t",    "tf", "m",   "mm",    "ntt", "ntt", "nttt",
                                                 "nttt", "r",  "vit", "vit",   "w",   "s",   "g"};

// Reads the first three parameters as counts for three, four and five stars, and skips counts of
// 0. With 2, 0 and 1 it joins two pieces, for three and for five stars. Each piece brings its own
// separator, so the one at the very end has to go.
static std::string Retired(const Ref<NPMessageData>& message) {
  std::string all;
  const char* const stars[] = {"ID_Three", "ID_Four", "ID_Five"};
  for (int i = 0; i < 3; ++i)
    if (const int count = GetIntNavalPortMessageParam(message, i))
      all += (all.ends_with(',') ? " " : "") + Localise("ID_StdNPMassage1016_Repeated", count, Localise(stars[i]));
  while (!all.empty() && (all.back() & 0xc0) == 0x80) all.pop_back();   // without the last sign
  // The loop has removed the UTF-8 continuation bytes (binary 10xxxxxx), and this removes the byte
  // that leads them. A sign of three bytes thus loses two in the loop and one here, while an ASCII
  // comma loses its one byte here.
  if (!all.empty()) all.pop_back();
  return all;
}
// Adds one word for each letter but 'm', which adds four. The number is 0 when the parameter isn't
// numeric, which does no harm to letters that take the text.
static void AddMeaning(List<std::string>& words, char meaning, const Ref<NPMessageData>& message, int place) {
  const int number = GetIntNavalPortMessageParam(message, place);
  switch (meaning) {
    case 'b': return words.push_back(GetBuildingNameWithBuildingId(number));
    case 'c': return words.push_back(GameUtil::GetCurrencyText(number));
    case 'f': return words.push_back(GetNavalPortBufferName(number));
    case 'g': return words.push_back(GetWeaponName(number));
    case 'i': return words.push_back(GetItemNameWithItemId(number));
    case 'm': {   // a member of the crew: stars, ship, post and name
      const auto row = FindMetaData<StdMemberProp>(number);
      // Four empty words keep the places of the words that follow.
      if (!row) return words.resize(words.size() + 4);
      words.push_back(ToText(row->memberstar));
      words.push_back(PlayerShipHelper::GetShipTypeName(row->ship_type));
      words.push_back(GameUtil::GetMemberTypeName(row->membertype, row->ship_type));
      return words.push_back(ToText(row->member_name));
    }
    case 'n': return words.push_back(GetMemberNameWithMemberId(number));
    // The one meaning that spans several parameters, so it takes the whole message instead of
    // `number`.
    case 'r': return words.push_back(Retired(message));
    case 's': return words.push_back(GetBuildingSkinName(number));
    case 'v': return words.push_back(GetNavalPortExploreName(number));
    case 'w': return words.push_back(GetWarshipName(number));
    default: return words.push_back(GetStringNavalPortMessageParam(message, place));
  }
}
std::string GlobalDatas::GetNavalPortMessageText(const Ref<NPMessageData>& message) {
  constexpr std::uint32_t kFirst = 1001;
  // The lower bound is tested before the subtraction below, which would wrap around for a smaller
  // unsigned id. The 21 strings cover 1001 to 1021; 1004, for instance, has index 3 and reads
  // "btiti".
  if (!message || message->messageid < kFirst || message->messageid >= kFirst + std::size(kMeanings)) return "";
  const std::string_view meanings = kMeanings[message->messageid - kFirst];
  List<std::string> words;
  for (int i = 0; i < int(meanings.size()); ++i) {
    const bool isAboutMember = i == 0 && meanings[i] == 'm';
    // Without its leading member the sentence has no subject, so there is no text at all. A second
    // member who is unknown just leaves four empty words.
    if (isAboutMember && !FindMetaData<StdMemberProp>(GetIntNavalPortMessageParam(message, i))) return "";
    AddMeaning(words, meanings[i], message, i);
  }
  // The format call reads eight words whatever the kind, so shorter lists are filled up with empty
  // ones: "btiti" makes five words, "mm" all eight.
  words.resize(8);   // two members of the crew
  return Format(GetNavalPortMessageFormater(message), words[0], words[1], words[2], words[3], words[4], words[5],
                words[6], words[7]);
}
