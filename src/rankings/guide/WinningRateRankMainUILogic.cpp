// The chosen ship's card stands among the two others, or alone with what is told of her.
#include "rankings/guide/WinningRateRankMainUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/crew_names.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/shared_ships.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/win_rates.h"
#include "engine/lang/localise.h"
#include "tables/StdMember.h"
#include "tables/StdPainting.h"
#include "tables/StdWinningRate.h"
#include "ui/common/QuickUI.h"

// Shows the ships that win most and how each is built. ReloadDatas draws it all: it takes the row
// that Ship() finds for the type tag and mRanking, switches the panels by mView, and lets the Show
// methods fill them. Taps on tags, cells and tiles only change that state and then reload, so no
// handler touches a panel by itself. The row is looked up anew each time and isn't kept.
const TemplateOf<WinningRateRankMainUILogic> kTemplate{"WinningRateRankFrame"};

// Tags count from 0 and the table from 1: the first tag with mRanking 1 asks for type 1, place 1.
// The row may be empty, so each caller tests it before reading from it.
WinningRateRow WinningRateRankMainUILogic::Ship() const {
  return GetWinningRateData(mShipTypes.CurTagIndex() + 1, mRanking);
}

// mShownKind may keep its old value, since it is read only in the Detail view, and ShowDetail sets
// it on the way there.
void WinningRateRankMainUILogic::OnOpen(const Any&) {
  mView = Ranks;
  mRanking = 1;
  mShown = 0;
  mShipTypes.SetCurTagIndex(0);
  mKinds.SetCurTagIndex(Crew);
}
// For the views that need no tile: -1 matches no index. Detail isn't entered this way, because it
// needs an index and a kind, and ShowDetail sets both.
void WinningRateRankMainUILogic::Go(View view) {
  mView = view;
  mShown = -1;
  ReloadDatas();
}
// mRanking is kept, so whoever looks at place 2 of one type gets place 2 of the next.
void WinningRateRankMainUILogic::OnShipType(int) { ReloadDatas(); }
void WinningRateRankMainUILogic::OnKind(int) { ReloadDatas(); }
// An index means nothing without its list, so the kind of the current tag is noted beside it.
void WinningRateRankMainUILogic::ShowDetail(int index) {
  mView = Detail;
  mShown = index;
  mShownKind = Kind(mKinds.CurTagIndex());
  ReloadDatas();
}

// What can do with an empty row runs before the early return. ShowOverview, ShowBuild and
// ShowChosen read the row untested and must stay behind it.
void WinningRateRankMainUILogic::ReloadDatas() {
  static constexpr const char* kTypes[] = {"ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian",
                                           "ID_Ship_HangMu", "ID_Ship_QianTing"};
  // In the order of enum Kind, as the tag's index is cast to it: tag 2 becomes Weapons.
  static constexpr const char* kKinds[] = {"ID_Member", "ID_Paint", "ID_Weapon", "ID_Parts"};
  mShipTypes.Fill(std::size(kTypes), [&](Tag& tag, int i) { tag.mLabel->text = Localise(kTypes[i]); });
  mKinds.Fill(std::size(kKinds), [&](Tag& tag, int i) { tag.mLabel->text = Localise(kKinds[i]); });
  const WinningRateRow row = Ship();
  const bool isRanks = mView == Ranks;
  mShipTypeTags.SetActive(isRanks);
  for (const Node* panel : {&mConfig, &mPartners, &mTitle}) panel->SetActive(isRanks && row);
  mCommander.SetActive(!isRanks);
  mBuild.SetActive(!isRanks);
  mInfo.SetActive(mView == ShipInfo);
  const auto isShown = [&](Kind kind) { return mView == Detail && mShownKind == kind; };
  // The commander and a sailor share this panel; ShowChosen picks the overload that fills it.
  mCrewDetail->SetRootActive(mView == Commander || isShown(Crew));
  mWeaponDetail->SetRootActive(isShown(Weapons));
  mFittingDetail->SetRootActive(isShown(Fittings));
  mPaintDetail.SetActive(isShown(Paints));
  ShowCard();
  ShowButtons(row);
  if (!row) return;
  isRanks ? ShowOverview(row) : ShowBuild(row);
  ShowChosen(row);
}

void WinningRateRankMainUILogic::Winner::Show(WinningRateRow row, int ranking) {
  const WinningRateShipRank ship(row, ranking);
  mFace->Show(*ShipAtRank(std::uint32_t(ship.ID), std::uint32_t(ship.Quality)).ship, ShipFace::Page);
  mHard->spriteName = PlayerShipHelper::GetShipStar(ship.Hard);
  mWinningRate->text = Localise("ID_WinningRateRank_WinningRateText", ship.WinningRate);
}
// ShowCard has given the cell its place. After the reload this cell is hidden, and the large card
// shows its ship.
void WinningRateRankMainUILogic::TopThree::OnClickItem() {
  auto& screen = Owner<WinningRateRankMainUILogic>();
  screen.mRanking = mRanking;
  screen.ReloadDatas();
}
// Both tables are indexed by mRanking - 1, so mRanking must stay within 1 to 3. With place 3
// chosen the card goes to -245 and the second cell to 75; with place 1 they stand at -33 and -137.
// The 0 in kSecondAt is not seen, because the second cell is hidden while it is the chosen one.
void WinningRateRankMainUILogic::ShowCard() {
  // The card is as high as two rows, and each of its places leaves room for the others.
  static constexpr float kCardAt[] = {-33, -137, -245}, kSecondAt[] = {-137, 0, 75};
  const WinningRateRow chosen = Ship();
  mCard->SetRootActive(bool(chosen));
  mShipDesc.SetActive(mView != Ranks && chosen);
  for (int i = 0; i < 3; ++i) {
    TopThree& other = *mTopThree[i];
    // Looked up for each place by itself: a type may have fewer than three, and a cell without a
    // row is hidden.
    const auto row = GetWinningRateData(mShipTypes.CurTagIndex() + 1, i + 1);
    other.mRanking = i + 1;
    if (row) other.Show(row, i + 1);
    other.SetRootActive(mView == Ranks && i + 1 != mRanking && row);
  }
  mTopThree[1]->GetGameObject()->position.y = kSecondAt[mRanking - 1];
  // Outside Ranks the card takes the first place's height, whatever its ranking.
  mCard->GetGameObject()->position.y = kCardAt[mView == Ranks ? mRanking - 1 : 0];
  if (!chosen) return;
  mCard->Show(chosen, mRanking);
  mPlace->spriteName = Format("胜率榜_2{0}", mRanking);
  mDesc->text = WinningRateShipRank(chosen, mRanking).Desc;
}

void WinningRateRankMainUILogic::ShowOverview(WinningRateRow row) {
  const WinningRateShipConfig config(row);
  const int ratings[] = {config.Range, config.Armor, config.Maneuver, config.Antiaircraft};
  // A rating of 65 fills 0.65 of its bar. The cast comes first, since whole numbers would divide
  // to 0 for each rating below 100.
  for (std::size_t i = 0; i < std::size(ratings); ++i) mRatings[i]->fillAmount = float(ratings[i]) / 100;
  ShowLines(mConfigLines, config.PropertyDatas);
  // Partners are numbered from 1, and an ID of 0 means none: that cell is hidden and left before a
  // ship is looked up for it.
  mPartnerShips.Fill(2, [&](Partner& cell, int i) {
    const WinningRateShipPartner partner(row, i + 1);
    cell.SetRootActive(partner.ID != 0);
    if (!partner.ID) return;
    cell.mFace->Show(*ShipAtRank(std::uint32_t(partner.ID), std::uint32_t(partner.Quality)).ship, ShipFace::Page);
    cell.mTeamwork->text = Localise("ID_WinningRateRank_PartnerNumber", partner.Tacit);
  });
  mTitlePlate->Show(std::uint32_t(row->Elite_title));
}

// Gathers in the order in which the lines are shown. Sailors bring their ShipPropertyDatas here,
// not the PropertyDatas that their own panel lists.
static WinningRateLines AllThatSheHas(WinningRateRow row) {
  WinningRateLines all = WinningRateShipInfo(row).PropertyDatas;
  const auto add = [&](const WinningRateLines& lines) { all.insert(all.end(), lines.begin(), lines.end()); };
  for (const auto& member : GetWinningRateMembers(row)) add(member.ShipPropertyDatas);
  for (const auto& fitting : GetWinningRateFittings(row)) add(fitting.PropertyDatas);
  for (const auto& paint : GetWinningRatePaints(row)) add(paint.PropertyDatas);
  add(WinningRateRoleTitle(row).PropertyDatas);
  return all;
}
// The sign of posts 5 to 9 depends on the ship: post 7 on a ship of type 2 passes 2, while post 3
// passes -1.
static BuildTile TileOf(const WinningRateMember& member, int shipType) {
  constexpr int kFirstOfType = 5, kLastOfType = 9;   // posts that are named after the ship's type
  const bool isOfType = member.Type >= kFirstOfType && member.Type <= kLastOfType;
  return {.icon = PathManager::GetIconHeadPath(member.Icon),
          .name = member.Name,
          .frame = PlayerShipHelper::SetShipAndWeaponStage(member.Quality, 1, 0),
          .stars = member.Star,
          .level = member.Lv,
          .sign = GameUtil::GetMemberTypeSprite(member.Type, isOfType ? shipType : -1)};
}
// The only kind that fills rank, which BuildItem hands to its leaf.
static BuildTile TileOf(const WinningRateWeaponInfo& weapon, int) {
  return {.icon = PathManager::GetItemIconPath(weapon.Icon),
          .name = weapon.Name,
          .frame = PlayerShipHelper::SetPartsInfoTyStage(weapon.Quality, 1),
          .stars = weapon.Star,
          .level = weapon.Lv,
          .rank = weapon.Quality};
}
static BuildTile TileOf(const WinningRateFitting& part, int) {
  return {.icon = PathManager::GetItemIconPath(part.IconName),
          .name = part.Name,
          .frame = PlayerShipHelper::SetPartsInfoTyStage(part.Quality, 1),
          .stars = part.Star};
}
// Frames run from 0 to 4, one below the quality: 3 gives shipcard/2, and the clamp turns 0 into
// shipcard/0 and 6 into shipcard/4.
static BuildTile TileOf(const WinningRatePaint& paint, int) {
  return {.icon = PathManager::GetPaintIconPath(paint.Icon),
          .name = paint.Name,
          .frame = Format("shipcard/{0}", std::clamp(paint.Quality - 1, 0, 4)),
          .note = paint.ZhuanShuName};
}
// Item picks the overload of TileOf, which is why each of them takes a ship type though only
// sailors use it.
template <class Item>
static void ShowTiles(GUIGrid<BuildItem>& grid, const List<Item>& items, int shipType, int chosen) {
  grid.Fill(items.size(), [&](BuildItem& cell, int i) { cell.Show(TileOf(items[i], shipType), i == chosen); });
}

void WinningRateRankMainUILogic::ShowBuild(WinningRateRow row) {
  const WinningRateCommander commander(row);
  mCommanderName->text = commander.Name;
  mCommanderLevel->text = Localise("ID_WinningRateRank_CommanderLevel", commander.LV);
  mCommanderFrame->spriteName = PlayerShipHelper::SetShipAndWeaponStage(commander.Quality, 1, 0);
  const auto man = FindMetaData<StdMember>(commander.ID);
  // Without a record the path is emptied, so that no earlier commander's picture stays.
  mCommanderIcon->path = man ? PathManager::GetIconHeadPath(ToText(man->zhihuiguandatu)) : "";
  // Lines from several givers stand in one list here, so each also names its source.
  if (mView == ShipInfo) ShowLines(mInfoLines, AllThatSheHas(row), true);

  const Kind kind = Kind(mKinds.CurTagIndex());
  // A tile is marked only in its own list: after weapon 2 was tapped, the crew's list gets -1 and
  // marks none.
  const int chosen = mView == Detail && kind == mShownKind ? mShown : -1;
  mItems.SetActive(kind != Paints);
  mPaints.SetActive(kind == Paints);
  switch (kind) {
    case Crew: return ShowTiles(mItems, GetWinningRateMembers(row), row->ShipType, chosen);
    case Paints: return ShowTiles(mPaints, GetWinningRatePaints(row), row->ShipType, chosen);
    case Weapons: return ShowTiles(mItems, GetWinningRateWeapons(row), row->ShipType, chosen);
    case Fittings: return ShowTiles(mItems, GetWinningRateFittings(row), row->ShipType, chosen);
  }
}

// mShown is used as an index untested. That holds because only ShowDetail enters Detail, and the
// type tags and the other winners are hidden outside Ranks, so the ship can't change under it.
void WinningRateRankMainUILogic::ShowChosen(WinningRateRow row) {
  if (mView == Commander) return mCrewDetail->Show(WinningRateCommander(row));
  if (mView != Detail) return;
  switch (mShownKind) {
    case Crew: return mCrewDetail->Show(GetWinningRateMembers(row)[mShown]);
    case Weapons: return mWeaponDetail->Show(GetWinningRateWeapons(row)[mShown]);
    case Fittings: return mFittingDetail->Show(GetWinningRateFittings(row)[mShown]);
    case Paints:
      if (const auto paint = FindMetaData<StdPainting>(GetWinningRatePaints(row)[mShown].ID))
        mPaintFacts->InitPaintInfo(*paint, PaintFacts::AsMade);
  }
}

// Also called with an empty row, so the row is tested before each use.
void WinningRateRankMainUILogic::ShowButtons(WinningRateRow row) {
  const bool isRanks = mView == Ranks, isOwned = row && Datas<Warships>().GetWarship(row->WarShipId);
  constexpr int kNotSold = -1;   // a text says where she comes from
  mReturnButton.SetActive(!isRanks);
  mShipInfoButton.SetActive(isRanks && row);
  mGetShipButton.SetActive(isRanks && row && !isOwned);
  if (row)
    mGetShipButton.SetText(row->Obtain == kNotSold ? ToText(row->Obtain_text)
                                                   : Localise("ID_WinningRateRank_ButtonGetShip"));
}
// Only an Obtain above 0 leads to a screen; at -1 the button bears a text, and a tap does nothing.
void WinningRateRankMainUILogic::OnGetShip() {
  if (const auto row = Ship(); row && row->Obtain > 0) QuickUI::ShowQuickUI(row->Obtain);
}
