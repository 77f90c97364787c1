// Shows how many hold each post; the servers decide about a full one.
#include "guild/members/GuildChangePositionUILogic.h"

#include "core/lookups/player_names.h"
#include "data/global/guild/guild.h"
#include "data/global/guild/post_places.h"
#include "data/global/guild/posts.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_CLIENT_FLEET.h"
using namespace PROTO_CLIENT_FLEET;

// Offers the guild's posts with their head counts, marks one and sends it on OK. OnOpen only
// stores the role and a first choice; ReloadDatas draws, and runs again after a touch so that the
// mark follows mChosen.
const TemplateOf<GuildChangePositionUILogic> kTemplate{"GuildFrameSub/ChangePosition"};

void GuildChangePositionUILogic::OnOpen(const Any& param) {
  if (const auto* role = param.TryGet<std::string>()) mRoleId = *role;
  mChosen = EFleetJob_ViceCaptain;
}
void GuildChangePositionUILogic::ReloadDatas() {
  const auto member = Datas<Guild>().GetFleetMemberInfo(mRoleId);
  // Without the member there is neither name nor present post to show, so the dialog closes, also
  // when he turns out to be missing on a later redraw.
  if (!member) return Close();
  mTitleLabel->text =
      Localise("ID_GuildChangePositionSure", GameUtil::GetGuildPositionName(member->job), ToText(member->name));
  for (int job = EFleetJob_ViceCaptain; job <= EFleetJob_hangmu; ++job) {
    const bool toReserve = job == EFleetJob_Member && member->job == EFleetJob_Member;   // he goes there, or comes back
    // The slot is found by the loop's job even where another post is shown in it, so the reserve
    // takes over the place of EFleetJob_Member.
    mPositions[job - 1]->Show(toReserve ? int(EFleetJob_ready) : job);
  }
  // Compares with mJob, which Show has set just above, so this loop must come second.
  for (const auto& position : mPositions) position->mCheckmark.SetActive(position->mJob == mChosen);
}
void GuildChangePositionUILogic::Position::Show(int job) {
  const PostCount count = GetPostCount(job);
  mJob = job;
  mNameLabel->text = GameUtil::GetGuildPositionName(job);
  mNumLabel->text = count.most == kAnyNumber ? ToText(count.held) : Format("{0}/{1}", count.held, count.most);
  // Red begins where held equals most: 4/4 is red, 3/4 isn't.
  mNumLabel->color = count.held >= count.most ? Colour4{1, 0.39f, 0.32f, 1} : Colour4();
}
void GuildChangePositionUILogic::OnClickPosition(int job) {
  mChosen = job;
  ReloadDatas();
}
void GuildChangePositionUILogic::OnClickOKButton() {
  OnSendToServerGuildAppointJob(mChosen, mRoleId);
  Close();
}
