// Grounds by quality, and the marks that screens switch.
#include "ui/cells/Common2023Item.h"

#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"

// Dresses item cells by quality, on top of what ShowItem puts in. GetItemBG names the sprite for a
// quality and a scale, and the rich cell's UpdateData asks it for each of its grounds in turn.
// Init hides the marks and UpdateData leaves them alone, so a cell that is filled again keeps its
// marks until the screen switches them.
std::string UIUtil2023::GetItemBG(int Quality, int scale) {
  // The first two scales count backwards in the name: quality 3 gives iconBottomNewD3_03 for scale
  // 1 and iconBottomNewD2_03 for scale 2. Scale 3 falls through to iconBottomNewD_03.
  if (scale < 3) return Format("iconBottomNewD{0}_0{1}", 4 - scale, Quality);
  // These two sets are numbered one higher than the quality: 3 gives iconDi04.
  if (scale == 4) return Format("iconDi0{0}", Quality + 1);
  if (scale == 5) return Format("wuQiIteamDi0{0}", Quality + 1);
  return Format("iconBottomNewD_0{0}", Quality);
}

Common2023Item::Common2023Item()
    : ItemCell({"txtIcon?", "lblName?", "lblNumber?", "sprStar?", "goLimitTime?", "lblLimitTimeValue?"}) {}

void Common2023Item::Init() {
  ItemCell::Init();
  SetLock(false);
  SetCanReward(false);
  SetGray(false);
}

void Common2023Item::UpdateData(std::uint32_t Id, const std::string& count, int Index) {
  mItemIndex = Index;
  // Item() is only read past this point. For an unknown item the index is stored all the same, but
  // grounds and ship type stay as they were.
  if (!ShowItem(Id, count)) return;
  const int quality = Item()->item_quality, shipType = Item()->warship_type;
  int scale = 1;
  // The order is the scale: each ground must stand at the place that GetItemBG knows it by, so
  // none can be moved or put in between.
  for (const auto* ground : {&sprBgLittle, &sprBgMiddle, &sprBgBig, &sprBgBig2025, &sprBgLittle2025})
    ground->Set(&Sprite::spriteName, UIUtil2023::GetItemBG(quality, scale++));
  sprQualityBG.Set(&Sprite::spriteName, GameUtil::GetNewQualityName(quality));
  sprShipType.SetActive(shipType > 0);
  sprShipType.Set(&Sprite::spriteName, PlayerShipHelper::GetNewShipType_D(shipType));
}

// Takes a language key, not a finished name.
void Common2023Item::SetItemName(const std::string& key) { mName.Set(&Label::text, Localise(key)); }

void Common2023Item::SetOtherSprite(const std::string& name, const std::string& spriteName) {
  if (const auto sprite = GetUIComponet<Sprite>(*mRoot, name)) sprite->spriteName = spriteName;
}
void Common2023Item::SetOtherLabel(const std::string& name, const std::string& desc) {
  if (const auto label = GetUIComponet<Label>(*mRoot, name)) label->text = desc;
}
void Common2023Item::SetOtherActive(const std::string& name, bool active) {
  if (const auto object = GetUIGameObject(*mRoot, name)) object->SetActive(active);
}

Common2025Item::Common2025Item()
    : ItemCell({"txtIcon?", "lblName?", "lblNumber?", "sprStar?", "goLimitTime?", "lblLimitTimeValue?"}) {}

void Common2025Item::UpdateData(std::uint32_t Id, const std::string& count, int Index) {
  mItemIndex = Index;
  if (ShowItem(Id, count))
    sprQualityBG.Set(&Sprite::spriteName, GameUtil::GetNew2025QualityName(Item()->item_quality, false));
}
