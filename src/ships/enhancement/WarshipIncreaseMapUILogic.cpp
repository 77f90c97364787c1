// Draws the map from what the server has told of it, and sends tries.
#include "ships/enhancement/WarshipIncreaseMapUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "data/global/records.h"
#include "data/global/ships/enhancements.h"
#include "data/global/ships/warship_increase.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "tables/StdShipIncrease.h"
#include "tables/StdWarship.h"
#include "ui/common/help.h"
#include "ui/framework/gui_timer.h"
using namespace PROTO_WARSHIP_INCREASE;

// Draws a ship's enhancement map as nodes in layers and lets the player try those of the next
// layer. The layout in mNodes comes from the tables; what a node gives and whether it was chosen
// comes from the server. A first click on a node tells its chance, a second sends the try, and the
// answer is told on the node for a moment before a timer moves on. mPickedNode and mTold hold this
// state, and Tell sets both and redraws. When the map is over, a second timer brings up the
// result.
const TemplateOf<WarshipIncreaseMapUILogic> kTemplate{"WarshipIncreaseMapFrame"};

static std::uint32_t LayerOf(std::uint32_t ship) {   // the last one that she has passed
  const auto map = ValueAt(Datas<WarshipIncrease>().WarshipIncreaseInfos, ship);
  // Zero without a map, which makes layer 1 the next one.
  return map ? map->LocalLayer : 0;
}
static bool IsReachable(std::uint32_t ship, const IncreaseNode& node) {
  return Datas<WarshipIncrease>().IsWarshipIncreseMapNodeCanReachable(ship, std::uint32_t(node.layer),
                                                                      std::uint32_t(node.index));
}
Ref<TIncreasePropIdx> WarshipIncreaseMapUILogic::Server(const IncreaseNode& node) const {
  return Datas<WarshipIncrease>().GetWarshipIncreaseMapNode(mCurWarshipId, std::uint32_t(node.layer),
                                                            std::uint32_t(node.index));
}

void WarshipIncreaseMapUILogic::OnOpen(const Any& param) {
  if (const int* ship = param.TryGet<int>()) mCurWarshipId = std::uint32_t(*ship);
  const auto row = FindMetaData<StdWarship>(mCurWarshipId);
  const auto rules = row ? FindMetaData<StdShipIncrease>(row->ShipIncreaseID) : Row<StdShipIncrease>();
  // A missing row leaves the list empty, and no node is drawn.
  mNodes = rules ? IncreaseNodesOf(rules->RandomID) : List<IncreaseNode>();
  mPickedNode = {};
  mResult->HideUI();
  RefNodes();
  // The cells are laid out first, since the drag amount is a share of their extent.
  ScrollToLayer();
}
void WarshipIncreaseMapUILogic::HideUI() {
  UnregisteTimer(mNext);
  if (mTold != Told::Chance) mPickedNode = {};                        // what a try has given isn't told again
  // Asked before the timer is removed: a result that is still waited for would be lost, so it is
  // put up at once.
  if (mEnd && mEnd->Running()) mResult->ShowUI(int(mCurWarshipId));   // when he comes back
  UnregisteTimer(mEnd);
  Screen::HideUI();
}
void WarshipIncreaseMapUILogic::ReloadDatas() {
  const auto map = ValueAt(Datas<WarshipIncrease>().WarshipIncreaseInfos, mCurWarshipId);
  const std::uint32_t total = map ? map->IncreaseTotalCnt : 0, used = map ? map->IncreaseCnt : 0;
  // Capped before the subtraction, as both are unsigned: 12 used of 10 would wrap around, but
  // shows 0/10.
  mLeft->text = Format("{0}/{1}", total - std::min(used, total), total);
  RefNodes();
  ShowGoals();
}

// The map

void WarshipIncreaseMapUILogic::RefNodes() {
  // Nodes that the server hasn't told of get no cell, though their lines are drawn from mNodes.
  // The filter also lets the code below dereference Server without a check.
  const auto known = Where(mNodes, [this](const IncreaseNode& node) { return bool(Server(node)); });
  mNodeCells.Fill(known.size(), [&](WarshipIncresaePropNode& cell, int i) {
    cell.node = known[i];
    cell.GetGameObject()->position = {PlaceOf(known[i]), 0};
    ShowNode(cell, *Server(known[i]));
  });
  ShowLines(mLines, mNodes);
  ShowLines(mPath, Where(known, [this](const IncreaseNode& node) { return Server(node)->IsSelect; }));
}
void WarshipIncreaseMapUILogic::ShowNode(WarshipIncresaePropNode& cell, const ServerNode& server) {
  constexpr Colour4 kDark{0.32f, 0.36f, 0.42f, 1};
  const IncreaseNode& node = cell.node;
  const std::uint32_t passed = LayerOf(mCurWarshipId);
  const bool isPassed = node.layer <= int(passed), isNext = node.layer == int(passed) + 1;
  // In passed layers the chosen nodes are lit, beyond them those that can be reached.
  const bool isLit = isPassed ? server.IsSelect : IsReachable(mCurWarshipId, node);
  const bool isTop = Datas<WarshipIncrease>().IsIncreaseHightlayer(mCurWarshipId, node.layer);
  // The top layer has a red frame whatever the node's type.
  const int colour = isTop ? int(EIncreaseType_Red) : int(server.Type);
  cell.mIcon->path = IconOfNode(mCurWarshipId, node.layer, server);
  // Frames 1 to 4 run from red to green, and so do those of chosen nodes, 5 to 8.
  cell.mBg->spriteName = Format("jiagu_tubiaokuang{0}", 5 - colour);
  cell.mChosen->spriteName = Format("jiagu_tubiaokuang{0}", 9 - int(server.Type));
  cell.mChosen.SetActive(isPassed && server.IsSelect);
  cell.mBg->color = cell.mIcon->color = isLit ? Colour4() : kDark;
  // A node has the glow or the picked mark, not both, and neither outside the next layer.
  cell.mGlow.SetActive(isNext && isLit && node != mPickedNode);
  cell.mPicked.SetActive(isNext && isLit && node == mPickedNode);
  const auto goals = EnhancementGoalsOf(mCurWarshipId);
  cell.mGains.Fill(server.IncreaseProp.size(), [&](GainLine& line, int i) {
    const TIncreaseProp& gain = *server.IncreaseProp[i];
    const auto known = std::ranges::find(goals, int(gain.PropID), &EnhancementGoal::property);
    // A gain that isn't among the ship's goals gets a bare goal, just to ask for its name. Without
    // a name the line stays blank.
    const EnhancementGoal goal = known == goals.end() ? EnhancementGoal{.property = int(gain.PropID)} : *known;
    const std::string name = goal.Name();
    line.mText->text = name.empty() ? "" : Format("{0} +{1}", name, goal.Text(gain.PropValue));
  });
  ShowTold(cell, server);
}
void WarshipIncreaseMapUILogic::ShowTold(WarshipIncresaePropNode& cell, const ServerNode& server) {
  const Told told = cell.node == mPickedNode ? mTold : Told::Nothing;
  const bool isFailure = told == Told::Failure;
  cell.mWeight.SetActive(told == Told::Chance);
  cell.mResult.SetActive(isFailure || told == Told::Success);
  cell.mSuccess.SetActive(told == Told::Success);
  cell.mWeightText->text =
      Format("{0}[00ff00]{1}%[-]", Localise("ID_Increase_Probability"), ChanceOf(mCurWarshipId, server));
  cell.mResultText->text = Localise(isFailure ? "ID_Increase_Failed" : "ID_Increase_Sucess");
  // A failure also tells what it adds, if that is above zero and the global variable is set: 5
  // gives +5%.
  if (const int more = ConsolationOf(mCurWarshipId);
      isFailure && more > 0 && GameUtil::GetStdGlobalVariablesInt(Variable::MissedEnhancementHelps, 0))
    cell.mResultText->text += Format("+[00ff00]{0}%[-]", more);
}

// Nodes are joined only to nodes of the same list. The whole layout therefore gives the net, and
// the chosen nodes alone give the path.
void WarshipIncreaseMapUILogic::ShowLines(GUIGrid<WarshipIncreasePropNodeLine>& lines,
                                          const List<IncreaseNode>& nodes) {
  const auto leadsTo = [](const IncreaseNode& from, const IncreaseNode& to) { return NextOf(from).Contains(to); };
  lines.Fill(nodes.size(), [&](WarshipIncreasePropNodeLine& cell, int i) {
    const IncreaseNode node = nodes[i];
    cell.UpdateLine(node, Where(nodes, [&](const IncreaseNode& other) { return leadsTo(node, other); }),
                    Where(nodes, [&](const IncreaseNode& other) { return leadsTo(other, node); }));
  });
}
static List<glm::vec2> PlacesOf(const List<IncreaseNode>& nodes) {
  List<glm::vec2> places;
  for (const IncreaseNode& node : nodes) places.push_back(PlaceOf(node));
  return places;
}
void WarshipIncreaseMapUILogic::WarshipIncreasePropNodeLine::UpdateLine(const IncreaseNode& node,
                                                                        const List<IncreaseNode>& next,
                                                                        const List<IncreaseNode>& before) {
  constexpr float kThick = 4;
  const auto lay = [](const Child<Sprite>& line, glm::vec2 from, glm::vec2 to) {
    const glm::vec2 size = glm::abs(to - from);
    // A line without length is hidden, or its thickness would leave a dot of 4 by 4.
    line.SetActive(size != glm::vec2(0));
    line->width = int(size.x + kThick);
    line->height = int(size.y + kThick);
    // Placed by its middle: a line from 0 to 60 is 64 long and stands at 30, so it reaches 2
    // beyond each end and closes the corners.
    line.Object().position = {(from + to) / 2.f, 0};
  };
  const IncreaseLine line = LineOf(PlaceOf(node), PlacesOf(next), PlacesOf(before));
  mRoot->position = {PlaceOf(node), 0};
  lay(mUp, {0, 0}, {0, line.up});
  lay(mBar, {line.left, line.up}, {line.right, line.up});
  lay(mDown, {0, 0}, {0, -line.down});
}

// The next layer stands in the lower half.
void WarshipIncreaseMapUILogic::ScrollToLayer() {
  constexpr float kInView = 3;   // layers
  const float layers = mNodes.empty() ? 0 : float(mNodes.back().layer);
  const float passed = float(LayerOf(mCurWarshipId)) - 1;
  const auto scroll = mNodeCells.GetParentScrollView();
  // With 10 layers and 4 passed, 3 / 7 gives a drag of 0.57. With none passed the share is
  // negative and is clamped, so the drag is 1. The test for more than three layers also keeps the
  // divisor above zero.
  if (scroll && layers > kInView) scroll->SetDragAmount(0, 1 - std::clamp(passed / (layers - kInView), 0.f, 1.f));
}

// What this map has added stands in front of the bar that was there before. A full bar no longer tells it.
void WarshipIncreaseMapUILogic::ShowGoals() {
  const auto goals = EnhancementGoalsOf(mCurWarshipId);
  mGoals.Fill(goals.size(), [&](WarshipIncresaePropShowItem& cell, int i) {
    const EnhancementGoal& goal = goals[i];
    const auto current =
        Datas<WarshipIncrease>().GetCurIncreasePropByPropId(mCurWarshipId, std::uint32_t(goal.property));
    const float total = GainedOf(mCurWarshipId, goal), now = std::min(total, goal.most);
    // With 60 of 100 reached, 15 of them by this map, before is 45 and now is 60. At 100 the gain
    // counts as zero and both bars are full.
    const float gain = current && total < goal.most ? current->PropValue : 0, before = std::max(now - gain, 0.f);
    const std::string added = goal.Shown(gain) > 0 ? Format("[00ff00](+{0})[-]", goal.Shown(gain)) : "";
    cell.mIcon->path = goal.Icon();
    cell.mName->text = goal.Name();
    cell.mValue->text = Format("{0}{1}/{2}", goal.Shown(before), added, goal.Text(goal.most));
    cell.mBefore->SetQuietly(goal.most > 0 ? before / goal.most : 0);
    cell.mNow->SetQuietly(goal.most > 0 ? now / goal.most : 0);
  });
}

// Trying

void WarshipIncreaseMapUILogic::Tell(const IncreaseNode& node, Told told) {
  // A step that is still pending would overwrite what is told here.
  UnregisteTimer(mNext);
  mPickedNode = node;
  mTold = told;
  ReloadDatas();
}
void WarshipIncreaseMapUILogic::ClickIncrease(const IncreaseNode& node) {
  const int next = int(LayerOf(mCurWarshipId)) + 1;
  if (node.layer < next) return ShowMessageError("ID_Increase_Error_Had");
  if (node.layer > next) return ShowMessageError("ID_Increase_Error_PreLayer");
  if (!IsReachable(mCurWarshipId, node)) return ShowMessageError("ID_Increase_Error_Cannot");
  // The first click, or one on another node, just shows the chance.
  if (node != mPickedNode || mTold != Told::Chance) return Tell(node, Told::Chance);
  // Chance is left before the try is sent, so a quick further click shows the chance again instead
  // of sending a second try.
  Tell(node, Told::Nothing);
  SendWarshipIncrease(mCurWarshipId, std::uint32_t(node.layer), std::uint32_t(node.index));
}
void WarshipIncreaseMapUILogic::OnReciveIncrease(const TSM_WARSHIP_INCREASE& msg) {
  constexpr float kFailureStays = 0.7f, kSuccessStays = 1, kUntilResult = 1.5f;   // seconds
  // An answer for another ship is ignored. An empty map has no first node from which to take the
  // random value below.
  if (msg.WarshipStdID != mCurWarshipId || mNodes.empty()) return;
  const IncreaseNode node{mNodes[0].random, int(msg.LayerID), int(msg.Index)};
  Tell(node, msg.IsSuccess ? Told::Success : Told::Failure);
  mNext = RegisteAndStartTimer(msg.IsSuccess ? kSuccessStays : kFailureStays,
                               {this, [this, node, isOver = msg.IsSuccess] {
                                  // After a success nothing stays picked. After a failure the same
                                  // node shows its chance again, so one click tries it once more.
                                  Tell(isOver ? IncreaseNode() : node, isOver ? Told::Nothing : Told::Chance);
                                }});
  auto& increases = Datas<WarshipIncrease>();
  increases.SaveCurIncreaseToLast(mCurWarshipId);
  if (msg.IsSuccess) ScrollToLayer();
  // The wait of 1.5 seconds is longer than both waits above, so the outcome of the last try is
  // seen before the result covers it.
  if (!IsEnhancing(mCurWarshipId) || increases.IsIncreaseFinish(mCurWarshipId))
    mEnd = RegisteAndStartTimer(kUntilResult, {this, [this] { mResult->ShowUI(int(mCurWarshipId)); }});
}
void WarshipIncreaseMapUILogic::ClickHelp() { ShowHelp("ID_StdShipIncrease_Help1"); }
