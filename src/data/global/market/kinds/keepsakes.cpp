// Keepsakes on the market.
#include "data/global/ships/keepsakes.h"
#include "core/device/path_manager.h"
#include "core/lookups/ship_names.h"
#include "data/global/market/goods_views.h"
#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/market.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeProp.h"
#include "tables/StdPropShow.h"
#include "tables/StdWarship.h"

// Describes a keepsake in lines: whom it is for, its main property now and at the highest level,
// then its other properties now and at their best. ShowKeepsake reads the record from the listing
// or by Sid, fills the view, and lets TellMain and TellOther add the property lines in that order.
// Values of the main property pass through this function, which adds a plus to those above zero;
// negative ones bring their own sign.
static std::string Signed(int property, float value) {
  return Format("{0}{1}{2}", value > 0 ? "+" : "", value, GameUtil::PropUnit(property));
}
static void TellMain(GoodsView& view, const PROTO_KEEPSAKE::TKeepsake& keepsake) {
  constexpr int kMostLevels = 100;
  const auto row = FindMetaData<StdKeepsakeProp>(int(keepsake.MainProp));
  const auto shown = row ? FindMetaData<StdPropShow>(row->PropID) : Row<StdPropShow>();
  if (!shown) return;
  // The base value already belongs to level 1, so growth counts from level - 1. A base of 10 with
  // 2 a level gives 10 at level 1 and 208 at level 100, before PropShownValue converts it.
  const auto at = [&](int level) {
    return Signed(row->PropID, GameUtil::PropShownValue(
                                   row->PropID, float(row->BaseValue) + float(row->LevelValue) * float(level - 1)));
  };
  view.Tell(Localise("ID_Bourse_jys_Describe012", ToText(shown->Name), at(int(keepsake.Level)), at(kMostLevels)));
}
// These properties don't grow with the level here: the line sets the value held in the record
// against the highest it could have. A property without a row or a name to show is left out.
static void TellOther(GoodsView& view, const PROTO_KEEPSAKE::TSubProp& property) {
  const auto row = FindMetaData<StdKeepsakeProp>(int(property.PropStdID));
  const auto shown = row ? FindMetaData<StdPropShow>(row->PropID) : Row<StdPropShow>();
  if (!shown) return;
  const auto text = [&](float value) {
    return Format("{0}{1}", RefinedValue(row->PropID, value), GameUtil::PropUnit(row->PropID));
  };
  view.Tell(Localise("ID_Bourse_jys_Describe012", ToText(shown->Name), text(float(property.Value)),
                     text(HighestValue(property))));
}
static bool ShowKeepsake(GoodsView& view, const BourseOpenWinData& goods) {
  const auto keepsake =
      goods.Goods ? ListedRecord<PROTO_KEEPSAKE::TKeepsake>(goods) : Datas<Keepsakes>().GetKeepsakeByID(goods.Sid);
  const auto kind = keepsake ? FindMetaData<StdKeepsake>(int(keepsake->KeepsakeStdID)) : Row<StdKeepsake>();
  if (!kind) return false;
  const auto ship = FindMetaData<StdWarship>(kind->ShipID);
  view.name = kind->Name;
  view.icon = PathManager::GetItemIconPath(kind->BigRes);
  view.star = int(keepsake->Star);
  view.rank = int(keepsake->Rank);
  view.level = Localise("ID_UtilityLV_1", keepsake->Level);
  // Rank 0 has no sign; 9 still gives a Y_ sprite and 10 the first R_ one.
  view.rankSign = keepsake->Rank ? Format(keepsake->Rank > 9 ? "R_{0}阶" : "Y_{0}阶", keepsake->Rank) : "";
  // The wearer comes from the record and may be missing, while the ship read above comes from the
  // kind and says whom the keepsake is meant for.
  if (const auto wearer = FindMetaData<StdWarship>(int(keepsake->WarshipStdID))) view.wearer = wearer->name;
  // A ship type in the kind comes before a single ship, and the text is empty if there is neither.
  view.Tell(Localise("ID_Bourse_jys_Describe017", kind->KeepsakeType ? GameUtil::GetShipTypeNameLong(kind->KeepsakeType)
                                                  : ship             ? ToText(ship->name)
                                                                     : ""));
  view.TellTitle(Localise("ID_Bourse_jys_Describe010"));
  TellMain(view, *keepsake);
  view.TellTitle(Localise("ID_Bourse_jys_Describe011"));
  for (const auto& property : keepsake->SubPropS) TellOther(view, *property);
  return true;
}
const GoodsViewOf kKeepsakes{GoodsKind::Keepsake, ShowKeepsake};
