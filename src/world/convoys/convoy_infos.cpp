/*
 * Turns what is known of a convoy into coloured text: a heading for each info and below it a line
 * for each bonus that it stands for. TextOfConvoyInfos joins what HeadOf and BonusesOf make of an
 * info's Type, and both read its numbers through ParamOf.
 */
#include "world/convoys/convoy_infos.h"

#include "data/global/worldmap/escort_bonuses.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "tables/StdMember.h"
#include "world/teams/EscortPropertyItem.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;

// Anything that the message doesn't hold reads as 0, so a short list can't be read past its end.
static std::uint32_t ParamOf(const TShowInfo& info, std::size_t entry, std::size_t param) {
  return entry < info.InfoList.size() && param < info.InfoList[entry]->Param.size() ? info.InfoList[entry]->Param[param]
                                                                                    : 0;
}
static List<EscortProperty> BonusesOf(const TShowInfo& info, ConvoyReader reader) {
  if (info.Type == EShowInfoCommander)
    return CacluteEscortCommondertProperty(ParamOf(info, 0, 0), int(ParamOf(info, 0, 1)));
  List<EscortProperty> bonuses;
  // A score brings no bonuses; all of it stands in the heading.
  if (info.Type == EShowInfoScore) return bonuses;
  // Any type not named here counts as a policy, in step with the default case in HeadOf.
  const auto kind = info.Type == EShowInfoFetter    ? EscortProperty::Feltter
                    : info.Type == EShowInfoScience ? EscortProperty::Science
                                                    : EscortProperty::Prolicy;
  for (std::size_t i = 0; i < info.InfoList.size(); ++i) {
    const std::uint32_t number = ParamOf(info, i, 0);
    const bool hasLevel = kind == EscortProperty::Science && reader == ConvoyReader::Owner;
    bonuses.push_back(
        {.propertyType = kind, .propertyId = int(hasLevel ? number * 100 + ParamOf(info, i, 1) : number)});
  }
  return bonuses;
}
static std::string HeadOf(const TShowInfo& info) {
  switch (info.Type) {
    case EShowInfoScore:
      // The size is checked here, not left to ParamOf, so that a missing score reads as an error
      // and a real 0 as 0.
      return Localise("ID_SLG_PlunderShowScore", !info.InfoList.empty() && info.InfoList[0]->Param.size() > 1
                                                     ? ToText(ParamOf(info, 0, 1))
                                                     : Localise("ID_SLG_ErrorData"));
    case EShowInfoCommander: {
      const auto commander = FindMetaData<StdMember>(int(ParamOf(info, 0, 0)));
      return Localise("ID_SLG_PlunderCommonder", commander ? ToText(commander->name) : Localise("ID_SLG_ErrorData"));
    }
    case EShowInfoFetter: return Localise("ID_SLG_PlunderFetter");
    case EShowInfoScience: return Localise("ID_SLG_PlunderScience");
    default: return Localise("ID_SLG_PlunderPolicy");
  }
}

std::string TextOfConvoyInfos(const List<Ref<TShowInfo>>& infos, ConvoyReader reader) {
  // Infos after the fifth are left out. Their bonus lines don't count towards this limit.
  constexpr std::size_t kMost = 5;
  std::string text;
  for (std::size_t i = 0; i < std::min(infos.size(), kMost); ++i) {
    text += "[FFB12C]" + HeadOf(*infos[i]) + "[-]\n";
    for (const auto& bonus : BonusesOf(*infos[i], reader))
      text += EscortPropertyItem::GetPrpoerty(bonus, "[8FD1EA]") + "[-]\n";
  }
  return text;
}
