// Draws results from the rules: those who have joined may not be in the store yet.
#include "port/academy/academy_results.h"

#include <cmath>

#include "core/device/path_manager.h"
#include "core/lookups/nations.h"
#include "core/lookups/ship_grades.h"
#include "core/sound/ui_sound_player.h"
#include "data/gains/member_properties.h"
#include "data/global/crew/members.h"
#include "data/global/port/academy_places.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_NP_MILITARY_ACADEMY.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
using namespace PROTO_NP_MILITARY_ACADEMY;
using PROTO_MEMBER::TMemberProp;

const TemplateOf<NavalPortGetMemberUILogic> kCrew{"NavalPortGetMemberFrame"};
const TemplateOf<NavalPortGetCommonderUILogic> kCommander{"NavalPortGetCommonderFrame"};
const TemplateOf<NavalPortMamberTrainCompletedUI> kTraining{"NavalPortTrainCompletedFrame"};
constexpr int kJoins = 103, kRises = 104;   // sounds

// The sound plays in any case, but without a result of the expected type the grid is left as it
// is. Both lists share one grid, extras last: with 3 members and 2 extras, cells 0 to 2 take
// Members and cells 3 and 4 take extras 0 and 1.
void NavalPortGetMemberUILogic::OnOpen(const Any& param) {
  UISoundPlayer::PlayUISound(kJoins);
  const auto* result = param.TryGet<Ref<TSM_RECRUIT_RESULT>>();
  if (!result || !*result) return;
  const auto &members = (*result)->Members, &extras = (*result)->Members_Ex;
  mRewardGrid.Fill(members.size() + extras.size(), [&](MemberHarvestItem& cell, int i) {
    const bool isExtra = i >= int(members.size());
    cell.ReloadDatas(isExtra ? *extras[i - members.size()] : *members[i], isExtra);
  });
}
void NavalPortGetMemberUILogic::MemberHarvestItem::ReloadDatas(const TAddMember& member, bool isExtra) {
  const auto row = FindMetaData<StdMemberProp>(int(member.member_id));
  mSourceDesc->text = Localise(isExtra ? "ID_NavalPort_RecruitToMemberEx" : "ID_NavalPort_RecruitToMember");
  // An id without a table row hides the whole cell, since ship type and card both need the row.
  SetRootActive(bool(row));
  if (!row) return;
  mShipIcon->spriteName = PlayerShipHelper::GetShipType(row->ship_type);
  // The card wants a stored member, so one is put together from the message and the table row.
  // Designated initialisers must keep the order in which TMemberProp declares its fields.
  mCard->MyReloadDatas(TMemberProp{.std_id = member.member_id,
                                   .member_type = std::uint32_t(row->membertype),
                                   .ship_type = std::uint32_t(row->ship_type),
                                   .level = member.level,
                                   .stage = member.stage},
                       true);
}

void NavalPortGetCommonderUILogic::OnOpen(const Any& param) {
  UISoundPlayer::PlayUISound(kJoins);
  const auto* result = param.TryGet<Ref<TSM_RECRUIT_RESULT>>();
  // Just the first member is shown, hence the check for an empty list before it is taken.
  if (!result || !*result || (*result)->Members.empty()) return;
  const TAddMember& who = *(*result)->Members[0];
  const auto row = FindMetaData<StdMemberProp>(int(who.member_id));
  if (!row) return;
  const auto looks = FindMetaData<StdMember>(row->membericonid);
  mHead->path = looks ? PathManager::GetIconHeadPath(looks->zhihuiguandatu) : "";
  mName->text = ToText(row->member_name);
  mNationality->text = GameUtil::GetCountryName(row->itemcountry);
  mLevel->text = Format("{0}{1}", Localise("ID_Level"), who.level);
}

// Trainings

void NavalPortMamberTrainCompletedUI::OnOpen(const Any&) { UISoundPlayer::PlayUISound(kRises); }
// Forgets the cards, since ReloadDatas adds to mShown and the next opening would otherwise begin
// with the old ones.
void NavalPortMamberTrainCompletedUI::HideUI() {
  PopUp::HideUI();
  mShown.clear();
}
// Takes over the waiting results and puts each in front, so the last to arrive is on top. The
// delay grows with the cards already there: three results at second 10 on an empty list start at
// 10.0, 10.3 and 10.6.
void NavalPortMamberTrainCompletedUI::ReloadDatas() {
  constexpr double kApart = 0.3;   // seconds between the starts of two bars
  // The exchange empties the queue before the loop starts, so a result becomes a card once,
  // however often this runs.
  for (const auto& result : std::exchange(Datas<Academy>().TrainResultQueue, {}))
    if (Datas<Members>().GetMemberProp(ToText(result->MemberObjId)))   // else he is gone
      mShown.insert(mShown.begin(), {result, gClock.seconds + kApart * double(mShown.size())});
  // Every cell is filled again, but the start times stay in mShown, so bars that are already
  // running go on instead of starting over.
  mCompletedItems.Fill(mShown.size(), [&](CompletedItem& cell, int i) { cell.ReloadDatas(*mShown[i].result); });
  // Puts the bars in place at once, so that refilled cells don't wait for the next frame to show
  // their own values.
  OnUpdate();
}
void NavalPortMamberTrainCompletedUI::OnUpdate() {
  PopUp::OnUpdate();
  for (int i = 0; i < mCompletedItems.Size(); ++i) mCompletedItems[i].Run(float(gClock.seconds - mShown[i].since));
}

// Lists the properties at the new level, one to a line, with the old value in front where it
// differs. The two levels are matched by index, so both lists must have the same order; an entry
// the old list lacks gets no arrow.
static std::string GainsOf(const Row<StdMemberProp>& row, int before, int now) {
  const auto old = MemberHelp::GetMemberProperty(row, std::uint32_t(before)),
             later = MemberHelp::GetMemberProperty(row, std::uint32_t(now));
  std::string text;
  for (std::size_t i = 0; i < later.size(); ++i) {
    // Both ends count: with UnlockRank 5 and MaxRankLimit 10, a property is listed from level 5 up
    // to and including 10.
    if (later[i].MaxRankLimit < now || now < later[i].UnlockRank) continue;
    const bool hasGrown = i < old.size() && old[i].Value != later[i].Value;
    text += Format("{0}{1} {2}{3}{4}", text.empty() ? "" : "\n", later[i].Description,
                   hasGrown ? Format("{0} → ", old[i].UIValue()) : "", later[i].UIValue(), later[i].Display);
  }
  return text;
}

void NavalPortMamberTrainCompletedUI::CompletedItem::ReloadDatas(const TSM_TRAIN_RESULT& result) {
  const auto member = Datas<Members>().GetMemberProp(ToText(result.MemberObjId));
  const auto row = GetMetaData<StdMemberProp>(int(member->std_id));
  if (!row) return;
  const Growth growth = GrowthOf(*member);
  // Turns level and experience into one number: level 7 with 300 of 1200 gives 7.25. The cap keeps
  // a full bar from passing for the next level, so 1200 of 1200 gives 7.999. At the highest level,
  // or where nothing is needed, the fraction is 0.
  const auto at = [&](std::uint32_t level, std::int64_t exp) {
    const std::int64_t need = int(level) < growth.highest ? growth.need(int(level)) : 0;
    return float(level) + (need > 0 ? std::min(float(exp) / float(need), 0.999f) : 0);
  };
  mNeed = growth.need;
  mHighest = growth.highest;
  mFrom = at(result.OldLevel, result.OldExp);
  // The end is read from the stored member and the start from the result. Should the store lie
  // behind, the max keeps the bar still instead of letting it run backwards.
  mTo = std::max(mFrom, at(member->level, member->level_exp));
  mCard->MyReloadDatas(member, false);
  mName->text = ToText(row->member_name);
  // The science and extra parts are left out when they are 0: 500 with 50 from science and no
  // extra reads as 500 + 50.
  mGetExp->text = Localise("ID_Member_CurGetExp", result.AwardExp) +
                  (result.AwardScienceExp ? Format(" [94E57C]+ {0}[-]", result.AwardScienceExp) : "") +
                  (result.AwardExtraExp ? Format(" [ffff00]+ {0}[-]", result.AwardExtraExp) : "");
  mHasExtra = result.AwardExtraExp != 0;
  mGains = member->member_type == Members::kCommander ? "" : GainsOf(row, int(result.OldLevel), int(result.NewLevel));
}
// Works out the whole state from the seconds since the start, so skipped frames do no harm. From
// 7.5 to 9.25, after 1 second now is 8.5: the bar is half full and the label goes from 7 to 8. It
// ends after 1.75 seconds.
void NavalPortMamberTrainCompletedUI::CompletedItem::Run(float seconds) {
  constexpr float kSpeed = 1;   // levels a second
  // A card whose turn has not come gets negative seconds; holding them at 0 keeps it at mFrom.
  const float now = std::min(mFrom + std::max(seconds, 0.f) * kSpeed, mTo);
  const int level = int(now), first = int(mFrom);
  // mNeed is empty until the cell has been filled. Without that test the initial mHighest of 0
  // would make such a cell look full.
  const bool isFull = mNeed && level >= mHighest;
  const std::int64_t need = mNeed ? mNeed(level) : 0;
  mExpProgressBar->SetQuietly(isFull ? 1 : now - float(level));
  // Rounded because the fraction is a float: cutting it off could show one point less than the
  // member has.
  mExpValue->text = isFull     ? Localise("ID_MaxArrvial")
                    : need > 0 ? Format("{0}/{1}", std::int64_t(std::round((now - float(level)) * float(need))), need)
                               : "";
  mLevel->text = Format(level > first ? "{0}{1} → {2}" : "{0}{1}", Localise("ID_Level"), first, level);
  // At the end std::min returns mTo itself, so this comparison is exact and the tip and the gains
  // do appear with the last step.
  mUpLvTip.SetActive(mHasExtra && now >= mTo);
  mProperties->text = now >= mTo ? mGains : "";
}
