// A full chest shakes; a touch opens it. Any other shows what it holds.
#include "tasks/list/ActivityChest.h"

#include "core/doors/tips.h"
#include "data/global/player/tasks.h"
#include "data/tables/queries.h"
#include "engine/widgets/tween.h"
#include "handlers/player/tasks.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdLiveness.h"

// A chest that is filling has an unlit star; a full one is lit, glows and shakes; a taken one
// stays lit but fades to 0.4.
void ActivityChest::UpdataInfo(const Row<StdLiveness>& chest) {
  mChest = chest;
  const Chest state = Datas<Tasks>().StateOf(*chest);
  const bool isFull = state == Chest::Full;
  mBox->color.a = state == Chest::Taken ? 0.4f : 1;
  mStar->spriteName = state == Chest::Filling ? "未点亮" : "点亮";
  mPoints->text = ToText(chest->need_liveness);
  mGlow.SetActive(isFull);
  mSparkles.SetActive(isFull);
  const auto shake = mBox.Object().Get<TweenRotation>();
  shake->style = Tweener::Style::PingPong;
  shake->SetEnabled(isFull);
  // Switching the tween off can leave the box at a slant, so it is set upright again.
  if (!isFull) mBox.Object().rotation = glm::quat(1, 0, 0, 0);
}

// The state is read anew, since it may have changed after the drawing. A taken chest does nothing.
void ActivityChest::OnClickItem() {
  const Chest state = Datas<Tasks>().StateOf(*mChest);
  if (state == Chest::Full) return OnSendToServerTaskLivenessReward(std::uint32_t(mChest->id));
  if (state == Chest::Taken) return;
  PROTO_SHOP::TSM_SHOP_ALLITEM contents{.ItemID = std::uint32_t(mChest->simulationbox)};
  // Prize columns count from 1, and the first without an item or a count ends them: 7 x2, 9 x0, 5
  // x1 shows only the first.
  for (int i = 1; NumberedColumn(mChest, "rewardid", i) > 0 && NumberedColumn(mChest, "rewardnum", i) > 0; ++i)
    contents.Items.push_back(
        PROTO_SHOP::TFleetItem{.ItemID = std::uint32_t(NumberedColumn(mChest, "rewardid", i)),
                               .ItemCount = std::uint32_t(NumberedColumn(mChest, "rewardnum", i))});
  ShowBoxContents(contents);
}
