// The rest is counted by the servers' clock.
#include "guild/raids/DuplicateItem.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/match_records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "guild/GuildDialog.h"
#include "guild/raids/GuildDuplicateUILogic.h"
#include "guild/raids/raid_questions.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "tables/StdPVE.h"
using namespace PROTO_PVE_ROOM;

// Draws one raid of the list and decides what a touch on it leads to. UpdatePveInfo stores the
// raid in mPveinfo, which the other methods read, so it must run before UpdatePveCd or a touch. A
// touch selects the raid in the owner, then either asks about the remaining rest or answers by the
// raid's status. The rest is the end time, cast to signed 64 bits, minus the server time; zero or
// less means that there is none.
static std::int64_t RestLeft(const PveInfo& raid) { return std::int64_t(raid.Cd->end_time) - CurServerTime(); }

void DuplicateItem::UpdatePveInfo(const Ref<PveInfo>& raid, bool isChosen) {
  mPveinfo = raid;
  const auto row = GetMetaData<StdPVE>(int(raid->pve->pve_id));
  const TTeamInfo& team = *raid->pve->show_team_info;
  mSelect.SetActive(isChosen);
  mDuplicateName->text = row->Name;
  mPlayerCount->text = Localise("ID_Pve_Cur_People_Count", team.member_info.size(), team.Max_Team_Count);
  // Types 2 and 3 have backgrounds of their own; other numbers fall back to the first.
  mBg->spriteName = row->bordercolortype == 2   ? "jiandui_ben02"
                    : row->bordercolortype == 3 ? "jiandui_ben03"
                                                : "jiandui_ben01";
  mTheme->path = PathManager::GetPvePicPath(row->Picture);
  ShowDifficulty(row->checkpointtypedescribe);
  UpdatePveState();
  UpdatePveCd();
}
// Kind 0 hides the badge. Kind 2 has its own background and the others share one; a kind of 4
// still shows the badge, but with an empty label.
void DuplicateItem::ShowDifficulty(int kind) {
  constexpr int kHard = 2, kNamed = 3;   // later ones have no name
  mDifficultyBg.SetActive(kind != 0);
  mDifficulty.SetActive(kind != 0);
  mDifficultyBg->spriteName = kind == kHard ? "大师底" : "大师普通底";
  mDifficulty->text = kind > 0 && kind <= kNamed ? Localise(Format("ID_checkpointtypedescribe{0}", kind)) : "";
}
void DuplicateItem::UpdatePveState() {
  const PVE_STATUS status = mPveinfo->pve->status;
  const auto row = GetMetaData<StdPVE>(int(mPveinfo->pve->pve_id));
  const auto guild = Datas<Guild>().GuildInfo;
  // A guild of level 3 before a closed raid with FleetLevel 5 reads that level 5 is needed.
  // Without guild data that test fails, and the plain status text is used.
  mNoPassLabel->text = status == PVE_STATUS_CLOSE && guild && int(guild->level) < row->FleetLevel
                           ? Localise("ID_Pve_Fleet_Grade_Open", row->FleetLevel)
                       : status == PVE_STATUS_COST_OPEN ? Localise("ID_Pve_Manual_Open")
                                                        : GuildDuplicateUILogic::TextOf(status);
  // TextOf gives an empty text for a status outside its list, and then the mark stays hidden.
  mNoPass.SetActive(status != PVE_STATUS_OPEN && status != PVE_STATUS_PASS && !mNoPassLabel->text.empty());
}
void DuplicateItem::UpdatePveCd() {
  const std::int64_t left = RestLeft(*mPveinfo);
  // The label is left alone once the rest is over, since its node is hidden by then.
  mCD.SetActive(left > 0);
  if (left > 0) mCDLabel->text = GameUtil::FormatTimerString(left);
}

void DuplicateItem::OnClickItem() {
  Owner<GuildDuplicateUILogic>().Select(mPveinfo->pve->pve_id);
  // The rest goes before the status: while it lasts, the player gets only the question about it.
  if (const std::int64_t left = RestLeft(*mPveinfo); left > 0) return AskToEndRest(mPveinfo->pve->pve_id, left);
  OnShowDuplicateInfo();
}
// Gives the first reason that holds, from guild level to earlier raid to waves. For an endless
// raid with an earlier raid and HistoricalMinWaveNum 20, the text names both; without the earlier
// raid it names only the 20 waves.
static std::string WhyClosed(const StdPVE& raid) {
  const auto guild = Datas<Guild>().GuildInfo;
  if (guild && int(guild->level) < raid.FleetLevel) return Localise("ID_Pve_Fleet_Grade_Open", raid.FleetLevel);
  const auto before = raid.PreCopiesId > 0 ? FindMetaData<StdPVE>(raid.PreCopiesId) : Row<StdPVE>();
  const bool isByWaves = raid.PVEType == EndlessMode && raid.HistoricalMinWaveNum > 0;
  if (before && isByWaves)
    return Localise("ID_This_Pve_needs_Pre_Pve_Open2", ToText(before->Name), raid.HistoricalMinWaveNum);
  if (before) return Localise("ID_This_Pve_needs_Pre_Pve_Open", ToText(before->Name));
  return isByWaves ? Localise("ID_PVE_NeedArriveMaxWaveNum", raid.HistoricalMinWaveNum)
                   : Localise("ID_This_Pve_is_yet_open");
}
void DuplicateItem::OnShowDuplicateInfo() {
  const auto tell = [](const std::string& text) { AskInGuild(DialogData(text, Localise("ID_OK"))); };
  switch (mPveinfo->pve->status) {
    case PVE_STATUS_NOT_OPEN: return tell(Localise("ID_This_Pve_Not_Open"));
    case PVE_STATUS_CLOSE: return tell(WhyClosed(*GetMetaData<StdPVE>(int(mPveinfo->pve->pve_id))));
    case PVE_STATUS_COST_OPEN: return AskToOpenRaid(mPveinfo->pve->pve_id);
    case PVE_STATUS_OVER: return tell(Localise("ID_Pve_DuplicateStatus_over"));
    // For a raid that is open, under way or passed, selecting it was the whole answer.
    default: return;
  }
}
