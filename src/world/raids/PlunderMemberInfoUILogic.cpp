/*
 * Shows the escorting team of one convoy and the facts known about it. Show stores the convoy,
 * asks the server for the facts if there are none yet, and opens the page; the answer runs
 * ReloadDatas again.
 */
#include "world/raids/PlunderMemberInfoUILogic.h"

#include "data/global/records.h"
#include "data/global/worldmap/escorts.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/raids.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "world/convoys/convoy_infos.h"
using namespace PROTO_SOCIAL_SLG_ESCORT;

const TemplateOf<PlunderMemberInfoUILogic> kTemplate{"DazuZaVareSubUI/DazuZaVarePlunderMemberInfo"};

PlunderMemberInfoUILogic::PlunderMemberInfoUILogic()
    : mNews(this, &PlunderMemberInfoUILogic::ReloadDatas, OnDelegateReciveSLGPlunderIdentify) {}

void PlunderMemberInfoUILogic::Show(const Ref<TPlunder>& convoy) {
  GetUI<PlunderMemberInfoUILogic>().mPlunder = convoy;
  // Facts already known are not asked for again. The convoy must not be null, as it is read here.
  if (convoy->ShowInfos.empty()) SendSLGPlunderIdentify(ToText(convoy->EscortId));
  Open<PlunderMemberInfoUILogic>();
}

void PlunderMemberInfoUILogic::ReloadDatas() {
  if (!mPlunder) return;
  // Swaps the stored convoy for the one with the same id in the current list. If it has left the
  // list, the page goes on with the one it has.
  if (const auto known = FindBy(Datas<Escorts>().PlunderList, &TPlunder::EscortId, mPlunder->EscortId))
    mPlunder = known;   // the list may have come anew
  mName->text = Localise("ID_SLG_PlunderName", ToText(mPlunder->RoleName));
  mInfos->text = TextOfConvoyInfos(mPlunder->ShowInfos, ConvoyReader::Raider);
  mInfos->Fit();
  const auto& team = mPlunder->TeamData;   // not that of the convoy before, if this one's isn't told
  mTeam->ShowTeam(team ? *team : TSLGTeamData());
}
