// Stands to the left of the row, or to its right where there is no room, and goes with the next touch.
#include "ui/notices/ClickPlayerCheckInfoUILogic.h"

#include "core/doors/profile.h"
#include "data/global/social/friends.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_FRIEND.h"
#include "net/codec/handlers.h"

const TemplateOf<ClickPlayerCheckInfoUILogic> kTemplate{"ClickPlayerCheckInfoFrame"};

void ShowClickPlayerCheckInfo(Weak<SceneObject> owner, const std::string& roleId, std::uint32_t groupId) {
  GetUI<ClickPlayerCheckInfoUILogic>().ShowUI(
      ClickPlayerCheckInfoUILogic::PlayerCheckInfoData{owner, roleId, groupId, Tip_Left});
}
void HideClickPlayerCheckInfo() { GetUI<ClickPlayerCheckInfoUILogic>().HideUI(); }

void ClickPlayerCheckInfoUILogic::OnOpen(const Any& param) {
  if (const auto* data = param.TryGet<PlayerCheckInfoData>()) mData = *data;
}

void ClickPlayerCheckInfoUILogic::ReloadDatas() {   // its edge meets the row's
  if (!mData.Owner) return;
  mApplyForFriend->isEnabled = !Datas<Friends>().IsFriend(mData.RoleId);
  const auto box = mData.Owner->Get<BoxCollider>();
  // A row without a box counts as having no width, so the panel's edge then meets the row's own
  // position.
  const glm::vec4 bounds = box ? box->LocalBounds() : glm::vec4(0);
  const float rowWidth = (bounds.z - bounds.x) * ScreenScale(*mData.Owner);
  // `aside` lies between the two centres: a row of 400 and a panel of 300 give 350.
  const float width = mBGSprite->width, aside = (rowWidth + width) / 2;
  glm::vec2 place = PlaceOnScreen(*mData.Owner);
  // Positions count from the middle of the screen. With those sizes and an interface 1280 wide, a
  // row at -100 puts the panel's left edge at -600, which is inside -640; a row at -200 would put
  // it at -700, so the panel goes to the right.
  const bool fitsLeft = place.x - aside - width / 2 > -InterfaceSize().width / 2;
  place.x += fitsLeft ? -aside : aside;
  mRoot->position = glm::vec3(place, mRoot->position.z);
}

void ClickPlayerCheckInfoUILogic::OnCheckDetailsButton() {
  // Without a role id the touch just closes the panel.
  if (!mData.RoleId.empty()) ShowProfile(mData.RoleId, mData.GroudId);
  HideUI();
}
void ClickPlayerCheckInfoUILogic::OnApplyForFriendButton() {
  if (!mData.RoleId.empty()) Send(PROTO_FRIEND::CM_FRIEND_ADD, {.role_id = mData.RoleId});
  HideUI();
}
