// What is special about a ship, as small tags beside her name: `Slot<ShipFlage> mTags{this, "shipFlage"};`.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;
enum class Pivot;

class ShipFlage : public GUIGridCell {
 public:
  void InitFlage(int shipId, int columns, Pivot pivot);   // columns 1 or 2; any other number leaves the layout
  void InitWarShip(int shipId);                           // a ship without a row changes nothing
  bool Active() const { return mRoot && mRoot->IsActive(); }
  void SetActive(bool active) { SetRootActive(active); }

 private:
  struct Tag : GUIGridCell {
    void InitChildWarShip(const std::string& icon, const std::string& captionKey);
    Child<Label> lbl_flageLb{this, "lbl_flageLb"};
    Child<Sprite> spr_flageIcon{this, "spr_flageIcon"};
  };
  GUIGrid<Tag> mTags{this, ".", "FlageItem"};
};

namespace GameUtil {
// A strip made by code, below `parent`, in a single column or in `EnumType` of them.
std::unique_ptr<ShipFlage> AddSpriteFlage(MemberOwner& owner, SceneObject& parent, int stdID, int enumType,
                                          glm::vec3 place, float sclae);
}
