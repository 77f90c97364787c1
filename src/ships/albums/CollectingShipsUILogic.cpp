// Finds albums, the fullest first, and tells how far the player is.
#include "ships/albums/CollectingShipsUILogic.h"

#include "core/device/path_manager.h"
#include "data/global/items/items_in_a_row.h"
#include "data/global/ships/ship_lists.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdCollectionLevel.h"
#include "tables/StdCollectionange.h"
#include "tables/StdPropShow.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/rewards.h"

// Lists the albums that pass both filter and search, and shows the player's collection level
// beside them. ListBooks picks and sorts the rows into bookUIArray, then the grid has ShowBook
// draw each by its index. RefreshBookLeftUI works out level, progress and next reward from the
// experience alone. News from the server leads back to these methods, and a reward that was paid
// also raises a toast.
const TemplateOf<CollectingShipsUILogic> kTemplate{"CollectingShipsFrame"};
const QuickUI::Jump kJump{QuickUI_CollectingShipsUILogic, [](const Any&) { CollectingShipsUILogic::Show(); }};

enum { HaveOrNotHave, Property };   // groups of the filter

void CollectingShipsUILogic::LoadResource() {
  // A further call returns here, so the choices of the filter are gathered once.
  if (IsInitUI()) return;
  Screen::LoadResource();
  const auto text = [](int number) { return Localise(Format("ID_collection_{0}_system", number)); };
  // The values 1 and 2 have to match IsAdopt, which hands over 1 for a full album and 2 for one
  // with gaps. It hands over 0 for neither.
  mFilter->SetChoices(HaveOrNotHave, {{0, text(12)}, {1, text(13)}, {2, text(14)}});
  List<FilterPanel::Choice> properties{{0, text(15)}};
  for (const auto& collect : GetAllShipGroupType())
    for (const int id : GetPropertyList<std::int32_t>(*collect, "propid")) {
      // The first id that isn't positive ends the list: of 5, 8, 0, 9 only 5 and 8 are read.
      if (id <= 0) break;
      const auto row = FindMetaData<StdPropShow>(id);
      // Albums can share a property, and each is to be offered once.
      const bool isListed =
          std::any_of(properties.begin(), properties.end(), [=](const auto& choice) { return choice.value == id; });
      if (row && !isListed) properties.push_back({id, row->Name});
    }
  mFilter->SetChoices(Property, std::move(properties));
  mFilter->onConfirmed = [this] { ListBooks(); };
}
void CollectingShipsUILogic::OnOpen(const Any&) { mFilter->Clear(); }
void CollectingShipsUILogic::ReloadDatas() {
  ListBooks();
  RefreshBookLeftUI();
  // The reward panel lies over this window and is redrawn along with it if it is open.
  if (mReceiveReward->IsVisible()) mReceiveReward->ReloadDatas();
}
void CollectingShipsUILogic::OnHelp() { ShowHelp("UI_CompleteShipsHelp"); }

// The list

bool CollectingShipsUILogic::AdoptSearch(const StdShipCollect& collect) const {
  const std::string& wanted = inpSearch->Value();
  const auto has = [&](const std::string& text) { return text.find(wanted) != std::string::npos; };
  // An empty search lets every album pass. The markup is stripped first, or a search could hit a
  // colour tag that the player doesn't see. Capitals count, as find compares exactly.
  if (wanted.empty() || has(collect.name) || has(StripMarkup(CollectionBonusText(collect)))) return true;
  // Last resort: an album also matches if the name of one of its ships does.
  const List<int> ships = GetCollectShips(Row(&collect));
  return std::any_of(ships.begin(), ships.end(), [&](int id) {
    const auto ship = FindMetaData<StdWarship>(id);
    return ship && has(ship->name);
  });
}
bool CollectingShipsUILogic::IsAdopt(const Row<StdShipCollect>& collect) const {
  const CollectedShips count = CountCollected(collect);
  // 3 of 5 ships gives 2, 5 of 5 gives 1. The album has to pass both groups of the filter and the
  // search.
  return mFilter->Passes(HaveOrNotHave, {count.have < count.all ? 2 : 1}) &&
         mFilter->Passes(Property, GetPropertyList<std::int32_t>(*collect, "propid")) && AdoptSearch(*collect);
}

void CollectingShipsUILogic::ListBooks() {
  List<std::pair<float, Row<StdShipCollect>>> books;   // by what is missing
  for (const auto& collect : GetAllShipGroupType()) {
    const CollectedShips count = CountCollected(collect);
    // The key is the share owned, made negative so that the smallest comes first: 3 of 4 gives
    // -0.75 and goes before 1 of 4 with -0.25. An album without ships gets 1 and lands behind all
    // others; the test also avoids a division by zero.
    if (IsAdopt(collect)) books.push_back({count.all ? -float(count.have) / float(count.all) : 1, collect});
  }
  // Stable, so that albums equally full keep the order of GetAllShipGroupType.
  std::stable_sort(books.begin(), books.end(), [](auto& a, auto& b) { return a.first < b.first; });
  bookUIArray.clear();
  for (const auto& [missing, collect] : books) bookUIArray.push_back(collect);
  lblNoHave.SetActive(bookUIArray.empty());
  // Only the number is passed. ShowBook looks up bookUIArray by row, so the array has to be
  // complete by now.
  mBooks.Fill(bookUIArray.size());
}
void CollectingShipsUILogic::ShowBook(PrefabBook& cell, int row) {
  // The cell keeps its row because OnClick opens the album by it.
  const auto collect = cell.collect = bookUIArray[row];
  const CollectedShips count = CountCollected(collect);
  cell.lblName->text = collect->name;
  cell.lblProperties->text = CollectionBonusText(*collect);
  cell.lblNum->text = Format("{0}/{1}", count.have, count.all);
  cell.sprComplete.SetActive(count.have >= count.all);
  // An album begun but not full, such as 2 of 5, shows neither mark.
  cell.sprLock.SetActive(count.have < 1);
  cell.texBook->path = PathManager::Get2048CollectingShips(collect->sources);
  cell.texBook->color = count.have ? Colour4{} : Colour4{0.16f, 0.2f, 0.26f, 1};   // a silhouette
}

// The level

void CollectingShipsUILogic::RefreshBookLeftUI() {
  const auto& album = Datas<ShipCollections>().CollectionInfo;
  const auto& complete = Datas<ShipCollections>().ShipCollect;
  const std::uint32_t experience = album ? album->CollectionExp : 0;
  const auto [now, next] = CollectionLevelAt(experience);
  // Without a level for this experience everything on this side stays as it was.
  if (!now) return;
  int ships = 0;
  if (album)
    for (const auto& type : album->CollectionWarship) ships += int(type->Cnt);
  // Experience counts from zero overall, the bar from the start of the level. With a level that
  // starts at 100 and is 50 long, 130 shows as 30, and 170 is held at 50.
  const int done = std::clamp(int(experience) - now->Requirement_Exp, 0, now->Show_Exp);
  if (const auto badge = CollectionBadgeOf(now->Level))
    texBadge->path = PathManager::Get2048CollectingShips(badge->Level_Badge);
  lblBookLevelTitle->text = Localise("ID_collection_8_system", now->Level);
  lblProgress->text = Format("{0}/{1}", done, now->Show_Exp);
  // A level of no length counts as full, which avoids a division by zero.
  sprProgress->fillAmount = now->Show_Exp ? float(done) / float(now->Show_Exp) : 1;
  lblBookNum->text = Format("{0}/{1}", complete ? complete->ship_collect.size() : 0, GetAllShipGroupType().size());
  lblShipNum->text = Format("{0}/{1}", ships, AllShipIdArray().size());
  // When next is the same row as now, there is no further level to advertise.
  mNextReward.SetActive(next->id != now->id);
  const List<CostItem> items = ItemsInARow(*next, "item_id_", "item_num_");
  mItemArray.Fill(items.size(), [&](Common2023Item& cell, int i) {
    cell.UpdateData(std::uint32_t(items[i].itemId), ToText(items[i].mCount));
  });
  mReceiveRedPoint.SetActive(IsCollectionRewardDue());
}

void CollectingShipsUILogic::OnDelegateCollectionGetReward(const PROTO_WARSHIP::TSM_COLLECTION_GET_REWARD& msg) {
  // Drawn before the result is checked, so a refused claim refreshes the window too.
  RefreshBookLeftUI();
  if (mReceiveReward->IsVisible()) mReceiveReward->ReloadDatas();
  const auto level = FindMetaData<StdCollectionLevel>(msg.CollectionRewardStdID);
  if (!msg.GetSuccess || !level) return;
  List<ToastData> gains;
  // The message names only the level; what it paid is read from the table.
  for (const CostItem& item : ItemsInARow(*level, "item_id_", "item_num_"))
    gains.push_back({.mItemToastData = ItemToastData{.itemId = item.itemId, .mNumber = item.mCount}});
  ShowItemToast(gains);
}
