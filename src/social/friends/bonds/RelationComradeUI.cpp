// Who is here comes first, then who left last.
#include "social/friends/bonds/RelationComradeUI.h"

#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_FRIEND.h"
#include "social/friends/bonds/bonds.h"
#include "tables/StdFriendshipTask.h"
#include "tables/StdRelationshipLevel.h"
using namespace PROTO_COMPANION;
using namespace PROTO_COMPANION_TASK;

// Gathers the friends of three kinds of bond in one list, sorts it and shows a row for each. A row
// first shows the friend as any FriendCard does, and then ShowNextLevel adds the task that leads
// on, if there is one. The list must be sorted before the grid is filled, because the rows read it
// by index.
const TemplateOf<RelationComradeUI> kTemplate{"FriendFrameSubUI/ComradesSubUI"};

void RelationComradeUI::ReloadDatas() {
  // Emptied first, or each reload would add everybody again.
  mComradesData.clear();
  for (int type : {ERelationShip_Battle, ERelationShip_Companion, ERelationShip_Companion2})
    for (const auto& item : Datas<Companions>().GetCompanionDataList(type)) mComradesData.push_back(item);
  const auto place = [](const FriendItemData& item) {
    const std::int64_t left = PersonOf(item).left;
    // False comes before true, so those whose left is 0 lead. Among the others the minus turns the
    // order round: 900 gives -900 and comes before 500 with -500.
    return std::pair(left != 0, -left);
  };
  Sort(mComradesData, [=](auto& a, auto& b) { return place(*a) < place(*b); });
  mRows.Fill(mComradesData.size());
  mNoFriend.SetActive(mComradesData.empty());
}
void RelationComradeUI::OnClickPrivilegeButton() { PushUIBase(&*mPrivilegeDialog); }

void RelationComradeUI::RelationComradeItem::InitData(const Ref<FriendItemData>& item) {
  ShowFriend(item);
  ShowNextLevel();
}
void RelationComradeUI::RelationComradeItem::ShowNextLevel() {
  const CompanionUnit& bond = *mItem->Companion;
  // Only a battle bond below its top level can have something to show here.
  const bool canRise =
      bond.unRelationType == ERelationShip_Battle && int(bond.unLevel) < FindBond(mItem->Companion)->Top();
  const auto tasks = Datas<Companions>().GetCompanionTaskInfo(mItem->Data->role_id);
  const bool isShown = canRise && !tasks.empty();
  mLevelUp.SetActive(isShown);
  mCondition.SetActive(isShown);
  mProgress.SetActive(isShown);
  // Hidden before the early return, so that a row filled again for somebody else does not keep the
  // old warning.
  mNotEnough.SetActive(false);
  if (!isShown) return;
  // Only the first task is shown, and the warning below depends on its status too.
  const TTaskUint& task = *tasks[0];
  mProgress->text = Localise("ID_Companion_Task_Progress", task.progress, task.totalprogress);
  const auto row = FindMetaData<StdFriendshipTask>(int(task.taskid));
  mCondition->text = row ? ToText(row->TaskDescribe) : "";
  const auto next = GoalOf(bond);
  // Warns when the task is done but the friendship is not yet enough: 80 of a needed 100 shows it,
  // 100 does not.
  mNotEnough.SetActive(task.status == ETaskStatus_finish && next &&
                       std::int64_t(mItem->Data->unValue) < next->NeedFriendDegree);
}
