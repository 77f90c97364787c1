/*
 * Lists people on three pages and shows for each what is known of his port. ShowUI asks the server
 * for proposals; its answers and a change of page end in ReloadDatas, which takes the people of
 * the current page from Listed and fills a cell for each. A cell asks SurveyOf for the port's
 * survey, which sends a request the first time and gives an empty survey meanwhile; the answer is
 * stored and causes another reload. OnOpen must run before all this, as it drops the last search
 * and the old surveys.
 */
#include "port/people/NavalPortBuildingFriendsUILogic.h"

#include "core/device/path_manager.h"
#include "data/global/port/port_messages.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "port/dialogs/NavalPortBufferTipUILogic.h"
#include "port/people/port_visits.h"
#include "tables/StdNPRewardBuff.h"
#include "ui/framework/touch.h"
using namespace PROTO_FRIEND;

const TemplateOf<NavalPortBuildingFriendsUILogic> kTemplate{"NavalPortBuildingFriendsFrame"};

// Clearing the surveys is what makes each port be asked for again; without it the likes and buffs
// of the last showing would stay.
void NavalPortBuildingFriendsUILogic::OnOpen(const Any&) {
  mPages.SetCurTagIndex(SHOW_FRIEND);
  mFriendFindData = nullptr;
  mSurveys.Clear();
}
void NavalPortBuildingFriendsUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerFriendRecommend();
}

// Sorts by the time of leaving, the greatest first. A time of 0, or no Flag at all, counts as
// being here and becomes the greatest 64-bit number, above any 32-bit time: 100, 0, 200 come out
// as 0, 200, 100. Equal times keep the order they came in.
void NavalPortBuildingFriendsUILogic::ItemsDataSort(List<Ref<FriendItemData>>& friends) {
  const auto left = [](const Ref<FriendItemData>& one) {
    const std::uint32_t time = one->Flag ? one->Flag->offline_time : 0;
    return time ? std::int64_t(time) : std::numeric_limits<std::int64_t>::max();
  };
  std::ranges::stable_sort(friends, std::greater(), left);
}
List<Ref<FriendItemData>> NavalPortBuildingFriendsUILogic::Listed() const {
  const Friends& friends = Datas<Friends>();
  if (mPages.CurTagIndex() == HANDLE_FRIEND) return friends.GetFriendList(E_RELATION_TYPE_WAIT_OPT);
  if (mPages.CurTagIndex() == SHOW_FRIEND) {
    auto all = friends.GetFriendList(E_RELATION_TYPE_FRIEND);
    ItemsDataSort(all);
    return all;
  }
  List<Ref<FriendItemData>> found;
  // What was searched for stands first, ahead of the proposals.
  if (mFriendFindData) found.push_back(mFriendFindData);
  // People and their flags come as two lists that belong together by index. The loop stops at the
  // shorter one, so five people with three flags give three entries and nothing is read past an
  // end.
  const FriendRecommendData& proposed = friends.FriendRecommendDatas;
  for (std::size_t i = 0; i < std::min(proposed.FriendDatas.size(), proposed.FriendFlags.size()); ++i)
    found.push_back(FriendItemData{.Data = proposed.FriendDatas[i], .Flag = proposed.FriendFlags[i]});
  return found;
}

void NavalPortBuildingFriendsUILogic::ReloadDatas() {
  const Friends& friends = Datas<Friends>();
  // The order must follow NAVALPORT_FRIEND_PAGE, because the index picks the text here and is
  // compared with HANDLE_FRIEND below.
  const char* const names[] = {"ID_NavalPortMain_Friend", "ID_NavalPortMain_Friend_Add",
                               "ID_NavalPortMain_Friend_Apply"};
  mPages.Fill(std::size(names), [&](FriendTag& tag, int i) {
    tag.mLabel->text = Localise(names[i]);
    tag.mRedPoint.SetActive(i == HANDLE_FRIEND && ApplyFriendPointIgnoreOil());
  });
  const int page = mPages.CurTagIndex();
  const auto listed = Listed();
  mSearchCell.SetActive(page == MAKE_FRIEMD);
  mNoFriend.SetActive(page == SHOW_FRIEND && listed.empty());
  mGrid.Fill(listed.size(), [&](NavalPortFriendCell& cell, int i) { cell.ReloadData(listed[i], page); });
  mFriendNumber->text =
      Format("{0}/{1}", friends.GetFriendList(E_RELATION_TYPE_FRIEND).size(), friends.FriendMaxNumber);
  mLikeNumber->text = ToText(Datas<PortMessages>().WorkLikeCount);
}

void NavalPortBuildingFriendsUILogic::NavalPortFriendCell::ReloadData(const Ref<FriendItemData>& item, int page) {
  mFriendData = item;
  ShowPerson(PersonOf(*item));
  mVisit.SetActive(page == SHOW_FRIEND);
  mAdd.SetActive(page == MAKE_FRIEMD);
  mAgree.SetActive(page == HANDLE_FRIEND);
  mDisAgree.SetActive(page == HANDLE_FRIEND);
  // Filling a cell can thus send a request. That is harmless on repeated reloads, since SurveyOf
  // asks once for each role until the surveys are cleared.
  const Survey& survey = Owner<NavalPortBuildingFriendsUILogic>().SurveyOf(ToText(item->Data->role_id));
  mLikeStatus->text = survey.canLike ? Localise("ID_NavalPortMain_Friend_CanLike") : "";
  mBuffs.Fill(survey.buffs.size(), [&](NavalPortBufferCell& cell, int i) { cell.ReloadData(survey.buffs[i]); });
}
// The empty survey is stored before the request goes out, and so marks the role as asked for. If
// the list reloads three times before the answer comes, one request is sent. Without an answer the
// empty survey stays until the next OnOpen.
const NavalPortBuildingFriendsUILogic::Survey& NavalPortBuildingFriendsUILogic::SurveyOf(const std::string& role) {
  if (!mSurveys.Contains(role)) {
    mSurveys[role] = {};
    SendToServerNavalPortRequestFriendBuffer(role);
  }
  return mSurveys[role];
}
void NavalPortBuildingFriendsUILogic::OnRevieveRequestFriendBuffer(
    const PROTO_NAVALPORTROLE::TSM_NP_REQUEST_FRIENDSURVEY& told) {
  // The key must be the same text that ReloadData of the cell makes from role_id. The entry now
  // exists, so the reload that follows finds it and sends no new request for this role.
  mSurveys[ToText(told.friendid)] = {.canLike = told.canlike != 0, .buffs = told.buffs};
  ReloadDatas();
}

void NavalPortBuildingFriendsUILogic::NavalPortBufferCell::Init() {
  AddPressCallback(mRoot, {this, &NavalPortBufferCell::OnPressIconBtn});
}
// Called for pressing and for letting go. The tip shows while the finger is down; letting go, or a
// buff without a row, hides it.
void NavalPortBuildingFriendsUILogic::NavalPortBufferCell::OnPressIconBtn(SceneObject& icon, bool isPressed) {
  const auto row = FindMetaData<StdNPRewardBuff>(int(mItemId));
  if (!isPressed || !row) return HideNavalPortBufferTip();
  ShowNavalPortBufferTip({.Title = ToText(row->bufferName), .Desc = ToText(row->buffdes)}, &icon);
}
void NavalPortBuildingFriendsUILogic::NavalPortBufferCell::ReloadData(std::uint32_t buff) {
  // Kept for OnPressIconBtn, which looks the row up again when the finger comes down.
  mItemId = buff;
  const auto row = FindMetaData<StdNPRewardBuff>(int(buff));
  // Switched both ways, since a cell that was hidden for an unknown buff may be filled with a
  // known one later.
  SetRootActive(bool(row));
  if (!row) return;
  mIcon->path = PathManager::GetBuffIconPath(ToText(row->icon));
  mName->text = ToText(row->bufferName);
}

// Touches

void NavalPortBuildingFriendsUILogic::OnClickTitleGrid(int) {
  // A new page starts without the last search and its text. The page number needn't be taken from
  // the argument, as ReloadDatas reads it from mPages.
  mFriendFindData = nullptr;
  mInput->SetQuietly("");
  ReloadDatas();
}
void NavalPortBuildingFriendsUILogic::OnClickSearchButton() {
  if (!mInput->Value().empty()) SendToServerFriendFind(mInput->Value());
}
void NavalPortBuildingFriendsUILogic::OnReceiveFriendFind(const TSM_FRIEND_FIND_ADD& found) {
  // A new result replaces the former one. Listed puts it on the page for making friends; on the
  // other two it stays out of sight.
  mFriendFindData = FriendItemData{.Data = found.friend_, .Flag = found.flag};
  ReloadDatas();
}
void NavalPortBuildingFriendsUILogic::NavalPortFriendCell::OnClickVisitButton() { VisitPort(mFriendData->Data); }
void NavalPortBuildingFriendsUILogic::NavalPortFriendCell::OnClickAddButton() {
  SendToServerFriendAdd(ToText(mFriendData->Data->role_id));
}
// Answers go by relation_id, whereas a new request in OnClickAddButton goes by role_id: here an
// existing relation is settled, there a person is named.
void NavalPortBuildingFriendsUILogic::NavalPortFriendCell::Answer(int choice) {
  SendToServerFriendOPT(mFriendData->Data->relation_id, choice);
}
void NavalPortBuildingFriendsUILogic::NavalPortFriendCell::OnClickAgreeButton() { Answer(E_FRIEND_OPT_ACCEPT); }
void NavalPortBuildingFriendsUILogic::NavalPortFriendCell::OnClickDisAgreeButton() { Answer(E_FRIEND_OPT_REFUSE); }
