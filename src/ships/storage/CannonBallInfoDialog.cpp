// Shows one kind of ammunition; leads to rank-up and exchange.
#include "ships/storage/CannonBallInfoDialog.h"

#include "data/global/items/ammunition.h"
#include "ships/storage/CannonBallExchangeDialog.h"
#include "ships/storage/CannonBallRankUpDialog.h"
#include "tables/StdCannonBall.h"

// Draws the details of the one ammunition id it was given: its summary, its properties and how
// many the player holds. The same id is handed on when the rank-up or exchange dialog is opened
// from here.
const TemplateOf<CannonBallInfoDialog> kTemplate{"CallonBallInfoDialog"};

CannonBallInfoDialog::CannonBallInfoDialog() = default;

void CannonBallInfoDialog::SetBallId(std::uint32_t ballId) {
  mBallId = ballId;
  if (IsVisible()) ReloadDatas();
}

void CannonBallInfoDialog::ReloadDatas() {
  const auto ball = GetMetaData<StdCannonBall>(mBallId);
  mBall->Show(ball);
  // Without a row the grid is left as it was, while the count below is still drawn.
  if (ball) ShowProperties(mPropGrid, ball);
  mItemCounter->text = Format("{0}", Datas<Ammunition>().GetCannonBallCount(mBallId));
}

void CannonBallInfoDialog::OnClickRankUpButton() { Open<CannonBallRankUpDialog>().SetBallId(mBallId); }
void CannonBallInfoDialog::OnClickExchangeButton() { Open<CannonBallExchangeDialog>().SetSourceBallId(mBallId); }
