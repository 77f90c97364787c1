// The ships in which a team holds out: the same for everybody, whatever he owns. Opened with the battle's id. Without a
// team the chosen ship looks for one.
#include "core/lookups/ship_names.h"
#include "data/global/carnival/festival_rules.h"
#include "data/global/ships/AWarship.h"
#include "data/global/social/social_team.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/social/social_team.h"
#include "handlers/social/team_pve.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdFestivalPVEDetail.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"

// OnOpen builds the list of ships, ReloadDatas draws it, and a touch moves only mChosen. Nothing
// is sent before the sure button, so closing the screen leaves team and search as they were.
class FestivalPVETeamSelectShipUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct ShipItem : GUIGridCell {
    void OnClickUserShip();
    Slot<ShipFace> mFace{this, "."};
    Child<Sprite> mStars{this, "Star"};
    Node mHighlight{this, "HighligtSprite"};
    Click mTouch{this, ".", &ShipItem::OnClickUserShip};
  };
  void OnClickSureOk();

  std::uint32_t mPveId = 0;
  List<std::uint32_t> mShips;
  // A position in mShips, not a ship's id. It starts at 0, so the first ship is chosen without a
  // touch.
  int mChosen = 0;
  Child<Label> mTitle{this, "ShipTitle", "ID_Room_ShipSelectTitle"},
      mNoShip{this, "NoShip", "ID_ShipSelectNotFindRuleShip"};
  GUIGrid<ShipItem> mShipItems{this, "ShipGrid", "ShipItem"};
  Click mSure{this, "SureOkButton", &FestivalPVETeamSelectShipUILogic::OnClickSureOk, "ID_RoomSureSelectShip"};
  Click mCloseButton{this, "ShipCloseButton_1", &FestivalPVETeamSelectShipUILogic::Close};
};
const TemplateOf<FestivalPVETeamSelectShipUILogic> kTemplate{"FestivalPVETeamSelectShipFrame"};

void FestivalPVETeamSelectShipUILogic::OnOpen(const Any& param) {
  // Without an int the id keeps its former value, 0 in a new screen. It matters only for the
  // search: the ships come from the survival battle's row, whatever was passed.
  if (const int* battle = param.TryGet<int>()) mPveId = std::uint32_t(*battle);
  const auto row = FestivalBattle(FestivalMode::Survival);
  // Both are reset together, because an old position could lie beyond the end of a new list.
  mShips.clear();
  mChosen = 0;
  // Entries below 1 are dropped before the cast, where -1 would turn into a huge unsigned id. The
  // list 101, 0, 102 becomes 101, 102.
  for (const std::int32_t ship : row ? GetPropertyList<std::int32_t>(row, "UseShip") : List<std::int32_t>())
    if (ship > 0) mShips.push_back(std::uint32_t(ship));
}
void FestivalPVETeamSelectShipUILogic::ReloadDatas() {
  constexpr int kStars = 6;   // whatever ship it is
  mNoShip.SetActive(mShips.empty());
  // OnClickSureOk reads mShips without a test of its own, so an empty list must leave the button
  // disabled.
  mSure->isEnabled = !mShips.empty();
  mShipItems.Fill(mShips.size(), [&](ShipItem& cell, int i) {
    // The ship is made up from its id alone, so nothing of the player's own ships enters the
    // picture.
    cell.mFace->Show(AWarship(PROTO_WARSHIP::TWarshipData{.StdWarshipID = mShips[std::size_t(i)]}, false));
    cell.mStars->spriteName = PlayerShipHelper::GetShipStar(kStars);
    cell.mHighlight.SetActive(i == mChosen);
  });
}
void FestivalPVETeamSelectShipUILogic::ShipItem::OnClickUserShip() {
  auto& screen = Owner<FestivalPVETeamSelectShipUILogic>();
  screen.mChosen = Index();
  // A full redraw also takes the highlight off the ship chosen before.
  screen.ReloadDatas();
}
void FestivalPVETeamSelectShipUILogic::OnClickSureOk() {
  const std::uint32_t ship = mShips[std::size_t(mChosen)];
  // In a team the ship replaces the player's present one, without a team it starts the search. The
  // screen closes in both cases without waiting for an answer.
  if (Datas<SocialTeam>().SocialTeamInfo)
    SendToServerSocialTeamChangeWarship(ship, 0);
  else
    SendToServerSocialTeamPveSearchTeam(ship, mPveId);
  Close();
}
