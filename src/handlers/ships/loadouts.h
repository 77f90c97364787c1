// What the player has saved of a ship's weapons and extra parts, to put it on again. Only the screen keeps the answers.
#pragma once
#include "engine/lang.h"

namespace PROTO_WARSHIP {
struct TSM_PROJECT_CHANGE_NAME;
struct TSM_PROJECT_LIST;
struct TSM_PROJECT_REMOVE;
struct TSM_PROJECT_UPDATE;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_WARSHIP::TSM_PROJECT_LIST&> OnDelegateReceiveProjectList;
inline Notification<const PROTO_WARSHIP::TSM_PROJECT_UPDATE&> OnDelegateReceiveProjectUpdate;
inline Notification<const PROTO_WARSHIP::TSM_PROJECT_REMOVE&> OnDelegateReceiveProjectRemove;
inline Notification<const PROTO_WARSHIP::TSM_PROJECT_CHANGE_NAME&> OnDelegateReceiveProjectChangeName;

// `type`: EProjectType
void SendServerProjectList(std::uint32_t ship);
void SendServerAddProject(std::uint32_t ship, int type, const std::string& name);   // as she is now
void SendServerSaveProject(std::uint32_t ship, std::uint32_t project, int type, const std::string& name);
void SendServerEquipProject(std::uint32_t ship, std::uint32_t project, int type);
void SendServerRemoveProject(std::uint32_t ship, std::uint32_t project, int type);
void SendServerProjectChangeName(std::uint32_t ship, const std::string& name, std::uint32_t project, int type);
}
