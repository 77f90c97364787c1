// Draws items as all cells do, and members of the crew by their own rules.
#include "ui/cells/TaskItemContentItem.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"

// Shows a prize that is either an item or a crew member, in one cell. The id in mMemberTip tells
// which: 0 means an item, held by ItemCell, and another value means a member, whose tip is built
// in advance. Each ReloadDatas therefore resets what the other kind left, and OnPress chooses the
// tip by that id.
TaskItemContentItem::TaskItemContentItem()
    : ItemCell({"ItemIcon?", "ItemName?", "ItemLabel?", "StarLevel?", "LimitTime?", "LimitTimeValue?"}) {}

void TaskItemContentItem::Init() {
  ItemCell::Init();
  Clear();
}

// Drops the item as well as the member's tip, so a press on an empty cell shows nothing.
void TaskItemContentItem::Clear() {
  ForgetItem();
  mMemberTip = {};
  mIcon.Set(&Texture::path, "");
  mName.Set(&Label::text, "");
  mCount.Set(&Label::text, "");
  mStar.SetActive(false);
  ShowFrame(GameUtil::GoodsFrame(1), false, false);
}

void TaskItemContentItem::ShowFrame(const std::string& sprite, bool isExperience, bool isLocked) {
  mBGSprite.Set(&Sprite::spriteName, sprite);
  mExpSprite.SetActive(isExperience);
  mLockCondition.SetActive(isLocked);
  // Hides the stars for experience members, so callers must set the stars before they call this.
  if (isExperience) mStar.SetActive(false);
}

void TaskItemContentItem::ReloadDatas(int count, int ItemId) { ReloadDatas(ToText(count), ItemId); }
void TaskItemContentItem::ReloadDatas(const std::string& count, int ItemId) {
  // A member's id left here would make OnPress show the old member's tip over the new item.
  mMemberTip = {};
  if (!ShowItem(std::uint32_t(ItemId), count)) return Clear();
  const StdItem_Stuff& item = *Item();
  ShowFrame(GameUtil::GoodsFrame(item.item_quality), GameUtil::ItemIsExpMember(Item()),
            item.item_type == EItemType_Condition);
}

void TaskItemContentItem::ReloadDatas(const std::string& count, const PROTO_MEMBER::TMemberProp& member) {
  // Clearing first forgets a former item and also leaves the cell empty if the member isn't in the
  // table.
  Clear();
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  if (!row) return;
  const auto looks = GetMetaData<StdMember>(row->membericonid);
  const bool isExperience = row->expmember > 0;
  mMemberTip.mcfgID = int(member.std_id);
  // The portrait comes from a second table. If its row is missing, the path is empty and the rest
  // is still shown.
  mMemberTip.Tex = looks ? PathManager::GetIconHeadPath(looks->Smallicon) : "";
  mMemberTip.Name = Format("[ffff00]{0}[-]", row->member_name);
  mMemberTip.Desc = ToText(row->describe);
  mMemberTip.Source = ToText(row->membersource);
  mMemberTip.Star = isExperience ? 0 : row->memberstar;
  mMemberTip.mIsExpMember = isExperience;
  mMemberTip.mType = Tip_Auto;
  mMemberTip.mSize = 120;
  mIcon.Set(&Texture::path, mMemberTip.Tex);
  mName.Set(&Label::text, row->member_name);
  mCount.Set(&Label::text, count);
  mStar.Set(&Sprite::spriteName, PlayerShipHelper::GetShipStar(row->memberstar));
  mStar.SetActive(row->memberstar > 0);
  // An experience member is framed like goods, one grade above the stars: 3 stars take frame 4.
  // Other members take the frame of their stage.
  ShowFrame(isExperience ? GameUtil::GoodsFrame(row->memberstar + 1) : PlayerShipHelper::GetShipRank(int(member.stage)),
            isExperience, false);
}

// The member's tip is shown and hidden here, as ItemCell knows only items.
void TaskItemContentItem::OnPress(SceneObject& pressed, bool isPressed) {
  if (mMemberTip.mcfgID)
    isPressed ? ShowTip(mMemberTip, &pressed) : HideTip();
  else if (Item() && GameUtil::GetTipsShowType(Item()->id) != 1)   // a box that lists its contents needs no tip
    ItemCell::OnPress(pressed, isPressed);
}
