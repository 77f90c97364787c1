/*
 * Three pickers ask SailedInTower() who has already gone up, leave those out of their lists, and
 * hand the player's pick to an onChosen callback before they close. The ships' picker takes the
 * list of used ships once, when it opens, and filters by that copy. The commanders' and pets'
 * pickers ask again whenever their lists are rebuilt.
 */
#include "events/festival/TowerChoice.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/global/carnival/festival_rules.h"
#include "data/global/crew/members.h"
#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"

const TemplateOf<FestivalPVESelectShipUILogic> kShips{"FestivalPVESelectShip"};
const TemplateOf<FestivalPVECommanderSelectUILogic> kCommanders{"FestivalPVECommanderSelect"};
const TemplateOf<FestivalPVEPetSelectUILogic> kPets{"PetFrameSub/PetSelectWnd"};

// Ships

void FestivalPVESelectShipUILogic::OnOpen(const Any& param) {
  const int* escorts = param.TryGet<int>();
  mUsed = SailedInTower().ships;
  // One empty place more than there are escorts, as place 0 is for the main ship: a param of 2
  // makes three places, and a param that holds no int makes one.
  InitShipList(List<Ref<GuildBossShipAIData>>(std::size_t(escorts ? *escorts : 0) + 1));
  SelectFleetBase::OnOpen(param);
}
bool FestivalPVESelectShipUILogic::MaySail(const AWarship& ship) const { return !mUsed.Contains(ship.StdWarshipID()); }
void FestivalPVESelectShipUILogic::OnClickSureOkButton() {
  if (!Places()[0]) return ShowToast(Localise("ID_GuildBossMainShipIsMust"), Refusal);
  List<std::uint32_t> ships;
  // Empty places go out as 0 instead of being dropped, so that each escort keeps her position:
  // main ship 7, nobody, then 9 gives {7, 0, 9}.
  for (const auto& place : Places()) ships.push_back(place ? place->ShipId : 0);
  onChosen(ships);
  Close();
}

// Commanders

void FestivalPVECommanderSelectUILogic::OnOpen(const Any&) { mCurSelectMemberId = 0; }
void FestivalPVECommanderSelectUILogic::ReloadDatas() {
  const auto used = SailedInTower().commanders;
  mMemberDatas =
      Where(Datas<Members>().GetCommanderList(), [&](auto& member) { return !used.Contains(member->std_id); });
  // The grid is filled after the list is replaced, because ShowCommander takes its row number as
  // an index into mMemberDatas.
  mCommanders.Fill(mMemberDatas.size());
}
void FestivalPVECommanderSelectUILogic::ShowCommander(Commander& cell, int row) {
  const auto& member = *mMemberDatas[std::size_t(row)];
  cell.Show(member, member.std_id == mCurSelectMemberId);
}
void FestivalPVECommanderSelectUILogic::Commander::Show(const PROTO_MEMBER::TMemberProp& member, bool isChosen) {
  mId = member.std_id;
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  // If the face has no row, the icon's path stays as it was.
  if (const auto face = FindMetaData<StdMember>(row->membericonid))
    mIcon->path = PathManager::GetIconHeadPath(face->Smallicon);
  mQuality->spriteName = PlayerShipHelper::SetShipAndWeaponStage(int(member.stage), int(member.level), 0);
  mRank.SetActive(member.stage != 0);
  mRank->spriteName = GameUtil::GetWeaponRankSprite(int(member.stage), int(member.level));
  mName->text = row->member_name;
  mLevel->text = Localise("ID_UtilityLV_1", member.level);
  mChosen.SetActive(isChosen);
}
void FestivalPVECommanderSelectUILogic::Commander::OnClickCellButton() {
  auto& screen = Owner<FestivalPVECommanderSelectUILogic>();
  screen.mCurSelectMemberId = mId;
  // Redrawing all the cells takes the mark off the one chosen before.
  screen.ReloadDatas();
}
void FestivalPVECommanderSelectUILogic::OnClickGoOnBoardButton() {
  // If no cell was touched, the id is still 0, and the callback is told that nobody goes.
  onChosen(mCurSelectMemberId);
  Close();
}

// Pets

void FestivalPVEPetSelectUILogic::OnOpen(const Any& param) {
  PetSelectBaseUILogic::OnOpen(param);
  mAddIntimacyButton.SetActive(false);
  const int* pet = param.TryGet<int>();
  // The current pet is picked by the same call as a touch, unless it has sailed in the tower
  // already.
  if (pet && !SailedInTower().pets.Contains(std::uint32_t(*pet))) OnClickPetItem(std::uint32_t(*pet));
}
List<Ref<PROTO_POKEMON::TPokemonData>> FestivalPVEPetSelectUILogic::UpdatePetListData() const {
  const auto used = SailedInTower().pets;
  auto pets = Where(PetsInOrder(), [&](auto& pet) { return !used.Contains(pet->pokemon_uid); });
  Sort(pets, [](auto& a, auto& b) {   // the strongest first
    // Pairs compare stars first and level only on a tie, so 5 stars at level 1 stand before 4
    // stars at level 60.
    return std::pair(a->pokemon_starlv, a->pokemon_lv) > std::pair(b->pokemon_starlv, b->pokemon_lv);
  });
  return pets;
}
void FestivalPVEPetSelectUILogic::OnClickGoOnBoardButton() {
  // With no pet selected the callback isn't called at all, unlike the commanders' screen, which
  // reports 0.
  if (const auto pet = Selected()) onChosen(pet->pokemon_uid);
  Close();
}
