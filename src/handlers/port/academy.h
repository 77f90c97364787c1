// Recruits, trains and dismisses the crew.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveAcademyRecruitInfo;   // what science adds to it
inline Notification<>
    OnDelegateReceiveAcademyRecruitResult;   // of a recruitment or a training: it waits in Datas<Academy>()

void SendToServerAcademyRecruit(int memberType, int warshipType);
void SendToServerAcademyCancelRecruit(const std::string& workId);
void SendToServerAcademyRecruitMember(const std::string& workId);   // it is finished
void SendToServerAcademyTrain(const std::string& memberObjId);
void SendToServerAcademyCancelTrain(const std::string& workId);
void SendToServerAcademyTrainExp(const std::string& workId);   // it is finished
void SendToServerAcademyOutMember(const List<std::string>& memberObjIds);
}
