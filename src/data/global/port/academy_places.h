// Places of the academy: each recruitment and each training takes one, and its levels bring more.
#pragma once
#include <set>

#include "data/global/crew/growth.h"
#include "data/global/port/port_works.h"

struct StdNPMemberRecruit;
struct StdNPMemberTrain;
namespace PROTO_MEMBER {
struct TMemberProp;
}

enum class QueueType { Recruit = 3, Member, Commander };   // as NPWorkType and StdNPWorkQueue count them

namespace NavalPortMemberHelp {
int GetQueueTotalCount(QueueType type, int addToLevel = 0);
int GetQueueAddNextLv(QueueType type);      // the level that brings another one; 0: none does
int GetWorkingQueueCount(QueueType type);   // works in places of their own kind
int GetWorkingMemberQueueEx();              // crew in training on commanders' places

enum class Room { None, Own, Lent };   // Lent: a commander's place
Room RoomFor(QueueType type);

Row<StdNPMemberRecruit> GetStdMemberRecruit(int memberType, int warshipType);
Row<StdNPMemberTrain> GetStdMemberTrain(const PROTO_MEMBER::TMemberProp& member);
Ref<PortWorks::Work> TrainingOf(const std::string& member);   // running, or finished
bool IsOnLentPlace(const PortWorks::Work& training);          // of one of the crew
Ref<PortWorks::Work> RecruitmentOf(int memberType, int warshipType);
}

Growth GrowthOf(const PROTO_MEMBER::TMemberProp& member);   // crew, or a commander
// Who can be trained, those who are in training first.
// From type 1 on. Some may stay although they can't grow any more: their obj_ids.
List<Ref<PROTO_MEMBER::TMemberProp>> CrewToTrain(int warshipType, const std::set<std::string>& stay = {});
List<Ref<PROTO_MEMBER::TMemberProp>> CommandersToTrain();
float CommandersGainForAcademy(const List<Ref<PROTO_MEMBER::TMemberProp>>& commanders);   // a ratio
List<Ref<PROTO_MEMBER::TMemberProp>> CommandersWhoHelpAcademy();
