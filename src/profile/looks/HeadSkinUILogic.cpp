// One that has run out counts as never owned, but stays in the count of the collection.
#include "profile/looks/HeadSkinUILogic.h"

#include <set>

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/lookups/feature_switches.h"
#include "core/scenes/scene_objects.h"
#include "core/text/durations.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/money.h"
#include "data/global/player/servers.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/layout.h"
#include "tables/StdHeadSkin.h"
#include "ui/cells/head_skins.h"
#include "ui/common/QuickUI.h"

// Shows the figures of one class as cards, and the chosen one large with its price, gains and one
// button. OnOpen picks the figure and tab to start with; after that a touch changes mSelected, the
// tab or the mode and calls ReloadDatas, which fills tabs, counts and cards and ends in
// ShowChosen. What the captain holds is read from Store each time: ObtainSkin gives the end of
// each figure, wearID the one he wears and SkinShowId the one that is marked as shown. mSelected
// also sets the layout: 0 gives the wide list, another number a single column.
const TemplateOf<HeadSkinUILogic> kTemplate{"HeadSkinFrame"};
constexpr int kPerLine = 4;   // while none is shown large

static const HEAD_SKIN& Store() { return Datas<HeadIcons>().GetHEAD_SKIN(); }
// Null means there is no entry for the figure, 0 that it is held for good, and another number is
// when it ends.
static const std::uint32_t* EndOf(int skin) { return Store().ObtainSkin.TryGet(std::uint32_t(skin)); }
static bool IsOwned(int skin) {
  const auto* end = EndOf(skin);
  return end && (*end == 0 || GameUtil::DelayTimer(*end) > 0);
}
static List<std::string> GainsOf(const StdHeadSkin& skin) {
  List<std::string> gains;
  // Empty texts are passed over, so the list has no gaps and may be empty.
  for (const auto* gain : {&skin.PropertyDescribe1, &skin.PropertyDescribe2, &skin.PropertyDescribe3,
                           &skin.PropertyDescribe4, &skin.PropertyDescribe5})
    if (const std::string text = ToText(*gain); !text.empty()) gains.push_back(text);
  return gains;
}
// "12#17_3;5": jump 17 with 3 once feature 12 is open, else 5.
static std::string JumpTo(const StdHeadSkin& skin) {
  std::string otherwise;
  for (const std::string& way : Split(skin.jumpID_param, ";")) {
    const auto parts = Split(way, "#");
    // A plain way does not end the search, so an open feature further on still wins: "5;12#17_3"
    // gives "17_3" once 12 is open. If nothing fits, the result is empty and ShowChosen hides the
    // button.
    if (parts.size() == 1) otherwise = parts[0];
    if (parts.size() == 2 && FunctionPreviewHelper::GetIsFunctionUnlock(ParseOrZero(parts[0]))) return parts[1];
  }
  return otherwise;
}

static List<Row<StdHeadSkin>> AllSkins() {
  const auto server = Datas<Servers>().DepotServerInfo;
  // A Display of 1 hides a figure at all times; one that equals the server's id hides it while
  // AuditIsOpen holds. Tabs, cards and counts all start from this list, so a hidden figure is
  // missing from each of them.
  return SortedBy(&StdHeadSkin::Index, RowsWhere<StdHeadSkin>([&](const StdHeadSkin& skin) {
    return skin.Display != 1 && !(AuditIsOpen() && server && skin.Display == int(server->id));
  }));
}

static List<int> Classes() {
  // The set sorts the numbers and drops repeats; a class of 0 or less gets no tab.
  std::set<int> classes;
  for (const auto& skin : AllSkins())
    if (skin->Classify > 0) classes.insert(skin->Classify);
  return {classes.begin(), classes.end()};
}
static std::string NameOfClass(int number) {
  // The first figure by Index names the tab for its whole class.
  for (const auto& skin : AllSkins())
    if (skin->Classify == number) return ToText(skin->ClassifyDescribe);
  return "";
}

void HeadSkinUILogic::OnOpen(const Any&) {
  mShowsProperties = true;
  if (!mSelected) {   // later he finds what he looked at last
    // With nothing worn, figure 1 is the start.
    mSelected = std::max(int(Store().wearID), 1);
    const Skin worn = FindMetaData<StdHeadSkin>(mSelected);
    // The tabs are not filled yet, so the classes are fetched here to find the place of the worn
    // one: with classes 1, 3 and 5, class 3 is tab 1. An unknown class falls to tab 0.
    mClasses = Classes();
    const auto tab = std::ranges::find(mClasses, worn ? worn->Classify : 0);
    mTypes.SetCurTagIndex(tab == mClasses.end() ? 0 : int(tab - mClasses.begin()));
  }
}
void HeadSkinUILogic::OnMode() {
  mShowsProperties = !mShowsProperties;
  ReloadDatas();
}

int HeadSkinUILogic::Class() const {
  const std::size_t tab = std::size_t(mTypes.CurTagIndex());
  // With no classes at all the index fits nothing and the answer is 0.
  return tab < mClasses.size() ? mClasses[tab] : 0;
}
List<HeadSkinUILogic::Skin> HeadSkinUILogic::Listed() const {
  List<Skin> listed = AllSkins();
  std::erase_if(listed, [this](const Skin& skin) {
    // The mode for choosing what others see leaves out figures that are not owned at the moment.
    return skin->Classify != Class() || (!mShowsProperties && !IsOwned(skin->HeadSkin_ID));
  });
  return listed;
}
static std::string CountOwned(const List<Row<StdHeadSkin>>& skins) {
  // An entry is enough here, even one whose time is over: 3 entries among 12 figures give "3/12".
  return Format("{0}/{1}", std::ranges::count_if(skins, [](auto& skin) { return EndOf(skin->HeadSkin_ID) != nullptr; }),
                skins.size());
}
void HeadSkinUILogic::ReloadDatas() {
  const List<Skin> all = AllSkins();
  // Must come before the counts and Listed, since Class looks up the open tab in mClasses.
  mClasses = Classes();
  mTypes.Fill(mClasses.size(), [&](SkinTypeItem& tab, int i) { tab.mLabel->text = NameOfClass(mClasses[i]); });
  mCount->text = CountOwned(Where(all, [&](auto& skin) { return skin->Classify == Class(); }));
  mAllCount->text = Format("{0} {1}", Localise("ID_ALL"), CountOwned(all));
  mMode->normalSprite = mShowsProperties ? "secondary" : "primary";
  const List<Skin> listed = Listed();
  mSkins->Get<Grid>()->maxPerLine = mSelected ? 1 : kPerLine;
  const auto idOf = [](const Skin& skin) { return skin->HeadSkin_ID; };
  // Read before ShowChosen switches mLarge, so it still tells how the screen looked before this
  // touch: false when the first card is touched in the wide list, true for further ones in the
  // column.
  const bool isInColumn = mLarge.IsActive();   // where he has touched her card
  mSkins.Choose(int(std::ranges::find(listed, mSelected, idOf) - listed.begin()), isInColumn);
  mSkins.Fill(listed.size(), [&](SkinItem& cell, int i) {
    cell.Show(listed[i], mShowsProperties, listed[i]->HeadSkin_ID == mSelected);
  });
  ShowChosen();
}

void HeadSkinUILogic::SkinItem::Show(const Skin& skin, bool showsProperties, bool isChosen) {
  static constexpr const char* kGrounds[] = {"pifu_pu",     "pifu_pu",        "pifu_xiyou",
                                             "pifu_shishi", "pifu_chuanshuo", "pifu_xianding"};
  mId = skin->HeadSkin_ID;
  const bool isOwned = IsOwned(mId), isShown = Store().SkinShowId == std::uint32_t(mId);
  std::string gains;
  for (const std::string& gain : GainsOf(*skin)) gains += (gains.empty() ? "" : "\n") + gain;
  mIcon->path = PathManager::GetIconHeadPath(skin->ResourcesName);
  ShowFigure(*mFigure, *mIcon, skin);
  GameUtil::CreateParticle2(&mIcon->Object(), skin->SkinInSpcEffects2);
  mName->text = ToText(skin->Name);
  mGains->text = gains;
  // Classes 1 to 5 pick their own ground, so 3 gives "pifu_shishi"; any other number falls to
  // entry 0.
  mNameGround->spriteName = kGrounds[skin->Classify >= 1 && skin->Classify <= 5 ? skin->Classify : 0];
  mCover.SetActive(!isOwned);
  // The mark stands for two things: the figure that others see and the one that is chosen here.
  mChosen.SetActive(isShown || isChosen);
  mProperties.SetActive(showsProperties && !gains.empty());
  mShow.SetActive(!showsProperties);
  mShow.SetText(Localise(isShown ? "ID_Sundrel_HeadSkin_AllreadySkin" : "ID_Sundrel_HeadSkin_noSkin"));
  // Pressing needs a figure that is owned and not shown already.
  mShow->isEnabled = isOwned && !isShown;
}
void HeadSkinUILogic::SkinItem::OnClick() {
  auto& screen = Owner<HeadSkinUILogic>();
  // From the wide list this opens the large view, because the reload finds mSelected set.
  screen.mSelected = mId;
  screen.ReloadDatas();
}
void HeadSkinUILogic::SkinItem::OnBtnWearClick() { SendToServerSKIN_CHANGE_SHOW(mId); }

void HeadSkinUILogic::ShowChosen() {
  const Skin skin = FindMetaData<StdHeadSkin>(mSelected);
  mLarge.SetActive(bool(skin));
  // With mSelected at 0 there is no row, so the large view closes and the list remains.
  if (!skin) return;
  const int id = mSelected;
  const bool isOwned = IsOwned(id), isWorn = Store().wearID == std::uint32_t(id);
  // Worn is asked apart from owned because wearID may still name a figure whose time is over; such
  // a one is not put up for sale.
  const bool isForSale = skin->IsBuy == 1 && !isOwned && !isWorn;
  const auto gains = GainsOf(*skin);
  mHalfBody->path = PathManager::GetIconHeadPath(skin->ResourcesName2);
  ShowFigure(*mFigure, *mHalfBody, skin);
  GameUtil::CreateParticle2(mGlow, skin->SkinInSpcEffects1);
  mName->text = ToText(skin->Name);
  mDesc->text = ToText(skin->Describe);
  mGains.Fill(gains.size(), [&](Line& line, int i) { line.mText->text = gains[i]; });
  ShowTime();
  mPrice.SetActive(isForSale);
  mPriceIcon.SetActive(isForSale);
  mPrice->text = ToText(skin->CostCurrencyCount);
  mPriceIcon->spriteName = GameUtil::GetNewCurrencyIcon(skin->CostCurrencyType);
  mState->text = isOwned ? Localise(isWorn ? "ID_Sundrel_HeadSkin_xitongxiaoxi2" : "ID_Skins_HaveOwn")
                         : Localise("ID_Sundrel_HeadSkin_xitongxiaoxi1");

  // A way to get it is looked for when the figure can be neither worn nor bought. Of "17_3" the
  // label uses 17 to name the place, while the jump gets the whole text.
  const std::string jump = isOwned || isWorn || isForSale ? "" : JumpTo(*skin);
  // The same cases as the branches below: without one of them there is no action to offer, and the
  // button goes.
  mUse.SetActive(isForSale || (isOwned && !isWorn) || !jump.empty());
  if (isForSale)
    Offer(mUse, Localise("ID_Shop_BuyTitle"), [id, skin] {
      // Nothing is bought until OK is touched. The id is copied, so the dialog buys the figure it
      // names even if another is chosen meanwhile.
      ShowDialog(DialogData(
          Localise("ID_Stdpifugoumai", skin->CostCurrencyCount, GameUtil::GetCurrencyText(skin->CostCurrencyType),
                   ToText(skin->Name)),
          Localise("ID_OK"), [id] { SendToServerSKIN_BUY(id); }, Localise("ID_Cancel")));
    });
  else if (isOwned && !isWorn)
    Offer(mUse, Localise("ID_Sundrel_HeadSkin_xitongxiaoxi3"), [id] { SendToServerSKIN_CHANGE(id); });
  else if (!jump.empty())
    Offer(mUse, Localise("ID_Sundrel_HeadSkin_GoTo", QuickUI::GetQuickUILoc(ParseOrZero(Split(jump, "_")[0]), "")),
          [jump] { QuickUI::ShowQuickUI(jump); });
}
void HeadSkinUILogic::ShowTime() {
  const auto* end = EndOf(mSelected);
  // Held for good, not held and run out all leave the text blank.
  const bool isLent = end && *end != 0 && GameUtil::DelayTimer(*end) > 0;
  mTime->text = isLent ? GameUtil::RefreshTimeString(GameUtil::DelayTimer(*end), true) : "";
}
