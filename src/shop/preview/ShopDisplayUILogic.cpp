// Lists what the rules promise.
#include "shop/preview/ShopDisplayUILogic.h"

#include "core/doors/ships.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/crew/members.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/shops.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"
#include "tables/StdPreview.h"
#include "tables/StdPreviewItem.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Builds tabs from a preview row and fills the page that the chosen tab needs: ships, weapons,
// crew or the odds. OnOpen sets mPreview, ReloadDatas turns it into mShown, and OnTab and
// OnShipType look up their group there, so mShown must be filled before either runs. Touching a
// weapon opens the details panel over the list, and touching a ship opens the ship's own view at
// its highest rank.
const TemplateOf<ShopDisplayUILogic> kTemplate{"ShopDisplayFrame"};

void ShopDisplayUILogic::OnOpen(const Any& param) {
  // A bare number also puts newType back to 0. With neither kind of parameter the last preview
  // stays.
  if (const int* draws = param.TryGet<int>()) mPreview = {.draws = *draws};
  if (const auto* preview = param.TryGet<ShopPreview>()) mPreview = *preview;
  mTabs.SetCurTagIndex(0);
  mDetails->HideUI();
}
// The close button works in two stages: it hides the details if they are open, and closes the
// screen otherwise.
void ShopDisplayUILogic::OnClose() { mDetails->IsVisible() ? mDetails->HideUI() : Close(); }

void ShopDisplayUILogic::ReloadDatas() {
  mShown.clear();
  if (const auto row = GetShopDisplayPageData(mPreview.newType))
    for (const auto& [name, kind, group] : {std::tuple(ToText(row->page1_name), row->page1, row->itemgroup1),
                                            {ToText(row->page2_name), row->page2, row->itemgroup2},
                                            {ToText(row->page3_name), row->page3, row->itemgroup3}}) {
      // Pages are read in order up to the first without a name, so a named third page after an
      // unnamed second one isn't listed.
      if (name.empty()) break;
      mShown.push_back({name, kind, group});
    }
  // The odds are added even when there is no preview row, so there is at least one tab. Their page
  // uses no items, hence group 0.
  mShown.push_back({Localise("ID_ShopPreview_gailv"), OddsPage, 0});
  mTabs.Fill(mShown.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = mShown[i].name; });
  OnTab(mTabs.CurTagIndex());
}

static List<Row<StdPreviewItem>> ItemsOf(int group) {
  return SortedBy(&StdPreviewItem::sortID, GetShopDisplayItemData(group));
}
void ShopDisplayUILogic::OnTab(int index) {
  const Tab& tab = mShown[index];
  const auto items = ItemsOf(tab.group);
  // Kinds count from 1 and pages from 0: kind 2, weapons, turns on mPages[1] and turns the others
  // off.
  for (int page = 0; page < 4; ++page) mPages[page].SetActive(page + 1 == tab.kind);
  switch (tab.kind) {
    case ShipPage: return mShips.Fill(items.size(), [&](DisplayShipItem& cell, int i) { cell.Show(items[i]->itemID); });
    case WeaponPage: {
      constexpr int kTypes = 6, kChosenDraws = 2;   // all, and five
      mTypes.SetActive(mPreview.draws != kChosenDraws);
      mTypes.SetCurTagIndex(Ship_Type_ALL);
      mTypes.Fill(kTypes, [](LabelledTag& type, int i) {
        type.mLabel->text = i == Ship_Type_ALL ? Localise("ID_ALL") : GameUtil::GetShipTypeName(i);
      });
      // Each visit to the weapon tab starts again with all types, matching the tag set above.
      return OnShipType(Ship_Type_ALL);
    }
    case MemberPage: return ShowMembers(items);
    case OddsPage: mOdds->text = Localise(Format("ID_ShopDisplayHelp{0}", mPreview.draws));
  }
}

// Ships

void ShopDisplayUILogic::DisplayShipItem::Show(int itemId) {
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  // A missing item gives ship 0, which skips the lookup and hides the cell.
  mShip = item ? item->item_to_xxx_param1 : 0;
  const auto ship = mShip ? Datas<Warships>().GetAllWarshipDataById(mShip) : nullptr;
  SetRootActive(bool(ship));
  if (ship) mFace->Show(*ship);
}
void ShopDisplayUILogic::DisplayShipItem::OnClickItem() {
  if (const auto row = GetMetaData<StdWarship>(mShip))
    ShipResearchMax::ShipMax(std::uint32_t(mShip), std::uint32_t(row->rank_max));
}

// Weapons

static bool IsFor(int shipType, const StdPreviewItem& entry) {
  const auto item = GetMetaData<StdItem_Stuff>(entry.itemID);
  if (!item || shipType == Ship_Type_ALL) return bool(item);
  const auto weapon =
      item->item_type == EItemType_Weapon ? GetMetaData<StdWeapon>(item->item_to_xxx_param1) : Row<StdWeapon>();
  return weapon && weapon->WarshipType1 == shipType;
}
// The group comes from the current tab, so this belongs to the weapon page. IsFor drops entries
// without an item row, which is why the rows can be dereferenced when the grid is filled.
void ShopDisplayUILogic::OnShipType(int type) {
  List<Row<StdPreviewItem>> items;
  for (const auto& entry : ItemsOf(mShown[mTabs.CurTagIndex()].group))
    if (IsFor(type, *entry)) items.push_back(entry);
  mWeapons.Fill(items.size(),
                [&](DisplayWeaponItem& cell, int i) { cell.Show(*GetMetaData<StdItem_Stuff>(items[i]->itemID)); });
}
// The item's id travels as the parameter that ShopDisplayBuy::OnOpen reads.
void ShopDisplayUILogic::DisplayWeaponItem::OnClickItem() { Owner<ShopDisplayUILogic>().mDetails->ShowUI(Item()->id); }

void ShopDisplayBuy::OnOpen(const Any& param) {
  const auto item = GetMetaData<StdItem_Stuff>(param.Get<int>());
  mFace->Show(*item);
  const bool isWeapon = item->item_type == EItemType_Weapon;
  // The level note is added for weapons only, as their facts below are those of the highest level
  // and rank.
  mName->text = ToText(item->item_name) + (isWeapon ? "  " + Localise("ID_ShopDisplay_Level") : "");
  mDesc->text = GameUtil::GetItemDesc(item);
  mFacts->Show(*item, WeaponFacts::AtItsBest);
}

// Crew, as good as they can become

void ShopDisplayUILogic::ShowMembers(const List<Row<StdPreviewItem>>& items) {
  // These members belong to nobody: each is made up from its table row at the highest level and
  // stage, with "0" as object id. Entries without an item or a member row are left out, so mCrew
  // can be shorter than items.
  mCrew.clear();
  for (const auto& entry : items) {
    const auto item = GetMetaData<StdItem_Stuff>(entry->itemID);
    const auto row = item ? GetMetaData<StdMemberProp>(item->item_to_xxx_param1) : Row<StdMemberProp>();
    if (!row) continue;
    PROTO_MEMBER::TMemberProp member;
    member.std_id = std::uint32_t(row->memberid);
    member.obj_id = "0";
    member.level = std::uint32_t(row->max_level);
    member.stage = std::uint32_t(row->max_stage);
    member.member_type = std::uint32_t(row->membertype);
    member.ship_type = std::uint32_t(row->ship_type);
    mCrew.push_back(member);
  }
  // Sorting comes before filling, since ShowMember finds each cell's member by its place in mCrew.
  MemberSort(mCrew);
  mMembers.Fill(mCrew.size());
}
void ShopDisplayUILogic::ShowMember(NewMemberRectangleItem& cell, int row) {
  if (row < int(mCrew.size())) cell.ReloadDatas(mCrew[row]);
}
