// The server tells everybody what a king has chosen; the podium changes then.
#include "rankings/kings/king_boxes.h"

#include "core/doors/profile.h"
#include "core/doors/toasts.h"
#include "core/text/role_names.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "rankings/kings/KingStrongestMainUILogic.h"

// Three boxes work on one King, which Tell must hand them before they draw. The details box turns
// his row into captioned facts and offers the ship and saying buttons only when the row is the
// player's own. Those buttons pass the king to the main screen, and the other two boxes send the
// choice to the server without writing it into the row here.
void KingDetailsBoxUILogic::ReloadDatas() {
  const RankRow& row = *mKing.row;
  const auto& columns = mKing.list->columns;
  // Fact 0 is the captain's name and fact i is column i - 1, so six columns give seven facts.
  mFacts.Fill(columns.size() + 1, [&](Fact& fact, int i) {
    fact.mLabel->text = Localise(i ? columns[i - 1].caption : "ID_Member_Captain");
    fact.mValue->text = i ? columns[i - 1].text(row) : ToText(row.role_name);
  });
  const bool isOwn = row.role_id == Datas<Player>().RoleId();
  const bool isStrongest = isOwn && mKing.list->family == T_Strength_ID;
  mDetails.SetActive(!isOwn);
  mSelectShip.SetActive(isStrongest);
  mUpdateSaying.SetActive(isStrongest && row.rank == 1);
}
void KingDetailsBoxUILogic::OnClickDetails() {
  // A row with fewer than three numbers still opens the profile, with 0 for the third.
  const auto& numbers = mKing.row->values_int;
  ShowProfile(ToText(mKing.row->role_id), numbers.size() > 2 ? std::uint32_t(numbers[2]) : 0);
}
void KingDetailsBoxUILogic::OnClickSelectShip() { Owner<KingStrongestMainUILogic>().ChooseShip(mKing); }
void KingDetailsBoxUILogic::OnClickUpdateSaying() { Owner<KingStrongestMainUILogic>().EditSaying(mKing); }

void KingSelectShipUILogic::Tell(const King& king) {
  mType = king.list->type;
  mChosen = ShipOf(*king.row);
}
void KingSelectShipUILogic::ReloadDatas() {
  const auto ships = Where(Datas<Warships>().GetWarshipList(), [](auto& ship) { return ship->IsUsable(); });
  mShips.Fill(ships.size(), [&](ShipItem& cell, int i) {
    cell.mShip = ships[i]->StdWarshipID();
    cell.mFace->Show(*ships[i]);
    cell.mChosen.SetActive(int(cell.mShip) == mChosen);
  });
}
void KingSelectShipUILogic::ShipItem::OnClickShip() {
  auto& screen = Owner<KingSelectShipUILogic>();
  // Marked before the server answers, so the redraw below shows the new choice at once.
  screen.mChosen = int(mShip);
  SenToServerModifyCustomContent(screen.mType, ToText(mShip), KingsShip);
  screen.ReloadDatas();
}

constexpr int kLongest = 30;
void KingUpdateSayingUILogic::LoadResource() {
  // Without this a second load would add ShowLength to onChange again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mSayingInput->onChange.Add({this, &KingUpdateSayingUILogic::ShowLength});
}
void KingUpdateSayingUILogic::OnOpen(const Any&) {
  mSayingInput->Set(ContentOf(*mKing.row, KingsWord));
  mSayingInput->SetSelected(true);
  ShowLength();
}
int KingUpdateSayingUILogic::Length() const {
  // Half a letter counts as a whole one: 60 halves give 30 and pass, 61 give 31 and are refused.
  return (NameManager::GetStringLength(mSayingInput->Value(), true) + 1) / 2;
}
void KingUpdateSayingUILogic::ShowLength() {
  mCharsNum->text = Format("[{0}]{1}/{2}[-]", Length() > kLongest ? "ff0000" : "DBEDED", Length(), kLongest);
}
void KingUpdateSayingUILogic::OnClickKingModify() {
  // ShowLength only colours the count; the limit is kept here, before anything is sent.
  if (Length() > kLongest) return ShowToast(Localise("ID_KingCharNumErrorTip", kLongest), UnPositive);
  SenToServerModifyCustomContent(mKing.list->type, mSayingInput->Value(), KingsWord);
  Close();
}
