// Counts friends and comrades itself, from the stores.
#include "social/friends/NewFriendUILogic.h"

#include "core/lookups/player_names.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "ui/common/feature_locks.h"
#include "ui/common/help.h"
using namespace PROTO_COMPANION;

const TemplateOf<NewFriendUILogic> kTemplate{"NewFriendsFrame"};

void NewFriendUILogic::ShowUI(const Any& param) {
  SendToServerFriendList();
  SendToServerSocialFriendApplyList();
  SendToServerSocialFriendList();
  SendToServerSocialBlackList();
  Screen::ShowUI(param);
  mTabs.Choose(mTabs.Chosen() ? mTabs.Chosen() : Friend_Relation);
}
void NewFriendUILogic::ReloadDatas() {
  mMoney->UpdateGoldDiamond();
  mThisMark.SetActive(mIsLiveServer), mAllMark.SetActive(!mIsLiveServer);
  mTabs.ShowNews();
  ShowCounts();
}
void NewFriendUILogic::OnClose() { mBombBox->IsVisible() ? mBombBox->HideUI() : Close(); }
void NewFriendUILogic::OnHelpButtonClick() { ShowHelp("ID_Friend_HelpInfo"); }

void NewFriendUILogic::ChangeServers(bool isLiveServer) {
  if (std::exchange(mIsLiveServer, isLiveServer) == isLiveServer) return;
  if (!isLiveServer) SendToServerSocialFriendList(), SendToServerSocialFriendApplyList(), SendToServerSocialBlackList();
  ReloadDatas();
  mTabs.Choose(mTabs.Chosen());
}

// A page may have others beside it; comrades and partners are of this server.
struct PageTag {
  int page;
  const char *caption, *screen;
};
constexpr PageTag kTags[] = {{Friend_Relation, "ID_Friends_Friend2", nullptr},
                             {Friend_Relation, "ID_Friend_Comrade", "RelationComradeUI"},
                             {Friend_Add, "ID_Friend_Add", nullptr},
                             {Friend_Add, "ID_Comrade_Add", "AddComradeUI"},
                             {Friend_Add, "ID_Partner_Add", "AddPartnerUI"}};
static List<PageTag> TagsOf(int page) {
  return Where(List<PageTag>(std::begin(kTags), std::end(kTags)), [=](const PageTag& tag) { return tag.page == page; });
}

void NewFriendUILogic::OnTab() {
  ShowTags();
  ShowCounts();
}
void NewFriendUILogic::ShowTags() {
  const List<PageTag> tags = mIsLiveServer ? TagsOf(mTabs.Chosen()) : List<PageTag>();
  mTags.SetCurTagIndex(0);
  mTags.Fill(tags.size(), [&](FriendTagItem& tag, int i) {
    tag.mName->text = Localise(tags[i].caption);
    tag.mLock.SetActive(tags[i].screen && !FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::ZhanYou));
  });
}
void NewFriendUILogic::OnTag(int index) {
  const PageTag tag = TagsOf(mTabs.Chosen())[index];
  if (!tag.screen) return;
  if (!FunctionPreviewHelper::TellRankLock(FunctionPreviewHelper::ZhanYou)) OpenByName(tag.screen);
  ShowTags();
}

static void ShowCount(Label& label, std::size_t count, int most) {
  label.text = Format("{0}/{1}", count, most);
  label.color = int(count) > most ? Colour4{1, 0, 0, 1} : Colour4{200 / 255.f, 200 / 255.f, 200 / 255.f, 1};
}
void NewFriendUILogic::ShowCounts() {
  const Friends& friends = Datas<Friends>();
  const Companions& companions = Datas<Companions>();
  const bool isBlacklist = mTabs.Chosen() == Friend_Blacklist;
  if (isBlacklist && mIsLiveServer)
    ShowCount(*mFriendNumber, friends.FriendBlackList.size(), friends.FriendBlackListMaxnum);
  else if (isBlacklist)
    ShowCount(*mFriendNumber, friends.FriendSocialRoleInfoBlackList().size(), friends.FriendSocialBlackListMaxnum);
  else if (mIsLiveServer)
    ShowCount(*mFriendNumber, friends.GetFriendList(PROTO_FRIEND::E_RELATION_TYPE_FRIEND).size(),
              friends.FriendMaxNumber);
  else
    ShowCount(*mFriendNumber, friends.GetSocialFriendRelationList(PROTO_SOCIAL_FRIEND::ERELATION_TYPE_Friend).size(),
              friends.SocialFriendMaxNumber);
  std::size_t comrades = 0;
  for (int bond : {ERelationShip_Battle, ERelationShip_Companion, ERelationShip_Companion2})
    comrades += companions.GetCompanionDataList(bond).size();
  mComrades.SetActive(mIsLiveServer && !isBlacklist &&
                      FunctionPreviewHelper::GetIsFunctionUnlock(FunctionPreviewHelper::ZhanYou));
  ShowCount(*mComradeNumber, comrades, GameUtil::GetRelationShipMaxNumber(ERelationShip_Battle));
  const auto partner = companions.GetPartnerData();
  mIntimacyBadge.SetActive(bool(partner));
  if (partner) mIntimacy->text = ToText(partner->Companion->unIntimacy);
}
