// Draws this level beside the next one.
#include "port/upgrades/NavalPortBuildingBase.h"

#include "core/device/path_manager.h"
#include "core/lookups/crew_names.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/port/academy_places.h"
#include "data/global/port/port_buildings.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdNPArsenal.h"
#include "tables/StdNPBuildingFunction.h"
#include "tables/StdNPBuildingLevel.h"
#include "tables/StdNPExplore.h"
#include "tables/StdNPMemberRecruit.h"
#include "tables/StdNPShipyard.h"
using namespace NavalPortHelper;

// Five screens share one frame; what differs is the building id, two label texts and the
// overridden UnlockedAt, ShowUnlocked and OutputAt.
const TemplateOf<NavalPortArsenalBuildUILogic> kArsenal{"NavalPortBuildingUpFrame"};
const TemplateOf<NavalPortShipyardlBuildUILogic> kShipyard{"NavalPortBuildingUpFrame"};
const TemplateOf<NavalPortAssemblyHallBuildUILogic> kHall{"NavalPortBuildingUpFrame"};
const TemplateOf<NavalPortMemberBuildUILogic> kAcademy{"NavalPortBuildingUpFrame"};
const TemplateOf<NavalPortMaritimeCenterBuildUI> kMaritimeCentre{"NavalPortBuildingUpFrame"};

// These two labels are bound here and not in the class, because their texts depend on the
// building.
NavalPortBuildingBase::NavalPortBuildingBase(int buildId, const char* unlocks, const char* unlocksNothing)
    : mnBuildId(buildId),
      mUnlockItemLabel(this, "UnlockItemLabel?", unlocks),
      mNotHaveUnlockItemLabel(this, "NotHaveUnlockItemLabel?", unlocksNothing) {}

void NavalPortBuildingBase::OnOpen(const Any&) {
  constexpr int kUnfolds = 90;
  UISoundPlayer::PlayUISound(kUnfolds);
}
void NavalPortBuildingBase::OnUpdate() {
  Screen::OnUpdate();
  // The foot counts down on each update, apart from ReloadDatas, which runs on signals.
  mFoot->CountDown();
}

// Returns five texts in a fixed order: level, science limit, output, description, new look. A part
// that doesn't apply is an empty string, so the positions stay the same for both columns.
static List<std::string> LinesOf(const StdNPBuildingLevel& level, const char* title, const std::string& output,
                                 bool looksNew) {
  return {Localise(title, level.Level), Localise("ID_ArsenalTechnologylevelMax", level.ScienceLimit), output,
          ToText(level.des).empty() ? "" : Localise("ID_NavaPortBuildEffect", ToText(level.des)),
          looksNew ? Localise("ID_NavaPortChangeBuildModel") : ""};
}

void NavalPortBuildingBase::ReloadDatas() {
  // Everything below follows from this level: at level 3 the left side shows row 3 and the right
  // side row 4.
  const int level = int(Datas<PortBuildings>().GetNavalBuildingLevel(std::uint32_t(mnBuildId)));
  // known is the plain table row of the following level, while next comes from NextLevel, which
  // may give nothing although the row exists. For CHUAN_WU the row itself is enough.
  const auto now = GetBuildLevelData(mnBuildId, level), known = GetBuildLevelData(mnBuildId, level + 1),
             next = mnBuildId == CHUAN_WU ? known : NextLevel(mnBuildId, level);   // ships are told of beforehand
  const auto pictureOf = [](const std::string& look) { return "Gui/Icons/Port/" + look; };
  ShowLines(mCurInfo, now ? LinesOf(*now, "ID_NavaPortCurLevel", OutputAt(level), false) : List<std::string>());
  // The note about a new look needs both rows and two different ArtModel values. Without a next
  // level the column holds a single line saying that the maximum is reached.
  ShowLines(mNextInfo,
            next ? LinesOf(*next, "ID_NavaPortNextLevel", OutputAt(level + 1), now && now->ArtModel != next->ArtModel)
                 : List<std::string>{Localise("ID_NavaPortReachTheMaximumLevel")});
  mCurLook->path = now ? pictureOf(now->ArtModel) : "";
  // With no next level the current picture stands on both sides, so the right one isn't left
  // blank.
  mNextLook->path = next ? pictureOf(next->ArtModel) : mCurLook->path;
  // Comes before the grid check, so that a frame without a reward grid still gets its foot.
  mFoot->Show(PortUpgrade::OfBuilding(mnBuildId));
  if (!mRewardGrid) return;
  const List<int> unlocked = UnlockedAt(level + 1);   // also by a level that isn't open yet
  mRewardGrid.Fill(unlocked.size(), [&](BuildUnLockItem& cell, int i) { ShowUnlocked(cell, unlocked[i]); });
  // The sign for "nothing unlocked" and a filled grid exclude each other.
  mNotHaveUnlockItemLabel.SetActive(unlocked.empty());
}

void BuildUnLockItem::UpdataInfo(int itemId, int count) {
  // A count of 0 shows no number, which is how ShowUnlocked uses it for things that are unlocked
  // and not given. The cell hides itself if ShowItem fails.
  SetActive(ShowItem(std::uint32_t(itemId), count ? ToText(count) : ""));
  if (Item()) mQuality->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
}

void BuildUnLockItem::ReloadMemberData(int memberType, int warshipType) {
  // UpdataInfo may have hidden this cell, so it is switched on again explicitly.
  SetActive(true);
  // A post is no item: whatever the cell held before is dropped first, then name, count and
  // sprites are set by hand.
  ForgetItem();
  mName->text = GameUtil::GetMemberTypeName(memberType, warshipType);
  mCount->text = "";
  mMemberType->spriteName = GameUtil::GetMemberTypeSprite(memberType, warshipType);
  mWarshipType->spriteName = PlayerShipHelper::GetShipType(warshipType);
  // The two type sprites take the place of the item icon and the stars.
  mIcon.SetActive(false);
  mStar.SetActive(false);
  mMemberType->SetAlpha(1);
  mWarshipType->SetAlpha(1);
}

void BuildUnLockItem::ReloadVoyage(const std::string& name, const std::string& picture) {
  SetActive(true);
  // As for a post, the former item goes before the voyage's own name and picture are set.
  ForgetItem();
  mName->text = name;
  mCount->text = "";
  mIcon->path = picture;
  mStar.SetActive(false);
}

template <class Product>
static List<int> ProductsAt(int level) {
  // The level has to match exactly, so the list holds what this level adds and not what earlier
  // ones gave. Products unlocked at 5 appear for level 5 and not for 6; a level that adds nothing
  // gives an empty list.
  List<int> items;
  for (const Row<Product>& row : RowsWhere(&Product::UnLockLeve, level)) items.push_back(row->ItemId);
  return items;
}
// Keeps the default label texts, since ProductsAt returns item ids that the base class can show as
// they are.
NavalPortArsenalBuildUILogic::NavalPortArsenalBuildUILogic() : NavalPortBuildingBase(BING_GONG_CHANG) {}
List<int> NavalPortArsenalBuildUILogic::UnlockedAt(int level) const { return ProductsAt<StdNPArsenal>(level); }
NavalPortShipyardlBuildUILogic::NavalPortShipyardlBuildUILogic() : NavalPortBuildingBase(CHUAN_WU) {}
List<int> NavalPortShipyardlBuildUILogic::UnlockedAt(int level) const { return ProductsAt<StdNPShipyard>(level); }

NavalPortAssemblyHallBuildUILogic::NavalPortAssemblyHallBuildUILogic()
    : NavalPortBuildingBase(YI_SHI_TING, "ID_NavaPortNextUnlockBuilding", "ID_NavaPortNextNotHaveUnlockBuilding") {}
// Walks the building ids from YI_SHI_TING to HUA_GONG_CHANG, both included, so a building with an
// id outside that range would not be found. Ids without a row are skipped. It returns each
// building's BuildingItem and not its id, which lets the default ShowUnlocked draw it.
List<int> NavalPortAssemblyHallBuildUILogic::GetNextAssemblyHallUnlockBuildings(int level) {
  List<int> items;
  for (int id = YI_SHI_TING; id <= HUA_GONG_CHANG; ++id)
    if (const auto row = GetMetaData<StdNPBuildingFunction>(id); row && row->UnlockLv == level)
      items.push_back(row->BuildingItem);
  return items;
}

NavalPortMemberBuildUILogic::NavalPortMemberBuildUILogic()
    : NavalPortBuildingBase(JUN_XIAO, "ID_NavalPort_AcademyRecruit", "ID_MilitaryAcademyUnlockingRecruitNon") {}
List<int> NavalPortMemberBuildUILogic::UnlockedAt(int level) const {
  // ReloadDatas passes the current level plus one, and NextLevel wants the level before: for a
  // building at 4, UnlockedAt(5) asks for what follows 4.
  if (!NextLevel(JUN_XIAO, level - 1)) return {};   // nobody waits behind a level that isn't open
  List<int> posts;
  for (const auto& row : RowsWhere(&StdNPMemberRecruit::UnlockBuild, level)) posts.push_back(row->ID);
  return posts;
}
// The ids are those of StdNPMemberRecruit rows, so the default, which would take them for items,
// can't be used.
void NavalPortMemberBuildUILogic::ShowUnlocked(BuildUnLockItem& cell, int id) const {
  const auto row = GetMetaData<StdNPMemberRecruit>(id);
  cell.ReloadMemberData(row->MemberType, row->WarshipType);
}
std::string NavalPortMemberBuildUILogic::OutputAt(int level) const {
  // GetQueueTotalCount is given a difference and not a level. With the building at 6, OutputAt(6)
  // passes 0 and OutputAt(7) passes 1.
  const int more = level - int(Datas<PortBuildings>().GetNavalBuildingLevel(JUN_XIAO));
  // Both texts are joined by a line break because LinesOf has one entry for output.
  return Localise("ID_NavalPort_MemberTrainLocation",
                  NavalPortMemberHelp::GetQueueTotalCount(QueueType::Member, more)) +
         "\n" +
         Localise("ID_NavalPort_CommanderTrainLocation",
                  NavalPortMemberHelp::GetQueueTotalCount(QueueType::Commander, more));
}

NavalPortMaritimeCenterBuildUI::NavalPortMaritimeCenterBuildUI()
    : NavalPortBuildingBase(HAI_SHI_ZHONG_XIN, "ID_MaritimeCenterExplore") {}
List<int> NavalPortMaritimeCenterBuildUI::UnlockedAt(int level) const {
  constexpr int kByLevel = 2;   // unlockTypeq1, unlockTypeq2
  List<int> voyages;
  // A voyage can carry two conditions, and one of them being met by exactly this level is enough;
  // the other isn't looked at. Since both stand in one test, a voyage that matches twice is still
  // listed once.
  for (const auto& row : EveryRow<StdNPExplore>())
    if ((row->unlockTypeq1 == kByLevel && row->type1_value2 == level) ||
        (row->unlockType2 == kByLevel && row->type2_value2 == level))
      voyages.push_back(row->exploreid);
  return voyages;
}
// UnlockedAt gave exploreid values, so name and icon come from the StdNPExplore row and not from
// an item.
void NavalPortMaritimeCenterBuildUI::ShowUnlocked(BuildUnLockItem& cell, int id) const {
  const auto row = GetMetaData<StdNPExplore>(id);
  cell.ReloadVoyage(ToText(row->exploreName), PathManager::GetOceanCenterExplorerIcon(ToText(row->icon)));
}
