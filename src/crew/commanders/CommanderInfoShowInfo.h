// Whom a commander's screens show.
#pragma once
#include "core/doors/crew.h"
#include "engine/lang.h"

namespace PROTO_MEMBER {
struct TMemberProp;
}

struct CommanderInfoShowInfo {
  Ref<PROTO_MEMBER::TMemberProp> mMember;   // none: only his kind is known
  int mPropStdId = 0;                       // of StdMemberProp
  bool mIsSelf = true;                      // the player's, or for him to engage; false: somebody else's
  COMMANDER_VIEW_TYPE mViewType = COMMANDER_VIEW_TYPE::INFO;
};
