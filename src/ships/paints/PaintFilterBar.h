// Types of ships that paints are made for, and whether he has them: above the strip, and in the window of all paints.
#pragma once
#include "engine/widgets/controls.h"
#include "ships/paints/paint_list.h"
#include "ui/framework/gui_grid.h"

class PaintFilterBar : public GUIGridCell {
 public:
  void Show(const PaintFilter& filter, bool isForShips);

 private:
  void OnType();
  void OnOwned();

  // In the order of EWarShipType, then for any ship
  Child<Toggle> mTypes[8]{{this, "AllButton|OpenAllButton", &PaintFilterBar::OnType},
                          {this, "XunYangButton|OpenXunYangButton", &PaintFilterBar::OnType},
                          {this, "QuZhuButton|OpenQuZhuButton", &PaintFilterBar::OnType},
                          {this, "ZhanLieButton|OpenZhanLieButton", &PaintFilterBar::OnType},
                          {this, "HangMuButton|OpenHangMuButton", &PaintFilterBar::OnType},
                          {this, "QianTingButton|OpenQianTingButton", &PaintFilterBar::OnType},
                          {this, "SpecialButton|OpenSpecialButton", &PaintFilterBar::OnType},
                          {this, "TongYongButton|OpenTongYongButton", &PaintFilterBar::OnType}};
  Node mTypeRow{this, "ShipFilterGrid|OpenShipFilterGrid"}, mOwnedRow{this, "Owned"};
  Child<Toggle> mAll{this, "OwnButton|OpenOwnButton"};
  Child<Toggle> mOwned{this, "NoOwnButton|OpenNoOwnButton", &PaintFilterBar::OnOwned};
};
