// What the server gives in one go: toasts of items are collected from its start to its end, and then shown together.
#pragma once
#include "core/doors/toasts.h"
#include "data/global/store.h"

struct ItemBatch : Facet {
  bool isOpen = false;
  List<ToastData> toasts;
  List<std::uint32_t> pets;   // pokemon_uid
  List<Ref<PROTO_MEMBER::TMemberEquipInfo>> equips;
  List<Ref<PROTO_SUPPORT_OFFICER::TSupportOfficerData>> officers;
};

struct ItemsLeft : Facet {   // of a batch that isn't shown
  List<ToastData> toasts;
  double at = 0;   // of gClock
};

struct NewPets {   // what PetGetUILogic and PetOpenDoorUILogic are opened with
  List<std::uint32_t> pets;
  List<ToastData> toasts;   // what came with them
};
