// Which kinds of ammunition the storage lists, and how one is shown.
#include "ships/storage/cannon_balls_shown.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/durations.h"
#include "core/text/numbers.h"
#include "data/global/items/ammunition.h"
#include "data/global/items/storage.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CANNONBALL.h"
#include "tables/StdCannonBall.h"
#include "tables/StdCannonBallType.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPropShow.h"
#include "ui/framework/touch.h"

// Picks the ammunition to list, splits it into stacks, and fills the widgets that show a kind.
// GetCannonBallStacks asks IsListed about stars, type and search, and cuts what is held by the
// stack limit. The cells find ammunition by its id and take their goods data from the
// StdItem_Stuff row behind it, so a kind needs both rows to be shown in full. CannonBallTypeChoice
// keeps the chosen type and tells its listeners when one is picked.
static bool IsListed(const StdCannonBall& ball, const StdItem_Stuff& item, int ballType, const List<int>& stars) {
  const int star = item.warshiporweapon_star;
  // Stars outside 3 to 5 pass whatever is named: with {4} chosen, 3 and 5 drop out, while 2 and 6
  // stay.
  if (star >= 3 && star <= 5 && !stars.Contains(star)) return false;
  if (ballType >= 1 && ball.BulletType != ballType) return false;
  return Datas<Storage>().IsSearched(ball.name);
}

List<CannonBallStack> GetCannonBallStacks(int ballType, const List<int>& stars) {
  List<CannonBallStack> stacks;
  for (auto& held : Datas<Ammunition>().mCannonBallList) {
    const auto ball = GetMetaData<StdCannonBall>(held->CannonBallStdID);
    const auto item = ball ? GetMetaData<StdItem_Stuff>(ball->ItemID) : Row<StdItem_Stuff>();
    if (!item || !IsListed(*ball, *item, ballType, stars)) continue;
    // Without a limit the whole amount is one stack. A limit of 0 must not reach the loop, which
    // would subtract nothing and run forever.
    const std::uint32_t limit = item->stack_limit > 0 ? item->stack_limit : held->CannonBallNum;
    std::uint32_t left = held->CannonBallNum;
    // With a limit of 99, 250 become 99, 99 and 52. Since the test is "more than", 198 become 99
    // and 99, without an empty stack at the end.
    for (; left > limit; left -= limit) stacks.push_back({ball->ID, limit});
    stacks.push_back({ball->ID, left});
  }
  Sort(stacks, [](auto& a, auto& b) { return a.ballId < b.ballId; });
  return stacks;
}

static std::string ValueText(const StdPropShow& prop, int param) {
  float value = float(param);
  // AttrFormat 1 divides by 100, so 250 becomes 2.5, and Conversion is not looked at. Otherwise a
  // Conversion of 0 means none: the number stays as it is instead of turning into 0.
  if (prop.AttrFormat == 1)
    value = param / 100.f;
  else if (prop.Conversion != 0)
    value = prop.Conversion * param;
  return Format("{0}{1}", GameUtil::Round(value, 4, false), prop.Display);
}

// Rules may leave places free between them.
void ShowProperties(CannonBallProperties& grid, const Row<StdCannonBall>& ball) {
  if (!ball) return grid.Fill(0, [](auto&, int) {});
  const auto ids = GetPropertyList<std::int32_t>(ball, "fight_prop_id"),
             params = GetPropertyList<std::int32_t>(ball, "param");
  // Gathered first, because the grid needs the final number of lines. Ids and params pair up by
  // place, so a free place skips its param too: ids 5, 0, 7 with 10, 20, 30 give 5 with 10 and 7
  // with 30. The shorter list sets the end.
  List<std::pair<Row<StdPropShow>, int>> lines;
  for (std::size_t i = 0; i < std::min(ids.size(), params.size()); ++i)
    if (const auto prop = ids[i] ? GetMetaData<StdPropShow>(ids[i]) : Row<StdPropShow>())
      lines.push_back({prop, params[i]});
  grid.Fill(lines.size(), [&](CannonBallPropertyCell& cell, int i) {
    const auto& [prop, param] = lines[i];
    cell.mPropertyLabel->text = prop->Name;
    cell.mValueLabel->text = ValueText(*prop, param);
  });
}

void CannonBallSummary::Show(const Row<StdCannonBall>& ball) {
  if (!ball) return;
  mCannonBallName->text = ball->name;
  mCannonBallDesc->text = ball->des;
  mCannonBallLevel->text = Localise("ID_UtilityLV_3", ball->level);
  mCannonBallRankSp->spriteName = GameUtil::GetUIWeaponStage(ball->quality);
  const auto item = GetMetaData<StdItem_Stuff>(ball->ItemID);
  // The texts and the rank are set by now; without goods behind the kind, the pictures and the
  // star keep what they had.
  if (!item) return;
  mCannonBallIconBg->path = PathManager::GetItemIconPath(ball->Background);
  mCannonBallIcon->path = GameUtil::GetItemTexture2DPath(*item);
  mCannonBallStar->spriteName = PlayerShipHelper::GetHugeStar(ball->BulletStar);
}

// A press callback reports both holding and letting go, and the tip needs both.
void CannonBallCell::Init() { AddPressCallback(mRoot, {this, &CannonBallCell::OnPressIconBtn}); }

void CannonBallCell::Clear() {
  mBg->spriteName = GameUtil::GoodsFrame(1);
  mIconBg->path = mIcon->path = mName->text = mNum->text = "";
  // The star is a sprite and the others are plain nodes; pointers to their common base let one
  // loop hide them.
  for (const NodeMember* mark : std::initializer_list<const NodeMember*>{&mStar, &mExpSprite, &mLimitNode})
    mark->SetActive(false);
}

void CannonBallCell::Show(int ballId, const std::string& count) {
  const auto ball = GetMetaData<StdCannonBall>(ballId);
  const auto item = ball ? GetMetaData<StdItem_Stuff>(ball->ItemID) : Row<StdItem_Stuff>();
  // Both ids are set before the early return: BallId() then still answers for an unknown kind,
  // while item 0 keeps a press from showing the tip of what the cell held before.
  mBallId = ballId;
  mItemId = item ? item->id : 0;
  if (!item) return Clear();
  const bool isExperience = GameUtil::ItemIsExpMember(*item);
  mBg->spriteName = GameUtil::GoodsFrame(item->item_quality);
  mIconBg->path = PathManager::GetItemIconPath(ball->Background);
  mIcon->path = GameUtil::GetItemTexture2DPath(*item);
  mName->text = item->item_name;
  mNum->text = count;
  mStar->spriteName = PlayerShipHelper::GetShipStar(item->warshiporweapon_star);
  // Experience goods show their own mark in place of stars, even if they have some.
  mStar.SetActive(item->warshiporweapon_star != 0 && !isExperience);
  mExpSprite.SetActive(isExperience);
  mLimitNode.SetActive(item->item_term > 0);
  mLimitLabel->text = GameUtil::RefreshTimeString(item->item_term, true);
}

void CannonBallCell::OnPressIconBtn(SceneObject& pressed, bool isPressed) {
  // Letting go hides the tip without looking at the item, so a tip can't stay behind if the cell
  // was emptied meanwhile.
  if (!isPressed)
    HideTip();
  else if (mItemId != 0)
    ShowTip(TipData(mItemId), &pressed);
}

// Types below 1 stand for all; a type without a row gets the caller's text.
static std::string TypeName(int type, const std::string& otherwise) {
  if (type < 1) return Localise("ID_ALL");
  const auto row = GetMetaData<StdCannonBallType>(type);
  return row ? ToText(row->name) : otherwise;
}

void CannonBallTypeChoice::Choose(int type) {
  // Set first, since ReloadDatas writes the button's text from it. Listeners are told last, so
  // that Type() already gives them the new choice.
  mType = type;
  mGrid.SetActive(false);
  ReloadDatas();
  onChange();
}

void CannonBallTypeChoice::ReloadDatas() {
  // Starts with -1, the row for all types. An empty mOffered leaves just that row, unlike an unset
  // one, which lets all types in.
  List<int> types{-1};
  for (const auto& type : EveryRow<StdCannonBallType>())
    if (!mOffered || mOffered->Contains(type->BulletType)) types.push_back(type->BulletType);
  // With types 1, 2 and 3 the list -1, 1, 2, 3 turns into 3, 2, 1, -1.
  if (mAllLast) std::reverse(types.begin(), types.end());
  mGrid.Fill(types.size(), [&](FilterCell& cell, int i) {
    cell.mType = types[i];
    // Passes the label's own text as the fallback, so a type without a row leaves the label as it
    // is.
    cell.mLabel->text = TypeName(types[i], cell.mLabel->text);
  });
  mButton.SetText(TypeName(mType, ""));
}
