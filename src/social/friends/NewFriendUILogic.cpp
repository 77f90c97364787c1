// Counts friends and comrades itself, from the stores.
#include "social/friends/NewFriendUILogic.h"

#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "social/friends/bonds/AddComradeUI.h"
#include "social/friends/bonds/AddPartnerUI.h"
#include "social/friends/bonds/PartnerExchangeUI.h"
#include "social/friends/bonds/PartnerTaskUI.h"
#include "social/friends/bonds/RelationComradeUI.h"
#include "social/friends/bonds/bonds.h"
#include "tables/StdRelationshipLimit.h"
#include "ui/common/feature_locks.h"
#include "ui/common/help.h"
using namespace PROTO_COMPANION;

// Steers a window in which a page can be reached by a tab, by a tag beside it, or, for the
// partner, by OpenPage alone. mPage says whose tags are shown, and mFriendTagsUIRecord keeps the
// chosen tag of a page as an index into what TagsOf returns. The static mIsLiveServer decides
// which lists are counted and whether there are tags at all, and the pages read it too. It
// therefore has to change before anything is shown again.
const TemplateOf<NewFriendUILogic> kTemplate{"NewFriendsFrame"};

void NewFriendUILogic::ShowUI(const Any& param) {
  SendToServerFriendList();
  SendToServerSocialFriendApplyList();
  SendToServerSocialFriendList();
  SendToServerSocialBlackList();
  Screen::ShowUI(param);
  const auto page = GetSubTopUI();
  // The partner may be gone since the window was last shown, and then the partner's page has
  // nobody to show.
  const bool isOfNobody = mPage == Friend_Partner && !Datas<Companions>().GetPartnerData();
  if (!page || isOfNobody) return OpenPage(Friend_Relation);
  // The page that stays open keeps its tag, while the others start again from their first one.
  std::erase_if(mFriendTagsUIRecord, [this](const auto& tag) { return tag.first != mPage; });
  page->ReloadDatas();
}
// Refreshes only what surrounds the page; the page in view is not reloaded here.
void NewFriendUILogic::ReloadDatas() {
  mThisMark.SetActive(mIsLiveServer);
  mAllMark.SetActive(!mIsLiveServer);
  mThisNews.SetActive(!mIsLiveServer && ApplyFriendPoint());
  mAllNews.SetActive(mIsLiveServer && ApplySocialFriendPoint());
  mTabs.ShowNews();
  ShowCounts();
}
void NewFriendUILogic::OnHelpButtonClick() { ShowHelp("ID_Friend_HelpInfo"); }

void NewFriendUILogic::ChangeServers(bool isLiveServer) {
  // The flag is swapped and compared in one step, so a click on the side already in view sends
  // nothing and reloads nothing.
  if (std::exchange(mIsLiveServer, isLiveServer) == isLiveServer) return;
  // Only the lists of all servers are asked for again here; on the way back, the stored ones of
  // this server are shown.
  if (!isLiveServer) {
    SendToServerSocialFriendList();
    SendToServerSocialFriendApplyList();
    SendToServerSocialBlackList();
  }
  ReloadDatas();
  mTabs.Choose(mTabs.Chosen());
  if (const auto page = GetSubTopUI()) page->ShowUI(nullptr);   // it may have to ask for other players
}

// A page may have others beside it; comrades and partners are of this server.
struct PageTag {
  int page;
  const char* caption;
  const std::type_info* screen = nullptr;   // none: the page itself
  bool isLocked = false;
};
static List<PageTag> TagsOf(int page) {
  const auto limits = GetMetaData<StdRelationshipLimit>(1);
  // One unlock governs the comrade tags and the one for adding a partner; the partner's own two
  // tags are not locked.
  const bool isLocked = !FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::ZhanYou);
  List<PageTag> tags{{Friend_Relation, "ID_Friends_Friend2"},
                     {Friend_Relation, "ID_Friend_Comrade", &typeid(RelationComradeUI), isLocked},
                     {Friend_Add, "ID_Friend_Add"},
                     {Friend_Add, "ID_Comrade_Add", &typeid(AddComradeUI), isLocked},
                     {Friend_Partner, "ID_Partner_DayTask", &typeid(PartnerTaskUI)},
                     {Friend_Partner, "ID_Partner_Exchange", &typeid(PartnerExchangeUI)}};
  // Added last so that the other indices hold whether it is there or not. For Friend_Add they are
  // 0 for the page itself, 1 for comrades and, if open, 2 for partners. A new tag put in between
  // would shift the stored indices.
  if (limits && limits->IsOpenPartner == 1)
    tags.push_back({Friend_Add, "ID_Partner_Add", &typeid(AddPartnerUI), isLocked});
  // The position after this filter is the index that OnTag and OpenTag use. A page without entries
  // gives an empty list, so neither may be called for it.
  return Where(tags, [=](const PageTag& tag) { return tag.page == page; });
}
static std::string CaptionOf(const PageTag& tag) {
  const auto partner = Datas<Companions>().GetPartnerData();
  // The name of the bond goes in as an argument for captions that have a place for it; without a
  // partner it is empty.
  return Localise(tag.caption, partner ? Localise(FindBond(partner->Companion)->name) : "");
}

void NewFriendUILogic::OnTab() {
  mPage = PageType();
  ShowTags();
  ShowCounts();
  // Index 0 is the page of the tab itself, so only a higher one has to be opened. A page never
  // visited gets 0 from the map.
  if (mIsLiveServer && mFriendTagsUIRecord[mPage] > 0) OpenTag(mFriendTagsUIRecord[mPage]);
}
void NewFriendUILogic::OpenPage(EFriendsPageType page) {
  if (page != Friend_Partner) return mTabs.Choose(page);
  // The partner's page has no tab, so the steps of OnTab are repeated here. mPage has to be set
  // first, as ShowTags and OpenTag both read it.
  mPage = page;
  ShowTags();
  ShowCounts();
  OpenTag(mFriendTagsUIRecord[page]);
}
void NewFriendUILogic::ShowTags() {
  const List<PageTag> tags = mIsLiveServer ? TagsOf(mPage) : List<PageTag>();
  const int chosen = mFriendTagsUIRecord[mPage];
  mTags.SetCurTagIndex(chosen);
  mTags.Fill(tags.size(), [&](FriendTagItem& tag, int i) {
    tag.mName->text = CaptionOf(tags[i]);
    tag.mLock.SetActive(tags[i].isLocked);
  });
  const bool isForAll = mPage != Friend_GiftItems && mPage != Friend_AskItems && mPage != Friend_Partner;
  // Comrades and partners belong to this server, so the switch is hidden while one of their tags
  // is chosen. On Friend_Add it shows with tag 0 and hides with tag 1; with all servers in view
  // there are no tags, and it stays.
  mServers.SetActive(isForAll && (chosen == 0 || !mIsLiveServer));
}
void NewFriendUILogic::OnTag(int index) {
  // Taken as a copy, because the list it comes from is gone at the end of the line.
  const PageTag tag = TagsOf(mPage)[index];
  if (tag.isLocked)
    FunctionPreviewHelper::TellRankLock(FunctionPreviewHelper::ZhanYou);
  else
    mFriendTagsUIRecord[mPage] = index;
  // Drawn again for a locked tag too: its index was not recorded, so the mark goes back to the tag
  // that is still open.
  ShowTags();
  if (!tag.isLocked) OpenTag(index);
}
void NewFriendUILogic::OpenTag(int index) {
  const PageTag tag = TagsOf(mPage)[index];
  if (!tag.screen) return mTabs.Choose(mPage);
  // Made at the first visit and kept under its caption, so captions must differ between tags that
  // have a screen of their own.
  auto& page = mTagPages[tag.caption];
  if (!page) page = NewPage(*tag.screen, *mPagesPlace, this);
  // The page is already on top, so taking it off and putting it back is spared.
  if (GetSubTopUI().Get() == page.get()) return;
  PopUIBase();
  PushUIBase(page.get());
}

void NewFriendUILogic::ShowCounts() {
  const Companions& companions = Datas<Companions>();
  const bool isBlacklist = mTabs.Chosen() == Friend_Blacklist;
  ShowFriendNumber(isBlacklist);
  std::size_t comrades = 0;
  // Both kinds of partner count as comrades too, against the one limit of ERelationShip_Battle: 3
  // comrades and 1 partner make 4.
  for (int bond : {ERelationShip_Battle, ERelationShip_Companion, ERelationShip_Companion2})
    comrades += companions.GetCompanionDataList(bond).size();
  mComrades.SetActive(mIsLiveServer && !isBlacklist &&
                      FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::ZhanYou));
  ShowCount(*mComradeNumber, comrades, GameUtil::GetRelationShipMaxNumber(ERelationShip_Battle));
  const auto partner = companions.GetPartnerData();
  mIntimacyBadge.SetActive(bool(partner));
  if (partner) mIntimacy->text = ToText(partner->Companion->unIntimacy);
}
