// Shows what the player has of each kind.
#include "ships/adviser/AdviserCosmetics.h"

#include <map>
#include <tuple>

#include "core/device/path_manager.h"
#include "core/text/durations.h"
#include "data/global/battle/arena_items.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/role_titles.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/skins.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/adviser/AdviserUILogic.h"
#include "tables/StdAdviserStrongContent.h"
#include "tables/StdArenaSpecialEffect.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdPainting.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdWarship.h"
#include "ui/common/help.h"

// Fills panels that show what the player has, each from one row of advice. UpdateInfo keeps the
// row, sets the shared texts and buttons, and then calls UpdateItemList, in which each kind of
// panel collects its own things and fills its grid. Without a row the panel is hidden and its list
// is not touched, so the lists can count on mContent. Things whose row is not found in the tables
// are left out before a grid is filled, so the number of cells fits what is shown.
void AdviserCosmetic::UpdateInfo(const Row<StdAdviserStrongContent>& content) {
  mContent = content;
  SetRootActive(bool(content));
  if (!content) return;
  mTitle->text = ToText(content->ButtonDescribe);
  mTarget->text = Localise(content->Target);
  mGoTo.SetActive(content->SkipIntensive);
  UpdateItemList();
}
void AdviserCosmetic::OnBtnGetGoToClick() {
  // SkipIntensive is taken as a group of sources here, while the entries of AdviserTabInfo take it
  // as the number of a function to open.
  Owner<AdviserUILogic>().OpenGoTo(SourcesOf::Things, mContent->SkipIntensive);
}
void AdviserCosmetic::OnBtnHelpClick() { ShowHelp(ToText(mContent->describe)); }

// Paints

enum { kHull, kFlag, kDecal, kGuns, kPlanes, kTorpedoes, kMines = 7 };   // of StdPainting
static std::string NameOfType(int type) {
  static const std::map<int, const char*> names{{kHull, "ID_Paint_Title2"}, {kFlag, "ID_Flag"},
                                                {kDecal, "ID_Decal"},       {kGuns, "ID_Battery"},
                                                {kPlanes, "ID_Airforce"},   {kTorpedoes, "ID_WeaponSlot_Torpedo"},
                                                {kMines, "ID_Mine"}};
  const auto name = names.find(type);
  return name == names.end() ? "" : Localise(name->second);
}
void AdviserTabPaintInfoItem::AdviserPaintItem::UpdateInfo(const Row<StdPainting>& paint) {
  mIcon->path = ShipPaintingHelp::GetPaintIcon(paint->id);
  mName->text = ToText(paint->name);
  mType->text = NameOfType(paint->type);
}

using PaintSet = std::map<int, Row<StdPainting>>;   // one of each type; all that fly or explode count as one
// Hull, flag and decal keep their own places 0 to 2. Guns (3), planes (4), torpedoes (5) and mines
// (7) all give 3, so a set holds at most one paint for weapons.
static int PlaceOf(const StdPainting& paint) { return std::min(paint.type, int(kGuns)); }
static PaintSet WornBy(const AWarship& ship) {   // but for those on loan
  PaintSet worn;
  for (const std::uint32_t id : ship.Warship->Skins) {
    const auto own = Datas<Skins>().GetSkinItemByID(id);
    // A skin without an entry in the store counts as not on loan. When two share a place, the
    // later id in the record replaces the earlier.
    if (const auto paint = FindMetaData<StdPainting>(int(id)); paint && !(own && own->over_time))
      worn[PlaceOf(*paint)] = paint;
  }
  return worn;
}
// Paints are made for the form that she was promoted from.
static int FirstFormOf(const StdWarship& ship) {
  constexpr int kStars = 5;
  // Up to five stars no promotion is looked up and her own id is used. A ship of six stars with a
  // promotion row gets the id in FormWarship1 instead; without such a row she too keeps her own.
  const auto promotion =
      ship.level > kStars ? FirstRow(&StdNPWarshipPromote::WarshipStdID, ship.id) : Row<StdNPWarshipPromote>();
  return promotion ? promotion->FormWarship1 : ship.id;
}
// A ship of type 2 takes guns and torpedoes, a carrier (4) planes and torpedoes, a submarine (5)
// torpedoes only.
static bool FitsWeapons(const StdWarship& ship, int type) {
  constexpr int kCarrier = 4, kSubmarine = 5;
  return (type == kGuns && ship.type < kCarrier) || (type == kPlanes && ship.type == kCarrier) ||
         (type == kTorpedoes && ship.type <= kSubmarine);
}
static PaintSet MadeFor(const StdWarship& ship) {
  PaintSet best;
  // These go in first, so that a paint made for her own form replaces them where they share a
  // place.
  for (const int common : {1000, 2000, 3000})
    if (const auto paint = FindMetaData<StdPainting>(common)) best[PlaceOf(*paint)] = paint;
  const int form = FirstFormOf(ship);
  for (const auto& paint : EveryRow<StdPainting>()) {
    if (paint->extra_shipid != form && paint->extra_shipid_1 != form) continue;
    // Hull, flag and decal depend on no weapon and go in at once. Where several rows share a
    // place, the last one accepted stays.
    if (paint->type < kGuns || best.contains(kGuns) || FitsWeapons(ship, paint->type)) best[PlaceOf(*paint)] = paint;
  }
  return best;
}
void AdviserTabPaintInfoItem::OnBtnChangePaintClick() {
  Owner<AdviserUILogic>().OpenGoTo(SourcesOf::Things, mContent->Materialsource);
}
void AdviserTabPaintInfoItem::UpdateItemList() {
  const auto ship = Owner<AdviserUILogic>().Warship();
  const PaintSet worn = ship ? WornBy(*ship) : PaintSet(), best = ship ? MadeFor(*ship->GetStdWarship()) : PaintSet();
  // Also shown when no ship is chosen, since the set is empty then too.
  mNoPaints.SetActive(worn.empty());
  for (const auto& [grid, paints] : {std::pair(&mNow, &worn), std::pair(&mBest, &best)}) {
    auto next = paints->begin();
    // A map has no index, so the iterator steps on with each cell. This needs Fill to call once
    // for each cell, in order.
    grid->Fill(paints->size(), [&](AdviserPaintItem& cell, int) { cell.UpdateInfo((next++)->second); });
  }
}

// Titles, frames, effects

void AdviserTabTitleInfoItem::UpdateItemList() {
  const auto titles = Where(Datas<RoleTitles>().mRoleTitleInfos,
                            [](auto& title) { return bool(FindMetaData<StdRoleTitle>(int(title->titlestdid))); });
  mTitles.Fill(titles.size(), [&](TitlePlate& cell, int i) { cell.Show(titles[std::size_t(i)]->titlestdid); });
}

static bool IsObtainSkin(const StdHeadSkin& skin) {
  // No entry means that the frame is not the player's. An end of 0 is taken as no limit; any other
  // must still lie ahead.
  const auto* end = Datas<HeadIcons>().GetHEAD_SKIN().ObtainSkin.TryGet(std::uint32_t(skin.HeadSkin_ID));
  return end && (*end == 0 || GameUtil::DelayTimer(*end) > 0);
}
void AdviserTabHeadSkinInfoItem::SkinItem::ReloadUI(const StdHeadSkin& skin) {
  // The picture in StrongShow goes first; ResourcesName stands in when it is empty.
  mIcon->path = PathManager::GetIconHeadPath(skin.StrongShow.empty() ? skin.ResourcesName : skin.StrongShow);
  mName->text = ToText(skin.Name);
  mSelected.SetActive(int(Datas<HeadIcons>().GetHEAD_SKIN().SkinShowId) == skin.HeadSkin_ID);
}
void AdviserTabHeadSkinInfoItem::UpdateItemList() {
  auto skins = RowsWhere<StdHeadSkin>(IsObtainSkin);
  const auto key = [](auto& skin) { return std::pair(skin->Classify, skin->Index); };
  // Compared as pairs, so Index counts only within one Classify: (1, 9) stands before (2, 1).
  Sort(skins, [&](auto& a, auto& b) { return key(a) < key(b); });
  mSkins.Fill(skins.size(), [&](SkinItem& cell, int i) { cell.ReloadUI(*skins[std::size_t(i)]); });
}

void AdviserTabArenaSpecialEffectInfoItem::UpdateItemList() {
  List<Row<StdArenaSpecialEffect>> effects;
  for (const auto& own : Datas<ArenaSpecialEffects>().mArenaSpecialEffects)
    if (const auto effect = FindMetaData<StdArenaSpecialEffect>(int(own->ID))) effects.push_back(effect);
  mEffects.Fill(effects.size(), [&](AdviserAreaEffectItem& cell, int i) {
    cell.mIcon->path = PathManager::GetUserArenaEffectPath(effects[std::size_t(i)]->SmallPicture);
    cell.mName->text = Localise(effects[std::size_t(i)]->Name);
  });
}
