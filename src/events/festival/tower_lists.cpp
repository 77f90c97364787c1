// Two lists over the tower: its floors, one of which is chosen; and who has sailed to each floor that was passed.
#include "data/global/carnival/festival_pve.h"
#include "data/global/carnival/festival_rules.h"
#include "data/global/pets/pet_sheet.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "events/festival/FestivalPVEMainUILogic.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdFestivalPVEDetail.h"
#include "tables/StdMemberProp.h"
#include "tables/StdWarship.h"
using PROTO_FESTIVAL_PVE::TLayer;

// The chosen floor isn't kept here: it's read from the screen behind Tower() at each reload, and a
// touch hands the new one back to it.
class TowerFloorsUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct Floor : GUIGridCell {
    void OnClick();
    Node mChosen{this, "sprBG"};
    Child<Label> mName{this, "lblLayer"};
    Click mTouch{this, ".", &Floor::OnClick};
    // Set when the cell is filled, so that a touch reports the floor's own number and not its row
    // in the grid.
    int mLayer = 0;
  };
  GUIGrid<Floor> mFloors{this, "grdLayers", "PrefabLayersItem"};
  Click mMask{this, "goMask", &TowerFloorsUILogic::Close};
};
const TemplateOf<TowerFloorsUILogic> kFloors{"TowerFloorsFrame"};

static FestivalPVESingleBeginUILogic& Tower() { return GetUI<FestivalPVEMainUILogic>().Tower(); }

void TowerFloorsUILogic::ReloadDatas() {
  constexpr Colour4 kPassed{0.7647059f, 0.8666667f, 0.8862745f, 1}, kOthers{0.50980395f, 0.50980395f, 0.50980395f, 1};
  const auto floors = TowerFloors();
  mFloors.Fill(floors.size(), [&](Floor& cell, int i) {
    cell.mLayer = floors[std::size_t(i)]->Layer;
    // A floor may have no record yet; it's then coloured like one that has a record but wasn't
    // passed.
    const auto record = Datas<FestivalPve>().GetClimbingTowerData(std::uint32_t(cell.mLayer));
    cell.mName->text = Localise("ID_FestivalPveSingle_LayerCount", cell.mLayer);
    cell.mName->color = record && record->IsPass ? kPassed : kOthers;
    cell.mChosen.SetActive(cell.mLayer == Tower().CurSelectLayer());
  });
}
void TowerFloorsUILogic::Floor::OnClick() {
  // No cell has to be redrawn for the new choice, since the list closes right after handing it
  // over.
  Tower().ResetselectLayer(mLayer);
  Owner<TowerFloorsUILogic>().Close();
}

// The list is built in two levels: ReloadDatas fills a grid with one Crew for each passed floor,
// and each Crew fills a smaller grid with the names of its ships.
class TowerCrewsUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct Name : GUIGridCell {
    Child<Label> mLabel{this, "."};
  };
  struct Crew : GUIGridCell {
    void Show(const TLayer& layer);
    Child<Label> mLevel{this, "lblLevel"},
        mShipsTitle{this, "lblDisableShipsDes", "ID_FestivalPveSingle_DisAbleShipDes"},
        mCommanderTitle{this, "lblDisableCommanderDes", "ID_FestivalPveSingle_DisAbleCommanderDes"},
        mPetTitle{this, "lblDisablePetDes", "ID_PetTitle"};
    Child<Label> mCommander{this, "lblDisableCommander"}, mPet{this, "lblDisablePet"};
    GUIGrid<Name> mShips{this, "grdDisableShip", "lblDisableShips"};
  };
  Child<Label> mTitle{this, "lblTitle", "ID_FestivalPveSingleDisableShipsTitle"};
  GUIGrid<Crew> mCrews{this, "grdCrews", "PrefabDisableShipItem"};
  Click mClose{this, "btnClose", &TowerCrewsUILogic::Close};
};
const TemplateOf<TowerCrewsUILogic> kCrews{"TowerCrewsFrame"};

void TowerCrewsUILogic::ReloadDatas() {
  const auto tower = Datas<FestivalPve>().GetClimbingTowerData();
  // While there is no tower data, or its ClimbingTower part is absent, an empty list stands in, so
  // the grid is filled with no cells.
  const auto passed =
      tower && tower->ClimbingTower ? AllBy(tower->ClimbingTower->Layers, &TLayer::IsPass, true) : List<Ref<TLayer>>();
  mCrews.Fill(passed.size(), [&](Crew& cell, int i) { cell.Show(*passed[std::size_t(i)]); });
}
void TowerCrewsUILogic::Crew::Show(const TLayer& layer) {
  mLevel->text = Localise("ID_FestivalPveSingle_LayerCount", layer.Layer);
  // There is one label for each id, in the order of the ids. An id without a row gives a blank
  // label and the others don't move up: of three ids with the second unknown, the first and third
  // keep their places.
  mShips.Fill(layer.UseWarshipStdID.size(), [&](Name& name, int i) {
    const auto ship = FindMetaData<StdWarship>(int(layer.UseWarshipStdID[std::size_t(i)]));
    name.mLabel->text = ship ? ToText(ship->name) : "";
  });
  const auto commander = FindMetaData<StdMemberProp>(int(layer.UseCommanderID));
  // Ship and commander are looked up in the tables by their standard ids, but the pet by its uid
  // among the player's own pets. A pet that isn't found there gets the same text as a floor that
  // was passed without one.
  const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, layer.UsePokemonUID);
  // Here too an id without a row reads as no commander.
  mCommander->text = commander ? ToText(commander->member_name) : Localise("ID_FestivalPveSingle_NoDisAbleCommander");
  mPet->text = pet ? PetNameOf(*pet) : Localise("ID_FestivalPveSingle_NoPokemen");
}
