// A box is taken as a whole: then all that was in it is marked.
#include "guild/boss/GuildBossAwardReceiveUILogic.h"

#include "data/global/guild/bosses.h"
#include "data/tables/hunts.h"
#include "engine/lang/localise.h"
#include "guild/prize_columns.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "tables/StdFleetBossLayerAward.h"
#include "ui/cells/prizes.h"

// Shows one box of StdFleetBossLayerAward, with either the personal prizes or the guild's, and
// asks the server for the award on a click. OnOpen() sets the box; a tab click or news of the
// award runs ReloadDatas(), which works out the state afresh and sets marks and button by it.
const TemplateOf<GuildBossAwardReceiveUILogic> kTemplate{"GuildFrameSub/GuildBossAwardReceive"};

void GuildBossAwardReceiveUILogic::OnOpen(const Any& param) {
  // Opened without an int, it keeps the box it had.
  if (const int* box = param.TryGet<int>()) mCurDateId = *box;
}
void GuildBossAwardReceiveUILogic::ReloadDatas() {
  enum { Waiting = 1, Taken };
  const auto award = Datas<GuildBoss>().BossAwardInfo;
  const bool isPersonal = mCurSelectType == Personal;
  // The server's state counts only for this very box and on the personal tab. Otherwise it is 0,
  // neither Waiting nor Taken, so marks and button are both off: with box 12 open and awardidpre
  // 11, an award of 1 is ignored.
  const std::uint32_t state = award && int(award->awardidpre) == mCurDateId && isPersonal ? award->award : 0;
  const auto row = FindMetaData<StdFleetBossLayerAward>(mCurDateId);
  mBoxName->text = Localise("ID_FleetBoss_LevelAward", LayerOfBox(mCurDateId));
  ShowPrizes(mAward, isPersonal ? PrizesIn(row, "DailyAward_{0}", "DailyAwardCount_{0}")
                                : PrizesIn(row, "SeasonAward_{0}", "SeasonAwardCount_{0}"));
  for (int i = 0; i < mAward.Size(); ++i) mAward[i].mIsAward.SetActive(state == Taken);
  mPersonalChoose.SetActive(isPersonal);
  mFleetChoose.SetActive(!isPersonal);
  mReceiveDesc->text = Localise(isPersonal ? "ID_FleetBossPersonalAwardDesc" : "ID_FleetBossFleetAwardDesc");
  mReceiveButton.SetActive(state == Waiting);
}
void GuildBossAwardReceiveUILogic::OnClickReceiveButton() { SendToServerBossGetAward(); }
