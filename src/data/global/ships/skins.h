// Paintings of ships: owned, collected, worn and hidden, and the inlays on them.
#pragma once
#include "data/global/store.h"

class AWarship;
namespace PROTO_SKIN {
struct TSM_SKIN_INLAY_UPDATE_LV;
struct TSkinData;
struct TSkinInlayData;
}

inline namespace GlobalDatas {
struct Skins : Facet {
  using Skin = PROTO_SKIN::TSkinData;
  using Inlay = PROTO_SKIN::TSkinInlayData;

  Dict<std::uint32_t, Ref<Skin>> mSkinListDic;   // owned, by skin_std_id
  int PaintingResult = 0;                        // how the server answered the last choice of what to hide
  int SkinCollectListMax = 0;                    // how many may be collected
  List<std::uint32_t> SkinCollectList;
  List<Ref<Inlay>> SkinInlayDataList;   // one for each place on a skin

  void AppendSkinItem(const Ref<Skin>& data);   // one that is there already stays as it is
  void UpdateSkinById(const Ref<Skin>& data);
  void DeleteSkinItem(std::uint32_t Id) { mSkinListDic.Remove(Id); }
  Ref<Skin> GetSkinItemByID(std::uint32_t id) const;

  void UpdateSkinInlayData(const Ref<Inlay>& inlayData);
  void UpdateSkinInlayData(const PROTO_SKIN::TSM_SKIN_INLAY_UPDATE_LV& inlayData);
  List<Ref<Inlay>> GetSkinInlayDataBySkinId(std::uint32_t skinId) const;
  Ref<Inlay> GetSkinInlayDataBySkinId(std::uint32_t skinId, std::uint32_t inlayIndex) const;
};

List<std::uint32_t> GetSkinInitList();      // what the screens of paintings offer
bool IsCancelskins(std::uint32_t skinid);   // the chosen ship hides it

// What a ship wears: one painting of each type.
void UpdateSkin(const Ref<AWarship>& ship, int type, std::uint32_t skinId);   // 0: takes it off
List<std::uint32_t> PaintsOf(const AWarship& ship);   // as they look: his own may look like others
void UpdateChacelShowSkinList(const Ref<AWarship>& ship, const List<std::uint32_t>& stdskinids);
}

namespace GameUtil {
// The kinds of paintings that the player hides in battles, a bit for each.
void SetPaintingHide(int painttype, bool hide);
bool HasPaintingHide(int painttype);
void SetAllPaintingHide(bool hide);
bool AllPaintingHide();
void SetPaintingHideValue(int value);
}
