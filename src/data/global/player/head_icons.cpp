// Keeps portraits, one entry for each.
#include "data/global/player/head_icons.h"

#include "data/global/records.h"
#include "messages/PROTO_HEAD_ICON.h"
using PROTO_HEAD_ICON::THeadIconData;

// Portraits are stored, removed and found by head_icon_stdid alone.
void HeadIcons::AddNewHead(const Ref<THeadIconData>& icon) { PutBy(mHeadList, icon, &THeadIconData::head_icon_stdid); }
void HeadIcons::DeleteNewHead(std::uint32_t id) { RemoveBy(mHeadList, &THeadIconData::head_icon_stdid, id); }
Ref<THeadIconData> HeadIcons::GetNewHeadIcon(int id) const {
  return FindBy(mHeadList, &THeadIconData::head_icon_stdid, id);
}
void HeadIcons::DeleteObtainSkin(std::uint32_t id) {
  // The worn and the shown skin are reset only if they are this one, so neither keeps pointing to
  // a skin that has just been removed.
  HeadSkin.ObtainSkin.Remove(id);
  if (HeadSkin.wearID == id) HeadSkin.wearID = 0;
  if (HeadSkin.SkinShowId == id) HeadSkin.SkinShowId = 0;
}
