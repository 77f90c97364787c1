// One of the ten places of a team: a ship with her figures, or an invitation to add one. Where the player may change
// the team, ships are dragged from place to place. Fragment `FleetPlace`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/cells/PlayerShipJiaCheng.h"
#include "ui/cells/ShipFace.h"

struct StdSLGWarship;
namespace PROTO_SOCIAL_SLG_WAR {
struct TEffect;
struct TSLGWarWarship;
}

struct TeamLeader {   // whose bonuses the ships have
  std::uint32_t commander = 0, stage = 0, peerage = 0;
};

// What one figure of a ship is, and what a commander and nobility add to it.
struct EscortShipProperty {
  float value = 0;
  int bonus = 0;
  static EscortShipProperty Of(const Row<StdSLGWarship>& ship, int shipType, int property, const TeamLeader& leader);
};

class EscorShipItem : public GUIGridCell {
 public:
  using Effects = List<Ref<PROTO_SOCIAL_SLG_WAR::TEffect>>;
  void SetData(std::uint32_t ship, std::uint32_t rank, const TeamLeader& leader);
  void SetStrength(const PROTO_SOCIAL_SLG_WAR::TSLGWarWarship& ship, const Effects& effects);   // in the war
  void Update();   // how long a ship on loan stays

 private:
  struct Figure : GUIGridCell {
    Child<Texture> mIcon{this, "PropertyIcon"};
    Child<Label> mValue{this, "PropertyValue"};
  };
  void ShowFigures(const Effects& effects);

  Slot<ShipFace> mFace{this, "."};
  GUIGrid<PlayerShipJiaCheng> mJiaChengList{this, "JiaChengGrid", "JiaChengItem"};
  GUIGrid<Figure> mFigures{this, "PropertyGrid", "PropertyItem"};
  Child<ProgressBar> mStrengthBar{this, "StrengthBar"};
  Child<Label> mStrength{this, "Strength"}, mLimitValue{this, "LimitTimeValue"};
  Node mLimit{this, "LimitTime"};
  std::uint32_t mShip = 0;
  TeamLeader mLeader;
};

class EscordAddIndexSource : public Component {   // what is let go over a place finds its number here
 public:
  int Index = -1;
};

class EscorAddShipItem : public GUIGridCell {
 public:
  void Init() override;
  void UpdateItem(std::uint32_t ship, std::uint32_t rank, const TeamLeader& leader);   // no ship: an empty place
  EscorShipItem& Ship() { return *mShipItem; }
  std::uint32_t ShipId() const { return mShipId; }

 private:
  void ClickShip();
  void ClickDelete();
  void OnDrop(Weak<SceneObject> surface);

  Slot<EscorShipItem> mShipItem{this, "ShipItem"};
  Node mShipObject{this, "ShipItem"}, mEmpty{this, "ZShipItem_New"}, mPlus{this, "ZShipItem_New/Plus"};
  Child<Label> mAddDesc{this, "ZShipItem_New/Label"}, mDescribe{this, "Describe"};
  Click mTouch{this, "ShipItem", &EscorAddShipItem::ClickShip, nullptr, "SLGClick"},
      mAdd{this, "ZShipItem_New", &EscorAddShipItem::ClickShip, nullptr, "SLGClick"},
      mDelete{this, "Delete", &EscorAddShipItem::ClickDelete, nullptr, "SLGClick"};
  std::uint32_t mShipId = 0;
};
