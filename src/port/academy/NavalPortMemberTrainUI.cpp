// While somebody trains, a second bar runs ahead of his experience.
#include "port/academy/NavalPortMemberTrainUI.h"

#include <cmath>
#include <utility>

#include "core/device/path_manager.h"
#include "core/doors/port.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "core/text/numbers.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/crew/members.h"
#include "data/global/port/port_view.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NP_MILITARY_ACADEMY.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "tables/StdNPMemberTrain.h"
#include "tables/StdSkill.h"
#include "ui/framework/touch.h"
using namespace NavalPortMemberHelp;

void NavalPortTrainUI::LoadResource() {
  // Keeps a second call from loading the screen and attaching the callbacks again.
  if (bInitUI) return;
  Screen::LoadResource();
  mWork->onHurry = [this] { Hurry(); };
  mWork->onCancel = [this] { AskToCancel(); };
}

// Commanders form a single group whatever the index. Crew are grouped by type of ship, index 0
// being type 1, and mStaying, the ids listed so far, goes along with the question.
List<Ref<NavalPortTrainUI::Member>> NavalPortTrainUI::Group(int index) const {
  return mType == QueueType::Commander ? CommandersToTrain() : CrewToTrain(index + 1, mStaying);
}
// Looked up afresh each time, because the member can leave while the page is open; callers have to
// expect null.
Ref<NavalPortTrainUI::Member> NavalPortTrainUI::Chosen() const { return Datas<Members>().GetMemberProp(mChosen); }

void NavalPortTrainUI::ShowUI(const Any& param) {
  // The exchange notes the current visit and compares the former one in a single step. Within the
  // same visit the choice is kept as long as the member still exists; otherwise everything below
  // starts anew.
  if (std::exchange(mVisit, sVisit) == sVisit && Chosen()) return Screen::ShowUI(param);
  mChosen = "";
  mStaying.clear();
  // Takes the first member listed, then lets the first one in training replace him. With A idle
  // and B and C training, the choice goes from A to B and stays there.
  for (int i = 0; i < Groups(); ++i)
    for (const auto& member : Group(i))
      if (mChosen.empty() || (!TrainingOf(mChosen) && TrainingOf(member->obj_id))) mChosen = member->obj_id;
  Screen::ShowUI(param);
  const auto chosen = Chosen();
  // A single group is unfolded whenever somebody is chosen. Among several it is the one for his
  // type of ship: type 2 is at index 1.
  for (int i = 0; i < mTree.Size(); ++i)
    mTree[i].TreeOnOrOff(chosen && (Groups() == 1 || int(chosen->ship_type) == i + 1));
}

void NavalPortTrainUI::ReloadDatas() {
  mTree.Fill(std::size_t(Groups()), [this](Type& type, int i) {
    const auto members = Group(i);
    // Remembers everyone who has been listed; ShowUI forgets them when it chooses anew.
    for (const auto& member : members) mStaying.insert(member->obj_id);
    // The title shows how many of the group are training, as in 2/5 for two out of five.
    const auto busy = std::ranges::count_if(members, [](auto& member) { return bool(TrainingOf(member->obj_id)); });
    const std::string name =
        mType == QueueType::Commander ? Localise("ID_Commander_ShowAll") : PlayerShipHelper::GetShipTypeName(i + 1);
    type.Show(members.empty() ? name : Format("{0}  {1}/{2}", name, busy, members.size()),
              mType == QueueType::Commander ? 0 : i + 1, busy > 0);
    // The comparison counts as 1 for crew and 0 for commanders. An empty crew group so gets one
    // row for the notice, while an empty list of commanders gets none.
    const std::size_t rows = std::max(members.size(), std::size_t(mType == QueueType::Member));
    type.mChildren.Fill(rows, [&](Trainee& row, int at) {
      members.empty() ? row.ShowNobody() : row.Show(*members[at], ToText(members[at]->obj_id) == mChosen);
    });
  });
  // The details and the notice exclude each other, and without a chosen member ShowMember isn't
  // called.
  const auto chosen = Chosen();
  mItemInfo.SetActive(bool(chosen));
  mNoItemInfo.SetActive(!chosen);
  mNoHaveTip->text = Localise(mType == QueueType::Commander ? "ID_NavalPort_AcademyNoCommanderTip"
                                                            : "ID_NavalPort_AcademyNoMemberTip");
  ShowPlaces();
  if (chosen) ShowMember(chosen);
}
void NavalPortTrainUI::Trainee::ShowNobody() {
  // An empty id marks the row as standing for nobody.
  mId.clear();
  mName->text = Localise("ID_NavalPort_TrainNoMember");
  mLevel->text = mStatus->text = mStar->spriteName = "";
  mTraining.SetActive(false);
  mSelect.SetActive(false);
}
// A member without a table row is still listed, with his level and state but without name or
// stars.
void NavalPortTrainUI::Trainee::Show(const Member& member, bool isChosen) {
  constexpr Colour4 kLent = ColourOf(255, 190, 60);   // he takes a commander's place
  const auto row = FindMetaData<StdMemberProp>(int(member.std_id));
  mId = member.obj_id;
  mName->text = row ? ToText(row->member_name) : "";
  mStar->spriteName = row ? GameUtil::StarsName(row->memberstar) : "";
  mLevel->text = Format("{0}{1}", Localise("ID_Level"), member.level);
  mStatus->text = Datas<Members>().GetMemberIsServiceing(mId) ? Localise("ID_Member_Serviceing") : "";
  const auto training = TrainingOf(mId);
  mTraining.SetActive(bool(training));
  // Tells a trainee on a commander's place from one on an ordinary place, who gets the default
  // colour.
  mTraining->color = training && IsOnLentPlace(*training) ? kLent : Colour4();
  mSelect.SetActive(isChosen);
}

void NavalPortTrainUI::ShowPlaces() {
  // next is the level that brings another place, and 0 leaves the hint empty. lent counts the crew
  // who train on commanders' places.
  const int next = GetQueueAddNextLv(mType), lent = GetWorkingMemberQueueEx();
  // Lent places are taken as far as commanders are concerned: one commander and one lent place
  // read as 2. The second line of text explains why the count exceeds the commanders in training.
  const int busy = GetWorkingQueueCount(mType) + (mType == QueueType::Commander ? lent : 0);
  mNextPlace->text = next ? Format("{0}  [ffb400]{1}[-]", Localise("ID_NavalPort_AcademyUnlockTip"), next) : "";
  mPlaces->text = Format("{0}  {1}/{2}", Localise("ID_NavalPort_TrainLocationNum"), busy, GetQueueTotalCount(mType));
  if (mType == QueueType::Commander && lent) mPlaces->text += "\n" + Localise("ID_NavalPort_MemberOccupation");
  // The crew's page gets an empty list, which also clears the grid.
  const auto helpers = mType == QueueType::Commander ? CommandersWhoHelpAcademy() : List<Ref<Member>>();
  const float help = CommandersGainForAcademy(helpers);
  mHelpers->text = help > 0 ? Localise("ID_NavalPort_CommanderScienceTip", help) : "";
  mHelpersGrid.Fill(helpers.size(), [&](CommanderSkillIcon& cell, int i) { cell.ReloadData(*helpers[i]); });
}
void NavalPortTrainUI::CommanderSkillIcon::Init() { AddPressCallback(mIcon, {this, &CommanderSkillIcon::OnPress}); }
void NavalPortTrainUI::CommanderSkillIcon::ReloadData(const Member& commander) {
  const auto row = GetMetaData<StdMemberProp>(int(commander.std_id));
  const auto looks = FindMetaData<StdMember>(row->membericonid);
  mIcon->path = looks ? PathManager::GetIconHeadPath(looks->Smallicon) : "";
  // Kept for OnPress, which has no member at hand when the icon is touched.
  mEffect = ToText(row->effectDes);
}
void NavalPortTrainUI::CommanderSkillIcon::OnPress(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowBattleTip({mEffect, Tip_Top}, &pressed) : HideBattleTip();
}

// As a fraction: the server's 1500 becomes 0.15. Until RecruitInfo has come it is 0, and the page
// shows plain experience.
float NavalPortTrainUI::Bonus() const {
  const auto& info = Datas<Academy>().RecruitInfo;
  if (!info) return 0;
  return float(mType == QueueType::Commander ? info->TrainCommanderExtraPer : info->TrainMemberExtraPer) / 10'000;
}
// What a whole training brings, bonus included: 200 with a bonus of 0.15 gives 200 + 30 = 230.
// Without a row for this member it is 0.
int NavalPortTrainUI::ExpOf(const Member& member) const {
  const auto row = GetStdMemberTrain(member);
  return row ? row->Exp + int(std::lround(Bonus() * float(row->Exp))) : 0;
}

static std::string SkillsOf(const PROTO_MEMBER::TMemberProp& commander) {   // what he can't do yet is grey
  const int stage = int(commander.stage), level = int(commander.level);
  std::string text;
  // The separator depends on the text so far, so a skill without a row leaves neither a gap nor a
  // leading dot.
  const auto add = [&](int id, bool isLearned) {
    if (const auto skill = FindMetaData<StdSkill>(id))
      text += Format(isLearned ? "{0}[D2B987]{1}[-]" : "{0}[969696]{1}[-]", text.empty() ? "" : "  ·  ", skill->name);
  };
  if (const auto skill = CommanderHelper::GetCommanderPoitiveSkill(commander.std_id, stage, level))
    add(skill->mSkillId, true);
  // Both conditions must hold: a skill for stage 2 and level 10 stays grey at stage 2 and level 9.
  for (const auto& skill : CommanderHelper::GetOtherSkills(commander.std_id, stage, level))
    add(skill.mSkillId, stage >= skill.mUnlockStage && level >= skill.mUnlockLevel);
  return text;
}

// Needs a member who exists; ReloadDatas tests for that. The row for the training may be missing,
// and then experience and time stay empty.
void NavalPortTrainUI::ShowMember(const Ref<Member>& member) {
  const auto who = FindMetaData<StdMemberProp>(int(member->std_id));
  const auto row = GetStdMemberTrain(*member);
  const auto work = TrainingOf(mChosen);
  const bool isCommander = mType == QueueType::Commander;
  mCard->MyReloadDatas(member, false);
  mName->text = who ? ToText(who->member_name) : "";
  mProperties.SetActive(!isCommander);
  mBuffs.SetActive(!isCommander);
  mSkills.SetActive(isCommander);
  // Commanders show skills where crew show properties and buffs, so just the visible half is
  // filled.
  if (isCommander)
    mSkills->text = SkillsOf(*member);
  else {
    MemberPropertyManager::GetPropertyText(*member, mProperties, MemberPropertyItem::Style2);
    MemberPropertyManager::GetBuffText(*member, mBuffs, MemberPropertyItem::Style2, member->pormote_rank);
  }
  // Turns the fraction into percent: 0.15 is shown as 15. During a training the text is a
  // different one, without the number.
  mScience->text = work ? Localise("ID_NavalPort_AcademyScienceEndTip")
                        : Localise("ID_NavalPort_AcademyScienceTip", GameUtil::Round(Bonus() * 100, 2));
  // The green part is the bonus alone: with 200 from the table and 230 in all it reads + 30.
  mGetExp->text = row ? Localise("ID_Member_CurGetExp", row->Exp) +
                            (Bonus() > 0 ? Format(" [94E57C]+ {0}[-]", ExpOf(*member) - row->Exp) : "")
                      : "";
  mTime->text = row ? GameUtil::FormatTimerStringClock(row->TrainTime) : "";
  // The panel for starting gives way to the foot of the running work, which gets null when there
  // is none.
  mTrainPanel.SetActive(!work);
  ShowRoom(*mTrainButton, mType);
  mWork->Show(work);
  // Comes last and is also called by OnUpdate, which moves the bars without drawing the rest
  // again.
  ShowGrowth();
}

// Through every level that the training has brought so far
void NavalPortTrainUI::ShowGrowth() {
  const auto member = Chosen();
  if (!member) return;
  const auto work = TrainingOf(mChosen);
  // now is what the member has, then what he would have if the training ended at this moment. With
  // half of it done, 230 brings 115; fractions are cut off. Without a training both are the same.
  const Growth now = GrowthOf(*member),
               then = now.After(work ? int(WorkClock(*work).Done() * float(ExpOf(*member))) : 0);
  // How full a bar is: 150 of 200 gives 0.75. At the highest level, or where nothing is needed, it
  // is full, and need isn't asked once growth is full.
  const auto part = [](const Growth& growth) {
    const std::int64_t need = growth.IsFull() ? 0 : growth.need(growth.level);
    return need > 0 ? std::min(float(growth.exp) / float(need), 1.f) : 1.f;
  };
  // After a new level the two bars would measure different levels. Going from 0.9 of level 4 to
  // 0.2 of level 5, the old bar would cover the new one, so it is set to 0.
  const bool hasRisen = then.level > now.level;
  mExpProgressBar->SetQuietly(hasRisen ? 0 : part(now));
  mExpAfterBar->SetQuietly(part(then));
  mExpValue->text = then.IsFull() ? Localise("ID_MaxArrvial") : Format("{0}/{1}", then.exp, then.need(then.level));
  // Puts the new level in front of the text set just above, so it has to come second.
  if (hasRisen) mExpValue->text = Format("[94E57C]{0}{1}[-]  {2}", Localise("ID_Level"), then.level, mExpValue->text);
}
// Frames matter to the bars only while a work is shown; otherwise ReloadDatas has drawn them
// already.
void NavalPortTrainUI::OnUpdate() {
  mWork->CountDown();
  if (mWork->IsVisible()) ShowGrowth();
}

void NavalPortTrainUI::OnClickTrainButton() {
  // Copies the id, since the dialog may be answered after another member has been chosen.
  const auto train = [id = mChosen] { SendToServerAcademyTrain(id); };
  // A place of one's own starts the training at once, a lent one asks first, and with none nothing
  // is sent.
  switch (RoomFor(mType)) {
    case Room::Own: return train();
    case Room::Lent:
      return ShowNavalPortDialog(
          DialogData(Localise("ID_NavalPort_TrainMemberTip"), Localise("ID_OK"), train, Localise("ID_Cancel")));
    case Room::None:
      // Commanders without a single place get a different message from those whose places are all
      // taken.
      return ShowToast(Localise(mType == QueueType::Commander && !GetQueueTotalCount(mType)
                                    ? "ID_NavalPort_TrainNoCommanderPosition"
                                    : "ID_NavalPort_AcademyTrainLocationFull"),
                       Refusal);
  }
}
void NavalPortTrainUI::Hurry() {   // who can't grow any more is let go
  const auto work = TrainingOf(mChosen);
  const auto member = Chosen();
  // The work may have finished, or the member left, since the button was drawn.
  if (!work || !member) return;
  if (GrowthOf(*member).IsFull()) return SendToServerAcademyCancelTrain(ToText(work->workid));
  Open<NavalPortSpeedUpFrameUILogic>(ToText(work->workid));
}
void NavalPortTrainUI::AskToCancel() {
  const auto work = TrainingOf(mChosen);
  if (!work) return;
  // The id is taken before the question, so the answer applies to that training whatever is chosen
  // by then.
  const auto cancel = [id = ToText(work->workid)] { SendToServerAcademyCancelTrain(id); };
  ShowNavalPortDialog(
      DialogData(Localise("ID_NavalPort_AcademyCancelTrainTip"), Localise("ID_OK"), cancel, Localise("ID_Cancel")));
}
