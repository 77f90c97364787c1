// What screens tell of the properties that are set into paints.
#pragma once
#include "data/tables/meta_data.h"

struct StdInlayGroup;
struct StdPainting;
namespace PROTO_SKIN {
struct TInlayProp;
}

bool TakesInlays(const StdPainting& paint);                              // he owns it, and for long enough
Row<StdInlayGroup> InlayOf(const Ref<PROTO_SKIN::TInlayProp>& inlaid);   // none: nothing is
std::string InlayName(const StdInlayGroup& inlay);
std::string InlayValue(const StdInlayGroup& inlay, int level);   // "+1.2 %"
