/*
 * Writes one bonus as a line of text, choosing the wording by the kind of bonus and putting the
 * given tip in front.
 */
#include "world/teams/EscortPropertyItem.h"

#include "data/global/player/bonus_texts.h"
#include "data/global/worldmap/escort_bonuses.h"
#include "tables/StdSLGFetterBuff.h"

std::string EscortPropertyItem::GetPrpoerty(const EscortProperty& bonus, const std::string& tip) {
  // Looked up only when called, as just the first two kinds need the row.
  const auto buff = [&] { return FindMetaData<StdSLGFetterBuff>(bonus.propertyId); };
  switch (bonus.propertyType) {
    case EscortProperty::Commonder: return tip + GameUtil::GetSLGFltterDesc(buff(), bonus.country, bonus.prencet);
    case EscortProperty::Feltter: return tip + GameUtil::GetSLGFltterDesc(buff(), bonus.country);
    case EscortProperty::Science:
    case EscortProperty::Prolicy: return tip + GameUtil::GetSLGScienceAndPolicyEffectDesc(bonus.propertyId);
    case EscortProperty::Other: return tip;
  }
  // Reached by a type outside the cases above; even the tip is dropped then.
  return "";
}
void EscortPropertyItem::UpdatePrpoerty(const EscortProperty& bonus, const std::string& tip) {
  mDesc->text = GetPrpoerty(bonus, tip);
}
