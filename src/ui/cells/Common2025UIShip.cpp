// Cards that show what the rules and the player's fleet say of a ship.
#include "ui/cells/Common2025UIShip.h"

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/doors/lobby.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "tables/StdWarship.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/QuickUI.h"
#include "ui/common/widgets/widget_setters.h"
#include "ui/framework/touch.h"

static void OpenShip(int shipId) { QuickUI::ShowQuickUI(QuickUI_Specific_Ship, ToText(shipId)); }
static int QualityOf(const StdWarship& ship) { return std::clamp(ship.Ship_Quality, 1, 3); }   // 4 looks like 3

template <class Card>
static std::unique_ptr<Card> MakeCard(MemberOwner& owner, SceneObject& parent, const std::string& path, float scale) {
  auto object = ResourceManagerSubsystem::LoadResourceInstance(path);
  if (!object) return nullptr;
  SceneObject& made = parent.Adopt(std::move(object));
  made.position = glm::vec3(0), made.scale = glm::vec3(scale);
  auto card = std::make_unique<Card>();
  card->Bind(owner, &made);
  return card;
}

// In lists

std::unique_ptr<Common2025UIShip> Common2025UIShip::Create(MemberOwner& owner, SceneObject& parent, float scale) {
  return MakeCard<Common2025UIShip>(owner, parent, "Gui/DepotPrefab/ShipResearchFrameSub/goprefab2025UIShip", scale);
}

void Common2025UIShip::Init() {   // hints breathe and bob
  AddClickCallback(mRoot, {this, &Common2025UIShip::OnClick});
  sprZoomTips->spriteName = "UpJianTou01";
  auto& fade = grdTips->GetOrAdd<TweenAlpha>();
  fade.from = 1, fade.to = 0.6f, fade.style = Tweener::Style::PingPong;
  auto& move = grdTips->GetOrAdd<TweenPosition>();
  move.from = grdTips->position + glm::vec3(0, 2, 0), move.to = grdTips->position - glm::vec3(0, 2, 0);
  move.duration = 0.8f, move.style = Tweener::Style::PingPong;
}

void Common2025UIShip::OnClick() {
  if (func) func(shipId);
  OpenShip(shipId);
}

void Common2025UIShip::RefreshData() { RefreshData(GetAwarShip(shipId)); }
void Common2025UIShip::RefreshData(const Ref<AWarship>& warship) {
  const auto ship = warship ? warship->GetStdWarship() : Row<StdWarship>();
  if (!ship) return;
  const bool isRefitted = ship->level > 5;
  shipId = ship->id;
  mRoot->name = ToText(shipId);
  lblName->text = ship->name;
  SetShipPicture(*warship, *texShip);
  sprQuality->spriteName = Format("chuan_bg{0}", QualityOf(*ship));
  sprShipType->spriteName = Format("shipType{0}", ship->type);
  sprShipRevamp.Set(&Sprite::spriteName, isRefitted ? "gaijian_hou" : "gaijian");
  sprStar->spriteName = isRefitted ? "Star2" : "Star1";
  const float starWidth = sprStar->height * (isRefitted ? 1 : 19 / 17.f);
  sprStar->width = std::clamp(ship->level, 1, 5) * starWidth;
  lblShipRevamp->text = Format("+{0}", warship->Rank());
  GameUtil::SetWidgetColor(&*lblShipRevamp, isRefitted ? "F96734" : "FFFFFF");
  sprLock.SetActive(warship->Rank() == 0);
  UpdateScore();
  ShowHints(*warship);
}

void Common2025UIShip::UpdateScore() {
  const auto warship = GetAwarShip(shipId);
  const std::uint32_t score = warship ? warship->GetServerShipCapacity() : 0;
  lblScore->text = ToText(score);
  ShipScore.SetActive(score != 0);
}

void Common2025UIShip::ShowHints(const AWarship& warship) {
  using namespace ShipAdvancement;
  ShipProgress.SetActive(HasZoom(warship));
  for (int i = 0; i < 5; ++i) sprProgress[i].SetActive(i < GetZoomLv(warship));
  sprZoomTips.SetActive(IsPermitUpZoomLv(warship));
  const bool canRise = JudgeShipIsNotStageUp(warship);
  sprPrefermentTips->spriteName = canRise ? "UpJianTou02" : "UpJianTou03";
  sprPrefermentTips.SetActive(canRise || CanPromoteSixShip(warship));
  if (const auto grid = grdTips->Get<Grid>()) grid->Reposition();
}

// Drawn

void Common2025UILotteryShip::Init() { AddClickCallback(mRoot, {this, &Common2025UILotteryShip::OnClick}); }

void Common2025UILotteryShip::RefreshData(const CommonShipConvertItemData& convert) {
  mEffect.SetActive(false);
  const auto warship = GetAwarShip(convert.ShipId);
  const auto ship = warship ? warship->GetStdWarship() : Row<StdWarship>();
  if (!ship) return;
  shipID = ship->id;
  mRoot->name = ToText(shipID);
  lblName->text = ship->name;
  texQuality->path = Format("Gui/Textures/MilitarySuppliesRaffle/lianChouCard0{0}", QualityOf(*ship));
  texShip->path = PathManager::GetShipIconPath(ship->icon_id);
  sprShipType->spriteName = Format("shipType{0}", ship->type);
  lblNew.SetActive(convert.Items.empty() && convert.Param == 0);
  lblConverMax.SetActive(convert.Param == 1);
  ShowConversion(*warship, *ship, convert.Items);
}

void Common2025UILotteryShip::ShowConversion(const AWarship& warship, const StdWarship& ship,
                                             const List<Common2023ItemData>& items) {
  constexpr int kAll = 9999;
  const bool isIncrease = !items.empty() && int(items[0].ItemId) == ship.ZoomId_lottery;
  texItemIcon->path.clear();
  lblItemNum->text = isIncrease ? ToText(items[0].ItemCount) : "";
  texItemIcon.SetActive(isIncrease), lblItemNum.SetActive(isIncrease);
  lblPermitUpZoom.SetActive(false);
  if (!isIncrease) return;
  GameUtil::SetCurrency(&*texItemIcon, int(items[0].ItemId));
  const int reach = ShipAdvancement::GetPermitUpMaxZoomLv(warship);
  lblPermitUpZoom->text = Localise(reach == kAll ? "ID_ObtainWarShipItemUseLeapMax" : "ID_ObtainWarShipItemUseLeap");
  lblPermitUpZoom.SetActive(ShipAdvancement::GetZoomLv(warship) < reach);
}

void Common2025UILotteryShip::PlayEffects() {
  const auto ship = GetMetaData<StdWarship>(shipID, false);
  if (!ship || ship->Ship_Quality <= 2 || !mEffect) return;
  mEffect.SetActive(true);
  mEffect->Play();
}

void Common2025UILotteryShip::OnClick() {   // her six-star self, if the player has that
  int target = shipID;
  if (const auto warship = GetAwarShip(shipID)) {
    const auto sixStars = GetSixShip(warship);
    if (sixStars && sixStars->Rank() != 0) target = int(sixStars->StdWarshipID());
  }
  RevertDrawCards();
  OpenShip(target);
}

// Over a ship in the scene

void CommonShipQualify::Refresh(Row<StdWarship> ship) {
  if (!ship) return;
  static constexpr const char* names[] = {"ID_collection_41_system", "ID_collection_40_system",
                                          "ID_collection_39_system", "ID_collection_39_system"};
  sprShipQuality.Set(&Sprite::spriteName, Format("shipPinjie0{0}", QualityOf(*ship)));
  const int quality = ship->Ship_Quality;
  if (quality < 1 || quality > 4) return;
  lblShipQuality.Set(&Label::text, Localise(names[quality - 1]));
  lblShipAdvancedQuality.SetActive(quality == 4);
  lblShipAdvancedQuality.Set(&Label::text, Localise("ID_collection_38_system"));
}

std::unique_ptr<Common2025UIPrefabShipInfo> Common2025UIPrefabShipInfo::Create(MemberOwner& owner,
                                                                               SceneObject& parent) {
  auto plate = MakeCard<Common2025UIPrefabShipInfo>(owner, parent, "Gui/DepotPrefab/Common2025UIPrefabShipInfo", 1);
  if (plate) plate->GetGameObject()->name = "Common2025UIPrefabShipInfo";
  return plate;
}

void Common2025UIPrefabShipInfo::Init() { AddClickCallback(mRoot, {this, &Common2025UIPrefabShipInfo::OnClick}); }

void Common2025UIPrefabShipInfo::Refresh(int id, glm::vec3 position, int mode) {
  shipId = id;
  mRoot->position = position;
  const auto warship = GetAwarShip(id);
  const auto ship = warship ? warship->GetStdWarship() : Row<StdWarship>();
  if (!ship) return;
  if (mode == 1 || mode == 2) {
    sprPointTo.Set(&Sprite::spriteName, mode == 2 ? "nameDi" : "shipTextDi2");
    sprBGQuality.Set(&Sprite::spriteName, mode == 2 ? Format("PinzhiDi0{0}", QualityOf(*ship)) : "shipTextDi");
  }
  mQualify->Refresh(ship);
  lblShipName->text = ship->name;
  sprShipType->spriteName = Format("shipType{0}", ship->type);
}

void Common2025UIPrefabShipInfo::OnClick() {
  if (!btnShow.IsActive()) return;
  RevertDrawCards();
  OpenShip(shipId);
}

void Common2025UIPrefabShipInfo::AddCommonTweenAlpha() {
  mRoot->GetOrAdd<Widget>();
  tweenAlpha = &mRoot->GetOrAdd<TweenAlpha>();
  tweenAlpha->style = Tweener::Style::Once, tweenAlpha->duration = 1, tweenAlpha->tweenGroup = 10;
}
void Common2025UIPrefabShipInfo::PlayTweenAlpha(float startDelay, float duration) {
  if (!tweenAlpha) return;
  tweenAlpha->duration = duration, tweenAlpha->delay = startDelay;
  tweenAlpha->from = 0.01f, tweenAlpha->to = 1;
  tweenAlpha->ResetToBeginning();
  tweenAlpha->PlayForward();
}
