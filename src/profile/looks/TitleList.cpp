// What a title tells: how far the captain is on the way to it, what it gains him, and until when he has it.
#include "profile/looks/TitleList.h"

#include "core/text/durations.h"
#include "data/gains/AProperty.h"
#include "data/global/player/role_titles.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLETITLE.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdRoleTitleStart.h"
#include "tables/StdRoleTitleType.h"
#include "tables/StdWarship.h"

// Shows the titles of one kind and tells about the selected one. Opening sets the kind to 0 and
// selects the equipped title. A touch on a kind or on a row changes that state and calls
// ReloadDatas, which takes the list from the store, fills both grids and ends in ShowChosen.
// ShowChosen joins the fixed table row of the title with the store's record about the player, and
// either may be absent. The kind is kept in the store and the selection in the screen, so a redraw
// after a server message keeps both.
const TemplateOf<RoleTitleUILogic> kShortTitles{"RoleTitleFrame"};

void TitleList::OnOpen(const Any&) {
  // The kind sits in the store and outlives the screen; without this reset the last pick would
  // still filter the list.
  Datas<RoleTitles>().mRoleTitleSortType = 0;
  mSelected = Datas<RoleTitles>().mQuipedTitleID;
  mSortList.SetActive(false);
}

Row<StdRoleTitle> TitleList::Chosen() const { return FindMetaData<StdRoleTitle>(int(mSelected)); }
TitleList::Title TitleList::ChosenTitle() const { return Datas<RoleTitles>().GetRoleTitleData(mSelected); }

void TitleList::ReloadDatas() {
  const auto& store = Datas<RoleTitles>();
  mListed = store.GetRleiTitleSortList(int(store.mRoleTitleSortType));
  const auto kinds = mRoleTitleSortDatas();
  mSorts.Fill(kinds.size(), [&](NewRoleTitleSortItem& item, int i) {
    const bool isChosen = std::uint32_t(kinds[i]->type) == store.mRoleTitleSortType;
    item.mName->text = ToText(kinds[i]->typename_);
    item.mGround->spriteName = isChosen ? "小长条按钮轻" : "小长条按钮重";
    // The button that unfolds the kinds carries the name of the current one.
    if (isChosen) mSort.SetText(item.mName->text);
  });
  // ShowRow reads mListed by row index, so the list is replaced before the grid learns its length.
  mTitles.Fill(mListed.size());
  mNoTitles.SetActive(mListed.empty());
  ShowChosen();
}

static std::string InColour(int quality, const std::string& name) {
  // Entry 0 serves for a quality outside 1 to 6: quality 3 gives 307ae9, quality 9 gives d51b1e.
  static constexpr const char* kColours[] = {"d51b1e", "ffffff", "2db93c", "307ae9", "dc82eb", "f8b33a", "e17715"};
  return Format("[{0}]{1}[-]", kColours[quality >= 1 && quality <= 6 ? quality : 0], name);
}
void TitleList::ShowRow(NewRoleTitleItem& cell, int row) {
  const std::uint32_t id = cell.mId = mListed[row]->titlestdid;
  const auto title = FindMetaData<StdRoleTitle>(int(id));
  cell.mName->text = title ? InColour(title->quality, ToText(title->listname)) : "";
  cell.mWorn.SetActive(id == Datas<RoleTitles>().mQuipedTitleID);
  cell.mGround->spriteName = id == mSelected ? "滑动底板2" : "滑动底板1";
}
void TitleList::NewRoleTitleItem::OnClickItemBtn() {
  Owner<TitleList>().mSelected = mId;
  // A full redraw, not just ShowChosen, because the row selected before has to lose its background
  // as well.
  Owner<TitleList>().ReloadDatas();
}

// How far the captain is on the way to it: progress and goal of each condition.
static std::string Description(const StdRoleTitle& title) {
  constexpr int kOwnsShips = 105;   // five ships by name
  const auto progress = Datas<RoleTitles>().GetRoleTitleCondition(title.id);
  const auto start = [](int id) { return id > 0 ? FindMetaData<StdRoleTitleStart>(id) : Row<StdRoleTitleStart>(); };
  const auto first = start(title.startType1), second = start(title.startType2);
  // Counts as 0 while the store has no progress for this title, or fewer conditions than the index
  // asks for.
  const auto done = [&](std::size_t i) {
    return progress && progress->CondionProgress.size() > i ? progress->CondionProgress[i]->progress : 0;
  };
  if (!first) return ToText(title.des);
  // A second condition counts only when the store reports progress for it too; otherwise a title
  // about ships still lists their names.
  const bool hasTwo = second && progress && progress->CondionProgress.size() > 1;   // conditions
  if (first->ID == kOwnsShips && !hasTwo) {
    const auto name = [](int ship) {   // golden when he owns her
      const auto row = FindMetaData<StdWarship>(ship);
      const auto own = Datas<Warships>().GetWarship(ship);
      return Format(own && own->Rank() ? "[f0dc70]{0}[-]" : "{0}", row ? ToText(row->name) : "");
    };
    return Format(ToText(title.des), name(first->typeValue2), name(first->typeValue3), name(first->typeValue4),
                  name(first->typeValue5), name(first->typeValue6));
  }
  // Places {0} and {1} are progress and goal of the first condition, {2} and {3} those of the
  // second. A lone condition at 12 of 50 passes 12, 50, 0, 0.
  return Format(ToText(title.des), done(0), first->typeValue1, done(1), second ? second->typeValue1 : 0);
}

void TitleList::ShowChosen() {
  const auto& store = Datas<RoleTitles>();
  const auto row = Chosen();
  const Title title = ChosenTitle();
  mNone->text =
      row ? "" : Localise(store.mRoleTitleInfos.empty() ? "ID_RoleTitle_NoGetTitle" : "ID_RoleTitle_NoUseTitle");
  mDesc->text = row ? Description(*row) : "";
  mNoneSign.SetActive(!row);
  mPlate.SetActive(bool(row));
  mPlate->Show(store.LookOf(mSelected));
  const bool isHeld = store.HaveGetRoleTitle(mSelected);
  mLimit.SetActive(isHeld);
  // Wardrobe::OnUpdate repeats this with the clock; calling it here spares a new choice from
  // showing the former title's time until the next second.
  ShowTime();

  List<std::string> lines;
  if (const auto properties = row ? GetRoleTitlePropData(row->id) : nullptr)
    for (const auto& [place, detail] : properties->MProperDic) {
      // The number of lines made so far picks the caption: propdes1 for the first, propdes2 for
      // the second, none from the third on. The captions thus depend on the order of MProperDic.
      const std::string* words = lines.empty() ? &row->propdes1.key : lines.size() == 1 ? &row->propdes2.key : nullptr;
      lines.push_back(Format("[3CBC3C]{0}[-]{1}", ShipPaintingHelp::GetPaintSuitDesc(*detail),
                             words && !words->empty() ? Localise(*words) : ""));
    }
  mLines.Fill(lines.size(), [&](Line& line, int i) { line.mText->text = lines[i]; });
  // Counts slots up to the first negative profit_type, two at most. A slot of type 999 is counted
  // but hides its own cell.
  int profits = 0;
  while (row && profits < 2 && NumberedColumn(row, "profit_type", profits + 1) >= 0) ++profits;
  mProfits.Fill(std::size_t(profits), [&](RoleTitleProfitItem& cell, int i) { cell.Show(row, i + 1, title); });

  mUse.SetActive(!mListed.empty());
  // The test for 0 keeps "nothing selected" from matching "nothing equipped". Of the three
  // branches only the middle one hands over an action, so the button can be pressed just for a
  // held title that is not worn.
  if (mSelected && mSelected == store.mQuipedTitleID)
    Offer(mUse, Localise("ID_Skill_Use"));
  else if (isHeld)
    Offer(mUse, Localise("ID_RoleTitle_Enabled"), [id = ToText(title->titleid)] { SendToServerEquipRoleTitle(id); });
  else
    Offer(mUse, Localise(mSelected ? "ID_RoleTitle_Disabled" : "ID_RoleTitle_Enabled"));
}
void TitleList::ShowTime() {
  if (const Title title = ChosenTitle())
    mTime->text = title->duetime ? GameUtil::RefreshTimeString(title->duetime, true) : Localise("ID_AllDay");
}

// "2 × experience", "+30 gold", and how often today
void TitleList::RoleTitleProfitItem::Show(const Row<StdRoleTitle>& row, int slot, const Title& title) {
  static constexpr const char* kIcons[] = {"经验", "钱币icon", "x积分", "荣誉代币", "钻石icon"};
  static constexpr const char* kModes[] = {"", "ID_RoleTitleMatchMode2", "ID_RoleTitleMatchMode3",
                                           "ID_RoleTitleMatchMode4"};
  const auto column = [&](const char* name) { return NumberedColumn(row, name, slot); };
  const int type = column("profit_type"), rate = column("profit_Rate"), value = column("profit_Value"),
            daily = column("daprofit_Count"), mode = column("ModeType");
  constexpr int kNothing = 999;
  SetRootActive(type >= 0 && type != kNothing);
  // A rate goes before a fixed value and is cut to whole hundreds: 200 reads as 2 with the word
  // for times, while rate 0 with value 30 reads as +30.
  std::string gain = rate >= 1    ? Format("{0}{1}", rate / 100, Localise("ID_Double"))
                     : value >= 1 ? Format("+{0}", value)
                                  : "";
  // Stays 0 without a record of the title, so the full daily number is shown. With 5 a day and 2
  // used, the text ends in x3.
  int used = 0;
  if (title && daily > 0)
    for (const auto& award : title->awardcount)
      if (int(award->type) == type) used = int(award->awardcount);
  if (daily >= 1 && !gain.empty()) gain += Format("x{0}{1}", daily - used, Localise("ID_Frequency"));
  mGain->text = gain;
  mMode->text = mode >= 1 && mode <= 3 ? Localise(kModes[mode]) : "";
  mIcon->spriteName = type >= 0 && type < int(std::size(kIcons)) ? kIcons[type] : "";
}

void TitleList::OnSort() { mSortList.SetActive(!mSortList.IsActive()); }
void TitleList::NewRoleTitleSortItem::OnClickItem() {
  auto& screen = Owner<TitleList>();
  // The grid was filled from the same list in the same order, so the cell's index finds its kind
  // again.
  Datas<RoleTitles>().mRoleTitleSortType = std::uint32_t(mRoleTitleSortDatas()[Index()]->type);
  screen.mSortList.SetActive(false);
  screen.ReloadDatas();
}
