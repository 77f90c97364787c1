// The accounts that players abroad log in with. The platform's programs know the numbers.
#pragma once

enum class E_LoginChannel {
  Facebook,
  Google,
  Twitter,
  Naver,
  DroskSDK,
  Vietnam,
  Marsel,
  GameCenter,
  Tesmir,
  Guest,
  Normal,   // as the last time, or as the platform asks
  Global
};

// Logs in there, or ties the account to it. None: there is only the guest's way.
inline void (*gVeridaLogin)(E_LoginChannel channel, bool isBind) = nullptr;
