// The gateway pages what others sell; the player's own goods are all known, and paged here.
#include "market/BourseUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/market/bourse_rules.h"
#include "data/global/market/own_goods.h"
#include "data/tables/market.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "market/BourseGoodsInfoTips.h"
#include "market/BourseGoodsWindow.h"
#include "market/BourseMainUILogic.h"
#include "market/trades.h"
#include "messages/PROTO_BOURSE.h"
#include "tables/StdAmendPartsPlan.h"
#include "tables/StdBourseItem.h"
#include "tables/StdBourseShow.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPropShow.h"

// The page for buying, for goods on notice and for selling. The tree of kinds at the side and the
// drop-downs all write to mSearch, and Search then redraws and, except for selling, asks the
// gateway for the first page. Goods of others come back through OnGoodsList; the player's own come
// from GoodsToSell at each redraw. Both end up in mGoods, where an entry with Goods set is a
// listing and one without is something of his own. mSelected is a place in mGoods, so it is found
// anew whenever that list is refilled.
const TemplateOf<BourseUILogic> kTemplate{"Bourse/BourseFrame"};

static std::string NameOfKind(const StdBourseShow& kind) {
  constexpr std::pair<int, const char*> kNames[] = {{GoodsKind::All, "ID_ALL"},
                                                    {GoodsKind::Weapon, "ID_Weapon"},
                                                    {GoodsKind::ExtraPart, "ID_SubPartTitle"},
                                                    {GoodsKind::Pet, "ID_Pet"},
                                                    {GoodsKind::Device, "ID_SpecialDevices_Title"},
                                                    {GoodsKind::Keepsake, "ID_Exclusive"},
                                                    {GoodsKind::Rune, "ID_SkillRunes_Title"},
                                                    {GoodsKind::OfficerGear, "ID_Classify_Describe21"},
                                                    {GoodsKind::Book, "ID_BourseTacticalBook"}};
  // Stacks share one Type and are told apart by Type2, so they can't be in the table above.
  if (kind.Type == int(GoodsKind::Stack))
    return Localise(kind.Type2 == StackGroup::Plans ? "ID_AmendPartsPlan" : "ID_Stuff");
  const auto name = std::ranges::find(kNames, kind.Type, &std::pair<int, const char*>::first);
  // A kind missing from the table gets an empty name.
  return name == std::end(kNames) ? "" : Localise(name->second);
}
// What a part number means depends on the kind: a weapon type, a ship type, a book type and so on.
// Kinds without a case fall through to the stacks below the switch.
static std::string NameOfPart(const StdBourseShow& kind, int part) {
  constexpr const char* kPlans[] = {"ID_Ship_Body", "ID_Ship_Engine", "ID_Ship_SteeringEngine", "ID_Ship_Radar"};
  switch (kind.Type) {
    case GoodsKind::Weapon: return PlayerShipHelper::GetWeaponTypeName(part);
    case GoodsKind::ExtraPart: return PlayerShipHelper::GetExtraPartTypeName(part);
    case GoodsKind::Pet: return Localise("ID_Pet");
    case GoodsKind::Device:
    case GoodsKind::Keepsake:
    case GoodsKind::Rune: return GameUtil::GetShipTypeNameLong(part);
    case GoodsKind::OfficerGear: return Localise(Format("ID_CEType_{0}", part));
    case GoodsKind::Book: return Localise(Format("ID_BourseLaboratoryType{0}", part));
    default: break;
  }
  if (kind.Type2 != StackGroup::Plans) return Localise(Format("ID_Bourse_StuffTab{0}", part));
  // Parts count from 1: part 1 is "ID_Ship_Body", while 0 or 5 give an empty name instead of
  // reading past the table.
  return part >= 1 && part <= int(std::size(kPlans)) ? Localise(kPlans[part - 1]) : "";
}

// Needs both numbers, since several rows can have the type Stack and differ just in Type2.
static bool IsOf(const GoodsSearch& search, const StdBourseShow& kind) {
  return int(search.kind) == kind.Type && int(search.group) == kind.Type2;
}
static int FirstPartOf(const GoodsSearch& search) {   // 0: its kind has none
  const auto kind = FirstRow<StdBourseShow>([&](const StdBourseShow& row) { return IsOf(search, row); });
  const List<int> parts = kind ? MarketPartsOf(kind) : List<int>();
  return parts.empty() ? 0 : parts[0];
}

// Coming and going

void BourseUILogic::LoadResource() {
  if (IsInitUI()) return;
  TabPage::LoadResource();
  mPager->onTurn = [this] { RequestData(); };
  mPager->Hear(*mArea);
  // i is a place in mNames, which InitBtnSearch fills in the same order as the texts of this
  // drop-down.
  mNameSearch->onChosen = [this](int i) {
    mSearch.item = mNames[i];
    Search();
  };
  // The names on offer depend on the ship type, so an item chosen before might not be among them
  // and is dropped.
  mShipTypeSearch->onChosen = [this](int i) {
    mSearch.shipType = i;
    mSearch.item = 0;
    Search();
  };
  mPriceSearch->onChosen = [this](int i) {
    // The order values start at PriceNegative, not necessarily at 0; InitBtnSearch takes the same
    // amount off again.
    mSearch.order = i + PriceNegative;
    Search();
  };
  mStarSearch->onChosen = [this](int i) {
    mSearch.star = i;
    Search();
  };
  mPropertySearch->onChosen = [this](int i) {
    mSearch.properties = i;
    Search();
  };
  // The kinds come from the tables and not from the server, so the tree is built once, before
  // ShowUI looks for the branch to open.
  InitClassifyType();
}
void BourseUILogic::OnOpen(const Any&) {
  // Keeps the kind, group and part he last looked at and puts the other filters back to their
  // defaults. The new value is built in full from the old mSearch before it replaces it.
  mSearch = {.tab = Owner<BourseMainUILogic>().CurBourseSubUIType(),
             .kind = mSearch.kind,
             .group = mSearch.group,
             .part = mSearch.part};
  // Without a part, as on the first visit, the first part of the kind is taken; it stays 0 if the
  // kind has none.
  if (!mSearch.part) mSearch.part = FirstPartOf(mSearch);
  mSelected = -1;
  mIsKnown = false;
  Datas<Bourse>().BourseGoodsInfoClear(BourseSubUIType::Buy);
  mPager->Restart();
}
void BourseUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  // Unfolds the branch of the kind that was kept, and folds the others.
  for (int i = 0; i < mSorts.Size(); ++i)
    if (IsOf(mSearch, *mSorts[i].mKind)) OpenSort(mSorts[i]);
  // The answer starts the first request for goods, in ReceiveourseBourseInfo, so none is sent
  // here.
  SendToServerBourseInfo();
  // Asks for a page of one, since just the total is wanted. The answer comes to OnGoodsList marked
  // as Selling and refreshes the count, not the goods.
  if (IsOwnGoods()) RequestBourseGoodsList(SellingQuery(1, 1), BourseSubUIType::Selling);   // how many he has listed
}
void BourseUILogic::ReloadDatas() {
  ShowSorts();
  InitBtnSearch();
  ShowGoods();
  RefreshTime();
  const auto kind = GetStdBourseShowByType(mSearch.kind);
  mDes->text = mSearch.tab == BourseSubUIType::Notice ? Localise("ID_Bourse_Notice_Description")
               : IsOwnGoods() && kind                 ? ToText(kind->Explain)
                                                      : "";
}
void BourseUILogic::OnUpdate() {
  TabPage::OnUpdate();
  // The rest runs about once a second.
  if (gClock.seconds < mNextTick) return;
  mNextTick = gClock.seconds + 1;
  const auto isOver = [](const Ref<BourseGoodsInfo>& goods) { return StateOf(*goods) == ListingState::Overdue; };
  // Listings that ran out are dropped without asking the gateway. The selection goes too, and
  // mGoods is refilled at once, or it would still show them.
  if (std::erase_if(Datas<Bourse>().BourseGoodsInfoList, isOver)) {
    mSelected = -1;
    ShowGoods();
  }
  for (int i = 0; i < mItems.Size(); ++i) mItems[i].RefreshState();
  RefreshTime();
  RefreshButtons();
}
// The one label has three uses: how many he has listed when selling, nothing on the notice tab,
// and the time to the next refresh when buying.
void BourseUILogic::RefreshTime() {
  const auto info = Datas<Bourse>().BourseInfo;
  if (!info) return;
  // Widened before the sum, so it is done in 64 bits. Refreshed at 10000 with a gap of 300, it
  // shows 120 seconds at 10180; from 10301 on it is negative and the other text appears.
  const std::int64_t left = std::int64_t(info->RefreshTime) + GetMarketParam(RefreshGap) - CurServerTime();
  mRefreshTime->text =
      IsOwnGoods()
          ? Localise("ID_Bourse_TodayCanSellNum", Datas<Bourse>().BourseGoodsOnShelfedTotal, info->MaxOnShelfNum)
      : mSearch.tab == BourseSubUIType::Notice ? ""
      : left < 0                               ? Localise("ID_Bourse_GoodsList_RefreshTimeDes01")
                 : Localise("ID_Bourse_GoodsList_RefreshTimeDes", GameUtil::FormatTimerStringMinuteSecond(left));
}

// Kinds

void BourseUILogic::InitClassifyType() {
  // Rows that aren't marked to be shown are left out before sorting, so a place in mSorts is not a
  // row's ID.
  const auto kinds = SortedBy(&StdBourseShow::Order, RowsWhere(&StdBourseShow::IsShow, 1));
  mSorts.Fill(kinds.size(), [&](PrefabSort& sort, int i) {
    sort.mKind = kinds[i];
    sort.mName->text = NameOfKind(*kinds[i]);
    const List<int> parts = MarketPartsOf(kinds[i]);
    // The arrow shows just where there is something to unfold.
    sort.mArrow.SetActive(!parts.empty());
    sort.mChildren.Fill(parts.size(), [&](PrefabChildSort& cell, int n) {
      cell.mPart = parts[n];
      cell.mName->text = NameOfPart(*kinds[i], parts[n]);
      cell.mIcon->spriteName = GetBourseItemChildSortSmallIconName(std::uint32_t(kinds[i]->Type), parts[n]);
      // Some parts have no small icon, and the empty sprite is hidden.
      cell.mIcon.SetActive(!cell.mIcon->spriteName.empty());
    });
  });
}
// Compares addresses, so the argument has to be an element of mSorts and not a copy. At most one
// branch is open afterwards, and none if the given one has no parts.
void BourseUILogic::OpenSort(const PrefabSort& opened) {
  for (int i = 0; i < mSorts.Size(); ++i)
    mSorts[i].TreeOnOrOff(&mSorts[i] == &opened && mSorts[i].mChildren.Size() > 0);
}
void BourseUILogic::ShowSorts() {
  for (int i = 0; i < mSorts.Size(); ++i) {
    PrefabSort& sort = mSorts[i];
    const bool isChosen = IsOf(mSearch, *sort.mKind);
    sort.mSelected.SetActive(isChosen);
    // The same part number turns up under different kinds, so the kind has to match as well.
    for (int n = 0; n < sort.mChildren.Size(); ++n)
      sort.mChildren[n].mSelected.SetActive(isChosen && sort.mChildren[n].mPart == mSearch.part);
  }
}
// A click on an open branch folds it and leaves the search alone. A closed one with parts just
// unfolds, and he picks a part next; one without parts is itself the choice and is searched with
// part 0.
void BourseUILogic::PrefabSort::OnClickNode() {
  if (IsOpen()) return TreeOnOrOff(false);
  if (mChildren.Size() == 0) Owner<BourseUILogic>().ReFreshUIItemInfo(mKind, 0);
  Owner<BourseUILogic>().OpenSort(*this);
}
void BourseUILogic::PrefabChildSort::OnClick() {
  Owner<BourseUILogic>().ReFreshUIItemInfo(Owner<PrefabSort>().mKind, mPart);
}
// A new kind or group resets all filters but the tab, since stars or ship types of the old one may
// not apply. Within a kind the filters stay.
void BourseUILogic::ReFreshUIItemInfo(const Row<StdBourseShow>& kind, int part) {
  if (!IsOf(mSearch, *kind))
    mSearch = {.tab = mSearch.tab, .kind = std::uint32_t(kind->Type), .group = std::uint32_t(kind->Type2)};
  // The exchange stores the new part and hands back the old. Going from part 2 to 3 drops the
  // chosen item, as it belongs to part 2; a click on 2 again keeps it.
  if (std::exchange(mSearch.part, part) != part) mSearch.item = 0;
  Search();
}

// Searches

static List<std::uint32_t> ItemsOf(const GoodsSearch& search) {   // whose names can be searched for
  // Unread books are filed under Stack in the offers though the tree has them under Book, so the
  // kind is swapped for the comparison below.
  const bool isUnread = search.kind == GoodsKind::Book && search.part == BookPart::Unread;   // these stack
  const std::uint32_t kind = isUnread ? GoodsKind::Stack : search.kind;
  // The 0 stands for "all" and gets the first place in the drop-down.
  List<std::uint32_t> items{0};
  for (const auto& offer : RowsWhere<StdBourseItem>([](auto& row) { return row.IsShow != 0; })) {
    // The group counts for stacks alone; other kinds are matched by type.
    const bool isOfKind = kind == GoodsKind::All ||
                          (offer->Type == int(kind) && (kind != GoodsKind::Stack || offer->Type2 == int(search.group)));
    // A part of 0 or less and a ship type of 0 mean any. The item number is the offer's ID without
    // its last digit: 10017 gives 1001.
    if (isOfKind && ItemOnOffer(*offer) && (search.part <= 0 || MarketPartOf(*offer) == search.part) &&
        (!search.shipType || MarketShipTypeOf(*offer) == search.shipType))
      items.push_back(std::uint32_t(offer->ID / 10));
  }
  // The numbers are unsigned, so the 0 for "all" stays in front.
  std::ranges::sort(items);
  return items;
}
// For a plan the way goes from the item to its plan and on to the property that the plan shows. If
// a link is missing, or the item is no plan, the item's own name is used.
static std::string NameInSearch(std::uint32_t id, std::uint32_t group) {   // plans go by what they change
  if (!id) return Localise("ID_ALL");
  const auto item = GetMetaData<StdItem_Stuff>(int(id));
  const auto plan = FindMetaData<StdAmendPartsPlan>(group == StackGroup::Plans ? item->item_to_xxx_param1 : 0);
  const auto property = FindMetaData<StdPropShow>(plan ? ParseOrZero(ToText(plan->propView)) : 0);
  return ToText(property ? property->Name : item->item_name);
}
// A text's place is its number: with most = 5 there are six texts, 0 for all and 1 to 5, so a
// choice can go into mSearch as it is.
static List<std::string> Numbered(const char* key, int most) {
  List<std::string> texts{Localise("ID_ALL")};
  for (int i = 1; i <= most; ++i) texts.push_back(Localise(key, i));
  return texts;
}
// Rebuilds all five drop-downs from mSearch, since the kind decides which make sense and the part
// and ship type decide which names are listed.
void BourseUILogic::InitBtnSearch() {
  constexpr int kShipTypes = 6, kStars = 5;
  const auto show = [](Slot<DropDown>& search, bool isThere, const List<std::string>& choices, int chosen) {
    search->SetRootActive(isThere);
    // A place outside the list, as when the chosen item isn't among the names, is pulled in before
    // it is used as an index. With 4 choices, 4 becomes 3.
    search->Show(choices[std::clamp(chosen, 0, int(choices.size()) - 1)], choices, chosen);
  };
  // Has to be renewed together with the names, because a choice is looked up in mNames by its
  // place.
  mNames = ItemsOf(mSearch);
  List<std::string> names, types{Localise("ID_ALL")};
  for (const std::uint32_t id : mNames) names.push_back(NameInSearch(id, mSearch.group));
  for (int type = 1; type <= kShipTypes; ++type) types.push_back(GameUtil::GetShipTypeNameLong(type));
  const bool isWeapon = mSearch.kind == GoodsKind::Weapon;
  const bool hasStars = mSearch.kind == GoodsKind::Pet || mSearch.kind == GoodsKind::Device ||
                        mSearch.kind == GoodsKind::Keepsake || mSearch.kind == GoodsKind::OfficerGear;
  show(mNameSearch, mSearch.kind != GoodsKind::All, names,
       int(std::ranges::find(mNames, mSearch.item) - mNames.begin()));
  show(mShipTypeSearch, isWeapon, types, mSearch.shipType);
  // His own goods aren't sorted by price, so this one hides when selling.
  show(mPriceSearch, !IsOwnGoods(),
       {Localise("ID_BourseUI_Search_PriceNegative"), Localise("ID_BourseUI_Search_PricePositive")},
       mSearch.order - PriceNegative);
  show(mStarSearch, hasStars, Numbered("ID_LevelStar", kStars), mSearch.star);
  show(mPropertySearch, isWeapon, Numbered("ID_BourseWeaponPropertyCount", kStars), mSearch.properties);
  mNameHint.SetActive(!mSearch.item);
  mPropertyHint.SetActive(!mSearch.properties);
  // Hidden drop-downs leave gaps until the grid is laid out again.
  mFilters->Get<Grid>()->Reposition();
}
// Called after each change to mSearch. It goes back to page 1, as the old page may not exist in
// the new result, and redraws at once; when selling, that redraw already shows the result and
// nothing is asked.
void BourseUILogic::Search() {
  mPager->Restart();
  mSelected = -1;
  ReloadDatas();
  if (!IsOwnGoods()) RequestData();
}

// Goods

void BourseUILogic::RequestData() {
  // The coming page holds other goods, so the old place means nothing there.
  mSelected = -1;
  if (IsOwnGoods()) return ShowGoods();
  // Without BourseInfo nothing is sent; ReceiveourseBourseInfo calls this again when it has come.
  if (Datas<Bourse>().BourseInfo) RequestBourseGoodsList(GoodsQuery(mSearch, mPager->Page()), mSearch.tab);
}
void BourseUILogic::ReceiveourseBourseInfo() {
  RefreshTime();
  if (!IsOwnGoods()) RequestData();
}
void BourseUILogic::OnGoodsList(BourseSubUIType tab) {
  // This is the answer to the query for his number of listings; no matter which tab is open, it
  // doesn't touch the goods shown.
  if (tab == BourseSubUIType::Selling) return RefreshTime();
  if (tab != mSearch.tab) return;
  mIsKnown = true;
  ShowGoods();
}
// Two listings are the same if their numbers are. His own goods have no such number and are
// compared by the four fields that identify them.
static bool AreSame(const BourseOpenWinData& one, const BourseOpenWinData& other) {
  if (one.Goods && other.Goods) return one.Goods->GooodsId == other.Goods->GooodsId;
  const auto key = [](auto& goods) { return std::tie(goods.Sid, goods.Uid, goods.ItemId, goods.ItemType); };
  return key(one) == key(other);
}
// Refills mGoods and finds the selection again by what it was, not by where it was. The chosen
// entry therefore has to be copied before the list is cleared.
void BourseUILogic::ShowGoods() {
  const bool isChosen = mSelected >= 0 && mSelected < int(mGoods.size());
  const BourseOpenWinData chosen = isChosen ? mGoods[mSelected] : BourseOpenWinData();
  mGoods.clear();
  int count = Datas<Bourse>().BourseGoodsTotal;
  if (IsOwnGoods()) {
    const auto all = GoodsToSell(mSearch);
    count = int(all.size());
    // GoodsToSell gives everything, so the page is cut here. If a page held 8, page 2 would run
    // from 8 to 15, or stop earlier at the last one he has.
    for (int i = (mPager->Page() - 1) * kGoodsPage; i < std::min(count, mPager->Page() * kGoodsPage); ++i)
      mGoods.push_back(all[i]);
  } else {
    // The gateway's list is already a single page and is taken whole; its total came separately in
    // count.
    for (const auto& goods : Datas<Bourse>().BourseGoodsInfoList) mGoods.push_back(ListedGoods(goods));
  }
  mSelected = -1;   // what he has may have moved up
  // If the chosen goods are gone, nothing matches and mSelected stays -1.
  for (int i = 0; isChosen && i < int(mGoods.size()); ++i)
    if (AreSame(mGoods[i], chosen)) mSelected = i;
  mItems.Fill(mGoods.size(), [&](PrefabItem& cell, int i) { cell.UpdateInfo(mGoods[i], mSearch.tab, i == mSelected); });
  const float middle = mItems->Parent()->position.x;   // beside the kinds of goods
  // His own goods need no answer, so an empty list is certain at once; for the goods of others it
  // is certain after the first answer.
  Owner<BourseMainUILogic>().ShowNoInfoTips(count == 0 && (mIsKnown || IsOwnGoods()), middle);
  if (mIsKnown || IsOwnGoods()) mPager->Show(count, kGoodsPage);
  RefreshButtons();
}
// ShowGoods looks the choice up again, and an index of -1 clears it.
void BourseUILogic::RefreshSelectedItem(int index) {
  mSelected = index;
  ShowGoods();
}
void BourseUILogic::RefreshButtons() {
  const bool isChosen = mSelected >= 0 && mSelected < int(mGoods.size());
  // Null for his own goods as well as for no selection. Buying and watching need a listing;
  // selling needs a selection without one.
  const auto goods = isChosen ? mGoods[mSelected].Goods : nullptr;
  mBtnSure.SetActive(goods && MayBuy(*goods));
  mBtnAuction.SetActive(isChosen && MayBidFor(mGoods[mSelected]));
  mBtnSell.SetActive(isChosen && !goods);
  mBtnInterest.SetActive(bool(goods));
  if (goods)
    mBtnInterest.SetText(Localise(Datas<Bourse>().CheckBourseGoodsIsInterested(goods->GooodsId)
                                      ? "ID_Bourse_DisInterest"
                                      : "ID_Bourse_Interest"));
  mButtons->Get<Grid>()->Reposition();
}

void BourseUILogic::OnbtnSureClick() {
  if (!IsMarketOpen(MarketWindow::Buying)) return;
  // Goods without a row on offer are refused before the window opens. The index isn't tested:
  // RefreshButtons shows this button just for a valid selection.
  if (!OfferOf(mGoods[mSelected])) return ShowToast(Localise("ID_eError_Bourse_StdBourseItem"));
  Open<BourseGoodsInfoTips>(mGoods[mSelected]);
}
void BourseUILogic::OnbtnAuctionClick() { Open<BourseGoodsInfoTips>(mGoods[mSelected]); }
void BourseUILogic::OnbtnSellClick() {
  if (IsMarketOpen(MarketWindow::Selling)) Open<BourseGoodsWindow>(mGoods[mSelected]);
}
// Asks the same question as the button's text does. The text itself changes later, when
// RefreshButtons runs in the next second and the followed list has changed.
void BourseUILogic::OnbtnInterestClick() {
  const auto& goods = *mGoods[mSelected].Goods;
  if (Datas<Bourse>().CheckBourseGoodsIsInterested(goods.GooodsId))
    SendToServerBourseDisFollowGoods({goods.JsonData});
  else
    SendToServerBourseFollowGoods({goods.JsonData});
}
// A bid leaves the page as it is: the selection goes and that one listing is asked about again.
// Other trades change which goods there are, so the page is loaded anew.
void BourseUILogic::OnTraded(PROTO_BOURSE::EBourseType what) {
  if (what == PROTO_BOURSE::EAuction) {
    RefreshSelectedItem(-1);
    return AskAboutTraded(mSearch.tab);
  }
  RequestData();
  // Selling changes how many he has listed, and this short query brings the new total for the
  // label.
  if (IsOwnGoods()) RequestBourseGoodsList(SellingQuery(1, 1), BourseSubUIType::Selling);
}
