// Lists ships that the player has or could have, once each.
#include "ships/handbook/CompleteShipsHandBookUILogic.h"

#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/tree/ShipIntroduceUILogic.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"

// Lists ships by type and shows how many are collected. A tag, the search button and a confirmed
// filter all lead to ListShips, which gathers the ships of the current tag, keeps those that
// match, orders them and fills the grid, whose cards ShowShip sets by row. News from the server
// refreshes the cards and the numbers but doesn't build the list again.
const TemplateOf<CompleteShipsHandBookUILogic> kTemplate{"CompleteShipsHandBookFrame"};
const QuickUI::Jump kJump{QuickUI_CompleteShipsHandBook, [](const Any&) { CompleteShipsHandBookUILogic::Show(); }};

CompleteShipsHandBookUILogic::CompleteShipsHandBookUILogic() = default;
CompleteShipsHandBookUILogic::~CompleteShipsHandBookUILogic() = default;
void CompleteShipsHandBookUILogic::Show() { Open<CompleteShipsHandBookUILogic>(); }

void CompleteShipsHandBookUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mFilter->onConfirmed = [this] {
    // Confirming a filter drops the typed text, so the filter alone narrows the list.
    mSearch->SetQuietly("");
    ListShips();
  };
}
void CompleteShipsHandBookUILogic::OnOpen(const Any&) { Reset(); }
void CompleteShipsHandBookUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendWarShipWeaponFight();
}

void CompleteShipsHandBookUILogic::Reset() {
  // A label's place here is the tag's index, which also serves as the ship type in ShipsOf and
  // RefreshShipNum, with 0 for all. A new label has to stand where its type number puts it.
  constexpr const char* kTypes[]{"ID_ALL",         "ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian",
                                 "ID_Ship_HangMu", "ID_Ship_QianTing",    "ID_Ship_Special"};
  mFilter->Clear();
  mSearch->SetQuietly("");
  mTags.SetCurTagIndex(0);
  mTags.Fill(std::size(kTypes), [&](LabelledTag& tag, int i) { tag.mLabel->text = Localise(kTypes[i]); });
  OnTag(0);
}
void CompleteShipsHandBookUILogic::OnClose() {
  // Goes back one layer at a time: the filter, then a page on top, and the book itself only when
  // neither is open.
  if (mFilter->IsVisible()) return mFilter->HideUI();
  if (GetSubTopUI()) return GetSubTopUI()->OnClose();
  Close();
}
void CompleteShipsHandBookUILogic::OnClickIntroduction() {
  mBook.SetActive(false);
  mShipIntroduceLogic->onClosed = [this] { mBook.SetActive(true); };
  PushUIBase(&*mShipIntroduceLogic);
}

// The list

void CompleteShipsHandBookUILogic::OnTag(int) {
  if (GetSubTopUI()) GetSubTopUI()->OnClose();
  mSearch->SetQuietly("");
  ListShips();
  RefreshShipNum();
}

bool CompleteShipsHandBookUILogic::Matches(const Ref<AWarship>& ship) const {
  // An empty search is found at the start of any name, so then the filter alone decides.
  const bool isNamed = ToText(ship->GetStdWarship()->name).find(mSearch->Value()) != std::string::npos;
  return isNamed && mFilter->Passes(*ship);
}

static List<Ref<AWarship>> ShipsOf(int type) {   // some steps of the tree may name none
  List<Ref<AWarship>> ships;
  for (const int id : AllShipIdArray(type))
    if (const auto ship = GetAwarShip(id)) ships.push_back(ship);
  return ships;
}
void CompleteShipsHandBookUILogic::ListShips() {
  mShips.clear();
  const auto add = [&](const Ref<AWarship>& ship) {
    // Several ships may lead to the same six, which is still listed once.
    if (Matches(ship) && !mShips.Contains(ship)) mShips.push_back(ship);
  };
  for (const Ref<AWarship>& ship : ShipsOf(mTags.CurTagIndex())) {
    const Ref<AWarship> six = GetSixShip(ship);
    const bool hasSix = six && six->Rank() != 0;
    // A ship of rank 0 gives way to a six that has a rank. If both have one, both are listed; if
    // the six has none, the ship stands alone.
    if (ship->Rank() != 0 || !hasSix) add(ship);
    if (hasSix) add(six);
  }
  mShips = InHandbookOrder(mShips);
  mNoShip.SetActive(mShips.empty());
  // mShips has to be final by now, as the cards are set from its rows.
  mShipGrid.Fill(mShips.size());
  mShipGrid.ShowFromStart();
}
void CompleteShipsHandBookUILogic::ShowShip(Common2025UIShip& card, int row) {
  card.InitData([](int id) {
    // A touch changes the selected ship only if the player's data holds her with a rank.
    if (const auto own = Datas<Warships>().GetWarship(id); own && own->Rank())
      Datas<Warships>().SetSelectPlayerShip(own);
  });
  card.SetShip(int(mShips[row]->StdWarshipID()));
}

// What is collected

void CompleteShipsHandBookUILogic::ReloadDatas() {
  mCollectingShipRedPoint.SetActive(IsCollectionRewardDue());
  for (int i = 0; i < mShipGrid.Size(); ++i) mShipGrid[i].RefreshData();
  RefreshShipNum();
}
void CompleteShipsHandBookUILogic::RefreshShipNum() {
  // The total ignores search and filter, so it stays the same while the list is narrowed.
  const int type = mTags.CurTagIndex(), all = int(ShipsOf(type).size());
  int collected = 0;
  if (const auto& info = Datas<ShipCollections>().CollectionInfo)
    for (const auto& ships : info->CollectionWarship)
      if (type == 0 || int(ships->WarshpType) == type) collected += int(ships->Cnt);
  mProgress->text = Format("{0}/{1}", collected, all);
  // An empty type gives an empty bar instead of a division by zero, and 12 of 10 still fills it
  // just to 1.
  mProgressBar->fillAmount = all ? std::min(1.f, float(collected) / float(all)) : 0;
}
