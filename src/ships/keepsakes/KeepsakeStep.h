// The base of the pages that raise a keepsake: it stands at their left, and what the next step costs below.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/keepsakes.h"
#include "ships/keepsakes/KeepsakeStrongerSubUIUILogic.h"
#include "ui/cells/CostCell.h"

class KeepsakeStep : public TabPage {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 protected:
  using TKeepsake = PROTO_KEEPSAKE::TKeepsake;
  virtual void Draw(const TKeepsake& keepsake) = 0;
  // The server has changed it; `before` is the record that was shown until now.
  virtual void Changed(const TKeepsake& before, const TKeepsake& now) {
    (void)before;
    (void)now;
  }
  void ShowBill(const List<CostItem>& bill);
  void Celebrate(const Node& effect);    // it is seen and heard
  void ShowSuccess(const Node& panel);   // over everything: what was paid is told afterwards
  void EndSuccess(const Node& panel);
  const TKeepsake& Shown() const { return *mKeepsake; }

 private:
  Slot<KeepsakeFace> mCard{this, "prefabExclusiveInfo"};
  GUIGrid<CostCell> grdNeedItem{this, "grdNeedItem"};
  WhileShown mChanges{this, &KeepsakeStep::ReloadDatas, OnReceiveServerExclusiveKeepsakeInfo, OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  Ref<TKeepsake> mKeepsake;   // as it was drawn last
};
