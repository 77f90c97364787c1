// Keeps to the pack in view while the server's news come in; a new shelf or event starts at what can be bought.
#include "shop/gifts/NewChainPackageFrameUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/items/item_columns.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "handlers/shops/chain_packs.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "tables/StdChainPack.h"
#include "tables/StdFeelPack.h"
#include "tables/StdItem_Stuff.h"
#include "tables/Std_ALLGift_Classify.h"

// Shows chain packs in three levels: shelves, the events on a shelf and the packs of an event.
// ReloadDatas rebuilds them from the top down, finding the shelf and event again through mShelf
// and mPack, and ends in ShowPack, which draws mPack with its contents and time. Clicks on a shelf
// or event change that state and reload, while a link or a choice only draws the pack again.
// mCouldBuy and mGoesOn carry over from one reload to the next whether the pack in view has just
// sold out.
const TemplateOf<NewChainPackageFrameUILogic> kTemplate{"NewChainPackageFrame"};
const GiftPage kPage{GiftKind::ChainPacks, typeid(NewChainPackageFrameUILogic)};

static bool CanBuy(const StdChainPack& pack) {
  const auto state = StateOf(pack);
  return state && state->IsCanBuy && !IsSoldOut(pack);
}

void NewChainPackageFrameUILogic::ShowUI(const Any& Param) {
  if (const auto* place = Param.TryGet<Row<Std_ALLGift_Classify>>()) {
    const Std_ALLGift_Classify& tab = **place;
    mPrimaryType = tab.PrimaryType;
    // A tab with a ReallyID names one pack, so its shelf and the pack are set before the page is
    // shown. Otherwise the shelf and pack of the last visit stay.
    if (tab.ReallyID > 0) {
      for (const auto& shelf : ChainShelves(mPrimaryType))
        if (shelf->SecondaryType == tab.SecondaryType) mShelf = shelf;
      mPack = GetMetaData<StdChainPack>(tab.ReallyID);
    }
  }
  Screen::ShowUI(Param);
  SendToServerPackList();
}

void NewChainPackageFrameUILogic::ReloadDatas() {
  // The lists are kept as they are shown, because OnShelf and OnEvent get only an index and must
  // read it against the same list.
  const auto& shelves = mShownShelves = ChainShelves(mPrimaryType);
  // If the remembered shelf is no longer there, the first one takes its place.
  int shelf = 0;
  for (int i = 0; i < int(shelves.size()); ++i)
    if (mShelf && shelves[i]->id == mShelf->id) shelf = i;
  mShelf = shelves.empty() ? Row<Std_ALLGift_Classify>() : shelves[shelf];
  mShelves.SetCurTagIndex(shelf);
  mShelves.Fill(shelves.size(), [&](Shelf& tab, int i) {
    tab.mLabel->text = Localise(ToText(shelves[i]->Name));
    tab.icon = shelves[i]->Icon;
  });

  const auto& events = mShownEvents = mShelf ? ChainEventsOn(*mShelf) : List<ChainEvent>();
  // The event of the pack in view comes first, then the first event with something to buy, and
  // failing both, event 0. With mPack in the third event, a buyable pack in the first doesn't move
  // the page.
  int event = -1;
  for (int i = 0; i < int(events.size()); ++i)
    if (mPack && events[i][0]->activityid == mPack->activityid) event = i;
  for (int i = 0; i < int(events.size()) && event < 0; ++i)
    if (AnyOf(events[i], [](auto& pack) { return CanBuy(*pack); })) event = i;
  event = std::max(event, 0);
  mEvents.SetActive(events.size() > 1);
  mEvents.SetCurTagIndex(event);
  mEvents.Fill(events.size(), [&](LabelledTag& tag, int i) {   // named for the pack that comes next
    // An event whose packs are all sold out keeps the name of its last one.
    const auto next = std::ranges::find_if(events[i], [](auto& pack) { return !IsSoldOut(*pack); });
    tag.mLabel->text = ToText((next == events[i].end() ? events[i].back() : *next)->listname);
  });

  mPanel.SetActive(!events.empty());
  mEvent = events.empty() ? ChainEvent() : events[event];
  if (events.empty()) return;
  const bool isThere = AnyOf(mEvent, [this](auto& pack) { return mPack && pack->id == mPack->id; });
  // Set when the pack could be bought at the last drawing and is sold out now, and kept until the
  // next one opens. If A sells out while B is still locked, A stays in view; a later reload that
  // finds B buyable moves on to it. A pack with a limit of 3 and 1 bought isn't sold out, so the
  // page stays there.
  mGoesOn = isThere && (mGoesOn || (mCouldBuy && IsSoldOut(*mPack)));
  if (!isThere || mGoesOn) ChooseFirst();
  ShowPack();
}
void NewChainPackageFrameUILogic::Shelf::Selected(bool isChosen) {
  LabelledTag::Selected(isChosen);
  mIcon.SetActive(!icon.empty());
  mIcon->spriteName = icon + (isChosen ? "_1" : "");
}
// Takes the first pack that can be bought. If there is none, it falls back to the first of the
// event, except while mGoesOn waits for the next pack to open.
void NewChainPackageFrameUILogic::ChooseFirst() {
  const auto open = Where(mEvent, [](auto& pack) { return CanBuy(*pack); });
  if (!open.empty()) {
    mPack = open[0];
    mGoesOn = false;
  } else if (!mGoesOn)
    mPack = mEvent[0];
}
void NewChainPackageFrameUILogic::OnShelf(int index) {
  mShelf = mShownShelves[index];
  // With the pack cleared, ReloadDatas can't find its event again and looks for the first one with
  // something to buy.
  mPack = Row<StdChainPack>();
  ReloadDatas();
}
void NewChainPackageFrameUILogic::OnEvent(int index) {
  mEvent = mShownEvents[index];
  ChooseFirst();
  ReloadDatas();
}
void NewChainPackageFrameUILogic::OnLink(int index) {
  mPack = mEvent[index];
  // A click is the player's own choice, so the page stops waiting to move on from a pack that sold
  // out.
  mGoesOn = false;
  ShowPack();
  const auto state = StateOf(*mPack);
  // Locked packs can be looked at, but a toast says so. One that can't be bought now but was
  // bought before gets no toast.
  if (state && !state->IsCanBuy && state->BuyCount == 0) ShowToast(Localise("ID_eError_ChainPackNotUnLock"));
}

// The pack in view

ChainPackKind NewChainPackageFrameUILogic::Kind() const { return ChainPackKind(mPack->type); }

void NewChainPackageFrameUILogic::ShowPack() {
  const bool isChain = Kind() == ChainPackKind::Chain, isChoice = Kind() == ChainPackKind::Choice;
  mPicture->path = PathManager::GetChainPackPicPath(mPack->picture);
  mTitle->text = ToText(mPack->listname);
  mAbout->text = ToText(mPack->text1);
  mWorth->text = ToText(mPack->text2);
  mPrompt->text = Localise(isChoice ? "ID_zixuanlibao_biaotimiaoshu" : "ID_ChainPackActiveItems");
  mRule.SetActive(isChain);

  int chosen = 0;
  for (int i = 0; i < int(mEvent.size()); ++i)
    if (mEvent[i]->id == mPack->id) chosen = i;
  mLinks.SetActive(isChain);
  mLinks.SetCurTagIndex(chosen);
  mLinks.Fill(isChain ? mEvent.size() : 0, [&](Link& link, int i) {
    link.mName->text = ToText(mEvent[i]->name);
    link.mFinish.SetActive(IsSoldOut(*mEvent[i]));
  });

  const ChainChoices choices = ChoicesFor(*mPack);
  mPlaces.SetActive(isChoice);
  mPlaces.Fill(isChoice ? choices.size() : 0,
               [&](Place& place, int i) { place.Show(OptionsFor(*mPack, i), choices[i]); });
  // The place in view may have no options in this pack. The loop runs downwards so that the lowest
  // filled place is selected last: with options in places 1 and 2, it selects 2 and then 1.
  if (isChoice && OptionsFor(*mPack, mPlaces.CurTagIndex()).empty())
    for (int i = int(choices.size()) - 1; i >= 0; --i)
      if (!OptionsFor(*mPack, i).empty()) mPlaces.Selected(i);

  constexpr float kBelow = -133;   // links or places
  constexpr float kAlone = -65;
  mContents->position.y = isChain || isChoice ? kBelow : kAlone;

  const auto state = StateOf(*mPack);
  const auto product = Datas<Recharge>().GetRechargeById(mPack->recharge);
  const bool canBuy = product && CanBuy(*mPack);
  // Remembered for the next ReloadDatas, which compares it with IsSoldOut to notice that this pack
  // has just run out.
  mCouldBuy = canBuy;
  mLeft->text =
      Localise("ID_ChainPackSurplusBuyCount", std::max(0, mPack->limit_count - int(state ? state->BuyCount : 0)));
  mBuyButton.SetText(canBuy              ? PriceText(*product)
                     : IsSoldOut(*mPack) ? Localise("ID_ChainPackageBuyFinish")
                                         : Localise("ID_ChainPack_CanNotBuy"));
  mBuyButton->isEnabled = canBuy;
  ShowContents();
  ShowTime();
}
void NewChainPackageFrameUILogic::ShowContents() {
  // Packs without a choice list their fixed rewards and hide the choose button; the rest show the
  // options of the place in view.
  if (Kind() != ChainPackKind::Choice) {
    const List<CostItem> items = UntilGap(ItemColumns(*mPack, "rewardid", "rewardnum"));
    return mPrizes.Fill(items.size(), [&](Prize& cell, int i) {
      cell.mItem->UpdateData(std::uint32_t(items[i].itemId), GameUtil::SpiltMoney(std::uint32_t(items[i].mCount)));
      cell.mChoose.SetActive(false);
    });
  }
  const int place = mPlaces.CurTagIndex();
  const auto options = OptionsFor(*mPack, place);
  // Less than 0 while nothing is chosen, so no option matches and each one's button stays on.
  const int chosen = ChoicesFor(*mPack)[place];
  mPrizes.Fill(options.size(), [&](Prize& cell, int i) {
    cell.mItem->UpdateData(std::uint32_t(options[i]->Itemid), ToText(options[i]->Num));
    cell.mChoose.SetActive(true);
    cell.mChoose.SetText(Localise(i == chosen ? "ID_Have_Selected" : "ID_BattleSkillSelectTrue"));
    cell.mChoose->isEnabled = i != chosen;
  });
}
void NewChainPackageFrameUILogic::Prize::OnChoose() {
  auto& page = Owner<NewChainPackageFrameUILogic>();
  // The choice is stored for the pack and place, and ShowPack reads it back through ChoicesFor, so
  // the place and the buttons change together.
  NoteChoice(*page.mPack, page.mPlaces.CurTagIndex(), Index());
  page.ShowPack();
}

void NewChainPackageFrameUILogic::Place::Show(const List<Row<StdFeelPack>>& options, int chosen) {
  // A place without options is hidden whole. One with options but no choice yet shows the empty
  // mark and the white frame.
  SetRootActive(!options.empty());
  const auto item = chosen < 0 ? Row<StdItem_Stuff>() : GetMetaData<StdItem_Stuff>(options[chosen]->Itemid);
  mEmpty.SetActive(!item);
  mIcon.SetActive(bool(item));
  mFace->spriteName = item ? GameUtil::GoodsFrame(item->item_quality) : "OptionalS_white";
  mName->text = item ? ToText(item->item_name) : "";
  mCount->text = item ? ToText(options[chosen]->Num) : "";
  if (item) mIcon->path = GameUtil::GetItemTexture2DPath(item);
}

void NewChainPackageFrameUILogic::OnUpdate() {
  // ShowTime reads mPack, so there must be one; as long as there is none, mTickAt stays put and
  // the time appears as soon as a pack does.
  if (gClock.seconds < mTickAt || !mPack) return;
  mTickAt = gClock.seconds + 1;
  ShowTime();
}
static std::string TimeLeft(const Period& period) {
  const std::int64_t now = CurServerTime(), left = period.end - now;
  // Before the start it counts down to the opening, without colour. After that the last minute is
  // red and the last hour amber: 59 seconds left give ff0000, 60 give ffc20e and 3600 give d1d1d1.
  if (now < period.start) return GameUtil::FormatVavUzTimerString(period.start - now);
  if (left <= 0) return Format("[ffff00]{0}[-]", Localise("ID_ChainPackActiveEnd"));
  const char* colour = left < 60 ? "ff0000" : left < 3600 ? "ffc20e" : "d1d1d1";
  return Localise("ID_ChainPackActiveNotFinished",
                  Format("[{0}]{1}[-]", colour, GameUtil::FormatVavUzTimerString(left)));
}
void NewChainPackageFrameUILogic::ShowTime() {
  const Period period = PeriodOf(*mPack);
  const bool isRenewed = mPack->RestartType > 0;
  const auto date = [](std::uint32_t time) { return ToText(LocalTime(time), "yyyy/MM/dd"); };
  // Dates are shown only for a pack that has an end and isn't renewed; a renewed one has just the
  // time left in its present round. An end of 0 leaves both texts empty.
  mDates->text =
      isRenewed || !period.end ? "" : Localise("ID_ChainPackActiveOpenTime", date(period.start), date(period.end));
  mTimeLeft->text =
      period.end ? Localise(isRenewed ? "ID_libaochongzhizhouqi" : "ID_ChainPackActiveOpenTime_01", TimeLeft(period))
                 : "";
}

void NewChainPackageFrameUILogic::OnClickBuy() {
  List<std::pair<int, Row<StdFeelPack>>> wanted;   // by place, from 1 on
  const ChainChoices choices = ChoicesFor(*mPack);
  for (int i = 0; Kind() == ChainPackKind::Choice && i < int(choices.size()); ++i) {
    const auto options = OptionsFor(*mPack, i);
    // Places without options are skipped but keep their number: with options in the first and
    // third, the server gets places 1 and 3. A filled place without a choice stops the purchase
    // with a toast, before its -1 could be used as an index.
    if (options.empty()) continue;
    if (choices[i] < 0) return ShowToast(Localise("ID_StdFeelPack_tishimiaoshu"));
    wanted.push_back({i + 1, options[choices[i]]});
  }
  BuyChainPack(std::uint32_t(mPack->id), wanted);
}
