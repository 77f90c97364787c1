// The second password: every code is right, and the password is the one that was set.
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_SECOND_PASSWORD;

namespace standin {
// It isn't kept itself.
static std::int64_t DigestOf(const Text& password) { return std::int64_t(std::hash<std::string>()(password)); }
// Holds the digest, and is a reference so that Set and Modify can write through it. std::hash
// promises equal results only within one run of the program, so the number mustn't be compared
// across runs.
static std::int64_t& Password(Room& room) { return room.Number("second password"); }

static void Tell(Room& room, EToClientCode code) { room.Send(SM_CODE_NUMBER, {.code = code}); }
static void Set(Room& room, const TCM_PASSWORD_SET& ask) {
  Password(room) = DigestOf(ask.password);
  // Changed in the kept message, so the info sent below carries it.
  room.Said(SM_PASSWORD_INFO).have_password = true;
  Tell(room, ECode_Set_Success);
  room.Send(SM_PASSWORD_INFO, room.Said(SM_PASSWORD_INFO));
}
static void Modify(Room& room, const TCM_PASSWORD_MODIFY& ask) {
  // Judged before the digest is replaced, and reused for the answer; a wrong old password leaves
  // everything as it was.
  const bool isRight = DigestOf(ask.old_password) == Password(room);
  if (isRight) Password(room) = DigestOf(ask.new_password);
  Tell(room, isRight ? ECode_Modify_Success : ECode_Modify_Failed);
}
static void Verify(Room& room, const TCM_PASSWORD_VERIFY& ask) {
  Tell(room, DigestOf(ask.password) == Password(room) ? ECode_Verify_Password_Success : ECode_Verify_Password_Failed);
}
static void Code(Room& room, const TCM_CODE& ask) {
  // The type only chooses which success is told; the code itself isn't compared.
  Tell(room, ask.type == EQuest_Forget ? ECode_Forget_Code_Success : ECode_Verify_Code_Success);
}
static void Phone(Room& room, const TCM_QERUEST_CHANGEPHONE_VERIFY& ask) {
  // Kept before the info goes out, so the client gets the new number back in it.
  room.Said(SM_PASSWORD_INFO).phone = ask.new_phone;
  Tell(room, ECode_Phone_Modify_Success);
  room.Send(SM_PASSWORD_INFO, room.Said(SM_PASSWORD_INFO));
}
const Answers kPassword{{CM_PASSWORD_SET, Set},
                        {CM_PASSWORD_MODIFY, Modify},
                        {CM_PASSWORD_VERIFY, Verify},
                        {CM_CODE, Code},
                        {CM_QERUEST_CHANGEPHONE_VERIFY, Phone}};
}
