// Which edition of the game this client is. They differ by region, shop and publisher; screens ask here.
#pragma once

enum SDKType {   // servers know the numbers
  VeridaTaiwan,
  VeridaTaiwanGoogle,
  VeridaSEA,
  VeridaSEAGoogleObb,
  VeridaSEAGoogleMini,
  VeridaTDIOS,
  VeridaJapanese,
  VeridaKorea,
  VeridaEnglish,
  Vietnam,
  VeridaMarsel,
  Normal,
  SouthAfrica,
  VerIdaTesmir,
  VerIdaHuaWei,
  VerIdaVivo
};

inline constexpr const char* kEditionNames[] = {"VeridaTaiwan",        "VeridaTaiwanGoogle",
                                                "VeridaSEA",           "VeridaSEAGoogleObb",
                                                "VeridaSEAGoogleMini", "VeridaTDIOS",
                                                "VeridaJapanese",      "VeridaKorea",
                                                "VeridaEnglish",       "Vietnam",
                                                "VeridaMarsel",        "Normal",
                                                "SouthAfrica",         "VerIdaTesmir",
                                                "VerIdaHuaWei",        "VerIdaVivo"};

namespace VeridaSDKTypeDefine {
inline SDKType gEdition = Normal;   // of this build; tests look at others
inline SDKType GetSDKType() { return gEdition; }
inline bool IsVerIdaSDK() { return gEdition != Normal; }   // any edition for players abroad
inline bool IsRavelundJapanChannel() { return gEdition == VeridaJapanese; }
inline bool IsRavelundKoreaChannel() { return gEdition == VeridaKorea; }
inline bool IsRavelundChannel() {
  return IsRavelundJapanChannel() || IsRavelundKoreaChannel() || gEdition == VeridaEnglish;
}
inline bool IsSouthAfricaChannel() { return gEdition == SouthAfrica; }
inline bool HasLoginChannels() { return IsRavelundChannel() || IsSouthAfricaChannel(); }   // players choose one
inline bool IsMarselChannel() { return gEdition == VeridaMarsel; }
inline bool IsDroskSDKChannel() {
  return gEdition < VeridaJapanese || gEdition == VerIdaHuaWei || gEdition == VerIdaVivo;
}
// Its maker's program ties guests to them.
inline bool HasOwnAccounts() { return gEdition == VerIdaTesmir || gEdition == VeridaEnglish || IsDroskSDKChannel(); }
inline const char* GetProjectID(SDKType edition) {   // of what it sells
  switch (edition) {
    case VeridaTaiwan:
    case VeridaTaiwanGoogle:
    case VerIdaHuaWei:
    case VerIdaVivo: return "10018";
    case VeridaSEA: return "10023";
    case VeridaSEAGoogleObb: return "10022";
    case VeridaSEAGoogleMini: return "10024";
    case VeridaTDIOS: return "20028";
    default: return "0";
  }
}
inline const char* GetProjectID() { return GetProjectID(gEdition); }
}
