// A king who has chosen no ship yet stands there with the one that belongs to his place.
#include "rankings/kings/KingRankLogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "rankings/kings/KingStrongestMainUILogic.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdWarship.h"
#include "ui/cells/head_skins.h"
#include "ui/framework/lookup.h"

// Shows the first three of a ranking on a podium and the player's own row below the list.
// ReloadDatas hands rows 0 to 2 to the TopRankItems, which keep their row so that a tap can open
// its details. What a king chose lies in custom_values, which may be shorter than the enum:
// ContentOf then gives an empty text, and ShipOf falls back on his place. OnContent writes a
// changed choice into the row and reloads.
std::string ContentOf(const RankRow& king, KingsContent which) {
  return king.custom_values.size() > which ? ToText(king.custom_values[which]) : "";
}

// A choice that doesn't parse counts as 0. Then rank 2 gets 12031, or 12018 if StdWarship has no
// 12031, and rank 4 gets 0. The test for ranks below 1 keeps the index from going negative.
int ShipOf(const RankRow& king) {
  constexpr int kShips[][2] = {{13018, 13018}, {12031, 12018}, {11047, 11018}};   // the second one where she is unknown
  const int chosen = ParseOrZero(ContentOf(king, KingsShip));
  if (chosen || king.rank < 1 || king.rank > std::size(kShips)) return chosen;
  const auto [ship, other] = kShips[king.rank - 1];
  return FindMetaData<StdWarship>(ship) ? ship : other;
}

void KingRankLogic::ShowUI(const Any& param) {
  Forget();   // a king may have changed his mind
  SlidingRank::ShowUI(param);
}

void KingRankLogic::ReloadDatas() {
  SlidingRank::ReloadDatas();
  // A column whose node has no label under mHeads is passed over.
  for (const RankColumn& column : OfList().columns)
    if (const auto head = GetUIComponet<Label>(*mHeads, column.node)) head->text = Localise(column.caption);
  ShowOwnPlace();
  const auto& rows = Data().Rows();
  // An empty Ref stands for a place that nobody holds, and Show hides it.
  const auto king = [&](std::size_t place) { return rows.size() > place ? rows[place] : Ref<RankRow>(); };
  mFirst->Show(king(0));
  mSecond->Show(king(1));
  mThird->Show(king(2));
}

// Whoever stands on the podium, or nowhere, has no row below the list, which then ends that much lower.
void KingRankLogic::ShowOwnPlace() {
  constexpr float kRow = 60;
  // With a podium of 3, ranks 0 to 3 hide the row and rank 4 shows it.
  const bool isListed = int(Data().OwnRank()) > OfList().traits.podium;
  mOwnRow.SetActive(isListed);
  mSheet->clipOffset.y = isListed ? kRow : 0;
}

// One cell serves both families, so the nodes of the other are switched off each time. The saying
// has no switch of its own and is emptied instead.
void KingRankLogic::TopRankItem::Show(const Ref<RankRow>& king) {
  SetRootActive(bool(king));
  mKing = king;
  if (!king) return;
  const RankList& list = Owner<KingRankLogic>().OfList();
  const bool isBeloved = list.family == T_Popularity_ID;
  mRoleNameLabel->text = ToText(king->role_name);
  mFleetNameLabel->text = king->values.empty() ? "" : ToText(king->values[0]);
  mFlowers.SetActive(isBeloved);
  mHeadTexture.SetActive(isBeloved);
  mShipTexture.SetActive(!isBeloved);
  mSportsSprite.SetActive(!isBeloved);
  mLadderIntegralLabel.SetActive(!isBeloved);
  if (isBeloved) {
    const auto skin = FindMetaData<StdHeadSkin>(int(king->head_skin));
    // StrongShow goes before ResourcesName; without a skin the plain head icon is used.
    mHeadTexture->path =
        skin ? PathManager::GetIconHeadPath(skin->StrongShow.empty() ? skin->ResourcesName : skin->StrongShow)
             : GameUtil::BigHeadIcon(int(king->head_icon));
    ShowFigure(*mFigure, *mHeadTexture, skin);
    mFlowerSpriteLabel->text = Format("{0}", king->value4);
    mXieSpriteLabel->text = Format("{0}", king->value3);
    mThekingIsSayings->text = "";
    return;
  }
  const int points = king->values_int.empty() ? 0 : int(king->values_int[0]);
  const std::string word = ContentOf(*king, KingsWord);
  mShipTexture->path = PathManager::GetShipIconPath(ShipOf(*king));
  mThekingIsSayings->text = word.empty() ? "" : Format("“{0}”", word);
  mLadderIntegralLabel->text = ToText(points);
  mSportsSprite->spriteName = PlayerShipHelper::GetSprotsIconName(points, list.traits.ladder);
}
void KingRankLogic::TopRankItem::OnClickTopItem() {
  // The page may stand under another screen, and then a tap does nothing.
  if (auto* screen = FindOwner<KingStrongestMainUILogic>()) screen->ShowDetails(mKing);
}

void KingRankLogic::OnContent(const PROTO_RANKING::TSM_UPDATE_CUSTOM_CONTENT& news) {
  // Indices past KingsShip are dropped, so the resize below never asks for more than two places.
  if (int(news.ranking_type) != OfList().type || news.index > KingsShip) return;
  for (const auto& row : Data().Rows())
    if (row->role_id == news.role_id) {
      if (row->custom_values.size() <= news.index) row->custom_values.resize(news.index + 1);
      row->custom_values[news.index] = news.custom_value;
    }
  ReloadDatas();
}
