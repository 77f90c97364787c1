// Draws parts, and leads to where they are improved.
#include "ships/page/ShipResearchPartItem.h"

#include <array>
#include <ranges>

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "core/text/enumeration.h"
#include "data/global/items/extra_parts.h"
#include "data/global/items/part_properties.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/have_type_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "ships/equipment/ShipUnitsUILogic.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/page/page_buttons.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdFightparts.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "ui/common/feature_locks.h"
#include "ui/framework/touch.h"

// Draws the places for parts on a ship's page, the four she is built of and the extra ones, with
// icon, rank, name and marks. UpdatePart and UpdateSubPart fill a place and remember its part or
// type, which the click handlers use later to open the right page. A press shows a tip made from
// the description stored while drawing, so an empty description means no tip. The clicks ask the
// frame for the ship anew and do nothing for a ship that is shared or on loan.
const Colour4 kBlack{0, 0, 0, 1}, kWhite;

std::string NameOfPart(int part, bool isRemoulded) {
  static constexpr const char* keys[] = {"ID_Ship_Body", "ID_Ship_Engine", "ID_Ship_SteeringEngine", "ID_Ship_Radar"};
  // The part must be 0 to 3. A remoulded engine, part 1, gives the key "ID_Ship_Engine_Remould".
  return Localise(std::string(keys[part]) + (isRemoulded ? "_Remould" : ""));
}
bool CanBeRemoulded(const AWarship& ship, int part) {
  const auto row = ship.GetStdWarship();
  // The key joins ship and rank: id 12 at rank 3 is row 1203. Ships below six stars are not looked
  // up, and without a row the answer is false.
  const auto rank = row && row->level >= kSixStars ? FindMetaData<Std6StarWarshipRank>(row->id * 100 + int(ship.Rank()))
                                                   : Row<Std6StarWarshipRank>();
  return rank &&
         std::array{rank->IsAmendParts0, rank->IsAmendParts1, rank->IsAmendParts2, rank->IsAmendParts3}.at(part);
}

void ShipResearchPartItem::Init() {
  AddClickCallback(mRoot, {this, &ShipResearchPartItem::OnClickPartUpdate});
  AddPressCallback(mRoot, {this, &ShipResearchPartItem::OnPressPart});
}

void ShipResearchPartItem::ShowRank(int rank, int stars) {
  // A part of rank 0 is not built yet and is drawn as a black shape, without the sprite for its
  // stage.
  const Colour4 tint = rank >= 1 ? kWhite : kBlack;
  mStage->spriteName = rank >= 1 ? PlayerShipHelper::SetPartsInfoTyStage(rank, stars) : "XXX";
  mGround->color = mIconGround->color = tint;
  mIcon->color = tint;
  mLevel->text = "";
  // A place can be drawn again after ShowEmpty, which switched this on.
  mAdd.SetActive(false);
  mLeaf->Show(rank, stars);
}
void ShipResearchPartItem::ShowEmpty() {
  // Also keeps OnPressPart from showing the tip of a part that was here before.
  mDescription.clear();
  mIcon->path = "";
  mLevel->text = "";
  mStage->spriteName = "XXX";
  mGround->color = kWhite;
  mAdd.SetActive(true);
  mLeaf->Hide();
  // The members have different types, and the list needs one, hence the casts to their common
  // base.
  for (const NodeMember* node : {static_cast<NodeMember*>(&mStars), static_cast<NodeMember*>(&mStatus)})
    node->SetActive(false);
}

void ShipResearchPartItem::OnPressPart(SceneObject& pressed, bool isPressed) {
  // The handler runs for both press and release, and the release takes the tip away.
  if (!isPressed) return HideTip();
  if (mDescription.empty()) return;
  TipData tip;
  tip.Tex = mIcon->path;
  // The name may carry a colour of its own, as UpdatePart gives to six-star ships; it is stripped
  // so that the tip's yellow holds.
  tip.Name = Format("[ffff00]{0}[-]", StripMarkup(mName->text));
  tip.Desc = mDescription;
  tip.mSize = 120;
  ShowTip(tip, &pressed);
}

// The four parts

void MainPartItem::UpdatePart(const AWarship& ship, int part, bool isAnothers) {
  static constexpr const char* about[] = {"ID_Ship_Body_Desc", "ID_Ship_Engine_Desc", "ID_Ship_SteeringEngine_Desc",
                                          "ID_Ship_Radar_Desc"};
  const auto row = ship.GetStdWarship();
  // Ship and part share one key: ship 12 with part 3 is row 1203.
  const auto partRow = FindMetaData<StdFightparts>(int(ship.StdWarshipID()) * 100 + part);
  const bool isSix = row && row->level >= kSixStars;
  mPart = part;
  mDescription = Localise(about[part]);
  mName->text = Format(isSix ? "[FFD57A]{0}[-]" : "{0}", NameOfPart(part, CanBeRemoulded(ship, part)));
  mRemouldBg.SetActive(isSix);
  ShowRank(ship.GetWarshipPartLv(part), row ? row->level : 0);
  // Without a row the icon stays as it was.
  if (partRow) mIcon->path = PathManager::GetPartsIconPath(partRow->icon);
  mStatus.SetActive(!isAnothers && !IsOnLoan(ship) && IsMarked(ship, part));
}
bool MainPartItem::IsMarked(const AWarship& ship, int part) const {
  const bool isBuilt = ship.GetWarshipPartLv(part) > 0;
  // The mark has two meanings: a built part can be improved, or an unbuilt one is still missing.
  return isBuilt ? ShipAdvancement::CanLevelUpPart(ship, part) : IsPartMissing(ship, part);
}

void MainPartItem::OnClickPartUpdate() {
  auto& frame = Owner<ShipResearchBaseUILogic>();
  const Ref<AWarship> ship = frame.PreviewShipData();
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  const bool isOwned = ship && ship->Rank() > 0;
  // These cases end without a word. A six-star ship that is not owned is among them, so she does
  // not reach the message below even if she is bought.
  if (!row || frame.IsShared() || IsOnLoan(*ship) || (row->level >= kSixStars && !isOwned)) return;
  // A ship that is bought comes without building parts, so the player is told that instead of
  // being led on.
  if (row->have_type == HaveType::Bought && !isOwned) return ShowToast(Localise("ID_Ship_DimandDontNeedPart"));
  frame.OnOpenSubUI(ShipResearchSub::ShipPartsResearchSub, mPart);
}

// Extra parts

// "Armour: 12.3%, Hit points: 40"
template <class Part>
static std::string GainsOf(const Part& part) {
  List<std::string> gains;
  for (const auto& gain : part.props) {
    const auto group = ShipUnitsUtil::RangeOf(int(gain->propgroup), int(gain->propid), int(part.rank));
    // A gain without a known range is left out of the text.
    if (!group) continue;
    const int property = group->Type ? 0 : int(gain->propid);   // 0: a skill, which has no unit
    const auto skill = group->Type ? FindMetaData<StdSkill>(group->properid) : Row<StdSkill>();
    const auto shown = FindMetaData<StdPropShow>(property);
    const float stored = float(gain->propval);
    // With valtype set, the stored number is in hundredths: 1230 becomes 12.3. Otherwise the
    // property decides how its number is shown.
    const float value = gain->valtype ? stored / 100 : GameUtil::PropShownValue(property, stored);
    // A skill's name goes first, then the property's; if neither has a row, the value stands
    // without a name.
    gains.push_back(Labelled(skill   ? ToText(skill->name)
                             : shown ? ToText(shown->Name)
                                     : "",
                             ToText(value) + GameUtil::PropUnit(property)));
  }
  return Format("[ffff00]{0}[-]", Enumerate(gains));
}

template <class Parts>
static auto OfType(const Parts& parts, int type) {
  // The type is not in the part itself but in its table row, so parts without a row are passed
  // over. The first match wins, and nullptr means there is none.
  const auto found = std::ranges::find_if(parts, [type](const auto& part) {
    const auto row = FindMetaData<StdExtraPart>(int(part->stdpartid));
    return row && row->type == type;
  });
  return found == parts.end() ? nullptr : *found;
}

template <class Part>
void ExtraPartItem::ShowPart(const Part& part) {
  const auto row = FindMetaData<StdExtraPart>(int(part.stdpartid));
  // Without a row the place stays as ShowEmpty left it.
  if (!row) return;
  // The stage is drawn as for one star; the part's real stars get a sprite of their own below.
  ShowRank(int(part.rank), 1);
  mName->text = row->name;
  mIcon->path = PathManager::GetExtraPartIconPath(row->icon);
  mStars.SetActive(true);
  mStars->spriteName = GameUtil::StarsName(row->level);
  mDescription = GainsOf(part);
}

static bool CanRise(const PROTO_EXTRAPART::ExtraPartUnit& part, const AWarship& ship) {
  const auto row = FindMetaData<StdExtraPart>(int(part.stdpartid));
  // A part rises from rank 1 up to one below its highest, and stays behind the ship: with her at
  // rank 4, a part of rank 3 may rise and one of rank 4 may not.
  if (!row || part.rank < 1 || int(part.rank) >= row->qualitymax || part.rank >= ship.Rank()) return false;
  const Cost cost = PriceOfExtraPart(*row, int(part.rank));
  // An empty price means that no rise is known, not that it is free.
  return !cost.items.empty() && cost.HasItems();
}

void ExtraPartItem::UpdateSubPart(const AWarship& ship, int type, bool isAnothers) {
  mType = type;
  // Clears the place first, so that nothing of the part drawn before remains if no part is found.
  ShowEmpty();
  // The || binds before the ?, so a shared ship shows a plus even while the player's own feature
  // is locked.
  mAdd->spriteName =
      FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::FuPeiJian) || isAnothers ? "plus" : "lock";
  mName->text = PlayerShipHelper::GetExtraPartTypeName(type);
  const auto& shared = Datas<Weapons>().ShareData;
  // Stays 0 for an empty place, and then goes as such into the test for a better part.
  int level = 0;
  if (isAnothers) {
    // Another player's parts come from the shared data alone, and they get no mark for rising.
    if (shared && shared->WarshipData)
      if (const auto part = OfType(shared->WarshipData->ExtraPart, type)) ShowPart(*part);
  } else if (const auto part = OfType(Datas<ExtraParts>().GetExtraPartsSubListByShipId(ship.StdWarshipID()), type)) {
    ShowPart(*part);
    mStatus.SetActive(!IsOnLoan(ship) && CanRise(*part, ship));
    if (const auto row = FindMetaData<StdExtraPart>(int(part->stdpartid))) level = row->level;
  }
  mRedPoint.SetActive(!isAnothers && !IsOnLoan(ship) && ship.Rank() > 0 &&
                      ShipUnitsUtil::UpdateReplaceUnitsRedPoint(type, level));
}

void ExtraPartItem::OnClickPartUpdate() {
  auto& frame = Owner<ShipResearchBaseUILogic>();
  const Ref<AWarship> ship = frame.PreviewShipData();
  // Tested before the lock, so that a ship the player cannot equip gives no message about it.
  if (!ship || ship->Rank() == 0 || frame.IsShared() || IsOnLoan(*ship)) return;
  if (!FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::FuPeiJian))
    return ShowFunctionLockedTips(FunctionPreviewHelper::FuPeiJian);
  // The type was stored by UpdateSubPart, so the place must have been drawn before it can lead
  // anywhere.
  Open<ShipUnitsUILogic>(PartPlace{ship->StdWarshipID(), mType});
}
