// What a ship can do, under her name: each source for itself, or all added up. A touch opens and closes the list.
//   Slot<ShipResearchPropertyUI> mFigures{this, "ShipInfoPart"};   then   mFigures->UpdateShipInfo(ship);
// Fragment `ShipFigures`.
#pragma once
#include "data/global/ships/ship_gains.h"
#include "engine/widgets/controls.h"
#include "ui/cells/ShipFace.h"

class ShipResearchPropertyUI : public GUIGridCell {
 public:
  enum Mode { Sources, Totals };
  void SetMode(Mode mode) { mMode = mode; }
  void Init() override;
  // With her own properties, or others: those of her highest rank. None hides the list's rows. Rank 0 shows a
  // silhouette.
  void UpdateShipInfo(const Ref<AWarship>& ship, const Ref<AProperty>& properties);
  void UpdateShipInfo(const Ref<AWarship>& ship);
  // Her figures alone, at her highest rank. Beside another ship: only what both have, and the difference, green
  // where she is the better one.
  void UpdateShipContrast(const Ref<AWarship>& ship, const Ref<AWarship>& other = nullptr);
  void ActiveProperty(bool isShown);
  bool GetPropertyVisible() const { return mPropertyBase.IsActive(); }

  // One line. What is typical of her type is marked.
  class WarshipProperty : public GUIGridCell {
   public:
    void Show(const ShipGain& gain, int shipType, Mode mode);
    void ShowDifference(const ShipGain& gain, float other);
    void UpdatePropertyOther(const PropDetail& property);   // its name and its value alone

   private:
    void ShowOwn(const ShipGain& gain, int shipType);
    Child<Label> mProperty{this, "PropertyLabel"}, mValue{this, "ValueLabel"};
    Child<Sprite> mIcon{this, "Icon?"}, mCollectIcon{this, "CollectIcon?"}, mForeground{this, "Foreground?"},
        mForegroundChange{this, "ForegroundChange?"};
    Node mSpecial{this, "SprSpecial?"};
    Child<ProgressBar> mPropertySlider{this, "SliderPropertyValue?"};
  };

 private:
  void OnTouch() { ActiveProperty(!GetPropertyVisible()); }
  void ShowRow(WarshipProperty& row, int index);

  Slot<ShipFace> mFace{this, "Plate"};
  Node mGround{this, "BG?"}, mPropertyBase{this, "PropertyBase"};
  GUIGrid<WarshipProperty> mPropertys{this, "Propertys", &ShipResearchPropertyUI::ShowRow, "PropertyItem"};
  Mode mMode = Sources;
  Ref<AWarship> mWarship;
  List<ShipGain> mGains;
  Dict<int, float> mOthers;   // figures of the ship that she is compared with, by property
};
