// Who is here comes first, and less close friends before closer ones.
#include "social/friends/bonds/AddComradeUI.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "tables/StdRelationshipLevel.h"
using namespace PROTO_COMPANION;

// Offers friends who are close enough and not yet bound, and sends or takes back the question to
// become comrades. ReloadDatas picks and sorts them, and a row words its button by WasAsked. A
// click goes from the row up to AddOrCancel, which asks WasAsked again, so the stored requests
// decide and not the text on the button.
const TemplateOf<AddComradeUI> kTemplate{"FriendFrameSubUI/ComradeAddSubUI"};

static bool WasAsked(const std::string& roleId) {
  // Only a question for ERelationShip_Battle counts; a pending one for partner leaves this false.
  return ValueAt(Datas<Companions>().CompanionApplyDict2, roleId) == ERelationShip_Battle;
}

void AddComradeUI::ReloadDatas() {
  const auto first = GetStdRelationShip(1, ERelationShip_Battle);
  // Cleared before the table row is checked, so that a missing row leaves an empty list and not an
  // old one.
  mAddComradeData.clear();
  if (first) {
    mTips->text = Localise("ID_AddComradeTips", first->NeedFriendDegree);
    mAddComradeData = Where(Datas<Friends>().GetFriendList(PROTO_FRIEND::E_RELATION_TYPE_FRIEND), [&](auto& item) {
      const bool isBound = item->Companion && item->Companion->unRelationType != ERelationShip_Friend;
      // The threshold itself is enough: with 500 needed, 500 passes and 499 does not.
      return !isBound && std::int64_t(item->Data->unValue) >= first->NeedFriendDegree;
    });
  }
  const auto place = [](const FriendItemData& item) {
    // A friend without a Flag counts as here. Someone here with 900 stands before someone offline
    // with 500, and after someone here with 500.
    return std::pair(item.Flag && item.Flag->offline_time != 0, item.Data->unValue);
  };
  Sort(mAddComradeData, [=](auto& a, auto& b) { return place(*a) < place(*b); });
  mRows.Fill(mAddComradeData.size());
  mNoFriend.SetActive(mAddComradeData.empty());
}

void AddComradeUI::AddComradeItem::InitData(const Ref<FriendItemData>& item) {
  ShowFriend(item);
  const bool wasAsked = WasAsked(item->Data->role_id);
  mApplyBtn.SetText(Localise(wasAsked ? "ID_Apply_Cancel" : "ID_Apply_Comrade"));
  mApplyBtn->normalSprite = wasAsked ? "secondary" : "primary";
}

void AddComradeUI::AddComradeItem::OnClickAddOrCancelButton() {
  // The waiting times live in the page, because a row can be filled with another friend.
  Owner<AddComradeUI>().AddOrCancel(mItem->Data->role_id);
}
void AddComradeUI::AddOrCancel(const std::string& roleId) {
  constexpr double mCDTime = 5;
  const bool wasAsked = WasAsked(roleId);
  // Asking and taking back wait separately. After a question at second 10, the next one can go out
  // from second 15, yet it can be taken back at 11.
  double& again = (wasAsked ? mCancelAgainAt : mAddAgainAt)[roleId];
  if (gClock.seconds < again)
    return ShowToast(Localise(wasAsked ? "ID_Friend_Comrade_CancelCD" : "ID_Friend_Comrade_AddCD"));
  // Set when the message is sent, whatever the answer will be.
  again = gClock.seconds + mCDTime;
  wasAsked ? SendToServerCompanionCancel(roleId) : SendToServerCompanionApply(roleId, ERelationShip_Battle);
}
