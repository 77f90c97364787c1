// Reads inlays in the rules.
#include "ships/paints/inlays.h"

#include "core/lookups/granted_features.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/skins.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_SKIN.h"
#include "tables/StdInlay.h"
#include "tables/StdInlayGroup.h"
#include "tables/StdPainting.h"
#include "tables/StdPropShow.h"

// Decides whether an owned paint can take inlays and turns an inlay's row and level into text. A
// paint qualifies if he has its skin, StdInlay has a row under the paint's id, and the skin has no
// end (over_time 0) or the switch for borrowed paints is granted.
bool TakesInlays(const StdPainting& paint) {
  const auto skin = Datas<Skins>().GetSkinItemByID(std::uint32_t(paint.id));
  return skin && FindMetaData<StdInlay>(paint.id) &&
         (skin->over_time == 0 || GameUtil::IsFunctionGranted(FunctionSwitch::InlaysInBorrowedPaints));
}
Row<StdInlayGroup> InlayOf(const Ref<PROTO_SKIN::TInlayProp>& inlaid) {
  return inlaid && inlaid->id ? FindMetaData<StdInlayGroup>(int(inlaid->id)) : Row<StdInlayGroup>();
}
std::string InlayName(const StdInlayGroup& inlay) {
  const auto show = FindMetaData<StdPropShow>(inlay.PropID);
  return show ? ToText(show->Name) : "";
}
std::string InlayValue(const StdInlayGroup& inlay, int level) {
  // Level 1 is the bare base: with BaseValue 2 and LevelValue 0.5, level 3 gives 2 + 0.5 * 2 = 3
  // before conversion.
  const float value = GameUtil::PropShownValue(inlay.PropID, inlay.BaseValue + inlay.LevelValue * float(level - 1));
  return Format(value > 0 ? "+{0} {1}" : "{0} {1}", value, GameUtil::PropUnit(inlay.PropID));
}
