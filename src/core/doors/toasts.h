// Short messages that slide up over whatever is open and go by themselves.
#pragma once
#include <functional>

#include "engine/lang.h"

namespace PROTO_LOTTERY_CORE {
struct TConverItem;
}
namespace PROTO_MEMBER {
struct TMemberEquipInfo;
}
namespace PROTO_POKEMON {
struct TPokemonData;
}
namespace PROTO_SUPPORT_OFFICER {
struct TSupportOfficerData;
}

enum MsgType { Positive, UnPositive, Flower, Egg, Refusal, Honour };

// An item that the player gained or lost. Inside a batch that the server announces, such toasts wait for its end and
// are shown together as rewards.
struct ItemToastData {
  enum ItemType { ItemType_Must, ItemType_Normal };

  int itemId = 0;    // of StdItem_Stuff
  int mNumber = 0;   // less than 0: lost
  ItemType itemType = ItemType_Normal;
  std::uint32_t InsId = 0;                           // of the weapon, the special ammunition
  int Effect_type = -1;                              // how its card turns over; -1: as the item says
  Ref<PROTO_LOTTERY_CORE::TConverItem> converItem;   // what it became, if the player had it already
  std::string picture;                               // path of this very one's; empty: it looks as the item does
};

constexpr float kToastToRead = 3;   // mTime of a whole sentence
struct ToastData {
  std::string mDesc;   // shown as it is
  MsgType mMsgType = UnPositive;
  float mTime = 1;   // seconds that it slides
  Ref<ItemToastData> mItemToastData;
  int mParam = 0;   // flowers and eggs: how many

  // What one press changes in several steps is told as one sum.
  int mAmount = 0;
  std::function<std::string(int amount)> mTextOf;
};
inline ToastData AmountToast(int amount, std::function<std::string(int amount)> textOf) {
  return {.mDesc = textOf(amount), .mAmount = amount, .mTextOf = textOf};
}

// Dropped before the lobby, the port or the map is ready, unless forced.
void ShowToast(const ToastData& data, bool force = false);
void ShowToast(const std::string& text, MsgType type = UnPositive);
void ShowErrorMsg(std::uint32_t error, bool force = false);   // a server's EErrorCode, in the player's words
// Also while other toasts wait or are held back
inline void ForceToast(const ToastData& data) { ShowToast(data, true); }
inline void ForceErrorMsg(std::uint32_t error) { ShowErrorMsg(error, true); }
void ShowMessageError(const std::string& msgId, bool force = false);         // the text of that key
void ShowMessageError(std::uint32_t error, const std::string& memberName);   // whom it is about, and the code's text
inline Notification<const ToastData&> OnToast;                               // each one that is accepted

// ItemPause: texts wait, and none joins a batch; AllPause: dropped
enum class PauseType { NoPause, ItemPause, AllPause };
void SetPauseToast(bool isPause);   // true: no new one starts to slide
void SetPauseType(PauseType pauseType);
void SetClearToast();    // forgets those that wait
bool AreToastsShown();   // one slides, or waits for its turn

// A batch of gains that the server announces: what comes between its start and its end is shown together.
enum EItemShowType { EShowType_All, EShowType_Box, EShowType_NULL, EShowType_Pokemon };   // NULL: not at all
void OnReceiveItemShow(bool is_start, EItemShowType type);
void OnReceiveItemRemoveShow(bool is_start);   // losses: never shown
void EndItemShow();                            // the connection is lost: shows what has come

// They have screens of their own; inside a batch they wait for its end too.
void ShowNewPet(const PROTO_POKEMON::TPokemonData& pet);
void ShowNewCommanderEquips(const List<Ref<PROTO_MEMBER::TMemberEquipInfo>>& equips);
void ShowNewSupportOfficers(const List<Ref<PROTO_SUPPORT_OFFICER::TSupportOfficerData>>& officers);
