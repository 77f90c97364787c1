// Presents for a support officer, and what he unlocks for them. Opened with his row.
#pragma once
#include "core/type_events.h"
#include "crew/FosterItems.h"
#include "data/global/crew/officer_sheet.h"
#include "handlers/items/items.h"
#include "laboratory/officers/OfficerPortrait.h"
#include "ui/framework/screen.h"

namespace PROTO_SUPPORT_OFFICER {
struct TSM_SUPPORT_OFFICER_INFO;
}

// Lets the player pick gifts for one officer and sends them. The picking itself is left to mItems,
// while this class supplies the gifts, the limit and the sending. Whatever the server changes
// comes back through mInfo and leads to a new ReloadDatas, so no points are counted up here.
class SupportOfficerAddIntimacyUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  void RefleshNext(const Row<StdSupportOfficerIntimacy>& next);
  void RefleshItems(const Row<StdSupportOfficerIntimacy>& step);
  // Gives the reason for a refusal, or an empty text if exp still fits. Both the picker and
  // OnClickUse ask it, so the two keep the same limit.
  std::string AddIntimacyIsFull(std::int64_t exp) const;
  void ShowExp();
  void OnClickUse();
  void OnStorageUpdate() { mItems->OnStorageUpdate(); }
  void Receive_INFO(const PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO& msg);

  Child<Label> mTitle{this, "lblAddIntimacyTitle", "ID_SupportOfficer_AddIntimacy"}, mName{this, "lblName"},
      mShip{this, "lblShip"}, mIntimacy{this, "lblIntimacyValue"}, mExp{this, "lblAllItemExp"},
      mNextDesc{this, "lblNextUnlockDesc", "ID_SupportOfficer_NextUnlock"}, mNextUnlock{this, "lblNextUnlock"};
  Slot<OfficerPortrait> mPortrait{this, "goSupportOfiicer"};
  Child<ProgressBar> mBar{this, "IntimacyBar"};
  Node mNext{this, "goNext"}, mHearts{this, "Hearts"};
  Slot<FosterItems> mItems{this, "Items"};
  Click mUse{this, "btnUse", &SupportOfficerAddIntimacyUILogic::OnClickUse, "ID_SupportOfficer_AddIntimacy"},
      mClose{this, "btnClose", &SupportOfficerAddIntimacyUILogic::Close};
  WhileShown mInfo{this, &SupportOfficerAddIntimacyUILogic::Receive_INFO,
                   TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_INFO>()};
  WhileShown mStock{this, &SupportOfficerAddIntimacyUILogic::OnStorageUpdate, OnReceiveStorageUpdate};
  Row<StdSupportOfficer> mOfficer;
  // RefleshItems rebuilds it in the order that mItems shows; OnClickUse pairs ids with counts by
  // that order.
  List<FosterItemData> mGifts;
};
