// Keeps what the server says of it.
#include "handlers/shops/subscription.h"

#include "data/global/activities/funds.h"
#include "messages/PROTO_SUBSCRIBE.h"
#include "net/codec/handlers.h"
using namespace PROTO_SUBSCRIBE;

// Asks for the subscription's state and rewards, keeps the answers in Datas<Funds>() and then
// tells the screens, each answer by its own notification.
void SendToServerSubcriptionOpen() { Send(CM_SUBSCRIBE_OPEN); }
void SendToServerSubcriptionGetReward(std::uint32_t index) { Send(CM_SUBSCRIBE_GETREWARD, {.index = index}); }

inline namespace NetDataReceiver_Depot {
static void OnReceiveSubcriptionStatus(const TSM_SUBSCRIBE_STATUS& msg) {
  // Written before the notification, which carries nothing, so listeners read the new status here.
  Datas<Funds>().mSubcriptionStatus = msg.status;
  DelegateOnReceiveSubcriptionStatus();
}
static void OnReceiveSubcriptionReward(const TSM_SUBSCRIBE_REWARD& msg) {
  // The whole message is kept, not just a field of it as with the status.
  Datas<Funds>().mSubcriptionReward = msg;
  DelegateOnReceiveSubcriptionReward();
}

const Handlers kSubscription{{SM_SUBSCRIBE_STATUS, OnReceiveSubcriptionStatus},
                             {SM_SUBSCRIBE_REWARD, OnReceiveSubcriptionReward}};
}
