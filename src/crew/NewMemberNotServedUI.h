// Who doesn't serve on the type of ship that is open; a touch leads to his training.
#pragma once
#include "crew/NewMemberNotServedUIBase.h"

class NewMemberNotServedUI : public NewMemberNotServedUIBase {
 public:
  NewMemberNotServedUI() : NewMemberNotServedUIBase(Warship) {}

 private:
  List<Ref<PROTO_MEMBER::TMemberProp>> GetMemberData(int memberType) const override;
  int GetWarshipType() const override;
  void OnSelectedMemberItem(const Ref<PROTO_MEMBER::TMemberProp>& member) override;
};
