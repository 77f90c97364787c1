/*
 * Draws one place of a team with its ship, and changes the team where a TeamEditor owns the place.
 * UpdateItem sets up the place and passes a ship on to SetData, which settles her number and rank,
 * remembers the leader and draws face, bonuses and figures. SetStrength has to follow SetData,
 * because it works from the ship and leader kept there; it draws the figures again with the
 * effects of the war. Clicks and drops only write to the editor and then report TeamChanged.
 */
#include "world/teams/EscorAddShipItem.h"

#include "core/device/path_manager.h"
#include "core/text/colours.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/worldmap/escort_bonuses.h"
#include "data/global/worldmap/war_teams.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_SOCIAL_SLG_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdSLGFetterBuff.h"
#include "tables/StdSLGWarship.h"
#include "tables/StdSLGWarshipIcon.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipAI.h"
#include "ui/cells/ShipContrastDragDropItem.h"
#include "ui/cells/limited_time.h"
#include "world/teams/TeamEditor.h"

constexpr int kStrength = PROTO_SOCIAL_SLG_COMMON::emSLGFightProp_MaxHp;
constexpr int kAnyShip = 6, kMostProperties = 10;

// Figures

static float ValueOf(const Row<StdSLGWarship>& ship, int property) {
  // Columns come in pairs, Attribute_1 with Value_1 up to Attribute_10 with Value_10. The first
  // pair with the wanted property counts; a ship without it has 0.
  for (int i = 1; i <= kMostProperties; ++i)
    if (NumberedColumn(ship, "Attribute_", i) == property)
      return GetProperty(ship, Format("Value_{0}", i)).Get<float>();
  return 0;
}
EscortShipProperty EscortShipProperty::Of(const Row<StdSLGWarship>& ship, int shipType, int property,
                                          const TeamLeader& leader) {
  // A commander may have one bonus for ships of any type and another for this type; nobility is
  // asked for this type only.
  const auto any = GetCommonderPropertyIdByShip(leader.commander, int(leader.stage), kAnyShip, property);
  const auto own = GetCommonderPropertyIdByShip(leader.commander, int(leader.stage), shipType, property);
  const auto noble = GetPeerageInfoPropertyIdByShip(leader.peerage, shipType, property);
  const float value = ValueOf(ship, property);
  // Turns a bonus into whole points. A percentage is taken of the ship's bare value: 10 percent of
  // 250 gives 25. Other kinds count as they are, and a missing bonus or buff gives 0.
  const auto points = [value](const std::optional<EscortProperty>& bonus, float share) {
    constexpr int kPercent = 2;   // EffectType
    const auto buff = bonus ? bonus->addEffectBuff : Row<StdSLGFetterBuff>();
    const int more = buff ? GameUtil::GetBuffPorpertyEffectDesc(buff->EffectType, buff->AddValue, share) : 0;
    return buff && buff->EffectType == kPercent ? int(value * float(more) / 100) : more;
  };
  // The commander's two bonuses become one: the buff for her own type is preferred, but the shares
  // add up. With shares of 5 for any type and 3 for her own, her own type's buff is reckoned with
  // 8. Nobility is added separately, with a share of 0.
  return {value, points(own ? own : any, (any ? any->prencet : 0) + (own ? own->prencet : 0)) + points(noble, 0)};
}

// A ship

static Row<StdWarshipAI> ComputersShip(std::uint32_t id) {   // none: it is the number of a warship
  // The warship table is asked first, so a number that stands in both tables means the warship.
  return FindMetaData<StdWarship>(int(id)) ? Row<StdWarshipAI>() : FindMetaData<StdWarshipAI>(int(id));
}

void EscorShipItem::SetData(std::uint32_t id, std::uint32_t rank, const TeamLeader& leader) {
  const auto computers = ComputersShip(id);
  // From here on the ship goes by the number of the warship she is modelled on, and the rank of
  // her row replaces the caller's.
  if (computers) {
    id = std::uint32_t(computers->warshipID);
    rank = std::uint32_t(computers->rank);
  }
  mShip = id;
  mLeader = leader;
  // Rank 0 asks for the player's own ship. A computer's ship is excluded explicitly, because her
  // row may say rank 0 too and would then find the player's ship of the same number.
  const auto own = rank == 0 && !computers ? Datas<Warships>().GetWarship(int(id)) : nullptr;
  const auto ship = own ? own : AWarship::CreateDefaultWarship(id, true, 0);
  // The rank is written only to the default ship made above, not to the player's own.
  if (!own) ship->Warship->Rank = rank;
  mFace->Show(*ship);
  ShowBonuses(mJiaChengList, own ? BonusesOf(*own) : List<Ref<PROTO_WARSHIP::TProfitUnit>>());
  ShowFigures({});
  Update();
}

static List<int> PropertiesBesideStrength(const Row<StdSLGWarship>& ship) {   // that have a picture
  List<int> properties;
  for (int i = 1; i <= kMostProperties; ++i) {
    const int property = NumberedColumn(ship, "Attribute_", i);
    // Strength is left out because it has its own label and bar. Checking for the icon row here
    // lets ShowFigures use that row without a test.
    if (property != kStrength && FindMetaData<StdSLGWarshipIcon>(property)) properties.push_back(property);
  }
  return properties;
}
void EscorShipItem::ShowFigures(const Effects& effects) {
  const auto type = FindMetaData<StdWarship>(int(mShip));
  const auto rules = FindMetaData<StdSLGWarship>(int(mShip));
  if (!type || !rules) return mFigures.Fill(0, [](Figure&, int) {});
  const EscortShipProperty strength = EscortShipProperty::Of(rules, type->type, kStrength, mLeader);
  // The fraction is cut off before the bonus is added: 120.7 with a bonus of 15 shows 135.
  mStrength->text = Format("{0}", int(strength.value) + strength.bonus);
  mStrengthBar->Set(1);
  const List<int> properties = PropertiesBesideStrength(rules);
  mFigures.Fill(properties.size(), [&](Figure& figure, int i) {
    const int property = properties[i];
    const auto icon = GetMetaData<StdSLGWarshipIcon>(property);
    const EscortShipProperty one = EscortShipProperty::Of(rules, type->type, property, mLeader);
    // Effects are reckoned from the bare value, not from the value with its bonus, so the two do
    // not multiply. With a value of 200, a bonus of 20 and effects of 10.8, 30 is added and 230
    // shown.
    const int more = one.bonus + int(GameUtil::GetItemAdditionalBuffProperty(property, effects, one.value));
    figure.mIcon->path = PathManager::GetSLGTexturePath(icon->Icon);
    const std::string value = ToText(one.value + float(more));
    figure.mValue->text = more ? Marked(more > 0, value) : value;
  });
}

void EscorShipItem::SetStrength(const PROTO_SOCIAL_SLG_WAR::TSLGWarWarship& ship, const Effects& effects) {
  const auto type = FindMetaData<StdWarship>(int(mShip));
  const auto rules = FindMetaData<StdSLGWarship>(int(mShip));
  if (!type || !rules) return;
  ShowFigures(effects);
  // The effects are applied to the present and the greatest strength separately, each from its own
  // value.
  const auto helped = [&](std::uint32_t value) {
    return float(value) + GameUtil::GetItemAdditionalBuffProperty(kStrength, effects, float(value));
  };
  const float most = helped(ship.MaxHp), told = helped(ship.CurHp);
  // The recovery times go into the present strength, which is then capped at the whole number
  // shown as the maximum.
  const int now = std::min(GetSLGWarshipCurHp(told, most, ship.RecoverEndTime, ship.RecoverStartTime), int(most));
  mStrength->text = Format("{0}/{1}", Marked(true, ToText(now)), int(most));
  // A maximum of 0 gives an empty bar instead of a division by zero.
  mStrengthBar->Set(most > 0 ? float(now) / most : 0);
}

void EscorShipItem::Update() {
  // Before SetData there is no ship, so there is no end time and the display stays hidden.
  const float end = mShip ? Datas<Warships>().GetLimitShipById(int(mShip)) : 0;
  mLimit.SetActive(end > 0);
  mLimitValue->text = LimitedTimeLeft(end);
}

// Her place

void EscorAddShipItem::Init() {
  // Added even where nothing may be changed, because UpdateItem writes to this component without
  // testing for it. Dragging is set up under an editor only, which is why UpdateItem does test for
  // that one.
  mRoot->Add<EscordAddIndexSource>();
  if (!FindOwner<TeamEditor>()) return;
  auto& drag = mShipObject->Add<ShipContrastDragDropItem>();
  drag.cloneOnDrag = true;
  drag.OnDragDropReleaseDelegate = [this](Weak<SceneObject> surface) { OnDrop(surface); };
}

void EscorAddShipItem::UpdateItem(std::uint32_t ship, std::uint32_t rank, const TeamLeader& leader) {
  const bool canChange = FindOwner<TeamEditor>();
  mShipId = ship;
  mRoot->Get<EscordAddIndexSource>()->Index = Index();
  mShipItem.SetActive(ship != 0);
  mEmpty.SetActive(ship == 0);
  mDelete.SetActive(ship && canChange);
  mPlus.SetActive(canChange);
  mAddDesc->text = Localise(canChange ? "ID_PVECarrer_AddShipTips" : "ID_StdSLGWarjiemianmiaoshu014");
  if (const auto drag = mShipObject->Get<ShipContrastDragDropItem>()) {
    drag->Index = Index();
    drag->ShipId = int(ship);
  }
  const auto rules = ship ? FindMetaData<StdSLGWarship>(int(ship)) : Row<StdSLGWarship>();
  mDescribe->text = rules ? ToText(rules->Describe) : "";
  if (ship) mShipItem->SetData(ship, rank, leader);
}

void EscorAddShipItem::ClickShip() {
  if (TeamEditor* editor = FindOwner<TeamEditor>()) editor->ChooseShip(Index());
}
void EscorAddShipItem::ClickDelete() {
  TeamEditor* editor = FindOwner<TeamEditor>();
  if (!editor || !editor->MayChange()) return;
  // Ship 0 empties the place.
  editor->Put(Index(), 0);
  editor->TeamChanged();
}

// The two change places; an empty one counts, too. Let go elsewhere, she stays where she was.
void EscorAddShipItem::OnDrop(Weak<SceneObject> surface) {
  TeamEditor* editor = FindOwner<TeamEditor>();
  // The surface under the pointer may be a part deep inside a place, so the place is looked for
  // among its parents.
  const auto place = surface ? surface->GetInParents<EscordAddIndexSource>() : Weak<EscordAddIndexSource>();
  if (!editor || !place || place->Index == Index() || !editor->MayChange()) return;
  // Both ships are read before either is put, or the second read would find the ship just moved.
  // If this place holds ship 7 and the other none, this one gets 0 and the other 7. TeamChanged
  // comes once, after both, so no half-finished exchange is reported.
  const std::uint32_t here = editor->ShipAt(Index()), there = editor->ShipAt(place->Index);
  editor->Put(Index(), there);
  editor->Put(place->Index, here);
  editor->TeamChanged();
}
