// Lists the ships of a tab line by line, so that only those in view have cells.
#include "ships/tree/ResearchTreeUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/warships.h"
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "guide/tasks/GuidTask.h"
#include "guide/tasks/UIGuideUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/tree/ShipIntroduceUILogic.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdShipCollect.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"

// Turns the chosen tab and filter into blocks, the blocks into lines, and the lines into table
// rows. Draw rebuilds all of this from mTab, mFilter and mIsOpen, so a handler changes those
// first, then calls Draw and then fills mRows, whose callbacks index mLines and mBlocks. Tab
// changes, filters and the six-star switch meet in SelectTab, which also scrolls to the top. Fresh
// data and folding refill the table without that. OnUpdate runs the newcomer's guide beside it,
// over the same blocks.
const TemplateOf<ResearchTreeUILogic> kTemplate{"ResearchTreeFrame"};

// Lies outside the range of ship types, so OnOpen can tell it from a request for a type's tab.
constexpr int kGroupsParameter = 10;
const QuickUI::Jump kJumps[]{{QuickUI_YanFaShu, [](const Any& argument) { Open<ResearchTreeUILogic>(argument); }},
                             {QuickUI_Research_Promote, FunctionPreviewHelper::YanFa,
                              [](const Any&) { Open<ResearchTreeUILogic>().JumpPromote(); }}};

// KindOf returns these as indexes into the list of template names given to mRows, so both must
// keep the same order.
enum RowKind { SectionRow, GroupRow, ShipRow };   // the table's templates

ResearchTreeUILogic::ResearchTreeUILogic() = default;
ResearchTreeUILogic::~ResearchTreeUILogic() = default;

void ResearchTreeUILogic::LoadResource() {
  Screen::LoadResource();
  // A tab has to know its own index, because OnChange hands it to SelectTab.
  for (int i = 0; i < TabCount; ++i) mTabs[i]->tab = i;
  if (GameUtil::IsDomesticArea()) return;
  mTabs[Ship_Type_HangMu - 1]->SetRootActive(GameUtil::IsFunctionActive(FunctionSwitch::CarrierResearch));
  mTabs[Ship_Type_QianTing - 1]->SetRootActive(GameUtil::IsFunctionActive(FunctionSwitch::SubmarineResearch));
}

static bool IsClosed(int tab) {   // abroad; tells the player
  const bool isLater = tab == Ship_Type_HangMu - 1 || tab == Ship_Type_Special - 1;
  // Carriers and special ships hang on the same switch here, and at home neither is ever closed.
  const bool isClosed =
      isLater && !GameUtil::IsDomesticArea() && !GameUtil::IsFunctionActive(FunctionSwitch::CarrierResearch);
  if (isClosed) ShowToast(Localise("ID_WorkNotPublic"));
  return isClosed;
}

void ResearchTreeUILogic::OnOpen(const Any& param) {
  // Without a number this is 0, which is no type: the screen then keeps its last tab, unless
  // bResetUIBase sends it to the first. Type 3 opens tab 2, and a closed type falls back to tab 0
  // after its toast.
  const int asked = QuickUI::NumberIn(param, 0);
  if (asked == kGroupsParameter)
    TurnToGroups();
  else if (asked >= Ship_Type_XunYangJian && asked <= Ship_Type_Special)
    mTab = IsClosed(asked - 1) ? 0 : asked - 1;
  else if (bResetUIBase)
    mTab = 0;
}

void ResearchTreeUILogic::HideUI() {
  HidePopUI();
  EndGuide();
  Screen::HideUI();
}

void ResearchTreeUILogic::OnClose() {
  // While a page lies on top, closing goes to that page, and the tree with its filters stays.
  if (GetSubTopUI()) return GetSubTopUI()->OnClose();
  // Ownership and stars start afresh next time; the tab and six-star mode are kept.
  mFilter.ownership = ShaiXuan::All;
  mFilter.stars = 0;
  Close();
}

void ResearchTreeUILogic::JumpPromote() {
  if (IsInitUI() && !mFilter.isPromote) {
    // The handler reads the button's value, so the button is set first. It is set quietly and the
    // handler called by hand, so that it runs just once.
    mPromoteButton->SetQuietly(true);
    OnClickPromoteButton();
  }
}

void ResearchTreeUILogic::ReloadDatas() {
  const auto least = FindMetaData<StdGlobalVariables>(Variable::ShipGroupsLevel);
  const auto& role = Datas<Player>().PlayerInfo;
  // The groups' tab appears at a certain player level. While the row or the player's data is
  // lacking, it stays as it was.
  if (least && role) mTabs[Groups]->SetRootActive(int(role->Level) >= least->type_int);
  Draw();
  mRows.Fill(mLines.size());
}

void ResearchTreeUILogic::TypeTab::OnChange() {
  // The toggle that goes off reports a change too; only the one that comes on may choose the tab.
  if (mToggle->Value()) Owner<ResearchTreeUILogic>().SelectTab(tab);
}

// Kept apart from OnChange so that a touch on the tab that is already on also counts as a choice
// for the guide.
void ResearchTreeUILogic::TypeTab::OnTouch() { Owner<ResearchTreeUILogic>().mHasChosenType = true; }

// A guide lets the player choose a type, then a ship. It goes on at her page, and brings him back when he has left
// that.
constexpr int kGuidedTypes = Ship_Type_ZhanLieJian;   // those that a newcomer can have
void ResearchTreeUILogic::OnUpdate() {
  constexpr int kOnHerPage = 2;   // steps
  const int step = GuidTask::Current();
  // The guide covers the step of choosing and the two after it. It also ends while another page
  // hides the list.
  if (step < kGuideShipChoice || step > kGuideShipChoice + kOnHerPage || !mShipList.IsActive()) return EndGuide();
  // The exchange comes first so that mIsGuided is set whatever the step. The argument is true only
  // in the guide's first frame and only at the choosing step, so a player who comes back from her
  // page at a later step keeps his choice.
  GuideChoice(!std::exchange(mIsGuided, true) && step == kGuideShipChoice);
}
void ResearchTreeUILogic::GuideChoice(bool isNew) {
  if (isNew) mHasChosenType = false;
  // Tabs are types less 1, so "below kGuidedTypes" takes in the last guided type as well. Before a
  // choice all guided tabs glow; afterwards all but the chosen one.
  const bool isOpen = mHasChosenType && mTab < kGuidedTypes;
  for (int i = 0; i < kGuidedTypes; ++i) mTabs[i]->mGlow.SetActive(!isOpen || i != mTab);
  const auto ship = isOpen ? ShipOnOffer() : nullptr;
  mFinger.PointAt(ship);
  auto& girl = GetUI<UIGuideUILogic>();
  if (isOpen)
    girl.Point(Localise("ID_Sundrel_Guid_50005ruotishi"), ship);
  else
    girl.Point(Localise("ID_XinshouYindaoSelectLoveWarShhip"), mTabs[0]->GetGameObject());
}
void ResearchTreeUILogic::EndGuide() {
  // OnUpdate calls this in every frame without a guide. Without the test it would keep hiding a
  // UIGuideUILogic that this screen didn't open.
  if (!std::exchange(mIsGuided, false)) return;
  for (int i = 0; i < kGuidedTypes; ++i) mTabs[i]->mGlow.SetActive(false);
  mFinger.Hide();
  GetUI<UIGuideUILogic>().HideUI();
}
Weak<SceneObject> ResearchTreeUILogic::ShipOnOffer() const {   // none: she was scrolled away
  for (const Block& block : mBlocks)
    for (const auto& ship : block.section.ships)
      if (ResearchShipItem::CanBeResearched(*ship)) {
        // The first ship that can be researched settles it. If her cell isn't there or can't be
        // clicked, no later ship is tried.
        const auto cell = GetUIGameObject(*mShipList, ToText(ship->StdWarshipID()));
        return cell && ClickPoint(*cell) ? cell : nullptr;
      }
  return nullptr;
}

void ResearchTreeUILogic::TurnToGroups() {   // which have no six-star mode
  // Opening the groups twice must not store Groups as the old tab, or the six-star switch would
  // have no type to go back to.
  if (mTab != Groups) mOldTab = mTab;
  mTab = Groups;
  // Also keeps ShowMarks within kSixStars, which has entries for the six types and none for
  // Groups.
  mFilter.isPromote = false;
}
void ResearchTreeUILogic::SelectTab(int tab) {
  // A closed tab leaves mTab alone, but the rest still runs: Draw sets the toggles back to the tab
  // that is really shown.
  if (!IsClosed(tab)) {
    // Has to come before mTab changes, since it stores the old one.
    if (tab == Groups) TurnToGroups();
    mTab = tab;
  }
  if (GetSubTopUI()) {
    PopUIBase();
    SetTreeActive(true);
  }
  Draw();
  mRows.Fill(mLines.size());
  mRows.MoveToFirst();
}

void ResearchTreeUILogic::OnClickPromoteButton() {
  mFilter.isPromote = mPromoteButton->Value();
  // From the groups the switch returns to the type seen before: with tab 2, then the groups,
  // SelectTab gets 2.
  SelectTab(mTab == Groups ? mOldTab : mTab);
}

void ResearchTreeUILogic::Draw() {
  mBlocks.clear();
  mTab == Groups ? ListGroups() : ListSections();
  ListLines();
  ShowCounters();
  ShowMarks();
  FillFilters();
}

// Six-star mode remembers by itself what is folded: all of it is open at first.
void ResearchTreeUILogic::ListSections() {
  for (const TreeSection& section : SectionsOf(mTab + 1, mFilter)) {
    // Tab 2 has keys from 20, and from 120 in six-star mode; groups start above 1000. The ranges
    // stay apart as long as a source's number is below 10.
    const int key = (mFilter.isPromote ? 100 : 0) + mTab * 10 + int(section.source);
    const bool* isOpen = mIsOpen.TryGet(key);
    // The player's own choice wins. Otherwise only the first section is open, or all of them in
    // six-star mode; mBlocks is still empty when the first is built.
    mBlocks.push_back({section, Row<StdShipCollect>(), key, isOpen ? *isOpen : mBlocks.empty() || mFilter.isPromote});
  }
}
void ResearchTreeUILogic::ListGroups() {
  for (const auto& group : GetAllShipGroupType()) {
    const int key = 1000 + group->id;
    const bool* isOpen = mIsOpen.TryGet(key);
    // The source only fills the field, as a group's head doesn't read it. Groups ignore mFilter
    // and are open until folded.
    mBlocks.push_back({{ShipSource::Common, ShipsOfGroup(GetCollectShips(group))}, group, key, !isOpen || *isOpen});
  }
}

void ResearchTreeUILogic::ListLines() {
  mLines.clear();
  for (int i = 0; i < int(mBlocks.size()); ++i) {
    const Block& block = mBlocks[i];
    // The head gets its line even when the block is folded, or there would be nothing to touch to
    // open it.
    mLines.push_back({i, -1});
    // With four to a line, a section of 8 ships gives lines at 0 and 4. A group of 8 has 9 places
    // and so a third line at 8, which holds only the mark for more.
    const int places = int(block.section.ships.size()) + (block.group ? 1 : 0);   // a group has room for more
    for (int first = 0; block.isOpen && first < places; first += ResearchTreeRow::kShips) mLines.push_back({i, first});
  }
}

void ResearchTreeUILogic::ShowCounters() {
  constexpr float kFull = 768;
  int all = 0, owned = 0, elite = 0;
  for (const Block& block : mBlocks)
    for (const auto& ship : block.section.ships) {
      // Counts blocks, not lines, so folding doesn't change the numbers, while the filter does.
      ++all;
      owned += ship->Rank() != 0;
      elite += ship->Warship->Elitewarship == 1;
    }
  mOwnedNum->text = Localise("ID_Owner_Counter", Format("{0}/{1}", owned, all));
  mEliteNum->text = Localise("ID_Owner_JingYingCounter", Format("{0}/{1}", elite, owned));
  mEliteNum.SetActive(!mFilter.isPromote && owned > 0);
  const auto show = [&](const Child<Sprite>& bar, int count) {
    bar.SetActive(count > 0);
    // With 30 of 120 ships the bar grows to 768 * 30 / 120 = 192. A count above 0 means that there
    // are ships, so the division never meets a zero.
    if (count > 0) TweenWidth::Begin(bar.Object(), 0.3f, std::trunc(kFull * float(count) / float(all)));
  };
  show(mOwnedBar, owned);
  show(mEliteBar, elite);
  mNoShipBG.SetActive(all == 0);
}

void ResearchTreeUILogic::ShowMarks() {
  constexpr const char* kSixStars[]{"1", "2", "1", "1", "3", "2"};   // which mark suits the tab
  bool hasTask[Ship_Type_Special + 1]{};
  for (const auto& ship : Datas<Warships>().GetWarshipList())
    if (HasFinishedTask(*ship)) hasTask[std::clamp(ship->GetStdWarship()->type, 0, int(Ship_Type_Special))] = true;
  for (int i = 0; i < TabCount; ++i) {
    // Set quietly, as a reported change would call SelectTab again from within Draw.
    mTabs[i]->mToggle->SetQuietly(i == mTab);
    // Groups is ruled out first, because its index plus 1 would lie past the end of hasTask.
    mTabs[i]->mRedPoint.SetActive(i != Groups && hasTask[i + 1]);
    const bool isMarked = i == mTab && mFilter.isPromote && mShipList.IsActive();
    GameUtil::CreateParticle(mTabs[i]->mMark,
                             isMarked ? std::string("YRLA_fx_ui_ResearchTreeFrame_xuanding_") + kSixStars[i] : "");
  }
  mPromoteButton->SetQuietly(mFilter.isPromote);
  mHelpButton.SetActive(mTab == Groups);
  mShaiXuanButton.SetActive(mTab != Groups);
}

int ResearchTreeUILogic::KindOf(int row) {
  const Line& line = mLines[row];
  return line.firstShip >= 0 ? ShipRow : mBlocks[line.block].group ? GroupRow : SectionRow;
}
void ResearchTreeUILogic::ShowRow(ResearchTreeRow& cell, int row) {
  const Line& line = mLines[row];
  const Block& block = mBlocks[line.block];
  const auto& ships = block.section.ships;
  switch (KindOf(row)) {
    case SectionRow: return cell.mSection->InitData(block.section, mFilter.isPromote, block.isOpen);
    case GroupRow: return cell.mGroup->InitData(ships, block.group, block.isOpen);
    default:
      // True for the last line only. With 4 ships the line at 0 gives 4 > 4, false, and the line
      // at 4 gives 8 > 4, so the mark stands there alone.
      cell.ShowShips(ships, line.firstShip,
                     block.group && line.firstShip + ResearchTreeRow::kShips > int(ships.size()));
  }
}

void ResearchTreeUILogic::OnShipTitleItemClick(int row) {
  // This refers into mBlocks, which Draw clears, so the new state and the key are used before that
  // call.
  const Block& block = mBlocks[mLines[row].block];
  const bool opens = !block.isOpen;
  mIsOpen[block.key] = opens;
  Draw();
  mRows.Fill(mLines.size());
  // Shows the first line below the opened head. The bound is for an empty section at the end,
  // which has no line after its head.
  if (opens) mRows.BringIntoView(std::min(row + 1, int(mLines.size()) - 1));
}

void ResearchTreeUILogic::FilterItem::Init(const std::string& text, int stars, bool isSelected) {
  mText->text = text;
  mText->color = isSelected ? ColourOf(202, 190, 91) : ColourOf(215, 230, 230);
  mText.SetActive(stars == 0);
  mStarSprite.SetActive(stars != 0);
  mStarSprite->spriteName = GameUtil::GetUIBigStarLevelName(stars);
  mSelectSprite.SetActive(isSelected);
}
void ResearchTreeUILogic::FillFilters() {
  // In the order of ShaiXuan, since the item's index is cast to it.
  constexpr const char* kOwnerships[]{"ID_ALL", "ID_Shop_Have", "ID_Ship_NotGet", "ID_Ship_CanTryDrive"};
  mShaiXuanPopList.Fill(std::size(kOwnerships), [&](FilterItem& item, int i) {
    item.Init(Localise(kOwnerships[i]), 0, int(mFilter.ownership) == i);
    item.choose = [this, i] {
      mFilter.ownership = ShaiXuan(i);
      SelectTab(mTab);
    };
  });
  // The index is the number of stars itself: 0 for all, then 1 to 5. Six stars have their own
  // mode, where this list is hidden.
  mXingJiPopList.Fill(6, [&](FilterItem& item, int i) {
    item.Init(Localise("ID_ALL"), i, mFilter.stars == i);
    item.choose = [this, i] {
      mFilter.stars = i;
      SelectTab(mTab);
    };
  });
  mStarFilter.SetActive(!mFilter.isPromote);
}
void ResearchTreeUILogic::SetFilterShown(bool isShown) {
  mPopPanel.SetActive(isShown);
  mFilterArrow->rotation = glm::quat({0, 0, isShown ? glm::pi<float>() : 0});
}

void ResearchTreeUILogic::SetTreeActive(bool isShown) {
  mShipList.SetActive(isShown);
  mGetShipInfo.SetActive(isShown);
  // The six-star mark on the tab depends on whether the list is visible, so it is drawn anew after
  // the change.
  ShowMarks();
}
void ResearchTreeUILogic::OnClickShipIntroduceButton() {
  constexpr int kSound = 53;
  SetTreeActive(false);
  // The page calls this when it hides, and that brings the list back; it is set before the page is
  // pushed.
  mShipIntroduce->onClosed = [this] { SetTreeActive(true); };
  PushUIBase(&*mShipIntroduce);
  UISoundPlayer::PlayUISound(kSound);
}
void ResearchTreeUILogic::OnClickHelpButton() { ShowHelp("ID_ResearchTree_HelpInfo", "ID_Rank_LadderRuleDescription"); }
