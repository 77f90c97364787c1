// Swaps two of the crew.
#include "crew/NewMemberReplaceUILogic.h"

#include "core/lookups/crew_names.h"
#include "crew/NewMemberMainUILogic.h"
#include "data/global/crew/members.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
#include "ui/framework/objects.h"

// Fills one post of the crew: lists who could take it and sends the change when one is touched.
// Opening settles mServing and mPost, and the list is made from mPost and the main screen's ship
// type. A touch only sends a request; the cards and ids change in OnReceiveReplace, which reads
// the outcome from the store.
void NewMemberReplaceUILogic::OnOpen(const Any& param) {
  if (const auto* member = param.TryGet<std::string>()) mServing = *member;
  if (const int* post = param.TryGet<int>()) {
    mServing.clear();
    mPost = *post;
  }
  const auto serving = Datas<Members>().GetMemberProp(mServing);
  if (serving) mPost = int(serving->member_type);
  mEffect.SetActive(false);
  mReplaceMemberItem->ReloadDatas(serving);
  mFreePost->text = serving ? "" : GameUtil::GetMemberTypeName(mPost, Owner<NewMemberMainUILogic>().GetWarShipType());
  ListCandidates();
}

void NewMemberReplaceUILogic::ListCandidates() {
  mCandidates.clear();
  const int shipType = Owner<NewMemberMainUILogic>().GetWarShipType();
  for (const auto& member : Datas<Members>().GetMemberPropList(std::uint32_t(shipType - 1), false, mPost)) {
    // People whose row is missing or whose expmember isn't 0 aren't offered.
    const auto row = GetMetaData<StdMemberProp>(int(member->std_id));
    if (row && row->expmember == 0) mCandidates.push_back(member->obj_id);
  }
  mMemberItems.Fill(mCandidates.size());
}
void NewMemberReplaceUILogic::ShowCandidate(Candidate& row, int i) {
  row.ReloadDatas(Datas<Members>().GetMemberProp(mCandidates[i]));
  row.mReplaceButton.SetText(Localise(mServing.empty() ? "ID_Commander_GoBattle" : "ID_Member_Replace"));
}

void NewMemberReplaceUILogic::OnClickMemberItemRelace(Candidate& row) {
  mServing.empty() ? SendToServerMemberService(row.Member()->obj_id, 0)
                   : SendToServerMemberChange(row.Member()->obj_id, mServing, 0);
}

// Whichever candidate the store now counts as serving has gone on, so his id and mServing change
// places. With A serving and B, C listed, C's going on leaves C in mServing and B, A in the list.
// The cards are filled before PlaySwap, which finds the one to animate by its member's id.
void NewMemberReplaceUILogic::OnReceiveReplace() {
  if (mServing.empty()) return Owner<NewMemberMainUILogic>().BackUI();
  for (std::string& candidate : mCandidates) {
    if (!Datas<Members>().GetMemberIsServiceing(candidate)) continue;
    std::swap(candidate, mServing);
    mReplaceMemberItem->ReloadDatas(Datas<Members>().GetMemberProp(mServing));
    mMemberItems.Fill(mCandidates.size());
    return void(PlaySwap(candidate));
  }
}
Routine NewMemberReplaceUILogic::PlaySwap(std::string gone) {
  Replay(mEffect);
  mReplaceMemberItem->PlayAnimation();
  for (int i = 0; i < mMemberItems.Size(); ++i)
    if (mMemberItems[i].Member()->obj_id == gone) mMemberItems[i].PlayAnimation();
  co_await Seconds(0.2f);
  mEffect.SetActive(false);
}
