// The button does what it says: enter the chosen ship, withdraw the entered one, or leave.
#include "rankings/SandEnterShipUILogic.h"

#include "core/doors/dialogs.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"

// Lets the captain pick one ship from the ShipEntry he is given and sends the choice once he
// confirms it. Touching a row only moves mSelected and redraws; the button compares it with the
// entered ship to decide what to do. The screen stays open after sending and closes when the
// answer arrives.
const TemplateOf<SandEnterShipUILogic> kTemplate{"RankFrameSub/SandEnterShipPanel"};

// A ship without a known score counts as 0 and so sorts to the end.
static std::uint32_t ScoreOf(std::uint32_t ship) {
  const auto* score = Datas<FightCapacity>().ShipCapatityDic.TryGet(ship);
  return score ? *score : 0;
}

void SandEnterShipUILogic::OnOpen(const Any& param) {
  if (const auto* entry = param.TryGet<ShipEntry>()) {
    mEntry = *entry;
    mSelected = entry->entered;
    Sort(mEntry.ships, [](std::uint32_t a, std::uint32_t b) { return ScoreOf(a) > ScoreOf(b); });
  }
}
void SandEnterShipUILogic::ReloadDatas() {
  const bool isEntered = mSelected == mEntry.entered;
  // With ship 7 entered, selecting 9 offers OK and leaving 7 selected offers to withdraw her. With
  // none entered and none selected, the button cancels.
  mSureOkButton.SetText(Localise(!isEntered ? "ID_OK" : mSelected ? "ID_WarshipRank_Withdraw" : "ID_Cancel"));
  mShips.Fill(mEntry.ships.size(), [&](Member& row, int i) {
    const std::uint32_t id = mEntry.ships[i];
    if (const auto ship = Datas<Warships>().GetWarship(int(id))) row.mFace->Show(*ship);
    row.mScore->text = Localise("ID_WarshipRank009", view::GroupedNumber(ScoreOf(id)));
    row.mSelect.SetActive(id == mSelected);
    row.mChosen.SetActive(id == mSelected);
  });
}
void SandEnterShipUILogic::Member::OnSelectTop() {
  auto& screen = Owner<SandEnterShipUILogic>();
  screen.mSelected = screen.mEntry.ships[Index()];
  screen.ReloadDatas();
}

void SandEnterShipUILogic::OnSureOk() {
  if (!mSelected) return Close();
  const bool enters = mSelected != mEntry.entered;
  ShowDialog(DialogData(
      Localise(enters ? "ID_WarshipRank011" : "ID_zhanlipaihang004"), Localise("ID_OK"),
      [enters, ship = mSelected] { enters ? SendSelectShipEnterRank(ship) : SendCancelShipEnterRank(ship); },
      Localise("ID_Cancel")));
}
