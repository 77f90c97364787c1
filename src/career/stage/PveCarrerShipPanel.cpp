// Places its box beside the cell, where there is room.
#include "career/stage/PveCarrerShipPanel.h"

#include "core/device/path_manager.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipAI.h"
#include "tables/StdWarshipAIObject.h"

// Shows one ship of the computer in a box beside the touched cell, with a copy of that cell above
// the dark. OnOpen keeps the parameter, ReloadDatas fills the box and sets its height by the
// number of skills, and AdjustInfo makes the copy and places the box. AdjustInfo reads that
// height, so the filling has to come first. HideUI destroys the copy.
const TemplateOf<PveCarrerShipPanel> kTemplate{"PveCarrerFrameSub/PveCarrerShipPanel"};

void PveCarrerShipPanel::OnOpen(const Any& param) {
  if (const auto* ship = param.TryGet<PveCarrerOpenShipParam>()) mParam = *ship;
}
void PveCarrerShipPanel::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mSkills.ShowFromStart();
  AdjustInfo();
}
void PveCarrerShipPanel::HideUI() {
  // AdjustInfo makes a new copy each time it has a cell, so the old one has to go here or it would
  // stay on the panel.
  Destroy(std::exchange(mCopy, nullptr));
  Screen::HideUI();
}

void PveCarrerShipPanel::ReloadDatas() {
  if (!mParam.data) return;
  const auto ship = GetMetaData<StdWarship>(mParam.data->warshipID);
  mShip->SetData(*mParam.data, mParam.dataObj);
  mDesc->text = mParam.dataObj ? ToText(mParam.dataObj->WarshipDes) : ship ? ToText(ship->ship_describe) : "";
  mTitle->text = Localise(mParam.openType == PveCarrerOpenShipParam::Enemy ? "ID_PveCarrer_EnemyShipInfo"
                                                                           : "ID_PveCarrer_MyShipInfo");
  constexpr int kSkills = 8;
  List<int> places;
  // Empty columns are skipped but the numbers are kept: with skills in 1 and 3, places is {1, 3},
  // and the second cell reads id, rank and level from column 3.
  for (int i = 1; i <= kSkills; ++i)
    if (NumberedColumn(mParam.data, "skillID", i) > 0) places.push_back(i);
  mSkills.Fill(places.size(), [&](PveCarrerSkillItem& cell, int i) {
    const auto column = [&](const char* name) { return NumberedColumn(mParam.data, name, places[i]); };
    cell.UpdateItem(column("skillID"), column("skillRank"), column("skillLevel"));
  });
  constexpr float kHead = 216, kSkill = 88;
  constexpr std::size_t kSeen = 3;   // more are scrolled
  // Two skills give 216 + 2 * 88 = 392; from three on the height stays at 480.
  mGround->height = kHead + kSkill * float(std::min(places.size(), kSeen));
}
void PveCarrerShipPanel::PveCarrerSkillItem::UpdateItem(int id, int rank, int level) {
  constexpr int kPassive = 2;   // skill_type
  const auto skill = GetMetaData<StdSkill>(id);
  mIcon->path = skill ? PathManager::GetSkillIconPath(skill->icon) : "";
  mGround->spriteName = skill && skill->skill_type == kPassive ? "技能_种类1" : "技能_种类2";
  mDesc->text = ASkill::GetSkillDesc(id, level, rank, 0);
}

// The copy has left its scrolling list, so the list's clipping is carried over to mClipPanel;
// without it a half hidden cell would be drawn whole. A cell that is in no panel is not cut.
void PveCarrerShipPanel::CutAs(const Weak<Panel>& list) {   // in which the cell may be half hidden
  Panel& panel = *mClipPanel->Get<Panel>();
  panel.clipping = bool(list);
  if (!list) return;
  mClipPanel->SetWorldPosition(list->Object().WorldPosition());
  panel.baseClipRegion = list->baseClipRegion;
  panel.clipOffset = list->clipOffset;
}

// At the right of the cell if it fits there, and never beyond the screen's edges.
void PveCarrerShipPanel::AdjustInfo() {
  if (!mParam.openItem) return;
  constexpr float kGap = 10;
  // Moves mClipPanel, so it has to come before the copy is placed inside, or the copy would be
  // shifted along with it.
  CutAs(mParam.openItem->GetInParents<Panel>());
  SceneObject& copy = mClipPanel->Adopt(mParam.openItem->Copy());
  mCopy = &copy;
  // The copy is just a picture and must not take touches.
  for (const Weak<BoxCollider>& collider : copy.GetBelow<BoxCollider>(true)) collider->SetEnabled(false);
  copy.SetWorldPosition(mParam.openItem->WorldPosition());
  const Bounds cell = BoundsOf(copy, *mRoot);
  const glm::vec2 half = glm::vec2(InterfaceSize().width, InterfaceSize().height) / 2.f;
  // With half.x 640 and a box 300 wide, a cell ending at 200 needs 510 and fits, so x is 360. One
  // from 300 to 400 would need 710, so the box goes left, to x 140.
  const bool fitsRight = cell.right + kGap + mGround->width < half.x;
  const float x = fitsRight ? cell.right + kGap + mGround->width / 2 : cell.left - kGap - mGround->width / 2;
  // y is the top edge of the box. With half.y 360 and height 480 it may lie from 130 to 350, so a
  // cell centred at 200 asks for 440 and gets 350. The height must not exceed the screen's less
  // 20, or the bounds given to std::clamp would cross.
  const float y = std::clamp(cell.Centre().y + mGround->height / 2, mGround->height - half.y + kGap, half.y - kGap);
  mInfo->position = {x, y, mInfo->position.z};
}
