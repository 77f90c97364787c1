// The ammunition of one weapon, while a slot of hers is held.
#pragma once
#include "ships/storage/cannon_balls_shown.h"
#include "ui/common/tips/TipUILogic.h"

namespace PROTO_WARSHIP {
struct TProjectWeapon;
}

// Show takes the saved weapon and the object that is held; ReloadDatas then makes a cell for each
// unlocked ammunition slot.
class ShipSaveProjecTipsUILogic : public AnyTip {
 public:
  ShipSaveProjecTipsUILogic() : AnyTip("sprBg") {}
  void Show(const Ref<PROTO_WARSHIP::TProjectWeapon>& gun, Weak<SceneObject> owner);
  void ReloadDatas() override;

 private:
  struct PrefabCannonBall : GUIGridCell {
    Child<Texture> mIcon{this, "texIcon"};
    Node mEmpty{this, "sprAddIcon"};
    CannonBallProperties mProperties{this, "listGrdProp", "prefabProp"};
  };
  Child<Label> mTitle{this, "lblTitle", "ID_SaveCannon_title"};
  GUIGrid<PrefabCannonBall> mBalls{this, "listGrdCannonBall", "prefabCannonBall"};
  // Null until the first Show, which ReloadDatas allows for. It is the loadout's entry, from which
  // the player's own weapon is looked up.
  Ref<PROTO_WARSHIP::TProjectWeapon> mGun;
};
