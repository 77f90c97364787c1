// Draws a ship as the rules describe her.
#include "lobby/new_ships/GetWarShipUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/lobby.h"
#include "core/game_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/nations.h"
#include "core/lookups/ship_names.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "lobby/new_ships/ObtainWarShipUILogic.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"
#include "ui/common/rewards.h"
#include "ui/framework/objects.h"
#include "ui/gallery/gallery.h"
#include "ui/reveals/ShipModel2DShow.h"

// Chooses and fills the cards that present a ship. ShowGetWarShip reads two global variables to
// pick between nothing, the classic card, the newer card and the full reveal. A card keeps the
// table row from OnOpen in mShip, and ReloadDatas draws from it. The newer card lets the classic
// one draw first and adds a backdrop, a flag and a model. Closing either card also looks for a
// pending conversion of the same ship and shows it.
const TemplateOf<GetWarShipUILogic> kClassic{"GetWarShipFrame"};
const TemplateOf<NewGetWarShipUILogic> kNew{"NewGetWarShipFrame"};
const QuickUI::Jump kJump{QuickUI_ObtainWarship, [](const Any& argument) {
                            constexpr int kSample = 11010;   // for a jump that names no ship
                            const int* ship = argument.TryGet<int>();
                            ShowGetWarShip(GetMetaData<StdWarship>(ship ? *ship : kSample));
                          }};

template <class Card>
static void OpenCard(Row<StdWarship> ship, bool isHidePreUI) {
  Card& card = GetUI<Card>();
  // Set at every opening, because the card is shared and would otherwise keep the choice of the
  // call before.
  card.SetIsHidePreUI(isHidePreUI);
  if (std::same_as<Card, NewGetWarShipUILogic> && card.IsVisible()) return card.ShowUI(ship);   // takes over at once
  PushUI(card, ship);
}

void ShowGetWarShip(Row<StdWarship> ship, bool isHidePreUI) {
  // The row may be null, since kJump passes on its lookup unchecked. Ships with a time limit get
  // no card.
  if (!ship || ship->time_limit != 0) return;
  enum { Nothing, ClassicCard };
  // The fallback of -1 is neither Nothing nor ClassicCard, so it leads on to the newer kinds.
  const int shown = GameUtil::GetStdGlobalVariablesInt(Variable::NewShipShow, -1);
  if (shown == Nothing) return;
  if (shown == ClassicCard) return OpenCard<GetWarShipUILogic>(ship, isHidePreUI);
  // Below 1 it is the newer card, from 1 on the reveal, where isHidePreUI plays no part.
  if (GameUtil::GetStdGlobalVariablesInt(Variable::NewShipReveal) < 1)
    return OpenCard<NewGetWarShipUILogic>(ship, isHidePreUI);
  List<CommonShipConvertItemData> ships{{.ShipId = ship->id}};
  ObtainWarShipUILogic::Show(ships, ObtainWarShipUILogic::Nomal, {}, false);
}

GetWarShipUILogic::GetWarShipUILogic(const char* closeCaption)
    : mCloseButton(this, "CloseButton", &GetWarShipUILogic::OnClose, closeCaption) {}
GetWarShipUILogic::~GetWarShipUILogic() = default;

void GetWarShipUILogic::OnOpen(const Any& param) {
  if (const auto* ship = param.TryGet<Row<StdWarship>>()) mShip = *ship;
}

void GetWarShipUILogic::ReloadDatas() {
  // Before the first ship has been given there is nothing to draw, and the widgets are left alone.
  if (!mShip) return;
  mShipTypeName->text = GameUtil::GetShipTypeName(mShip->type);
  mShipFamily.SetActive(!AuditIsOpen());
  mShipFamily->spriteName = GameUtil::GetFlagName(mShip->State, CountryType_Large, &*mShipFamily);
  mShipLevelStar->spriteName = GameUtil::StarsName(mShip->level);
  mStarLevelSlot.SetActive(mShip->maxStar > 0);
  mStarLevelSlot.Set(&Sprite::spriteName, GameUtil::StarSlotsName(mShip->maxStar));
  mShipIcon->path = PathManager::GetShipIconPath(mShip->icon_id);
  mShipName->text = mShip->name;
  mShipDetail->text = mShip->ship_describe;
  mShipFightTypeLabel->text = Localise(mShip->ship_positions);
  ShowMarks(Datas<Warships>().GetWarship(mShip->id));
}

void GetWarShipUILogic::ShowMarks(const Ref<AWarship>& own) {
  // For a ship the player doesn't own the text stays empty, which hides the elite mark below, and
  // the type icon is asked for with 0.
  const std::string elite =
      own ? GameUtil::GetWarShipEliteStatus(own->GetStdWarship(), own->Warship->Elitewarship == 1) : "";
  mShipType.Set(&Sprite::spriteName, GameUtil::GetUIShipType(mShip->type, own ? int(own->Warship->Elitewarship) : 0));
  mShipElite.Set(&Sprite::spriteName, elite);
  mShipElite.SetActive(!elite.empty());
}

void GetWarShipUILogic::OnClose() {   // then, what she turned into if the player had her already
  Close();
  auto& pending = Datas<Warships>().WarShipToItems;
  const auto conversion =
      mShip ? FindBy(pending, &PROTO_WARSHIP::TSM_WARSHIP_TO_ITEMS::WarshipStdID, mShip->id) : nullptr;
  if (!conversion) return;
  // Taken off the list before it is shown, so that the next close doesn't find this entry again.
  std::erase(pending, conversion);
  ShowChangeGood(*conversion);
}

void NewGetWarShipUILogic::ReloadDatas() {
  GetWarShipUILogic::ReloadDatas();
  // Stands before the check for a ship, so the backdrop is there even without one.
  mBackdrop->path = PathManager::Get2048MilitarySuppliesRaffleAssemble("cj_diTu02");
  if (!mShip) return;
  warshipFlage->InitFlage(mShip->id, 1, Pivot::TopLeft);
  ShipModel2DShow::ShowModel(ModelType::Ship, std::uint32_t(mShip->id), *mModel);
}
void NewGetWarShipUILogic::HideUI() {
  // The counterpart of ShowModel in ReloadDatas; both must name the same node.
  ShipModel2DShow::Hide(*mModel);
  GetWarShipUILogic::HideUI();
}

static void ShowShip(int classic) {   // 1: the classic card
  for (const auto& [id, ship] : GetMetaDataMap<StdWarship>()) {
    // Takes the first ship of quality 3 or more in the order of the map; both branches return, so
    // one card opens at most.
    if (ship->Ship_Quality < 3) continue;
    if (classic) return void(Open<GetWarShipUILogic>(ship));
    return void(Open<NewGetWarShipUILogic>(ship));
  }
}
static void ShowReveal() {
  ObtainWarShipUILogic::Ships ships;
  for (const auto& [id, ship] : GetMetaDataMap<StdWarship>())
    if (ship->Ship_Quality >= 4 && ships.size() < 2) ships.push_back({.ShipId = id});
  ObtainWarShipUILogic::Show(ships, ObtainWarShipUILogic::Nomal, {}, false);
}
static const GallerySample kSamples[] = {
    {"new ship", [] { ShowShip(0); }},
    {"new ship, classic", [] { ShowShip(1); }},
    {"new ship, revealed", ShowReveal},
};
