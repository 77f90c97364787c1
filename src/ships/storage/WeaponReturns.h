// What weapons turn into when they are broken up: paint or materials, as the player likes. It asks the server what they
// would give, and breaks them after a question about good ones. `Slot<WeaponReturns> mReturns{this, "."};`
#pragma once
#include "handlers/ships/weapons.h"
#include "ships/storage/GainCell.h"
#include "ui/framework/screen.h"

class WeaponReturns : public GUIGridCell {
 public:
  void Offer(const List<std::uint32_t>& weapons);   // by WeaponID; asks the server
  void Break();

 private:
  struct Gain {
    int itemId, count;   // item 0: what follows is only possible
  };
  void ReloadDatas();
  List<Gain> Gains() const;
  void OnServerReceiveWeaponBreak(const PROTO_WEAPON::TSM_WEAPON_BREAK& msg);
  void Send();

  Child<Toggle> mTuLiaoButton{this, "TuLiaoButton", &WeaponReturns::ReloadDatas}, mCaiLiaoButton{this, "CaiLiaoButton"};
  GUIGrid<GainCell> mItemGrid{this, "ItemGrid"};
  WhileShown mAnswers{this, &WeaponReturns::OnServerReceiveWeaponBreak, OnDelegateReceiveWeaponBreak};
  List<std::uint32_t> mWeapons;
  List<Gain> mMaterials;   // as the server told
};
