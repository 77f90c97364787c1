// Reads inlays in the rules.
#include "ships/paints/inlays.h"

#include "data/global/ships/property_texts.h"
#include "messages/PROTO_SKIN.h"
#include "tables/StdInlay.h"
#include "tables/StdInlayGroup.h"
#include "tables/StdPropShow.h"

Row<StdInlayGroup> InlayOf(const Ref<PROTO_SKIN::TInlayProp>& inlaid) {
  return inlaid && inlaid->id ? GetMetaData<StdInlayGroup>(int(inlaid->id), false) : Row<StdInlayGroup>();
}
std::string InlayName(const StdInlayGroup& inlay) {
  const auto show = GetMetaData<StdPropShow>(inlay.PropID, false);
  return show ? ToText(show->Name) : "";
}
std::string InlayValue(const StdInlayGroup& inlay, int level) {
  const float value = GameUtil::PropShownValue(inlay.PropID, inlay.BaseValue + inlay.LevelValue * float(level - 1));
  return Format(value > 0 ? "+{0} {1}" : "{0} {1}", value, GameUtil::PropUnit(inlay.PropID));
}
int InlayPrice(const StdInlay& rules, bool isSenior) {   // in this precision: 53 % of 100 is 52
  const float discount = float(isSenior ? rules.AdvancedDiscount : rules.CommonDiscount) / 100;
  return int(discount * float(isSenior ? rules.AdvancedConsume : rules.CommonConsume));
}
