// Fills the pages with what the rules know.
#include "ui/gallery/pages.h"

#include "art/kits.h"
#include "core/doors/tips.h"
#include "core/game_manager.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/social/friend_records.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/common/widgets/frame_rate.h"
#include "ui/framework/ui_manager.h"
#include "ui/gallery/gallery.h"

// Fills the gallery's pages with samples taken from the rules' tables or made up here, and leads
// from one page to the next. OpenGallery opens the first page, and OnNext follows the order of
// this array, whose names must match those given to the templates below. A page fills itself once,
// when it is first loaded. The page of dialogs differs: its buttons come from a shared list that
// GallerySample objects add to during static initialisation.
static constexpr const char* kPages[] = {"GalleryItems",    "GalleryShips", "GalleryCards",
                                         "GalleryControls", "GalleryIcons", "GalleryDialogs"};
static const TemplateOf<GalleryItems> kItems{"GalleryItems"};
static const TemplateOf<GalleryShips> kShips{"GalleryShips"};
static const TemplateOf<GalleryCards> kCards{"GalleryCards"};
static const TemplateOf<GalleryControls> kControls{"GalleryControls"};
static const TemplateOf<GalleryIcons> kIcons{"GalleryIcons"};
static const TemplateOf<GalleryDialogs> kDialogs{"GalleryDialogs"};

bool OpenGallery() {
  // Without a screen on the stack nothing is opened, and the frame rate stays as it was.
  if (!GameManager::UIManager().GetTopUI()) return false;
  ShowFrameRate();
  return OpenByName(kPages[0]);
}

void GalleryPage::LoadResource() {
  // Asked before the base class loads, because loading can change the answer; the samples follow
  // after it, when there are widgets to fill.
  const bool isFirst = !IsInitUI();
  Screen::LoadResource();
  if (isFirst) FillSamples();
}

void GalleryPage::OnNext() {   // the last one leads to the first
  const auto self = std::find(std::begin(kPages), std::end(kPages), GetUIID());
  // From "GalleryItems" this opens "GalleryShips"; from "GalleryDialogs" the next place is the
  // end, so it starts over.
  OpenByName(self + 1 < std::end(kPages) ? self[1] : kPages[0]);
}

// One item of each kind, so that they differ in look and quality.
static List<std::uint32_t> SampleItems(std::size_t count) {
  List<int> kinds;
  List<std::uint32_t> items;
  for (const auto& [id, item] : GetMetaDataMap<StdItem_Stuff>()) {
    if (items.size() == count) break;
    // The first item of a type in table order stands for it; with fewer types than `count` the
    // list stays shorter, so callers go by its size.
    if (kinds.Contains(item->item_type)) continue;
    kinds.push_back(item->item_type);
    items.push_back(std::uint32_t(id));
  }
  return items;
}

void GalleryItems::FillSamples() {
  const List<std::uint32_t> items = SampleItems(10);
  // Gives 1, 38, 149 and so on up to 2998 for the tenth, so that numbers of one to four digits can
  // be seen in the cells.
  const auto count = [](int i) { return ToText(i * i * 37 + 1); };
  mOlder.Fill(items.size(), [&](SimpleItemBase& cell, int i) { cell.UpdateData(items[i], count(i)); });
  mNewer.Fill(items.size(), [&](NewSimpleItemBase& cell, int i) { cell.UpdateData(items[i], count(i), i); });
  mRich.Fill(items.size(), [&](Common2023Item& cell, int i) {
    cell.UpdateData(items[i], count(i), i);
    // Cell 1 can be claimed, cell 2 is locked and grey, cell 3 is only grey; the others show the
    // plain state.
    cell.SetCanReward(i == 1);
    cell.SetLock(i == 2);
    cell.SetGray(i == 2 || i == 3);
  });
  mLean.Fill(items.size(), [&](Common2025Item& cell, int i) { cell.UpdateData(items[i], count(i), i); });
  // These are the client's shared data, not the page's own, so they are filled only while there is
  // no player; the data of a real login are left alone.
  if (!Datas<Player>().PlayerInfo) {   // until somebody logs in
    Datas<Player>().PlayerInfo = New<PROTO_ROLE::TcltRoleInfo>();
    Datas<Player>().PlayerStaminaInfo = New<PROTO_STAMINA::TSM_STAMINA>();
    Datas<Currencies>().CurrencyDic = {{0, 240}, {1, 3680}, {2, 1285600}, {11, 96400}};
  }
  mMoney->UpdateGoldDiamond(2);
  // Each of these three has an amount in the sample data above.
  mStrip->SetAllCurrency({2, 11, 1});
}

static List<int> SampleShips(std::size_t count) {   // of every type and quality
  List<std::pair<int, int>> kinds;
  List<int> ships;
  for (const auto& [id, ship] : GetMetaDataMap<StdWarship>()) {
    if (ships.size() == count) break;
    // Type and quality count together: a second ship of the same type still gets in if its quality
    // differs.
    if (kinds.Contains({ship->type, ship->Ship_Quality})) continue;
    kinds.push_back({ship->type, ship->Ship_Quality});
    ships.push_back(id);
  }
  return ships;
}

void GalleryShips::FillSamples() {
  const List<int> ships = SampleShips(10);
  mCards.Fill(std::min<std::size_t>(ships.size(), 5), [&](Common2025UIShip& card, int i) { card.SetShip(ships[i]); });
  mDrawn.Fill(std::min<std::size_t>(ships.size(), 6), [&](Common2025UILotteryShip& card, int i) {
    // Taken from the end, so that these differ from the cards above: with ten ships the cards show
    // 0 to 4 and these 9 down to 4.
    CommonShipConvertItemData drawn{.ShipId = ships[ships.size() - 1 - i]};
    const auto ship = GetMetaData<StdWarship>(drawn.ShipId);
    // Every second card also carries items, so that a ship drawn with them can be compared with
    // one drawn without.
    if (i % 2 && ship) drawn.Items.push_back({.ItemId = std::uint32_t(ship->ZoomId_lottery), .ItemCount = 10});
    card.RefreshData(drawn);
  });
  mPlates.Fill(std::min<std::size_t>(ships.size(), 3), [&](Common2025UIPrefabShipInfo& plate, int i) {
    plate.Refresh(ships[i * 3], plate.GetGameObject()->position, 0);
  });
  if (!ships.empty()) mTags->InitFlage(ships[0], 2, Pivot::TopLeft);
}

void GalleryCards::FillSamples() {
  const PROTO_CLIENT_TEAM::TSM_TEAM_INVITE invitation{
      .Inviter_RoleName = "晨光 Aurora", .TeamMode = 1, .BattleMode = 1, .Inviter_RoleLevel = 4};
  mInvitation->Show(TeamInviteData{.InviteType = NomalTeam_Invite,
                                   .PlayerInviteData = Ref<PROTO_CLIENT_TEAM::TSM_TEAM_INVITE>(invitation)});
}

void GalleryIcons::FillSamples() {
  List<std::string> names;
  for (const view::Drawings* kit : {&view::kIcons, &view::kItems, &view::kTreasures})
    for (const auto& [name, drawing] : *kit) names.emplace_back(name);
  // The three kits are joined into one list first, because the cells are filled by index.
  mIcons.Fill(names.size(), [&](IconCell& cell, int i) {
    cell.mIcon->path = "Gui/Icons/" + names[i];
    cell.mName->text = names[i];
  });
}

namespace {
struct Sample {
  const char* name;
  std::function<void(SceneObject& button)> show;
};
List<Sample>& Samples() {
  // Made on first use: samples in other source files register during static initialisation, whose
  // order across files is not fixed.
  static List<Sample> samples;
  return samples;
}
}
GallerySample::GallerySample(const char* name, void (*show)()) {
  // Wrapped to take the button and ignore it, so that the list holds one kind of function.
  Samples().push_back({name, [show](SceneObject&) { show(); }});
}
GallerySample::GallerySample(const char* name, void (*show)(SceneObject& button)) { Samples().push_back({name, show}); }

void GalleryDialogs::FillSamples() {
  // Registration order may vary between source files; sorting by the text of the names gives each
  // button a steady place.
  Sort(Samples(), [](const Sample& a, const Sample& b) { return std::string_view(a.name) < b.name; });
  mOpeners.Fill(Samples().size(), [](Opener& opener, int i) {
    opener.GetGameObject()->name = Samples()[i].name;   // for scripts
    opener.mButton.SetText(Samples()[i].name);
  });
}
void GalleryDialogs::Opener::OnClick() {
  HideTip(true);
  HideBattleTip();
  // The index counts in the sorted list, so it must keep its order while the buttons stand. Old
  // tips are hidden first, since the sample may show a new one.
  Samples()[Index()].show(*mRoot);
}
