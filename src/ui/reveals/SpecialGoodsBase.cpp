// Lays the card out by what the prize is: ships are wide, crews are portraits.
#include "ui/reveals/SpecialGoodsBase.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "engine/widgets/skin.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"
#include "ui/reveals/ShipModel2DShow.h"

// Presents a single prize on a card that is used again for the next one. OnOpen stores the prize
// in mDatas, ReloadDatas looks up its row and lays out the card with SetIcon and SetType, and
// ShowUI starts light and sound once the base class has shown the screen. MyHideUI undoes all this
// and empties mDatas. A parameter of another type leaves mDatas as it was.
void SpecialGoodsBase::OnOpen(const Any& param) {
  if (const auto* prize = param.TryGet<SpecialGoodsItemData>()) mDatas = *prize;
}
void SpecialGoodsBase::ShowUI(const Any& Param) {
  if (!Param) return HideUI();
  Screen::ShowUI(Param);
  // An id of 0 means no prize, as after MyHideUI, and then there is neither sound nor light.
  if (mDatas.mId != 0) PlaySpecialEffect();
}

void SpecialGoodsBase::ReloadDatas() {
  const auto item = FindMetaData<StdItem_Stuff>(int(mDatas.mId));
  mNumber->text = Format("×{0}", mDatas.mCount);
  // Off until SetType decides, which is never reached for an unknown prize.
  mItemType.SetActive(false);
  mStar.SetActive(item && item->warshiporweapon_star != 0);
  mIcon.SetActive(bool(item));   // an unknown prize doesn't look like the one before
  mName->text = item ? ToText(item->item_name) : "";
  if (!item) return;
  SetIcon(*item);
  SetType(*item);
  mQuality->spriteName = mQuality1->spriteName = GameUtil::GoodsGround(item->item_quality);
  mStar->spriteName = PlayerShipHelper::GetHugeStar(item->warshiporweapon_star);
}

void SpecialGoodsBase::SetIcon(const StdItem_Stuff& item) {
  const bool isShip = item.item_type == EItemType_Warship, isMember = item.item_type == EItemType_Member;
  const bool isPaint = item.item_type == EItemType_Skin;
  // A paint gets no path, because ShowModel draws it in a child of the icon.
  mIcon->path = isPaint                              ? ""
                : isShip                             ? PathManager::GetShipIconPath(item.item_to_xxx_param1)
                : item.item_type == EItemType_Weapon ? GameUtil::GetItemIcon(item.id)
                                                     : GameUtil::GetItemTexture2DPath(item);
  const glm::vec2 size = isShip     ? glm::vec2(1024, 512)
                         : isMember ? PictureSize(mIcon->path)
                                    : glm::vec2(isPaint ? 240 : 150);
  // The size has to be set before ShowModel, which takes its height from the stage's widget: a
  // paint is shown 240 high here.
  mIcon->width = size.x;
  mIcon->height = size.y;
  if (isPaint)
    ShipModel2DShow::ShowModel(ModelType::Paint, std::uint32_t(item.item_to_xxx_param1), mIcon.Object());
  else
    ShipModel2DShow::Hide(mIcon.Object());
  mIcon.Object().position.y = isShip ? 20 : isMember ? -25 : -13;
  mBG->height = isShip ? 386 : 316;
  if (isShip)
    mBottomObj->position = glm::vec3(0);
  else
    mBottomObj->position.y = 70;
}

void SpecialGoodsBase::SetType(const StdItem_Stuff& item) {
  int shipType = item.warship_type;
  bool hasMark = item.item_type == EItemType_Warship || item.item_type == EItemType_Member;
  if (item.item_type == EItemType_Weapon) {
    // A weapon takes its ship type from its own row instead of the item's. Without that row it
    // gets no mark.
    const auto weapon = FindMetaData<StdWeapon>(item.item_to_xxx_param1);
    hasMark = bool(weapon);
    if (weapon) shipType = weapon->WarshipType1;
  }
  mItemType.SetActive(hasMark);
  mItemType->spriteName = GameUtil::GetUIShipType_HJ(shipType);
  // Crew numbered 1 to 99 keep their mark, but have their name centred: 12 is placed at x = 5, 100
  // starts at -60 beside the mark.
  const bool isCommander =
      item.item_type == EItemType_Member && item.item_to_xxx_param1 >= 1 && item.item_to_xxx_param1 <= 99;
  const bool isBesideMark = (hasMark || item.item_type == EItemType_Weapon) && !isCommander;
  mName->pivot = isBesideMark ? Pivot::Left : Pivot::Centre;
  // Without a star the name sits lower, at -207 instead of -190.
  mName.Object().position = {isBesideMark ? -60 : 5, item.warshiporweapon_star != 0 ? -190 : -207, 0};
}

void SpecialGoodsBase::PlaySpecialEffect() {
  constexpr int kRevealed = 43;   // of StdUiSound
  UISoundPlayer::PlayUISound(kRevealed);
  // Switched on before the effects play, as MyHideUI turned it off.
  mGoodsObj.SetActive(true);
  mParticleSystem->Play();
  mQualityParticle->Play();
}

void SpecialGoodsBase::MyHideUI() {
  HideUI();
  mDatas = {};
  mGoodsObj.SetActive(false);
  mParticleSystem->Stop();
  mQualityParticle->Stop();
}
