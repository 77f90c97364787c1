// Opens at what is being recruited.
#include "port/academy/NavalPortMemberRecruitUI.h"

#include "core/doors/port.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/crew_names.h"
#include "core/text/durations.h"
#include "core/text/numbers.h"
#include "data/global/port/academy_places.h"
#include "data/global/port/port_buildings.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/welfare_tabs.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NP_MILITARY_ACADEMY.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/StdNPMemberRecruit.h"
#include "ui/framework/touch.h"
using namespace NavalPortHelper;
using NavalPortMemberHelp::RecruitmentOf;

constexpr int kTypes = 6;
// The level itself is enough: a post with UnlockBuild 5 is closed at level 4 and open at 5.
static bool IsOpen(const StdNPMemberRecruit& row) {
  return int(Datas<PortBuildings>().GetNavalBuildingLevel(JUN_XIAO)) >= row.UnlockBuild;
}

void NavalPortMemberRecruitUI::LoadResource() {
  // Once the screen is initialised, a repeated call mustn't load it or attach the callbacks again.
  if (bInitUI) return;
  Screen::LoadResource();
  mWork->onHurry = [this] { Hurry(); };
  mWork->onCancel = [this] { AskToCancel(); };
  AddPressCallback(mMedal, {this, &NavalPortMemberRecruitUI::OnPressMedal});
}
// A recruitment under way decides the choice. Without one the former choice stays, and if there is
// none either, the post that unlocks earliest is taken.
void NavalPortMemberRecruitUI::OnOpen(const Any&) {
  for (const auto& work : Datas<PortWorks>().GetNavalPortWorkListWithType(int(QueueType::Recruit)))
    if (const auto row = FindMetaData<StdNPMemberRecruit>(int(work->produceid))) {
      mChosen = row->ID;
      break;
    }
  const auto posts = SortedBy(&StdNPMemberRecruit::UnlockBuild, EveryRow<StdNPMemberRecruit>());
  if (!mChosen && !posts.empty()) mChosen = posts[0]->ID;
  ShowPosts();
  // Unfolds the group of the chosen post and folds the others: WarshipType 3 is at index 2. The
  // tree has to be filled first, because its size is read here.
  const auto row = FindMetaData<StdNPMemberRecruit>(mChosen);
  for (int i = 0; i < mTree.Size(); ++i) mTree[i].TreeOnOrOff(row && row->WarshipType == i + 1);
}

void NavalPortMemberRecruitUI::ShowPosts() {
  mTree.Fill(kTypes, [](Type& type, int i) {
    const auto posts = RowsWhere(&StdNPMemberRecruit::WarshipType, i + 1);
    // The last argument marks the group as busy if any of its posts is being recruited, which
    // shows even while the group is folded.
    type.Show(PlayerShipHelper::GetShipTypeName(i + 1), i + 1,
              AnyOf(posts, [](auto& row) { return bool(RecruitmentOf(row->MemberType, row->WarshipType)); }));
    // A type without posts still gets one cell, which says that there is nobody.
    type.mChildren.Fill(std::max<std::size_t>(posts.size(), 1),
                        [&](Post& post, int row) { posts.empty() ? post.ShowNobody() : post.Show(*posts[row]); });
  });
}
void NavalPortMemberRecruitUI::ReloadDatas() {
  ShowPosts();
  ShowMedal();
  // With no post chosen, the details on the page are left as they are.
  if (const auto row = FindMetaData<StdNPMemberRecruit>(mChosen)) ShowPost(*row);
}
void NavalPortMemberRecruitUI::Post::Show(const StdNPMemberRecruit& row) {
  mId = row.ID;
  mName->text = GameUtil::GetMemberTypeName(row.MemberType, row.WarshipType);
  mType.SetActive(true);
  mType->spriteName = GameUtil::GetMemberTypeSprite(row.MemberType, row.WarshipType);
  mStatus->text = RecruitmentOf(row.MemberType, row.WarshipType) ? Localise("ID_NavalPort_RecruitStatus") : "";
  mLock.SetActive(!IsOpen(row));
  // Compares with the screen's choice, so Choose has to set mChosen before the posts are drawn
  // again.
  mSelect.SetActive(mId == Owner<NavalPortMemberRecruitUI>().mChosen);
}
void NavalPortMemberRecruitUI::Post::ShowNobody() {
  // Zero makes OnClickNode ignore a touch on this cell.
  mId = 0;
  mName->text = Localise("ID_NavalPort_RecruitNoMember");
  mStatus->text = "";
  mType.SetActive(false);
  mLock.SetActive(false);
  mSelect.SetActive(false);
}

// The New Captain's Card brings a medal, which helps the academy.
void NavalPortMemberRecruitUI::ShowMedal() {
  const auto card = Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_NewPlayer);
  // Having the card isn't enough: with nothing remaining it counts as absent.
  const bool isActive = card && card->Remain != 0;
  mNoMedal.SetActive(!isActive);
  mMedal.SetActive(isActive);
}
void NavalPortMemberRecruitUI::OnPressMedal(SceneObject& pressed, bool isPressed) {
  // One callback serves both ends of the touch: pressing shows the tip beside the medal, letting
  // go hides it.
  isPressed ? ShowBattleTip({Localise("ID_StdCardReward_MembersActivation"), Tip_Left}, &pressed) : HideBattleTip();
}
void NavalPortMemberRecruitUI::OnClickMedalGo() { OpenByName("WelfareCardUILogic", WelfarePage{NEWWELFARE}); }

// Empty without the building or with science level 0. After failed recruitments the text names the
// extra chance, kept in hundredths of a percent: 250 reads 2.5. Otherwise it is a general line.
static std::string BonusText() {   // of science
  const auto building = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(JUN_XIAO);
  const auto& info = Datas<Academy>().RecruitInfo;
  if (!building || building->sciencelevel == 0) return "";
  return info && info->RecruitHightMemFaildCount
             ? Localise("ID_NavalPort_RecruitTip", GameUtil::Round(float(info->HightMemerExtraPer) / 100, 2))
             : Localise("ID_NavalPort_RecruitBonus");
}
// Without a recruitment for this post, work is null and is still passed on, so that the foot can
// follow. The recruit panel appears only for an open post that isn't being recruited.
void NavalPortMemberRecruitUI::ShowPost(const StdNPMemberRecruit& row) {
  const auto work = RecruitmentOf(row.MemberType, row.WarshipType);
  mItemName->text = GameUtil::GetMemberTypeName(row.MemberType, row.WarshipType);
  mMemberType->spriteName = GameUtil::GetMemberTypeSprite(row.MemberType, row.WarshipType);
  mWarshipType->spriteName = PlayerShipHelper::GetShipType(row.WarshipType);
  mBonus->text = BonusText();
  mTime->text = GameUtil::FormatTimerStringClock(row.RecruitTime);
  // Counts the places of the whole queue, not those of this post.
  mPlaces->text = Format("{0}  {1}/{2}", Localise("ID_NavalPort_TrainLocationNum"),
                         NavalPortMemberHelp::GetWorkingQueueCount(QueueType::Recruit),
                         NavalPortMemberHelp::GetQueueTotalCount(QueueType::Recruit));
  mUnlock->text = IsOpen(row) ? "" : Localise("ID_ArsenaProduceUnlock", row.UnlockBuild);
  mRecruitPanel.SetActive(IsOpen(row) && !work);
  ShowRoom(*mRecruitButton, QueueType::Recruit);
  mWork->Show(work);
}

void NavalPortMemberRecruitUI::OnClickRecruitButton() {
  const auto row = GetMetaData<StdNPMemberRecruit>(mChosen);
  // Asked again at the touch, since the places may have filled up after the button was drawn.
  if (NavalPortMemberHelp::RoomFor(QueueType::Recruit) == NavalPortMemberHelp::Room::None)
    return ShowToast(Localise("ID_NavalPort_RecruitErrorTip"), Refusal);
  SendToServerAcademyRecruit(row->MemberType, row->WarshipType);
}
// Looks the work up at the moment of use instead of keeping it, because it can finish while the
// page is open. Null if the post has no row or no recruitment.
static Ref<PortWorks::Work> WorkOf(int post) {
  const auto row = GetMetaData<StdNPMemberRecruit>(post);
  return row ? RecruitmentOf(row->MemberType, row->WarshipType) : nullptr;
}
void NavalPortMemberRecruitUI::Hurry() {
  if (const auto work = WorkOf(mChosen)) Open<NavalPortSpeedUpFrameUILogic>(ToText(work->workid));
}
void NavalPortMemberRecruitUI::AskToCancel() {
  const auto work = WorkOf(mChosen);
  if (!work) return;
  // The work's id is fixed before the question is shown, so a yes cancels the work that was asked
  // about even if another post has been chosen meanwhile.
  const auto cancel = [id = ToText(work->workid)] { SendToServerAcademyCancelRecruit(id); };
  ShowNavalPortDialog(
      DialogData(Localise("ID_NavalPort_RecruitAffirmTip"), Localise("ID_OK"), cancel, Localise("ID_Cancel")));
}
