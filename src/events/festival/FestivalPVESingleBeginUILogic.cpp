// What the player has chosen stays until another floor is next.
#include "events/festival/FestivalPVESingleBeginUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/carnival/festival_pve.h"
#include "data/global/carnival/festival_rules.h"
#include "data/global/items/cost.h"
#include "data/global/matches/team.h"
#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "events/festival/TowerChoice.h"
#include "match/preparation/CompanionCards.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdFestivalPVE.h"
#include "tables/StdFestivalPVEDetail.h"
#include "tables/StdFestivalPVEReward.h"
#include "tables/StdMemberProp.h"
#include "ui/cells/prizes.h"
#include "ui/common/help.h"

// Gathers a floor, ships, a commander and a pet for a tower battle and sends them to the server.
// When the next floor changes, ReloadDatas hands over to ResetselectLayer, which takes the crew
// from that floor's record and calls ReloadDatas again to fill the texts. The selection screens
// answer through onChosen and redraw just the crew. In mShips the first place is the main ship,
// and 0 means an empty place.
const TemplateOf<FestivalPVESingleBeginUILogic> kTemplate{"FestivalPVESingleBeginFrame"};

static std::uint32_t TowerId() {
  const auto tower = FestivalRow(FestivalMode::Tower);
  return tower ? std::uint32_t(tower->ID) : 0;
}

// With 0 here, the next ReloadDatas takes any floor from 1 up as a change and loads the crew from
// the record again.
void FestivalPVESingleBeginUILogic::OnOpen(const Any&) { mCurrent = 0; }   // where the tower goes on
void FestivalPVESingleBeginUILogic::ReloadDatas() {
  const int next = CurrentTowerFloor();
  // exchange stores the new floor before the comparison, which ends the circle with
  // ResetselectLayer. With mCurrent 0 and floor 7 next, the first pass stores 7 and resets; the
  // second compares 7 with 7 and goes on to the texts.
  if (std::exchange(mCurrent, next) != next) return ResetselectLayer(next);
  // A floor without a battle row leaves the screen as it was. What follows, ShowCrew included,
  // reads mFloor without asking again.
  if (!mFloor) return;
  const auto mode = FestivalRow(FestivalMode::Tower);
  const auto tower = Datas<FestivalPve>().GetClimbingTowerData();
  const auto prize = FindMetaData<StdFestivalPVEReward>(mFloor->AwardID);
  auto items = prize ? ItemsIn(*prize, "RewardItem", "RewardNum") : List<CostItem>();
  constexpr std::size_t kMost = 4;
  // The smaller number is taken because resize would also lengthen the list with blank items: 2
  // prizes stay 2, 6 become 4.
  items.resize(std::min(items.size(), kMost));
  mDesc->text = mode ? ToText(mode->Describe) : "";
  mLevel->text = Localise("ID_FestivalPveSingle_LayerCount", mcurSelectLayer);
  mMaxLevel->text = Localise("ID_FestivalPveSingle_MaxLayer",
                             tower && tower->ClimbingTower ? tower->ClimbingTower->HistoryTopLayer : 0);
  mEntries->text = Localise("ID_FestivalPveSingle_CanEnterTimes", FestivalEntriesLeft(*mFloor));
  // Shown as soon as one floor of the tower has been passed.
  mDisableShip.SetActive(tower && tower->ClimbingTower &&
                         AnyOf(tower->ClimbingTower->Layers, [](auto& layer) { return layer->IsPass; }));
  ShowPrizes(mAwards, items);
  ShowCrew();
}

void FestivalPVESingleBeginUILogic::ResetselectLayer(int layer) {
  // A floor without a record gives null, and the crew then starts empty.
  const auto record = Datas<FestivalPve>().GetClimbingTowerData(std::uint32_t(layer));
  mcurSelectLayer = layer;
  mFloor = FestivalBattle(FestivalMode::Tower, layer);
  mCommander = record ? record->UseCommanderID : 0;
  mPet = record ? record->UsePokemonUID : 0;
  // Ships come back only from a floor that was passed, while commander and pet come from any
  // record of it.
  mShips = record && record->IsPass ? record->UseWarshipStdID : List<std::uint32_t>();
  const auto own = Datas<Warships>().GetHaveOwnShipDic();
  // Writing 0 instead of erasing keeps the others in their places. If the player no longer has 11,
  // then {11, 12, 13} becomes {0, 12, 13} and OnPlayGame asks for a main ship; erasing would have
  // made 12 the main ship.
  for (std::uint32_t& ship : mShips)
    if (!own.Contains(ship)) ship = 0;   // her place stays empty
  ReloadDatas();
}

// Who sails

void FestivalPVESingleBeginUILogic::ShowCrew() {
  // One cell for the main ship and one for each helper, so an AIShipNum of 2 gives three cells.
  // Cells beyond the end of mShips are shown empty.
  mShipItems.Fill(std::size_t(mFloor->AIShipNum) + 1, [this](ShipItem& cell, int i) {
    cell.Show(std::size_t(i) < mShips.size() ? mShips[std::size_t(i)] : 0);
  });
  const auto commander = mCommander ? FindMetaData<StdMemberProp>(int(mCommander)) : Row<StdMemberProp>();
  // The pet is looked up by its UID among the player's own, the commander by id in the table of
  // all members. Where nothing is found, a default text and picture stand in.
  const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, mPet);
  mCommanderName->text = commander ? ToText(commander->member_name) : Localise("ID_FestivalPveSingle_NoCommonder");
  mPetName->text = pet ? PetNameOf(*pet) : Localise("ID_FestivalPveSingle_NoPokemen");
  mCommanderFace->path = commander ? CommanderCard(mCommander, int(mCommander), 0, 0).picture : "avatar/commander";
  mPetFace->path = pet ? CompanionFrom(*pet).picture : "pet_1_head";
}
void FestivalPVESingleBeginUILogic::ShipItem::Show(std::uint32_t id) {
  const auto ship = id ? Datas<Warships>().GetWarship(int(id)) : nullptr;   // none: she isn't his any more
  mNoShip.SetActive(!ship);
  mShipInfo.SetActive(bool(ship));
  if (ship) mFace->Show(*ship);
}
void FestivalPVESingleBeginUILogic::ShowPVESelectedView() {
  Open<FestivalPVESelectShipUILogic>(mFloor->AIShipNum).onChosen = [this](const List<std::uint32_t>& ships) {
    mShips = ships;
    // The floor hasn't changed, so redrawing the crew is enough. A full ReloadDatas could find
    // another floor next and replace the choice just made.
    ShowCrew();
  };
}
void FestivalPVESingleBeginUILogic::OnCommander() {
  Open<FestivalPVECommanderSelectUILogic>().onChosen = [this](std::uint32_t commander) {
    mCommander = commander;
    ShowCrew();
  };
}
void FestivalPVESingleBeginUILogic::OnPet() {
  Open<FestivalPVEPetSelectUILogic>(mPet).onChosen = [this](std::uint32_t pet) {
    mPet = pet;
    ShowCrew();
  };
}

// Entries

void FestivalPVESingleBeginUILogic::OnHelp() {
  if (const auto mode = FestivalRow(FestivalMode::Tower))
    ShowHelp(ToText(mode->instanceDes) + "\n\n" + ToText(mode->BossDes), Localise("ID_FestivalPveSingleSkillDesTitle"));
}
void FestivalPVESingleBeginUILogic::OnAddTimes() {   // another floor may be next before he answers
  // Tower and floor are copied when the dialog opens: if it asks about floor 7, then 7 is what
  // gets bought, even when mcurSelectLayer is 8 by the time of the answer.
  const auto buy = [tower = TowerId(), floor = std::uint32_t(mcurSelectLayer)] {
    SendServerSpringFestivalPVEBuyJoinNum(tower, floor);
  };
  ShowDialog(DialogData(Localise("ID_FestivalPveTeam_CurrencyBuyTimes", mFloor->CurrencyNum,
                                 GameUtil::GetCurrencyText(mFloor->CurrencyType)),
                        Localise("ID_OK"), {this, buy}, Localise("ID_Cancel")));
}
void FestivalPVESingleBeginUILogic::OnReset() {
  // Copied for the same reason as in OnAddTimes, so the floor that is reset is the one the player
  // was asked about.
  const auto reset = [tower = TowerId(), floor = std::uint32_t(mcurSelectLayer)] {
    SendServerFestivalSingleReset(tower, floor);
  };
  ShowDialog(DialogData(Localise("ID_FestivalPveSingle_ResetCurLayer"), Localise("ID_OK"), {this, reset},
                        Localise("ID_Cancel")));
}

void FestivalPVESingleBeginUILogic::OnPlayGame() {
  if (Datas<Team>().IsTheTeam()) return ShowToast(Localise("ID_FestivalPveSingle_InTeam_CannotEnter"), Refusal);
  // This has to come before the look at mShips[0], which doesn't exist in an empty list. It also
  // makes begin() + 1 valid further down.
  if (mShips.empty()) return ShowToast(Localise("ID_FestivalPveSingle_PleaseSelectShips"), Refusal);
  // The list can have ships and still lack the main one, when ResetselectLayer has put 0 in her
  // place.
  if (!mShips[0]) return ShowToast(Localise("ID_FestivalPveSingle_PleaseSelectMainShips"), Refusal);
  // The first ship goes separately and the empty places among the rest are dropped: {5, 0, 8} is
  // sent as main ship 5 with the one helper 8. Commander and pet may be 0, as neither is required
  // above.
  SendServerFestivalBeginBattle({.FestivalPveID = TowerId(),
                                 .MainShipStdID = mShips[0],
                                 .HelpShipStdIDs = Where(List<std::uint32_t>(mShips.begin() + 1, mShips.end()),
                                                         [](auto ship) { return ship != 0; }),
                                 .CommanderStdID = mCommander,
                                 .Layer = std::uint32_t(mcurSelectLayer),
                                 .PokemonUID = mPet});
}
