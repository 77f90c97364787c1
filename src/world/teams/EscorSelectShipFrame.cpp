/*
 * Offers the player's ships for one place of a saved team. ChooseFor notes editor and place, the
 * overrides decide which ships fit and how they are marked, and OtherUpdate settles the selection.
 * The editor is changed only in OnClickSureOk.
 */
#include "world/teams/EscorSelectShipFrame.h"

#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/worldmap/teams.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGEscortParam.h"
#include "world/teams/TeamEditor.h"

static const TemplateOf<EscorSelectShipFrame> kTemplate{"SelectShipFrame"};

void EscorSelectShipFrame::ChooseFor(SavedTeamEditor& editor, int place) {
  auto& list = GetUI<EscorSelectShipFrame>();
  list.mEditor = &editor;
  list.mPlace = place;
  // The screen is used again for other places, so an earlier choice must not carry over.
  list.mChosen = nullptr;
  PushUI(list, nullptr);
}

static Row<StdSLGEscortParam> Rules() { return FindMetaData<StdSLGEscortParam>(1); }

SelectShipBase::Stars EscorSelectShipFrame::LimitShipStarOrType() {
  const auto rules = Rules();
  return rules ? Stars{rules->ShipStarMin, rules->ShipStarMax} : Stars{};
}
bool EscorSelectShipFrame::IsLimitShip(const AWarship& ship) const {
  const auto rules = Rules();
  const int rank = int(ship.Rank());
  // True means that the ship does not fit. With ranks 2 to 5 allowed, 1 and 6 are both refused;
  // rank 0 is refused even without rules.
  if (rank == 0 || (rules && (rank < rules->ShipRankMin || rank > rules->ShipRankMax))) return true;
  for (int place = 0; mEditor && place < 10; ++place)
    if (place != mPlace && mEditor->ShipAt(place) == ship.StdWarshipID()) return true;
  return false;
}
std::string EscorSelectShipFrame::MarkOf(const AWarship& ship) const {
  if (!mEditor || mEditor->GetTeamType() != PROTO_SOCIAL_SLG_COUNTRY::ETeamRichMan) return "";
  const int team = Datas<WorldMapTeams>().GetShipIsFormation(Format("ship_{0}", ship.StdWarshipID()));
  // Teams are counted from 0 but shown from 1; a negative number means that no team has her.
  return team < 0 ? "" : Localise("ID_RichManFormation", team + 1);
}
void EscorSelectShipFrame::OtherUpdate() {   // each list begins with the ship of this place, or with none
  const auto isChosen = [this](const auto& ship) { return ship->StdWarshipID() == mChosen->StdWarshipID(); };
  // A choice that is still in the lists survives an update. Testing mChosen first matters, since
  // isChosen reads through it.
  if (mIsListed && mChosen && AnyOf(mShipLists, isChosen)) return OnSelectPlayerShip(mChosen, true);
  const auto there = mEditor ? Datas<Warships>().GetWarship(int(mEditor->ShipAt(mPlace))) : nullptr;
  if (!mShipLists.empty()) mChosen = nullptr;
  there ? OnSelectPlayerShip(there, true) : ChooseNone();
}
void EscorSelectShipFrame::OnClickSureOk() {
  // Without a choice the place is left alone and the screen closes.
  if (mChosen && mEditor) {
    mEditor->Put(mPlace, mChosen->StdWarshipID());
    mEditor->TeamChanged();
  }
  Close();
}
