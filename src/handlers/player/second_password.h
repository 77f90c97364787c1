// A second password that guards trades, and the phone that it is bound to. Answers come as
// TypeEvent<TSM_CODE_NUMBER>(), TypeEvent<TSM_PASSWORD_INFO>() and TypeEvent<TSM_ERROR>(), all of
// PROTO_SECOND_PASSWORD.
#pragma once
#include <string>

inline namespace NetDataReceiver_Depot {
void SendQERUEST_DATE();   // asks how things stand
void SendPASSWORD_SET(const std::string& pwd);
void SendPASSWORD_MODIFY(const std::string& oldPwd, const std::string& newPwd);
void SendPASSWORD_VERIFY(const std::string& pwd, bool freeVerify);

void SendQERUEST_CODE(const std::string& iphone, int type);   // EQuestType; empty: the phone that is bound
void SendCODE(const std::string& code, int questType);
void SendQERUEST_NEWPHONE_CODE(const std::string& phone);
void SendQERUEST_CHANGEPHONE_VERIFY(const std::string& phone, const std::string& code);
}
