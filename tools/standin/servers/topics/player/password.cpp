// The second password, and the codes that come to the captain's phone: here they stand on the console.
#include <cstdio>

#include "engine/lang/parse.h"
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/works.h"

namespace standin::password {
using namespace PROTO_SECOND_PASSWORD;

// It isn't kept itself.
static std::int64_t DigestOf(const Text& password) { return std::int64_t(std::hash<std::string>()(password)); }
const NumberName kPasswordDigest{"second password"};
// One number for each purpose, so a code asked for one thing doesn't replace a code sent for
// another. Zero means that none is waiting.
const NumberName kCodeFor{"code for {0}"};
// Shared by all purposes: it holds the phone of the latest code.
const NumberName kPhoneAsked{"phone that got a code"};
// Set to 1 by a right code in Code, and taken back by the next Set.
const NumberName kMaySet{"may set a password"};

static void Tell(Room& room, EToClientCode code) { room.Send(SM_CODE_NUMBER, {.code = code}); }
static void TellState(Room& room) { room.Tell(SM_PASSWORD_INFO); }

// A second request for the same purpose replaces the first code. Codes start at 100000, so they
// have six digits and no leading zero that would be lost when they are read as numbers.
static void SendCode(Room& room, int purpose, const Text& phone) {
  constexpr int kLeast = 100000, kMost = 999999;
  room.Number(kCodeFor, purpose) = std::uniform_int_distribution(kLeast, kMost)(gChance);
  room.Number(kPhoneAsked) = ParseOrZero<std::int64_t>(ToText(phone));
  std::printf("code for captain %s: %d\n", room.role.c_str(), int(room.Number(kCodeFor, purpose)));
  // Without the flush the code could sit in the buffer while stdout goes to a file or a pipe.
  std::fflush(stdout);
}
// A request that names no phone uses the one already kept for the captain.
static void AskCode(Room& room, const TCM_QERUEST_CODE& ask) {
  SendCode(room, ask.type, ToText(ask.phone).empty() ? room.Kept(SM_PASSWORD_INFO).phone : ask.phone);
}
static void AskNewPhoneCode(Room& room, const TCM_QERUEST_NEWPHONE_CODE& ask) {
  if (ask.new_phone == room.Kept(SM_PASSWORD_INFO).phone) return Tell(room, ECode_Same_Phone);
  SendCode(room, EQuest_New_Phone, ask.new_phone);
}
// The test that sent isn't zero comes first: text that isn't a number reads as zero and would
// otherwise match when no code is waiting. A right code is cleared in the same expression, while a
// wrong guess leaves it standing.
static bool UseCode(Room& room, int purpose, const Text& code) {   // each is good for one purpose, once
  auto& sent = room.Number(kCodeFor, purpose);
  return sent && ParseOrZero<std::int64_t>(ToText(code)) == sent && (sent = 0, true);
}
static void Code(Room& room, const TCM_CODE& ask) {
  const bool isRight = UseCode(room, ask.type, ask.code);
  switch (ask.type) {
    case EQuest_Forget: Tell(room, isRight ? ECode_Forget_Code_Success : ECode_Forget_Code_Failed); break;
    case EQuest_Phone_Modify:
      // Returns instead of breaking, so a right code for this purpose doesn't give leave to set a
      // password.
      return Tell(room, isRight ? ECode_Phone_Modify_Code_Success : ECode_Phone_Modify_Code_Failed);
    default:
      if (isRight) room.Kept(SM_PASSWORD_INFO).phone = ToText(room.Number(kPhoneAsked));
      Tell(room, isRight ? ECode_Verify_Code_Success : ECode_Verify_Code_Failed);
  }
  // Reached after a forgotten password and after the default case, which also binds the phone.
  if (isRight) room.Number(kMaySet) = 1;
}
static void ChangePhone(Room& room, const TCM_QERUEST_CHANGEPHONE_VERIFY& ask) {
  if (!UseCode(room, EQuest_New_Phone, ask.code)) return Tell(room, ECode_New_Phone_Code_Failed);
  room.Kept(SM_PASSWORD_INFO).phone = ask.new_phone;
  TellState(room);
  Tell(room, ECode_Phone_Modify_Success);
}

static void Set(Room& room, const TCM_PASSWORD_SET& ask) {
  // The leave is used up as it is read, so each new password needs another code.
  if (!std::exchange(room.Number(kMaySet), 0)) return Tell(room, ECode_Set_Failed);
  room.Number(kPasswordDigest) = DigestOf(ask.password);
  auto& state = room.Kept(SM_PASSWORD_INFO);
  // The new password still has to be given once in Verify before need_validation can go.
  state.have_password = state.need_validation = true;
  TellState(room);
  Tell(room, ECode_Set_Success);
}
static void Modify(Room& room, const TCM_PASSWORD_MODIFY& ask) {
  const bool isRight = DigestOf(ask.old_password) == room.Number(kPasswordDigest);
  if (isRight) room.Number(kPasswordDigest) = DigestOf(ask.new_password);
  Tell(room, isRight ? ECode_Modify_Success : ECode_Modify_Failed);
}
static void Verify(Room& room, const TCM_PASSWORD_VERIFY& ask) {
  constexpr std::uint32_t kTries = 3, kWait = 300;   // seconds
  auto& state = room.Kept(SM_PASSWORD_INFO);
  // Until unlock_time even the right password counts as wrong. At that very second it is accepted
  // again.
  const bool isRight =
      std::int64_t(state.unlock_time) <= room.time() && DigestOf(ask.password) == room.Number(kPasswordDigest);
  state.password_error_count = isRight ? 0 : state.password_error_count + 1;
  if (isRight) state.need_validation = !ask.free_verify;
  // The third wrong try at time 1000 locks until 1300 and starts the count afresh. Tries made
  // while locked count too: three more by 1200 move the end to 1500.
  if (state.password_error_count >= kTries) {
    state.unlock_time = std::uint64_t(room.time() + kWait);
    state.password_error_count = 0;
  }
  TellState(room);
  Tell(room, isRight ? ECode_Verify_Password_Success : ECode_Verify_Password_Failed);
}

const Works kLockedOut{[](Room& room, const Sooner& sooner) { sooner(room.Kept(SM_PASSWORD_INFO).unlock_time); }};
const Answers kPassword{{CM_QERUEST_DATE, TellState},
                        {CM_PASSWORD_SET, Set},
                        {CM_PASSWORD_MODIFY, Modify},
                        {CM_PASSWORD_VERIFY, Verify},
                        {CM_QERUEST_CODE, AskCode},
                        {CM_QERUEST_NEWPHONE_CODE, AskNewPhoneCode},
                        {CM_CODE, Code},
                        {CM_QERUEST_CHANGEPHONE_VERIFY, ChangePhone}};
}
