// Draws what the rules and the player's store tell of a paint.
#include "ships/paints/PaintFacts.h"

#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "core/text/enumeration.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/skins.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_SKIN.h"
#include "ships/paints/inlays.h"
#include "ships/paints/paint_kinds.h"
#include "ships/paints/paint_list.h"
#include "ships/paints/suit_texts.h"
#include "ships/paints/try_on.h"
#include "tables/StdInlay.h"
#include "tables/StdInlayGroup.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"

// Fills a panel with all that is told about a paint. InitPaintInfo writes the name and passes each
// text through ShowSection, so that sections without content vanish; properties and inlays hide
// themselves likewise. Only then are the remaining ones laid out. UpdateInfo draws a single inlay
// place, and shows it as free when there is no data for it or no inlay is found.
void InlayPaintPropertyItem::UpdateInfo(const Ref<PROTO_SKIN::TSkinInlayData>& place) {
  const auto inlay = place ? InlayOf(place->inlay_prop) : Row<StdInlayGroup>();
  mPiantInlayPropValue->color = ColourOf(0, 255, 0);
  mPiantInlayPropName->text = inlay ? InlayName(*inlay) : Localise("ID_ID_PaintingInlay_CanInlay");
  mPiantInlayPropValue->text = inlay ? InlayValue(*inlay, int(place->inlay_prop->lv)) : "...";
}

// Ships without a table row are skipped. The costume's heading is added only if at least one name
// remains, since a heading alone would keep an empty section open.
static std::string ShipsText(const StdPainting& paint) {
  List<std::string> ships;
  for (const int id : NamedShipsOf(paint))
    if (const auto ship = FindMetaData<StdWarship>(id))
      ships.push_back(ShipPaintingHelp::GetShipSkinSpecialType(paint.extra_shiptype) + ToText(ship->name));
  const std::string text = Enumerate(ships);
  return paint.type == Paint_Cosplay && !text.empty() ? Localise("ID_PaintZhuanShuGaiJian") + text : text;
}

// Text and visibility are set together, so a section that was hidden for one paint comes back for
// the next.
void PaintFacts::ShowSection(const Node& section, const Child<Label>& text, const std::string& content) {
  text->text = content;
  section.SetActive(!content.empty());
}

void PaintFacts::InitPaintInfo(const StdPainting& paint, Told told) {
  mPaintName->text = ToText(paint.name);
  mPaintBg->spriteName = GameUtil::GetNewQualityName(paint.painting_quality);
  const auto look = LookOf(paint);
  // True only if the look is that of another paint: for paint 10, a look with id 12 counts and one
  // with id 10 doesn't. With AsMade it is never true.
  const bool isChanged = told != AsMade && look && look->id != paint.id;
  mFantasticSprite.SetActive(isChanged);
  ShowSection(mWaiGuan, mLook, isChanged ? ToText(look->name) : "");
  ShowSection(mJianJie, mAbout, told == Kept ? "" : ToText(paint.desc));
  ShowSection(mZhuanShu, mShips, ShipsText(paint));
  ShowProperties(paint);
  ShowInlays(paint);
  ShowSection(mTaoZhuang, mSuits, SuitTextOf(paint, told));
  // Has to follow everything above, because each of those calls may show or hide a part of the
  // panel.
  mFacts->Reposition();
  const bool isOther = std::exchange(mPaint, paint.id) != paint.id;   // else he reads it already
  // Back to the top only for another paint, so drawing the same one again doesn't move the text
  // under the reader.
  if (const auto view = mPropertyList.GetParentScrollView(); view && isOther) view->ResetPosition();
}

// A paint without a property set gives an empty list, which hides the whole section.
void PaintFacts::ShowProperties(const StdPainting& paint) {
  List<Ref<PropDetail>> properties;
  if (const auto set = ShipPaintingHelp::GetPaintProperty(paint.combat_attributes))
    for (const auto& [place, property] : set->MProperDic) properties.push_back(property);
  mPropertyList.Fill(properties.size(), [&](PropertyItem& cell, int i) { cell.InitBonus(*properties[i]); });
  mShuXing.SetActive(!properties.empty());
}

void PaintFacts::ShowInlays(const StdPainting& paint) {
  const auto inlays = FindMetaData<StdInlay>(paint.id);
  // Both are needed: a row that gives the paint places for inlays, and the paint in the player's
  // store.
  const bool isShown = inlays && Datas<Skins>().GetSkinItemByID(paint.id);
  // The 0 also keeps a missing row from being read. With InlayNum 3 the places asked for are 0, 1
  // and 2.
  mInlays.Fill(isShown ? inlays->InlayNum : 0, [&](InlayPaintPropertyItem& cell, int i) {
    cell.UpdateInfo(Datas<Skins>().GetSkinInlayDataBySkinId(std::uint32_t(paint.id), std::uint32_t(i)));
  });
  mInlayProp.SetActive(isShown);
}
