/*
 * Shows one ship factory at a time, with a crane that brings up finds and fits parts to a boat.
 * ReloadDatas draws the factory at mSelected from what the Dock holds. Clicks send requests, and
 * OnSalvaged, OnJoined and OnClear start the routines that play the results. mIsInEffect is the
 * lock they share: while it is set, requests, closing and state news are ignored. The crane's and
 * the boat's routines end by clearing it and calling ReloadDatas, so that changes made meanwhile
 * appear then.
 */
#include "minigames/salvage/SmallGameFactoryUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/ships.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/items/storage.h"
#include "data/global/minigames/ship_factory.h"
#include "data/global/records.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "handlers/paid_once.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "tables/StdFactory.h"
#include "tables/StdFactoryOverReward.h"
#include "tables/StdFactoryParts.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
#include "ui/cells/ship_pictures.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
using namespace PROTO_WARSHIPFACTORY;

const TemplateOf<SmallGameFactoryUILogic> kTemplate{"SmallGameFactoryFrame"};

enum { ShipSails = 83, PartFits, Splash };   // StdUiSound
constexpr int kParts = 6;

static ShipFactory& Dock() { return Datas<ShipFactory>(); }
// mSelected is an index into this list of shown rows, not a factory id; the Dock has to be asked
// with Factories()[mSelected]->id.
static List<Row<StdFactory>> Factories() {
  return RowsWhere<StdFactory>([](auto& row) { return row.isshow != 0; });
}
static int StateOf(int factory) { return ValueAt(Dock().mShipFactoryGameStates, factory); }
static Row<StdFactoryOverReward> GetReward(int factory, int joined) {
  return FirstRow<StdFactoryOverReward>([=](auto& row) { return row.index == factory && row.num == joined; });
}
// An Itemid of 0 means a part of the boat. A row of this very factory comes first, then one with
// the same position, and without either the path is empty.
static std::string PictureOf(int factory, const SalvagePosUnit& find) {
  if (find.Itemid) {
    const auto item = FindMetaData<StdItem_Stuff>(int(find.Itemid));
    return item ? GameUtil::GetItemTexture2DPath(item) : "";
  }
  auto part = FirstRow<StdFactoryParts>([&](auto& row) { return row.index == factory && row.pos == int(find.Part); });
  if (!part) part = FirstRow(&StdFactoryParts::pos, int(find.Part));   // listed for all factories at once
  return part ? PathManager::GetItemIconPath(part->icon) : "";
}

static std::string KindOf(const StdFactory& factory) {   // of the boat's pictures, by her ship's type
  const auto item = FindMetaData<StdItem_Stuff>(factory.itemid);
  const auto ship = item ? FindMetaData<StdWarship>(item->item_to_xxx_param1) : Row<StdWarship>();
  switch (ship ? ship->type : 0) {
    case Ship_Type_QuZhuJian: return "QZ";
    case Ship_Type_ZhanLieJian: return "ZL";
    case Ship_Type_HangMu: return "HN";
    case Ship_Type_QianTing: return "QT";
    default: return "XY";
  }
}

void SmallGameFactoryUILogic::ShowUI(const Any& param) {
  mIsInEffect = false;
  Screen::ShowUI(param);
}
void SmallGameFactoryUILogic::OnClose() {
  if (!mIsInEffect) Close();
}
void SmallGameFactoryUILogic::OnState() {
  if (!mIsInEffect) ReloadDatas();
}

void SmallGameFactoryUILogic::ReloadDatas() {
  const auto factories = Factories();
  if (factories.empty()) return;
  // Brings the selection back into range, so OnStep may go past either end: -1 becomes 0, and with
  // 5 factories 5 becomes 4.
  mSelected = std::clamp(mSelected, 0, int(factories.size()) - 1);
  const StdFactory& factory = *factories[mSelected];
  const int state = StateOf(factory.id), joined = Dock().GetSplitedNumber(factory.id);
  const int pieces = int(Datas<Storage>().GetStuffCountByStdID(factory.pieceid));
  mTags.SetCurTagIndex(mSelected);
  mTags.Fill(factories.size(), [](LabelledTag& tag, int i) { tag.mLabel->text = ToText(i + 1); });
  mLeftArrow.SetActive(mSelected > 0);
  mRightArrow.SetActive(mSelected + 1 < int(factories.size()));
  mShip->ReloadData(factory);
  const std::string kind = KindOf(factory);
  mBoat->path = Format("Gui/Textures/Factory_{0}_rgb", kind);
  for (int part = 1; part <= kParts; ++part)
    mAreas[part - 1]->mShadow->spriteName = Format("salvage_{0}_{1}", kind, part);
  // A needpiece of 0 would divide by zero. 30 of 120 pieces give 0.25; 150 stop at a full bar,
  // while the label still says 150/120.
  mProgress->Set(factory.needpiece ? std::clamp(float(pieces) / float(factory.needpiece), 0.f, 1.f) : 0);
  mProgressLabel->text = Format("{0}/{1}", pieces, factory.needpiece);
  mGameButton.SetText(Localise(state == Game_Over    ? "ID_WarshipFactory_GetWarship"
                               : state == Game_Start ? "ID_WarshipFactory_FinishGame"
                                                     : "ID_WarshipFactory_StartGame"));
  mGameButton->isEnabled = state != 0;
  mSalvageButton->isEnabled = state == Game_Start;
  mGameGlow.SetActive(state == Game_Over);
  mComplete.SetActive(state == Game_Over);
  if (const auto reward = GetReward(factory.id, joined)) ShowPrizes(mRewards, ItemsIn(*reward, "itemid", "count"));
  // With 2 parts joined this is the row for 3, to say what one more brings. If the ship is owned
  // already, that text takes its place.
  const auto next = GetReward(factory.id, joined + 1);
  mNext->text = Datas<Warships>().HasShipOf(factory.itemid)
                    ? Localise("ID_RepeatGetShip", GameUtil::GetItemName(factory.itemid))
                : next ? Localise("ID_WarshipFactory_GamePieceItem", next->count1)
                       : "";
  // A finished game shows no areas, a running one those for which HasSplitArea holds, any other
  // state all six. During an effect the loop is skipped, as the routines switch areas and marks
  // themselves.
  for (int part = 1; part <= kParts && !mIsInEffect; ++part) {   // shadows of what is still missing
    mAreas[part - 1].SetActive(state != Game_Over && (state != Game_Start || Dock().HasSplitArea(factory.id, part)));
    mAreas[part - 1]->mReady.SetActive(state == Game_Start && Dock().CanSplitAreaSplit(factory.id, part));
  }
  ShowFinds();
  ShowTimes();
}
// Positions count from 1 in the Dock and from 0 in mFinds. Outside a running game every bubble is
// hidden. mItem is 0 for a part of the boat, and a press on it then shows no tip.
void SmallGameFactoryUILogic::ShowFinds() {
  const int factory = Factories()[mSelected]->id;
  for (int i = 0; i < int(std::size(mFinds)); ++i) {
    const auto find = StateOf(factory) == Game_Start ? Dock().GetSalvageItem(factory, i + 1) : nullptr;
    mFinds[i]->mPos = i + 1;
    mFinds[i].SetActive(bool(find));
    mFinds[i]->mItem = find ? int(find->Itemid) : 0;
    if (find) mFinds[i]->mIcon->path = PictureOf(factory, *find);
    mFinds[i]->mGlow.SetActive(find && Dock().CanSalvageItemSplit(factory, i + 1));
  }
}
// 0 while free salvages remain or before any news has come; money counts once salvagetimes is 0.
static std::uint32_t PriceOfSalvage() {
  const auto info = Dock().mShipFactoryInfo;
  return info && !info->salvagetimes ? info->money : 0;
}
void SmallGameFactoryUILogic::ShowTimes() {
  const auto info = Dock().mShipFactoryInfo;
  mRead = ToText(PriceOfSalvage());
  mFreeNode.SetActive(info && info->salvagetimes);
  mCostNode.SetActive(info && !info->salvagetimes);
  if (!info) return void(mFinishShip->text = "");
  mFreeTimes->text = Localise("ID_WarshipFactory_SalvageTimesRemain", info->salvagetimes);
  mCost->text = ToText(info->money);
  mFinishShip->text = Localise("ID_WarshipFactory_GameTimesRemain", info->gameTimes);
}
// During an effect the selection stays as it is, but the redraw still runs, to put the marked tag
// back on the factory in view.
void SmallGameFactoryUILogic::OnTag(int index) {
  if (!mIsInEffect) mSelected = index;
  ReloadDatas();
}
void SmallGameFactoryUILogic::OnStep(int by) { OnTag(mSelected + by); }

void SmallGameFactoryUILogic::ShipCell::ReloadData(const StdFactory& factory) {
  const auto item = FindMetaData<StdItem_Stuff>(factory.itemid);
  const auto ship = FindMetaData<StdWarship>(item ? item->item_to_xxx_param1 : 0);
  SetRootActive(bool(ship));
  if (!ship) return;
  mShip = ship->id;
  mStage = ship->rank_max;
  SetShipPicture(*ship, *mShipSprite);
  mShipNameLabel->text = ToText(ship->name);
  mShipType->spriteName = PlayerShipHelper::GetNewShipType_D(ship->type);
  mStar->spriteName = Format("stars/{0}", ship->level);
}
void SmallGameFactoryUILogic::ShipCell::OnClickShipIcon() {
  if (!Owner<SmallGameFactoryUILogic>().mIsInEffect)
    ShipResearchMax::ShipMax(std::uint32_t(mShip), std::uint32_t(mStage));
}

// What the player asks for

void SmallGameFactoryUILogic::OnClickGameButton() {
  if (mIsInEffect) return;
  const int factory = Factories()[mSelected]->id;
  const auto info = Dock().mShipFactoryInfo;
  const int state = StateOf(factory);
  // Games left matter only for starting one, and without news there are none. state is read once,
  // so a click sends one request at most.
  if (state == Game_None && (!info || !info->gameTimes))
    return ShowToast(Localise("ID_WarshipFactory_GameNum"), Refusal);
  if (state == Game_None) SendToServerWarShipFactoryStartGame(factory);
  if (state == Game_Start) SendToServerWarShipFactoryFinishGame(factory);
  if (state == Game_Over && !MustWait()) Collect(factory);
}
Routine SmallGameFactoryUILogic::Collect(int factory) {
  mIsInEffect = true;
  Replay(mCollected);
  UISoundPlayer::PlayUISound("touziyinxiao009");
  co_await Seconds(1.5f);
  // Lowered before the request goes out, as OnState drops news that comes while it is set.
  mIsInEffect = false;
  SendToServerWarShipFactoryGetWarship(factory);
}
void SmallGameFactoryUILogic::OnClickSalvageButton() {
  if (mIsInEffect || HasPriceChanged(mRead, [this] { ShowTimes(); })) return;
  if (!Dock().HasCanSplitItem(Factories()[mSelected]->id)) return Salvage();
  ShowDialog(DialogData(Localise("ID_WarshipFactory_GameSalvageItem"), Localise("ID_OK"),
                        AtPrice(PriceOfSalvage, {this, &SmallGameFactoryUILogic::Salvage}), Localise("ID_Cancel")));
}
void SmallGameFactoryUILogic::Salvage() {
  // Tested again, since an effect may have begun while the dialog stood open.
  if (mIsInEffect) return;
  SendToServerWarShipFactorySalvageItem(Factories()[mSelected]->id);
}
void SmallGameFactoryUILogic::Find::Init() { AddPressCallback(mRoot, {this, &Find::OnPress}); }
void SmallGameFactoryUILogic::Find::OnPress(SceneObject& pressed, bool isPressed) {
  if (!isPressed) return HideTip();
  if (mItem) ShowTip(TipData(mItem), &pressed);
}
void SmallGameFactoryUILogic::Find::OnClick() { Owner<SmallGameFactoryUILogic>().Join(mPos); }
void SmallGameFactoryUILogic::Join(int pos) {
  const int factory = Factories()[mSelected]->id;
  // The same test lights mGlow in ShowFinds, so a bubble without the glow sends nothing.
  if (mIsInEffect || !Dock().CanSalvageItemSplit(factory, pos)) return;
  SendToServerWarShipFactorySplitJoint(factory, pos);
}

// What the sea and the crane do: one thing at a time. What comes meanwhile is there afterwards.

Routine SmallGameFactoryUILogic::SwingTo(glm::vec2 place, float seconds) {
  const glm::vec3 from = mHook->position, to(PointIn(*mHook->Parent(), place), 0);
  const float way = to.x - from.x;
  TweenValue::Begin(*mHook)
      .Ease(Tweener::Method::EaseInOut)
      .Change(0, 1, seconds, [hook = &*mHook, from, to, way](float part) {
        hook->position = glm::mix(from, to, part);
        // 6.283 is a full circle: the hook leans one way, then the other, and hangs straight at
        // both ends. A way of 120 gives 10 degrees at a quarter of the path and -10 at three
        // quarters; from 312 on it stays at 26.
        hook->SetAngles({0, 0, std::clamp(way / 12, -26.f, 26.f) * std::sin(part * 6.283f)});   // the load lags behind
      });
  co_await Seconds(seconds);
}

void SmallGameFactoryUILogic::OnSalvaged(const TSM_WARSHIPFACTORY_SALVAGEPOSLIST& finds) {
  if (int(finds.index) == Factories()[mSelected]->id && !mIsInEffect) PlaySalvageEffect();
}
Routine SmallGameFactoryUILogic::PlaySalvageEffect() {
  mIsInEffect = true;
  mBoxes.SetActive(false);
  co_await SwingTo(PlaceOnScreen(*mBoxes) + glm::vec2(0, 90), 0.5f);
  UISoundPlayer::PlayUISound(Splash);
  Replay(mSplash);
  co_await Seconds(0.3f);
  mBoxes.SetActive(true);
  ShowFinds();
  // All shrink before the first one grows, or the later bubbles would stand there at full size
  // until their turn.
  for (const auto& find : mFinds) find.Object().scale = glm::vec3(0);
  TweenPosition::Begin(*mHook, 0.5f, glm::vec3(0));
  for (const auto& find : mFinds) {   // one after the other comes up
    SceneObject& bubble = find.Object();
    TweenValue::Begin(bubble).Scale(bubble, glm::vec3(1.18f), 0.16f).Scale(bubble, glm::vec3(1), 0.14f);
    if (find.IsActive()) UISoundPlayer::PlayClick("bubble", 0.8f);
    // Shorter than the 0.3 seconds a bubble takes, so each starts while the one before is still
    // settling. Hidden ones take their turn too, without the sound.
    co_await Seconds(0.22f);
  }
  co_await Seconds(0.2f);
  // Has to come before ReloadDatas, which leaves the areas alone while this is set.
  mIsInEffect = false;
  ReloadDatas();
}

void SmallGameFactoryUILogic::OnJoined(const TSM_WARSHIPFACTORY_SPLITJOINT& part) {
  const bool isSeen = int(part.index) == Factories()[mSelected]->id && !mIsInEffect;
  // Both numbers count from 1 and become indices in PlaySplitEffect, so both ends are checked:
  // part 6 is mAreas[5], while 0 and 7 play nothing.
  if (isSeen && part.part >= 1 && part.part <= kParts && part.pos >= 1 && part.pos <= std::size(mFinds))
    PlaySplitEffect(int(part.pos), int(part.part));
}
Routine SmallGameFactoryUILogic::PlaySplitEffect(int pos, int part) {
  mIsInEffect = true;
  const Slot<Find>& find = mFinds[pos - 1];
  const Slot<Area>& area = mAreas[part - 1];
  const glm::vec2 load(0, 86), place = PlaceOnScreen(*area->mJoined);
  co_await SwingTo(PlaceOnScreen(find.Object()) + load, 0.45f);
  // The hook takes over the bubble's picture before the bubble goes, so the find seems to hang
  // from it.
  mHookItem->path = find->mIcon->path;
  mHookItem.SetActive(true);
  find.SetActive(false);
  UISoundPlayer::PlayClick("salvage_chain", 0.8f);
  // Across first, 210 above the place, then down to 86 above it: the part is lowered by 124.
  co_await SwingTo({place.x, place.y + 210}, 0.7f);
  co_await SwingTo(place + load, 0.3f);
  mHookItem.SetActive(false);
  UISoundPlayer::PlayUISound(PartFits);
  Replay(area->mJoined);
  area->mReady.SetActive(false);
  TweenValue::Begin(mBoat.Object())
      .Scale(mBoat.Object(), glm::vec3(1.03f, 0.97f, 1), 0.07f)
      .Scale(mBoat.Object(), glm::vec3(1), 0.15f);
  TweenPosition::Begin(*mHook, 0.5f, glm::vec3(0));
  mHook->SetAngles(glm::vec3(0));
  co_await Seconds(0.5f);
  mIsInEffect = false;
  ReloadDatas();
}

void SmallGameFactoryUILogic::OnClear(const TSM_WARSHIPFACTORY_CLEAR& over) {
  Replay(mProgressBurst);
  // Five joined parts give the burst alone; the boat sails once all six are in.
  if (Dock().GetSplitedNumber(int(over.index)) >= kParts) PlayShipMoveEffect();
}
Routine SmallGameFactoryUILogic::PlayShipMoveEffect() {
  constexpr float kVoyage = 4;   // seconds
  mIsInEffect = true;
  UISoundPlayer::PlayUISound(ShipSails);
  SceneObject& boat = mBoat.Object();
  for (const auto& area : mAreas) area.SetActive(false);
  const float way = InterfaceSize().width + 300;
  // The way is the interface's width and 300 more, 1580 for a width of 1280. 25 radians make about
  // four rolls on the voyage.
  TweenValue::Begin(boat).Ease(Tweener::Method::EaseIn).Change(0, 1, kVoyage, [&boat, way](float part) {
    boat.position = {way * part, 10 * std::sin(part * 25), 0};
    boat.SetAngles({0, 0, 4 * std::sin(part * 25)});
  });
  co_await Seconds(kVoyage);
  // Put back by hand, since ReloadDatas changes the boat's picture but neither its place nor its
  // tilt.
  boat.position = glm::vec3(0);
  boat.SetAngles(glm::vec3(0));
  mIsInEffect = false;
  ReloadDatas();
}
