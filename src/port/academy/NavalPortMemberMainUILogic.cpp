// Asks for each finished work once.
#include "port/academy/NavalPortMemberMainUILogic.h"

#include "data/global/crew/members.h"
#include "data/global/port/academy_places.h"
#include "data/global/port/port_buildings.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NP_MILITARY_ACADEMY.h"
#include "port/academy/NavalPortMemberTrainUI.h"
#include "port/academy/academy_results.h"
#include "port/place/enter_building.h"
#include "tables/StdMemberProp.h"
using namespace NavalPortHelper;

const TemplateOf<NavalPortMemberMainUILogic> kTemplate{"NavalPortMemberFrame"};
// Ties the building to this screen: the door for JUN_XIAO opens it.
const PortDoor kDoor{JUN_XIAO, [] { Open<NavalPortMemberMainUILogic>(); }};

NavalPortMemberMainUILogic::NavalPortMemberMainUILogic() : BuildingScreen(JUN_XIAO, "ID_NavalPort_Academy") {}

void NavalPortMemberMainUILogic::OnOpen(const Any& param) {
  // The training tabs keep their chosen member for as long as a visit lasts;
  // NavalPortTrainUI::ShowUI compares the visits.
  NavalPortTrainUI::BeginVisit();
  BuildingScreen::OnOpen(param);
}
void NavalPortMemberMainUILogic::ShowUI(const Any& param) {
  BuildingScreen::ShowUI(param);
  // Work that is still finished when the screen is shown again is asked for again.
  mClaimed.clear();
  SendWorkFinish();
}
// Runs on each change of the works as well, perhaps before an earlier request is answered. The id
// is therefore noted before sending, and a noted one is skipped.
void NavalPortMemberMainUILogic::SendWorkFinish() {
  for (const auto type : {QueueType::Recruit, QueueType::Member, QueueType::Commander})
    for (const auto& work : Datas<PortWorks>().GetNavalWorkList(JUN_XIAO, int(type))) {
      const std::string id = ToText(work->workid);
      if (work->status != PROTO_NAVALPORTBUILDING::WorkStatus_finish || mClaimed.Contains(id)) continue;
      mClaimed.push_back(id);
      (type == QueueType::Recruit ? SendToServerAcademyRecruitMember : SendToServerAcademyTrainExp)(id);
    }
}

void NavalPortMemberMainUILogic::OnUpdate() {
  BuildingScreen::OnUpdate();
  PushGetMemberUI();
}
// Called each frame. While one of the result windows is open it does nothing, which puts the
// results in a row; recruits come before trainings.
void NavalPortMemberMainUILogic::PushGetMemberUI() {
  for (const char* window :
       {"NavalPortGetMemberUILogic", "NavalPortGetCommonderUILogic", "NavalPortMamberTrainCompletedUI"})
    if (IsOpenByName(window)) return;
  auto& academy = Datas<Academy>();
  while (!academy.RecruitResultQueue.empty()) {
    const auto result = academy.RecruitResultQueue.front();
    // Taken out before its window opens, so the next frame can't show it twice. The copy above
    // keeps the result alive.
    academy.RecruitResultQueue.erase(academy.RecruitResultQueue.begin());
    const auto who = result->Members.empty() ? Row<StdMemberProp>()
                                             : FindMetaData<StdMemberProp>(int(result->Members[0]->member_id));
    // A result without members, or with one the tables don't know, is dropped, and the loop goes
    // on to the next.
    if (!who) continue;
    if (who->membertype == int(Members::kCommander)) return void(Open<NavalPortGetCommonderUILogic>(result));
    return void(Open<NavalPortGetMemberUILogic>(result));
  }
  std::erase_if(academy.TrainResultQueue, [](const auto& result) {   // he has left meanwhile
    return !Datas<Members>().GetMemberProp(ToText(result->MemberObjId));
  });
  // Unlike a recruit, the training result stays in the queue here and the window gets no
  // parameter.
  if (!academy.TrainResultQueue.empty()) Open<NavalPortMamberTrainCompletedUI>();
}
