/*
 * Fills a tabbed page with the gatherings that one channel holds, or with the country's chat.
 * ShowUI asks the server for the list, and the answers and later changes come back through mNews
 * and mChanges, which both run ReloadDatas. That takes the chosen tab's channel, copies its
 * gatherings from WarRallies into mRallies and lets the grid draw them row by row through
 * ShowItem. An Item keeps its own gathering, so that its buttons can open the team page or move
 * the map to the target.
 */
#include "world/orders/SLGWarAssembleUILogic.h"

#include "core/text/dates.h"
#include "data/global/worldmap/war_grids.h"
#include "data/global/worldmap/war_rallies.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/rallies.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "world/map/SLGMapSubSystem.h"
#include "world/orders/ArmyGroupStationedUILogic.h"

const TemplateOf<SLGWarAssembleUILogic> kTemplate{"SLGWarSubUI/SLGWarAssembleFrame"};

namespace {
struct Channel {
  SLGWarAssembleChannelType type;
  const char* caption;
};
}
// The order here is the order of the tabs: the tab index picks both the caption and the channel
// type. The number handed to OnOpen is such an index too, so moving an entry changes which tab a
// caller opens.
constexpr Channel kChannels[] = {{Channel_All, "ID_SlgWarChannelAll"},     {Channel_Country, "ID_SlgWarChannelCountry"},
                                 {Channel_Fleet, "ID_SlgWarChannelFleet"}, {Channel_Defend, "ID_SlgWarChannelDefend"},
                                 {Channel_My, "ID_SlgWarChannelMy"},       {Channel_Chat, "ID_SlgWarChannelChat"}};

SLGWarAssembleUILogic::SLGWarAssembleUILogic()
    : mNews(this, &SLGWarAssembleUILogic::ReloadDatas, OnReceiveSLGFightGroupList, OnReceiveSLGWarFightGroupInfo),
      mChanges(this, &SLGWarAssembleUILogic::ReloadDatas, OnReceiveSLGFightGroupUpdate, OnReceiveSLGFightGroupAppend,
               OnReceiveSLGFightGroupRemove, OnReceiveSLGWarFightGroupDepart, OnReceiveSLGWarFightGroupUpdateMapTeam) {}

void SLGWarAssembleUILogic::OnOpen(const Any& param) {
  // A parameter that holds no int leaves the current tab as it is.
  if (const auto* tab = param.TryGet<int>()) mTabs.SetCurTagIndex(*tab);
}
void SLGWarAssembleUILogic::ShowUI(const Any& param) {
  SendSLGGetFightGroupList();
  Screen::ShowUI(param);
  mChatUI->Refresh();
}

void SLGWarAssembleUILogic::ReloadDatas() {
  mTabs.Fill(std::size(kChannels), [](LabelledTag& tab, int i) { tab.mLabel->text = Localise(kChannels[i].caption); });
  const SLGWarAssembleChannelType channel = kChannels[mTabs.CurTagIndex()].type;
  mList.SetActive(channel != Channel_Chat);
  mChatNode.SetActive(channel == Channel_Chat);
  if (channel == Channel_Chat) return;   // it hears by itself what is said
  // The list must be replaced before Fill, because ShowItem looks up its row in mRallies. On the
  // chat tab neither is touched.
  mRallies = Datas<WarRallies>().GetMapWarFightInfoByType(channel);
  mWarInfoGrid.Fill(mRallies.size());
}
void SLGWarAssembleUILogic::ShowItem(Item& item, int row) { item.UpdateItem(mRallies[std::size_t(row)]); }

static bool IsFull(const PROTO_SOCIAL_SLG_WAR_FIGHTGROUP::TFightGroup& rally) {
  return rally.PlayerNum >= rally.MaxPlayerNum;
}
void SLGWarAssembleUILogic::Item::UpdateItem(const Ref<Rally>& rally) {
  mInfo = rally;
  // Defence is tested before fleet, so a gathering with both Action and Type set is labelled as a
  // defence.
  const bool isDefence = rally->Action != 0, isFleet = rally->Type != 0;
  const Cell cell = SLGWarMapDataIdToPos(int(rally->TarGridID));
  mTypeName->text = isDefence ? "[DD8D65]" + Localise("ID_SlgWarChannelDefend")
                    : isFleet ? "[72CFCE]" + Localise("ID_SlgWarChannelFleet")
                              : "[6AA8E2]" + Localise("ID_SlgWarChannelCountry");
  mFleetname->text = Format("{0}-{1}", rally->FleetName, rally->OriginatorName);
  mTime->text = Localise("ID_SlgPublishTime", ToText(LocalTime(rally->OriginatTime), "yyyy/MM/dd HH:mm"));
  mChatInfo->text = Localise(isDefence ? "ID_SLGDefenseInfo" : "ID_SLGFightInfo", Format("({0},{1})", cell.x, cell.y),
                             Format("({0}/{1})", rally->PlayerNum, rally->MaxPlayerNum));
  // A defence is never ready in this sense: its button offers help until the gathering is full.
  // For an attack, 3 players with a minimum of 3 are enough, and so is the player's own presence
  // below that number.
  const bool isReady = !isDefence && (rally->PlayerNum >= rally->MinPlayerNum || Datas<WarRallies>().IsIn(*rally));
  mDetailsBtn.SetText(Localise(IsFull(*rally) || isReady ? "ID_SlgBtnDetails"
                               : isDefence               ? "ID_SlgBtnHelp"
                                                         : "ID_SlgBtnJoin"));
}
void SLGWarAssembleUILogic::Item::OnClickDetailsBtn() {   // who calls a defence sends his own teams to it later
  const bool isDefence = mInfo->Action != 0;
  // A defence opens for joining even when it is full or the player is in it already; an attack is
  // then opened just to look at.
  const bool isOnlyToSee = !isDefence && (IsFull(*mInfo) || Datas<WarRallies>().IsIn(*mInfo));
  ArmyGroupStationedUILogic::Show(
      int(mInfo->TarGridID), isOnlyToSee ? ArmyGroupStationedUILogic::Concentrate : ArmyGroupStationedUILogic::Join,
      mInfo);
}
void SLGWarAssembleUILogic::Item::OnClickFastLook() {
  const auto map = SLGMapSubSystem::Current();
  // The grid number is copied before Close, so the jump needs nothing from mInfo afterwards.
  // Without a current map the click merely closes the page.
  const int grid = int(mInfo->TarGridID);
  Owner<SLGWarAssembleUILogic>().Close();
  if (map) map->GoToGrid(grid);
}
